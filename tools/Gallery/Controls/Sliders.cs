/*
 * Shows three progress bars and two sliders, one smooth and one with steps. Bar builds them all
 * from a rail and a fill; Show then gives the sliders their knobs, and Play drags the first and
 * clicks on the second.
 */
namespace Gallery.Controls;

public sealed class Sliders : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 700, 460, "Bars and sliders");
        string[] colours = ["bar_red", "bar_blue", "bar_gold"];
        for (var i = 0; i < 3; i++)
        {
            // Values of 0.85, 0.55 and 0.25 from top to bottom.
            Bar<ProgressBar>(stage, 110 - i * 40, "bar_back", colours[i], 4).Value = 0.85f - i * 0.3f;
        }
        var volume = Bar<Slider>(stage, -50, "slider_back", "slider_fill", 0);
        volume.Changed = value => stage.Say($"volume {value:0.00}");
        var steps = Bar<Slider>(stage, -120, "slider_back", "slider_fill", 0);
        steps.Steps = 5;
        // Five steps make four gaps, so value * 4 turns 0 to 1 into quality 0 to 4.
        steps.Changed = value => stage.Say($"quality {value * 4:0}");
        foreach (var slider in (Slider[])[volume, steps])
        {
            // The knob hangs on the slider's own node, so its place counts from the middle of the
            // rail.
            var knob = stage.Sprite("slider_knob", 0, 0, parent: slider.Node, depth: 4);
            stage.Touchable(knob.Node, 40, 40);
            slider.Thumb = knob.Node;
            slider.Value = 0.5f;
        }
    }

    public override void Play(Hand hand)
    {
        hand.Press(0, -50);
        hand.Move(90, -50);
        hand.Release();
        // On the 400 wide rail, -70 lies at 0.325, between the steps 0.25 and 0.5.
        hand.Click(-70, -120);
    }

    /// <summary>
    /// An edge above 0 gives a rail 24 high with the fill set in: edge 4 makes the fill 392 x 16.
    /// Edge 0 gives a thin rail that the fill covers wholly, so the touch area is 44 high to be
    /// easy to hit.
    /// </summary>
    private static T Bar<T>(Stage stage, float y, string back, string fill, int edge) where T : ProgressBar, new()
    {
        var rail = stage.Sprite(back, 0, y, 400, edge > 0 ? 24 : 12);
        var bar = stage.Sprite(fill, 0, 0, 400 - edge * 2, rail.Height - edge * 2, rail.Node, 2);
        stage.Touchable(rail.Node, 420, 44);
        var control = rail.Node.Add<T>();
        control.Foreground = bar;
        return control;
    }
}
