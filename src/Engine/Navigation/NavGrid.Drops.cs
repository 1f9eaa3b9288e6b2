/*
 * Finds descents between areas that no walk connects, by simulating a body pushed off each floor.
 * Drops tries the four straight ways from each floor with room; where the neighbour is missing or
 * has none, Fall moves cell by cell over the collision mesh, using Ray to feel for walls and
 * ground, until a floor catches the body.
 */
namespace Engine;

internal sealed partial class NavGrid
{
    /// <summary>The connected land near a place, at any height; 0 where there is none.</summary>
    public int AreaNear(Vector3 place, float radius, float reach, int area = 0) =>
        Nearest(place, radius, anyHeight: true, area, reach) is >= 0 and var floor ? Areas(radius)[floor] : 0;

    /// <summary>Where a body that is steered over a ledge or down a steep slope comes to other land, though no path leads there.</summary>
    public IEnumerable<(int From, int To, Vector3 Landing)> Drops(CollisionMesh ground, float radius)
    {
        var areas = Areas(radius);
        List<(float Distance, int Triangle)> hits = [];
        HashSet<(int, int)> known = [];
        for (var floor = 0; floor < _height.Length; floor++)
        {
            for (var way = 0; way < 4 && areas[floor] != 0; way++)
            {
                if ((Next(floor, way) is var next && next >= 0 && areas[next] != 0) || Fall(floor, way) is not (>= 0 and var end))
                {
                    continue;
                }
                // A landing in the same area or within Step below is dropped, and only the first
                // landing for each ordered pair of areas is yielded.
                if (areas[end] != areas[floor] && _height[end] < _height[floor] - Step && known.Add((areas[floor], areas[end])))
                {
                    yield return (areas[floor], areas[end], Center(end));
                }
            }
        }

        float Ray(Vector3 from, Vector3 direction, float length)
        {
            hits.Clear();
            ground.RayAll(from, direction, length, hits);
            return hits.Count == 0 ? float.PositiveInfinity : hits.Min(static hit => hit.Distance);
        }

        int Fall(int floor, int way)
        {
            const int Farthest = 40;
            // Swapping X and Z gives a perpendicular only because the four ways run along an axis:
            // (1, 0, 0) becomes (0, 0, 1).
            Vector3 at = Center(floor), ahead = new(s_ways[way].X, 0, s_ways[way].Z), aside = new Vector3(ahead.Z, 0, ahead.X) * radius;
            for (var i = 0; i < Farthest; i++)
            {
                var knee = at + new Vector3(0, Step, 0);
                // Three rays, through the middle and both flanks, cover the body's width;
                // obstacles lower than Step pass beneath them.
                if (float.IsFinite(Ray(knee, ahead, Cell)) || float.IsFinite(Ray(knee + aside, ahead, Cell)) || float.IsFinite(Ray(knee - aside, ahead, Cell)))
                {
                    return -1;
                }
                at = knee + (ahead * Cell);
                // With no ground below, Ray gives infinity and the height becomes negative
                // infinity, which ends the fall.
                at.Y -= Ray(at, -Vector3.UnitY, at.Y - ground.Min.Y + 1);
                if (!float.IsFinite(at.Y))
                {
                    return -1;
                }
                // A reach of 0 searches this cell alone. Nearest tolerates a height gap of 2, so
                // the height is checked again; on a miss, as on a steep slope, the body moves on.
                if (Nearest(at, radius, reach: 0) is >= 0 and var end && MathF.Abs(_height[end] - at.Y) < Step)
                {
                    return end;
                }
            }
            return -1;
        }
    }
}
