namespace Server;

/// <summary>The smith: strengthens pieces, gives them stars, lets them devour, polishes, inherits and makes them.</summary>
internal sealed class Forge(World world) : Feature
{
    private const int Strengthening = 61, Polishing = 62, Starring = 63, Making = 64, Devouring = 66;
    private const int PieceBlock = 102, RedQuality = 10, MostPolishAttributes = 5, FirstMaterial = 423000, LastMaterial = 423099;

    /// <summary>What the buffs of stars give.</summary>
    private static readonly Dictionary<int, (Stat Stat, int Amount)> s_starBuffs = new()
    {
        [423001] = (Stat.max_hp, 150),
        [423002] = (Stat.atk, 25),
        [423003] = (Stat.crit, 30),
        [423004] = (Stat.alldmg_def_mul, 5),
        [423005] = (Stat.alldmg_add_mul, 5),
    };

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero != StagedHero.New)
        {
            role.Give(world.Tables.All<ResItem>()
                .Where(item => item.ID is >= FirstMaterial and <= LastMaterial && (item.quality <= 4 || hero == StagedHero.Veteran))
                .Select(item => new Lot(item.ID, item.quality <= 4 ? 60 : 12)));
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        foreach (var piece in role.Get<Outfit>().Worn.Values.Where(piece => piece.star > 0 || piece.soul_eater != null))
        {
            var row = world.Tables.Find<ResItem>(piece.id) ?? new();
            foreach (var buff in Enumerable.Range(0, piece.star + 1).SelectMany(star => StarRow(row, star)?.buff ?? []).Distinct()
                .Where(s_starBuffs.ContainsKey))
            {
                sum.Add(s_starBuffs[buff].Stat, s_starBuffs[buff].Amount);
            }
            var share = (DevourRow(row, piece.soul_eater?.level ?? 0)?.fightCoef ?? Attributes.Whole) - Attributes.Whole;
            foreach (var attribute in piece.extraAttr)
            {
                if (world.Tables.Find<ResEquipxilianshuxing>(attribute.index) is { } kind && attribute.value * share / Attributes.Whole is > 0 and var bonus)
                {
                    sum.Add(Equipment.PolishedStat(kind.attribute), bonus);
                    sum.AddFight(PieceBlock, kind.PowerOf(bonus));
                }
            }
        }
    }

    private static (int, int) Sorted(int a, int b) => (Math.Max(a, b), Math.Min(a, b));

    /// <summary>Each miss raises the next chance. One key goes on to the next step while stones and gold last.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_STRENGTH)]
    private Answer Strengthen(Role role, CSEquipStrengthReq wish)
    {
        var (piece, row) = Worn(role, Strengthening, wish.equip_id, wish.case_id);
        var (bill, before, tries) = (new Bill(role, world.Tables), piece.strength_level, 0);
        var end = row.EndOfStep(world.Tables, before);
        Refuse.If(NextStep() == null, CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX);
        while ((tries == 0 || (wish.one_key && piece.strength_level < end)) && NextStep() is { } step
            && bill.TryAdd([(step.luckyid, step.lucknum), (Items.Gold, step.cost)]))
        {
            var isHit = world.Chance.Next(Attributes.Whole) < step.successrate + (step.extraRate * piece.strength_fail_times);
            (piece.strength_level, piece.strength_fail_times) = isHit ? (piece.strength_level + 1, 0) : (piece.strength_level, piece.strength_fail_times + 1);
            tries++;
        }
        Refuse.If(tries == 0, bill.Lack);
        bill.Pay();
        world.Tell(new PieceStrengthened(role, piece.id, piece.strength_level, tries));
        return new SCPackageBody
        {
            equipStrengthRsp = new()
            {
                level = piece.strength_level,
                success = piece.strength_level > before,
                fail_times = piece.strength_fail_times
            }
        };

        EquipUpgrade? NextStep() =>
            piece.strength_level < row.maxLevel && world.Tables.Find<EquipUpgrade>(piece.strength_level + 1) != null
                ? world.Tables.Find<EquipUpgrade>(piece.strength_level) : null;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_AWAKE)]
    private Answer GiveStar(Role role, CSEquipAwakeReq wish)
    {
        var (piece, row) = Worn(role, Starring, wish.id.OrRefuse().equip_id, wish.id.case_id);
        Refuse.If(piece.star >= row.starmax || StarRow(row, piece.star + 1) == null, CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX);
        new Bill(role, world.Tables).Pay(StarRow(row, piece.star).OrRefuse().equip.Select(line => new Lot(line.id, line.num)));
        var suit = world.Get<Equipment>().Restar(role, () => piece.star++);
        world.Tell(new PieceStarred(role, piece.id, piece.star));
        return new SCPackageBody { equipAwakeRsp = new() { suit = suit } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_SOUL_EATER)]
    private void Devour(Role role, CSEquipSuolEater wish)
    {
        var (piece, row) = Worn(role, Devouring, wish.equip_id, 0);
        var next = (piece.soul_eater?.level ?? 0) + 1;
        Refuse.If(row.quality != RedQuality, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        Refuse.If(next > row.maxdevour, CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX);
        role.Take(DevourRow(row, next).OrRefuse(CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX).item.Select(line => new Lot(line.id, line.num)));
        piece.soul_eater = new() { level = next };
    }

    /// <summary>The two attributes change places, unless the spare piece would have one twice.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_ATTR_CHANGE)]
    private Answer Polish(Role role, CSEquipAttrChangeReq wish)
    {
        var (target, row) = Worn(role, Polishing, wish.dest.OrRefuse().equip_id, wish.dest.case_id);
        var spare = Equipment.Encase(role, wish.src.OrRefuse().equip_id, wish.src.case_id);
        var spareRow = world.Tables.Find<ResItem>(spare.id).OrRefuse();
        var (offered, replaced) = (spare.extraAttr.Find(line => line.index == wish.src_idx), target.extraAttr.Find(line => line.index == wish.dest_idx));
        Refuse.If(
            offered == null || !target.has_exattr || (spareRow.pos, spareRow.set) != (row.pos, row.set) || spareRow.equiplevel > row.equiplevel
                || (replaced == null && (wish.dest_idx != 0 || target.extraAttr.Count >= MostPolishAttributes))
                || target.extraAttr.Exists(line => line.index == offered.index && (line != replaced || line.value >= offered.value)),
            CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        role.Take(Items.Gold, world.Tables.Find<EquipXilian>(spare.id)?.costnum ?? 0);
        spare.extraAttr.Remove(offered);
        if (replaced != null && target.extraAttr.Remove(replaced) && !spare.extraAttr.Exists(line => line.index == replaced.index))
        {
            spare.extraAttr.Add(replaced);
        }
        target.extraAttr.Add(offered);
        world.Tell(new PiecePolished(role, target.id));
        var answer = new SCEquipAttrChangeRsp();
        answer.dest_attr.AddRange(target.extraAttr);
        answer.src_attr.AddRange(spare.extraAttr);
        return new SCPackageBody { equipAttrChangeRsp = answer };
    }

    /// <summary>The heir gets the greater of each growth. The answer names its case, since a plain piece gets one by that.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_INHERIT)]
    private Answer Inherit(Role role, CSEquipAttrInheritReq wish)
    {
        var old = Equipment.WornPiece(role, wish.src.OrRefuse().equip_id, wish.src.case_id);
        var heir = Equipment.Encase(role, wish.dest.OrRefuse().equip_id, wish.dest.case_id);
        Refuse.If(world.Tables.Find<ResItem>(old.id)?.pos != world.Tables.Find<ResItem>(heir.id)?.pos, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        (heir.strength_level, old.strength_level) = Sorted(heir.strength_level, old.strength_level);
        var (more, fewer) = Sorted(heir.soul_eater?.level ?? 0, old.soul_eater?.level ?? 0);
        (heir.soul_eater, old.soul_eater) = (new() { level = more }, new() { level = fewer });
        world.Get<Equipment>().Restar(role, () => (heir.star, old.star) = Sorted(heir.star, old.star));
        return new SCPackageBody { equipGetExAttrRsp = new() { case_id = heir.case_id } };
    }

    /// <summary>Makes a piece. With the extra material, the best result is sure.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_COMPOSE_NEW)]
    private Answer Make(Role role, CSEquipComposeReq wish)
    {
        var recipe = world.Tables.Find<ComposeEquip>(wish.equip_id).OrRefuse();
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Making) && role.Level >= world.Tables.Find<ResItem>(recipe.ID)?.equiplevel,
            CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(recipe.towerNum > Challenges.WonBy(role, ChallengeKind.Floor), CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        Guilds.Require(role);
        role.Take(recipe.material, wish.is_all ? recipe.materialnum : 0);
        new Bill(role, world.Tables).Pay(Lot.Of(recipe.cost));
        var piece = world.Get<Equipment>().Smith(role, wish.is_all ? recipe.seniorcompresult : world.Chance.Pick(recipe.CompResult, result => result.num2).id);
        world.Tell(new PieceMade(role, piece.id));
        return new SCPackageBody { equipInfoPush = new() { unequips = { piece } } };
    }

    private (UEquip Piece, ResItem Row) Worn(Role role, int function, int id, int caseId)
    {
        Refuse.Unless(world.Get<Functions>().IsOpen(role, function), CS_ERRNO.ERRNO_LEVEL_LESS);
        return (Equipment.WornPiece(role, id, caseId), world.Tables.Find<ResItem>(id).OrRefuse());
    }

    private EquipAwake? StarRow(ResItem row, int star) => world.Tables.Find<EquipAwake>(new EquipAwakeID { awakeID = row.awakeID, star = star });

    private equipDevour? DevourRow(ResItem row, int level) => world.Tables.Find<equipDevour>(new ResequipDevourID { type = row.pos, level = level });
}
