namespace Client;

internal sealed class SettingsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.myid_ui_window) { States = [HandlePortraitInfoWindow.ByName] },
        new(TarvoWindowEnum.set_ui_window) { Open = _ => PortraitSys.Instance.ShowPortraitSettingWindow(true) },
        new(TarvoWindowEnum.libaoma_ui_window) { Open = _ => PortraitSys.Instance.ShowPortraitActiveCodeWindow(true) },
        new(TarvoWindowEnum.rename_ui_window)
        {
            States = [0, 1],
            // The name that it offers is drawn by lot.
            Expects = ["reads otherwise"],
            Open = page =>
            {
                PortraitSys.Instance.ShowPortraitRenameWindow(true);
                if (page == 1)
                {
                    PortraitSys.Instance.OnSendPageClicked();
                }
            },
        },
    ];
}
