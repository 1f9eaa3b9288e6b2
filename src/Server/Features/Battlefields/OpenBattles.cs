namespace Server;

/// <summary>
/// The battle for Jing Province that is open to everybody: who signs up waits until forty are there, says that he is ready, and fights.
/// Residents take the places that players leave. Queues live in memory.
/// </summary>
internal sealed class OpenBattles : Feature
{
    private const int Activity = 20, MostADay = 911838, DoubleHours = 1150003, Field = 40,
        Honour = 100055;
    private const int None = 0, Applied = 1, Started = 3;

    /// <summary>Residents who sign up, and who say that they are ready, in a second.</summary>
    private const int Coming = 6, Answering = 12;

    /// <summary>Seconds in which all must say that they are ready.</summary>
    private const int Patience = 15;

    private readonly World _world;
    private readonly Dictionary<Zone, Gathering> _waiting = [];
    private readonly List<Gathering> _called = [];

    public OpenBattles(World world)
    {
        _world = world;
        world.Every(TimeSpan.FromSeconds(1), Advance);
    }

    [Stored("battles-of-jing")]
    private sealed class Day
    {
        public int Battles, Wins, Honour;
        public HashSet<int> Gifts = [];

        /// <summary>Signed up. It outlasts a lost line, and the queue when the server is started anew.</summary>
        public bool IsWaiting;
    }

    /// <summary>Who fights together. Its number is what the client calls the room.</summary>
    private sealed class Gathering(int number)
    {
        public int Number => number;

        public List<Role> Players { get; } = [];

        public List<Role> Soldiers { get; } = [];

        public HashSet<Role> Ready { get; } = [];

        public int Ends { get; set; }

        public int ReadySoldiers { get; set; }

        public int Count => Players.Count + Soldiers.Count;
    }

    public override void NewDay(Role role)
    {
        var day = role.Get<Day>();
        day.Battles = 0;
        day.Wins = 0;
        day.Honour = 0;
        day.Gifts = [];
    }

    /// <summary>Who signs in anew has signed up for nothing.</summary>
    public override void Enter(Role role)
    {
        if (!role.IsBack)
        {
            role.Get<Day>().IsWaiting = false;
        }
    }

    public override void Leave(Role role) => Drop(role);

    /// <summary>A battle of an hour of double honour pays twice.</summary>
    public bool IsDouble
    {
        get
        {
            var now = _world.Calendar.TimeOfDay;
            return Enumerable.Range(0, 2)
                .Any(window => _world.Constant(DoubleHours + (2 * window)) <= now && now < _world.Constant(DoubleHours + (2 * window) + 1));
        }
    }

    /// <summary>Pays what a fighter has earned. Between guilds the clients show it too.</summary>
    public int PayHonour(Battle battle, Battle.Fighter fighter)
    {
        var honour = HonourOf(battle, fighter) * (IsDouble ? 2 : 1);
        if (honour > 0)
        {
            fighter.Role.Give(Honour, honour);
        }
        return honour;
    }

    /// <summary>What a fighter has earned, as his client reckons it.</summary>
    private int HonourOf(Battle battle, Battle.Fighter fighter)
    {
        var prize = _world.Tables.Find<ResLevelFunctionItem>(fighter.Role.Level)?.teamPrize ?? 0;
        return BattleHonour.Reckon(
            prize, battle.Fighters.IndexOf(fighter) + 1, battle.Fighters.Count, fighter.Points, fighter.Role.Patron.jingzhouAddition / 1000f,
            _world.Constant(BattleHonour.Top), _world.Constant(BattleHonour.Bottom), _world.Constant(BattleHonour.Cap), _world.Constant(BattleHonour.Exponent));
    }

    private static void Push(Gathering gathering, CS_CMD command, SCPackageBody body) => gathering.Players.ForEach(role => role.Push(command, body));

    private Gathering? CalledWith(Role role) => _called.Find(gathering => gathering.Players.Contains(role));

    private bool IsSignedUp(Role role) => _waiting.GetValueOrDefault(role.Zone)?.Players.Contains(role) == true || CalledWith(role) != null;

    private bool IsOpenTo(Role role)
    {
        var row = _world.Tables.Find<ResCampaign>(Activity).OrRefuse();
        return role.Level >= row.openLevelID && _world.Get<Dailies>().IsOpen(row);
    }

    private void SignUp(Role role)
    {
        _world.Keep(this);
        if (!_waiting.TryGetValue(role.Zone, out var gathering))
        {
            _waiting.Add(role.Zone, gathering = new(role.Zone.NextId("battles")));
        }
        if (!gathering.Players.Contains(role))
        {
            gathering.Players.Add(role);
        }
        role.Get<Day>().IsWaiting = true;
    }

    private void Advance()
    {
        _world.Keep(this);
        foreach (var (zone, gathering) in _waiting.ToArray())
        {
            Gather(zone, gathering);
        }
        foreach (var gathering in _called.ToArray())
        {
            Call(gathering);
        }
    }

