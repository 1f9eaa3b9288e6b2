namespace Client;

/// <summary>Members of neighbours that are being built; each gives way to the real one.</summary>
[Pending]
internal static class AwaitedByWindows
{
    extension(JingZhouBattleSys system)
    {
        public Action? StopAIwhileTeleport() => null;
    }
}
