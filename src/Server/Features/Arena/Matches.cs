namespace Server;

/// <summary>Matches among strangers, one or three a side, in a yard with a gate for each.
/// Players who look at the same time meet; residents fill the rest.</summary>
internal sealed class Matches(World world) : Feature
{
    private const int Yard = 436701, Function = 436702, Alone = 1, InTeams = 3, ForVictory = 3, ForDraw = 1;

    /// <summary>Seconds: to look for others, before the fight, and of it.</summary>
    private const int Looking = 5, CountDown = 12, Length = 180;

    /// <summary>For so many seconds a call stands, and players wait for a side that has vanished or has never come; and when they are told so.</summary>
    private const int Patience = 30, Puzzled = 10;

    private const int AloneText = 4036779;

    private const double Softness = 0.35;

    /// <summary>Points from all matches of a size.</summary>
    [Stored("match-points")]
    private sealed class Points
    {
        public int Alone, InTeams;

        /// <summary>How many a side he looks for, until he has come; 0 for no match. It outlives a lost line.</summary>
        public int Wanted;
    }

    private readonly List<Party> _looking = [];
    private readonly List<Match> _matches = [];

    private Places Places => world.Get<Places>();

    /// <summary>Who signs in anew looks for nothing.</summary>
    public override void Enter(Role role)
    {
        if (!role.IsBack)
        {
            role.Get<Points>().Wanted = 0;
        }
    }

    public override void Leave(Role role) => StopLooking(role);

    public override bool Awaits(Role role) => _matches.Exists(match => !match.IsOver && match.Find(role) != null);

    public override void Step(Room room)
    {
        if (room.Map.ID != Yard || Of(room) is not { IsOver: false } match)
        {
            return;
        }
        if (!match.IsFilled && world.Now >= match.Begins && match.Players.Any(IsHere))
        {
            world.Keep(match).IsFilled = true;
            match.Players.Where(player => !player.HasCome).ToList().ForEach(absent => StandIn(match, absent));
        }
        if (world.Now >= match.Ends)
        {
            End(match);
        }
        else if (!match.Players.Any(IsHere) || (IsSideHere(true) && IsSideHere(false)))
        {
            (world.Keep(match).MetAt, match.IsWaitTold) = (world.Now, false);
        }
        else if (world.Now >= match.MetAt + Patience)
        {
            GiveUp(match, !IsSideHere(true));
        }
        else if (!match.IsWaitTold && world.Now >= match.MetAt + Puzzled)
        {
            world.Keep(match).IsWaitTold = true;
            SCNotifyString notice = new() { text_id = AloneText, msg_params = { $"{match.MetAt + Patience - world.Now}" } };
            foreach (var player in match.Players.Where(IsHere))
            {
                player.Role.Push(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING, new() { notifyString = notice }, isForNow: true);
            }
        }

        bool IsHere(Match.Fighter fighter) => Places.VisitorOf(fighter.Role)?.Room == room;

        bool IsSideHere(bool isLeft) => match.Fighters.Exists(fighter => fighter.IsLeft == isLeft && IsHere(fighter));
    }

    public override void Closed(Room room)
    {
        if (Of(room) is { } match)
        {
            world.Keep(_matches).Remove(match);
            if (!match.IsOver)
            {
                TellAway(match);
            }
        }
    }

