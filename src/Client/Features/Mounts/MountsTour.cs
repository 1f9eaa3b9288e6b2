/*
 * Lists the mount windows a tour stops at: the try-out window in both its states, and two card
 * windows for mount 108, one opened through WrapSys so that its data is laid out first.
 */
namespace Client;

internal sealed class MountsTour : Tour
{
    private const int Tiger = 108;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.tryout_ui_window) { States = [HandleTryoutWindow.Offer, HandleTryoutWindow.Expired] },
        new(TarvoWindowEnum.card_tips_ui_zuoqi_window) { States = [Tiger] },
        new(TarvoWindowEnum.teshudiaoluo_ui_window) { Open = _ => WrapSys.WildBossSys_OpenCardGetWindow(Tiger) },
    ];
}
