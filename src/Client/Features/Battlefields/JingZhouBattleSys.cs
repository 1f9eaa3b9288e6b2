namespace Client;

/// <summary>The battle for Jing Province.</summary>
[Pending]
[RegisterSystem(typeof(JingZhouBattleSys), isInitNeed: false)]
public sealed class JingZhouBattleSys : TCoreSystem<JingZhouBattleSys>
{
    public void Init() { }

    public bool IsInBattle() => MapMgr.Instance.isJingZhouBattle();

    /// <summary>The battle that the player takes part in.</summary>
    public JingZhouBattleType GetCurJingZhouType() => JingZhouBattleType.none;

    /// <summary>The title that a player has earned in this battle; null for none.</summary>
    public tarvo_resource.ResChengHao? GetChengHaoByActor(SceneActor actor) => null;

    public bool IsTeammate(SceneActor actor) => false;

    public JZState GetCurrentState() => JZState.None;

    /// <summary>The side that the player is on.</summary>
    public int GetMyCampId() => 0;

    public void InitActiveTimeInfo(ActiveTimeInfo info, JingZhouBattleType kind) { }

    public ActiveTimeInfo? GetActiveTimeInfo(JingZhouBattleType kind) => null;

    public int GetMyReviveTransmitID() => 0;

    public int GetWaitTransmitID() => 0;

    public void RequestQuit(Action? onErrorCallback) { }
}
