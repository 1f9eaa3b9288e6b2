namespace Client;

/// <summary>The player's marriage: proposing, answering, parting, and whom others have married.</summary>
[RegisterSystem(typeof(MarriageSys), isInitNeed: false)]
public sealed partial class MarriageSys : TCoreSystem<MarriageSys>, IInitializeable, IUpdateable, IResetable
{
    public const int MarryOpenFuncID = 1020, MarryTeamType = 15, ParadeMapID = 4;

    /// <summary>The matchmaker, the judge of divorces and the mistress of the parade.</summary>
    public const int YueLaoNpcID = 496, DuanQingNpcID = 497, XiNiangNpcID = 498;

    /// <summary>What a question is about.</summary>
    private const int Divorce = 0, Proposal = 1;

    private const int AnswerSeconds = 30;

    private MarriageInfo? m_curMarriage;

    /// <summary>The certificate of his wedding is still to be read.</summary>
    private bool m_isUnread;

    public int MarryOpenLevel { get; private set; }

    public void Init()
    {
        ForgetParade();
        MarryOpenLevel = TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(MarryOpenFuncID)?.ConditionLevel ?? 0;
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MARRY_ASK_NOTIFY, OnAsked);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MARRY_ON_FEEDBACK, OnAnswered);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MARRY_INFO_PUSH, OnAnnounced);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MARRY_UPDATE_PUSH, push => m_curMarriage = RecordOf(push) ?? m_curMarriage);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MARRY_CELEB_PUSH, OnParadePush);
        EventSys.Instance.AddHandler(Event.UpdateOtherPlayerInfo, OnOtherPlayerInfo);
        EventSys.Instance.AddHandler(Event.NetReconnectSuccess, OnReconnected);
        InitMutexRule();
    }

    public void Reset()
    {
        ForgetParade();
        (m_curMarriage, m_isUnread) = (null, false);
    }

    public void InitNetData(SCPackage msg) => m_curMarriage = RecordOf(msg);

    public MarriageInfo? GetCurMarriage() => m_curMarriage;

    public bool IsMyPartner(long rid) => m_curMarriage?.IsPartner(CAccMgr.Instance.RID, rid) == true;

    /// <summary>He has read the certificate. The server, which would announce the wedding again when he signs in, takes it from his asking.</summary>
    public void EndAnnouncement()
    {
        m_isUnread = false;
        GetMarriageFromSvr(CAccMgr.Instance.RID, null);
    }

    /// <summary>Leads to the choice of the ring.</summary>
    public void RequestMarry()
    {
        const int TooYoungText = 2650005;
        var teams = TeamSys.Instance;
        var obstacle = m_curMarriage != null ? (int)CS_ERRNO.ERRNO_MARRY_BIGAMY
            : teams.TeamInfo == null ? (int)EnumText.ET_PairNeeded
            : !teams.IsTeamMemberCount(2) ? (int)CS_ERRNO.ERRNO_MARRY_TEAM_NUMBER_ERROR
            : !teams.IsLeader ? (int)CS_ERRNO.ERRNO_MARRY_TEAM_LEADER_MUST_BE
            : teams.TeamInfo.members.Exists(member => member.level < MarryOpenLevel) ? TooYoungText
            : 0;
        if (obstacle != 0)
        {
            BaseUI.ShowTips(obstacle, obstacle == TooYoungText ? [$"{MarryOpenLevel}"] : []);
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_REGIST, null, _ => BaseUI.OpenWindow(TarvoWindowEnum.marry_main_ui_window));
    }

    public void RequestPropose(MarriageLevel level, Action? cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_RING_SELECT, new() { marryRingSelectReq = new() { carat = (int)level } }, _ =>
        {
            const int AskedText = 2650019;
            BaseUI.ShowTips(AskedText);
            cb?.Invoke();
        });

    public void AnswerForPropose(bool yes, Action? cb) => Answer(Proposal, yes, cb);

    public void AnswerForDivorce(bool yes, Action? cb) => Answer(Divorce, yes, cb);

    /// <param name="side">1 for a price, 2 by consent.</param>
    public void RequestDivorce(int side, Action? cb)
    {
        const int ForAPrice = 1, ByConsent = 2, PriceText = 2650037, ConsentText = 2650076;
        if (m_curMarriage == null)
        {
            return;
        }
        if (side != ForAPrice)
        {
            ConfirmDivorce(TextData.GetText(ConsentText), ByConsent, () =>
            {
                BaseUI.ShowTips((int)CS_ERRNO.ERRNO_MARRY_WAITTING_FOR_ANSWER);
                cb?.Invoke();
            });
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_QUERY_DIVORCE_COST, new() { marryQueryDivorceCostReq = new() { d_type = ForAPrice } }, answer =>
        {
            if (answer.body?.marryDivoceCostRsp is { } cost)
            {
                ConfirmDivorce(TextData.GetText(PriceText, $"{cost.coin?.num}"), ForAPrice, cb);
            }
        });
    }

    public void SendDivorceReq(int side, Action? cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_DIVORCE, new() { marryDivorceReq = new() { d_type = side } }, _ => cb?.Invoke());

    /// <param name="cb">Gets null for one who is not married.</param>
    public void GetMarriageFromSvr(long rid, Action<MarriageInfo?>? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MARRY_INFO, new() { marryInfoReq = new() { rid = rid } },
        answer =>
        {
            if (RecordOf(answer) is { } marriage)
            {
                cb?.Invoke(marriage);
            }
        },
        true,
        answer =>
        {
            if (answer?.head?.errno == (int)CS_ERRNO.ERRNO_MARRY_NOT)
            {
                cb?.Invoke(null);
            }
        },
        needPopErrWindow: false);

    public void GetCRoleInfoFromSvr(long rid, Action<CRoleInfo>? cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_DIPL_INFO, new() { marryDiplInfoReq = new() { rid = rid } }, answer =>
        {
            if (answer.body?.marryDiplInfoRsp is { } hero)
            {
                cb?.Invoke(new(hero.rid, hero.name, hero.level, hero.avatar, 1, hero.vip, 0));
            }
        });

    private static MarriageInfo? RecordOf(SCPackage msg) => msg.body?.marryInfoRsp is { } info ? new(info) : null;

    private static void Answer(int type, bool yes, Action? cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_FEEDBACK, new() { marryFeedBackReq = new() { type = type, decided = yes ? 1 : 0 } },
            _ => cb?.Invoke());

    private static void OnAnswered(SCPackage push)
    {
        const int AcceptedText = 2650022, RefusedText = 2650021, ComfortText = 2650060, StaysText = 2650036;
        if (push.body?.marryOnFeedbackRsp is not { } answer)
        {
            return;
        }
        var name = TextMarkup.Defuse(answer.mate?.name ?? "");
        switch (answer.type != Divorce, answer.decided == 1)
        {
            case (true, true):
                BaseUI.ShowTips(AcceptedText, name);
                break;
            case (true, false):
                HandleErrorWindow.Tell($"{TextData.GetText(RefusedText, name)}\n{TextData.GetText(ComfortText)}");
                break;
            case (false, false):
                BaseUI.ShowTips(StaysText, name);
                break;
        }
    }

    /// <summary>A wedding title names the spouse, so it is drawn anew when that changes.</summary>
    private static void OnOtherPlayerInfo(SceneActor changed, SCAreaUpdateModelInfo update)
    {
        if (changed is not { attributeComponent.scenePlayerData: { } known } actor || update.model is not { } model)
        {
            return;
        }
        if (model.mate_data is { } mate ? mate.mate_rid != known.m_partnerID || mate.name != known.m_partnerName
            : known is { m_partnerID: not -1, m_partnerName.Length: > 0 })
        {
            known.SetViewModelInfo(model);
            if (CPlayerTitleSys.Instance.IsWeddingTitle(model.title))
            {
                EventSys.Instance.AddEvent(Event.Touxian_Change, actor, actor.gameObject?.Active != true);
            }
        }
    }

    private void ConfirmDivorce(string question, int side, Action? cb)
    {
        (MiniHeroDivorceWindow.m_contentStr, MiniHeroDivorceWindow.m_yesTextID, MiniHeroDivorceWindow.m_noTextID) = (question, (int)EnumText.ET_AcceptWord,
            (int)EnumText.ET_No);
        MiniHeroDivorceWindow.m_okCallBack = (_, _) => SendDivorceReq(side, cb);
        BaseUI.OpenWindow(TarvoWindowEnum.MiniHeroDivorce_ui_window, 1);
    }

    private void OnAsked(SCPackage push)
    {
        if (push.body?.marryAskForRsp is not { } question)
        {
            return;
        }
        if (question.f_type == Divorce)
        {
            HandleBeDivorced(TextMarkup.Defuse(question.name));
        }
        else
        {
            HandleBeProposed(TextMarkup.Defuse(question.name), question.carat);
        }
    }

    private void HandleBeProposed(string name, int carat)
    {
        const int ProposesText = 2650054, TitleText = 2650090;
        var suitor = TeamSys.Instance.TeamInfo?.leader;
        var wedding = TableLoader.Instance.Find<ResWedding>(carat);
        var ring = TableLoader.Instance.Find<ResItem>(wedding?.ringID ?? 0)?.name ?? "";
        HandleTimeErrorWindow.Invite(
            TextData.GetText(TitleText), TextData.GetText(ProposesText, name, ring, wedding?.name ?? ""), AnswerSeconds,
            yes => AnswerForPropose(yes == true, null), isWanted: () => suitor is not { } mate || TeamSys.Instance.IsTeamMember(mate));
    }

    private void HandleBeDivorced(string name)
    {
        const int PartsText = 2650035, YesAndNo = 1;
        Question question = new(TarvoWindowEnum.MiniHeroDivorce_ui_window, Answer)
        {
            State = YesAndNo,
            Ends = Clock.RealTime + AnswerSeconds,
            IsWanted = () => m_curMarriage != null,
        };
        question.Fill = left =>
        {
            (MiniHeroDivorceWindow.m_contentStr, MiniHeroDivorceWindow.m_titleStr) = (TextData.GetText(PartsText, name), TextData.GetText(EnumText.ET_Parting));
            (MiniHeroDivorceWindow.m_countDown, MiniHeroDivorceWindow.m_yesTextID) = (left, (int)EnumText.ET_AcceptWord);
            MiniHeroDivorceWindow.m_autoCallOKFunc = MiniHeroDivorceWindow.m_autoCallNoFunc = false;
            MiniHeroDivorceWindow.m_okCallBack = (_, _) => QuestionSys.Instance.End(question, true);
            MiniHeroDivorceWindow.m_noCallBack = (_, _) => QuestionSys.Instance.End(question, false);
            MiniHeroDivorceWindow.m_timePerSecCB = static (_,
                _) => MiniHeroDivorceWindow.m_noBtnStr = TextData.GetText(EnumText.ET_NoWithSeconds, $"{MiniHeroDivorceWindow.m_countDown}");
            return null;
        };
        QuestionSys.Instance.Ask(question);

        void Answer(bool? yes)
        {
            // Who has parted otherwise has nothing to answer.
            if (yes is { } decision)
            {
                AnswerForDivorce(decision, null);
            }
        }
    }

    private void OnAnnounced(SCPackage push)
    {
        if (push.body == null)
        {
            HandleDivorce();
            return;
        }
        if (RecordOf(push) is not { } marriage)
        {
            Log.Error("NewMarriage marryInfoRsp == null");
            return;
        }
        m_curMarriage = marriage;
        CPlayerTitleSys.Instance.SendEquipTitleNetReq(marriage.titleID, null);
        if (TableLoader.Instance.Find<ResAvatar>(marriage.GetWeddingAvata()) is { } clothes)
        {
            FashionSys.Instance.WearFashion(clothes.destId);
        }
        m_isUnread = true;
        QuestionSys.Instance.Ask(new(TarvoWindowEnum.marriage_book_ui_window)
        {
            State = HandleMarriageBookWindow.Announced,
            IsWanted = () => m_isUnread && m_curMarriage != null,
            Fill = _ =>
            {
                UITempDataPool.InsetData(EnumUITempData.ETD_Marriage_Paper, m_curMarriage);
                return null;
            },
        });
        MiniHeroSys.Instance.InitMiniHeroData(1);
    }

    private void HandleDivorce()
    {
        const int AloneText = 2650061;
        var titles = CPlayerTitleSys.Instance;
        m_curMarriage = null;
        if (titles.GetCurEquipTitle() is { m_resData.ID: var title } && titles.IsWeddingTitle(title))
        {
            titles.SendUnEquipTitleNetReq(title, null);
        }
        titles.LoseWeddingTitles();
        BaseUI.ShowTips(AloneText);
        OnlineQuizzSys.Instance.HandleDivorce();
        MiniHeroSys.Instance.InitMiniHeroData(1);
    }
}
