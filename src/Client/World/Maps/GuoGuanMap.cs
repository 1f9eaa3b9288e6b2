/*
 * Runs a single-player gate from request to departure. Enter turns the request into a
 * GuoGuanEnterInfo and starts the map; PrepareEnterMap looks up the gate's row, readies the fight
 * systems and loads the level. ChangeMapEnd starts the countdown with that row, and LeaveMapByType
 * stops it. CurGuoGuanInfo carries the row between these steps, so PrepareEnterMap must have run
 * before ChangeMapEnd.
 */
namespace Client;

/// <summary>One of the gates that a hero fights his way through, against the clock.</summary>
public sealed class GuoGuanMap : SingleMap
{
    public static GuoGuanMap Instance { get; } = new();

    public GuoGuanZhanJiang? CurGuoGuanInfo { get; private set; }

    public static GuoGuanEnterInfo GetEnterInfoByID(int id) => new()
    {
        mapType = enPworldMapType.enPworldMapType_GuoGuanZhanJiang,
        mapID = id,
        m_mapName = TableLoader.Instance.Find<GuoGuanZhanJiang>(id)?.mapName ?? "",
    };

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        // A plain EnterMapInfo is enough: its mapID alone builds a new request, and its other
        // fields are not carried over.
        var entry = mapInfo as GuoGuanEnterInfo ?? GetEnterInfoByID(mapInfo.mapID);
        Start(new GuoGuanMapData(entry) { m_MapId = entry.mapID, m_MapType = enPworldMapType.enPworldMapType_GuoGuanZhanJiang, m_mapName = entry.m_mapName });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        const string Joined = "参与过关斩将";
        base.PrepareEnterMap(msg, dataBase);
        // Null if the table has no row for this ID; the level is loaded all the same, by the name
        // in dataBase.
        CurGuoGuanInfo = TableLoader.Instance.Find<GuoGuanZhanJiang>(dataBase.m_MapId);
        BeginFightRecord(msg, FightType.TYPE_GuoGuan);
        CFuBenSys.Instance.setSingleLevelReviveTime(RevivesPerLevel);
        CFuBenSys.Instance.setSelectedMapID(dataBase.m_MapId);
        CFuBenSys.Instance.getCurrentFightLevelData();
        CFightInfoSys.Instance.ClearConditionList();
        LoadingState.IsNeedStopBg = true;
        LoadLevel(dataBase.m_mapName);
        TellBegin(dataBase.m_MapId);
        DataEyeSys.Instance.onEventjoin(0);
        DataEyeSys.Instance.SendCustomEvent(Joined);
        DataEyeSys.Instance.SendTarvoEventData("过关斩将", Joined);
        CloseTalkSoon();
    }

    public override void ChangeMapEnd()
    {
        base.ChangeMapEnd();
        if (CAccMgr.Instance.isRealUserInfo)
        {
            CheckAutoFight(true);
        }
        EventSys.Instance.AddEventNow(Event.StartGuoGuanCountDown, CurGuoGuanInfo);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        EventSys.Instance.AddEvent(Event.BossCollapseEnd);
        EventSys.Instance.AddEventNow(Event.StopGuoGuanCountDown);
        if (Hero != null)
        {
            DestroyArrow();
            CurGuoGuanInfo = null;
        }
    }
}
