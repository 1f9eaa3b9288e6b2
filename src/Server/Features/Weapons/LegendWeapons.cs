/*
 * Joins legend weapons from items, raises them, ties them to generals and lets them teach skills.
 * The handlers change the role's stored Legends, which holds table ids, grades, stars and
 * experience but no attributes; Sum works those out from the tables each time it runs. Progress is
 * a lookup through Step by weapon, grade and star, where a missing row means that there is nothing
 * further. Handlers that cost something check first, take the price next and change the weapon
 * last, so a refused wish leaves it as it was.
 */
namespace Server;

/// <summary>Legend weapons are joined from fragments and fed star by star and grade by grade.
/// They make bonds with generals, and teach skills together.</summary>
internal sealed class LegendWeapons(World world) : Feature
{
    /// <summary>
    /// Parts of the fight block: a weapon takes its place in the table counted from 1, suits take
    /// 6, skills 7, and a weapon's bonds its place plus 7. The second weapon thus uses 2 and 9. The
    /// numbers leave room for five weapons before places run into the suits.
    /// </summary>
    private const int FightBlock = 117, SuitPart = 6, SkillsPart = 7;

    /// <summary>Experience for a feed, by the kind of luck: none, good, great.</summary>
    private static readonly int[] s_gains = [1, 2, 3];

    /// <summary>The attributes of <see cref="LegendGifts"/>.</summary>
    private static readonly Stat[] s_stats = [Stat.max_hp, Stat.atk, Stat.def, Stat.magic_def, Stat.crit, Stat.hit, Stat.dodge, Stat.toughness, Stat.strength];

    public override void Stage(Role role, StagedHero hero)
    {
        var rows = world.Tables.All<tarvo_resource.LegendWeapon>();
        if (hero != StagedHero.Veteran || rows.Length == 0)
        {
            return;
        }
        // His own weapon is the best of three; the fourth can be joined.
        var legends = role.Get<Legends>();
        // This is -1 when no weapon has the hero's series; Math.Max below then starts from the
        // first row.
        var own = Array.FindIndex(rows, row => row.set == SeriesOf(role));
        for (var i = 0; i < 3; i++)
        {
            // The three get grade and star 3/2, 2/3 and 1/4. The modulo wraps round the table, so
            // an own weapon in the last row is followed by the first.
            var weapon = new tarvo.LegendWeapon { id = rows[(Math.Max(own, 0) + i) % rows.Length].ID, grade = 3 - i, star = i + 2 };
            // Experience is a running total, so a weapon staged in the middle of its path must
            // start with what its earlier stars have cost. The 60 more puts the first weapon
            // partway into its star.
            weapon.exp = Before(weapon) + (i == 0 ? 60 : 0);
            legends.Weapons.Add(weapon);
        }
        legends.Skills.AddRange(world.Tables.All<LegendWeaponSkill>().Take(1).Select(skill => skill.ID));
        // The second condition of a row holds the item and the count that Join takes, so this lot
        // pays for the fourth weapon.
        var next = rows[(Math.Max(own, 0) + 3) % rows.Length].condition[1];
        var step = Step(legends.Weapons[0]).OrRefuse();
        role.Give([new Lot(next.Param[0], next.Param[1]), new Lot(step.costItemID, 60), new Lot(step.upStarItemID, 8),
            .. step.upgradeItem.Select(need => new Lot(need.id, need.num))]);
    }

