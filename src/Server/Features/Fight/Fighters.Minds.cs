/*
 * Moves and strikes for a fighter as its Orders say, with Mind as the memory kept from one step to
 * the next. Advance is the way in: it deals with a fall, lets due hits land, then calls Think when
 * the mind is ready. Think looks for prey, picks a move, and casts, rests, walks or halts. Cast
 * strikes nobody itself but queues hits in the mind; a later Advance gives them to Land, which
 * tests reach again, has Reckon work out the harm and sends it as a request in the role's name.
 * Times are compared with Room.Time throughout.
 */
using System.Collections.Immutable;

namespace Server;

/// <summary>One step of one fighter. It reads no state, for that would have the state written and the attributes summed anew.</summary>
internal sealed partial class Fighters
{
    private const int Idle = 1, Casting = 4;

    /// <summary>In metres and seconds. A blow still meets who has gone back by the slack.</summary>
    private const float Pace = 4.6f, Slack = 1.2f, Near = 0.6f, Breath = 0.9f, Milli = 0.001f;

    /// <summary>A fighter thinks and moves once in so many steps of its room.</summary>
    private const int Beat = 2;

    /// <summary>
    /// Key of the constant below which the damage factor of a critical blow cannot sink, whatever
    /// the victim's reduction; Reckon reads it in thousandths.
    /// </summary>
    private const int LeastCrit = 70118;

    /// <summary>
    /// Height is left out, so a target straight above counts as zero metres away.
    /// </summary>
    private static float Apart(Vector3 one, Vector3 other) => float.Hypot(one.X - other.X, one.Z - other.Z);

    /// <summary>
    /// Turns from +Z towards +X, a full turn being 65535. Adding Tau before the remainder keeps the
    /// angle from going negative: a way along +X gives 16383, one along -X gives 49151.
    /// </summary>
    private static int Facing(Vector3 way) => (int)((MathF.Atan2(way.X, way.Z) + MathF.Tau) % MathF.Tau / MathF.Tau * ushort.MaxValue);

    /// <summary>
    /// Asks the role once and keeps the answer with the visitor, so that the blows after it don't
    /// read the role's state.
    /// </summary>
    private static int LevelOf(Visitor visitor) => visitor.Part<Known>().Level ??= visitor.Role.Level;

    /// <summary>The chain of plain blows, and the skills of one step that leave their caster where he stands.</summary>
    private Arsenal ArsenalOf(Role role)
    {
        var model = role.Show().model;
        var series = world.Tables.Find<ResItem>(model.weapon)?.set;
        var steps = Array.FindAll(world.Tables.All<ResCombo>(), step => step.NeedWeapon == series && step.Conditon.Count == 0);
        // A step whose skill or display row is missing fails the patterns and drops out. The order
        // of the table is kept, and for the chain it is the order of the blows, since Link is an
        // index into it.
        ImmutableArray<Move> Moves(Func<ResCombo, bool> which) =>
        [
            .. from step in steps.Where(which)
               let skill = world.Tables.Find<ResSkill>(step.SkillID)
               let display = world.Tables.Find<ResSkillDisplay>(step.SkillID)
               where skill is { ChargeSkill: 0, IsBlock: 0 } && display is { Attack.Count: > 0, PositionMove.Count: 0 }
               select new Move(step, skill, display),
        ];
        return new(
            Moves(step => step.Key == "X"),
            Moves(step => step is { Key: "1" or "2" or "3" or "4", Begin: 1, NextSkill: 0 } && model.mainweaponSkills.Exists(skill => skill.id == step.ID.ID)),
            model.mainweaponSkills.FirstOrDefault()?.lev ?? 1);
    }

