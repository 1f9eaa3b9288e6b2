namespace Client;

/// <summary>The facts of a role that the SDK is told.</summary>
public enum eExtInfo
{
    GameName,
    OpenID,
    RoleID,
    RoleName,
    RoleOldName,
    RoleLev,
    ServerID,
    ZoneID,
    ZoneName,
    Balance,
    VipLev,
    PartyName,
    CreateTimes,
    ExtInfo,
}
