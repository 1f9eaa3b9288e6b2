/*
 * Keeps which constellations a hero has lit, with their grade, star and luck, and lets him raise
 * them by chance. Light adds a type at its first star, Ascend then moves that entry on, and both
 * tell ConstellationRaised. The state is the meridianInfo in Sky, which also goes to the client as
 * it is. A miss in Ascend appoints LuckLapses, which Lapse carries out unless a hit cancels it
 * first. Sum looks up the table row of each entry for stats and fight.
 */
namespace Server;

/// <summary>The constellations. A miss leaves luck; with full luck the next star is sure. Luck lapses a day after the last miss.</summary>
internal sealed class Constellations(World world) : Feature
{
    private const int Function = 424000, Block = 119, LevelCondition = 1, ItemCondition = 3, LuckSeconds = 24 * 3600, FirstMaterial = 424000,
        LastMaterial = 424099;

    [Stored("constellations")]
    private sealed class Sky
    {
        /// <summary>The constellations that are lit, by type.</summary>
        public Dictionary<int, meridianInfo> Lit = [];
    }

    [Stored("constellation-luck-lapses")]
    private sealed record LuckLapses(int Type);

    public override void Stage(Role role, StagedHero hero)
    {
        // The lookup of the very first star skips the staging when the tables lack it.
        if (hero == StagedHero.Veteran && RowOf(1, 1, 1) != null)
        {
            role.Get<Sky>().Lit = new() { [1] = new() { type = 1, grade = 2, star = 6 }, [2] = new() { type = 2, grade = 1, star = 3 } };
            role.Give(world.Tables.All<ResItem>().Where(item => item.ID is >= FirstMaterial and <= LastMaterial)
                .Select(item => new Lot(item.ID, item.quality <= 4 ? 80 : 4)));
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        // Only the row of the current star is added, not those of the stars before it. An entry
        // without a row adds nothing, as OfType drops the nulls.
        foreach (var row in role.Get<Sky>().Lit.Values.Select(lit => RowOf(lit.type, lit.grade, lit.star)).OfType<ResConstellationUpgrade>())
        {
            row.attr.ForEach(attribute => sum.Add((Stat)attribute.type, attribute.value));
            sum.AddFight(Block, row.score);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) => (answer.meridianList = new()).list.AddRange(role.Get<Sky>().Lit.Values);

    [Due]
    private static void Lapse(Role role, LuckLapses what)
    {
        var lit = role.Get<Sky>().Lit[what.Type];
        (lit.luckly_value, lit.timeout) = (0, 0);
        role.Push(CS_CMD.SC_LOGIC_CMD_MERIDIAN_LUCKLY_PUSH, new() { wingLucklyZeroPush = new() { wing_id = what.Type } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MERIDIAN_ACTIVE)]
    private void Light(Role role, CSMeridianActive wish)
    {
        var conditions = world.Tables.Find<ResConstellation>(new ConstellationID { type = wish.type, grade = 1 }).OrRefuse().type;
        Refuse.Unless(role.Get<Sky>().Lit.TryAdd(wish.type, new() { type = wish.type, grade = 1, star = 1 }), CS_ERRNO.ERROR_MERIDIAN_IS_ACTIVED);
        // A closed function and a level that is too low give the same error. A condition names its
        // kind in Id: Param1 is then the level or, for items, the item, with Param2 as its count.
        Refuse.If(
            !world.Get<Functions>().IsOpen(role, Function) || conditions.Exists(condition => condition.Id == LevelCondition && role.Level < condition.Param1),
            CS_ERRNO.ERROR_MERIDIAN_LEVEL_INSUFFICIENT);
        role.Take(conditions.Where(condition => condition.Id == ItemCondition).Select(condition => new Lot(condition.Param1, condition.Param2)));
        world.Tell(new ConstellationRaised(role, wish.type, 1, 1));
    }

    /// <summary>Raises a constellation's star. With <c>complete</c>, diamonds stand in for what is missing.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MERIDIAN_ASCEND_STAR)]
    private Answer Ascend(Role role, CSMeridianAscendStarReq wish)
    {
        var lit = role.Get<Sky>().Lit.GetValueOrDefault(wish.type).OrRefuse(CS_ERRNO.ERROR_MERIDIAN_NOT_ACTIVE);
        var step = RowOf(lit.type, lit.grade, lit.star).OrRefuse();
        // The next star of this grade, or else the first star of the next grade. With neither, the
        // top is reached, and the refusal comes before anything is taken.
        var next = (RowOf(lit.type, lit.grade, lit.star + 1) ?? RowOf(lit.type, lit.grade + 1, 1)).OrRefuse(CS_ERRNO.ERROR_MERIDIAN_MAX_GRADE).ID;
        // With a cost of 10 and 7 in the bag, complete takes the 7 and the diamond value of 3.
        // Without it, bought stays 0 and the full 10 are asked for.
        var bought = wish.complete ? Math.Max(step.costItemNum - role.Count(step.costItemID), 0) : 0;
        role.Take([(step.costItemID, step.costItemNum - bought),
            (Items.BoundDiamonds, (long)(bought * world.Tables.Find<ResItem>(step.costItemID).OrRefuse().value))]);
        // Full luck is tested first, so no number is drawn then. Cost, luck and chance come from
        // the row of the star that he leaves.
        var isHit = lit.luckly_value >= step.maxLuck || world.Chance.Next(Attributes.Whole) < step.susRate;
        if (isHit)
        {
            lit.grade = next.grade;
            lit.star = next.star;
            lit.luckly_value = 0;
            lit.timeout = 0;
            role.Cancel<LuckLapses>(lit.type);
            world.Tell(new ConstellationRaised(role, lit.type, lit.grade, lit.star));
        }
        else
        {
            (lit.luckly_value, lit.timeout) = (Math.Min(lit.luckly_value + step.failLuck, step.maxLuck), world.Now + LuckSeconds);
            // The type is the key, so that a hit cancels the lapse of just this constellation.
            role.Appoint(lit.timeout, new LuckLapses(lit.type), lit.type);
        }
        return new SCPackageBody
        {
            meridianAscendStarRsp = new()
            {
                type = lit.type,
                grade = lit.grade,
                star = lit.star,
                luckly_value = lit.luckly_value,
                timeout = lit.timeout,
                success = isHit
            },
        };
    }

    private ResConstellationUpgrade? RowOf(int type, int grade, int star) =>
        world.Tables.Find<ResConstellationUpgrade>(new ConstellationUpgradeID { type = type, grade = grade, star = star });
}
