namespace Client;

/// <summary>The ranks of patrons, a page each: what the rank allows, and its gift, which is sold once.</summary>
public sealed class HandleVipWindow : WindowRoot
{
    private const string Entry = "VIPItem_";
    private const int Slots = 6;

    /// <summary>How many ranks are seen at once.</summary>
    private const int RanksInSight = 6;

    private static readonly Vector2 s_entry = new(240, 71), s_line = new(395, 34);
    private static readonly (int Quality, string Node)[] s_glows = [(3, "fx_VIP_lan"), (5, "fx_VIP_zi"), (7, "fx_VIP_cheng"), (10, "fx_VIP_hong")];

    private TarvoScollView? m_VIPScrollView, m_vipRightsScrollView1, m_vipRightsScrollView2;
    private List<Node> m_VIPTransList = [];
    private int m_currentStayLv;
    private long nowPrice;

    protected override bool IsFullCoverage => true;

    private static VipSys Patron => VipSys.Instance;

    private VIP? Rank => VipSys.GetVipByLv(m_currentStayLv);

    private ResMall? Gift => Rank is { } rank ? TableLoader.Instance.Find<ResMall>(rank.vipgiftMallID) : null;

    private bool IsHaveChengHao => Rank is { chenghaoIID: not 0 };

    protected override void Opened(int state)
    {
        ShowHeader();
        Patron.WhenOpenAVipWindow(m_currentWindowEnum);
        m_VIPScrollView ??= new(GetTrans("ScrollViewList"), Template("VIPItem"), s_entry, ScrollViewDirection.SVD_Vertical);
        m_VIPTransList = m_VIPScrollView.GetScrollView(Math.Max(Patron.GetCurrentVip()?.vipfield ?? 0, 0), true);
        Turn(Math.Max(Patron.GetVipLv(), 1));
    }

