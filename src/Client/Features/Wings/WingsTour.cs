namespace Client;

internal sealed class WingsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.card_tips_ui_shenyi_window) { States = [2] },
        new(TarvoWindowEnum.WingSoulSuccess_ui_window)
        {
            States = [0, 2],
            Open = leaps => BaseUI.OpenWindow(
                TarvoWindowEnum.WingSoulSuccess_ui_window, 0,
                new WingSoulStrength(1, 1, 0, new() { attr_num = 4, adv = 1, extar_adv = leaps, all_adv = 5 + leaps }, 4)),
        },
    ];
}
