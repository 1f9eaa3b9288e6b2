namespace Client;

public sealed partial class CAccMgr
{
    /// <summary>Says who pays.</summary>
    public void AddBaseQVSDKInfo(Dictionary<ePayInfo, string> info)
    {
        const int NoGuildText = 100;
        var zone = CNetSys.Instance.getCurZoneNode();
        info[ePayInfo.OpenID] = $"{CNetSys.Instance.UID}";
        (info[ePayInfo.RoleID], info[ePayInfo.RoleName], info[ePayInfo.RoleLev]) = ($"{RID}", Name, $"{Level}");
        info[ePayInfo.ServerID] = info[ePayInfo.ZoneID] = $"{zone?.sid}";
        info[ePayInfo.ZoneName] = zone?.name ?? "";
        info[ePayInfo.PartyName] = GuildSys.Instance.CheckHasJoinGuild() ? GuildSys.Instance.GetGuildName() : TextData.GetText(NoGuildText);
        (info[ePayInfo.Balance], info[ePayInfo.VipLev]) = ($"{PackSys.Instance.GetDiamond()}", $"{VipSys.Instance.GetVipLv()}");
    }
}