    private void Advance(Mind mind)
    {
        var (body, now) = (mind.Body, mind.Body.Room.Time);
        // A fall drops the hits still queued and sets Passed to 0, so a risen fighter walks its
        // way from the first point again.
        if (Health.IsDead(body))
        {
            (mind.IsMoving, mind.IsCasting, mind.Passed, mind.Hits) = (false, false, 0, []);
            // The first step that finds him dead sets FellAt, and later ones leave it. With a fall
            // seen at 10 and RiseAfter 5, he is raised once the time reaches 15.
            if (now >= (mind.FellAt ??= now) + mind.Orders.RiseAfter)
            {
                world.Get<Health>().Raise(body, mind.Orders.RiseAt);
                mind.ReadyAt = now + 1;
            }
            return;
        }
        // Cleared while he lives, or the next fall would be counted from the time of the last one.
        mind.FellAt = null;
        // Several hits may land in one step. The front alone is looked at, so a hit waits for
        // those queued before it.
        while (mind.Hits is [var hit, ..] && now >= hit.At)
        {
            mind.Hits = mind.Hits.RemoveAt(0);
            Land(mind, hit.Move, hit.Row);
        }
        // Adding the id spreads the fighters over the steps: with a Beat of 2, even ids think on
        // even steps and odd ids on odd ones. One who is casting skips the beat, so the next blow
        // follows as soon as ReadyAt allows. The last test leaves out a body that is no longer its
        // role's visitor.
        if (now >= mind.ReadyAt && (mind.IsCasting || (body.Room.Steps + body.Role.Id) % Beat == 0) && Places.VisitorOf(body.Role) == body)
        {
            Think(mind, Buffs.PaceOf(new FightingPlayer(body)));
        }
    }

    private void Think(Mind mind, float pace)
    {
        var (body, orders, here) = (mind.Body, mind.Orders, mind.Body.Position.ToMetres());
        // While points of the way remain no prey is sought, so the fighter walks on without
        // starting a fight.
        var isOnItsWay = mind.Passed < orders.Way.Length;
        var prey = isOnItsWay || pace == 0 ? null : Seek(mind, here);
        var move = prey == null || Buffs.IsSilent(new FightingPlayer(body)) ? null : Choose(mind);
        // Skill ranges are in thousandths of a metre: 3500 reaches 3.5 metres, while 1000, or no
        // move, gives the least reach of 2.
        var reach = Math.Max(2, (move?.Skill.skillrange ?? 0) * Milli);
        // Link is back at 0 after the last blow of a chain or after a skill. Casting with Link 0
        // therefore means the series is done, and the branch below makes him pause before the
        // next.
        if (prey is var (id, place) && move != null && Apart(here, place) <= reach && !(mind.IsCasting && mind.Link == 0))
        {
            Cast(mind, move, id, place - here);
        }
        else if (mind.IsCasting)
        {
            // A pause of 0.45 to 1.35 seconds, drawn anew so that fighters don't strike in time
            // with each other.
            mind.ReadyAt = body.Room.Time + (Breath * (0.5 + body.Room.Chance.NextDouble()));
            Rest(mind);
        }
        else if (isOnItsWay)
        {
            mind.Passed += Walk(mind, orders.Way[mind.Passed], pace) ? 1 : 0;
        }
        else if (Within(orders.Ground, prey?.Place + (SideOf(body) * 1.2f) ?? orders.Goal(body)) is { } goal && pace > 0 && Apart(here, goal) > Near)
        {
            // The goal is a spot 1.2 metres beside the prey, or the one from the orders if there
            // is no prey, held within the ground.
            Walk(mind, goal, pace);
        }
        else
        {
            Halt(mind);
        }
    }

    /// <summary>
    /// Without a ground the goal passes unchanged, and no goal stays none. With the middle at x 10
    /// and a half of 5, a goal at x 18 becomes 15.
    /// </summary>
    private static Vector3? Within((Vector3 Middle, float Half)? ground, Vector3? goal) => ground is var (middle, half) && goal is { } place
        ? Vector3.Clamp(place, middle - new Vector3(half, 1000, half), middle + new Vector3(half, 1000, half)) : goal;

