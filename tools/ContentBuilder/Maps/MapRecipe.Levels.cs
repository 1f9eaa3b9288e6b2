using Client;
using tools.MapData;

namespace ContentBuilder;

/// <summary>
/// The levels that are played on a scene, each from its start to its end. Passes, batches and the triggers between them come by themselves:
/// <code>
/// file ford_1 0                    what follows, up to "end", is a map file of its own, with this rule set
/// start 0 -42 0 418101             where the hero arrives; with a row of the triggers, after that cut-scene
/// door 0 -30 0 1                   the next pass: a door, the way one walks through it, and its style
/// reach 10 4 16 60                 the next pass: a place to walk to, and how far it stretches along x and z
/// gather 418001 4 24               the next pass: something to gather; an objective of the level must ask for it
/// zipline: 0 -60, 0 -38            the next pass: a rope that the hero slides down
/// step 418020 418021               the next pass: only these triggers
/// wave 0 -15 5: 418001*4, 418002   the next batch, or after one of the above the next pass: middle, radius and monsters
/// wave 0 -15 5 timed: ...          the next one comes after a time, even if these still stand
/// wave 0 45 4 boss: 418101, ...    the first is a boss, in the middle; with "anew" any wave begins a pass
/// ally 418050 3 -18                joins the last wave; the level is lost when he falls
/// trap 417150: -4 -8, 4 -8         join the last wave, and stay
/// route 1 1: 0 0, 30 10            the line points of a guided ride, in this pass and batch
/// trigger 418030                   one more trigger in the present state
/// end win                          what follows the last wave: "win", "floor" for the tower, or "leave" without a result; nothing when a step ends the level
/// prop mast watchtower 9 4 0: fall 1.6 -2 70    a thing of this name below the tag "Stage", and its move: name, seconds, rise, tilt
/// </code>
/// </summary>
internal sealed partial class MapRecipe
{
    /// <summary>Rows of tables/dungeons/ResSceneTriggerList.txt.</summary>
    private const int Arrive = 418001, NextWave = 418002, Win = 418003, ArriveOnFloor = 418004, WinFloor = 418006, LoseAlly = 418007,
        CountDown = 418008, WarnOfBoss = 418009, NextWaveAtOnce = 418010, LeaveAtEnd = 418011, Shot = 418012, EndShot = 418013, ArriveAfterShot = 418014,
        StandStill = 418015, Slide = 418016, EndWarning = 418017, GoOnWhenGathered = 418018;

    private readonly List<(string Name, ReqMap File)> _files = [];
    private readonly HashSet<(Vector3, Vector3)> _ropes = [];
    private readonly List<Vector2> _traps = [];
    private (int Pass, int Batch) _state;
    private Vector2 _spot;
    private bool _isFight, _hasAlly, _isInFile;
    private ReqMapItem? _onward;

    /// <summary>The map files of the scene: its own, and those of its levels.</summary>
    public IEnumerable<(string Name, ReqMap File)> Files => _files.Prepend((Name, File));

    private ReqMap Level => _isInFile ? _files[^1].File : File;

