/*
 * Lays the merged rewards out and fills one slot per line. LayOut chooses between three fixed sets
 * of slots and a horizontal scroll view, stores the chosen nodes in m_transList and calls Fill on
 * each. Shown pairs the same nodes with combinedItemList.Lines again, so that the reveal and the
 * rolling counts reach the right slot. That pairing goes by position: once the merged list
 * changes, LayOut has to run again.
 */
namespace Client;

/// <summary>Up to three rewards stand in slots, more in a list.</summary>
public partial class HandleTaskResultWindow
{
    private const int Soul = 3;
    private const string CountColour = "[f8f4cc]", NameColour = "[d1ddec]";

    private static readonly Vector2 m_rewardItemScale = new(134, 196);

    private List<Node> m_transList = [];
    private int newCurrencyCount, newItemCount;
    private Node? taskCompleteParentNewTrans, rewardScrollViewTrans, oneItemTrans, twoItemsTrans, threeItemsTrans;
    private TarvoScollView? m_rewardScrollView;
    private Node? m_rewardItem;

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetActive(TryGetTrans("baojiCam"), false);
        var root = taskCompleteParentNewTrans = GetTrans("task_complete_parent_new");
        rewardScrollViewTrans = GetTrans(root, "rewardScrollView");
        oneItemTrans = GetTrans(root, "oneItem");
        twoItemsTrans = GetTrans(root, "twoItems");
        threeItemsTrans = GetTrans(root, "threeItems");
    }

    /// <summary>
    /// Lazy and cut to the shorter side, so a line without a slot is left out.
    /// </summary>
    private IEnumerable<(Node Slot, RateDropItem Line)> Shown() => m_transList.Zip(combinedItemList.Lines.Select(entry => entry.Line));

    private void LayOut()
    {
        (newCurrencyCount, newItemCount) = (combinedItemList.CurrencyListCount(), combinedItemList.ItemListsCount());
        var count = newCurrencyCount + newItemCount;
        Node?[] sets = [oneItemTrans, twoItemsTrans, threeItemsTrans];
        SetActive(taskCompleteParentNewTrans, true);
        SetActive(rewardScrollViewTrans, count > sets.Length);
        // Only the set whose size equals count is switched on: two rewards show twoItems, while
        // none or more than three show no set.
        for (var i = 0; i < sets.Length; i++)
        {
            SetActive(sets[i], count == i + 1);
        }
        if (count > sets.Length)
        {
            // The item template and the scroll view are created for the first long list and reused
            // afterwards.
            m_rewardItem ??= ResourceMgr.InitAsset(RessType.RT_UIItem, "taskRewardItem", RessStorgeType.RST_Never) as Node;
            m_rewardScrollView ??= new(rewardScrollViewTrans, m_rewardItem!, m_rewardItemScale, ScrollViewDirection.SVD_Horizontal);
            m_transList = m_rewardScrollView.GetScrollView(count, true);
            // A list that is not full stands in the middle.
            rewardScrollViewTrans?.LocalPosition = new(Math.Max(m_rewardScrollView.GetRootBoxSize().X - (count * m_rewardItemScale.X), 0) / 2, 0, 0);
        }
        else
        {
            // With no rewards the index is -1, ElementAtOrDefault gives null and the list ends up
            // empty.
            m_transList = [.. sets.ElementAtOrDefault(count - 1)?.Children ?? []];
        }
        foreach (var (slot, (line, isCurrency)) in m_transList.Zip(combinedItemList.Lines))
        {
            Fill(slot, line, isCurrency);
        }
    }

    private void Fill(Node slot, RateDropItem line, bool isCurrency)
    {
        var icon = GetTrans(slot, "icon");
        var frame = GetTrans(slot, "frame");
        var soul = GetTrans(slot, "level2");
        var seal = GetTrans(slot, "seal");
        // A slot can be filled again, so marks that an earlier reward or Reveal switched on are
        // put out first.
        Array.ForEach([GetTrans(slot, "vip_root"), TryGetTrans(slot, "fx_jiesuan_huode"), soul], node => SetActive(node, false));
        SetActive(seal, ExpeditionMultTime > 1);
        SetLabel(GetTrans(seal, "label"), $"x{ExpeditionMultTime}");
        GetTrans(slot, "contents")?.Get<TweenAlpha>()?.Restart();

        var row = GetResItem(line.id);
        CheckGemIsCanShow(frame, row, row != null, icon, 0, 2);
        SetLabel(GetTrans(slot, "txt"), CountColour + line.num);
        if (row != null)
        {
            RewardSlot.Show(this, slot, row, isCurrency, CountColour + (isCurrency ? RewardSlot.Shorten(line.num) : line.num));
            SetLabel(GetTrans(slot, "name"), NameColour + row.name);
            if ((int)row.type == Soul)
            {
                SetActive(soul, true);
                SetSprite(soul, $"frame_common_hunshi{(int)TarvoUITools.GetCardQualityByAdvLevel(row.quality).X}");
            }
        }
        // Runs after the item branch, so a general's icon, frame and name replace those of an item
        // row with the same id. A look is used only when the id has neither row.
        if (TableLoader.Instance.Find<CardState>(line.id) is { } general)
        {
            SetSprite(icon, general.icon);
            SetCardQulity(frame, general.initStarLevel);
            SetLabel(GetTrans(slot, "name"), NameColour + general.name);
        }
        else if (row == null && CombinedItemList.LookOf(line.id) is { } look)
        {
            SetSprite(icon, look.icon);
            SetQulity(frame, look.quality);
            SetLabel(GetTrans(slot, "name"), NameColour + look.name);
        }
    }
}
