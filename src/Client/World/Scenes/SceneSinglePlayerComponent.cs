/*
 * Takes a solo level from loading to its result. PreEnter picks the game type; Enter or QuickEnter
 * subscribes to events and starts a loading coroutine, after which Update waits for the hero's
 * model and reports the scene ready. The level advances along m_stateList: MoveTo rewrites the one
 * State object in place and CheckGameState opens doors and brings creatures. SceneFinish ends in a
 * lose window, the exit from a plot map, or Win. Leave stops whatever still waits.
 */
using tools.MapData;
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Runs a level that the player plays alone: loads it, opens its doors, and brings the creatures of each state once.</summary>
public sealed class SceneSinglePlayerComponent : SceneBaseMonsterComponent
{
    private const NewPlayerGuideConditionType StateGuide = NewPlayerGuideConditionType.NextState;

    private readonly Dictionary<int, CBaseGameType> m_gamesDic = [];
    private readonly Dictionary<int, List<SceneDoor>> m_doors = [];
    /// <summary>
    /// States whose creatures have been brought. Entries must not be the live State object, whose
    /// fields MoveTo changes.
    /// </summary>
    private readonly HashSet<CBaseGameType.state> m_refreshMonster = [];
    private CBaseGameType m_curGameType = null!;
    /// <summary>
    /// False just between the end of loading and the arrival of the hero's model; true means Update
    /// has nothing to wait for.
    /// </summary>
    private bool m_isLoadedPlayer = true;
    private Routine? _loading;
    /// <summary>
    /// Handle of the pending wait in HandleSceneFinish, be it for a fallen hero to rise or for Win
    /// to start.
    /// </summary>
    private int _victoryWait;

    public CBaseGameType CurrentGameType => m_curGameType;

    private static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    private CBaseGameType.state State => m_curGameType.m_state;

    /// <summary>
    /// Hands out the live object, so a caller who keeps it sees it change; take a Copy to remember
    /// a state.
    /// </summary>
    public override CBaseGameType.state? getCurrentState() => State;

    public override void Init()
    {
        m_gamesDic[(int)GameState.GameType.TYPE_Default] = m_curGameType = new CDefaultGameType();
        m_gamesDic[(int)GameState.GameType.TYPE_Arena] = new CArenaGameType();
        m_gamesDic[(int)GameState.GameType.TYPE_Tower] = new CTowerGameType();
        m_gamesDic[(int)GameState.GameType.TYPE_JingZhou] = new CSingleJingZhouGameType();
        m_gamesDic[(int)GameState.GameType.TYPE_SinglePlotTable] = new CSinglePlotTableGameType();
    }

    public override void PreEnter()
    {
        base.PreEnter();
        var type = m_reqmap?.m_GameType ?? (MapMgr.Instance.isSinglePlot() ? (int)GameState.GameType.TYPE_SinglePlotTable : -1);
        // A type missing from the dictionary, such as -1, leaves the current game type in place;
        // after Init that is the default one.
        m_curGameType = m_gamesDic.GetValueOrDefault(type) ?? m_curGameType;
        m_curGameType.Enter();
        m_refreshMonster.Clear();
    }

    public override void Enter()
    {
        m_loadProgress = 0.2f;
        Begin(Load());
    }

    public override void QuickEnter() => Begin(LoadQuickly());

    public override void Update()
    {
        // The flag is set before the calls, so this runs once per load, in the first frame in
        // which the hero has a transform.
        if (!m_isLoadedPlayer && Hero?.viewComponent.m_playerTrans != null)
        {
            m_isLoadedPlayer = true;
            m_curGameType.FinishLoadScene();
            EventSys.Instance.AddEvent(Event.SceneTrigger_InitSceneOver);
        }
    }

    public override void NextState()
    {
        // With states 1-1, 1-2 and 2-1, State 1-2 has index 1, so next is 2 and the level moves to
        // 2-1. From 2-1 next is 3, which is past the end, and nothing happens.
        var next = m_stateList.IndexOf(State) + 1;
        if (next < m_stateList.Count)
        {
            MoveTo(m_stateList[next]);
        }
    }

