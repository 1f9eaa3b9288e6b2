namespace Client;

/// <summary>The robots of a race.</summary>
[Pending]
public sealed class RideMatchRobotLogicModule
{
    public void SetRobotDoorCount() { }
}
