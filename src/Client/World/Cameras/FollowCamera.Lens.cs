/*
 * Applies the picture effects that the quality settings allow and plays those that events ask for.
 * InitEffects registers the handlers and calls UpdateCameraEffect, which finds the chain of
 * effects on the first child node, keeps it, and switches bloom, glow and flares. It runs again
 * when the quality changes and before each blur of the interface, so it must bear being repeated.
 * In each frame with a target, OnLateFrame calls UpdateDOF and UpdateLightFlare, which moves the
 * flare's fade on and now and then casts a ray towards the sun.
 */
namespace Client;

/// <summary>What happens to the camera's picture: glow, rays and flares as the quality allows, blurs when they are asked for.</summary>
public partial class FollowCamera
{
    /// <summary>What <see cref="Event.UIBlur"/> carries: at once, or fading.</summary>
    public const int BlurOn = 1, BlurOff = 2, BlurIn = 3, BlurOut = 4;

    /// <summary>How much brighter than white lanterns burn where bloom can show it.</summary>
    private const float LanternGlow = 3.2f;

    private const string PlotEffect = PathUtils.ResourceRefPath + "Prefab/MapElement/fx_ui_xiangwei.prefab";
    private const float PlotSeconds = 3;

    /// <summary>Keeps the hero sharp and blurs the rest.</summary>
    public static bool m_EnableDOF;

    /// <summary>
    /// Reused for each ray, so that the repeated checks allocate nothing; it has room for 32 hits.
    /// </summary>
    private readonly RayHit[] _beforeSun = new RayHit[32];
    private PostprocessChainBehavior? m_PostprocessChainBehavior;
    private BlurPostprocess? m_BlurPostprocess;
    private DOFPostprocess? m_DOFPostprocess;
    private Interpolator<float>? m_lightFlareAlphaInterpolator;
    /// <summary>
    /// Seconds gathered since the last ray; they grow only while the flares are running.
    /// </summary>
    private float m_lightFlareUpdateTime;
    /// <summary>
    /// True from the arrival of the swirl's instance, not from the request, until its timer ends.
    /// </summary>
    private bool m_IsPlayingPlotFx;

    public static void EnableLightFlare(bool enable) => ProFlareSetUpController.Instance?.OpenEffect(enable && Allows(CameraEffectType.LightFlare), false);

    public void EnableCameraImageEffect() => UpdateCameraEffect();

    public void UpdateCameraEffect()
    {
        // Without a child node this stays null and the method leaves below; a later call tries
        // again.
        m_PostprocessChainBehavior ??= Node.Children.ElementAtOrDefault(0)?.GetOrAdd<PostprocessChainBehavior>();
        if (m_PostprocessChainBehavior is not { m_PostprocessChain: { } chain } lens)
        {
            return;
        }
        m_BlurPostprocess ??= chain.GetOrCreatePostprocess<BlurPostprocess>(false);
        m_DOFPostprocess ??= chain.GetOrCreatePostprocess<DOFPostprocess>(false);
        var glows = Allows(CameraEffectType.Bloom);
        lens.ShareSun(glows);
        lens.TogglePostprocess<BloomPostprocess>(glows);
        // The value is global to the materials, so it has to be set back to 0 when bloom is no
        // longer allowed.
        Material.Global.SetFloat("_Glow", glows ? LanternGlow : 0);
        EnableLightFlare(true);
        // Created once, so that a change of quality doesn't cut off a fade under way. Until then
        // no ray is cast for the flare.
        m_lightFlareAlphaInterpolator ??= new(Geometry.Lerp, LightFlareAlphaChange);
    }

    public void HandleCameraRadialBlur(RadialBlurType type, CameraRadialBlur? step)
    {
        // One that stays must end, even if the quality was lowered meanwhile.
        if (step != null && (type == RadialBlurType.reduce || Allows(CameraEffectType.RadiaBlur)))
        {
            // The blur lasts from the first time to the second: (0.5, 2) gives 1.5 seconds. If the
            // chain has no motion blur, nothing happens.
            m_PostprocessChainBehavior?.m_PostprocessChain?.GetPostprocess<MotionBlurPostprocess>()
                ?.SetBlurState(type, step.maxBlurDist, step.m_time.Y - step.m_time.X, step.strength);
        }
    }

    public void HandleCameraUIBlur(int code)
    {
        // Fetches the blur if an earlier attempt found no chain yet.
        UpdateCameraEffect();
        if (m_BlurPostprocess is not { } blur)
        {
            return;
        }
        // BlurOut leaves the switch alone, since turning the blur off here would cut its fade
        // short. BlurOff gives false whatever the quality.
        if (code != BlurOut)
        {
            blur.IsEnabled = code is BlurOn or BlurIn && Allows(CameraEffectType.BlurOptimized);
        }
        if (code is BlurIn or BlurOut)
        {
            blur.ForwardPlay = code == BlurIn;
        }
        else
        {
            blur.ShowFully();
        }
    }

