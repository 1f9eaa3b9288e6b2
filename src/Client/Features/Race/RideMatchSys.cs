namespace Client;

/// <summary>Horse races.</summary>
[Pending]
[RegisterSystem(typeof(RideMatchSys), isInitNeed: false)]
public sealed class RideMatchSys : TCoreSystem<RideMatchSys>
{
    /// <summary>When one kind of race is held.</summary>
    public sealed class MatchSysInfo
    {
        public bool IsInMatchTimeZone() => true;
    }

    /// <summary>The kind that the player has chosen.</summary>
    public MatchSysInfo? CurActiveMatch { get; } = new();

    public void ExitRideMatch() { }

    public RideMatchNetModule NetModuleInstance { get; } = new();

    /// <summary>The hero is where a race starts.</summary>
    public bool IsInRideMatchActivityArea() => false;

    public void CheckNeedOpenShowGameTips() { }

    public bool m_isEnterRideScene { get; set; }

    public RideMatchBaseLogicModule? CurLogicModule => null;

    public RideMatchRobotLogicModule? RobotLogicModule => null;

    public void EnterOrLeaveSinglePlayMode(bool isEnter) { }

    public void ResetLogData() { }

    public enum RideMatchType
    {
        None,
        Speed,
        Prop,
        SingleSpeed,
        Max,
    }

    public RideMatchSinglePlayModule? SingleModuleInstance => null;
}
