namespace Client;

/// <summary>The character window: the hero on the left, and on the right his bag (state 2), his suit (1) or his attributes (0).</summary>
[ScriptVisible]
public sealed partial class WeaponMainUIWindow : ItemWindow
{
    public const int AttributesState = 0, SuitState = 1, BagState = 2;

    private const int Tabs = 4, BagTitle = 3015, AttributesTitle = 3016;
    private const int SellPoint = 1401301, BackToPackPoint = 1401102, SuitDropPoint = 1406102;

    /// <summary>The chosen tab of the bag, from 1.</summary>
    private static int m_btnChooseIndex = 1;

    private TarvoButtonGroup? m_btnGroup;

    protected override bool IsFullCoverage => true;

    /// <summary>Nothing is to be checked before its tabs are turned.</summary>
    public static void CheckOpenFunction(Node? widget) { }

    public static bool CheckCanCompose(int type, int itemId, int itemNum) => Bag.CheckCanCompose(type, itemId, itemNum);

    protected override void Opened(int state)
    {
        InitLimitBreakBtn(true);
        if (state == SuitState)
        {
            ChangeToSuit();
        }
        else if (state == BagState)
        {
            OnClickBackToPack();
            Show(GetTrans("switch1"), "fx_wuqiqiehuan_anniu", false);
            Show(GetTrans("switch2"), "fx_wuqiqiehuan_anniu", false);
            m_btnChooseIndex = 1;
        }
        m_btnGroup?.ClickButton(Tab(m_btnChooseIndex));
        if (m_bClickSell)
        {
            OnOneKeySellClicked(force: true);
        }
        InitWindowDetail(isResetCameraPosition: true, bResetModel: true);
        InitPlayerModel(true);
        if (state != SuitState)
        {
            Write(Node, "label_000000", TextData.GetText(state == BagState ? BagTitle : AttributesTitle));
        }
    }

