/*
 * Lists the console window as one stop and gives LogUIMgr.Clear as its preparation.
 */
namespace Client;

internal sealed class ConsoleTour : Tour
{
    public override TourStop[] Stops => [new(TarvoWindowEnum.console_ui_window) { Prepare = LogUIMgr.Clear }];
}
