/*
 * Shared base of the fades: Begin finds the material and sets the starting alpha, then the
 * subclass's OnFrame moves it while m_needUpdate holds.
 */
namespace Client;

/// <summary>Makes the figure on or below its node see-through.</summary>
public abstract class FigureFade : Component
{
    protected const float Seconds = 1.5f;

    protected bool m_needUpdate;
    protected SkinnedRenderer? m_renderer;
    protected Material? m_material;

    protected float Alpha
    {
        // Without a material the stored value counts instead, so a fade still runs to its end.
        get => m_material?.Color.A ?? field;
        set
        {
            field = value;
            m_material?.Color = m_material.Color.WithAlpha(value);
        }
    }

    protected void Begin(float alpha)
    {
        m_renderer = Node.GetBelow<SkinnedRenderer>(withInactive: true);
        m_material = m_renderer?.Material;
        m_material?.Shader = TarvoTools.FindShader("Tarvo/Transparent");
        (Alpha, m_needUpdate) = (alpha, true);
    }
}
