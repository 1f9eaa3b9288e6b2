namespace Client;

/// <summary>Shares what the player did.</summary>
[Pending]
public static class FacebookShare
{
    public static void LikeCallBack(bool succeeded) { }

    public static void ShareCallBack(bool succeeded) { }

    public static void AppInviteCallBack(string result) { }
}
