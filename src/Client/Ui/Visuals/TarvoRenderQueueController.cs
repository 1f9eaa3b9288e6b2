namespace Client;

/// <summary>Keeps an effect in its order among the widgets of the panel above it.</summary>
public sealed class TarvoRenderQueueController : Component
{
    /// <summary>How far above the panel's own order.</summary>
    public int m_rendererQueue = -1;

    private Material[] m_materials = [];
    private Panel? m_panel;

    protected override void OnStart()
    {
        if (Node.Get<Renderer>() is { } renderer)
        {
            m_materials = renderer is ParticleSystem ? renderer.SharedMaterials : renderer.Materials;
        }
        m_panel = Node.GetAbove<Panel>();
    }

    protected override void OnFrame()
    {
        var queue = (m_panel?.StartQueue ?? 0) + m_rendererQueue;
        foreach (var material in m_materials)
        {
            material.RenderQueue = queue;
        }
    }
}
