namespace Server;

/// <summary>Items have left the bag to be used. The feature that knows what they do does it; if none does, the use is refused.</summary>
public sealed record ItemUsed(Role Role, ResItem Item, int Count) : Deed(Role)
{
    public bool HasEffect { get; set; }
}

/// <summary>Gift bags, chests or packages were opened.</summary>
public sealed record GiftOpened(Role Role, int Id, int Count) : Deed(Role);

public sealed record Composed(Role Role, int Id, int Count) : Deed(Role);
