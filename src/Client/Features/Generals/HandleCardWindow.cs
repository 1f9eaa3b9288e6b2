namespace Client;

/// <summary>All generals, and a page for the chosen one. State 0 is the list, 1 his page, 2 his page with his gear; the parameter may name him.</summary>
public sealed partial class HandleCardWindow : GeneralWindow
{
    private const int ListPage = 0, DetailPage = 1, GearPage = 2, SkillTab = 0, GearTab = 1;
    private const int FirstCountryText = 3104, Countries = 4, Columns = 3, RowHeight = 196, LeaptQuality = 10, GuidedGeneral = 130;

    private CCardSys.CCardState m_currentCard;

    /// <summary>His place among those of the chosen country.</summary>
    private int m_selectCard;
    private int m_selectCountry, m_state, _right_tab;
    private Node? m_lastTrans, m_switchRedPointTrans;

    /// <summary>The window was opened for a certain general.</summary>
    private bool m_isJumpIn;

    /// <summary>Somebody has joined while the list was hidden.</summary>
    private bool m_refresh;
    private TarvoLimitScrollView? m_cardScrollView;
    private TarvoButtonGroup m_btnGroup = new();

    protected override bool IsSystemWindow => true;

    protected override bool IsFullCoverage => true;

    private CCardSys.CCard? Card => m_currentCard.m_card;

    private List<CCardSys.CCardState> Listed => Generals.CardList.FindAll(entry => m_selectCountry == 0 || entry.m_card!.m_country == m_selectCountry);

