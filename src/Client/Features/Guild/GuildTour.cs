/*
 * Describes a tour of the guild windows as an array of stops, each pairing a window with a
 * condition and, where needed, its own way to open it. The first three stops hold only for a
 * player without a guild and the rest only for a member, so no one state meets every condition.
 * Conditions and openers are delegates, so membership and guild data are read when they run, not
 * when the array is built. ForMembers supplies what the stops made with it share, and a with
 * expression then replaces single properties.
 */
namespace Client;

internal sealed class GuildTour : Tour
{
    private static readonly string[] s_company = ["guildmates"];

    /// <summary>
    /// Each read builds a new array with new stops, so a change made to one result does not show in
    /// the next.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.guild_main_ui_window)
        {
            When = static () => !IsMember(),
            Commands = ["guilds 3"],
            Open = static _ => Guilds.PullGuildList(0, answer =>
            {
                // The answer is handed to GuildSys before the window opens, and the window opens
                // only from this callback, so it does not come up ahead of the list.
                Guilds.OnPulledGuildList(answer);
                Guilds.OpenMainGuildWindow(true);
            }, 10, 0),
        },
        new(TarvoWindowEnum.guild_create_ui_window) { When = static () => !IsMember() },
        new(TarvoWindowEnum.xiangying_ui_window)
        {
            When = static () => !IsMember(),
            Open = static _ =>
                (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.xiangying_ui_window, true,
                    1) as HandleGuildResponseWindow)?.InitAloneCreateView("Oathkeepers"),
        },
        ForMembers(TarvoWindowEnum.guild_menu_ui_window) with { States = [0, 1, 2, 3] },
        ForMembers(TarvoWindowEnum.guild_lookup_ui_window, static _ => Guilds.ViewGuild(Guilds.GetSelfGuildID())),
        ForMembers(TarvoWindowEnum.guild_join_ui_window, static _ => Guilds.PublishRecruit()),
        ForMembers(TarvoWindowEnum.guild_recruit_ui_window, static _ => Guilds.SetRecruit()),
        ForMembers(TarvoWindowEnum.guild_announce_ui_window, static _ => Guilds.OnChangeAnnounce()),
        ForMembers(TarvoWindowEnum.guild_tips_ui_window, static _ => Guilds.OpMember(Mate, GuildOperatorType.SetElder)),
        ForMembers(TarvoWindowEnum.guild_tips2_ui_window,
            static _ => Guilds.ShowGuildTips2Window(Guilds.GetGuildName(), Guilds.getGuildInfo()!.notice, 5000, null, true)),
        ForMembers(TarvoWindowEnum.guild_member_manage_ui_window, static _ => Guilds.ShowGuildMemberOpWindow(null, Mate, true)),
        ForMembers(TarvoWindowEnum.guild_rank_ui_window) with { States = [0, 1], Commands = ["guilds 3"] },
        ForMembers(TarvoWindowEnum.guild_donate_ui_window) with { States = [1] },
        ForMembers(TarvoWindowEnum.guild_treasuretower_ui_window, static _ => Guilds.ShowGuildTreasureTowerWindow(true)),
        ForMembers(TarvoWindowEnum.guildBuild_ui_window),
        ForMembers(TarvoWindowEnum.guildBuild_train_ui_window) with { States = [31] },
        ForMembers(TarvoWindowEnum.guildBuild_shop_ui_window) with { States = [41, 42] },
        ForMembers(TarvoWindowEnum.guild_war_ui_window, static _ => Guilds.PullGuildWildListData(1)) with { Commands = ["guilds 3"] },
        ForMembers(TarvoWindowEnum.guild_information_ui_window, static _ => Guilds.PullGuildWildListData(3)) with { Commands = ["guilds 3", "guildwar"] },
        ForMembers(TarvoWindowEnum.guild_task_ui_window) with { States = [1] },
        ForMembers(TarvoWindowEnum.guildTaskHelp_ui_window, static _ =>
            BaseUI.OpenWindow(TarvoWindowEnum.guildTaskHelp_ui_window,
                (int)(Guilds.GetMyGuildMemberList().Find(member => member.is_hold_help == 1)?.rid ?? Mate))),
        ForMembers(TarvoWindowEnum.guild_xiwu_confirm_ui_window, static state =>
            BaseUI.OpenWindow(TarvoWindowEnum.guild_xiwu_confirm_ui_window, state, Guilds.DescribeDrill(Mate, CAccMgr.Instance.RID, 30))) with { States = [0,
                1] },
        new(HandleGuildLogWindow.WindowName) { When = IsMember, Commands = s_company,
            Open = static _ => Guilds.PullGuildLog(static _ => HandleGuildLogWindow.Show()) },
        ForMembers(TarvoWindowEnum.guildxiwu_progress_ui_window) with { ClosesItself = true },
    ];

    private static GuildSys Guilds => GuildSys.Instance;

    /// <summary>
    /// Takes the last entry of the member list, whoever that is, so in a guild of one it can be the
    /// player himself. An empty list makes the index throw, so the members must be known before an
    /// opener reads this.
    /// </summary>
    private static long Mate => Guilds.GetMyGuildMemberList()[^1].rid;

    private static bool IsMember() => Guilds.CheckHasJoinGuild();

    /// <summary>
    /// A with expression that sets Commands on the result replaces s_company instead of adding to
    /// it: the rank stop ends up with "guilds 3" alone.
    /// </summary>
    private static TourStop ForMembers(TarvoWindowEnum window, Action<int>? open = null) => new(window) { When = IsMember, Commands = s_company, Open = open };
}
