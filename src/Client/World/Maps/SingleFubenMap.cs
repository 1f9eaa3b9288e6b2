/*
 * Runs a one-player dungeon from the request to the way out. Enter makes a full entry record and
 * wraps it in FuBenMapData, from which PrepareEnterMap and EnterMapFailed read it again. The
 * record's isAgain splits both: a first start loads the level or, when refused, runs toolAction,
 * while a replay only sends LevelAgain with true or false. The table row found on entry later
 * decides on automatic fighting.
 */
namespace Client;

/// <summary>A dungeon for one player, in a scene of its own.</summary>
public sealed class SingleFubenMap : SingleMap
{
    private const NewPlayerGuideConditionType MapGuide = NewPlayerGuideConditionType.EnterFuben;

    private map? m_resMap;

    public static SingleFubenMap Instance { get; } = new();

    /// <summary>The dungeon last entered.</summary>
    public int CurrentLevel { get; private set; }

    /// <summary>The digits of an id tell chapter and difficulty.</summary>
    public static SingleFubenEnterInfo GetEnterInfoByID(int id, bool isFirstEnter) => new()
    {
        mapType = enPworldMapType.enPworldMapType_SingleFuben,
        mapID = id,
        m_chapterIndex = id / 10000 % 100,
        m_curDiffcult = id % 100,
        m_mapName = TableLoader.Instance.Find<map>(id)?.mapname ?? "",
        m_IsFirstEnter = isFirstEnter,
    };

    public static void TriggerNewPlayerGuide()
    {
        const NewPlayerGuideConditionType LevelGuide = NewPlayerGuideConditionType.EnterLevel;
        // The guide needs a fight of type TYPE_Fuben and level data to name; if either is lacking,
        // nothing is triggered and the guide stays due.
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(LevelGuide) && CFightInfoSys.Instance.getFightType() == FightType.TYPE_Fuben
            && CFuBenSys.Instance.getCurrentFightLevelData() is { } level)
        {
            NewPlayerGuideSys.Instance.Trigger(LevelGuide, ["1", level.m_ID.ToString()]);
        }
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        // A plain request brings only the id, and the rest is worked out from it. For 1030502,
        // dividing by 10000 gives 103, whose last two digits make chapter 3, and the last two
        // digits of the id make difficulty 2.
        var entry = mapInfo as SingleFubenEnterInfo ?? GetEnterInfoByID(mapInfo.mapID, false);
        // Set before the server has answered, so after a refusal it names the dungeon that was
        // asked for.
        CurrentLevel = entry.mapID;
        Start(new FuBenMapData(entry) { m_MapId = entry.mapID, m_MapType = enPworldMapType.enPworldMapType_SingleFuben, m_mapName = entry.m_mapName });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        var entry = ((FuBenMapData)dataBase).enterInfo;
        // The stored action keeps this very record and marks it as a replay only when it is run.
        // The next PrepareEnterMap then takes the LevelAgain branch instead of loading the level.
        UITempDataPool.InsetData(EnumUITempData.ETD_FightInfo, () =>
        {
            entry.isAgain = true;
            MapMgr.Instance.GoToMap(entry, null, false);
        });
        m_resMap = TableLoader.Instance.Find<map>(dataBase.m_MapId);
        // Resets the last fight's account and sets seed and fight type, but does nothing at all
        // when msg is null.
        BeginFightRecord(msg, FightType.TYPE_Fuben);
        CFuBenSys.Instance.setSingleLevelReviveTime(RevivesPerLevel);
        CFuBenSys.Instance.setSelectedMapID(entry.mapID);
        // An id of 0 counts as a helping friend; only a negative one means that there is none.
        if (FriendSys.Instance.GetcurrentFriendID() >= 0)
        {
            CFightInfoSys.Instance.setHelpByFriend();
        }
        CFuBenSys.Instance.getCurrentFightLevelData();
        CFightInfoSys.Instance.ClearConditionList();
        LoadingState.IsNeedStopBg = true;
        if (entry.isAgain)
        {
            EventSys.Instance.AddEventNow(Event.LevelAgain, true);
        }
        else
        {
            LoadLevel(entry.m_mapName);
        }
        TellBegin(dataBase.m_MapId);
        DataEyeSys.Instance.onEventjoin(DataEyeEvent_Join.Join_DataEye_Fuben_Ex);
        CloseTalkSoon();
    }

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        // A refused replay is reported through the event and does not run toolAction. If dataBase
        // is not a FuBenMapData, neither happens.
        if (dataBase is FuBenMapData { enterInfo.isAgain: true })
        {
            EventSys.Instance.AddEventNow(Event.LevelAgain, false);
        }
        else
        {
            (dataBase as FuBenMapData)?.enterInfo.toolAction?.Invoke();
        }
    }

    public override void PreWarm()
    {
        base.PreWarm();
        // Windows are warmed up only while isRealUserInfo is false and a window manager exists.
        if (CAccMgr.Instance.isRealUserInfo || TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        foreach (var window in (TarvoWindowEnum[])[TarvoWindowEnum.play_ui_window, TarvoWindowEnum.guide_ui_window])
        {
            if (windows.HasWindow(window))
            {
                var kind = window == TarvoWindowEnum.play_ui_window ? RessType.RT_FightWindow : RessType.RT_Window;
                // Opening and closing at once gets the window made before it is needed. The kind
                // must fit the window: the play window is a fight window, the guide an ordinary
                // one.
                windows.SetWindowStatus(window, kind, true);
                windows.SetWindowStatus(window, kind, false);
            }
        }
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        TriggerNewPlayerGuide();
        // Paired with DropItemSysEnd, which both LeaveMap methods call; a new way out would have
        // to call it too.
        DropItemSys.Instance.DropItemSysStart();
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(MapGuide))
        {
            NewPlayerGuideSys.Instance.Trigger(MapGuide, [MapMgr.Instance.CurrentMapID.ToString()]);
        }
    }

    public override void ChangeMapEnd()
    {
        base.ChangeMapEnd();
        if (CAccMgr.Instance.isRealUserInfo)
        {
            // A missing table row compares as not equal to 1, so automatic fighting is then off.
            CheckAutoFight(m_resMap?.isAuto == 1);
        }
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        EventSys.Instance.AddEvent(Event.BossCollapseEnd);
        if (Hero != null)
        {
            DestroyArrow();
            m_resMap = null;
        }
        DropItemSys.Instance.DropItemSysEnd();
    }

    public override void LeaveMapByID(int oldID, bool includeHero)
    {
        base.LeaveMapByID(oldID, includeHero);
        DropItemSys.Instance.DropItemSysEnd();
    }
}
