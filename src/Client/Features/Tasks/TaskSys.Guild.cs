using static Client.TaskStateType;

namespace Client;

/// <summary>The tasks of the guild, which members can help each other with.</summary>
public sealed partial class TaskSys
{
    /// <summary>Handed in today, or finished by a helper.</summary>
    public readonly Dictionary<int, TaskStatus> m_committedGuildTask = [];

    /// <summary>Gathering tasks in the order in which they were finished.</summary>
    public readonly List<int> m_latestFinishGuildTask = [];

    public List<TaskStatus> GetGuildTasks()
    {
        List<TaskStatus> tasks = [.. m_committedGuildTask.Values];
        tasks.ForEach(done => done.m_state = TST_Finished);
        tasks.AddRange(Statuses.Where(status => status is { Row.type: TaskKind.Guild, m_state: not TST_Unknow }
            && !m_committedGuildTask.ContainsKey(status.Row.ID)));
        return
        [
            .. tasks.OrderByDescending(status => m_latestFinishGuildTask.IndexOf(status.Row.ID)).ThenByDescending(CanGuildTaskCommit)
                .ThenBy(status => status.m_state)
                .ThenBy(status => status.m_isAskHelp).ThenByDescending(status => status.Row.completeType).ThenBy(status => status.Row.sceneMap),
        ];
    }

    public bool CanGuildTaskCommit(TaskStatus status) => status.GetIsFinish() && !m_committedGuildTask.ContainsKey(status.Row.ID);

    public void AddCommittedGuildTask(int taskId)
    {
        if (taskId > 0 && new TaskStatus(taskId, true) is { m_task: not null } done)
        {
            m_committedGuildTask.TryAdd(taskId, done);
            m_latestFinishGuildTask.Remove(taskId);
        }
    }

    public void ClearGuildTasks()
    {
        Statuses.Where(status => status.Row.type == TaskKind.Guild).ToList().ForEach(status => m_tasksMap.Remove(status.Row.ID));
        m_latestFinishGuildTask.Clear();
    }

    public void AddNewGuildTask(int taskId) => Store(new(
        taskId, GetResTaskById(taskId) is { completeType: Completion.Supply } row && WrapSys.GetItem(row.param_1) is { } item
            && GetItemNumInPack(item.ID) >= row.completeTimes));

    /// <summary>-1 for none.</summary>
    public int GetGuildMainTaskId() => Statuses.FirstOrDefault(status => status.Row.type == TaskKind.GuildMain)?.Row.ID ?? -1;

    public void RemoveGuildMainTask()
    {
        m_tasksMap.Remove(GetGuildMainTaskId());
        UpdateMainWinTask(true);
    }

    public void ChangeTaskHelpState(int taskId, bool isAskHelp) => GetTask(taskId)?.m_isAskHelp = isAskHelp;

    /// <summary>What so many finished tasks of the guild pay; null without its main task.</summary>
    public RewardData? GetGuildTaskRewards(int finishTimes)
    {
        if (GetTask(GetGuildMainTaskId()) is not { Row: var row })
        {
            return null;
        }
        var kind = GetIdTypeByType(row.reward.FirstOrDefault()?.numFix ?? 0);
        var lines = FindTaskItem(kind, finishTimes)?.RewardsOf(FindLevelReward(kind)) ?? [];
        return new("", [.. lines.Where(line => line.Count > 0).Select(line => new RewardItem(line.Id, line.Count))]);
    }

    public void GetAskHelpTasks(int rid, NetMsgCallBack callback) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_TASK_LIST, new() { guildHelpTaskListReq = new() { rid = rid } }, callback);

    /// <summary>One of the tasks still has no helper.</summary>
    public bool CanGuildHelpWindowOpen(SCPackage answer) => answer.body?.guildHelpTaskListRsp?.tasks.Exists(task => string.IsNullOrEmpty(task.rname)) == true;

    public void RecvGuildTaskAskHelp(SCPackage push)
    {
        if (push.body?.guildHelpNotify is { } plea)
        {
            GenerateAskHelpMsg(plea.rid, plea.tid, "");
        }
    }

    /// <summary>Writes a member's plea into the guild's chat, where a click answers it.</summary>
    public void GenerateAskHelpMsg(int rid, int taskId, string playerName)
    {
        const int PleaText = 2602004;
        var name = playerName.Length > 0 ? playerName : GetGuildMemberName(rid);
        if (name.Length == 0 || GetResTaskById(taskId) is not { } row || WrapSys.GetItem(row.param_1) is not { } item)
        {
            return;
        }
        CChatSys.Instance.AddChatSysMsgItem(
            TextData.GetText(PleaText, name, item.name, $"{row.completeTimes}"), ChatMessageType.Guild, () => GetAskHelpTasks(rid, Show),
            SystemMsgType.SystemMsg_Guild, ChatTargetType.Guild);

        void Show(SCPackage answer)
        {
            if (Hero?.m_SerialID == rid)
            {
                OpenGuildTaskWindow();
            }
            else if (CanGuildHelpWindowOpen(answer))
            {
                BaseUI.OpenScriptWindow(TarvoWindowEnum.guildTaskHelp_ui_window, rid);
            }
            else
            {
                BaseUI.ShowTips(EnumText.ET_OthersHelped);
            }
        }
    }

    public string GetGuildMemberName(int rid) => (ActorManager.Instance.GetActorByID(rid) as SceneActor)?.attributeComponent.creatureData.m_name
        ?? GuildSys.Instance.GetMyGuildMemberList().Find(member => member.rid == rid)?.name ?? "";

    internal static void OpenGuildTaskWindow(object? parameters = null, bool animated = true) =>
        BaseUI.OpenWindow(TarvoWindowEnum.guild_task_ui_window, 1, parameters, animated, "guild_task_ui_window");

    private void SaveCommittedGuildTask(TaskStatus status)
    {
        m_committedGuildTask[status.Row.ID] = status;
        Events.AddEvent(Event.SaveCommittedGuildTasks, status.Row.ID, true);
    }
}
