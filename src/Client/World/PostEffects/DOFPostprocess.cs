/*
 * Mixes the sharp picture with its blurred copy according to distance. Render first calls Blur,
 * then works out the focal length, hands both to the material and draws the source through the
 * focus pass. The camera's depth texture is switched on and off together with the effect.
 */
namespace Client;

/// <summary>Keeps one distance sharp, and blurs what is nearer or farther.</summary>
[Postprocess(typeof(DOFPostprocess), false)]
public sealed class DOFPostprocess : BlurringPostprocess
{
    /// <summary>
    /// Comes after passes 0 to 4, which Blur uses in the same shader.
    /// </summary>
    private const int FocusPass = 5;

    public Settings m_Settings = DefaultSettings;

    public static Settings DefaultSettings =>
        new() { m_Downsample = 2, m_BlurSize = 1, m_BlurIterations = 2, m_DOFFocalLength = 3, m_DOFFocalSize = 0.2f, m_DOFAperture = 2 };

    public string? BlurShader => m_Settings.m_BlurShader ??= Dn2Util.FindShader("Hidden/MobileDOF");

    public override void Reset() => m_Settings = DefaultSettings;

    public override void Render(Camera camera, RenderTexture source, RenderTexture? destination)
    {
        Blur(source, m_Settings.m_Downsample, m_Settings.m_BlurType, m_Settings.m_BlurSize, m_Settings.m_BlurIterations);
        // A target's depth overwrites the stored focal length at each picture. A length set by
        // hand therefore holds only without a target, and the last depth remains once the target
        // is taken away.
        if (m_Settings.m_DOFFocalTransform != null)
        {
            m_Settings.m_DOFFocalLength = camera.WorldToScreen(m_Settings.m_DOFFocalTransform.Origin).Z;
        }
        // Set after Blur, which may have replaced the texture.
        m_BlurMaterial!.SetTexture("_BlurredTex", m_RenderTexture);
        // The shader gets the length as a share of the far plane: 3 with a far plane of 300
        // becomes 0.01.
        m_BlurMaterial.SetFloat("_FocalLength", m_Settings.m_DOFFocalLength / camera.Far);
        m_BlurMaterial.SetFloat("_FocalSize", m_Settings.m_DOFFocalSize);
        m_BlurMaterial.SetFloat("_Aperture", m_Settings.m_DOFAperture);
        Graphics.Copy(source, destination, m_BlurMaterial, FocusPass);
    }

    protected override bool OnInit() => (m_BlurMaterial = CheckShaderAndCreateMaterial(BlurShader, m_BlurMaterial)) != null;

    protected override void OnEnabled() => m_PostprocessChain?.MainCamera?.DepthTexture = true;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_PostprocessChain?.MainCamera?.DepthTexture = false;
    }

    public struct Settings
    {
        public int m_Downsample;
        public BlurType m_BlurType;
        public float m_BlurSize;
        public int m_BlurIterations;
        public string? m_BlurShader;

        /// <summary>What stays sharp; it sets the focal length.</summary>
        public Node? m_DOFFocalTransform;
        public float m_DOFFocalLength, m_DOFFocalSize, m_DOFAperture;
    }
}
