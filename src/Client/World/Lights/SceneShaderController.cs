namespace Client;

/// <summary>The light that a scene's materials share.</summary>
[Pending]
public sealed class SceneShaderController : Component;
