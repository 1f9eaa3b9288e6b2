/*
 * Draws the glow in one pass over borrowed textures. Render sizes the two texture arrays, lets
 * BloomProcess fill them and gives the textures back afterwards. BloomProcess keeps the bright
 * parts in a reduced picture, shrinks it level by level, then grows it again while mixing in the
 * level of matching size, and finally joins the result with the source. ApplyQuality sets how many
 * levels there are and how small the first one is.
 */
namespace Client;

/// <summary>Lets what is bright glow: it is halved again and again, grown back level by level, and laid over the picture.</summary>
[Postprocess(typeof(BloomPostprocess), true)]
public sealed class BloomPostprocess : PostprocessBase
{
    /// <summary>
    /// These are pass numbers within the shader, so they must change together with it.
    /// </summary>
    private const int BrightPass = 0, ShrinkPass = 1, GrowPass = 2, FinalPass = 3;

    public Settings m_Settings = DefaultSettings;

    private Material? m_BloomMaterial;
    private RenderTexture?[] m_DownsampleRTs = [], m_UpScaleRTs = [];
    private int m_DefaultDownsampleNum = 4, m_DownsampleScale = 4, m_CurDownSampleNum;

    public static Settings DefaultSettings => new() { m_BloomIntensityHigh = 0.5f, m_BloomIntensityLow = 1.5f, m_BloomThreshold = 0.8f };

    /// <summary>
    /// The shader found is kept in the settings. Reset puts in fresh settings without one, so the
    /// next read looks it up again.
    /// </summary>
    public string? BloomShader => m_Settings.m_BloomShader ??= Dn2Util.FindShader("Hidden/MobileUberPostProcess");

    public override bool NeedHDR() => true;

    public override Pass GetPass() => Pass.PrePass;

    public override void Reset() => m_Settings = DefaultSettings;

    /// <summary>
    /// Lower quality means fewer levels and a smaller first picture. An unlisted quality keeps the
    /// present numbers.
    /// </summary>
    public override void ApplyQuality() => (m_DefaultDownsampleNum, m_DownsampleScale) = m_PostprocessChain.m_PostprocessQuality switch
    {
        PostprocessChain.EPostprocessQuality.High => (4, 4),
        PostprocessChain.EPostprocessQuality.Medium => (3, 8),
        PostprocessChain.EPostprocessQuality.Low => (2, 16),
        _ => (m_DefaultDownsampleNum, m_DownsampleScale),
    };

    public override void Render(Camera camera, RenderTexture source, RenderTexture? destination)
    {
        AllocTempRenderTexture();
        BloomProcess(source, destination, m_BloomMaterial!);
        // The textures are borrowed anew for each picture, so they go back only after the final
        // pass has read them.
        ClearTempRenderTexture(m_DownsampleRTs);
        ClearTempRenderTexture(m_UpScaleRTs);
    }

    protected override bool OnInit() => (m_BloomMaterial = CheckShaderAndCreateMaterial(BloomShader, m_BloomMaterial)) != null;

    protected override void OnDestroy() => m_BloomMaterial?.DestroyNow();

    private static void ClearTempRenderTexture(RenderTexture?[] textures)
    {
        foreach (ref var texture in textures.AsSpan())
        {
            PostprocessChain.SafeReleaseTemporary(ref texture);
        }
    }

    private void AllocTempRenderTexture()
    {
        // At least two levels are needed: the final pass reads the last grown texture, and with
        // fewer there would be none. Four levels give five shrunken and three grown textures.
        m_CurDownSampleNum = Math.Max(m_DefaultDownsampleNum, 2);
        Array.Resize(ref m_DownsampleRTs, m_CurDownSampleNum + 1);
        Array.Resize(ref m_UpScaleRTs, m_CurDownSampleNum - 1);
    }

    private void BloomProcess(RenderTexture source, RenderTexture? destination, Material material)
    {
        material.SetKeyword("ENABLE_BLOOM", true);
        material.SetVector("_Parameter", new(0, 0, m_Settings.m_BloomThreshold, 0));
        material.SetVector("BloomUpScales", new(1.32f, 1.32f, 0, 0));
        // A source of 1920 by 1080 at scale 4 starts with 480 by 270 and shrinks through 240 by
        // 135, 120 by 67 and 60 by 33 to 30 by 16.
        var (width, height) = (source.Width / m_DownsampleScale, source.Height / m_DownsampleScale);
        Graphics.Copy(source, m_DownsampleRTs[0] = Borrow(width, height), material, BrightPass);
        for (var j = 0; j < m_CurDownSampleNum; j++)
        {
            (width, height) = (Math.Max(width >> 1, 1), Math.Max(height >> 1, 1));
            Graphics.Copy(m_DownsampleRTs[j], m_DownsampleRTs[j + 1] = Borrow(width, height), material, ShrinkPass);
        }
        Vector4 tint = new(0.125f, 0.125f, 0.125f, 0);
        for (var k = 0; k < m_UpScaleRTs.Length; k++)
        {
            // Walks back up from the last but one level. With four levels k = 0, 1, 2 takes levels
            // 3, 2, 1.
            var level = m_DownsampleRTs[m_CurDownSampleNum - 1 - k];
            (width, height) = (width * 2, height * 2);
            // With the default 0.5 this weight is 0.0625 for the first two steps and 0.03125 from
            // the third on.
            material.SetVector("BloomTintA", tint * m_Settings.m_BloomIntensityHigh * (k >= 2 ? 0.5f : 1));
            // The wide glow counts in the first step, where the smallest picture comes in: 0.125
            // times 1.5 gives 0.1875, later steps use 0.125.
            material.SetVector("BloomTintB", tint * (k == 0 ? m_Settings.m_BloomIntensityLow : 1));
            // The first step starts from the smallest picture; each later one builds on the
            // texture just grown.
            material.SetTexture("_Tex1", k == 0 ? m_DownsampleRTs[^1] : m_UpScaleRTs[k - 1]);
            material.SetTexture("_Tex0", level);
            Graphics.Copy(level, m_UpScaleRTs[k] = Borrow(width, height), material, GrowPass);
        }
        material.SetTexture("_Tex0", m_UpScaleRTs[^1]);
        Graphics.Copy(source, destination, material, FinalPass);
    }

    public struct Settings
    {
        public string? m_BloomShader;

        /// <summary>The weight of the narrow glow, and of the wide one.</summary>
        public float m_BloomIntensityHigh, m_BloomIntensityLow;

        public float m_BloomThreshold;
    }
}
