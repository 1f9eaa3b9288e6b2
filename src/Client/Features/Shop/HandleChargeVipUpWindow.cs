namespace Client;

/// <summary>The rank before and after a purchase, and the ranks' gifts that can be opened now. Opened ones stay in the row.</summary>
public sealed class HandleChargeVipUpWindow : WindowRoot
{
    private const string Cell = "priceBag_item";

    private readonly List<PriceBagItem> m_priceBagList = [];
    private TarvoScollView? m_scrollViewPB;
    private Node m_prefabPB = null!;
    private bool m_finishInit;

    private sealed record PriceBagItem(int vip, AwardItem awardItem)
    {
        public bool IsUnopened => Patron.CheckHasTargetPriceBag(vip);
    }

    public static DiamondInfo? m_product { get; private set; }

    private static VipSys Patron => VipSys.Instance;

    public static void InitWithProductId(int id) => m_product = CIAPSys.GetDiamondInfoByID(id);

    protected override void Opened(int state)
    {
        m_finishInit = false;
        m_priceBagList.Clear();
        Fill();
        m_finishInit = true;
    }

    protected override void Closed(int state) => m_product = null;

    public override void OnFucus()
    {
        if (m_finishInit)
        {
            ShowRow();
        }
    }

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_scrollViewPB?.SetCanDrag(canDrag);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_vipDetail")
        {
            OpenWindow(TarvoWindowEnum.vip_ui_window);
        }
        if (obj.Name is "buttonClose" or "btn_confirm" or "btn_vipDetail")
        {
            CloseSelf();
        }
        else if ((obj.Name == "btn_OpenGift" ? 1 : TarvoUITools.NumberAfter(obj, Cell)) is > 0 and var number)
        {
            OpenGift(number - 1);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_prefabPB = (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, Cell, RessStorgeType.RST_Always)!;
    }

    private void Fill()
    {
        const int TitleText = 7205, RiseText = 7206, GiftsText = 7207;
        Patron.HashPriceBag.Sort();
        foreach (var level in Patron.HashPriceBag.Where(level => !m_priceBagList.Exists(bag => bag.vip == level)))
        {
            if (TableLoader.Instance.Find<AwardItem>(Patron.GiftOf(level)) is { } gift && Patron.GetVipLv() >= gift.openviplevel
                && CAccMgr.Instance.Level >= gift.openlevel)
            {
                m_priceBagList.Add(new(level, gift));
            }
        }
        m_priceBagList.Sort((a, b) => (!a.IsUnopened, a.vip).CompareTo((!b.IsUnopened, b.vip)));
        SetLabel(GetTrans("before", "label2"), $"V{DiamondChargeWindow.m_oldVip}");
        SetLabel(GetTrans("after", "label2"), $"V{Patron.GetVipLv()}");
        SetLabel(GetTrans("title_bar", "title"), TextData.GetText(TitleText));
        SetLabel(GetTrans("row1", "title"), "[b]" + TextData.GetText(RiseText));
        SetLabel(GetTrans("title2"), TextData.GetText(GiftsText));
        ShowRow();
    }

    private void ShowRow()
    {
        m_scrollViewPB ??= new(GetTrans("priceBagScrollRoot"), m_prefabPB, new(107, 0), ScrollViewDirection.SVD_Horizontal);
        SetActive("btn_OpenGift", false);
        var isDone = !m_priceBagList.Exists(bag => bag.IsUnopened);
        SetActive("btn_confirm", isDone);
        GetTrans("btn_vipDetail")?.LocalPosition = GetTrans("btn_confirm")!.LocalPosition * new Vector3(isDone ? -1 : 0, 1, 1);
        foreach (var (i, cell) in m_scrollViewPB.GetScrollView(m_priceBagList.Count, true).Index())
        {
            var (bag, item) = (m_priceBagList[i], GetResItem(m_priceBagList[i].awardItem.ID));
            cell.Name = Cell + (bag.IsUnopened ? i + 1 : -i - 1);
            SetLabel(GetTrans(cell, "label"), GetQualityColor(item?.quality ?? 0) + item?.name);
            SetSprite(GetTrans(cell, "ico"), item?.icon);
            SetItemQulity(GetTrans(cell, "quality"), item);
            SetGray(cell, !bag.IsUnopened);
            SetActive(GetTrans(cell, "done"), !bag.IsUnopened);
            SetGray(GetTrans(cell, "done"), false);
        }
    }

    private void OpenGift(int index)
    {
        if (index >= m_priceBagList.Count)
        {
            Log.Info(" no priceBag");
            return;
        }
        HandlePriceBagWindow.InitData(GetResItem(m_priceBagList[index].awardItem.ID), Fill, false, 0, false);
        OpenWindow(TarvoWindowEnum.pricebag_ui_window);
    }
}
