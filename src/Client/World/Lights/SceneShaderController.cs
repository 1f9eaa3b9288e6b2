namespace Client;

/// <summary>The light that a scene's materials share, its fog, and the sun that is seen in its sky.</summary>
public sealed class SceneShaderController : Component
{
    /// <summary>Pictures of the whole scene: where the sun gets to, and coloured light; with a weight for each.</summary>
    public Texture? m_lightMapTexture, m_lightColorTexture;
    public Vector4 m_LightMapWeight = Vector4.One;

    /// <summary>What is left of the sun in a shadow.</summary>
    public Color m_ShadowColor = new(0.1f, 0.1f, 0.1f);

    /// <summary>The light that glints on figures.</summary>
    public Color m_GlobalLightColor = Color.White;
    public Vector4 m_GlobalLightPos = new(1000, 1000, 0, 0);

    /// <summary>For artists: 1 shows nothing but the normals, the plain light, or the glints.</summary>
    public float m_NormalOnly, m_LambertOnly, m_SpecularOnly;

    public Vector4 m_SunShaftsLightPos = new(1224, 2399, 5058, 0);
    public Vector2 m_SunShaftAngelOffset;
    public float m_MaxRadius = 0.8f;
    public Color m_SunColor = Color.White, m_SunThreshold = new(0.63f, 0.63f, 0.63f);
    public float m_SunShaftIntensity = 1.56f, m_SunShaftBlurRadius = 2;
    public bool m_enableRayLight = true;

    /// <summary>Tints the light from everywhere; areas and windows change it for a while.</summary>
    public Color m_AmbientColor = Color.White, m_DefaultAmbientColor = Color.White;

    /// <summary>Counts on the lower levels of quality.</summary>
    public float m_LightStrength = 1;
    public bool m_IsOverrideLightStrength;

    /// <summary>The fog; taken from the <see cref="SceneAir"/> of the same node, where there is one.</summary>
    public bool m_Fog;
    public Color m_FogColor = Color.White;
    public float m_FogDensity, m_FogStartDistance, m_FogEndDistance;
    public FogMode m_FogMode = FogMode.Linear;

    public static SceneShaderController? Instance { get; private set; }

    public void SetOverrideLightStrength(bool isOverride) => m_IsOverrideLightStrength = isOverride;

    public Vector3 GetSunShaftLightPos()
    {
        var (x, y, z) = (m_SunShaftsLightPos.X, m_SunShaftsLightPos.Y, m_SunShaftsLightPos.Z);
        var (sine, cosine) = MathF.SinCos(m_SunShaftAngelOffset.X / MathF.Tau);
        (x, z) = ((x * cosine) + (z * sine), (x * sine) + (z * cosine));
        (sine, cosine) = MathF.SinCos(m_SunShaftAngelOffset.Y / MathF.Tau);
        return new(x, (y * cosine) + (z * sine), (y * sine) + (z * cosine));
    }

    public void SetValue()
    {
        var all = Material.Global;
        all.SetColor("_ShadowColor", m_ShadowColor);
        all.SetVector("_LightMapWeight", m_LightMapWeight);
        all.SetTexture("_ShadowMaskMap", m_lightMapTexture);
        all.SetTexture("_LightColorMap", m_lightColorTexture);
        all.SetColor("_GlobalLightColor", m_GlobalLightColor);
        all.SetVector("_GlobalLightPos", m_GlobalLightPos);
        all.SetFloat("_NormalOnly", m_NormalOnly);
        all.SetFloat("_LambertOnly", m_LambertOnly);
        all.SetFloat("_SpecularOnly", m_SpecularOnly);
        all.SetColor("_AmbientColor", m_AmbientColor);
        all.SetFloat("_LightStrength", m_IsOverrideLightStrength ? m_LightStrength : 1);
        Shaders.SetKeyword("STUDY", m_NormalOnly + m_LambertOnly + m_SpecularOnly > 0);
        Shaders.SetKeyword("LIGHT_MAPS", m_lightMapTexture != null || m_lightColorTexture != null);
    }

    protected override void OnWake()
    {
        (Instance, m_AmbientColor) = (this, m_DefaultAmbientColor);
        if (Node.Get<SceneAir>() is { } air)
        {
            m_Fog = air.Fog;
            m_FogColor = air.FogColor;
            m_FogStartDistance = air.FogStart;
            m_FogEndDistance = air.FogEnd;
        }
        SetValue();
    }

    protected override void OnStart()
    {
        var air = Surroundings.Scene;
        air.Fog = m_Fog;
        air.FogColor = m_FogColor;
        air.FogDensity = m_FogDensity;
        air.FogMode = m_FogMode;
        (air.FogStart, air.FogEnd) = (m_FogStartDistance, m_FogEndDistance);
        air.SunSeen = m_enableRayLight ? GetSunShaftLightPos() : null;
    }

    protected override void OnFrame() => SetValue();

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
            Material.Global.SetColor("_AmbientColor", Color.White);
        }
    }
}
