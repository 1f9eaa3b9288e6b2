namespace Client;

/// <summary>What only the hero does: casting a teleport, following the guiding arrow.</summary>
[Pending]
public sealed class ActorDealForHeroComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
