namespace Client;

/// <summary>The help desk of some editions on a phone. A desktop has none, and says so.</summary>
public static class ContactMgr
{
    private const int NoDeskText = 4011934;

    public static void ShowContactWindow(string roleName, string roleId, string serverId) => TellNoDesk();

    public static void ShowFAQsContactWindow(string roleName, string roleId, string serverId, string vipLevel) => TellNoDesk();

    public static void TellNoDesk() => BaseUI.ShowTips(NoDeskText);
}
