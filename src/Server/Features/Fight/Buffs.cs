/*
 * Runs timed effects on the fighters of a room. Start decides whether a buff may begin and puts a
 * Running into the carrier's Carried; Step ends what is over and ticks the rest; TakeEffect tells
 * the clients and does the work. Buffs with an area aren't ticked: the carrier's client names
 * their targets through Reach. Skills, hits and other features all come in by Start. The list of
 * buffs and the shield are changed through Keep and SetShield, which register how to undo it, so
 * new code should go through them too.
 */
namespace Server;

/// <summary>
/// The buffs of players and of its own monsters on shared maps: it starts those of skills and hits, says when they take effect, and ends them.
/// Of what they do it keeps the health and how its monsters move; clients do the rest.
/// </summary>
internal sealed class Buffs(World world) : Feature
{
    private const int Raising = 1, Healing = 2, Hurting = 3, Triggering = 4, Invincible = 8, Stunning = 9, Freezing = 12, Killing = 13;
    private const int Cleansing = 18, Shielding = 19, Unmoved = 20, Limiting = 21, Silencing = 23;
    /// <summary>
    /// These belong to different columns of ResBuff, in turn buffkind, effectvalueType, duration
    /// and effectid, so equal numbers among them mean different things.
    /// </summary>
    private const int Debuff = 1, FixedValues = 1, Endless = -1, MoveSpeed = 15;
    /// <summary>
    /// The table counts in thousandths: 1500 is 1.5 on the room's clock, and 250 as a share is a
    /// quarter.
    /// </summary>
    private const double Milli = 0.001;

    /// <summary>The share of his speed that a fighter's buffs leave him; 0 while they hold him.</summary>
    public static float PaceOf(IFighter fighter) => Under(fighter, Stunning).Any() || Under(fighter, Freezing).Any() ? 0
        : (float)Math.Max(0.2, 1 + Under(fighter, Raising).Where(row => row.effectid == MoveSpeed).Sum(row => Value(row, 1) * Milli));

    /// <summary>He can walk, but neither strike nor cast.</summary>
    public static bool IsSilent(IFighter fighter) => Under(fighter, Silencing).Any();

    /// <summary>Tells a newcomer what a fighter carries, and what of it is in force.</summary>
    public static void Describe(IFighter fighter, List<BufferInfo> added, List<BufferInfo> inForce)
    {
        foreach (var buff in On(fighter))
        {
            BufferInfo info = new() { buff_id = (uint)buff.Row.ID, source_seq = buff.Source };
            added.Add(info);
            // Healing, hurting and triggering happen at moments and don't last, so a newcomer
            // hears that they are carried but not that they are in force.
            if (buff is { IsInForce: true, Row.effecttype: not (Healing or Hurting or Triggering) })
            {
                inForce.Add(info);
            }
        }
    }

    /// <param name="strength">The attack of the source.</param>
    public void Start(Visitor carrier, int id, long source, long strength) => Start(new FightingPlayer(carrier), id, source, strength);

    /// <param name="strength">The attack of the source.</param>
    public void Start(IFighter carrier, int id, long source, long strength)
    {
        var room = carrier.Room;
        // The order matters: HasCooledDown starts the cooldown when it passes, so a buff that then
        // fails on its chance or on an unruly carrier has still used it up. An effectrate equal to
        // Attributes.Whole never fails the roll, and 0 never passes it.
        if (carrier.Health == 0 || world.Tables.Find<ResBuff>(id) is not { } row || !Meets(carrier, row) || !HasCooledDown(room, row, source)
            || (row.effecttype is Stunning or Freezing or Silencing && (carrier.IsUnruly || Under(carrier, Unmoved).Any()))
            || room.Chance.Next(Attributes.Whole) >= row.effectrate)
        {
            return;
        }
        // With a delay of 500, a duration of 3000 and a start time of 200, a buff begun at 10
        // counts from 10.5, first works at 10.7 and ends at 13.5. The delay doesn't shorten the
        // duration.
        var first = room.Time + (row.delayTime * Milli);
        var end = row.duration == Endless ? double.MaxValue : first + (row.duration * Milli);
        Running buff = new(row, source, strength, end) { Next = first + (row.effectStartTime * Milli) };
        // The same buff from the same source is replaced and so runs afresh, while one from
        // another source stays beside it.
        Keep(carrier, [.. On(carrier).Where(other => (other.Row.ID, other.Source) != (id, source)), buff]);
        carrier.PushToAll(CS_CMD.SC_AREA_CMD_ADD_BUFFER_PUSH, new()
        {
            addBuffInfo = new() { buff_list = { new() { buff_id = (uint)id, source_seq = source, target_seq = carrier.Id } } },
        });
        // A buff without a delay works at once instead of waiting for the next Step.
        Tick(carrier, buff);
    }

