namespace Server;

/// <summary>The places that players share: who is there, who sees whom, and who moves.</summary>
internal sealed class Places(World world) : Feature
{
    /// <summary>How far players see each other, in hundredths of a scene unit.</summary>
    private const double Sight = 6000;

    /// <summary>Who is in sight stays so a little longer, so that nobody flickers at the border.</summary>
    private const double LostSight = 7000;

    private readonly Dictionary<long, Visitor> _visitors = [];

    private sealed class Visitor(Role role, int area, Possition position)
    {
        public readonly Role Role = role;
        public readonly int Area = area;
        public readonly HashSet<Visitor> InSight = [];
        public Possition Position = position;

        public bool IsWithin(Visitor other, double distance)
        {
            double x = (double)Position.x - other.Position.x;
            double z = (double)Position.z - other.Position.z;
            return (x * x) + (z * z) < distance * distance;
        }
    }

    public override void Leave(Role role) => Quit(role);

    public override void LeaveArea(Role role) => Quit(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_AREA_ADDR)]
    private Answer GetAddress(Role role, CSPackageBody request) =>
        new SCPackageBody { areaAddr = new() { ip = "127.0.0.1", port = world.AreaPort } };

    /// <summary>Where a player who comes back after a lost connection stands.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ROLE_POS)]
    private Answer GetPosition(Role role, CSPackageBody request) => new SCPackageBody
    {
        getRolePos = new() { pos = _visitors.TryGetValue(role.Id, out var visitor) ? visitor.Position : role.Get<Hero>().Position },
    };

    [Answers(CS_CMD.CS_AREA_CMD_ENTER)]
    [Answers(CS_CMD.CS_AREA_CMD_GUILD_TERRITORY_ENTER)]
    private Answer Enter(Role role, CSPackageBody request)
    {
        if (request.areaEnter is not { pos: { } position } wish)
        {
            return CS_ERRNO.COMMON_UNDEFINED;
        }
        Quit(role);
        var hero = role.Get<Hero>();
        (hero.Map, hero.Position) = (wish.aid, position);
        var visitor = new Visitor(role, wish.aid, position);
        _visitors.Add(role.Id, visitor);
        LookRound(visitor, isNew: true);
        var answer = new SCBattleEnter { create_time = world.Now };
        answer.units.Add(Show(visitor));
        answer.units.AddRange(visitor.InSight.Select(Show));
        return new SCPackageBody { battleEnter = answer };
    }

    [Answers(CS_CMD.CS_AREA_CMD_MOVE)]
    private Answer Move(Role role, CSPackageBody request)
    {
        if (!_visitors.TryGetValue(role.Id, out var visitor))
        {
            return CS_ERRNO.ERRNO_AREA_PLAYER_NO_FIGHT;
        }
        if (request.areaMove is not { posNow: { } position } move)
        {
            return CS_ERRNO.COMMON_UNDEFINED;
        }
        visitor.Position = position;
        LookRound(visitor);
        var push = new SCPackageBody { areaMove = new() { rid = role.Id, posNow = position, speed = move.speed } };
        foreach (var other in visitor.InSight)
        {
            other.Role.PushArea(CS_CMD.SC_AREA_CMD_MOVE_PUSH, push);
        }
        return Answer.Done;
    }

    /// <summary>What someone does besides walking: skills, hits, rides.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACT_STATE)]
    private Answer Act(Role role, CSPackageBody request)
    {
        if (!_visitors.TryGetValue(role.Id, out var visitor))
        {
            return CS_ERRNO.ERRNO_AREA_PLAYER_NO_FIGHT;
        }
        if (request.viewActStateReq is not { } state)
        {
            return CS_ERRNO.COMMON_UNDEFINED;
        }
        var push = new SCPackageBody
        {
            viewActStateRsp = new() { rid = role.Id, stateId = state.stateId, skill = state.skill, damage = state.damage, zipline = state.zipline },
        };
        foreach (var other in visitor.InSight)
        {
            other.Role.PushArea(CS_CMD.CS_LOGIC_CMD_ACT_STATE, push);
        }
        return Answer.Done;
    }

    [Gm("map", "sends the hero to a map, or to a place on it")]
    private void Travel(Role role, int map, float? x = null, float? z = null)
    {
        var arrival = world.Tables.All<tarvo_resource.Restran>().FirstOrDefault(row => row.arriveMapID == map).OrRefuse(CS_ERRNO.ERRNO_MAPFILE);
        var place = new Possition(new(x ?? arrival.posX, arrival.posY, z ?? arrival.posZ), arrival.rotY);
        role.Push(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY, new() { areaEnterNotify = new() { aid = map, pos = place, pword_id = -1, ip = "" } });
    }

    [Answers(CS_CMD.CS_AREA_CMD_QUIT)]
    private Answer QuitArea(Role role, CSPackageBody request)
    {
        Quit(role);
        return Answer.Done;
    }

    private void Quit(Role role)
    {
        if (!_visitors.Remove(role.Id, out var visitor))
        {
            return;
        }
        role.Get<Hero>().Position = visitor.Position;
        foreach (var other in visitor.InSight)
        {
            other.InSight.Remove(visitor);
            Hide(visitor, other);
        }
    }

    /// <summary>Tells those who meet, or lose sight of each other.</summary>
    /// <param name="isNew">The visitor learns from the answer to the entry who is there.</param>
    private void LookRound(Visitor visitor, bool isNew = false)
    {
        foreach (var other in _visitors.Values)
        {
            if (other == visitor || other.Area != visitor.Area || other.Role.Info.Zone != visitor.Role.Info.Zone)
            {
                continue;
            }
            if (!visitor.InSight.Contains(other))
            {
                if (visitor.IsWithin(other, Sight))
                {
                    visitor.InSight.Add(other);
                    other.InSight.Add(visitor);
                    Reveal(visitor, other);
                    if (!isNew)
                    {
                        Reveal(other, visitor);
                    }
                }
            }
            else if (!visitor.IsWithin(other, LostSight))
            {
                visitor.InSight.Remove(other);
                other.InSight.Remove(visitor);
                Hide(visitor, other);
                Hide(other, visitor);
            }
        }
    }

    private UnitDetailInfo Show(Visitor visitor)
    {
        var unit = visitor.Role.Show();
        unit.pos = visitor.Position;
        return unit;
    }

    private void Reveal(Visitor visitor, Visitor to)
    {
        var push = new SCBattleEnterPush();
        push.units.Add(Show(visitor));
        to.Role.PushArea(CS_CMD.SC_AREA_CMD_ENTER_PUSH, new() { battleEnterPush = push });
    }

    private static void Hide(Visitor visitor, Visitor from)
    {
        var push = new SCAreaQuitPush { rid = visitor.Role.Id };
        push.rids.Add(visitor.Role.Id);
        from.Role.PushArea(CS_CMD.CS_AREA_QUIT_PUSH, new() { areaQuitPush = push });
    }
}
