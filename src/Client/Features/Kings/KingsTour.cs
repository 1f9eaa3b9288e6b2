/*
 * Lists the windows of the tournaments as stops of a tour and makes up the data that some of them
 * need. Ranks, Results and MatchResult build messages such as a server would send, which the stops
 * hand to the module, window or Lua system that shows them; BeginMatch does so before its window
 * opens. Names and IdOf go together: place 1 in both is the hero himself.
 */
namespace Client;

internal sealed class KingsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.bingqi_main_ui_window) { States = [1, 2] },
        new(TarvoWindowEnum.weaponking_waiting_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.weaponking_melee_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.weaponking_duel_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.weaponking_melee_rankinfo_ui_window) { Open = static _ => WeaponKingSys.Instance.MeleeMgrModule.HandleReceiveRankInfo(Ranks()) },
        new(TarvoWindowEnum.encounter_list_ui_window),
        new(TarvoWindowEnum.bingqi_result_ui_window)
        {
            Open = static _ => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.bingqi_result_ui_window, true, 0, parameters: Results()),
            ClosesItself = true,
        },
        new(TarvoWindowEnum.zhengba_ui_window),
        new(TarvoWindowEnum.combat_ui_window) { Prepare = BeginMatch, ClosesItself = true },
        new(TarvoWindowEnum.zhengba_jiesuan_ui_window) { Open = static _ =>
            LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.CallLuaFunc("ShowResult", MatchResult()), ClosesItself = true },
        new(TarvoWindowEnum.shenjiang_ui_window),
        new(TarvoWindowEnum.shenjiang_rank_ui_window),
        new(TarvoWindowEnum.shenjiang_zhandou_ui_window) { ClosesItself = true },
    ];

    /// <summary>
    /// The hero must stay at index 1, since IdOf and my_rank_info count on it.
    /// </summary>
    private static string[] Names => ["Ma Yunlu", CAccMgr.Instance.Name, "Guan Suo", "Chen Dao", "Wang Yi", "Zhou Cang", "Bao San", "Liao Hua"];

    /// <summary>
    /// Place 1 gets the hero's own id. The others are moved by 1000 and their place, so place 3
    /// gets RID + 1003 and none of them meets his.
    /// </summary>
    private static int IdOf(int place) => (int)CAccMgr.Instance.RID + (place == 1 ? 0 : place + 1000);

    private static SCWeaponOfKingMixRank Ranks()
    {
        SCWeaponOfKingMixRank ranks = new();
        ranks.list.AddRange(Names.Select((name, i) => new WeaponOfKingRankItem
        {
            rank = i + 1,
            name = name,
            rid = IdOf(i),
            score = 120 - (i * 10),
            kill_num = 12 - i,
            guild_name = i % 2 == 0 ? "Swords" : ""
        }));
        // The very object from the list, not a copy, so the hero's line and his row agree.
        ranks.my_rank_info = ranks.list[1];
        return ranks;
    }

    private static SCWeaponOfKingEndPush Results()
    {
        const int FirstTitle = 436701;
        // Sets the shared WeaponKingSys to the kings of weapons before the window opens, and it
        // stays so afterwards.
        WeaponKingSys.Instance.SetWeaponKingActivityType(WeaponKingActivity.ConfigType.WeaponKing);
        SCWeaponOfKingEndPush results = new() { series_id = 1, king_type = 1 };
        // The places 0 to 7 get the ranks 0, 1, 2, 2, 3, 3, 3, 3: one winner, one second, two who
        // share the third and four the fourth. Type is the rank plus 1, and the titles run from
        // 436701 to 436704.
        results.list.AddRange(Names.Select((name, i) => (name, i, Rank: i < 2 ? i : i < 4 ? 2 : 3)).Select(line => new WeaponOfKingEndPushItem
        {
            type = line.Rank + 1,
            rid = IdOf(line.i),
            name = line.name,
            level = 60,
            guild_name = line.i % 2 == 0 ? "Swords" : "",
            avatar = 101 + (line.i % 3) + (line.i % 2 * 100),
            title_id = FirstTitle + line.Rank,
        }));
        return results;
    }

    /// <summary>Before its first blow, while the clock stands still.</summary>
    private static void BeginMatch()
    {
        // One reading of the clock serves the three times, so the countdown lasts exactly 60 and
        // the fight ends 130 after it.
        var now = TimerSys.Instance.GetCurrentDateTime();
        SCAcrossPvpBattleInfoRsp info = new()
        {
            count_down_begin = now,
            count_down_end = now + 60,
            battle_end_time = now + 190,
            left_goal = 4,
            right_goal = 2,
            match_team = new()
        };
        info.match_team.left_team.Add(new() { name = CAccMgr.Instance.Name, rid = (int)CAccMgr.Instance.RID });
        LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.CallLuaFunc("SetBattleInitInfo", info);
    }

    private static SCAcrossPvpResultRsp MatchResult()
    {
        SCAcrossPvpResultRsp result = new() { left_goal = 9, right_goal = 5, is_left = 1 };
        result.left_role_info.AddRange(Names.Take(3).Select(Describe));
        result.right_role_info.AddRange(Names.Skip(3).Take(3).Select(Describe));
        return result;

        // On each side the kills fall 5, 4, 3 while the deaths rise 0, 1, 2.
        static SCAcrossPvpResultRole Describe(string name, int i) =>
            new() { name = name, avatar = 101 + i, level = 60, kill = 5 - i, death = i, rid = IdOf(i) };
    }
}
