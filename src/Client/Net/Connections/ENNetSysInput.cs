namespace Client;

/// <summary>What moves a connection on.</summary>
public enum ENNetSysInput
{
    LoginConnect = 2,
    LogicConnected = 4,
    Disconnected = 5,
    PVPConnect = 7,
    PVPConnected = 8,
}
