using System.Runtime.InteropServices;

namespace Engine;

internal sealed partial class NavGrid
{
    /// <summary>
    /// The floors where a body of one width fits, gathered in regions a few metres wide. A path is first planned from region to region, so
    /// that a far detour, say to the only bridge, is found without looking at every floor on this side of the river. Doors have regions of
    /// their own, which close and open.
    /// </summary>
    private sealed class Regions
    {
        /// <summary>Cells a side.</summary>
        private const int Block = 8;

        /// <summary>Overrating the way that is left makes plans quicker and hardly longer.</summary>
        private const float Haste = 1.1f;

        private readonly NavGrid _grid;
        private readonly int[] _regionOf;

        /// <summary>Region 0 stands for all floors without room.</summary>
        private readonly List<(Vector3 Middle, int Floor)> _regions = [default];
        private readonly int[] _firstEdge;
        private readonly int[] _edges;
        private readonly int[] _areas;
        private readonly float[] _cost;
        private readonly int[] _from;
        private readonly int[] _seen;
        private readonly int[] _planned;
        private readonly PriorityQueue<int, float> _open = new();
        private readonly Stack<int> _next = new();
        private int _plan;

        /// <param name="grid">Whose floors.</param>
        /// <param name="needed">Free space that the body needs, in hundredths of a metre.</param>
        public Regions(NavGrid grid, int needed)
        {
            _grid = grid;
            _regionOf = new int[grid._height.Length];
            for (var i = 0; i < _regionOf.Length; i++)
            {
                _regionOf[i] = grid._space[i] >= needed ? -1 : 0;
            }
            for (var i = 0; i < _regionOf.Length; i++)
            {
                if (_regionOf[i] < 0)
                {
                    Fill(i);
                }
            }
            (_firstEdge, _edges) = FindEdges();
            var count = _regions.Count;
            _areas = new int[count];
            _cost = new float[count];
            _from = new int[count];
            _seen = new int[count];
            _planned = new int[count];
            NumberAreas();
        }

        /// <summary>The connected land that a floor belongs to; 0 where the body does not fit, and in closed doors.</summary>
        public int this[int floor] => _areas[_regionOf[floor]];

        /// <summary>Whether a floor lies along the last plan.</summary>
        public bool IsPlanned(int floor) => _planned[_regionOf[floor]] == _plan;

        /// <summary>Finds the regions that a path between two floors of one area leads through, with those beside them.</summary>
        public void Plan(int start, int end)
        {
            (start, end) = (_regionOf[start], _regionOf[end]);
            _plan++;
            _open.Clear();
            (_cost[start], _from[start], _seen[start]) = (0, 0, _plan);
            _open.Enqueue(start, 0);
            ReadOnlySpan<(Vector3 Middle, int Floor)> regions = CollectionsMarshal.AsSpan(_regions);
            var goal = regions[end].Middle;
            while (_open.TryDequeue(out var region, out _) && region != end)
            {
                if (_seen[region] < 0)
                {
                    continue;
                }
                _seen[region] = -_plan;
                foreach (var next in EdgesOf(region))
                {
                    var sum = _cost[region] + Vector3.Distance(regions[region].Middle, regions[next].Middle);
                    if (_areas[next] > 0 && _seen[next] != -_plan && (_seen[next] != _plan || sum < _cost[next]))
                    {
                        (_seen[next], _cost[next], _from[next]) = (_plan, sum, region);
                        _open.Enqueue(next, sum + (Vector3.Distance(regions[next].Middle, goal) * Haste));
                    }
                }
            }
            for (var region = end; region > 0; region = _from[region])
            {
                _planned[region] = _plan;
                foreach (var beside in EdgesOf(region))
                {
                    _planned[beside] = _areas[beside] > 0 ? _plan : 0;
                }
            }
        }

        /// <summary>Finds out which regions are connected, again whenever a door has opened or closed.</summary>
        public void NumberAreas()
        {
            Array.Clear(_areas);
            var number = 0;
            for (var i = 1; i < _areas.Length; i++)
            {
                if (_areas[i] > 0 || IsShut(i))
                {
                    continue;
                }
                _areas[i] = ++number;
                _next.Push(i);
                while (_next.TryPop(out var region))
                {
                    foreach (var next in EdgesOf(region))
                    {
                        if (_areas[next] == 0 && !IsShut(next))
                        {
                            _areas[next] = number;
                            _next.Push(next);
                        }
                    }
                }
            }
        }

        private bool IsShut(int region) => _grid._closed[_regions[region].Floor] > 0;

        private ReadOnlySpan<int> EdgesOf(int region) => _edges.AsSpan(_firstEdge[region].._firstEdge[region + 1]);

        private int BlockOf(int floor)
        {
            int cell = _grid._cellOf[floor], x = cell % _grid._width / Block, z = cell / _grid._width / Block;
            return (((z * _grid._width) + x) * 2) + (_grid._isDoor[floor] ? 1 : 0);
        }

        private void Fill(int first)
        {
            int block = BlockOf(first), size = 0;
            Vector3 sum = default;
            _regionOf[first] = _regions.Count;
            _next.Push(first);
            while (_next.TryPop(out var floor))
            {
                sum += _grid.Center(floor);
                size++;
                for (var way = 0; way < 4; way++)
                {
                    var other = _grid.Next(floor, way);
                    if (other >= 0 && _regionOf[other] < 0 && BlockOf(other) == block)
                    {
                        _regionOf[other] = _regions.Count;
                        _next.Push(other);
                    }
                }
            }
            _regions.Add((sum / size, first));
        }

        private (int[] First, int[] Edges) FindEdges()
        {
            var pairs = new HashSet<(int From, int To)>();
            (int, int) last = default;
            for (var floor = 0; floor < _regionOf.Length; floor++)
            {
                var region = _regionOf[floor];
                for (var way = 0; way < 4 && region > 0; way++)
                {
                    var other = _grid.Next(floor, way);
                    if (other >= 0 && _regionOf[other] > 0 && _regionOf[other] != region && last != (region, _regionOf[other]))
                    {
                        last = (region, _regionOf[other]);
                        pairs.Add(last);
                    }
                }
            }
            int[] first = new int[_regions.Count + 1], edges = new int[pairs.Count];
            foreach ((var from, _) in pairs)
            {
                first[from + 1]++;
            }
            for (var i = 1; i < first.Length; i++)
            {
                first[i] += first[i - 1];
            }
            int[] filled = [.. first];
            foreach ((var from, var to) in pairs)
            {
                edges[filled[from]++] = to;
            }
            return (first, edges);
        }
    }
}
