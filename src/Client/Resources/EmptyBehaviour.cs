namespace Client;

/// <summary>Lends a node the power to run routines.</summary>
public sealed class EmptyBehaviour : Component;
