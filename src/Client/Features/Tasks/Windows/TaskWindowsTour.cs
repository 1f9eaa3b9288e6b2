/*
 * Lists the stops of a tour through the task windows, each opened with data from the tables or
 * from constants here, so that no task has to be played first. A stop names its window and may add
 * the condition under which it can be shown, the states to show, the way to open it and what is
 * expected of it. The helpers below pick fitting table rows for these stops.
 */
using Task = tarvo_resource.Task;

namespace Client;

internal sealed class TaskWindowsTour : Tour
{
    private const int FirstChapter = 1100001, LastChapter = 1100009;

    /// <summary>
    /// The result window shows the first 1, 3 or 6 of these, so the order matters and six are
    /// needed. IDs below 200000 come with a count of 1200, the others with 2.
    /// </summary>
    private static readonly int[] s_gifts = [ItemIds.Experience, ItemIds.Gold, 421101, 414201, 414202, 414203];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.task_ui_window) { States = [0, 1, 2] },
        new(TarvoWindowEnum.chapter_ui_window)
        {
            When = Has<ResTaskChapter>,
            Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.chapter_ui_window, TableLoader.Instance.All<ResTaskChapter>()[0].ID),
            // It takes no click for its first seconds, and leaves by itself.
            Expects = ["can't be left"],
        },
        new(TarvoWindowEnum.cema_tips_ui_window)
        {
            When = Has<Task>,
            Open = _ => BaseUI.ShowUseItem(TaskWhere(task => task.hastask == TaskSys.CEMATIANXIA_ID),
                ConstantsData.GetIntValue(EnumConstants.EC_StrategyToken), 2, 10),
        },
        new(HandleTaskResultWindow.WindowName)
        {
            States = [1, 3, 6],
            Open = count => HandleTaskResultWindow.Show(new("", [.. s_gifts.Take(count).Select(id => new RewardItem(id, id < 200000 ? 1200 : 2))])),
        },
        new(TarvoWindowEnum.chapter_reward_ui_window)
        {
            When = Has<Task>,
            States = [FirstChapter, LastChapter],
            Open = chapter => BaseUI.OpenWindow(TarvoWindowEnum.chapter_reward_ui_window, 0, chapter),
            Commands = [$"task {LastChapter}"],
        },
        Script(TarvoWindowEnum.timeout_tips_ui_window, () => (TaskWhere(task => task.overTimeItem > 0), null)),
        Script(TarvoWindowEnum.quicklyfinish_tips_ui_window, () => (TaskWhere(task => task.overTimeItem > 0), null)),
        Script(TarvoWindowEnum.vip_tasks_ui_window, () => (0, TableLoader.Instance.All<ResWeeklyTask>()[0])),
        Script(TarvoWindowEnum.weeklyreward_ui_window, () => (0, TableLoader.Instance.All<ResWeeklyTask>().Last(row => row.ifreward > 0))),
        // Its prizes are shuffled for each spin.
        new(TarvoWindowEnum.choujiang_ui_window) { Open = _ => Spin(), Expects = ["reads otherwise"] },
    ];

    private static bool Has<T>() where T : WireRecord, new() => TableLoader.Instance.All<T>().Length > 0;

    /// <summary>
    /// Throws if no row fits, so a stop may only ask for a kind of task that the table holds.
    /// </summary>
    private static int TaskWhere(Func<Task, bool> isIt) => TableLoader.Instance.All<Task>().First(isIt).ID;

    /// <summary>
    /// The state and parameter come from a function, so the tables are searched when the stop opens
    /// and not when the list is built.
    /// </summary>
    private static TourStop Script(TarvoWindowEnum window, Func<(int State, object? Parameter)> given) => new(window)
    {
        When = Has<Task>,
        Open = _ => BaseUI.OpenWindow(window, given().State, given().Parameter),
    };

    private static void Spin()
    {
        // The row with the most items fills the wheel best. Its first item is set as the prize
        // before the window opens.
        var wheel = TableLoader.Instance.All<RateDrop>().MaxBy(row => row.items.Count)!;
        TaskSys.Instance.SetWheelReward(wheel.ID, wheel.items[0].id, wheel.items[0].num);
        BaseUI.OpenWindow(TarvoWindowEnum.choujiang_ui_window, 0, 0);
    }
}
