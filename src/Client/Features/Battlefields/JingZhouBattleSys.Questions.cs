namespace Client;

// What goes on to the managers.
public sealed partial class JingZhouBattleSys
{
    public bool IsInBattle() => m_curJZMgr?.IsInBattle() == true;

    public JZState GetCurrentState() => m_curJZMgr?.GetCurrentState() ?? JZState.None;

    public BattleInfoMgr? GetBattleInfoMgr() => m_curJZMgr?.GetBattleInfoMgr();

    public SCPackage? GetRoomInfo() => m_curJZMgr?.RoomInfo;

    public int GetReadyNum() => m_curJZMgr?.m_ReadyNum ?? 0;

    public int GetCurrentBattleMatchLeftTime() => m_curJZMgr?.GetCurrentBattleMatchLeftTime() ?? 0;

    public int GetPlayerNumberNeedForMatch() => m_curJZMgr?.GetPlayerNumberNeedForMatch() ?? 0;

    public int GetNumberOfMatchedPlayers() => m_curJZMgr?.GetNumberOfMatchedPlayers() ?? 0;

    public bool IsTeammate(SceneActor actor) => m_curJZMgr?.IsTeammate(actor) == true;

    /// <summary>The side that the player is on; 0 outside a battle.</summary>
    public int GetMyCampId() => GetBattleInfoMgr()?.GetMyCampId() ?? 0;

    public BattleResult? GetBattleResult() => m_curJZMgr?.GetBattleResult();

    public string GetServerNameByActor(SceneActor actor) => m_curJZMgr?.GetServerNameByActor(actor) ?? "";

    public ResChengHao? GetChengHaoByActor(SceneActor actor) => m_curJZMgr?.GetChengHaoByActor(actor);

    public ResChengHao? GetChengHaoByPlayerId(long playerId) => m_curJZMgr?.GetChengHaoByPlayerId(playerId);

    public Action? StopAIwhileTeleport() => m_curJZMgr?.StopAIwhileTeleport();

    /// <param name="onErrorCallback">Never called: the network tells the player.</param>
    public void RequestQuit(Action<int>? onErrorCallback) => m_curJZMgr?.RequestQuit();

    public void ExitBattle() => m_curJZMgr?.ExitBattle();

    public int GetMyReviveTransmitID() => m_curJZMgr?.GetMyReviveTransmitID() ?? 0;

    public int GetWaitTransmitID() => m_curJZMgr?.GetWaitTransmitID() ?? 0;

    public Vector3 GetStartDoorPos() => m_curJZMgr?.GetDoorPos() ?? default;

    public void OnServerPushMatchFailed(SCPackage msg) => m_curJZMgr?.OnServerPushMatchFailed(msg);

    public void OnHeroBornInSafeZone() => m_curJZMgr?.OnHeroBornInSafeZone();

    public void OnHeroExitSafeZone() => m_curJZMgr?.OnHeroExitSafeZone();

    public ActiveTimeInfo? GetActiveTimeInfo(JingZhouBattleType type) => ManagerOf(type)?.activeTimeInfo;

    public void InitActiveTimeInfo(JingZhouBattleType type, ActiveTimeInfo activeTimeInfo) => ManagerOf(type)?.SetActiveTimeInfo(activeTimeInfo);

    public ApplyInfo? GetApplyInfo(JingZhouBattleType type) => ManagerOf(type)?.GetApplyInfo();

    public void GetApplyInfoAsync(JingZhouBattleType type, Action<ApplyInfo?> cb) => ManagerOf(type)?.GetApplyInfoAsync(cb);

    public bool IsInActivityTime(JingZhouBattleType type) => ManagerOf(type)?.IsInActivityTime() == true;

    public bool CanApply() => m_nJZMgr?.CanApply() == true;

    public int GetLastTimeOfBegin() => m_nJZMgr?.GetLastTimeOfBegin() ?? 0;

    public List<int> GetGiftIdList() => m_nJZMgr?.GetGiftIdList() ?? [];

    public void IsNotApply() => m_nJZMgr?.IsNotApply();

    public bool IsMatching() => m_nJZMgr?.m_IsMatching == true;

    public void SendPickGiftMsg(int id, int type) => m_nJZMgr?.RequestGetReward(id, type);

    public void SendReadyMsg(bool isReady) => m_nJZMgr?.RequestReady(isReady);

    public bool IsInDoubleTime() => m_nJZMgr?.IsInDoubleTime() == true;

    public int GetTimeHonor() => m_nJZMgr?.GetTimeHonor() ?? 0;

    public int GetTodayReward() => m_nJZMgr?.GetTodayReward() ?? 0;

    public int GetJoinTimes() => m_nJZMgr?.GetJoinTimes() ?? 0;

    public int GetWinTimes() => m_nJZMgr?.GetWinTimes() ?? 0;

    public float GetLeftDoubleTime() => m_nJZMgr?.GetLeftDoubleTime() ?? 0;

    public int GetBeginMatchingTime() => m_nJZMgr?.GetBeginMatchingTime() ?? 0;

    /// <summary>The gifts have a mark of their own, see <see cref="NormalJingZhouBattleMgr.CheckRedPoint"/>.</summary>
    public bool CheckRedPoint() => false;

    public void __ForceRequestState() { }

    public void GMActivityStart() { }
}