    public override void NextPass()
    {
        // Skips the remaining batches: from 1-1 in a list of 1-1, 1-2, 2-1 it goes straight to
        // 2-1. Nothing happens in the last pass.
        if (m_stateList.Find(state => state.m_pass > State.m_pass) is { } next)
        {
            MoveTo(next);
        }
    }

    public override void Leave()
    {
        // Loading and the victory wait would otherwise run on into the next scene, and setting
        // m_isLoadedPlayer keeps Update from reporting this one.
        _loading?.Stop();
        TimerSys.Instance.RemoveWaitUntilEvent(_victoryWait);
        m_isLoadedPlayer = true;
        m_doors.Clear();
        m_curGameType.Leave();
        EventSys.Instance.RemoveHander(this);
        base.Leave();
    }

    private static void PrepareWindow(TarvoWindowEnum window, RessType kind)
    {
        if (TarvoWindowMgr.Instance is { } windows && windows.HasWindow(window))
        {
            windows.InitWindowDic(window, kind, RessStorgeType.RST_Never);
        }
    }

    private static void PrepareFightWindows()
    {
        PrepareWindow(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow);
        PrepareWindow(TarvoWindowEnum.plot_ui_window, RessType.RT_FightWindow);
    }

    private static void PreloadMinds()
    {
        ActorAIComponent.PreloadAITree();
    }

