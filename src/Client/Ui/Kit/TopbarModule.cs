/*
 * Runs the bar of one window as a module of it. CreateModule makes the Purses and subscribes to
 * events; InitModule runs when the window opens or closes, plays the slide and picks the currency
 * for the fourth place. RefreshTopBarData is where the paths meet: opening, currency events and
 * general news all end there, and it sets the numbers, the visible entries and their places.
 * m_itemId keeps the currency between refreshes, and two static fields let the bars of different
 * windows know of each other's slides.
 */
namespace Client;

/// <summary>The top bar of every window that has a node "topBarRoot_parent": the way back, help, money, and stamina or the window's own currency.</summary>
public sealed class TopbarModule : ModuleRoot
{
    private const int WheelTokens = 100014;

    /// <summary>
    /// The X of each node when three or four entries show. Extra and BoundDiamonds share 220 in the
    /// layout for three, which works because RefreshTopBarData hides Extra whenever it asks for
    /// that layout.
    /// </summary>
    private static readonly (string Node, float OfThree, float OfFour)[] s_places =
    [
        (Purses.Gold, -129.6f, -243.55f), (Purses.Diamonds, 25.2f, -83.2f), (Purses.BoundDiamonds, 220, 116.6f), (Purses.Extra, 220, 293.6f), ("bg1", 77, 56),
    ];

    /// <summary>When and for which window a bar last slid in.</summary>
    private static int m_lastCloseFrame;
    /// <summary>
    /// Static because each window has a bar of its own, and a bar needs to know whether another one
    /// has just slid in.
    /// </summary>
    private static string m_lastWindowName = "";

    private Purses _purses = null!;

    /// <summary>The currency in the fourth place; 0 for stamina.</summary>
    public int m_itemId { get; private set; }

    public void InitTopBar(int id) => RefreshTopBarData(id);

    /// <summary>
    /// 0 shows stamina in the fourth place, and another item shows its own count there. Diamonds
    /// have a purse already, so for them the fourth place stays empty and the other three spread
    /// out.
    /// </summary>
    public void RefreshTopBarData(int m_coinId)
    {
        _purses.ShowMoney();
        // Must be set before SetOrnamentItem, which reads it.
        m_itemId = m_coinId;
        SetActive(_purses[Purses.Stamina], m_coinId == 0);
        if (m_coinId != 0)
        {
            SetOrnamentItem();
        }
        // Has to follow SetOrnamentItem, which turns the purse on for whatever item is set; for
        // diamonds it is turned off again here.
        SetActive(_purses[Purses.Extra], m_coinId is not (0 or ItemIds.Diamonds));
        SetItemPosition(m_coinId == ItemIds.Diamonds);
    }

    public void SetOrnamentItem()
    {
        var purse = _purses[Purses.Extra];
        SetActive(purse, true);
        // Wheel tokens get no button for adding more.
        SetActive(GetTrans(purse, "add_ornament_btn"), m_itemId != WheelTokens);
        SetActive(GetTrans(purse, "icon"), true);
        _purses.ShowExtra(m_itemId);
    }

    /// <param name="b">For three entries instead of four.</param>
    public void SetItemPosition(bool b)
    {
        // All nodes are checked before one is moved, so a bar that lacks a node keeps its layout
        // whole, and the lookups below can't give null.
        if (Array.Exists(s_places, place => _purses[place.Node] == null))
        {
            return;
        }
        foreach (var (name, ofThree, ofFour) in s_places)
        {
            var node = _purses[name]!;
            node.LocalPosition = node.LocalPosition with { X = b ? ofThree : ofFour };
        }
        // Three entries need less background, so it shrinks to 0.68 of its width; its height
        // stays.
        _purses["bg1"]!.LocalScale = new(b ? 0.68f : 1, 1, 1);
    }

    public void RefreshPhysicalPower() => _purses.ShowStamina();

    public void ChangeMoneyAnim(int type) => _purses.Jump(type);

    public void HandleBackBtn() => m_windowRoot?.HandleClickBtnClose();

