/*
 * Checks overlap and ray casting of capsules and boxes against a slower reference written here.
 * Any builds random shapes, Nearest finds the point of one shape closest to a given point, and
 * Distance goes back and forth between two shapes with it. The random seeds are fixed, so a
 * failing pair comes up again under the same number.
 */
namespace EngineTests;

public class ShapeTests
{
    /// <summary>Compares with a slow but simple search: going to and fro between the nearest points of two shapes ends at their distance.</summary>
    [Fact]
    public void Overlaps_agree_with_a_search_for_the_nearest_points()
    {
        var random = new Random(7);
        var touching = 0;
        for (var i = 0; i < 4000; i++)
        {
            Shape a = Any(random), b = Any(random);
            var distance = Distance(a, b);
            // The search closes in on a touching pair only gradually, so a small gap left after
            // its last step proves neither case.
            if (distance is > 1e-5f and < 0.02f)
            {
                continue;
            }
            var expected = distance <= 1e-5f;
            touching += expected ? 1 : 0;
            Assert.True(Shapes.Overlap(a, b) == expected && Shapes.Overlap(b, a) == expected, $"pair {i} at {distance}");
        }
        // Keeps the test from passing on pairs that nearly all touch or nearly all miss.
        Assert.InRange(touching, 500, 3500);
    }

    [Fact]
    public void A_ray_enters_a_shape_at_its_surface()
    {
        var random = new Random(3);
        var hits = 0;
        for (var i = 0; i < 2000; i++)
        {
            var shape = Any(random);
            // Aiming up to 2 beside the center on each axis makes some rays miss.
            Vector3 from = Spread(random, 6), way = Vector3.Normalize(shape.Center + Spread(random, 2) - from);
            if (!Shapes.Ray(shape, from, way, 100, out var distance, out var normal))
            {
                continue;
            }
            hits++;
            var point = from + (way * distance);
            Assert.True(Vector3.Distance(Nearest(shape, point), point) < 1e-3f);
            // From a surface point, 0.1 along a true outward normal is also about 0.1 away from
            // the shape. A tilted or inward normal would give less.
            Assert.True(Vector3.Distance(Nearest(shape, point + (normal * 0.1f)), point + (normal * 0.1f)) > 0.09f);
            Assert.True(Vector3.Dot(normal, way) < 0);
        }
        Assert.InRange(hits, 100, 1900);
    }

    private static Vector3 Spread(Random random, float reach) =>
        new(random.NextSingle() * 2 * reach - reach, random.NextSingle() * 2 * reach - reach, random.NextSingle() * 2 * reach - reach);

    private static Shape Any(Random random)
    {
        var center = Spread(random, 1.6f);
        // The fixed 0.3 keeps the quaternion from having length zero, which could not be
        // normalized.
        return random.Next(2) == 0
            ? Shape.Capsule(center, center + Spread(random, 1), 0.1f + random.NextSingle())
            : Shape.Box(center, new Vector3(0.1f) + Vector3.Abs(Spread(random, 1)), Quaternion.Normalize(new Quaternion(Spread(random, 1), 0.3f)));
    }

    private static Vector3 Nearest(in Shape s, Vector3 p)
    {
        if (!s.IsRound)
        {
            // Clamping in the box's own axes leaves an inner point where it is, so its distance is
            // 0.
            var inside = Vector3.Clamp(s.Inside(p), -s.Half, s.Half);
            return s.Center + s.X * inside.X + s.Y * inside.Y + s.Z * inside.Z;
        }
        var axis = s.Center + s.Y * Math.Clamp(Vector3.Dot(p - s.Center, s.Y), -s.Half.Y, s.Half.Y);
        var distance = Vector3.Distance(axis, p);
        // Returning inner points first also avoids dividing by zero for a point on the axis.
        return distance <= s.Radius ? p : axis + (p - axis) * (s.Radius / distance);
    }

    private static float Distance(in Shape a, in Shape b)
    {
        Vector3 p = a.Center, q = b.Center;
        for (var i = 0; i < 400; i++)
        {
            q = Nearest(b, p);
            p = Nearest(a, q);
        }
        return Vector3.Distance(p, q);
    }
}
