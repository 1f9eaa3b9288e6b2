/*
 * Polls Network.State from Update and raises onNetworkChanged when it differs from the remembered
 * CurrentState. Init takes the starting state silently, so it must run before the first Update.
 */
namespace Client;

/// <summary>Looks once a second how the machine is joined to the network, and tells of changes.</summary>
[RegisterSystem(typeof(NetworkReachabilitySys), isInitNeed: true)]
public sealed class NetworkReachabilitySys : TCoreSystem<NetworkReachabilitySys>, IInitializeable, IUpdateable
{
    private double previousCheckTime;

    public delegate void OnNetworkChanged(Reachability fromState, Reachability toState);

    /// <summary><see cref="CurrentState"/> is still the old one.</summary>
    public event OnNetworkChanged? onNetworkChanged;

    public Reachability CurrentState { get; private set; }

    public bool IsWifi => CurrentState == Reachability.LocalNetwork;

    public bool IsAccessable
    {
        get
        {
            // Each read writes a log line, so this is not for polling every frame.
            Log.Info($"accessable:{CurrentState != Reachability.None}");
            return CurrentState != Reachability.None;
        }
    }

    /// <summary>
    /// Raises the event alone: CurrentState and IsWifi keep their values.
    /// </summary>
    public static void Test_WifiTo4G() => Instance.NotifyNetworkChanged(Reachability.LocalNetwork, Reachability.Carrier);

    public static void Test_4GToWifi() => Instance.NotifyNetworkChanged(Reachability.Carrier, Reachability.LocalNetwork);

    public void Init() => (CurrentState, previousCheckTime) = (Network.State, Clock.RealTime);

    public void Update()
    {
        // After a check at 10.0 the next comes in the first frame past 11.0; a long stall leads to
        // one check, not several.
        if (Clock.RealTime - previousCheckTime > 1)
        {
            CheckReachability();
            previousCheckTime = Clock.RealTime;
        }
    }

    public void CheckReachability()
    {
        if (Network.State is var state && state != CurrentState)
        {
            // A handler must not call CheckReachability: the old state would still differ, and the
            // event would recurse without end.
            NotifyNetworkChanged(CurrentState, state);
            CurrentState = state;
        }
    }

    public void NotifyNetworkChanged(Reachability fromState, Reachability toState) => onNetworkChanged?.Invoke(fromState, toState);

    public void __ForTest__NotifyNetworkChanged(Reachability fromState, Reachability toState) => NotifyNetworkChanged(fromState, toState);
}
