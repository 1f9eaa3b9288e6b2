namespace Server;

/// <summary>A product has been paid for and delivered.</summary>
public sealed record Charged(Role Role, int Product, int Diamonds) : Deed(Role);

/// <summary>Something was bought in the shop.</summary>
public sealed record Bought(Role Role, int Item, long Count) : Deed(Role);

/// <summary>The auction wants to know the hero's guild; whoever keeps guilds says it. 0 for none.</summary>
public sealed record GuildAsked(Role Role) : Deed(Role)
{
    public int Guild { get; set; }
}