    /// <summary>Takes in a line about a level; false when it is about something else.</summary>
    private bool Stage(string[] words, string line)
    {
        int Whole(int word, int usual = 0) => word < words.Length ? (int)Number(words[word]) : usual;
        Vector2 Place(int word) => new(Number(words[word]), Number(words[word + 1]));
        switch (words[0])
        {
            case "file":
                ReqMap file = new()
                {
                    m_sceneName = Name,
                    m_GameType = Whole(2),
                    m_CameraPosition = new() { y = 12, z = -14 },
                    m_CameraEulerAngles = new() { x = 26 }
                };
                file.m_customInts.AddRange(File.m_customInts);
                _files.Add((words[1], file));
                _isInFile = true;
                break;
            case "start":
                (_state, _hasAlly) = ((0, 0), false);
                NextPass();
                Item(PointType.PT_Player, 0, _spot = Place(1), Number(words[3]));
                Item(PointType.PT_Camera, 0, _spot);
                Triggers(Level.m_GameType == (int)GameState.GameType.TYPE_Tower ? [ArriveOnFloor]
                    : words.Length > 4 ? [Whole(4), Shot, EndShot, ArriveAfterShot] : [Arrive]);
                break;
            case "door":
                NextPass();
                // A door notices the hero behind its back.
                Item(PointType.PT_Door, 0, _spot = Place(1), Number(words[3]) + 180).m_level = Whole(4);
                break;
            case "reach":
                NextPass();
                const float UsualSize = 4;
                var place = Item(PointType.SceneTriggerCollider, 0, _spot = Place(1));
                (place.m_triggerType, place.m_scale) = ((int)SceneTriggerExecuteType.NextStateTrigger,
                    new() { x = Number(words[3]) / UsualSize, y = 1, z = Number(words[4]) / UsualSize });
                break;
            case "gather":
                NextPass();
                Item(PointType.CollectionPoint, 0, _spot = Place(2)).m_collectTypeId = Whole(1);
                Triggers([GoOnWhenGathered]);
                break;
            case "zipline":
                Zipline(Points(line));
                break;
            case "prop":
                Prop(words[1], words[2], Place(3), Number(words[5]), line.Split(':').ElementAtOrDefault(1)?.Split(' ', StringSplitOptions.RemoveEmptyEntries));
                break;
            case "step" or "trigger":
                if (words[0] == "step")
                {
                    NextPass();
                }
                Triggers([.. Enumerable.Range(1, words.Length - 1).Select(word => Whole(word))]);
                break;
            case "wave":
                Wave(Place(1), Number(words[3]), words, line[(line.IndexOf(':') + 1)..]);
                break;
            case "ally":
                Item(PointType.PT_NPC, Whole(1), Place(2));
                _hasAlly = true;
                Guard();
                break;
            case "trap":
                Array.ForEach(Points(line), at => Item(PointType.PT_Trap, (int)Number(words[1].TrimEnd(':')), at));
                _traps.AddRange(Points(line));
                break;
            case "route":
                _state = (Whole(1), (int)Number(words[2].TrimEnd(':')));
                Route(Points(line));
                break;
            case "end" when words.Length == 1:
                _isInFile = false;
                break;
            case "end":
                (_isFight ? _onward! : throw new InvalidDataException("a level ends after a wave")).m_id = words[1] switch
                {
                    "win" => Win,
                    "floor" => WinFloor,
                    "leave" => LeaveAtEnd,
                    _ => throw new InvalidDataException("a level ends with win, floor or leave"),
                };
                _isInFile = false;
                break;
            default:
                return false;
        }
        return true;
    }

    private void Wave(Vector2 middle, float radius, string[] words, string monsters)
    {
        if (_isFight && !words.Contains("anew"))
        {
            _state.Batch++;
        }
        else
        {
            NextPass();
        }
        (_isFight, _spot) = (true, middle);
        int[] ids = [.. monsters.Split(',').Select(kind => kind.Split('*'))
            .SelectMany(kind => Enumerable.Repeat((int)Number(kind[0]), kind.Length > 1 ? (int)Number(kind[1]) : 1))];
        var bosses = words.Contains("boss") ? 1 : 0;
        foreach ((var i, var id) in ids.Index())
        {
            (var sin, var cos) = MathF.SinCos(MathF.Tau * (i + 0.5f + (0.3f * _state.Batch)) / Math.Max(1, ids.Length - bosses));
            var monster = Item(PointType.PT_Monster, id, i < bosses ? middle : middle + (new Vector2(sin, cos) * radius), 180);
            (monster.m_isLastBoss, monster.m_ifPlayShowAni) = (i < bosses, true);
            if (i == 0)
            {
                // The first speaks for all, when he comes and near his end.
                monster.m_willChat = 1;
                monster.m_chatTriggerTypes.AddRange([1, 2]);
            }
        }
        var isTimed = words.Contains("timed");
        _onward = Item(PointType.SceneTriggerId, isTimed ? NextWaveAtOnce : NextWave, middle);
        Triggers(isTimed ? [CountDown] : bosses > 0 ? [WarnOfBoss, EndWarning] : []);
    }

    /// <summary>Lays a guided ride. Its points lie close together, so that it keeps to the ground.</summary>
    private void Route(Vector2[] way)
    {
        const float Step = 4;
        NeedLine(way);
        foreach ((var from, var to) in way.Zip(way.Skip(1)))
        {
            var parts = (int)MathF.Ceiling(Vector2.Distance(from, to) / Step);
            for (var i = 0; i < parts; i++)
            {
                Item(PointType.PT_LinePoint, 0, Vector2.Lerp(from, to, (float)i / parts));
            }
        }
        Item(PointType.PT_LinePoint, 0, way[^1]);
    }

