using System.Runtime.CompilerServices;

namespace Engine;

internal sealed partial class NavGrid
{
    /// <summary>
    /// Works row by row on all processors. It runs once for each scene, while somebody waits; so its loops are compiled at their best at once.
    /// </summary>
    private sealed class Builder(NavGrid grid, CollisionMesh ground)
    {
        /// <summary>Rows that are measured together.</summary>
        private const int Band = 16;

        /// <summary>How high one can stand on each floor; ceilings end it.</summary>
        private float[] _ceilings = [];

        public float[] Heights { get; private set; } = [];

        public int[] Cells { get; private set; } = [];

        public void FindFloors()
        {
            var rows = new List<(int Cell, float Height, float Ceiling)>[grid._depth];
            EachRow((row, finder) =>
            {
                List<(int, float, float)> found = rows[row] = [];
                for (var column = 0; column < grid._width; column++)
                {
                    var cell = (row * grid._width) + column;
                    foreach ((var height, var ceiling) in finder.At(grid._left + ((column + 0.5f) * Cell), grid._near + ((row + 0.5f) * Cell)))
                    {
                        found.Add((cell, height, ceiling));
                        grid._first[cell + 1]++;
                    }
                }
            });
            for (var cell = 1; cell < grid._first.Length; cell++)
            {
                grid._first[cell] += grid._first[cell - 1];
            }
            (Cells, Heights, _ceilings) = (new int[grid._first[^1]], new float[grid._first[^1]], new float[grid._first[^1]]);
            var floor = 0;
            foreach (var row in rows)
            {
                foreach (var found in row)
                {
                    (Cells[floor], Heights[floor], _ceilings[floor]) = found;
                    floor++;
                }
            }
        }

