using System.Globalization;
using tools.MapData;

namespace Client.Tests;

/// <summary>The builder has seen that paths lead everywhere; here they are walked, by a body that bumps and falls.</summary>
public sealed class WayTests(ClientFixture client) : TownTests(client)
{
    private const float Near = 2, Stride = 0.2f;

    [Fact]
    public void Hero_walks_to_everybody_in_towns_and_fields()
    {
        Enter("veteran");
        foreach (var map in TableLoader.Instance.All<ResSceneMap>()
            .Where(map => map is { type: (int)enPworldMapType.enPworldMapType_MainCity, sceneTranID.Count: > 0 }).ToArray())
        {
            if (map.ID != MapMgr.Instance.CurrentMapID)
            {
                Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
                MapMgr.Instance.GoToMap(map.sceneTranID[0], null);
            }
            Until(() => Scenes.Active.Name == map.clientFileName && IsInTown && Hero is { m_IsActive: true, StateType: ActorStateType.Idle });
            // Gates would take him away.
            var people = TableLoader.Instance.All<ResNPC>().Where(npc => npc.sceneID == map.ID && npc.triggerOnEnter == 0)
                .Select(npc => new SceneTableData(npc).position).ToList();
            while (people.Count > 0)
            {
                var goal = TakeNearest(people, Hero!.viewComponent.position);
                var isOver = false;
                EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos,
                    new SceneNavRequest(TarvoTools.FindGround(goal) ?? goal, _ => isOver = true, 1, SceneNavType.Manual));
                for (var frame = 0; frame < 3000 && !isOver; frame++)
                {
                    _client.Frames(1, 0.05);
                }
                Assert.True(Apart(Hero.viewComponent.position, goal) < Near, $"{map.mapName}: the walk to {goal} ends at {Hero.viewComponent.position}");
            }
        }
    }

    [Fact]
    public void His_body_gets_to_every_point_and_gate_of_every_map()
    {
        Enter("new");
        var people = TableLoader.Instance.All<ResNPC>().ToLookup(npc => MapMgr.FindMap(npc.sceneID)?.clientFileName, npc => new SceneTableData(npc).position);
        SignOut();
        var files = Directory.GetFiles(Path.Combine(Folders.Package, "MapFile")).Select(file => Wire.Decode<ReqMap>(File.ReadAllBytes(file)));
        foreach (var scene in files.GroupBy(file => file.m_sceneName))
        {
            var name = scene.Key;
            var points = scene.SelectMany(file => file.m_mapItemList)
                .Where(point => (PointType)point.m_pointType is not (PointType.PT_Camera or PointType.PT_LinePoint))
                .ToLookup(point => point.m_pointType == (int)PointType.PT_Player,
                    point => new Vector3(point.m_position!.x, point.m_position.y, point.m_position.z));
            if (points[true].Any())
            {
                Scenes.Load(name, alone: false);
                Until(() => Scenes.Loaded.Any(scene => scene.Name == name) && NavMesh.Current?.Node.Scene?.Name == name);
                var land = NavMesh.Current!.Node.Scene!;
                var all = land.Roots.SelectMany(Below).ToList();
                all.ForEach(node => node.Get<NavDoor>()?.Node.SetActive(false));
                Visit(land, [.. points[true], .. all.Where(node => node.Parent?.Name == "way").Select(node => node.Position)],
                    [.. points[false], .. people[name]]);
                all.Select(node => node.Get<Passerby>()?.Way).OfType<string>().Where(way => way.Length > 0).ToList().ForEach(way => Stroll(land, way));
                Scenes.Unload(land);
                _client.Frames(2);
            }
        }
    }

    private static float Apart(Vector3 a, Vector3 b) => ((a - b) with { Y = 0 }).Length();

    private static Vector3 TakeNearest(List<Vector3> places, Vector3 from)
    {
        var nearest = places.MinBy(place => Apart(place, from));
        places.Remove(nearest);
        return nearest;
    }

    /// <param name="land">The open scene.</param>
    /// <param name="starts">Where one is set down.</param>
    /// <param name="goals">Where to go.</param>
    private static void Visit(Scene land, Vector3[] starts, List<Vector3> goals)
    {
        var body = Body(land, starts[0], 0.35f);
        List<Vector3> path = [];
        while (goals.Count > 0)
        {
            var goal = TakeNearest(goals, body.Node.Position);
            foreach (var start in starts.Prepend(body.Node.Position))
            {
                body.Node.Position = start + new Vector3(0, 2, 0);
                body.Move(new(0, -4, 0));
                NavMesh.FindPath(body.Node.Position, goal, path);
                if (path.Count > 0 && Apart(path[^1], goal) < Near)
                {
                    break;
                }
            }
            path.ForEach(corner => Walk(body, corner, detour: 2));
            Assert.True(Apart(body.Node.Position, goal) < Near, $"{land.Name}: the walk to {goal} ends at {body.Node.Position}");
        }
    }

    /// <summary>Townsfolk go straight on, and would pass through whatever stands there.</summary>
    private static void Stroll(Scene land, string way)
    {
        Vector3[] points = [.. way.Split(',').Select(point => point.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray()).Select(point => new Vector3(point))];
        var body = Body(land, points[0] + Vector3.UnitY, 0.2f);
        foreach (var point in points.Append(points[0]))
        {
            var from = body.Node.Position;
            Walk(body, point, detour: 1);
            Assert.True(Apart(body.Node.Position, point) < Stride * 2, $"{land.Name}: on the way from {from} to {point} something stands at {body.Node.Position}");
        }
    }

    private static CharacterController Body(Scene land, Vector3 at, float radius)
    {
        var body = new Node("walker", land) { Position = at }.Add<CharacterController>();
        (body.Center, body.Radius, body.Height) = (new(0, 0.9f, 0), radius, 1.8f);
        return body;
    }

    /// <param name="body">Who walks.</param>
    /// <param name="goal">Where to.</param>
    /// <param name="detour">How much longer than straight his way may get.</param>
    private static void Walk(CharacterController body, Vector3 goal, float detour)
    {
        for (var left = (Apart(body.Node.Position, goal) * detour / Stride) + 5; left > 0 && Apart(body.Node.Position, goal) > Stride; left--)
        {
            body.Move((Vector3.Normalize((goal - body.Node.Position) with { Y = 0 }) * Stride) - new Vector3(0, Stride, 0));
        }
    }
}
