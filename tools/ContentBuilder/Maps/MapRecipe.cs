using System.Globalization;
using Client;
using tools.MapData;

namespace ContentBuilder;

/// <summary>
/// A map described in words; x runs east, z north, in metres from its middle:
/// <code>
/// like wei_fort                    everything of another map but its levels; what follows changes it or adds to it
/// size 200 160                     how far it reaches
/// place 177 178 172                where its middle lies in the world (x, height, z), if not at the origin. All other lines stay
///                                  measured from the middle; tables name places of the world, and mapOffX and mapOffY the way back from the middle in cm
/// grass 88a552                     the colour of the meadows; a number behind it, 0 to 1, says how lush they are
/// hills 3 40                       their height and width
/// rim 90 0.6                       beyond 90 m the land rises by 0.6 m a metre
/// peaks 40 1                       towers of rock beyond the rim: how many, how large
/// level 0 0 60 0                   a level place: middle, radius, height
/// river 8: -100 20, 0 10, 100 30   its width and way
/// road 5 dirt: 0 -90, 0 90         "dirt" or "stone"
/// square stone: -15 -15, 15 15     a paved place between two corners
/// air fog=ccd0b8 near=40 far=160 sky=8fb0b8 ambient=8f8f99 sun=fff0d0 height=42 from=-35
/// put tavern 20 10 90 1.2          a thing: its place, its turn, its size if not 1
/// put signpost 3 4 0: Inn, Farms   the same with what its boards say
/// bridge bridge_wood 20 30         crosses the nearest river there, from bank to bank
/// row wall 10: -50 50, 50 50       things along a line, one every 10 m, turned with it
/// scatter tree_1 pine_1 40: -90 -90, 90 90    some of each kind anywhere between two corners where nothing else is
/// circle duck 10 32 3 15           a thing that goes round a middle: its distance, degrees a second, and its height if it flies
/// wheel millwheel 10 30 90 1.3 20  a thing that turns like a wheel: its turn, height and speed
/// effect smoke_chimney 20 10 6     something from the effects below Scenery/, with its height
/// sound Amblence/water 0 32 30 0.8    what a place sounds like: its reach and loudness
/// folk npc_nongfu work 20 10 90    somebody who does something; with a speed in place of it he walks round:
/// folk npc_yatou 1.4: 0 0, 10 5
/// course 11: 0 0, 0 40, 30 20      a closed race course between rails, of this width; it is ridden in the order of its corners
/// gate 1 0 20                      a gate of it, with its number, across the course where that comes nearest
/// node Player_pos 0 -20 0          an empty node that the game looks for
/// layer Pet                        puts everything on one layer, for scenes whose camera draws nothing else
/// point PT_Player 0 -20 0 id=1 pass=0 batch=0 level=5 camp=1    an item of the map file
/// way: 0 0, 30 10                  one is taken from here to there (a zip line, a transfer); see <see cref="Ways"/>
/// view 17 0                        how steeply the camera looks down at first, and in which direction
/// sheet 180                        metres that the paper map shows, if not all up to the rim
/// rules 2                          the rule set of its levels
/// </code>
/// </summary>
internal sealed partial class MapRecipe
{
    private const float Chunk = 40;

    /// <summary>How far things sink into a slope, so that they don't hang in the air on its lower side.</summary>
    private const float DeepestDrop = 0.5f;

    /// <summary>The tag of what the camera stays in front of.</summary>
    private const string Wall = "CameraCollider";

    /// <summary>The tag of what fades when it hides the hero.</summary>
    private const string Awning = "alphahide";

    /// <summary>The materials of the scene, by number.</summary>
    private const int Solid = 0, Water = 1, Meadow = 2, Stone = 3, Blades = 4;

    /// <summary>What burns, and how high above its foot.</summary>
    private static readonly Dictionary<string, float> s_alight = new() { ["campfire"] = 0.15f, ["brazier"] = 1.3f };

    private static readonly string[] s_afloat = ["boat", "lotus", "jetty"];

