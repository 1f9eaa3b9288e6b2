/*
 * Takes the player into a guild's territory, an online map that needs a server address. Enter uses
 * the address it is given or has MapMgr ask for one; both ways end in the local Start, which hands
 * MapMgr the map's data with this object's methods as callbacks. PrepareEnterMap then chooses how
 * the scene changes, and HandleCreatSceneEnd shows the screen once it stands. NowGuildID and
 * NowGuildMountLevel are set from outside and read at the time of each check or lookup.
 */
namespace Client;

/// <summary>The territory of a guild, for its members and their visitors.</summary>
public sealed class GuildLordMap : OnlineMap
{
    public static GuildLordMap Instance { get; } = new();

    /// <summary>Whose territory is shown; 0 for nobody's.</summary>
    public int NowGuildID { get; set; }

    public string NowGuildName { get; set; } = "";

    public int NowGuildMountLevel { get; set; }

    /// <summary>The guild has a mount to show.</summary>
    public bool CheckCanShowMountNpc() => NowGuildMountLevel > 0;

    public ResMount? GetGuildLoardMount() => GuildSys.Instance.GetGuildLoardMount(NowGuildMountLevel);

    public ResGonghuiMount? GetResGonghuiMount() => GuildSys.Instance.GetResGonghuiMount(NowGuildMountLevel);

    public override void Enter(EnterMapInfo mapInfo)
    {
        // Without a position nothing happens at all: this comes before base.Enter, so the hero's
        // states are not restarted either.
        if (mapInfo.pos == null)
        {
            return;
        }
        base.Enter(mapInfo);
        if (MapMgr.Instance.CurrentMapID != -1)
        {
            SaveLastMapInfo();
        }
        // Both parts of the address are needed; an ip with port -1 still leads to the request
        // below.
        if (mapInfo.ip.Length > 0 && mapInfo.port != -1)
        {
            Start(mapInfo.mapID, mapInfo.ip, mapInfo.port, mapInfo.identifyID);
            return;
        }
        MapMgr.AskForTerritory(order => Start(order.aid, order.ip, order.port, order.pword_id), static () =>
        {
            MapMgr.Instance.EndWish(false);
            if (!MapMgr.Instance.CheckIsPublicMap())
            {
                // Back from a level: there is no staying.
                MapMgr.Instance.GoHome();
            }
        });

        void Start(int map, string ip, int port, int instance) => MapMgr.Instance.EnterMap(new OnlineMapData
        {
            m_MapId = map,
            m_MapFileName = MapMgr.Instance.GetMapFileName(map),
            m_MapType = enPworldMapType.enPworldMapType_GuildLord,
            m_pos = mapInfo.pos,
            ip = ip,
            port = port,
            identifyID = instance,
            area_line = mapInfo.area_line,
            successCallBack = PrepareEnterMap,
            failedCallBack = EnterMapFailed,
            createActorCallBack = CreateActorsImmedately,
            reconnectSuccessCallBack = OnReEnterMapSuccessed,
        });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        var maps = MapMgr.Instance;
        if (dataBase.m_MapId == maps.CurrentMapID)
        {
            // From one guild's grounds to another's.
            LeaveMapByID(maps.CurrentMapID, false);
        }
        // Stays set from one territory to the next, as LeaveMapByType clears it and that runs when
        // the kind of map changes.
        GuildSys.b_InGuildScene = true;
        // Back from an online fuben to the remembered map, FinishSoon ends the switch. Otherwise a
        // new scene is loaded, unless MapMgr keeps the present one; then no change of state is
        // queued.
        if (OnlineFubenMap.Instance.IsToldHere && maps.isOnlineleFuben() && maps.m_PreMapID == dataBase.m_MapId)
        {
            OnlineFubenMap.FinishSoon(enPworldMapType.enPworldMapType_GuildLord);
        }
        else if (!maps.IsSceneKept)
        {
            EventSys.Instance.AddEvent(Event.ChangeGameState, EGameStateType.MainCityState, dataBase.m_MapFileName);
        }
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        MainCityMap.ShowMainScreen();
        EventSys.Instance.AddEvent(Event.UI_Msg_ShowZhujiuUI, true);
        WeaponKingSys.Instance.ReLoginAndReconnectToWeaponKingCamp();
        JoinBonfire();
    }

    public override void OnReEnterMapSuccessed(SCPackage msg) => JoinBonfire();

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        GuildSys.b_InGuildScene = false;
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2) =>
        MainCityMap.Instance.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);

    private void JoinBonfire()
    {
        // Visitors are left out: with NowGuildID 7 and an own guild of 9 no event is sent, even at
        // the right time.
        if (WrapSys.GuildSys_Kaohuo_IsInTime() && NowGuildID == GuildSys.Instance.GetSelfGuildID())
        {
            EventSys.Instance.AddEvent(Event.EnterGuildLord);
        }
    }
}
