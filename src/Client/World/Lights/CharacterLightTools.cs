/*
 * Copies a point light's values each frame into the first shared material found on the target,
 * under names ending in m_LightIndex. The place is also written relative to the figure, as a turn
 * and a distance from its Root_node, or from the target itself if that is missing.
 */
namespace Client;

/// <summary>For artists: writes the lamp on its node into a figure's shared material, as one of the three that go with the figure.</summary>
public sealed class CharacterLightTools : Component
{
    public Node? m_Target;

    /// <summary>1, 2 or 3.</summary>
    public int m_LightIndex = 1;

    private Node? m_Node;

    protected override void OnFrame()
    {
        if (m_Target == null)
        {
            return;
        }
        var root = m_Target.Find("Root_node");
        // m_Node still holds the last frame's choice, so a missing node is logged once per target
        // and not in each frame.
        if (root == null && m_Node != m_Target)
        {
            Log.Error("角色找不到Root_node节点，请检查美术资源！");
        }
        m_Node = root ?? m_Target;
        if (Node.Get<Light>() is not { Kind: LightKind.Point } m_Light || m_Target.GetBelow<Renderer>()?.SharedMaterials is not [var m_Material, ..])
        {
            return;
        }
        var way = Node.Position - m_Node.Position;
        m_Material.SetVector($"_PointLightInfo{m_LightIndex}", new(Node.Position, m_Light.Range));
        m_Material.SetColor($"_PointLightColor{m_LightIndex}", m_Light.Color);
        m_Material.SetFloat($"_PointLightIntensity{m_LightIndex}", m_Light.Intensity);
        // Undoing the figure's own rotation expresses the lamp's direction in the figure's space.
        m_Material.SetVector($"_LocalPointLightInfo{m_LightIndex}", (Quaternion.Inverse(m_Node.Rotation) * Geometry.Look(way)).AsVector4());
        // Three lamps share this vector: index 1 writes X, 2 writes Y, any other Z. Reading it
        // first keeps the other two distances.
        m_Material.SetVector(
            "_LocalPointLightDistance",
            m_Material.GetVector("_LocalPointLightDistance").WithElement(m_LightIndex is 1 or 2 ? m_LightIndex - 1 : 2, way.Length()));
    }
}
