namespace Client;

/// <summary>Where a phone's test build hangs its console. It stays switched off: the desktop's is <see cref="HandleConsoleWindow"/>.</summary>
public sealed class TestConsole : Component;
