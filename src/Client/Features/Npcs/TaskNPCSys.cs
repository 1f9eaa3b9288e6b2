using Task = tarvo_resource.Task;

namespace Client;

/// <summary>
/// What happens when the hero reaches a townsman: one thing at once, or a talk with a choice (<see cref="TaskNPCWindow"/>). This file finds
/// out what there is to do; TaskNPCSys.Views.cs shows it, TaskNPCSys.Talks.cs goes on after stories and tasks.
/// </summary>
[RegisterSystem(typeof(TaskNPCSys), isInitNeed: false)]
public sealed partial class TaskNPCSys : TCoreSystem<TaskNPCSys>, IInitializeable, IResetable
{
    private const int VoicePauseConstant = 971001;
    private const int ShownTypesConstant = 501009;
    private const string m_npcDialogBtnIcoName_task = "icon_common_task";

    private readonly Dictionary<int, ChatContent> npcDic = [];
    private readonly HashSet<int> showRewardTaskTypeSet = [];

    /// <summary>Seconds between the arrival and the talk.</summary>
    private float delayTime;

    /// <summary>Nobody says the same again within these milliseconds.</summary>
    private long m_time;
    private long m_preTime;
    private int m_preNPCID;

    /// <summary>The talk that waits until the player has read a card or a title, and the one that opens in a moment; 0 for none.</summary>
    private int _waitsForCard, _due;

    /// <summary>The gate that the hero stands in; 0 for none.</summary>
    private int _gate;

    /// <summary>What of him touches it, once for each part of the gate.</summary>
    private readonly List<Collider> _inGate = [];

    private KeptActor<SceneActor> _partner;

    /// <summary>The townsman of the present talk.</summary>
    public int gotoNPCid;

    public SceneActor? targetNPC
    {
        get => _partner.Actor;
        set => _partner = new(value);
    }

    /// <summary>Who shows the mark of being selected.</summary>
    public SceneActor? m_SelectedNPC;

    public void Init()
    {
        delayTime = ConstantsData.GetValue(EnumConstants.EC_TalkDelay);
        m_time = ConstantsData.GetIntValue(VoicePauseConstant) * 1000L;
        foreach (var row in TableLoader.Instance.All<ResNPC>())
        {
            AddNPCDic(row.ID, row);
        }
        foreach (var type in (TableLoader.Instance.Find<Constant>(ShownTypesConstant)?.symbol ?? "").Split(','))
        {
            if (int.TryParse(type, out var number))
            {
                showRewardTaskTypeSet.Add(number);
            }
        }
        RegisterEvents();
    }

    /// <summary>A townsman is about to speak.</summary>
    public bool IsTalkDue => (_due | _waitsForCard) != 0;

    public void Reset()
    {
        DropDueTalk();
        _gate = 0;
        _inGate.Clear();
        m_closedNpcList.Clear();
    }

    /// <summary>Takes over what somebody says who comes and goes.</summary>
    public void AddNPCDic(int id, ResNPC row) => npcDic[id] = new(row.name, row.chatContent, row.openSystem, row.func);

    /// <summary>The hero has arrived.</summary>
    /// <param name="npcId">The townsman.</param>
    /// <param name="taskId">The task that he came for, or 0.</param>
    public void HandleNPCNavSuccess(int npcId, int taskId)
    {
        DropDueTalk();
        if (CPlotSys.Instance.CheckIsPlayingPlot() || GetNpcSceneActorByID(npcId) is not { } actor)
        {
            return;
        }
        if (IsSomethingRead())
        {
            _waitsForCard = TimerSys.Instance.AddWaitUntilEvent(() => HandleNPCNavSuccess(npcId, taskId), static () => !IsSomethingRead());
            return;
        }
        targetNPC = actor;
        actor.SendActorComponentEvent(new NPCSelectedEvent(true));
        EventSys.Instance.AddEvent(Event.KZT_LOOK_AT_NPC, actor);
        EventSys.Instance.AddEventNow(Event.Rarove_Msg_StopSearchPath, 1);
        gotoNPCid = npcId;

        List<TaskNPCWindow.NPCDialogButton> buttons = [];
        var canRunAlone = AddTasks(npcId, taskId, buttons);
        foreach (var function in npcDic.GetValueOrDefault(npcId)?.functions ?? [])
        {
            buttons.Add(new(function.name, IconForNPCFunc(function), () => ExecuteNpcFunc(function, actor), -1));
            canRunAlone |= (NpcFuncType)function.type is NpcFuncType.Travel or NpcFuncType.LeaveBattle;
        }
        if (canRunAlone && buttons.Count == 1)
        {
            // A gate has nothing to say.
            buttons[0].action();
            return;
        }
        ShowTaskNPCWindow(true, buttons, true, taskId);
        TweenInNPC();
    }

