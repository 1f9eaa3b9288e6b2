/*
 * Plays a story phase inside the scene where the hero already stands. GoToTrigger looks the phase
 * up and sends the hero to its place; on arrival the map is requested, and PrepareEnterMap removes
 * other players and NPCs and starts a timer. Its end, Begin, completes the entry without a load.
 * When the phase's time is over, m_LimitType decides between an enraged boss and giving up. A
 * request to leave is repeated by Update until the exit is confirmed, and leaving drops the
 * current phase.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>A phase of the story, played where the hero stands: the others vanish, and no scene is loaded.</summary>
public sealed class SinglePlotMap : SingleMap
{
    private const int StopDistanceConstant = 901204;
    private const int GivesUp = 1, TurnsViolent = 2;
    private const int RetrySeconds = 8;

    /// <summary>The server's second at which the player asked to leave; -1 when he has not.</summary>
    private static int hadReqExit = -1;

    /// <summary>
    /// The pending call of Begin, kept so that leaving can cancel it.
    /// </summary>
    private int timerSysEvtID = -1;
    private ResSinglePlot? m_CurrentSinglePlot;

    public static SinglePlotMap Instance { get; } = new();

    /// <summary>Seconds; 0 for no limit.</summary>
    public long m_LimitTime { get; private set; }

    /// <summary>When the time is over, 1 ends the phase and 2 enrages its boss.</summary>
    public int m_LimitType { get; private set; }

    public int taskID { get; set; }

    public static void QuitSinglePlotMap()
    {
        // The id is taken first, so the finish message names the phase being left even if
        // ExitCurMap changes the current map.
        var (maps, id) = (MapMgr.Instance, MapMgr.Instance.CurrentMapID);
        Instance.DestroyArrow();
        maps.ExitCurMap(static () => hadReqExit = -1);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PHASE_FINISH, new() { phaseFinish = new() { id = id } }, null);
        // Starts the wait that Update watches. Each repeat sets it anew, and the exit callback or
        // the next entry puts it back to -1.
        hadReqExit = TimerSys.Instance.GetCurrentDateTime();
    }

    public override void Init()
    {
        base.Init();
        var events = EventSys.Instance;
        // The first parameter of the task is the id of the phase.
        events.AddHandler(Event.GoToSinglePlotTrigger, task =>
        {
            GoToTrigger(task.param_1, false, task.ID);
        });
        events.AddHandler(Event.SinglePlotTimeOut, HandleSinglePlotTimeOut);
        events.AddHandler(Event.ViolentFX, (who, isViolent) =>
        {
            // The event is also sent with null for the actor when a phase is given up; no mark is
            // changed then. Any value other than true clears the mark.
            if (who is SceneActor actor)
            {
                actor.attributeComponent.m_isViolent = isViolent is true;
            }
        });
    }

    public override void Update()
    {
        // A request made at second 1000 is still waited for at 1008 and sent again at 1009. With
        // -1 there is no request and nothing is repeated.
        if (hadReqExit >= 1 && TimerSys.Instance.GetCurrentDateTime() - hadReqExit > RetrySeconds)
        {
            QuitSinglePlotMap();
        }
    }

    /// <summary>Takes the hero to where a phase begins, and into it.</summary>
    public void GoToTrigger(int id, bool useFeiXie, int taskID)
    {
        this.taskID = taskID;
        // An unknown id also clears the phase remembered before, so an arrival reported late finds
        // none and enters nothing.
        if ((m_CurrentSinglePlot = TableLoader.Instance.Find<ResSinglePlot>(id)) is not { } plot)
        {
            Log.Error($"There is no story phase {id}.");
            return;
        }
        Vector3 place = new(plot.triggerPosX, plot.triggerPosY, plot.triggerPosZ);
        TaskSys.Instance.GotoPosByCheckFeiXie(
            new(place, OnArriveTrigger, ConstantsData.GetValue(StopDistanceConstant), SceneNavType.Manual) { WaitsForReader = true }, false);
    }

    public void OnArriveTrigger(bool isEnter)
    {
        // A walk that was broken off reports false and must not start the phase.
        if (isEnter && m_CurrentSinglePlot is { } plot)
        {
            MapMgr.Instance.GoToMap(new(enPworldMapType.enPworldMapType_SinglePlot, plot.ID), null, false);
        }
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        Start(mapInfo.mapID, enPworldMapType.enPworldMapType_SinglePlot);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        const string FirstPhase = "首次进入相位副本战斗";
        const int FirstPhaseStep = 42;
        base.PrepareEnterMap(msg, dataBase);
        // A request to leave still open from an earlier phase would otherwise make Update quit
        // this one.
        hadReqExit = -1;
        SetHeroProperty(msg?.body?.pworldStartRsp?.areaObject);
        GameState.SetLevelStateType(LevelState.Level_Normal, true);
        // The scene is not loaded anew, so whoever should not be seen in the phase has to be
        // removed by hand.
        ActorManager.Instance.DestroyOtherPlayer();
        ActorManager.Instance.DestroyAllActorByType(ActorManager.NPCType);
        EventSys.Instance.AddEventNow(Event.PlaySinglePlotFx);
        TarvoWindowMgr.Instance?.ClearOpenedWindow();
        // Looked up again by map id, because a phase can be entered without GoToTrigger. With no
        // row both limits become 0, and a time-out then does nothing.
        m_CurrentSinglePlot = TableLoader.Instance.Find<ResSinglePlot>(dataBase.m_MapId);
        (m_LimitTime, m_LimitType) = (m_CurrentSinglePlot?.timeLimit ?? 0, m_CurrentSinglePlot?.limitType ?? 0);
        CFuBenSys.Instance.setSelectedMapID(dataBase.m_MapId);
        CFightInfoSys.Instance.setFightType(FightType.TYPE_Fuben);
        // With no load whose end could carry the entry on, a timer does it.
        timerSysEvtID = TimerSys.Instance.AddTimerEventByLeftTime(Begin, ConstantsData.GetValue(EnumConstants.EnterSinglePlotTime));
        DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(FirstPhase);
        DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, FirstPhase);
        VellinEventData.SendOnlyOneTimeEventStepToServer(FirstPhaseStep);
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        // Only a phase without a map name of its own gets one of the two instance tracks here.
        if (string.IsNullOrEmpty(m_CurrentSinglePlot?.mapName))
        {
            RandomMusicPlay(true, [AudioConstants.MUSIC_INSTANCE, AudioConstants.MUSIC_INSTANCE_D1]);
        }
    }

    public override void ChangeMapEnd()
    {
        base.ChangeMapEnd();
        CheckAutoFight(m_CurrentSinglePlot?.isAuto == 1);
    }

    public override void InitUI()
    {
        base.InitUI();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        // If the hero leaves before the delay is over, Begin must not run any more.
        TimerSys.Instance.RemoveTimerEvt(timerSysEvtID);
        DestroyArrow();
        var (events, windows) = (EventSys.Instance, TarvoWindowMgr.Instance);
        if (windows?.GetMemoryOptmizePolicy().ShouldDestroyWindowOnClose() == true)
        {
            GameActorManager.ThisInstance.OnReceiveMemoryWarning();
        }
        events.AddEventNow(Event.LeaveSinglePlot);
        // When the scene is kept, no load will complete the change of map, so it is completed here
        // as a return to the main city. Otherwise this step is left to the load.
        if (MapMgr.Instance.IsSceneKept)
        {
            FinishWithoutLoading(enPworldMapType.enPworldMapType_MainCity);
        }
        events.AddEventNow(Event.PlaySinglePlotFx);
        events.AddEventNow(Event.ResetMainCamera, false);
        events.AddEventNow(Event.RadialBlur, RadialBlurType.reduce, new CameraRadialBlur());
        // No change of scene takes the fight screen away, nor what one who has fallen is asked.
        windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        windows?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
        CloseSkillPreview();
        // Cleared at the end; from here on OnArriveTrigger does nothing until GoToTrigger or an
        // entry sets a phase again.
        m_CurrentSinglePlot = null;
    }

    public override void LeaveMapByID(int oldID, bool includeHero)
    {
        base.LeaveMapByID(oldID, includeHero);
        // The next phase may use the same scene, so this one's NPCs must not stay in it.
        ActorManager.Instance.DestroyAllActorByType(ActorManager.NPCType);
    }

    private void Begin()
    {
        // The timer may fire when the map is no longer a story phase; the entry is then dropped.
        if (!MapMgr.Instance.isSinglePlot())
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.EnterSinglePlot);
        InitLocalBuff();
        LoadingState.m_reqmap = null;
        if (m_CurrentSinglePlot is { mapName.Length: > 0 } plot)
        {
            // Only the name of the scene is changed, nothing is loaded. It is set before the entry
            // is finished, so that whatever asks for the name from then on gets the phase's own.
            GameStateMgr.Instance.m_sceneName = GameStateMgr.Instance.GetSceneNameByState(EGameStateType.GameState, plot.mapName);
        }
        FinishWithoutLoading(enPworldMapType.enPworldMapType_SinglePlot);
        InitUI();
    }

    private void HandleSinglePlotTimeOut()
    {
        // Only the first boss in the list is enraged. With no boss present, type 2 matches neither
        // branch and the fight goes on unchanged, as it does for type 0.
        if (m_LimitType == TurnsViolent && SceneSys.Instance.m_CurrentBossList is [var boss, ..])
        {
            boss.SendActorComponentEvent(new ActorAddBuffEvent
            {
                m_fromActor = boss,
                m_targetActor = boss,
                m_buffId = ConstantsData.GetIntValue(EnumConstants.EC_ViolentBuff),
                m_causeType = BuffCauseType.Other,
            });
            boss.attributeComponent.m_isViolent = true;
            EventSys.Instance.AddEventNow(Event.ViolentFX, boss, true);
        }
        else if (m_LimitType == GivesUp)
        {
            // Automatic tasks are switched off before the phase is given up, so they cannot send
            // the hero back to it on their own.
            TaskSys.Instance.SetAutoTaskState(false);
            SceneSys.Instance.curSceneController?.GiveupAndQuitFuben();
            EventSys.Instance.AddEventNow(Event.ViolentFX, null, false);
        }
    }
}
