/*
 * Gives scripts static entry points to the team features, most of which forward straight to
 * TeamSys, which holds the team's state. Script functions are wrapped in delegates that look at
 * them only when they run, so a null function means that nothing is called. The questions about
 * being alone or leading all start from TeamSys_HasTeam, so a hero without a team gets an answer
 * without his leadership or member count being asked for.
 */
namespace Client;

public static partial class WrapSys
{
    public static void ClientNotice_PVP3v3InviteReply(long rid, int reply) => ClientNotice.Instance.PVP3v3InviteReply(rid, reply);

    public static void TeamSys_SetTeamInviteHandler(TeamInviteHanlder handler) => TeamSys.Instance.SetTeamInviteHandle(handler);

    public static void TeamSys_ResetTeamInviteHandler() => TeamSys.Instance.ResetTeamInviteHandle();

    public static void TeamSys_ChangeSettingPrivateTeam(bool isPrivate, LuaFunction? cb, LuaFunction? fcb) =>
        TeamSys.Instance.HandleSettingPrivateTeam(isPrivate, () => cb?.Call(), () => fcb?.Call());

    public static void TeamSys_OpenTeamWindow(int instId) => TeamSys.Instance.OpenTeamWindow(instId);

    public static void TeamSys_HandlePlayerLevelUp() => TeamSys.Instance.HandlePlayerLevelUp();

    public static int TeamSys_GetInstIdByTaskId(int taskId) => TeamSys.Instance.GetInstIdByTaskId(taskId);

    public static int TeamSys_GetInstIdByMapId(int mapId) => TeamSys.Instance.GetInstIdByMapId(mapId);

    public static bool TeamSys_HasTeam() => TeamSys.Instance.HasTeam();

    public static bool TeamSys_CanEnterShilian() => TeamSys.Instance.CanEnterShilian();

    /// <summary>
    /// False without a team: only a member who follows another leader gets true.
    /// </summary>
    public static bool TeamSys_HasTeamButNotLeader() => !TeamSys_IsSingleOrLeader();

    /// <summary>
    /// A team in which the hero is the one member counts as single too.
    /// </summary>
    public static bool TeamSys_IsSingle() => !TeamSys_HasTeam() || TeamSys.Instance.IsTeamMemberCount(1);

    public static bool TeamSys_IsSingleOrLeader() => !TeamSys_HasTeam() || TeamSys.Instance.IsLeader;

    /// <summary>
    /// An unknown member gives an empty string, so scripts don't receive null.
    /// </summary>
    public static string TeamSys_GetMemberName(long rid) => TeamSys.Instance.GetTeamMateNameByRid(rid) ?? "";

    public static void TeamSys_HandleQuiteTeam1(LuaFunction? suc, LuaFunction? fail) =>
        TeamSys.Instance.HandleQuiteTeam1(() => suc?.Call(), () => fail?.Call());

    /// <summary>Leaves the team, then calls the first function with the first three values, or the second with the others if that failed.</summary>
    public static void TeamSys_HandleQuiteTeam(string lua_suc, string lua_fail, object? p1, object? p2, object? p3, object? p4, object? p5, object? p6) =>
        TeamSys.Instance.HandleQuiteTeam1(
            () => LuaScriptMgr.Instance?.FindLuaFunction(lua_suc)?.Call3Args(p1, p2, p3),
            () => LuaScriptMgr.Instance?.FindLuaFunction(lua_fail)?.Call3Args(p4, p5, p6));

    public static void BaseUI_LeaveTeamAndEnterSingle(LuaFunction? enterSingleCB) => BaseUI.LeaveTeamAndEnterSingle(() => enterSingleCB?.Call());

    public static SCRandomBattleMatchedPush BattleSys_GetTeamInfo() => TeamSys.Instance.battleInfo;

    public static void CreatXunBaoTeam(LuaFunction? luaFunc) => TeamSys.Instance.CreatXunBaoTeam(() => luaFunc?.Call());

    /// <summary>Whether all members stand near a place, which is given in hundredths.</summary>
    public static bool CheckTeamReady(Vector3 pos)
    {
        // This is the key under which ConstantsData keeps the distance, not the distance itself.
        const int Reach = 912001;
        // Without a team the result is null, which == true turns into false. A member who has no
        // SceneActor here fails the check as if he were far away. A mate exactly at the limit
        // still counts as near.
        return TeamSys.Instance.TeamInfo?.members.TrueForAll(member => ActorManager.Instance.GetActorByID(member.rid) is SceneActor mate
            && Vector3.Distance(mate.viewComponent.position, pos / PlaceScale) <= ConstantsData.GetValue(Reach)) == true;
    }

    /// <summary>A boss's room is entered alone.</summary>
    public static void PreGotoBossRoom(LuaFunction? func)
    {
        // Leading the team, or being its one member, makes no difference: the team is left first.
        // The function runs only after that and after the OnlineFuben mutex is resolved; without a
        // team it runs at once.
        if (TeamSys_HasTeam())
        {
            BaseUI.LeaveTeamAndEnterSingle(() => MutexSys.Instance.ResolveSysMutex(MutexFlag.OnlineFuben, () => func?.Call()));
        }
        else
        {
            func?.Call();
        }
    }
}
