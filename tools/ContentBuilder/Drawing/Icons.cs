using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The icons ("ico_sword"), 64 units wide: one clear silhouette each, outlined in ink, light from above.</summary>
internal static partial class Icons
{
    private const int Size = 64;
    private const float Margin = 3;

    /// <summary>Names by which the client asks for some of them.</summary>
    private static readonly (string Sprite, string Icon)[] OtherNames =
        [("icon_common_The supreme", "crown"), ("icon_common_On the card", "calendar"), ("ico_common_gift1", "gift_gold")];

    /// <summary>Whether there is a picture of this name, such as "ico_sword".</summary>
    public static bool Contains(string sprite) => All.Any(i => sprite == "ico_" + i.Name);

    private static IReadOnlyList<(string Name, Action<Brush> Draw)> All => field ??= Recipes.In<Action<Brush>>(typeof(Icons));

    /// <summary>Draws one of them, for a sprite that needs the same picture under a name of its own.</summary>
    public static void DrawOne(string name, Brush brush) => All.First(icon => icon.Name == name).Draw(brush);

    public static AtlasFile Draw()
    {
        var atlas = new AtlasRecipe("icons");
        foreach ((var name, Action<Brush> draw) in All)
        {
            // A margin keeps outlines and swinging ends inside the picture.
            atlas.Add("ico_" + name, Size, Size, b => b.Placed(Margin, Margin, 1 - (2 * Margin / Size), () => draw(b)));
        }
        foreach ((var sprite, var icon) in OtherNames)
        {
            atlas.Add(sprite, Size, Size, b => b.Placed(Margin, Margin, 1 - (2 * Margin / Size), () => DrawOne(icon, b)));
        }
        return atlas.ToFile();
    }

