/*
 * Keeps each collider in one doubly linked list, threaded through its own Before and After, with a
 * head for each cell and one more for very wide colliders. NoteMoved only queues; PlaceMoved later
 * works out the shapes and relinks them, so it has to run before Touching or Along, or these see
 * old places. Both searches clip to the box round everything placed, walk the cells of each
 * occupied level and compare bounds only, so what they append is near but not surely hit.
 */
namespace Engine;

/// <summary>
/// Finds colliders of one group by place. Each lies in one cell, that of its centre, on the level whose cells are at least as wide as it
/// is; so whoever asks looks half a cell further. What is wider than all cells lies in a list of its own.
/// </summary>
internal sealed class ColliderGrid(bool holdsObstacles)
{
    private const int Levels = 3;

    /// <summary>Cells a side. Further ones use the same lists over again.</summary>
    private const int Side = 32;

    /// <summary>
    /// The list of wide colliders comes right after all cells, at 3 * 32 * 32 = 3072.
    /// </summary>
    private const int Wide = Levels * Side * Side;

    private readonly Collider?[] _first = new Collider?[Wide + 1];

    /// <summary>How many stand on each level.</summary>
    private readonly int[] _counts = new int[Levels + 1];
    private readonly List<Collider> _moved = [];
    /// <summary>
    /// Box round everything placed. It grows with each placing and is reset only when the grid is
    /// empty, so it may be larger than needed.
    /// </summary>
    private Vector3 _min = new(float.MaxValue);
    private Vector3 _max = new(float.MinValue);

    /// <summary>A collider of this group came or moved. It is placed when somebody asks.</summary>
    public void NoteMoved(Collider collider)
    {
        _moved.Add(collider);
        Physics.ObstacleChanges += holdsObstacles ? 1 : 0;
    }

    /// <summary>Puts all that came or moved where they stand now. To be called before asking.</summary>
    public void PlaceMoved()
    {
        for (var i = 0; i < _moved.Count; i++)
        {
            var collider = _moved[i];
            // One that was queued twice is placed once, as the first turn clears IsMoved; one that
            // has since gone to another grid is left to that one.
            if (collider.IsMoved && ReferenceEquals(collider.Grid, this))
            {
                collider.IsMoved = false;
                if (collider.IsRunning)
                {
                    collider.Place();
                    collider.LayerBit = 1 << collider.Node.Layer;
                    Place(collider);
                    Physics.NoteRestless(collider);
                }
            }
        }
        _moved.Clear();
    }

    public void Remove(Collider collider)
    {
        // Cell is -1 while it stands in no list, so removing twice does nothing and counts no
        // change.
        if (collider.Cell < 0)
        {
            return;
        }
        Physics.ObstacleChanges += holdsObstacles ? 1 : 0;
        if (collider.Before is { } before)
        {
            before.After = collider.After;
        }
        else
        {
            _first[collider.Cell] = collider.After;
        }
        if (collider.After is { } after)
        {
            after.Before = collider.Before;
        }
        // Cells are numbered level by level, 1024 each, so the quotient is the level; 3072 gives
        // 3, the slot of the wide list.
        _counts[collider.Cell / (Side * Side)]--;
        collider.Before = collider.After = null;
        collider.Cell = -1;
        if (_counts.AsSpan().IndexOfAnyExcept(0) < 0)
        {
            (_min, _max) = (new(float.MaxValue), new(float.MinValue));
        }
    }

    /// <summary>Appends the colliders of some layers whose bounds touch a box.</summary>
    public void Touching(Vector3 min, Vector3 max, int layers, List<Collider> found)
    {
        // Clipping keeps a huge box from walking countless empty cells. In an empty grid the
        // inverted bounds make min exceed max, and the search ends here.
        min = Vector3.Max(min, _min);
        max = Vector3.Min(max, _max);
        if (min.X > max.X || min.Y > max.Y || min.Z > max.Z)
        {
            return;
        }
        for (var level = 0; level < Levels; level++)
        {
            if (_counts[level] == 0)
            {
                continue;
            }
            // On level 0 a collider centred at 3.9 can reach 5.9, so a box that begins at 5 has to
            // look from 3 on, which is cell 0.
            var reach = Width(level) * 0.5f;
            int fromX = At(min.X - reach, level), toX = At(max.X + reach, level);
            int fromZ = At(min.Z - reach, level), toZ = At(max.Z + reach, level);
            for (var x = fromX; x <= toX; x++)
            {
                for (var z = fromZ; z <= toZ; z++)
                {
                    for (var c = _first[Index(level, x, z)]; c is not null; c = c.After)
                    {
                        // Cells 32 apart share a list, so a wide search meets the same collider in
                        // both; comparing the true cell finds it only once.
                        if (c.CellX == x && c.CellZ == z && (c.LayerBit & layers) != 0 && CollisionMesh.Meet(c.Min, c.Max, min, max))
                        {
                            found.Add(c);
                        }
                    }
                }
            }
        }
        for (var c = _first[Wide]; c is not null; c = c.After)
        {
            if ((c.LayerBit & layers) != 0 && CollisionMesh.Meet(c.Min, c.Max, min, max))
            {
                found.Add(c);
            }
        }
    }

