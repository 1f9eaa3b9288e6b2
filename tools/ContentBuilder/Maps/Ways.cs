/*
 * Checks the built maps by walking them: Check gathers the entrances and goals of each map from
 * tables and map files, and Faults turns the built scene into solid triangles for a WalkSurvey
 * that starts at the entrances. A goal that the survey does not reach, or a trap that it finds,
 * becomes one line of text. The lines of all maps are thrown together in one exception, so a
 * single run shows everything that is wrong. Scenes and map files must be built before Check is
 * called.
 */
using Client;
using Protocol;
using tarvo_resource;
using tools.MapData;

namespace ContentBuilder;

/// <summary>Refuses a map on which somebody or something can't be reached, or where a hero would be caught.</summary>
internal static class Ways
{
    /// <summary>The name of a node from which one is taken to its child.</summary>
    public const string Mark = "way";

    /// <summary>
    /// Lists the same six tables that Check loads, besides the built scenes and map files, so a
    /// table added there belongs here too.
    /// </summary>
    public static IEnumerable<string> Sources(string content, string built) =>
        [.. Directory.GetFiles(Path.Combine(built, "Scenes")), .. Directory.GetFiles(Path.Combine(built, "MapFile")), .. Files<ResSceneMapList>(content),
            .. Files<ResSceneTranList>(content), .. Files<ResNPCList>(content),
            .. Files<ResRTMonsterList>(content), .. Files<ResRouteList>(content), .. Files<ResPVERouteList>(content)];

    /// <exception cref="InvalidDataException">With each place that is wrong.</exception>
    public static void Check(string content, string built)
    {
        var maps = Rows<ResSceneMapList, ResSceneMap>(content);
        var arrivals = Rows<ResSceneTranList, Restran>(content);
        var people = Rows<ResNPCList, ResNPC>(content);
        var monsters = Rows<ResRTMonsterList, ResRTMonster>(content);
        (int Map, Vector3 At)[] stops =
        [
            .. Rows<ResRouteList, ResRoute>(content).Select(stop => (stop.sceneID, new Vector3(stop.posX, stop.posY, stop.posZ))),
            .. Rows<ResPVERouteList, ResPVERoute>(content).Select(stop => (stop.sceneID, new Vector3(stop.posX, stop.posY, stop.posZ))),
        ];
        ReqMap[] files = [.. Directory.GetFiles(Path.Combine(built, "MapFile"), "*.mapFile").Select(path => Wire.Decode<ReqMap>(File.ReadAllBytes(path)))];
        // Maps are surveyed in parallel, while AsOrdered keeps the faults in the order of the
        // recipes. An exception inside the query, such as for a missing scene, comes out wrapped
        // in an AggregateException; the InvalidDataException below is thrown outside it and stays
        // bare.
        string[] faults = [.. Recipes.Files(content, "maps").AsParallel().AsOrdered().SelectMany(recipe =>
        {
            var name = Path.GetFileNameWithoutExtension(recipe);
            // Several rows may share one scene file, so the people, monsters and stops of all
            // their IDs are checked against the same ground.
            HashSet<int> ids = [.. maps.Where(map => map.clientFileName == name).Select(map => map.ID)];
            List<ReqMapItem> points = [.. files.Where(file => file.m_sceneName == name).SelectMany(file => file.m_mapItemList)];
            Vector3 Place(ReqMapItem point) => new(point.m_position!.x, point.m_position.y, point.m_position.z);
            Vector3[] entrances =
            [
                .. points.Where(point => point.m_pointType == (int)PointType.PT_Player).Select(Place),
                .. arrivals.Where(arrival => ids.Contains(arrival.arriveMapID)).Select(arrival => new Vector3(arrival.posX, arrival.posY, arrival.posZ)),
            ];
            (string, Vector3)[] goals =
            [
                .. entrances.Select(place => ("the entrance", place)),
                .. points.Where(point => (PointType)point.m_pointType is not (PointType.PT_Camera or PointType.PT_LinePoint))
                    .Select(point => ($"the point {(PointType)point.m_pointType}", Place(point))),
                .. stops.Where(stop => ids.Contains(stop.Map)).Select(stop => ("the point of an escort", stop.At)),
                .. monsters.Where(monster => ids.Contains(monster.zoneType))
                    .Select(monster => (monster.monsterName, new Vector3(monster.bornPos0!.x, monster.bornPos0!.y, monster.bornPos0!.z))),
                .. people.Where(person => ids.Contains(person.sceneID) && person.bornPos.Count > 0)
                    .Select(person => (person.name, new Vector3(person.bornPos[0].x, person.bornPos[0].y, person.bornPos[0].z))),
            ];
            using var scene = File.OpenRead(Path.Combine(built, "Scenes", name + ModelFile.Extension));
            // Without an entrance there is nowhere to start from, so such a map yields no faults.
            // ToArray runs the lazy query here, in the worker that opened the scene.
            return entrances.Length == 0 ? [] : Faults(ModelFile.Read(scene), entrances, goals).Select(fault => $"content/maps/{name}.txt: {fault}").ToArray();
        })];
        if (faults.Length > 0)
        {
            throw new InvalidDataException(string.Join('\n', faults));
        }
    }

