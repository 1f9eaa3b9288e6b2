using static tarvo.enPworldMapType;

namespace Server;

/// <summary>Pets on shared maps. The first of a team that is on its feet is out; its owner's client drives it, and its health is kept here.</summary>
internal sealed class PetsAbroad(World world) : Feature
{
    private const long FirstUnit = 2_000_000_000;

    /// <summary>In hundredths: how far behind a resident its pet walks, and how fast at least.</summary>
    private const int Heel = 150, Trot = 460;

    private Pets Pets => world.Get<Pets>();

    /// <summary>What clients know a role's pet by, whichever it is: so nobody can have two.</summary>
    public static long UnitOf(Role role) => FirstUnit + role.Id;

    /// <summary>Null when none is out.</summary>
    public PetInfo? Beside(Visitor? visitor) => visitor is { IsCarried: false }
        && (enPworldMapType)visitor.Room.Map.type is not (enPworldMapType_JingzhouWaiting or enPworldMapType_Jingzhou or enPworldMapType_HorseRace)
        ? Pets.TeamOf(visitor.Role).Find(pet => pet.dead_time == 0) : null;

    /// <summary>Makes a change, and shows the pet anew if another is out afterwards, or the same on another level.</summary>
    public void Change(Role role, Action change)
    {
        var visitor = world.Get<Places>().VisitorOf(role);
        var before = Beside(visitor);
        var level = before?.level;
        change();
        if (visitor != null && Beside(visitor) is var after && (after != before || after?.level != level))
        {
            SetLost(visitor, 0);
            world.Later(() => visitor.PushToAll(CS_CMD.SC_AREA_CMD_PET_BATTLE_CHANGE_PUSH, News(visitor)));
        }
    }

