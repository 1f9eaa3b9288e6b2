namespace Client;

/// <summary>The buffs on an actor.</summary>
[Pending]
public sealed class ActorBuffComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    /// <summary>Ends the buffs that can be removed.</summary>
    public void ClensingBuffs() { }
}
