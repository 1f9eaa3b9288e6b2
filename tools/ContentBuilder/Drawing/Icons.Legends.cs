/*
 * Holds the legend icons as names paired with drawing lambdas, which do nothing until they are
 * invoked. The five shard entries pick only a colour and a weapon name, and Shard turns these into
 * a picture, calling DrawOne for the weapon. The sleeping shards repeat the same crystal without a
 * weapon, so a change to Splinter or Glint shows in all six icons.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>Legend weapons: their shards, and what they feed on.</summary>
internal static partial class Icons
{
    private static readonly (string Name, Action<Brush> Draw)[] Legends =
    [
        ("shard_dragon", b => Shard(b, 0x2f9a78, "green_dragon")),
        ("shard_stars", b => Shard(b, 0x3f6fc8, "staff_dragon")),
        ("shard_sun", b => Shard(b, 0xe09a34, "twin_blades_phoenix")),
        ("shard_comet", b => Shard(b, 0x7a58b8, "bow_phoenix")),
        ("shard_tiger", b => Shard(b, 0xc8643a, "pike_tiger")),
        ("sleeping_shards", b =>
        {
            b.Glow(Circle(32, 32, 34), 32, 32, 34, 0xb8a8e8, 0xb8a8e8, 0.8f, 0);
            Array.ForEach([(2, 4, 0.5f), (31, 2, 0.46f), (13, 27, 0.58f)], ((int X, int Y, float Size) at) => b.Placed(at.X, at.Y, at.Size, () =>
            {
                b.Piece(Splinter, 0x7480a0);
                b.Fill(Glint, White, 0.3f);
                b.Line("M26 30 L60 22 M26 30 L36 62 M26 30 L4 28 M26 30 L32 3", White, 1.6f, 0.8f);
            }));
        }),
        ("star_iron", b =>
        {
            b.Piece("M32 5 L52 14 L60 34 L50 54 L30 60 L10 50 L4 30 L14 12 Z", 0x5a6478);
            b.Fill("M32 6 L51 15 L40 26 L24 22 L15 13 Z", White, 0.25f);
            b.Piece(Star(32, 34, 16, 6, 4), 0xbfe6ff, 2);
        }),
        ("polar_light", b =>
        {
            b.Piece(Circle(32, 32, 28), 0x1c2a4c);
            b.Inside(Circle(32, 32, 27), () =>
            {
                b.Shade(Path("M4 44 C14 14 20 30 30 16 C40 4 48 22 62 8 L62 30 C50 40 42 28 32 40 C22 52 14 40 4 58 Z"), 0x9af0c0, 0x6a5ae0, 1, 0.6f);
                b.Fill("M4 56 L18 44 L28 52 L42 42 L62 58 L62 64 L4 64 Z", 0x0f1628);
                // The stars come after the dark hills because the one at (40, 50) lies below the
                // hill line, which is near y 43 there, and would be covered.
                Array.ForEach([(14, 16), (50, 40), (40, 50)], ((int X, int Y) at) => b.Fill(Star(at.X, at.Y, 3.6f, 1.2f, 4), White));
            });
        }),
        ("dragon_vein", b =>
        {
            b.Piece("M28 62 L20 44 L4 38 L18 32 L12 12 L28 24 L34 2 L40 22 L56 10 L48 30 L62 38 L46 44 L40 62 Z", 0xb02838);
            b.Line("M34 56 L33 36 L20 20 M33 36 L36 14 M33 36 L50 20 M33 44 L16 38 M34 46 L52 39", 0xffb070, 3);
        }),
        ("armourer_case", b =>
        {
            b.Piece("M3 14 L57 4 L61 20 L6 31 Z", 0x47506a);
            b.Glow(Ellipse(33, 33, 26, 10), 33, 33, 26, 0xd8f4ff, 0x5fa9c9, 0.9f, 0);
            b.Turned(88, 32, 32, () => b.Placed(12, 4, 0.62f, () => Sword(b, 0xd8f0ff, Lacquer)));
            // The front of the case is drawn after the sword and the glow, so that both seem to
            // lie inside it.
            b.Piece("M3 36 L61 36 L58 58 L6 58 Z", 0x5c6684);
            b.Line("M16 38 L16 56 M48 38 L48 56", Gold, 4.4f);
            b.Piece(Box(26, 36, 12, 12, 2), Gold, 2);
        }),
    ];

    /// <summary>
    /// The two outlines and the crack lines fit together: the cracks start at (26, 30), the inner
    /// corner of Glint, and end at Splinter's corners or, at (32, 3), halfway along its top edge.
    /// Move one and the others must follow.
    /// </summary>
    private const string Splinter = "M20 4 L44 2 L60 22 L52 44 L36 62 L12 54 L4 28 Z", Glint = "M20 4 L44 2 L26 30 L4 28 Z";

    /// <summary>A splinter in which one sees the whole weapon.</summary>
    private static void Shard(Brush b, uint light, string weapon)
    {
        b.Glow(Circle(32, 32, 34), 32, 32, 34, light, light, 0.8f, 0);
        b.Piece(Splinter, Darker(light, 0.35f));
        // Clipping to the splinter cuts off whatever part of the weapon reaches past it. The
        // cracks come last so that they run across the weapon.
        b.Inside(Path(Splinter), () =>
        {
            b.Fill(Glint, White, 0.22f);
            b.Placed(4, 4, 0.88f, () => DrawOne(weapon, b));
            b.Line("M26 30 L60 22 M26 30 L36 62 M26 30 L4 28 M26 30 L32 3", White, 1.6f, 0.8f);
        });
    }
}
