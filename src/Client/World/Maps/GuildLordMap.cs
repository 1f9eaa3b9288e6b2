namespace Client;

/// <summary>The territory of a guild.</summary>
[Pending]
public sealed class GuildLordMap : OnlineMap
{
    public static GuildLordMap Instance { get; } = new();

    /// <summary>Whose territory is shown; 0 for nobody's.</summary>
    public int NowGuildID { get; set; }

    public string NowGuildName { get; set; } = "";

    public int NowGuildMountLevel { get; set; }

    /// <summary>The guild has a mount to show.</summary>
    public bool CheckCanShowMountNpc() => false;

    public ResMount? GetGuildLoardMount() => null;
}
