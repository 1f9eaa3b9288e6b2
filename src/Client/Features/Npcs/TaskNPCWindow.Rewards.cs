namespace Client;

/// <summary>What a task gives: up to five things in slots, more in a list.</summary>
public partial class TaskNPCWindow
{
    private const int AlternativeSlots = 4;
    private const string White = "[ffffff]";

    private static readonly string[] s_sets = ["oneItem", "twoItems", "threeItems", "fourItems", "fiveItems"];
    private static readonly Vector2 m_rewardItemScale = new(134, 120), m_rewardItemPreViewScale = new(70, 74);

    private readonly List<ResItem> m_resItemList = [];
    private CombinedItemList? curRewardList;
    private int newCurrencyCount, newItemCount;
    private TarvoScollView? m_rewardScrollView, m_previewScrollView;
    private Node? m_rewardItem, m_rewardItemPrevView;
    private Node? rewardScrollViewTrans, previewScrollViewTrans;
    private List<Node> m_itemTransList = [];
    private Animator? anim;

    /// <summary>The two parts of the window that show rewards.</summary>
    public enum SV_TRANS
    {
        REWARD = 0,
        PREVIEW = 1,
    }

    public void SetupRewardSection(CombinedItemList list, SV_TRANS section)
    {
        (curRewardList, newCurrencyCount, newItemCount) = (list, list.CurrencyListCount(), list.ItemListsCount());
        var count = newCurrencyCount + newItemCount;
        SetActive("jianbian", count > 0);
        RewardPrefabToShow(count == 1, count == 2, count == 3, count == 4, count == 5, count > s_sets.Length);
        if (count > s_sets.Length)
        {
            UseScrollView(list, section);
        }
        else if (count > 0)
        {
            SetupStaticRewardSection(GetTrans(SectionOf(section), s_sets[count - 1]), list);
        }
    }

    public void RewardPrefabToShow(bool one, bool two, bool three, bool four, bool five, bool more)
    {
        foreach (var (set, isShown) in s_sets.Zip([one, two, three, four, five]))
        {
            SetActive(GetTrans(SectionOf(SV_TRANS.REWARD), set), isShown);
            SetActive(GetTrans(SectionOf(SV_TRANS.PREVIEW), set), isShown);
        }
        SetActive(rewardScrollViewTrans, more);
        SetActive(previewScrollViewTrans, more);
    }

    public void SetupStaticRewardSection(Node? parent, CombinedItemList list) => Fill([.. parent?.Children ?? []], list, mindsEdition: false);

    public void UseScrollView(CombinedItemList list, SV_TRANS section)
    {
        InitRewardScrollView(section);
        Fill(m_itemTransList, list, mindsEdition: true);
    }

    public void InitRewardScrollView(SV_TRANS section)
    {
        CreateScrollViewItem();
        var view = section == SV_TRANS.REWARD
            ? m_rewardScrollView ??= new(rewardScrollViewTrans, m_rewardItem!, m_rewardItemScale, ScrollViewDirection.SVD_Horizontal)
            : m_previewScrollView ??= new(previewScrollViewTrans, m_rewardItemPrevView!, m_rewardItemPreViewScale, ScrollViewDirection.SVD_Horizontal);
        m_itemTransList = view.GetScrollView(newCurrencyCount + newItemCount, true);
    }

    public void CreateScrollViewItem()
    {
        m_rewardItem ??= ResourceMgr.InitAsset(RessType.RT_UIItem, "taskRewardItem", RessStorgeType.RST_Never) as Node;
        m_rewardItemPrevView ??= ResourceMgr.InitAsset(RessType.RT_UIItem, "taskRewardItemPreView", RessStorgeType.RST_Never) as Node;
    }

    /// <summary>Lists the currencies of a reward, in a template that has a row of them in place of the slots.</summary>
    public void SetupRewardCurrencySection(string baseName, CombinedItemList list)
    {
        SetActive(TryGetTrans("currency"), true);
        FillRow(baseName, list.currencyList.Values, (slot, row, count) =>
        {
            SetSprite(slot, row.icon);
            SetLabel(GetTrans(slot, "label"), $"{White}x{count}");
        });
    }

    /// <summary>Lists all of a reward that is no currency.</summary>
    public void SetupRewardItemSection(string baseName, CombinedItemList list)
    {
        SetActive(TryGetTrans("equip"), true);
        SetActive(TryGetTrans("equip_c"), true);
        FillRow(baseName, list.rateDropItemList.Values, (slot, row, count) =>
        {
            SetSprite(GetTrans(slot, "icon"), row.icon);
            SetItemQulity(GetTrans(slot, "frame"), row);
            SetLabel(GetTrans(slot, "txt"), White + count);
            m_resItemList.Add(row);
            InitToolShowItem(slot, row);
            slot.Get<ButtonMessage>()?.Enabled = false;
        });
    }

    public void DisableDropItemUI() => SetActive(TryGetTrans("equip"), false);

    public void DisableRewardDropItemUI() => SetActive(TryGetTrans("equip_c"), false);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetActive(TryGetTrans("btn_leave"), false);
        anim = GetTrans("task_complete")?.Get<Animator>();
        rewardScrollViewTrans = GetTrans(SectionOf(SV_TRANS.REWARD), "rewardScrollView");
        previewScrollViewTrans = GetTrans(SectionOf(SV_TRANS.PREVIEW), "previewScrollView");
        RewardPrefabToShow(false, false, false, false, false, false);
    }

    private Node? SectionOf(SV_TRANS section) => GetTrans(section == SV_TRANS.REWARD ? "task_complete_parent_new" : "animation_ui_root1");

    private void Fill(List<Node> slots, CombinedItemList list, bool mindsEdition)
    {
        m_resItemList.Clear();
        foreach (var (slot, (line, isCurrency)) in slots.Zip(list.Lines))
        {
            if (GetResItem(line.id) is not { } row)
            {
                continue;
            }
            RewardSlot.Show(this, slot, row, isCurrency, White + (isCurrency ? RewardSlot.Shorten(line.num, mindsEdition) : line.num));
            InitWinClickShowItem(slot, row);
            if (!isCurrency)
            {
                m_resItemList.Add(row);
            }
        }
    }

    private void FillRow(string baseName, IEnumerable<RateDropItem> lines, Action<Node, ResItem, int> fill)
    {
        var shown = lines.Where(line => GetResItem(line.id) != null).ToArray();
        for (var i = 0; i < AlternativeSlots; i++)
        {
            var slot = TryGetTrans(baseName + i);
            SetActive(slot, i < shown.Length);
            if (slot != null && i < shown.Length)
            {
                fill(slot, GetResItem(shown[i].id)!, shown[i].num);
            }
        }
    }
}
