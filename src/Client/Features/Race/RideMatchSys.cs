namespace Client;

/// <summary>Horse races.</summary>
[Pending]
[RegisterSystem(typeof(RideMatchSys), isInitNeed: false)]
public sealed class RideMatchSys : TCoreSystem<RideMatchSys>
{
    /// <summary>The current race has not ended yet.</summary>
    public bool IsInMatchTime => true;

    public void ExitRideMatch() { }

    public void HandleRideMatchSysInfoFromSvr(SCPackage answer) { }

    /// <summary>The hero is where a race starts.</summary>
    public bool IsInActivityArea => false;

    public void CheckNeedOpenShowGameTips() { }
}
