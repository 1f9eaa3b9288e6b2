namespace Client;

/// <summary>Lies over all other windows during play: broadcasts, a strip for notices, and the effects of a level or a task that is done.</summary>
public sealed partial class HandleMessageTopLabelWindow : WindowRoot
{
    private const float EffectSeconds = 3;
    private const string TaskFanfare = "fx_renwuwancheng", LevelFanfare = "fx_shengji_ui";

    /// <summary>The timer that hides each effect that shows.</summary>
    private readonly Dictionary<string, int> _hiding = [];

    private Node? m_noticeTrans1, m_noticeTrans2;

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
        m_isChatInfoLineUpOver = true;
        SetActive(m_noticeTrans2, false);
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
        foreach (var id in (EEventType[])[
            EEventType.UI_Msg_NoticeText, EEventType.UI_Msg_PlayerLvUp, EEventType.RuyifangDraw, EEventType.UI_Msg_SystemBroadNewMsg,
            EEventType.UI_Msg_SyncInfoList,
            EEventType.OpenNewWin, EEventType.UI_Msg_CloseWindow, EEventType.UI_Msg_AcceptWeeklyTask])
        {
            EventSys.Instance.AddHandler(id, OnEvent);
        }
    }

    private void OnEvent(EEventType id, object? param1, object? param2)
    {
        const int LevelUpDelay = 81110, Broadcast = 10;
        switch (id)
        {
            case EEventType.UI_Msg_NoticeText when float.TryParse($"{param2}", out var seconds):
                ShowStrip($"{param1}", seconds);
                break;
            case EEventType.UI_Msg_NoticeText:
                ShowTips($"{param1}");
                break;
            case EEventType.UI_Msg_PlayerLvUp:
                After(ConstantsData.GetValue(LevelUpDelay), ShowLevelUp);
                break;
            case EEventType.RuyifangDraw when CChatSys.isDelayMsg:
                TakeNewLines();
                CChatSys.isDelayMsg = false;
                break;
            case EEventType.UI_Msg_SystemBroadNewMsg when m_open && param1 is Broadcast:
                CheckNewLine();
                break;
            case EEventType.UI_Msg_SyncInfoList when param1 is CChatSys.CSystemChatInoItem line:
                m_systemChatInfoList.Add(line);
                break;
            case EEventType.UI_Msg_SyncInfoList when param1 is true:
                m_systemChatInfoList = [.. NewLines];
                break;
            case EEventType.OpenNewWin or EEventType.UI_Msg_CloseWindow:
                if (PopupWindowManager.getinstance().IsExplaining)
                {
                    SetActive(TaskFanfare, false);
                    Node.Find(LevelFanfare)?.Destroy();
                }
                var closing = id == EEventType.OpenNewWin ? null : param1 as TarvoWindowEnum?;
                var isBelowBar = TarvoWindowMgr.Instance!.GetOpenedWindowLs()
                    .Exists(window => window.m_currentWindowEnum != closing && window.GetModuleByType(ModuleType.topBarRoot) != null);
                m_noticeTrans2?.LocalPosition = new(0, isBelowBar ? -5 : 32, 0);
                break;
            case EEventType.UI_Msg_AcceptWeeklyTask:
                Play("fx_lingquchenggong", EffectSeconds);
                break;
        }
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
        SetActive(effect, false);
        SetActive(effect, true);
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
        if (Node.Find(LevelFanfare) == null && TarvoUITools.MakeChild(Node, RessType.RT_UIItem, LevelFanfare) is { } effect)
        {
            SetActive(TaskFanfare, false);
            After(EffectSeconds, effect.Destroy);
        }
    }
}
