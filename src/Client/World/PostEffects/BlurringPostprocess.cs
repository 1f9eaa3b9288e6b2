/*
 * Makes the blurred copy that derived effects draw or mix. Blur shrinks the source into
 * m_RenderTexture and then smooths it in pairs of passes, using a borrowed texture in between.
 * Derived classes must have created m_BlurMaterial before they call it. The copy lives on between
 * frames and is freed when the effect is disabled or destroyed.
 */
namespace Client;

/// <summary>An effect that keeps a small, blurred copy of the picture.</summary>
public abstract class BlurringPostprocess : PostprocessBase
{
    /// <summary>The copy; none until the effect has drawn, and after it was switched off.</summary>
    public RenderTexture? m_RenderTexture;

    protected Material? m_BlurMaterial;

    public enum BlurType
    {
        StandardGauss,
        SgxGauss,
    }

    protected override void OnDisabled() => Free(ref m_RenderTexture);

    protected override void OnDestroy()
    {
        m_BlurMaterial?.DestroyNow();
        Free(ref m_RenderTexture);
    }

    protected void Blur(RenderTexture source, int downsample, BlurType type, float size, int iterations)
    {
        // Each step halves both sides: 1920 by 1080 with 2 gives 480 by 270, and never less than
        // 1.
        var (width, height) = (Math.Max(source.Width >> downsample, 1), Math.Max(source.Height >> downsample, 1));
        if (m_RenderTexture == null || m_RenderTexture.Width != width || m_RenderTexture.Height != height)
        {
            Free(ref m_RenderTexture);
            m_RenderTexture = new("blur", width, height, m_PostprocessChain.m_DownsampleFormat, 0);
        }
        Graphics.Copy(source, m_RenderTexture, m_BlurMaterial, 0);
        // Each type owns two passes in a row: 1 and 2, or 3 and 4.
        var first = type == BlurType.SgxGauss ? 3 : 1;
        for (var i = 0; i < iterations; i++)
        {
            // The reach grows with each round: size 1 and downsample 2 give 0.25, then 1.25.
            var spread = (size / (1 << downsample)) + i;
            m_BlurMaterial!.SetVector("_Parameter", new(spread, -spread, 0, 0));
            var between = Borrow(width, height);
            Graphics.Copy(m_RenderTexture, between, m_BlurMaterial, first);
            Graphics.Copy(between, m_RenderTexture, m_BlurMaterial, first + 1);
            RenderTexture.Return(between);
        }
    }
}
