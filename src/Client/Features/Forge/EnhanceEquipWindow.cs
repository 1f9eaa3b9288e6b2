/*
 * Runs the forge window, whose four views share one list of pieces and one chosen piece,
 * m_ForgeItemData. CreateWindow finds the nodes and subscribes to events. InitWindow takes the
 * view from its state, loads the list, looks for a piece if none was set, and draws through
 * InitDetailByKind and DrawView. Click starts an action or opens another window and then hands the
 * button on to the list. On closing, RevealSuit compares the worn stars with the best level so
 * far, before the choice and the flag are cleared.
 */
namespace Client;

/// <summary>The forge: strengthens what the hero wears, gives it stars and lets it devour, and shows the smith's stamp. Its state is the view.</summary>
public sealed partial class EnhanceEquipWindow : WorkshopWindow
{
    /// <summary>The chosen piece. Other windows may set it before they open this one.</summary>
    public static ForgeEquItem? m_ForgeItemData;

    private const int NothingText = 61454, MakeFunction = 64;

    private OpenWndKind m_CurWndKind = OpenWndKind.EquipedEnhance;
    /// <summary>
    /// isOpenStarUpWindow stays set once the star view was opened, whatever view follows, until the
    /// window closes, because RevealSuit asks for it then. The other two remember whether a help
    /// text is open and flip with its clicks.
    /// </summary>
    private bool isOpenStarUpWindow, isShowQHTips, isShowSXTips;
    private Node? m_equipListTran, m_EnhanceMainRoot, m_StarUpMainRoot, m_smeltRoot, m_PhageRoot, m_previewBtn;

    /// <summary>
    /// Callers pass these numbers as the window state, and InitWindow casts them without a check.
    /// Renumbering breaks callers that pass plain numbers, and DrawView draws nothing for a state
    /// outside these four.
    /// </summary>
    public enum OpenWndKind
    {
        EquipedEnhance = 10,
        EquipedStarUp = 20,
        EquipedSmelt = 30,
        EquipedPhage = 40,
    }

    public static string GetEquipDes(int equipPos) => (EquipPos)equipPos switch
    {
        EquipPos.SecondaryWeapon => Text(1765),
        EquipPos.MainWeapon => Text(1764),
        var slot => GetEquipTypeText(slot, default),
    };

    public override void InitWindow(bool open, int state)
    {
        if (!open)
        {
            base.InitWindow(false, state);
            // Has to come before the next line, which clears the flag that RevealSuit tests.
            RevealSuit(isLeaving: state == SYS_AUTO_CLOSE_STATE);
            (isOpenStarUpWindow, m_ForgeItemData) = (false, null);
            InitResetEnhanceState();
            return;
        }
        Analyze(m_CurWndKind == OpenWndKind.EquipedEnhance ? 2701001 : 2703001);
        m_CurWndKind = (OpenWndKind)state;
        GetEnhanceEquipOnItems();
        // With nothing to strengthen, the opening stops before base.InitWindow, and the node
        // follows m_open: a window that was already open stays visible, a closed one stays hidden.
        if (m_ListForgeItemData.Count == 0)
        {
            ShowTips(NothingText);
            m_ForgeItemData = null;
            Node.SetActive(m_open);
            return;
        }
        base.InitWindow(true, state);
        isOpenStarUpWindow |= m_CurWndKind == OpenWndKind.EquipedStarUp;
        // A piece that another window has set beforehand is kept. Otherwise the index is cleared,
        // and the star and enhance views move on to a piece by themselves; the other two views do
        // not choose one here.
        if (m_ForgeItemData == null)
        {
            m_iChoseDataIndex = -1;
            if (m_CurWndKind == OpenWndKind.EquipedStarUp)
            {
                AutoMoveToNextStarUp(false);
            }
            else if (m_CurWndKind == OpenWndKind.EquipedEnhance)
            {
                AutoMoveToNextEnhance(false, true);
            }
        }
        InitDetailByKind(true);
        InitResetEnhanceState();
    }

    public override void OnWillDestroy()
    {
        // The field is static and outlives the window. While the window is closed, another one may
        // already have set the piece for the next opening, so it is kept; a window destroyed while
        // open takes its choice along.
        m_ForgeItemData = m_open ? null : m_ForgeItemData;
        base.OnWillDestroy();
    }

    public void InitDetailByKind(bool bResetCamPos)
    {
        GetEquListItems(0, bResetCamPos);
        DrawView();
    }

    public void HandleSetBlkBlurState(bool show)
    {
        if (m_open)
        {
            SetActive("bg_blk_blur", show);
        }
    }

