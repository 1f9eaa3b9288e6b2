namespace Client;

internal sealed class MainTour : Tour
{
    /// <summary>The main screen asks for the buttons of features that are not built yet.</summary>
    [Pending]
    private static readonly string[] s_toCome = ["No node"];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.primary_ui_window) { ClosesItself = true, Expects = s_toCome },
        new(TarvoWindowEnum.play_ui_window) { ClosesItself = true, Expects = s_toCome },
    ];
}
