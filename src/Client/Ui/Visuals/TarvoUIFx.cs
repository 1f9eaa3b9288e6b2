namespace Client;

/// <summary>Draws an effect in a fixed order.</summary>
public sealed class TarvoUIFx : Widget
{
    public int m_rendererQueue = -1;

    private Material[] m_materials = [];

    public void SetRenderQuene(int queue) => m_rendererQueue = queue;

    /// <param name="isEditor">Change the materials of all who share them.</param>
    public void Init(bool isEditor) =>
        m_materials = Node.Get<Renderer>() is { } renderer ? isEditor ? renderer.SharedMaterials : renderer.Materials : [];

    public void Render()
    {
        foreach (var material in m_materials)
        {
            material.RenderQueue = m_rendererQueue;
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        Init(false);
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        Render();
    }
}
