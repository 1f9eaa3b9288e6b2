namespace Engine;

internal sealed partial class NavGrid
{
    /// <summary>What a search knows of a floor.</summary>
    private struct Mark
    {
        public float Cost;
        public int From;
        public int Seen;
    }

    /// <summary>How far from the mesh a place may lie and still count as on it.</summary>
    private const float Reach = 1.5f;

    /// <summary>How far out and down one steps from a ledge.</summary>
    private const float Stride = 2.5f, Jump = 3;

    /// <summary>
    /// On ways of more than so many cells, overrating what is left finds the path several times faster; the plan keeps it from going
    /// astray. On short ones everybody sees a needless detour.
    /// </summary>
    private const int LongWay = 100;
    private const float Haste = 2f;

    /// <summary>At the ends of a path, where there may be less room than elsewhere, a body counts as no wider than this.</summary>
    private const float Slim = 0.4f;

    /// <summary>The regions for each body width, in hundredths of a metre.</summary>
    private readonly Dictionary<int, Regions> _regions = [];

    /// <summary>How many closed doors stand on each floor.</summary>
    private readonly byte[] _closed;

    /// <summary>Floors where a door was once closed.</summary>
    private readonly bool[] _isDoor;
    private readonly Mark[] _marks;
    private readonly PriorityQueue<int, float> _open = new();
    private readonly List<int> _steps = [];
    private int _search;

    /// <summary>Does now what the first question about such a body would have to wait for.</summary>
    public void PrepareFor(float radius)
    {
        Areas(radius);
        Areas(MathF.Min(radius, Slim));
    }

    /// <summary>Closes or opens all floors inside a box.</summary>
    public void SetClosed(in Shape box, bool closed)
    {
        var isNew = false;
        box.Bounds(out var min, out var max);
        for (var z = Math.Max(Row(min.Z - Cell), 0); z <= Math.Min(Row(max.Z + Cell), _depth - 1); z++)
        {
            for (var x = Math.Max(Column(min.X - Cell), 0); x <= Math.Min(Column(max.X + Cell), _width - 1); x++)
            {
                var cell = (z * _width) + x;
                for (var floor = _first[cell]; floor < _first[cell + 1]; floor++)
                {
                    if (Shapes.Overlap(box, Shape.Box(Center(floor) + new Vector3(0, 1, 0), new(Cell * 0.5f, 0.9f, Cell * 0.5f), Quaternion.Identity)))
                    {
                        _closed[floor] = (byte)(_closed[floor] + (closed ? 1 : -1));
                        isNew |= !_isDoor[floor];
                        _isDoor[floor] = true;
                    }
                }
            }
        }
        if (isNew)
        {
            _regions.Clear();
        }
        foreach (var regions in _regions.Values)
        {
            regions.NumberAreas();
        }
    }

    /// <summary>The nearest floor where a body of this radius fits; -1 when there is none within reach.</summary>
    /// <param name="place">Where to look.</param>
    /// <param name="radius">The body's radius.</param>
    /// <param name="anyHeight">Whether floors far above or below count too.</param>
    /// <param name="area">Only floors of this area, or of any.</param>
    /// <param name="reach">How far to look.</param>
    public int Nearest(Vector3 place, float radius, bool anyHeight = false, int area = 0, float reach = Reach)
    {
        var areas = Areas(radius);
        int middleX = Column(place.X), middleZ = Row(place.Z), rings = (int)MathF.Ceiling(reach / Cell);
        var best = -1;
        var nearest = float.MaxValue;
        for (var ring = 0; ring <= rings; ring++)
        {
            // No cell of a further ring can be nearer than this.
            var least = MathF.Max(ring - 1, 0) * Cell;
            if (least * least > nearest)
            {
                break;
            }
            for (var z = middleZ - ring; z <= middleZ + ring; z++)
            {
                var whole = z == middleZ - ring || z == middleZ + ring;
                for (var x = middleX - ring; x <= middleX + ring; x += whole ? 1 : Math.Max(ring * 2, 1))
                {
                    if (x < 0 || z < 0 || x >= _width || z >= _depth)
                    {
                        continue;
                    }
                    var cell = (z * _width) + x;
                    for (var floor = _first[cell]; floor < _first[cell + 1]; floor++)
                    {
                        if (areas[floor] == 0 || (area != 0 && areas[floor] != area))
                        {
                            continue;
                        }
                        var gap = Vector3.Abs(Center(floor) - place);
                        gap.X = MathF.Max(gap.X - (Cell * 0.5f), 0);
                        gap.Z = MathF.Max(gap.Z - (Cell * 0.5f), 0);
                        var side = (gap.X * gap.X) + (gap.Z * gap.Z);
                        if (side > reach * reach || (!anyHeight && gap.Y > 2))
                        {
                            continue;
                        }
                        gap.Y = MathF.Max(gap.Y - 0.5f, 0);
                        var distance = (ring == 0 ? 0 : side) + (gap.Y * gap.Y);
                        if (distance < nearest)
                        {
                            (best, nearest) = (floor, distance);
                        }
                    }
                }
            }
        }
        return best;
    }

