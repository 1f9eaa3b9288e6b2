using System.Numerics;

namespace Engine;

internal sealed partial class NavGrid
{
    private sealed class Builder(NavGrid grid, CollisionMesh ground)
    {
        private readonly List<(float Distance, int Triangle)> _hits = [];

        /// <summary>How high one can stand on each floor; ceilings end it.</summary>
        private readonly List<float> _ceilings = [];

        private readonly List<(float Height, float Ceiling)> _floors = [];

        public List<float> Heights { get; } = [];

        public List<int> Cells { get; } = [];

        public void FindFloors()
        {
            for (int cell = 0; cell < grid._first.Length - 1; cell++)
            {
                grid._first[cell] = Heights.Count;
                float x = grid._left + ((cell % grid._width + 0.5f) * Cell), z = grid._near + ((cell / grid._width + 0.5f) * Cell);
                FindFloors(x, z);
                foreach ((float height, float ceiling) in _floors)
                {
                    Heights.Add(height);
                    Cells.Add(cell);
                    _ceilings.Add(ceiling);
                }
            }
            grid._first[^1] = Heights.Count;
        }

        public void Link()
        {
            Array.Fill(grid._links, uint.MaxValue);
            for (int floor = 0; floor < Heights.Count; floor++)
            {
                for (int way = 0; way < 2; way++)
                {
                    int other = Best(floor, way);
                    if (other >= 0 && Best(other, way + 2) == floor)
                    {
                        Set(floor, way, other);
                        Set(other, way + 2, floor);
                    }
                }
            }
            for (int floor = 0; floor < Heights.Count; floor++)
            {
                for (int way = 0; way < 4; way++)
                {
                    int turn = (way + 1) & 3, one = grid.Next(floor, way), two = grid.Next(floor, turn);
                    int far = one < 0 ? -1 : grid.Next(one, turn);
                    if (far >= 0 && two >= 0 && grid.Next(two, way) == far)
                    {
                        Set(floor, way + 4, far);
                    }
                }
            }
        }

        /// <summary>Vertical rays miss thin fences; so the space round each floor is measured from the triangles themselves.</summary>
        public void MeasureSpace()
        {
            byte[] space = grid._space;
            Array.Fill(space, (byte)(WidestBody * 100));
            for (int floor = 0; floor < space.Length; floor++)
            {
                for (int way = 0; way < 4; way++)
                {
                    if (grid.Next(floor, way) < 0)
                    {
                        space[floor] = 0;
                    }
                }
            }
            Span<Vector3> corners = stackalloc Vector3[8], band = stackalloc Vector3[8];
            for (int i = 0; i < ground.Triangles.Length; i++)
            {
                CollisionMesh.Triangle t = ground.Triangles[i];
                if (MathF.Abs(Upward(i)) >= Steep)
                {
                    continue;
                }
                Vector3 b = t.A + t.AB, c = t.A + t.AC;
                Vector3 min = Vector3.Min(t.A, Vector3.Min(b, c)), max = Vector3.Max(t.A, Vector3.Max(b, c));
                int fromX = Column(min.X - WidestBody - grid._left, grid._width), toX = Column(max.X + WidestBody - grid._left, grid._width);
                int fromZ = Column(min.Z - WidestBody - grid._near, grid._depth), toZ = Column(max.Z + WidestBody - grid._near, grid._depth);
                for (int z = fromZ; z <= toZ; z++)
                {
                    for (int x = fromX; x <= toX; x++)
                    {
                        int cell = (z * grid._width) + x;
                        for (int floor = grid._first[cell]; floor < grid._first[cell + 1]; floor++)
                        {
                            float low = Heights[floor] + Step, high = Heights[floor] + Headroom;
                            if (max.Y <= low + 0.01f || min.Y >= high || space[floor] == 0)
                            {
                                continue;
                            }
                            (corners[0], corners[1], corners[2]) = (t.A, b, c);
                            int count = Cut(corners, 3, band, low, 1);
                            count = Cut(band, count, corners, high, -1);
                            float distance = Distance(grid.Center(floor), corners[..count]);
                            // What rises no steeper than stairs is walked onto.
                            if (MathF.Min(max.Y, high) - low > 0.84f * distance)
                            {
                                space[floor] = (byte)MathF.Min(space[floor], distance * 100);
                            }
                        }
                    }
                }
            }
        }

        private static int Column(float way, int count) => Math.Clamp((int)MathF.Floor(way / Cell), 0, count - 1);

        /// <summary>The part of a polygon above (side 1) or below (side -1) a height.</summary>
        private static int Cut(ReadOnlySpan<Vector3> from, int count, Span<Vector3> to, float height, float side)
        {
            int kept = 0;
            for (int i = 0; i < count; i++)
            {
                Vector3 a = from[i], b = from[(i + 1) % count];
                float insideA = (a.Y - height) * side, insideB = (b.Y - height) * side;
                if (insideA >= 0)
                {
                    to[kept++] = a;
                }
                if (insideA >= 0 != insideB >= 0)
                {
                    to[kept++] = a + ((b - a) * (insideA / (insideA - insideB)));
                }
            }
            return kept;
        }

