/*
 * Moves the scene's fog and ambient colour towards the values of the area the hero enters, and
 * back when he leaves. The Init methods hook the enter and leave callbacks of the areas; these
 * start interpolators from the present values, and Update advances them each frame until they
 * report no more movement. Fog is written to Surroundings.Scene, the ambient colour to the
 * SceneShaderController that was current when its blend began. SetAmbientColor and
 * RecoverAmbientColor bypass the blending and set the colour at once.
 */
namespace Client;

/// <summary>Blends fog and light when the hero walks into an area that has its own.</summary>
public partial class QualitySys
{
    private readonly Interpolator<Color> m_FogColorInterpolator = new(Color.Lerp), m_AmbientColorInterpolator = new(Color.Lerp);
    private readonly Interpolator<float> m_FogDensityInterpolator = new(Geometry.Lerp);
    private readonly Interpolator<float> m_FogStartDistanceInterpolator = new(Geometry.Lerp), m_FogEndDistanceInterpolator = new(Geometry.Lerp);
    private bool m_IsFogUpdating, m_IsAmbientUpdating;

    /// <summary>The mode stays as it was, so its numbers can be blended.</summary>
    private bool m_FogModeChanged;

    /// <summary>The area with a colour of its own in which the hero stands.</summary>
    private SceneAmbientColorController? _tinted;

    /// <summary>Whose colour is being blended: the next scene's is not.</summary>
    private SceneShaderController? _blended;

    /// <summary>
    /// Assigns the callbacks instead of adding to them, so whatever was hooked before is replaced.
    /// </summary>
    public void InitFogSetup() => (SceneFogController.enterFogArea, SceneFogController.leaveFogArea) = (EnterFogArea, LeaveFogArea);

    public void InitAmbientColorSetup() => (SceneAmbientColorController.OnEnter, SceneAmbientColorController.OnExit) = (EnterAmbientColor, ExitAmbientColor);

    public void EnterFogArea(SceneFogController area, Node? visitor)
    {
        if (Counts(visitor))
        {
            OnFogChanged(area.targetColor, area.targetDensity, area.targetStartDistance, area.targetEndDistance, area.targetMode,
                area.colorChangeSpeed, area.densityChangeSpeed);
        }
    }

    /// <summary>Without a visitor the area itself is going.</summary>
    public void LeaveFogArea(SceneFogController area, Node? visitor)
    {
        var isGoing = visitor is null;
        if (isGoing || Counts(visitor))
        {
            // A vanishing area passes speed 0 instead of its own speeds.
            OnFogChanged(area.defaultColor, area.defaultDensity, area.defaultStartDistance, area.defaultEndDistance, area.defaultMode,
                isGoing ? 0 : area.colorChangeSpeed, isGoing ? 0 : area.densityChangeSpeed);
        }
        if (isGoing)
        {
            // The one update has to run before the flag is cleared, as UpdateFog returns at once
            // without it. After that nothing of the vanished area is blended.
            UpdateFog();
            m_IsFogUpdating = false;
        }
    }

    public void EnterAmbientColor(SceneAmbientColorController area, Node? visitor)
    {
        if (SceneShaderController.Instance != null && Counts(visitor))
        {
            _tinted = area;
            OnAmbientColorChanged(area.m_TargetColor, area.m_ColorChangeSpeed);
        }
    }

    public void ExitAmbientColor(SceneAmbientColorController area, Node? visitor)
    {
        // Null has to be let through by itself, because Counts answers false for it.
        if (SceneShaderController.Instance is { } scene && (visitor is null || Counts(visitor)))
        {
            _tinted = null;
            OnAmbientColorChanged(scene.m_DefaultAmbientColor, area.m_ColorChangeSpeed);
        }
    }