    protected override void Closed(int state)
    {
        CancelLongPress();
        ForgetPlayerModel();
        ClearNewBagItems();
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshTaozhuang);
        InitPlayerModel(false);
    }

    public override void HandleClickBtnClose()
    {
        LeavePage();
        InitWindow(false, 1);
    }

    public override bool LeavePage()
    {
        var isSelling = m_bClickSell;
        if (isSelling)
        {
            OnOneKeySellClicked(force: false);
        }
        return isSelling;
    }

    public override void Click(Node obj)
    {
        if (EntryOf(obj) != null)
        {
            OnClickProcess(obj);
        }
        else if (HandleNamedClick(obj) || !SwitchPack_ShiPing_Title_JueWei(obj.Name))
        {
            HandleNumberedClick(obj);
        }
    }

    /// <summary>A tip may have changed the marks of its cell, and the forge what is worn.</summary>
    public override void OnFucus()
    {
        OnRefreshWeaponWindow(false, true);
        if (_curSelectItemTransform is { IsDestroyed: false } cell && NumberAfter(m_StrPackItem + "_", cell) is >= 0 and var index)
        {
            SetItem(cell, index);
        }
    }

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_scrollView?.SetCanDrag(canDrag);
    }

    /// <summary>Cells are picked for selling faster than buttons may be pressed.</summary>
    protected override bool MayClick(Node obj) => (m_bClickSell && EntryOf(obj) != null) || base.MayClick(obj);

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.EquipMainAttrModule, "main_attr");
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_btnGroup = new(GetTrans("btnGroupRoot"));
        m_scrollViewItem = (Node?)ResourceMgr.InitAsset(RessType.RT_UIItem, m_StrPackItem);
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_RefreshWeaponWindow, OnEquipment);
        events.AddHandler(Event.ReConnect_Equip, OnWeapon);
        events.AddHandler(Event.WeaponChanged, OnWeapon);
        events.AddHandler(Event.AVATAR_HIHDESTATUS_CHANGE, RefreshPlayerModel);
        events.AddHandler(Event.UI_Msg_AttackCombatValueChange, ShowPower);
        events.AddHandler(Event.SetBlurBlackState, isOn => IfOpen(() => SetActive(TryGetTrans("bg_blk_blur"), isOn)));
        events.AddHandler(Event.FashionStateChange, () => IfOpen(RefreshPlayerModel));
        InitScrollView();
    }

    private Node? Tab(int number) => GetTrans("btnGroupRoot", "tab" + number);

    private void OnEquipment(bool? resets, bool? rebuilds) => OnRefreshWeaponWindow(resets == true, rebuilds == true);

    private void OnWeapon() => OnRefreshWeaponWindow(false, false);

    private void OnRefreshWeaponWindow(bool resetPosition, bool rebuildModel)
    {
        var isForging = TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.qianghua_ui_window) is { m_open: true };
        if (m_open && !isForging && (!m_bClickSell || m_bClickSellUpdate))
        {
            InitWindowDetail(resetPosition, rebuildModel);
            m_bClickSellUpdate = false;
        }
    }

    private void InitWindowDetail(bool isResetCameraPosition, bool bResetModel)
    {
        SetActive("suit_root", true);
        Show(GetTrans("suit_root"), "suit_right", m_selfOpenState == SuitState);
        RefreshSlots();
        ShowExperience(GetTrans("slider"));
        for (var tab = 1; tab <= Tabs; tab++)
        {
            var entries = GetItemsByIndex(tab, false);
            Show(Tab(tab), "redPoint", entries.Exists(CheckRedPoint));
            entries.ForEach(entry => entry.Return());
        }
        if (m_selfOpenState != AttributesState)
        {
            RefreshBag(isResetCameraPosition, m_bClickSell);
        }
        RefreshSuitBar();
        if (bResetModel || m_selfOpenState == SuitState)
        {
            RefreshPlayerModel();
        }
        EquipSys.Instance.m_clickedUpgrade++;
        SetGray(GetTrans("switchWeaponBtn"), GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState);
        ShowPower();
        if (m_bClickSell)
        {
            RevertToggle();
        }
    }

    /// <summary>For templates whose list is dragged by a camera of its own.</summary>
    private void StopDraggableCamera() => TryGetTrans(GetTrans("scroll_view"), "DraggableCamera")?.Get<Collider>()?.Enabled = false;

    private void ShowPower() => Write(GetTrans("zdl_root"), "value", CAccMgr.Instance.isRealUserInfo
        ? $"{CombatSys.Instance.GetNetCombatValue()}"
        : $"{TableLoader.Instance.Find<ResPlayer>(ConstantsData.GetIntValue(EnumConstants.EC_PrologueLevel))?.score}");

    private void InitLimitBreakBtn(bool show)
    {
        var button = GetTrans("jingjie");
        var stage = show ? LimitBreakSys.Instance.GetLBData()?.stage ?? 0 : 0;
        Show(button, "redPoint", show && LimitBreakSys.Instance.CheckBreakAwardCanGet());
        SetActive(button, stage != 0);
        SetSprite(button, TableLoader.Instance.Find<ResBreakState>(stage)?.stateIcon);
    }

    private void InitPlayerModel(bool show)
    {
        var stand = GetTrans("PlayerControl");
        SetActive(stand, show);
        if (show)
        {
            stand?.Children.FirstOrDefault(child => child.Name.Contains("uiPlayerPrefab"))?.LocalRotation = Quaternion.Identity;
        }
    }

    private bool HandleNamedClick(Node obj)
    {
        switch (obj.Name)
        {
            case "switch1" or "switch2":
                OnEquipClicked((int)(obj.Name == "switch1" ? EquipPos.MainWeapon : EquipPos.SecondaryWeapon));
                break;
            case "switchWeaponBtn":
                OnSwitchWeaponClicked();
                break;
            case "zdl_root":
                OpenWindow(TarvoWindowEnum.newzdl_ui_window, 1);
                break;
            case "btnCancelSell":
                OnOneKeySellClicked(force: false);
                break;
            case "detailBtn":
                break;
            case "btn2" or "TabExit":
                StopDraggableCamera();
                break;
            case "btnSell":
                GameAnalyzeSys.Instance.AddDataPacket(SellPoint);
                OnClickEnsureSell();
                break;
            case "select0" or "select1" or "select3" or "select5":
                OnToggleClicked(obj);
                break;
            case "backToPackBtn":
                GameAnalyzeSys.Instance.AddDataPacket(BackToPackPoint);
                OnClickBackToPack();
                break;
            case "suitDetailBtn":
                HandleClickSuitDetailBtn();
                break;
            case "suitDropBtn":
                GameAnalyzeSys.Instance.AddDataPacket(SuitDropPoint);
                OnSuitDropClicked();
                break;
            case "wuxing":
                OpenWindow(TarvoWindowEnum.shuxingxiangke_ui_window);
                break;
            case "jingjie":
                OpenWindow(TarvoWindowEnum.LimitBreak_ui_window);
                InitWindow(false, 0);
                break;
            default:
                return false;
        }
        return true;
    }

    private void HandleNumberedClick(Node obj)
    {
        if (NumberAfter("menu_", obj) is >= 0 and var menu)
        {
            currClickMenuIndex = menu == currClickMenuIndex ? -1 : menu;
            RefreshBag(true, m_bClickSell);
        }
        else if (NumberAfter("tab", obj) is >= 1 and <= Tabs and var tab)
        {
            (m_btnChooseIndex, currClickMenuIndex) = (tab, -1);
            StopDraggableCamera();
            RefreshBag(true, m_bClickSell);
            m_btnGroup?.ClickButton(obj);
        }
        else if (NumberAfter("equip", obj) is > 0 and var slot)
        {
            OnEquipClicked(slot);
        }
        else
        {
            HandleSuitClick(obj);
        }
    }
}
