/*
 * Checks the task table against the other content tables and reports to the fault list instead of
 * throwing. Check first looks at each task by itself: what Missing finds for its way of
 * completion, its rewards and the tasks it names. Then CheckMainLine walks the main tasks in the
 * order of their IDs and reckons a hero's growth along the way, from level 1. Tables are looked up
 * by the name of their list type, so those used here must be in the dictionary.
 */
using Protocol;
using tarvo_resource;
using Task = tarvo_resource.Task;

namespace ContentBuilder;

/// <summary>Finds tasks that nobody could finish, and a main line on which a hero would stick.</summary>
internal sealed class TaskRules(IReadOnlyDictionary<string, Table> tables, FaultList faults)
{
    /// <summary>
    /// Rewards with this id count as experience in CheckMainLine.
    /// </summary>
    private const int Experience = 100040;

    public void Check()
    {
        var tasks = Rows<ResTaskList, Task>().ToList();
        foreach (var task in tasks)
        {
            if (Missing(task) is { } what)
            {
                Report(task, $"it needs {what}, which is missing");
            }
            // Find stops at the first bad line, so a task with two of them shows one at a time.
            if (task.reward.Find(line => !Has<ResItemsList>(line.id) && !Has<ResCardStateList>(line.id)) is { } gift)
            {
                Report(task, $"its reward {gift.id} is neither an item nor a general");
            }
            // Array.Find gives 0 when neither id is wrong, and the pattern "> 0" turns that away.
            if (Array.Find([task.pretask, task.hastask], id => id > 0 && !Has<ResTaskList>(id)) is > 0 and var other)
            {
                Report(task, $"it names the task {other}, which is missing");
            }
        }
        CheckMainLine([.. tasks.Where(task => task.type == TaskKind.Main).OrderBy(task => task.ID)]);
    }

    /// <summary>
    /// The first arm that holds wins, so one lack is told at a time: a talk that lacks both
    /// townsman and plot names the townsman. The arm about tasktitle2 is reached by tasks of any
    /// kind, once the arms above have found nothing.
    /// </summary>
    private string? Missing(Task task) => task.completeType switch
    {
        Completion.Talk when !Has<ResNPCList>(task.param_2) => $"the townsman {task.param_2}",
        Completion.Talk when !Has<ResPlotList>(task.param_1) => $"the plot {task.param_1}",
        Completion.Story when !Has<ResPlotList>(task.param_2) => $"the plot {task.param_2}",
        Completion.Gather when !Rows<ResSceneCollectionList, ResSceneCollection>().Any(point => point.ID.type == task.param_2) =>
            $"a point of the kind {task.param_2}",
        Completion.Kill when task.param_1 > 0 && !Roams(task.param_1) => $"the monster {task.param_1} in the open",
        Completion.Hunt when !Roams(task.param_2) => $"the monster {task.param_2} in the open",
        Completion.Dungeon when task.param_1 > 0 && !Has<ResMapList>(task.param_1) => $"the dungeon {task.param_1}",
        Completion.Phase when !Has<ResSinglePlotList>(task.param_1) => $"the story phase {task.param_1}",
        Completion.Sightseeing when !Has<ResSightseeingRouteList>(task.param_1) => $"the route {task.param_1}",
        Completion.Escort when !Has<ResMonsterList>(task.param_1) => $"the figure {task.param_1}",
        Completion.UseItem or Completion.Supply when !Has<ResItemsList>(task.param_1) => $"the item {task.param_1}",
        Completion.Escort or Completion.UseItem when task.commitNpc == 0 => "a commitNpc",
        Completion.HandIn when !Has<ResTaskList>(task.param_1) => $"the task {task.param_1}",
        Completion.TeamDungeon when task.param_1 > 0 && !Has<ResOnlineMapList>(task.param_1) => $"the team dungeon {task.param_1}",
        _ when task.maplevel > task.appearLevel && task.tasktitle2 == "" => "a tasktitle2, for those who wait for its level",
        _ => null,
    };

    /// <summary>Each task follows the one before, and the rewards before it lead to the level that it needs,
    /// unless it tells the player to grow first.</summary>
    private void CheckMainLine(List<Task> line)
    {
        var (before, level, experience) = (0, 1, 0L);
        foreach (var task in line)
        {
            // Null too when the dungeon has no row; its level then counts as 0 below.
            var dungeon = task.completeType == Completion.Dungeon ? tables[nameof(ResMapList)].Find(task.param_1) as map : null;
            if (task.pretask != before)
            {
                Report(task, $"the main line is broken: its pretask must be {before}");
            }
            if (task is { isAuto: 0, npcID: 0 })
            {
                Report(task, "the main line is broken: it needs isAuto or an npcID");
            }
            // The task's own maplevel excuses a gap: with level 3 reached, appearLevel 5 is a
            // fault when maplevel is 0, but not when it is 5. The task's own reward is added only
            // after this check.
            if (Math.Max(task.appearLevel, dungeon?.maplevel ?? 0) is var needed && needed > Math.Max(level, task.maplevel))
            {
                Report(task, $"it needs level {needed}, and the rewards before it lead only to {level}");
            }
            (before, experience) = (task.ID, experience + task.reward.Where(reward => reward.id == Experience).Sum(reward => reward.num));
            // One reward may lift several levels: 300 experience, against 100 for level 1 and 150
            // for level 2, leads to level 3 with 50 left. A level without a row ends the growth.
            while (tables[nameof(ResRoleList)].Find(level) is Role growth && experience >= growth.exp)
            {
                (level, experience) = (level + 1, experience - growth.exp);
            }
        }
    }

    private bool Roams(int monster) => Rows<ResRTMonsterList, ResRTMonster>().Any(row => row.monsterID == monster && row.isSinglePlot == 0);

    private bool Has<T>(int id) => tables[typeof(T).Name].Find(id) != null;

    private IEnumerable<TRow> Rows<T, TRow>() => tables[typeof(T).Name].Rows.Cast<TRow>();

    private void Report(Task task, string fault) => faults.Add($"content/tables/{nameof(ResTaskList)}.txt", $"row {task.ID}: {fault}");
}
