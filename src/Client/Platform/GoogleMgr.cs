namespace Client;

/// <summary>The achievements that a phone's game service keeps. A desktop has none.</summary>
public static class GoogleMgr
{
    private const int NoneText = 4011937;

    public static void UnlockPBAchievement(int power) { }

    public static void UnlockCardAchievement(List<CCardSys.CCard> cards) { }

    public static void UnlockFriendsAchievement(int count) { }

    public static void UnlockCoinAchievement(int coinNum) { }

    public static void GooglePlayGameServiceLogin() { }

    public static void ShowAchievementWindow() => BaseUI.ShowTips(NoneText);
}