    private void Gather(Zone zone, Gathering gathering)
    {
        if (gathering.Players is not [var first, ..])
        {
            Disband(gathering);
            _waiting.Remove(zone);
            return;
        }
        var wanted = Math.Min(Coming, Field - gathering.Count);
        var came = _world.Get<Fighters>().Muster(zone, wanted, first.Level);
        gathering.Soldiers.AddRange(came);
        Push(gathering, CS_CMD.CS_LOGIC_CMD_JINGZHOU_APPLY_NUM_PUSH, new() { jingzhouApplyNumPush = new() { num = gathering.Count } });
        // When all soldiers are elsewhere, those who are there begin.
        if (gathering.Count >= Field || came.Count < wanted)
        {
            _waiting.Remove(zone);
            _called.Add(gathering);
            gathering.Ends = _world.Now + Patience;
            Push(gathering, CS_CMD.SC_LOGIC_CMD_JINGZHOU_MATCH_PUSH, new()
            {
                jingZhouMatchPush = new() { total_num = gathering.Count, room_id = gathering.Number, end_time = gathering.Ends },
            });
        }
    }

    private void Call(Gathering gathering)
    {
        gathering.ReadySoldiers = Math.Min(gathering.ReadySoldiers + Answering, gathering.Soldiers.Count);
        TellReady(gathering);
        if (gathering.Players.Count > 0 && gathering.Ready.Count + gathering.ReadySoldiers == gathering.Count)
        {
            _called.Remove(gathering);
            Begin(gathering);
        }
        else if (_world.Now >= gathering.Ends || gathering.Players.Count == 0)
        {
            Fail(gathering, [.. gathering.Players.Except(gathering.Ready)]);
        }
    }

    private static void TellReady(Gathering gathering) =>
        Push(gathering, CS_CMD.SC_LOGIC_CMD_JINGZHOU_READY_PUSH,
            new() { jingZhouReadyPush = new() { ready_num = gathering.Ready.Count + gathering.ReadySoldiers } });

    /// <summary>The clients of those who were ready sign up again by themselves; the others are out.</summary>
    private void Fail(Gathering gathering, List<Role> absent)
    {
        _called.Remove(gathering);
        Disband(gathering);
        gathering.Players.ForEach(role => role.Get<Day>().IsWaiting = false);
        gathering.Players.RemoveAll(absent.Contains);
        Push(gathering, CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH, new() { jingzhouStartIgnorePush = new() { time = _world.Now } });
    }

    private void Disband(Gathering gathering)
    {
        gathering.Soldiers.ForEach(_world.Get<Fighters>().Release);
        gathering.Soldiers.Clear();
    }

    /// <summary>Players go to the sides in turn, the first to the blue one, and residents even them out.</summary>
    private void Begin(Gathering gathering)
    {
        var battles = _world.Get<Battles>();
        var battle = battles.Open(
            gathering.Players[0].Zone, (int)_world.Constant(EnumConstants.JingZhou_MapId), 0, (int)_world.Constant(EnumConstants.JingZhou_BattleReadyTime),
            (int)_world.Constant(EnumConstants.JingZhou_BattleTime),
            gathering.Players.Concat(gathering.Soldiers).Select((role, index) => (role, 2 - (index % 2))));
        foreach (var role in gathering.Players)
        {
            role.Get<Day>().IsWaiting = false;
            SendTo(battle, role);
        }
    }

    /// <summary>Whose line is down goes as soon as he is back, while the others still fight.</summary>
    private void SendTo(Battle battle, Role role) => role.Push(
        CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_PUSH, new() { jingzhouStartPush = _world.Get<Battles>().Describe(battle, role) },
        seconds: battle.Ends - _world.Now);

    private void Drop(Role role)
    {
        _world.Keep(this);
        if (_waiting.GetValueOrDefault(role.Zone) is { } gathering)
        {
            gathering.Players.Remove(role);
        }
        if (CalledWith(role) is { } called)
        {
            // Whoever has not answered the call is out. His client asks him whether he wants another.
            role.Get<Day>().IsWaiting = called.Ready.Remove(role);
            called.Players.Remove(role);
            Fail(called, []);
        }
    }

    [Hears]
    private void OnOver(BattleOver deed)
    {
        var battle = deed.Battle;
        if (battle.Kind != 0)
        {
            return;
        }
        SCJingZhouFinishPush result = new() { winner = battle.Winner };
        result.list.AddRange(battle.Fighters.Select(
            (fighter, index) => new JingzhouFinishEntry { rid = fighter.Role.Id, rank = index + 1, point = fighter.Points }));
        foreach (var fighter in battle.Fighters.Where(fighter => fighter.IsPlayer))
        {
            var day = fighter.Role.Get<Day>();
            (day.Battles, day.Honour) = (day.Battles + 1, day.Honour + PayHonour(battle, fighter));
            day.Wins += fighter.Side == battle.Winner ? 1 : 0;
            _world.Get<Dailies>().Count(fighter.Role, Activity);
            SCJingZhouFinishPush own = new() { winner = result.winner, reward_times = day.Battles, partake_times = day.Wins, total_reward = day.Honour };
            own.list.AddRange(result.list);
            fighter.Role.Push(CS_CMD.CS_LOGIC_CMD_JINGZHOU_FINISH_PUSH, new() { jingzhouFinishPush = own });
        }
    }

