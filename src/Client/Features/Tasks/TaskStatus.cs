namespace Client;

/// <summary>How far the player is with a task.</summary>
[ScriptVisible]
public sealed class TaskStatus
{
    /// <summary>Counts as done whatever the server says.</summary>
    private const int AlwaysFinished = 1001386;

    public Task? m_task;
    public TaskStateType m_state = TaskStateType.TST_Unknow;
    public int m_progress;

    /// <summary>The server's second at which it was taken.</summary>
    public uint m_acceptTime;

    /// <summary>The guild was asked for help, and who gave it.</summary>
    public bool m_isAskHelp;
    public uint m_helpRoleId;

    /// <summary>The guild in whose land it is done.</summary>
    public int m_dst_gid;
    public string m_dst_gname = "";

    /// <summary>When it was first given a place in the panel.</summary>
    public int m_showTime;
    public int m_entryId;
    public int m_contId;

    /// <summary>The progress that it needs, where the server sets that; else 0.</summary>
    public int m_complete_times;

    public TaskStatus() { }

    public TaskStatus(
        int id, bool finished, int progress = 0, uint time = 0, bool isAskHelp = false, uint helpRoleId = 0, int dst_gid = 0, string? dst_gname = "",
        int showTime = 0, int entryId = 0, int contId = 0, int complete_times = 0) =>
        SetData(id, finished, progress, time, isAskHelp, helpRoleId, dst_gid, dst_gname, showTime, entryId, contId, complete_times);

    internal TaskStatus(TaskStat told)
        : this(told.id, false, told.progress, told.accept_time, told.is_ask_help, told.rid, told.dst_gid, told.dst_gname, 0, told.entry_id, told.cond_id,
            told.complete_times)
    {
    }

    /// <summary>The row of a status that is in the store, which takes none without.</summary>
    internal Task Row => m_task!;

    /// <summary>A negative progress means that it has not been taken.</summary>
    public void SetData(
        int id, bool finished, int progress, uint time, bool isAskHelp, uint helpRoleId, int dst_gid, string? dst_gname, int showTime, int entryId,
        int contId, int complete_times)
    {
        if ((m_task = TableLoader.Instance.Find<Task>(id)) == null)
        {
            return;
        }
        m_acceptTime = time;
        m_isAskHelp = isAskHelp;
        m_helpRoleId = helpRoleId;
        m_dst_gid = dst_gid;
        m_dst_gname = dst_gname ?? "";
        (m_entryId, m_contId, m_complete_times) = (entryId, contId, complete_times);
        if (m_showTime == 0)
        {
            m_showTime = showTime;
        }
        SetProgress(progress);
        if (finished)
        {
            SetFinished();
        }
        if (id == AlwaysFinished)
        {
            m_state = TaskStateType.TST_Finished;
        }
    }

    public void SetFinished()
    {
        if (m_task != null)
        {
            (m_state, m_progress) = (TaskStateType.TST_Finished, m_complete_times != 0 ? m_complete_times : m_task.completeTimes);
        }
    }

    public void SetProgress(int progress) =>
        (m_state, m_progress) = (progress >= 0 ? TaskStateType.TST_Accepted : TaskStateType.TST_Unaccept, Math.Max(progress, 0));

    public bool GetIsFinish() => m_state == TaskStateType.TST_Finished;

    public void Clear() => (m_task, m_state) = (null, TaskStateType.TST_Unknow);

    public void clone(TaskStatus other)
    {
        m_task = other.m_task;
        m_state = other.m_state;
        m_progress = other.m_progress;
        m_isAskHelp = other.m_isAskHelp;
        m_helpRoleId = other.m_helpRoleId;
    }

    public void SetAcceptTime(uint time) => m_acceptTime = time;

    public void SetEntryID(int entryId) => m_entryId = entryId;

    public void SetContID(int contId) => m_contId = contId;

    public void SetCompleteTimes(int times) => m_complete_times = times;
}
