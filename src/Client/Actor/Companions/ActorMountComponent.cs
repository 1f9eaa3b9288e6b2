namespace Client;

/// <summary>The mount under a player.</summary>
[Pending]
public sealed class ActorMountComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public bool IsRide => false;

    public ResMount? m_curMountInfo => null;

    public void ResgisterChangeMountEvent() { }

    public void PlayMountIdle() { }

    public void PlayMountStandby() { }

    public void PlayMountMove(float speed) { }

    /// <summary>How the rider moves in the saddle.</summary>
    public string? GetMountAnimContrlPath() => null;
}
