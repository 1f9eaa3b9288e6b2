namespace Server;

/// <summary>A hero's costumes. Each is named by its row's destId.</summary>
[Stored("wardrobe")]
public sealed class Wardrobe
{
    /// <summary>When each runs out; 0 for never.</summary>
    public Dictionary<int, int> Owned = [];

    /// <summary>What he wears; 0 for nothing.</summary>
    public int Body, Artifact;

    /// <summary>What the weapons of each series wear.</summary>
    public Dictionary<int, int> Weapons = [];
}
