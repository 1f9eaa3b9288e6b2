namespace Engine;

/// <summary>Shows a mesh that moves as a whole.</summary>
public sealed class MeshRenderer : Renderer;
