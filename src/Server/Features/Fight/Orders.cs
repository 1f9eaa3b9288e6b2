using System.Collections.Immutable;

namespace Server;

/// <summary>What a resident does in a fight. Places are in metres, and the lines between them must be free. All of it may be changed meanwhile.</summary>
internal sealed class Orders
{
    /// <summary>Walked first, and again after each rising, without a look at anybody: out of a camp, say.</summary>
    public ImmutableArray<Vector3> Way { get; set; } = [];

    /// <summary>Where the fighter goes while it sees nobody to fight; null to stand.</summary>
    public Func<Visitor, Vector3?> Goal { get; set; } = static _ => null;

    /// <summary>Which heroes the fighter wants to strike. Asked before it is known whom it may.</summary>
    public Func<Visitor, Visitor, bool> Picks { get; set; } = static (_, _) => true;

    /// <summary>What the fighter strikes besides heroes: monsters, totems. Its blows reach them as the deed <see cref="Struck"/>, like a player's.</summary>
    public Func<Visitor, IEnumerable<(long Id, Vector3 Place)>> Marks { get; set; } = static _ => [];

    /// <summary>The middle of a square that it does not leave, and half of its side; null to go anywhere.</summary>
    public (Vector3 Middle, float Half)? Ground { get; set; }

    /// <summary>How near something must be for the fighter to go for it.</summary>
    public float Sight { get; set; } = 25;

    /// <summary>The factor of its blows.</summary>
    public double Strength { get; set; } = 1;

    /// <summary>Seconds after its fall; null to stay down until <see cref="Health.Raise"/>.</summary>
    public double? RiseAfter { get; set; }

    /// <summary>Null to rise on the spot.</summary>
    public Possition? RiseAt { get; set; }
}
