namespace Server;

public sealed record Wounded(Visitor Visitor, long Attacker, long Loss, int Damage) : Deed(Visitor.Role);

public sealed record HealthSet(Visitor Visitor) : Deed(Visitor.Role);

public sealed record Fell(Visitor Visitor, long Killer) : Deed(Visitor.Role);

public sealed record Rose(Visitor Visitor) : Deed(Visitor.Role);

/// <summary>The health of players on shared maps. Everybody enters a room unhurt, but for those who have not left it by themselves.</summary>
internal sealed class Health(World world) : Feature
{
    private const int CriticalFactor = 1500;

    /// <summary>For how many seconds the wounds of a hero stay who closes his game in the open land.</summary>
    private const int Scars = 120;

    /// <summary>In the open land.</summary>
    [Stored("wounds")]
    private sealed class Wounds
    {
        public int Room, Until;
        public long Lost;

        /// <summary>The player has gone, and not only his line to this room, as before each level that he plays alone.</summary>
        public bool HasGone;

        /// <summary>He lay on the ground by then.</summary>
        public bool HasFallen;
    }

    /// <summary>Where those were who left a room without having risen: pulling the plug is no way up.</summary>
    private readonly Dictionary<Role, Room> _fallen = [];

    public static bool IsDead(Visitor visitor) => visitor.Part<Body>().IsDead;

    public static long Of(Visitor visitor) => IsDead(visitor) ? 0 : Math.Max(1, Whole(visitor) - visitor.Part<Body>().Lost);

    public static long Whole(Visitor visitor) => visitor.Role.Attributes[Stat.max_hp];

    /// <summary>Who has closed his game instead of rising finds himself where he would have risen for nothing.</summary>
    public override void Enter(Role role)
    {
        if (role.IsBack)
        {
            return;
        }
        world.Keep(_fallen).Remove(role);
        var (wounds, hero) = (role.Get<Wounds>(), role.Get<Hero>());
        if (wounds.HasFallen && world.Tables.Find<ResSceneMap>(hero.Map) is { } map)
        {
            hero.Position = world.Get<Revivals>().GateOf(map) ?? hero.Position;
        }
        wounds.HasFallen = false;
    }

    public override void Leave(Role role)
    {
        KeepWounds(role);
        var wounds = role.Get<Wounds>();
        var lies = world.Get<Places>().VisitorOf(role) is { } visitor ? IsDead(visitor) ? visitor.Room : null : _fallen.GetValueOrDefault(role);
        (wounds.HasGone, wounds.HasFallen) = (true, lies is { IsHome: true });
    }

    public override void LeaveArea(Role role) => KeepWounds(role);

    public override void Sum(Role role, Attributes sum)
    {
        sum.Add(Stat.blood_ret_mul, 1);
        sum.Add(Stat.critdmg, CriticalFactor);
    }

    public override void Show(Role role, UnitDetailInfo unit)
    {
        if (world.Get<Places>().VisitorOf(role) is { } visitor)
        {
            unit.areaInfo.m_currentHP = Of(visitor);
        }
    }

    /// <summary>Who falls is said to do so after what has felled him.</summary>
    public void Set(Visitor visitor, long health, long cause)
    {
        if (health <= 0 && (Combat.RivalOf(visitor) != null || visitor.Room.Part<Contest>().IsBloodless))
        {
            Set(visitor, 1, cause);
            world.Tell(new Outfought(visitor, cause));
            return;
        }
        var body = visitor.Part<Body>();
        var before = (body.Lost, body.IsDead);
        world.OnUndo(() => (body.Lost, body.IsDead) = before);
        (body.Lost, body.IsDead) = (Math.Max(0, Whole(visitor) - health), health <= 0);
        world.Tell(new HealthSet(visitor));
        if (body.IsDead && !before.IsDead)
        {
            world.Tell(new Fell(visitor, cause));
            world.Later(() => TellFallen(visitor, cause));
        }
    }

    /// <summary>Puts a hero on his feet, unhurt: on the spot, or at a place of his room.</summary>
    /// <param name="way">As his client has asked for it.</param>
    public void Raise(Visitor visitor, Possition? place = null, int way = 1)
    {
        Set(visitor, Whole(visitor), visitor.Role.Id);
        if (!visitor.Role.IsUnowned)
        {
            visitor.Role.Get<Wounds>().HasFallen = false;
        }
        visitor.PushToAll(CS_CMD.SC_COMMON_REVIVE_PUSH, new()
        {
            revivePush = new() { rid = visitor.Role.Id, pos = place ?? visitor.Position, hp = (int)Of(visitor), revivetype = way },
        });
        if (place != null)
        {
            world.Get<Places>().Move(visitor, place, 0);
        }
        world.Tell(new Rose(visitor));
    }

    /// <summary>Heals a hero who stands, and shows it.</summary>
    public void Refill(Visitor visitor)
    {
        Set(visitor, Whole(visitor), visitor.Role.Id);
        PushHealth(visitor);
    }

