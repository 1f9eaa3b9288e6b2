namespace Client;

/// <summary>Marks an actor that counts combos of its own. The states count the hero's, so no builder adds it.</summary>
public sealed class ActorComboComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
