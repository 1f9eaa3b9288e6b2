/*
 * Lists the costume windows for a tour, with the states to show and, where a window needs an
 * argument, a way to open it.
 */
namespace Client;

internal sealed class FashionTour : Tour
{
    /// <summary>
    /// Costume equals FashionSys.FirstCostume, the lowest id that InitFashionDic takes in.
    /// </summary>
    private const int Costume = 8000, Voucher = 428001;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.appearance_ui_window) { States = [0, 1, 2, 3, 4, 5] },
        new(TarvoWindowEnum.shizhuang_show_ui_window) { Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.shizhuang_show_ui_window, 0, Costume) },
        new(TarvoWindowEnum.shizhuang_tip_ui_window)
        {
            States = [0, 2],
            Open = state => BaseUI.OpenWindow(TarvoWindowEnum.shizhuang_tip_ui_window, state,
                new WeaponBagItem { m_item = PackSys.Instance.GetResItem(Voucher) }),
        },
    ];
}