    public override void Sum(Role role, Attributes sum)
    {
        var (legends, rows) = (role.Get<Legends>(), world.Tables.All<tarvo_resource.LegendWeapon>());
        foreach (var weapon in legends.Weapons)
        {
            if (Step(weapon) is not { } step)
            {
                continue;
            }
            // The place comes from the order of the table, not from the order in which the hero
            // joined his weapons, so a weapon keeps its part whatever else he owns.
            var (place, gifts) = (1 + Array.FindIndex(rows, row => row.ID == weapon.id), LegendGifts.Of(step));
            Add(sum, gifts);
            sum.AddFight(FightBlock, step.score, place);
            // Bonds are stored by id alone; those whose row is no longer found drop out in OfType
            // instead of failing.
            var shares = LegendGifts.SharesOf(weapon.qihes.Select(bond => Bond(bond.qihe)).OfType<tarvo_resource.LegendWeaponQihe>());
            // Bonds add a bonus worked out from this weapon's own gifts, so they count for more as
            // its grade and star rise.
            Add(sum, LegendGifts.Bonus(gifts, shares));
            sum.AddFight(FightBlock, LegendGifts.PowerOf(world.Tables, gifts, shares), place + SkillsPart);
        }
        foreach (var suit in SuitsOf(legends))
        {
            Add(sum, LegendGifts.Of(suit));
            sum.AddFight(FightBlock, suit.score, SuitPart);
        }
        // A skill id without a row gives neither boons nor score.
        sum.AddBoons(world.Tables, legends.Skills.SelectMany(id => world.Tables.Find<LegendWeaponSkill>(id)?.buff ?? []));
        sum.AddFight(FightBlock, legends.Skills.Sum(id => world.Tables.Find<LegendWeaponSkill>(id)?.score ?? 0), SkillsPart);
    }

    /// <summary>
    /// The amounts are matched to s_stats by position, so both must keep the same order, and there
    /// may be no more amounts than stats.
    /// </summary>
    private static void Add(Attributes sum, int[] amounts)
    {
        foreach (var (i, amount) in amounts.Index())
        {
            sum.Add(s_stats[i], amount);
        }
    }

    private static SCLegendWeaponInfo Describe(Role role)
    {
        SCLegendWeaponInfo info = new();
        info.weapons.AddRange(role.Get<Legends>().Weapons);
        info.skills.AddRange(role.Get<Legends>().Skills);
        return info;
    }

    /// <summary>The series of the weapon in the hero's hand.</summary>
    private int SeriesOf(Role role) => world.Tables.Find<ResItem>(role.Get<Outfit>().Worn.GetValueOrDefault(Outfit.MainHand)?.id ?? 0)?.set ?? 1;

    /// <summary>
    /// Gives null when the table has no such row. Grow relies on that to find the last star of a
    /// grade and the last grade.
    /// </summary>
    private LegendWeaponUpgrade? Step(int id, int grade, int star) =>
        world.Tables.Find<LegendWeaponUpgrade>(new ResLegendWeaponUpgradeID { type = id, grade = grade, star = star });

    private LegendWeaponUpgrade? Step(tarvo.LegendWeapon weapon) => Step(weapon.id, weapon.grade, weapon.star);

    /// <summary>The experience with which a weapon's present star began.</summary>
    private int Before(tarvo.LegendWeapon weapon) => Step(weapon) is { } step ? step.exp - step.curExp : 0;

    private tarvo_resource.LegendWeaponQihe? Bond(int id) => world.Tables.Find<tarvo_resource.LegendWeaponQihe>(id);

