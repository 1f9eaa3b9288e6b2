namespace Client;

/// <summary>The buffs on an actor.</summary>
[Pending]
public sealed class ActorBuffComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
