namespace Client;

/// <summary>Marks the template of a prop.</summary>
public sealed class ScenePropController : Component;