        public void Link()
        {
            Array.Fill(grid._links, uint.MaxValue);
            var best = new int[Heights.Length * 4];
            EachRow((row, finder) =>
            {
                for (var floor = grid._first[row * grid._width]; floor < grid._first[(row + 1) * grid._width]; floor++)
                {
                    for (var way = 0; way < 4; way++)
                    {
                        best[(floor * 4) + way] = Best(floor, way, finder);
                    }
                }
            });
            for (var i = 0; i < best.Length; i++)
            {
                int floor = i / 4, way = i & 3;
                if (best[i] >= 0 && best[(best[i] * 4) + ((way + 2) & 3)] == floor)
                {
                    Set(floor, way, best[i]);
                }
            }
            for (var floor = 0; floor < Heights.Length; floor++)
            {
                for (var way = 0; way < 4; way++)
                {
                    int turn = (way + 1) & 3, one = grid.Next(floor, way), two = grid.Next(floor, turn);
                    var far = one < 0 ? -1 : grid.Next(one, turn);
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
            var space = grid._space;
            Array.Fill(space, (byte)(WidestBody * 100));
            for (var floor = 0; floor < space.Length; floor++)
            {
                for (var way = 0; way < 4; way++)
                {
                    if (grid.Next(floor, way) < 0)
                    {
                        space[floor] = 0;
                    }
                }
            }
            var walls = new List<int>[(grid._depth + Band - 1) / Band];
            for (var band = 0; band < walls.Length; band++)
            {
                walls[band] = [];
            }
            for (var i = 0; i < ground.Triangles.Length; i++)
            {
                if (MathF.Abs(FloorFinder.Upward(ground, i)) < FloorFinder.Steep)
                {
                    var t = ground.Triangles[i];
                    float near = t.A.Z + MathF.Min(0, MathF.Min(t.AB.Z, t.AC.Z)), far = t.A.Z + MathF.Max(0, MathF.Max(t.AB.Z, t.AC.Z));
                    var last = Column(far + WidestBody - grid._near, grid._depth) / Band;
                    for (var band = Column(near - WidestBody - grid._near, grid._depth) / Band; band <= last; band++)
                    {
                        walls[band].Add(i);
                    }
                }
            }
            Parallel.For(0, walls.Length, band => MeasureSpace(walls[band], band * Band, Math.Min((band + 1) * Band, grid._depth) - 1));
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private void MeasureSpace(List<int> walls, int firstRow, int lastRow)
        {
            var space = grid._space;
            Span<Vector3> corners = stackalloc Vector3[8], part = stackalloc Vector3[8];
            foreach (var wall in walls)
            {
                var t = ground.Triangles[wall];
                Vector3 b = t.A + t.AB, c = t.A + t.AC;
                Vector3 min = Vector3.Min(t.A, Vector3.Min(b, c)), max = Vector3.Max(t.A, Vector3.Max(b, c));
                int fromX = Column(min.X - WidestBody - grid._left, grid._width), toX = Column(max.X + WidestBody - grid._left, grid._width);
                var fromZ = Math.Max(Column(min.Z - WidestBody - grid._near, grid._depth), firstRow);
                var toZ = Math.Min(Column(max.Z + WidestBody - grid._near, grid._depth), lastRow);
                for (var z = fromZ; z <= toZ; z++)
                {
                    for (var x = fromX; x <= toX; x++)
                    {
                        var cell = (z * grid._width) + x;
                        for (var floor = grid._first[cell]; floor < grid._first[cell + 1]; floor++)
                        {
                            float low = Heights[floor] + Step, high = Heights[floor] + FloorFinder.Headroom;
                            if (max.Y <= low + 0.01f || min.Y >= high || space[floor] == 0)
                            {
                                continue;
                            }
                            (corners[0], corners[1], corners[2]) = (t.A, b, c);
                            var count = Cut(corners, 3, part, low, 1);
                            count = Cut(part, count, corners, high, -1);
                            var distance = Distance(grid.Center(floor), corners[..count]);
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
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private static int Cut(ReadOnlySpan<Vector3> from, int count, Span<Vector3> to, float height, float side)
        {
            var kept = 0;
            for (var i = 0; i < count; i++)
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
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private static float Distance(Vector3 point, ReadOnlySpan<Vector3> polygon)
        {
            var best = float.MaxValue;
            int left = 0, right = 0;
            for (var i = 0; i < polygon.Length; i++)
            {
                Vector3 a = polygon[i], way = polygon[(i + 1) % polygon.Length] - a;
                float x = point.X - a.X, z = point.Z - a.Z;
                var square = (way.X * way.X) + (way.Z * way.Z);
                var t = square < 1e-9f ? 0 : Math.Clamp(((x * way.X) + (z * way.Z)) / square, 0, 1);
                best = MathF.Min(best, MathF.Pow(x - (way.X * t), 2) + MathF.Pow(z - (way.Z * t), 2));
                var turn = (way.X * z) - (way.Z * x);
                left += turn > 1e-6f ? 1 : 0;
                right += turn < -1e-6f ? 1 : 0;
            }
            return polygon.Length > 2 && (left == 0) != (right == 0) ? 0 : MathF.Sqrt(best);
        }

        private void EachRow(Action<int, FloorFinder> work) =>
            Parallel.For(0, grid._depth, () => new FloorFinder(ground), (row, _, finder) =>
            {
                work(row, finder);
                return finder;
            }, static _ => { });

        /// <summary>The floor of the neighbouring cell that one comes to.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private int Best(int floor, int way, FloorFinder finder)
        {
            int cell = grid._cellOf[floor], x = (cell % grid._width) + s_ways[way].X, z = (cell / grid._width) + s_ways[way].Z;
            if (x < 0 || z < 0 || x >= grid._width || z >= grid._depth)
            {
                return -1;
            }
            var best = -1;
            var nearest = 2 * Step;
            var next = cell + grid._offsets[way];
            for (var other = grid._first[next]; other < grid._first[next + 1]; other++)
            {
                var rise = MathF.Abs(Heights[other] - Heights[floor]);
                if (rise < nearest
                    && MathF.Min(_ceilings[floor], _ceilings[other]) - MathF.Max(Heights[floor], Heights[other]) >= FloorFinder.Headroom
                    && (rise <= Step || IsSlope(floor, other, finder)))
                {
                    (best, nearest) = (other, rise);
                }
            }
            return best;
        }

        /// <summary>More than a step between two cells is no ledge when small steps lead there: a slope, or steep stairs.</summary>
        private bool IsSlope(int floor, int other, FloorFinder finder)
        {
            Vector3 a = grid.Center(floor), b = grid.Center(other);
            var height = a.Y;
            for (var i = 1; i < 4; i++)
            {
                var between = Vector3.Lerp(a, b, i * 0.25f);
                var next = float.PositiveInfinity;
                foreach ((var floorHeight, _) in finder.At(between.X, between.Z))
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
            var layer = (uint)(other - grid._first[grid._cellOf[other]]);
            grid._links[floor] = (grid._links[floor] & ~((uint)NoLink << (way * 4))) | (layer << (way * 4));
        }
    }
}
