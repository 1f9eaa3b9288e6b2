namespace Client;

/// <summary>Wings on a player.</summary>
[Pending]
public sealed class ActorWingComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public Node? CurWingTrans => null;
}
