namespace Client;

/// <summary>What the races and the server tell each other.</summary>
[Pending]
public sealed class RideMatchNetModule
{
    public void HandleRideMatchSysInfoFromSvr(SCPackage answer) { }

    public void SendRideMatchSignReq(RideMatchSys.RideMatchType type) { }
}
