namespace Client;

/// <summary>Marks a node by its presence.</summary>
public sealed class EmptyComponent : Component;
