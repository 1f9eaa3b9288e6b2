/*
 * Raises the souls of a wing and turns their levels into attributes and skills. Each wing carries
 * its souls from the time Make builds it; Wake switches one on, and only then can Strengthen raise
 * its levels and SumSouls count them. Reached adds up the levels over all souls to find which
 * level of a skill is open. Learn and WearSkill store just the skill's id, so its level follows
 * the souls without being learned again.
 */
namespace Server;

/// <summary>A soul for each grade, with five attributes that are raised by chance. Their levels open the skills of the series.</summary>
internal sealed partial class Wings
{
    private const int TopSoulLevelConstant = 970010, SoulsConstant = 970012;

    /// <summary>One success in so many gains a level more, up to three.</summary>
    private const int LeapOdds = 10, MostLeaps = 3;

    private ResWingRune? Soul(int series, int grade, int level) =>
        world.Tables.Find<ResWingRune>(new WingRuneID { type = series, grade = grade, level = level });

    /// <summary>The highest level of a skill that the souls allow.</summary>
    private WingRuneSkill? Reached(WingInfo wing, int skill)
    {
        // Levels are added up attribute by attribute over the souls, the first soul telling how
        // many attributes there are. Souls with 6, 4, 3, 2, 1 and 1, 1, 0, 0, 0 give 7, 5, 3, 2,
        // 1. If no row is reached, the result is null.
        var levels = wing.wing_soul[0].attr_level.Select((_, i) => wing.wing_soul.Sum(soul => soul.attr_level[i])).ToList();
        return world.Tables.All<WingRuneSkill>().Where(row => (row.ID.type, row.ID.skillId) == (wing.wing_id, skill) && row.IsReachedBy(levels))
            .MaxBy(row => row.ID.skillLv);
    }

    private void SumSouls(WingInfo wing, WingSoulSkill? worn, Attributes sum)
    {
        foreach (var soul in wing.wing_soul.Where(soul => soul.if_activate))
        {
            foreach (var (i, level) in soul.attr_level.Index())
            {
                // Each attribute has a level of its own, so each looks up its own row and takes
                // only its own entry from it.
                if (Soul(wing.wing_id, soul.adv, level) is { } row)
                {
                    sum.Add((Stat)row.attr[i].type, row.attr[i].value);
                    sum.AddFight(FightBlock, row.score, SoulsPart);
                }
            }
        }
        // The worn skill counts with the wing it belongs to, even when the hero wears the look of
        // another series.
        if (worn?.wing_id == wing.wing_id && Reached(wing, worn.skill_id) is { } skill)
        {
            sum.AddBoons(world.Tables, [skill.buff1, skill.buff2, skill.buff3, skill.buff4]);
            sum.AddFight(FightBlock, skill.score, SoulsPart);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WING_SOUL_ACTIVATE)]
    private Answer Wake(Role role, CSWingSoulActivate wish)
    {
        var wing = role.Get<Plumage>().Require(wish.wing_id);
        // A slot without a row gives null here, and a comparison with null is false, so it is
        // refused as locked.
        Refuse.Unless(wing.grade_level >= Soul(wing.wing_id, wish.wing_slot, 1)?.unlockGrade, CS_ERRNO.ERRNO_WING_SOUL_LOCK);
        wing.wing_soul.Find(soul => soul.adv == wish.wing_slot).OrRefuse().if_activate = true;
        return new SCPackageBody { haveWingInfo = Describe(role) };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WING_SOUL_STRENGTHEN)]
    private Answer Strengthen(Role role, CSWingSoulStrengthen wish)
    {
        var top = (int)world.Constant(TopSoulLevelConstant);
        var levels = role.Get<Plumage>().Require(wish.wing_id).wing_soul.Find(soul => soul.adv == wish.wing_slot && soul.if_activate)
            .OrRefuse(CS_ERRNO.ERRNO_WING_SOUL_LOCK).attr_level;
        // The soul's highest level sets the price and the odds for all five attributes. A fresh
        // soul, with nothing but zeros, uses the row of level 1.
        var row = Soul(wish.wing_id, wish.wing_slot, Math.Max(1, levels.Max())).OrRefuse();
        Refuse.If(wish.use_item_num < row.minCost || wish.use_item_num > row.maxCost, CS_ERRNO.ERRNO_WING_SOUL_ERRNUM);
        // A special wish names its attribute, counted from 1, and leaves that one alone; otherwise
        // chance picks among those below the top.
        int[] open = [.. Enumerable.Range(0, levels.Count).Where(i => levels[i] < top && (!wish.is_special || i == wish.attr_num - 1))];
        Refuse.If(open.Length == 0, CS_ERRNO.ERRNO_WING_SOUL_STRENGTHEN_MAX);
        var index = open[world.Chance.Next(open.Length)];
        role.Take([(row.updateItemId, wish.use_item_num), (row.attrCost[index].itemid, wish.is_special ? row.attrCost[index].itemnum : 0)]);
        // Each item spent adds to the odds: 4 items at a rate of 500 win on rolls below 2000. The
        // items are gone either way.
        SCWingSoulStrengthen result = new() { attr_num = index + 1, adv = world.Chance.Next(Attributes.Whole) < wish.use_item_num * row.rate[0].value ? 1 : 0 };
        // Leaps follow only a success and stop at the top level. From 6 with a top of 8, one leap
        // is possible: 6 + 1 + 1 = 8.
        while (result.adv == 1 && result.extar_adv < MostLeaps && levels[index] + result.extar_adv + 1 < top && world.Chance.Next(LeapOdds) == LeapOdds - 1)
        {
            result.extar_adv++;
        }
        result.all_adv = levels[index] += result.adv + result.extar_adv;
        return new SCPackageBody { wingSoulStrengthen = result };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WING_SOUL_SKILL_ACTIVATE)]
    private void Learn(Role role, CSWingSoulSkill wish)
    {
        var wing = role.Get<Plumage>().Require(wish.wing_id);
        Reached(wing, wish.skill_id).OrRefuse(CS_ERRNO.ERRNO_WING_SOUL_SKILL_ACTIVATE_ERR);
        // Removing the id first keeps it in the list once, however often it is learned.
        wing.wing_soul_skills.Remove(wish.skill_id);
        wing.wing_soul_skills.Add(wish.skill_id);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WING_SOUL_SKILL_WEAR)]
    private static void WearSkill(Role role, CSWingSoulSkill wish)
    {
        Refuse.Unless(role.Get<Plumage>().Require(wish.wing_id).wing_soul_skills.Contains(wish.skill_id), CS_ERRNO.ERRNO_WING_SOUL_SKILL_NOT_ACTIVATE);
        role.Get<Plumage>().SoulSkill = new() { wing_id = wish.wing_id, skill_id = wish.skill_id };
    }
}
