using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Forge =
    [
        ("stamp", b =>
        {
            b.Piece("M26 20 L38 20 L40 36 L24 36 Z", 0x5d666e, 2.4f);
            b.Piece("M14 10 C14 5 50 5 50 10 L46 21 L18 21 Z", SteelDark, 2.6f);
            b.Line("M20 10 L42 10", SteelLight, 2.4f, 0.7f);
            b.Piece(Box(9, 34, 46, 22, 3), 0x6d767d);
            b.Piece(Box(9, 38, 46, 6, 1), 0xb0713a, 1.8f);
            b.Piece(Box(14, 55, 36, 6, 1), 0xe8862e, 2);
        }),
        .. Numbered("whetstone", [0x9a948a, 0x5f9ac0, 0x9b5fd0], (b, colour) =>
        {
            b.Piece("M6 36 L38 16 L58 26 L58 36 L26 56 L6 46 Z", Darker(colour, 0.25f));
            b.Piece("M6 36 L38 16 L58 26 L26 46 Z", colour, 2);
            b.Line("M20 35 L39 23 M27 38 L45 27", White, 2, 0.55f);
        }),
        .. Numbered("essence", [0x4aa553, 0xe8862e, 0xd8402e], (b, colour) =>
        {
            b.Piece("M32 4 C40 18 52 26 52 40 C52 66 12 66 12 40 C12 26 24 18 32 4 Z", colour);
            b.Line("M22 46 C20 34 34 30 38 38 C41 45 32 49 30 43", GoldLight, 3.2f);
        }),
        .. Numbered("soul", [0xf1f0e6, 0x4a78b8, 0xd8402e, 0x3fae8a], (b, colour) =>
        {
            b.Piece("M36 3 C34 16 54 22 54 40 C54 66 10 66 10 40 C10 30 16 26 18 18 C22 22 23 24 25 26 C24 16 28 8 36 3 Z", colour);
            b.Glow(Circle(32, 43, 16), 32, 43, 16, White, colour, 0.9f, 0);
            b.Line("M21 39 L28 43 M43 39 L36 43", Ink, 3.2f);
        }),
        .. Enumerable.Range(0, 8).Select(part => ($"epic_{part + 1}", (Action<Brush>)(b =>
        {
            b.Glow(Circle(32, 32, 32), 32, 32, 32, 0xffd76a, 0xe8862e, 0.95f, 0);
            b.Line(Star(32, 32, 31, 24, 8), GoldLight, 1.6f, 0.8f);
            b.Placed(7, 7, 50 / 64f,
                () => DrawOne(((string[])["helmet", "pads", "cloak", "armour", "gloves", "belt", "greave", "boots"])[part] + "_dragon", b));
        }))),
        ("star_sand", b => Sparkling(b, 0xe0b850)),
        ("stardust", b => Sparkling(b, 0x6f8fe0)),
        ("star_crystal", b =>
        {
            b.Piece("M32 3 L49 22 L42 60 L22 60 L15 22 Z", 0x9f86e0);
            b.Fill("M32 3 L15 22 L22 60 L30 60 L27 24 Z", White, 0.3f);
            b.Piece(Star(33, 34, 12, 5), GoldLight, 1.6f);
        }),
        ("smith_sack", b => Pouch(b, 0x75604c, () => b.Placed(16, 26, 0.5f, () => DrawOne("hammer", b)))),
        ("smith_chest", b =>
        {
            Casket(b, SteelDark, Gold);
            b.Placed(13, 22, 0.6f, () => DrawOne("hammer", b));
        }),
        ("dragon_urn", b =>
        {
            Both(b, () => b.Rod("M14 22 C0 14 0 38 12 38", Gold, 4, 2.2f));
            b.Piece("M20 14 L44 14 C60 26 56 50 42 60 L22 60 C8 50 4 26 20 14 Z", 0x1f7f7c);
            b.Line("M18 42 C20 28 32 32 32 40 C32 48 44 48 46 34 M44 32 L49 28 M46 36 L51 38", GoldLight, 3.2f);
            b.Piece("M17 14 L47 14 L42 5 L22 5 Z", Gold, 2.4f);
            b.Piece(Circle(32, 3, 3.6f), Lacquer, 1.8f);
        }),
        ("jeweller_pouch", b => Pouch(b, 0x4a3a78, () =>
        {
            Gem(b, 23, 40, 0.44f, 0xdc4334);
            Gem(b, 41, 40, 0.44f, 0x46a85a);
            Gem(b, 32, 50, 0.44f, 0xe8962e);
        })),
        ("stargazer_case", b =>
        {
            Casket(b, 0x2c3a6a, 0xa9b8f0);
            Array.ForEach([(20, 21, 5), (45, 20, 4), (32, 47, 8)],
                ((int X, int Y, int Size) at) => b.Fill(Star(at.X, at.Y, at.Size, at.Size * 0.42f), GoldLight));
        }),
        ("blood_jade", b =>
        {
            b.Piece("M34 6 C62 6 62 50 24 59 C36 49 36 44 30 42 C8 40 8 6 34 6 Z", 0xc22a2a);
            b.Piece(Circle(33, 22, 5), Night, 1.5f);
            b.Line("M20 26 C19 18 24 13 30 12", 0xffb0a0, 2.6f, 0.8f);
        }),
        ("star_chart", b =>
        {
            b.Piece(Box(6, 10, 52, 44, 4), 0x2c3a6a);
            b.Line("M15 42 L24 24 L38 32 L49 19", 0xbfe0ff, 1.8f);
            Array.ForEach([(15, 42), (24, 24), (38, 32), (49, 19)], ((int X, int Y) at) => b.Fill(Star(at.X, at.Y, 5.5f, 2.4f), GoldLight));
        }),
        .. Enumerable.Range(0, 6).Select(sign => ($"sign_{sign + 1}", (Action<Brush>)(b =>
        {
            b.Piece(Circle(32, 32, 27), ((uint[])[0x1f6f66, 0x93302a, 0x77787c, 0x262a3c, 0x2c3a6a, 0x70407a])[sign]);
            (float X,
                float Y)[] stars = [.. Enumerable.Range(0, 4).Select(i => (16 + (i * 10.5f), 32 + (13 * MathF.Sin((i * (1.3f + (0.35f * sign))) + sign))))];
            b.Line("M" + string.Join(" L", stars.Select(at => FormattableString.Invariant($"{at.X} {at.Y}"))), 0xbfe0ff, 1.8f);
            Array.ForEach(stars, at => b.Fill(Star(at.X, at.Y, 6, 2.6f), GoldLight));
        }))),

        // Gems grow, and the best get a setting. Beads count the three levels of each size.
        .. ((uint[])[0x46a85a, 0xdc4334, 0xe8962e, 0x3c78d8, 0xb9a4ea]).SelectMany((colour,
            kind) => Enumerable.Range(0, 9).Select(level => ($"gem{kind + 1}_{level + 1}", (Action<Brush>)(b =>
        {
            int size = 1 + (level / 3), beads = 1 + (level % 3);
            if (size == 3)
            {
                b.Piece(Star(32, 32, 30, 22, 8), Gold, 2);
            }
            Gem(b, 32, 32, size == 1 ? 1.05f : size == 2 ? 1.5f : 1.25f, colour);
            if (size > 1)
            {
                b.Fill(Star(50, 13, 9, 2, 4), White);
            }
            for (var bead = 0; bead < beads; bead++)
            {
                b.Piece(Circle(32 + ((bead - ((beads - 1) / 2f)) * 12), 58, 4.2f), PaperLight, 1.8f);
            }
        })))),
    ];

    private static IEnumerable<(string, Action<Brush>)> Numbered(string name, uint[] colours, Action<Brush, uint> draw) =>
        colours.Select((colour, i) => ($"{name}_{i + 1}", (Action<Brush>)(b => draw(b, colour))));

    private static void Sparkling(Brush b, uint colour)
    {
        b.Piece("M5 54 C14 48 22 30 32 30 C42 30 50 48 59 54 C46 61 18 61 5 54 Z", colour);
        b.Piece(Star(32, 17, 12, 5), GoldLight, 2);
        Array.ForEach([(12, 28), (52, 26), (26, 46), (40, 50)], ((int X, int Y) at) => b.Fill(Star(at.X, at.Y, 5, 1.4f, 4), White));
    }
}
