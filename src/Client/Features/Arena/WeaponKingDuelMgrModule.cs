namespace Client;

/// <summary>The duels of the tournament.</summary>
[Pending]
public sealed class WeaponKingDuelMgrModule
{
    /// <summary>Adds the hero's opponent, if he is missing.</summary>
    public void OpponentHandle(List<SceneActor> enemyList) { }

    public bool CheckIfShowDuelHp(SceneActor actor) => false;
}
