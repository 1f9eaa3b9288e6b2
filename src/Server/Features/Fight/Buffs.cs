using tarvo_resource;

namespace Server;

/// <summary>
/// The buffs of players on shared maps: it starts those of skills and hits, says when they take effect, and ends them. Of what they do it
/// keeps only the health; clients do the rest.
/// </summary>
internal sealed class Buffs(World world) : Feature
{
    private const int Healing = 2, Hurting = 3, Cleansing = 18, Debuff = 1, FixedValues = 1, Endless = -1;
    private const double Milli = 0.001;

    /// <param name="strength">The attack of the source.</param>
    public void Start(Visitor carrier, int id, long source, long strength)
    {
        if (Health.IsDead(carrier) || world.Tables.Find<ResBuff>(id) is not { } row || carrier.Room.Chance.Next(Attributes.Whole) >= row.effectrate)
        {
            return;
        }
        var first = carrier.Room.Time + (row.delayTime * Milli);
        Running buff = new(row, source, strength, row.duration == Endless ? double.MaxValue : first + (row.duration * Milli)) { Next = first + (row.effectStartTime * Milli) };
        Keep(carrier, [.. On(carrier).Where(other => (other.Row.ID, other.Source) != (id, source)), buff]);
        carrier.PushToAll(CS_CMD.SC_AREA_CMD_ADD_BUFFER_PUSH, new()
        {
            addBuffInfo = new() { buff_list = { new() { buff_id = (uint)id, source_seq = source, target_seq = carrier.Role.Id } } },
        });
        Tick(carrier, buff);
    }

    public override void Show(Role role, UnitDetailInfo unit)
    {
        foreach (var buff in world.Get<Places>().VisitorOf(role) is { } visitor ? On(visitor) : [])
        {
            BufferInfo info = new() { buff_id = (uint)buff.Row.ID, source_seq = buff.Source };
            unit.add_buffer_list.Add(info);
            if (buff is { Next: double.MaxValue, HasArea: false, Row.effecttype: not (Healing or Hurting) })
            {
                unit.effect_buffer_list.Add(info);
            }
        }
    }

    public override void Step(Room room)
    {
        foreach (var visitor in room.Present.Where(visitor => On(visitor).Length > 0))
        {
            End(visitor, buff => room.Time >= buff.Until);
            Array.ForEach(On(visitor), buff => Tick(visitor, buff));
        }
    }

    private static Running[] On(Visitor visitor) => visitor.Part<Carried>().Buffs;

    private void Keep(Visitor visitor, Running[] buffs)
    {
        var before = On(visitor);
        world.OnUndo(() => visitor.Part<Carried>().Buffs = before);
        visitor.Part<Carried>().Buffs = buffs;
    }

    /// <summary>Whom an area reaches is for its carrier's client to say.</summary>
    private void Tick(Visitor carrier, Running buff)
    {
        if (carrier.Room.Time >= buff.Next && !buff.HasArea && On(carrier).Contains(buff))
        {
            buff.Next = buff.Row.intervalTime == 0 ? double.MaxValue : buff.Next + (buff.Row.intervalTime * Milli);
            TakeEffect(buff, carrier);
        }
    }

    private void TakeEffect(Running buff, Visitor target)
    {
        var (row, id) = (buff.Row, target.Role.Id);
        target.PushToAll(
            CS_CMD.SC_AREA_CMD_TAKE_EFFECT_BUFFER_PUSH, new() { takeEffectBuff = new() { buff_id = (uint)row.ID, source_seq = buff.Source, target_seqs = { id } } });
        if (row.effecttype == Cleansing)
        {
            End(target, other => other.Row.buffkind == Debuff);
        }
        else if (row.effecttype is Healing or Hurting)
        {
            var change = row.effecttype == Hurting ? -((buff.Strength * (Value(0) + Value(1))) + Value(2)) * Milli
                : row.effectvalueType == FixedValues ? target.Role.Attributes[Stat.atk] * (Value(0) + Value(1))
                : Health.Whole(target) * Value(1) * Milli;
            world.Get<Health>().Set(target, Health.Of(target) + (long)change, buff.Source);
            target.PushToAll(CS_CMD.SC_AREA_CMD_BLOOD_CHANGE_PUSH, new() { bloodChangePush = new() { info = { new() { seq = id, hp = (int)Health.Of(target) } } } });
        }

        double Value(int index) => row.effectmiscValue.ElementAtOrDefault(index);
    }

