namespace Client;

/// <summary>The battle for Jing Province.</summary>
[Pending]
[RegisterSystem(typeof(JingZhouBattleSys), isInitNeed: false)]
public sealed class JingZhouBattleSys : TCoreSystem<JingZhouBattleSys>
{
    public void Init() { }

    /// <summary>The battle that the player takes part in: 0 for all, 1 between guilds; -1 for none.</summary>
    public int CurBattleType => -1;

    /// <summary>The title that a player has earned in this battle; null for none.</summary>
    public tarvo_resource.ResChengHao? GetChengHaoByActor(SceneActor actor) => null;

    public bool IsTeammate(SceneActor actor) => false;

    /// <summary>The fight has begun.</summary>
    public bool IsStarted => false;
}
