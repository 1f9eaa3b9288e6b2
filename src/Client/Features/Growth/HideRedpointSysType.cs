namespace Client;

/// <summary>Groups of dots that go once the player has looked.</summary>
public enum HideRedpointSysType
{
    ST_NONE = 0,
    ST_VIP = 1,
    ST_INVEST = 2,
    ST_SYSROOT = 3,
}
