namespace Client;

/// <summary>What runs a race against robots.</summary>
[Pending]
public sealed class RideMatchSinglePlayModule : RideMatchBaseLogicModule
{
    public void HandleInitSingleRideMatchLogicInfo() { }

    public static int GetRobotKeyBySerial(long serial) => 0;

    /// <summary>The task that the race is run for.</summary>
    public Task? curTask { get; set; }

    public void SingleRideMatchStart(RideMatchSys.RideMatchType type) => BaseUI.ShowNotOpenYet();

    public bool IsGameStart => false;
}