    /// <summary>Shows the owner and all who see him that a pet's gifts or its growth have changed.</summary>
    public void ShowGifts(Role role, PetInfo pet)
    {
        if (world.Get<Places>().VisitorOf(role) is { } visitor && Beside(visitor) == pet)
        {
            SCAreaPetInfoChangePush push = new() { seq = UnitOf(role), growth = pet.growth };
            push.aptitude.AddRange(pet.aptitude);
            visitor.PushToAll(CS_CMD.SC_AREA_CMD_PET_BATTLE_INFO_CHANGE_PUSH, new() { areaPetInfoChangePush = push });
        }
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.petInfo = Describe(world.Get<Places>().VisitorOf(role));

    private SCPackageBody News(Visitor visitor) =>
        new() { areaPetChangePush = new() { rid = visitor.Role.Id, name = visitor.Role.Name, seq = UnitOf(visitor.Role), petInfo = Describe(visitor) } };

    private BattlePetInfo? Describe(Visitor? visitor)
    {
        if (visitor == null || Beside(visitor) is not { } pet)
        {
            return null;
        }
        Attributes sum = new();
        Array.ForEach(Pets.AttributesOf(pet), one => sum.Add(Enum.Parse<Stat>(one.Name), one.Value));
        BattlePetInfo info = new()
        {
            petID = pet.petID,
            name = pet.name,
            pos = visitor.Position,
            growth = pet.growth,
            level = pet.level,
            property = sum.ToProperty(),
            seq = UnitOf(visitor.Role),
            hp = (int)HealthOf(visitor, pet),
        };
        info.aptitude.AddRange(pet.aptitude);
        info.inborn_skills.AddRange(pet.inborn_skills);
        info.random_skills.AddRange(pet.random_skills);
        return info;
    }

    private long HealthOf(Visitor visitor, PetInfo pet) =>
        Math.Max(1, Array.Find(Pets.AttributesOf(pet), one => one.Name == nameof(Stat.max_hp)).Value - visitor.Part<Leash>().Lost);

    private static void SetLost(Visitor visitor, long lost) => visitor.Part<Leash>().Lost = lost;

    /// <summary>Null unless the unit is the role's own pet, and is out.</summary>
    private Visitor? Driver(Role role, long? unit) =>
        unit == UnitOf(role) && world.Get<Places>().VisitorOf(role) is { } visitor && Beside(visitor) != null ? visitor : null;

    [Answers(CS_CMD.CS_AREA_CMD_PET_MOVE)]
    private void Move(Role role, CSPackageBody request)
    {
        if (request.areaPetMove is { cur_pos: { } from, target_pos: { } to } move && Driver(role, move.seq) is { } visitor && visitor.Room.Holds(from)
            && visitor.Room.Holds(to))
        {
            visitor.PushToOthers(CS_CMD.SC_AREA_CMD_PET_MOVE_PUSH,
                new() { areaPetMove = new() { seq = move.seq, cur_pos = from, target_pos = to, speed = move.speed } });
        }
    }

    [Answers(CS_CMD.CS_AREA_CMD_PET_ATTACK)]
    private void Attack(Role role, CSPackageBody request)
    {
        if (request.areaPetAttack is { posNow: { } place, rotation: { } aim } attack && Driver(role, attack.seq) is { } visitor && visitor.Room.Holds(place)
            && Beside(visitor)!.inborn_skills.Contains(attack.skill_id))
        {
            visitor.PushToOthers(
                CS_CMD.SC_AREA_CMD_PET_ATTACK_PUSH,
                new() { areaPetAttack = new() { seq = attack.seq, skill_id = attack.skill_id, rotation = aim, posNow = place } });
        }
    }

    /// <summary>An owner reports what monsters do to his pet.</summary>
    [Hears]
    private void OnStruck(Struck deed)
    {
        var (owner, blow) = (deed.Visitor, deed.Blow);
        if (blow.targetRid != UnitOf(owner.Role) || owner.Room.Present.Exists(player => player.Role.Id == deed.Attacker) || Beside(owner) is not { } pet)
        {
            return;
        }
        var health = HealthOf(owner, pet);
        var loss = Math.Clamp(blow.hpChanged, 0, health);
        SetLost(owner, owner.Part<Leash>().Lost + loss);
        (blow.curHP, deed.IsTaken) = (health - loss, true);
        if (loss == health)
        {
            world.Later(() => owner.PushToAll(
                CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH, new() { diePush = new() { list = { new() { seq = blow.targetRid, killer_seq = deed.Attacker } } } }));
            Change(owner.Role, () => Pets.Fell(owner.Role, pet));
        }
    }

    /// <summary>A client may still think of the pet that it had on the map before.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        if (Beside(deed.Visitor) == null && deed.Role.Get<Kennel>().Pets.Count > 0)
        {
            world.Later(() => deed.Role.PushArea(CS_CMD.SC_AREA_CMD_PET_BATTLE_CHANGE_PUSH, News(deed.Visitor)));
        }
    }

    /// <summary>A resident has no client to drive its pet.</summary>
    [Hears]
    private void OnMoved(Moved deed)
    {
        var (owner, to) = (deed.Visitor, deed.Visitor.Position);
        Vector2 way = new(to.x - deed.From.x, to.z - deed.From.z);
        if (!owner.Role.IsResident || way == default || Beside(owner) == null)
        {
            return;
        }
        var behind = Vector2.Normalize(way) * Heel;
        Possition place = new() { x = to.x - (int)behind.X, y = to.y, z = to.z - (int)behind.Y };
        var from = owner.Part<Leash>().Place ?? deed.From;
        owner.Part<Leash>().Place = place;
        owner.PushToOthers(CS_CMD.SC_AREA_CMD_PET_MOVE_PUSH, new()
        {
            areaPetMove = new()
            {
                seq = UnitOf(owner.Role),
                cur_pos = from,
                target_pos = place,
                speed = Math.Max(Trot, (int)(way.Length() / (2 * Room.StepTime)))
            },
        });
    }

    private sealed class Leash
    {
        public long Lost;

        /// <summary>Where a resident's pet was sent last.</summary>
        public Possition? Place;
    }
}
