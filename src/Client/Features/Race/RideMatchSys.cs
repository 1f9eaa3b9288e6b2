namespace Client;

/// <summary>Horse races.</summary>
[Pending]
[RegisterSystem(typeof(RideMatchSys), isInitNeed: false)]
public sealed class RideMatchSys : TCoreSystem<RideMatchSys>
{
    /// <summary>The current race has not ended yet.</summary>
    public bool IsInMatchTime => true;

    public void ExitRideMatch() { }
}
