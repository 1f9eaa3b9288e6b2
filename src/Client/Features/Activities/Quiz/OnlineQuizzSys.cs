namespace Client;

/// <summary>The quiz in which a married couple tries to give the same answers. The server leads; a task goes with it.</summary>
[RegisterSystem(typeof(OnlineQuizzSys), isInitNeed: false)]
public sealed class OnlineQuizzSys : TCoreSystem<OnlineQuizzSys>, IInitializeable, IResetable
{
    public const int TitleText = 2650082;

    private const int m_taskId = 400300, Accept = 1, Refuse = 2;
    private const TarvoWindowEnum Window = TarvoWindowEnum.marry_quizz_ui_window;

    private OnlineQuizzMgr m_quizzMgr = new();
    private SCMQAGoRsp? _invitation;

    public static void SendOnlineQuizzReq(IEnumerable<long> rids, Action? callback)
    {
        CSMQAGoMarryReq request = new();
        request.rids.AddRange(rids);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MULTI_QA_GO_MARRY, new() { MQAGoMarryReq = request }, _ => callback?.Invoke());
    }

    public static void AnswerForOnlineQuizz(int qa_sno, bool accepts, Action? callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MULTI_QA_FEEDBACK, new() { MQAFeedbackReq = new() { qa_sno = qa_sno, type = accepts ? Accept : Refuse } }, _ => callback?.Invoke());

    public static void AcceptQuizzTask(Action? callback) => TaskSys.Instance.SendTaskAcceptReq(m_taskId, callback);

    /// <summary>The step of the quiz's task that the next answer completes; 0 when the hero holds none.</summary>
    public static int GetCurOnlineTask()
    {
        const int Ring = 6;
        return TaskSys.Instance.GetTaskById(m_taskId) is { m_task.type: Ring, m_state: < TaskStateType.TST_Finished }
            ? TaskSys.Instance.GetLoopLine().Find(step => step.m_task?.hastask == m_taskId)?.m_task?.ID ?? 0
            : 0;
    }

    public void Init()
    {
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_INFO_NEW, InitNetData);
        // The server begins each day without couples that think it over.
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, () => _invitation = null);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MULTI_QA_GO, push => HandleOnlineQuizzRsp(push.body?.MQAGoRsp));
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MULTI_QA_FEEDBACK, push => HandleOnlineQuizzAnswer(push.body?.MQAFeedbackRsp));
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MULTI_QA_DO_PUSH, push => HandleOnlineQuizzPush(push.body?.MQADoPushRsp));
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MULTI_QA_CHOOSE_PUSH, push => HandleOnlineQuizzChoosePush(push.body?.MQAChoosePushRsp));
    }

    public void Reset() => (m_quizzMgr, _invitation) = (new(), null);

    public void HandleDivorce() => Reset();

    public bool IsQuizz() => m_quizzMgr.InOlQuizz;

    public OnlineQuizz? GetCurQuizz() => m_quizzMgr.Current;

    public int GetQuizzCount() => m_quizzMgr.quizzs.Count;

    public int GetQuizzScore() => m_quizzMgr.score;

    public List<tarvo_resource.Item> GetRewards() =>
    [
        .. m_quizzMgr.rewards.Select(reward => ServerLevelBreakthroughSys.Instance.AsPaid(reward.Key, reward.Value))
            .Select(paid => new tarvo_resource.Item { id = paid.m_id, num = paid.m_num }),
    ];

    public void InitNetData(SCPackage answer)
    {
        if (answer.body?.MQAInfoRsp?.info is { } running)
        {
            m_quizzMgr.Initialize(running);
            EventSys.Instance.AddEventNow(Event.OLQuizz_NextQuizz);
        }
        else if (answer.body != null && IsQuizz())
        {
            m_quizzMgr = new();
            EventSys.Instance.AddEventNow(Event.OLQuizz_End);
        }
    }

    public void RequestOnlineQuizz()
    {
        const int InvitedText = 2650078;
        var partner = MarriageSys.Instance.GetCurMarriage()?.GetPartner(CAccMgr.Instance.RID)?.rid;
        if (partner != null && IsQuizz())
        {
            BaseUI.OpenWindow(Window);
        }
        else if (partner == null || !TeamSys.Instance.IsTeamMember(partner.Value))
        {
            BaseUI.ShowTips(partner == null ? EnumText.ET_MarriedOnly : EnumText.ET_PartnerApart);
        }
        else
        {
            if (!TeamSys.Instance.IsTeamMemberCount(2))
            {
                BaseUI.ShowTips(EnumText.ET_PartnersNotAlone);
            }
            SendOnlineQuizzReq([CAccMgr.Instance.RID, partner.Value], static () => BaseUI.ShowTips(InvitedText));
        }
    }

    public void RequestDoQuizz(int answer, int taskId, Action? callback)
    {
        if (GetCurQuizz() is not { } question || question.IfMeAnswerd() || taskId == 0)
        {
            return;
        }
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_MULTI_QA_CHOOSE,
            new() { MQAChooseReq = new() { qa_id = question.quizzID, answer = answer, task_id = taskId } }, _ =>
        {
            callback?.Invoke();
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, new() { taskCommit = new() { id = taskId } }, static _ => { });
        });
    }

    private static void HandleOnlineQuizzAnswer(SCMQAFeedbackRsp? reply)
    {
        const int RefusedText = 2650084;
        if (reply?.type == Refuse)
        {
            BaseUI.ShowTips(RefusedText);
        }
    }

    private void HandleOnlineQuizzRsp(SCMQAGoRsp? invitation)
    {
        const int Seconds = 30, InvitesText = 2650028;
        if (IsQuizz())
        {
            Log.Error("Already in olQuizz");
            return;
        }
        if (invitation == null)
        {
            return;
        }
        _invitation = invitation;
        HandleTimeErrorWindow.Invite(
            TextData.GetText(TitleText), TextData.GetText(InvitesText, TextMarkup.Defuse(invitation.name)), Seconds,
            yes =>
            {
                if (yes is { } accepts)
                {
                    AnswerForOnlineQuizz(invitation.qa_sno, accepts, null);
                }
            },
            isWanted: () => _invitation == invitation && !IsQuizz());
    }

    private void HandleOnlineQuizzPush(SCMQADoPushRsp? series)
    {
        if (series == null)
        {
            return;
        }
        if (!IsQuizz())
        {
            AcceptQuizzTask(static () => BaseUI.OpenWindow(Window));
        }
        m_quizzMgr.Initialize(series.qa_id);
    }

    private void HandleOnlineQuizzChoosePush(SCMQAChoosePushRsp? choices)
    {
        const int AnsweredText = 2650097, PauseSeconds = 2;
        if (choices == null)
        {
            return;
        }
        if (m_quizzMgr is var quiz && quiz.SetAnswer(choices))
        {
            TimerSys.Instance.AddTimerEventByLeftTime(() => MoveOn(quiz, choices.qa_id), PauseSeconds);
        }
        EventSys.Instance.AddEvent(Event.OLQuizz_UpdateAnswer);
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(Window) == false)
        {
            BaseUI.ShowTips(AnsweredText);
        }
    }

    /// <summary>Unless the server has told of the whole quiz meanwhile, as it does on a new line.</summary>
    private void MoveOn(OnlineQuizzMgr quiz, int done)
    {
        if (quiz.Current?.quizzID != done)
        {
            return;
        }
        if (++quiz.curIndex >= quiz.quizzs.Count)
        {
            quiz.Initialize([]);
        }
        EventSys.Instance.AddEventNow(IsQuizz() ? Event.OLQuizz_NextQuizz : Event.OLQuizz_End);
    }
}
