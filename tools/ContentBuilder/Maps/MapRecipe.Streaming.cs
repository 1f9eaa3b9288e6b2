using Client;
using tarvo;
using tools.MapData;

namespace ContentBuilder;

/// <summary>
/// How far the groups of the scenery are drawn, and the things that are loaded only near the hero (in the streaming modes 2 and 3):
/// <code>
/// stream rock_3 flowers 200: -90 -90, 90 90     like "scatter", but they are no part of the scene, and nobody bumps into them
/// </code>
/// </summary>
internal sealed partial class MapRecipe
{
    private const string StreamedGroup = "Streamed";

    /// <summary>Metres at high, medium and low quality. What is not named here is seen from everywhere.</summary>
    private static readonly Dictionary<string, (int High, int Medium, int Low)> s_reach = new()
    {
        ["Buildings"] = (400, 300, 220),
        ["Plants"] = (400, 240, 160),
        [StreamedGroup] = (60, 45, 30),
    };

    private readonly List<ScenePrefab> _streamed = [];

    public IEnumerable<(string Name, ModelFile Model)> StreamedTemplates => _streamed.Select(thing => Path.GetFileName(thing.prefab)).Distinct()
        .Select(thing => ($"{StreamedGroup}/{Name}/{thing}", Assembly.Thing(Scenery.Find(thing)(), thing)));

    private IEnumerable<string> Groups => _model.Nodes.Where(node => node.Parent == _model.Nodes[_ground].Parent).Select(node => node.Name).Distinct();

    public ResSceneLoadConfig Distances()
    {
        const int Everywhere = 2000;
        ResSceneLoadConfig file = new() { sceneName = Name };
        foreach (var group in Groups)
        {
            (var high, var medium, var low) = s_reach.GetValueOrDefault(group, (Everywhere, Everywhere, Everywhere));
            file.configs.Add(new() { nodeName = group, hdistance = high, mdistance = medium, ldistance = low });
        }
        return file;
    }

    /// <summary>What the scene streams; none when it streams nothing.</summary>
    public SceneData? Streaming()
    {
        if (_streamed.Count == 0)
        {
            return null;
        }
        Vector3 size = new(_land.Size.X, 0, _land.Size.Y);
        SceneData file = new() { sceneName = Name, boundsCenter = OnFile(_place), boundsSize = OnFile(size) };
        file.scenePrefabs.AddRange(_streamed);
        file.nodeList.AddRange(Groups.Select(group => new SceneNodeList { lodName = group, defaultDistnace = SceneNodeData.MAX_DISTANCE }));
        foreach (var things in _streamed.GroupBy(thing => SceneGrid.CellOf(thing.center.GetVector3(), SceneGrid.Box(_place, size))))
        {
            SceneNode cell = new() { nodeX = things.Key.Column, nodeY = things.Key.Row };
            cell.prefabs.AddRange(things.Select(thing => thing.sceneid));
            file.nodeList.Find(group => group.lodName == StreamedGroup)!.list.Add(cell);
        }
        return file;
    }

    private static ReqVector3 OnFile(Vector3 vector) => new() { x = vector.X, y = vector.Y, z = vector.Z };

    private void Stream(string[] things, int count, Vector2[] corners)
    {
        if (!Groups.Contains(StreamedGroup))
        {
            Assembly.Add(_model, StreamedGroup, _model.Nodes[_ground].Parent);
        }
        var dice = new Random(count);
        for (var i = 0; i < count; i++)
        {
            var thing = things[dice.Next(things.Length)];
            var at = corners[0] + ((corners[1] - corners[0]) * new Vector2(dice.NextSingle(), dice.NextSingle()));
            (var place, var radius) = (OnGround(at.X, at.Y), Thing(thing).Radius);
            if (_land.Free(at) > radius && place.Y > Land.Water && !_taken.Exists(other => Vector2.Distance(other.At, at) < other.Radius + radius))
            {
                _streamed.Add(new()
                {
                    sceneid = _streamed.Count + 1,
                    prefab = $"Prefab/{StreamedGroup}/{Name}/{thing}",
                    postion = OnFile(place + _place),
                    scale = OnFile(Vector3.One),
                    euler = new() { y = dice.NextSingle() * 360 },
                    isStatic = true,
                    isActive = true,
                    center = OnFile(place + _place),
                    size = OnFile(new(radius * 2)),
                });
            }
        }
    }
}
