using Client;
using Protocol;
using tarvo_resource;
using tools.MapData;
using Does = Client.SceneTriggerExecuteType;

namespace ContentBuilder;

/// <summary>Refuses a level that cannot end: one without a map file, or with a state from which nothing leads on.</summary>
internal static class Endings
{
    public static IEnumerable<string> Sources(string content, string built) =>
    [
        .. Directory.GetFiles(Path.Combine(built, "MapFile")), .. Ways.Files<ResSceneTriggerList>(content), .. Ways.Files<ResMapList>(content),
        .. Ways.Files<ResClimbeTowerList>(content), .. Ways.Files<ResGuoGuanZhanJiangList>(content),
    ];

    /// <exception cref="InvalidDataException">With each level that is wrong.</exception>
    public static void Check(string content, string built)
    {
        var rows = Ways.Rows<ResSceneTriggerList, ResSceneTrigger>(content).ToDictionary(row => row.ID);
        HashSet<string> levels =
        [
            .. Ways.Rows<ResMapList, map>(content).Select(row => row.mapname),
            .. Ways.Rows<ResClimbeTowerList, ResClimbeTower>(content).Select(row => row.mapName),
            .. Ways.Rows<ResGuoGuanZhanJiangList, GuoGuanZhanJiang>(content).Select(row => row.mapName),
        ];
        string[] faults = [.. levels.SelectMany(name =>
        {
            var path = Path.Combine(built, "MapFile", name + ".mapFile");
            var found = File.Exists(path) ? Faults(Wire.Decode<ReqMap>(File.ReadAllBytes(path)).m_mapItemList, rows)
                : ["no map in content/maps has this file"];
            return found.Select(fault => $"the level {name}: {fault}");
        })];
        if (faults.Length > 0)
        {
            throw new InvalidDataException(string.Join('\n', faults));
        }
    }

    private static IEnumerable<string> Faults(List<ReqMapItem> items, Dictionary<int, ResSceneTrigger> rows)
    {
        static bool Is(ReqMapItem item, PointType type) => item.m_pointType == (int)type;
        foreach (var item in items.Where(item => Is(item, PointType.SceneTriggerId) && !rows.ContainsKey(item.m_id)))
        {
            yield return $"the trigger {item.m_id} has no row";
        }
        if (!items.Exists(item => Is(item, PointType.PT_Player) && item.m_pass > 0))
        {
            yield return "it has no \"start\"";
        }
        var states = items.Where(item => item.m_pass > 0 && item.m_batch > 0).GroupBy(item => (item.m_pass, item.m_batch)).OrderBy(state => state.Key).ToList();
        foreach (var state in states)
        {
            var hasMonsters = state.Any(item => Is(item, PointType.PT_Monster))
                && !items.Exists(item => Is(item, PointType.PT_Door) && item.m_pass == state.Key.m_pass);
            ResSceneTrigger[] triggers = [.. state.Where(item => Is(item, PointType.SceneTriggerId)).Select(item => rows.GetValueOrDefault(item.m_id))
                .OfType<ResSceneTrigger>()
                .Where(row => hasMonsters || row.condition != (int)SceneTriggerConditionType.SceneTrigger_Kill_Monster)];
            if (state == states[^1])
            {
                if (!triggers.Any(row => (Does)row.type is Does.NoVictoryFinishTrigger or Does.PlayerClimbeTowerEndTrigger
                    || ((Does)row.type, row.param1) is (Does.SceneFinishTrigger, 0)))
                {
                    yield return $"nothing ends its last state {state.Key}: give it an \"end\"";
                }
            }
            else if (!state.Any(item => Is(item, PointType.PT_Door)
                || (Is(item, PointType.SceneTriggerCollider) && item.m_triggerType == (int)Does.NextStateTrigger))
                && !triggers.Any(row => (Does)row.type is Does.NextStateTrigger or Does.NextStateTimerTrigger or Does.PlayerInSceneOverTrigger
                    or Does.PlayerEnterTowerOverTrigger
                    or Does.ZiplineTrigger))
            {
                yield return $"nothing leads on from its state {state.Key}";
            }
        }
    }
}
