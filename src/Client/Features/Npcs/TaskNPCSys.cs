using tarvo;
using tarvo_resource;

namespace Client;

/// <summary>What happens when the hero reaches a townsman: one thing at once, or a talk with a choice (<see cref="TaskNPCWindow"/>).</summary>
[RegisterSystem(typeof(TaskNPCSys), isInitNeed: false)]
public sealed partial class TaskNPCSys : TCoreSystem<TaskNPCSys>, IInitializeable
{
    private const int TalkDelayConstant = 81105;
    private const int VoicePauseConstant = 971001;

    private readonly Dictionary<int, ChatContent> npcDic = [];

    /// <summary>Seconds between the arrival and the talk.</summary>
    private float delayTime;

    /// <summary>Nobody says the same again within these milliseconds.</summary>
    private long m_time;
    private long m_preTime;
    private int m_preNPCID;

    /// <summary>The townsman of the present talk.</summary>
    public int gotoNPCid;
    public SceneActor? targetNPC;

    /// <summary>Who shows the mark of being selected.</summary>
    public SceneActor? m_SelectedNPC;

    public void Init()
    {
        delayTime = ConstantsData.GetValue(TalkDelayConstant);
        m_time = ConstantsData.GetIntValue(VoicePauseConstant) * 1000L;
        foreach (var row in TableLoader.Instance.All<ResNPC>())
        {
            AddNPCDic(row.ID, row);
        }
    }

    public void Release() { }

    /// <summary>Takes over what somebody says who comes and goes.</summary>
    public void AddNPCDic(int id, ResNPC row) => npcDic[id] = new(row.name, row.chatContent, row.openSystem, row.func);

    /// <summary>The hero has arrived.</summary>
    /// <param name="npcId">The townsman.</param>
    /// <param name="taskId">The task that he came for, or 0.</param>
    public void HandleNPCNavSuccess(int npcId, int taskId)
    {
        if (GetNpcSceneActorByID(npcId) is not { } actor)
        {
            return;
        }
        targetNPC = actor;
        gotoNPCid = npcId;
        actor.SendActorComponentEvent(new NPCSelectedEvent(true));
        EventSys.Instance.AddEvent(EEventType.KZT_LOOK_AT_NPC, actor);
        EventSys.Instance.AddEventNow(EEventType.Rarove_Msg_StopSearchPath, 1);

        List<TaskNPCWindow.NPCDialogButton> buttons = [];
        var canRunAlone = false;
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
        PlayNPCAudio(npcId);
        ShowTaskNPCWindow(true, buttons, true, taskId);
    }

    /// <summary>Opens the talk a moment later, or ends it.</summary>
    /// <param name="show">Whether to open it.</param>
    /// <param name="buttons">The choices.</param>
    /// <param name="reshowPlayUIOnDisapear">Bring the main screen back at the end.</param>
    /// <param name="taskID">The task that it is about, or 0.</param>
    public void ShowTaskNPCWindow(bool show, List<TaskNPCWindow.NPCDialogButton>? buttons, bool reshowPlayUIOnDisapear, int taskID)
    {
        if (show)
        {
            TimerSys.Instance.AddTimerEventByLeftTime(() => OpenTalk(buttons, taskID), delayTime);
            return;
        }
        var windows = TarvoWindowMgr.Instance;
        if (windows?.GetWindowRoot(TarvoWindowEnum.task_npc_ui_window) is TaskNPCWindow talk)
        {
            talk.SetupMultiChoices(null);
            talk.ClearDelegate();
        }
        windows?.SetWindowStatus(TarvoWindowEnum.task_npc_ui_window, false);
        if (reshowPlayUIOnDisapear && MapMgr.Instance.GetCurrentMapUIType() is { } main && windows?.CheckHasFullWindowOpened() != true)
        {
            windows?.SetWindowStatus(main, true);
        }
    }

    public void CloseTaskNPCWindow() => ShowTaskNPCWindow(false, null, true, 0);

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

    private void OpenTalk(List<TaskNPCWindow.NPCDialogButton>? buttons, int taskID)
    {
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildCityBattle
            || TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_npc_ui_window, true) is not TaskNPCWindow talk)
        {
            return;
        }
        TarvoWindowMgr.Instance.SetWindowStatus(MapMgr.Instance.GetCurrentMapUIType(), false);
        talk.DisableAddtionalSection();
        talk.RunningTaskID = taskID;
        if (npcDic.TryGetValue(gotoNPCid, out var content))
        {
            talk.DefaultTaskInfo(content.npcName, content.npcChat);
        }
        talk.SetupMultiChoices(buttons);
        talk.m_onCloseClicked = CloseTaskNPCWindow;
    }
}