    /// <summary>One walks below or close behind them: they fade before the camera, and do not push it into the hero's back.</summary>
    private static readonly string[] s_open = ["archway", "moon_gate", "pavilion", "smithy", "watchtower", "lantern_post", "lantern_string", "bunting",
        "wish_tree", "yard_gate",
        "flag_blue", "flag_gold", "flag_green", "flag_red", "stage_flags", "stele"];

    /// <summary>One walks on them: who looks for the ground finds them, and they never fade.</summary>
    private static readonly string[] s_floors = ["bridge", "bridge_wood", "fight_stage", "stage"];

    private readonly List<(string Name, ModelFile Model)> _effects;
    private readonly Land _land = new();
    private readonly ModelFile _model = new();
    private readonly Dictionary<string, (int Mesh, int Solid, float Radius)> _things = [];
    private readonly List<(Vector2 At, float Radius)> _taken = [];
    private readonly List<(string Thing, Vector2 At, float Yaw, Vector2 Size)> _drawn = [];
    private readonly List<Vector2> _trees = [];
    private readonly List<(Land.Paving Place, float Height)> _squares = [];
    private readonly List<(int Mesh, Matrix4x4 Place)> _standing = [];
    private readonly Dictionary<string, string> _air = [];
    private readonly int _ground, _buildings, _plants, _horizon, _marks;
    private Vector3 _place;
    private int _seed = 1;
    private float _sheet;
    private string _layer = "";

    private MapRecipe(string name, List<(string Name, ModelFile Model)> effects)
    {
        (Name, _effects) = (name, effects);
        _model.Materials.AddRange([new("Tarvo/Scenery"), new("Tarvo/Water"), new("Tarvo/Meadow", GroundPictures.OfMeadow),
            new("Tarvo/Ground", GroundPictures.OfStone), new("Tarvo/Sward")]);
        _model.Materials[Solid].SetTexture("_GrainTex", GroundPictures.OfGrains);
        _model.Materials[Solid].SetTexturePlace("_GrainTex", default, new(1 / GroundPictures.GrainReach));
        Assembly.Add(_model, name, -1);
        var scene = Assembly.Add(_model, "MainScene", 0);
        _ground = Assembly.Add(_model, "Ground", scene);
        _buildings = Assembly.Add(_model, "Buildings", scene);
        _plants = Assembly.Add(_model, "Plants", scene);
        _horizon = Assembly.Add(_model, "Horizon", scene);
        _marks = Assembly.Add(_model, "Marks", scene);
        _model.Nodes[scene].Components.Add(("NavMesh", []));
        File = new() { m_sceneName = name };
    }

    public string Name { get; }

    /// <summary>What the game reads beside the scene: its points and rules.</summary>
    public ReqMap File { get; }

    public ModelFile Scene => _model;

    /// <summary>The map on paper, as a PNG.</summary>
    public byte[] Picture() => new MapPicture(_land, Sheet, _drawn, _trees).Draw();

    /// <summary>Metres that the picture shows each way.</summary>
    public float Sheet => _sheet > 0 ? _sheet : MathF.Min(MathF.Max(_land.Size.X, _land.Size.Y), (_land.Rim.Start + 8) * 2);

    /// <param name="path">The recipe.</param>
    /// <param name="effects">What "effect" can name.</param>
    public static MapRecipe Read(string path, List<(string Name, ModelFile Model)> effects)
    {
        var map = new MapRecipe(Path.GetFileNameWithoutExtension(path), effects);
        List<(string[] Words, string Line, string At)> things = [];
        foreach ((var text, var at) in Lines(path))
        {
            var line = text.Split('#')[0].Trim();
            var words = line.Split(':')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && !Try(() => map.Shape(words, line), line, at))
            {
                things.Add((words, line, at));
            }
        }
        foreach ((var words, var line, var at) in things.Where(thing => thing.Words[0] == "bridge"))
        {
            Try(() => map.Bridge(words[1], new(Number(words[2]), Number(words[3]))), line, at);
        }
        // The land must be whole before things are put on it.
        map.Cover();
        foreach ((var words, var line, var at) in things)
        {
            Try(() => map.Furnish(words, line), line, at);
        }
        map.Finish();
        return map;

