namespace Server;

/// <summary>Where everybody is: who enters which room, who sees whom, and who moves.</summary>
internal sealed partial class Places : Feature
{
    public const string Address = "127.0.0.1";

    /// <summary>How far players see each other, in metres.</summary>
    private const double Sight = 60;

    /// <summary>Who is in sight stays so a little longer, so that nobody flickers at the border.</summary>
    internal const double LostSight = 70;

    private readonly Dictionary<long, Visitor> _visitors = [];

    /// <summary>Where each role has last left a room, which may be one whose places are not stored.</summary>
    private readonly Dictionary<long, Possition> _lastPlaces = [];

    /// <summary>Who has signed in and is nowhere yet.</summary>
    private readonly HashSet<Role> _signedIn = [];

    private readonly World _world;

    public Places(World world)
    {
        _world = world;
        world.Every(TimeSpan.FromMilliseconds(Math.Round(Room.StepTime * 1000)), StepAll);
        world.Every(TimeSpan.FromSeconds(1), SaveAll);
    }

    /// <summary>A hero whose place is no more begins where newcomers do.</summary>
    public override void Enter(Role role)
    {
        if (!role.IsBack)
        {
            _world.Keep(_signedIn).Add(role);
        }
        var (hero, fresh) = (role.Get<Hero>(), new Hero());
        if (_world.Tables.Find<ResSceneMap>(hero.Map) is not { } map || !IsOpenToAll(map) || !Room.Holds(FileOf(map), hero.Position))
        {
            (hero.Map, hero.Position) = (fresh.Map, fresh.Position);
        }
    }

    public override void Leave(Role role) => Quit(role);

    public override void LeaveArea(Role role) => Quit(role);

    /// <summary>Null while the role is in no room.</summary>
    public Visitor? VisitorOf(Role role) => _visitors.GetValueOrDefault(role.Id);

    /// <summary>The role's figure in its room, for a request that needs one.</summary>
    public Visitor Require(Role role) => VisitorOf(role).OrRefuse(CS_ERRNO.ERRNO_AREA_PLAYER_NO_FIGHT);

    /// <summary>Answers a wish to enter a map that is open to all, or a room to which the player was sent. Other commands may call it too.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_ENTER)]
    [Answers(CS_CMD.CS_AREA_CMD_GUILD_TERRITORY_ENTER)]
    public SCPackageBody Enter(Role role, CSAreaEnter wish)
    {
        var room = _world.Tables.Find<ResSceneMap>(wish.aid) is { } map && IsOpenToAll(map) ? Shared(role.Zone, wish.aid) : Find(role.Zone, wish.aid);
        Refuse.Unless(room != null && (room.IsHome || room.Guests.Contains(role.Id) || room.Admits(role)), CS_ERRNO.ERRNO_MAPFILE);
        return Enter(role, room, wish.pos.OrRefuse());
    }

    /// <summary>Puts a role into a room, and gives the answer that its client waits for.</summary>
    public SCPackageBody Enter(Role role, Room room, Possition place, bool isCarried = false)
    {
        Refuse.If(room.IsClosed || !room.Holds(place) || !role.IsOnline);
        Quit(role);
        var visitor = new Visitor(role, room, isCarried || room.IsInstance ? place : FreePlace(role, room, place)) { IsCarried = isCarried };
        SetPresent(visitor, true);
        SaveLater(visitor);
        LookRound(visitor, isNew: true);
        var answer = new SCPackageBody { battleEnter = new() { create_time = _world.Now } };
        // Nobody reads it for a resident, and a crowd of them would take long to describe to each other.
        var others = role.Hears(CS_CMD.SC_AREA_CMD_ENTER_PUSH) ? visitor.InSight.Where(other => !other.IsCarried) : [];
        answer.battleEnter.units.AddRange(others.Prepend(visitor).Select(Describe));
        _world.Tell(new RoomEntered(visitor, answer, _world.Keep(_signedIn).Remove(role)));
        return answer;
    }

