namespace Client;

/// <summary>Members of neighbours that are being built; each gives way to the real one.</summary>
[Pending]
internal static class AwaitedByGuild
{
    extension(JingZhouBattleSys system)
    {
        public Hours? GetGuildJZMgr() => null;
    }

    internal sealed class Hours
    {
        public bool IsInActivityTime() => false;
    }
}