    private static readonly (string Name, Action<Brush> Draw)[] Weapons =
    [
        ("sword", b => b.Turned(45, 32, 32, () => Sword(b, Steel, Lacquer))),
        ("knife", b => b.Turned(40, 32, 32, () =>
        {
            b.Rod("M30 46 L30 60", WoodDark, 4.5f, 2.5f);
            b.Piece("M26 44 L26 18 C26 8 32 2 42 -2 C41 12 38 22 36 44 Z", Steel, 2.5f);
            b.Line("M30 41 L30 19 C30 12 33 8 37 4", SteelDark, 1.5f);
            b.Piece(Box(21, 42, 20, 6, 2.5f), Gold, 2.5f);
            b.Line("M30 60 C34 64 40 60 42 64", Lacquer, 3.5f);
        })),
        ("spear", b => b.Turned(45, 32, 32, () =>
        {
            b.Rod("M32 14 L32 74", Wood, 4, 2.5f);
            b.Piece("M25 17 C22 25 25 31 23 36 L32 31 L41 36 C39 31 42 25 39 17 Z", Lacquer, 2.5f);
            b.Piece("M32 -10 C38 -2 40 6 36 17 L28 17 C24 6 26 -2 32 -10 Z", Steel, 2.5f);
            b.Line("M32 -4 L32 14", SteelDark, 1.5f);
        })),
        ("halberd", b => b.Turned(45, 32, 32, () =>
        {
            b.Rod("M30 10 L30 74", WoodDark, 4, 2.5f);
            b.Piece("M34 12 L40 8 C52 8 55 18 50 30 C46 26 40 25 34 26 Z", Steel, 2.5f);
            b.Piece("M30 -10 C36 -3 36 5 33 14 L27 14 C24 5 24 -3 30 -10 Z", Steel, 2.5f);
            b.Piece(Box(25, 12, 10, 5, 2), Gold, 2);
            b.Piece(Box(25, 26, 10, 5, 2), Gold, 2);
        })),
        ("fan", b => b.Placed(3.5f, 4, 0.89f, () =>
        {
            for (var feather = -3; feather <= 3; feather++)
            {
                b.Turned(feather * 19, 32, 46, () => b.Piece("M32 46 C22 30 23 10 32 4 C41 10 42 30 32 46 Z", feather % 2 == 0 ? 0xf3efe6u : 0xd9e3e4u, 2.2f));
            }
            b.Piece("M20 42 C26 34 38 34 44 42 C42 50 36 52 32 52 C28 52 22 50 20 42 Z", Lacquer, 2.2f);
            b.Fill(Circle(32, 44, 3.6f), GoldLight);
            b.Rod("M32 52 L32 60", Wood, 3.5f, 2);
        })),
        ("twin_blades", b =>
        {
            b.Turned(38, 32, 32, () => Sabre(b, Steel, Jade));
            b.Mirrored(64, () => b.Turned(38, 32, 32, () => Sabre(b, Steel, Jade)));
        }),
        ("bow", b =>
        {
            b.Line("M50 8 L50 56", 0xe8dfcf, 1.8f);
            b.Line("M50 8 C40 8 20 12 20 32 C20 52 40 56 50 56", Ink, 10);
            b.Line("M50 8 C40 8 20 12 20 32 C20 52 40 56 50 56", Lacquer, 5);
            b.Line("M21 25 C19.5 30 19.5 34 21 39", Gold, 6);
            b.Rod("M10 32 L52 32", WoodLight, 2, 1.8f);
            b.Piece("M2 32 L13 26 L11 32 L13 38 Z", Steel, 2);
            b.Piece("M46 32 L51 27 L58 27 L54 32 L58 37 L51 37 Z", 0xf0ece2, 1.8f);
        }),
        ("hammer", b => b.Turned(42, 32, 32, () =>
        {
            b.Rod("M32 26 L32 66", WoodDark, 5, 2.5f);
            b.Piece("M14 4 L50 4 Q54 15 50 26 L14 26 Q10 15 14 4 Z", SteelDark, 2.8f);
            b.Piece(Box(23, 3, 5, 24, 1.5f), Gold, 1.4f);
            b.Piece(Box(36, 3, 5, 24, 1.5f), Gold, 1.4f);
        })),
        ("claw", b =>
        {
            foreach (var x in (float[])[17, 28, 39])
            {
                b.Piece(FormattableString.Invariant($"M{x} 38 C{x - 4} 22 {x} 10 {x + 10} 2 C{x + 8} 14 {x + 8} 26 {x + 8} 38 Z"), Steel, 2.2f);
            }
            b.Piece("M10 38 L52 38 L48 58 Q31 64 14 58 Z", WoodDark, 2.8f);
            b.Line("M14 45 L48 45", Gold, 3);
        }),
        ("staff", b => b.Turned(45, 32, 32, () =>
        {
            b.Rod("M32 -8 L32 72", Lacquer, 6, 2.5f);
            foreach (var y in (float[])[-8, 2, 56, 66])
            {
                b.Piece(Box(27, y, 10, 6, 2), Gold, 1.8f);
            }
        })),
        ("shield", b =>
        {
            b.Piece("M32 4 C42 9 50 10 56 10 C58 34 50 52 32 61 C14 52 6 34 8 10 C14 10 22 9 32 4 Z", Gold);
            b.Piece("M32 11 C40 15 45 16 50 16 C51 34 45 47 32 54 C19 47 13 34 14 16 C19 16 24 15 32 11 Z", Lacquer, 1.5f);
            b.Piece(Star(32, 32, 11, 5, 8), Gold, 1.5f);
        }),
    ];

