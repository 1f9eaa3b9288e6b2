/*
 * Numbers, from 0 to 8, the events that can carry a connection between its states.
 */
namespace Client;

/// <summary>What moves a connection on.</summary>
public enum ENNetSysInput
{
    LoginDirConnect = 0,
    LoginDirConnected = 1,
    LoginConnect = 2,
    LoginConnected = 3,
    LogicConnected = 4,
    Disconnected = 5,
    RouterConnected = 6,
    PVPConnect = 7,
    PVPConnected = 8,
}
