namespace Client;

internal sealed class GuildRoundsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.HeroicAssembly_ui_window),
        new(TarvoWindowEnum.HeroicList_ui_window) { Prepare = static () => Manager.GetBattleLastResult().Init(MakeGuilds(), MakeFighters()) },
        new(TarvoWindowEnum.HeroicAssembly_live_ui_window) { Prepare = MakeRounds },
        new(TarvoWindowEnum.HeroicAssembly_wait_ui_window) { Prepare = MakeRounds, ClosesItself = true },
    ];

    private static GuildJingZhouBattleMgr Manager => JingZhouBattleSys.Instance.GetGuildJZMgr()!;

    private static List<GvgGuildRankInfo> MakeGuilds()
    {
        string[] names = ["Peach Garden", GuildSys.Instance.GetGuildName(), "Tiger Riders", "White Horses", "Bamboo Grove"];
        return [.. names.Select((name, i) => new GvgGuildRankInfo
        {
            gid = i == 1 ? GuildSys.Instance.GetSelfGuildID() : -i - 1, grade = 1, rank = i + 1, name = name, score = 11 - (i * 2), num = 10,
            leader = "Ma Yunlu", leader_zname = "Ma Yunlu",
        })];
    }

    private static List<GvgPersonRankInfo> MakeFighters()
    {
        string[] names = ["Guan Suo", CAccMgr.Instance.Name, "Wang Yi", "Zhou Cang", "Chen Dao"];
        return [.. names.Select((name, i) => new GvgPersonRankInfo { rid = i == 1 ? CAccMgr.Instance.RID : -i - 1, rank = i + 1, name = name,
            point = 2400 - (i * 310), total_kill = 21 - (i * 3), max_win = 7 - i })];
    }

    private static void MakeRounds()
    {
        SCGvgRealTimeGuildRank info = new() { score = 4, grade = 1, rank = 2, round = 3, start_time = TimerSys.Instance.GetCurrentDateTime() + 40 };
        var own = GuildSys.Instance.GetSelfGuildID();
        info.guilds.AddRange(MakeGuilds());
        info.members.AddRange(MakeFighters());
        info.res.Add(new GvgRoundResult { round = 1, opp_name = "Tiger Riders", point = 3120, opp_point = 2480, winner = own, score = 3 });
        info.res.Add(new GvgRoundResult { round = 2, opp_name = "Peach Garden", point = 2210, opp_point = 2790, winner = -1, score = 1 });
        Manager.GetRealTimeInfo().Init(info);
        Manager.danGrade.Set(1, 2);
    }
}