    /// <summary>Fades the flare while a wall hides the sun.</summary>
    public void UpdateLightFlare()
    {
        m_lightFlareAlphaInterpolator?.Update();
        // The time is added within the condition, and only if the flares are running. With an
        // interval of 0.2 and frames of 0.06, the fourth frame reaches 0.24 and casts the ray.
        if (ProFlareSetUpController.Instance is { IsRunning: true } flares && (m_lightFlareUpdateTime += Clock.Delta) > flares.m_updateInterval)
        {
            m_lightFlareUpdateTime = 0;
            HandleRaysHitLightFlare(flares);
        }
    }

    /// <summary>The swirl with which a story begins and ends.</summary>
    public void HandlePlayeSinglePlotFx()
    {
        // The sound plays on each call, even while the swirl is still showing.
        AudioSys.Instance?.PlayEffect("UI/UI_xiangwei");
        if (!m_IsPlayingPlotFx)
        {
            GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(PlotEffect, OnFxCreate, null, false);
        }
    }

    private static bool Allows(CameraEffectType effect) => QualitySys.Instance.CheckEnableCameraEffect(effect);

    private static void LightFlareAlphaChange(float alpha) => ProFlareSetUpController.Instance?.SetFlareAlpha(alpha);

    private void InitEffects()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.ShakeCamera_End, HandleStopSkaking);
        // Shaking, zoom, shift and radial blur go through UnlessFiltered. The end of a shake is
        // registered directly, so that filter has no say in it.
        events.AddHandler(Event.ShakeCamera, (shake, isForced) => UnlessFiltered(() => HandleStartShaking(shake, isForced)));
        events.AddHandler(Event.ZoomCamera, (time, distance) => UnlessFiltered(() => HandleStartZoom(time, distance)));
        events.AddHandler(Event.TranslateCamera, (time, distance) => UnlessFiltered(() => HandleStartTranslate(time, distance)));
        events.AddHandler(Event.RadialBlur, (type, blur) => UnlessFiltered(() => HandleCameraRadialBlur(type, blur)));
        events.AddHandler(Event.UIBlur, HandleCameraUIBlur);
        events.AddHandler(Event.ManualChangeQuality, UpdateCameraEffect);
        events.AddHandler(Event.PlaySinglePlotFx, HandlePlayeSinglePlotFx);
        // Applies the present quality now, without waiting for a change of it.
        UpdateCameraEffect();
    }

    /// <summary>
    /// Needs a target, which OnLateFrame has checked before. The focus is set anew in each frame
    /// because the target can change, and the blur depends on the permission for bloom.
    /// </summary>
    private void UpdateDOF()
    {
        if (m_DOFPostprocess != null && target!.GetOwner().gameObject is { } model)
        {
            m_DOFPostprocess.IsEnabled = m_EnableDOF && Allows(CameraEffectType.Bloom);
            m_DOFPostprocess.m_Settings.m_DOFFocalTransform = model;
        }
    }

    private void HandleRaysHitLightFlare(ProFlareSetUpController flares)
    {
        // No ray is cast while a fade runs, so one fade ends before the opposite one can begin.
        if (SceneShaderController.Instance is not { } scene || m_lightFlareAlphaInterpolator is not { IsStartWorking: false } fade)
        {
            return;
        }
        var isHidden = false;
        foreach (var hit in _beforeSun.AsSpan(0, Physics.RayAll(Node.Position, scene.GetSunShaftLightPos() - Node.Position, _beforeSun)))
        {
            // Hits without the wall tag don't count; one wall among them is enough.
            isHidden |= hit.Node.Tag == WallTag;
        }
        // Hidden while enabled fades from 1 to 0, visible while disabled from 0 to 1. In the other
        // two cases the flare already fits.
        if (isHidden == flares.CameraEnabled)
        {
            fade.Start(isHidden ? 1 : 0, isHidden ? 0 : 1, flares.m_appearSpeed);
        }
    }

    private void OnFxCreate(InstanceObject? instance, string? error, string resourcePath, object? param, bool isReuse)
    {
        // When creation fails the flag stays false, so a later request can try again.
        if (instance?.m_GameObject is not { } effect)
        {
            return;
        }
        var pool = GameActorManager.ThisInstance.OtherInstancePool;
        // The camera may have gone while the instance was being made; it is then handed back to
        // the pool, as no timer would do it.
        if (IsDestroyed)
        {
            pool.DestroyInstance(instance);
            return;
        }
        // The parent comes first, because the position and angles set next are relative to it.
        effect.SetParent(Node, false);
        (effect.LocalPosition, effect.LocalAngles, m_IsPlayingPlotFx) = (new(0, 0, 0.1f), default, true);
        effect.SetActive(true);
        // Ends both together: the flag, so that the swirl can be asked for again, and the
        // instance, which goes back to its pool.
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                m_IsPlayingPlotFx = false;
                pool.DestroyInstance(instance);
            },
            PlotSeconds);
    }
}
