namespace Client;

/// <summary>Whether players may choose between peace and war on a kind of map.</summary>
public enum MapPvPSetting
{
    Default = 0,
    LockPeace = 1,
    LockFree = 2,
}
