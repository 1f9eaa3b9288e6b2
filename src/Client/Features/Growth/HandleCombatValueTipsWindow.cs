namespace Client;

/// <summary>Lets the hero's power roll up to its new figure, and leaves by itself.</summary>
public sealed class HandleCombatValueTipsWindow : WindowRoot
{
    private const int Depth = 1075;
    private const float ShownSeconds = 2.2f;

    /// <summary>So much lower it lies clear of what the gift for a level consists of, and of what flies into the bag.</summary>
    private const float BelowGifts = 66, BelowIcons = 56;

    /// <summary>So much higher it lies clear of the bar of who gathers something.</summary>
    private const float AboveBar = 36;

    public static int m_oldCombatValue, m_newCombatValue;

    private Tween? m_tweenPos, m_tweenScale, m_tweenAlpha;
    private Node? m_FxTiSheng, _place;
    private Routine? _fxSwitch;
    private float m_tweenPosDuration, m_windowShowTime;
    private int m_currentCombatValue;
    private bool m_up = true, m_closing;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false, Depth);
        base.InitWindow(open, state);
        if (open)
        {
            InitWindowDetail();
        }
        else
        {
            SetActive(m_FxTiSheng, false);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _place = GetTrans("place");
        var moving = GetTrans("tweenPos");
        (m_tweenPos, m_tweenScale, m_tweenAlpha) = (moving?.Get<TweenPosition>(), moving?.Get<TweenScale>(), moving?.Get<TweenAlpha>());
        m_tweenPosDuration = m_tweenPos?.Duration ?? 0;
        m_FxTiSheng = GetTrans("fx_zhanli_tisheng");
        GetTrans("anchor")?.Get<CornerAnchor>()?.camera = m_cameraStruct?.m_camera;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsWindowActive)
        {
            Stand();
        }
        var seconds = GameRoot.m_gameTime - m_windowShowTime - m_tweenPosDuration;
        if (!IsWindowActive || seconds < 0)
        {
            return;
        }
        var rolled = (int)(m_oldCombatValue + (Math.Min(seconds, 1) * (m_newCombatValue - m_oldCombatValue)));
        rolled = seconds >= 1 ? m_newCombatValue : m_up ? Math.Min(rolled, m_newCombatValue) : Math.Max(rolled, m_newCombatValue);
        if (rolled != m_currentCombatValue)
        {
            SetLabel(GetTrans("ToNum"), m_currentCombatValue = rolled);
        }
        if (seconds > ShownSeconds && !m_closing)
        {
            m_closing = true;
            Play(false);
            m_tweenPos?.AddFinished(Leave, once: true);
        }
    }

    private void InitWindowDetail()
    {
        (m_closing, m_windowShowTime, m_currentCombatValue) = (false, GameRoot.m_gameTime, m_oldCombatValue);
        Stand();
        m_tweenPos?.ClearFinished();
        if (m_oldCombatValue == m_newCombatValue)
        {
            CloseSelf();
        }
        SetLabel(GetTrans("ToNum"), m_oldCombatValue);
        m_up = m_oldCombatValue < m_newCombatValue;
        SetActive("upIcon", m_up);
        SetActive("offsetNum", m_up);
        SetActive("DownIcon", !m_up);
        SetActive("offsetNumDown", !m_up);
        SetLabel(GetTrans(m_up ? "offsetNum" : "offsetNumDown"), Math.Abs(m_newCombatValue - m_oldCombatValue));
        if (m_up)
        {
            _fxSwitch?.Stop();
            SetActive(m_FxTiSheng, false);
            AudioSys.Instance.PlayEffect("UI/UI_zhanlitisheng");
            _fxSwitch = StartRoutine(SetFxState(true));
        }
        Play(true);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshNewCombatValueWindow);
    }

    /// <summary>A talk may begin meanwhile, and has its words below.</summary>
    private void Stand() => _place?.LocalPosition = TarvoWindowMgr.Instance is not { } windows ? default
        : new(HandlePrimaryWindow.IsMenuShown ? HandlePrimaryWindow.BesideMenu : 0, windows.CheckWindowOpen(TarvoWindowEnum.upgrade_ui_window) ? -BelowGifts
            : TaskCollectionSys.TaskWinodw is { isInCollecting: true } ? AboveBar : windows.IsWindowInUse() ? 0 : -BelowIcons, 0);

    private IEnumerator SetFxState(bool on)
    {
        SetActive(m_FxTiSheng, on);
        yield return null;
    }

    private void Play(bool forward)
    {
        m_tweenPos?.Play(forward);
        m_tweenScale?.Play(forward);
        m_tweenAlpha?.Play(forward);
    }

    private void Leave()
    {
        m_windowShowTime = float.MaxValue;
        foreach (var label in (ReadOnlySpan<string>)["ToNum", "offsetNum", "offsetNumDown"])
        {
            SetLabel(GetTrans(label), "");
        }
        CloseSelf();
    }
}
