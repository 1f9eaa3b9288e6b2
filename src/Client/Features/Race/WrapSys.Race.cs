namespace Client;

public static partial class WrapSys
{
    public static List<int> GetRankRewards() => RideMatchSys.Instance.GetAwardLs();

    public static bool IsInSign() => RideMatchSys.Instance.CurActiveMatch?.IsInSign() == true;

    public static void SinglePeopleSaiMa(Task? task)
    {
        if (RideMatchSys.Instance.SingleModuleInstance is { IsGameStart: false } race)
        {
            race.curTask = task;
            race.SingleRideMatchStart(RideMatchSys.RideMatchType.SingleSpeed);
        }
    }

    public static int GetSaiMaLeftTime() => RideMatchSys.Instance.GetNowLeftTime();

    public static void ManyPeopleSaiMa() => RideMatchSys.Instance.NetModuleInstance.SendRideMatchSignReq(RideMatchSys.RideMatchType.Speed);

    public static bool SaiMaIsOpen() => RideMatchSys.Instance.GetIsOpen();

    public static List<ActTime> GetSaiMaOpenTime() => RideMatchSys.Instance.GetOpenTime();

    public static int GetSaiMaActiveNum() => RideMatchSys.Instance.GetActiveNum();

    public static int GetSaiMaJoinTime() => RideMatchSys.Instance.GetNowCurJoinTime();

    public static List<ResBattlePrize> SaiMaManyRankRewards() => RideMatchSys.Instance.RankRewards;

    public static int GetQualityResItems(int itemId) => Math.Max(RideMatchSys.Instance.GetResItemQuality(itemId), 0);
}
