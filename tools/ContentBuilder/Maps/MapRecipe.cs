using System.Globalization;
using System.Numerics;
using Client;
using Engine;
using tools.MapData;

namespace ContentBuilder;

/// <summary>
/// A map described in words; x runs east, z north, in metres from its middle:
/// <code>
/// size 200 160                     how far it reaches
/// grass 88a552                     the colour of the meadows
/// hills 3 40                       their height and width
/// rim 90 0.6                       beyond 90 m the land rises by 0.6 m a metre
/// level 0 0 60 0                   a level place: middle, radius, height
/// river 8: -100 20, 0 10, 100 30   its width and way
/// road 5 dirt: 0 -90, 0 90         "dirt", "stone" or a colour
/// square stone: -15 -15, 15 15     a paved place between two corners
/// air fog=ccd0b8 near=40 far=160 sky=8fb0b8 ambient=8f8f99 sun=fff0d0 height=42 from=-35
/// put tavern 20 10 90 1.2          a thing: its place, its turn, its size if not 1
/// row wall 10: -50 50, 50 50       things along a line, one every 10 m, turned with it
/// scatter tree_1 pine_1 40: -90 -90, 90 90    some of each kind anywhere between two corners where nothing else is
/// node Player_pos 0 -20 0          an empty node that the game looks for
/// layer Pet                        puts everything on one layer, for scenes whose camera draws nothing else
/// point PT_Player 0 -20 0 id=1 pass=0 batch=0 level=5 camp=1    an item of the map file
/// rules 2                          the rule set of its levels
/// </code>
/// </summary>
internal sealed class MapRecipe
{
    private const float Cell = 2, Chunk = 40;
    private const uint Stone = 0xb9ae9b;

    /// <summary>The tag of what the camera stays in front of.</summary>
    private const string Wall = "CameraCollider";

    /// <summary>The tag of what fades when it hides the hero.</summary>
    private const string Awning = "alphahide";

    private static readonly string[] s_trees = ["tree", "pine", "willow", "bamboo", "bush"];

    private readonly Land _land = new();
    private readonly ModelFile _model = new();
    private readonly Dictionary<string, (int Mesh, int Solid, float Radius)> _things = [];
    private readonly Dictionary<(int, int), (List<MeshVertex> Vertices, List<int> Indices, List<Vector3> Solid)> _merged = [];
    private readonly List<(Vector2 At, float Radius)> _taken = [];
    private readonly List<(string Thing, Vector2 At, float Yaw, Vector2 Size)> _drawn = [];
    private readonly List<Vector2> _trees = [];
    private readonly Dictionary<string, string> _air = [];
    private readonly int _ground, _buildings, _plants, _marks;
    private int _seed = 1;
    private string _layer = "";

    private MapRecipe(string name)
    {
        Name = name;
        _model.Materials.AddRange([new(Assembly.Solid), new("Tarvo/Water")]);
        Assembly.Add(_model, name, -1);
        int scene = Assembly.Add(_model, "MainScene", 0);
        _ground = Assembly.Add(_model, "Ground", scene);
        _buildings = Assembly.Add(_model, "Buildings", scene);
        _plants = Assembly.Add(_model, "Plants", scene);
        _marks = Assembly.Add(_model, "Marks", scene);
        _model.Nodes[scene].Components.Add(("NavMesh", []));
        File = new() { m_sceneName = name };
    }

    public string Name { get; }

    /// <summary>What the game reads beside the scene: its points and rules.</summary>
    public ReqMap File { get; }

    public ModelFile Scene => _model;

    /// <summary>The map on paper, as a PNG.</summary>
    public byte[] Picture() => new MapPicture(_land, _drawn, _trees).Draw();

    public Vector2 Size => _land.Size;

    public static MapRecipe Read(string path)
    {
        var map = new MapRecipe(Path.GetFileNameWithoutExtension(path));
        List<(string[] Words, string Line, int Number)> things = [];
        int number = 0;
        foreach (string text in System.IO.File.ReadLines(path))
        {
            string line = text.Split('#')[0].Trim();
            string[] words = line.Split(':')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            number++;
            if (words.Length > 0 && !Try(() => map.Shape(words, line), line, number))
            {
                things.Add((words, line, number));
            }
        }
        // The land must be whole before things are put on it.
        map.Cover();
        foreach ((string[] words, string line, int at) in things)
        {
            Try(() => map.Furnish(words, line), line, at);
        }
        map.Finish();
        return map;

        bool Try(Func<bool> read, string line, int at)
        {
            try
            {
                return read();
            }
            catch (Exception e) when (e is FormatException or InvalidDataException or ArgumentException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{Path.GetFileName(path)}({at}): {e.Message} in '{line}'", e);
            }
        }
    }

