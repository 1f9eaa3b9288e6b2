namespace Client;

/// <summary>
/// Short messages over everything else, which take no input and go by themselves: one line that the next replaces (state 0), lines that
/// stack while they float away (1), or a line at the foot of the screen (3). Call <see cref="BaseUI.ShowTips(string)"/>.
/// </summary>
public sealed class HandleErrTipsWindow : WindowRoot
{
    private const int FirstDepth = 10, Margin = 80;

    /// <summary>So much lower it lies below any window, whose head and middle show what the message is about.</summary>
    private const float BelowWindows = 505;

    /// <summary>So much lower it lies clear of a fanfare, and of the figures of a new level below that.</summary>
    private const float BelowNews = 85, BelowLevel = 185;

    /// <summary>The text of the next tip.</summary>
    public static string m_contentStr
    {
        get;
        set => (field, m_isAboutPlace) = (value, false);
    } = "";

    /// <summary>The tip is about what goes on around the hero, and leaves when a page opens.</summary>
    public static bool m_isAboutPlace;

    private Node? m_position;
    private Node? m_spTipsRoot;
    private Node? m_footRoot;
    private int m_tipsTotalCount;
    private int m_expTipsDepth = FirstDepth;

    protected override int SpecialDepth => 930;

    public override void InitWindow(bool open, int state)
    {
        var wasOpen = m_open;
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (!open || state is not (0 or 1 or 3))
        {
            return;
        }
        // What counts down at the foot leaves the player his time to read the line above.
        SetActive(m_position, state == 0 || (state == 3 && wasOpen && m_position?.OwnActive == true));
        SetActive(m_spTipsRoot, state == 1);
        SetActive(m_footRoot, state == 3);
        switch (state)
        {
            case 0:
                var words = GetTrans(m_position, "valueLabel");
                SetLabel(words, m_contentStr);
                GetTrans("place")?.LocalPosition = default;
                MakeWay();
                if (words?.Get<Label>() is { } label)
                {
                    // No wider than it must be: it lies over the tabs of tasks and over the map.
                    GetTrans(m_position, "bg")?.Get<Widget>()?.Width = (int)label.PrintedSize.X + Margin;
                }
                SetTweenActive(m_position);
                break;
            case 1:
                GenTipsIndependently(m_spTipsRoot, m_contentStr);
                break;
            case 3:
                var line = GetTrans(m_footRoot, "footLabel");
                SetLabel(line, m_contentStr);
                AutoSetBgScale(GetTrans(m_footRoot, "bg"), line, new(40, 12, 40, 14));
                SetTweenActive(m_footRoot);
                break;
        }
    }

    public void GenTipsIndependently(Node? rootNode, string text)
    {
        if (rootNode == null || ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, "constellation_exp_tip") is not Node tip)
        {
            return;
        }
        TarvoUITools.SetParent(rootNode, tip);
        tip.SetLayer(m_layer, true);
        tip.OwnActive = true;
        SetLabel(GetTrans(tip, "valueLabel"), text);
        if (tip.Get<Panel>() is { } panel)
        {
            panel.Depth = m_expTipsDepth++;
        }
        m_tipsTotalCount++;
        var tweens = tip.GetAllBelow<Tween>(withInactive: true);
        tweens.ForEach(tween => tween.Restart());
        if (tweens.Count > 0)
        {
            tweens[0].ClearFinished();
            tweens[0].AddFinished(() =>
            {
                tip.OwnActive = false;
                if (--m_tipsTotalCount < 1)
                {
                    m_expTipsDepth = FirstDepth;
                }
            });
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_open)
        {
            MakeWay();
        }
    }

    /// <summary>The window may be about the same as the message, and open after it.</summary>
    private void MakeWay()
    {
        if (TarvoWindowMgr.Instance?.IsWindowInUse() != true)
        {
            var isLevelShown = TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.tip_lvlup_ui_window) == true;
            if (HandlePrimaryWindow.IsMenuShown)
            {
                GetTrans("place")?.LocalPosition = new(HandlePrimaryWindow.BesideMenu, -BelowNews, 0);
            }
            else if (isLevelShown || HandleMessageTopLabelWindow.IsSpeaking)
            {
                GetTrans("place")?.LocalPosition = new(0, isLevelShown ? -BelowLevel : -BelowNews, 0);
            }
            return;
        }
        // A talk has its words below.
        GetTrans("place")?.LocalPosition = NoInputAutoSys.IsTalking ? default : new(0, -BelowWindows, 0);
        if (m_isAboutPlace)
        {
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_position, m_spTipsRoot, m_footRoot) = (GetTrans("position"), GetTrans("spTipsRoot"), GetTrans("footRoot"));
        m_position?.Get<Tween>()?.AddFinished(() =>
        {
            if (m_footRoot?.OwnActive == true)
            {
                SetActive(m_position, false);
            }
            else
            {
                CloseSelf();
            }
        });
        m_footRoot?.Get<Tween>()?.AddFinished(() => CloseSelf());
    }
}
