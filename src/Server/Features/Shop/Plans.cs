namespace Server;

/// <summary>What pays back: the sum of all purchases, the patrons' plan by its days, and the diamond plan by the hero's level.</summary>
internal sealed class Plans(World world) : Feature
{
    private const int ByDays = 1, ByLevel = 2, ByLevelFrom = 10;
    private const int RankNeeded = 916600, ByDaysPrice = 916601, ByLevelPrice = 916700, FreeBox = 916201, MoreDays = 916210, FirstDays = 916211;

    [Stored("plans")]
    private sealed class Savings
    {
        public int Charged;
        public bool HasFreeBox;
        public HashSet<int> Claimed = [];

        /// <summary>The plans that were bought, by type.</summary>
        public Dictionary<int, Plan> Plans = [];
    }

    private sealed class Plan
    {
        public int BoughtOn;
        public HashSet<int> Picked = [];
    }

    public override void NewDay(Role role) => role.Get<Savings>().HasFreeBox = false;

    private static bool IsOffered(Role role, int type) => type == ByDays || (type == ByLevel && role.Level >= ByLevelFrom);

    /// <summary>When the reward for the sum of all purchases ends. It may lie beyond what 32 bits hold.</summary>
    private long EndOfSum(Role role) =>
        Calendar.StartOf(Calendar.DayOf(role.Zone.Opened)) + ((long)(world.Constant(FirstDays) + world.Constant(MoreDays)) * Calendar.Day);

    private int DaysOf(Plan? plan) => plan == null ? 0 : world.Calendar.Today - plan.BoughtOn + 1;

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var savings = role.Get<Savings>();
        answer.chargeDiamondInfo = new() { is_charged = savings.Charged, day_reward = savings.HasFreeBox, end_time = EndOfSum(role) };
        answer.chargeDiamondInfo.picked_id.AddRange(savings.Claimed);
        answer.mallInvestInfo = new();
        foreach (var type in new[] { ByDays, ByLevel })
        {
            var plan = savings.Plans.GetValueOrDefault(type);
            answer.mallInvestInfo.investInfo.Add(new() { type = type, is_open = IsOffered(role, type), is_invest = plan != null, keep_day = DaysOf(plan) });
            answer.mallInvestInfo.investInfo[^1].picked_id.AddRange(plan?.Picked ?? []);
        }
    }

    [Hears]
    private static void Count(Charged deed)
    {
        var savings = deed.Role.Get<Savings>();
        savings.Charged = (int)Math.Min((long)savings.Charged + deed.Diamonds, int.MaxValue);
        deed.Role.Push(CS_CMD.SC_LOGIC_CMD_CHARGE_PUSH, new() { chargeDiamondPush = new() { charge_num = deed.Diamonds } });
    }

    [Hears]
    private static void Offer(LevelReached deed)
    {
        if (deed.Level == ByLevelFrom)
        {
            deed.Role.Push(CS_CMD.SC_LOGIC_CMD_MALL_INVEST_OPEN_PUSH, new() { mallInvestOpenPush = new() { type = ByLevel, is_open = true } });
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ACCUMULATE_CHARGE)]
    private Answer Claim(Role role, CSAccumulateCharge request)
    {
        var savings = role.Get<Savings>();
        Refuse.If(savings.Charged < 1 || world.Now >= EndOfSum(role), CS_ERRNO.ERRNO_DIAMOND_NOT_ACTIVITY);
        if (request.pick_id == (int)world.Constant(FreeBox))
        {
            Refuse.If(savings.HasFreeBox, CS_ERRNO.ERRNO_DIAMOND_HAVE_GET);
            savings.HasFreeBox = true;
            role.Give(request.pick_id, 1);
            return Answer.Done;
        }
        var row = world.Tables.Find<ResLeiChongItem>(request.pick_id).OrRefuse();
        Refuse.If(savings.Charged < row.condition, CS_ERRNO.ERRNO_DIAMOND_LESS);
        Refuse.Unless(savings.Claimed.Add(row.ID), CS_ERRNO.ERRNO_DIAMOND_HAVE_GET);
        role.Give(Lot.Of(row.prizeitem));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MALL_INVEST_REQ)]
    private Answer Buy(Role role, CSMallInvestReq request)
    {
        Refuse.Unless(IsOffered(role, request.type), CS_ERRNO.ERRNO_MALL_INVEST_NOT_OPEN);
        Refuse.If(request.type == ByDays && role.Patron.ID < world.Constant(RankNeeded), CS_ERRNO.ERRNO_VIP_LEVEL_LESS);
        Refuse.Unless(role.Get<Savings>().Plans.TryAdd(request.type, new() { BoughtOn = world.Calendar.Today }), CS_ERRNO.ERROR_PVX_INVEST_ALREADY_INVESTED);
        role.Take(Items.Diamonds, (int)world.Constant(request.type == ByDays ? ByDaysPrice : ByLevelPrice));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MALL_INVEST_PICK)]
    private Answer Pick(Role role, CSMallInvestPick request)
    {
        var plan = role.Get<Savings>().Plans.GetValueOrDefault(request.type).OrRefuse(CS_ERRNO.ERROR_PVX_INVEST_STAGE_NOT_INVEST);
        var row = world.Tables.Find<ResRechargeActivity>(new RechargeId { type = request.type, index = request.index }).OrRefuse();
        Refuse.If((request.type == ByDays ? DaysOf(plan) : role.Level) < row.param.FirstOrDefault(), CS_ERRNO.ERROR_PVX_INVEST_TASK_NOT_FINISH);
        Refuse.Unless(plan.Picked.Add(request.index), CS_ERRNO.ERRNO_MALL_INVEST_PRIZE_IS_PICKED);
        role.Give(Lot.Of(row.item));
        return Answer.Done;
    }
}
