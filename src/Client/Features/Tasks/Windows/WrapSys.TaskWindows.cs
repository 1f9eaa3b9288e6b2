/*
 * Lets scripts get the type of the task result window and open it with a task's name and rewards
 * from the table; an unknown ID shows nothing.
 */
namespace Client;

public static partial class WrapSys
{
    public static object HandleTaskResultWindow_GetClassType() => typeof(HandleTaskResultWindow);

    /// <summary>Shows what a task has paid.</summary>
    public static void HandleTaskResultWindow_ShowTask(int id)
    {
        if (TableLoader.Instance.Find<tarvo_resource.Task>(id) is { } task)
        {
            HandleTaskResultWindow.Show(new(task.taskName, task.reward.ConvertAll(line => new RewardItem(line.id, line.num))), id);
        }
    }
}
