namespace Client;

internal sealed class RaceTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.waiting_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.saima_ui_window) { States = [0, 1], Open = ShowRace, ClosesItself = true },
        new(TarvoWindowEnum.saima_jiesuan_ui_window) { Prepare = MakeResult },
    ];

    /// <summary>While the riders gather (0), and near the end (1).</summary>
    private static void ShowRace(int state)
    {
        var race = RideMatchSys.Instance;
        race.SelectMatchType(RideMatchSys.RideMatchType.Speed);
        (race.LogicModuleInstance!.CurCircleNum, race.LogicModuleInstance.SelfRank) = (3, 2);
        if (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.saima_ui_window, true) is RideMatchMainWindow window)
        {
            window.SetCountDown(state == 0 ? RideMatchCountTimeType.Sign : RideMatchCountTimeType.Game, state == 0 ? 25 : 11503);
            window.SetEndCountDown(state * 12);
        }
        race.RideMatchTimeType = RideMatchCountTimeType.None;
    }

    private static void MakeResult()
    {
        string[] names = ["Ma Yunlu", CAccMgr.Instance.Name, "Guan Suo", "Chen Dao", "Wang Yi", "Zhou Cang", "Bao San", "Liao Hua"];
        SCHorseRaceRankPush result = new();
        result.ranks.AddRange(names.Select((name, i) => new HorseRaceRankInfo
        {
            rank = i + 1,
            name = name,
            rid = (int)CAccMgr.Instance.RID + i - 1 + (i == 1 ? 0 : 1000),
            level = 30,
            avatar = 101,
            time = 112 + (i * 3),
            isFinished = i < 5,
        }));
        result.fast_role = result.ranks[0];
        RideMatchSys.Instance.SelectMatchType(RideMatchSys.RideMatchType.Speed);
        RideMatchSys.Instance.LogicModuleInstance!.RideMatchEndPushMsg = result;
    }
}