    /// <summary>Starts what a row of the damage table brings.</summary>
    public void StartOfHit(IFighter carrier, int damage, long source, long strength) =>
        world.Tables.Find<ResDamage>(damage)?.Buff.ForEach(buff => Start(carrier, buff.id, source, strength));

    public void Stop(Visitor carrier, int id) => End(new FightingPlayer(carrier), buff => buff.Row.ID == id);

    /// <summary>What armour and buffs leave of a harm.</summary>
    /// <param name="kind">0 physical, 1 magic, 2 both; null passes through armour.</param>
    public double Soften(IFighter target, int level, double harm, int? kind) => Limit(target, harm * ShareLeft(target, level, kind));

    /// <summary>The share of a harm that passes through armour.</summary>
    /// <inheritdoc cref="Soften"/>
    public double ShareLeft(IFighter target, int level, int? kind)
    {
        var armour = kind switch { 0 => target[Stat.def], 1 => target[Stat.magic_def], _ => (target[Stat.def] + target[Stat.magic_def]) / 2 };
        // Invincibility is asked first, so it stops even harm that passes through armour. If the
        // level has no row, armour takes nothing off. With an armour share of 0.3, a harm of 200
        // leaves 140.
        return Under(target, Invincible).Any() ? 0 : kind == null ? 1 : 1 - (world.Tables.Find<ResLevelFunctionItem>(level)?.ArmourShare(armour) ?? 0);
    }

    /// <summary>What a shield lets through of a harm, which uses it up.</summary>
    public double Shield(IFighter target, double harm)
    {
        var shield = target.Part<Carried>().Shield;
        // A shield of 300 takes a harm of 120 whole and keeps 180; a harm of 250 after that uses
        // it up and lets 70 through.
        SetShield(target, Math.Max(0, shield - harm));
        return Math.Max(0, harm - shield);
    }

    /// <summary>The most that one harm may take.</summary>
    public static double Limit(IFighter target, double harm) =>
        Under(target, Limiting).Select(limit => target[Stat.max_hp] * Value(limit, 1) * Milli).Append(harm).Min();

    public override void Show(Role role, UnitDetailInfo unit)
    {
        if (world.Get<Places>().VisitorOf(role) is { } visitor)
        {
            Describe(new FightingPlayer(visitor), unit.add_buffer_list, unit.effect_buffer_list);
        }
    }

    public override void Step(Room room)
    {
        // The carriers are gathered before any buff works, so that what the effects change doesn't
        // disturb the walk.
        IFighter[] carriers =
        [
            .. room.Present.Where(visitor => visitor.Part<Carried>().Buffs.Length > 0).Select(visitor => new FightingPlayer(visitor)),
            .. Troops.Of(room).Where(monster => On(monster).Length > 0),
        ];
        foreach (var carrier in carriers)
        {
            // Ending comes before ticking, so a buff has no effect at the moment it runs out. One
            // that ends at 13 and is due at 11, 12 and 13 works twice at most.
            End(carrier, buff => room.Time >= buff.Until);
            Array.ForEach(On(carrier), buff => Tick(carrier, buff));
        }
    }

