using System.Net.Sockets;

namespace Client;

/// <summary>Asks the platform for the address under which it reaches a server. A phone whose network speaks only IPv6 names another one.</summary>
public static class CustomiOSPlugin
{
    private const string Separator = "&&";

    /// <summary>The address and its kind. A desktop translates by itself.</summary>
    public static string GetIPv6(string mHost, string mPort) => $"{mHost}{Separator}ipv4";

    public static void getIPType(string serverIp, string serverPorts, out string newServerIp, out AddressFamily mIPType) =>
        (newServerIp, mIPType) = GetIPv6(serverIp, serverPorts).Split(Separator) is [var address, "ipv6", ..]
            ? (address, AddressFamily.InterNetworkV6) : (serverIp, AddressFamily.InterNetwork);
}
