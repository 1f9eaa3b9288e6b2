/*
 * Opens the tip, fills it unseen and places it beside the pressed node. Opened takes the item,
 * sets the panel's alpha to 0, calls Fill and leaves the rest to Appear, three frames later.
 * Appear must run Fit, Place and PlaceSecond in that order, since each uses the size or position
 * that the ones before it set. Only then does the panel become visible.
 */
namespace Client;

/// <summary>The small card beside a pressed icon. It shows what <see cref="CItemTipMgr"/> holds; this file opens and places it.</summary>
public sealed partial class HandleToolTipsWindow : WindowRoot
{
    private const int Gap = 10;

    /// <summary>
    /// Set in Opened before Fill runs; the other methods rely on it being there.
    /// </summary>
    private CToolTipsItem m_item = null!;
    private bool m_isShowBuffText;
    private bool m_isShowFuWenText;

    /// <summary>The second card, for suit and gems.</summary>
    private bool m_isShowSecWindow => m_isShowBuffText || m_isShowFuWenText;

    protected override void Opened(int state)
    {
        const int SettlingFrames = 3;
        if (CItemTipMgr.Instance.getToolTipsItem() is not { } item)
        {
            CloseSelf();
            return;
        }
        m_item = item;
        // Nothing is drawn before it has its place.
        Node.Get<Panel>()!.Alpha = 0;
        Fill();
        TimerSys.Instance.AddFrameEvtByLeftFrame(Appear, SettlingFrames);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_close")
        {
            CloseSelf();
        }
    }

    private void Appear()
    {
        // The window may have been closed or destroyed during the frames of waiting, so this is
        // tested before any node is touched.
        if (!IsDestroyed && m_open && GetTrans("root") is { } root && GetTrans("content") is { } content)
        {
            Fit(root, content);
            Place(root);
            PlaceSecond(root);
            Node.Get<Panel>()!.Alpha = 1;
        }
    }

    private void Fit(Node root, Node content)
    {
        const int PriceText = 56, SmithsTokens = 100190;
        // A price is shown for item tips with a price of at least 1, but not for gold or for items
        // of type TYPE_FuWen.
        var priced = m_item is { m_itemTips: TipsEnum.TE_Item, m_ob: ResItem { price: >= 1, type: not (int)ITEM_TYPE.TYPE_FuWen, ID: not ItemIds.Gold } row }
            ? row : null;
        // The content is taken out of root while root is fitted round it. Afterwards it goes back
        // with root's offset cancelled: with root at (0, -150) it gets (0, 150). The larger lower
        // margin, 60 instead of 20, leaves room for the price.
        SetParentAndReset(content, Node);
        AutoSetBgScale(root, content, new(Gap, 0, Gap, priced == null ? 20 : 60));
        SetActive(GetTrans("bottom"), priced != null);
        SetLabel(GetTrans("bottom"),
            (priced is { type: (int)ITEM_TYPE.TYPE_Money, ID: SmithsTokens } ? "[f2e65f]" : TextData.GetText(PriceText)) + priced?.price);
        content.SetParent(root, false);
        content.LocalPosition = -root.LocalPosition;
        GetTrans("root1")?.Get<Widget>()?.Size = GetWidgetVec(root);
    }

    /// <summary>Above the pressed node and towards the middle of the screen. Lists move their rows, so a scrolled node is where it seems to be.</summary>
    private void Place(Node root)
    {
        var card = GetWidgetVec(root);
        if (m_item.m_showTrans is not { IsDestroyed: false } pressed)
        {
            root.LocalPosition = default;
            return;
        }
        var at = TarvoUITools.FindWindowTrans(pressed)!.ToLocal(pressed.Origin);
        var icon = pressed.Get<Widget>()?.Size ?? new(100);
        var halfHeight = TarvoWindowMgr.Instance!.GetScreenHeight() / 2;
        // Half of both widths puts card and icon edge to edge. With a card 300 wide and an icon of
        // 80 this is 190, so an icon at -200 puts the card at -10.
        var aside = (int)(card.X / 2) + (int)(icon.X / 2);
        at.X += at.X < 0 ? aside : -aside;
        if (m_isShowSecWindow && at.X >= 0)
        {
            at.X = Math.Min(at.X, halfHeight - card.X);
        }
        // The card's lower edge meets the icon's upper edge, unless the card would come closer
        // than Gap to the top of the screen.
        root.LocalPosition = new(at.X, Math.Min(at.Y + ((icon.Y + card.Y) / 2), halfHeight - (card.Y / 2) - Gap), 0);
    }

    private void PlaceSecond(Node root)
    {
        if (!m_isShowSecWindow || GetTrans("root_sec")?.Get<Widget>() is not { } second || GetTrans("content_sec") is not { } content)
        {
            return;
        }
        if (m_isShowFuWenText && GetTrans("FuWenTaoZhuangRoot") is { } gems)
        {
            // Gems stand below the suit text if there is one: 120 high puts them at -130. They
            // must be moved before the content is measured for the height.
            gems.LocalPosition = new(gems.LocalPosition.X, m_isShowBuffText ? -GetWidgetVec(GetTrans("txt_EquipTaoZhuangItem")).Y - Gap : 0, 0);
        }
        var room = WidgetBounds.Of(content, content);
        second.Height = (int)(room.Max.Y - room.Min.Y) + Gap;
        var card = GetWidgetVec(root);
        // Level with the card's upper edge and Gap to its right: widths of 300 and 260 give 150 +
        // 130 + 10 = 290.
        second.Node.LocalPosition = root.LocalPosition + new Vector3((card.X / 2) + (second.Width / 2) + Gap, card.Y / 2, 0);
    }
}