    /// <summary>Whether one can go from one place to the other.</summary>
    public PathStatus Check(Vector3 from, Vector3 to, float radius)
    {
        int start = Nearest(from, radius), end = Nearest(to, radius, anyHeight: true);
        return start < 0 || end < 0 ? PathStatus.Invalid : Areas(radius)[start] == Areas(radius)[end] ? PathStatus.Complete : PathStatus.Partial;
    }

    public Vector3? FindEntrance(Vector3 to, Vector3 from, float reach, float radius)
    {
        var end = Nearest(to, radius, anyHeight: true);
        var start = end < 0 ? -1 : Nearest(from, radius, area: Areas(radius)[end], reach: reach);
        return start < 0 ? null : Center(start);
    }

    /// <summary>
    /// Writes the corners of a path, its beginning included. A partial one may end with a step down from a ledge: somebody who was thrown
    /// onto a roof comes down that way, if nothing solid stands there.
    /// </summary>
    public PathStatus Find(Vector3 from, Vector3 to, float radius, List<Vector3> corners)
    {
        corners.Clear();
        int start = Nearest(from, radius), end = Nearest(to, radius, anyHeight: true);
        if (start < 0 || end < 0)
        {
            return PathStatus.Invalid;
        }
        var areas = Areas(radius);
        if (areas[start] == areas[end])
        {
            Search(start, end, areas);
            Straighten(from, to, areas, radius, corners);
            return PathStatus.Complete;
        }
        var edge = Nearest(to, radius, anyHeight: true, areas[start], Vector3.Distance(from, to) + Reach);
        edge = edge < 0 ? start : edge;
        Search(start, edge, areas);
        Straighten(from, Center(edge), areas, radius, corners);
        if (Nearest(Center(edge), radius, anyHeight: true, areas[end], Stride) is >= 0 and var below && _height[edge] - _height[below] is > Step and < Jump)
        {
            Search(below, end, areas);
            Straighten(Center(below), to, areas, radius, corners);
        }
        return PathStatus.Partial;
    }

    private int Column(float x) => (int)MathF.Floor((x - _left) / Cell);

    private int Row(float z) => (int)MathF.Floor((z - _near) / Cell);

    private Regions Areas(float radius)
    {
        var needed = Math.Clamp((int)MathF.Round(radius * 100), 1, (int)(WidestBody * 100));
        if (!_regions.TryGetValue(needed, out var regions))
        {
            _regions[needed] = regions = new Regions(this, needed);
        }
        return regions;
    }

    /// <summary>Fills the list of steps, the last one first. Both ends lie in one area, so there is a way.</summary>
    private void Search(int start, int end, Regions areas)
    {
        const float Diagonal = 1.41421f;
        areas.Plan(start, end);
        // Floors count as seen by this number, and as done by the next one; those are not looked at again, though a shorter way may turn up.
        _search += 2;
        _open.Clear();
        _marks[start] = new() { From = -1, Seen = _search };
        _open.Enqueue(start, 0);
        int goalX = _cellOf[end] % _width, goalZ = _cellOf[end] / _width;
        float haste = 1;
        haste = Left(_cellOf[start] % _width, _cellOf[start] / _width) > LongWay ? Haste : 1;
        while (_open.TryDequeue(out var floor, out _) && floor != end)
        {
            ref var mark = ref _marks[floor];
            if (mark.Seen > _search)
            {
                continue;
            }
            mark.Seen++;
            int x = _cellOf[floor] % _width, z = _cellOf[floor] / _width, free = 0;
            for (var way = 0; way < 8; way++)
            {
                // Nobody cuts a corner: a diagonal step needs the ways on both its sides.
                var beside = way < 4 ? 0 : (1 << (way - 4)) | (1 << ((way - 3) & 3));
                var next = (free & beside) == beside ? Next(floor, way) : -1;
                if (next < 0 || !areas.IsPlanned(next))
                {
                    continue;
                }
                free |= 1 << way;
                var sum = mark.Cost + (way < 4 ? 1 : Diagonal);
                ref var other = ref _marks[next];
                if (other.Seen > _search || (other.Seen == _search && other.Cost <= sum))
                {
                    continue;
                }
                other = new() { Cost = sum, From = floor, Seen = _search };
                _open.Enqueue(next, sum + Left(x + s_ways[way].X, z + s_ways[way].Z));
            }
        }
        _steps.Clear();
        for (var floor = end; floor >= 0; floor = _marks[floor].From)
        {
            _steps.Add(floor);
        }

        float Left(int x, int z)
        {
            x = Math.Abs(x - goalX);
            z = Math.Abs(z - goalZ);
            return haste * (Math.Max(x, z) + ((Diagonal - 1) * Math.Min(x, z)));
        }
    }

