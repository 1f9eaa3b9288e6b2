namespace ContentBuilder;

/// <summary>The ground of a map: how high it lies and what covers it, from hills, level places, rivers and roads.</summary>
internal sealed class Land
{
    /// <summary>How high water stands everywhere.</summary>
    public const float Water = -0.7f;

    private const float Bed = -1.9f;

    public sealed record Way(float Width, uint Colour, Vector2[] Points);

    /// <summary>Earth that feet have laid bare is painted into the meadow; stone lies on it.</summary>
    public sealed record Road(float Width, bool IsStone, Vector2[] Points);

    public sealed record Paving(bool IsStone, Vector2 From, Vector2 To);

    public List<(Vector2 At, float Radius, float Height)> Levels { get; } = [];

    public List<Way> Rivers { get; } = [];

    public List<Road> Roads { get; } = [];

    public List<Paving> Pavings { get; } = [];

    /// <summary>All bridges, with the direction in which one crosses them.</summary>
    public List<(Vector2 Middle, float Yaw)> Bridges { get; } = [];

    public Vector2 Size { get; set; } = new(100);

    public uint Grass { get; set; } = 0x7fae48;

    /// <summary>How much tall grass and how many flowers grow, 0 to 1.</summary>
    public float Lush { get; set; } = 0.55f;

    /// <summary>Height and width of the hills.</summary>
    public (float Height, float Width) Hills { get; set; } = (0, 40);

    /// <summary>Beyond this distance from the middle the land rises, this much a metre.</summary>
    public (float Start, float Slope) Rim { get; set; } = (float.MaxValue, 0);

    public float HeightAt(float x, float z)
    {
        Vector2 at = new(x, z);
        var height = Hills.Height * MathF.Max(0, 0.4f + Noise(at / Hills.Width) + (0.4f * Noise(at * 2.7f / Hills.Width)));
        var beyond = MathF.Max(MathF.Abs(x), MathF.Abs(z)) - Rim.Start;
        height += beyond > 0 ? beyond * Rim.Slope * (0.55f + (0.3f * Noise(at / 26))) : 0;
        foreach ((var middle, var radius, var level) in Levels)
        {
            var outside = Vector2.Distance(at, middle) - radius;
            height = float.Lerp(level, height, Smooth(outside / Math.Clamp(radius * 0.8f, 10, 26)));
        }
        foreach (var river in Rivers)
        {
            var bank = Distance(at, river.Points) - (river.Width / 2);
            // The higher the land, the wider the valley: its floor is level, so that bridges meet it.
            height *= Smooth((bank - 4) / (8 + (MathF.Min(MathF.Abs(height), 8) * 3)));
            height = float.Lerp(Bed, height, Smooth((bank + 3) / 6.2f));
        }
        return height;
    }

    public uint ColourAt(float x, float z)
    {
        var height = HeightAt(x, z);
        return ColourAt(x, z, height, Vector3.Normalize(new(height - HeightAt(x + 1, z), 1, height - HeightAt(x, z + 1))));
    }

    /// <summary>The colour of the ground where height and slope are known.</summary>
    public uint ColourAt(float x, float z, float height, Vector3 normal)
    {
        var steep = (MathF.Abs(normal.X) + MathF.Abs(normal.Z)) / MathF.Max(normal.Y, 0.05f);
        Vector2 at = new(x, z);
        // Grass is yellower here and greener there; snow is not.
        var green = Math.Clamp(4 * Palette.Saturation(Grass), 0, 1);
        var colour = Palette.Mix(Grass, Palette.Mix(Grass, 0xcfcb58, 0.45f * green), Math.Clamp(0.5f + (0.6f * Noise(at / 9)), 0, 1));
        colour = Palette.Mix(colour, Palette.Mix(Grass, 0x24684c, 0.5f * green), Math.Clamp(Noise(at / 23) * 0.9f, 0, 1));
        colour = Palette.Mix(colour, Noise(at * 3.3f) > 0 ? Palette.Lighter(colour, 0.12f) : Palette.Darker(colour, 0.14f), MathF.Abs(Noise(at * 3.3f)));
        colour = Palette.Mix(colour, Palette.Mix(Grass, 0x24584c, 0.6f * green), Smooth((steep - 0.35f) * 1.6f));
        colour = Palette.Mix(0xe6d3a0, colour, Smooth((height - Water - 0.1f) / 0.55f));
        return Palette.Mix(0x6d7a66, colour, Smooth((height - Water + 1.2f) / 1.2f));
    }

