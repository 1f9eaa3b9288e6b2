namespace Client;

/// <summary>A light that stays opposite the camera, so that water glitters from wherever it is seen.</summary>
public sealed class WaterReflectLight : Component
{
    public float m_Pitch = 40;

    /// <summary>The water; the nearest mesh above, when none is given.</summary>
    public MeshRenderer? m_MeshRenderer;

    private Material? m_Material;

    protected override void OnStart() => m_Material = (m_MeshRenderer ??= Node.GetAbove<MeshRenderer>())?.SharedMaterials.FirstOrDefault();

    protected override void OnFrame()
    {
        if (m_Material != null && Camera.Main is { } camera)
        {
            Node.Rotation = Geometry.Rotation(m_Pitch, Geometry.Yaw(-camera.Node.Forward), 0);
            m_Material.SetVector("_LightVector", new(-Node.Forward, 0));
        }
    }
}
