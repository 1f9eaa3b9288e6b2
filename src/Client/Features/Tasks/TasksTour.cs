/*
 * Offers one tour stop, the task reward window, opened with the child task's row id and only while
 * that task exists.
 */
namespace Client;

internal sealed class TasksTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.task_reward_ui_window)
        {
            When = () => Step != null,
            Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.task_reward_ui_window, Step!.Row.ID),
        },
    ];

    private static TaskStatus? Step => TaskSys.Instance.GetChildTask(TaskSys.CEMATIANXIA_ID);
}