    /// <summary>The same for who is in a room, or was when his player went: he would come back with his wounds.</summary>
    public void Refill(Role role, Room room)
    {
        if (world.Get<Places>().VisitorOf(role) is { } visitor && visitor.Room == room)
        {
            Refill(visitor);
        }
        else
        {
            AwayFrom(room).Remove(role.Id);
        }
    }

    /// <summary>Who can bear more has lost no more than before, which clients can't know.</summary>
    [Hears]
    private void OnGrown(AttributesChanged deed)
    {
        if (deed.Before[Stat.max_hp] != deed.After[Stat.max_hp] && world.Get<Places>().VisitorOf(deed.Role) is { } visitor && !IsDead(visitor))
        {
            world.Later(() => PushHealth(visitor));
        }
    }

    private static void PushHealth(Visitor visitor) => visitor.PushToAll(
        CS_CMD.SC_AREA_CMD_BLOOD_CHANGE_PUSH, new() { bloodChangePush = new() { info = { new() { seq = visitor.Role.Id, hp = (int)Of(visitor) } } } });

    /// <summary>Who closes his game in a fight is not saved by that. He is still where he was: this feature hears of it before the places do.</summary>
    private void KeepWounds(Role role)
    {
        if (role.IsUnowned || world.Get<Places>().VisitorOf(role) is not { } visitor || Combat.RivalOf(visitor) != null)
        {
            return;
        }
        var body = visitor.Part<Body>();
        if (visitor.Room is { IsInstance: true, Map.ID: not GuildGrounds.Map })
        {
            AwayFrom(visitor.Room)[role.Id] = (body.Lost, body.IsDead);
        }
        else if (body is { IsDead: false, Lost: > 0 })
        {
            var wounds = role.Get<Wounds>();
            (wounds.Room, wounds.Until, wounds.Lost, wounds.HasGone) = (visitor.Room.Id, world.Now + Scars, body.Lost, false);
        }
    }

    [Hears]
    private void OnLeft(RoomLeft deed)
    {
        if (IsDead(deed.Visitor) && !deed.Role.IsUnowned)
        {
            world.Keep(_fallen)[deed.Role] = deed.Visitor.Room;
        }
    }

    [Hears]
    private void OnBack(RoomEntered deed)
    {
        var (role, room, body) = (deed.Role, deed.Visitor.Room, deed.Visitor.Part<Body>());
        body.IsDead = world.Keep(_fallen).Remove(role, out var place) && place == room;
        if (AwayFrom(room).Remove(role.Id, out var left))
        {
            (body.Lost, body.IsDead) = (left.Lost, body.IsDead || left.IsDead);
        }
        if (!role.IsUnowned && role.Get<Wounds>() is { Until: > 0 } wounds)
        {
            body.Lost = wounds.HasGone && wounds.Room == room.Id && world.Now < wounds.Until ? wounds.Lost : body.Lost;
            wounds.Until = 0;
        }
        deed.Answer.battleEnter.units[0].areaInfo.m_currentHP = Of(deed.Visitor);
        if (body.IsDead)
        {
            world.Later(() => TellFallen(deed.Visitor, role.Id));
        }
    }

    private Dictionary<long, (long Lost, bool IsDead)> AwayFrom(Room room) => world.Keep(room.Part<Absent>().Heroes);

    private static void TellFallen(Visitor visitor, long cause) => visitor.PushToAll(
        CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH, new() { diePush = new() { list = { new() { seq = visitor.Role.Id, killer_seq = cause } } } });

    /// <summary>A player reports his own blows on the enemies whom he sees, and those of monsters on himself.</summary>
    [Hears]
    private void OnStruck(Struck deed)
    {
        var (reporter, blow) = (deed.Visitor, deed.Blow);
        var victim = deed.Attacker == reporter.Role.Id
            ? reporter.InSight.FirstOrDefault(other => other.Role.Id == blow.targetRid && world.Get<Combat>().MayStrike(reporter, other))
            : blow.targetRid == reporter.Role.Id && !reporter.Room.Present.Exists(other => other.Role.Id == deed.Attacker) ? reporter : null;
        if (victim == null || IsDead(victim))
        {
            return;
        }
        var loss = Math.Clamp(blow.hpChanged, 0, Of(victim));
        Set(victim, Of(victim) - loss, deed.Attacker);
        (blow.curHP, deed.IsTaken) = (Of(victim), true);
        world.Tell(new Wounded(victim, deed.Attacker, loss, deed.Damage));
    }

    private sealed class Body
    {
        public long Lost;
        public bool IsDead;
    }

    /// <summary>
    /// How those were whose line to a dungeon, a match or a battle has ended. As long as it goes on they come back to it so, wherever they are meanwhile.
    /// </summary>
    private sealed class Absent
    {
        public readonly Dictionary<long, (long Lost, bool IsDead)> Heroes = [];
    }
}
