namespace Client;

/// <summary>On the hero's model, it tries other values for everybody's reactions to hits. -1 leaves one as its table has it.</summary>
public sealed class ActorDamageTest : Component
{
    public bool IsUse;
    public float MoveDistance = -1, UpSpeed = -1, m_timeScala = -1;
}
