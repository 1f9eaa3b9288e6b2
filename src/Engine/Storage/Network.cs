using System.Net.NetworkInformation;

namespace Engine;

/// <summary>The machine's network. Asking costs nothing: the system tells when it changes.</summary>
public static class Network
{
    private static volatile Reachability s_state;

    static Network()
    {
        try
        {
            Look();
            NetworkChange.NetworkAddressChanged += (_, _) => Look();
        }
        catch (Exception fault) when (fault is NetworkInformationException or PlatformNotSupportedException or System.Net.Sockets.SocketException)
        {
            // A system that won't tell is taken to be on a cable.
            s_state = Reachability.LocalNetwork;
        }
    }

    public static Reachability State => s_state;

    private static void Look() => s_state = NetworkInterface.GetAllNetworkInterfaces()
        .Where(link => link.OperationalStatus == OperationalStatus.Up)
        .Select(link => link.NetworkInterfaceType switch
        {
            NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel => Reachability.None,
            NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2 => Reachability.Carrier,
            _ => Reachability.LocalNetwork,
        })
        .DefaultIfEmpty().Max();
}
