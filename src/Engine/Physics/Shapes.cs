/*
 * Answers overlap, ray and distance questions about capsules and boxes, and about the bare lines
 * and triangles that the walker's capsule is tested against. Overlap and Ray look at IsRound and
 * hand over to one private test for each pairing. A capsule is treated as a core line thickened by
 * its radius, so its overlap tests come down to a squared distance compared with a squared radius.
 * Tests against a box first move the other thing into that box's own frame, where the box lies
 * round the origin. Ray distances count in multiples of the direction passed in, so they are
 * lengths only if that direction has length one.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Overlaps, rays and distances of simple shapes; keeps nothing.</summary>
internal static class Shapes
{
    /// <summary>
    /// Shapes that just touch overlap. CapsuleBox takes the capsule first, so the arguments swap
    /// when the box comes first.
    /// </summary>
    public static bool Overlap(in Shape a, in Shape b)
    {
        if (a.IsRound)
        {
            return b.IsRound ? Capsules(a, b) : CapsuleBox(a, b);
        }
        return b.IsRound ? CapsuleBox(b, a) : Boxes(a, b);
    }

    /// <summary>Where a ray first enters the shape. A ray that starts inside does not hit it.</summary>
    public static bool Ray(in Shape shape, Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal) =>
        shape.IsRound
            ? RayCapsule(shape, from, direction, limit, out distance, out normal)
            : RayBox(shape, from, direction, limit, out distance, out normal);

    /// <summary>One over each part of a direction, without infinities: these would lose rays that run along an edge.</summary>
    public static Vector3 Inverse(Vector3 direction) => new(Inverse(direction.X), Inverse(direction.Y), Inverse(direction.Z));

    /// <summary>Whether a ray passes through an axis-aligned box before the limit.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool RayBounds(Vector3 from, Vector3 inverse, float limit, Vector3 min, Vector3 max, out float enter)
    {
        // Along each axis the ray crosses the box's two planes at these distances. From x = -3
        // with inverse 1, a box from -1 to 1 gives 2 and 4.
        var a = (min - from) * inverse;
        var b = (max - from) * inverse;
        // A negative direction meets the max plane first, so the two are sorted before use.
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        // The ray is inside only once it has passed the near plane of all three axes, hence the
        // largest. The zero keeps boxes behind the start out and makes enter 0 for a start inside.
        enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        return enter <= MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, limit));
    }

    /// <summary>Hits either side of a triangle; rays through its edges count.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool RayTriangle(Vector3 from, Vector3 direction, Vector3 a, Vector3 ab, Vector3 ac, float limit, out float distance)
    {
        // Lets a ray through an edge shared by two triangles hit at least one of them despite
        // rounding. It is a share of the triangle's sides, not a length.
        const float Slack = 1e-5f;
        distance = 0;
        var p = Vector3.Cross(direction, ac);
        var volume = Vector3.Dot(ab, p);
        // Near zero the ray runs along the triangle's plane or the triangle has no area; dividing
        // would give nonsense. The sign is ignored, so both sides can be hit.
        if (MathF.Abs(volume) < 1e-12f)
        {
            return false;
        }
        var scale = 1 / volume;
        var s = from - a;
        // u and v are the shares of ab and ac that lead from a to the hit; inside, neither is
        // negative and their sum is at most 1.
        var u = Vector3.Dot(s, p) * scale;
        if (u < -Slack || u > 1 + Slack)
        {
            return false;
        }
        var q = Vector3.Cross(s, ab);
        var v = Vector3.Dot(direction, q) * scale;
        if (v < -Slack || u + v > 1 + Slack)
        {
            return false;
        }
        // Also written when the hit lies behind the start or past the limit, so callers may use it
        // only after true.
        distance = Vector3.Dot(ac, q) * scale;
        return distance >= 0 && distance <= limit;
    }

    /// <summary>
    /// Finds which region p lies in, corners and edges before the face, and stops at the first that
    /// fits. The dot products place p along ab and ac as seen from each corner.
    /// </summary>
    public static Vector3 ClosestOnTriangle(Vector3 p, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, ap = p - a;
        float d1 = Vector3.Dot(ab, ap), d2 = Vector3.Dot(ac, ap);
        if (d1 <= 0 && d2 <= 0)
        {
            return a;
        }
        var bp = p - b;
        float d3 = Vector3.Dot(ab, bp), d4 = Vector3.Dot(ac, bp);
        if (d3 >= 0 && d4 <= d3)
        {
            return b;
        }
        // vc, vb and va are the unscaled weights of c, b and a for p dropped onto the plane. One
        // that is not positive puts p on or beyond the opposite edge.
        var vc = (d1 * d4) - (d3 * d2);
        if (vc <= 0 && d1 >= 0 && d3 <= 0)
        {
            // d1 - d3 is the squared length of ab, so it is zero only when a and b coincide. With
            // d1 = 1 and d3 = -3 the point lies a quarter of the way to b.
            return a + (ab * (d1 == d3 ? 0 : d1 / (d1 - d3)));
        }
        var cp = p - c;
        float d5 = Vector3.Dot(ab, cp), d6 = Vector3.Dot(ac, cp);
        if (d6 >= 0 && d5 <= d6)
        {
            return c;
        }
        var vb = (d5 * d2) - (d1 * d6);
        if (vb <= 0 && d2 >= 0 && d6 <= 0)
        {
            return a + (ac * (d2 == d6 ? 0 : d2 / (d2 - d6)));
        }
        var va = (d3 * d6) - (d5 * d4);
        if (va <= 0 && d4 >= d3 && d5 >= d6)
        {
            var part = d4 - d3 + (d5 - d6);
            return b + ((c - b) * (part == 0 ? 0 : (d4 - d3) / part));
        }
        // The sum is the squared length of the cross product of ab and ac; a triangle without area
        // gives zero and falls back to a.
        var whole = va + vb + vc;
        return whole == 0 ? a : a + (((ab * vb) + (ac * vc)) / whole);
    }

    /// <summary>The points of two lines (each from p to p + way) that are closest to each other.</summary>
    public static void ClosestOnLines(Vector3 p, Vector3 wayP, Vector3 q, Vector3 wayQ, out Vector3 onP, out Vector3 onQ)
    {
        var r = p - q;
        float a = wayP.LengthSquared(), e = wayQ.LengthSquared(), f = Vector3.Dot(wayQ, r);
        float s = 0, t = 0;
        // Lines shorter than about a millionth count as points, which keeps the divisions below
        // from running into zero.
        if (a > 1e-12f && e > 1e-12f)
        {
            float c = Vector3.Dot(wayP, r), b = Vector3.Dot(wayP, wayQ);
            var divisor = (a * e) - (b * b);
            // For parallel lines the divisor vanishes and many pairs are equally close, so s
            // starts at 0 and the steps below correct it.
            s = divisor > 1e-9f * a * e ? Math.Clamp(((b * f) - (c * e)) / divisor, 0, 1) : 0;
            t = ((b * s) + f) / e;
            // When t leaves its line it is held at that end, and s must be found anew for that
            // end. Two lines along x, both 4 long and starting at 0 and 3, give s = 0 and t =
            // -0.75; then t = 0 and s = 0.75, which is x = 3 on the first.
            if (t < 0)
            {
                t = 0;
                s = Math.Clamp(-c / a, 0, 1);
            }
            else if (t > 1)
            {
                t = 1;
                s = Math.Clamp((b - c) / a, 0, 1);
            }
        }
        else if (a > 1e-12f)
        {
            s = Math.Clamp(-Vector3.Dot(wayP, r) / a, 0, 1);
        }
        else if (e > 1e-12f)
        {
            t = Math.Clamp(f / e, 0, 1);
        }
        onP = p + (wayP * s);
        onQ = q + (wayQ * t);
    }

    /// <summary>
    /// The squared distance from a line to a box round the origin. Along the line the squared distance bends upwards only, and its
    /// slope changes evenly between the planes of the box; so the planes narrow the place down and the rest is a straight line.
    /// </summary>
    public static float LineToBox(Vector3 from, Vector3 way, Vector3 half)
    {
        float low = 0, high = 1;
        float slopeLow = Slope(from, way, half, 0), slopeHigh = Slope(from, way, half, 1);
        // A distance that does not shrink at the start can only grow later, so the start is
        // nearest; the same holds in reverse for the end.
        if (slopeLow >= 0)
        {
            return ToBox(from, half);
        }
        if (slopeHigh <= 0)
        {
            return ToBox(from + way, half);
        }
        for (var axis = 0; axis < 3; axis++)
        {
            var step = way[axis];
            // A line that runs along these planes never crosses them.
            if (MathF.Abs(step) < 1e-12f)
            {
                continue;
            }
            for (var side = -1; side <= 1; side += 2)
            {
                // Each crossing inside the bracket replaces one end, keeping the slope negative at
                // low and not negative at high. Afterwards no plane is left between them.
                var t = ((side * half[axis]) - from[axis]) / step;
                if (t <= low || t >= high)
                {
                    continue;
                }
                var slope = Slope(from, way, half, t);
                if (slope < 0)
                {
                    (low, slopeLow) = (t, slope);
                }
                else
                {
                    (high, slopeHigh) = (t, slope);
                }
            }
        }
        // The zero of the straight slope: from -1 at 0.25 to 3 at 0.75 it lies at 0.375.
        var at = slopeHigh == slopeLow ? low : low - (slopeLow * (high - low) / (slopeHigh - slopeLow));
        return ToBox(from + (way * at), half);
    }

    /// <summary>
    /// With an infinity, a start exactly on a plane would give zero times infinity, which is NaN.
    /// Here it gives zero.
    /// </summary>
    private static float Inverse(float d) => 1 / (MathF.Abs(d) < 1e-18f ? 1e-18f : d);

    /// <summary>
    /// Parts within the box count as zero: (3, 0.5, 5) against halves of 1 gives 4 + 0 + 16 = 20.
    /// </summary>
    private static float ToBox(Vector3 point, Vector3 half) =>
        Vector3.Max(Vector3.Abs(point) - half, Vector3.Zero).LengthSquared();

    /// <summary>
    /// Half the true slope of the squared distance; LineToBox uses only its sign and ratios, so the
    /// factor drops out.
    /// </summary>
    private static float Slope(Vector3 from, Vector3 way, Vector3 half, float t)
    {
        var point = from + (way * t);
        return Vector3.Dot(point - Vector3.Clamp(point, -half, half), way);
    }

    /// <summary>
    /// Half.Y is half the core line without the round ends, so the core starts that far below the
    /// centre and is twice as long.
    /// </summary>
    private static bool Capsules(in Shape a, in Shape b)
    {
        var reach = a.Radius + b.Radius;
        ClosestOnLines(
            a.Center - (a.Y * a.Half.Y), a.Y * (2 * a.Half.Y), b.Center - (b.Y * b.Half.Y), b.Y * (2 * b.Half.Y),
            out var onA, out var onB);
        return Vector3.DistanceSquared(onA, onB) <= reach * reach;
    }

    /// <summary>
    /// The radius is compared unchanged, so the box's frame must keep lengths.
    /// </summary>
    private static bool CapsuleBox(in Shape capsule, in Shape box)
    {
        var from = box.Inside(capsule.Center - (capsule.Y * capsule.Half.Y));
        var way = box.InsideDirection(capsule.Y) * (2 * capsule.Half.Y);
        return LineToBox(from, way, box.Half) <= capsule.Radius * capsule.Radius;
    }

    /// <summary>
    /// Two boxes are apart exactly when some axis separates their shadows. Candidates are the three
    /// axes of each box and the nine cross products of their edges. Everything is in a's frame,
    /// where a's own axes need only the cheap comparison with reach.
    /// </summary>
    private static bool Boxes(in Shape a, in Shape b)
    {
        var way = a.Inside(b.Center);
        Vector3 x = a.InsideDirection(b.X), y = a.InsideDirection(b.Y), z = a.InsideDirection(b.Z);
        var reach = a.Half + (Vector3.Abs(x) * b.Half.X) + (Vector3.Abs(y) * b.Half.Y) + (Vector3.Abs(z) * b.Half.Z);
        if (MathF.Abs(way.X) > reach.X || MathF.Abs(way.Y) > reach.Y || MathF.Abs(way.Z) > reach.Z)
        {
            return false;
        }
        return !Apart(x, way, a.Half, x, y, z, b.Half) && !Apart(y, way, a.Half, x, y, z, b.Half) && !Apart(z, way, a.Half, x, y, z, b.Half)
            && !Edges(Vector3.UnitX, way, a.Half, x, y, z, b.Half)
            && !Edges(Vector3.UnitY, way, a.Half, x, y, z, b.Half)
            && !Edges(Vector3.UnitZ, way, a.Half, x, y, z, b.Half);
    }

    private static bool Edges(Vector3 axis, Vector3 way, Vector3 half, Vector3 x, Vector3 y, Vector3 z, Vector3 other) =>
        Apart(Vector3.Cross(axis, x), way, half, x, y, z, other)
        || Apart(Vector3.Cross(axis, y), way, half, x, y, z, other)
        || Apart(Vector3.Cross(axis, z), way, half, x, y, z, other);

    /// <summary>
    /// The axis needs no unit length, as both sides grow with it. Cross products of nearly parallel
    /// edges are skipped: they are almost zero, and rounding would decide.
    /// </summary>
    private static bool Apart(Vector3 axis, Vector3 way, Vector3 half, Vector3 x, Vector3 y, Vector3 z, Vector3 other) =>
        axis.LengthSquared() > 1e-8f
        && MathF.Abs(Vector3.Dot(way, axis)) > Vector3.Dot(half, Vector3.Abs(axis))
            + (other.X * MathF.Abs(Vector3.Dot(x, axis)))
            + (other.Y * MathF.Abs(Vector3.Dot(y, axis)))
            + (other.Z * MathF.Abs(Vector3.Dot(z, axis)));

    private static bool RayBox(in Shape box, Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal)
    {
        var start = box.Inside(from);
        var way = box.InsideDirection(direction);
        normal = default;
        // Distance 0 means the start is inside or on the surface, which is no hit.
        if (!RayBounds(start, Inverse(way), limit, -box.Half, box.Half, out distance) || distance <= 0)
        {
            return false;
        }
        var at = start + (way * distance);
        // The face that was hit is the one whose plane is closest to the point. With halves (1, 2,
        // 1) and the point (0.3, -2, 0.5) the gaps are 0.7, 0 and 0.5, so the normal is minus Y.
        var gap = Vector3.Abs(Vector3.Abs(at) - box.Half);
        normal = gap.X <= gap.Y && gap.X <= gap.Z ? box.X * MathF.Sign(at.X)
            : gap.Y <= gap.Z ? box.Y * MathF.Sign(at.Y)
            : box.Z * MathF.Sign(at.Z);
        return true;
    }

    private static bool RayCapsule(in Shape capsule, Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal)
    {
        var axis = capsule.Y;
        var start = from - capsule.Center;
        float along = Vector3.Dot(start, axis), step = Vector3.Dot(direction, axis);
        distance = float.PositiveInfinity;
        normal = default;
        var inner = Math.Clamp(along, -capsule.Half.Y, capsule.Half.Y);
        var square = capsule.Radius * capsule.Radius;
        // A start within the radius of the core line is inside the capsule.
        if ((start - (axis * inner)).LengthSquared() <= square)
        {
            return false;
        }
        // Without the part along the axis, the endless cylinder becomes a circle round the origin.
        Vector3 sideStart = start - (axis * along), sideStep = direction - (axis * step);
        // The capsule lies within that cylinder, so an entry between the ends is the first
        // contact. Otherwise, as with a ray along the axis, only the end spheres can be hit.
        if (Enter(sideStart, sideStep, square, out var t) && MathF.Abs(along + (step * t)) <= capsule.Half.Y)
        {
            distance = t;
        }
        else
        {
            for (var side = -1; side <= 1; side += 2)
            {
                if (Enter(start - (axis * (side * capsule.Half.Y)), direction, square, out t) && t < distance)
                {
                    distance = t;
                }
            }
        }
        // Written as a negation so that NaN fails too.
        if (!(distance <= limit))
        {
            return false;
        }
        var at = start + (direction * distance);
        // The hit lies one radius from the nearest core point, so the division gives length one.
        normal = (at - (axis * Math.Clamp(Vector3.Dot(at, axis), -capsule.Half.Y, capsule.Half.Y))) / capsule.Radius;
        return true;
    }

    /// <summary>
    /// Solves for where the squared distance from the origin equals square and takes the smaller
    /// root, the way in. From x = -5 with way 1 and square 4: b = -5, c = 21, root = 4, t = 3. A
    /// start inside gives a negative t and no hit.
    /// </summary>
    private static bool Enter(Vector3 start, Vector3 way, float square, out float t)
    {
        float a = way.LengthSquared(), b = Vector3.Dot(start, way), c = start.LengthSquared() - square;
        var root = (b * b) - (a * c);
        t = 0;
        if (a < 1e-12f || root < 0)
        {
            return false;
        }
        t = (-b - MathF.Sqrt(root)) / a;
        return t >= 0;
    }
}
