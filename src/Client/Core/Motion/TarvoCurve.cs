namespace Client;

/// <summary>A smooth way through two points or more. Its parameter runs from 0 to 1, each section taking an equal share.</summary>
public sealed class TarvoCurve
{
    private const int Chords = 20;

    public readonly Vector3[] points;

    /// <summary>The points, with a mirrored one beyond each end.</summary>
    public readonly Vector3[] pts;

    /// <summary>How far along the way each point lies.</summary>
    public readonly float[] lengthDistribute;

    public readonly float length;

    public TarvoCurve(IEnumerable<Vector3> points)
    {
        this.points = [.. points];
        ArgumentOutOfRangeException.ThrowIfLessThan(this.points.Length, 2, nameof(points));
        pts = PathControlPointGenerator(this.points);
        lengthDistribute = new float[this.points.Length];
        length = CulculatePathLength();
    }

    public static Vector3[] PathControlPointGenerator(Vector3[] path) => [path[0] + (path[0] - path[1]), .. path, path[^1] + (path[^1] - path[^2])];

    /// <summary>The place at a parameter, and the derivative there.</summary>
    public static Vector3 Interp(Vector3[] pts, float t, out Vector3 tangent)
    {
        var sections = pts.Length - 3;
        var k = Math.Clamp((int)MathF.Floor(t * sections), 0, sections - 1);
        var u = (t * sections) - k;
        var a = pts[k];
        var b = pts[k + 1];
        var c = pts[k + 2];
        var d = pts[k + 3];
        var (cubic, square, linear) = (-a + (3 * b) - (3 * c) + d, (2 * a) - (5 * b) + (4 * c) - d, c - a);
        tangent = 0.5f * ((3 * cubic * u * u) + (2 * square * u) + linear);
        return 0.5f * ((cubic * u * u * u) + (square * u * u) + (linear * u) + (2 * b));
    }

    /// <summary>The place at a parameter, and the direction there.</summary>
    public Vector3 Interp(float t, out Vector3 tangent)
    {
        var place = Interp(pts, t, out tangent);
        tangent = Unit(tangent);
        return place;
    }

    public float CulculatePathLength()
    {
        var count = Chords * (points.Length - 1);
        var (last, sum) = (Interp(pts, 0, out _), 0f);
        for (var i = 1; i <= count; i++)
        {
            var next = Interp(pts, (float)i / count, out _);
            (sum, last) = (sum + Vector3.Distance(last, next), next);
            if (i % Chords == 0)
            {
                lengthDistribute[i / Chords] = sum;
            }
        }
        return sum;
    }

    /// <summary>Goes on by some metres; the parameter is 1 at the end.</summary>
    public Vector3 MoveAlongPath(ref float t, float distance, out Vector3 dir)
    {
        var sections = points.Length - 1;
        for (var k = Math.Clamp((int)MathF.Floor(sections * t), 0, sections - 1); k < sections; k++)
        {
            var (from, to) = (lengthDistribute[k], lengthDistribute[k + 1]);
            var reached = Geometry.Lerp(from, to, (sections * t) - k);
            if (to > from && reached + distance <= to)
            {
                t += distance / (to - from) / sections;
                return Interp(t, out dir);
            }
            (t, distance) = ((k + 1f) / sections, reached + distance - to);
        }
        (t, dir) = (1, Unit(pts[^1] - pts[^2]));
        return points[^1];
    }

    private static Vector3 Unit(Vector3 way) => way == default ? default : Vector3.Normalize(way);
}
