namespace Client;

/// <summary>Asks how many steps of the ring of bounties to settle with tokens.</summary>
[ScriptVisible]
public sealed class HandleCeMalingUseWindow : WindowRoot
{
    private const int SweptText = 6252000, AtMostText = 6252001, Lack = 10;

    private Node? numTrans, btn_max, txt_tip;
    private int m_chooseNum, maxUseNum, ChildTaskID, hasNum, itemID;

    /// <summary>Takes the step, the token, how many the player has, and how many steps are left.</summary>
    public override void InitParams(object? parameters)
    {
        if (parameters is int[] and [var step, var token, var owned, var most, ..])
        {
            ChildTaskID = step;
            itemID = token;
            hasNum = owned;
            maxUseNum = most;
        }
    }

    protected override void Opened(int state)
    {
        if (GetResItem(itemID) is { } row)
        {
            SetSprite(GetTrans("ico"), row.icon);
            SetItemQulity(GetTrans("shuliang", "frame"), row);
            SetLabel(GetTrans("labelName"), GetqulityColor(row.quality) + row.name);
        }
        Choose(1);
    }

    protected override bool MayClick(Node obj) => obj.Name is "btn_plus" or "btn_reduce" || base.MayClick(obj);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_plus" or "btn_max":
                hasNum = PackSys.Instance.GetSPItemCountByID(itemID);
                if (m_chooseNum < hasNum)
                {
                    Choose(obj.Name == "btn_max" ? maxUseNum : m_chooseNum + 1);
                }
                else if (m_chooseNum != maxUseNum)
                {
                    ShowItemTips(itemID, 1, Lack);
                }
                break;
            case "btn_reduce":
                Choose(m_chooseNum - 1);
                break;
            case "buttonOk":
                var (fights, task) = (WrapSys.GetEnableAI(), TaskSys.Instance.AtHand);
                SendCemalingNum(_ => OnSettled(fights && task?.hastask != TaskSys.CEMATIANXIA_ID, task));
                CloseSelf();
                break;
            case "buttonClose" or "bg_blk1":
                CloseSelf();
                break;
        }
    }

    public void SendCemalingNum(NetMsgCallBack? onSend) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TASK_SWEEP, new() { taskSweep = new() { tid = ChildTaskID, finish_times = m_chooseNum } }, onSend);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (numTrans, btn_max, txt_tip) = (GetTrans("ItemNum"), GetTrans("btn_max"), GetTrans("txt_tip"));
    }

    /// <param name="goesOn">He fights by himself, and not for a bounty.</param>
    /// <param name="task">What he is at, if it is a task.</param>
    private static void OnSettled(bool goesOn, Task? task)
    {
        ShowTips(SweptText);
        // Each step had sent the hero on his way as it came: who pays for his bounties rides to none.
        if (goesOn)
        {
            TaskSys.Instance.SetCurrentTask(task);
            WrapSys.EnableAI(true);
            return;
        }
        TaskSys.Instance.CloseAutoRunTask();
        WrapSys.SetIdle();
    }

    private void Choose(int count)
    {
        m_chooseNum = Math.Min(Math.Max(count, 1), maxUseNum);
        SetLabel(numTrans, $"{m_chooseNum}/{maxUseNum}");
        SetLabel(GetTrans(btn_max, "label"), $"x{maxUseNum}");
        SetLabelActive(txt_tip, TextData.GetText(AtMostText, $"{maxUseNum}", $"{hasNum}"));
    }
}
