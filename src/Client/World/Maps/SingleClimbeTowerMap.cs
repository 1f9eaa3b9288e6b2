/*
 * Runs one floor of the tower on the client and gathers the figures of the fight for a log line.
 * Enter clears the figures and asks for the floor; PrepareEnterMap gives the hero the server's
 * attributes, then loads the level, or re-enters the running state if the scene is the same. When
 * the scene has been initialised, the floor's clock is opened. Leaving by type also leaves the
 * scene, while leaving by id only empties it so that the next floor can use it.
 */
namespace Client;

/// <summary>A floor of the tower. Floors, rewards and windows are the business of a script.</summary>
public sealed class SingleClimbeTowerMap : SingleMap
{
    /// <summary>
    /// The enum member's name is both the last argument for the window call and the name under
    /// which the Lua side is called, so renaming the member changes both.
    /// </summary>
    private const string Timer = nameof(TarvoWindowEnum.climbetowertimecounter_ui_window);

    private long rid;
    private float bossMaxHP, bossCurHP, totalDamageVal, trueDamageVal;
    private int layer = -1;
    private bool isEnterDeadState;

    public static SingleClimbeTowerMap Instance { get; } = new();

    /// <summary>Takes the clock of the floor away.</summary>
    public static void EndTimeCounter()
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.climbetowertimecounter_ui_window, false, 0, Timer);
        EventSys.Instance.AddEventNow(Event.ClimbeTowerTimeCounter_End);
    }

    public override void Init()
    {
        base.Init();
        EventSys.Instance.AddHandler(Event.SceneTrigger_InitSceneOver, HandleInitSceneOver);
    }

    /// <summary>
    /// Runs before a floor is asked for and after it is left. The account's RID is read here, so
    /// the log line carries the id as it was at the last reset.
    /// </summary>
    public void Reset()
    {
        totalDamageVal = trueDamageVal = bossMaxHP = bossCurHP = 0;
        (isEnterDeadState, layer, rid) = (false, -1, CAccMgr.Instance.RID);
        LuaRootSys.Instance.GetLuaSystem("ClimbeTowerSys")?.CallLuaFunc("ClearResult");
    }

    public void SetEnterState(bool isDead) => isEnterDeadState = isDead;

    /// <summary>
    /// Adds to the sum in spite of its name: calls with 100 and 50 leave 150. SetTrueDamageVal
    /// works the same way, while SetLayerAndBossHP overwrites. Reset brings the sums back to 0.
    /// </summary>
    public void SetTotalDamageVal(int damageVal) => totalDamageVal += damageVal;

    public void SetTrueDamageVal(int damageVal) => trueDamageVal += damageVal;

    public void SetLayerAndBossHP(int layer, float bossMaxHP, float bossCurHP) => (this.layer, this.bossMaxHP, this.bossCurHP) = (layer, bossMaxHP, bossCurHP);

    /// <summary>
    /// Has to be called before the floor is left or another is entered, because Reset puts the
    /// layer back to -1 and the figures to 0. Invariant formatting writes the decimals with a dot
    /// whatever the device's language.
    /// </summary>
    public void SendLogData() => CNetSys.Instance.SendImportantLog(
    [
        FormattableString.Invariant($"###Tower:rid = {rid};layer ={layer};bossMaxHP ={bossMaxHP};bossCurHP ={bossCurHP}")
            + FormattableString.Invariant($";totalDamageVal ={totalDamageVal};trueDamageVal ={trueDamageVal};isEnterDeadState ={isEnterDeadState}"),
    ]);

    public void QuitClimbTower()
    {
        EndTimeCounter();
        WrapSys.ClimbeTowerSys_LeftTower();
    }

    /// <summary>
    /// The floor is read from the script at the click, not when the lose window is built.
    /// </summary>
    public void RestartClimbTower() => WrapSys.ClimbeTowerSys_TowerStart(WrapSys.ClimbeTowerSys_curSelectTowerID);

    public override void Enter(EnterMapInfo mapInfo)
    {
        Reset();
        // In a team nothing is requested yet. The callback calls Enter again, which resets once
        // more and goes on only when the hero is no longer in a team.
        if (TeamSys.Instance.m_IsTeamState)
        {
            BaseUI.LeaveTeamAndEnterSingle(() => Enter(mapInfo));
            return;
        }
        base.Enter(mapInfo);
        Start(new()
        {
            m_MapId = mapInfo.mapID,
            m_MapType = enPworldMapType.enPworldMapType_SingleClimbeTower,
            m_mapName = (mapInfo as SingleFubenEnterInfo)?.m_mapName ?? "",
        });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        // A null anywhere in this chain leaves the hero's attributes as they are, since
        // SetHeroProperty ignores null.
        SetHeroProperty(msg?.body?.towerStartRsp?.areaObj);
        CFightInfoSys.Instance.setFightType(FightType.TYPE_Tower);
        EventSys.Instance.AddEventNow(Event.GamePause, false);
        var states = GameStateMgr.Instance;
        if (!states.CheckIsSameScene(dataBase.m_mapName))
        {
            LoadLevel(dataBase.m_mapName);
            return;
        }
        // With the scene already there, no level is loaded. The work waits one frame, so it runs
        // after this method has returned, and the map file and the quick entry are set before the
        // state is entered again.
        TimerSys.Instance.AddFrameEvtByLeftFrame(
            () =>
            {
                // Floors that share a scene need not share their map file.
                LoadingState.m_reqmap = GameStateMgr.LoadMapFile(dataBase.m_mapName);
                SceneSys.Instance.enableQuickEnter = true;
                states.ReEnterCurState();
            },
            1);
    }

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        // Only an answer with a head leads out of the tower; without one the failure passes with
        // no action here.
        if (msg?.head != null)
        {
            WrapSys.ClimbeTowerSys_LeftTower();
        }
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        StopFloor();
        EventSys.Instance.AddEvent(Event.BossCollapseEnd);
        DestroyArrow();
        base.LeaveMapByType(oldMapType);
        SceneSys.Instance.LeaveScene();
        // Comes last, so the figures last until the rest of the leaving is done.
        Reset();
    }

    /// <summary>The scene stays, for the next floor.</summary>
    public override void LeaveMapByID(int oldID, bool includeHero)
    {
        // The base method is not called. Actors are cleared and triggers reset by hand, because no
        // change of scene does it between two floors.
        StopFloor();
        ActorManager.Instance.ClearAll(includeHero);
        ConditionTriggerSys.Instance.ResetTriggers();
        Reset();
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        const int Tower = 2606040, Floor = 2606041, Outcome = 2606042, Again = 2606019;
        // Built without the base method, so cause and revive counts play no part: the same two
        // buttons are offered each time, and the quit button with its countdown is not added.
        return new()
        {
            subTitle = $"{TextData.GetText(Tower)} {TextData.GetText(Floor, WrapSys.ClimbeTowerSys_curSelectTowerID.ToString())} {TextData.GetText(Outcome)}",
            buttonConfigs =
            [
                new() { title = TextData.GetText(EnumText.ET_LeaveWord), isQuit = true, clickAction = QuitClimbTower, reviveType = RevieType.OutFuben_Rvive },
                new() { title = TextData.GetText(Again), clickAction = RestartClimbTower },
            ],
        };
    }

    private static void StopFloor()
    {
        WrapSys.ClimbTowerSys_EnableTimeCount = false;
        EventSys.Instance.AddEventNow(Event.GamePause, false);
    }

    private void HandleInitSceneOver()
    {
        // The handler stays registered whichever map is current, so it must first make sure that
        // the tower is the one being played.
        if (MapMgr.Instance.CurrentMapInstance != this || TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        if (windows.SetWindowStatus(TarvoWindowEnum.climbetowertimecounter_ui_window, true, 0, Timer) != null)
        {
            SystemBaseLua.Call(Timer, "PlayTimeCount", []);
        }
        if (windows.GetWindowRoot(TarvoWindowEnum.play_ui_window) is HandlePrimaryWindow screen && windows.CheckWindowOpen(screen))
        {
            screen.HideClimbTowerLeftBtn();
        }
    }
}
