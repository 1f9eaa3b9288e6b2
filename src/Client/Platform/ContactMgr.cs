namespace Client;

/// <summary>The customer service of some editions.</summary>
[Pending]
public static class ContactMgr
{
    public static void ShowContactWindow(string roleName, string roleId, string serverId) => BaseUI.ShowNotOpenYet();

    public static void ShowFAQsContactWindow(string roleName, string roleId, string serverId, string vipLevel) => BaseUI.ShowNotOpenYet();
}
