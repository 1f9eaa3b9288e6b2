namespace Server;

/// <summary>A monster that the server runs has fallen to this visitor's blow.</summary>
internal sealed record MonsterFell(Visitor Visitor, Troops.Monster Monster) : Deed(Visitor.Role);

/// <summary>The monsters that the server runs in a room. They go straight for the nearest player, so their ground must be open.</summary>
internal sealed class Troops(World world) : Feature
{
    private const float Sight = 18, Reach = 2.6f, Speed = 4, StrikeSeconds = 3, ThinkSeconds = 0.5f, CollapseSeconds = 10;

    public static List<Monster> Of(Room room) => room.Part<Troop>().Alive;

    /// <summary>Brings monsters into a room; the places are in metres.</summary>
    /// <param name="prepare">Gets each of them before players see it.</param>
    public List<Monster> Call(Room room, int level, int difficulty, IEnumerable<(int Id, Vector3 Place)> who, ResWildBoss? wild = null,
        Action<Monster>? prepare = null)
    {
        List<Monster> born = [];
        foreach (var (id, place) in who)
        {
            var row = world.Tables.Find<ResMonster>(id).OrRefuse();
            var grade = world.Tables.Find<ResMonsterModel>(new ResMosterModelID { level = level, quality = row.quality, mainlandDifficulty = difficulty })
                .OrRefuse();
            Monster monster = new(room, row, grade)
            {
                Place = place,
                Goal = place,
                Home = place,
                Wild = wild,
                ReadyAt = room.Time + 1 + room.Chance.NextDouble()
            };
            (monster.Health, monster.Body) = (monster[Stat.max_hp], monster.WholeBody);
            prepare?.Invoke(monster);
            born.Add(monster);
        }
        Of(room).AddRange(born);
        room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH, new() { AImonsterList = Describe(born) });
        return born;
    }

    public static void Dismiss(Room room)
    {
        SCAreaAImonsterDisappear gone = new();
        gone.seq.AddRange(Of(room).Select(monster => monster.Seq));
        room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_DISAPPEAR, new() { AImonsterDisappear = gone });
        Of(room).Clear();
    }

    public override void Step(Room room)
    {
        foreach (var monster in Of(room))
        {
            if (room.Time >= monster.RecoversAt)
            {
                (monster.RecoversAt, monster.Body) = (null, monster.WholeBody);
                room.Push(CS_CMD.SC_AREA_CMD_STEP_OUT_COLLAPSE, new() { collapseOutNotify = new() { seq = monster.Seq, pabodyvalue = monster.Body } });
            }
            var pace = monster.RecoversAt == null ? Buffs.PaceOf(monster) : 0;
            if (pace != monster.Pace)
            {
                var walks = monster.Goal != monster.Place;
                (monster.Pace, monster.Goal) = (pace, pace == 0 ? monster.Place : monster.Goal);
                if (walks)
                {
                    ShowMove(monster);
                }
            }
            var (way, step) = (monster.Goal - monster.Place, Speed * pace * Room.StepTime);
            monster.Place = way.Length() > step ? monster.Place + (Vector3.Normalize(way) * step) : monster.Goal;
            if (pace > 0 && room.Time >= monster.ReadyAt && !monster.IsTotem)
            {
                Think(room, monster);
            }
        }
    }

    private SCAreaAImonsterList Describe(List<Monster> monsters)
    {
        SCAreaAImonsterList list = new();
        list.info.AddRange(monsters.Select(monster => new AImonster
        {
            id = monster.Row.ID,
            seq = monster.Seq,
            p_type = 1,
            type = monster.Wild?.type ?? 0,
            owner = monster.Owner,
            camp = monster.Post?.Side ?? 0,
            max_hp_coef = 1,
            atk_coef = 1,
            pabodyvalue = monster.Body,
            is_collapse = monster.RecoversAt != null,
            AImonsterMove = monster.Goal == monster.Place ? null : MoveOf(monster),
            m_willChat = monster.IsBoss ? 1 : 0,
            info = new()
            {
                hp = monster.Health,
                pos = new Possition(monster.Place),
                rotation = new() { y = 180 },
                scale = monster.Row.modelScale / (float)Attributes.Whole,
                level = monster.Level,
                difficult = monster.Difficulty
            },
        }));
        foreach (var (monster, info) in monsters.Zip(list.info))
        {
            Buffs.Describe(monster, info.add_buffer_list, info.effect_buffer_list);
            info.m_chatTriggerTypes.AddRange(monster.Row.chat.Select(line => line.triggerType));
        }
        return list;
    }

    private SCAImonsterMove MoveOf(Monster monster) => new()
    {
        seq = monster.Seq,
        posNow = new Possition(monster.Place),
        speed = (int)(Speed * monster.Pace * 100),
        time = world.Time.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0,
        path = { new Possition(monster.Goal) },
    };

    private void ShowMove(Monster monster) => monster.PushToAll(CS_CMD.SC_AREA_CMD_AIMONSTER_MOVE, new() { AImonsterMove = MoveOf(monster) });

    private void Think(Room room, Monster monster)
    {
        var here = new Possition(monster.Place);
        monster.ReadyAt = room.Time + ThinkSeconds;
        var home = new Possition(monster.Home);
        if (room.Present.Where(visitor => !visitor.Role.IsResident && monster.Fights(visitor.Role) && monster.IsFoe(visitor)
            && !(visitor.DistanceTo(home) > monster.Leash))
            .MinBy(visitor => visitor.DistanceTo(here)) is not { } prey || (!room.IsInstance && prey.DistanceTo(here) > Sight))
        {
            if (monster.Leash != null && monster.Goal != monster.Home)
            {
                monster.Goal = monster.Home;
                ShowMove(monster);
            }
            return;
        }
        var way = prey.Position.ToMetres() - monster.Place;
        if (prey.DistanceTo(here) > Reach)
        {
            // Each takes a side of its own, so that they don't stand in each other.
            var (sin, cos) = MathF.SinCos(monster.Seq % 100 * 2.4f);
            monster.Goal = monster.Place + way + (Vector3.Normalize(new Vector3(sin, 0, cos) - (Vector3.Normalize(way) * 0.8f)) * Reach * 0.75f);
            ShowMove(monster);
        }
        else if (monster.Row.skill is { Count: > 0 } skills)
        {
            (monster.Goal, monster.ReadyAt) = (monster.Place, room.Time + StrikeSeconds + room.Chance.NextDouble());
            room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_ATTACK, new()
            {
                AImonsterAttack = new()
                {
                    seq = monster.Seq,
                    skill = skills[monster.Strikes % skills.Count],
                    skill_seq = ++monster.Strikes,
                    targetId = prey.Role.Id,
                    posNow = here,
                    rotation = new() { x = way.X, z = way.Z },
                },
                AImonsterReporterChange = new() { monster_seq = monster.Seq, report_seq = prey.Role.Id },
            });
        }
    }

    [Hears]
    private void OnEntered(RoomEntered deed) => deed.Answer.AImonsterList = Of(deed.Visitor.Room) is { Count: > 0 } alive ? Describe(alive) : null;

    [Hears]
    private void OnStruck(Struck deed)
    {
        var (room, blow) = (deed.Visitor.Room, deed.Blow);
        if (blow.hpChanged < 0 || Of(room).Find(monster => monster.Seq == blow.targetRid) is not { } target || !target.IsSeenBy(deed.Visitor)
            || !target.Fights(deed.Role) || !target.IsFoe(deed.Visitor))
        {
            return;
        }
        target.Foes.Add(deed.Role.Id);
        target.SetHealth(world, target.Health - blow.hpChanged, deed.Role.Id);
        if (target.Body > 0 && (target.Body = Math.Max(0, target.Body - Math.Max(0, blow.pavaluechanged))) == 0)
        {
            target.RecoversAt = room.Time + CollapseSeconds;
        }
        (blow.curHP, blow.curPAValue, deed.IsTaken) = (target.Health, target.Body, true);
        // After the blow is shown: clients must know of a collapse before they let a boss freeze.
        world.Later(() => world.Get<Buffs>().StartOfHit(target, deed.Damage, deed.Role.Id, deed.Role.Attributes[Stat.atk]));
    }

    /// <summary>Asked by a client whose own count of a collapse has run out.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_COLLAPSE_STATUS)]
    private Answer TellOfCollapse(Role role, CSCollapseStatusInfo question)
    {
        var monster = Of(world.Get<Places>().Require(role).Room).Find(monster => monster.Seq == question.seq);
        return new SCPackageBody { collapseStatusInfo = new() { is_collapse = monster?.RecoversAt != null, pabodyvalue = monster?.Body ?? 0 } };
    }

    /// <summary>Notes where its skill has taken a monster.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_AIMONSTER_SKILL_POS)]
    private void Follow(Role role, CSAImonsterSkillPos report)
    {
        if (world.Get<Places>().VisitorOf(role)?.Room is { } room && report.posNow is { } place && room.Holds(place)
            && Of(room).Find(monster => monster.Seq == report.seq && monster.Strikes == report.skill_seq) is { } moved)
        {
            moved.Goal = moved.Place = place.ToMetres();
        }
    }

    /// <param name="grade">What its level and the difficulty make of its row.</param>
    internal sealed class Monster(Room room, ResMonster row, ResMonsterModel grade) : Parts, IFighter
    {
        private const int BossQuality = 5;

        /// <summary>The roles that have struck it.</summary>
        public readonly HashSet<long> Foes = [];

        /// <summary>When those of them who fight a wild boss have last left its land.</summary>
        public readonly Dictionary<long, int> LeftAt = [];

        public Vector3 Place, Goal, Home;
        public double ReadyAt;
        public int Strikes;

        /// <summary>The share of its speed at which clients last saw it go.</summary>
        public float Pace = 1;

        /// <summary>What hits must use up for it to collapse.</summary>
        public int Body;

        /// <summary>Null unless it has collapsed.</summary>
        public double? RecoversAt;

        /// <summary>The row of a wild boss; null for other monsters.</summary>
        public ResWildBoss? Wild;

        /// <summary>Null for one that fights everybody, wherever he goes.</summary>
        public Post? Post;

        /// <summary>Who has challenged it, if it is of the kind that must be.</summary>
        public OwnerInfo? Owner;

        public long Seq { get; } = room.NextUnit();

        public Room Room => room;

        public ResMonster Row => row;

        public int Level => grade.ID.level;

        public int Difficulty => grade.ID.mainlandDifficulty;

        public long Health { get; set; }

        public int WholeBody => (int)((long)grade.PABodyValue * row.PABodyValue / Attributes.Whole);

        /// <summary>The monster stands where it was put, and strikes nobody.</summary>
        public bool IsTotem => row.type is >= 20 and <= 22;

        /// <summary>Whom it fights, besides what its row says.</summary>
        public Func<Visitor, bool> IsFoe { get; set; } = static _ => true;

        public bool IsBoss => row.quality >= BossQuality;

        public bool IsUnruly => IsBoss && RecoversAt == null;

        private protected override World World => room.Zone.World;

        long IFighter.Id => Seq;

        public long this[Stat stat] => stat switch
        {
            Stat.max_hp => grade.maxHP * row.maxHP,
            Stat.atk => (long)grade.attack * row.attack,
            Stat.def => (long)grade.defense * row.defense,
            Stat.magic_def => (long)grade.magicDefense * row.magicDefense,
            _ => 0,
        } / Attributes.Whole;

        /// <summary>Metres from its home in which it goes for somebody; null for all.</summary>
        public float? Leash => Wild?.chaseRange ?? Post?.Leash;

        public bool Fights(Role role) => Wild?.type != WildBosses.Owned || (Owner != null && (Owner.rid == role.Id || Owner.team_id == Teams.Of(role)?.Id));

        public bool IsSeenBy(Visitor visitor) => room.IsInstance || visitor.DistanceTo(new Possition(Place)) <= Places.LostSight;

        public void PushToAll(CS_CMD command, SCPackageBody body) => room.Push(command, body);

        /// <summary>Changes the monster's health. It falls only to somebody who is there to be paid for it.</summary>
        public void SetHealth(World world, long health, long cause)
        {
            var killer = room.Present.Find(visitor => visitor.Role.Id == cause);
            Health = Math.Clamp(health, killer == null ? 1 : 0, Math.Max(Health, this[Stat.max_hp]));
            if (Health == 0 && Of(room).Remove(this))
            {
                world.Later(() => room.Push(CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH,
                    new() { diePush = new() { list = { new() { seq = Seq, killer_seq = cause } } } }));
                // What a resident fells counts for the player whom it helps.
                var friend = killer!.Role.IsResident && Teams.Of(killer.Role) is { } team
                    ? room.Present.Find(visitor => !visitor.Role.IsResident && Teams.Of(visitor.Role)?.Id == team.Id) : null;
                world.Tell(new Killed((friend ?? killer).Role, row.ID));
                world.Tell(new MonsterFell(killer, this));
            }
        }
    }

    /// <param name="Side">That of a battle; 0 for none.</param>
    /// <param name="Leash">Metres from its home in which it goes for somebody.</param>
    internal sealed record Post(int Side, float Leash);

    private sealed class Troop
    {
        public readonly List<Monster> Alive = [];
    }
}
