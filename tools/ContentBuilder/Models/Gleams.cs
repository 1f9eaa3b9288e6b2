namespace ContentBuilder;

/// <summary>Shapes of light for effects: white at the heart, their colour round it, nothing at the edge. Each is about a metre large.</summary>
internal static class Gleams
{
    /// <summary>A place, how white it is (below 0: how dark), and how well it is seen.</summary>
    private readonly record struct Spot(Vector3 At, float White, float Alpha);

    /// <summary>Bands: each gives the spots across it, for a share of its length.</summary>
    private static readonly Dictionary<string, (int Steps, Func<float, Spot[]>[] Bands)> s_all = new()
    {
        // A cut from left to right, on the level.
        ["crescent"] = (24, [t => Arc(-85 + (170 * t), 0.55f * MathF.Sin(MathF.PI * t * t * 0.98f), MathF.Min(1, t * 2.2f))]),
        ["wave"] = (56, [t => Arc(360 * t, 0.3f, 1)]),
        ["pool"] = (32, [t => [new(default, 0, 1), new(Round(360 * t) * 0.7f, 0, 0.85f), new(Round(360 * t), 0, 0)]]),
        ["pillar"] = (66, [t => Tongue(Round(360 * t), MathF.Abs(MathF.Sin(t * MathF.PI * 11)) * (0.75f + (0.25f * MathF.Sin(t * MathF.Tau * 3))))]),
        ["beam"] = (10, [t => Across(new(0, 0, t), Vector3.UnitX * Taper(t)), t => Across(new(0, 0, t), Vector3.UnitY * Taper(t))]),
        ["bolt"] = (11, [t => Across(Jagged(t), Vector3.UnitX * 0.25f), t => Across(Jagged(t), Vector3.UnitZ * 0.25f)]),
        // The eight signs of change between two rings.
        ["trigrams"] = (32, [t => Line(360 * t, 0.98f), t => Line(360 * t, 0.5f), .. Enumerable.Range(0, 24).SelectMany(line => Strokes(line / 3, line % 3))]),
        // An arrow head on the ground that points ahead.
        ["arrow"] = (16, [t => Chevron((t * 2) - 1)]),
        ["cracks"] = (4, [.. Enumerable.Range(0, 9).Select<int, Func<float, Spot[]>>(ray => t => Crack(ray, t))]),
    };

    /// <summary>Null for an unknown name.</summary>
    public static Mesh? Make(string name, uint colour, uint alpha)
    {
        if (!s_all.TryGetValue(name, out var gleam))
        {
            return null;
        }
        List<MeshVertex> vertices = [];
        List<int> indices = [];
        foreach (var band in gleam.Bands)
        {
            for (var step = 0; step <= gleam.Steps; step++)
            {
                var row = band(step / (float)gleam.Steps);
                for (var i = 0; i < row.Length; i++)
                {
                    int here = vertices.Count, before = here - row.Length;
                    vertices.Add(new() { Position = row[i].At, Normal = Vector3.UnitY, Uv = new(0.5f), Color = Paint(row[i]) });
                    if (step > 0 && i > 0)
                    {
                        indices.AddRange([before - 1, before, here, before - 1, here, here - 1]);
                    }
                }
            }
        }
        return new(name, [.. vertices], [.. indices]);

        uint Paint(Spot spot) => Channel(16, spot) | (Channel(8, spot) << 8) | (Channel(0, spot) << 16) | ((uint)(alpha * spot.Alpha) << 24);

        uint Channel(int shift, Spot spot) => (uint)float.Lerp((colour >> shift) & 255, spot.White < 0 ? 0 : 255, MathF.Abs(spot.White));
    }

    private static Vector3 Round(float degrees) => new(MathF.Sin(float.DegreesToRadians(degrees)), 0, MathF.Cos(float.DegreesToRadians(degrees)));

    private static Spot[] Arc(float degrees, float depth, float alpha) =>
    [
        new(Round(degrees), 0.2f, alpha * 0.6f), new(Round(degrees) * (1 - (depth * 0.08f)), 0.95f, alpha),
        new(Round(degrees) * (1 - (depth * 0.34f)), 0.1f, alpha * 0.9f), new(Round(degrees) * (1 - depth), 0, 0),
    ];

    private static Spot[] Line(float degrees, float radius) =>
        [new(Round(degrees) * (radius - 0.025f), 0, 1), new(Round(degrees) * (radius + 0.025f), 0.5f, 1)];

    /// <summary>A line of a sign is whole or broken.</summary>
    private static Func<float, Spot[]>[] Strokes(int sign, int line)
    {
        Func<float, Spot[]> Stroke(float from, float to) => t => Line((sign * 45) + float.Lerp(from, to, t), 0.63f + (line * 0.11f));
        return ((sign >> line) & 1) == 1 ? [Stroke(-15, 15)] : [Stroke(-15, -3), Stroke(3, 15)];
    }

    /// <summary>Pillars flare out in tongues of different height.</summary>
    private static Spot[] Tongue(Vector3 foot, float height) =>
        [new(foot * 0.7f, 0.8f, 1), new((foot * 0.8f) with { Y = 0.08f + (0.3f * height * height) }, 0.1f, 0.3f + (0.5f * height)),
            new((foot * 1.15f) with { Y = 0.2f + height }, 0, 0)];

    private static Spot[] Across(Vector3 middle, Vector3 side) =>
        [new(middle - side, 0, 0), new(middle - (side * 0.45f), 0, 1), new(middle, 1, 1), new(middle + (side * 0.45f), 0, 1), new(middle + side, 0, 0)];

    /// <summary>Thickest near the tip.</summary>
    private static float Taper(float t) => 0.5f * MathF.Sin(MathF.PI * t * t);

    private static Vector3 Jagged(float t) => new(MathF.Sin(t * 97) * 0.55f * MathF.Min(1, t * 6), t, MathF.Sin(t * 61) * 0.4f * MathF.Min(1, t * 6));

    /// <summary>Dark at its edges, so that it shows on pale ground too, and fading towards its ends.</summary>
    private static Spot[] Chevron(float aside)
    {
        float away = MathF.Abs(aside), seen = 1 - (away * away * away);
        Vector3 At(float along) => new(aside * 0.5f, 0.03f, along - (0.42f * MathF.Sqrt((away * away) + 0.006f)));
        return [new(At(0.5f), -0.6f, 0), new(At(0.45f), -0.45f, seen * 0.75f), new(At(0.4f), 0.1f, seen), new(At(0.3f), 0.7f, seen), new(At(0.18f), 0, seen),
            new(At(0.12f), -0.45f, seen * 0.6f), new(At(0.02f), -0.6f, 0)];
    }

    private static Spot[] Crack(int ray, float t)
    {
        var degrees = (ray * 40) + (MathF.Sin((ray * 7) + (t * 23)) * 11);
        Vector3 middle = Round(degrees) * t * (0.8f + (0.2f * MathF.Sin(ray * 2.4f))), side = Round(degrees + 90) * 0.045f * (1 - t);
        return [new(middle - side, 0, 1), new(middle + side, 0, 1)];
    }
}