    /// <summary>Each comes from a side of its own, so that they don't stand in each other.</summary>
    public static Vector3 SideOf(Visitor body) => new(MathF.Sin(body.Role.Id % 100 * 2.4f), 0, MathF.Cos(body.Role.Id % 100 * 2.4f));

    /// <summary>
    /// Asked when seeking and again when a hit lands, so one who has died or may no longer be
    /// struck in between is spared.
    /// </summary>
    private bool IsPrey(Mind mind, Visitor other) =>
        !Health.IsDead(other) && mind.Orders.Picks(mind.Body, other) && world.Get<Combat>().MayStrike(mind.Body, other);

    /// <summary>The nearest; whom it has struck last counts as nearer than he is.</summary>
    private (long Id, Vector3 Place)? Seek(Mind mind, Vector3 here)
    {
        (long, Vector3)? best = null;
        // Starting from Sight shuts out whatever lies beyond it. The last target at 9 metres
        // counts as 5.4 and is kept over another at 6.
        var least = mind.Orders.Sight;
        float Distance(long id, Vector3 place) => Apart(here, place) * (id == mind.Target ? 0.6f : 1);
        foreach (var other in mind.Body.Seen)
        {
            // Distance is tested first, so the dearer question of IsPrey is put only for one
            // nearer than the best so far.
            if (Distance(other.Role.Id, other.Position.ToMetres()) is var distance && distance < least && IsPrey(mind, other))
            {
                (best, least) = ((other.Role.Id, other.Position.ToMetres()), distance);
            }
        }
        foreach (var mark in mind.Orders.Marks(mind.Body))
        {
            if (Distance(mark.Id, mark.Place) is var distance && distance < least)
            {
                (best, least) = (mark, distance);
            }
        }
        return best;
    }

    /// <summary>A chain of plain blows and a skill take turns.</summary>
    private static Move? Choose(Mind mind) =>
        (mind.WantsSkill && mind.Link == 0
            ? mind.Arsenal.Skills.FirstOrDefault(move => mind.Body.Room.Time >= mind.CoolsAt.GetValueOrDefault(move.Skill.ID)) : null)
        ?? mind.Arsenal.Chain.ElementAtOrDefault(mind.Link);

    private void Cast(Mind mind, Move move, long target, Vector3 way)
    {
        // Must come before the cast is announced, so that he is shown standing when the blow
        // begins.
        Halt(mind);
        var body = mind.Body;
        var now = mind.Body.Room.Time;
        var here = mind.Body.Position.ToMetres();
        var isPlain = move.Step.Key == "X";
        mind.Target = target;
        mind.Aim = way with { Y = 0 };
        mind.IsCasting = true;
        // After a plain blow a skill is wanted, but Choose waits for Link 0, so a begun chain is
        // finished first.
        mind.WantsSkill = isPlain;
        // A chain of three goes 0, 1, 2 and back to 0. A plain move comes out of the chain, so its
        // length is not zero here.
        mind.Link = isPlain ? (mind.Link + 1) % mind.Arsenal.Chain.Length : 0;
        mind.CoolsAt = mind.CoolsAt.SetItem(move.Skill.ID, now + move.Skill.CoolDown);
        // He is held for at least 0.4 seconds; a last HardTime of 650 holds him for 0.65.
        mind.ReadyAt = now + (Math.Max(400, move.Display.HardTime.LastOrDefault()) * Milli);
        foreach (var attack in move.Display.Attack)
        {
            if (world.Tables.Find<ResDamage>(attack.ID) is { } row)
            {
                // Without a time the hit is due at once, but it lands in a later Advance, as this
                // step's hits have been dealt with already.
                mind.Hits = mind.Hits.Add((now + (attack.Time.FirstOrDefault() * Milli), move, row));
            }
        }
        body.Role.Ask(CS_CMD.CS_LOGIC_CMD_ACT_STATE, new()
        {
            viewActStateReq = new()
            {
                stateId = Casting,
                skill = new() { comboId = move.Step.ID.ID, skillId = move.Step.ID.ComboID, skillLevel = mind.Arsenal.Level },
                damage = new() { posX = here.X, posY = here.Y, posZ = here.Z, dir = Facing(way) },
            },
        });
    }

