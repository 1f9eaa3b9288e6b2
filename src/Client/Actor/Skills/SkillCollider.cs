namespace Client;

/// <summary>Marks the enemies that a model's skill volume touches.</summary>
[Pending]
public sealed class SkillCollider : Component
{
    public ActorController? m_ActorController;
}
