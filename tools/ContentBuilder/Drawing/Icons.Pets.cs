/*
 * Draws the young animals, their eggs, and the food and baskets that go with them. An animal is
 * one call to Muzzle with a coat colour, the outline of one ear, and optional cheeks and marks. An
 * egg is one call to Egg with the colour of its spots. The remaining entries are drawn step by
 * step, and kennel_hamper borrows the bone and paw icons through DrawOne.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
    /// <summary>
    /// The fox and wolf colours are used for both animal and egg, so a change recolours two icons.
    /// The other three colour the animal only, as those eggs take palette colours.
    /// </summary>
    private const uint FoxCoat = 0xd9762e, DogCoat = 0xc99a5a, FawnCoat = 0xb98a58, WolfCoat = 0x8a8a90, CubCoat = 0xe09a48;

    private static readonly (string Name, Action<Brush> Draw)[] Pets =
    [
        ("pet_fox", b => Muzzle(b, FoxCoat, "M9 32 L8 4 L28 18 Z", "M32 58 C20 54 8 46 4 38 C16 36 26 42 32 48 C38 42 48 36 60 38 C56 46 44 54 32 58 Z")),
        ("pet_dog", b => Muzzle(b, DogCoat, "M24 15 C10 8 0 22 3 42 C10 42 16 32 24 15 Z")),
        ("pet_fawn", b => Muzzle(b, FawnCoat, "M20 26 C6 26 1 16 3 8 C14 8 22 14 24 20 Z",
            marks: () => b.Line("M26 22 L26 23 M38 22 L38 23 M32 27 L32 28", PaperLight, 3.4f))),
        ("pet_wolf", b => Muzzle(b, WolfCoat, "M11 30 L13 4 L29 18 Z", marks: () => b.Line("M18 29 L27 32 M46 29 L37 32", Ink, 2))),
        ("pet_cub", b => Muzzle(b, CubCoat, "M10 26 C0 12 18 2 26 16 Z",
            marks: () => b.Line("M26 21 L38 21 M25 27 L39 27 M32 19 L32 30 M9 40 L16 41 M55 40 L48 41", Ink, 2.4f))),
        ("egg_fox", b => Egg(b, FoxCoat)), ("egg_dog", b => Egg(b, Gold)), ("egg_fawn", b => Egg(b, JadeLight)), ("egg_wolf", b => Egg(b, WolfCoat)),
        ("egg_cub", b => Egg(b, Lacquer)),
        ("wild_ginseng", b =>
        {
            b.Rod("M26 42 C20 48 12 48 6 58 M32 44 C34 52 30 56 32 62 M38 42 C44 48 50 50 58 56", 0xc98a4a, 4.5f, 2.2f);
            b.Piece("M32 24 C46 24 44 38 38 48 L26 48 C20 38 18 24 32 24 Z", 0xd9a05c, 2.6f);
            Both(b, () => b.Piece("M32 25 C20 26 8 22 4 10 C18 8 28 14 32 25 Z", 0x3f8a4c, 2.2f));
            Array.ForEach<(float X, float Y)>([(25, 9), (39, 9), (32, 4), (32, 14)], berry => b.Piece(Circle(berry.X, berry.Y, 5), 0xe03a30, 1.8f));
        }),
        ("cloud_mushroom", b =>
        {
            b.Piece("M25 30 L39 30 C37 42 40 50 46 60 L18 60 C24 50 27 42 25 30 Z", PaperLight, 2.6f);
            b.Piece("M8 36 C-2 34 0 20 11 20 C12 8 28 4 34 11 C44 4 56 12 54 21 C64 22 64 36 55 36 Z", 0x9cc8ee);
            b.Line("M18 24 C19 18 26 17 28 21 M38 23 C42 18 48 21 47 26", White, 3);
        }),
        ("kennel_hamper", b =>
        {
            // The bone is drawn first so that the basket hides its lower end, which reaches about
            // y 34.7 while the rim is at 32. The paw follows the weave to stay on top.
            b.Placed(8, -8, 0.7f, () => DrawOne("bone", b));
            b.Piece("M4 32 L60 32 L52 60 L12 60 Z", 0xb9834a);
            b.Line("M8 41 L56 41 M10 50 L54 50 M20 34 L23 58 M44 34 L41 58", WoodDark, 1.6f);
            b.Placed(21, 35, 0.35f, () => DrawOne("paw", b));
        }),
        ("bone", b =>
        {
            b.Rod("M12 52 L52 12", PaperLight, 7, 2.2f);
            Array.ForEach<(float X, float Y)>([(8, 50), (14, 56), (50, 8), (56, 14)], end => b.Piece(Circle(end.X, end.Y, 5), PaperLight, 2));
            // Turned by -45 so that the long axis of the meat lies along the shaft, which rises
            // from lower left to upper right.
            b.Turned(-45, 32, 32, () => b.Piece(Ellipse(32, 32, 17, 13), 0xb5533a));
        }),
    ];

    /// <summary>The round face of a young animal.</summary>
    private static void Muzzle(Brush b, uint coat, string ear, string cheeks = "M32 39 C44 39 46 57 32 57 C18 57 20 39 32 39 Z", Action? marks = null)
    {
        // Both ears precede the head, which covers their inner ends. The outline describes the
        // left ear, and the next line mirrors it across the 64 wide icon.
        b.Piece(ear, Darker(coat, 0.2f), 2.4f);
        b.Mirrored(64, () => b.Piece(ear, Darker(coat, 0.2f), 2.4f));
        b.Piece(Ellipse(32, 37, 24, 21), coat);
        // The clip is one unit smaller than the head on each axis, so cheeks may be drawn
        // generously, as the fox's are, and still end inside the outline.
        b.Inside(Ellipse(32, 37, 23, 20), () => b.Fill(cheeks, PaperLight));
        // Marks come after the coat, which would hide them, and before eyes and nose, which stay
        // on top. A null action means a plain face.
        marks?.Invoke();
        b.Line("M22 36 L22 37 M42 36 L42 37 M31 45 L33 45", Ink, 5.4f);
        b.Line("M27 51 Q32 54 32 47 Q32 54 37 51", Ink, 1.6f);
    }

    /// <summary>
    /// Shell is both the outline and the clip, so spots near the rim are cut to the egg's curve.
    /// </summary>
    private static void Egg(Brush b, uint spots)
    {
        const string Shell = "M32 5 C46 5 54 28 53 40 C52 64 12 64 11 40 C10 28 18 5 32 5 Z";
        b.Piece(Shell, PaperLight);
        b.Inside(Path(Shell), () => Array.ForEach<(float X, float Y, float Size)>(
            [(38, 19, 6), (21, 33, 7), (44, 42, 8), (26, 51, 5)], spot => b.Fill(Circle(spot.X, spot.Y, spot.Size), spots)));
    }
}
