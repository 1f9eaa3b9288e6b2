namespace Client;

public sealed class RaceTour : Tour
{
    public override IEnumerable<TourStop> Stops => [new(TarvoWindowEnum.waiting_ui_window) { ClosesItself = true }];
}