    public override void InitParams(object? parameters)
    {
        if (parameters is int id && Generals.GetCCardState(id).m_card != null)
        {
            Generals.CaculateCardList();
            (m_selectCard, m_isJumpIn) = (Generals.GetCCardState(id).m_index - 1, true);
        }
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open)
        {
            m_state = state;
            (m_hunAnimID, m_hunAnimNum, m_hunAnimStarOrWake) = (-1, -1, true);
            InitWindowDetail(true, true, true);
            RegisterUpdate(RepeatLevelUp);
        }
        else
        {
            (m_selectCard, m_isJumpIn) = (0, false);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        }
        ShowLevelUpTips(false);
    }

    public void InitWindowDetail(bool isResetContry, bool isResetSelect, bool isFirstInit)
    {
        Hide(Node, "fx_zhulingchenggong", "fx_shengji", "fx_wujiang_tisheng", "hint_levelUp");
        ShowGearLock();
        PlaySwitchState(false, isFirstInit);
        InitSysOrInfo();
        InitCardList(isResetContry, isResetSelect);
        SetActive("starUoAnim", false);
        Generals.RefreshAllRedPoint();
    }

    public void InitCardList(bool isReserCountry, bool mResetSelect)
    {
        var tab = mResetSelect ? SkillTab : _right_tab;
        HandleClickBtnGroup(isReserCountry || m_lastTrans == null ? GetTrans("0_country") : m_lastTrans, true, mResetSelect, m_isJumpIn);
        m_isJumpIn = false;
        InitRight(tab);
        TriggerNewPlayerGuideUIWindow();
    }

    public void HandleClickBtnGroup(Node? trans, bool force, bool resetSelect, bool isJumpIn)
    {
        if (LeadingNumber(trans) is { } country && m_btnGroup.ClickButton(trans, force))
        {
            (m_lastTrans, m_selectCountry) = (trans, country);
            InitCardItemLs(false, false, false);
            Select(isJumpIn ? m_selectCard : resetSelect || Card == null ? 0 : GetCardIndexByID(Card.m_id), SkillTab);
        }
        ResetBtnTextColor();
        m_cardScrollView?.ScrollTo(m_selectCard / Columns * RowHeight);
    }

    public void ResetBtnTextColor()
    {
        for (var country = 0; country <= Countries; country++)
        {
            var tab = GetTrans($"{country}_country");
            Array.ForEach(["use", "unuse"], look => Write(tab, look, TextData.GetText(FirstCountryText + country)));
            Show(tab, "use", country == m_selectCountry);
            Show(tab, "unuse", country != m_selectCountry);
        }
    }

    public int GetCardCountByCountry() => Listed.Count;

    public CCardSys.CCardState GetCardByIndex(int index) => Listed.ElementAtOrDefault(index);

    public int GetCardIndexByID(int id) =>
        m_selectCountry == 0 ? Generals.GetCCardState(id).m_index - 1 : Math.Max(Listed.FindIndex(entry => entry.m_card!.m_id == id), 0);

    public void InitCardItemLs(bool forceAll, bool repos, bool isResetSelect)
    {
        m_selectCountry = forceAll ? 0 : m_selectCountry;
        if (m_cardScrollView == null)
        {
            var (list, cell) = (GetTrans("cardScrollView")!, GetTrans("item_root", "cardHeadItem")!);
            m_cardScrollView = TarvoLimitScrollView.GetOrAddLimitScr(list);
            m_cardScrollView.Init(
                list, cell, InitCardSysItem, (item, _) => Show(item, "bg2", true), (item, _) => Show(item, "bg2", false), Vector2.Zero, new(Columns, Columns),
                LimitScrollViewDirection.SVD_Vertical);
            SetActive(cell, false);
        }
        Generals.CaculateCardList();
        m_cardScrollView.InitItemCount(GetCardCountByCountry());
        if (Card != null && !m_isJumpIn)
        {
            m_cardScrollView.SelectIndex = m_selectCard = GetCardIndexByID(Card.m_id);
        }
    }

    public void InitCardSysItem(Node trans, int index)
    {
        if (GetCardByIndex(index) is not { m_card: { } card } entry)
        {
            return;
        }
        SetActive(trans, true);
        trans.Name = $"{index}_cardHeadItem";
        InitCardHead(trans, card);
        Hide(trans, "country_type", "btn_equip_shengxing", "btn_equip_wear", "equipRoot", "tishi");
        Write(trans, "cardName", card.m_name);
        Show(trans, "cardStar", !card.CheckIsWake());
        Write(trans, "cardStar", GetCardStar(card.m_starLevel));
        Show(trans, "Awaken", card.CheckIsWake());
        Write(trans, "Awaken", card.SplitNameWithAwake());
        SetGray(GetTrans(trans, "headRoot"), !entry.IsOwned, false);
        var next = entry.IsOwned ? NextStepButton(card) : card.CheckCanCall() ? "btn_zhaohuan" : null;
        Array.ForEach(["btn_zhuling", "btn_shengxing", "btn_juexing", "btn_zhaohuan"], button => Show(trans, button, button == next));
        Write(trans, "btn_zhaohuan", TextData.GetText(SummonText));
        Show(trans, "level", entry.IsOwned && next == null);
        Write(trans, "level", TextData.GetText(EnumText.ET_GeneralLevel, $"{card.m_level}"));
        Show(trans, "slider", !entry.IsOwned);
        Show(trans, "cost_root", next == null);
        if (!entry.IsOwned)
        {
            ShowTokens(GetTrans(trans, "slider"), "cardNum", card);
        }
        Show(trans, "redPoint", CCardSys.CheckSummonCardRedPoint(card));
        const NewPlayerGuideConditionType Special = NewPlayerGuideConditionType.Special;
        if (card.m_id == GuidedGeneral && NewPlayerGuideSys.Instance.GetCurModule() == (int)NewPlayerGuideModuleType.Module25)
        {
            NewPlayerGuideSys.Instance.Trigger(Special, ["4"]);
            TriggerNewPlayerGuideUIWindow();
        }
    }

    public void InitCardHead(Node trans, CCardSys.CCard card)
    {
        LoadUISprite(GetTrans(trans, "ico_pic"), card.m_icon);
        SetCardQulity(GetTrans(trans, "square_qulity"), card.m_leapTime_Suc >= 1 ? LeaptQuality : card.m_quility);
        SetCardType(trans, card);
    }

    public void InitCardInfo()
    {
        if (GetCardByIndex(m_selectCard).m_card is { } card)
        {
            InitCardModel(GetTrans("card3dview"), card);
            ShowState();
        }
    }

    /// <summary>What is told of him beside his figure.</summary>
    private void ShowState()
    {
        if (GetCardByIndex(m_selectCard) is not { m_card: { } card } entry)
        {
            return;
        }
        m_currentCard = entry;
        var (info, strip) = (GetTrans("cardinfo")!, GetTrans("callRoot"));
        CardInitInfo(card, info);
        SetActive(m_switchRedPointTrans, CCardSys.CheckSummonCardRedPoint(card));
        Show(GetTrans("detailCard"), "redPoint", CCardSys.CheckSummonCardRedPoint(card));
        Show(info, "country_type", false);
        Write(GetTrans("center"), "cardStar", GetCardStar(card.m_starLevel));
        SetActive("goStrongBtn", false);
        SetGray(GetTrans("btn_zhuangbei"), !entry.IsOwned, false);
        SetActive(strip, !entry.IsOwned);
        if (entry.IsOwned)
        {
            return;
        }
        var canCome = entry.m_state == CCardSys.CCardState.Summonable;
        SetGray(GetTrans(strip, "btn_call"), !canCome);
        Show(strip, "aeEnableFx", canCome);
        var share = ShowTokens(GetTrans(strip, "slider"), "cardName", card);
        var marker = GetTrans(strip, "fx_juewei_jindutiao");
        SetActive(marker, share is > 0 and < 1);
        marker?.LocalPosition = new(GetUIWidgetLocalSize(GetTrans(strip, "progressbar")).X * share, 0, 0);
        SetFightLable(GetTrans(info, "label_zdl"), card.m_combatValue);
    }

    public void InitRight(int rightTab)
    {
        _right_tab = rightTab;
        if (Card is not { } card)
        {
            return;
        }
        InitGrowth();
        SetActive(trans_skill_tab, rightTab == SkillTab);
        SetActive(trans_equip_tab, rightTab == GearTab);
        RightActive(rightTab != SkillTab);
        RefreshRightTabRedPoint();
        OpenAndRefreshSelectEquipWindow(false);
        if (rightTab == SkillTab)
        {
            (GetModuleByType(ModuleType.CardSkillModule) as CardSkillModule)?.InitSkillModule(card, null);
        }
        else
        {
            cur_select_equip_pos = CardEquipPos.None;
            InitCardEquip();
        }
        SetActive("ToolTips_ui_window", false);
    }

    /// <param name="isFirst">The page itself is turned, not only filled anew.</param>
    public void PlaySwitchState(bool isAnimation, bool isFirst)
    {
        var isDetail = m_state != ListPage;
        SetActive("btn_zhuangbei", !isDetail && Generals.IsOpenCardEquip());
        if (isFirst)
        {
            Hide(Node, "enableRoot", "sysRoot", "infoRoot");
            PlayForceAnimation(GetTrans("left_panel"), null, isDetail, isAnimation);
            PlayForceAnimation(GetTrans("card_root"), null, isDetail, isAnimation);
            PlayForceAnimation(GetTrans("scrollRoot"), OnTurned, isDetail, isAnimation);
        }
        else if (!isDetail)
        {
            InitSysOrInfo();
            RefreshButtons();
        }

        void OnTurned()
        {
            InitSysOrInfo();
            RefreshButtons();
            InitRight(m_state == GearPage ? GearTab : SkillTab);
            SetActive("scrollRoot", false);
            SetActive("scrollRoot", true);
        }
    }

    public void InitSysOrInfo()
    {
        SetActive("enableRoot", false);
        SetActive("sysRoot", m_state == ListPage);
        SetActive("infoRoot", m_state != ListPage);
    }

    public void JumpIntoDetailByIndex(int index, int state)
    {
        Select(index, state - 1);
        TurnPage(state);
    }

    /// <param name="value">1 or -1; after the last comes the first.</param>
    public void NextOrPreCard(int value)
    {
        var count = GetCardCountByCountry();
        if (Card != null && count > 0 && (Math.Min(m_selectCard, count - 1) + value + count) % count is var target)
        {
            Select(target, GetCardByIndex(target).IsOwned ? _right_tab : SkillTab);
        }
    }

    public override bool LeavePage()
    {
        var isWithin = is_open_bag_equip || m_state != ListPage;
        if (is_open_bag_equip)
        {
            OpenAndRefreshSelectEquipWindow(false);
        }
        else if (isWithin)
        {
            ReturnToList();
        }
        return isWithin;
    }

    public override void Click(Node gb)
    {
        switch (KeyOf(gb.Name))
        {
            case "cardHeadItem" when LeadingNumber(gb) is { } index:
                Select(index, SkillTab);
                ShowLevelUpTips(false);
                break;
            case "country":
                HandleClickBtnGroup(gb, false, true, false);
                break;
            case "step2" or "step3" or "step5":
                TurnTo(gb.Name);
                break;
            case "return":
                ReturnToList();
                break;
            case "detailCard" or "goStrongBtn":
                TurnPage(DetailPage);
                break;
            case "btn_zhuangbei" when m_currentCard.IsOwned:
                TurnPage(GearPage);
                break;
            case "btn_zhuangbei":
                ShowTips(StrangerText);
                break;
            case "btn_zhuling" or "btn_shengxing" or "btn_juexing" or "btn_equip_wear" when LeadingNumber(gb.Parent) is { } index:
                JumpIntoDetailByIndex(index, gb.Name == "btn_equip_wear" ? GearPage : DetailPage);
                break;
            case "btn_zhaohuan" when LeadingNumber(gb.Parent) is { } index:
                Select(index, SkillTab);
                HandleCommonBtn();
                break;
            case "btn_close" when m_open:
                InitWindow(false, 0);
                break;
            case "nextCard" or "preCard":
                NextOrPreCard(gb.Name == "nextCard" ? 1 : -1);
                ShowLevelUpTips(false);
                break;
            case "btn_yq1":
                InitRight(SkillTab);
                break;
            case "btn_shuxin" when Card != null:
                OpenWindow(TarvoWindowEnum.card_attr_ui_window, Card.m_id);
                break;
            case var key when Card != null:
                ClickGrowth(key, Card);
                ClickGear(key, gb, Card);
                break;
        }
    }

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_cardScrollView?.SetCanDrag(canDrag);
    }

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
        RegisterModule(ModuleType.CardSkillModule, "left");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_btnGroup = new(GetTrans("btnGroupRoot"));
        m_switchRedPointTrans = GetTrans("sysRoot", "redPoint");
        (trans_skill_tab, trans_equip_tab, trnas_equip_bag) = (GetTrans("left", "skill_tab"), GetTrans("left", "equip_tab"), GetTrans("equip_bag"));
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_CardUpdate, () => IfChosen(_ => InitCardItemLs(false, false, false)));
        events.AddHandler(Event.UI_Msg_RefreshGetUI, OnMeans);
        events.AddHandler(Event.UI_Msg_ChangeMoneyAnim, OnMeans);
        events.AddHandler(Event.UI_Msg_GetNewHero, () => m_refresh = true);
        events.AddHandler(Event.PlayerLevelUp, () => IfChosen(_ => ShowGearLock()));
        events.AddHandler(Event.CardEquip_UI_OpenSelectEquipWindow, () => IfChosen(_ => OpenAndRefreshSelectEquipWindow(true)));
        events.AddHandler(Event.CardEquip_ChangedCardEquipOnCard, OnGear);
        events.AddHandler(Event.Mount_Transformation, PlayTransformationFX);
    }

    private static string KeyOf(string name) => name switch
    {
        _ when name.Contains("cardHeadItem") => "cardHeadItem",
        _ when name.Contains("country") => "country",
        _ when name.StartsWith("switch", StringComparison.Ordinal) => "card_equip",
        _ when name.StartsWith("select", StringComparison.Ordinal) => "bag_select",
        _ when name.StartsWith(BagCell, StringComparison.Ordinal) => "bag_equip",
        _ => name,
    };

    /// <summary>The button of a cell for the step that can be paid now.</summary>
    private static string? NextStepButton(CCardSys.CCard card) => card.m_starLevel < CCardSys.MaxStarNum
        ? !card.CheckCanStarUp() ? null : card.ZhulingOrStar() ? "btn_zhuling" : "btn_shengxing"
        : !card.CheckHaveEnoughResToWakeOrInput() ? null : card.IsWakeDue ? "btn_juexing" : card.CheckCanWakeOrInput() ? "btn_zhuling" : null;

    /// <returns>The share of the tokens that the player has.</returns>
    private float ShowTokens(Node? slider, string label, CCardSys.CCard card)
    {
        var owned = Owned(card.m_starUpItem?.ID ?? 0);
        var share = (float)owned / Math.Max(card.m_starUpItemNum, 1);
        SetSlider(slider, share);
        Write(slider, label, $"{owned}/{card.m_starUpItemNum}");
        return share;
    }

    private void Select(int index, int rightTab)
    {
        m_cardScrollView!.SelectIndex = m_selectCard = index;
        InitCardInfo();
        InitRight(rightTab);
        RefreshButtons();
    }

    private void RefreshButtons()
    {
        InitDetailsBtn();
        RefreshTransformationBtn();
    }

    private void TurnPage(int state)
    {
        m_state = state;
        PlaySwitchState(true, true);
    }

    private void ReturnToList()
    {
        TurnPage(ListPage);
        ShowLevelUpTips(false);
        if (m_refresh)
        {
            m_refresh = false;
            InitWindowDetail(false, false, true);
        }
    }

    private void ShowGearLock() => SetGray(GetTrans("btn_yq2"), !Generals.IsOpenCardEquip(), false);

    private void IfChosen(Action<CCardSys.CCard> show)
    {
        if (m_open && Card is { } card)
        {
            show(card);
        }
    }

    /// <summary>Gold may have made somebody summonable, or no longer so.</summary>
    private void OnMeans() => IfChosen(_ =>
    {
        InitCardItemLs(false, false, false);
        ShowState();
        RefreshItemWin_2();
    });

    private void OnGear() => IfChosen(card =>
    {
        InitCardItemLs(false, false, false);
        SetFightLable(GetTrans("cardinfo", "label_zdl"), card.m_combatValue);
        RefreshRightTabRedPoint();
        InitCardEquip();
    });
}
