namespace Server;

/// <summary>The voice rooms want to know what a hero is in his guild; whoever keeps guilds says it.</summary>
public sealed record GuildPostAsked(Role Role) : Deed(Role)
{
    /// <summary>1 the leader, 2 his deputy, above that the others.</summary>
    public int Job { get; set; }

    /// <summary>0 for one who is no commander.</summary>
    public int Commander { get; set; }
}
