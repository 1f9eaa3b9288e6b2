/*
 * Paints the icons and packs them into one atlas file. The tables pair a name with an action on a
 * Brush; All gathers such pairs through Recipes, and Draw hands each to the atlas with "ico_"
 * before its name, then adds a few again under other names. Shapes are written for a 64-unit
 * square and painted from back to front, so the order of calls within a recipe decides what covers
 * what. DrawOne, Contains and the skill medals look names up in the same list.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The icons ("ico_sword"), 64 units wide: one clear silhouette each, outlined in ink, light from above.</summary>
internal static partial class Icons
{
    private const int Size = 64;
    /// <summary>
    /// As a float it keeps 2 * Margin / Size from being a whole-number division: 6 / 64 gives
    /// 0.09375, the scale is 0.90625, and 64 units become 58, from 3 to 61.
    /// </summary>
    private const float Margin = 3;

    /// <summary>Names by which the client asks for some of them.</summary>
    private static readonly (string Sprite, string Icon)[] OtherNames =
        [("icon_common_The supreme", "crown"), ("icon_common_On the card", "calendar"), ("ico_common_gift1", "gift_gold")];

    /// <summary>Whether there is a picture of this name, such as "ico_sword".</summary>
    public static bool Contains(string sprite) => All.Any(i => sprite == "ico_" + i.Name);

    /// <summary>
    /// Gathered on first use and then kept. A field initialiser could run before the tables in the
    /// class's other files are filled, as the order between the files of a partial class isn't
    /// fixed.
    /// </summary>
    private static IReadOnlyList<(string Name, Action<Brush> Draw)> All => field ??= Recipes.In<Action<Brush>>(typeof(Icons));

    /// <summary>Draws one of them, for a sprite that needs the same picture under a name of its own.</summary>
    public static void DrawOne(string name, Brush brush) => All.First(icon => icon.Name == name).Draw(brush);

    public static AtlasFile Draw()
    {
        var atlas = new AtlasRecipe("icons");
        foreach ((var name, var draw) in All)
        {
            // A margin keeps outlines and swinging ends inside the picture.
            atlas.Add("ico_" + name, Size, Size, b => b.Placed(Margin, Margin, 1 - (2 * Margin / Size), () => draw(b)));
        }
        // These sprite names are used as they stand, with no "ico_" put in front. The icon must be
        // a name in All, or DrawOne throws when the picture is drawn.
        foreach ((var sprite, var icon) in OtherNames)
        {
            atlas.Add(sprite, Size, Size, b => b.Placed(Margin, Margin, 1 - (2 * Margin / Size), () => DrawOne(icon, b)));
        }
        return atlas.ToFile();
    }

    private static readonly (string Name, Action<Brush> Draw)[] Weapons =
    [
        ("sword", b => b.Turned(45, 32, 32, () => Sword(b, Steel, Lacquer))),
        ("spear", b => b.Turned(45, 32, 32, () =>
        {
            // Long weapons lie along the diagonal once turned by 45 degrees, so they may leave the
            // square before that: the tip at y -10 is 42 from the centre and ends about 30 across
            // and 30 up, within the 32 there is.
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
            // The collars come last, over the two corners where the side blade meets the shaft.
            b.Piece(Box(25, 12, 10, 5, 2), Gold, 2);
            b.Piece(Box(25, 26, 10, 5, 2), Gold, 2);
        })),
        ("fan", b => b.Placed(3.5f, 4, 0.89f, () =>
        {
            for (var feather = -3; feather <= 3; feather++)
            {
                // Seven feathers, 19 degrees apart, spread from -57 to 57 around their foot at 32,
                // 46. An odd negative number leaves a remainder of -1, so comparing with 0 keeps
                // the two colours alternating on both sides.
                b.Turned(feather * 19, 32, 46, () => b.Piece("M32 46 C22 30 23 10 32 4 C41 10 42 30 32 46 Z", feather % 2 == 0 ? 0xf3efe6u : 0xd9e3e4u, 2.2f));
            }
            b.Piece("M20 42 C26 34 38 34 44 42 C42 50 36 52 32 52 C28 52 22 50 20 42 Z", Lacquer, 2.2f);
            b.Fill(Circle(32, 44, 3.6f), GoldLight);
            b.Rod("M32 52 L32 60", Wood, 3.5f, 2);
        })),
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
                // Each blade is 8 wide at its foot and the next starts 11 further on, which leaves
                // 3 units between them. The first stands on 17 to 25 with its tip at 27, 2.
                b.Piece(FormattableString.Invariant($"M{x} 38 C{x - 4} 22 {x} 10 {x + 10} 2 C{x + 8} 14 {x + 8} 26 {x + 8} 38 Z"), Steel, 2.2f);
            }
            b.Piece("M10 38 L52 38 L48 58 Q31 64 14 58 Z", WoodDark, 2.8f);
            b.Line("M14 45 L48 45", Gold, 3);
        }),
        ("shield", b =>
        {
            b.Piece("M32 4 C42 9 50 10 56 10 C58 34 50 52 32 61 C14 52 6 34 8 10 C14 10 22 9 32 4 Z", Gold);
            b.Piece("M32 11 C40 15 45 16 50 16 C51 34 45 47 32 54 C19 47 13 34 14 16 C19 16 24 15 32 11 Z", Lacquer, 1.5f);
            b.Piece(Star(32, 32, 11, 5, 8), Gold, 1.5f);
        }),
    ];

    private static readonly (string Name, Action<Brush> Draw)[] Wear =
    [
        ("necklace", b =>
        {
            b.Line("M10 6 C10 34 22 42 32 42 C42 42 54 34 54 6", Ink, 7);
            b.Line("M10 6 C10 34 22 42 32 42 C42 42 54 34 54 6", Gold, 3.2f);
            b.Piece(Circle(32, 48, 11), Jade, 2.6f);
            b.Piece(Circle(32, 48, 4), Gold, 1.6f);
        }),
        ("ring", b =>
        {
            // The ink reaches 17 + 6.5 = 23.5 from the centre, which puts the lowest edge at 63.5,
            // just inside the square. The gold on top leaves 2.75 of it on either side.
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
            // The light follows the middle of the band, at the same radius of 14.5.
            b.Line("M20 24 A14.5 14.5 0 0 1 38 18.6", JadeLight, 4);
            b.Line("M32 52 L32 63 M28 54 L26 62 M36 54 L38 62", Lacquer, 2.6f);
            b.Piece(Circle(32, 52, 3.4f), Gold, 1.5f);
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
            // The glow is centred up and left of the disc, at 27, 24 against 32, 30, so that the
            // ball looks round and lit from above.
            b.Glow(Circle(32, 30, 14), 27, 24, 20, 0xf2fbff, 0x5fa9c9);
            b.Line("M23 30 A9 9 0 0 1 30 21", White, 2.6f, 0.9f);
            b.Line("M32 56 L32 63", Lacquer, 4);
        }),
    ];

    /// <summary>
    /// Drawn upright and longer than the square, from y -8 to 67, so a caller has to turn it, as
    /// the sword icon does. Guard and pommel follow the grip because they cover its two ends.
    /// </summary>
    private static void Sword(Brush b, uint blade, uint grip)
    {
        b.Piece("M32 -8 L38 2 L37 42 L27 42 L26 2 Z", blade, 2.5f);
        b.Line("M32 -2 L32 40", SteelDark, 1.5f);
        b.Rod("M32 46 L32 60", grip, 5, 2.5f);
        b.Piece("M20 40 Q32 46 44 40 L45 46 Q32 52 19 46 Z", Gold, 2.5f);
        b.Piece(Circle(32, 63, 4), Gold, 2.2f);
    }

    /// <summary>A thing and its mirror image.</summary>
    private static void Both(Brush b, Action draw)
    {
        // The mirror image goes first, so where the two overlap the thing itself lies on top.
        b.Mirrored(64, draw);
        draw();
    }

    /// <summary>
    /// Draws the left wing alone, with its root at x 30. The feather colour fills the shape, while
    /// the lines on it keep one grey-blue for every colour.
    /// </summary>
    private static void Wing(Brush b, uint feather)
    {
        b.Piece("M30 32 C22 20 12 10 2 8 C2 14 4 18 7 21 C4 21 2 21 1 20 C2 27 6 31 10 33 C8 34 6 34 4 34 C7 41 12 44 17 44 C16 46 14 47 13 48 C20 52 28 46 30 32 Z", feather, 2.4f);
        b.Line("M26 32 C20 24 14 19 8 16 M26 36 C20 32 15 29 10 28 M26 39 C22 39 18 38 14 38", 0xa9b8bd, 1.8f);
    }
}
