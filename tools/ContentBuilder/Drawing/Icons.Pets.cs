using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

internal static partial class Icons
{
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
        ("bone", b =>
        {
            b.Rod("M12 52 L52 12", PaperLight, 7, 2.2f);
            Array.ForEach<(float X, float Y)>([(8, 50), (14, 56), (50, 8), (56, 14)], end => b.Piece(Circle(end.X, end.Y, 5), PaperLight, 2));
            b.Turned(-45, 32, 32, () => b.Piece(Ellipse(32, 32, 17, 13), 0xb5533a));
        }),
    ];

    /// <summary>The round face of a young animal.</summary>
    private static void Muzzle(Brush b, uint coat, string ear, string cheeks = "M32 39 C44 39 46 57 32 57 C18 57 20 39 32 39 Z", Action? marks = null)
    {
        b.Piece(ear, Darker(coat, 0.2f), 2.4f);
        b.Mirrored(64, () => b.Piece(ear, Darker(coat, 0.2f), 2.4f));
        b.Piece(Ellipse(32, 37, 24, 21), coat);
        b.Inside(Ellipse(32, 37, 23, 20), () => b.Fill(cheeks, PaperLight));
        marks?.Invoke();
        b.Line("M22 36 L22 37 M42 36 L42 37 M31 45 L33 45", Ink, 5.4f);
        b.Line("M27 51 Q32 54 32 47 Q32 54 37 51", Ink, 1.6f);
    }

    private static void Egg(Brush b, uint spots)
    {
        const string Shell = "M32 5 C46 5 54 28 53 40 C52 64 12 64 11 40 C10 28 18 5 32 5 Z";
        b.Piece(Shell, PaperLight);
        b.Inside(Path(Shell), () => Array.ForEach<(float X, float Y, float Size)>(
            [(38, 19, 6), (21, 33, 7), (44, 42, 8), (26, 51, 5)], spot => b.Fill(Circle(spot.X, spot.Y, spot.Size), spots)));
    }
}