    private static Running[] On(IFighter fighter) => fighter.Part<Carried>().Buffs;

    /// <summary>
    /// A buff still in its delay is left out, though On lists it. A row comes once for each source
    /// that started it, so the same buff from two sources counts twice in PaceOf.
    /// </summary>
    private static IEnumerable<ResBuff> Under(IFighter fighter, int kind) =>
        On(fighter).Where(buff => buff.IsInForce && buff.Row.effecttype == kind).Select(buff => buff.Row);

    /// <summary>
    /// A value that the row doesn't have reads as 0.
    /// </summary>
    private static double Value(ResBuff row, int index) => row.effectmiscValue.ElementAtOrDefault(index);

    /// <summary>Conditions that name an occasion, like a critical hit, are for the carrier's client to see.</summary>
    private static bool Meets(IFighter carrier, ResBuff row)
    {
        const int HasBuff = 17, HasType = 18, IsBelow = 20, IsAbove = 21;
        // Health is put on the scale of Attributes.Whole, as the limits in the conditions are.
        var health = carrier.Health * (double)Attributes.Whole / carrier[Stat.max_hp];
        // All conditions have to hold, and a row without any passes. The two that look for buffs
        // also count those still in their delay.
        return row.condition.TrueForAll(condition => condition.type switch
        {
            HasBuff => Array.Exists(On(carrier), buff => buff.Row.ID == condition.value),
            HasType => Array.Exists(On(carrier), buff => buff.Row.bufftype == condition.value),
            IsBelow => health < condition.value,
            IsAbove => health > condition.value,
            _ => true,
        });
    }

    /// <summary>A source has one cooldown for a buff, on whomever. Asking begins the next.</summary>
    private static bool HasCooledDown(Room room, ResBuff row, long source)
    {
        var ready = room.Part<Cooldowns>().ReadyAt;
        // A pair that was never used reads as 0 and is ready. The times belong to the room, so
        // another room starts with none.
        if (room.Time < ready.GetValueOrDefault((row.ID, source)))
        {
            return false;
        }
        if (row.cooldown > 0)
        {
            ready[(row.ID, source)] = room.Time + (row.cooldown * Milli);
        }
        return true;
    }

    /// <summary>
    /// The array is replaced and not changed in place. A loop over the old one can therefore go on,
    /// and undoing only has to put it back.
    /// </summary>
    private void Keep(IFighter fighter, Running[] buffs)
    {
        var before = On(fighter);
        world.OnUndo(() => fighter.Part<Carried>().Buffs = before);
        fighter.Part<Carried>().Buffs = buffs;
    }

    private void SetShield(IFighter fighter, double amount)
    {
        var carried = fighter.Part<Carried>();
        var before = carried.Shield;
        world.OnUndo(() => carried.Shield = before);
        carried.Shield = amount;
    }

    /// <summary>Whom an area reaches is for its carrier's client to say.</summary>
    private void Tick(IFighter carrier, Running buff)
    {
        // Step walks an array taken beforehand, so an earlier buff in the same round may have
        // cleansed this one or killed its carrier; hence the last two tests. Next moves on from
        // the time that was planned, not from now, so late steps don't shift the rhythm.
        if (carrier.Room.Time >= buff.Next && !buff.HasArea && carrier.Health > 0 && On(carrier).Contains(buff))
        {
            (buff.Next, buff.IsInForce) = (buff.Row.intervalTime == 0 ? double.MaxValue : buff.Next + (buff.Row.intervalTime * Milli), true);
            TakeEffect(buff, carrier);
        }
    }

