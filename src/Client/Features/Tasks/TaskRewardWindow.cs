namespace Client;

/// <summary>Hands in a task whose reward can be made larger for diamonds. Left alone, it hands it in by itself.</summary>
public sealed class TaskRewardWindow : WindowRoot
{
    public const int SecondsConstant = 501233;

    private const int RingTitle = 61915, PlainText = 61916, TimesText = 61917, CountDownText = 61918, SingleTitle = 61927, AlwaysText = 1600209;

    private static readonly string[] s_layouts = ["oneItem", "twoItems", "threeItems", "fourItems"];

    private int m_task_id;
    private Task? m_task;
    private int m_leftCoundDownTime;
    private float m_doubleTimes;
    private int m_goldNum;
    private bool autoDoubleReward;

    private string Times => m_doubleTimes.ToString(System.Globalization.CultureInfo.InvariantCulture);

    protected internal override string[] GoOnButtons => [autoDoubleReward ? "doubleBtn" : "nomalBtn"];

    public static bool IsTaskRewardNeedTimes(Task? task) => task is { rewardUpgrade: > 0, rewardUpgradeItem: > 0, rewardUpgradeNum: > 0 };

    public static void AddAutoDoubleRewardTask(Task task)
    {
        if (!TaskSys.Instance.IsAutoDoubleRewardTask(task))
        {
            TaskSys.Instance.m_autoDoubleRewardTasks.Add(task.hastask > 0 ? task.hastask : task.ID);
        }
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        StopRoutines();
        if (open)
        {
            m_task_id = state != 0 ? state : m_task_id;
            m_leftCoundDownTime = ConstantsData.GetIntValue(SecondsConstant);
            EventSys.Instance.AddEventNow(Event.Rarove_Msg_StopSearchPath, 1);
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "nomalBtn" when m_task_id > 0:
                SendRewardReq(m_task_id, false, null, false);
                break;
            case "doubleBtn" when m_task_id > 0:
                // The plain reward is not handed in while he is asked for diamonds.
                var left = m_leftCoundDownTime;
                m_leftCoundDownTime = 0;
                TarvoTools.DiamondIsNeedBuqi(m_goldNum, (_, _) => SendRewardReq(m_task_id, true, null, false), 1, cancel: (_, _) => m_leftCoundDownTime = left);
                break;
            case "checkBox" when m_task is { } task:
                autoDoubleReward = !autoDoubleReward;
                if (autoDoubleReward)
                {
                    AddAutoDoubleRewardTask(task);
                }
                else
                {
                    TaskSys.Instance.m_autoDoubleRewardTasks.RemoveAll(id => id == task.hastask || id == task.ID);
                }
                ShowChoice();
                break;
        }
    }

