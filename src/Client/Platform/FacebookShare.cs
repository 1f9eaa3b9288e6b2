namespace Client;

/// <summary>Shares what the player did. The plug-in exists only on phones, so each try fails at once.</summary>
public static class FacebookShare
{
    public static AInviteData m_inviteData = new();

    public static void FBCSLikePage(string url) => LikeCallBack(false);

    public static void FBCSShare(string title, string desc, string contentUrl, string imageUrl) => ShareCallBack(false);

    public static void FBCSAppInvite(string title, string desc) => AppInviteCallBack("");

    public static void LikeCallBack(bool succeeded) { }

    public static void ShareCallBack(bool succeeded) { }

    public static void AppInviteCallBack(string result) { }
}
