namespace Server;

/// <summary>A role in a room, from its entry until it leaves.</summary>
public sealed class Visitor : Parts
{
    internal Visitor(Role role, Room room, Possition position) => (Role, Room, Position) = (role, room, position);

    public Role Role { get; }

    public Room Room { get; }

    /// <summary>In hundredths of a metre.</summary>
    public Possition Position { get; internal set; }

    /// <summary>The visitor sits on another's mount: it sees, but is no figure of its own to anybody.</summary>
    public bool IsCarried { get; init; }

    /// <summary>The visitors who see this one, and whom it sees.</summary>
    public IReadOnlyList<Visitor> InSight => Seen;

    internal List<Visitor> Seen { get; } = [];

    /// <summary>The ride along a line that it is on, for those who come to see it meanwhile.</summary>
    internal CSActivityViewActState? Ride { get; set; }

    /// <summary>The place that was stored last.</summary>
    internal Possition? Saved { get; set; }

    private protected override World World => Role.World;

    /// <summary>In metres, along the ground.</summary>
    public double DistanceTo(Possition place) => double.Hypot((double)Position.x - place.x, (double)Position.z - place.z) / 100;

    /// <summary>Tells the others who see it.</summary>
    public void PushToOthers(CS_CMD command, SCPackageBody? body) => Seen.ForEach(other => other.Role.PushArea(command, body));

    /// <summary>Tells them and its own player.</summary>
    public void PushToAll(CS_CMD command, SCPackageBody? body)
    {
        Role.PushArea(command, body);
        PushToOthers(command, body);
    }
}