    /// <summary>Who arrives where another stands comes in beside him.</summary>
    public Possition FreePlace(Role role, Room room, Possition place)
    {
        const int Tries = 7;
        const float Elbow = 1.5f;
        if (Array.Find(_world.Tables.All<Restran>(), IsHere) is not { } arrival)
        {
            return place;
        }
        var (sin, cos) = MathF.SinCos(arrival.rotY * MathF.Tau / 65536);
        return Enumerable.Range(0, Tries).Select(Beside).FirstOrDefault(IsFree) ?? place;

        bool IsHere(Restran gate) => (gate.arriveMapID == room.Map.ID || room.Map.sceneTranID.Contains(gate.ID))
            && (int)(gate.posX * 100) == place.x && (int)(gate.posZ * 100) == place.z;

        Possition Beside(int number)
        {
            var aside = (number + 1) / 2 * (number % 2 == 0 ? -Elbow : Elbow) * 100;
            return new() { x = place.x + (int)(aside * cos), y = place.y, z = place.z - (int)(aside * sin), dir = place.dir, dw = place.dw };
        }

        bool IsFree(Possition there) => room.Holds(there)
            && !room.Present.Exists(other => other.Role != role && !other.IsCarried && other.DistanceTo(there) < Elbow / 2);
    }

    /// <summary>Moves a visitor, and tells the others.</summary>
    public void Move(Visitor visitor, Possition place, int speed)
    {
        Refuse.Unless(visitor.Room.Holds(place));
        var from = visitor.Position;
        visitor.Position = place;
        _world.OnUndo(() => visitor.Position = from);
        LookRound(visitor);
        visitor.PushToOthers(CS_CMD.SC_AREA_CMD_MOVE_PUSH, new() { areaMove = new() { rid = visitor.Role.Id, posNow = place, speed = speed } });
        _world.Tell(new Moved(visitor, from));
    }

    /// <summary>Tells the player and all in sight how the role looks now.</summary>
    public void ShowAnew(Role role) => VisitorOf(role)?.PushToAll(
        CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO, new() { areaUpdateModelInfo = new() { rid = role.Id, model = role.Show().model } });

