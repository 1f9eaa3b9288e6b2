namespace ContentBuilder;

/// <summary>What a piece of scenery is made of. It is a part of its colour: <c>Grain.Wood | 0x7d5537</c>.</summary>
internal static class Grain
{
    /// <summary>These have a pattern, each in a channel of <see cref="GroundPictures.OfGrains"/>.</summary>
    public const uint Tiles = 1 << 24, Wood = 2 << 24, Brick = 3 << 24, Rough = 4 << 24;

    /// <summary>Moves in the wind.</summary>
    public const uint Leaf = 5 << 24;

    /// <summary>Has a light of its own.</summary>
    public const uint Glow = 6 << 24;

    public const uint Mask = 0xff000000;
}
