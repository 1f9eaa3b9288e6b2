namespace Client;

/// <summary>How far a connection has come: the logic connection by way of the router, the area connection directly.</summary>
public enum ENETSYSSTATE
{
    None = 0,
    DebugLoginDirConnecting = 1,
    DebugLoginDir = 2,
    DebugLoginConnecting = 3,
    DebugLogin = 4,
    RouterConnectiong = 5,
    RouterGet = 6,
    LogicConnecting = 7,
    Logined = 8,
    Disconnected = 9,
    PVPConnecting = 10,
    PVPConnected = 11,
}
