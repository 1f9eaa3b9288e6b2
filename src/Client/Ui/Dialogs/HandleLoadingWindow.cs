namespace Client;

/// <summary>Covers each change of scene with a picture, a bar that moves, and a tip that changes. It closes itself when all is ready.</summary>
public sealed class HandleLoadingWindow : WindowRoot
{
    private const float TipSeconds = 3;
    private const float FirstProgress = 0.2f;

    /// <summary>Seconds without any progress after which the player is asked.</summary>
    private const float Patience = 30;
    private const int FixedTip = 603;

    /// <summary>The scene's share of the bar; the rest is for getting the new state ready.</summary>
    private const float SceneShare = 0.25f;

    private float slideValue;
    private float m_forceBGWidth = 850;
    private bool m_loadingWinClosing;
    private int _lastFrame;
    private int _nextTip = -1;
    private int _nextPicture = -1;
    private Node? _marker;
    private (EGameStateType State, StartData? Data, float Progress) _reached;
    private float _stuck;
    private Trouble? _question;

    /// <summary>The window covers the screen, so that the old scene may go.</summary>
    public static bool m_inLoadingDone { get; private set; } = true;

    /// <summary>No loading screen is up.</summary>
    public static bool m_loadingOver { get; private set; } = true;

    protected override int SpecialDepth => 1050;

    /// <summary>Whether it is one of the phones on which the full resolution is too slow.</summary>
    public static bool IsTargetDevice(string deviceName) => deviceName.Contains("HUAWEI") && (deviceName.Contains("P7") || deviceName.Contains("P6"));

    /// <summary>Fills the screen, with a coarser picture where the windows' quality is low.</summary>
    public static void ChangeAndroidResolution()
    {
        var (width, height) = (App.ScreenSize.X, App.ScreenSize.Y);
        var wanted = QualitySys.Instance.GetQualityLevelByType(QualityType.UIQuality) switch { 0 => 480, 1 => 600, _ => height };
        App.FillScreen?.Invoke((int)(width * wanted / height), (int)wanted);
    }

