/*
 * Gives the tour two windows as stops, both marked as closing by themselves.
 */
namespace Client;

internal sealed class MainTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.primary_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.play_ui_window) { ClosesItself = true },
    ];
}
