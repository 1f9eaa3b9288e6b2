/*
 * Limits particles to the area shared by the clipping panels above the node. Enabling gathers the
 * materials of the renderers below, changing shaders to their panel form where needed, and then
 * the clipping panels. Each frame intersects the regions of those panels in world space and hands
 * the result to the gathered materials. Renderers or panels that come later count only after a new
 * refresh or a call of AddRenderer.
 */
namespace Client;

/// <summary>Cuts particles off at the edges of the panels that they lie in.</summary>
public sealed class TarvoParticleMask : Component
{
    private readonly List<Material> m_Materials = [];
    private readonly List<Panel> m_uiPanels = [];

    public void RefreshTargets()
    {
        m_Materials.Clear();
        Node.GetAllBelow<Renderer>(withInactive: true).ForEach(AddRenderer);
    }

    /// <summary>One whose shader has no form for panels stays whole.</summary>
    public void AddRenderer(Renderer renderer)
    {
        if (renderer.SharedMaterials is not [var material, ..])
        {
            return;
        }
        if (!material.Shader.Contains(Shaders.InPanel))
        {
            // The panel form is looked up by putting the prefix before the shader's name; without
            // one the renderer is not listed and gets no rectangle.
            if (Dn2Util.FindShader(Shaders.InPanel + material.Shader) is not { } clipped)
            {
                return;
            }
            (material = renderer.Material!).Shader = clipped;
        }
        else if (renderer.Node.Get<TarvoRenderQueueController>() != null && renderer.Node.Get<TarvoUVController>() == null)
        {
            // TarvoRenderQueueController may work on the renderer's own materials, so the
            // rectangle has to go to that one and not to the shared one.
            material = renderer.Material!;
        }
        material.SetKeyword("UI_MASKCLIP", true);
        m_Materials.Add(material);
    }

    public void RefreshPanle()
    {
        m_uiPanels.Clear();
        // Each search goes on from the parent of the panel just found, so nested panels are
        // collected up to the top.
        for (var panel = Node.GetAbove<Panel>(); panel != null; panel = panel.Node.Parent?.GetAbove<Panel>())
        {
            if (panel.Clips)
            {
                m_uiPanels.Add(panel);
            }
        }
    }

    protected override void OnEnabled()
    {
        RefreshTargets();
        RefreshPanle();
    }

    protected override void OnFrame()
    {
        // Starts with a practically endless box, so without clipping panels nothing is cut. Panels
        // from 0 to 10 and from 4 to 15 leave 4 to 10.
        Vector2 min = new(int.MinValue), max = new(int.MaxValue);
        foreach (var panel in m_uiPanels)
        {
            if (panel != null)
            {
                var (from, to) = panel.Region;
                min = Vector2.Max(min, panel.Node.ToWorld(new(from, 0)).AsVector2());
                max = Vector2.Min(max, panel.Node.ToWorld(new(to, 0)).AsVector2());
            }
        }
        foreach (var material in m_Materials)
        {
            material.SetVector("_ClipRect", new(min, max.X, max.Y));
        }
    }
}
