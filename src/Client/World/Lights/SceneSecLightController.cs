namespace Client;

/// <summary>A second light from afar, which brightens the side of figures that the sun leaves dark.</summary>
public sealed class SceneSecLightController : Component
{
    public Color m_GlobalLightColor = Color.White;
    public Vector4 m_GlobalLightPos = new(1000, 1000, 1000, 0);

    /// <summary>Carries the light, if it is given.</summary>
    public Node? m_posTrans;

    public void SetValue()
    {
        Material.Global.SetVector("_GlobalSecLightPos", m_GlobalLightPos);
        Material.Global.SetColor("_GlobalSecLightColor", m_GlobalLightColor);
    }

    protected override void OnWake() => SetValue();

    protected override void OnFrame()
    {
        m_GlobalLightPos = m_posTrans != null ? new(m_posTrans.Position, 0) : m_GlobalLightPos;
        SetValue();
    }

    protected override void OnDestroyed() => Material.Global.SetColor("_GlobalSecLightColor", Color.Clear);
}