    /// <summary>The hero has come into a gate, and is let through. Unless the player steers him, that waits until he has finished reading.</summary>
    /// <param name="npcId">The gate.</param>
    /// <param name="part">What of him, or of his mount, has touched it.</param>
    internal void EnterGate(int npcId, Collider part)
    {
        const float StepSeconds = 0.5f;
        static bool IsReading() => TarvoWindowMgr.Instance?.KeepsFromTalking() == true;
        // A battle has windows of its own, which stay.
        var mayWait = MapMgr.Instance.CheckIsPublicMap() && !FightInput.Instance.HasManualOperation(StepSeconds, PlayerManualOperation.Move);
        if (_gate != npcId)
        {
            _gate = npcId;
            _inGate.Clear();
        }
        _inGate.Add(part);
        GameRoot.StartMonoCoroutine(Pass());

        IEnumerator Pass()
        {
            // Leaving the map within a contact would pull the scene from under it.
            yield return null;
            // One page may give way to the next.
            for (var quiet = mayWait && IsReading() ? 0 : 2; quiet < 2; quiet = IsReading() ? 0 : quiet + 1)
            {
                yield return null;
                // A mount that he gets off in the gate never tells that it has left.
                _inGate.RemoveAll(static part => !part.IsRunning);
                if (_gate != npcId || _inGate.Count == 0)
                {
                    yield break;
                }
            }
            _gate = 0;
            HandleNPCNavSuccess(npcId, 0);
        }
    }

    internal void LeaveGate(int npcId, Collider part)
    {
        // He may have come into the next one before.
        if (_gate == npcId)
        {
            _inGate.Remove(part);
        }
    }

    /// <summary>The townsman says his line, unless he has just said it.</summary>
    public void PlayNPCAudio(int npcID)
    {
        var now = TimerSys.Instance.GetCurrentDateMTimes();
        if (TableLoader.Instance.Find<ResNPC>(npcID) is { sound.Length: > 0 } row && (npcID != m_preNPCID || now - m_preTime >= m_time))
        {
            AudioSys.Instance.PlayEffect(row.sound);
            m_preTime = now;
        }
        m_preNPCID = npcID;
    }

    private static bool IsSomethingRead() =>
        PopupWindowManager.IsCardOpen || TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.chapter_ui_window) == true;

    /// <summary>Adds what the player's tasks want of a townsman. True when one of them may begin without a choice.</summary>
    private bool AddTasks(int npcId, int taskId, List<TaskNPCWindow.NPCDialogButton> buttons)
    {
        const int Dungeon = 17, Talk = 62, NeverOffered = 88;
        var (tasks, canRunAlone) = (TaskSys.Instance, false);
        void Add(Task task, Action action)
        {
            buttons.Add(new(task.taskName, m_npcDialogBtnIcoName_task, action, task.ID));
            canRunAlone = true;
        }
        foreach (var status in tasks.GetAllAcceptedTaskInfosByNPC(npcId))
        {
            if (status.m_task is not { } task)
            {
                continue;
            }
            if (task.completeType == Dungeon && tasks.CheckGuildLordMapTask(task) && TableLoader.Instance.Find<map>(task.param_1) is { } level)
            {
                buttons.Add(new(level.name, m_npcDialogBtnIcoName_task, () => BaseUI.GoAhead(status, false, false), task.ID));
            }
            if (task.hastask != 0 && task.hastask == WrapSys.QuizzSys_CompetitionId)
            {
                (WrapSys.QuizzSys_taskstatus, WrapSys.QuizzSys_taskID) = (tasks.GetParentTask(task), task.ID);
                buttons.Add(new("", "", static () => EventSys.Instance.AddEventNow(Event.InitInfo_Start, "QuizzSys"), task.ID));
                canRunAlone = true;
            }
        }
        if ((tasks.GetTaskById(taskId) ?? tasks.mainLine) is { m_state: TaskStateType.TST_Accepted, m_task: { completeType: Talk } talk }
            && talk.param_2 == npcId && CAccMgr.Instance.Level >= talk.maplevel)
        {
            Add(talk, () =>
            {
                tasks.TalkToNPC(talk);
                TweenInNPC();
            });
        }
        foreach (var task in tasks.GetAllNeedCommitTaskInfosByNPC(npcId).Where(tasks.CheckGuildLordMapTask))
        {
            Add(task, () =>
            {
                ShowCommitTaskNPCWindow(task);
                TweenInNPC();
            });
        }
        foreach (var task in tasks.GetAllCanAcceptTaskInfosByNPC(npcId).Where(tasks.CheckGuildLordMapTask))
        {
            if (task.completeType != NeverOffered)
            {
                Add(task, () =>
                {
                    ShowCanAcceptTaskNPCWindow(task);
                    TweenInNPC();
                });
            }
        }
        return canRunAlone;
    }
}
