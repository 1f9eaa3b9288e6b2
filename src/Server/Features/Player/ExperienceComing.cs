namespace Server;

/// <summary>Told before experience is added. Whoever hears it may change how much, and how far it leads; the rest is saved up.</summary>
public sealed record ExperienceComing(Role Role, int Source) : Deed(Role)
{
    public long Amount { get; set; }

    public int HighestLevel { get; set; }
}