    /// <summary>His client takes it that he still waits. When the battles have closed meanwhile, it is told so.</summary>
    [Hears]
    private void OnReconnected(Reconnected deed)
    {
        if (!deed.Role.Get<Day>().IsWaiting || IsSignedUp(deed.Role))
        {
            return;
        }
        if (IsOpenTo(deed.Role))
        {
            SignUp(deed.Role);
        }
        else
        {
            deed.Role.Get<Day>().IsWaiting = false;
            deed.Role.Push(CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH, new() { jingzhouStartIgnorePush = new() { time = _world.Now } });
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_JINGZHOU_INFO)]
    private Answer Tell(Role role)
    {
        var (day, battles) = (role.Get<Day>(), _world.Get<Battles>());
        var battle = battles.Of(role) is { Kind: 0 } own ? own : null;
        SCJingzhouInfo info = new()
        {
            status = battle != null ? Started : IsSignedUp(role) ? Applied : None,
            join_times = day.Battles,
            win_times = day.Wins,
            total_reward = day.Honour,
        };
        info.times.AddRange(day.Gifts);
        SCPackageBody answer = new() { jingZhouInfo = info };
        if (battle != null)
        {
            answer.jingzhouStartPush = battles.Describe(battle, role);
            answer.jingzhouPointUpdatePush = new();
            answer.jingzhouPointUpdatePush.list.AddRange(battle.Scores);
        }
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_JINGZHOU_APPLY)]
    private Answer Apply(Role role)
    {
        Refuse.Unless(IsOpenTo(role), CS_ERRNO.ERROR_JINGZHOU_NOT_OPEN);
        Refuse.If(role.Get<Day>().Battles >= _world.Constant(MostADay), CS_ERRNO.ERROR_JINGZHOU_REWARD_IS_MAX);
        if (_world.Get<Battles>().Of(role) is { } battle)
        {
            Refuse.If(battle.Kind != 0 || _world.Get<Places>().VisitorOf(role)?.Room == battle.Room, CS_ERRNO.ERROR_JINGZHOU_IS_START);
            // Who has left it goes back.
            _world.Later(() => SendTo(battle, role));
            return Answer.Done;
        }
        Refuse.If(CalledWith(role) != null, CS_ERRNO.ERROR_JINGZHOU_IS_APPLYED);
        SignUp(role);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_JINGZHOU_QUIT)]
    private Answer Quit(Role role)
    {
        Drop(role);
        role.Get<Day>().IsWaiting = false;
        _world.Get<GuildRounds>().Drop(role);
        return Answer.Done;
    }

    /// <summary>Who says no is out at once; the others are called again.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_JINGZHOU_READY_REQ)]
    private Answer SayReady(Role role, CSJingZhouReadyReq answer)
    {
        if (CalledWith(role) is { } gathering && gathering.Number == answer.room_id)
        {
            _world.Keep(this);
            if (answer.is_ready)
            {
                gathering.Ready.Add(role);
                TellReady(gathering);
            }
            else
            {
                Drop(role);
            }
        }
        else if (answer.is_ready && !IsSignedUp(role) && _world.Get<Battles>().Of(role) == null)
        {
            // He was a moment too late: his client signs him up again by itself, as it does for those who were ready.
            role.Push(CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH, new() { jingzhouStartIgnorePush = new() { time = _world.Now } });
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_JINGZHOU_PICK_REWARD_REQ)]
    private Answer PickGift(Role role, CSJingZhouPickReward wish)
    {
        const int ForBattles = 1;
        var (day, gift) = (role.Get<Day>(), Array.Find(_world.Tables.All<ResJingZhouReward>(), row => row.ID.id == wish.id && row.ID.type == wish.type)
            .OrRefuse(CS_ERRNO.ERROR_JINGZHOU_REWARD_NOT_ENOUGH));
        Refuse.If(day.Gifts.Contains(wish.id), CS_ERRNO.ERROR_JINGZHOU_REWARD_IS_PICKED);
        Refuse.If((wish.type == ForBattles ? day.Battles : day.Wins) < gift.param, CS_ERRNO.ERROR_JINGZHOU_REWARD_NOT_ENOUGH);
        day.Gifts.Add(wish.id);
        gift.award.ForEach(item => role.Give(item.id, item.num));
        return Answer.Done;
    }

    /// <summary>The client goes by the calendar too, so nothing less would let anybody in.</summary>
    [Gm("battle", "opens the battle of Jing now: moves the clock to its next hour, unless it is open")]
    private string Open(Role role)
    {
        var row = _world.Tables.Find<ResCampaign>(Activity).OrRefuse();
        if (!_world.Get<Dailies>().IsOpen(row))
        {
            _world.Calendar.Advance(row.time.Min(hours => _world.Calendar.Next(hours.startTime)) - _world.Now);
        }
        return "The battle of Jing is open: sign up in the calendar.";
    }

    [Gm("battleend", "ends the battle in which the hero fights in three seconds")]
    private void HurryOn(Role role) => _world.Get<Battles>().Of(role).OrRefuse().Hurry(_world.Now + 3);
}
