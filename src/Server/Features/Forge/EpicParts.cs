namespace Server;

/// <summary>The eight epic parts. Experience beyond the last level of a grade is kept for the next one.</summary>
internal sealed class EpicParts(World world) : Feature
{
    private const int Count = 8, Block = 113, Function = 423000, LevelledItemType = 82, FirstMaterial = 423100, LastMaterial = 423199;

    /// <summary>What each two active parts add, in thousandths.</summary>
    private static readonly (Stat Stat, int Raise)[] s_resonance = [(Stat.max_hp, 20), (Stat.def, 30), (Stat.crit, 40), (Stat.atk, 50)];

    [Stored("epic-parts")]
    private sealed class Parts
    {
        /// <summary>The active ones, by id.</summary>
        public Dictionary<int, EpicEquipPartInfo> Active = [];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero != StagedHero.Veteran)
        {
            return;
        }
        role.Give(world.Tables.All<ResItem>().Where(item => item.ID is >= FirstMaterial and <= LastMaterial)
            .Select(item => new Lot(item.ID, item.ID % 100 == Count ? 4 : 12)));
        foreach (var row in world.Tables.All<ResEpicEquip>().Take(5))
        {
            Grow(role.Get<Parts>().Active[row.ID] = new() { part = row.ID, is_open = true, refine = row.ID % 2 }, 400 * row.ID);
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var active = role.Get<Parts>().Active;
        foreach (var part in active.Values)
        {
            var (up, grade) = (LevelRow(part.part, part.adv) ?? new(), GradeRow(part.part, part.refine) ?? new());
            sum.AddBasics(up.Basics());
            sum.AddBasics(grade.Basics());
            sum.Add(Stat.strength, up.strength + grade.strength);
            sum.Add(Stat.toughness, up.toughness + grade.toughness);
            sum.AddFight(Block, up.score + grade.score);
        }
        if (world.Tables.Find<ResEpicEquipSuit>(active.Count) is { } suit)
        {
            sum.AddFight(Block, suit.score);
        }
        foreach (var (stat, raise) in s_resonance.Take(active.Count / 2))
        {
            sum.Raise(stat, raise);
        }
    }

    private static EpicEquipInfo ListOf(Role role)
    {
        var info = new EpicEquipInfo();
        info.epicequip_info.AddRange(Enumerable.Range(1, Count).Select(id => role.Get<Parts>().Active.GetValueOrDefault(id) ?? new() { part = id }));
        return info;
    }

    private static EpicEquipPartInfo ActivePart(Role role, int id) => role.Get<Parts>().Active.GetValueOrDefault(id).OrRefuse(CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) => answer.epicEquipInfo = ListOf(role);

    [Hears]
    private static void Tell(Viewed deed) => deed.Detail.epicEquipInfo = ListOf(deed.Role);

    /// <summary>The last one brings the suit's costume.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_OPEN)]
    private Answer Activate(Role role, CSEpicEquipOpen wish)
    {
        var (row, active) = (world.Tables.Find<ResEpicEquip>(wish.part).OrRefuse(), role.Get<Parts>().Active);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.Unless(active.TryAdd(row.ID, new() { part = row.ID, is_open = true }), CS_ERRNO.ERRNO_CMD_REPEATED);
        role.Take(row.unlockcostID, row.unlockcostNum);
        if (world.Tables.Find<ResEpicEquipSuit>(active.Count) is { prefabMaleID: not 0 } suit)
        {
            world.Get<Costumes>().Grant(role, world.Tables.Find<ResAvatar>(role.Get<Hero>().Model)?.sex == 2 ? suit.prefabFemaleID : suit.prefabMaleID);
        }
        return Grown(role, active[row.ID], 0);
    }

    /// <summary>Feeds an epic part. For an item of the bag, the case is the count.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_ADV)]
    private Answer Feed(Role role, CSEpicEquipAdv wish)
    {
        var part = ActivePart(role, wish.part);
        Refuse.If(part.adv >= GradeRow(part.part, part.refine)?.maxlevel, CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX);
        Refuse.If(wish.del_item.Count == 0);
        var isPiece = wish.del_item.ToLookup(feed => world.Get<Equipment>().Keeps(feed.item_id));
        Equipment.UseUp(role, isPiece[true].Select(feed => (feed.item_id, feed.case_id)));
        role.Take(isPiece[false].Select(feed => new Lot(feed.item_id, feed.case_id)));
        return Grown(role, part, isPiece[true].Sum(feed => ExpOf(feed.item_id)) + isPiece[false].Sum(feed => ExpOf(feed.item_id) * feed.case_id));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_REFINE)]
    private Answer Refine(Role role, CSEpicEquipRefine wish)
    {
        var part = ActivePart(role, wish.part);
        Refuse.If(GradeRow(part.part, part.refine + 1) == null, CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX);
        role.Take(Lot.Of(GradeRow(part.part, part.refine++).OrRefuse().item));
        return Grown(role, part, 0);
    }

    private SCPackageBody Grown(Role role, EpicEquipPartInfo part, long exp)
    {
        Grow(part, exp);
        world.Tell(new EpicPartGrown(role, part.part, part.adv, part.refine));
        return new() { epicEquipInfo = ListOf(role) };
    }

    private void Grow(EpicEquipPartInfo part, long exp)
    {
        (part.exp_num, part.max_level) = ((int)Math.Min(part.exp_num + exp, int.MaxValue), GradeRow(part.part, part.refine)?.maxlevel ?? 1);
        part.adv = Math.Max(part.adv, 1);
        while (part.adv < part.max_level && part.exp_num >= LevelRow(part.part, part.adv)?.expNum)
        {
            part.adv++;
        }
    }

    private long ExpOf(int id)
    {
        var row = world.Tables.Find<ResItem>(id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        var level = row.type is (int)ITEM_TYPE.TYPE_Weapon or LevelledItemType ? row.equiplevel : 1;
        return world.Tables.Find<ResEpicEquipExp>(new EpicEquipExpID { type = row.type, level = level, quality = row.quality })
            .OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH).expNum;
    }

    private ResEpicEquipUpgrade? LevelRow(int part, int level) => world.Tables.Find<ResEpicEquipUpgrade>(new EpicEquipUpgradeID { type = part, level = level });

    private ResEpicEquipRefine? GradeRow(int part, int grade) => world.Tables.Find<ResEpicEquipRefine>(new EpicEquipRefineID { type = part, refine = grade });
}
