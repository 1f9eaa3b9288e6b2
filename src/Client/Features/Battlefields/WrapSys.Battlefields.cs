/*
 * Offers the battles for Jing Province as flat static calls that take plain numbers and
 * LuaFunction callbacks. Most of them go straight to the online system behind Battles. Those for
 * the battle info, the ranking, the result, the team and the exit first ask IsAgainstRobots, and
 * turn to SingleJingZhouBattleSys while the hero is on its map. No state is kept here, so each
 * call looks up the system and the map afresh.
 */
namespace Client;

public static partial class WrapSys
{
    private static JingZhouBattleSys Battles => JingZhouBattleSys.Instance;

    /// <summary>
    /// Goes by the current map, not by whether a battle was started, so before the arrival and
    /// after leaving, the branches below pick the online system.
    /// </summary>
    private static bool IsAgainstRobots => MapMgr.Instance.isSingleJingZhouBattle();

    /// <summary>The record of the online battle; null, with a word in the log, when there is none.</summary>
    private static BattleInfoMgr? BattleRecord
    {
        get
        {
            // Callers for whom a missing record is normal ask GetBattleInfoMgr themselves, since
            // this way logs an error.
            if (Battles.GetBattleInfoMgr() is { } record)
            {
                return record;
            }
            Log.Error("battleInfoMgr is null");
            return null;
        }
    }

    public static bool JingZhouBattleSys_CanApply() => Battles.CanApply();

    /// <summary>
    /// The cast checks nothing: a number without a name in JingZhouBattleType is passed on as it
    /// is.
    /// </summary>
    public static ApplyInfo? JingZhouBattleSys_GetApplyInfo(int type) => Battles.GetApplyInfo((JingZhouBattleType)type);

    public static bool JingZhouBattleSys_IsInDoubleTime() => Battles.IsInDoubleTime();

    public static float JingZhouBattleSys_GetLeftDoubleTime() => Battles.GetLeftDoubleTime();

    public static int JingZhouBattleSys_GetTodayReward() => Battles.GetTodayReward();

    public static int JingZhouBattleSys_GetTimeHonor() => Battles.GetTimeHonor();

    public static bool JingZhouBattleSys_CheckRedPoint() => Battles.CheckRedPoint();

    public static int JingZhouBattleSys_GetJoinTimes() => Battles.GetJoinTimes();

    public static void JingZhouBattleSys_SendPickGiftMsg(int id, int type) => Battles.SendPickGiftMsg(id, type);

    public static int JingZhouBattleSys_GetWinTimes() => Battles.GetWinTimes();

    public static int JingZhouBattleSys_GetReadyNum() => Battles.GetReadyNum();

    public static void JingZhouBattleSys_SendReadyMsg(bool isReady) => Battles.SendReadyMsg(isReady);

    public static void JingZhouBattleSys_SetJingZhouBattle(int type) => Battles.SetJingZhouBattle((JingZhouBattleType)type);

    /// <summary>
    /// The kind of battle is fixed here. Without a callback the request still goes out, and the
    /// error is dropped.
    /// </summary>
    public static void JingZhouBattleSys_RequestApply(LuaFunction? errCbFunc) =>
        Battles.RequestApply(JingZhouBattleType.NormalJingZhou, error => errCbFunc?.Call(error));

    /// <summary>
    /// Comparing with true turns a missing record into false.
    /// </summary>
    public static bool JingZhouBattleSys_IsIsInSafeZone() => Battles.GetBattleInfoMgr()?.IsInSafeZone == true;

    public static bool JingZhouBattleSys_IsMatching() => Battles.IsMatching();

    public static void JingZhouBattleSys_IsNotApply() => Battles.IsNotApply();

    public static List<int> JingZhouBattleSys_GetGiftIdList() => Battles.GetGiftIdList();

    public static SCPackage? JingZhouBattleSys_GetRoomInfo() => Battles.GetRoomInfo();

    /// <summary>Does nothing: the kind of battle is missing.</summary>
    public static void JingZhouBattleSys_GetApplyInfoAsync(LuaFunction? cbFunc) { }

    /// <summary>
    /// The type tells this overload from the one above; only this one asks for anything and runs
    /// the callback.
    /// </summary>
    public static void JingZhouBattleSys_GetApplyInfoAsync(int type, LuaFunction? cbFunc) =>
        Battles.GetApplyInfoAsync((JingZhouBattleType)type, info => cbFunc?.Call(info));

    public static int JingZhouBattleSys_GetBeginMatchingTime() => Battles.GetBeginMatchingTime();

    public static int JingZhouBattleSys_GetMatchLeftTime() => Battles.GetCurrentBattleMatchLeftTime();

