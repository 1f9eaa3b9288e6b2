namespace Server;

/// <summary>A battle is over, and its scores are final.</summary>
internal sealed record BattleOver(Battle Battle, Role First) : Deed(First);

/// <summary>
/// Battles of two sides on the fields of Jing. It fields the residents, keeps the scores and tells them; who fights, and for what, others
/// decide. They hear <see cref="BattleOver"/>.
/// </summary>
internal sealed partial class Battles(World world) : Feature
{
    private const int ForLeavingCamp = 10, ForKill = 100, ForStreakEnded = 50, ForGuard = 150, ForNeutral = 200;

    /// <summary>In seconds: the last score gets to everybody before the result, and the room stays after it.</summary>
    private const int Settling = 2, Lingering = 60;

    private readonly List<Battle> _battles = [];

    private Places Places => world.Get<Places>();

    /// <summary>The battle in which a role has a place.</summary>
    public Battle? Of(Role role) => _battles.Find(battle => !battle.IsOver && battle.Find(role.Id) != null);

    /// <summary>Also after the end, until all is paid.</summary>
    public override bool Awaits(Role role) => _battles.Exists(battle => battle.Find(role.Id) != null);

    /// <summary>Opens a battlefield. Soldiers who were mustered take the field; players must be sent the start by the caller.</summary>
    /// <param name="kind">That of the client's JingZhouBattleType.</param>
    /// <param name="ready">Seconds in which the camps stay shut.</param>
    /// <param name="seconds">All of it.</param>
    public Battle Open(Zone zone, int map, int kind, int ready, int seconds, IEnumerable<(Role Role, int Side)> fighters, params string[] names)
    {
        Battle battle = new(Places.OpenInstance(zone, map), kind, world.Now + ready, world.Now + seconds) { Names = names is [_, _] ? names : ["", ""] };
        battle.Fighters.AddRange(fighters.Select(fighter => new Battle.Fighter(fighter.Role, fighter.Side, !world.Get<Fighters>().IsBusy(fighter.Role))));
        battle.Room.Part<Contest>().AreEnemies = (one, other) =>
            !battle.IsOver && world.Now >= battle.Begins && Ground.SideOf(one) != Ground.SideOf(other) && !Ground.IsSafe(one) && !Ground.IsSafe(other);
        battle.Room.Part<Contest>().RisesAt = visitor => GateOf(battle.Room, Ground.SideOf(visitor));
        battle.Fighters.ForEach(fighter => battle.Room.Guests.Add(fighter.Role.Id));
        battle.Room.Part<Ground>().Battle = battle;
        world.Keep(_battles).Add(battle);
        SetGuards(battle);
        foreach (var (number, fighter) in battle.Fighters.Where(fighter => !fighter.IsPlayer).Index())
        {
            TakeTheField(battle, fighter, number);
        }
        return battle;
    }

    public SCJingZhouStartPush Describe(Battle battle, Role role) => battle.Describe(role, world.AreaPort);

    public override void Step(Room room)
    {
        if (room.Map.type != (int)enPworldMapType.enPworldMapType_Jingzhou || room.Part<Ground>() is not { Battle: { } battle } ground)
        {
            return;
        }
        if (battle.IsOver)
        {
            var isLeft = world.Now > battle.Ends + Settling && !room.Present.Exists(visitor => !visitor.Role.IsResident);
            if (isLeft || world.Now >= battle.Ends + Lingering)
            {
                Places.Close(room);
            }
            return;
        }
        if (!ground.IsOpen && world.Now >= battle.Begins)
        {
            ground.IsOpen = true;
            ground.Marching.ForEach(march => march());
        }
        CallMonsters(battle, ground);
        TellScores(battle);
        if (world.Now >= battle.Ends)
        {
            End(battle);
        }
    }

    public override void Closed(Room room)
    {
        if (_battles.Find(battle => battle.Room == room) is { } battle)
        {
            battle.Fighters.FindAll(fighter => !fighter.IsPlayer).ForEach(fighter => world.Get<Fighters>().Release(fighter.Role));
            world.Keep(_battles).Remove(battle);
        }
    }

    private static void Add(Battle.Fighter fighter, int points) => (fighter.Points, fighter.HasNews) = (fighter.Points + points, true);

    private static (Battle Battle, Battle.Fighter Fighter)? Fighting(Visitor? visitor) =>
        visitor?.Room.Part<Ground>().Battle is { IsOver: false } battle && battle.Find(visitor.Role.Id) is { } fighter ? (battle, fighter) : null;

