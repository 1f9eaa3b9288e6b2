using tools.MapData;

namespace ContentBuilder;

/// <summary>A race course: rails without a gap on both sides, so that no gate can be ridden round.</summary>
internal sealed partial class MapRecipe
{
    /// <summary>The middle line of the race course; the last point is the first again.</summary>
    private Vector2[] _course = [];

    private static Vector2[] Looped(Vector2[] corners)
    {
        for (var pass = 0; pass < 3; pass++)
        {
            corners = [.. corners.Zip([.. corners[1..], corners[0]])
                .SelectMany(side => (Vector2[])[Vector2.Lerp(side.First, side.Second, 0.25f), Vector2.Lerp(side.First, side.Second, 0.75f)])];
        }
        return [.. corners, corners[0]];
    }

    private void Rails(float width)
    {
        const float Length = 3;
        var count = _course.Length - 1;
        foreach (var side in (int[])[-1, 1])
        {
            Vector2 Post(int i)
            {
                var way = Vector2.Normalize(_course[(i + 1) % count] - _course[(i + count - 1) % count]);
                return _course[i] + (new Vector2(way.Y, -way.X) * side * ((width / 2) + 0.3f));
            }
            for (var i = 0; i < count; i++)
            {
                (var way, var at) = (Post(i + 1) - Post(i), (Post(i) + Post(i + 1)) / 2);
                _taken.Add((at, Length));
                Stand("rail", _buildings, OnGround(at.X, at.Y), Geometry.Yaw(new(way.X, 0, way.Y)) - 90, new(way.Length() / Length, 1, 1));
            }
        }
    }

    private ReqMapItem Gate(string number, Vector2 near)
    {
        if (_course.Length == 0)
        {
            throw new InvalidDataException("a gate needs a course");
        }
        (var at, var way) = _course.Zip(_course[1..], (from, to) =>
            (At: Vector2.Lerp(from, to, Math.Clamp(Vector2.Dot(near - from, to - from) / Vector2.DistanceSquared(from, to), 0, 1)), Way: to - from))
            .MinBy(piece => Vector2.Distance(piece.At, near));
        return Point(FormattableString.Invariant($"point PT_RideMatch_Door {at.X} {at.Y} {Geometry.Yaw(new(way.X, 0, way.Y))} id={number}").Split(' '));
    }
}
