/*
 * Shows a column for each fill direction, with amounts of 0.3, 0.7 and 0.7 inverted, and three
 * bars below.
 */
namespace Gallery.Widgets;

/// <summary>Sprites of which only a part shows, as bars and clocks.</summary>
public sealed class Fills : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 960, 620, "Filled sprites");
        var directions = Enum.GetValues<FillDirection>();
        for (var i = 0; i < directions.Length; i++)
        {
            float x = -320 + i * 160;
            stage.Label(directions[i].ToString(), x, 190, 18);
            Fill(stage.Sprite("skill", x, 110), directions[i], 0.3f);
            Fill(stage.Sprite("skill", x, 0), directions[i], 0.7f);
            Fill(stage.Sprite("skill", x, -110), directions[i], 0.7f).FillInverted = true;
        }
        stage.Label("The other way round", -320, -175, 16);
        for (var i = 0; i < 3; i++)
        {
            stage.Sprite("slider_back", -240 + i * 240, -230, 200, 16);
            // Amounts 0.1, 0.5 and 0.9; depth 2 puts the fill over its back, which has depth 1.
            Fill(stage.Sprite("slider_fill", -240 + i * 240, -230, 200, 16, depth: 2), FillDirection.Horizontal, 0.1f + i * 0.4f);
        }

        // Sets the kind after the stage has made the sprite, because the stage picks a kind itself
        // for sprites with a given size. Returns the sprite so that a caller can go on setting it.
        static Sprite Fill(Sprite sprite, FillDirection direction, float amount)
        {
            (sprite.Kind, sprite.FillDirection, sprite.FillAmount) = (SpriteKind.Filled, direction, amount);
            return sprite;
        }
    }
}
