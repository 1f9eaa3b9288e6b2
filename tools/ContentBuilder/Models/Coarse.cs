/*
 * Builds a shorter index list over a mesh's unchanged vertices by collapsing edges. Corners at the
 * same position are joined into one point, and each point collects planes that measure how far a
 * move would shift the surface. Reduce queues the affordable steps, cheapest first, and Pull
 * carries out those that still hold when their turn comes. Triangle numbers stay fixed throughout:
 * a collapsed triangle is blanked in place, and Of leaves it out at the end.
 */
namespace ContentBuilder;

/// <summary>
/// Finds fewer triangles that look the same from afar, between the corners that a mesh has. Step by step it pulls a point onto a
/// neighbour, that one first whose faces move the least.
/// </summary>
internal sealed class Coarse
{
    /// <summary>How far a face may move, as a share of the mesh's size: two centimetres on a person.</summary>
    private const float Tolerance = 0.01f;

    /// <summary>
    /// Counts only while Version equals the point's entry in _versions; a queued step can't be
    /// taken back, so it is left to go stale.
    /// </summary>
    private readonly record struct Step(int Point, int Onto, int Version);

    private readonly MeshVertex[] _corners;
    private readonly int[] _triangles;
    private readonly int[] _pointOf;
    private readonly List<int>[] _cornersAt;
    private readonly HashSet<int>[] _trianglesAt;
    private readonly Vector3[] _places;
    private readonly float _most;

    /// <summary>The planes in which a point lies; it may slide along them.</summary>
    private readonly List<Plane>[] _planesOf;
    private readonly int[] _versions;
    private readonly PriorityQueue<Step, float> _steps = new();

    private Coarse(MeshVertex[] corners, int[] triangles)
    {
        (_corners, _triangles) = (corners, [.. triangles]);
        Dictionary<Vector3, int> points = [];
        // Points are numbered from 0 in order of first appearance, by exactly equal position. The
        // next line counts on the keys coming out in that same order, so that _places[n] belongs
        // to point n.
        _pointOf = [.. corners.Select(corner => points.TryGetValue(corner.Position, out var known) ? known : points[corner.Position] = points.Count)];
        _places = [.. points.Keys];
        _most = _places.Aggregate(Bounds.Empty, (box, place) => box.With(place)).Size.Length() * Tolerance;
        _versions = new int[points.Count];
        _cornersAt = [.. _places.Select(_ => new List<int>())];
        _trianglesAt = [.. _places.Select(_ => new HashSet<int>())];
        _planesOf = [.. _places.Select(_ => new List<Plane>())];
        for (var corner = 0; corner < corners.Length; corner++)
        {
            _cornersAt[_pointOf[corner]].Add(corner);
        }
        for (var i = 0; i < triangles.Length; i++)
        {
            _trianglesAt[_pointOf[triangles[i]]].Add(i / 3);
        }
    }

    /// <summary>Of all that moves, figures have the most triangles by far.</summary>
    public static ModelFile AddTo(ModelFile model)
    {
        foreach (var mesh in model.Meshes.Where(mesh => mesh.BindPoses.Length > 0))
        {
            mesh.CoarseIndices = Of(mesh.Vertices, mesh.Indices);
        }
        return model;
    }

    /// <summary>The triangles, three corners each.</summary>
    private static int[] Of(MeshVertex[] corners, int[] triangles)
    {
        Coarse mesh = new(corners, triangles);
        mesh.Reduce();
        // Drops the triangles that Pull blanked, and those that had two corners in one place from
        // the start.
        return [.. mesh._triangles.Chunk(3).Where(three => mesh.IsWhole(three)).SelectMany(three => three)];
    }

    private bool IsWhole(int[] three) =>
        _pointOf[three[0]] != _pointOf[three[1]] && _pointOf[three[1]] != _pointOf[three[2]] && _pointOf[three[2]] != _pointOf[three[0]];

