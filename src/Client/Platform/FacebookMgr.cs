namespace Client;

/// <summary>Signs in with an account of the social service. Its plug-in exists only on phones.</summary>
public static class FacebookMgr
{
    public static void FBLoginCallBack(string token) { }

    public static void FacebookDeepLink() { }

    public static void BindFacebook() { }
}