    /// <summary>Without the diamonds for the larger reward it takes the plain one.</summary>
    public void SendRewardReq(int taskId, bool isUpgrade, Action? callback, bool showsTip)
    {
        var tasks = TaskSys.Instance;
        if (tasks.GetTaskById(taskId)?.m_task is not { } row)
        {
            Log.Info("task is null");
            return;
        }
        // A task with a price of its own has no row among those of the chains.
        var hasOwnPrice = tasks.GetTask(row.hastask) == null && PackSys.Instance.GetDiamond() >= row.rewardUpgradeNum;
        isUpgrade &= hasOwnPrice || tasks.CanPayDoubleReward(row, showsTip && isUpgrade);
        m_leftCoundDownTime = 0;
        tasks.Commit(taskId, isUpgrade, showsError: true, Paid, CloseIfOpen);

        void Paid(SCPackage answer)
        {
            CloseIfOpen();
            tasks.SendDailyTaskDataeyeEvent(isUpgrade);
            tasks.CountAndDrop(taskId);
            tasks.OpenWheelRewardWindow(answer);
            callback?.Invoke();
        }

        void CloseIfOpen()
        {
            if (!IsDestroyed && m_open && m_task_id == taskId)
            {
                CloseSelf();
            }
        }
    }

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (m_leftCoundDownTime < 1)
        {
            return;
        }
        m_leftCoundDownTime--;
        ShowChoice();
        if (m_leftCoundDownTime == 0 && m_task_id > 0)
        {
            SendRewardReq(m_task_id, autoDoubleReward, null, true);
        }
    }

    private void InitWindowDetail()
    {
        SetLabel(GetTrans("title_label"), TextData.GetText(RingTitle));
        if (!InitRewardWindow())
        {
            m_leftCoundDownTime = 0;
            CloseSelf();
            return;
        }
        autoDoubleReward = TaskSys.Instance.IsAutoDoubleRewardTask(m_task!);
        ShowChoice();
    }

    private void ShowChoice()
    {
        SetLabel(GetTrans("txt_tips"), TextData.GetText(CountDownText, $"{m_leftCoundDownTime}"));
        if (!autoDoubleReward || m_leftCoundDownTime == ConstantsData.GetIntValue(SecondsConstant))
        {
            SetLabel(GetTrans("nomalBtn", "btn_title"), TextData.GetText(PlainText, $"{m_leftCoundDownTime}"));
        }
        SetGray(GetTrans("nomalBtn"), autoDoubleReward);
        SetActive(GetTrans("checkBox", "icon"), autoDoubleReward);
    }

    /// <summary>False when the tables don't say what the task pays.</summary>
    private bool InitRewardWindow()
    {
        var tasks = TaskSys.Instance;
        if ((m_task = tasks.GetResTaskById(m_task_id)) is not { reward: [var key, ..] } task)
        {
            return false;
        }
        SetSprite(GetTrans("doubleBtn", "icon"), PackSys.Instance.GetResItem(task.rewardUpgradeItem)?.icon);
        m_doubleTimes = (task.rewardUpgrade / 1000f) + 1;
        SetLabel(GetTrans("doubleBtn", "btn_title1"), TextData.GetText(TimesText, Times));
        SetLabel(GetTrans("checkBox", "txt"), TextData.GetText(AlwaysText, Times));
        var (kind, quality, parent) = (tasks.GetIdTypeByType(key.numFix), tasks.GetCurTaskItemQuality(task.param_1), tasks.GetTask(task.hastask));
        SetActive(GetTrans("ring"), parent != null);
        if (parent != null)
        {
            var step = parent.m_progress + 1;
            SetLabel(GetTrans(GetTrans("ring", "label"), "num"), $"[b]{step}");
            if (TaskSys.FindTaskItem(kind, quality < 1 ? step : quality) is not { } factors)
            {
                return false;
            }
            m_goldNum = tasks.GetDoubleRewardTaskDiamond(task);
            SetLabel(GetTrans("title_label"), TextData.GetText(RingTitle, $"{step}", Times));
            RewardPrefabToShow(false, false, false, false);
            if (TaskSys.FindLevelReward(kind) is { } amounts)
            {
                ShowReward(amounts.item.Count - factors.reward.Count(factor => factor == 0), amounts, factors);
            }
        }
        else if (task.completeType == Completion.Parent || key.numFix < 1)
        {
            m_goldNum = task.rewardUpgradeNum;
            SetLabel(GetTrans("title_label"), TextData.GetText(SingleTitle, Times));
            RewardPrefabToShow(true, false, false, false);
            SetRewardData(GetTrans("item_root", "oneItem"), task);
        }
        else
        {
            return false;
        }
        SetLabel(GetTrans("doubleBtn", "btn_title"), m_goldNum);
        return true;
    }

    private void ShowReward(int count, ResLevelReward amounts, ResTaskItem factors)
    {
        if (count is >= 1 and <= 4)
        {
            RewardPrefabToShow(count == 1, count == 2, count == 3, count == 4);
            SetRewardData(GetTrans("item_root", s_layouts[count - 1]), amounts, factors);
        }
    }

    private void RewardPrefabToShow(params bool[] isShown)
    {
        for (var i = 0; i < s_layouts.Length; i++)
        {
            SetActive(GetTrans("item_root", s_layouts[i]), isShown[i]);
        }
        if (Array.IndexOf(isShown, true) is >= 0 and var first)
        {
            foreach (var cell in GetTrans("item_root", s_layouts[first])?.Children ?? [])
            {
                SetActive(GetTrans(cell, "vip_root"), false);
                SetActive(GetTrans(cell, "fx_jiesuan_huode"), false);
            }
        }
    }

    private void SetRewardData(Node? layout, Task task) => ShowPrize(GetTrans(layout, "taskRewardItem"), task.reward[0].id, task.reward[0].num);

    private void SetRewardData(Node? layout, ResLevelReward amounts, ResTaskItem factors)
    {
        foreach (var (cell, (id, count)) in (layout?.Children ?? []).Zip(factors.RewardsOf(amounts).Where((_, i) => factors.reward[i] != 0)))
        {
            ShowPrize(cell, id, count);
        }
    }

    private void ShowPrize(Node? cell, int itemId, int amount)
    {
        var prize = ServerLevelBreakthroughSys.Instance.AsPaid(itemId, amount);
        var item = PackSys.Instance.GetResItem(prize.m_id);
        SetActive(cell, prize.m_num > 0);
        SetSprite(GetTrans(cell, "icon"), item?.icon);
        SetLabel(GetTrans(cell, "txt"), prize.m_num);
        SetItemQulity(GetTrans(cell, "frame"), item);
    }
}
