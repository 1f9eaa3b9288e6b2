/*
 * Names the colours that shapes are built with, and adds a few ready-made pieces to a Shape. A
 * surface pattern, where there is one, is or-ed onto a 24-bit colour, so one uint carries both.
 * Lantern and Fire describe their parts around zero and leave position and size to Placed, while
 * Grounded shades by height, from 0.81 at zero or below to full colour at 1 and above.
 */
namespace ContentBuilder;

/// <summary>What the province is built of. Things with bones take the colours alone.</summary>
internal static class Materials
{
    /// <summary>
    /// The colour must stay within its six digits, or it would run into the bits of the grain.
    /// </summary>
    public const uint Stone = Grain.Brick | 0xaaa498, StoneDark = Grain.Brick | 0x8a857c, StoneLight = Grain.Rough | 0xc2b8a6, Rubble = Grain.Rough | 0x9a9184,
        Slate = Grain.Rough | 0x8d8478;
    public const uint Plaster = Grain.Rough | 0xf4ead2, Tile = Grain.Tiles | 0x56697c, TileBrown = Grain.Tiles | 0x6a625e, Pillar = Grain.Wood | 0xb83a28,
        Beam = Grain.Wood | 0x5a2d22;
    public const uint PlankLight = Grain.Wood | 0x9a7046, Plank = Grain.Wood | 0x8f6643, Timber = Grain.Wood | 0x7d5537, OldWood = Grain.Wood | 0x5a3d28,
        Straw = 0xd9b970, Hemp = 0xcbb382, Leaf = 0x6fa455;
    public const uint Gold = Palette.Gold, Lacquer = Palette.Lacquer, Green = 0x3f7a5f, Iron = 0x4c545c, Bronze = 0xa07a3a, Steel = Palette.Steel,
        Paper = 0xf3ead6, Pitch = 0x2b2422;
    public const uint Ember = Grain.Glow | 0xff9a3c, Candle = Grain.Glow | 0xf0502e;

    /// <summary>One that hangs, around its middle.</summary>
    public static Shape Lantern(this Shape s, Vector3 at, float size = 1, uint paper = Candle) => s.Placed(at, default, new(size), () => s
        .Ball(paper, default, new(0.21f, 0.18f, 0.21f), 4, 8)
        .Tube(Gold, 6, 1, (new(0, -0.21f, 0), 0.09f), (new(0, -0.16f, 0), 0.11f)).Tube(Gold, 6, 1, (new(0, 0.16f, 0), 0.11f), (new(0, 0.21f, 0), 0.07f))
        .Tube(Gold, 3, 1, (new(0, -0.46f, 0), 0.03f), (new(0, -0.2f, 0), 0.017f)).Tube(Pitch, 3, 1, (new(0, 0.2f, 0), 0.01f), (new(0, 0.36f, 0), 0.01f)));

    /// <summary>Tongues of flame that lean on each other.</summary>
    public static Shape Fire(this Shape s, Vector3 at, float size) => s.Placed(at, default, new(size), () =>
    {
        for (var i = 0; i < 5; i++)
        {
            // Steps of 1.26 radians spread five tongues over a full turn. The remainder varies
            // their heights without dice: about 0.42, 0.49, 0.56, 0.63 and 0.70.
            var (way, high) = (new Vector3(MathF.Cos(i * 1.26f), 0, MathF.Sin(i * 1.26f)), new Vector3(0, 0.42f + (i * 0.37f % 0.3f), 0));
            // The tip sits closer to the middle than the belly, 0.12 against 0.27, which makes the
            // tongues lean inwards.
            s.Tube(i % 2 == 0 ? Ember : Grain.Glow | 0xf4761e, 5, 1, (way * 0.2f, 0.15f), ((way * 0.27f) + (high * 0.4f), 0.13f), ((way * 0.12f) + high, 0.004f));
        }
        s.Tube(Grain.Glow | 0xffe07a, 5, 1, (default, 0.2f), (new(0.03f, 0.3f, 0), 0.16f), (new(-0.03f, 0.8f, 0.02f), 0.004f));
    });

    /// <summary>What stands on the ground is darker at its foot.</summary>
    public static Shape Grounded(this Shape s) => s.Tint(at => 0.81f + (0.19f * Math.Clamp(at.Y, 0, 1)));
}
