namespace Client;

internal sealed class RaceTour : Tour
{
    public override TourStop[] Stops => [new(TarvoWindowEnum.waiting_ui_window) { ClosesItself = true }];
}
