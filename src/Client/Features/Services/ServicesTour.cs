/*
 * Lists the console, with LogUIMgr.Clear as preparation, and the registration window in states 0
 * and 1, its two panels.
 */
namespace Client;

internal sealed class ServicesTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.console_ui_window) { Prepare = LogUIMgr.Clear },
        new(TarvoWindowEnum.register_ui_window) { States = [0, 1] },
    ];
}
