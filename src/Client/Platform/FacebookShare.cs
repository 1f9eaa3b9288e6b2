namespace Client;

/// <summary>Shares what the player did.</summary>
[Pending]
public static class FacebookShare
{
    public static AInviteData m_inviteData = new();

    public static void FBCSLikePage(string url) { }

    public static void FBCSShare(string title, string desc, string contentUrl, string imageUrl) { }

    public static void FBCSAppInvite(string title, string desc) { }

    public static void LikeCallBack(bool succeeded) { }

    public static void ShareCallBack(bool succeeded) { }

    public static void AppInviteCallBack(string result) { }
}