    /// <summary>The middle of the nearest river, the direction across it, and its width.</summary>
    public (Vector2 Middle, float Yaw, float Width) Crossing(Vector2 near)
    {
        (var river, var from, var to) = Rivers.Count == 0 ? throw new InvalidDataException("there is no river")
            : Rivers.SelectMany(river => river.Points.Zip(river.Points.Skip(1), (from, to) => (river, from, to)))
                .MinBy(part => Distance(near, [part.from, part.to]));
        var way = Vector2.Normalize(to - from);
        return (from + (way * Vector2.Dot(near - from, way)), float.RadiansToDegrees(MathF.Atan2(-way.Y, way.X)), river.Width);
    }

    /// <summary>How far a place is from water, roads and paved squares.</summary>
    public float Free(Vector2 at) => Rivers.Aggregate(Paved(at), (free, river) => MathF.Min(free, Distance(at, river.Points) - (river.Width / 2)));

    /// <summary>How far a place is from roads and paved squares; negative on them.</summary>
    public float Paved(Vector2 at, bool onlyStone = false)
    {
        var free = float.MaxValue;
        foreach (var road in Roads.Where(road => road.IsStone || !onlyStone))
        {
            free = MathF.Min(free, Distance(at, road.Points) - (road.Width / 2));
        }
        foreach (var paving in Pavings.Where(paving => paving.IsStone || !onlyStone))
        {
            var outside = Vector2.Max(Vector2.Max(paving.From - at, at - paving.To), Vector2.Zero);
            free = MathF.Min(free, outside.Length());
        }
        return free;
    }

    public static float Distance(Vector2 at, Vector2[] line)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i + 1 < line.Length; i++)
        {
            var way = line[i + 1] - line[i];
            var share = Math.Clamp(Vector2.Dot(at - line[i], way) / MathF.Max(way.LengthSquared(), 0.001f), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(at, line[i] + (way * share)));
        }
        return nearest;
    }

    /// <summary>A line with its corners rounded off.</summary>
    public static Vector2[] Rounded(Vector2[] line)
    {
        for (var pass = 0; pass < 3 && line.Length > 2; pass++)
        {
            List<Vector2> finer = [line[0]];
            for (var i = 0; i + 1 < line.Length; i++)
            {
                finer.Add(Vector2.Lerp(line[i], line[i + 1], i == 0 ? 0.5f : 0.25f));
                finer.Add(Vector2.Lerp(line[i], line[i + 1], i == line.Length - 2 ? 0.5f : 0.75f));
            }
            line = [.. finer, line[^1]];
        }
        return line;
    }

    private static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - (2 * share));
    }

    /// <summary>Soft noise from -1 to 1.</summary>
    public static float Noise(Vector2 at)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float fx = Smooth(at.X - x), fy = Smooth(at.Y - y);
        return float.Lerp(float.Lerp(Dice(x, y), Dice(x + 1, y), fx), float.Lerp(Dice(x, y + 1), Dice(x + 1, y + 1), fx), fy);

        static float Dice(int x, int y)
        {
            var n = unchecked(((uint)x * 374761393) + ((uint)y * 668265263));
            n = unchecked((n ^ (n >> 13)) * 1274126177);
            return ((n ^ (n >> 16)) & 0xffff) / 32767.5f - 1;
        }
    }
}
