/*
 * Shows four battle windows over an invented battle. Before each stop MakeBattle builds a start
 * push with two camps, feeds it and a round of scores through BattleInfoMgr as if the server had
 * sent them, and hands the ranking to ShowResult.
 */
namespace Client;

internal sealed class BattlefieldsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.match_succeeded_ui_window) { Prepare = MakeBattle },
        new(TarvoWindowEnum.jingzhou_play_ui_window) { Prepare = MakeBattle, ClosesItself = true, Expects = ["reads otherwise"] },
        new(TarvoWindowEnum.jingzhou_rank_ui_window) { Prepare = MakeBattle },
        new(TarvoWindowEnum.jingzhou_result_ui_window) { Prepare = MakeBattle },
    ];

    /// <summary>A battle near its end, in which the hero does well.</summary>
    private static void MakeBattle()
    {
        const int Side = 20, Left = 83;
        string[] names = ["Ma Yunlu", "Guan Suo", "Chen Dao", "Wang Yi", "Zhou Cang", "Bao San", "Liao Hua", "Xu Rong", "Hou Cheng", "Ji Ling"];
        var (battles, own) = (JingZhouBattleSys.Instance, CAccMgr.Instance.RID);
        battles.SetJingZhouBattle(JingZhouBattleType.NormalJingZhou);
        SCJingZhouStartPush start = new() { camp = 2, finish_time = TimerSys.Instance.GetCurrentDateTimeLong() + Left, addr = new() { ip = "" } };
        for (var camp = 1; camp <= 2; camp++)
        {
            JingZhouTeam team = new() { camp = camp };
            // Camp 1 gets the ids 100 to 119 and camp 2 gets 201 to 219, with the hero in place of
            // 200. Ten names serve twenty fighters, so number 10 is "Ma Yunlu II".
            team.memebers.AddRange(Enumerable.Range(0, Side).Select(i => new JingZhouTeamMember
            {
                rid = camp == 2 && i == 0 ? own : (camp * 100) + i,
                name = camp == 2 && i == 0 ? CAccMgr.Instance.Name : $"{names[i % names.Length]}{(i < names.Length ? "" : " II")}",
                zname = "",
                level = 30,
                avatar = 101,
            }));
            start.teams.Add(team);
        }
        var record = battles.GetBattleInfoMgr()!;
        record.InitBattleInfo(start);
        // InitBattleInfo has just set the monster notices, which would otherwise come up during
        // the tour.
        record.CleanMonsterCreatedNotifyTimer();
        // The index runs through both camps and only spreads the values: 3 gives 240 points, 2
        // kills and a streak of 4. Others reach 960, so the hero's 920 is high but not the
        // highest.
        record.UpdatePlayerInfos(start.teams.SelectMany(team => team.memebers).Select((member, i) => new JingZhouPointUpdateEntry
        {
            rid = member.rid,
            point = member.rid == own ? 920 : 60 * (i * 7 % 17),
            total_kill = member.rid == own ? 8 : i * 7 % 17 / 2,
            max_win = 1 + (i % 4),
        }).ToList());
        battles.m_curJZMgr!.ShowResult(new() { isWin = true, rankInfo = record.GetRankInfo(), hornor = 146 });
    }
}
