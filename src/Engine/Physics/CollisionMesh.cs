/*
 * Answers ray and box questions on a fixed set of triangles through a tree of bounding boxes. The
 * constructor drops bad triangles and hands the rest to Builder, which sorts them in place, so
 * that each leaf owns a run of neighbours, and lists the parts depth first. Ray goes down the
 * nearer child first and remembers the other, to shorten its reach early. RayAll and Touching need
 * no order, so they walk the list from front to back and use _after to jump over whatever lies
 * below a missed part.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The triangles of a piece of ground or a building, sorted for quick questions. Many colliders may share one.
/// Seen from outside, cross(b - a, c - a) of each triangle points outwards.
/// </summary>
public sealed class CollisionMesh : EngineObject
{
    /// <summary>
    /// One corner and the two edges that leave it; the other corners are A + AB and A + AC.
    /// </summary>
    internal struct Triangle
    {
        public Vector3 A;
        public Vector3 AB;
        public Vector3 AC;
    }

    private struct Part
    {
        public Vector3 Min;

        /// <summary>The first triangle of a leaf, or the second child of others; the first child follows its parent.</summary>
        public int First;
        public Vector3 Max;
        /// <summary>
        /// Triangles of a leaf; 0 marks a part with two children, and only then is First the index
        /// of a part.
        /// </summary>
        public int Count;
    }

    /// <summary>
    /// In the order of the leaves, not of the indices given. The triangle numbers that the searches
    /// return count in this order.
    /// </summary>
    private readonly Triangle[] _triangles;
    private readonly Part[] _parts;

    /// <summary>For each part the next one that does not lie below it.</summary>
    private readonly int[] _after;

    /// <param name="points">The corners.</param>
    /// <param name="indices">Three corners a triangle; what points nowhere is left out.</param>
    public CollisionMesh(ReadOnlySpan<Vector3> points, ReadOnlySpan<int> indices)
    {
        var triangles = new List<Triangle>(indices.Length / 3);
        // One or two indices left over at the end are ignored.
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            // As uint a negative index becomes huge, so one comparison refuses both ends.
            if ((uint)indices[i] < points.Length && (uint)indices[i + 1] < points.Length && (uint)indices[i + 2] < points.Length)
            {
                var a = points[indices[i]];
                triangles.Add(new Triangle { A = a, AB = points[indices[i + 1]] - a, AC = points[indices[i + 2]] - a });
            }
        }
        // Builder reorders this very array, so the parts fit it only as long as neither changes.
        _triangles = [.. triangles];
        (_parts, _after) = new Builder(_triangles).Build();
    }

    public int TriangleCount => _triangles.Length;

    /// <summary>
    /// Part 0 is the root and encloses everything; an empty mesh has no parts and reports zero for
    /// both corners.
    /// </summary>
    internal Vector3 Min => _parts.Length == 0 ? default : _parts[0].Min;

    internal Vector3 Max => _parts.Length == 0 ? default : _parts[0].Max;

    internal ReadOnlySpan<Triangle> Triangles => _triangles;

    /// <summary>The nearest triangle on a ray; distances are in lengths of the direction.</summary>
    internal bool Ray(Vector3 from, Vector3 direction, float limit, out float distance, out int triangle)
    {
        // The best hit so far, which starts at the limit; after a miss the caller gets the limit
        // back, with triangle -1.
        distance = limit;
        triangle = -1;
        if (_parts.Length == 0)
        {
            return false;
        }
        var inverse = Shapes.Inverse(direction);
        // At most one part waits for each level gone down. A million triangles still together at
        // depth 40 need about 18 more halvings to come down to four, which makes 58.
        Span<int> open = stackalloc int[64];
        var count = 0;
        var at = Shapes.RayBounds(from, inverse, limit, _parts[0].Min, _parts[0].Max, out _) ? 0 : -1;
        while (at >= 0)
        {
            ref var part = ref _parts[at];
            if (part.Count > 0)
            {
                for (var i = part.First; i < part.First + part.Count; i++)
                {
                    ref var t = ref _triangles[i];
                    // Passing the best distance instead of the limit refuses triangles behind a
                    // hit already found.
                    if (Shapes.RayTriangle(from, direction, t.A, t.AB, t.AC, distance, out var hit))
                    {
                        distance = hit;
                        triangle = i;
                    }
                }
                // A waiting part was tested against an older, longer distance. That costs only
                // time, since its triangles or children are tested against the present one.
                at = count > 0 ? open[--count] : -1;
                continue;
            }
            int near = at + 1, far = part.First;
            var hitNear = Shapes.RayBounds(from, inverse, distance, _parts[near].Min, _parts[near].Max, out var enterNear);
            var hitFar = Shapes.RayBounds(from, inverse, distance, _parts[far].Min, _parts[far].Max, out var enterFar);
            if (hitNear && hitFar)
            {
                // The nearer box comes first, because a hit in it often rules out the farther one.
                if (enterFar < enterNear)
                {
                    (near, far) = (far, near);
                }
                open[count++] = far;
                at = near;
            }
            else
            {
                at = hitNear ? near : hitFar ? far : count > 0 ? open[--count] : -1;
            }
        }
        return triangle >= 0;
    }

    /// <summary>Appends every hit of a ray with its triangle, in no order.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void RayAll(Vector3 from, Vector3 direction, float limit, List<(float Distance, int Triangle)> hits)
    {
        var inverse = Shapes.Inverse(direction);
        // Parts lie depth first, so the next index is the first child, or after a leaf the part
        // that follows it. A miss jumps past all descendants, and the last jump lands on the
        // length and ends the loop.
        for (var at = 0; at < _parts.Length;)
        {
            ref var part = ref _parts[at];
            if (!Shapes.RayBounds(from, inverse, limit, part.Min, part.Max, out _))
            {
                at = _after[at];
                continue;
            }
            // Runs only for leaves: elsewhere Count is 0, and First, which is then no triangle, is
            // not used.
            for (var i = part.First; i < part.First + part.Count; i++)
            {
                ref var t = ref _triangles[i];
                if (Shapes.RayTriangle(from, direction, t.A, t.AB, t.AC, limit, out var hit))
                {
                    hits.Add((hit, i));
                }
            }
            at++;
        }
    }

    /// <summary>Appends the triangles whose bounds touch a box.</summary>
    internal void Touching(Vector3 min, Vector3 max, List<int> triangles)
    {
        for (var at = 0; at < _parts.Length;)
        {
            ref var part = ref _parts[at];
            if (!Meet(part.Min, part.Max, min, max))
            {
                at = _after[at];
                continue;
            }
            for (var i = part.First; i < part.First + part.Count; i++)
            {
                // The box of a leaf spans up to four triangles, so each is compared by its own
                // bounds; the triangle itself may still miss the box.
                Bounds(_triangles[i], out var low, out var high);
                if (Meet(low, high, min, max))
                {
                    triangles.Add(i);
                }
            }
            at++;
        }
    }

    /// <summary>
    /// Boxes that only share a face, an edge or a corner count as meeting.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static bool Meet(Vector3 minA, Vector3 maxA, Vector3 minB, Vector3 maxB) =>
        minA.X <= maxB.X && maxA.X >= minB.X && minA.Y <= maxB.Y && maxA.Y >= minB.Y && minA.Z <= maxB.Z && maxA.Z >= minB.Z;

    internal static void Bounds(in Triangle t, out Vector3 min, out Vector3 max)
    {
        Vector3 b = t.A + t.AB, c = t.A + t.AC;
        min = Vector3.Min(t.A, Vector3.Min(b, c));
        max = Vector3.Max(t.A, Vector3.Max(b, c));
    }

    /// <summary>Cuts the triangles in two, again and again, where the halves are cheapest to ask.</summary>
    private sealed class Builder(Triangle[] triangles)
    {
        private const int LeafSize = 4;
        private const int Bins = 12;

        /// <summary>Below this depth only even cuts are made, so that rays need little room to remember their way.</summary>
        private const int DeepestFreeCut = 40;

        /// <summary>
        /// Bounds by the triangle's first number. Only _order is shuffled while cutting, so these
        /// stay valid until the end.
        /// </summary>
        private readonly Vector3[] _min = new Vector3[triangles.Length];
        private readonly Vector3[] _max = new Vector3[triangles.Length];
        private readonly int[] _order = new int[triangles.Length];
        private readonly List<Part> _parts = [];
        private readonly List<int> _after = [];

        public (Part[] Parts, int[] After) Build()
        {
            for (var i = 0; i < triangles.Length; i++)
            {
                Bounds(triangles[i], out _min[i], out _max[i]);
                _order[i] = i;
            }
            if (triangles.Length > 0)
            {
                Split(0, triangles.Length, 0);
            }
            // Sorted in a copy, as writing straight into the array would overwrite triangles that
            // are still to be read; then copied back for the mesh that shares the array.
            var sorted = new Triangle[triangles.Length];
            for (var i = 0; i < sorted.Length; i++)
            {
                sorted[i] = triangles[_order[i]];
            }
            sorted.CopyTo(triangles, 0);
            return ([.. _parts], [.. _after]);
        }

        /// <summary>
        /// Makes the part for _order[from..to] and all below it. Five triangles give a root and two
        /// leaves: the root's First is 2, and _after is 3, 2, 3.
        /// </summary>
        private void Split(int from, int to, int depth)
        {
            var own = _parts.Count;
            var part = new Part { Min = new(float.MaxValue), Max = new(float.MinValue) };
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            for (var i = from; i < to; i++)
            {
                var t = _order[i];
                part.Min = Vector3.Min(part.Min, _min[t]);
                part.Max = Vector3.Max(part.Max, _max[t]);
                // Minimum plus maximum is twice the centre. Cut and CheapestBin use the same
                // doubled value, so it need not be halved.
                low = Vector3.Min(low, _min[t] + _max[t]);
                high = Vector3.Max(high, _min[t] + _max[t]);
            }
            // Takes its place before the children do, so that the first child gets the very next
            // index. The part is a copy, which is why it is stored again when complete.
            _parts.Add(part);
            _after.Add(0);
            if (to - from <= LeafSize)
            {
                part.First = from;
                part.Count = to - from;
            }
            else
            {
                var middle = Cut(from, to, depth, low, high);
                Split(from, middle, depth + 1);
                // Read between the two calls: the whole first half has been added by now, so the
                // count is the index of the second child.
                part.First = _parts.Count;
                Split(middle, to, depth + 1);
            }
            _parts[own] = part;
            // All descendants have been added, so the count is the first index beyond them.
            _after[own] = _parts.Count;
        }

        /// <summary>
        /// Reorders the range and returns where its second half begins, cutting across the axis on
        /// which the centres are spread widest.
        /// </summary>
        private int Cut(int from, int to, int depth, Vector3 low, Vector3 high)
        {
            var size = high - low;
            var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
            // All centres coincide, so no plane parts them, and the scale would divide by zero;
            // any even split will do.
            if (size[axis] <= 0)
            {
                return (from + to) / 2;
            }
            var middle = from;
            if (depth < DeepestFreeCut)
            {
                // The factor just below 1 keeps the farthest centre in the last bin: it lands at
                // 11.9988, so in 11, where a full 12 would run past the end.
                float scale = Bins * 0.9999f / size[axis], start = low[axis];
                var border = CheapestBin(from, to, axis, scale, start);
                for (var i = from; i < to; i++)
                {
                    var t = _order[i];
                    // Has to be the same formula as in CheapestBin, or the triangles would fall on
                    // other sides than those whose cost was compared.
                    if ((int)((_min[t][axis] + _max[t][axis] - start) * scale) < border)
                    {
                        (_order[i], _order[middle]) = (_order[middle], _order[i]);
                        middle++;
                    }
                }
            }
            // Beyond the free depth nothing has been moved and middle is still from. Sorting by
            // centre and halving then gives two filled sides, as it would for a free cut that left
            // one side empty.
            if (middle == from || middle == to)
            {
                Array.Sort(_order, from, to - from, Comparer<int>.Create((a, b) =>
                    (_min[a][axis] + _max[a][axis]).CompareTo(_min[b][axis] + _max[b][axis])));
                middle = (from + to) / 2;
            }
            return middle;
        }

        /// <summary>
        /// Finds the border, 1 to 11, with the least cost, where bins below it go to the first
        /// half. A side costs its number of triangles times half the surface of its box, a measure
        /// of how often a ray has to look into it.
        /// </summary>
        private int CheapestBin(int from, int to, int axis, float scale, float start)
        {
            Span<Vector3> min = stackalloc Vector3[Bins], max = stackalloc Vector3[Bins];
            Span<int> count = stackalloc int[Bins];
            Span<float> cost = stackalloc float[Bins];
            min.Fill(new(float.MaxValue));
            max.Fill(new(float.MinValue));
            // Memory from stackalloc is not promised to be zero, and both are only added to.
            count.Clear();
            cost.Clear();
            for (var i = from; i < to; i++)
            {
                var t = _order[i];
                var bin = (int)((_min[t][axis] + _max[t][axis] - start) * scale);
                min[bin] = Vector3.Min(min[bin], _min[t]);
                max[bin] = Vector3.Max(max[bin], _max[t]);
                count[bin]++;
            }
            // The first way adds the cost of the lower side to each border, the second that of the
            // upper side. Three triangles in bins 0 to 3 within a box of 2 by 1 by 1 add 3 * (2 +
            // 1 + 2) = 15 to cost[4].
            for (var way = 0; way < 2; way++)
            {
                Vector3 low = new(float.MaxValue), high = new(float.MinValue);
                var sum = 0;
                for (var i = 0; i < Bins - 1; i++)
                {
                    var bin = way == 0 ? i : Bins - 1 - i;
                    low = Vector3.Min(low, min[bin]);
                    high = Vector3.Max(high, max[bin]);
                    sum += count[bin];
                    var size = high - low;
                    // With no triangle yet the box is still inverted and its size overflows; 0
                    // times infinity would not be a number, so an empty side counts as 0.
                    cost[way == 0 ? i + 1 : bin] += sum == 0 ? 0 : sum * ((size.X * size.Y) + (size.Y * size.Z) + (size.Z * size.X));
                }
            }
            // Border 0 would leave the first half empty. Its cost is never filled in and stays 0,
            // so it must not take part.
            var best = 1;
            for (var i = 2; i < Bins; i++)
            {
                if (cost[i] < cost[best])
                {
                    best = i;
                }
            }
            return best;
        }
    }
}