    public static int JingZhouBattleSys_GetPlayerNumberNeedForMatch() => Battles.GetPlayerNumberNeedForMatch();

    public static int JingZhouBattleSys_GetNumberOfMatchedPlayers() => Battles.GetNumberOfMatchedPlayers();

    public static void JingZhouBattleSys_RequestQuit(LuaFunction? errCbFunc) => Battles.RequestQuit(error => errCbFunc?.Call(error));

    /// <summary>
    /// Against robots this is the live object that the kills go on changing; online it is null,
    /// without a log entry, when there is no record.
    /// </summary>
    public static BattleInfo? JingZhouBattleSys_GetBattleInfo() =>
        IsAgainstRobots ? SingleJingZhouBattleSys.Instance.GetBattleInfoOnStart() : Battles.GetBattleInfoMgr()?.GetBattleInfo();

    public static int JingZhouBattleSys_GetCurJingZhouType() => (int)Battles.GetCurJingZhouType();

    /// <summary>
    /// Against robots the call may itself sort the list and rewrite the ranks, and it hands out the
    /// list in use, so callers should not alter it.
    /// </summary>
    public static List<PlayerScoreInfo>? JingZhouBattleSys_GetRankInfo() =>
        IsAgainstRobots ? SingleJingZhouBattleSys.Instance.GetRankInfo() : BattleRecord?.GetRankInfo();

    public static void JingZhouBattleSys_RequestRankInfo(LuaFunction? callback)
    {
        // Always asks the online record; there is no branch for robots, whose ranking GetRankInfo
        // gives at once.
        if (BattleRecord is { } record)
        {
            record.RequestRankInfo(ranks => callback?.Call(ranks));
        }
        else
        {
            // Passes one argument that is null, so a script waiting for the ranking still gets its
            // answer when there is no record.
            callback?.Call([null]);
        }
    }

    /// <summary>
    /// Against robots the result is filled in by ReauestExit, so it has to be read after that.
    /// </summary>
    public static BattleResult? JingZhouBattleSys_GetBattleResult() =>
        IsAgainstRobots ? SingleJingZhouBattleSys.Instance.GetBattleResult() : Battles.GetBattleResult();

    public static bool JingZhouBattleSys_IsTeammate(SceneActor? actor) => actor != null && Battles.IsTeammate(actor);

    /// <summary>
    /// The two sides have different fallbacks: against robots an id that is no robot's gives 2, the
    /// hero's side, while online a missing record gives 1 and an error in the log.
    /// </summary>
    public static int JingZhouBattleSys_GetTeamId(long rid) =>
        IsAgainstRobots ? SingleJingZhouBattleSys.Instance.GetTeamIDByRid(rid) : BattleRecord?.GetTeamId(rid) ?? 1;

    /// <summary>The portrait of somebody in sight.</summary>
    public static string JingZhouBattleSys_GetActorIcon(long rid) =>
        PlayerRoleInfo.Of(0, (ActorManager.Instance.GetActorByID(rid) as SceneActor)?.attributeComponent.scenePlayerData?.m_avatar ?? 0).icon;

    /// <param name="rid">Not used.</param>
    public static int JingZhouBattleSys_GetActorLevel(long rid) => SingleJingZhouBattleSys.Instance.GetHeroLevel();

    /// <summary>
    /// Without an actor the name is empty rather than null, and the online system is not asked.
    /// </summary>
    public static string JingZhouBattleSys_GetServerNameByActor(SceneActor? actor) => actor == null ? "" : Battles.GetServerNameByActor(actor);

    public static ResChengHao? JingZhouBattleSys_GetChengHaoByActor(SceneActor? actor) => actor == null ? null : Battles.GetChengHaoByActor(actor);

    public static ResChengHao? JingZhouBattleSys_GetChengHaoByActorId(long rid) => Battles.GetChengHaoByPlayerId(rid);

    public static void JingZhouBattleSys_ExitBattle()
    {
        // Has to be read before leaving, as Exit itself starts the map change that turns the
        // answer around.
        if (IsAgainstRobots)
        {
            SingleJingZhouBattleSys.Instance.Exit();
        }
        else
        {
            Battles.ExitBattle();
        }
    }

    /// <summary>
    /// Names the robots' system directly, because the hero is not on its map yet and
    /// IsAgainstRobots could not choose it. A null task is allowed: the battle runs, but yields no
    /// honour and completes nothing.
    /// </summary>
    public static void SinglePeopleJingzhou(Task? task) => SingleJingZhouBattleSys.Instance.StartSingleJingZhou(task);

    public static int GetLastTimeOfBegin() => Battles.GetLastTimeOfBegin();
}
