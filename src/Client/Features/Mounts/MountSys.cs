namespace Client;

/// <summary>The hero's mounts.</summary>
[Pending]
[RegisterSystem(typeof(MountSys), isInitNeed: false)]
public sealed class MountSys : TCoreSystem<MountSys>
{
    /// <summary>The hero sits on one.</summary>
    public bool IsRide => false;

    /// <summary>Mounts are allowed on this kind of map.</summary>
    public static bool CanRideMountInMap() => false;

    public void ChangeRideState(bool ride, bool playFx, Action? callBack) { }
}