    private void Reduce()
    {
        // All planes must be there before the first Offer, since a cost is taken over all planes
        // of a point.
        for (var triangle = 0; triangle < _triangles.Length / 3; triangle++)
        {
            AddPlanes(triangle);
        }
        for (var point = 0; point < _places.Length; point++)
        {
            Offer(point);
        }
        while (_steps.TryDequeue(out var step, out _))
        {
            // A point pulled away has no triangles left, so steps from it or onto it fail the
            // overlap test even if their version is current. A step refused by Fits is gone until
            // its point is offered again.
            if (_versions[step.Point] == step.Version && _trianglesAt[step.Point].Overlaps(_trianglesAt[step.Onto]) && Fits(step.Point, step.Onto))
            {
                Pull(step.Point, step.Onto);
                foreach (var near in Neighbours(step.Onto).Append(step.Onto))
                {
                    Offer(near);
                }
            }
        }
    }

    /// <summary>The triangle's own plane; and where it ends, or its colour, an upright one that keeps the edge in place.</summary>
    private void AddPlanes(int triangle)
    {
        var three = _triangles[(triangle * 3)..((triangle * 3) + 3)];
        var normal = NormalOf(three);
        if (normal == default)
        {
            return;
        }
        for (var i = 0; i < 3; i++)
        {
            (var a, var b) = (three[i], three[(i + 1) % 3]);
            (var from, var to) = (_pointOf[a], _pointOf[b]);
            _planesOf[from].Add(Through(_places[from], normal));
            // No other triangle continues across this edge with like colour and texture
            // coordinates, so it is a border or a seam. The plane added stands on the edge at
            // right angles to the face: sliding along the edge costs nothing, leaving it by 0.03
            // costs 0.03.
            if (!_trianglesAt[from].Any(other => other != triangle && _trianglesAt[to].Contains(other) && Shows(other, a) && Shows(other, b)))
            {
                var edge = Through(_places[from], Vector3.Normalize(Vector3.Cross(_places[to] - _places[from], normal)));
                _planesOf[from].Add(edge);
                _planesOf[to].Add(edge);
            }
        }
    }

    /// <summary>The triangle has the colour of a corner at that corner's place.</summary>
    private bool Shows(int triangle, int corner)
    {
        for (var i = triangle * 3; i < (triangle * 3) + 3; i++)
        {
            if (_pointOf[_triangles[i]] == _pointOf[corner])
            {
                return IsAlike(_triangles[i], corner);
            }
        }
        return false;
    }

    private void Offer(int point)
    {
        // Makes the point's earlier steps stale, as their costs and neighbours may no longer be
        // right.
        _versions[point]++;
        foreach (var other in Neighbours(point))
        {
            float cost = 0;
            foreach (var plane in _planesOf[point])
            {
                cost = MathF.Max(cost, MathF.Abs(Plane.DotCoordinate(plane, _places[other])));
                if (cost > _most)
                {
                    break;
                }
            }
            // The limit applies to the plane distance alone; length only affects the order. Cost
            // 0.002 over 0.1 ranks at 0.005, ahead of cost 0 over 0.2 at 0.006.
            if (cost <= _most)
            {
                // Of equal steps the shortest is best.
                _steps.Enqueue(new(point, other, _versions[point]), cost + (Vector3.Distance(_places[point], _places[other]) * 0.03f));
            }
        }
    }

    private HashSet<int> Neighbours(int point)
    {
        HashSet<int> found = [.. _trianglesAt[point].SelectMany(triangle => _triangles[(triangle * 3)..((triangle * 3) + 3)])
            .Select(corner => _pointOf[corner])];
        found.Remove(point);
        return found;
    }

    /// <summary>No triangle turns over, and each keeps its colours.</summary>
    private bool Fits(int point, int onto)
    {
        // Triangles that hold both points collapse, so only the others are tested, each with its
        // corner swapped as Pull would do it.
        foreach (var triangle in _trianglesAt[point].Where(triangle => !_trianglesAt[onto].Contains(triangle)))
        {
            int[] before = _triangles[(triangle * 3)..((triangle * 3) + 3)], after = [.. before];
            var moved = Array.FindIndex(before, corner => _pointOf[corner] == point);
            after[moved] = Partner(before[moved], onto);
            // The test for -1 must come first, because NormalOf would use it as an index. Below
            // 0.5 the face has turned by more than 60 degrees; one squashed flat has a zero normal
            // and is refused too.
            if (after[moved] < 0 || (NormalOf(before) is var facing && facing != default && Vector3.Dot(facing, NormalOf(after)) < 0.5f))
            {
                return false;
            }
        }
        return true;
    }

