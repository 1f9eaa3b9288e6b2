namespace Client;

/// <summary>Members of neighbours that are being built; each gives way to the real one.</summary>
[Pending]
internal static class AwaitedByGuild
{
    extension(GuildCityBattleSys system)
    {
        public object? GetTimeMgr() => null;

        public int GetCurrentState() => 0;
    }
}
