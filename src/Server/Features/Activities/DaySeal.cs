/*
 * Keeps each role's seal: its stage and star, the coins infused into the present star, the gifts
 * taken and the spirits. Infuse fills a star and Rise moves on to the next one, or to the next
 * stage after the last star. Wake gives a reached stage its spirit; RollAnew then puts a new roll
 * beside it, which Keep takes over and GiveUp drops. Sum and PowerOf read the same state, so a
 * change to the seal's steps or spirits touches both.
 */
namespace Server;

/// <summary>The calendar's seal: coins fill a star, full stars rise, and each stage has a spirit whose attributes can be rolled anew.</summary>
internal sealed class DaySeal(World world) : Feature
{
    private const int Coin = 100001, Rows = 3, Function = 105, StarsAStage = 908606, RollPrice = 10, StageGifts = 440200, FightBlock = 120, FightPart = 440;

    /// <summary>What a spirit can give at most in the first stage, and the power of each point.</summary>
    private static readonly (Stat Stat, int Most, float Fight)[] s_attributes =
        [(Stat.max_hp, 400, 0.25f), (Stat.atk, 40, 2.5f), (Stat.def, 30, 3), (Stat.magic_def, 30, 3), (Stat.hit, 25, 3), (Stat.dodge, 25, 3),
            (Stat.crit, 25, 3)];

    [Stored("day-seal")]
    private sealed class Seal
    {
        /// <summary>
        /// Stage and Star together choose the row of ResShenqi. Infused starts at 0 with each star
        /// and never passes that row's exp. Rewarded is the last stage whose gift was taken.
        /// </summary>
        public int Stage, Star, Infused, Rewarded;
        /// <summary>
        /// The spirit of stage n lies at index n - 1, which holds because Wake only appends the
        /// next one.
        /// </summary>
        public List<faBaoShuxingList> Spirits = [];

        /// <summary>A roll that waits to be kept.</summary>
        public faBaoShuxingList? Rolled;
    }

    /// <summary>How far the seal has come; stage 0 is an uncut stone.</summary>
    public static (int Stage, int Star) StepOf(Role role) => (role.Get<Seal>().Stage, role.Get<Seal>().Star);

    /// <summary>Cuts the stone for one who has not begun.</summary>
    public static void Begin(Role role)
    {
        var seal = role.Get<Seal>();
        (seal.Stage, seal.Star, seal.Infused) = seal.Stage == 0 ? (1, 1, 0) : (seal.Stage, seal.Star, seal.Infused);
    }

