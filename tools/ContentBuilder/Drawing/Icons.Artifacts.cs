/*
 * Holds the icons of the artifacts as a table of names and drawing callbacks, one part of the
 * Icons class. A callback receives the brush and paints its layers from back to front, on a square
 * of about 64 units. The four balls differ only in colour and share Spark.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    /// <summary>
    /// Within a callback the order of calls is the order of layers: in "incense" the rim comes
    /// after the bowl and covers its upper edge.
    /// </summary>
    private static readonly (string Name, Action<Brush> Draw)[] Artifacts =
    [
        ("incense", b =>
        {
            b.Line("M24 26 Q18 18 25 12 Q31 6 26 1 M38 26 Q32 18 39 12 Q45 6 40 1", PaperLight, 2.6f);
            b.Piece("M10 30 L54 30 L50 46 C46 54 18 54 14 46 Z", GoldDark);
            b.Piece("M8 26 L56 26 L56 33 L8 33 Z", Gold, 2);
            b.Piece("M16 50 L22 52 L18 62 L13 60 Z", GoldDark, 1.8f);
            b.Piece("M48 50 L42 52 L46 62 L51 60 Z", GoldDark, 1.8f);
        }),
        ("cinnabar", b =>
        {
            b.Piece("M8 50 L20 22 L34 12 L48 24 L57 50 L40 58 L20 58 Z", Lacquer);
            b.Fill("M20 22 L34 12 L36 34 L22 40 Z", LacquerLight);
            b.Line("M36 34 L57 50 M36 34 L40 58 M22 40 L20 58", Ink, 1.6f);
        }),
        ("ember", b =>
        {
            b.Piece("M10 52 C8 40 22 34 32 36 C44 34 57 40 54 52 C48 60 16 60 10 52 Z", 0x6a6058);
            b.Piece("M32 48 C18 44 20 30 30 22 C30 30 36 28 34 12 C46 22 50 40 32 48 Z", 0xe8642c);
            b.Fill("M32 45 C25 42 27 34 32 29 C38 34 39 42 32 45 Z", GoldLight);
        }),
        ("alchemy_jar", b =>
        {
            b.Piece("M20 18 L44 18 C60 30 58 60 44 60 L20 60 C6 60 4 30 20 18 Z", 0x3f7a8a);
            b.Piece("M22 8 L42 8 L44 19 L20 19 Z", Lacquer, 2);
            b.Piece("M22 32 L42 32 L42 50 L22 50 Z", PaperLight, 1.8f);
            b.Line("M32 35 L32 47 M27 41 L37 41", Lacquer, 2.6f);
        }),
        ("artifact_dust", b =>
        {
            b.Piece("M4 46 C14 42 20 26 32 26 C44 26 50 42 60 46 C56 60 8 60 4 46 Z", 0x3fb0a8);
            // Four strokes a tenth of a unit long serve as grains in the dust.
            b.Line("M22 42 L22.1 42 M33 35 L33.1 35 M42 45 L42.1 45 M30 50 L30.1 50", 0xd8fff4, 4);
            // Reuses the icon named "artifact" at half size, so renaming that icon means changing
            // this call too. Its 64 units shrink to 32 and start at 16, which centres it over the
            // heap.
            b.Placed(16, -2, 0.5f, () => DrawOne("artifact", b));
        }),
        ("ball_1", b => Spark(b, 0xf0b030, GoldLight)), ("ball_2", b => Spark(b, 0x3f8fd0, 0xc8ecff)), ("ball_3", b => Spark(b, 0xd8402c, 0xffc080)),
        ("ball_4", b => Spark(b, 0x8a50c8, 0xf4e0ff)),
    ];

    /// <summary>A ball of light with its tail.</summary>
    private static void Spark(Brush b, uint colour, uint heart)
    {
        // The tail goes first so that the ball covers its upper end. The two lights are shifted up
        // and to the right, yet each stays inside the disc beneath: the heart lies about 4.2 from
        // the centre and reaches 14.2 of the ball's 19.
        b.Piece("M5 59 C10 40 18 26 28 18 L46 36 C38 46 24 54 5 59 Z", Darker(colour, 0.25f));
        b.Piece(Circle(40, 24, 19), colour);
        b.Fill(Circle(43, 21, 10), heart);
        b.Fill(Circle(46, 18, 4), 0xffffff);
    }
}
