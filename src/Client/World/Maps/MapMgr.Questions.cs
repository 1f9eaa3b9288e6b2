namespace Client;

/// <summary>What others ask about maps and the current one.</summary>
public sealed partial class MapMgr
{
    internal const int MineMap = 102;
    private const int CityBattleText = 1001080;

    /// <summary>The row of a map that players share; null when there is none.</summary>
    public static ResSceneMap? FindMap(int mapID) => TableLoader.Instance.Find<ResSceneMap>(mapID);

    /// <summary>The hero can travel to a place of a map from where he is now.</summary>
    public bool HasWayTo(int mapID) => mapID == CurrentMapID || (CurrentMapIsOnlion && FindMap(mapID)?.sceneTranID.FirstOrDefault() > 0);

    /// <summary>Where an actor stands, as the server counts; null without one.</summary>
    public static Possition? PlaceOf(SceneActor? actor) => actor?.viewComponent.srvPosition;

    public string? GetMapFileName(int mapID) => FindMap(mapID)?.clientFileName;

    public enPworldMapType GetOnlineMapTypeByID(int mapID) => (enPworldMapType)(FindMap(mapID)?.type ?? 0);

    public string GetMapStringName(int mapID) => FindMap(mapID)?.mapName ?? TableLoader.Instance.Find<map>(mapID)?.name ?? "";

    public string? GetMapIconName(int mapID) => FindMap(mapID)?.iconName;

    public int GetMapLimitLevel(int mapID) => FindMap(mapID)?.levelLimit ?? -1;

    public string GetNowMapStringName() =>
        IsGuildCityBattle() && GuildCityBattleSys.Instance.GetBattleInfoMgr() is { } battle && FindMap(battle.m_cityId) is { } city
        ? TextData.GetText(CityBattleText, city.mapName)
        : IsInGuildLord() && GuildLordMap.Instance.NowGuildID > 0 ? GuildLordMap.Instance.NowGuildName : GetMapStringName(CurrentMapID);

    /// <summary>The tower and its floor.</summary>
    public static string GetTowerMapStringName()
    {
        const int Tower = 2606000, Floor = 2606003;
        return TextData.GetText(Tower) + TextData.GetText(Floor, WrapSys.ClimbeTowerSys_curSelectTowerID.ToString());
    }

    public bool CheckIsMineMap(enPworldMapType type, int mapID) => mapID == MineMap || type == enPworldMapType.enPworldMapType_Mine;

    public bool IsInMainCity() => Is(enPworldMapType.enPworldMapType_MainCity);

    public bool IsInGuildLord() => Is(enPworldMapType.enPworldMapType_GuildLord);

    public bool CheckIsPublicMap() => CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord
        or enPworldMapType.enPworldMapType_Mine;

    public bool isOnlineleFuben() => Is(enPworldMapType.enPworldMapType_OnlienFuben);

    public bool isSingleFuben() => Is(enPworldMapType.enPworldMapType_SingleFuben);

    public bool isSinglePlot() => Is(enPworldMapType.enPworldMapType_SinglePlot);

    public bool IsWeaponKing() => CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena;

    public bool isNotSingleJingZhouBattle() => CurrentMapType is enPworldMapType.enPworldMapType_JingzhouWaiting
        or enPworldMapType.enPworldMapType_Jingzhou;

    public bool isOnlineJingZhouBattle() => isNotSingleJingZhouBattle();

    public bool isJingZhouBattle() => isNotSingleJingZhouBattle() || isSingleJingZhouBattle();

    public bool isSingleJingZhouBattle() => Is(enPworldMapType.enPworldMapType_SingleJingZhou);

    public bool isDongkuWait() => Is(enPworldMapType.enPworldMapType_DongkuWaiting);

    public bool IsGuildCityBattle() => Is(enPworldMapType.enPworldMapType_GuildCityBattle);

    public bool isAcrossBoss() => Is(enPworldMapType.enPworldMapType_AcrossBoss);

    public bool isMystery() => Is(enPworldMapType.enPworldMapType_Mystery);

    public bool IsOnlineMultiPVP() => IsWeaponKing() || isNotSingleJingZhouBattle() || IsGuildCityBattle()
        || Is(enPworldMapType.enPworldMapType_SingleArena);

    public bool IsInWaitArea() => CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_DongkuWaiting
        || (Is(enPworldMapType.enPworldMapType_HorseRace) && RideMatchSys.Instance.IsInRideMatchActivityArea());

    /// <summary>Treasures can be hunted here.</summary>
    public bool CheckXunBaoState() => CheckIsPublicMap();

    /// <summary>Names over heads show the guild.</summary>
    public bool CanShowGuildName() => CheckIsPublicMap() || isOnlineleFuben() || IsGuildCityBattle();

    public bool CanShowMiniMap() => CurrentMapType is not (enPworldMapType.enPworldMapType_UnKnow or enPworldMapType.enPworldMapType_PVP
        or enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_SingleArena
        or enPworldMapType.enPworldMapType_SingleClimbeTower or enPworldMapType.enPworldMapType_GuoGuanZhanJiang
        or enPworldMapType.enPworldMapType_QianRenZhan or enPworldMapType.enPworldMapType_SingleJingZhou
        or enPworldMapType.enPworldMapType_RandomBattle or enPworldMapType.enPworldMapType_AcrossBoss
        or enPworldMapType.enPworldMapType_Mystery);

    public bool IsNeedPauseBtn() => QiecuoSys.Instance.QiecuoState != TarvoQiecuoState.Out
        || CurrentMapType is enPworldMapType.enPworldMapType_SingleFuben
        or enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_GuoGuanZhanJiang
        or enPworldMapType.enPworldMapType_SingleJingZhou or enPworldMapType.enPworldMapType_AcrossBoss
        or enPworldMapType.enPworldMapType_Mystery
        || (isOnlineleFuben() && TableLoader.Instance.Find<tarvo_resource.OnlineMap>(CurrentLevelID)?.type != 1);

    public bool CanChangePvPMode() => CurrentMapType switch
    {
        enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_WeaponKingWaiting
            or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena
            or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_Jingzhou
            or enPworldMapType.enPworldMapType_SingleJingZhou or enPworldMapType.enPworldMapType_GuildCityBattle => false,
        enPworldMapType.enPworldMapType_AcrossBoss when Version.Instance.CheckIsKoreaChannel() => false,
        enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine => CurrentMapInstance?.m_pvpSetting == MapPvPSetting.Default,
        _ => CurrentMapIsOnlion,
    };

    /// <summary>The main screen that belongs to the current map.</summary>
    public TarvoWindowEnum GetCurrentMapUIType() => CurrentMapType switch
    {
        enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord
            when QiecuoSys.Instance is { QiecuoState: not (TarvoQiecuoState.Out or TarvoQiecuoState.WaitingReponse) } => TarvoWindowEnum.play_ui_window,
        enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_SingleFuben
            or enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_SingleClimbeTower
            or enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_WeaponKingWaiting
            or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena
            or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_Jingzhou
            or enPworldMapType.enPworldMapType_GuoGuanZhanJiang or enPworldMapType.enPworldMapType_SingleHorseRace
            or enPworldMapType.enPworldMapType_SingleJingZhou or enPworldMapType.enPworldMapType_DongkuWaiting
            or enPworldMapType.enPworldMapType_GuildCityBattle or enPworldMapType.enPworldMapType_AcrossBoss
            or enPworldMapType.enPworldMapType_Mystery => TarvoWindowEnum.play_ui_window,
        _ => TarvoWindowEnum.primary_ui_window,
    };

    private bool Is(enPworldMapType type) => CurrentMapType == type;
}