    /// <summary>Takes in a line about the land; false when it is about something else.</summary>
    private bool Shape(string[] words, string line)
    {
        switch (words[0])
        {
            case "size":
                _land.Size = new(Number(words[1]), Number(words[2]));
                return true;
            case "grass":
                _land.Grass = Figure.Colour(words[1]);
                return true;
            case "hills":
                _land.Hills = (Number(words[1]), Number(words[2]));
                return true;
            case "rim":
                _land.Rim = (Number(words[1]), Number(words[2]));
                return true;
            case "level":
                _land.Levels.Add((new(Number(words[1]), Number(words[2])), Number(words[3]), Number(words[4])));
                return true;
            case "river":
                AddWay(_land.Rivers, words, line, 0x5f9bb0);
                return true;
            case "road":
                AddWay(_land.Roads, words, line, Ground(words[2]));
                return true;
            case "square":
                Vector2[] corners = Points(line);
                _land.Pavings.Add(new(Ground(words[1]), Vector2.Min(corners[0], corners[1]), Vector2.Max(corners[0], corners[1])));
                return true;
            case "air":
                foreach (string word in words.Skip(1))
                {
                    _air[word.Split('=')[0]] = word.Split('=')[1];
                }
                return true;
            default:
                return false;
        }
    }

    private static void AddWay(List<Land.Way> ways, string[] words, string line, uint colour) =>
        ways.Add(new(Number(words[1]), colour, Land.Rounded(Points(line))));

    private static uint Ground(string word) => word switch { "stone" => Stone, "dirt" => 0xb49a70, _ => Figure.Colour(word) };

    private bool Furnish(string[] words, string line)
    {
        switch (words[0])
        {
            case "put":
                Put(words[1], new(Number(words[2]), Number(words[3])), words.Length > 4 ? Number(words[4]) : 0, words.Length > 5 ? Number(words[5]) : 1);
                break;
            case "row":
                Row(words[1], Number(words[2]), Points(line));
                break;
            case "scatter":
                Scatter(words[1..^1], (int)Number(words[^1]), Points(line));
                break;
            case "node":
                int node = Assembly.Add(_model, words[1], _marks, OnGround(Number(words[2]), Number(words[3])));
                _model.Nodes[node].Rotation = Geometry.Rotation(0, words.Length > 4 ? Number(words[4]) : 0, 0);
                break;
            case "layer":
                _layer = words[1];
                break;
            case "point":
                File.m_mapItemList.Add(Point(words));
                break;
            case "rules":
                File.m_GameType = (int)Number(words[1]);
                break;
            default:
                throw new InvalidDataException($"unknown word '{words[0]}'");
        }
        return true;
    }

    private ReqMapItem Point(string[] words)
    {
        float Option(string name, float usual) => words.FirstOrDefault(w => w.StartsWith(name + "=", StringComparison.Ordinal)) is { } word ? Number(word[(name.Length + 1)..]) : usual;
        Vector3 at = OnGround(Number(words[2]), Number(words[3]));
        float size = Option("size", 1);
        return new()
        {
            m_pointType = (int)Enum.Parse<PointType>(words[1]),
            m_id = (int)Option("id", 0),
            m_level = (int)Option("level", 1),
            m_areaRedius = Option("area", 8),
            m_position = new() { x = at.X, y = at.Y, z = at.Z },
            m_scale = new() { x = size, y = size, z = size },
            m_rotation = new() { y = Number(words[4]) },
            m_pass = (int)Option("pass", 0),
            m_batch = (int)Option("batch", 0),
            m_musicName = "",
            m_visionField = Option("sight", 12),
            m_chaseField = Option("chase", 25),
            m_camp = (int)Option("camp", 0),
            m_triggerType = (int)Option("trigger", -1),
            m_collectTypeId = (int)Option("collect", 0),
            m_isLastBoss = Option("boss", 0) > 0,
        };
    }