    /// <summary>Who is elsewhere may still be thinking about coming back.</summary>
    private static void TellAway(Match match) => match.Players.Where(player => !player.HasCome).ToList()
        .ForEach(player => player.Role.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_STOP_NOTIFY, null));

    private Match? Of(Room room) => _matches.Find(match => match.Room == room);

    /// <param name="number">Those of a side stand side by side, the first in the middle.</param>
    private Possition GateOf(Room room, bool isLeft, int number = 0)
    {
        const float Apart = 3;
        var gate = world.Tables.Find<Restran>(room.Map.sceneTranID[isLeft ? 0 : 1]).OrRefuse();
        var (sin, cos) = MathF.SinCos(gate.rotY * MathF.PI / 180);
        var aside = (number + 1) / 2 * (number % 2 == 0 ? -Apart : Apart);
        return new(new Vector3(gate.posX + (aside * cos), gate.posY, gate.posZ - (aside * sin)), gate.rotY);
    }

    private void Look(Role role, int size)
    {
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        // Who has not gone back to his match, and wants another, has left it.
        _matches.FindAll(match => match.Room != Places.VisitorOf(role)?.Room).ForEach(match => Leave(match, role));
        Refuse.If(IsTaken(role));
        Party party = new(role, size);
        world.Keep(_looking).Add(party);
        role.Get<Points>().Wanted = size;
        world.After(TimeSpan.FromSeconds(Looking), () => Draw(party));
    }

    private bool IsLooking(Role role) => _looking.Exists(party => party.Leader == role);

    /// <summary>After the last blow of a match he may look for another.</summary>
    private bool IsTaken(Role role) =>
        IsLooking(role) || _matches.Exists(match => match is { IsOver: false, IsDecided: false } && match.Find(role) != null);

    /// <summary>A leader brings those of his team whom players own, but nobody out of a dungeon. Residents fill what is free anyway.</summary>
    private Role[] MembersOf(Party party) => party.Size > Alone && Teams.Of(party.Leader) is { } team && team.Leader == party.Leader.Id
        ? [party.Leader, .. world.Get<Teams>().MembersOf(team).Where(mate => mate != party.Leader && MayCome(mate)).Take(party.Size - 1)] : [party.Leader];

    private bool MayCome(Role mate) => !mate.IsUnowned && IsAtLarge(mate) && world.Get<Functions>().IsOpen(mate, Function) && !IsTaken(mate);

    private bool IsAtLarge(Role role) => Places.VisitorOf(role) is { Room: { IsHome: true } or { Map.ID: GuildGrounds.Map } } body
        && !Health.IsDead(body) && Combat.RivalOf(body) == null;

    private void StopLooking(Role role) => world.Keep(_looking).RemoveAll(party => party.Leader == role);

    /// <summary>
    /// Who is left over goes on looking for others, or gets residents when his own time is up. Who has gone into a dungeon meanwhile, or
    /// fights a duel, is called afterwards.
    /// </summary>
    private void Draw(Party party)
    {
        if (!_looking.Contains(party))
        {
            return;
        }
        if (!IsAtLarge(party.Leader))
        {
            world.After(TimeSpan.FromSeconds(Looking), () => Draw(party));
            return;
        }
        List<Role> left = [], right = [];
        foreach (var (other, members) in _looking
            .Where(other => (other.Leader.Zone, other.Size) == (party.Leader.Zone, party.Size) && IsAtLarge(other.Leader))
            .OrderByDescending(other => other == party).Select(other => (other, MembersOf(other))).ToArray())
        {
            var side = left.Count == 0 ? left : right.Count + members.Length <= party.Size ? right : left;
            if (side.Count + members.Length <= party.Size)
            {
                side.AddRange(members);
                StopLooking(other.Leader);
            }
        }
        Open(party, left, right);
    }

    private void Open(Party party, List<Role> left, List<Role> right)
    {
        var room = Places.OpenInstance(party.Leader.Zone, Yard);
        Match match = new(room, party.Size * 3, world.Now + CountDown, world.Now + CountDown + Length) { MetAt = world.Now };
        world.Keep(_matches).Add(match);
        var soldiers = new Queue<Role>(world.Get<Fighters>().Muster(party.Leader.Zone, (party.Size * 2) - left.Count - right.Count, party.Leader.Level));
        foreach (var (players, isLeft) in ((List<Role>, bool)[])[(left, true), (right, false)])
        {
            match.Fighters.AddRange(players.Select(player => new Match.Fighter(player, isLeft)));
            for (var free = party.Size - players.Count; free > 0 && soldiers.TryDequeue(out var soldier); free--)
            {
                Field(match, soldier, isLeft, party.Size - free);
            }
        }
        room.Part<Contest>().AreEnemies = (one, other) => !match.IsOver && world.Now >= match.Begins && match.Find(one.Role) is { } own
            && match.Find(other.Role) is { } his && own.IsLeft != his.IsLeft;
        room.Part<Contest>().RisesAt = visitor => GateOf(room, match.Find(visitor.Role)?.IsLeft == true);
        foreach (var fighter in match.Players)
        {
            Call(match, fighter, (fighter.IsLeft ? left : right).IndexOf(fighter.Role));
        }
    }

    private Match.Fighter Field(Match match, Role soldier, bool isLeft, int number)
    {
        Match.Fighter fighter = new(soldier, isLeft);
        match.Fighters.Add(fighter);
        var gate = GateOf(match.Room, isLeft, number);
        world.Get<Fighters>().Field(soldier, match.Room, gate, new() { Sight = 60, Strength = Softness, RiseAfter = 5, RiseAt = gate });
        return fighter;
    }

    /// <summary>
    /// Nobody fights two against three because a friend is slow or has said no, as long as there are free soldiers. Whose only rival is missing
    /// waits for him instead.
    /// </summary>
    private void StandIn(Match match, Match.Fighter absent)
    {
        if (match.Falls > Alone * 3 && absent.StandIn == null && world.Get<Fighters>().Muster(match.Room.Zone, 1, absent.Role.Level) is [var soldier])
        {
            var number = match.SideOf(absent.IsLeft).ToList().IndexOf(absent);
            absent.StandIn = Field(world.Keep(match), soldier, absent.IsLeft, number);
            TellTeams(match);
        }
    }

    /// <summary>His stand-in goes once he has seen who is there.</summary>
    private void TakeOver(Match match, Match.Fighter late)
    {
        if (late.StandIn is { } soldier)
        {
            (late.StandIn, soldier.HasGone, soldier.HasTakenPart) = (null, true, false);
            world.Later(() => world.Get<Fighters>().Release(soldier.Role));
            TellTeams(match);
        }
    }

    private static void TellTeams(Match match)
    {
        foreach (var player in match.Players.Where(player => player.HasCome))
        {
            player.Role.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_MATCH_INFO, new() { acrossPvpMatchTeamRsp = TeamsOf(match) });
        }
    }

    private static SCAcrossPvpMatchTeamRsp TeamsOf(Match match)
    {
        SCAcrossPvpMatchTeamRsp teams = new();
        teams.left_team.AddRange(match.SideOf(true).Select(Describe));
        teams.right_team.AddRange(match.SideOf(false).Select(Describe));
        return teams;

        static SCAcrossPvpMatchRole Describe(Match.Fighter fighter) =>
            new() { avatar = fighter.Role.Show().model.avatar, name = fighter.Role.Name, level = fighter.Role.Level, rid = (int)fighter.Role.Id };
    }

    private void Call(Match match, Match.Fighter fighter, int number = 0) => fighter.Role.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY, new()
    {
        acrossPvpEnterNotify = new()
        {
            pos = GateOf(match.Room, fighter.IsLeft, number),
            aid = Yard,
            room_id = match.Room.Id,
            ip = Places.Address,
            port = world.AreaPort
        },
    }, seconds: Patience);

    /// <summary>Whose game was closed in a match can go back. Who goes from it to another map has left his side.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        if (_matches.FindLast(match => !match.IsOver && match.Find(deed.Role) != null) is not { } match)
        {
            return;
        }
        var fighter = match.Find(deed.Role)!;
        if (deed.IsFirst)
        {
            Call(match, fighter);
        }
        else if (fighter.HasCome && deed.Visitor.Room != match.Room)
        {
            Leave(match, deed.Role);
        }
        world.Keep(match);
        fighter.HasCome = deed.Visitor.Room == match.Room;
        fighter.HasTakenPart |= fighter.HasCome;
        if (fighter.HasCome)
        {
            deed.Role.Get<Points>().Wanted = 0;
            TakeOver(match, fighter);
        }
    }

    /// <summary>
    /// His client takes it that the search goes on, unless it still hears the call. Who had set out before he lost his line comes late to his match.
    /// </summary>
    [Hears]
    private void OnReconnected(Reconnected deed)
    {
        if (_matches.Find(match => !match.IsOver && match.Find(deed.Role) != null) is not { } match)
        {
            LookOn(deed.Role);
        }
        else if (world.Now >= match.Begins - CountDown + Patience)
        {
            world.After(TimeSpan.FromSeconds(Looking), () => LookOn(deed.Role));
        }
    }

    private void LookOn(Role role)
    {
        if (role.IsOnline && role.Get<Points>().Wanted is > 0 and var size && !IsLooking(role))
        {
            Look(role, size);
        }
    }

    private static void Credit(Role role, Match match, int points)
    {
        var tally = role.Get<Points>();
        (tally.Alone, tally.InTeams) = match.Falls == Alone * 3 ? (tally.Alone + points, tally.InTeams) : (tally.Alone, tally.InTeams + points);
    }

    [Hears]
    private static void OnRanked(Ranked deed)
    {
        if (deed.Kind is RankEnum.TYPE_ACROSS_PVP_1V1 or RankEnum.TYPE_ACROSS_PVP_3V3)
        {
            deed.Info.point = deed.Kind == RankEnum.TYPE_ACROSS_PVP_1V1 ? deed.Role.Get<Points>().Alone : deed.Role.Get<Points>().InTeams;
        }
    }

    /// <summary>The room stays while the players read the result.</summary>
    private void End(Match match)
    {
        if (match.IsOver)
        {
            return;
        }
        world.Keep(match).IsOver = true;
        TellAway(match);
        foreach (var fighter in match.Players.Where(player => player.HasTakenPart))
        {
            SCAcrossPvpResultRsp result = new() { left_goal = match.GoalsOf(true), right_goal = match.GoalsOf(false), is_left = fighter.IsLeft ? 1 : 0 };
            result.battle_result = Math.Sign(match.GoalsOf(fighter.IsLeft) - match.GoalsOf(!fighter.IsLeft));
            Credit(fighter.Role, match, result.battle_result > 0 ? ForVictory : result.battle_result == 0 ? ForDraw : 0);
            result.left_role_info.AddRange(Describe(true));
            result.right_role_info.AddRange(Describe(false));
            if (fighter.HasCome)
            {
                fighter.Role.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT, new() { acrossPvpResultRsp = result });
            }
        }
        foreach (var fighter in match.Fighters.Where(fighter => fighter.Role.IsUnowned && !fighter.HasGone))
        {
            world.Get<Fighters>().Release(fighter.Role);
        }

        // Who was replaced may have fallen before. What the score has beyond all falls tells the client that a side has given up.
        IEnumerable<SCAcrossPvpResultRole> Describe(bool isLeft) => match.SideOf(isLeft)
            .Union(match.Fighters.Where(fighter => fighter.IsLeft == isLeft && fighter.Falls > 0)).Select(fighter => new SCAcrossPvpResultRole
            {
                avatar = fighter.Role.Show().model.avatar,
                name = fighter.Role.Name,
                level = fighter.Role.Level,
                kill = fighter.Kills,
                death = fighter.Falls,
                rid = (int)fighter.Role.Id,
            });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_1V1_START)]
    private void LookAlone(Role role) => Look(role, Alone);

    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_START)]
    private void LookInTeams(Role role)
    {
        Refuse.If(Teams.Of(role) is { } team && team.Leader != role.Id, CS_ERRNO.ERRNO_TWORLD_NOT_LEADER);
        Look(role, InTeams);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_1V1_STOP)]
    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_STOP)]
    private void Stop(Role role)
    {
        StopLooking(role);
        role.Get<Points>().Wanted = 0;
    }

    /// <summary>Whom his leader would bring doesn't come.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_SET_CANCEL)]
    private void Decline(Role role)
    {
        if (_matches.FindLast(match => !match.IsOver && match.Find(role) is { HasCome: false }) is { } match)
        {
            role.Get<Points>().Wanted = 0;
            StandIn(match, match.Find(role)!);
            Leave(match, role);
        }
    }

    /// <summary>Clients name the map, not the room. Whose line was lost there can read the result there, too.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_RIVAL_BATTLE_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish)
    {
        if (_matches.FindLast(match => match.Find(role) is { } fighter && (fighter.HasCome || !match.IsOver)) is not { } match)
        {
            return Places.Enter(role, wish);
        }
        var answer = Places.Enter(role, match.Room, wish.pos.OrRefuse());
        answer.acrossPvpBattleInfo = new()
        {
            count_down_begin = match.Begins - CountDown,
            count_down_end = match.Begins,
            battle_end_time = match.Ends,
            left_goal = match.GoalsOf(true),
            right_goal = match.GoalsOf(false),
            match_team = TeamsOf(match),
        };
        return answer;
    }

    [Hears]
    private void OnSlain(HeroSlain deed)
    {
        if (Of(deed.Victim.Room) is not { IsOver: false, IsDecided: false } match || match.Find(deed.Killer.Role) is not { } killer
            || match.Find(deed.Victim.Role) is not { } victim)
        {
            return;
        }
        world.Keep(killer).Kills++;
        world.Keep(victim).Falls++;
        SCAcrossPvpBattleScoreRsp score = new()
        {
            left_goal = match.GoalsOf(true),
            right_goal = match.GoalsOf(false),
            killer = Describe(killer),
            death = Describe(victim)
        };
        foreach (var fighter in match.Players)
        {
            fighter.Role.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_BATTLE_SCORE, new() { acrossPvpBattleScore = score });
        }
        if (match.IsDecided)
        {
            // After the last blow has been shown.
            world.After(TimeSpan.FromSeconds(1.5), () => End(match));
        }

        static SCAcrossPvpBattleRole Describe(Match.Fighter fighter) =>
            new() { avatar = fighter.Role.Show().model.avatar, name = fighter.Role.Name, level = fighter.Role.Level, rid = (int)fighter.Role.Id };
    }

    /// <summary>He takes no part any more. A match without players is none.</summary>
    private void Leave(Match match, Role role)
    {
        if (match.IsOver || match.IsDecided || match.Find(role) is not { } fighter)
        {
            return;
        }
        world.Keep(fighter).HasGone = true;
        if (!match.Players.Any())
        {
            Places.Close(match.Room);
        }
        else if (match.Fighters.TrueForAll(other => other.HasGone || other.IsLeft != fighter.IsLeft))
        {
            GiveUp(match, fighter.IsLeft);
        }
    }

    private void GiveUp(Match match, bool isLeft)
    {
        world.Keep(match).HasLeftGivenUp = isLeft;
        End(match);
    }

    private sealed record Party(Role Leader, int Size);
}
