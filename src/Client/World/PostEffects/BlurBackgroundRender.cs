/*
 * Puts a picture behind a window while that window is shown. OnEnabled finds the window and calls
 * OnStartRender, which asks the camera for blur and sets the texture at once or at the end of the
 * frame. OnLateFrame then follows the effect's current texture, and OnDisabled ends it. The static
 * list of active backdrops is shared, so the blur is switched off when the last one has gone.
 */
namespace Client;

/// <summary>A window's backdrop: the blurred scene, or a painted picture where the quality allows no blur.</summary>
public sealed class BlurBackgroundRender : Component
{
    private static readonly List<BlurBackgroundRender> m_backgroundRenderList = [];

    /// <summary>Else the scene itself stays to be seen.</summary>
    public bool isShowBlurBgOnLowPerformanceDevice = true;

    public WindowRoot? m_windowRoot;

    private TextureView? m_uiTexture;
    private UiRoot? m_uiRoot;
    private BlurPostprocess? m_BlurPostprocess;
    private bool m_isRender;

    private Texture? Blurred => m_BlurPostprocess?.m_RenderTexture;

    /// <summary>
    /// A camera that is missing, destroyed or set to draw no layers counts as off.
    /// </summary>
    public static bool IsMainCameraEnabled() => FollowCamera.m_Camera is { IsDestroyed: false, LayerMask: not 0 };

    public static bool IsBlurEffectOn() => QualitySys.Instance.CheckEnableCameraEffect(CameraEffectType.BlurOptimized);

    public static bool IsInPlot() => MapMgr.Instance?.CurrentMapType switch
    {
        enPworldMapType.enPworldMapType_SinglePlot => true,
        enPworldMapType.enPworldMapType_OnlienFuben => OnlineFubenMap.Instance.m_IsPlot,
        _ => false,
    };

    public void OnStartRender()
    {
        // A backdrop already listed neither enters twice nor asks for the blur again; a double
        // entry would keep the list from emptying.
        if (!m_backgroundRenderList.Contains(this))
        {
            m_backgroundRenderList.Add(this);
            EventSys.Instance?.AddEventNow(Event.UIBlur, m_windowRoot?.playAnimOnOpen == true ? FollowCamera.BlurIn : FollowCamera.BlurOn);
        }
        m_isRender = true;
        (m_uiTexture = Node.GetOrAdd<TextureView>()).Texture = null;
        m_BlurPostprocess = Camera.Main?.Node.Get<PostprocessChainBehavior>()?.m_PostprocessChain?.GetPostprocess<BlurPostprocess>();
        // No wait is needed if the effect already has a picture, or if quality rules blur out and
        // none will come.
        if (Blurred != null || !IsBlurEffectOn())
        {
            SetTexture();
        }
        else
        {
            // Hidden until the frame ends, as the view has no texture yet.
            m_uiTexture.Enabled = false;
            StartRoutine(SetRenderTexture());
        }
    }

    public void OnEndRender()
    {
        m_isRender = false;
        m_uiTexture?.Texture = null;
        m_backgroundRenderList.Remove(this);
        // While another window still has a backdrop, the blur stays on for it.
        if (m_backgroundRenderList.Count == 0)
        {
            EventSys.Instance?.AddEventNow(Event.UIBlur, m_windowRoot?.playAnimOnClose == true ? FollowCamera.BlurOut : FollowCamera.BlurOff);
        }
    }

    /// <summary>The camera draws its first blurred picture meanwhile.</summary>
    public IEnumerator SetRenderTexture()
    {
        yield return Wait.FrameEnd;
        SetTexture();
    }

    public void SetTexture()
    {
        // The condition also sets whether the view is seen. Without a blurred picture it stays
        // visible if the painted one is allowed, or if the main camera is off and there is no
        // scene to look at.
        if (m_uiTexture != null && (m_uiTexture.Enabled = Blurred != null || isShowBlurBgOnLowPerformanceDevice || !IsMainCameraEnabled()))
        {
            m_uiTexture.Texture = Blurred ?? TextureManager.Instance.LoadTexture("fade_blur");
        }
    }

    public void OnChangeSize()
    {
        if (m_uiRoot != null && m_uiTexture != null)
        {
            // The width follows the screen's shape: an active height of 720 on 1920 by 1080 gives
            // 1280. Multiplying before dividing keeps the whole-number result exact, and a screen
            // height of 0 counts as 1.
            m_uiTexture.AspectMode = AspectMode.Free;
            (m_uiTexture.Height, m_uiTexture.Width) = (m_uiRoot.activeHeight,
                m_uiRoot.activeHeight * (int)App.ScreenSize.X / Math.Max((int)App.ScreenSize.Y, 1));
        }
    }

    protected override void OnEnabled()
    {
        // This can only turn the permission off. Once the component was enabled under one of these
        // talking windows, it stays off until other code sets it.
        isShowBlurBgOnLowPerformanceDevice &= TarvoWindowMgr.Instance?.GetCurWindowRoot()?.m_currentWindowEnum is not (TarvoWindowEnum.dialog_ui_window
            or TarvoWindowEnum.plot_ui_window or TarvoWindowEnum.task_npc_ui_window or TarvoWindowEnum.npc_showing_ui_window);
        if (m_isRender)
        {
            return;
        }
        m_windowRoot ??= Node.GetAbove<WindowRoot>();
        m_uiRoot = Node.GetAbove<UiRoot>();
        OnStartRender();
        App.Resized += OnChangeSize;
        OnChangeSize();
    }

    protected override void OnLateFrame()
    {
        // The effect replaces its texture when the size changes, so the reference is fetched again
        // each frame.
        if (m_uiTexture != null && Blurred != null)
        {
            (m_uiTexture.Texture, m_uiTexture.Enabled) = (Blurred, true);
        }
    }

    protected override void OnDisabled()
    {
        App.Resized -= OnChangeSize;
        if (m_isRender)
        {
            OnEndRender();
        }
    }
}
