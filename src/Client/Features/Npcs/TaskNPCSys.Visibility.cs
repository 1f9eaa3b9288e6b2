namespace Client;

/// <summary>Who stands there for this player: some come with his level, some with a task.</summary>
public partial class TaskNPCSys
{
    /// <summary>Townspeople whom a task has sent away.</summary>
    public readonly List<int> m_closedNpcList = [];

    /// <summary>Townspeople who are there from one task to another. The scene registers them.</summary>
    public readonly List<TaskOpenNpc> m_openByTaskNpcs = [];

    /// <summary>Someone who is there from one task to another.</summary>
    public sealed record TaskOpenNpc(ResNPC npc, int minTaskId, int maxTaskId, int taskType);

    public bool CanNpcShow(ResNPC? row) =>
        row != null && IsOpen(row) && (row.ID != GuildSys.Instance.MountNPCId || GuildLordMap.Instance.CheckCanShowMountNpc());

    /// <summary>Who comes with a task, and who leaves.</summary>
    public List<ResNPC> GetTaskOpenNpc(Task task) => ByTask(task, true);

    public List<ResNPC> GetTaskCloseNpc(Task task) => ByTask(task, false);

    /// <summary>Somebody makes an entrance for this task.</summary>
    public bool CheckCanNpcShowing(int taskId) => Array.Exists(TableLoader.Instance.All<ResNPC>(), row => row.showingTask == taskId);

    /// <summary>The townsman in the scene; null while he isn't there.</summary>
    public SceneActor? GetNpcSceneActorByID(int id) => SceneSys.Instance.propManager?.GetSceneTableData(id);

    public Vector3 GetNpcPosByID(int id) => GetNpcSceneActorByID(id)?.viewComponent.position ?? default;

    public int GetNpcSceneIdByID(int id) => TableLoader.Instance.Find<ResNPC>(id)?.sceneID ?? -1;

    private static bool IsOpen(ResNPC row) => row.openType switch
    {
        0 => true,
        1 => CAccMgr.Instance.Level >= row.levelCondition,
        2 => IsWithinTasks(row),
        _ => false,
    };

    private static bool IsWithinTasks(ResNPC row)
    {
        var (open, close) = (TaskSys.Instance.GetTaskById(row.openParam), TaskSys.Instance.GetTaskById(row.closeParam));
        var level = CAccMgr.Instance.Level;
        return open?.m_task is { } first && level >= first.maplevel
            && (close is not { m_state: TaskStateType.TST_Finished, m_task: { } last } || level < last.maplevel);
    }

    private List<ResNPC> ByTask(Task task, bool isOpen) =>
    [
        .. m_openByTaskNpcs.Where(open => open.taskType == task.guideType && (open.minTaskId <= task.ID && task.ID <= open.maxTaskId) == isOpen)
            .Select(open => open.npc),
    ];
}
