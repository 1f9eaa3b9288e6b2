/*
 * Lists the stops of a tour through the team windows, each with the commands that set its scene
 * and, where needed, its own way to open. Stops made by InTeam open their window from the callback
 * of CreateTeamByTeamID, so a team exists by then.
 */
namespace Client;

internal sealed class TeamTour : Tour
{
    /// <summary>
    /// Static fields are initialized in the order written, so s_company must stand before s_team,
    /// which copies it.
    /// </summary>
    private static readonly string[] s_company = ["residents 5"], s_team = [.. s_company, "team 2"];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.newteam_main_ui_window) { Commands = s_company, States = [0, 20002] },
        InTeam(TarvoWindowEnum.newteam_teaminfo_ui_window),
        InTeam(TarvoWindowEnum.newteam_invite_ui_window) with
        {
            Commands = ["residents 16", "friends 12", "team 2"],
            // Who was asked joins, and leaves the list.
            Expects = ["took away newteam_invite_ui_window/animation_ui_root/frame/friends_scroll_view_root/friends_scroll_view/friends_scroll_view/"],
        },
        new(TarvoWindowEnum.newteam_setting_ui_window) { States = [0, 20001] },
        InTeam(TarvoWindowEnum.newteam_affirm_ui_window) with { ClosesItself = true },
        new(TarvoWindowEnum.newteam_membertips_ui_window)
        {
            Commands = s_team,
            Open = _ => HandleTeamMemberTipsWindow.InitAndShowMemberTips(1, TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.primary_ui_window)?.Node,
                null, null),
        },
        new(TarvoWindowEnum.teaminvite_tips_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.teaminvite_tips_ui_window, 0,
                new TeamInvitePrompt("Zhou Cang", "The Rebel Host", () => { }, () => { }, 20)),
        },
    ];

    /// <summary>
    /// A team the player already has is used as it is. A stop that changes Commusing "with" keeps
    /// the Open given here.
    /// </summary>
    private static TourStop InTeam(TarvoWindowEnum window) => new(window)
    {
        Commands = s_team,
        Open = _ => TeamSys.Instance.CreateTeamByTeamID(new() { type = 1, index = 1 }, false, () => BaseUI.OpenWindow(window)),
    };
}