    /// <summary>The power of the seal and its spirits.</summary>
    public int PowerOf(Role role) =>
        (RowOf(role.Get<Seal>().Stage, role.Get<Seal>().Star)?.score ?? 0)
            + role.Get<Seal>().Spirits.Sum(spirit => spirit.shuxing.Sum(attribute => attribute.fight));

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            var seal = role.Get<Seal>();
            (seal.Stage, seal.Star, seal.Rewarded) = (2, 4, 1);
            // Only the first of the two stages gets its spirit, so the second can still be woken.
            seal.Spirits.Add(Roll(1, null));
            role.Give(Coin, 500);
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var seal = role.Get<Seal>();
        // Spirits count only while the present step has a row.
        if (seal.Stage == 0 || RowOf(seal.Stage, seal.Star) is not { } row)
        {
            return;
        }
        sum.Add(Stat.max_hp, row.maxHP);
        sum.Add(Stat.atk, row.attack);
        sum.Add(Stat.def, row.defense);
        sum.Add(Stat.magic_def, row.magicDefense);
        var spirits = seal.Spirits.SelectMany(spirit => spirit.shuxing).ToList();
        spirits.ForEach(attribute => sum.Add((Stat)attribute.shuxing_id, (int)attribute.shuxing_num));
        sum.AddFight(FightBlock, row.score + spirits.Sum(attribute => attribute.fight), FightPart);
    }

    /// <summary>
    /// Builds copies, because OnWire renumbers attack and health for the client while the stored
    /// attributes must keep their Stat numbers, which Sum casts back.
    /// </summary>
    private static SCFabaoShuxing SpiritsOf(Seal seal)
    {
        SCFabaoShuxing spirits = new();
        foreach (var spirit in seal.Spirits)
        {
            faBaoShuxingList told = new() { adv = spirit.adv };
            told.shuxing.AddRange(spirit.shuxing.Select(OnWire));
            spirits.yuxiShuxing.Add(told);
        }
        return spirits;
    }

    private static SCFabaoNewShuxing RolledBy(faBaoShuxingList roll)
    {
        SCFabaoNewShuxing told = new() { newShuxing = new() };
        told.newShuxing.new_list.AddRange(roll.shuxing.Select(OnWire));
        return told;
    }

    /// <summary>Among the attributes of artifacts attack comes first, and then health.</summary>
    private static faBaoShuxing OnWire(faBaoShuxing attribute) => new()
    {
        shuxing_id = (Stat)attribute.shuxing_id switch { Stat.max_hp => 2, Stat.atk => 1, _ => attribute.shuxing_id },
        shuxing_num = attribute.shuxing_num,
        fight = attribute.fight,
        adv = attribute.adv,
        @lock = attribute.@lock,
    };

    /// <summary>
    /// Stages count from 1; one without a spirit, 0 and negative ones included, is refused.
    /// </summary>
    private static faBaoShuxingList SpiritOf(Seal seal, int stage) => seal.Spirits.ElementAtOrDefault(stage - 1).OrRefuse();

    private ResShenqi? RowOf(int stage, int star) => world.Tables.Find<ResShenqi>(new ResShenqiID { type = Rows, grade = stage, star = star });

    /// <summary>
    /// Every request of this class comes through here. If the function has no row, the comparison
    /// with null is false and nobody is held back.
    /// </summary>
    private Seal SealOf(Role role)
    {
        Refuse.If(role.Level < world.Tables.Find<ResOpenNewFunctionAdvance>(Function)?.ConditionLevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        return role.Get<Seal>();
    }

    /// <summary>Four attributes; those that are locked stay.</summary>
    private faBaoShuxingList Roll(int stage, faBaoShuxingList? before)
    {
        faBaoShuxingList spirit = new() { adv = stage };
        for (var i = 0; i < 4; i++)
        {
            // The draws are independent, so a spirit can have the same attribute twice.
            var (stat, most, fight) = s_attributes[world.Chance.Next(s_attributes.Length)];
            // Between 30 and 100 percent of the stage's maximum, rounded down. Attack in stage 2
            // has 40 * 2 = 80 at most, so it gives 24 to 80, and 80 points have a power of 200.
            var amount = most * stage * (30 + world.Chance.Next(71)) / 100;
            // The places correspond: a lock on the third attribute keeps the third, and the values
            // just drawn for it are dropped.
            spirit.shuxing.Add(before?.shuxing[i] is { @lock: true } kept
                ? new() { shuxing_id = kept.shuxing_id, shuxing_num = kept.shuxing_num, fight = kept.fight, adv = stage, @lock = true }
                : new() { shuxing_id = (int)stat, shuxing_num = amount, fight = (int)(amount * fight), adv = stage });
        }
        return spirit;
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_DAY_ACTIVE_INFO)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var seal = role.Get<Seal>();
        (answer.activeTimesRsp ??= new()).activeyuxi = new()
        {
            yuxiRisings = seal.Stage,
            yuxiStar = seal.Star,
            yuxiInto = seal.Infused,
            rewardRising = seal.Rewarded,
            yuxiShuxing = SpiritsOf(seal)
        };
        // A waiting roll is told along with the seal, so it is still there for Keep after a new
        // login.
        answer.fabaoNewShuxing = seal.Rolled == null ? null : RolledBy(seal.Rolled);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_INTO_NIMBUS)]
    private Answer Infuse(Role role)
    {
        var seal = SealOf(role);
        var row = RowOf(seal.Stage, seal.Star).OrRefuse();
        // A full star takes no more coins; it has to rise first.
        Refuse.If(seal.Infused >= row.exp);
        role.Take(Coin, row.costItemNum);
        // One draw from 0 to 999 decides both chances. With a doubleCritRate of 50 and a critRate
        // of 200, 0 to 49 triples, 50 to 249 doubles, and the rest counts once.
        var rate = world.Chance.Next(1000) is var roll && roll < row.doubleCritRate ? 3 : roll < row.doubleCritRate + row.critRate ? 2 : 1;
        // The price is the same whatever the rate, and what exceeds the star is lost: 90 of 100
        // with 3 * 10 more gives 100.
        seal.Infused = Math.Min(seal.Infused + (rate * row.costItemNum), row.exp);
        // Dailies hears this deed and counts the activities that name it.
        world.Tell(new SealInfused(role));
        return new SCPackageBody { zhuLing = new() { rate = rate, adv = seal.Stage, star = seal.Star, num = seal.Infused } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_RISING)]
    private Answer Rise(Role role)
    {
        var seal = SealOf(role);
        // The row is that of the star being left, and the price below is read from it. If a stage
        // had 10 stars, star 10 would lead to star 1 of the next stage.
        var (row, isNewStage) = (RowOf(seal.Stage, seal.Star).OrRefuse(), seal.Star % (int)world.Constant(StarsAStage) == 0);
        Refuse.If(seal.Infused < row.exp);
        (seal.Stage, seal.Star, seal.Infused) = isNewStage ? (seal.Stage + 1, 1, 0) : (seal.Stage, seal.Star + 1, 0);
        // The new step is set before it is checked and paid for. Where it has no row the seal is
        // at its end, and the refusal takes the step back, as it does when the coins are lacking.
        RowOf(seal.Stage, seal.Star).OrRefuse(CS_ERRNO.ERROR_SMELT_YUXI_MAX_LEVEL);
        role.Take(Coin, isNewStage ? row.upgradeItemNum : row.upStarItemNum);
        world.Get<Places>().ShowAnew(role);
        return new SCPackageBody { yuxiInfo = new() { adv = seal.Stage, star = seal.Star, yuxiShuxing = SpiritsOf(seal) } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_RIS_RWD)]
    private Answer Reward(Role role)
    {
        var seal = SealOf(role);
        // Gifts are taken one stage at a time, in order. At stage 2 with one taken, this call
        // gives the second and the next is refused; the refusal also undoes the increment.
        Refuse.If(++seal.Rewarded > seal.Stage, CS_ERRNO.ERRNO_ACTIVE_REWARD_RECEIVED);
        role.Give(world.Tables.Find<AwardItem>(StageGifts + seal.Rewarded).OrRefuse().item.Select(line => new Lot(line.id, line.num)));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_OPEN)]
    private Answer Wake(Role role, CSFabaoXilian request)
    {
        var seal = SealOf(role);
        // Only the next spirit in order can wake, and only once its stage is reached.
        Refuse.If(request.adv != seal.Spirits.Count + 1 || request.adv > seal.Stage);
        seal.Spirits.Add(Roll(request.adv, null));
        return new SCPackageBody { fabaoShuxing = SpiritsOf(seal) };
    }

    /// <summary>Each lock makes it dearer.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_XILIAN)]
    private Answer RollAnew(Role role, CSFabaoXilian request)
    {
        var seal = SealOf(role);
        var spirit = SpiritOf(seal, request.adv);
        // With all four locked a roll could change nothing. So at most three locks are paid for,
        // and the price runs from 10 to 40 coins.
        Refuse.If(spirit.shuxing.TrueForAll(attribute => attribute.@lock));
        role.Take(Coin, RollPrice * (1 + spirit.shuxing.Count(attribute => attribute.@lock)));
        // The spirit itself stays as it is until Keep. Rolling again replaces a roll that still
        // waits, whichever spirit that was for.
        return new SCPackageBody { fabaoNewShuxing = RolledBy(seal.Rolled = Roll(request.adv, spirit)) };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_USE)]
    private Answer Keep(Role role, CSFabaoXilian request)
    {
        var seal = SealOf(role);
        // Without a waiting roll the left side is null, which differs from every number, so that
        // is refused as well.
        Refuse.If(seal.Rolled?.adv != request.adv);
        // A lock may have been turned since the roll.
        foreach (var (now, rolled) in SpiritOf(seal, request.adv).shuxing.Zip(seal.Rolled.shuxing))
        {
            rolled.@lock = now.@lock;
        }
        (seal.Spirits[request.adv - 1], seal.Rolled) = (seal.Rolled, null);
        return new SCPackageBody { fabaoShuxing = SpiritsOf(seal) };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_ABANDON_USE)]
    private Answer GiveUp(Role role)
    {
        // The coins paid for the roll are not given back.
        SealOf(role).Rolled = null;
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_LOCK)]
    private Answer Lock(Role role, CSFabaoLock request)
    {
        // The client counts the attributes from 1, too.
        SpiritOf(SealOf(role), request.adv).shuxing.ElementAtOrDefault(request.lock_num - 1).OrRefuse().@lock = request.@lock;
        return Answer.Done;
    }
}