    private void TakeEffect(Running buff, IFighter target)
    {
        var row = buff.Row;
        target.PushToAll(
            CS_CMD.SC_AREA_CMD_TAKE_EFFECT_BUFFER_PUSH,
            new() { takeEffectBuff = new() { buff_id = (uint)row.ID, source_seq = buff.Source, target_seqs = { target.Id } } });
        // Types without a case need only the push. While they are in force, PaceOf, IsSilent,
        // ShareLeft, Limit and Start look them up through Under.
        switch (row.effecttype)
        {
            case Cleansing:
                End(target, other => other.Row.buffkind == Debuff);
                break;
            case Triggering:
                // The values are IDs of further buffs. They keep the first source and its
                // strength, and each has to pass the tests of Start.
                row.effectmiscValue.ForEach(id => Start(target, id, buff.Source, buff.Strength));
                break;
            case Shielding:
                // A share is taken of the health he has now, not of his maximum: 8000 health and a
                // value of 250 give a shield of 2000.
                SetShield(target, row.effectvalueType == FixedValues ? Value(row, 1) : target.Health * Value(row, 1) * Milli);
                break;
            case Killing:
                Change(-target.Health);
                break;
            case Healing:
                Change(row.effectvalueType == FixedValues ? target[Stat.atk] * (Value(row, 0) + Value(row, 1)) : target[Stat.max_hp] * Value(row, 1) * Milli);
                break;
            case Hurting:
                // With a strength of 2000 and values of 100, 50 and 10000, the harm is (2000 * 150
                // + 10000) / 1000 = 310 before Soften.
                Change(-Harm(buff, target));
                break;
        }

        void Change(double amount)
        {
            // The cast cuts fractions off, so a change smaller than 1 does nothing. The push reads
            // the health again and so tells what SetHealth has made of it.
            target.SetHealth(world, target.Health + (long)amount, buff.Source);
            target.PushToAll(CS_CMD.SC_AREA_CMD_BLOOD_CHANGE_PUSH,
                new() { bloodChangePush = new() { info = { new() { seq = target.Id, hp = (int)target.Health } } } });
        }
    }

    /// <summary>Fixed values pass through armour.</summary>
    private double Harm(Running buff, IFighter target) => Soften(
        target, target.Level, ((buff.Strength * (Value(buff.Row, 0) + Value(buff.Row, 1))) + Value(buff.Row, 2)) * Milli,
        buff.Row.effectvalueType == FixedValues ? null : buff.Row.damagetype);

    private void End(IFighter carrier, Predicate<Running> which)
    {
        // When nothing matches, nothing is kept or pushed, so Step can ask this for each carrier
        // every time.
        if (Array.FindAll(On(carrier), which) is { Length: > 0 } ended)
        {
            Keep(carrier, [.. On(carrier).Except(ended)]);
            // The amount is stored apart from its buff and would go on taking blows if it weren't
            // cleared here.
            if (Array.Exists(ended, buff => buff.Row.effecttype == Shielding))
            {
                SetShield(carrier, 0);
            }
            SCDelBufferPush push = new();
            push.buff_list.AddRange(ended.Select(buff => new DelBufferInfo { buff_id = (uint)buff.Row.ID, source_seq = buff.Source, target_seq = carrier.Id }));
            carrier.PushToAll(CS_CMD.SC_AREA_CMD_DEL_BUFFER_PUSH, new() { delBuffInfo = push });
        }
    }

    [Hears]
    private void OnActed(Acted deed)
    {
        if (deed.State.skill is { } cast && world.Tables.Find<ResCombo>(new ResComboID { ID = cast.comboId, ComboID = cast.skillId }) is { } step)
        {
            // The buffs of a skill start on the one who casts it, with his own attack as their
            // strength. If a row is missing, none start.
            world.Tables.Find<ResSkillDisplay>(step.SkillID)?.BuffId.ForEach(id => Start(deed.Visitor, id, deed.Role.Id, deed.Role.Attributes[Stat.atk]));
        }
    }

