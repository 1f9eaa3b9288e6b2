using System.Numerics;
using Client;
using tools.MapData;

namespace ContentBuilder;

/// <summary>
/// The levels that are played on a scene, each from its start to its end. Passes, batches and the triggers between them come by themselves:
/// <code>
/// file ford_1 0                    what follows is a map file of its own, with this rule set
/// start 0 -42 0 418101             where the hero arrives; with a row of the triggers, after that cut-scene
/// door 0 -30 0 1                   the next pass: a door, the way one walks through it, and its style
/// reach 10 4                       the next pass: a place to walk to
/// step 418020 418021               the next pass: only these triggers
/// wave 0 -15 5: 418001*4, 418002   the next batch, or after one of the above the next pass: middle, radius and monsters
/// wave 0 -15 5 timed: ...          the next one comes after a time, even if these still stand
/// wave 0 45 4 boss: 418101, ...    the first is a boss, in the middle; with "anew" any wave begins a pass
/// ally 418050 3 -18                joins the last wave; the level is lost when he falls
/// trigger 418030                   one more trigger in the present state
/// end win                          what follows the last wave: "win", "floor" for the tower, or "leave" without a result
/// </code>
/// </summary>
internal sealed partial class MapRecipe
{
    /// <summary>Rows of tables/dungeons/ResSceneTriggerList.txt.</summary>
    private const int Arrive = 418001, NextWave = 418002, Win = 418003, ArriveOnFloor = 418004, BeginFloor = 418005, WinFloor = 418006, LoseAlly = 418007,
        CountDown = 418008, WarnOfBoss = 418009, NextWaveAtOnce = 418010, LeaveAtEnd = 418011, Shot = 418012, EndShot = 418013, ArriveAfterShot = 418014;

    private readonly List<(string Name, ReqMap File)> _files = [];
    private (int Pass, int Batch) _state;
    private Vector2 _spot;
    private bool _isFight, _hasAlly;
    private ReqMapItem? _onward;

    /// <summary>The map files of the scene: its own, and those of its levels.</summary>
    public IEnumerable<(string Name, ReqMap File)> Files => _files.Prepend((Name, File));

    private ReqMap Level => _files.Count > 0 ? _files[^1].File : File;

    /// <summary>Takes in a line about a level; false when it is about something else.</summary>
    private bool Stage(string[] words, string line)
    {
        int Whole(int word, int usual = 0) => word < words.Length ? (int)Number(words[word]) : usual;
        Vector2 Place(int word) => new(Number(words[word]), Number(words[word + 1]));
        switch (words[0])
        {
            case "file":
                ReqMap file = new() { m_sceneName = Name, m_GameType = Whole(2), m_CameraPosition = new() { y = 12, z = -14 }, m_CameraEulerAngles = new() { x = 26 } };
                file.m_customInts.AddRange(File.m_customInts);
                _files.Add((words[1], file));
                break;
            case "start":
                (_state, _hasAlly) = ((0, 0), false);
                NextPass();
                Item(PointType.PT_Player, 0, _spot = Place(1), Number(words[3]));
                Item(PointType.PT_Camera, 0, _spot);
                Triggers(Level.m_GameType == (int)GameState.GameType.TYPE_Tower ? [ArriveOnFloor, BeginFloor]
                    : words.Length > 4 ? [Whole(4), Shot, EndShot, ArriveAfterShot] : [Arrive]);
                break;
            case "door":
                NextPass();
                // A door notices the hero behind its back.
                Item(PointType.PT_Door, 0, _spot = Place(1), Number(words[3]) + 180).m_level = Whole(4);
                break;
            case "reach":
                NextPass();
                Item(PointType.SceneTriggerCollider, 0, _spot = Place(1)).m_triggerType = (int)SceneTriggerExecuteType.NextStateTrigger;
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
            case "end":
                (_isFight ? _onward! : throw new InvalidDataException("a level ends after a wave")).m_id = words[1] switch
                {
                    "win" => Win,
                    "floor" => WinFloor,
                    "leave" => LeaveAtEnd,
                    _ => throw new InvalidDataException("a level ends with win, floor or leave"),
                };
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
        int[] ids = [.. monsters.Split(',').Select(kind => kind.Split('*')).SelectMany(kind => Enumerable.Repeat((int)Number(kind[0]), kind.Length > 1 ? (int)Number(kind[1]) : 1))];
        int bosses = words.Contains("boss") ? 1 : 0;
        foreach ((int i, int id) in ids.Index())
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * (i + 0.5f + (0.3f * _state.Batch)) / Math.Max(1, ids.Length - bosses));
            Item(PointType.PT_Monster, id, i < bosses ? middle : middle + (new Vector2(sin, cos) * radius), 180).m_isLastBoss = i < bosses;
        }
        bool isTimed = words.Contains("timed");
        _onward = Item(PointType.SceneTriggerId, isTimed ? NextWaveAtOnce : NextWave, middle);
        Triggers(isTimed ? [CountDown] : bosses > 0 ? [WarnOfBoss] : []);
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
        ReqMapItem item = Point(FormattableString.Invariant($"point {type} {at.X} {at.Y} {yaw} trigger=0 sight=30 chase=60").Split(' '));
        (item.m_id, item.m_pass, item.m_batch) = (id, _state.Pass, _state.Batch);
        Level.m_mapItemList.Add(item);
        return item;
    }
}
