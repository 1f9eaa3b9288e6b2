/*
 * Shows the prize wheel and the bags with a price, and announces what the wheel gave. A prize from
 * the server passes through OpenWheelRewardWindow to OpenWheelRewardWindowByReward, which stores
 * it in m_SCWheelreward and opens the window; getWheelRewardById then supplies the prizes to draw,
 * and HandleWheelRewardStorage reports the stored one. Bags take a separate path: FindPriceBag
 * checks the item, and OpenPriceBag fills the static state of HandlePriceBagWindow before opening
 * it.
 */
namespace Client;

/// <summary>Rewards with a window of their own: the wheel, and bags that have a price.</summary>
public sealed partial class TaskSys
{
    /// <summary>
    /// The item type that marks such a bag; FindPriceBag turns every other type away.
    /// </summary>
    private const int PriceBag = 11;

    /// <summary>What the wheel will stop at.</summary>
    public SCTaskWheelRewards? m_SCWheelreward;

    /// <summary>The task whose wheel is on the screen; nothing runs by itself meanwhile.</summary>
    public int m_curWheelRewardTaskId;

    /// <summary>The wheel spins by itself after a while.</summary>
    public bool m_wheelNeedCountDown;

    /// <summary>A reward is being taken behind the player's back.</summary>
    private bool m_isWheelUnseen;

    public void OpenWheelRewardWindow(SCPackage package)
    {
        const int WonText = 4021532;
        if (package.body?.taskWheelReward is not { } prize)
        {
            return;
        }
        // A reward taken unseen gets a tip with name and number only; the stored prize and the
        // current wheel task stay as they were.
        if (m_isWheelUnseen)
        {
            BaseUI.ShowTips(WonText, PackSys.Instance.GetResItem(prize.item_id)?.name ?? "", $"{prize.item_num}");
            return;
        }
        OpenWheelRewardWindowByReward(prize, false);
    }

    public void OpenWheelRewardWindowByReward(SCTaskWheelRewards prize, bool isAutoRun)
    {
        // Stored before the window opens, so that the prize is in place when the window asks for
        // it.
        SetWheelReward(prize.id, prize.item_id, prize.item_num);
        m_curWheelRewardTaskId = prize.task_id;
        // The state is 3 for a prize that comes from no task, whatever isAutoRun says; otherwise 1
        // for an automatic run and 0 for a normal one. Such a prize also passes 0 in place of a
        // task id.
        TarvoWindowMgr.Instance?.SetWindowStatusForLua(
            TarvoWindowEnum.choujiang_ui_window, RessType.RT_Window, true, prize.not_task ? 3 : isAutoRun ? 1 : 0, "choujiang_ui_window",
            prize.not_task ? 0 : prize.task_id);
    }

    public void SetWheelReward(int id, int itemId, int itemNum)
    {
        // One object is reused and only these three fields are copied. The task id is not among
        // them and has to be read from m_curWheelRewardTaskId.
        m_SCWheelreward ??= new();
        (m_SCWheelreward.id, m_SCWheelreward.item_id, m_SCWheelreward.item_num) = (id, itemId, itemNum);
        // Without a row for this id the wheel does not count down.
        m_wheelNeedCountDown = TableLoader.Instance.Find<RateDrop>(id)?.autoTimeReward == 1;
    }

    public void SetCurWheelRewardTaskId(int taskId) => m_curWheelRewardTaskId = taskId;

    /// <summary>
    /// Null until SetWheelReward has run once.
    /// </summary>
    public SCTaskWheelRewards? GetSCWheelReward() => m_SCWheelreward;

    /// <summary>The wheel's prizes, shuffled in their row.</summary>
    public wheelReward? getWheelRewardById()
    {
        if (m_SCWheelreward == null || TableLoader.Instance.Find<RateDrop>(m_SCWheelreward.id) is not { items: var prizes } row)
        {
            return null;
        }
        // Swaps each place, from the last down to the second, with one picked at or below it; with
        // five prizes, last runs from 4 to 1. The row's own list is changed, so the row returned
        // below carries the new order, and each call shuffles again.
        for (var last = prizes.Count - 1; last > 0; last--)
        {
            var other = Dice.Shared.Next(last + 1);
            (prizes[last], prizes[other]) = (prizes[other], prizes[last]);
        }
        return new(prizes.Count, row);
    }

