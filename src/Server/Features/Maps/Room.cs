using tools.MapData;

namespace Server;

/// <summary>A map as it runs: the one that all players of a zone share, or an instance for a few. It lives in memory.</summary>
public sealed class Room : Parts
{
    /// <summary>The seconds of one step.</summary>
    public const float StepTime = 0.1f;

    /// <summary>Players go by their role's id.</summary>
    private const long FirstUnit = 1_000_000_000;

    /// <summary>In hundredths, as all places: how high and low ground can be, and how wide a map is whose file does not say so.</summary>
    private const int Farthest = 100_000;

    private long _units;

    internal Room(int id, Zone zone, ResSceneMap map, ReqMap file)
    {
        Id = id;
        Zone = zone;
        Map = map;
        File = file;
        Chance = new(zone.World.Chance.Next());
    }

    /// <summary>What clients name when they enter: the map's id, or a number of its own for an instance.</summary>
    public int Id { get; }

    public Zone Zone { get; }

    public ResSceneMap Map { get; }

    /// <summary>The points of the map: where players start, monsters stand, and so on. Only to be read.</summary>
    public ReqMap File { get; }

    public Random Chance { get; }

    public bool IsInstance => Id != Map.ID;

    /// <summary>The seconds that it has run. It stands still while nobody is there.</summary>
    public double Time => Steps / Math.Round(1 / StepTime);

    /// <summary>A copy, in the order of their coming.</summary>
    public List<Visitor> Visitors => [.. Present];

    /// <summary>Who may enter an instance besides those who were sent there.</summary>
    public Func<Role, bool> Admits { get; set; } = static _ => false;

    public bool IsClosed { get; internal set; }

    private protected override World World => Zone.World;

    internal List<Visitor> Present { get; } = [];

    internal HashSet<long> Guests { get; } = [];

    internal long Steps { get; set; }

    internal int EmptySteps { get; set; }

    /// <summary>The room's last step has not come to its end.</summary>
    internal bool HasStumbled { get; set; }

    /// <summary>Heroes who sign out here find themselves here again.</summary>
    internal bool IsHome => !IsInstance && Places.IsOpenToAll(Map);

    /// <summary>A sequence number for a monster or anything else that appears.</summary>
    public long NextUnit() => FirstUnit + ++_units;

    public bool Holds(Possition place) => Holds(File, place);

    /// <summary>Tells all who are here.</summary>
    public void Push(CS_CMD command, SCPackageBody? body) => Present.ForEach(visitor => visitor.Role.PushArea(command, body));

    /// <summary>Our map files begin their custom numbers with width and depth in metres, and go on with their middle where that is not the origin.</summary>
    internal static bool Holds(ReqMap file, Possition place)
    {
        var (x, z) = file.m_customInts is [var width, var depth, ..] ? (width * 50, depth * 50) : (Farthest, Farthest);
        var (east, north) = file.m_customInts is [_, _, var middleX, var middleZ, ..] ? (middleX * 100L, middleZ * 100L) : default;
        return Math.Abs(place.x - east) <= x && Math.Abs(place.z - north) <= z && Math.Abs((long)place.y) <= Farthest;
    }
}
