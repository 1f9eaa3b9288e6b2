using static Client.TaskStateType;

namespace Client;

/// <summary>What each townsman means for the player's tasks, and who comes and goes with them.</summary>
public sealed partial class TaskSys
{
    /// <summary>Tasks whose people have come or gone already.</summary>
    public readonly List<int> npcTask = [];

    public Task? GetCanAcceptTaskInfoByNPC(int npcId) => GetAllCanAcceptTaskInfosByNPC(npcId).FirstOrDefault();

    /// <summary>Tasks that he has to give.</summary>
    public List<Task> GetAllCanAcceptTaskInfosByNPC(int npcId) =>
        [.. m_canAcceptMaps.Values.Where(row => row.npcID == npcId && IstaskOpen(row) && IsTaskInTime(row))];

    public Task? GetNeedCommitTaskInfoByNPC(int npcId) => GetAllNeedCommitTaskInfosByNPC(npcId).FirstOrDefault();

    /// <summary>Finished tasks that he waits to hear of. After signing in, the list also holds those that are still under way.</summary>
    public List<Task> GetAllNeedCommitTaskInfosByNPC(int npcId) =>
        [.. m_needCommitTasks.Values.Where(row => row.commitNpc == npcId && CheckIDComplete(row.ID))];

    /// <summary>The task that follows another one, when the player may take it.</summary>
    public Task? GetNextCanAcceptTaskInfo(int taskId) =>
        m_canAcceptMaps.Values.FirstOrDefault(row => row.pretask == taskId) is { } next && IstaskOpen(next) ? next : null;

    /// <summary>Tasks that came from him and are under way.</summary>
    public List<TaskStatus> GetAllAcceptedTaskInfosByNPC(int npcId) =>
        [.. Statuses.Where(status => status.m_state == TST_Accepted && status.Row.npcID == npcId && IstaskOpen(status.Row))];

    public bool HasTaskIgnoreLevel(int taskId) => m_tasksMap.ContainsKey(taskId);

    /// <summary>The mark over his head: 0 he gives a task, 1 one for him is under way, 2 there is something to tell him, -1 none.</summary>
    public int NPCTaskState(int npcId)
    {
        var mark = -1;
        foreach (var status in Statuses)
        {
            if (status.m_task is not { } row || !IstaskOpen(row))
            {
                continue;
            }
            if (!CheckGuildLordMapTask(status))
            {
                return mark;
            }
            if (row.commitNpc == npcId && status.m_state != TST_Unaccept)
            {
                return (int)status.m_state;
            }
            if (row.npcID == npcId && status.m_state == TST_Unaccept && IsTaskInTime(row))
            {
                mark = 0;
            }
            if (row.completeType == Completion.Talk && row.param_2 == npcId && status.m_state == TST_Accepted)
            {
                mark = 2;
            }
        }
        return mark;
    }

    /// <summary>Whether a task can be done in the guild's land where the hero is; true elsewhere.</summary>
    public bool CheckGuildLordMapTask(TaskStatus? status) => !MapMgr.Instance.IsInGuildLord()
        || (status != null && (status.m_dst_gid == 0 || (status.m_dst_gid == GuildLordMap.Instance.NowGuildID && CheckGuildLordMapTask(status.m_task))));

    public bool CheckGuildLordMapTask(Task? task) => !MapMgr.Instance.IsInGuildLord() || task?.otherGuild switch
    {
        0 => true,
        1 or 3 => GuildLordMap.Instance.NowGuildID == GuildSys.Instance.GetSelfGuildID(),
        2 => GetTaskById(task.ID)?.m_dst_gid == GuildLordMap.Instance.NowGuildID,
        _ => false,
    };

    /// <summary>Has the mark over a townsman's head drawn anew.</summary>
    public void ChangeNPCTaskLabel(int npcId)
    {
        if (npcId > 0)
        {
            Events.AddEventNow(Event.UI_Msg_ChangeNPCTaskLabel, npcId);
        }
    }

    public void UpdateNpcStateByTask(TaskStatus status)
    {
        var (row, townsmen) = (status.Row, TaskNPCSys.Instance);
        if (!IstaskOpen(row) || (status.GetIsFinish() && row.completeType != Completion.Visit) || npcTask.Contains(row.ID))
        {
            return;
        }
        var (leaving, coming) = (townsmen.GetTaskCloseNpc(row), townsmen.GetTaskOpenNpc(row));
        leaving.FindAll(npc => !townsmen.CanNpcShow(npc)).ForEach(CloseTaskNpc);
        coming.FindAll(townsmen.CanNpcShow).ForEach(ShowTaskNpc);
        if (leaving.Count + coming.Count > 0)
        {
            npcTask.Add(row.ID);
        }
    }

    /// <summary>One who lives on another map is there when the hero arrives.</summary>
    public void ShowTaskNpc(ResNPC npc)
    {
        TaskNPCSys.Instance.m_closedNpcList.Remove(npc.ID);
        if (npc.sceneID == MapMgr.Instance.CurrentMapID && SceneSys.Instance.propManager is { } props && props.GetSceneTableData(npc.ID) == null)
        {
            props.CreateSceneNPC(npc);
            Events.AddEventNow(Event.UI_Msg_UpdateMiniMap, npc, true);
        }
    }

    public void CloseTaskNpc(ResNPC npc)
    {
        if (SceneSys.Instance.propManager is { } props && props.GetSceneTableData(npc.ID) is { } actor)
        {
            ActorManager.Instance.Destroy(actor.m_SerialID, true);
            props.RemoveSceneTableData(npc.ID);
            TaskNPCSys.Instance.m_closedNpcList.Add(npc.ID);
            Events.AddEventNow(Event.UI_Msg_UpdateMiniMap, npc, false);
        }
    }
}
