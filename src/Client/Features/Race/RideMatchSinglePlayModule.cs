namespace Client;

/// <summary>What runs a race against robots.</summary>
[Pending]
public sealed class RideMatchSinglePlayModule : RideMatchBaseLogicModule
{
    public void HandleInitSingleRideMatchLogicInfo() { }

    public static int GetRobotKeyBySerial(long serial) => 0;
}