    /// <summary>The suits that the legends make: for each number of weapons up to those that are there, the best that their grades reach.</summary>
    private IEnumerable<LegendWeaponSuit> SuitsOf(Legends legends)
    {
        // The grades of all weapons are added up, not just those of as many as the suit names.
        // Grades 3, 2 and 1 make 6: for each suit number up to 3, the row with the highest
        // suitGrade not above 6 counts, so several suits can hold at once.
        var grades = legends.Weapons.Sum(weapon => weapon.grade);
        return world.Tables.All<LegendWeaponSuit>().Where(row => row.suitNum <= legends.Weapons.Count && row.suitGrade <= grades)
            .GroupBy(row => row.suitNum).Select(rows => rows.MaxBy(row => row.suitGrade)!);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_INFO)]
    private Answer Tell(Role role) => new SCPackageBody { legendWeaponInfo = Describe(role) };

    /// <summary>
    /// The first condition of the row is the least level, the second the item and its count. A new
    /// weapon starts at grade 1 with star and experience 0.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE)]
    private void Join(Role role, CSLegendWeaponActive wish)
    {
        var row = world.Tables.Find<tarvo_resource.LegendWeapon>(wish.id).OrRefuse(CS_ERRNO.ERRNO_LEGEND_WEAPON_NOT_ACTIVED);
        Refuse.If(role.Get<Legends>().Find(row.ID) != null, CS_ERRNO.ERRNO_LEGEND_WEAPON_ACTIVED);
        Refuse.If(role.Level < row.condition[0].Param[0], CS_ERRNO.ERRNO_LEVEL_LESS);
        role.Take(row.condition[1].Param[0], row.condition[1].Param[1]);
        role.Get<Legends>().Weapons.Add(new() { id = row.ID, grade = 1 });
    }

    /// <summary>Feeds a weapon, or raises its star or its grade, whichever it waits for. The experience counts from its first day.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_UPGRADE)]
    private Answer Grow(Role role, CSLegendWeaponUpgrade wish)
    {
        var (weapon, luck) = (role.Get<Legends>().Require(wish.id), 0);
        var step = Step(weapon).OrRefuse(CS_ERRNO.ERRNO_LEGEND_WEAPON_UPGRADE_MAX);
        // The lack of a next star is tested before the experience, so at the last star of a grade
        // the weapon waits for its grade and can't be fed.
        if (Step(weapon.id, weapon.grade, weapon.star + 1) == null)
        {
            // The first step of the next grade must exist before anything is taken, or a fully
            // grown weapon would swallow the items.
            Step(weapon.id, weapon.grade + 1, 0).OrRefuse(CS_ERRNO.ERRNO_LEGEND_WEAPON_UPGRADE_MAX);
            role.Take(step.upgradeItem.Select(need => new Lot(need.id, need.num)));
            (weapon.grade, weapon.star) = (weapon.grade + 1, 0);
        }
        else if (weapon.exp >= step.exp)
        {
            // Experience stays as it is, because the next step's exp is a total that already
            // includes this star.
            role.Take(step.upStarItemID, step.upStarItemNum);
            weapon.star++;
        }
        else
        {
            role.Take(step.costItemID, step.costItemNum);
            var roll = world.Chance.Next(Attributes.Whole);
            // One roll decides both kinds of luck, the rarer first. With rates of 500 for great
            // and 2000 for good, rolls 0 to 499 are great, 500 to 2499 good and the others plain.
            luck = roll < step.doubleCritRate ? 2 : roll < step.doubleCritRate + step.critRate ? 1 : 0;
            // Whatever goes beyond the star's end is lost. At 95 of 100, an item worth 10 with
            // good luck would give 115 and stops at 100; the next wish then raises the star.
            weapon.exp = Math.Min(step.exp, weapon.exp + (step.costItemExp * s_gains[luck]));
        }
        return new SCPackageBody
        {
            legendWeaponUpgradeRsp = new()
            {
                id = weapon.id,
                exp = weapon.exp,
                grade = weapon.grade,
                star = weapon.star,
                crit_type = luck
            }
        };
    }

    /// <summary>
    /// A weapon holds one bond of each type, and its levels must be taken one after another.
    /// Binding costs nothing; it asks for the weapon's grade and, if the row lists generals, for
    /// one of them with enough stars and grade.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE_QIHE)]
    private void Bind(Role role, CSLegendWeaponActiveQihe wish)
    {
        var row = Bond(wish.id).OrRefuse();
        var weapon = role.Get<Legends>().Require(row.weapon);
        var bond = weapon.qihes.Find(each => each.type == row.type);
        // No bond of this type, or one whose row is gone, counts as level 0, so that level 1 comes
        // next.
        var level = bond == null ? 0 : Bond(bond.qihe)?.level ?? 0;
        Refuse.If(row.level <= level, CS_ERRNO.ERRNO_LEGEND_WEAPON_QIHE_ACTIVED);
        Refuse.If(row.level > level + 1, CS_ERRNO.ERRNO_LEGEND_WEAPON_QIHE_PRE_NOT_ACTIVED);
        Refuse.If(weapon.grade < row.weaponGrade, CS_ERRNO.ERRNO_LEGEND_WEAPON_GRADE_LESS);
        Refuse.If(
            row.card.Count > 0
                && !row.card.Exists(id => Generals.Find(role, id) is { } general && general.Star >= row.cardStar && general.Grade >= row.cardWakeUp),
            CS_ERRNO.ERRNO_LEGEND_WEAPON_QIHE_CARD_NOT_FIT);
        // The lower level is removed first, otherwise Sum would count both.
        weapon.qihes.RemoveAll(each => each.type == row.type);
        weapon.qihes.Add(new() { type = row.type, qihe = row.ID });
    }

    /// <summary>
    /// Skills start at level 1, and a type already known at any level is refused. Higher levels
    /// come through Raise.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE_SKILL)]
    private void Learn(Role role, CSLegendWeaponActiveSkill wish)
    {
        var (legends, row) = (role.Get<Legends>(), world.Tables.Find<LegendWeaponSkill>(wish.id).OrRefuse());
        Refuse.If(row.level != 1 || legends.Skills.Exists(id => world.Tables.Find<LegendWeaponSkill>(id)?.type == row.type),
            CS_ERRNO.ERRNO_LEGEND_WEAPON_SKILL_ACTIVED);
        Refuse.Unless(Teaches(legends, row), CS_ERRNO.ERRNO_LEGEND_WEAPON_SKILL_CONDITION_LESS);
        legends.Skills.Add(row.ID);
    }

    /// <summary>The wish names the present level.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_LEGEND_SKILL_UPGRADE)]
    private void Raise(Role role, CSLegendSkillUpgrade wish)
    {
        var (legends, row) = (role.Get<Legends>(), world.Tables.Find<LegendWeaponSkill>(wish.id).OrRefuse());
        Refuse.Unless(legends.Skills.Contains(row.ID), CS_ERRNO.ERRNO_LEGEND_WEAPON_SKILL_NOT_ACTIVED);
        // Levels of a skill are separate rows that share a type, so the next one is found by type
        // and level and not by id.
        var next = Array.Find(world.Tables.All<LegendWeaponSkill>(), each => (each.type, each.level) == (row.type, row.level + 1))
            .OrRefuse(CS_ERRNO.ERRNO_LEGEND_WEAPON_SKILL_UP_NOT_OPEN);
        Refuse.Unless(Teaches(legends, next), CS_ERRNO.ERRNO_LEGEND_WEAPON_SKILL_CONDITION_LESS);
        // The new id replaces the old one in its place, so the list keeps one entry for the skill.
        legends.Skills[legends.Skills.IndexOf(row.ID)] = next.ID;
    }

    /// <summary>
    /// The first condition is how many weapons are needed, the second the grade that each must
    /// have. For two weapons of grade 2, a hero with grades 3, 2 and 1 passes, since two of his
    /// reach it.
    /// </summary>
    private static bool Teaches(Legends legends, LegendWeaponSkill row) => legends.Count(row.condition[1].Param[0]) >= row.condition[0].Param[0];

    /// <summary>The first weapon is a gift: the one of the kind that the hero fights with.</summary>
    [Hears]
    private void OnLevel(LevelReached deed)
    {
        // Levels are compared for equality, so a later level doesn't give the gift again. It
        // consists of the items for joining; the hero still has to join the weapon himself.
        if (Array.Find(world.Tables.All<tarvo_resource.LegendWeapon>(), row => row.set == SeriesOf(deed.Role)) is { } own
            && deed.Level == own.condition[0].Param[0])
        {
            deed.Role.Give(own.condition[1].Param[0], own.condition[1].Param[1]);
        }
    }

    [Hears]
    private static void Show(Viewed deed) => deed.Detail.legendWeaponInfo = Describe(deed.Role);

    [Gm("legend", "gives the fragments of a legend weapon, 1 to 5")]
    private void Give(Role role, int place = 1)
    {
        // A place outside the table, 0 included, finds no row and is refused.
        var need = world.Tables.All<tarvo_resource.LegendWeapon>().ElementAtOrDefault(place - 1).OrRefuse().condition[1];
        role.Give(need.Param[0], need.Param[1]);
    }
}
