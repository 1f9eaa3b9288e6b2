namespace Engine;

/// <summary>The picture of particles that were given none: a round spot that fades towards its edge.</summary>
internal static class SoftDot
{
    private const int Size = 32;

    public static Material[] Materials { get; } = [new("Tarvo/Smoke", Draw())];

    private static Texture Draw()
    {
        Texture texture = new("soft dot", Size, Size);
        for (var y = 0; y < Size; y++)
        {
            for (var x = 0; x < Size; x++)
            {
                float right = (x + 0.5f) / Size * 2 - 1, up = (y + 0.5f) / Size * 2 - 1;
                var light = Math.Clamp(1 - MathF.Sqrt(right * right + up * up), 0, 1);
                texture.Pixels.AsSpan((y * Size + x) * 4, 4).Fill((byte)(light * light * (3 - 2 * light) * 255));
            }
        }
        return texture;
    }
}