    /// <summary>A monster that clients run is taken to be as strong as its blow.</summary>
    [Hears]
    private void OnWounded(Wounded deed)
    {
        // A blow that took no health brings no buffs.
        if (deed.Loss > 0)
        {
            var attacker = Around(deed.Visitor).FirstOrDefault(other => other.Id == deed.Attacker);
            StartOfHit(new FightingPlayer(deed.Visitor), deed.Damage, deed.Attacker, attacker?[Stat.atk] ?? deed.Loss);
        }
    }

    /// <summary>
    /// Death ends even buffs without an end, which Step would never remove.
    /// </summary>
    [Hears]
    private void OnFell(Fell deed) => End(new FightingPlayer(deed.Visitor), _ => true);

    /// <summary>Nobody can drop a debuff before its time.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_DEL_BUFFER)]
    private void Drop(Role role, CSPackageBody request)
    {
        if (world.Get<Places>().VisitorOf(role) is { } visitor && request.delBuffInfo?.buff_list is { } over)
        {
            // ID and source both have to match, for the same buff may be carried from several
            // sources.
            End(new FightingPlayer(visitor),
                buff => buff.Row.buffkind != Debuff && over.Exists(one => one.buff_id == buff.Row.ID && one.source_seq == buff.Source));
        }
    }

    [Answers(CS_CMD.CS_AREA_CMD_TAKE_EFFECT_BUFFER)]
    private void Reach(Role role, CSPackageBody request)
    {
        var visitor = world.Get<Places>().Require(role);
        foreach (var item in request.takeEffectBufferReq?.items ?? [])
        {
            // Only a buff that he carries and that has an area is accepted from the client; Tick
            // does the others.
            if (Array.Find(visitor.Part<Carried>().Buffs, buff => buff.HasArea && buff.Row.ID == item.buff_id) is { } buff)
            {
                // The targets are listed before the first effect, since an effect may change who
                // is alive.
                Around(visitor).Where(other => item.target_seqs.Contains(other.Id) && other.Health > 0 && MayReach(visitor, buff.Row, other)).ToList()
                    .ForEach(other => TakeEffect(buff, other));
            }
        }
    }

    /// <summary>
    /// Monsters may be reached by anything. Another player may be reached by what helps him, but a
    /// debuff or a harmful type needs the leave of Combat to strike him.
    /// </summary>
    private bool MayReach(Visitor carrier, ResBuff row, IFighter target) => target is not FightingPlayer { Visitor: var hero }
        || (row.buffkind != Debuff && row.effecttype is not (Hurting or Killing or Stunning or Freezing or Silencing))
        || world.Get<Combat>().MayStrike(carrier, hero);

    private static IEnumerable<IFighter> Around(Visitor visitor) =>
        [.. visitor.InSight.Select(other => new FightingPlayer(other)), .. Troops.Of(visitor.Room).Where(monster => monster.IsSeenBy(visitor))];

    /// <summary>
    /// This goes through Start like any other buff, so conditions, cooldown and chance may still
    /// prevent it.
    /// </summary>
    [Gm("buff", "gives the hero a buff, on a shared map")]
    private void Give(Role role, int id) => Start(world.Get<Places>().Require(role), id, role.Id, role.Attributes[Stat.atk]);

    private sealed class Carried
    {
        public Running[] Buffs = [];

        /// <summary>How much of blows the carrier's shield still takes. A second shield replaces the first.</summary>
        public double Shield;
    }

    private sealed class Cooldowns
    {
        public readonly Dictionary<(int Buff, long Source), double> ReadyAt = [];
    }

    /// <summary>A buff that runs. Its times are the room's.</summary>
    private sealed record Running(ResBuff Row, long Source, long Strength, double Until)
    {
        /// <summary>
        /// The room's time of the next effect. Without an interval it becomes the largest double
        /// after the first, so the buff works once and then merely lasts.
        /// </summary>
        public double Next { get; set; }

        /// <summary>The buff has taken effect on its carrier.</summary>
        public bool IsInForce { get; set; }

        /// <summary>
        /// A row without an area compares as null and gives false.
        /// </summary>
        public bool HasArea => Row.area?.type > 0;
    }
}
