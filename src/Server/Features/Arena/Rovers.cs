namespace Server;

/// <summary>
/// Soldiers who wait for a duel on the town's duelling ground, and others who roam the fields. They strike back; one has a red name, and
/// sets upon heroes of his own years who have left peace.
/// </summary>
internal sealed class Rovers(World world) : Feature
{
    private const int Fields = 113, RedName = 60, Years = 10;

    /// <summary>In metres: nobody is chased farther from the rover's way.</summary>
    private const float Leash = 22;

    private static readonly Rover[] s_rovers =
    [
        new(10, 55, Townsfolk.Town, [new(61, 0, -65)]),
        new(30, 55, Townsfolk.Town, [new(65, 0, -72)]),
        new(60, 55, Townsfolk.Town, [new(69, 0, -65)]),
        new(30, 56, Fields, [new(-8, 0.6f, -84), new(-22, 0.6f, -70), new(-6, 0.6f, -70)]),
        new(40, 56, Fields, [new(33, 0, -56), new(38, 0, -44)]),
        new(30, 57, Fields, [new(-64, 0.5f, -24), new(-70, 0.5f, -36)]) { IsOutlaw = true },
    ];

    /// <summary>One after the other, so that the first start is not held up.</summary>
    public override void Start(Zone zone)
    {
        foreach (var (index, rover) in world.HasResidents ? s_rovers.Index() : [])
        {
            world.After(TimeSpan.FromSeconds(3.5 + index), () => Send(zone, rover));
        }
    }

    private void Send(Zone zone, Rover rover)
    {
        var fighters = world.Get<Fighters>();
        var (role, room, next) = (fighters.Soldier(zone, rover.Level, rover.Number), world.Get<Places>().Shared(zone, rover.Map), 0);
        Possition home = new(rover.Way[0], ushort.MaxValue * 3 / 4);
        if (fighters.IsBusy(role))
        {
            return;
        }
        world.Get<Combat>().SetFree(role, rover.IsOutlaw);
        world.Get<Evil>().Add(role, (rover.IsOutlaw ? RedName : 0) - Evil.Of(role));
        fighters.Field(role, room, home, new()
        {
            Sight = Leash,
            RiseAfter = 30,
            RiseAt = home,
            Goal = self => rover.Way[next = self.DistanceTo(new(rover.Way[next], 0)) < 1 ? (next + 1) % rover.Way.Length : next],
            Picks = (self, other) => !other.Role.IsResident && other.DistanceTo(home) < Leash && (Combat.RivalOf(self) == other || Combat.HasGrudge(self, other)
                || (rover.IsOutlaw && Combat.IsFree(other.Role) && other.Role.Level < rover.Level + Years)),
        });
    }

    [Gm("rovers", "lets duellists come to the town's duelling ground, and strangers to the fields")]
    private void CallByCommand(Role role) => Array.ForEach(s_rovers, rover => Send(role.Zone, rover));

    /// <param name="Number">Among the soldiers of his level.</param>
    /// <param name="Way">Walked round and round.</param>
    private sealed record Rover(int Level, int Number, int Map, Vector3[] Way)
    {
        public bool IsOutlaw { get; init; }
    }
}