    /// <summary>Opens the window unless it is open; its pictures stay loaded.</summary>
    public static void Open()
    {
        if (TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        if (windows.CheckWindowOpen(TarvoWindowEnum.loading_ui_window))
        {
            // It may be about to close, as the last change has just ended.
            (windows.GetWindowRoot(TarvoWindowEnum.loading_ui_window) as HandleLoadingWindow)?.BeginAnew();
        }
        else
        {
            m_inLoadingDone = false;
            windows.InitWindowDic(TarvoWindowEnum.loading_ui_window, RessType.RT_LoadingUI, RessStorgeType.RST_Always);
            windows.SetWindowStatus(TarvoWindowEnum.loading_ui_window, true);
            // Nothing may wait for a window that can't be had.
            m_inLoadingDone = true;
        }
    }

    public override void InitWindow(bool open, int state)
    {
        if (open)
        {
            EventSys.Instance?.AddEvent(Event.HideRedPacketInPrimaryWindow);
        }
        base.InitWindow(open, state);
        EventSys.Instance?.AddEvent(Event.UI_Msg_SetBarragemState, open);
        m_loadingOver = !open;
        StopChanging();
        _question?.Dismiss();
        (_question, _stuck) = (null, 0);
        if (!open)
        {
            return;
        }
        BeginAnew();
        SetActive("background", true);
        SetActive("P_Root", state != 1);
        var version = Version.Instance;
        if (version.CheckIsPrePublish() && (version.CheckIsOversea() || version.CheckIsRuvexChannel()))
        {
            SetActive("progess", false);
            SetActive(_marker, false);
        }
        if (version.CheckIsPrePublish() && version.CheckIsVietnam())
        {
            SetActive(TryGetTrans("logo_kestrum"), false);
        }
        if (state != 1)
        {
            ChangeTip();
            // The edition's own picture, until the server's ones have come.
            if (GetTrans("bg_miaoshu")?.Get<TextureView>()?.Texture == null)
            {
                DownloadStreamingTextureSys.Instance.DownloadTexture2DByType(StreamingTextureType.defauleLoginBg, this, ShowPicture);
            }
            if (!Version.Instance.CheckIsPrePublish())
            {
                ChangePicture();
            }
        }
        m_inLoadingDone = true;
    }

    /// <summary>Closes at once, however far it is.</summary>
    public void CloseLoading() => CloseIn(1);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_forceBGWidth = GetTrans("fore_bg")?.Get<Widget>()?.Width ?? m_forceBGWidth;
        _marker = GetTrans("yuhu_root");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!m_open)
        {
            return;
        }
        // No timer: signing out stops those.
        if (m_loadingWinClosing && Clock.Frame >= _lastFrame)
        {
            CloseSelf();
            EventSys.Instance?.AddEvent(Event.LoadingStateFinish);
            return;
        }
        var progress = LoadingState.m_loadSceneComplete
            ? SceneShare + ((1 - SceneShare) * BaseGameState.ProgressValue) : SceneShare * LoadingState.LoadingProgress;
        WatchProgress();
        // A bar that glides tells more than one that jumps.
        ShowProgress(Math.Max(FirstProgress, Geometry.MoveTowards(slideValue, progress, Clock.RealDelta * 3)));
        if (Math.Abs(slideValue - 1) <= 0.001f)
        {
            CloseIn(MapMgr.Instance?.CurrentMapType is enPworldMapType.enPworldMapType_GuoGuanZhanJiang
                or enPworldMapType.enPworldMapType_SingleClimbeTower ? 6 : 1);
        }
    }

    /// <summary>An answer may never come, or a system not start. The change of scene, and a connection that is down, are dealt with by others.</summary>
    private void WatchProgress()
    {
        var states = GameStateMgr.Instance;
        var scene = states.GetState(states.GetCurStateType()) as SceneBaseState;
        if (_reached != (states.GetCurStateType(), scene?.Received, BaseGameState.ProgressValue))
        {
            _question?.Dismiss();
            (_question, _stuck) = (null, 0);
            _reached = (states.GetCurStateType(), scene?.Received, BaseGameState.ProgressValue);
        }
        else if (_reached.State == EGameStateType.LoadingState || !CNetSys.Instance.CheckConnected() || Trouble.Current != null)
        {
            _stuck = 0;
        }
        // While the computer slept, nobody waited.
        else if ((_stuck += Math.Min(Clock.RealDelta, 1)) > Patience)
        {
            Log.Error($"Nothing goes on behind the loading picture: {_reached}.");
            (string, Action) leave = ("Back to login", static () => EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut));
            _question = scene == null ? Trouble.Ask("This part of the game does not get ready.", leave)
                : Trouble.Ask("The game server has not sent all that is needed.", ("Ask again", scene.LoadMainCityData), leave);
        }
    }

    private void CloseIn(int frames)
    {
        if (!m_loadingWinClosing)
        {
            m_loadingWinClosing = true;
            _lastFrame = Clock.Frame + frames;
        }
    }

    private void BeginAnew()
    {
        m_loadingWinClosing = false;
        ShowProgress(FirstProgress);
    }

    private void ShowProgress(float progress)
    {
        slideValue = progress;
        SetSlider(GetTrans("progess"), progress);
        if (_marker != null)
        {
            _marker.LocalPosition = new((m_forceBGWidth * progress) - (m_forceBGWidth / 2), _marker.LocalPosition.Y, 0);
        }
    }

    private void ChangeTip()
    {
        if (Version.Instance.CheckIsPrePublish() || Version.Instance.CheckIsiOSOfficialPackage())
        {
            SetLabel(GetTrans("label_tips"), TextData.GetText(FixedTip));
            return;
        }
        var tips = TableLoader.Instance.All<ResLoadingText>();
        if (tips.Length > 0)
        {
            var tip = tips[Dice.Shared.Range(0, tips.Length)];
            SetLabel(GetTrans("label_tips"), tip.title + tip.information);
        }
        _nextTip = TimerSys.Instance.AddTimerEventByLeftTime(ChangeTip, TipSeconds);
    }

    private void ChangePicture()
    {
        LoadingBgSys.Instance?.GetTexture(ShowPicture);
        if (ConstantsData.GetIntValue(917001) is > 0 and var seconds)
        {
            _nextPicture = TimerSys.Instance.AddTimerEventByLeftTime(ChangePicture, seconds);
        }
    }

    private void ShowPicture(Texture picture)
    {
        if (GetTrans("bg_miaoshu")?.Get<TextureView>() is { } view)
        {
            TarvoUITools.Cover(view, picture);
        }
    }

    private void StopChanging()
    {
        TimerSys.Instance.RemoveTimerEvt(_nextTip);
        TimerSys.Instance.RemoveTimerEvt(_nextPicture);
    }
}
