namespace Engine;

/// <summary>
/// Where one can walk: a grid of cells, each with as many floors as lie above each other there. A floor knows its neighbours and how
/// far the next wall is, so that one grid serves bodies of any width.
/// </summary>
internal sealed partial class NavGrid
{
    public const float Cell = 0.4f;

    private const float Step = 0.35f;

    /// <summary>Walls further away than this do not matter to anybody.</summary>
    private const float WidestBody = 1.2f;

    private const int NoLink = FloorFinder.Most;

    /// <summary>Clockwise from +x by quarters, then the diagonals between them.</summary>
    private static readonly (int X, int Z)[] s_ways = [(1, 0), (0, 1), (-1, 0), (0, -1), (1, 1), (-1, 1), (-1, -1), (1, -1)];

    private readonly int _width;
    private readonly int _depth;
    private readonly float _left;
    private readonly float _near;

    /// <summary>For each cell its first floor; they lie one after the other, the highest first.</summary>
    private readonly int[] _first;
    private readonly int[] _cellOf;
    private readonly float[] _height;

    /// <summary>Free space round each floor in hundredths of a metre; 0 on the brink of a ledge.</summary>
    private readonly byte[] _space;

    /// <summary>Four bits for each way: which floor of that neighbour it leads to.</summary>
    private readonly uint[] _links;
    private readonly int[] _offsets = new int[8];

    /// <param name="ground">All that is solid, in the world. Solids are closed, and their faces look outwards.</param>
    public NavGrid(CollisionMesh ground)
    {
        var size = ground.Max - ground.Min;
        // Most things stand at round figures. A little aside, rays do not run along their edges.
        (_left, _near) = (ground.Min.X - 0.0137f, ground.Min.Z - 0.0271f);
        _width = Math.Clamp((int)MathF.Ceiling((size.X + 0.05f) / Cell), 1, 5000);
        _depth = Math.Clamp((int)MathF.Ceiling((size.Z + 0.05f) / Cell), 1, 5000);
        for (var way = 0; way < 8; way++)
        {
            _offsets[way] = s_ways[way].X + (s_ways[way].Z * _width);
        }
        _first = new int[(_width * _depth) + 1];
        var builder = new Builder(this, ground);
        builder.FindFloors();
        (_height, _cellOf) = (builder.Heights, builder.Cells);
        _links = new uint[_height.Length];
        _space = new byte[_height.Length];
        builder.Link();
        builder.MeasureSpace();
        _closed = new byte[_height.Length];
        _isDoor = new bool[_height.Length];
        _marks = new Mark[_height.Length];
    }

    private Vector3 Center(int floor)
    {
        var cell = _cellOf[floor];
        return new(_left + ((cell % _width + 0.5f) * Cell), _height[floor], _near + ((cell / _width + 0.5f) * Cell));
    }

    /// <summary>The neighbouring floor one way; -1 when there is none.</summary>
    private int Next(int floor, int way)
    {
        var layer = (int)(_links[floor] >> (way * 4)) & NoLink;
        return layer == NoLink ? -1 : _first[_cellOf[floor] + _offsets[way]] + layer;
    }
}
