namespace Client;

/// <summary>Shows what is in a gift, and opens it. Call <see cref="InitData"/> first.</summary>
[ScriptVisible]
public sealed class HandlePriceBagWindow : ItemWindow
{
    private const string m_priceItem = "priceItem";
    private const int OpenText = 400229, ClaimText = 7212, ContentsText = 7211, OpensInText = 3320000, AgainInText = 186020;

    /// <summary>The state that offers to buy diamonds in place of the gift.</summary>
    private const int ForPatrons = 2;

    /// <summary>The activity and its reward that the gift stands for; 0 for none.</summary>
    public static int m_actID, m_actIndex;

    /// <summary>1 when a tip in another window opens it.</summary>
    public static int m_hasNumber;
    public static double m_multiple = 1;
    public static Action? m_openCB;

    private static readonly Vector2 m_vec = new(210, 90);
    private static ResItem? m_bagData;
    private static CB? m_succCb;
    private static int m_gettime, m_can_use_time;
    private static bool m_bCloseBtn = true, m_isTips;

    /// <summary>The seconds until a gift for later opens, and whether the server has told them.</summary>
    private static int m_time;
    private static bool m_recPackInfo;

    private readonly List<RewardItem> m_listAwardItem = [];
    private TarvoLimitScrollView? m_scrollView;
    private AwardItem? m_pBag;
    private ResItem? m_lastItemInfo;

    public delegate void CB();

    private static int Now => TimerSys.Instance.GetCurrentDateTime();

    private static bool IsNested => m_hasNumber != 0;

    protected internal override string[] GoOnButtons => ["okbtn"];

    /// <param name="bagData">The gift.</param>
    /// <param name="succCb">Runs when it was opened.</param>
    /// <param name="bCanClose">The player may leave without.</param>
    /// <param name="gettime">When it came.</param>
    /// <param name="is_tips">It is only looked at.</param>
    public static void InitData(ResItem? bagData, CB? succCb, bool bCanClose, int gettime, bool is_tips)
    {
        m_bagData = bagData;
        m_succCb = succCb;
        m_bCloseBtn = bCanClose;
        m_isTips = is_tips;
        m_can_use_time = AwardItemSys.Instance.GetAwardItemCDTime(bagData?.ID ?? 0);
        m_gettime = is_tips ? m_gettime : gettime;
        if (bagData?.Kind == ItemTypes.TimeGift)
        {
            SendTimeGiftIdMsg(bagData.ID);
        }
    }

