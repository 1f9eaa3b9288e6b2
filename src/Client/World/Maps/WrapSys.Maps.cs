/*
 * Gives scripts static calls for asking about the current map and for sending the hero to another.
 * Most calls pass straight to MapMgr, while the checks built on IsOn compare its current map type
 * with one fixed kind. Calls that follow the server turn a script table into a Possition through
 * PlaceIn, which decides what may be left out. Places given as vectors are scaled from script
 * units where the method calls for it.
 */
namespace Client;

/// <summary>Where the hero is, and how scripts send him elsewhere.</summary>
public static partial class WrapSys
{
    /// <summary>Scripts give places in hundredths of a metre.</summary>
    private const float PlaceScale = 100;

    /// <summary>
    /// Both forms of GoToMapBySafeTran pass this on with the target.
    /// </summary>
    private const float StopDistance = 0.5f;

    public static bool CheckCurrentIsMaincity() => IsOn(enPworldMapType.enPworldMapType_MainCity);

    public static bool CheckCurrentIsGuildLord() => IsOn(enPworldMapType.enPworldMapType_GuildLord);

    public static bool CheckCurrentIsPvP() => IsOn(enPworldMapType.enPworldMapType_PVP);

    public static bool CheckCurrentIsOnlineFuben() => IsOn(enPworldMapType.enPworldMapType_OnlienFuben);

    public static bool CheckCurrentIsAcrossBoss() => IsOn(enPworldMapType.enPworldMapType_AcrossBoss);

    public static bool CheckCurrentIsMine() => IsOn(enPworldMapType.enPworldMapType_Mine);

    public static bool MapMgr_isJingZhouBattle() => IsOn(enPworldMapType.enPworldMapType_Jingzhou);

    /// <summary>
    /// Answers with a number, not a boolean: the whole "or" is the condition, so the battle and its
    /// waiting area both give 1, and other maps give 0.
    /// </summary>
    public static int IsManyJingZhouBattle() => MapMgr_isJingZhouBattle() || IsOn(enPworldMapType.enPworldMapType_JingzhouWaiting) ? 1 : 0;

    public static bool MapMgr_isSingleFuben() => MapMgr.Instance.isSingleFuben();

    public static bool MapMgr_IsInMainCity() => MapMgr.Instance.IsInMainCity();

    public static bool MapMgr_IsInGuildLord() => MapMgr.Instance.IsInGuildLord();

    public static bool MapMgr_IsMysteryMap() => MapMgr.Instance.isMystery();

    public static bool IsInDongKu() => MapMgr.Instance.isDongkuWait();

    public static void SetXunBaoWinState(bool show) => MapMgr.Instance.SetXunBaoWinState(show);

    public static bool CheckXunBaoState() => MapMgr.Instance.CheckXunBaoState();

    public static bool ZhengbaSys_CheckBtnOpen() => MapSystemRule.Instance.ZhengbaSys_CheckBtnOpen();

    /// <summary>
    /// The script function is wrapped in a closure and called without arguments; whatever it
    /// returns is ignored.
    /// </summary>
    public static void MapMgr_GoToMap(int transmitID, LuaFunction luafunc) => MapMgr.Instance.GoToMap(transmitID, () => luafunc.Call());

    public static void MapMgr_ExitCurMap() => MapMgr.Instance.ExitCurMap(null);

    public static void GotoNPC(int npcID) => MapMgr.Instance.GoToNpc(npcID);

    /// <summary>This form alone takes its place in metres.</summary>
    public static void GoToMapBySafeTran(int mapID, Vector3 pos) =>
        MapMgr.Instance.GoToMapBySafeTran(mapID, pos, null, StopDistance, SceneNavType.Manual, true);

    /// <summary>The function is told whether the hero got there.</summary>
    public static void GoToMapBySafeTran(int mapID, Vector3 pos, LuaFunction luafunc) =>
        MapMgr.Instance.GoToMapBySafeTran(mapID, pos / PlaceScale, arrived => luafunc.Call1Args(arrived), StopDistance, SceneNavType.Manual, true);

    /// <summary>
    /// The label shows whole metres with the fraction cut off, and leaves out the height: x 1250
    /// and z 380 are shown as (12, 3).
    /// </summary>
    public static void AddNavTarget(int mapID, Vector3 pos) =>
        BaseUI.AddNavTarget($"{MapMgr.Instance.GetMapStringName(mapID)}({(int)(pos.X / PlaceScale)}, {(int)(pos.Z / PlaceScale)})");

    /// <summary>Follows the server from one map of the open fights to the next.</summary>
    public static void MapMgr_ChangeNextMapBySer(int aid, LuaTable lt, int pworld_id, string ip, int port)
    {
        // The table is read before the map is checked, so an incomplete one throws even when the
        // hero is not on a PvP map and no change would follow.
        var place = PlaceIn(lt, null);
        if (CheckCurrentIsPvP())
        {
            MapMgr.Instance.ChangeNextMapBySer(aid, place, pworld_id, ip, port, false);
        }
    }

    /// <summary>
    /// Each field of the place must be there, or PlaceIn throws before MapMgr is called.
    /// </summary>
    public static void MapMgr_GoToKuafuPVPBySer(int aid, LuaTable lt, string ip, int port) =>
        MapMgr.Instance.GoToKuafuPVPBySer(aid, PlaceIn(lt, null), ip, port);

    /// <summary>
    /// Here x alone is required. A table with nothing but x = 1250 gives that x and 0 for the other
    /// fields.
    /// </summary>
    public static void GoToOnlineMapBySer(int aid, LuaTable table, int pworld_id, string ip, int port) =>
        MapMgr.Instance.GoToOnlineMapBySer(aid, PlaceIn(table, 0), pworld_id, ip, port);

    /// <summary>
    /// Reads the type anew at each call, so the answer changes as soon as MapMgr's current map
    /// does.
    /// </summary>
    private static bool IsOn(enPworldMapType kind) => MapMgr.Instance.CurrentMapType == kind;

    /// <param name="table">The place as the server told it.</param>
    /// <param name="missing">What fields other than x are when they are left out; none when they must be there.</param>
    private static Possition PlaceIn(LuaTable table, int? missing)
    {
        // The fields are read in the order written, so when several required ones are missing, the
        // exception names the first of them.
        return new()
        {
            x = Field("x", null),
            y = Field("y", missing),
            z = Field("z", missing),
            dir = Field("dir", missing),
            dw = Field("dw", missing),
            isSafe = Field("isSafe", missing)
        };

        // A number arrives as a double and loses its fraction, so 12.7 becomes 12. Anything else,
        // such as a string or a boolean, counts as left out: it yields the fallback, or throws if
        // there is none.
        int Field(string name, int? otherwise) =>
            table[name] is double number ? (int)number : otherwise ?? throw new LuaException($"the place has no number {name}");
    }
}
