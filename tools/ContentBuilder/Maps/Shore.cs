using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Keeps people out of the rivers: low walls where the ground goes under water, below the decks of the bridges.</summary>
internal static class Shore
{
    private const float Top = Land.Water + 1, Foot = Land.Water - 2.5f, Thickness = 0.3f;

    public static Mesh Walls(Land land, Land.Way river)
    {
        var shape = new Shape();
        foreach (int side in (int[])[-1, 1])
        {
            Vector2? last = null;
            for (int i = 0; i + 1 < river.Points.Length; i++)
            {
                Vector2 way = river.Points[i + 1] - river.Points[i], across = Vector2.Normalize(new Vector2(way.Y, -way.X)) * side;
                int steps = Math.Max(1, (int)(way.Length() / 2));
                for (int step = 0; step < steps; step++)
                {
                    Vector2 next = WaterLine(land, river.Points[i] + (way * step / steps), across, river.Width);
                    if (last is { } from && Vector2.Distance(from, next) is > 0.1f and < 12)
                    {
                        Add(shape, from, next);
                    }
                    last = next;
                }
            }
        }
        return shape.ToSolid("shore") ?? new("shore", [], []);
    }

    private static Vector2 WaterLine(Land land, Vector2 middle, Vector2 across, float width)
    {
        float far = 0;
        while (far < width + 8 && land.HeightAt(middle.X + (across.X * far), middle.Y + (across.Y * far)) < Land.Water)
        {
            far += 0.25f;
        }
        return middle + (across * far);
    }

    private static void Add(Shape shape, Vector2 a, Vector2 b)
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
        shape.Solid([.. foot.Select(corner => new Vector3(corner.X, Foot, corner.Y)), .. foot.Select(corner => new Vector3(corner.X, Top, corner.Y))]);
    }
}
