using Task = tarvo_resource.Task;

namespace Client;

/// <summary>What a task gives. For two kinds that depends on the hero's level, on what he carries and on the hour.</summary>
public partial class TaskNPCSys
{
    private readonly CombinedItemList combinedItemList = new();

    /// <summary>More for the tasks of the country in two hours of the day.</summary>
    public static float GetCountryTaskAdditionValue(int taskID)
    {
        const int FirstTask = 81100, SecondTask = 81102, FirstHours = 501202, SecondHours = 501204, Thousandths = 501081;
        if (taskID != ConstantsData.GetIntValue(FirstTask) && taskID != ConstantsData.GetIntValue(SecondTask))
        {
            return 1;
        }
        var now = TimerSys.Instance.GetCurrentHMSTime();
        bool IsWithin(int from) => ConstantsData.GetValue(from) < now && now < ConstantsData.GetValue(from + 1);
        return IsWithin(FirstHours) || IsWithin(SecondHours) ? 1 + (ConstantsData.GetValue(Thousandths) * 0.001f) : 1;
    }

    /// <summary>What the hero carries for a task; -1 twice for nothing.</summary>
    public void GetTaskItemAndQuality(Task task, out int taskItemType, out int quality) => (taskItemType, quality) = task.completeType switch
    {
        Completion.HeldBack => (5, 0),
        Completion.Gather => (task.param_2, TaskSys.Instance.GetCurTaskItemQuality(task.param_2)),
        _ => (-1, -1),
    };

    public void SetupRewardSection(Task task, bool isCommit)
    {
        const int OfCountry = 5;
        if (task.type != OfCountry)
        {
            SetupTaskReward(task);
            return;
        }
        GetTaskItemAndQuality(task, out var type, out var quality);
        SetupCountryTaskReward(type, isCommit ? quality : -1, task);
    }

    public void SetupCountryTaskReward(int taskItemType, int taskItemQuality, Task task)
    {
        if (LevelRewards(taskItemType) is not { } items || taskItemQuality < 0 || Factors(taskItemType, taskItemQuality) is not { } factors)
        {
            ShowRewards(task, null);
            return;
        }
        var more = GetCountryTaskAdditionValue(task.ID);
        ShowRewards(task, Multiply(items, factors, more).FindAll(line => more >= 1 || line.id == ConstantsData.GetIntValue(EnumConstants.EC_EXPID)));
    }

    public void SetupTaskReward(Task task) => ShowRewards(task, RewardsByLevel(task));

    /// <summary>What a task gives that is paid by the hero's level; null for any other.</summary>
    internal static List<Reward>? RewardsByLevel(Task task)
    {
        var tasks = TaskSys.Instance;
        var type = task.reward is [var first, ..] ? tasks.GetIdTypeByType(first.numFix) : 0;
        if (type <= 0 || LevelRewards(type) is not { } items)
        {
            return null;
        }
        var (carried, ring) = (tasks.GetCurTaskItemQuality(task.param_1), tasks.GetTask(task.hastask));
        var quality = ring == null && task.type == TaskKind.LoopStep ? 1 : carried < 1 ? (ring?.m_progress ?? 0) + 1 : carried;
        return Multiply(items, Factors(type, quality) ?? [], 1);
    }

    private static List<tarvo_resource.Item>? LevelRewards(int type) =>
        TableLoader.Instance.Find<ResLevelReward>(new ResLevelRewardID { type = type, level = CAccMgr.Instance.Level })?.item;

    private static List<float>? Factors(int type, int quality) =>
        TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = type, quality = quality })?.reward;

    private static List<Reward> Multiply(List<tarvo_resource.Item> items, List<float> factors, float more) =>
        [.. items.Select((item, i) => new Reward { id = item.id, num = (int)(more * (item.num * factors.ElementAtOrDefault(i))) })];

    /// <summary>Shows what a task gives; without lines, those of its row.</summary>
    private void ShowRewards(Task task, List<Reward>? lines)
    {
        if (lines == null)
        {
            combinedItemList.TranslateFromRateDropItem(task.reward);
        }
        else
        {
            combinedItemList.TranslateFromRewardList(lines);
        }
        // Summed anew, for what becomes gold joins the gold.
        combinedItemList.TranslateFromRewardList(
        [
            .. combinedItemList.Lines.Select(entry => ServerLevelBreakthroughSys.Instance.AsPaid(entry.Line.id, entry.Line.num))
                .Select(paid => new Reward { id = paid.m_id, num = paid.m_num }),
        ]);
        taskNPCWindow?.SetupRewardSection(combinedItemList, TaskNPCWindow.SV_TRANS.PREVIEW);
    }
}
