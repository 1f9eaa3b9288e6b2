namespace Client;

internal sealed class RealmsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.LimitBreakSucWindow) { When = () => LimitBreakSys.Instance.GetLBData()?.stage > 0 },
        new(TarvoWindowEnum.LimitBreakUnlockFuncWindow) { States = [1, 2, 3],
            Open = stage => BaseUI.OpenWindow(TarvoWindowEnum.LimitBreakUnlockFuncWindow, 0, stage) },
        new(TarvoWindowEnum.dialog_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(
                TarvoWindowEnum.dialog_ui_window, 0,
                new DialogData("Your Shadow", "I know what you will do.", 891000, FashionSys.Instance.getCurAvatarID(), "Later", 5000, null)),
        },
    ];
}