    /// <summary>Leaves out all steps between two that see each other, and goes as near to the wanted place as a slim body can.</summary>
    private void Straighten(Vector3 from, Vector3 to, Regions areas, float radius, List<Vector3> corners)
    {
        var slim = Areas(MathF.Min(radius, Slim));
        var open = areas;
        int at = _steps.Count - 1, eyeFloor = _steps[at];
        var eye = from;
        corners.Add(from);
        if (!IsIn(eyeFloor, from))
        {
            open = slim;
            var own = Nearest(from, MathF.Min(radius, Slim));
            if (own >= 0 && IsIn(own, from))
            {
                eyeFloor = own;
            }
            else
            {
                eye = Center(eyeFloor);
                corners.Add(eye);
            }
        }
        (int Floor, Vector3 Eye) before = (-1, default);
        while (at > 0)
        {
            before = (eyeFloor, eye);
            int good = at, stride = 1;
            while (good > 0 && stride > 0)
            {
                var probe = Math.Max(good - stride, 0);
                if (Walk(eyeFloor, eye, Center(_steps[probe]), open, out _) == _steps[probe])
                {
                    good = probe;
                    stride *= 2;
                }
                else
                {
                    stride /= 2;
                }
            }
            at = good == at ? at - 1 : good;
            eyeFloor = _steps[at];
            eye = Center(eyeFloor);
            corners.Add(eye);
            open = areas;
        }
        var last = Walk(eyeFloor, eye, to, slim, out var end);
        if (before.Floor >= 0 && Walk(before.Floor, before.Eye, end, slim, out _) == last)
        {
            corners[^1] = end;
        }
        else
        {
            corners.Add(end);
        }
    }

    private bool IsIn(int floor, Vector3 place) => _cellOf[floor] == (Row(place.Z) * _width) + Column(place.X);

    /// <summary>Walks straight ahead from a place on a floor. Answers the last floor, and how far one gets.</summary>
    private int Walk(int floor, Vector3 from, Vector3 to, Regions areas, out Vector3 end)
    {
        int x = Column(from.X), z = Row(from.Z), goalX = Column(to.X), goalZ = Row(to.Z);
        float wayX = to.X - from.X, wayZ = to.Z - from.Z;
        int stepX = wayX > 0 ? 1 : -1, stepZ = wayZ > 0 ? 1 : -1;
        while (x != goalX || z != goalZ)
        {
            var crossX = x == goalX ? float.MaxValue : (_left + ((x + (stepX > 0 ? 1 : 0)) * Cell) - from.X) / wayX;
            var crossZ = z == goalZ ? float.MaxValue : (_near + ((z + (stepZ > 0 ? 1 : 0)) * Cell) - from.Z) / wayZ;
            var alongX = crossX < crossZ;
            var next = Next(floor, alongX ? (stepX > 0 ? 0 : 2) : (stepZ > 0 ? 1 : 3));
            if (next < 0 || areas[next] == 0)
            {
                var part = Math.Clamp(MathF.Min(crossX, crossZ) - 0.01f, 0, 1);
                end = new(from.X + (wayX * part), _height[floor], from.Z + (wayZ * part));
                return floor;
            }
            floor = next;
            x += alongX ? stepX : 0;
            z += alongX ? 0 : stepZ;
        }
        end = to with { Y = _height[floor] };
        return floor;
    }
}
