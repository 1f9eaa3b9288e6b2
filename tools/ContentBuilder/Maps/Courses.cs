using Protocol;
using tarvo_resource;
using tools.MapData;

namespace ContentBuilder;

/// <summary>Refuses a robots' way that misses a gate of a race course: whoever took it would never end a lap.</summary>
internal static class Courses
{
    public static IEnumerable<string> Sources(string content, string built) =>
        [.. Directory.GetFiles(Path.Combine(built, "MapFile")), .. Ways.Files<ResSaimaRobotWayList>(content), .. Ways.Files<ResSaimaMapList>(content),
            .. Ways.Files<ResSceneMapList>(content)];

    /// <exception cref="InvalidDataException">With each way that is wrong.</exception>
    public static void Check(string content, string built)
    {
        HashSet<int> maps = [.. Ways.Rows<ResSaimaMapList, ResSaimaMap>(content).Select(race => race.mapID)];
        string[] faults =
        [
            .. from name in Ways.Rows<ResSceneMapList, ResSceneMap>(content).Where(map => maps.Contains(map.ID)).Select(map => map.clientFileName).Distinct()
               let course = new RaceCourse(Wire.Decode<ReqMap>(File.ReadAllBytes(Path.Combine(built, "MapFile", name + ".mapFile"))))
               from way in Ways.Rows<ResSaimaRobotWayList, ResSaimaRobotWay>(content)
               let gate = course.FirstMissed(way)
               where gate > 0
               select $"ResSaimaRobotWayList: the way {way.ID} misses gate {gate} of content/maps/{name}.txt; lead it through all gates in their order",
        ];
        if (faults.Length > 0)
        {
            throw new InvalidDataException(string.Join('\n', faults));
        }
    }
}