    private static void NeedLine(Vector2[] points)
    {
        if (points.Distinct().Count() < 2)
        {
            throw new InvalidDataException("a line needs two points or more");
        }
    }

    private void Zipline(Vector2[] ends)
    {
        NeedLine(ends);
        const int Parts = 6;
        const float Grip = 2.4f, Aside = 1.5f;
        NextPass();
        Item(PointType.SceneTriggerCollider, _state.Pass, _spot = ends[0]);
        Triggers([StandStill, Slide]);
        Vector3 top = OnGround(ends[0].X, ends[0].Y), foot = OnGround(ends[1].X, ends[1].Y), up = new(0, Grip, 0);
        for (var i = 0; i <= Parts; i++)
        {
            Item(PointType.PT_LinePoint, i, Vector2.Lerp(ends[0], ends[1], (float)i / Parts)).m_position!.y =
                float.Lerp(top.Y, foot.Y, (float)i / Parts) + Grip;
        }
        if (_ropes.Add((top, foot)))
        {
            var rope = new Shape().Tube(0xc9b083, (top + up, 0.035f), (foot + up, 0.035f));
            var side = Vector3.Normalize(Vector3.Cross(foot - top, Vector3.UnitY)) * Aside;
            foreach (var end in (Vector3[])[top, foot])
            {
                rope.Tube(0x7a5233, (end + side - up, 0.13f), (end + side + (up * 1.15f), 0.11f))
                    .Tube(0x7a5233, (end - side - up, 0.13f), (end - side + (up * 1.15f), 0.11f))
                    .Tube(0x8f6643, (end + up - (side * 1.2f), 0.09f), (end + up + (side * 1.2f), 0.09f));
            }
            var node = Assembly.Add(_model, "rope", _marks);
            (_model.Nodes[node].Mesh, _model.Nodes[node].Materials) = (_model.Add(rope.ToMesh("rope")), [Solid]);
            Assembly.Add(_model, "to", Assembly.Add(_model, Ways.Mark, _marks, top), foot - top);
        }
    }

    private void Prop(string name, string thing, Vector2 at, float yaw, string[]? move)
    {
        var stage = _model.Nodes.FindIndex(node => node.Tag == ModelFile.Stage) is > 0 and var known ? known : Assembly.Add(_model, ModelFile.Stage, 0);
        var place = Assembly.Add(_model, name + "_place", stage, OnGround(at.X, at.Y));
        _model.Nodes[place].Rotation = Geometry.Rotation(0, yaw, 0);
        Show(thing, Assembly.Add(_model, name, place));
        _model.Nodes[stage].Tag = ModelFile.Stage;
        _taken.Add((at, Thing(thing).Radius));
        if (move != null)
        {
            float length = Number(move[1]), rise = Number(move[2]), tilt = Number(move[3]);
            var clip = new ClipBuilder(move[0], length);
            foreach ((var time, var share) in ((float, float)[])[(0, 0), (0.5f, 0.2f), (1, 1)])
            {
                clip.Position(name, time * length, new(0, rise * share, 0)).Rotation(name, time * length, tilt * share, 0, 0);
            }
            // The first state is played from the start.
            _model.States = [.. _model.States.DefaultIfEmpty(new("still", new ClipBuilder("still", 1, true).Build())), new(move[0], clip.Build())];
        }
    }

    private void NextPass()
    {
        (_state, _isFight) = ((_state.Pass + 1, 1), false);
        Guard();
    }

    private void Guard()
    {
        if (_hasAlly)
        {
            Item(PointType.SceneTriggerId, LoseAlly, _spot).m_batch = -1;
        }
    }

    private void Triggers(int[] rows) => Array.ForEach(rows, row => Item(PointType.SceneTriggerId, row, _spot));

    private ReqMapItem Item(PointType type, int id, Vector2 at, float yaw = 0)
    {
        var item = Point(FormattableString.Invariant($"point {type} {at.X} {at.Y} {yaw} trigger=0 sight=30 chase=60").Split(' '));
        (item.m_id, item.m_pass, item.m_batch) = (id, _state.Pass, _state.Batch);
        Level.m_mapItemList.Add(item);
        return item;
    }
}
