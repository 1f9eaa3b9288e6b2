namespace Client;

/// <summary>Where a directory of game servers is to be found, and the account service beside it.</summary>
public sealed class CServerConfigNode(string _name, string _addr, string _ip, int _port, string _loginAddr, string _loginIP, int _loginPort)
{
    public const int DirectoryPort = 7011;
    public const int LoginPort = 5060;

    public readonly string name = _name;

    /// <summary>Name or address.</summary>
    public readonly string addr = _addr;

    /// <summary>The address when the name can't be resolved.</summary>
    public readonly string ip = _ip;

    public readonly int port = _port;
    public readonly string loginAddr = _loginAddr;
    public readonly string loginIP = _loginIP;
    public readonly int loginPort = _loginPort;

    /// <summary>The regional set of servers, counted from 1.</summary>
    public int serverIndex { get; private set; } = 1;

    public void SetServerIndex(int value) => serverIndex = value;
}
