using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Friends =
    [
        ("roses_1", b =>
        {
            b.Rod("M32 28 C30 40 34 50 30 60", Jade, 3, 2);
            b.Piece("M32 48 C38 38 48 38 52 40 C48 48 40 51 32 48 Z", JadeLight, 2);
            Rose(b, 32, 18, 14, 0xdf3f45);
        }),
        ("roses_2", b => Bunch(b, PaperLight, 0xf2879a, 10, (18, 24), (46, 24), (32, 13), (32, 28))),
        ("roses_3", b => Bunch(b, Gold, 0xd82838, 7.5f, (10, 24), (54, 24), (18, 13), (46, 13), (32, 9), (25, 20), (39, 20), (19, 31), (45, 31), (32, 31))),
        ("rose_petals", b =>
        {
            void Petal(float x, float y, float scale, float turn, uint colour) => b.Placed(x, y, scale, () => b.Turned(turn, 32, 32, () =>
            {
                b.Piece("M32 58 C10 48 6 22 20 8 Q28 14 32 10 Q36 14 44 8 C58 22 54 48 32 58 Z", colour, 4);
                b.Line("M32 48 C28 38 28 28 31 20", Darker(colour, 0.25f), 2.6f);
            }));
            Petal(25, -2, 0.64f, 38, 0xf2879a);
            Petal(-2, 6, 0.64f, -32, 0xdf3f45);
            Petal(20, 25, 0.64f, 104, 0xd82838);
        }),
        ("wedding_ring_1", b => Band(b, Steel, SteelLight)),
        ("wedding_ring_2", b =>
        {
            Band(b, Jade, JadeLight);
            b.Piece(Ellipse(32, 19, 10, 8), Gold, 2.2f);
        }),
        ("wedding_ring_3", b =>
        {
            Band(b, Gold, GoldLight);
            b.Piece("M30 22 C18 24 8 16 4 6 C14 10 24 8 30 14 L34 14 C40 8 50 10 60 6 C56 16 46 24 34 22 Z", GoldLight, 2);
            b.Piece("M32 28 C18 18 20 4 28 6 L32 10 L36 6 C44 4 46 18 32 28 Z", 0xdf3f35, 2.2f);
        }),
        ("sweets", b =>
        {
            void Sweet(uint colour)
            {
                b.Piece("M14 32 L2 22 L4 42 Z M50 32 L62 22 L60 42 Z", Lighter(colour), 2.2f);
                b.Piece(Circle(32, 32, 17), colour);
                b.Line("M22 24 Q32 34 26 46 M34 17 Q42 30 36 47", PaperLight, 3.4f);
            }
            b.Placed(16, 2, 0.66f, () => b.Turned(-28, 32, 32, () => Sweet(0x3fa070)));
            b.Placed(2, 20, 0.72f, () => b.Turned(18, 32, 32, () => Sweet(Lacquer)));
        }),
        ("wedding_paper", b =>
        {
            b.Piece(Box(11, 5, 42, 54, 4), Lacquer);
            b.Line(Box(16, 10, 32, 44, 2), GoldLight, 1.6f);
            b.Line(Circle(27, 32, 7), GoldLight, 2.6f);
            b.Line(Circle(37, 32, 7), GoldLight, 2.6f);
        }),
    ];

    private static void Rose(Brush b, float x, float y, float radius, uint colour)
    {
        b.Piece(Circle(x, y, radius), colour, 1.8f);
        b.Placed(x, y, radius / 10, () => b.Line("M0 0 C3 -2 4 3 0 4 C-6 4 -5 -5 1 -5 C7 -5 8 3 4 7", Darker(colour, 0.4f), 1.4f));
    }

    private static void Bunch(Brush b, uint wrap, uint colour, float radius, params (float X, float Y)[] roses)
    {
        b.Piece("M6 28 L58 28 L36 52 L40 61 L24 61 L28 52 Z", wrap, 2.2f);
        b.Rod("M26 51 L38 51", Lacquer, 3.4f, 1.6f);
        Array.ForEach(roses, rose => Rose(b, rose.X, rose.Y, radius, colour));
    }

    private static void Band(Brush b, uint colour, uint shine)
    {
        b.Line(Circle(32, 38, 18), Ink, 13);
        b.Line(Circle(32, 38, 18), colour, 7.5f);
        b.Line("M18 29 A17 17 0 0 0 17 45", shine, 2.4f);
    }
}