    public override void Click(Node node)
    {
        const int MoneyTree = 6000;
        switch (node.Name)
        {
            case "back_btn":
                HandleBackBtn();
                break;
            case "add_coin_btn":
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.charge_ui_window, false);
                LuaScriptMgr.Instance?.CallLuaFunction("ActivityManager.OpenByActivityId", MoneyTree);
                break;
            case "add_gold_btn":
                // The reward window is closed before the charging window opens.
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.luaWindow, false, 0, "reward_ui_window");
                OpenWindow(TarvoWindowEnum.charge_ui_window);
                break;
            case "add_bangzuan_btn":
                OpenWindow(TarvoWindowEnum.bangzuan_ui_window);
                break;
            case "add_wood_btn":
                HandleAddWood();
                break;
            // Diamonds have a handler of their own. For other items the next case passes the
            // item's id to the window as its state.
            case "add_ornament_btn" when m_itemId == ItemIds.Diamonds:
                WindowRoot.HandleDiamondNotEngough();
                break;
            case "add_ornament_btn":
                OpenWindow(TarvoWindowEnum.money_notenough_ui_window, m_itemId);
                break;
        }
    }

    protected override void CreateModule()
    {
        // Comes before the subscriptions, because the handlers write through it.
        _purses = new(Node);
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_RefreshMainUI, OnShopCurrency);
        events.AddHandler(Event.UI_Msg_RefreshMainTopBar, OnCurrency);
        events.AddHandler(Event.UI_Msg_RefreshMainWindow, OnNews);
        events.AddHandler(Event.UI_Msg_ChangeMoneyAnim, OnMoneyChanged);
        events.AddHandler(Event.SetArtifactWidowType, OnArtifactTab);
        foreach (var (purse, state) in ((string, int?)[])[
            (Purses.Diamonds, 0), (Purses.Gold, 1), (Purses.Stamina, 2), ("physic1_power", 3), (Purses.BoundDiamonds, 4), (Purses.Extra, null)])
        {
            // The fourth place has no fixed state. Its null is replaced at the press, not here, so
            // the handler tells of the currency shown at that moment.
            _purses.OnPress(purse, (icon, pressed) => HandleOnHover(icon, pressed, state ?? m_itemId));
        }
        _purses.Greet(Purses.Gold, Purses.Diamonds, Purses.Stamina, Purses.BoundDiamonds);
        var isOrnaments = m_currentWindowEnum == TarvoWindowEnum.ornament_main_ui_window;
        SetActive(_purses[Purses.Extra], isOrnaments);
        SetActive(_purses["Particle System"], !isOrnaments);
        SetActive(Node, true);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        var window = m_windowRoot!;
        // Both the frame and the name must differ from the last record. If the bar of one window
        // slides in during frame 200, that of a second window in the same frame doesn't, and the
        // record stays with the first. Opening the recorded window again doesn't slide either.
        var isAnother = m_lastCloseFrame != Clock.Frame && m_lastWindowName != window.m_windowName;
        if (isAnother)
        {
            (m_lastCloseFrame, m_lastWindowName) = (Clock.Frame, window.m_windowName);
        }
        // Only opening depends on isAnother; closing follows the window's own setting.
        PlayTweenCallBack(GetTrans("position"), null, isOpen, isOpen ? isAnother && window.playAnimOnOpen : window.playAnimOnClose);
        if (!isOpen)
        {
            return;
        }
        // Anchors under hidden nodes are included, so entries that are turned on later are already
        // in place for this window's camera.
        foreach (var anchor in Node.GetAllBelow<CornerAnchor>(withInactive: true))
        {
            anchor.camera = window.m_cameraStruct?.m_camera;
            anchor.UpdateNow();
        }
        SetActive(GetTrans("helpBtn"), FindHelp()?.helpText is { Length: > 0 });
        // A window without a currency of its own keeps the last one set, which is 0, and so
        // stamina, until something sets another.
        RefreshTopBarData(CurrencyOfWindow() ?? m_itemId);
    }

    protected override void OnFrame()
    {
        // A window that is parked when it closes still gets its frames.
        if (m_windowRoot is { m_open: true })
        {
            // Runs in each frame while the window is open, which is cheap because ShowStamina
            // returns early on unchanged numbers.
            _purses?.ShowStamina();
        }
    }

    /// <summary>
    /// Null means that the window has no say and the present currency stays, whereas 0 would bring
    /// back stamina. The artifact window asks its Lua system which type is open, and windows under
    /// luaWindow are told apart by name.
    /// </summary>
    private int? CurrencyOfWindow()
    {
        const int SkillPoints = 1080008, FirstArtifact = 908604, SecondArtifact = 908605;
        return m_currentWindowEnum switch
        {
            TarvoWindowEnum.skill_interior_ui_window => ConstantsData.GetIntValue(SkillPoints),
            TarvoWindowEnum.phalanx_ui_window => 100180,
            TarvoWindowEnum.ornament_main_ui_window => 100195,
            TarvoWindowEnum.card_award_ui_window or TarvoWindowEnum.zhaomuPet_ui_window or TarvoWindowEnum.zhaomuWujiang_ui_window
                or TarvoWindowEnum.zhaomuEquip_ui_window or TarvoWindowEnum.rtCultivate_information_ui_window or TarvoWindowEnum.zhaomuMibao_ui_window
                or TarvoWindowEnum.zhaomuXianshi_ui_window => 100073,
            TarvoWindowEnum.zhengba_ui_window => 100055,
            TarvoWindowEnum.arena_ui_window => 100060,
            TarvoWindowEnum.yuxi_tujian_ui_window => 100001,
            TarvoWindowEnum.artifact_ui_window => LuaRootSys.Instance.GetLuaSystem("ArtifactSys")?.GetLuaDoubleData("GetArtifactType") switch
            {
                1 => ConstantsData.GetIntValue(FirstArtifact),
                2 => ConstantsData.GetIntValue(SecondArtifact),
                _ => null,
            },
            TarvoWindowEnum.guildBuild_ui_window or TarvoWindowEnum.guildBuild_train_ui_window or TarvoWindowEnum.guildBuild_shop_ui_window
                or TarvoWindowEnum.guild_menu_ui_window or TarvoWindowEnum.guild_shenshou_ui_window or TarvoWindowEnum.guild_citybattle_ui_window => 100130,
            TarvoWindowEnum.luaWindow when m_windowName == "lucky_wheel_ui_window" => WheelTokens,
            _ => null,
        };
    }

    private void OnShopCurrency(int? currency)
    {
        // This event reaches bars of other windows too; only a visible bar in the shop takes its
        // currency from it.
        if (Node.Active && m_currentWindowEnum == TarvoWindowEnum.shopping_ui_window)
        {
            OnCurrency(currency);
        }
    }

    private void OnCurrency(int? currency)
    {
        // Null leaves the bar alone, but 0 is a value and switches it to stamina.
        if (currency is { } item)
        {
            RefreshTopBarData(item);
        }
    }

    /// <summary>
    /// Repaints with the currency already chosen.
    /// </summary>
    private void OnNews() => RefreshTopBarData(m_itemId);

    private void OnMoneyChanged(int purse)
    {
        // A hidden bar skips the jump. Unlike in TopBarRoot, type 4 is passed on, so bound
        // diamonds jump here.
        if (Node.Active)
        {
            ChangeMoneyAnim(purse);
        }
    }

    /// <summary>
    /// Takes the opening path again so that CurrencyOfWindow reads the new artifact type. While
    /// this window is the last one recorded, the bar doesn't slide in a second time.
    /// </summary>
    private void OnArtifactTab() => InitModule(true, 0);

    /// <summary>Tells of a currency for as long as its icon is held.</summary>
    private void HandleOnHover(Node icon, bool pressed, int state)
    {
        // The window may have closed before the release.
        if ((!pressed || CheckBtnCanClickBase(icon)) && TarvoWindowMgr.Instance!.HasWindow(TarvoWindowEnum.physicPower_ui_window))
        {
            // A press opens the window with the currency as its state, and the release closes it
            // with 0.
            TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.physicPower_ui_window, pressed, pressed ? state : 0);
        }
    }
}