    protected override void Closed(int state) => Patron.WhenCloseAVipWindow(m_currentWindowEnum);

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_VIPScrollView?.SetCanDrag(canDrag);
        m_VIPScrollView?.SetCanClickItem(canDrag);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "nextBtn" when VipSys.HasNext(m_currentStayLv):
                Turn(m_currentStayLv + 1);
                break;
            case "preBtn" when VipSys.HasPre(m_currentStayLv):
                Turn(m_currentStayLv - 1);
                break;
            case "btn_charge":
                LeaveForCharging();
                break;
            case "btn" when Gift is { } gift:
                Buy(gift);
                break;
            case var _ when TarvoUITools.NumberAfter(obj.Parent, Entry) is { } level:
                Turn(level);
                break;
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetLabel(GetTrans("label_winTitle"), TextData.GetText(EnumText.ET_VipWindowTitle));
    }

    private static Node Template(string name) => (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, name, RessStorgeType.RST_Always)!;

    private void LeaveForCharging()
    {
        CloseSelf(animated: false);
        OpenWindow(TarvoWindowEnum.charge_ui_window, animated: false);
    }

    private void ShowHeader()
    {
        var level = Patron.GetVipLv();
        var next = VipSys.GetVipByLv(level + 1);
        SetLabel(GetTrans("label_viplevel"), $"V{level}");
        SetSlider(GetTrans("ico_vip_progressbar"), next == null ? 1 : (float)Patron.GetVipExp() / next.pointneed, GetTrans("fx_jindutiao_vip"));
        SetLabelActive(GetTrans("label_vipPrice"), next == null ? null : TextData.GetText(EnumText.ET_VipLvDesc, $"{CIAPSys.GetOffNum()}", $"{next.ID}"));
        SetActive(GetTrans("bg_vip", "label_vipPrice3"), next != null);
        SetActive(GetTrans("bg_vip", "bg"), next != null);
    }

    private void Turn(int level)
    {
        Patron.HideRedpointAfterClick(m_currentStayLv = level);
        ShowRanks();
        var above = Math.Clamp(level - (RanksInSight / 2), 0, Math.Max(m_VIPTransList.Count - RanksInSight, 0));
        m_VIPScrollView!.SetLookPosition(new(0, above * s_entry.Y, 0));
        SetLabel(GetTrans("label_title"), $"VIP{level}");
        SetLabel(GetTrans("label_vip_bag"), $"VIP{level}");
        SetActive("preBtn", VipSys.HasPre(level));
        SetActive("nextBtn", VipSys.HasNext(level));
        if (Patron.GetVipRightsByLv(level) is { } rights)
        {
            ShowRights(rights);
            ShowButton();
            ShowGift();
        }
    }

    private void ShowRanks()
    {
        foreach (var (level, entry) in Enumerable.Range(1, m_VIPTransList.Count).Zip(m_VIPTransList))
        {
            entry.Name = Entry + level;
            if (!Patron.CheckHasTargetPriceBagNew(level))
            {
                Patron.HideRedpointAfterClick(level);
            }
            SetLabelActive(GetTrans(entry, "tag"), VipSys.GetVipByLv(level)?.VIPLAbel is { Length: > 0 } tag ? tag : null);
            SetActive(GetTrans(entry, "red"), Patron.CheckShowRedpoint(level));
            ShowChosen(entry, level == m_currentStayLv, "bgSel", "bgUnSel");
            SetLabel(GetTrans(GetTrans(entry, level == m_currentStayLv ? "bgSel" : "bgUnSel"), "vip"), $"VIP{level}");
        }
    }

    private void ShowRights(List<string> m_rightsList)
    {
        const int ColourTag = 8;
        var (plain, titled) = (GetTrans("plain", "vipInfoRoot"), GetTrans("chenghao"));
        SetActive(plain, !IsHaveChengHao);
        SetActive(titled, IsHaveChengHao);
        ref var list = ref IsHaveChengHao ? ref m_vipRightsScrollView1 : ref m_vipRightsScrollView2;
        list ??= new(
            IsHaveChengHao ? GetTrans(titled, "vipInfoRoot") : plain, Template("vipInfoItem"), s_line, ScrollViewDirection.SVD_Vertical,
            isSelfAdapt: Version.Instance.CheckIsEuropeAndAmerica());
        foreach (var (i, line) in list.GetScrollView(m_rightsList.Count, true).Index())
        {
            var right = m_rightsList[i];
            SetLabel(line, $"{(right is ['[', ..] && right.Length >= ColourTag ? right[..ColourTag] : "")}{i + 1}. {right}");
        }
    }

    private void ShowButton()
    {
        const int TakenText = 7764, NotYetText = 2828;
        var (isReached, isForSale) = (Patron.GetVipLv() >= m_currentStayLv, Patron.CheckHasTargetPriceBagNew(m_currentStayLv));
        var button = GetTrans("btn");
        ShowPrice();
        SetActive(button, true);
        SetActive("yilingqu", false);
        SetLabel(GetTrans(button, "btn_title"), TextData.GetText(!isReached ? NotYetText : isForSale ? (int)EnumText.ET_Buy : TakenText));
        SetGray(button, isReached && !isForSale);
        SetActive(GetTrans(button, "redPoint"), isReached && isForSale);
        SetActive(GetTrans(button, "fx_shangcheng_tishi"), isReached && isForSale);
        SetActive("fx_lingqu_vip_price_enter", isReached && isForSale);
    }

    private void ShowPrice()
    {
        const int DiscountText = 2610008;
        if (Gift is not { } gift)
        {
            return;
        }
        nowPrice = gift.PriceOf(1);
        SetLabel(GetTrans("Yuanjia", "label"), $"{(float)gift.FullPrice()}");
        SetLabel(GetTrans("xianjia", "label"), $"{nowPrice}");
        SetLabel(GetTrans("discount"),
            TextData.GetText(DiscountText, $"{TarvoTools.SetDiscountLocalize((int)Math.Round(gift.discount / 100m) * 10, 100) / 10f}"));
        if (GetResItem(gift.coinid) is { } money)
        {
            SetSprite(GetTrans("xianjia", "coinIcon"), money.icon1);
            SetSprite(GetTrans("Yuanjia", "coinIcon"), money.icon1);
            if (TableLoader.Instance.Find<ResChengHao>(Rank!.chenghaoIID) is { } title)
            {
                SetSprite(GetTrans("chenghao", "ico"), title.nameIcon);
            }
        }
    }

    private void ShowGift()
    {
        var contents = Gift is { } gift ? TableLoader.Instance.Find<AwardItem>(gift.item_id)?.item : null;
        SetActive("gift", contents != null);
        for (var i = 0; i < Slots && contents != null; i++)
        {
            var slot = GetTrans("gift", $"item{i + 1}");
            SetActive(slot, i < contents.Count);
            if (i < contents.Count)
            {
                ShowSlot(slot, contents[i].id, contents[i].num);
            }
        }
    }

    private void ShowSlot(Node? slot, int id, int count)
    {
        const int Shortened = 100000;
        var (general, frame) = (CCardSys.Instance.GetCardStateById(id), GetTrans(slot, "frame"));
        var item = GetResItem(general?.itermid ?? id);
        var (kind, quality) = (general == null ? (ITEM_TYPE?)item?.type : null, general?.quality ?? item?.quality ?? 0);
        SetSprite(GetTrans(slot, "icon"), item?.icon);
        SetQulity(GetTrans(slot, "quality"), quality);
        SetLabel(GetTrans(slot, "num"), GetShowNumber(count, Shortened));
        Array.ForEach(s_glows, glow => SetActive(GetTrans(slot, glow.Node), glow.Quality == quality));
        SetActive(GetTrans(slot, "fx_baoshi_01(Clone)"), kind == ITEM_TYPE.TYPE_Gems);
        SetActive(GetTrans(slot, "jb"), kind == ITEM_TYPE.TYPE_Eternal);
        SetActive(GetTrans(slot, "light"), false);
        SetLabel(GetTrans(slot, "name"), kind == ITEM_TYPE.TYPE_Weapon ? item?.name : "");
        if (general != null)
        {
            InitToolShowCardModle(frame, general);
        }
        else
        {
            InitWinClickShowItem(frame, kind == ITEM_TYPE.TYPE_Weapon ? new EquipData(id) : item);
        }
        CheckGemIsCanShow(slot, general == null ? item : null, true, GetTrans(slot, "icon"));
    }

    private void Buy(ResMall gift)
    {
        if (Patron.GetVipLv() < m_currentStayLv && Version.Instance.CheckIsKoreaChannel())
        {
            OpenWindow(TarvoWindowEnum.charge_ui_window);
        }
        else if (Patron.GetVipLv() < m_currentStayLv)
        {
            LeaveForCharging();
        }
        else if (!Patron.CheckHasTargetPriceBagNew(m_currentStayLv))
        {
            return;
        }
        else if (nowPrice > PackSys.Instance.GetActDiamond())
        {
            Mall.OfferDiamonds(() => CloseSelf(animated: false));
        }
        else
        {
            SendNetRequestSpecial(
                CS_CMD.CS_LOGIC_CMD_MALL_BUY, Mall.Order(gift.ID, 1), _ => OnBought(gift), TellRefusal, needErrWin: false);
        }
    }

    private void OnBought(ResMall gift)
    {
        Patron.AddBuyBag(gift.ID);
        ShowRanks();
        Patron.RefreshRedPoint();
        ShowButton();
    }
}
