/*
 * Runs entry, play and departure for team dungeons and random battles through one shared Instance.
 * Enter and EnterRandomBattle fill an OnlineMapData and pass it to Start, which hangs the
 * callbacks on it and hands it to MapMgr. On success PrepareEnterMap looks up the table row, and
 * m_Type, the story flags and the end time follow from it. HandleCreatSceneEnd and ChangeMapEnd
 * then set up windows and automatic fighting, and LeaveMapByType takes the windows down and drops
 * the row. A story told in the current scene skips the state change and ends by timer through
 * FinishSoon.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Dungeons for teams, and battles against whoever the server finds.</summary>
public sealed class OnlineFubenMap : OnlineMap
{
    private const int ThousandKills = 1, Trial = 7;

    private bool m_IsLianzhanRage;

    public static OnlineFubenMap Instance { get; } = new();

    /// <summary>The dungeon last entered tells a story.</summary>
    public bool m_IsPlot { get; set; }

    /// <summary>It is told in the scene where the player stood already: nothing is loaded for it, nor after it.</summary>
    public bool IsToldHere { get; private set; }

    public long m_FubenStartime { get; private set; }

    public long m_FubenEndTime { get; private set; }

    public tarvo_resource.OnlineMap? m_ResOnlineMap { get; private set; }

    /// <summary>
    /// Without a row this is 0, which matches neither ThousandKills nor Trial.
    /// </summary>
    public int m_Type => m_ResOnlineMap?.type ?? 0;

    /// <summary>The hero rages in the battle of a thousand kills.</summary>
    public bool isLianzhanRage
    {
        // The stored flag counts only while the current row is of type 1. Once leaving has cleared
        // the row this reads false, whatever the flag holds.
        get => m_Type == ThousandKills && m_IsLianzhanRage;
        set => m_IsLianzhanRage = value;
    }

    /// <summary>Signing out leaves a dungeon without its hooks.</summary>
    public void Forget()
    {
        // Instance outlives the session, so its state has to be reset by hand. No window closes
        // and no event is sent here; that belongs to LeaveMapByType.
        m_ResOnlineMap = null;
        m_IsPlot = false;
        IsToldHere = false;
        m_IsLianzhanRage = false;
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        // An entry without a position is dropped before the base class or the last map's record is
        // touched.
        if (mapInfo.pos == null)
        {
            return;
        }
        base.Enter(mapInfo);
        if (MapMgr.Instance.CurrentMapID != -1)
        {
            SaveLastMapInfo();
        }
        // identifyID serves twice for this map type: GetPackageBody sends it as the area, and
        // PrepareEnterMap uses it as the key of the OnlineMap row.
        Start(new()
        {
            m_MapId = mapInfo.mapID,
            m_MapType = enPworldMapType.enPworldMapType_OnlienFuben,
            m_pos = mapInfo.pos,
            ip = mapInfo.ip,
            port = mapInfo.port,
            area_line = mapInfo.area_line,
            identifyID = mapInfo.identifyID,
        });
    }

    public void EnterRandomBattle(string ip, int port, int onlinemapID, int aid, Possition? pos)
    {
        if (pos == null)
        {
            return;
        }
        base.Enter(new());
        TaskSys.Instance.EndRun();
        if (TableLoader.Instance.Find<tarvo_resource.OnlineMap>(onlinemapID) is { } row)
        {
            // Here the two uses part: identifyID stays the row's key for PrepareEnterMap, while
            // randBattleID is what GetPackageBody sends as the area. An onlinemapID without a row
            // starts nothing.
            Start(new()
            {
                m_MapId = row.scenemapID,
                m_MapType = enPworldMapType.enPworldMapType_RandomBattle,
                m_pos = pos,
                ip = ip,
                port = port,
                identifyID = onlinemapID,
                randBattleID = aid,
            });
        }
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        // Has to follow the base call, which turns stream loading on for online maps in general.
        ActorManager.Instance.m_EnableStreamLoading = false;
        if (dataBase is OnlineMapData data)
        {
            // OnlineFuBenSys gets the same row, so both must be set together. A key that is not in
            // the table leaves null, and the method ends below before any state change is
            // announced.
            OnlineFuBenSys.Instance.m_ResOnlineMap = m_ResOnlineMap = TableLoader.Instance.Find<tarvo_resource.OnlineMap>(data.identifyID);
        }
        if (m_ResOnlineMap is not { } row)
        {
            return;
        }
        m_IsPlot = row.isOnlinePlot == 1;
        var maps = MapMgr.Instance;
        // For example, a story row with realMapID 30 is told on the spot when the hero stands in
        // map 30, and loads a scene from anywhere else.
        IsToldHere = m_IsPlot && row.realMapID == maps.CurrentMapID;
        if (IsToldHere)
        {
            TarvoWindowMgr.Instance?.ClearOpenedWindow();
            // No scene will load and report its end, so a timer of EnterSinglePlotTime finishes
            // the switch instead.
            FinishSoon(enPworldMapType.enPworldMapType_OnlienFuben);
        }
        else
        {
            EventSys.Instance.AddEvent(Event.ChangeGameState, EGameStateType.MainCityState, dataBase.m_MapFileName);
        }
        PVPSys.Instance.CSStateChange(1, true, null, false);
        if (OnlineFuBenSys.Instance.isRandBattle)
        {
            TeamSys.Instance.EnableTeamFollow(false, null);
        }
        // The end is counted from the creation of the dungeon and not from the hero's arrival:
        // created at 1000 with a limit of 600, it ends at 1600 even for someone who enters at
        // 1300. Without battleEnter the former times stay.
        if (msg?.body?.battleEnter is { } battle)
        {
            (m_FubenStartime, m_FubenEndTime) = (battle.create_time, battle.create_time + row.timelimit);
        }
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        if (m_IsPlot)
        {
            EventSys.Instance.AddEventNow(Event.PlaySinglePlotFx);
        }
        ShowArrowToMonster();
        InitUI();
        // The base call has just set Level_InsceneAnim; this replaces it, so it must come
        // afterwards.
        GameState.SetLevelStateType(LevelState.Level_Normal, true);
        EventSys.Instance.AddEvent(Event.EnterOnlineFubenEnd);
        DropItemSys.Instance.DropItemSysStart();
    }

    public override void InitUI()
    {
        const string Joined = "成功参与千人斩";
        base.InitUI();
        var windows = TarvoWindowMgr.Instance;
        if (m_IsPlot)
        {
            windows?.ClearOpenedWindow();
        }
        else
        {
            windows?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false);
        }
        windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
        EventSys.Instance.AddEvent(Event.UI_Msg_ShowStatisticUI, true);
        if (m_Type == ThousandKills)
        {
            windows?.SetWindowStatus(TarvoWindowEnum.lianzhan_ui_window, true);
            DataEyeSys.Instance.SendCustomEvent(Joined);
            DataEyeSys.Instance.SendTarvoEventData("千人斩", Joined);
        }
        else if (m_Type == Trial)
        {
            windows?.SetWindowStatus(TarvoWindowEnum.shilianPlay_ui_window, true);
        }
    }

    public override void ChangeMapEnd()
    {
        base.ChangeMapEnd();
        // The row is read at each call, not captured. The setting is applied at once and again a
        // frame later, and if the row has been dropped by then the second call passes false.
        void SetAuto() => CheckAutoFight(m_ResOnlineMap?.isAuto == 1);
        SetAuto();
        TimerSys.Instance.AddFrameEvtByLeftFrame(SetAuto, 1);
    }

    public override void LeaveMap()
    {
        base.LeaveMap();
        OnlineFuBenSys.Instance.IsTimeOut = false;
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        DestroyArrow();
        // m_IsPlot is read but not cleared, as it describes the dungeon last entered; the next
        // PrepareEnterMap that finds a row sets it anew.
        if (m_IsPlot)
        {
            EventSys.Instance.AddEventNow(Event.PlaySinglePlotFx);
        }
        var windows = TarvoWindowMgr.Instance;
        windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        windows?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
        windows?.SetWindowStatus(TarvoWindowEnum.lianzhan_ui_window, false);
        windows?.SetWindowStatus(TarvoWindowEnum.shilianPlay_ui_window, false);
        windows?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
        // After a story nothing is loaded that would close it.
        windows?.SetWindowStatus(TarvoWindowEnum.win_fuben_ui_window, false);
        CloseSkillPreview();
        EventSys.Instance.AddEvent(Event.UI_Msg_ShowStatisticUI, false);
        // From here m_Type reads 0, so nothing that depends on the kind of dungeon may be moved
        // below this line.
        m_ResOnlineMap = null;
        PVPSys.Instance.CSStateChange(0, true, null, false);
        DropItemSys.Instance.DropItemSysEnd();
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        const int WaitConstant = 913007, GrowthConstant = 913008;
        // The single player's config is the base for every defeat. Only being killed in the battle
        // of a thousand kills alters its subtitle and buttons.
        var config = SingleFubenMap.Instance.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (m_Type != ThousandKills || cause != LoseCause.GetKilled)
        {
            return config;
        }
        config.subTitle = DefeatedByAnybody();
        foreach (var button in config.buttonConfigs)
        {
            if (button.reviveType == RevieType.Money_Revive)
            {
                // The wait grows with spend_time_1, and the power is cut to a whole number before
                // multiplying. With a wait of 10 and a growth of 1.5, the values 0, 1, 2 and 3
                // give 10, 10, 20 and 30.
                button.countDown = (int)ConstantsData.GetValue(WaitConstant) * (int)Math.Pow(ConstantsData.GetValue(GrowthConstant), spend_time_1);
                (button.disableDuringCount, button.timeoutAction) = (true, null);
            }
            else if (button.reviveType == RevieType.Power_Revive)
            {
                button.title = TextData.GetText(EnumText.ET_OwnStrength);
            }
        }
        return config;
    }

    /// <summary>Ends a switch after a story that was told where the player stands.</summary>
    internal static void FinishSoon(enPworldMapType type) =>
        TimerSys.Instance.AddTimerEventByLeftTime(() => FinishWithoutLoading(type), ConstantsData.GetValue(EnumConstants.EnterSinglePlotTime));

    /// <summary>
    /// Both ways in meet here. File name and callbacks must be on the data before EnterMap takes
    /// it: PrepareEnterMap later reads the name to announce the scene, and CreateActorsImmedately
    /// serves a scene that is described anew.
    /// </summary>
    private void Start(OnlineMapData data)
    {
        data.m_MapFileName = MapMgr.Instance.GetMapFileName(data.m_MapId);
        (data.successCallBack, data.failedCallBack, data.createActorCallBack) = (PrepareEnterMap, EnterMapFailed, CreateActorsImmedately);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.newteam_affirm_ui_window, false);
        EventSys.Instance.AddEvent(Event.EnterOnlineMap, data.identifyID);
        MapMgr.Instance.EnterMap(data);
    }
}
