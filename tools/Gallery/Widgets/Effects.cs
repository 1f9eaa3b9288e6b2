/*
 * Lays out samples of what a Label can do: outlines and shadows at growing distances, a gradient,
 * each font style, wider spacing, a font made of sprites, and labels on scaled nodes. The sprite
 * font is built here, by mapping pieces of text to sprite names, and two labels share it.
 */
namespace Gallery.Widgets;

/// <summary>Letters with outlines, shadows and shades, and letters that are pictures.</summary>
public sealed class Effects : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 960, 620, "Letters");
        Color light = new(1, 0.96f, 0.85f), dark = new(0.36f, 0.09f, 0.07f);
        for (var i = 0; i < 3; i++)
        {
            var outline = stage.Label("Outline 描边", -300 + i * 300, 180, 40);
            outline.Color = light;
            outline.Effect = TextEffect.Outline;
            outline.EffectColor = dark;
            // Distances 1, 2 and 3 from left to right, the same for the shadows below.
            outline.EffectDistance = new(i + 1, i + 1);
            var shadow = stage.Label("Shadow 阴影", -300 + i * 300, 100, 40);
            shadow.Color = dark;
            shadow.Effect = TextEffect.Shadow;
            shadow.EffectColor = new(0, 0, 0, 0.35f);
            shadow.EffectDistance = new(i + 1, i + 1);
        }
        var shade = stage.Label("Victory 大获全胜", 0, 10, 56);
        shade.Color = Color.White;
        shade.Gradient = true;
        shade.GradientTop = new(1, 0.95f, 0.6f);
        shade.GradientBottom = new(0.85f, 0.45f, 0.1f);
        (shade.Effect, shade.EffectColor, shade.EffectDistance) = (TextEffect.Outline, new(0.25f, 0.1f, 0.05f), new(2, 2));
        var styles = Enum.GetValues<FontStyle>();
        for (var i = 0; i < styles.Length; i++)
        {
            stage.Label(styles[i] + " 字体", -330 + i * 220, -80, 26).FontStyle = styles[i];
        }
        stage.Label("Spaced", -330, -140, 26).SpacingX = 8;
        BitmapFont digits = new("digits", 40);
        for (var i = 0; i < 10; i++)
        {
            digits.Add(i.ToString(), $"num_gold_{i}");
        }
        // An entry may be longer than one letter. There is none for "-" alone, so "sss-s-s" is
        // meant to be read as three full stars and two empty ones.
        digits.Add("s", "star");
        digits.Add("-s", "star_empty");
        stage.Label("1234567890", 20, -140, 40).BitmapFont = digits;
        stage.Label("sss-s-s", 300, -140, 28).BitmapFont = digits;
        // 44 at half size and 11 at double size both come to 22, so the two lines can be compared
        // for sharpness.
        stage.Label("On a node of half the size", -200, -210, 44).Node.LocalScale = new(0.5f);
        stage.Label("On a node of double size", 200, -210, 11).Node.LocalScale = new(2);
    }
}