    /// <summary>Appends the colliders of some layers whose bounds a ray passes through.</summary>
    public void Along(Vector3 from, Vector3 direction, float limit, int layers, List<Collider> found)
    {
        var inverse = Shapes.Inverse(direction);
        if (!Shapes.RayBounds(from, inverse, limit, _min, _max, out var enter))
        {
            return;
        }
        // On each axis the larger crossing is where the ray leaves that pair of planes; the least
        // of the three ends its way through the box.
        var far = Vector3.Max((_min - from) * inverse, (_max - from) * inverse);
        var leave = MathF.Min(limit, MathF.Min(far.X, MathF.Min(far.Y, far.Z)));
        Vector3 start = from + (direction * enter), end = from + (direction * leave);
        // The walk goes along the axis on which the ray gets further: a to b is its stretch there,
        // c to d that on the other axis. They are swapped together, so that a is the smaller.
        var alongX = MathF.Abs(direction.X) >= MathF.Abs(direction.Z);
        (var a, var b) = alongX ? (start.X, end.X) : (start.Z, end.Z);
        (var c, var d) = alongX ? (start.Z, end.Z) : (start.X, end.X);
        if (a > b)
        {
            (a, b, c, d) = (b, a, d, c);
        }
        // A ray that goes straight up has hardly any stretch to divide by; with slope 0, q becomes
        // d and all cells from c to d are taken.
        var slope = b - a > 1e-6f ? (d - c) / (b - a) : 0;
        for (var level = 0; level < Levels; level++)
        {
            if (_counts[level] == 0)
            {
                continue;
            }
            float width = Width(level), reach = width * 0.5f;
            var last = At(b + reach, level);
            for (var i = At(a - reach, level); i <= last; i++)
            {
                // Column i is widened by half a cell on both sides: at width 4, column 1 covers 2
                // to 10. Clamped to the ray's stretch, its ends give p and q on the other axis.
                float enterCell = Math.Clamp((i * width) - reach, a, b), leaveCell = Math.Clamp(((i + 1) * width) + reach, a, b);
                float p = c + (slope * (enterCell - a)), q = slope == 0 ? d : c + (slope * (leaveCell - a));
                var lastJ = At(MathF.Max(p, q) + reach, level);
                for (var j = At(MathF.Min(p, q) - reach, level); j <= lastJ; j++)
                {
                    (var x, var z) = alongX ? (i, j) : (j, i);
                    for (var one = _first[Index(level, x, z)]; one is not null; one = one.After)
                    {
                        if (one.CellX == x && one.CellZ == z && (one.LayerBit & layers) != 0
                            && Shapes.RayBounds(from, inverse, limit, one.Min, one.Max, out _))
                        {
                            found.Add(one);
                        }
                    }
                }
            }
        }
        for (var one = _first[Wide]; one is not null; one = one.After)
        {
            if ((one.LayerBit & layers) != 0 && Shapes.RayBounds(from, inverse, limit, one.Min, one.Max, out _))
            {
                found.Add(one);
            }
        }
    }

    /// <summary>
    /// 4, 16 and 64 metres for levels 0, 1 and 2.
    /// </summary>
    private static float Width(int level) => 4 << (level * 2);

    /// <summary>
    /// Floor and not a plain cast, so that -0.5 lies in cell -1 instead of sharing cell 0 with 0.5.
    /// </summary>
    private static int At(float place, int level) => (int)MathF.Floor(place / Width(level));

    /// <summary>
    /// The mask wraps negative cells too: level 1, x 33, z -1 gives (32 + 31) * 32 + 1 = 2017.
    /// </summary>
    private static int Index(int level, int x, int z) =>
        level == Levels ? Wide : (((level * Side) + (z & (Side - 1))) * Side) + (x & (Side - 1));

    private void Place(Collider collider)
    {
        var size = collider.Max - collider.Min;
        var width = MathF.Max(size.X, size.Z);
        // Bounds that are infinite or not a number have no cell, so the collider leaves the grid
        // until it is placed with finite ones.
        if (!float.IsFinite(width + size.Y + collider.Min.X + collider.Min.Y + collider.Min.Z))
        {
            Remove(collider);
            return;
        }
        var level = width <= Width(0) ? 0 : width <= Width(1) ? 1 : width <= Width(2) ? 2 : Levels;
        var center = (collider.Min + collider.Max) * 0.5f;
        int x = level == Levels ? 0 : At(center.X, level), z = level == Levels ? 0 : At(center.Z, level);
        var cell = Index(level, x, z);
        // A move within its cell leaves the lists alone. CellX and CellZ are set in either case,
        // because a move by exactly 32 cells ends in the same list.
        if (collider.Cell != cell)
        {
            Remove(collider);
            var next = _first[cell];
            collider.After = next;
            if (next is not null)
            {
                next.Before = collider;
            }
            _first[cell] = collider;
            collider.Cell = cell;
            _counts[level]++;
        }
        (collider.CellX, collider.CellZ) = (x, z);
        // Grown only after Remove, which resets the box if this was the last collider in the grid.
        _min = Vector3.Min(_min, collider.Min);
        _max = Vector3.Max(_max, collider.Max);
    }
}
