/*
 * Runs the charge window and decides which of its pages is on show. OpenDiamondChargeWindow
 * fetches the purchase data before it opens the window; CreateWindow then prepares the products,
 * the event handlers and the nodes, and Opened turns the state into a tab for SwitchTab. SwitchTab
 * records the tab and the plan, draws the page and ends with SetTapState, which lays out the tabs
 * from these two fields. Click finds its action by the node's name, in which cells and rows carry
 * an index or an ID. OnChargeFinish is static and works without an open window.
 */
namespace Client;

/// <summary>Sells diamonds (state 0), pays for the sum of all purchases (1), and shows the two plans (2 and 3).</summary>
public sealed partial class DiamondChargeWindow : WindowRoot
{
    private const string PlanTab = "step_invest", Row = "item_";

    /// <summary>The patron's rank before its last rise.</summary>
    public static int m_oldVip;

    /// <summary>
    /// Filled in by CreateWindow; the page and tab methods rely on that.
    /// </summary>
    private Node? m_chongzhi, m_leijichongzhi, m_InvestModule, m_tabChongZhi, m_tabLeiChong, m_investParent;
    private TabEnum m_curShowTab;

    /// <summary>The plan that is shown; 0 on the other pages.</summary>
    private int m_clickType;

    protected override bool IsFullCoverage => true;

    private static Version Edition => Version.Instance;

    private static VipSys Patron => VipSys.Instance;

    private static AccumulativeChargeSys Sum => AccumulativeChargeSys.Instance;

    /// <summary>
    /// HandleBuy stores the rank before an order, so this is true once the rank has risen since,
    /// and stays true until m_oldVip is set again.
    /// </summary>
    public static bool CheckVipLevelUp() => m_oldVip < Patron.GetVipLv();

    /// <summary>
    /// True if at least one row of the level table sells this ID; an empty table gives false.
    /// </summary>
    public static bool CheckIsLevelLimitGiftBag(int giftId) => Array.Exists(TableLoader.Instance.All<ResLevelBuy>(), gift => gift.diamondID == giftId);

