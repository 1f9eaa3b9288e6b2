using System.Numerics;
using tarvo_resource;

namespace Server;

/// <summary>A monster that the server runs has fallen to this visitor's blow.</summary>
internal sealed record MonsterFell(Visitor Visitor, Troops.Monster Monster) : Deed(Visitor.Role);

/// <summary>The monsters that the server runs in a room. They go straight for the nearest player, so their ground must be open.</summary>
internal sealed class Troops(World world) : Feature
{
    private const float Sight = 18, Reach = 2.6f, Speed = 4, StrikeSeconds = 3, ThinkSeconds = 0.5f;

    public static List<Monster> Of(Room room) => room.Part<Troop>().Alive;

    /// <summary>Brings monsters into a room; the places are in metres.</summary>
    public List<Monster> Call(Room room, int level, int difficulty, IEnumerable<(int Id, Vector3 Place)> who, ResWildBoss? wild = null)
    {
        List<Monster> born = [];
        foreach (var (id, place) in who)
        {
            var row = world.Tables.Find<ResMonster>(id).OrRefuse();
            var grade = world.Tables.Find<ResMonsterModel>(new ResMosterModelID { level = level, quality = row.quality, mainlandDifficulty = difficulty }).OrRefuse();
            born.Add(new(room.NextUnit(), row, level, difficulty)
            {
                Place = place,
                Goal = place,
                Home = place,
                Wild = wild,
                Health = grade.maxHP * row.maxHP / Attributes.Whole,
                Poise = (int)((long)grade.PABodyValue * row.PABodyValue / Attributes.Whole),
                ReadyAt = room.Time + 1 + room.Chance.NextDouble(),
            });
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
            var way = monster.Goal - monster.Place;
            monster.Place = way.Length() > Speed * Room.StepTime ? monster.Place + (Vector3.Normalize(way) * Speed * Room.StepTime) : monster.Goal;
            if (room.Time >= monster.ReadyAt)
            {
                Think(room, monster);
            }
        }
    }

    private static Possition OnWire(Vector3 place) => new() { x = (int)(place.X * 100), y = (int)(place.Y * 100), z = (int)(place.Z * 100) };

    private static SCAreaAImonsterList Describe(IEnumerable<Monster> monsters)
    {
        SCAreaAImonsterList list = new();
        list.info.AddRange(monsters.Select(monster => new AImonster
        {
            id = monster.Row.ID,
            seq = monster.Seq,
            p_type = 1,
            type = monster.Wild?.type ?? 0,
            owner = monster.Owner,
            pabodyvalue = monster.Poise - monster.PoiseLost,
            max_hp_coef = 1,
            atk_coef = 1,
            info = new() { hp = monster.Health, pos = OnWire(monster.Place), rotation = new() { y = 180 }, level = monster.Level, difficult = monster.Difficulty },
        }));
        return list;
    }

