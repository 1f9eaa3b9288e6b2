/*
 * Shows in four captioned rows what a Sprite can do with the same few pictures: keep its borders,
 * stretch, mirror, turn, fade, tint and go grey.
 */
namespace Gallery.Widgets;

/// <summary>Pictures of an atlas: plain, with fixed borders, mirrored, turned, tinted, grey.</summary>
public sealed class Sprites : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 960, 620, "Sprites");
        Row("Borders keep their size", 170);
        stage.Sprite("frame_gold", -150, 170, 96, 96);
        stage.Sprite("frame_gold", -10, 170, 160, 120);
        stage.Sprite("frame_gold", 200, 170, 220, 80);
        // Leaves out the middle, so only the frame is drawn.
        stage.Sprite("frame_gold", 380, 170, 90, 120).FillCenter = false;
        Row("Stretched as a whole", 50);
        // The stage gives a sized sprite with borders the sliced kind; this undoes it, so the
        // borders stretch too.
        stage.Sprite("frame_gold", -10, 50, 160, 70).Kind = SpriteKind.Simple;
        stage.Sprite("star", 130, 50, 24, 24);
        stage.Sprite("star", 180, 50, 48, 48);
        stage.Sprite("star", 260, 50, 80, 80);
        Row("Mirrored, turned, faded", -50);
        // Without a width, the stage leaves the picture in its own size.
        stage.Sprite("back", -150, -50);
        stage.Sprite("back", -60, -50).Flip = Flip.Horizontally;
        stage.Sprite("back", 30, -50).Flip = Flip.Vertically;
        stage.Sprite("back", 120, -50).Node.LocalAngles = new(0, 0, 30);
        stage.Sprite("back", 210, -50).Alpha = 0.4f;
        Row("Tinted and grey", -150);
        stage.Sprite("button_paper", -110, -150, 140, 56).Color = new(0.6f, 0.9f, 0.7f);
        stage.Sprite("button_red", 50, -150, 140, 56);
        // The same piece and size as the one before it, so the two can be compared.
        var grey = stage.Sprite("button_red", 210, -150, 140, 56);
        (grey.IsGrayNow, grey.Color) = (true, Color.Black);

        // The fixed width makes a long caption wrap and grow in height, not run into the samples.
        void Row(string text, float y) => stage.Label(text, -320, y, 20, width: 220);
    }
}
