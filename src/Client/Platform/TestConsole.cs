namespace Client;

/// <summary>A console for trying things out, switched off until it is asked for.</summary>
[Pending]
public sealed class TestConsole : Component;
