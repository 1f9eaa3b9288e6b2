namespace Server;

public sealed record TreeShaken(Role Role) : Deed(Role);

public sealed record EnvelopeTaken(Role Role) : Deed(Role);

public sealed record PacketGrabbed(Role Role) : Deed(Role);

public sealed record SealInfused(Role Role) : Deed(Role);

/// <summary>The quiz wants to know the hero's spouse; whoever keeps marriages says it. 0 for none.</summary>
public sealed record SpouseAsked(Role Role) : Deed(Role)
{
    public long Spouse { get; set; }
}