    private void Think(Room room, Monster monster)
    {
        var here = OnWire(monster.Place);
        monster.ReadyAt = room.Time + ThinkSeconds;
        var home = OnWire(monster.Home);
        if (room.Present.Where(visitor => !visitor.Role.IsResident && monster.Fights(visitor.Role) && !(visitor.DistanceTo(home) > monster.Wild?.chaseRange))
            .MinBy(visitor => visitor.DistanceTo(here)) is not { } prey || (!room.IsInstance && prey.DistanceTo(here) > Sight))
        {
            if (monster.Wild != null && monster.Goal != monster.Home)
            {
                Walk(room, monster, monster.Home);
            }
            return;
        }
        var way = (new Vector3(prey.Position.x, prey.Position.y, prey.Position.z) / 100) - monster.Place;
        if (prey.DistanceTo(here) > Reach)
        {
            // Each takes a side of its own, so that they don't stand in each other.
            var (sin, cos) = MathF.SinCos(monster.Seq % 100 * 2.4f);
            Walk(room, monster, monster.Place + way + (Vector3.Normalize(new Vector3(sin, 0, cos) - (Vector3.Normalize(way) * 0.8f)) * Reach * 0.75f));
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

    private void Walk(Room room, Monster monster, Vector3 goal)
    {
        SCAImonsterMove move = new() { seq = monster.Seq, posNow = OnWire(monster.Place), speed = (int)(Speed * 100), time = world.Time.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0 };
        move.path.Add(OnWire(monster.Goal = goal));
        room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_MOVE, new() { AImonsterMove = move });
    }

    [Hears]
    private static void OnEntered(RoomEntered deed) => deed.Answer.AImonsterList = Of(deed.Visitor.Room) is { Count: > 0 } alive ? Describe(alive) : null;

    [Hears]
    private void OnStruck(Struck deed)
    {
        var room = deed.Visitor.Room;
        if (deed.Blow.hpChanged < 0 || Of(room).Find(monster => monster.Seq == deed.Blow.targetRid) is not { } target || !target.Fights(deed.Role))
        {
            return;
        }
        (deed.Blow.curHP, deed.IsTaken) = (target.Health = Math.Max(target.Health - deed.Blow.hpChanged, 0), true);
        target.PoiseLost = Math.Clamp(target.PoiseLost + Math.Clamp(deed.Blow.pavaluechanged, 0, target.Poise), 0, target.Poise);
        deed.Blow.curPAValue = target.Poise - target.PoiseLost;
        target.Foes.Add(deed.Role.Id);
        if (target.Health == 0)
        {
            Of(room).Remove(target);
            SCObjectDie death = new();
            death.list.Add(new() { seq = target.Seq, killer_seq = deed.Role.Id });
            world.Later(() => room.Push(CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH, new() { diePush = death }));
            world.Tell(new Killed(deed.Role, target.Row.ID));
            world.Tell(new MonsterFell(deed.Visitor, target));
        }
    }

    /// <summary>A client asks when its own count of a collapse has run out; the first to do so ends it.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_COLLAPSE_STATUS)]
    private Answer Recover(Role role, CSCollapseStatusInfo question)
    {
        var monster = Of(world.Get<Places>().VisitorOf(role).OrRefuse().Room).Find(monster => monster.Seq == question.seq);
        monster?.PoiseLost = monster.PoiseLost % Math.Max(monster.Poise, 1);
        return new SCPackageBody { collapseStatusInfo = new() { pabodyvalue = monster?.Poise - monster?.PoiseLost ?? 0 } };
    }

    /// <summary>Where its skill has taken a monster.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_AIMONSTER_SKILL_POS)]
    private void Follow(Role role, CSAImonsterSkillPos report)
    {
        if (world.Get<Places>().VisitorOf(role)?.Room is { } room && report.posNow is { } place && room.Holds(place)
            && Of(room).Find(monster => monster.Seq == report.seq && monster.Strikes == report.skill_seq) is { } moved)
        {
            moved.Goal = moved.Place = new Vector3(place.x, place.y, place.z) / 100;
        }
    }

    internal sealed record Monster(long Seq, ResMonster Row, int Level, int Difficulty)
    {
        /// <summary>The roles that have struck it.</summary>
        public readonly HashSet<long> Foes = [];

        public Vector3 Place, Goal, Home;
        public long Health;
        public double ReadyAt;
        public int Strikes;

        /// <summary>It collapses when all of that is lost.</summary>
        public int Poise, PoiseLost;

        /// <summary>Its row, if it is a wild boss.</summary>
        public ResWildBoss? Wild;

        /// <summary>Who has challenged it, if it is of the kind that must be.</summary>
        public OwnerInfo? Owner;

        public bool Fights(Role role) => Wild?.type != WildBosses.Owned || (Owner != null && (Owner.rid == role.Id || Owner.team_id == Teams.Of(role)?.Id));
    }

    private sealed class Troop
    {
        public readonly List<Monster> Alive = [];
    }
}
