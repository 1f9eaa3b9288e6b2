namespace Server;

/// <summary>A room's own rule between heroes, as a part of it. Where there is none, the rule of the open land holds.</summary>
internal sealed class Contest
{
    /// <summary>Whether the first may strike the second. It is asked very often: keep the sides in memory, and read no state.</summary>
    public Func<Visitor, Visitor, bool>? AreEnemies { get; set; }

    /// <summary>Nobody falls here: who would is <see cref="Outfought"/>.</summary>
    public bool IsBloodless { get; set; }

    /// <summary>Where who rises in safety does so; null for on the spot.</summary>
    public Func<Visitor, Possition?>? RisesAt { get; set; }
}