    /// <summary>Asks what the player has bought first.</summary>
    public static void OpenDiamondChargeWindow()
    {
        QVSDKMgr.Instance.Restore(false, "");
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO, null, answer =>
        {
            if (Version.Device == DevicePlatform.Ios)
            {
                QVSDKMgr.Instance.Restore(false, "");
            }
            // Stored before the window opens, because its cells ask Patron what was bought.
            Patron.InitDiamondChargeInfo(answer);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.shopping_ui_window, false, 0, "shopping_ui_window");
            OpenWindow(TarvoWindowEnum.charge_ui_window);
        });
    }

    /// <summary>A purchase has been delivered, whether the window is there or not.</summary>
    public static void OnChargeFinish(int lastBuyIAPID, int diamondNum)
    {
        // Read before AddFirstFlush is given the same ID, so that the success window learns
        // whether the product had been bought earlier.
        var wasBought = Patron.CheckProductEverBuy(lastBuyIAPID);
        Patron.AddFirstFlush(lastBuyIAPID);
        // Only the result window depends on being in the main city; the refresh steps below run in
        // any state.
        if (GameStateMgr.Instance?.GetCurStateType() == EGameStateType.MainCityState)
        {
            // A level gift opens the reward window with its ID; during review it is treated like
            // any other product.
            var isGift = CheckIsLevelLimitGiftBag(lastBuyIAPID) && !Edition.CheckIsPrePublish();
            DiamondBuySucceedNormal.InitWithProductId(lastBuyIAPID, wasBought, diamondNum);
            OpenWindow(isGift ? TarvoWindowEnum.gotreward_ui_window : TarvoWindowEnum.Rechargesuccess_ui_window, 0, isGift ? lastBuyIAPID : null);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO, null, answer =>
        {
            // The new data is stored before ChargeSuccess is raised, so its handlers read the
            // state after the purchase.
            Patron.InitDiamondChargeInfo(answer);
            EventSys.Instance.AddEventNow(Event.ChargeSuccess);
        });
        TaskSys.Instance.SetActivityNeedRequest(true);
    }

    protected override void Opened(int state)
    {
        SetActive("weikaiqi", !CSvrConfigSys.Instance.m_canPay);
        // Without payment only the notice is switched on, and no page or tab is drawn.
        if (!CSvrConfigSys.Instance.m_canPay)
        {
            return;
        }
        // The charge page is drawn here whatever the state; SwitchTab hides it again if another
        // tab is wanted.
        SetActive(m_chongzhi, true);
        ShowHeader();
        initShopDiamondScrollView();
        ShowResetNotice();
        Patron.WhenOpenAVipWindow(m_currentWindowEnum);
        QVSDKMgr.Instance.Restore(false, "");
        SetScrollViewCanDrag(true);
        if (state == 0 && Edition.CheckIsVietnam())
        {
            SetActive("below", false);
            CIAPSys.VietnamDiamond();
        }
        if (state is 2 or 3)
        {
            // Plans count from 1 while their states start at 2, so state 2 means plan 1 and state
            // 3 plan 2.
            HideRedpointSystem.Instance.OpenNodeName(HideRedpointSysType.ST_INVEST, (InvestType)(state - 1));
        }
        // The last argument forces a redraw even if the same tab was shown before. A state outside
        // 0 to 3 becomes None, which SwitchTab logs as an error.
        SwitchTab(state switch { 0 => TabEnum.Charge, 1 => TabEnum.Accumulative, 2 or 3 => TabEnum.InvestModule, _ => TabEnum.None },
            state is 2 or 3 ? state - 1 : 0, true);
        ShowSumDot();
    }

    protected override void Closed(int state)
    {
        Patron.WhenCloseAVipWindow(m_currentWindowEnum);
        CIAPSys.Instance.CheckHasLeftMoney(null);
    }

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        // The product list doesn't exist until it is first drawn, hence the null check.
        m_ShopDiamondScrollView?.SetCanDrag(canDrag);
    }

    public override void Click(Node obj)
    {
        const int FreeBox = 916201, BonusGate = 9, FirstGiftText = 991061;
        // The guards belong to the match: a name without a readable number, or a free box already
        // taken, falls through and does nothing.
        switch (obj.Name)
        {
            case "btn_checkout" or "btn_checkout1" or "5_step":
                CloseSelf(animated: false);
                OpenWindow(obj.Name == "5_step" ? TarvoWindowEnum.Monthcardui_window : TarvoWindowEnum.vip_ui_window);
                break;
            case "btn_buy" when TarvoUITools.NumberAfter(obj.Parent, Cell) is { } product:
                HandleBuy(DiamondList[product]);
                break;
            case "KingCard" or "MonthCard":
                ShowCard(obj.Name == "KingCard");
                break;
            case "ico_pricebag":
                ShowTips(FirstGiftText);
                break;
            case "subscript":
                Log.Info("subscript");
                break;
            case "baoxiang" when !Sum.m_isGetFreeReward:
                Claim(ConstantsData.GetIntValue(FreeBox), OnFreeBox);
                break;
            case "btnGetAccumulativeReward" when TarvoUITools.NumberAfter(obj.Parent, Row) is { } id:
                Claim(id, () => OnReward(obj.Parent!, id));
                break;
            case "reward":
                LuaRootSys.Instance.Ask("ActivityManager.OpenByGate", BonusGate);
                CloseSelf();
                break;
            case "btnGotoCharge":
                InitWindow(true, 0);
                break;
            case "step_chongzhi" or "step_leichong":
                // Both tabs share this case, so the node itself is compared with the stored one to
                // tell them apart.
                SwitchTab(obj == m_tabChongZhi ? TabEnum.Charge : TabEnum.Accumulative, 0, false);
                break;
            // Tab numbers start at 1 and the open plans at index 0, so step_invest2 asks for the
            // key at index 1.
            case var _ when TarvoUITools.NumberAfter(obj, PlanTab) is { } number:
                SwitchTab(TabEnum.InvestModule, InvestSys.Instance.GetOpenKeyByIndex(number - 1), false);
                break;
        }
    }

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.ChargeScrollModule, "offers");
        RegisterModule(ModuleType.ChargeInvestModule, "InvestModule");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        // Has to come before the first Opened, which draws from the list and the cell template.
        ChooseProducts();
        EventSys.Instance.AddHandler(Event.UI_Msg_VipExpChange, () => IfSelling(ShowHeader));
        EventSys.Instance.AddHandler(Event.Charge_btn_Gray, () => IfSelling(initShopDiamondScrollView));
        EventSys.Instance.AddHandler(Event.ChargeRwd, () => IfSelling(initShopDiamondScrollView));
        EventSys.Instance.AddHandler(Event.InvestActivityTopRefresh, () => IfSelling(SetTapState));
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, () => IfSelling(ShowFreeBox));
        var m_stepTab2 = GetTrans("StepTab2");
        (m_chongzhi, m_leijichongzhi, m_InvestModule) = (GetTrans("animation_ui_root_tmp"), GetTrans("leijichongzhi"), GetTrans("InvestModule"));
        (m_tabChongZhi, m_tabLeiChong, m_investParent) = (GetTrans(m_stepTab2, "step_chongzhi"), GetTrans(m_stepTab2, "step_leichong"),
            GetTrans(m_stepTab2, "invest"));
    }

    /// <summary>
    /// Handlers stay registered while the window is closed, so an event must not draw then. Payment
    /// is checked as well, because Opened draws nothing without it.
    /// </summary>
    private void IfSelling(Action show)
    {
        if (m_open && CSvrConfigSys.Instance.m_canPay)
        {
            show();
        }
    }

    /// <summary>Lays the tabs out from what is open now. Plans in stages have windows of their own.</summary>
    private void SetTapState()
    {
        const int Step = 117;
        var (plans, placed) = (InvestSys.Instance, 0);
        void Place(Node? tab, bool isShown, bool isChosen)
        {
            SetActive(tab, isShown);
            ShowChosen(tab, isChosen);
            // Only shown tabs use up a place, so no gaps appear: if the sum tab is hidden, the
            // first plan stands at 117, not 234. Positions are relative to the charge tab, which
            // is placed first with an offset of 0 and so doesn't move.
            tab?.LocalPosition = m_tabChongZhi!.LocalPosition + new System.Numerics.Vector3(isShown ? Step * placed++ : 0, 0, 0);
        }

        (GetModuleByType(ModuleType.ChargeScrollModule) as ChargeScrollModule)?.ShowPage(m_curShowTab);
        Place(m_tabChongZhi, true, m_curShowTab == TabEnum.Charge);
        Place(m_tabLeiChong, Sum.IsShowActivityEntrance(), m_curShowTab == TabEnum.Accumulative);
        SetActive(m_investParent, plans.GetOpenInvestNum() > 0);
        // Child i stands for the plan at index i among the open ones, so a tab can change its plan
        // when another opens or closes.
        foreach (var (i, tab) in m_investParent!.Children.Index())
        {
            var type = plans.GetOpenKeyByIndex(i);
            Place(tab, (InvestType)type is InvestType.vip or InvestType.diamond, type == m_clickType);
            // Both labels are written, since the choice decides which of the two looks is seen.
            SetLabel(GetTrans(GetTrans(tab, "select"), "Label"), plans.GetInvestNameByType(type));
            SetLabel(GetTrans(GetTrans(tab, "unselect"), "Label"), plans.GetInvestNameByType(type));
            SetActive(GetTrans(tab, "redPoint"), plans.CheckRedPoint(type));
        }
        // The plan on show may have ended. The field is cleared before the window returns to state
        // 0, so that laying out the tabs again doesn't find the same closed plan and repeat this.
        if (m_clickType != 0 && plans.GetOpenInvestByType(m_clickType) == null)
        {
            m_clickType = 0;
            InitWindow(true, 0);
        }
    }

    private void SwitchTab(TabEnum tab, int plan, bool isOpening)
    {
        // Pressing the tab already on show does nothing, but an opening goes on, as its data may
        // be new. The plan is compared too, because plans share one tab value.
        if ((tab, plan) == (m_curShowTab, m_clickType) && !isOpening)
        {
            return;
        }
        (m_curShowTab, m_clickType) = (tab, plan);
        SetActive(m_chongzhi, tab == TabEnum.Charge);
        SetActive(m_leijichongzhi, tab == TabEnum.Accumulative);
        SetActive(m_InvestModule, tab == TabEnum.InvestModule);
        switch (tab)
        {
            case TabEnum.None:
                Log.Error("invest tabEnum is none");
                break;
            // Skipped on opening, because Opened has just drawn this page.
            case TabEnum.Charge when !isOpening:
                ShowHeader();
                initShopDiamondScrollView();
                break;
            case TabEnum.Accumulative:
                ShowRewards();
                ShowFreeBox();
                break;
            case TabEnum.InvestModule:
                // The plan's content isn't drawn here; the event tells its listeners which plan to
                // show.
                EventSys.Instance.AddEventNow(Event.InvestActivityScrollRefresh, plan);
                break;
        }
        // Comes last so that the marks follow the new tab and plan.
        SetTapState();
    }
}
