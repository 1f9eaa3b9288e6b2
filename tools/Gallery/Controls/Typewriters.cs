/*
 * Lets a speech appear letter by letter, with one button to start it again and one to show it
 * whole.
 */
namespace Gallery.Controls;

public sealed class Typewriters : Case
{
    /// <summary>
    /// At 25 characters a second about 62 of the 81 visible ones are out, so the picture catches
    /// the text half told.
    /// </summary>
    public override float Seconds => 2.5f;

    public override void Show(Stage stage)
    {
        stage.Sprite("frame_dark", 0, -60, 800, 200);
        var speech = stage.Label(
            "The empire, long divided, must unite; [ffd070]long united[-], must divide. 话说天下大势,分久必合,合久必分。", -360, 10, 24, width: 720);
        (speech.Pivot, speech.Color) = (Pivot.TopLeft, new(0.95f, 0.9f, 0.8f));
        var typewriter = speech.Node.Add<Typewriter>();
        typewriter.CharactersPerSecond = 25;
        typewriter.Finished = () => stage.Say("that was all");
        stage.Button("again", -100, -220, 160);
        stage.Button("at once", 100, -220, 160, sprite: "button_paper");
        stage.OnClick(name =>
        {
            // Both buttons end the running text first; "again" then starts over from there.
            typewriter.FinishNow();
            if (name == "again")
            {
                typewriter.Restart();
            }
        });
    }
}
