namespace Client;

/// <summary>Lies over all other windows during play: broadcasts, a strip for notices, and the effects of a level or a task that is done.</summary>
public sealed partial class HandleMessageTopLabelWindow : WindowRoot
{
    private const int LevelUpDelay = 81110;
    private const float EffectSeconds = 3;
    private const string TaskFanfare = "fx_renwuwancheng", LevelFanfare = "fx_shengji_ui";

    /// <summary>The timer that hides each effect that shows.</summary>
    private readonly Dictionary<string, int> _hiding = [];

    private Node? m_noticeTrans1, m_noticeTrans2;

    /// <summary>A fanfare or a notice shows where short messages begin.</summary>
    public static bool IsSpeaking =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.msgeverywhere_ui_window) is HandleMessageTopLabelWindow { m_open: true } window
        && (window.Node.Find(LevelFanfare) != null || window._hiding.Keys.Any(effect => window.GetTrans(effect) is { Active: true }));

    protected override int SpecialDepth => 1060;

    /// <param name="state">1 lets several fingers touch, 0 doesn't; 3 tells that a task is done.</param>
    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (!open)
        {
            SetActive(m_noticeTrans1, false);
            return;
        }
        if (state is 0 or 1)
        {
            SetMultiTouch(state == 1);
        }
        SetActive(m_noticeTrans2, false);
        // Lines that came while he was in a level by himself show now.
        m_isChatInfoLineUpOver = m_systemChatInfoList.Count == 0;
        StartNextLine();
        SetActive("fx_flowers_paomadeng", false);
        SetActive(TaskFanfare, false);
        // Greater news speaks for the task too.
        if (state == 3 && PopupWindowManager.getinstance() is { IsExplaining: false, IsShowingLevel: false })
        {
            Play(TaskFanfare, EffectSeconds);
        }
    }

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.PrimaryRedPacketModule, "hongbaoRoot");
        RegisterModule(ModuleType.DanMuModule, "DanMu");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_noticeTrans1, m_noticeTrans2) = (GetTrans("notice_root1"), GetTrans("notice_root2"));
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_NoticeText, ShowNotice);
        events.AddHandler(Event.UI_Msg_PlayerLvUp, () => After(ConstantsData.GetValue(LevelUpDelay), ShowLevelUp));
        events.AddHandler(Event.RuyifangDraw, TakeDelayedLines);
        events.AddHandler(Event.UI_Msg_SystemBroadNewMsg, OnBroadcast);
        events.AddHandler(Event.UI_Msg_SyncInfoList, OnLines);
        events.AddHandler(Event.OpenNewWin, () => MakeRoomForBar(null));
        events.AddHandler(Event.UI_Msg_CloseWindow, window => MakeRoomForBar(window));
        events.AddHandler(Event.UI_Msg_AcceptWeeklyTask, () => Play("fx_lingquchenggong", EffectSeconds));
    }

    private void ShowNotice(string text, int? seconds)
    {
        if (seconds is { } time)
        {
            ShowStrip(text, time);
        }
        else
        {
            ShowTips(text);
        }
    }

    private void TakeDelayedLines()
    {
        if (CChatSys.isDelayMsg)
        {
            TakeNewLines();
            CChatSys.isDelayMsg = false;
        }
    }

    private void OnBroadcast(int kind)
    {
        const int Broadcast = 10;
        if (m_open && kind == Broadcast)
        {
            CheckNewLine();
        }
    }

    private void OnLines(object news)
    {
        if (news is CChatSys.CSystemChatInoItem line)
        {
            m_systemChatInfoList.Add(line);
        }
        else if (news is true)
        {
            m_systemChatInfoList = [.. NewLines];
        }
    }

    private void MakeRoomForBar(TarvoWindowEnum? closing)
    {
        // The banner of a level takes its headline along.
        if (closing == TarvoWindowEnum.tip_lvlup_ui_window || PopupWindowManager.getinstance().IsExplaining)
        {
            EndFanfares();
        }
        var isBelowBar = TarvoWindowMgr.Instance!.GetOpenedWindowLs()
            .Exists(window => window.m_currentWindowEnum != closing && window.GetModuleByType(ModuleType.topBarRoot) != null);
        m_noticeTrans2?.LocalPosition = new(0, isBelowBar ? -5 : 32, 0);
    }

    private void EndFanfares()
    {
        SetActive(TaskFanfare, false);
        Node.Find(LevelFanfare)?.Destroy();
    }

    private int After(float seconds, Action action) => TimerSys.Instance.AddTimerEventByLeftTime(() =>
    {
        if (!IsDestroyed)
        {
            action();
        }
    }, seconds);

    /// <summary>Shows one of the window's effects from its beginning.</summary>
    private void Play(string effect, float seconds)
    {
        if (_hiding.Remove(effect, out var timer))
        {
            TimerSys.Instance.RemoveTimerEvt(timer);
        }
        Replay(GetTrans(effect));
        _hiding[effect] = After(seconds, () => SetActive(effect, false));
    }

    private void ShowStrip(string text, float seconds)
    {
        const int Margin = 80;
        Play("notice_root1", seconds);
        var label = GetTrans(m_noticeTrans1, "txt_notice");
        SetLabel(label, text);
        GetTrans(m_noticeTrans1, "bg1")?.Get<Widget>()?.Width = (int)GetWidgetVec(label).X + Margin;
    }

    private void ShowLevelUp()
    {
        // One level may be told of twice.
        if (!PopupWindowManager.IsPictureTaken && Node.Find(LevelFanfare) == null
            && TarvoUITools.MakeChild(Node, RessType.RT_UIItem, LevelFanfare) is { } effect)
        {
            SetActive(TaskFanfare, false);
            After(EffectSeconds, effect.Destroy);
        }
    }
}
