/*
 * Paints the title picture and returns it as PNG bytes. Draw lays down a background of ink and
 * sun, then goes over the letter strokes twice, first for shadow and dark edge and then for the
 * bright face, and sets the red seal last. The strokes come from a table of brush places, moved to
 * each letter's position and turned into paths by Brush.Stroke.
 */
using SkiaSharp;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The game's name as it stands over the first screen: written with a broad brush before a rising sun, and sealed.</summary>
internal static class GameName
{
    /// <summary>
    /// The step from letter to letter is this width times 1.08, that is 120.96 units, so the five
    /// letters start at 64, 184.96 and so on up to 547.84. Both passes in Draw must use the same
    /// step.
    /// </summary>
    private const float LetterWidth = 112;

    /// <summary>Each letter as strokes of the brush: places, 100 units high, and the width of the brush there.</summary>
    private static readonly Vector3[][][] s_letters =
    [
        [
            [new(0, 17, 9), new(22, 10, 17), new(60, 9, 14), new(100, 3, 5)],
            [new(49, 10, 10), new(50, 40, 17), new(49, 78, 16), new(44, 106, 5)],
        ],
        [
            [new(56, -3, 6), new(42, 34, 13), new(24, 72, 16), new(2, 104, 6)],
            [new(54, -3, 10), new(68, 36, 17), new(82, 74, 18), new(106, 103, 6)],
            [new(22, 69, 5), new(52, 63, 11), new(82, 64, 5)],
        ],
        [
            [new(16, 1, 9), new(18, 40, 17), new(17, 78, 15), new(11, 106, 5)],
            [new(2, 10, 5), new(38, 0, 12), new(74, 9, 16), new(76, 36, 15), new(48, 53, 10), new(20, 56, 5)],
            [new(42, 53, 8), new(62, 78, 17), new(82, 95, 15), new(108, 104, 4)],
        ],
        [
            [new(-2, 2, 6), new(17, 30, 17), new(36, 72, 16), new(51, 106, 6)],
            [new(106, -4, 4), new(84, 26, 12), new(64, 70, 13), new(51, 106, 7)],
        ],
        [
            [new(62, 2, 6), new(28, 8, 13), new(8, 38, 18), new(12, 76, 17), new(42, 101, 13), new(78, 92, 13), new(98, 58, 17), new(90, 22, 16), new(58, 3, 9),
                new(40, 4, 4)],
        ],
    ];

    public static byte[] Draw()
    {
        // Positions below are in 720 by 220 units; the canvas scale turns them into a bitmap of
        // 1440 by 440 pixels.
        const int Width = 720, Height = 220, Sharpness = 2;
        using var bitmap = new SKBitmap(Width * Sharpness, Height * Sharpness, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(Sharpness);
        var brush = new Brush(canvas);
        brush.Fill("M10 150 C60 118 150 128 250 122 C380 114 520 130 640 112 C690 106 712 116 708 128 C690 142 640 140 600 150 C650 152 660 160 620 166 C520 178 300 160 180 172 C110 178 60 176 30 166 C50 162 40 158 10 150 Z", Ink, 0.3f);
        brush.Glow(Brush.Circle(560, 92, 92), 560, 76, 100, 0xe8563c, Lacquer);
        // The shadows and edges of all letters are finished before any face is painted. In a
        // single pass, the edge of a later stroke would darken the face of one it crosses or
        // touches.
        for (var i = 0; i < s_letters.Length; i++)
        {
            foreach (var stroke in s_letters[i])
            {
                using var path = Brush.Stroke(stroke, new(64 + (i * LetterWidth * 1.08f), 48));
                brush.Shadow(path, 5, 0.45f, 5);
                brush.Line(path, 0x3a120d, 7);
            }
        }
        for (var i = 0; i < s_letters.Length; i++)
        {
            foreach (var stroke in s_letters[i])
            {
                using var path = Brush.Stroke(stroke, new(64 + (i * LetterWidth * 1.08f), 48));
                // The two heights enclose the places of the strokes, which run from 48 - 4 = 44 to
                // 48 + 106 = 154, so all strokes share one span from light to dark.
                brush.Shade(path, new(0, 40), new(0, 156), 0xfff4d2, 0xe9ae48);
            }
        }
        Seal(brush, 664, 138);
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 90);
        // The bytes are copied into an array of their own before the encoded data and the bitmap
        // are disposed.
        return png.ToArray();
    }

    /// <summary>Two signs in red: "three kingdoms".</summary>
    private static void Seal(Brush brush, float x, float y)
    {
        brush.Fill(Brush.Box(x, y, 34, 62, 5), LacquerDark);
        // Set in by 1.5 on each side, which leaves the darker box showing as a rim.
        brush.Fill(Brush.Box(x + 1.5f, y + 1.5f, 31, 59, 4), Lacquer);
        // Moves a path by (x, y): words starting with a letter pass through and pairs are shifted,
        // so "9,10" becomes "673,148" for a seal at (664, 138). Letters and pairs must therefore
        // be parted by single spaces and use absolute commands; in "M9,10" the pair would stay
        // unmoved.
        string At(string path) => string.Join(' ', path.Split(' ').Select(word =>
            char.IsLetter(word[0]) ? word : FormattableString.Invariant($"{float.Parse(word.Split(',')[0]) + x},{float.Parse(word.Split(',')[1]) + y}")));
        brush.Line(At("M 9,10 L 25,10 M 10,17.5 L 24,17.5 M 7,26 L 27,26"), PaperLight, 2.6f);
        brush.Line(At("M 7,34 L 27,34 L 27,54 L 7,54 Z M 11.5,39 L 22.5,39 M 11.5,44 L 22.5,44 M 11,49.5 L 23,49.5 M 17,39 L 17,49.5"), PaperLight, 2);
    }
}
