namespace Client;

/// <summary>Hands one light to the materials of a figure, which alone it shines on.</summary>
public sealed class CharacterLightController : Component
{
    /// <summary>The first one below this node, when none is given.</summary>
    public Light? m_Light;

    private List<Material> m_MaterialInstances = [];

    public void SetTarget(Node? target)
    {
        if (target?.GetAllBelow<Renderer>().FindAll(renderer => renderer is MeshRenderer or SkinnedRenderer) is [_, ..] renderers)
        {
            m_MaterialInstances = [.. renderers.SelectMany(renderer => renderer.Materials)];
            ApplyLightParams();
        }
    }

    public void ApplyLightParams()
    {
        if ((m_Light ??= Node.GetBelow<Light>()) is not { } light)
        {
            return;
        }
        foreach (var material in m_MaterialInstances)
        {
            material.SetVector("_PlayerLightColor", (Vector4)light.Color * light.Intensity);
            material.SetVector("_WorldSpaceLightDir", new(-light.Node.Forward, 0));
        }
    }

    protected override void OnStart() => SetTarget(Node);
}
