/*
 * Lists the gem windows for a tour, each with the states or the sample gem it is to be opened
 * with. Windows that take a parameter have their own Open, which builds the gem through the helper
 * at the end.
 */
namespace Client;

internal sealed class RunesTour : Tour
{
    private const int RoughRuby = 710012, PolishedRuby = 710032;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.rune_main_ui_window) { States = [0, (int)EquipPos.Shoe] },
        new(TarvoWindowEnum.gem_tips_ui_window)
        {
            States = [GemTipsUIWindow.WithButtons, GemTipsUIWindow.ViewOnly],
            Open = state => BaseUI.OpenWindow(TarvoWindowEnum.gem_tips_ui_window, state,
                GemTipsUIWindow.EntryOf(Gem(state == 0 ? RoughRuby : PolishedRuby, EquipPos.None))),
        },
        new(TarvoWindowEnum.up_tips_ui_window) { Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.up_tips_ui_window, 0, Gem(PolishedRuby, EquipPos.MainWeapon)) },
        new(TarvoWindowEnum.Upgrade_tip_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.Upgrade_tip_ui_window, 0,
                (List<CFuWenSys.CFuWenData>)[Gem(RoughRuby, EquipPos.Hat), Gem(RoughRuby + 10, EquipPos.Hat)]),
        },
    ];

    /// <summary>
    /// EquipPos.None makes a gem that is not worn; any other slot makes one that counts as worn
    /// there.
    /// </summary>
    private static CFuWenSys.CFuWenData Gem(int id, EquipPos pos) => new(id, 0, 0, 0, pos);
}