    private static readonly (string Name, Action<Brush> Draw)[] Wear =
    [
        ("helmet", b =>
        {
            b.Piece("M30 14 C26 4 38 -1 44 6 C38 4 35 8 35 14 Z", Lacquer, 2.5f);
            b.Piece("M8 40 C4 50 8 58 14 60 L20 46 L44 46 L50 60 C56 58 60 50 56 40 Z", LacquerDark, 2.8f);
            b.Piece("M10 42 C8 22 18 12 32 12 C46 12 56 22 54 42 Z", Steel);
            b.Line("M20 38 C19 26 22 18 27 14 M44 38 C45 26 42 18 37 14", SteelDark, 1.6f);
            b.Piece("M7 38 Q32 28 57 38 L56 46 Q32 36 8 46 Z", Gold, 2.2f);
            b.Piece(Circle(32, 36, 4.6f), Lacquer, 1.6f);
        }),
        ("armour", b =>
        {
            b.Piece("M16 10 L24 6 Q32 13 40 6 L48 10 L60 22 L52 32 L48 28 L50 58 Q32 64 14 58 L16 28 L12 32 L4 22 Z", Lacquer);
            for (var row = 0; row < 4; row++)
            {
                float y = 27 + (row * 8);
                b.Line(FormattableString.Invariant($"M17 {y} Q21 {y + 5} 25 {y} Q28.5 {y + 5} 32 {y} Q35.5 {y + 5} 39 {y} Q43 {y + 5} 47 {y}"), Gold, 2);
            }
            b.Piece(Circle(32, 20, 6), Gold, 1.6f);
            b.Line("M8 21 L14 27 M56 21 L50 27", Gold, 2.4f);
        }),
        ("pads", b =>
        {
            Both(b, () =>
            {
                b.Piece("M30 12 C14 2 2 14 3 34 L7 56 Q18 62 29 54 L31 28 Z", Lacquer);
                b.Line("M5 32 Q17 38 30 31 M6 43 Q18 49 29 42", Gold, 2.2f);
                b.Line("M7 24 C9 14 18 9 28 14", LacquerDark, 2);
            });
            b.Piece(Circle(32, 20, 6.5f), Gold, 2);
        }),
        ("greave", b => Both(b, () =>
        {
            b.Piece("M6 17 L28 17 L25 57 Q17 63 10 57 Z", Steel);
            b.Line("M17 26 L17 56", SteelDark, 2);
            b.Line("M8 32 L27 32 M10 46 L26 46", Wood, 3.4f);
            b.Piece(Circle(17, 14, 10), Gold, 2.4f);
        })),
        ("boots", b =>
        {
            b.Mirrored(64, () => b.Placed(6, -2, 0.9f, () => Boot(b, WoodDark)));
            b.Placed(2, 6, 0.92f, () => Boot(b, Wood));
        }),
        ("gloves", b =>
        {
            b.Piece("M20 60 L16 40 C8 34 6 26 10 24 C14 23 17 28 20 30 L19 10 Q22 5 26 10 L27 7 Q31 2 34 7 L35 8 Q39 5 42 10 L43 14 Q47 13 48 18 L47 38 L44 60 Z", WoodLight);
            b.Line("M26 12 L27 26 M34 10 L34 26 M42 14 L41 27", WoodDark, 1.8f);
            b.Piece("M15 44 L48 44 L46 60 L19 60 Z", Lacquer, 2.2f);
            b.Line("M18 50 L46 50", GoldLight, 2.6f);
        }),
        ("belt", b =>
        {
            b.Line("M6 26 C14 44 50 44 58 26", Ink, 19);
            b.Line("M6 26 C14 44 50 44 58 26", Lacquer, 13);
            b.Line("M7 21 C16 36 48 36 57 21 M5 31 C14 49 50 49 59 31", Gold, 1.6f);
            b.Piece(Box(20, 28, 24, 21, 5), Gold, 2.6f);
            b.Piece(Box(26, 33, 12, 11, 3), Jade, 1.6f);
        }),
        ("necklace", b =>
        {
            b.Line("M10 6 C10 34 22 42 32 42 C42 42 54 34 54 6", Ink, 7);
            b.Line("M10 6 C10 34 22 42 32 42 C42 42 54 34 54 6", Gold, 3.2f);
            b.Piece(Circle(32, 48, 11), Jade, 2.6f);
            b.Piece(Circle(32, 48, 4), Gold, 1.6f);
        }),
        ("ring", b =>
        {
            b.Line(Circle(32, 40, 17), Ink, 13);
            b.Line(Circle(32, 40, 17), Gold, 7.5f);
            b.Line("M19 32 A16 16 0 0 0 18 46", GoldLight, 2.4f);
            Gem(b, 32, 17, 0.62f, 0xe0483a);
        }),
        ("jade", b =>
        {
            b.Line("M32 2 L32 16", Lacquer, 3.5f);
            b.Line(Circle(32, 32, 14.5f), Ink, 18);
            b.Line(Circle(32, 32, 14.5f), Jade, 12.5f);
            b.Line("M20 24 A14.5 14.5 0 0 1 38 18.6", JadeLight, 4);
            b.Line("M32 52 L32 63 M28 54 L26 62 M36 54 L38 62", Lacquer, 2.6f);
            b.Piece(Circle(32, 52, 3.4f), Gold, 1.5f);
        }),
        ("cloak", b =>
        {
            b.Piece("M22 8 Q32 14 42 8 L46 14 C48 32 54 46 60 56 Q50 62 44 56 Q38 63 32 57 Q26 63 20 56 Q14 62 4 56 C10 46 16 32 18 14 Z", 0x3f6f9e);
            b.Line("M26 18 C26 34 24 44 20 54 M38 18 C38 34 40 44 44 54 M32 18 L32 55", 0x274a70, 2);
            b.Piece(Box(20, 7, 24, 7, 3), Gold, 2);
            b.Piece(Circle(32, 13, 4.2f), Lacquer, 1.6f);
        }),
        ("crown", b =>
        {
            b.Piece("M8 50 L4 18 L18 32 L24 12 L32 4 L40 12 L46 32 L60 18 L56 50 Z", Gold);
            b.Piece(Box(8, 46, 48, 10, 3), GoldDark, 2);
            b.Fill(Circle(32, 20, 4), Lacquer);
            b.Fill(Circle(20, 51, 2.6f), JadeLight);
            b.Fill(Circle(32, 51, 2.6f), 0xf08a6c);
            b.Fill(Circle(44, 51, 2.6f), JadeLight);
        }),
        ("wings", b => Pair(b, 0xf4f0e4)),
        ("artifact", b =>
        {
            b.Piece(Star(32, 30, 27, 22, 8), Gold, 2.6f);
            b.Piece(Circle(32, 30, 17), 0x6e4a1c, 1.8f);
            b.Glow(Circle(32, 30, 14), 27, 24, 20, 0xf2fbff, 0x5fa9c9);
            b.Line("M23 30 A9 9 0 0 1 30 21", White, 2.6f, 0.9f);
            b.Line("M32 56 L32 63", Lacquer, 4);
        }),
    ];

