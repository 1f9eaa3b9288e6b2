namespace Client;

public static partial class WrapSys
{
    public static bool FriendSys_CheckRedPoint() => FriendSys.Instance.CheckRedPoint();

    /// <summary>The friends as the text of a script's table.</summary>
    public static string FriendSys_GetFriendListLua() => FriendSys.Instance.GetFriendListLua();

    public static bool InParadeWedding(bool showTips) => MarriageSys.Instance.CheckInParade(showTips);

    public static string MarriageSys_GetPartnerName() =>
        MarriageSys.Instance.GetCurMarriage() is { } marriage ? (marriage.IsBride() ? marriage.groom : marriage.bride).name : "";
}
