namespace Engine;

/// <summary>Marks trees and grass: most triangles of a landscape. Where the graphics card is only imitated, they show nearby only.</summary>
public sealed class Greenery : Component
{
    /// <summary>The cull group that they move to.</summary>
    public const int Group = 31;

    protected override void OnEnabled()
    {
        if (Node.Get<Renderer>() is { } renderer)
        {
            renderer.CullGroup = Group;
        }
    }
}
