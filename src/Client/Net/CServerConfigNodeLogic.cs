namespace Client;

/// <summary>A logic server that is named by hand, where no directory names it.</summary>
public sealed class CServerConfigNodeLogic(string _logicIp, int _logicPort, int _logicID)
{
    public readonly string logicIP = _logicIp;
    public readonly int logicPort = _logicPort;
    public readonly int logicID = _logicID;
}