    public static void SendTimeGiftIdMsg(int id) => SendGiftIdMsg(
        answer =>
        {
            const int Grace = 3;
            if (answer.body?.bagGiftTime is { } opening && m_bagData?.ID == id)
            {
                (m_time, m_recPackInfo) = (opening.time > Now ? opening.time - Now + Grace : 0, true);
                (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.pricebag_ui_window) as HandlePriceBagWindow)?.ShowButtons();
            }
        },
        id);

    public static int SendGiftIdMsg(NetMsgCallBack? onSend, int id)
    {
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BAG_GET_GIFT_TIME, new() { bagGetGIftTime = new() { id = id } }, onSend);
        return 0;
    }

    protected override void Opened(int state)
    {
        if (m_bagData == null)
        {
            InitWindow(false, 0);
        }
        else
        {
            Fill(m_bagData);
        }
    }

    protected override void Closed(int state) => (m_recPackInfo, m_hasNumber, m_time) = (false, 0, 0);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "closebtn":
                HandleClickBtnClose();
                break;
            case "okbtn" or "costbtn":
                InitWindow(false, 0);
                OnClickOkBtn();
                break;
            case "goCharge":
                DiamondChargeWindow.OpenDiamondChargeWindow();
                break;
        }
    }

    /// <summary>From a gift inside a gift, the way leads back to the outer one.</summary>
    public override void HandleClickBtnClose()
    {
        var outer = IsNested ? m_lastItemInfo : null;
        if (outer == null)
        {
            InitWindow(false, 0);
        }
        else
        {
            InitData(outer, null, true, 0, true);
            OpenWindow(TarvoWindowEnum.pricebag_ui_window);
            m_hasNumber = 0;
        }
        m_lastItemInfo = null;
    }

    public void OnClickOkBtn()
    {
        if (m_bagData is { } gift)
        {
            Use(gift);
        }
    }

    private static void Use(ResItem gift)
    {
        var id = gift.ID;
        var isPackage = gift.Kind == ITEM_TYPE.TYPE_TimeLimitAward
            || (gift.Kind == ItemTypes.TimeGift && SvrPackageData.Instance.GetPackInfoFromDic(id) != null);
        CSPackageBody body = isPackage
            ? new()
            {
                packOpenReq = new()
                {
                    pack = new()
                    {
                        id = id,
                        num = 1,
                        gettime = m_gettime > 0 ? m_gettime : AwardItemSys.Instance.GetAwardItemGetTime(id)
                    }
                }
            }
            : new() { bagGiftUseReq = new() { id = id, num = 1 } };
        SendNetRequestSpecial(
            isPackage ? CS_CMD.CS_LOGIC_CMD_PACKAGE_OPEN : CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, body,
            _ =>
            {
                Opened(gift);
                // Of a kind, all hold the same: one press opens them one after the other.
                if (gift.Kind == ITEM_TYPE.TYPE_FixBag && Bag.GetSPItemCountByID(gift.ID) > 0)
                {
                    Use(gift);
                }
            },
            TellRefusal, needErrWin: false);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_TimeLimitedItemTimeOut, OnTimeOut);
        var root = GetTrans("itemScrollRoot")!;
        m_scrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
        m_scrollView.Init(root, (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, m_priceItem)!, FillCell, null, null, m_vec, new(3, 3),
            LimitScrollViewDirection.SVD_Vertical);
    }

    protected override void UpdatePerSecond()
    {
        m_time = Math.Max(m_time - 1, 0);
        ShowButtons();
        ShowTimes();
    }

    private static void Opened(ResItem gift)
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        if (Bag.IsVipPriceBag(gift.ID) is >= 0 and var rank)
        {
            VipSys.Instance.RemoveVipPriceBag(rank);
            VipSys.Instance.RefreshMainVipGiftBtn();
        }

        // The next gift may be on show by now, or be put there by the callback.
        if (m_bagData != gift)
        {
            return;
        }
        var (callback, activity, index) = (m_succCb, m_actID, m_actIndex);
        (m_succCb, m_bagData) = (null, null);
        callback?.Invoke();
        if (activity != 0 && index != 0)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_OpenPackageSucc, activity, index);
            m_actID = m_actIndex = 0;
        }
    }

    private void Fill(ResItem gift)
    {
        SetActive("closebtn", m_bCloseBtn);
        m_pBag = AwardItemSys.Instance.GetAwradItemByID(gift.ID);
        m_lastItemInfo = IsNested ? m_lastItemInfo : SvrPackageData.ItemOrPackage(gift.ID);
        Write(Node, "title2", m_pBag?.maintitle);
        Write(Node, "title", m_pBag?.subtitle);
        SetActive("title", false);
        Write(Node, "okbtn", OpeningText(gift, gift.Kind == ItemTypes.TimeGift || Bag.IsVipPriceBag(gift.ID) < 0 ? OpenText : ClaimText));
        ShowTimes();
        ShowButtons();
        if (m_pBag == null)
        {
            Log.Info(" can not get gift in awardItem.xls ID == " + gift.ID);
        }
        m_listAwardItem.Clear();
        m_listAwardItem.AddRange(m_pBag?.item.Select(line => new RewardItem(line.id, line.num)) ?? []);
        m_scrollView?.InitItemCount(m_listAwardItem.Count, isResetCameraPosition: true);
    }

    private void ShowTimes()
    {
        var runsOut = m_bagData?.Kind == ITEM_TYPE.TYPE_TimeLimitAward && m_gettime > 0 && m_pBag != null;
        var left = runsOut ? (int)Math.Clamp((long)m_gettime + m_pBag!.timelimit - Now, 0, int.MaxValue) : 0;
        Write(Node, "title3", left > 0 ? TarvoTools.GetLeftTimeStr(left, true) : m_pBag?.subtitle is { Length: > 0 } subtitle ? subtitle
            : TextData.GetText(ContentsText));
        Write(Node, "colddown_time", m_can_use_time < Math.Max(Now, 1) ? "" : TextData.GetText(AgainInText, $"{((m_can_use_time - Now) / 3600) + 1}"));
    }

    private void ShowButtons()
    {
        if (!m_open || m_bagData is not { Kind: var kind } gift)
        {
            return;
        }
        var cost = kind == ITEM_TYPE.TYPE_TimeLimitAward && m_pBag?.needitem is { num: > 0 } price ? price : null;
        var charges = m_selfOpenState == ForPatrons && kind is not (ITEM_TYPE.TYPE_TimeLimitAward or ItemTypes.TimeGift);
        var waits = kind == ItemTypes.TimeGift && (!m_recPackInfo || m_time > 0);
        SetActive("okbtn", cost == null && !charges && !waits && !IsNested);
        SetGray(GetTrans("okbtn"), (m_isTips && kind == ITEM_TYPE.TYPE_TimeLimitAward) || HeroLevel < gift.equiplevel);
        SetActive("goCharge", charges);
        SetActive("costbtn", cost != null);
        if (cost != null)
        {
            Write(Node, "cost_value", $"{cost.num}");
            SetSprite(GetTrans("cost"), Bag.GetResItem(cost.id)?.icon1);
            SetGray(GetTrans("costbtn"), m_isTips);
        }
        WriteOrHide(Node, "time", waits && m_time > 0 && !IsNested ? $"{TextData.GetText(OpensInText)}: {TarvoTools.GetLeftTimeStr(m_time, false)}" : null);
    }

    private void FillCell(Node cell, int index)
    {
        const string Count = "[0eef48]X";
        var (line, icon) = (m_listAwardItem[index], GetTrans(cell, "ico"));
        if ((SvrPackageData.ItemOrPackage(line.m_id) ?? EquipSys.GetEquipConfig(line.m_id)) is { } row)
        {
            InitToolShowItemClick(cell, row, null, limitScrollview: m_scrollView);
            ShowItem(cell, "ico", "quality", row);
            Write(cell, "name", row.name);
            Write(cell, "num", Count + GetShowNumber(line.m_num, 100000));
            TarvoUITools.CheckGemIsCanShow(icon, row, true, icon, 0, 2);
        }
        else if (Bag.GetCCardState(line.m_id) is { } general)
        {
            var token = Bag.GetResItem(general.itermid);
            Write(cell, "name", general.name);
            SetSprite(icon, token?.icon);
            TarvoUITools.CheckGemIsCanShow(icon, token, true, icon, 0, 2);
            Write(cell, "num", Count + 1);
            SetQulity(GetTrans(cell, "quality"), 0);
            InitToolShowCardItem(GetTrans(cell, "frame"), general, limitScrollview: m_scrollView);
        }
    }

    private void OnTimeOut(int id, int gettime)
    {
        if (m_open && Equals(id, m_bagData?.ID) && Equals(gettime, m_gettime))
        {
            InitWindow(false, 0);
        }
    }
}