        /// <summary>How far a polygon is away, seen from above.</summary>
        private static float Distance(Vector3 point, ReadOnlySpan<Vector3> polygon)
        {
            float best = float.MaxValue;
            int left = 0, right = 0;
            for (int i = 0; i < polygon.Length; i++)
            {
                Vector3 a = polygon[i], way = polygon[(i + 1) % polygon.Length] - a;
                float x = point.X - a.X, z = point.Z - a.Z;
                float square = (way.X * way.X) + (way.Z * way.Z);
                float t = square < 1e-9f ? 0 : Math.Clamp(((x * way.X) + (z * way.Z)) / square, 0, 1);
                best = MathF.Min(best, MathF.Pow(x - (way.X * t), 2) + MathF.Pow(z - (way.Z * t), 2));
                float turn = (way.X * z) - (way.Z * x);
                left += turn > 1e-6f ? 1 : 0;
                right += turn < -1e-6f ? 1 : 0;
            }
            return polygon.Length > 2 && (left == 0) != (right == 0) ? 0 : MathF.Sqrt(best);
        }

        /// <summary>Notes all floors at a place, the highest first: ground that is not too steep, outside of solids, with room above.</summary>
        private void FindFloors(float x, float z)
        {
            float top = ground.Max.Y + 1;
            _hits.Clear();
            _floors.Clear();
            ground.RayAll(new(x, top, z), -Vector3.UnitY, top - ground.Min.Y + 1, _hits);
            _hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
            int inside = 0;
            float ceiling = float.PositiveInfinity, last = -1;
            bool lastUp = false;
            foreach ((float distance, int triangle) in _hits)
            {
                float up = Upward(triangle), height = top - distance;
                // Two triangles that share an edge are hit at one place.
                if (distance - last < 0.001f && lastUp == up > 0)
                {
                    continue;
                }
                if (up > 0 && inside++ == 0 && up >= Steep && ceiling - height >= Headroom && _floors.Count < NoLink)
                {
                    _floors.Add((height, ceiling));
                }
                inside -= up > 0 || inside == 0 ? 0 : 1;
                ceiling = height;
                (last, lastUp) = (distance, up > 0);
            }
        }

        private float Upward(int triangle)
        {
            CollisionMesh.Triangle t = ground.Triangles[triangle];
            Vector3 normal = Vector3.Cross(t.AB, t.AC);
            return normal.Y / MathF.Max(normal.Length(), 1e-12f);
        }

        /// <summary>The floor of the neighbouring cell that one comes to.</summary>
        private int Best(int floor, int way)
        {
            int cell = grid._cellOf[floor], x = (cell % grid._width) + s_ways[way].X, z = (cell / grid._width) + s_ways[way].Z;
            if (x < 0 || z < 0 || x >= grid._width || z >= grid._depth)
            {
                return -1;
            }
            int best = -1;
            float nearest = 2 * Step;
            int next = cell + grid._offsets[way];
            for (int other = grid._first[next]; other < grid._first[next + 1]; other++)
            {
                float rise = MathF.Abs(Heights[other] - Heights[floor]);
                if (rise < nearest
                    && MathF.Min(_ceilings[floor], _ceilings[other]) - MathF.Max(Heights[floor], Heights[other]) >= Headroom
                    && (rise <= Step || IsSlope(floor, other)))
                {
                    (best, nearest) = (other, rise);
                }
            }
            return best;
        }

        /// <summary>More than a step between two cells is no ledge when small steps lead there: a slope, or steep stairs.</summary>
        private bool IsSlope(int floor, int other)
        {
            Vector3 a = grid.Center(floor), b = grid.Center(other);
            float height = a.Y;
            for (int i = 1; i < 4; i++)
            {
                Vector3 between = Vector3.Lerp(a, b, i * 0.25f);
                FindFloors(between.X, between.Z);
                float next = float.PositiveInfinity;
                foreach ((float floorHeight, _) in _floors)
                {
                    next = MathF.Abs(floorHeight - height) < MathF.Abs(next - height) ? floorHeight : next;
                }
                if (MathF.Abs(next - height) > Step)
                {
                    return false;
                }
                height = next;
            }
            return MathF.Abs(b.Y - height) <= Step;
        }

        private void Set(int floor, int way, int other)
        {
            uint layer = (uint)(other - grid._first[grid._cellOf[other]]);
            grid._links[floor] = (grid._links[floor] & ~((uint)NoLink << (way * 4))) | (layer << (way * 4));
        }
    }
}
