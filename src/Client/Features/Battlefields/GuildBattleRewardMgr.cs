namespace Client;

/// <summary>What places in each grade bring. A grade has levels, each down to a rank of its own.</summary>
public static class GuildBattleRewardMgr
{
    private const int OfGuilds = 0, FirstLevel = 1;

    private static Dictionary<int, List<ResGuildJZReward>>? resList;

    /// <summary>Null beyond the grade's levels.</summary>
    public static ResGuildJZReward? GetResGuildJZRewardByID(int grade, int level) => RowsOf(grade).ElementAtOrDefault(level - 1);

    public static ResGuildJZReward? GetResGuildJZRewardByGrade(int grade) => GetResGuildJZRewardByID(grade, FirstLevel);

    /// <param name="grade">1 to 3.</param>
    /// <param name="rank">0 for none yet, who is shown the first level.</param>
    /// <param name="type">0 for guilds, 1 for fighters.</param>
    public static ResGuildJZReward? GetResGuildJZReward(int grade, int rank, int type) => rank == 0
        ? GetResGuildJZRewardByID(grade, FirstLevel)
        : RowsOf(grade).Find(row => (type == OfGuilds ? row.grouprank : row.personalrank) >= rank) ?? RowsOf(grade).LastOrDefault();

    public static ResGuildJZReward? GetResGuildJZRewardDefault() => GetResGuildJZReward(JingZhouBattleSys.Instance.gradeCount, 1, OfGuilds);

    private static List<ResGuildJZReward> RowsOf(int grade) =>
        (resList ??= TableLoader.Instance.All<ResGuildJZReward>().GroupBy(row => row.ID.grade)
            .ToDictionary(rows => rows.Key, rows => rows.OrderBy(row => row.ID.level).ToList()))
            .GetValueOrDefault(grade) ?? [];
}