    public void OnFogChanged(
        Color destColor, float destDensity, float destStartDistance, float destEndDistance, FogMode destFogMode, float colorChangeSpeed,
        float densityChangeSpeed)
    {
        var air = Surroundings.Scene;
        // True when the mode is the same, despite the name. It must be worked out before the new
        // mode is written below.
        m_FogModeChanged = destFogMode == air.FogMode;
        // Starts from what is shown now, so a change in the middle of a blend goes on without a
        // jump.
        m_FogColorInterpolator.Start(air.FogColor, destColor, colorChangeSpeed);
        m_FogDensityInterpolator.Start(air.FogDensity, destDensity, densityChangeSpeed);
        m_FogStartDistanceInterpolator.Start(air.FogStart, destStartDistance, densityChangeSpeed);
        m_FogEndDistanceInterpolator.Start(air.FogEnd, destEndDistance, densityChangeSpeed);
        (air.FogMode, m_IsFogUpdating) = (destFogMode, true);
    }

    public void OnAmbientColorChanged(Color destColor, float speed)
    {
        if ((_blended = SceneShaderController.Instance) is { } scene)
        {
            m_AmbientColorInterpolator.Start(scene.m_AmbientColor, destColor, speed);
        }
        // Set even without a scene; UpdateAmbientColor then finds no _blended and clears it.
        m_IsAmbientUpdating = true;
    }

    /// <summary>Lights figures in windows, until the colour is given back.</summary>
    public void SetAmbientColor(Color color)
    {
        // A blend left running would overwrite the given colour at the next Update.
        m_IsAmbientUpdating = false;
        SceneShaderController.Instance?.m_AmbientColor = color;
    }

    /// <summary>Gives back the colour of the place where the hero stands.</summary>
    public void RecoverAmbientColor() => SceneShaderController.Instance?.m_AmbientColor =
        _tinted is { IsDestroyed: false } area ? area.m_TargetColor : SceneShaderController.Instance.m_DefaultAmbientColor;

    public void Update()
    {
        UpdateAmbientColor();
        UpdateFog();
        UpdateLightIntensity();
    }

    public void UpdateFog()
    {
        if (!m_IsFogUpdating)
        {
            return;
        }
        var air = Surroundings.Scene;
        var color = air.FogColor;
        var density = air.FogDensity;
        var start = air.FogStart;
        var end = air.FogEnd;
        var isLinear = air.FogMode == FogMode.Linear;
        var moves = false;
        if (m_FogModeChanged)
        {
            // A single | makes both distances move in the same frame; with || the end would wait
            // until the start had arrived.
            moves = isLinear
                ? m_FogStartDistanceInterpolator.Update(ref start) | m_FogEndDistanceInterpolator.Update(ref end)
                : m_FogDensityInterpolator.Update(ref density);
        }
        else if (isLinear)
        {
            (start, end) = (m_FogStartDistanceInterpolator.m_DestValue, m_FogEndDistanceInterpolator.m_DestValue);
        }
        else
        {
            density = m_FogDensityInterpolator.m_DestValue;
        }
        // The colour's update stands first, so it runs even while the numbers still move. Blending
        // goes on until both are done.
        m_IsFogUpdating = m_FogColorInterpolator.Update(ref color) || moves;
        air.FogColor = color;
        air.FogDensity = density;
        air.FogStart = start;
        air.FogEnd = end;
    }

    /// <summary>
    /// Writes straight into the field of the remembered scene. When the flag is off or there is no
    /// such scene, the interpolator is not advanced and the flag stays or becomes false.
    /// </summary>
    public void UpdateAmbientColor() =>
        m_IsAmbientUpdating = m_IsAmbientUpdating && _blended != null && m_AmbientColorInterpolator.Update(ref _blended.m_AmbientColor);

    /// <summary>
    /// Checked each frame, so a changed setting takes hold at once: Low and Medium give true, High
    /// and Perfect false.
    /// </summary>
    public void UpdateLightIntensity() => SceneShaderController.Instance?.SetOverrideLightStrength(LevelOf(QualityType.SceneQuality) <= QualityLevel.Medium);

    /// <summary>
    /// The hero is known by the name of his node or by his actor's flag. Other visitors and null
    /// give false, so they don't change the air.
    /// </summary>
    private static bool Counts(Node? visitor) => visitor?.Name == ArtPlayerController.NodeName || visitor?.Get<ActorController>()?.sceneActor?.m_IsHero == true;
}
