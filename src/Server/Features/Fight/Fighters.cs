namespace Server;

/// <summary>Residents under arms: they walk, seek, cast, fall and rise by their <see cref="Orders"/>.</summary>
internal sealed partial class Fighters(World world) : Feature
{
    private static readonly string[] s_families = ["Zhang", "Li", "Zhao", "He", "Yang", "Su", "Lin", "Song", "Tian", "Fan", "Cai", "Yao", "Du"];
    private static readonly string[] s_men = ["Feng", "Hu", "Jun", "Kai", "Lei", "Ming", "Ping", "Qiang", "Rui", "Shan", "Tao", "Wu", "Xiong", "Yong", "Zhen"];
    private static readonly string[] s_women = ["Fang", "Hua", "Jing", "Lan", "Lian", "Mei", "Ning", "Qiao", "Rong", "Shu", "Ting", "Xia", "Yan",
        "Ying", "Yue"];

    /// <summary>Mustered or in the field, until they are released.</summary>
    private readonly HashSet<Role> _taken = [];

    /// <summary>Soldiers are raised for every so many levels.</summary>
    private const int Grade = 10, Grades = 6, MostOfAGrade = 60;

    private Places Places => world.Get<Places>();

    public bool IsBusy(Role role) => _taken.Contains(role);

    /// <summary>
    /// Free soldiers of about a level, with the gear of a staged hero; they are made when first needed, and are the caller's until they are
    /// released or their room closes. There are 60 for every ten levels, and of these 12 with each kind of weapon.
    /// </summary>
    /// <param name="weapon">The kind that they carry; 0 for any.</param>
    public List<Role> Muster(Zone zone, int count, int level, int weapon = 0)
    {
        List<Role> soldiers = [.. Enumerable.Range(0, MostOfAGrade).Where(number => weapon == 0 || WayOf(IndexOf(level, number)).WeaponSeriesID == weapon)
            .Select(number => Soldier(zone, level, number)).Where(role => !IsBusy(role)).Take(count)];
        soldiers.ForEach(Take);
        return soldiers;
    }

    /// <summary>One of the soldiers of about a level, by his number from 0 to 59, whether he is free or not.</summary>
    public Role Soldier(Zone zone, int level, int number)
    {
        var (grade, index) = (GradeOf(level), IndexOf(level, number));
        var (isWoman, given) = (index % 2 == 1, index / 2 % s_men.Length);
        var name = $"{s_families[index / 2 % s_families.Length]} {(isWoman ? s_women : s_men)[given]}";
        if (zone.FindRole(name) is { } known)
        {
            return known;
        }
        var way = WayOf(index);
        var looks = isWoman ? way.femaleAvatarId : way.maleAvatarId;
        var role = world.Get<Heroes>().MakeResident(zone, name, way.ID, looks[given % looks.Count], Math.Min((grade * Grade) + (number % 5), Grades * Grade));
        var share = Array.FindLast(StagedHero.All, hero => hero.Level <= role.Level)!;
        Array.ForEach(world.Features.All, feature => feature.Stage(role, share));
        return role;
    }

    private static int GradeOf(int level) => Math.Clamp(level / Grade, 1, Grades);

    private static int IndexOf(int level, int number) => ((GradeOf(level) - 1) * MostOfAGrade) + number;

    /// <summary>All ways to fight take turns.</summary>
    private ResCharacterCreate WayOf(int index)
    {
        var ways = Array.FindAll(world.Tables.All<ResCharacterCreate>(), row => row.createable != 0);
        return ways[index % ways.Length];
    }

    /// <summary>Puts a role that no player owns into a room, online or not. It arrives when the present action is over.</summary>
    public void Field(Role role, Room room, Possition place, Orders orders)
    {
        Take(role);
        if (!role.IsOnline)
        {
            world.Play(role, static (_, _) => { }, static _ => false);
        }
        world.Later(() =>
        {
            if (room.IsClosed || !IsBusy(role))
            {
                Release(role);
                return;
            }
            Places.Enter(role, room, place);
            Arm(Places.Require(role), orders);
        });
    }

    /// <summary>Lets a resident fight where it stands, until it leaves the room.</summary>
    public void Arm(Visitor resident, Orders orders)
    {
        Take(resident.Role);
        world.Get<Walks>().Stop(resident.Role);
        Keep(resident.Room, [.. MindsOf(resident.Room).Where(mind => mind.Body != resident), new(resident, orders, ArsenalOf(resident.Role))]);
    }

    /// <summary>Ends what <see cref="Arm"/> has begun: it stays where it stands.</summary>
    public void Disarm(Visitor resident)
    {
        if (Array.Find(MindsOf(resident.Room), mind => mind.Body == resident) is { } mind)
        {
            Rest(mind);
            Keep(resident.Room, Array.FindAll(MindsOf(resident.Room), other => other != mind));
        }
        Free(resident.Role);
    }

    /// <summary>A resident of the town goes home, any other offline. That happens by itself when its room closes.</summary>
    public void Release(Role role)
    {
        Free(role);
        if (role.IsResident && world.Get<Residents>().Of(role) != null)
        {
            world.Get<Residents>().SendHome(role);
        }
        else if (role.IsResident)
        {
            Places.Quit(role);
            world.Dismiss(role);
        }
    }

    public override void Step(Room room)
    {
        foreach (var mind in MindsOf(room))
        {
            // A blow of one may have ended the fight for all.
            if (Places.VisitorOf(mind.Body.Role) == mind.Body)
            {
                Advance(mind);
            }
        }
    }

    private static Mind[] MindsOf(Room room) => room.Part<Company>().Minds;

    /// <summary>Has a role that no player owns at one's disposal, as the mustered ones are.</summary>
    public void Take(Role role) => world.Keep(_taken).Add(role);

    private void Free(Role role) => world.Keep(_taken).Remove(role);

    private void Keep(Room room, Mind[] minds) => world.Keep(room.Part<Company>()).Minds = minds;

    [Hears]
    private void OnLeft(RoomLeft deed)
    {
        var (room, role) = (deed.Visitor.Room, deed.Role);
        if (Array.Exists(MindsOf(room), mind => mind.Body == deed.Visitor))
        {
            Keep(room, Array.FindAll(MindsOf(room), mind => mind.Body != deed.Visitor));
            world.Later(() =>
            {
                if (IsBusy(role) && Places.VisitorOf(role) == null)
                {
                    Release(role);
                }
            });
        }
    }

    private sealed class Company
    {
        public Mind[] Minds = [];
    }
}
