namespace Client;

/// <summary>Where a directory of game servers is to be found.</summary>
/// <param name="addr">Name or address.</param>
/// <param name="ip">The address when the name can't be resolved.</param>
/// <param name="serverIndex">The regional set of servers, counted from 1.</param>
public sealed class CServerConfigNode(string name, string addr, string ip, int port, int serverIndex = 1)
{
    public const int DirectoryPort = 7011;

    public readonly string name = name;
    public readonly string addr = addr;
    public readonly string ip = ip;
    public readonly int port = port;
    public readonly int serverIndex = serverIndex;
}
