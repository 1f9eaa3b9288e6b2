namespace Client;

/// <summary>What an actor can be doing, a bit each.</summary>
public static class ActorStateType
{
    public const int Idle = 1;
    public const int Move = 2;
    public const int Skill = 4;
    public const int Damage = 8;
    public const int Dead = 16;
    public const int Appear = 32;
    public const int UnControl = 64;
    public const int Victory = 128;
    public const int Revive = 256;
    public const int Zipline = 512;
    public const int Fail = 1024;
    public const int Sightseeing = 2048;
    public const int Count = 12;
    public const int All = 65535;
}
