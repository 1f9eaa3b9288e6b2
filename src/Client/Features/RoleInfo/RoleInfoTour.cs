/*
 * Lists the stops of a tour through the windows about heroes and renaming, each with an action
 * that opens its window with data. The view and comparison stops first ask the server for a hero
 * and open in the callback, so nothing opens without an answer. The other stops use values written
 * here.
 */
namespace Client;

internal sealed class RoleInfoTour : Tour
{
    /// <summary>
    /// State 0 of the view window becomes tab 1 through Math.Max, so the list leaves out 1 and
    /// still reaches all ten tabs. For renaming, state 0 gives card 101101 and state 1 gives
    /// 101102.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.watch_people_ui_window)
        {
            Commands = ["residents 2"],
            Open = _ => HandleWatchPeopleWindow.Open(new(default, new(CAccMgr.Instance.RID + 2, "Xiao Lan", 15, 203, 3, 0, 0) { m_isOnline = true })),
        },
        new(TarvoWindowEnum.view_information_ui_window)
        {
            States = [0, 2, 3, 4, 5, 6, 7, 8, 9, 10],
            Open = tab => OtherRoleInfo.Ask(CAccMgr.Instance.RID, hero =>
                (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.view_information_ui_window, true, 1,
                    parameters: hero) as RoleInformatiomWindow)?.ChooseTab(Math.Max(tab, 1))),
        },
        new(TarvoWindowEnum.zdl_comparison_ui_window)
        {
            Commands = ["residents 5"],
            Open = _ => OtherRoleInfo.Ask(ActorManager.Instance.GetActorByType(0)?.Max(player => player.m_SerialID) ?? CAccMgr.Instance.RID,
                hero => hero.Compare()),
        },
        new(TarvoWindowEnum.attribute_tips_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(
                TarvoWindowEnum.attribute_tips_ui_window, 0,
                new AttributeSet { attack = 840, hp = 5200, defense = 310, crit = 96, critRate = 25, addDamage = 40, strength = 30 }),
        },
        new(TarvoWindowEnum.renamecard_ui_window) { States = [0, 1], Open = state => BaseUI.OpenRenameWindow(101101 + state) },
    ];
}
