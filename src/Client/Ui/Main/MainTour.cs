namespace Client;

internal sealed class MainTour : Tour
{
    /// <summary>Whoever has put that card away does not see it again on this machine.</summary>
    private const string FirstSteps = "after the veteran: [First steps";

    /// <summary>The main screen asks for the buttons of features that are not built yet.</summary>
    [Pending]
    private static readonly string[] s_toCome = ["No node"];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.primary_ui_window) { ClosesItself = true, Expects = [.. s_toCome, FirstSteps] },
        new(TarvoWindowEnum.play_ui_window) { ClosesItself = true, Expects = [.. s_toCome, FirstSteps] },
    ];
}
