namespace Client;

/// <summary>The animations of a pet that is built like a mount.</summary>
public sealed class ActorPetComponent : SceneActorComponent
{
    public AnimationContext m_mountAnimContext { get; } = new();

    public override UpdateType m_UpdateType => UpdateType.Visiable;

    public void PlayMountIdle() => m_mountAnimContext.PlayIdle(1);

    public void PlayMountStandby() => m_mountAnimContext.PlayAnimator("standby", 1);
}
