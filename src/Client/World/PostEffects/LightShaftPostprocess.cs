/*
 * Draws sun rays over a camera's picture, or passes the picture on unchanged while the sun is out
 * of it. Render first asks CheckSunShaftEnable, which also stores the sun's place that
 * SunShaftProcess later sends to the material. The sky is taken into a small texture, smeared back
 * and forth between two borrowed textures, and laid over the source. With m_UseDepthTexture a
 * camera also gets a grab texture, which this effect owns until Cleanup. OnInit must have made
 * both materials before anything is drawn.
 */
namespace Client;

/// <summary>Rays that fall past things while the sun is in the picture: the open sky round it, smeared away from it.</summary>
[Postprocess(typeof(LightShaftPostprocess), true)]
public sealed class LightShaftPostprocess : PostprocessBase
{
    private const int ScreenPass = 0, SmearPass = 1, SkyByDepthPass = 2, SkyByColourPass = 3, AddPass = 4;
    private const float UsualHeight = 768;

    public Settings m_Settings = DefaultSettings;
    public bool m_UseDepthTexture;
    /// <summary>
    /// Both sides of the source are divided by this, so 4 turns 1920x1080 into 480x270. It must not
    /// be 0, as the division is of whole numbers.
    /// </summary>
    public int m_Divider = 4;

    /// <summary>The cameras that hand over their picture before see-through things are drawn.</summary>
    private List<Camera> m_Cameras = [];

    private Material? m_SunShaftsMaterial, m_SimpleClearMaterial;
    private Vector3 m_LightScreenPos;

    public enum ShaftsScreenBlendMode
    {
        Screen,
        Add,
    }

    public static Settings DefaultSettings => new()
    {
        m_MaxRadius = 0.8f,
        m_RadialBlurIterations = 4,
        m_SunColor = Color.White,
        m_SunThreshold = new(0.63f, 0.63f, 0.63f),
        m_SunShaftIntensity = 1.56f,
        m_SunShaftBlurRadius = 2,
    };

    /// <summary>
    /// A found name is kept in the settings. A null is not kept and Reset drops the name, so either
    /// leads to a new search at the next read.
    /// </summary>
    public string? SunShaftsShader => m_Settings.m_SunShaftsShader ??= Dn2Util.FindShader("Hidden/SunShaftsComposite");

    public string? SimpleClearShader => field ??= Dn2Util.FindShader("Hidden/SimpleClear");

    public override void Reset() => m_Settings = DefaultSettings;

    /// <summary>Whether the sun is in the camera's picture.</summary>
    public bool CheckSunShaftEnable(Camera camera)
    {
        // The light from the settings goes before the scene's. With neither, a fixed place high in
        // the middle is taken, which passes the test below, so rays are drawn.
        m_LightScreenPos = (m_Settings.m_SunShaftLight?.Position ?? SceneShaderController.Instance?.GetSunShaftLightPos()) is { } sun
            ? camera.WorldToViewport(sun) : new(0.5f, 0.9f, 100);
        return m_LightScreenPos is { Z: > 0, X: > 0 and < 1, Y: > 0 and < 1 };
    }

    public override void Render(Camera camera, RenderTexture source, RenderTexture? destination)
    {
        if (!CheckSunShaftEnable(camera))
        {
            // The next effect or the screen reads the destination, so it has to be filled even
            // without rays.
            Graphics.Copy(source, destination);
            return;
        }
        if (m_UseDepthTexture)
        {
            AddGrabCommand(camera);
        }
        SunShaftProcess(camera, source, destination);
    }

    public void AddGrabCommand(Camera camera)
    {
        if (!camera.Enabled)
        {
            // Frees the grabs of all listed cameras, not just this one's; a camera still drawing
            // gets a new one at its next Render.
            Cleanup();
        }
        else if (!m_Cameras.Contains(camera))
        {
            GrabBeforeForwardAlphaTexture(camera);
        }
    }

