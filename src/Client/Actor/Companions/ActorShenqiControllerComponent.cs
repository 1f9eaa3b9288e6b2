namespace Client;

/// <summary>The artifact that floats beside a player.</summary>
[Pending]
public sealed class ActorShenqiControllerComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public ShenqiFollowComponent? m_shenqiFollowComponent { get; set; }
}
