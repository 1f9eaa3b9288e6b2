namespace ContentBuilder;

/// <summary>
/// Unseen walls that keep people where they can get away again: out of the rivers and off banks that nobody climbs, and away from the
/// end of the land.
/// </summary>
internal static class Shore
{
    private const float Foot = Land.Water - 2.5f, Thickness = 0.3f;

    /// <summary>Walls that pass under a bridge stay below its deck.</summary>
    private const float LowTop = Land.Water + 0.75f, BridgeReach = 24, DeckWidth = 3.4f;

    /// <summary>Goes round the land, a little way up the hills at its rim.</summary>
    public static Mesh Border(Land land)
    {
        const float Up = 6, Inside = 2, Depth = -40, Height = 120;
        var shape = new Shape();
        var end = Vector2.Min((land.Size / 2) - new Vector2(Inside), new(land.Rim.Start + Up));
        shape.Solid(new(end.X, Depth, 0), new(1, Height, end.Y * 2)).Solid(new(-end.X, Depth, 0), new(1, Height, end.Y * 2));
        shape.Solid(new(0, Depth, end.Y), new(end.X * 2, Height, 1)).Solid(new(0, Depth, -end.Y), new(end.X * 2, Height, 1));
        return shape.ToSolid("border")!;
    }

    public static Mesh Walls(Land land, Land.Way river)
    {
        var shape = new Shape();
        foreach (var side in (int[])[-1, 1])
        {
            Vector2? last = null;
            for (var i = 0; i + 1 < river.Points.Length; i++)
            {
                Vector2 way = river.Points[i + 1] - river.Points[i], across = Vector2.Normalize(new Vector2(way.Y, -way.X)) * side;
                var steps = Math.Max(1, (int)(way.Length() / 2));
                for (var step = 0; step < steps; step++)
                {
                    var next = Edge(land, river.Points[i] + (way * step / steps), across, river.Width);
                    if (last is { } from && Vector2.Distance(from, next) is > 0.1f and < 12)
                    {
                        Add(shape, from, next, IsAtBridge(land, from) || IsAtBridge(land, next) ? LowTop
                            : MathF.Max(land.HeightAt(from.X, from.Y), land.HeightAt(next.X, next.Y)) + 1.5f);
                    }
                    last = next;
                }
            }
        }
        return shape.ToSolid("shore") ?? new("shore", [], []);
    }

    private static bool IsAtBridge(Land land, Vector2 at) => land.Bridges.Exists(bridge =>
    {
        var way = at - bridge.Middle;
        (var x, var z) = MathF.SinCos(bridge.Yaw * (MathF.PI / 180));
        return way.Length() < BridgeReach && MathF.Abs((way.X * z) - (way.Y * x)) < DeckWidth;
    });

    /// <summary>Where the ground goes under water, or above that where the bank is too steep to climb.</summary>
    private static Vector2 Edge(Land land, Vector2 middle, Vector2 across, float width)
    {
        const float Step = 0.25f, Steep = 1, Bank = 8;
        float HeightAt(float far) => land.HeightAt(middle.X + (across.X * far), middle.Y + (across.Y * far));
        float edge = 0;
        while (edge < width + Bank && HeightAt(edge) < Land.Water)
        {
            edge += Step;
        }
        if (!IsAtBridge(land, middle))
        {
            for (float far = edge, end = edge + Bank; far < end; far += Step)
            {
                edge = HeightAt(far + Step) - HeightAt(far) > Steep * Step ? far + Step : edge;
            }
        }
        return middle + (across * edge);
    }

    private static void Add(Shape shape, Vector2 a, Vector2 b, float top)
    {
        Vector2 way = Vector2.Normalize(b - a), half = new Vector2(way.Y, -way.X) * (Thickness / 2);
        // A little longer than its part, so that no gap opens in bends.
        a -= way * 0.2f;
        b += way * 0.2f;
        Vector2[] foot = [a + half, b + half, b - half, a - half];
        if (((foot[1].X - foot[0].X) * (foot[2].Y - foot[0].Y)) - ((foot[1].Y - foot[0].Y) * (foot[2].X - foot[0].X)) < 0)
        {
            Array.Reverse(foot);
        }
        shape.Solid([.. foot.Select(corner => new Vector3(corner.X, Foot, corner.Y)), .. foot.Select(corner => new Vector3(corner.X, top, corner.Y))]);
    }
}