    public ForgeEquItem? GetForgeItemDataByEquipId(int equipId)
    {
        // An entry without equipment data gives null here, which equals no id. If nothing matches,
        // the error is logged and null is returned, so callers have to check.
        var entry = m_ListForgeItemData.Find(entry => entry.m_EquipData?.m_equipID.equip_id == equipId);
        if (entry == null)
        {
            Log.Error("Can't not find Equip. Something is error");
        }
        return entry;
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_EnhanceMainRoot, m_StarUpMainRoot, m_smeltRoot) = (GetTrans("EnhanceMainRoot"), GetTrans("StarUpMainRoot"), GetTrans("ronglian"));
        (m_PhageRoot, m_equipListTran, m_previewBtn) = (GetTrans("PhageMainRoot"), GetTrans("EquipListView"), GetTrans("previewBtn"));
        (m_EnhanceEffect1, m_EnhanceEffect2) = (LoadItem("EnhanceEffectSuc"), LoadItem("EnhanceEffectFail"));
        m_EnhanceScrollView1 = MakeGrid(GetTrans("equipScrollView"), LoadItem(CellName), InitListItem, 1, 7, type: 2);
        Put(m_StarUpMainRoot, "label_prompt", Text(2610203));
        // The handlers are added at creation and not at opening, so they also run while the window
        // is closed. That is why all three test m_open first.
        EventSys.Instance.AddHandler(Event.EquipUpdate, OnEquipUpdate);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshGetUI, RefreshItemWin);
        EventSys.Instance.AddHandler(Event.SetBlurBlackState, HandleSetBlkBlurState);
        BindDot("qianghua", GetTrans("StepTab", "step1"));
        BindDot("shengxing", GetTrans("StepTab", "step2"));
        BindDot("shiling", GetTrans("StepTab", "step5"));
        BindDot("dazao", GetTrans("dazao"));
        enhanceClickDiffTime = ConstantsData.GetValue(909606);
    }

    public override void Click(Node button)
    {
        // Whatever case matches, the button also goes to OnClickListForgeItem below, and so does
        // one without a case here.
        switch (button.Name)
        {
            case "btn_close":
                Analyze(m_CurWndKind == OpenWndKind.EquipedEnhance ? 2701002 : 2703002);
                Close();
                if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.packsack_main_ui_window) is WeaponMainUIWindow { m_open: true } hero)
                {
                    OpenWindow(TarvoWindowEnum.packsack_main_ui_window, hero.m_selfOpenState);
                }
                break;
            // The time condition covers both names, and the time is stored for accepted clicks
            // alone. With a difference of 0.5, a click at 10.0 is accepted, one at 10.3 matches no
            // case, and one at 10.6 is accepted again.
            case "buttonEnhance" or "btn_jinjie" when Clock.RealTime - enhanceClickTime >= enhanceClickDiffTime:
                Analyze(2701102);
                OnClickEnhanceEquOnce(false);
                enhanceClickTime = Clock.RealTime;
                break;
            case "buttonEnhanceAuto":
                Analyze(2701101);
                OnClickEnhanceEquOnce(true);
                break;
            case "buttonStarUp":
                Analyze(2703101);
                onClickStarUpEqu();
                break;
            // Has to stand before the plain "previewBtn" case, since cases are tried in order.
            // With the wardrobe already open, the button just closes the forge.
            case "previewBtn" when TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.appearance_ui_window) == true:
                Close();
                break;
            case "previewBtn":
                PreviewBtnFunction();
                break;
            case "dazao":
                OpenMaking();
                break;
            case "qh_tips_btn" or "qh_Tips":
                Show(m_EnhanceMainRoot, "qh_Tips", isShowQHTips = !isShowQHTips);
                break;
            case "sx_tips_btn" or "sx_Tips":
                Show(m_StarUpMainRoot, "sx_Tips", isShowSXTips = !isShowSXTips);
                break;
            case "btn_ronglian":
                OpenWindow(TarvoWindowEnum.yuxi_ronglian_ui_window);
                break;
            case "btn_lianqi":
                OpenWindow(TarvoWindowEnum.yuxi_qihun_ui_window);
                break;
            case "buttonPhage":
                SendPhageMsg();
                break;
        }
        OnClickListForgeItem(button);
    }

    private static void RefreshDot(string name) => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, name);

    private static void Report(int verbText, string makersName, EquipData piece)
    {
        var what = Text(verbText) + GetEquipDes(piece.m_pos);
        DataEyeSys.Instance.SendCustomEvent(what);
        DataEyeSys.Instance.SendTarvoEventData(makersName, what);
    }

    private static void OpenMaking()
    {
        // The guild is checked before the level, so a hero who lacks both is told about the guild.
        var level = OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(MakeFunction);
        if (!GuildSys.Instance.CheckHasJoinGuild())
        {
            ShowTips(62002);
        }
        else if (HeroLevel < level)
        {
            ShowTips(62107, $"{level}");
        }
        else
        {
            OpenWindow(TarvoWindowEnum.dazao_ui_window, 0, m_ForgeItemData?.m_EquipData?.m_tableData);
        }
    }

    /// <summary>Shows in the wardrobe what the chosen piece's stars look like.</summary>
    private static void PreviewBtnFunction()
    {
        const TarvoWindowEnum Wardrobe = TarvoWindowEnum.appearance_ui_window;
        if (PVPSys.Instance.m_IsInFight || MountSys.Instance.IsChengkeState(true))
        {
            ShowTips(PVPSys.Instance.m_IsInFight ? EnumText.ET_NotInFight : EnumText.ET_Passenger);
            return;
        }
        // The slot must lie between 1 and EquipSys.Slots. The piece is held in a local, so the
        // routine below still has it a frame later, even if m_ForgeItemData has changed by then.
        if (!ResourceAccessLimitSys.Instance.CheckWindowAccessableAndTipIfNot(Wardrobe, 0) || MarriageSys.Instance.CheckInParade(true)
            || m_ForgeItemData?.m_EquipData is not { m_tableData.pos: >= 1 and <= EquipSys.Slots and var slot } piece)
        {
            return;
        }
        WrapSys.EnableAI(false);
        if (TarvoWindowMgr.Instance?.GetWindowRoot(Wardrobe) is { m_open: true } shown)
        {
            shown.InitWindow(false, 0, false, null);
        }
        GameRoot.Instance?.StartRoutine(Preview(slot > EquipSys.ArmourSlots ? 1 : 0));

        IEnumerator Preview(int state)
        {
            // Leaves a frame between closing a shown wardrobe and opening it again. The event at
            // the end makes the forge, if still open, hide its blurred background through
            // HandleSetBlkBlurState.
            yield return null;
            OpenWindow(Wardrobe, state);
            (TarvoWindowMgr.Instance?.GetWindowRoot(Wardrobe) as ShizhuangMainWindow)?.SetSelectSetActive(state, piece.m_awake, piece);
            EventSys.Instance.AddEventNow(Event.SetBlurBlackState, false);
        }
    }

    private static void BindDot(string name, Node? place)
    {
        RefreshDot(name);
        RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, name, At(place, "redPoint"), true);
    }

    private void DrawView()
    {
        Action? draw = m_CurWndKind switch
        {
            OpenWndKind.EquipedEnhance => InitEnhanceWndDetail,
            OpenWndKind.EquipedStarUp => initStarUpWndDetail,
            OpenWndKind.EquipedSmelt => InitSmeltWndDetail,
            OpenWndKind.EquipedPhage => InitEquipPhage,
            _ => null,
        };
        draw?.Invoke();
    }

    private void ShowView(Node? view)
    {
        foreach (var root in (Node?[])[m_EnhanceMainRoot, m_StarUpMainRoot, m_smeltRoot, m_PhageRoot])
        {
            SetActive(root, root == view);
        }
        SetActive(m_equipListTran, view != m_smeltRoot);
        SetActive(m_previewBtn, view == m_StarUpMainRoot);
    }

    /// <summary>The stars that were given here may have completed a suit.</summary>
    private void RevealSuit(bool isLeaving)
    {
        if (isOpenStarUpWindow && Equipment.GetEquipedMinStar(true, null) is var stars && stars > Equipment.historyMaxStarLevel)
        {
            // Looks at each level gained since the last record, because several can be passed at
            // once. From 3 to 5 the range is (4, 2), which means levels 4 and 5, and one of them
            // with an animation is enough.
            var isNewLook = Enumerable.Range(Equipment.historyMaxStarLevel + 1, stars - Equipment.historyMaxStarLevel)
                .Any(star => Equipment.GetSuitBuff(star, 0).isShowSuitActiveAnim > 0);
            // Stored before the routine starts, so that a second closing does not celebrate the
            // same level, and so that Celebrate can tell whether the record has changed since.
            Equipment.historyMaxStarLevel = stars;
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshTaozhuang);
            if (isNewLook)
            {
                GameRoot.Instance?.StartRoutine(Celebrate());
            }
        }

        // Whoever turns to another tab sees it in front of that one, and whoever leaves for a fight when he is back.
        IEnumerator Celebrate()
        {
            yield return null;
            // After a plain closing this passes at once. After an automatic one it waits until
            // loading is over and the primary window is open. A changed record also ends the wait,
            // and then no window opens.
            yield return Wait.Until(() => !isLeaving || Equipment.historyMaxStarLevel != stars
                || (HandleLoadingWindow.m_loadingOver && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.primary_ui_window) == true));

            // Whoever has signed out has no suit any more.
            if (Equipment.historyMaxStarLevel == stars)
            {
                OpenWindow(TarvoWindowEnum.taozhuang_ui_window);
            }
        }
    }

    private void RefreshItemWin()
    {
        if (m_open)
        {
            InitDetailByKind(false);
        }
    }

    private void OnEquipUpdate()
    {
        if (m_open)
        {
            // The update may have changed the pieces, so the old entry is dropped before the list
            // is rebuilt. RefreshItemWin keeps the choice instead.
            m_ForgeItemData = null;
            InitDetailByKind(false);
        }
    }
}