    public void GrabBeforeForwardAlphaTexture(Camera camera)
    {
        camera.Grab = new("_ScreenCopyTexture", (int)camera.TargetSize.X, (int)camera.TargetSize.Y, depthBits: 0);
        Material.Global.SetTexture("_GrabBeforeForwardAlphaTexture", camera.Grab);
        // Makes a new list instead of adding to the old one: Clone copies only the reference, so
        // copies of this effect would otherwise share the camera.
        m_Cameras = [.. m_Cameras, camera];
    }

    public void Cleanup()
    {
        m_Cameras.ForEach(camera => Free(ref camera.Grab));
        m_Cameras = [];
    }

    public void SunShaftProcess(Camera camera, RenderTexture source, RenderTexture? destination)
    {
        var (material, radius) = (m_SunShaftsMaterial!, m_Settings.m_SunShaftBlurRadius);
        camera.DepthTexture |= m_UseDepthTexture;
        var (rays, spare) = (Borrow(source.Width / m_Divider, source.Height / m_Divider), Borrow(source.Width / m_Divider, source.Height / m_Divider));
        material.SetVector("_SunPosition", new(m_LightScreenPos, m_Settings.m_MaxRadius));
        material.SetColor("_SunThreshold", m_Settings.m_SunThreshold);
        if (!m_UseDepthTexture)
        {
            // The second texture is free until the first smear, so until then it can hold the bare
            // sky for the colour pass.
            Graphics.FillWithSky(spare, camera);
            material.SetTexture("_Skybox", spare);
        }
        Graphics.Copy(source, rays, material, m_UseDepthTexture ? SkyByDepthPass : SkyByColourPass);
        // Comes after the sky is taken and before the smear, so that smearing near the edge meets
        // the cleared frame.
        DrawBorder(rays, m_SimpleClearMaterial);
        for (var i = 0; i < m_Settings.m_RadialBlurIterations; i++)
        {
            // With a radius of 2 the reach is 2/768, 12/768, 36/768 and 60/768 for i = 0 to 3, so
            // each pass smears further what the last one left.
            var reach = radius * (i == 0 ? 1 : ((2 * i) - 1) * 6) / UsualHeight;
            material.SetVector("_BlurRadius4", new(reach, reach, 0, 0));
            Graphics.Copy(rays, spare, material, SmearPass);
            (rays, spare) = (spare, rays);
        }
        material.SetVector("_SunColor", (Vector4)m_Settings.m_SunColor * m_Settings.m_SunShaftIntensity);
        // The swap leaves the newest picture in rays; with no iterations it is still the unsmeared
        // sky.
        material.SetTexture("_ColorBuffer", rays);
        Graphics.Copy(source, destination, material, m_Settings.m_ScreenBlendMode == ShaftsScreenBlendMode.Add ? AddPass : ScreenPass);
        RenderTexture.Return(rays);
        RenderTexture.Return(spare);
    }

    protected override bool OnInit()
    {
        m_SunShaftsMaterial = CheckShaderAndCreateMaterial(SunShaftsShader, m_SunShaftsMaterial);
        m_SimpleClearMaterial = CheckShaderAndCreateMaterial(SimpleClearShader, m_SimpleClearMaterial);
        // Without both materials the effect stays invalid and the chain skips it, which is why
        // SunShaftProcess uses them unchecked.
        return m_SunShaftsMaterial != null && m_SimpleClearMaterial != null;
    }

    protected override void OnDestroy()
    {
        m_SunShaftsMaterial?.DestroyNow();
        m_SimpleClearMaterial?.DestroyNow();
        Cleanup();
    }

    public struct Settings
    {
        public string? m_SunShaftsShader;

        /// <summary>How far round the sun the sky gives rays, as a share of the picture.</summary>
        public float m_MaxRadius;
        public int m_RadialBlurIterations;
        public Color m_SunColor, m_SunThreshold;
        public float m_SunShaftIntensity, m_SunShaftBlurRadius;
        public ShaftsScreenBlendMode m_ScreenBlendMode;

        /// <summary>The sun; none for the scene's.</summary>
        public Node? m_SunShaftLight;
    }
}
