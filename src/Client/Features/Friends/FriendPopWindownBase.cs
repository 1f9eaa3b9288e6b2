/*
 * Builds what the small friend windows have in common: it loads the card prefab, looks up the
 * nodes, fills a card with a hero's data and routes clicks. CreateWindow has to run before
 * MakeList, which uses the scroll node and the prefab stored there. A click on the background
 * closes the window, and the subclass then gets the node through OnButton.
 */
namespace Client;

/// <summary>What the three small windows of the friends share: heroes on cards, two in a row.</summary>
public abstract class FriendPopWindownBase : WindowRoot
{
    protected const string m_prefabName = "FriendAddItem";

    protected readonly Vector2 m_itemSize = new(400, 120);
    protected Node m_Itemprefab = null!;

    /// <summary>Each window has only some of them.</summary>
    protected Node? m_addFriendTitle, m_applicationTitle, m_blackListTitle, m_scrollBg, m_searchBar;
    protected Node? m_refuseAllBtn, m_acceptAllBtn, m_nextBatchBtn, m_clearAllBtn, m_tipsLabel;

    protected override bool IsSystemWindow => true;

    protected static FriendSys Friends => FriendSys.Instance;

    /// <summary>
    /// Index 3 gives FriendAddItem3, and IndexFromItemName skips the prefix's 13 characters to read
    /// the 3 back. Both must change together, as the name is the link from a card to its hero.
    /// </summary>
    public static string ItemNameFroIndex(int index) => m_prefabName + index;

    /// <summary>-1 for what is no card.</summary>
    public static int IndexFromItemName(string? name) =>
        name?.Length > m_prefabName.Length && int.TryParse(name.AsSpan(m_prefabName.Length), out var index) ? index : -1;

    public sealed override void Click(Node gb)
    {
        if (gb.Name == "bgBtn")
        {
            CloseSelf();
        }
        // Reached for bgBtn too, after CloseSelf, so an OnButton that handled that name would act
        // on a window already told to close.
        OnButton(gb);
    }

    protected abstract void OnButton(Node gb);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_Itemprefab = (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, m_prefabName, RessStorgeType.RST_Never)!;
        (m_addFriendTitle, m_applicationTitle, m_blackListTitle) = (TryGetTrans("addFriendTitle"), TryGetTrans("applicationTitle"),
            TryGetTrans("blackListTitle"));
        (m_scrollBg, m_searchBar, m_tipsLabel) = (GetTrans("scrollBg"), TryGetTrans("searchBar"), TryGetTrans("TipsLabel"));
        (m_refuseAllBtn, m_acceptAllBtn) = (TryGetTrans("refuseAllBtn"), TryGetTrans("acceptAllBtn"));
        (m_nextBatchBtn, m_clearAllBtn) = (TryGetTrans("nextBatchBtn"), TryGetTrans("clearAllBtn"));
    }

    protected TarvoLimitScrollView MakeList(InitItemCall fill)
    {
        var root = GetTrans(m_scrollBg, "ScrollView")!;
        var list = TarvoLimitScrollView.GetOrAddLimitScr(root);
        list.Init(root, m_Itemprefab, fill, null, null, m_itemSize, new(2, 4), LimitScrollViewDirection.SVD_Vertical);
        return list;
    }

    /// <param name="buttons">Those that the card shows.</param>
    protected void FriendAddItemBindFriendInfo(Node trans, FriendInfo info, params string[] buttons)
    {
        // Sets all four buttons, not just the wanted ones, so a card that is filled again keeps
        // none from its former hero.
        Array.ForEach(["remove", "add", "refuse", "accept"], button => SetActive(GetTrans(trans, button), buttons.Contains(button)));
        // Only the name goes through Defuse; the colour tag is joined on afterwards so that it
        // still works as markup.
        SetLabel(GetTrans(trans, "name"), "[d1ddec]" + TextMarkup.Defuse(info.name));
        SetLabel(GetTrans(trans, "level"), info.level);
        SetLabel(GetTrans(trans, "zdl"), info.fight);
        SetLabel(GetTrans(trans, "charm"), info.charm);
        SetSprite(GetTrans(trans, "headico"), GetHeadByAvatar(info.avatar, false));
        // Visible while the present time is before goback_end_time, and hidden from that very
        // moment on.
        SetActive(GetTrans(trans, "ico_return"), TimerSys.Instance.GetCurrentDateTimeLong() < info.goback_end_time);
    }
}