    /// <summary>Lets a blow land. It meets whom it was aimed at, if he is still in reach; a sweep also meets the others who stand before the caster.</summary>
    private void Land(Mind mind, Move move, ResDamage row)
    {
        const int Circle = 1, Sector = 2;
        var (body, here) = (mind.Body, mind.Body.Position.ToMetres());
        // The target gets the reach of the cast plus the slack: a range of 3000 still meets at 4.2
        // metres. For others a sector is the whole half before the caster, as just the sign of the
        // product with Aim counts.
        bool Meets(long id, Vector3 place) => id == mind.Target ? Apart(here, place) <= Math.Max(2, move.Skill.skillrange * Milli) + Slack
            : Apart(here, place) <= row.DamageScopeParam1 * Milli
                && (row.DamageScopeType == Circle || (row.DamageScopeType == Sector && Vector3.Dot(place - here, mind.Aim) > 0));
        AttackItemInfo item = new() { skill = new() { id = move.Skill.ID, step = row.ID } };
        item.damages.AddRange(body.Seen.Where(other => Meets(other.Role.Id, other.Position.ToMetres()) && IsPrey(mind, other))
            .Select(other => Reckon(mind, row, other.Role.Id, other)));
        // Marks have no Visitor, so Reckon gets null and leaves out the steps that need a hero's
        // defences.
        item.damages.AddRange(mind.Orders.Marks(body).Where(mark => Meets(mark.Id, mark.Place)).Select(mark => Reckon(mind, row, mark.Id, null)));
        if (item.damages.Count > 0)
        {
            body.Role.Ask(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
                new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = body.Role.Id, attackItems = { item } } } } });
        }
    }

    /// <summary>A hero may evade it, and has more than armour to meet it with.</summary>
    private DamageInfo Reckon(Mind mind, ResDamage row, long target, Visitor? hero)
    {
        const int MonsterKind = 5, Miss = -1;
        var (chance, ours, theirs) = (mind.Body.Room.Chance, mind.Body.Role.Attributes, hero?.Role.Attributes ?? new());
        double Lead(Stat stat, Stat against) => ours[stat] - theirs[against];
        // A missing parameter or coefficient counts as 0, so an incomplete row weakens the blow
        // instead of failing.
        double Coefficient(int param, int index) => (row.param.ElementAtOrDefault(param)?.coef.ElementAtOrDefault(index) ?? 0) * Milli;
        var level = world.Tables.Find<ResLevelFunctionItem>(hero == null ? 0 : LevelOf(hero));
        // The draw misses when it lies above the summed hit chance. A hit_rate lead of 50 adds
        // 0.05 to that chance.
        if (level != null && chance.NextDouble() > world.Constant(EnumConstants.ET_RoleHitCoef)
            + level.HitShare((float)Lead(Stat.hit, Stat.dodge)) + (Lead(Stat.hit_rate, Stat.dodge_rate) * Milli))
        {
            return new() { targetRid = target, hpChanged = Miss };
        }
        var isCrit = chance.NextDouble() < (Lead(Stat.crit_rate, Stat.crit_resister) * Milli)
            + (world.Tables.Find<ResLevelFunctionItem>(LevelOf(mind.Body))?.CritShare((float)Lead(Stat.crit, Stat.resilience)) ?? 0);
        // With attack 1000, coefficients 1200 and 50000, and skill level 3, this is 1000 × 1.2 + 3
        // × 50 = 1350.
        var harm = (ours[Stat.atk] * Coefficient(0, 1)) + (mind.Arsenal.Level * Coefficient(1, 0));
        harm *= mind.Orders.Strength * (isCrit ? Math.Max(Lead(Stat.critdmg, Stat.crit_damage_reduce), world.Constant(LeastCrit)) * Milli : 1);
        harm *= 0.95 + (chance.NextDouble() / 10);
        if (hero != null && level != null)
        {
            var (buffs, body) = (world.Get<Buffs>(), new FightingPlayer(hero));
            // Parry is a flat amount taken after the share, and may push the harm below zero; the
            // next line lifts it to 0 before the shield sees it.
            harm = (harm * buffs.ShareLeft(body, level.ID, row.type)) - theirs[Stat.parry];
            harm = buffs.Shield(body, Math.Max(0, harm * (1 + (Lead(Stat.alldmg_add_mul, Stat.alldmg_def_mul) * Milli))));
            harm = Buffs.Limit(body, harm * (1 + level.StrengthShare((float)Lead(Stat.strength, Stat.toughness),
                world.Constant(EnumConstants.Dam_PVP_Coef_1), world.Constant(EnumConstants.Dam_PVP_Coef_2))));
        }
        // Rounding up makes the smallest positive harm count as 1.
        return new() { targetRid = target, targetType = hero == null ? MonsterKind : 0, hpChanged = (long)Math.Ceiling(harm), flag = isCrit ? 1 : 0 };
    }

    /// <summary>True when it has arrived.</summary>
    private bool Walk(Mind mind, Vector3 goal, float pace)
    {
        // Beat is a factor because he moves once in that many steps, and must cover their whole
        // time in one stride.
        var (here, stride) = (mind.Body.Position.ToMetres(), Pace * pace * Beat * Room.StepTime);
        var left = Apart(here, goal);
        Possition place = new(left > stride ? Vector3.Lerp(here, goal, stride / left) : goal, Facing(goal - here));
        if (mind.Body.Room.Holds(place))
        {
            mind.IsMoving = true;
            Places.Move(mind.Body, place, (int)(Pace * pace * 100));
        }
        // Arrival goes by distance alone. Where the room doesn't hold the place he stays put, yet
        // a near point still counts as passed, so he isn't stuck on it.
        return left <= stride;
    }

    private void Rest(Mind mind)
    {
        Halt(mind);
        if (mind.IsCasting)
        {
            (mind.IsCasting, mind.Link) = (false, 0);
            mind.Body.Role.Ask(CS_CMD.CS_LOGIC_CMD_ACT_STATE, new() { viewActStateReq = new() { stateId = Idle } });
        }
    }

    private void Halt(Mind mind)
    {
        if (mind.IsMoving)
        {
            // Cleared so that the stop is sent once and not again while he stands.
            mind.IsMoving = false;
            Places.Move(mind.Body, mind.Body.Position, 0);
        }
    }

    private sealed record Move(ResCombo Step, ResSkill Skill, ResSkillDisplay Display);

    /// <param name="Level">Of its skills.</param>
    private sealed record Arsenal(ImmutableArray<Move> Chain, ImmutableArray<Move> Skills, int Level);

    private sealed class Known
    {
        public int? Level;
    }

    /// <summary>What one fighter has in mind. Its times are the room's. Each step keeps all minds, so what they hold is replaced and not changed.</summary>
    private sealed class Mind(Visitor body, Orders orders, Arsenal arsenal)
    {
        public ImmutableArray<(double At, Move Move, ResDamage Row)> Hits = [];
        /// <summary>
        /// By skill ID, the time from which it may be used again; a skill not in it is ready.
        /// </summary>
        public ImmutableDictionary<int, double> CoolsAt = ImmutableDictionary<int, double>.Empty;
        public double ReadyAt;
        public double? FellAt;
        public bool IsMoving, IsCasting, WantsSkill;
        public long Target;
        public Vector3 Aim;

        /// <summary>The next blow of the chain.</summary>
        public int Link;

        /// <summary>The points of its way that lie behind it.</summary>
        public int Passed;

        public Visitor Body => body;

        public Orders Orders => orders;

        public Arsenal Arsenal => arsenal;
    }
}