    private void Pull(int point, int onto)
    {
        int[] gone = [.. _trianglesAt[point].Intersect(_trianglesAt[onto])], moved = [.. _trianglesAt[point].Except(gone)];
        // Looked up before anything changes, because Partner searches the triangles that both
        // points still share. An unused corner may get -1 here; Fits has made sure that those in
        // moved triangles do not.
        var partners = _cornersAt[point].ToDictionary(corner => corner, corner => Partner(corner, onto));
        foreach (var triangle in moved)
        {
            var place = Array.FindIndex(_triangles, triangle * 3, 3, corner => _pointOf[corner] == point);
            _triangles[place] = partners[_triangles[place]];
            _trianglesAt[onto].Add(triangle);
        }
        foreach (var triangle in gone)
        {
            for (var i = triangle * 3; i < (triangle * 3) + 3; i++)
            {
                // Needs the old corners, so it runs before they are cleared.
                _trianglesAt[_pointOf[_triangles[i]]].Remove(triangle);
            }
            // Three times corner 0 is one point, which IsWhole rejects.
            _triangles.AsSpan(triangle * 3, 3).Clear();
        }
        _trianglesAt[point].Clear();
        // The kept point answers for the planes of all points pulled into it, so small shifts
        // can't add up unnoticed over many steps.
        _planesOf[onto].AddRange(_planesOf[point]);
    }

    /// <summary>The corner at a point that can stand for another one, next to it on the same surface; -1 for none.</summary>
    private int Partner(int corner, int point)
    {
        // A shared triangle that uses this very corner shows which corner lies on the same
        // surface. Only colour is compared here, as texture coordinates naturally differ along a
        // surface.
        foreach (var triangle in _trianglesAt[_pointOf[corner]].Where(_trianglesAt[point].Contains))
        {
            var three = _triangles[(triangle * 3)..((triangle * 3) + 3)];
            if (three.Contains(corner) && Array.Find(three, other => _pointOf[other] == point) is var partner && HasColour(partner, corner))
            {
                return partner;
            }
        }
        // Without such a triangle, colour and texture coordinates must both match, and the closest
        // normal wins. The -1 keeps MinBy from failing on an empty list, and it is never used as
        // an index.
        return _cornersAt[point].Where(other => IsAlike(other, corner)).DefaultIfEmpty(-1).MinBy(other =>
            other < 0 ? 0 : Vector3.DistanceSquared(_corners[other].Normal, _corners[corner].Normal));
    }

    private bool IsAlike(int corner, int other) => HasColour(corner, other) && Vector2.DistanceSquared(_corners[corner].Uv, _corners[other].Uv) < 1e-4f;

    private bool HasColour(int corner, int other)
    {
        const int Most = 24;
        (var a, var b) = (_corners[corner].Color, _corners[other].Color);
        for (var shift = 0; shift < 32; shift += 8)
        {
            // Compares four channels of 8 bits: 200 and 224 pass, 200 and 225 do not. The casts
            // let the difference go below zero before Abs.
            if (Math.Abs((int)((a >> shift) & 255) - (int)((b >> shift) & 255)) > Most)
            {
                return false;
            }
        }
        return true;
    }

    private Vector3 NormalOf(int[] three)
    {
        Vector3 a = _corners[three[0]].Position, across = Vector3.Cross(_corners[three[1]].Position - a, _corners[three[2]].Position - a);
        // The cross product's length is twice the area. Slivers give a zero vector, which callers
        // test for, instead of a division by almost nothing.
        return across.LengthSquared() > 1e-14f ? Vector3.Normalize(across) : default;
    }

    /// <summary>
    /// With a unit normal, Plane.DotCoordinate gives the signed distance: for normal 0 1 0 through
    /// height 1, a place at 1.02 yields 0.02.
    /// </summary>
    private static Plane Through(Vector3 place, Vector3 normal) => new(normal, -Vector3.Dot(normal, place));
}
