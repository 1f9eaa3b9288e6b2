using SkiaSharp;

namespace ContentBuilder;

/// <summary>The colours of the game's look: ink on old paper, lacquer red, gold for what matters, jade for success.</summary>
internal static class Palette
{
    public const uint Ink = 0x2a211c, InkSoft = 0x4a3b30, Paper = 0xf0e3c6, PaperLight = 0xfaf3e0, PaperDark = 0xdcc8a0, PaperEdge = 0xb89a6a;
    public const uint Lacquer = 0xb23a2a, LacquerLight = 0xd4583f, LacquerDark = 0x7a2018, Night = 0x2b2422, NightLight = 0x453833;
    public const uint Gold = 0xdba63f, GoldLight = 0xf8dd94, GoldDark = 0x94641f;
    public const uint Jade = 0x3f9470, JadeLight = 0x74c49c, JadeDark = 0x235d47;
    public const uint Steel = 0xc3ccd2, SteelLight = 0xf1f5f6, SteelDark = 0x76838d;
    public const uint Wood = 0x9a6439, WoodLight = 0xc18a55, WoodDark = 0x5f3a20;
    public const uint White = 0xffffff, Black = 0x000000;

    /// <summary>Light and dark tone of the six qualities, from 1 (grey) to 6 (red).</summary>
    public static readonly (uint Light, uint Dark)[] Qualities =
    [
        (0xa99c86, 0x6f6555), (0xb3aca0, 0x736c62), (0x86c76d, 0x3f7a37), (0x6fb2e4, 0x2d659f),
        (0xc08ae6, 0x71409c), (0xf6ae4c, 0xb0621a), (0xee6a55, 0x9c2620),
    ];

    public static SKColor Colour(uint rgb, float alpha = 1) =>
        new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, (byte)Math.Clamp(MathF.Round(alpha * 255), 0, 255));

    /// <summary>A colour between two others, of the grain of the first.</summary>
    public static uint Mix(uint from, uint to, float share)
    {
        uint Channel(int shift) => (uint)MathF.Round(((from >> shift) & 255) + ((((int)(to >> shift) & 255) - ((int)(from >> shift) & 255)) * share)) << shift;
        return (from & Grain.Mask) | Channel(16) | Channel(8) | Channel(0);
    }

    public static uint Lighter(uint colour, float share = 0.3f) => Mix(colour, 0xfff6e0, share);

    public static uint Darker(uint colour, float share = 0.3f) => Mix(colour, 0x1c1210, share);

    /// <summary>0 for grey, 1 for a pure colour.</summary>
    public static float Saturation(uint colour)
    {
        uint[] parts = [(colour >> 16) & 255, (colour >> 8) & 255, colour & 255];
        return 1 - (parts.Min() / (float)Math.Max(parts.Max(), 1));
    }
}
