namespace Server;

/// <summary>Told for each level that is gained, in order. The hero stands on the last of them already.</summary>
public sealed record LevelReached(Role Role, int Level) : Deed(Role)
{
    /// <summary>Where the hero stood before the first of them.</summary>
    public required int Before { get; init; }

    /// <summary>Set by whoever pays a gift for it, so that the client shows that.</summary>
    public bool HasGift { get; set; }
}