    private void End(Visitor carrier, Predicate<Running> which)
    {
        if (Array.FindAll(On(carrier), which) is { Length: > 0 } ended)
        {
            Keep(carrier, [.. On(carrier).Except(ended)]);
            SCDelBufferPush push = new();
            push.buff_list.AddRange(ended.Select(buff => new DelBufferInfo { buff_id = (uint)buff.Row.ID, source_seq = buff.Source, target_seq = carrier.Role.Id }));
            carrier.PushToAll(CS_CMD.SC_AREA_CMD_DEL_BUFFER_PUSH, new() { delBuffInfo = push });
        }
    }

    [Hears]
    private void OnActed(Acted deed)
    {
        if (deed.State.skill is { } cast && world.Tables.Find<ResCombo>(new ResComboID { ID = cast.comboId, ComboID = cast.skillId }) is { } step)
        {
            world.Tables.Find<ResSkillDisplay>(step.SkillID)?.BuffId.ForEach(id => Start(deed.Visitor, id, deed.Role.Id, deed.Role.Attributes[Stat.atk]));
        }
    }

    /// <summary>A monster is taken to be as strong as its blow.</summary>
    [Hears]
    private void OnWounded(Wounded deed)
    {
        var strength = deed.Visitor.InSight.FirstOrDefault(other => other.Role.Id == deed.Attacker)?.Role.Attributes[Stat.atk] ?? deed.Loss;
        if (deed.Loss > 0)
        {
            world.Tables.Find<ResDamage>(deed.Damage)?.Buff.ForEach(buff => Start(deed.Visitor, buff.id, deed.Attacker, strength));
        }
    }

    [Hears]
    private void OnFell(Fell deed) => End(deed.Visitor, _ => true);

    /// <summary>Nobody can drop a debuff before its time.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_DEL_BUFFER)]
    private void Drop(Role role, CSPackageBody request)
    {
        if (world.Get<Places>().VisitorOf(role) is { } visitor && request.delBuffInfo?.buff_list is { } over)
        {
            End(visitor, buff => buff.Row.buffkind != Debuff && over.Exists(one => one.buff_id == buff.Row.ID && one.source_seq == buff.Source));
        }
    }

    [Answers(CS_CMD.CS_AREA_CMD_TAKE_EFFECT_BUFFER)]
    private void Reach(Role role, CSPackageBody request)
    {
        var visitor = world.Get<Places>().Require(role);
        foreach (var item in request.takeEffectBufferReq?.items ?? [])
        {
            if (Array.Find(On(visitor), buff => buff.HasArea && buff.Row.ID == item.buff_id) is { } buff)
            {
                visitor.Seen.FindAll(other => item.target_seqs.Contains(other.Role.Id) && !Health.IsDead(other)).ForEach(other => TakeEffect(buff, other));
            }
        }
    }

    [Gm("buff", "gives the hero a buff, on a shared map")]
    private void Give(Role role, int id) => Start(world.Get<Places>().Require(role), id, role.Id, role.Attributes[Stat.atk]);

    private sealed class Carried
    {
        public Running[] Buffs = [];
    }

    /// <summary>Its times are the room's.</summary>
    private sealed record Running(ResBuff Row, long Source, long Strength, double Until)
    {
        public double Next { get; set; }

        public bool HasArea => Row.area?.type > 0;
    }
}