    private static void TellScores(Battle battle)
    {
        SCJingZhouPointUpdatePush push = new();
        foreach (var fighter in battle.Fighters)
        {
            if (fighter.HasNews)
            {
                push.list.Add(fighter.Score);
                fighter.HasNews = false;
            }
        }
        if (push.list.Count > 0)
        {
            PushToPlayers(battle.Room, CS_CMD.CS_AREA_CMD_JINGZHOU_POINT_UPDATE_PUSH, new() { jingzhouPointUpdatePush = push });
        }
    }

    /// <summary>Residents go by what they see.</summary>
    private static void PushToPlayers(Room room, CS_CMD command, SCPackageBody body)
    {
        foreach (var visitor in room.Present)
        {
            if (!visitor.Role.IsResident)
            {
                visitor.Role.PushArea(command, body);
            }
        }
    }

    private void End(Battle battle)
    {
        var (one, other) = (battle.PointsOf(1), battle.PointsOf(2));
        var bonus = (int)world.Constant(EnumConstants.JingZhou_WinnerScoreAdd);
        battle.Winner = one > other ? 1 : other > one ? 2 : battle.Fighters.MaxBy(fighter => fighter.Points)!.Side;
        // Late, if the computer has slept meanwhile: the fighters still have time to read the result.
        (battle.IsOver, battle.Ends) = (true, world.Now);
        battle.Fighters.FindAll(fighter => fighter.Side == battle.Winner).ForEach(fighter => fighter.Points += bonus);
        battle.Fighters.Sort((a, b) => (b.Points, a.Role.Id).CompareTo((a.Points, b.Role.Id)));
        world.After(TimeSpan.FromSeconds(Settling), () => world.Tell(new BattleOver(battle, battle.Fighters[0].Role)));
    }

    /// <summary>A client that comes, or comes back, learns how things stand.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        if (Fighting(deed.Visitor) is var (battle, fighter))
        {
            deed.Visitor.Part<Ground.Side>().Number = fighter.Side;
            deed.Answer.jingzhouEnter = new();
            deed.Answer.jingzhouEnter.list.AddRange(battle.Scores);
        }
    }

    [Hears]
    private void OnSlain(HeroSlain deed)
    {
        if (Fighting(deed.Killer) is not var (battle, killer) || battle.Find(deed.Victim.Role.Id) is not { } victim)
        {
            return;
        }
        var ended = victim.Streak;
        (killer.Kills, killer.Streak) = (killer.Kills + 1, killer.Streak + 1);
        killer.BestStreak = Math.Max(killer.BestStreak, killer.Streak);
        Add(killer, ForKill + (ended >= world.Constant(EnumConstants.JingZhou_1stComboKillNum) ? ForStreakEnded : 0));
        // Clients name a streak by the score that they know.
        TellScores(battle);
        PushToPlayers(battle.Room, CS_CMD.CS_AREA_CMD_JINGZHOU_KILL_PUSH, new()
        {
            jingzhouKillPush = new() { killer = killer.Role.Id, killer_num = killer.Streak, be_killed = victim.Role.Id, be_killed_num = ended },
        });
    }

    /// <summary>A streak ends with the fall, after whoever has ended it was told.</summary>
    [Hears]
    private void OnFell(Fell deed)
    {
        if (Fighting(deed.Visitor) is var (_, fighter))
        {
            fighter.IsFresh = true;
            world.Later(() => (fighter.Streak, fighter.HasNews) = (0, true));
        }
    }

    [Hears]
    private static void OnRose(Rose deed)
    {
        const int Seconds = 3;
        if (Fighting(deed.Visitor) != null)
        {
            deed.Visitor.Part<Ground.Side>().SafeUntil = deed.Visitor.Room.Time + Seconds;
        }
    }

    [Hears]
    private static void OnMonsterFell(MonsterFell deed)
    {
        if (Fighting(deed.Visitor) is var (_, fighter))
        {
            Add(fighter, deed.Monster.Post?.Side > 0 ? ForGuard : ForNeutral);
        }
    }

    /// <summary>Once after each stay in the camp.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_JINGZHOU_ADD_POINTS)]
    private Answer LeaveCamp(Role role, CSJingZhouAddPoints report)
    {
        if (report.add_buff && Fighting(Places.VisitorOf(role)) is var (battle, fighter) && fighter.IsFresh && world.Now >= battle.Begins)
        {
            (fighter.IsFresh, fighter.Points) = (false, fighter.Points + ForLeavingCamp);
            PushToPlayers(battle.Room, CS_CMD.SC_AREA_CMD_JINGZHOU_POINTS_CHANGE_PUSH, new()
            {
                jingZHouPointChangePush = new() { rid = (int)role.Id, point = fighter.Points },
            });
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_AREA_CMD_JINGZHOU_ENTER)]
    [Answers(CS_CMD.CS_AREA_CMD_GVG_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish) => Places.Enter(role, wish);
}
