namespace Engine;

/// <summary>Shows a mesh that bends with bones, which are nodes. Mesh and bones can be replaced while it lives.</summary>
public sealed class SkinnedRenderer : Renderer
{
    /// <summary>One for each bind pose of the mesh; a missing one leaves its part at rest.</summary>
    public Node?[] Bones = [];

    /// <summary>Takes over the bones of a skeleton by the names that the mesh asks for.</summary>
    public void BindTo(Node skeleton) =>
        Bones = [.. (Mesh?.BoneNames ?? []).Select(name => skeleton.Name == name ? skeleton : skeleton.FindDeep(name))];

    internal override Drawing.Surface DrawnAs => Mesh is { BindPoses.Length: > 0 } ? Drawing.Surface.Figure : Drawing.Surface.Mesh;

    /// <summary>Figures reach beyond their pose at rest when they strike.</summary>
    protected override Bounds LocalBounds =>
        Mesh is { } mesh ? new(mesh.Bounds.Center - mesh.Bounds.Size, mesh.Bounds.Center + mesh.Bounds.Size) : default;
}
