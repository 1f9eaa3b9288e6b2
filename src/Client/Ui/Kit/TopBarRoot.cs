/*
 * Makes or finds its bar in CreateWindow, hands it to a Purses and subscribes to the events that
 * refresh it. From then on the events repaint the money, and OnFrame looks after the stamina
 * between them. Clicks on the bar's buttons arrive in Click, where the way back goes through
 * HandleBackBtn, which a derived window can override. A window that calls BaseCreateWindow instead
 * gets no bar, and the refresh methods then do nothing.
 */
namespace Client;

/// <summary>A window that builds its top bar itself: the base of windows that come with a hot fix. Others have <see cref="TopbarModule"/>.</summary>
[ScriptVisible]
public class TopBarRoot : WindowRoot
{
    public int TopType = 1;

    /// <summary>The currency of the ornaments' window.</summary>
    public int m_ornamentItemID = 100195;

    /// <summary>
    /// Null until CreateWindow has a bar, and for good in a window without one, which is why the
    /// callers use a null check.
    /// </summary>
    private Purses? _purses;
    private float time;

    public Node? m_topBarTrans { get; private set; }

    private bool IsOrnaments => m_currentWindowEnum == TarvoWindowEnum.ornament_main_ui_window;

    /// <summary>Creates the window without a bar.</summary>
    public void BaseCreateWindow() => base.CreateWindow();

    public void InitTopBar() => RefreshTopBarData();

    public void RefreshTopBarData()
    {
        _purses?.ShowMoney();
        if (IsOrnaments)
        {
            SetOrnamentItem();
        }
    }

    public void RefreshPhysicalPower() => _purses?.ShowStamina();

    public void SetOrnamentItem() => _purses?.ShowExtra(m_ornamentItemID);

    /// <summary>Bound diamonds keep still here.</summary>
    public void ChangeMoneyAnim(int type) => _purses?.Jump(type <= 3 ? type : 0);

    public virtual void HandleBackBtn() => InitWindow(false, 0);

    /// <summary>What any window does with a click; false when it came too soon.</summary>
    public bool BaseHandleWidgetClick(Node node)
    {
        // A refused click must not be told on, so the test comes first. Callers have to stop when
        // they get false.
        if (!MayClick(node))
        {
            return false;
        }
        TellClick(node);
        return true;
    }

    public override void Click(Node node)
    {
        const int Frames = 5;
        switch (node.Name)
        {
            case "back_btn":
                HandleBackBtn();
                break;
            case "add_coin_btn":
                // Has an effect only in the charging window: LeaveCharging checks the window
                // itself when the timer calls it.
                TimerSys.Instance.AddFrameEvtByLeftFrame(LeaveCharging, Frames);
                break;
            case "add_gold_btn":
                DiamondChargeWindow.OpenDiamondChargeWindow();
                break;
            case "add_wood_btn":
                HandleAddWood();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        var isMainScreen = m_currentWindowEnum == TarvoWindowEnum.primary_ui_window;
        // The main screen already contains its bar, under the name that an instantiated copy has.
        // Other windows get a new copy, which has to be put under the window's node further down.
        m_topBarTrans = isMainScreen ? GetTrans("topBarRoot(Clone)")
            : ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, "topBarRoot", RessStorgeType.RST_Always) as Node;
        if (m_topBarTrans is not { } bar)
        {
            // Leaving here keeps _purses null and subscribes to nothing, so the window works on
            // without a bar.
            return;
        }
        GetTrans(bar, "topLeft")?.Get<CornerAnchor>()?.camera = m_cameraStruct?.m_camera;
        bar.SetActive(true);
        if (!isMainScreen)
        {
            SetParentAndReset(bar, Node);
        }
        _purses = new(bar);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshMainUI, RefreshTopBarData);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshMainWindow, RefreshTopBarData);
        EventSys.Instance.AddHandler(Event.UI_Msg_ChangeMoneyAnim, ChangeMoneyAnim);
        _purses.Greet(Purses.Gold, Purses.Diamonds, Purses.Stamina);
        // The ornaments' window shows its own currency in place of stamina; the two are never on
        // together here.
        SetActive(_purses[Purses.Stamina], !IsOrnaments);
        SetActive(_purses[Purses.Extra], IsOrnaments);
        SetActive(_purses["Particle System"], !IsOrnaments);
    }

    protected override void OnFrame()
    {
        const float StaminaSeconds = 2;
        base.OnFrame();
        time += Clock.Delta;
        // Adds up frame times and starts again from 0. With frames of 0.5 seconds, the sum of 2
        // isn't enough yet and the fifth frame refreshes.
        if (time > StaminaSeconds)
        {
            time = 0;
            RefreshPhysicalPower();
        }
    }

    private void LeaveCharging()
    {
        // Some frames have passed since the click, so the window may be gone by now.
        if (!IsDestroyed && m_currentWindowEnum == TarvoWindowEnum.charge_ui_window)
        {
            InitWindow(false, CLOSE_STATE);
            HandleBackBtn();
        }
    }
}
