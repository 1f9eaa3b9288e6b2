namespace Client;

/// <summary>Signs in with an account of the social service.</summary>
[Pending]
public static class FacebookMgr
{
    public static void FBLoginCallBack(string token) { }

    public static void FacebookDeepLink() { }

    public static void BindFacebook() { }
}
