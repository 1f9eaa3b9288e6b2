/*
 * Lists the windows of the city battle as stops of a tour and fills them with made-up data. Fight
 * puts a battle with three owners into GuildCityBattleSys, End adds a finished result on top of
 * it, and Ask sets the texts of the question and opens that window itself.
 */
namespace Client;

internal sealed class CitiesTour : Tour
{
    /// <summary>
    /// Shared by Fight and End, so that the battle and its result concern the same city.
    /// </summary>
    private const int Town = 112;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.guild_citybattle_ui_window),
        new(TarvoWindowEnum.citybattle_error_ui_window) { Open = static _ => Ask() },
        new(TarvoWindowEnum.citybattle_history_ui_window),
        new(TarvoWindowEnum.citybattle_play_ui_window) { Prepare = Fight, ClosesItself = true },
        new(TarvoWindowEnum.citybattle_jiesuan_ui_window) { Prepare = End },
        new(TarvoWindowEnum.citybattle_award_ui_window) { Prepare = End },
    ];

    private static void Ask()
    {
        (HandleCityBattleErrorWindow.m_contentStr, HandleCityBattleErrorWindow.m_consumeStr) = ("Shall your guild declare war on Lotus Lake?",
            "1000 from the guild's chest");
        // The window's texts are static fields, so they have to be set before it opens.
        BaseUI.OpenWindow(TarvoWindowEnum.citybattle_error_ui_window);
    }

    private static void Fight()
    {
        var battle = GuildCityBattleSys.Instance;
        battle.HandleEnterBattle(Town, new() { camp = 1, point = 120 });
        battle.HandleExitBattle();
        (int Guild, string Name)[] owners = [(GuildSys.Instance.GetSelfGuildID(), GuildSys.Instance.GetGuildName()), (0, ""), (-1, "Tiger Riders")];
        // Gives ids 91001 to 91003: one held by the player's guild, one with owner 0 and no name,
        // and one held by a rival with id -1.
        battle.GetBattleInfoMgr()!
            .UpdateBattleInfos([.. owners.Select((owner,
                i) => new AImonster { id = 91001 + i, owner = new() { gid = owner.Guild, guild_name = owner.Name } })]);
    }

    private static void End()
    {
        Fight();
        string[] names = [CAccMgr.Instance.Name, "Ma Yunlu", "Guan Suo", "Chen Dao", "Wang Yi", "Zhou Cang", "Bao San", "Liao Hua", "Feng Xi", "Ren Hong"];
        string[] guilds = [GuildSys.Instance.GetGuildName(), "Tiger Riders"];
        SCCityBattleClearingInfo result = new()
        {
            owner = GuildSys.Instance.GetSelfGuildID(),
            owner_name = guilds[0],
            city_id = Town,
            old_city_owner = -1,
            guild_ranks = new()
        };
        // Ten rows in falling order: points go from 320 down to 320 - 9 * 24 = 104 and kills from
        // 14 to 5, while the two guilds alternate.
        result.ranking.AddRange(names.Select((name,
            i) => new RankingInfo { ranking = i + 1, role_name = name, guild_name = guilds[i % 2], point = 320 - (i * 24), killnum = 14 - i }));
        // The first name is the player's own, so the first row also serves as his personal rank.
        result.rid_ranking = result.ranking[0];
        // The player's guild leads with 1240 points and 51 kills, the rival follows with 930 and
        // 42.
        result.guild_ranks.info.AddRange(guilds.Select((name,
            i) => new GuildInfo { guild_name = name, guild_score = 1240 - (i * 310), guild_kill = 51 - (i * 9), rank = i + 1 }));
        result.totem_owner.Add(new Totem_owner_info { totem_type = 1, guild_name = guilds[0] });
        result.rid_rewards.Add(new CSItem { id = 414331, num = 4 });
        result.guild_rewards.Add(new CSItem { id = 100101, num = 6000 });
        GuildCityBattleSys.Instance.SetCityBattleResult(result);
    }
}