    private static void Win()
    {
        CFightInfoSys.Instance.HandleTimeForVictoryNow();
        EventSys.Instance.AddEventNow(Event.CameraReset);
        Hero?.SendActorComponentEvent(ClearAttackEvent.Default);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, false);
        // ShowResults is subscribed to this event and opens the end window, after the play window
        // has been hidden.
        EventSys.Instance.AddEventNow(Event.PlayerVictoryFinish);
    }

    private void Begin(IEnumerator loading)
    {
        var events = EventSys.Instance;
        // Removing first keeps a second start from handling each event twice.
        events.RemoveHander(this);
        events.AddHandler(Event.SceneFinish, HandleSceneFinish);
        events.AddHandler(Event.PlayerVictoryFinish, ShowResults);
        events.AddHandler(Event.PlayerFallDown, OnPlayerFall);
        events.AddHandler(Event.ActorFallDown, OnFall);
        events.AddHandler(Event.ScenePassDoor, OnDoor);
        events.AddHandler(Event.ZipLineFinish, OnZipLineDone);
        TimerSys.Instance.RemoveWaitUntilEvent(_victoryWait);
        m_doors.Clear();
        m_curGameType.InitGameData();
        TimeProfiler.Time("InitGameScene", m_curGameType.InitGameScene);
        _loading?.Stop();
        // The iterator passed in has not run yet: its body begins here, after the game type has
        // set up its data and scene.
        _loading = GameRoot.StartMonoCoroutine(loading);
        // A map without doors leaves here and does not check its first state; CheckGameState then
        // runs when MoveTo is called.
        if (SceneSys.Instance.propManager?.GetPropList((int)PointType.PT_Door) is not { } doors)
        {
            return;
        }
        foreach (var pass in doors.OfType<SceneDoor>().GroupBy(door => door.reqItem!.m_pass))
        {
            m_doors[pass.Key] = [.. pass];
        }
        CheckGameState();
    }

    private IEnumerator Load()
    {
        m_isLoadedPlayer = true;
        // An empty map counts as loaded at once. FinishLoading is skipped, so neither
        // ChangeStateFinish nor the report from Update follows.
        if (m_reqmap is not { m_mapItemList.Count: > 0 })
        {
            m_loadProgress = 1;
            yield break;
        }
        TimeProfiler.Time("InitGameScene init window", PrepareFightWindows);
        m_loadProgress = 0.3f;
        // Each yield gives up a frame, so the new progress can be seen before the next heavy step.
        yield return null;
        if (!CAccMgr.Instance.isRealUserInfo)
        {
            LoginAuthSys.Instance.CheckChrName("");
            TimeProfiler.Time("create_role_ui_window", static () => PrepareWindow(TarvoWindowEnum.create_role_ui_window, RessType.RT_Window));
        }
        m_loadProgress = 0.5f;
        yield return null;
        TimeProfiler.BeginTimer("PreLoadScene");
        var job = PreLoadSys.Instance.PreLoadMap(m_reqmap);
        do
        {
            // Runs from 0.6 to 0.8: 5 of 10 gives 0.6 + 0.2 * 5 / 10 = 0.7. Math.Max keeps an
            // empty job from dividing zero by zero, which would make the progress NaN.
            m_loadProgress = 0.6f + (0.2f * job.Index / Math.Max(1, job.Count));
            yield return null;
        }
        while (!job.IsFinish);
        TimeProfiler.EndTimerAndLog("PreLoadScene");
        TimeProfiler.Time("PreLoadMapItem", PreloadMinds);
        m_loadProgress = 0.9f;
        yield return null;
        m_loadProgress = 1;
        FinishLoading();
    }

    private IEnumerator LoadQuickly()
    {
        PrepareFightWindows();
        var job = PreLoadSys.Instance.PreLoadMap(m_reqmap);
        yield return Wait.Until(() => job.IsFinish);
        PreloadMinds();
        FinishLoading();
    }

    private void FinishLoading()
    {
        TimeProfiler.Time("Monster", CountMonsters);
        // Hands over to Update, which now waits for the hero's model.
        m_isLoadedPlayer = false;
        EventSys.Instance.AddEvent(Event.ChangeStateFinish);
    }

    /// <summary>Kills are checked against what the map holds.</summary>
    private void CountMonsters()
    {
        // Three items with id 7 give the entry 7 to 3. In the tower the id is first mapped by
        // OnThisFloor, and items that map to the same id are counted together.
        var isTower = MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleClimbeTower;
        CFuBenSys.Instance.setMonsterList((m_reqmap?.m_mapItemList ?? [])
            .Where(item => (PointType)item.m_pointType is PointType.PT_Monster or PointType.PT_HideMonster or PointType.PT_Broken)
            .CountBy(item => isTower ? GameStateTool.OnThisFloor(item.m_id) : item.m_id).ToDictionary());
    }

    private void MoveTo(CBaseGameType.state next)
    {
        (State.m_pass, State.m_batch) = (next.m_pass, next.m_batch);
        // Listeners already see the new pass and batch, since State was rewritten first; the
        // creatures come last, in CheckGameState.
        EventSys.Instance.AddEventNow(Event.SceneMoveToNextState, m_curGameType);
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(StateGuide))
        {
            NewPlayerGuideSys.Instance.Trigger(StateGuide, [next.m_pass.ToString(), next.m_batch.ToString()]);
        }
        CheckGameState();
    }

    private void CheckGameState()
    {
        var name = $"{MapMgr.Instance.GetNowMapStringName()}{State.m_pass}-{State.m_batch}";
        DataEyeSys.Instance.SendCustomEvent(name);
        DataEyeSys.Instance.SendTarvoEventData("副本", name);
        if (MapItemsAtState(State) is not { Count: > 0 } items)
        {
            return;
        }
        FindArrow();
        var doors = m_doors.GetValueOrDefault(State.m_pass);
        doors?.ForEach(door => door.OpenDoor());
        // A door stage is a state that itself holds a door item with a trigger type other than 0,
        // in a pass that has doors.
        var isDoorStage = doors != null && items.Exists(item => item is { m_pointType: (int)PointType.PT_Door, m_triggerType: not 0 });
        GameState.SetLevelStateType(isDoorStage ? LevelState.Level_MonsterStandBy : LevelState.Level_Normal, true);
        // Say 1-1 is a door stage and 1-2 holds monsters. At 1-1 those of 1-2 are brought ahead;
        // at 1-2 the pass has doors but it is no door stage, so nothing is brought again. Without
        // doors each state brings its own.
        if (doors == null || isDoorStage)
        {
            // The copy matters because the state may be kept in m_refreshMonster, where a later
            // MoveTo would alter it and spoil its hash.
            NextMonster(State.Copy(), isDoorStage);
        }
    }

    /// <param name="state">The current one.</param>
    /// <param name="ahead">Those of the next state, who wait behind a door.</param>
    private void NextMonster(CBaseGameType.state state, bool ahead)
    {
        var index = m_stateList.IndexOf(state);
        // The last state has no successor to look ahead to, so it skips this block and brings its
        // own creatures even when ahead is true.
        if (index < m_stateList.Count - 1)
        {
            MapItemsAtState(state).ForEach(CreateCollection);
            state = ahead ? m_stateList[index + 1] : state;
            if (!MapItemsAtState(state).Exists(item => (PointType)item.m_pointType is PointType.PT_Monster or PointType.PT_NPC))
            {
                // Leaves without SceneNextMonsterFinish too, as there is nobody to announce.
                return;
            }
        }
        // Add returns false for a state already brought ahead, so its creatures are not made
        // twice; the event below is still sent.
        if (m_refreshMonster.Add(state))
        {
            m_curGameType.GameTool.InitNewMonster(state.m_pass, state.m_batch);
        }
        if (!ahead)
        {
            EventSys.Instance.AddEvent(Event.SceneNextMonsterFinish, state.m_pass, state.m_batch);
        }
    }

    private void CreateCollection(ReqMapItem item)
    {
        // Map items that are no collection points, or whose type has no table row, are passed
        // over.
        if (item.m_pointType == (int)PointType.CollectionPoint
            && TableLoader.Instance.Find<ResSceneCollection>(new SceneCollectionID { type = item.m_collectTypeId }) is { } row)
        {
            SceneSys.Instance.propManager?.CreateCollection(row, item);
        }
    }

    private void ShowResults() => CFightInfoSys.Instance.showLevelEndWindow();

    private void OnPlayerFall(SceneActor fallen)
    {
        if (fallen is PlayerActor player)
        {
            m_curGameType.HandlePlayerFall(player);
        }
    }

    private void OnFall(SceneActor? _, SceneActor fallen) => m_curGameType.HandleActorFall(fallen);

    private void OnDoor(int pass)
    {
        // Waits while a door of this pass and the current batch is still unpassed: with two such
        // doors, the first passage does nothing and the second moves on. A pass without doors
        // moves on at once.
        if (m_doors.GetValueOrDefault(pass)?.Exists(door => !door.isPassed && door.reqItem!.m_batch == State.m_batch) != true)
        {
            NextState();
        }
    }

    private void OnZipLineDone()
    {
        NextState();
        EventSys.Instance.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, false);
    }

    /// <summary>
    /// Takes 0 for a win and otherwise the number of a LoseCause. After a time-over it does
    /// nothing.
    /// </summary>
    private void HandleSceneFinish(int failure)
    {
        var state = GameState.GetLevelStateType();
        if (state == LevelState.Level_TimeOver)
        {
            return;
        }
        // The same failure value is handled again once the state changes, and the level state is
        // then read afresh.
        if (state == LevelState.Level_PlayerDie)
        {
            // Who fell together with the last enemy must get up first.
            _victoryWait = TimerSys.Instance.AddWaitUntilEvent(
                () => HandleSceneFinish(failure), static () => GameState.GetLevelStateType() != LevelState.Level_PlayerDie);
            return;
        }
        GameState.SetLevelStateType(LevelState.Level_Complete, true);
        Hero?.SendActorComponentEvent(new ActorAIEvent(false));
        if (failure != 0)
        {
            EventSys.Instance.AddEventNow(Event.GamePause, true);
            CBaseGameType.OpenLoseWindow((LoseCause)failure);
        }
        else if (MapMgr.Instance.isSinglePlot())
        {
            SinglePlotMap.QuitSinglePlotMap();
        }
        else
        {
            // Win waits until the hero is idle or gone. A walk is cut short here, while other
            // states run to their own end.
            if (Hero is { StateType: ActorStateType.Move } hero)
            {
                hero.GoIdle();
            }
            // A pause only puts it off.
            _victoryWait = TimerSys.Instance.AddWaitUntilEvent(
                Win, static () => GameState.GetLevelStateType() == LevelState.Level_Complete && Hero is not PlayerActor { StateType: not ActorStateType.Idle });
        }
    }
}
