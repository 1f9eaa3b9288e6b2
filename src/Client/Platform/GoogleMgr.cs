namespace Client;

/// <summary>The achievements that a platform keeps.</summary>
[Pending]
public static class GoogleMgr
{
    public static void UnlockCoinAchievement(int coinNum) { }

    public static void GooglePlayGameServiceLogin() { }
}