    private Vector3 OnGround(float x, float z) => new(x, _land.HeightAt(x, z), z);

    private void Put(string thing, Vector2 at, float yaw, float size)
    {
        (int mesh, int solid, float radius) = Thing(thing);
        _taken.Add((at, radius * size));
        Vector3 reach = _model.Meshes[mesh].Bounds.Size * size;
        if (s_trees.Any(tree => thing.StartsWith(tree, StringComparison.Ordinal)))
        {
            _trees.Add(at);
        }
        else if (MathF.Max(reach.X, reach.Z) > 2.5f)
        {
            _drawn.Add((thing, at, yaw, new(reach.X, reach.Z)));
        }
        // Bridges lie on the banks, all else on the ground below its middle.
        Vector3 place = OnGround(at.X, at.Y);
        int node = Assembly.Add(_model, thing, _buildings, place with { Y = thing.StartsWith("bridge", StringComparison.Ordinal) ? 0 : place.Y });
        (_model.Nodes[node].Mesh, _model.Nodes[node].Solid, _model.Nodes[node].Materials) = (mesh, solid, [0]);
        _model.Nodes[node].Layer = solid >= 0 ? "Building" : "";
        bool isWall = MathF.Max(reach.X, reach.Z) > 5 && reach.Y > 3 && solid >= 0;
        if (isWall || (MathF.Min(reach.X, reach.Z) > 1.5f && reach.Y > 2))
        {
            // Roofs and awnings are not solid, but hide the hero; so the camera asks for all that can be seen.
            (_model.Nodes[node].Tag, _model.Nodes[node].Layer) = (isWall ? Wall : Awning, "Building");
            _model.Nodes[node].Components.Add(("MeshCollider", [("IsTrigger", "yes")]));
        }
        _model.Nodes[node].Rotation = Geometry.Rotation(0, yaw, 0);
        _model.Nodes[node].Scale = new(size);
    }

    private void Row(string thing, float every, Vector2[] line)
    {
        for (int i = 0; i + 1 < line.Length; i++)
        {
            Vector2 way = line[i + 1] - line[i];
            int count = Math.Max(1, (int)MathF.Round(way.Length() / every));
            for (int k = 0; k < count; k++)
            {
                Put(thing, line[i] + (way * (k + 0.5f) / count), Geometry.Yaw(new(way.X, 0, way.Y)) - 90, 1);
            }
        }
    }