    [Answers(CS_CMD.CS_AREA_CMD_QUIT)]
    public void Quit(Role role)
    {
        if (VisitorOf(role) is not { } visitor)
        {
            return;
        }
        SetPresent(visitor, false);
        _world.Keep(_lastPlaces)[role.Id] = visitor.Position;
        SaveLater(visitor);
        foreach (var other in visitor.Seen.ToArray())
        {
            SetInSight(visitor, other, false);
            Hide(visitor, other);
        }
        _world.Tell(new RoomLeft(visitor));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_AREA_ADDR)]
    private Answer GetAddress(Role role) => new SCPackageBody { areaAddr = new() { ip = Address, port = _world.AreaPort } };

    /// <summary>Where a player who comes back after a lost connection stands.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ROLE_POS)]
    private Answer GetPosition(Role role) =>
        new SCPackageBody { getRolePos = new() { pos = VisitorOf(role)?.Position ?? _lastPlaces.GetValueOrDefault(role.Id) ?? role.Get<Hero>().Position } };

    [Answers(CS_CMD.CS_AREA_CMD_MOVE)]
    private void Move(Role role, CSPackageBody request) => Move(Require(role), (request.areaMove?.posNow).OrRefuse(), request.areaMove.speed);

    /// <summary>What someone does besides walking: skills, hits, rides.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACT_STATE)]
    private void Act(Role role, CSPackageBody request)
    {
        var (visitor, state) = (Require(role), request.viewActStateReq.OrRefuse());
        visitor.Ride = state.zipline == null ? null : state;
        visitor.PushToOthers(CS_CMD.CS_LOGIC_CMD_ACT_STATE, new()
        {
            viewActStateRsp = new() { rid = role.Id, stateId = state.stateId, skill = state.skill, damage = state.damage, zipline = state.zipline },
        });
        _world.Tell(new Acted(visitor, state));
    }

    [Hears]
    private void PushAttributes(AttributesChanged deed)
    {
        var item = new UserChangeItem { seq = deed.Role.Id };
        item.changes.AddRange(deed.After.Differences(deed.Before).Select(stat => new ChangeItem { key = stat.ToString(), value = deed.After[stat] }));
        var push = new SCPackageBody { changeInfo = new() { items = { item } } };
        if (VisitorOf(deed.Role) is { } visitor)
        {
            visitor.PushToAll(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, push);
        }
        else
        {
            deed.Role.Push(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, push);
        }
    }

    [Gm("map", "sends the hero to a map, or to a place on it")]
    private void Travel(Role role, int map, float? x = null, float? z = null)
    {
        var arrival = _world.Tables.All<Restran>().FirstOrDefault(row => row.arriveMapID == map) ?? new();
        var (room, place) = (Shared(role.Zone, map), new Possition(new(x ?? arrival.posX, arrival.posY, z ?? arrival.posZ), arrival.rotY));
        Refuse.Unless(room.Holds(place));
        Send(role, room, place);
    }

    private void SetPresent(Visitor visitor, bool isPresent)
    {
        Set(isPresent);
        _world.OnUndo(() => Set(!isPresent));

        void Set(bool isThere)
        {
            _ = isThere ? _visitors.TryAdd(visitor.Role.Id, visitor) : _visitors.Remove(visitor.Role.Id);
            Include(visitor.Room.Present, visitor, isThere);
        }
    }

    private void SetInSight(Visitor one, Visitor other, bool isInSight)
    {
        Set(isInSight);
        _world.OnUndo(() => Set(!isInSight));

        void Set(bool sees)
        {
            Include(one.Seen, other, sees);
            Include(other.Seen, one, sees);
        }
    }

    private static void Include(List<Visitor> list, Visitor visitor, bool isIn)
    {
        list.Remove(visitor);
        if (isIn)
        {
            list.Add(visitor);
        }
    }

    /// <summary>Apart from coming and going, which must work even when nothing can be stored.</summary>
    private void SaveLater(Visitor visitor) => _world.Later(() => Save(visitor));

    private void SaveAll()
    {
        foreach (var visitor in _visitors.Values)
        {
            Save(visitor);
        }
    }

    private void Save(Visitor visitor)
    {
        if (visitor.Room.IsHome && visitor.Saved != visitor.Position)
        {
            var (hero, before) = (visitor.Role.Get<Hero>(), visitor.Saved);
            _world.OnUndo(() => visitor.Saved = before);
            (hero.Map, hero.Position, visitor.Saved) = (visitor.Room.Id, visitor.Position, visitor.Position);
        }
    }

    /// <summary>Tells those who meet, or lose sight of each other.</summary>
    /// <param name="isNew">The visitor learns from the answer to the entry who is there.</param>
    private void LookRound(Visitor visitor, bool isNew = false)
    {
        foreach (var other in visitor.Room.Present.Where(other => other != visitor))
        {
            var (isSeen, distance) = (visitor.Seen.Contains(other), visitor.DistanceTo(other.Position));
            if (!isSeen && distance < Sight)
            {
                SetInSight(visitor, other, true);
                Reveal(visitor, other);
                if (!isNew)
                {
                    Reveal(other, visitor);
                }
            }
            else if (isSeen && distance >= LostSight)
            {
                SetInSight(visitor, other, false);
                Hide(visitor, other);
                Hide(other, visitor);
            }
        }
    }

    public static UnitDetailInfo Describe(Visitor visitor)
    {
        var unit = visitor.Role.Show();
        (unit.pos, unit.state) = (visitor.Position, visitor.Ride);
        return unit;
    }

    private static void Reveal(Visitor visitor, Visitor to)
    {
        if (!visitor.IsCarried && to.Role.Hears(CS_CMD.SC_AREA_CMD_ENTER_PUSH))
        {
            to.Role.PushArea(CS_CMD.SC_AREA_CMD_ENTER_PUSH, new() { battleEnterPush = new() { units = { Describe(visitor) } } });
        }
    }

    private static void Hide(Visitor visitor, Visitor from) =>
        from.Role.PushArea(CS_CMD.CS_AREA_QUIT_PUSH, new() { areaQuitPush = new() { rid = visitor.Role.Id, rids = { visitor.Role.Id } } });
}
