namespace Client;

/// <summary>The achievements that a platform keeps.</summary>
[Pending]
public static class GoogleMgr
{
    public static void UnlockPBAchievement(int power) { }

    public static void UnlockCardAchievement(List<CCardSys.CCard> cards) { }

    public static void UnlockFriendsAchievement(int count) { }

    public static void UnlockCoinAchievement(int coinNum) { }

    public static void GooglePlayGameServiceLogin() { }
}