    /// <summary>
    /// A main task needs a wheel id of its own. A chain's step needs its chain in the panel, found
    /// through GetParentTask, which refills the shown list, and a wheel in the item row for the
    /// chain's progress as it stands; EarnsSpin looks one further, so progress 4 means quality 4
    /// here and 5 there.
    /// </summary>
    public bool IsTaskNeedWheelReward(int taskId) => GetResTaskById(taskId) switch
    {
        { type: TaskKind.Main } row => row.wheelRewardId > 0,
        { type: TaskKind.LoopStep, reward: [var line, ..] } row =>
            GetParentTask(row) is { } chain && FindTaskItem(GetIdTypeByType(line.numFix), chain.m_progress) is { isWheelReward: > 0 },
        _ => false,
    };

    /// <summary>This step of a chain, once handed in, lets the wheel spin.</summary>
    private bool EarnsSpin(Task step) => step.reward is [var line, ..] && GetTask(step.hastask) is { } chain
        && FindTaskItem(GetIdTypeByType(line.numFix), chain.m_progress + 1) is { isWheelReward: > 0 };

    /// <summary>
    /// Does nothing when the id is not a bag with a price. The multiple and the callback are set
    /// before the window opens, and the player may close it.
    /// </summary>
    public void ShowPackageWindow(int actID, int actIndex, int bagId, int state, double multiple, Action? openCB = null)
    {
        if (FindPriceBag(bagId) is { } bag)
        {
            (HandlePriceBagWindow.m_multiple, HandlePriceBagWindow.m_openCB) = (multiple, openCB);
            OpenPriceBag(bag, actID, actIndex, state, canClose: true);
        }
    }

    /// <summary>
    /// The shorter form opens in state 0 and does not let the player close the window.
    /// </summary>
    public void ShowPackageWindow(int actID, int actIndex, int bagId)
    {
        if (FindPriceBag(bagId) is { } bag)
        {
            OpenPriceBag(bag, actID, actIndex, 0, canClose: false);
        }
    }

    /// <summary>Shows the first bag among the rewards of an activity.</summary>
    public void ShowActiveResultWindow(int actID, int actType, int index)
    {
        // Nothing opens when the activity has no row or none of its items is such a bag. The index
        // is both part of the table key and the number handed to the window.
        if (TableLoader.Instance.Find<ResGmActivity>(new ResGmActivityID
        {
            id = actType,
            index = index
        })?.item.Find(line => FindPriceBag(line.id) != null) is { } bag)
        {
            ShowPackageWindow(actID, index, bag.id);
        }
    }

    private static ResItem? FindPriceBag(int id) => PackSys.Instance.GetResItem(id) is { type: PriceBag } bag ? bag : null;

    private static void OpenPriceBag(ResItem bag, int actID, int actIndex, int state, bool canClose)
    {
        (HandlePriceBagWindow.m_actID, HandlePriceBagWindow.m_actIndex) = (actID, actIndex);
        // The data has to be set before OpenWindow. It is static, so it describes one bag at a
        // time.
        HandlePriceBagWindow.InitData(bag, null, canClose, 0, false);
        BaseUI.OpenWindow(TarvoWindowEnum.pricebag_ui_window, state);
    }

    /// <summary>The wheel has stopped.</summary>
    private void HandleWheelRewardStorage(bool showsAsReward)
    {
        const int WonText = 2218;
        // No wheel has been stored yet, so there is nothing to announce.
        if (m_SCWheelreward is not { } prize)
        {
            return;
        }
        // Either the reward display or a plain item notice is used, never both.
        if (showsAsReward)
        {
            ShowGettedRewardItems([new RewardItem(prize.item_id, prize.item_num)], showSysMsg: true);
        }
        else
        {
            GettedItemNotify(prize.item_id, prize.item_num, 0);
        }
        // An item without a name gets no public notice. The notice window is opened first, then
        // the text is sent as an event.
        if (GettedItemName(prize.item_id) is { Length: > 0 } name)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.msgeverywhere_ui_window, true, 1);
            Events.AddEvent(Event.UI_Msg_NoticeText, TextData.GetText(WonText, name), 1);
        }
    }
}
