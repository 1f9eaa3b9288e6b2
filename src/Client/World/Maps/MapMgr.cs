using tarvo;

namespace Client;

/// <summary>Knows the current map and takes the player to others.</summary>
[Pending]
[RegisterSystem(typeof(MapMgr), isInitNeed: true)]
public sealed class MapMgr : TCoreSystem<MapMgr>, IInitializeable, IResetable, IUpdateable, IFixedUpdateable
{
    public enPworldMapType CurrentMapType => enPworldMapType.enPworldMapType_UnKnow;

    /// <summary>-1 without a map.</summary>
    public int CurrentMapID => -1;

    public int CurrentLevelID => 0;

    /// <summary>Where the area server of the current map is; empty without one.</summary>
    public string CurrentNetIP => "";

    public int CurrentPort => 0;

    /// <summary>An area server runs the current map.</summary>
    public bool CurrentMapIsOnlion => false;

    /// <summary>False while the hero is on his way to another map: what the server tells of others is kept until he has arrived.</summary>
    public bool m_ChangeMapEnd => true;

    /// <summary>The main screen that belongs to the current map.</summary>
    public TarvoWindowEnum GetCurrentMapUIType() => TarvoWindowEnum.primary_ui_window;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void FixedUpdate() { }

    /// <summary>Whether a request takes the hero to another map.</summary>
    public static bool CheckIsChangeMapCmd(CS_CMD command) => command is CS_CMD.CS_LOGIC_CMD_AREA_ADDR or CS_CMD.CS_AREA_CMD_ENTER
        or CS_CMD.CS_AREA_CMD_TPWORLD_ENTER or CS_CMD.CS_AREA_CMD_FOLLOWER_ENTER or CS_CMD.CS_AREA_CMD_GUILD_TERRITORY_ENTER
        or CS_CMD.CS_AREA_CMD_RIVAL_BATTLE_ENTER or CS_CMD.CS_LOGIC_CMD_HORSE_RACE_REQUEST or CS_CMD.CS_LOGIC_CMD_HORSE_RACE_ENTER_MAP
        or CS_CMD.CS_LOGIC_CMD_PWORLD_START or CS_CMD.CS_LOGIC_CMD_TOWER_START;

    public void ReEnterMap(Action? callback) => callback?.Invoke();

    public bool isJingZhouBattle() => CurrentMapType is enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_JingzhouWaiting
        or enPworldMapType.enPworldMapType_SingleJingZhou;

    public bool isSingleJingZhouBattle() => CurrentMapType == enPworldMapType.enPworldMapType_SingleJingZhou;

    public bool IsWeaponKing() => CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena;

    /// <summary>Names over heads show the guild.</summary>
    public bool CanShowGuildName() => true;

    /// <summary>Keeps the description of something until the hero has arrived.</summary>
    public void SaveSceneData(SceneObjectData data) { }

    public SceneObjectData? GetSceneDataByID(long id) => null;

    public void DestroySceneDataByID(long id) { }
}
