namespace Client;

/// <summary>What the platform's SDK learns of the role. Each report tells the facts of the moment in which it leaves.</summary>
public sealed partial class CAccMgr
{
    private const float ENTER_GAME_DELAY_TIME = 2;

    /// <summary>Says who plays. The keys must not be there yet.</summary>
    public void AddBaseQVSDKInfo(Dictionary<eExtInfo, string>? DicPayData)
    {
        if (DicPayData == null)
        {
            return;
        }
        var zone = CNetSys.Instance.getCurZoneNode();
        DicPayData.Add(eExtInfo.GameName, "Tarvo");
        DicPayData.Add(eExtInfo.OpenID, $"{CNetSys.Instance.UID}");
        DicPayData.Add(eExtInfo.RoleID, $"{RID}");
        DicPayData.Add(eExtInfo.RoleName, Name);
        DicPayData.Add(eExtInfo.RoleOldName, Name);
        DicPayData.Add(eExtInfo.RoleLev, $"{Level}");
        DicPayData.Add(eExtInfo.ServerID, $"{zone?.sid}");
        DicPayData.Add(eExtInfo.ZoneID, $"{zone?.sid}");
        DicPayData.Add(eExtInfo.ZoneName, zone?.name ?? "");
        DicPayData.Add(eExtInfo.ExtInfo, $"{PackSys.Instance?.GetActDiamond() ?? 0}");
        DicPayData.Add(eExtInfo.PartyName, GuildSys.Instance?.getGuildInfo()?.name ?? "");
        DicPayData.Add(eExtInfo.Balance, $"{PackSys.Instance?.GetDiamond() ?? 0}");
        DicPayData.Add(eExtInfo.CreateTimes, $"{TimerSys.Instance.GetCurrentDateTime()}");
        DicPayData.Add(eExtInfo.VipLev, $"{VipSys.Instance?.GetVipLv() ?? 0}");
    }

    public void SendCreateRole() => GameRoot.StartMonoCoroutine(Report(0, QVSDKMgr.Instance.CreatRole));

    public void SendEnterGame() => GameRoot.StartMonoCoroutine(Report(ENTER_GAME_DELAY_TIME, QVSDKMgr.Instance.EnterGame));

    public void SendUpdateLevel() => GameRoot.StartMonoCoroutine(Report(0, QVSDKMgr.Instance.GameUpdeteLevel));

    private IEnumerator Report(float seconds, Action<Dictionary<eExtInfo, string>> send)
    {
        yield return seconds > 0 ? Wait.Seconds(seconds) : null;
        Dictionary<eExtInfo, string> facts = [];
        AddBaseQVSDKInfo(facts);
        send(facts);
    }
}
