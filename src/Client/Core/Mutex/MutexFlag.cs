/*
 * One bit for each activity, so that values can be combined; All covers the low sixteen bits,
 * named or not.
 */
namespace Client;

/// <summary>Activities that may exclude each other.</summary>
[Flags]
public enum MutexFlag
{
    None = 0,
    PVEEscort = 1,
    PVPEscort = 2,
    PVPMatching = 4,
    Teaming = 8,
    SingleFuben = 16,
    OnlineFuben = 32,
    FengYao = 64,
    XiWu = 128,
    WeaponKing = 256,
    WeddingParade = 512,
    NormalJingZhou = 1024,
    GuildJingZhou = 2048,
    All = 65535,
}