    private void Scatter(string[] things, int count, Vector2[] corners)
    {
        var dice = new Random(_seed++);
        float limit = MathF.Min(_land.Size.X, _land.Size.Y) * 3;
        for (int i = 0, tries = 0; i < count && tries < count * 30; tries++)
        {
            string thing = things[dice.Next(things.Length)];
            Vector2 at = corners[0] + ((corners[1] - corners[0]) * new Vector2(dice.NextSingle(), dice.NextSingle()));
            (int mesh, int solid, float radius) = Thing(thing);
            float size = 0.8f + (dice.NextSingle() * 0.45f), room = MathF.Min(radius * size, 1.8f);
            if (_land.Free(at) < room * 0.7f || _taken.Any(t => Vector2.Distance(t.At, at) < t.Radius + room) || MathF.Abs(at.X) + MathF.Abs(at.Y) > limit)
            {
                continue;
            }
            if (solid >= 0)
            {
                _taken.Add((at, room * 0.8f));
                _trees.Add(at);
            }
            i++;
            Vector3 place = OnGround(at.X, at.Y) - new Vector3(0, 0.05f, 0);
            Merge(mesh, solid, Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(dice.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(place));
        }
    }

    private (int Mesh, int Solid, float Radius) Thing(string name)
    {
        if (!_things.TryGetValue(name, out (int Mesh, int Solid, float Radius) thing))
        {
            Func<Shape> make = Buildings.All.Concat(Landscape.All).FirstOrDefault(t => t.Name == name).Make ?? throw new InvalidDataException($"there is no thing '{name}'");
            Shape shape = make();
            Mesh mesh = shape.ToMesh(name);
            Vector3 size = mesh.Bounds.Size;
            thing = (_model.Add(mesh), shape.ToSolid(name) is { } solid ? _model.Add(solid) : -1, MathF.Max(size.X, size.Z) * 0.5f);
            _things.Add(name, thing);
        }
        return thing;
    }

    /// <summary>Adds a copy of a thing to the one mesh that holds all small things of its neighbourhood.</summary>
    private void Merge(int mesh, int solid, Matrix4x4 place)
    {
        (int, int) chunk = ((int)MathF.Floor(place.Translation.X / Chunk), (int)MathF.Floor(place.Translation.Z / Chunk));
        if (!_merged.TryGetValue(chunk, out (List<MeshVertex> Vertices, List<int> Indices, List<Vector3> Solid) lists))
        {
            _merged.Add(chunk, lists = ([], [], []));
        }
        int start = lists.Vertices.Count;
        foreach (MeshVertex vertex in _model.Meshes[mesh].Vertices)
        {
            MeshVertex copy = vertex;
            copy.Position = Vector3.Transform(vertex.Position, place);
            copy.Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, place));
            lists.Vertices.Add(copy);
        }
        lists.Indices.AddRange(_model.Meshes[mesh].Indices.Select(index => start + index));
        if (solid >= 0)
        {
            lists.Solid.AddRange(_model.Meshes[solid].Vertices.Select(vertex => Vector3.Transform(vertex.Position, place)));
        }
    }

    /// <summary>Makes the ground in pieces, with roads, paving and water on it.</summary>
    private void Cover()
    {
        Vector2 half = _land.Size / 2;
        for (float x = -half.X; x < half.X; x += Chunk)
        {
            for (float z = -half.Y; z < half.Y; z += Chunk)
            {
                float width = MathF.Min(Chunk, half.X - x), depth = MathF.Min(Chunk, half.Y - z);
                (Mesh seen, Mesh met) = Grid(x, z, width, depth);
                int ground = Piece("ground", seen, 0);
                _model.Nodes[ground].Solid = _model.Add(met);
                _model.Nodes[ground].Layer = "Ground";
                _model.Nodes[ground].Tag = Wall;
            }
        }
        foreach (Land.Paving paving in _land.Pavings)
        {
            Vector2 size = paving.To - paving.From;
            Piece("square", Tiles(paving, size), 0);
        }
        foreach (Land.Way road in _land.Roads)
        {
            Piece("road", road.Colour == Stone ? Slabs(road) : Band(road, 0.006f, null), 0);
        }
        foreach (Land.Way river in _land.Rivers)
        {
            int water = Piece("water", Band(river with { Width = river.Width + 6 }, 0, Land.Water), 1);
            _model.Nodes[water].Layer = "Water";
            _model.Nodes[water].Solid = _model.Add(Shore.Walls(_land, river));
        }
    }

    private int Piece(string name, Mesh mesh, int material)
    {
        int node = Assembly.Add(_model, name, _ground);
        _model.Nodes[node].Mesh = _model.Add(mesh);
        _model.Nodes[node].Materials = [material];
        return node;
    }

    /// <summary>A piece of ground as it is seen, which gives way under paving, and as feet meet it.</summary>
    private (Mesh Seen, Mesh Met) Grid(float x0, float z0, float width, float depth)
    {
        int columns = Math.Max(1, (int)MathF.Round(width / Cell)), rows = Math.Max(1, (int)MathF.Round(depth / Cell)), line = columns + 3;
        // One more row and column on each side tell the slope at the edge.
        float[] heights = new float[line * (rows + 3)];
        for (int i = 0; i < heights.Length; i++)
        {
            heights[i] = _land.HeightAt(x0 + (width * ((i % line) - 1) / columns), z0 + (depth * ((i / line) - 1) / rows));
        }
        MeshVertex[] seen = new MeshVertex[(columns + 1) * (rows + 1)], met = new MeshVertex[seen.Length];
        List<int> indices = [];
        for (int corner = 0; corner < seen.Length; corner++)
        {
            int column = corner % (columns + 1), row = corner / (columns + 1), at = ((row + 1) * line) + column + 1;
            float x = x0 + (width * column / columns), z = z0 + (depth * row / rows);
            Vector3 normal = Vector3.Normalize(new(heights[at - 1] - heights[at + 1], 2 * Cell, heights[at - line] - heights[at + line]));
            float sunk = _land.Paved(new(x, z)) < 0.8f ? 0.09f : 0;
            met[corner].Position = new(x, heights[at], z);
            seen[corner] = new() { Position = new(x, heights[at] - sunk, z), Normal = normal, Color = Bytes(_land.ColourAt(x, z, heights[at], normal)), Uv = new(x, z) };
            if (row < rows && column < columns)
            {
                indices.AddRange([corner, corner + columns + 1, corner + columns + 2, corner, corner + columns + 2, corner + 1]);
            }
        }
        return (new("ground", seen, [.. indices]), new("ground", met, [.. indices]));
    }

    /// <summary>Slabs of stone, no two quite alike.</summary>
    private Mesh Tiles(Land.Paving paving, Vector2 size)
    {
        const float Slab = 1.6f;
        var dice = new Random(3);
        var shape = new Shape();
        int columns = Math.Max(1, (int)(size.X / Slab)), rows = Math.Max(1, (int)(size.Y / Slab));
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                Vector2 a = paving.From + (size * new Vector2((float)column / columns, (float)row / rows)), b = paving.From + (size * new Vector2((column + 1f) / columns, (row + 1f) / rows));
                bool rim = row == 0 || column == 0 || row == rows - 1 || column == columns - 1;
                uint colour = rim ? Palette.Darker(paving.Colour, 0.16f) : Palette.Mix(Palette.Darker(paving.Colour, 0.07f), Palette.Lighter(paving.Colour, 0.1f), dice.NextSingle());
                Vector3 Corner(float x, float z) => new(x, _land.HeightAt(x, z) + 0.015f, z);
                shape.Face(colour, Corner(a.X, a.Y), Corner(a.X, b.Y), Corner(b.X, b.Y), Corner(b.X, a.Y));
            }
        }
        return shape.ToMesh("square");
    }

    /// <summary>A road of stones laid across it in rows, with a kerb.</summary>
    private Mesh Slabs(Land.Way way)
    {
        const float Length = 1.5f;
        var dice = new Random(7);
        var shape = new Shape();
        int lanes = Math.Max(2, (int)(way.Width / 1.7f));
        foreach ((Vector2 from, Vector2 to) in Steps(way.Points, Length))
        {
            Vector2 ahead = Vector2.Normalize(to - from), side = new Vector2(ahead.Y, -ahead.X) * way.Width / 2;
            float shift = dice.NextSingle() * 0.4f;
            for (int lane = 0; lane <= lanes; lane++)
            {
                float a = lane == 0 ? -1 : Math.Clamp((((lane - shift) * 2) / lanes) - 1, -1, 1), b = lane == lanes ? 1 : Math.Clamp((((lane + 1 - shift) * 2) / lanes) - 1, -1, 1);
                uint colour = Palette.Mix(Palette.Darker(way.Colour, 0.12f), Palette.Lighter(way.Colour, 0.08f), dice.NextSingle());
                shape.Face(colour, On(from + (side * a)), On(to + (side * a)), On(to + (side * b)), On(from + (side * b)));
            }
            foreach (int edge in (int[])[-1, 1])
            {
                Vector2 inner = side * edge, outer = inner * (1 + (0.5f / way.Width));
                Vector3[] kerb = [On(from + inner), On(to + inner), On(to + outer), On(from + outer)];
                shape.Face(Palette.Darker(way.Colour, 0.25f), edge > 0 ? kerb : [.. kerb.Reverse()]);
            }
        }
        return shape.ToMesh("road");

        Vector3 On(Vector2 at) => new(at.X, _land.HeightAt(at.X, at.Y) + 0.01f, at.Y);
    }

    private static IEnumerable<(Vector2 From, Vector2 To)> Steps(Vector2[] line, float length)
    {
        for (int i = 0; i + 1 < line.Length; i++)
        {
            int count = Math.Max(1, (int)MathF.Round(Vector2.Distance(line[i], line[i + 1]) / length));
            for (int k = 0; k < count; k++)
            {
                yield return (Vector2.Lerp(line[i], line[i + 1], k / (float)count), Vector2.Lerp(line[i], line[i + 1], (k + 1f) / count));
            }
        }
    }

    /// <summary>A strip along a line, on the ground or at a height of its own.</summary>
    private Mesh Band(Land.Way way, float above, float? height)
    {
        const int Lanes = 4;
        List<Vector2> line = [way.Points[0]];
        foreach (Vector2 point in way.Points.Skip(1))
        {
            Vector2 last = line[^1];
            int steps = Math.Max(1, (int)(Vector2.Distance(last, point) / 2));
            line.AddRange(Enumerable.Range(1, steps).Select(i => Vector2.Lerp(last, point, i / (float)steps)));
        }
        var vertices = new MeshVertex[line.Count * (Lanes + 1)];
        List<int> indices = [];
        for (int i = 0; i < line.Count; i++)
        {
            Vector2 ahead = Vector2.Normalize(line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)]), side = new(ahead.Y, -ahead.X);
            for (int lane = 0; lane <= Lanes; lane++)
            {
                Vector2 at = line[i] + (side * way.Width * ((lane / (float)Lanes) - 0.5f));
                bool edge = lane is 0 or Lanes;
                int corner = (i * (Lanes + 1)) + lane;
                uint colour = height is null ? Palette.Mix(way.Colour, edge ? 0x8d8258u : Palette.Lighter(way.Colour, 0.12f), edge ? 0.45f : (i % 3) * 0.3f) : way.Colour;
                float y = height ?? (_land.HeightAt(at.X, at.Y) + (edge ? -0.05f : above));
                vertices[corner] = new() { Position = new(at.X, y, at.Y), Normal = Vector3.UnitY, Color = height is null ? Bytes(colour) : (Bytes(colour) & 0xffffff) | 0xb0000000, Uv = at };
                if (i + 1 < line.Count && lane < Lanes)
                {
                    int next = corner + Lanes + 1;
                    indices.AddRange([corner, next, next + 1, corner, next + 1, corner + 1]);
                }
            }
        }
        return new("band", vertices, [.. indices]);
    }

    private void Finish()
    {
        foreach ((List<MeshVertex> vertices, List<int> indices, List<Vector3> solid) in _merged.Values)
        {
            int node = Assembly.Add(_model, "plants", _plants);
            _model.Nodes[node].Mesh = _model.Add(new("plants", [.. vertices], [.. indices]));
            _model.Nodes[node].Materials = [0];
            _model.Nodes[node].Components.Add((nameof(Greenery), []));
            if (solid.Count > 0)
            {
                _model.Nodes[node].Solid = _model.Add(new("trunks", [.. solid.Select(corner => new MeshVertex { Position = corner })], [.. Enumerable.Range(0, solid.Count)]));
                _model.Nodes[node].Layer = "Building";
            }
        }
        string Air(string name, string usual) => _air.GetValueOrDefault(name, usual);
        int air = Assembly.Add(_model, "Air", 1);
        _model.Nodes[air].Components.Add(("SceneAir",
        [
            ("FogColor", Air("fog", "ccd0b8")), ("FogStart", Air("near", "45")), ("FogEnd", Air("far", "170")), ("Sky", Air("sky", "8fb3bd")), ("Ambient", Air("ambient", "83868f")),
        ]));
        int sun = Assembly.Add(_model, "Sun", 1);
        _model.Nodes[sun].Rotation = Geometry.Rotation(Number(Air("height", "42")), Number(Air("from", "-35")), 0);
        _model.Nodes[sun].Components.Add(("Light", [("Kind", "Sun"), ("Color", Air("sun", "fff0d0")), ("Intensity", Air("strength", "0.72")), ("CastsShadows", "yes")]));
        if (_layer.Length > 0)
        {
            _model.Nodes.ForEach(node => node.Layer = _layer);
        }
        File.m_CameraPosition ??= new() { y = 12, z = -14 };
        File.m_CameraEulerAngles ??= new() { x = 35 };
    }

    private static uint Bytes(uint colour) => ((colour >> 16) & 255) | (colour & 0xff00) | ((colour & 255) << 16) | 0xff000000;

    private static Vector2[] Points(string line) => [.. line[(line.IndexOf(':') + 1)..].Split(',').Select(pair =>
    {
        string[] numbers = pair.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new Vector2(Number(numbers[0]), Number(numbers[1]));
    })];

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
