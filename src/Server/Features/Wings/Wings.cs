/*
 * Lets a hero unlock series of wings, wear their look and raise them by star and grade. The state
 * lies in the role's Plumage; each wing there carries its own luck and the time at which that luck
 * ends. Raise books a LuckEnds appointment at the first miss and cancels it on success; if it
 * falls due, EndLuck clears the luck and tells the client. Sum counts the wings and hands each to
 * SumSouls in the other half of the class, which works on the souls that Make creates here.
 */
namespace Server;

/// <summary>Wings rise star by star. A miss adds luck; full luck makes the next try certain, and is lost after a day.</summary>
internal sealed partial class Wings(World world) : Feature
{
    /// <summary>
    /// The first three mark where the power is entered; the last two are the kinds of condition
    /// that Unlock reads from a wing's row.
    /// </summary>
    private const int FightBlock = 110, WingsPart = 1, SoulsPart = 2, LevelCondition = 1, ItemCondition = 3;
    /// <summary>
    /// These are ids to look up with world.Constant, not the limits themselves.
    /// </summary>
    private const int TopGradeConstant = 970003, TopStarConstant = 970004, LuckLastsConstant = 427000;

    /// <summary>
    /// The series is also the key of the appointment, so each wing's luck can be cancelled by
    /// itself.
    /// </summary>
    [Stored("wing-luck-ends")]
    private sealed record LuckEnds(int Series);

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            // Those whom the server plays are no twins.
            var (series, look) = role.IsUnowned ? (1 + (int)(role.Id % 2), 1 + (int)(role.Id % 3)) : (1, 3);
            // Grade 3 is the highest look handed out above, so the look never exceeds what Wear
            // would allow. A role with id 7 that the server plays gets series 2 and look 2.
            var wing = Make(series, 3, 2);
            // Make has already filled in the souls; this one replaces the first, and the others
            // stay asleep.
            wing.wing_soul[0] = new() { adv = 1, if_activate = true, attr_level = { 6, 4, 3, 2, 1 } };
            var plumage = role.Get<Plumage>();
            (plumage.Wings, plumage.Worn, plumage.Look) = ([wing], series, look);
            role.Give([(427010, 60), (427011, 80), (427012, 5)]);
        }
    }

    /// <summary>
    /// The key joins series, look and star: series 1 with look 3 and star 2 gives 10302. It is 0
    /// when no wing is worn.
    /// </summary>
    public override void Show(Role role, UnitDetailInfo unit) => unit.model.ware_wing_id = role.Get<Plumage>().WornKey;

    /// <summary>
    /// Each wing that the hero owns adds its attributes, worn or not. Only the boons of the wing's
    /// skill depend on wearing it.
    /// </summary>
    public override void Sum(Role role, Attributes sum)
    {
        var plumage = role.Get<Plumage>();
        foreach (var wing in plumage.Wings)
        {
            if (Step(wing) is { } row)
            {
                sum.AddBasics(row.Basics());
                sum.Add(Stat.toughness, row.toughness);
                sum.Add(Stat.strength, row.strength);
                sum.Add(Stat.crit_rate, row.critRate);
                sum.Add(Stat.critdmg, row.critdmg);
                sum.Add(Stat.alldmg_add_mul, row.alldmgAddMul);
                sum.Add(Stat.alldmg_def_mul, row.alldmgDefMul);
                sum.AddFight(FightBlock, row.score, WingsPart);
                sum.AddBoons(world.Tables, wing.wing_id == plumage.Worn ? world.Tables.Find<CardSkill>(row.skillID)?.buff ?? [] : []);
            }
            SumSouls(wing, plumage.SoulSkill, sum);
        }
    }

    private static SCHaveWingInfo Describe(Role role)
    {
        var plumage = role.Get<Plumage>();
        SCHaveWingInfo info = new() { ware_id = plumage.WornKey, wing_soul_skill = plumage.SoulSkill };
        info.wing_list.AddRange(plumage.Wings);
        return info;
    }

    private ResWingUpgrade? Step(WingInfo wing) =>
        world.Tables.Find<ResWingUpgrade>(new WingUpgradeID { type = wing.wing_id, grade = wing.grade_level, star = wing.star_level });

    /// <summary>
    /// Builds a wing without adding it to the role. Its souls are numbered from 1, asleep, with
    /// five levels at 0; Strengthen and Reached count on these entries being there.
    /// </summary>
    private WingInfo Make(int series, int grade, int star)
    {
        WingInfo wing = new() { wing_id = series, grade_level = grade, star_level = star };
        wing.wing_soul.AddRange(Enumerable.Range(1, (int)world.Constant(SoulsConstant))
            .Select(soul => new WingSoul { adv = soul, attr_level = { 0, 0, 0, 0, 0 } }));
        return wing;
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) => answer.haveWingInfo = Describe(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_NEW_WING_ID)]
    private void Unlock(Role role, CSGetNewWingId wish)
    {
        var conditions = world.Tables.Find<ResWing>(new WingID(wish.wing_id, 1)).OrRefuse().type;
        Refuse.If(role.Get<Plumage>().Find(wish.wing_id) != null, CS_ERRNO.ERROR_WING_IS_HAVE);
        Refuse.If(conditions.Exists(need => need.Id == LevelCondition && role.Level < need.Param1), CS_ERRNO.ERROR_GET_WING_LEVEL_NOT_REACH);
        // All item conditions are taken in one call, after the refusals, so a hero who is too low
        // or already has the wing pays nothing.
        role.Take(conditions.Where(need => need.Id == ItemCondition).Select(need => new Lot(need.Param1, need.Param2)));
        var wing = Make(wish.wing_id, 1, 1);
        role.Get<Plumage>().Wings.Add(wing);
        // Told after the wing is in the list, so that those who hear it find it there.
        world.Tell(new WingGrew(role, wing));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WEAR_WING_ID)]
    private void Wear(Role role, CSWareWingId wish)
    {
        var plumage = role.Get<Plumage>();
        // Series 0 takes the wings off and skips the check of the grade. Otherwise any grade from
        // 1 up to the wing's own may be shown, so an older look stays available.
        Refuse.If(wish.ware_id != 0 && (wish.ware_grade < 1 || wish.ware_grade > plumage.Require(wish.ware_id).grade_level), CS_ERRNO.ERROR_WING_IS_NOT_HAVE);
        (plumage.Worn, plumage.Look) = (wish.ware_id, wish.ware_grade);
        world.Get<Places>().ShowAnew(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WING_STAR_UP)]
    private Answer Raise(Role role, CSWingStarUp wish)
    {
        var wing = role.Get<Plumage>().Require(wish.wing_id);
        // A wing that reaches the top grade is finished at once; no stars are raised within that
        // grade.
        Refuse.If(wing.grade_level >= world.Constant(TopGradeConstant), CS_ERRNO.ERROR_WING_IS_MAX_GRADE);
        var row = Step(wing).OrRefuse();
        // Only the missing items are bought. With 10 needed and 7 in the bag, 3 are paid for in
        // coin and the 7 are taken below.
        var bought = wish.auto_complete ? Math.Max(0, row.costItemNum - role.Count(row.costItemID)) : 0;
        if (bought > 0)
        {
            var price = world.Tables.Find<ResMall>(row.buqiID).OrRefuse(CS_ERRNO.ERRNO_ITEM_LESS);
            role.Take(price.coinid, price.value * bought);
        }
        role.Take(row.costItemID, row.costItemNum - bought);
        // Full luck is tested before the dice, so the try can't fail then.
        var succeeds = wing.luckly_num >= row.maxLuck || world.Chance.Next(Attributes.Whole) < row.susRate;
        if (succeeds)
        {
            (wing.grade_level, wing.star_level) = wing.star_level < world.Constant(TopStarConstant) ? (wing.grade_level, wing.star_level + 1)
                : (wing.grade_level + 1, 1);
            (wing.luckly_num, wing.time_out) = (0, 0);
            // Without this, the old appointment would come due later and wipe out luck gathered
            // for the next star.
            role.Cancel<LuckEnds>(wing.wing_id);
            world.Tell(new WingGrew(role, wing));
        }
        else
        {
            // Luck stops at its maximum. With 30 for a miss and a maximum of 100 it goes 30, 60,
            // 90, 100, and the fifth try is certain.
            wing.luckly_num = Math.Min(row.maxLuck, wing.luckly_num + row.failLuck);
            // Only the first miss sets the end; later ones add luck but no time.
            if (wing.time_out == 0)
            {
                wing.time_out = world.Now + (int)world.Constant(LuckLastsConstant);
                role.Appoint(wing.time_out, new LuckEnds(wing.wing_id), wing.wing_id);
            }
        }
        return new SCPackageBody
        {
            wingStarUpRsp = new()
            {
                wing_id = wing.wing_id,
                grade_level = wing.grade_level,
                star_level = wing.star_level,
                luckly_num = wing.luckly_num,
                time_out = wing.time_out,
                success = succeeds,
            },
        };
    }

    /// <summary>
    /// Setting the time back to 0 matters as much as the luck, since Raise makes a new appointment
    /// only when it finds 0 there.
    /// </summary>
    [Due]
    private static void EndLuck(Role role, LuckEnds what)
    {
        var wing = role.Get<Plumage>().Require(what.Series);
        (wing.luckly_num, wing.time_out) = (0, 0);
        role.Push(CS_CMD.SC_LOGIC_CMD_WING_LUCKLY_ZERO_PUSH, new() { wingLucklyZeroPush = new() { wing_id = what.Series } });
    }

    [Gm("wings", "sets a series of wings to a grade and a star; the client learns it when it signs in again")]
    private void Set(Role role, int series = 1, int grade = 1, int star = 1)
    {
        var (plumage, wing) = (role.Get<Plumage>(), Make(series, grade, star));
        // A grade and star without a row are refused here, before the role is changed.
        Step(wing).OrRefuse();
        // The new wing takes the place of the old one of its series, whose souls, learned skills
        // and luck go with it.
        plumage.Wings = [.. plumage.Wings.Where(other => other.wing_id != series), wing];
        (plumage.Worn, plumage.Look) = (series, grade);
        world.Get<Places>().ShowAnew(role);
    }
}