        static bool Try(Func<bool> read, string line, string at)
        {
            try
            {
                return read();
            }
            catch (Exception e) when (e is FormatException or InvalidDataException or ArgumentException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{at}: {e.Message} in '{line}'", e);
            }
        }
    }

    /// <summary>The lines of a recipe and where they stand, with those of the map that it is like.</summary>
    private static IEnumerable<(string Text, string At)> Lines(string path) => System.IO.File.ReadLines(path).SelectMany((text, i) =>
        text.StartsWith("like ", StringComparison.Ordinal)
            ? Lines(Path.Combine(Path.GetDirectoryName(path)!, text[5..].Trim() + ".txt"))
                .TakeWhile(line => !line.Text.StartsWith("file ", StringComparison.Ordinal))
            : [(text, $"{Path.GetFileName(path)}({i + 1})")]);

    /// <summary>Takes in a line about the land; false when it is about something else.</summary>
    private bool Shape(string[] words, string line)
    {
        switch (words[0])
        {
            case "size":
                _land.Size = new(Number(words[1]), Number(words[2]));
                // By these the server knows which places are possible.
                File.m_customInts.InsertRange(0, [(int)_land.Size.X, (int)_land.Size.Y]);
                return true;
            case "place":
                _place = new(Number(words[1]), Number(words[2]), Number(words[3]));
                return true;
            case "grass":
                (_land.Grass, _land.Lush) = (Figure.Colour(words[1]), words.Length > 2 ? Number(words[2]) : _land.Lush);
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
                _land.Rivers.Add(new(Number(words[1]), 0x24727f, Land.Rounded(Points(line))));
                return true;
            case "road":
                _land.Roads.Add(new(Number(words[1]), IsStone(words[2]), Land.Rounded(Points(line))));
                return true;
            case "course":
                _course = Looped(Points(line));
                _land.Roads.Add(new(Number(words[1]), false, _course));
                // Its rails come when the land is whole.
                return false;
            case "square":
                var corners = Points(line);
                _land.Pavings.Add(new(IsStone(words[1]), Vector2.Min(corners[0], corners[1]), Vector2.Max(corners[0], corners[1])));
                return true;
            case "air":
                foreach (var word in words.Skip(1))
                {
                    _air[word.Split('=')[0]] = word.Split('=')[1];
                }
                return true;
            default:
                return false;
        }
    }

    private static bool IsStone(string word) =>
        word switch { "stone" => true, "dirt" => false, _ => throw new InvalidDataException($"ground is stone or dirt, not '{word}'") };

    private bool Furnish(string[] words, string line)
    {
        switch (words[0])
        {
            case "put":
                Put(words[1], new(Number(words[2]), Number(words[3])), words.Length > 4 ? Number(words[4]) : 0, words.Length > 5 ? Number(words[5]) : 1,
                    line.Split(':').ElementAtOrDefault(1));
                break;
            case "bridge":
                break;
            case "course":
                Rails(Number(words[1]));
                break;
            case "gate":
                Level.m_mapItemList.Add(Gate(words[1], new(Number(words[2]), Number(words[3]))));
                break;
            case "peaks":
                Peaks((int)Number(words[1]), Number(words[2]));
                break;
            case "way":
                Vector3[] ends = [.. Points(line).Select(end => OnGround(end.X, end.Y))];
                Assembly.Add(_model, "to", Assembly.Add(_model, Ways.Mark, _marks, ends[0]), ends[1] - ends[0]);
                break;
            case "sheet":
                _sheet = Number(words[1]);
                break;
            case "view":
                File.m_CameraEulerAngles = new() { x = Number(words[1]), y = Number(words[2]) };
                break;
            case "row":
                Row(words[1], Number(words[2]), Points(line));
                break;
            case "scatter":
                Scatter(words[1..^1], (int)Number(words[^1]), Points(line));
                break;
            case "stream":
                Stream(words[1..^1], (int)Number(words[^1]), Points(line));
                break;
            case "circle":
                Circle(words[1], new(Number(words[2]), Number(words[3])), Number(words[4]), Number(words[5]), words.Length > 6 ? Number(words[6]) : 0);
                break;
            case "wheel":
                var axle = Assembly.Add(_model, "axle", _buildings, OnGround(Number(words[2]), Number(words[3])) with { Y = Number(words[5]) });
                _model.Nodes[axle].Rotation = Geometry.Rotation(0, Number(words[4]), 0);
                Move(Show(words[1], axle), words[6] + " 0 0");
                break;
            case "effect":
                Play(words[1], new(Number(words[2]), Number(words[3])), words.Length > 4 ? Number(words[4]) : 0);
                break;
            case "sound":
                var source = Assembly.Add(_model, "sound", _marks, OnGround(Number(words[2]), Number(words[3])) + Vector3.UnitY);
                _model.Nodes[source].Components.Add(("PlaceSound", [("Sound", words[1]), ("Reach", words[4]), ("Volume", words[5])]));
                break;
            case "folk":
                Folk(words, line);
                break;
            case "node":
                var node = Assembly.Add(_model, words[1], _marks, OnGround(Number(words[2]), Number(words[3])));
                _model.Nodes[node].Rotation = Geometry.Rotation(0, words.Length > 4 ? Number(words[4]) : 0, 0);
                break;
            case "layer":
                _layer = words[1];
                break;
            case "point":
                Level.m_mapItemList.Add(Point(words));
                break;
            case "rules":
                File.m_GameType = (int)Number(words[1]);
                break;
            default:
                return Light(words) || Stage(words, line) ? true : throw new InvalidDataException($"unknown word '{words[0]}'");
        }
        return true;
    }

    private void Folk(string[] words, string line)
    {
        const float AboveWater = 0.32f;
        var walks = line.Contains(':');
        Vector3[] way = walks ? [.. Points(line).Select(point => OnGround(point.X, point.Y))] : [OnGround(Number(words[3]), Number(words[4]))];
        if (!walks && way[0].Y < Land.Water)
        {
            // An angler: he sits on the end of a jetty and lets his feet hang.
            way[0].Y = Land.Water + AboveWater;
        }
        var person = Assembly.Add(_model, "passerby", _marks, way[0]);
        _model.Nodes[person].Rotation = Geometry.Rotation(0, walks ? 0 : Number(words[5]), 0);
        _model.Nodes[person].Components.Add(("Passerby", walks
            ? [("Figure", words[1]), ("Speed", words[2]), ("Way", string.Join(", ", way.Select(point => Text(point + _place))))]
            : [("Figure", words[1]), ("Doing", words[2])]));
        // Nothing grows where he walks.
        for (var i = 0; walks && i < way.Length; i++)
        {
            var (from, to) = (way[i], way[(i + 1) % way.Length]);
            for (float at = 0, length = Vector3.Distance(from, to); at < length; at++)
            {
                var step = Vector3.Lerp(from, to, at / length);
                _taken.Add((new(step.X, step.Z), 0.6f));
            }
        }
    }

    private void Circle(string thing, Vector2 middle, float radius, float speed, float height)
    {
        var place = OnGround(middle.X, middle.Y);
        var hub = Assembly.Add(_model, "round", _marks, place with { Y = MathF.Max(place.Y, Land.Water) + height });
        Move(hub, FormattableString.Invariant($"0 {speed} 0"));
        var node = Show(thing, hub);
        _model.Nodes[node].Position = new(radius, 0, 0);
        _model.Nodes[node].Rotation = Geometry.Rotation(0, speed > 0 ? 180 : 0, height > 0 ? speed : 0);
    }

    private int Show(string thing, int parent)
    {
        var node = Assembly.Add(_model, thing, parent);
        (_model.Nodes[node].Mesh, _model.Nodes[node].Materials) = (Thing(thing).Mesh, [Solid]);
        return node;
    }

    private void Move(int node, string round) => _model.Nodes[node].Components.Add(("Sway", [("Round", round)]));

    private ReqMapItem Point(string[] words)
    {
        float Option(string name, float usual) =>
            words.FirstOrDefault(w => w.StartsWith(name + "=", StringComparison.Ordinal)) is { } word ? Number(word[(name.Length + 1)..]) : usual;
        var at = OnGround(Number(words[2]), Number(words[3]));
        var size = Option("size", 1);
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

    private bool Bridge(string thing, Vector2 near)
    {
        const float Length = 12.6f, Banks = 5.6f;
        (var middle, var yaw, var width) = _land.Crossing(near);
        _land.Bridges.Add((middle, yaw));
        _taken.Add((middle, (width / 2) + Banks));
        Stand(thing, _buildings, new(middle.X, 0, middle.Y), yaw, new(1.2f, 1, (width + Banks) / Length));
        return true;
    }

    private void Put(string thing, Vector2 at, float yaw, float size, string? writing = null, float drop = 0)
    {
        _taken.Add((at, Thing(thing, writing).Radius * size));
        var place = s_afloat.Contains(thing) ? new(at.X, Land.Water, at.Y) : OnGround(at.X, at.Y);
        place.Y += (IsFlat(Thing(thing, writing).Mesh) ? FloorAt(at) : 0) - drop;
        Stand(thing, _buildings, place, yaw, new(size), writing);
        if (s_alight.TryGetValue(thing, out var height))
        {
            Play("flame", at, height * size);
        }
    }

    private void Play(string effect, Vector2 at, float height) =>
        Assembly.Graft(_model, _effects.Find(known => known.Name == "Scenery/" + effect).Model
            ?? throw new InvalidDataException($"there is no effect 'Scenery/{effect}'"),
            Assembly.Add(_model, effect, _marks, OnGround(at.X, at.Y) + new Vector3(0, height, 0)));

    /// <summary>The camera finds it, and makes it see-through when it hides the hero.</summary>
    internal static void LetFade(ModelNode node, string tag = Awning)
    {
        (node.Tag, node.Layer) = (tag, "Building");
        node.Components.Add(("MeshCollider", [("IsTrigger", "yes")]));
    }

    private void Stand(string thing, int parent, Vector3 place, float yaw, Vector3 size, string? writing = null)
    {
        (var mesh, var solid, _) = Thing(thing, writing);
        var reach = _model.Meshes[mesh].Bounds.Size * size;
        var isFloor = s_floors.Contains(thing);
        var node = Assembly.Add(_model, thing, parent, place);
        (_model.Nodes[node].Mesh, _model.Nodes[node].Solid, _model.Nodes[node].Materials) = (mesh, solid, [Solid]);
        (_model.Nodes[node].Rotation, _model.Nodes[node].Scale, _model.Nodes[node].Layer) = (Geometry.Rotation(0, yaw, 0), size, isFloor ? "Ground" : solid >= 0 ? "Building" : "");
        var isPlant = Plants.Find(thing) != null;
        if (isPlant && reach.Y > 2)
        {
            _trees.Add(new(place.X, place.Z));
        }
        else if (parent == _buildings && MathF.Max(reach.X, reach.Z) > 2.5f)
        {
            _drawn.Add((thing, new(place.X, place.Z), yaw, new(reach.X, reach.Z)));
        }
        var isOpen = isPlant || s_open.Contains(thing);
        var isWall = MathF.Max(reach.X, reach.Z) > 5 && reach.Y > 3 && solid >= 0 && !isOpen && !isFloor;
        if (isWall || (reach.Y > 2 && (MathF.Max(reach.X, reach.Z) > 1.5f || isOpen) && !isFloor))
        {
            // Roofs, awnings, crowns and fences are not solid or low, but hide the hero; so the camera asks for all that can be seen.
            LetFade(_model.Nodes[node], isWall ? Wall : Awning);
        }
        if (MathF.Max(reach.X, MathF.Max(reach.Y, reach.Z)) < 3.6f)
        {
            Detail(node, SceneryDetail.Part.SmallThings);
        }
        else if (isPlant || (reach.Y > 2 && solid >= 0 && parent == _buildings && !isFloor))
        {
            AddAfar(thing, node);
        }
        if (!IsFlat(mesh))
        {
            var turn = Matrix4x4.CreateFromQuaternion(_model.Nodes[node].Rotation);
            _standing.Add((mesh, Matrix4x4.CreateScale(size) * turn * Matrix4x4.CreateTranslation(place)));
        }
    }

    /// <summary>A pattern on the floor throws no shadow, and would lie hidden below stone.</summary>
    private bool IsFlat(int mesh) => _model.Meshes[mesh].Bounds.Size.Y == 0;

    /// <summary>How high the stone of a square lies on the ground.</summary>
    private float FloorAt(Vector2 at) =>
        _squares.Where(square => Vector2.Clamp(at, square.Place.From, square.Place.To) == at).Select(square => square.Height).DefaultIfEmpty().Max();

    private void Row(string thing, float every, Vector2[] line)
    {
        // Pieces of a wall reach into each other: every other one stands a hair forward, so that their faces don't flicker. On a slope they
        // stand as low as their lowest corner.
        const float Hair = 0.01f;
        var isWall = thing == "wall";
        for (var i = 0; i + 1 < line.Length; i++)
        {
            var way = line[i + 1] - line[i];
            var count = Math.Max(1, (int)MathF.Round(way.Length() / every));
            for (var k = 0; k < count; k++)
            {
                Vector2 along = Vector2.Normalize(way), forward = new(along.Y, -along.X), at = line[i] + (way * (k + 0.5f) / count);
                var drop = isWall ? MathF.Min(Deepest(at, along * Thing(thing).Radius, forward * 1.7f), DeepestDrop) : 0;
                Put(thing, isWall ? at + (forward * (k % 2 * Hair)) : at, Geometry.Yaw(new(way.X, 0, way.Y)) - 90, 1, drop: drop);
            }
        }
    }

    /// <summary>How far the ground falls below a place, up to the corners of what stands there.</summary>
    private float Deepest(Vector2 at, Vector2 along, Vector2 across) => _land.HeightAt(at.X, at.Y)
        - ((Vector2[])[at, at + along + across, at + along - across, at - along + across, at - along - across])
            .Min(corner => _land.HeightAt(corner.X, corner.Y));

    private (int Mesh, int Solid, float Radius) Thing(string name, string? writing = null)
    {
        if (!_things.TryGetValue(name + writing, out var thing))
        {
            var shape = Scenery.Find(name)().Inscribe(writing?.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? []);
            var mesh = Plants.Find(name) is null ? shape.ToMesh(name) : Thicken(shape);
            var size = mesh.Bounds.Size;
            thing = (_model.Add(mesh), shape.ToSolid(name) is { } solid ? _model.Add(solid) : -1, MathF.Max(size.X, size.Z) * 0.5f);
            _things.Add(name + writing, thing);
        }
        return thing;
    }

    /// <summary>Makes the ground in pieces, with roads, paving and water on it.</summary>
    private void Cover()
    {
        var meshes = new GroundMeshes(_land);
        var half = _land.Size / 2;
        for (var x = -half.X; x < half.X; x += Chunk)
        {
            for (var z = -half.Y; z < half.Y; z += Chunk)
            {
                float width = MathF.Min(Chunk, half.X - x), depth = MathF.Min(Chunk, half.Y - z);
                (var seen, var met) = meshes.Grid(x, z, width, depth);
                var ground = Piece("ground", seen, Meadow);
                _model.Nodes[ground].Solid = _model.Add(met);
                _model.Nodes[ground].Layer = "Ground";
                _model.Nodes[ground].Tag = Wall;
            }
        }
        // Each lies a hair above the one before: where two cross, one is seen and not stripes of both.
        const float Hair = 0.006f;
        Land.Paving[] squares = [.. _land.Pavings.Where(paving => paving.IsStone)];
        Mesh[] floors = [.. _land.Roads.Where(road => road.IsStone).Select(meshes.Road), .. squares.Select(meshes.Square)];
        _squares.AddRange(squares.Select((place, i) => (place, GroundMeshes.SquareHeight + ((floors.Length - squares.Length + i) * Hair))));
        foreach ((var above, var floor) in floors.Index())
        {
            _model.Nodes[Piece(floor.Name, floor, Stone)].Position = new(0, above * Hair, 0);
        }
        foreach (var river in _land.Rivers)
        {
            var water = Piece("water", meshes.Water(river), Water);
            _model.Nodes[water].Layer = "Water";
            _model.Nodes[water].Solid = _model.Add(Shore.Walls(_land, river));
        }
        var border = Assembly.Add(_model, "border", _ground);
        (_model.Nodes[border].Solid, _model.Nodes[border].Layer) = (_model.Add(Shore.Border(_land)), "Water");
    }

    private int Piece(string name, Mesh mesh, int material)
    {
        var node = Assembly.Add(_model, name, _ground);
        _model.Nodes[node].Mesh = _model.Add(mesh);
        _model.Nodes[node].Materials = [material];
        return node;
    }

    private void Finish()
    {
        Sow();
        string Air(string name, string usual) => _air.GetValueOrDefault(name, usual);
        var air = Assembly.Add(_model, "Air", 1);
        _model.Nodes[air].Components.Add(("SceneAir",
        [
            ("FogColor", Air("fog", "c6dbe2")), ("FogStart", Air("near", "35")), ("FogEnd", Air("far", "290")), ("Sky", Air("sky", "4f9ad8")),
            ("Ambient", Air("ambient", "7f89a4")),
        ]));
        var sun = Assembly.Add(_model, "Sun", 1);
        _model.Nodes[sun].Rotation = Geometry.Rotation(Number(Air("height", "42")), Number(Air("from", "-35")), 0);
        PaintGround(Vector3.Transform(Vector3.UnitZ, _model.Nodes[sun].Rotation), Figure.Colour(Air("earth", "b8996e")));
        _model.Nodes[sun].Components.Add(("Light",
            [("Kind", "Sun"), ("Color", Air("sun", "ffd898")), ("Intensity", Air("strength", "1.1")), ("CastsShadows", "yes")]));
        FinishLight(air, sun);
        if (_layer.Length > 0)
        {
            _model.Nodes.ForEach(node => node.Layer = _layer);
        }
        File.m_CameraPosition ??= new() { y = 12, z = -14 };
        File.m_CameraEulerAngles ??= new() { x = 26 };
        Settle();
    }

    /// <summary>Carries the finished map to its place in the world.</summary>
    private void Settle()
    {
        if (_place == default)
        {
            return;
        }
        foreach (var node in _model.Nodes.Where(node => node.Parent == 0))
        {
            node.Position += _place;
        }
        foreach ((_, var file) in Files)
        {
            file.m_customInts.InsertRange(2, [(int)MathF.Round(_place.X), (int)MathF.Round(_place.Z)]);
            file.m_mapItemList.ForEach(item => item.m_position = OnFile(item.m_position!.GetVector3() + _place));
        }
    }

    private void Detail(int node, SceneryDetail.Part kind) => _model.Nodes[node].Components.Add((nameof(SceneryDetail), [("Kind", kind.ToString())]));

    /// <summary>Gives the ground its patterns, and the shadows of all that stands on it.</summary>
    private void PaintGround(Vector3 sun, uint earth)
    {
        var shades = new ShadeMap(_land, sun);
        foreach ((var mesh, var place) in _standing)
        {
            shades.Add(_model.Meshes[mesh], place);
        }
        var picture =
            shades.Draw(_drawn.Where(thing => _land.HeightAt(thing.At.X, thing.At.Y) > Land.Water && !thing.Thing.StartsWith("wall", StringComparison.Ordinal))
                .Select(thing => (thing.At, thing.Yaw, thing.Size)));
        foreach ((var number, var reach) in ((int, float)[])[(Meadow, GroundPictures.MeadowReach), (Stone, GroundPictures.StoneReach), (Blades, 1)])
        {
            var material = _model.Materials[number];
            material.SetTexturePlace("_MainTex", default, new(1 / reach));
            material.SetTexture("_ShadeTex", picture);
            // Pictures begin in the north.
            Vector2 scale = new(1 / _land.Size.X, -1 / _land.Size.Y);
            material.SetTexturePlace("_ShadeTex", new Vector2(0.5f) - (new Vector2(_place.X, _place.Z) * scale), scale);
        }
        _model.Materials[Meadow].SetVector("_EarthColor", new Vector4((earth >> 16) & 255, (earth >> 8) & 255, earth & 255, 255) / 255);
    }

    private static Vector2[] Points(string line) => [.. line[(line.IndexOf(':') + 1)..].Split(',').Select(pair =>
    {
        var numbers = pair.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new Vector2(Number(numbers[0]), Number(numbers[1]));
    })];

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
