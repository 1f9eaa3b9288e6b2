namespace Server;

/// <summary>Who owns which mounts, what they give, and who rides.</summary>
internal sealed partial class Mounts(World world) : Feature
{
    private const int FightBlock = 107, BeastsPart = 1, GearPart = 2, SkillPart = 3;

    /// <summary>Who is in a level of his own where nobody rides.</summary>
    private readonly HashSet<long> _onFoot = [];

    /// <summary>Null on foot.</summary>
    public ResMount? Ridden(Role role) => role.Get<Stable>() is { Ridden: > 0 and var species } stable ? Row(species, stable.Find(species)?.adv ?? 1) : null;

    /// <summary>Sets a role down, with all whom it carries. Its own client is not told: it gets off for the same reasons.</summary>
    public void Dismount(Role role) => Ride(role, 0);

    public override void Leave(Role role) => world.Keep(_onFoot).Remove(role.Id);

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.New)
        {
            return;
        }
        var stable = role.Get<Stable>();
        stable.HasTried = true;
        stable.Mounts.Add(new() { id = 101, adv = 2, adv_zhulin = 1, is_set = true });
        if (hero == StagedHero.Veteran)
        {
            // Those whom the server plays ride different ones.
            int[] best = role.IsUnowned ? [102, 103, 104, 106] : [103];
            var species = best[role.Id % best.Length];
            stable.Mounts.Add(new() { id = species, adv = ResMount.TopLevel, awake_level = 1, awake_process = 4, star = 1 });
            stable.Mounts.Add(new() { id = 105, adv = 1 });
            stable.Skill = Awakening(species, 1)?.skillID ?? 0;
            role.Give([(426010, 60), (426011, 10), (426012, 30), (426013, 2), (426014, 20), (426021, 1), (426102, 1)]);
        }
    }

    public override void Show(Role role, UnitDetailInfo unit)
    {
        if (Ridden(role) is { } row)
        {
            var general = ShapedAs(row.ID.Species);
            unit.model.mount = new() { id = row.ID.Species, adv = row.ID.Level, red_level = general == null ? 0 : Generals.Find(role, general.ID)?.Leaps ?? 0 };
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var stable = role.Get<Stable>();
        stable.Mounts.ForEach(mount => Add(mount, sum));
        if (world.Tables.Find<CardSkill>(stable.Skill) is { } skill)
        {
            sum.AddBoons(world.Tables, skill.buff);
            sum.AddFight(FightBlock, skill.score, SkillPart);
        }
        sum.Add(Stat.move_speed_mul, Ridden(role)?.Speed ?? 0);
    }

    private static SCMountInfo Describe(Role role)
    {
        var stable = role.Get<Stable>();
        SCMountInfo info = new() { mountid = stable.Ridden, skill_id = stable.Skill };
        info.mounts.AddRange(stable.Mounts);
        return info;
    }

    private ResMount? Row(int species, int level) => world.Tables.Find<ResMount>(new MountID(species, level));

    private CardState? ShapedAs(int species) => Array.Find(world.Tables.All<CardState>(), card => card.mountid == species);

    private ResMountWakeUp? Awakening(int species, int level) => world.Tables.Find<ResMountWakeUp>(new MountWakeUpID { mount = species, wakeSort = level });

    private MountEquip? Star(int species, int star) => world.Tables.Find<MountEquip>(new MountEquipID { mount = species, level = star });

    private void Ride(Role role, int species)
    {
        if (role.Get<Stable>().Ridden != species)
        {
            role.Get<Stable>().Ridden = species;
            world.Get<Seats>().Empty(role);
            world.Get<Places>().ShowAnew(role);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var stable = role.Get<Stable>();
        (answer.mountInfo, answer.mountSampleExpirePush, stable.Expired) = (Describe(role), stable.Expired, null);
        answer.mountSampleAvailablePush = stable.Offered == 0 ? null : new() { mounts = { stable.Offered } };
    }

    private void Add(MountInfo mount, Attributes sum)
    {
        if (Row(mount.id, mount.adv) is not { } row)
        {
            return;
        }
        var infused = row.FactorOf(mount.adv_zhulin);
        var awakened = ResMountWakeUp.FactorOf(level => Awakening(mount.id, level), mount.awake_level, mount.awake_process);
        sum.AddBasics(Array.ConvertAll(row.Basics(), amount => (int)(amount * (infused * awakened))));
        sum.AddFight(FightBlock, (int)(MathF.Ceiling(row.Score * infused) * awakened), BeastsPart);
        if (Star(mount.id, mount.star) is { } star)
        {
            sum.AddBasics(star.Basics());
            sum.AddFight(FightBlock, star.score, GearPart);
        }
        foreach (var piece in mount.equip.Select(worn => world.Tables.Find<MountEquipState>(worn.id)).OfType<MountEquipState>())
        {
            sum.AddBasics(piece.Basics());
            sum.AddFight(FightBlock, piece.score, GearPart);
        }
    }

    /// <summary>Shows a hero's mounts to others, who are also told the power of each.</summary>
    [Hears]
    private void Tell(Viewed deed)
    {
        deed.Detail.mount = Wire.Decode<SCMountInfo>(Wire.Encode(Describe(deed.Role)));
        foreach (var mount in deed.Detail.mount.mounts)
        {
            var sum = new Attributes();
            Add(mount, sum);
            mount.fight = sum.Fight;
        }
    }

    /// <summary>What is lent for escorts and feasts makes nobody faster, so anybody may sit on it. A general's shape takes the general.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_UP)]
    private void GetOn(Role role, CSMountUp wish)
    {
        var isHis = Row(wish.mountid, 1)?.Type switch
        {
            (int)MountType.MT_Cargo => true,
            ResMount.Transformation => ShapedAs(wish.mountid) is { } general && Generals.Find(role, general.ID)?.Star >= general.needStar,
            _ => role.Get<Stable>().Find(wish.mountid) != null,
        };
        Refuse.Unless(isHis, CS_ERRNO.ERRNO_MOUNT_NOT_OWNED);
        Refuse.If(
            world.Get<Seats>().CarrierOf(role) != null
            || (world.Get<Places>().VisitorOf(role) is { } visitor
                ? Health.IsDead(visitor) || !ResMount.MayBeRiddenIn((enPworldMapType)visitor.Room.Map.type)
                : _onFoot.Contains(role.Id)),
            CS_ERRNO.ERRNO_MOUNT_ID_UP_ERROR);
        Ride(role, wish.mountid);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_DOWN)]
    private void GetOff(Role role) => Dismount(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SET)]
    private static void SetInRoster(Role role, CSMountSet wish)
    {
        var stable = role.Get<Stable>();
        stable.Require(wish.mountid).is_set = wish.is_set;
        Refuse.Unless(stable.Mounts.Exists(mount => mount.is_set));
    }

    [Hears]
    private void OnRoom(RoomEntered deed)
    {
        world.Keep(_onFoot).Remove(deed.Role.Id);
        if (!ResMount.MayBeRiddenIn((enPworldMapType)deed.Visitor.Room.Map.type) && Ridden(deed.Role) != null)
        {
            Dismount(deed.Role);
            deed.Answer.battleEnter.units[0] = Places.Describe(deed.Visitor);
        }
    }

    [Hears]
    private void OnLevel(LevelStarted deed)
    {
        world.Get<Seats>().Empty(deed.Role);
        world.Keep(_onFoot).Remove(deed.Role.Id);
        if (!ResMount.MayBeRiddenIn(deed.Kind))
        {
            Dismount(deed.Role);
            world.Keep(_onFoot).Add(deed.Role.Id);
        }
    }

    [Hears]
    private void OnFell(Fell deed) => Dismount(deed.Role);

    [Gm("mount", "gives a mount, at a level")]
    private void Give(Role role, int species = 101, int level = 1)
    {
        Refuse.Unless(Row(species, level)?.Type == (int)MountType.MT_Default);
        var mounts = role.Get<Stable>().Mounts;
        mounts.RemoveAll(mount => mount.id == species);
        mounts.Add(new() { id = species, adv = level, is_set = true });
        role.Cancel<Trained>(species);
        role.Cancel<TrialEnds>(species);
        role.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_INFO, new() { mountInfo = Describe(role) });
    }
}