    private static void Sword(Brush b, uint blade, uint grip)
    {
        b.Piece("M32 -8 L38 2 L37 42 L27 42 L26 2 Z", blade, 2.5f);
        b.Line("M32 -2 L32 40", SteelDark, 1.5f);
        b.Rod("M32 46 L32 60", grip, 5, 2.5f);
        b.Piece("M20 40 Q32 46 44 40 L45 46 Q32 52 19 46 Z", Gold, 2.5f);
        b.Piece(Circle(32, 63, 4), Gold, 2.2f);
    }

    private static void Sabre(Brush b, uint blade, uint grip)
    {
        b.Piece("M28 44 L28 16 C28 6 32 0 38 -4 C39 10 37 28 35 44 Z", blade, 2.4f);
        b.Piece(Box(23, 42, 17, 5, 2), Gold, 2.2f);
        b.Rod("M31 49 L31 60", grip, 4.5f, 2.3f);
    }

    /// <summary>A thing and its mirror image.</summary>
    private static void Both(Brush b, Action draw)
    {
        b.Mirrored(64, draw);
        draw();
    }

    private static void Boot(Brush b, uint leather)
    {
        b.Piece("M12 4 L34 4 L34 34 C44 38 54 40 56 50 L56 54 L10 54 C12 38 12 20 12 4 Z", leather);
        b.Piece("M9 53 L57 53 L57 59 L9 59 Z", Ink, 1);
        b.Piece("M10 3 L36 3 L36 13 L10 13 Z", Gold, 2.2f);
        b.Line("M34 34 C30 38 24 38 20 36", WoodDark, 2);
    }

    private static void Wing(Brush b, uint feather)
    {
        b.Piece("M30 32 C22 20 12 10 2 8 C2 14 4 18 7 21 C4 21 2 21 1 20 C2 27 6 31 10 33 C8 34 6 34 4 34 C7 41 12 44 17 44 C16 46 14 47 13 48 C20 52 28 46 30 32 Z", feather, 2.4f);
        b.Line("M26 32 C20 24 14 19 8 16 M26 36 C20 32 15 29 10 28 M26 39 C22 39 18 38 14 38", 0xa9b8bd, 1.8f);
    }
}