    private static IEnumerable<string> Faults(ModelFile scene, Vector3[] entrances, (string Name, Vector3 At)[] goals)
    {
        var places = new Matrix4x4[scene.Nodes.Count];
        List<Vector3> solids = [];
        List<(Vector3, Vector3)> ways = [];
        foreach ((var i, var node) in scene.Nodes.Index())
        {
            // Local scale, rotation and translation come first and the parent's place last. This
            // reads a place that is already filled in, so parents must stand before their children
            // in the node list; node 0 counts as the root.
            places[i] = Matrix4x4.CreateScale(node.Scale) * Matrix4x4.CreateFromQuaternion(node.Rotation) * Matrix4x4.CreateTranslation(node.Position) * (i == 0
                ? Matrix4x4.Identity : places[node.Parent]);
            // Doors are left out of the solids, so the survey walks through them as if they stood
            // open.
            if (node.Solid >= 0 && !node.Components.Exists(component => component.Item1 == nameof(NavDoor)))
            {
                var mesh = scene.Meshes[node.Solid];
                solids.AddRange(mesh.Indices.Select(corner => Vector3.Transform(mesh.Vertices[corner].Position, places[i])));
            }
            // The root has no parent to look up. Each child of a "way" node adds its own link from
            // that node to itself, so one node can lead to several places.
            if (i > 0 && scene.Nodes[node.Parent].Name == Mark)
            {
                ways.Add((places[node.Parent].Translation, places[i].Translation));
            }
        }
        var survey = new WalkSurvey([.. solids], entrances, ways);
        return goals.Where(goal => !survey.Reaches(goal.At))
            .Select(goal => $"no path leads to {goal.Name} at {Words(goal.At)}: clear one, or name a \"way\" there")
            .Concat(survey.Traps.Select(trap => $"whoever drops to {Words(trap)} can't get away again"));
    }

    private static string Words(Vector3 place) => FormattableString.Invariant($"{place.X:0.#} {place.Z:0.#}");

    /// <summary>
    /// Only the part before the first dot has to match, with the same case: ResNPCList.town.txt
    /// would belong to ResNPCList. Rows joins the rows of all such files.
    /// </summary>
    public static IEnumerable<string> Files<TTable>(string content) =>
        Recipes.Files(content, "tables").Where(path => Path.GetFileName(path).Split('.')[0] == typeof(TTable).Name);

    public static TRow[] Rows<TTable, TRow>(string content) =>
        [.. Files<TTable>(content).SelectMany(path => new TableText(TableCatalog.Find(typeof(TTable).Name)!, new(content), new()).Read(path, path))
            .Select(row => row.Row).OfType<TRow>()];
}
