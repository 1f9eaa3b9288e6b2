namespace Server;

/// <summary>Real roles that the server plays, so that one person can try what takes several. Each feature adds its own answers.</summary>
internal sealed class Residents(World world) : Feature
{
    /// <summary>Nobody answers at once.</summary>
    private static readonly TimeSpan s_moment = TimeSpan.FromSeconds(1.2);

    private readonly OrderedDictionary<Role, Resident> _residents = [];

    public override void Start(Zone zone)
    {
        if (world.HasResidents)
        {
            Call(zone);
        }
    }

    /// <summary>The residents who are online, in the order of their coming.</summary>
    public List<Role> In(Zone zone) => [.. _residents.Keys.Where(role => role.Zone == zone && role.IsOnline)];

    /// <summary>Null for a player's role.</summary>
    public Resident? Of(Role role) => _residents.GetValueOrDefault(role);

    /// <summary>Lets a resident act after a moment. A refusal only goes to the log.</summary>
    public void Soon(Role resident, Action action) => world.After(s_moment + (resident.Id % 4 * s_moment / 4), action);

    /// <summary>Puts a resident where it lives, at once.</summary>
    public void SendHome(Role role)
    {
        var (places, home) = (world.Get<Places>(), _residents[role].Home);
        world.Get<Walks>().Stop(role);
        places.Enter(role, places.Shared(role.Zone, home.Map), home.OnWire);
    }

    /// <summary>Each in actions of its own, so that one that fails keeps nobody else away.</summary>
    private void Call(Zone zone, int count = int.MaxValue)
    {
        List<Resident> missing = [.. world.Features.All.OfType<IResidents>().SelectMany(feature => feature.Brings).Take(count)
            .Except(In(zone).Select(Of).OfType<Resident>())];
        missing.ForEach(resident => world.Later(() => Make(zone, resident)));
        missing.ForEach(resident => world.Later(() => Play(zone.FindRole(resident.Name).OrRefuse(), resident)));
    }

    private void Make(Zone zone, Resident resident)
    {
        if (zone.FindRole(resident.Name) == null)
        {
            var role = world.Get<Heroes>().MakeResident(zone, resident.Name, resident.Character, resident.Model, resident.Level);
            world.Keep(_residents)[role] = resident;
            Array.ForEach(world.Features.All, feature => feature.Stage(role, resident.Share));
        }
    }

    private void Play(Role role, Resident resident)
    {
        var hearers = world.Features.ResidentHearers;
        world.Keep(_residents)[role] = resident;
        world.Play(role, (command, push) => hearers[command](role, push ?? new()), hearers.ContainsKey);
        world.Later(() =>
        {
            SendHome(role);
            world.Tell(new ResidentCame(role, resident));
        });
    }

    /// <summary>Goes where it is sent, as a client would.</summary>
    [ResidentHears(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)]
    private void Obey(Role resident, SCPackageBody push)
    {
        var order = push.areaEnterNotify;
        world.Get<Walks>().Stop(resident);
        resident.Ask(
            push.teamPveRewardsDrop == null ? CS_CMD.CS_AREA_CMD_ENTER : CS_CMD.CS_AREA_CMD_TPWORLD_ENTER,
            new() { areaEnter = new() { aid = order.pword_id > 0 ? order.pword_id : order.aid, pos = order.pos } });
    }

    [Gm("residents", "lets the heroes whom the server plays come to town, or the first so many")]
    private void CallByCommand(Role role, int count = int.MaxValue) => Call(role.Zone, count);
}
