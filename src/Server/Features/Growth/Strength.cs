namespace Server;

/// <summary>
/// Rewards for a hero's power: one for each of four grades, which begin anew with every ten levels, and one for looking in that day.
/// </summary>
internal sealed class Strength(World world) : Feature
{
    private const int Grades = 4, Daily = Grades + 1;
    private const int Weak = 0, Ready = 1, Taken = 2;
    private const int LevelsInBand = 10;

    /// <summary>What share of the reference each grade takes, in thousandths. The last takes all of it.</summary>
    private static readonly EnumConstants[] s_shares =
        [EnumConstants.Strengthen_Entry_Level, EnumConstants.Strengthen_Common_Level, EnumConstants.Strengthen_Excellent_Level];

    [Stored("strength")]
    private sealed class Rewards
    {
        public int Band;
        public HashSet<int> Taken = [];
        public bool HasDaily;

        /// <summary>Per cent of the reference, by feature, as the client last reckoned it.</summary>
        public List<int> Shares = [];
    }

    public override void NewDay(Role role) => role.Get<Rewards>().HasDaily = false;

    [Answers(CS_CMD.CS_LOGIC_CMD_STRENGTHEN_REQUEST)]
    private Answer Tell(Role role)
    {
        SCStrengthenRewardsInfo states = new();
        states.info.AddRange(Enumerable.Range(1, Daily).Select(slot => StateOf(role, slot)));
        return new SCPackageBody { strengthenRewardsInfo = states };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_STRENGTHEN_REWARD_APPLY)]
    private Answer Take(Role role, CSStrengthenRewardApply request)
    {
        Refuse.If(request.seq is < 1 or > Daily || StateOf(role, request.seq) != Ready);
        if (request.seq == Daily)
        {
            role.Get<Rewards>().HasDaily = true;
            role.Give((int)world.Constant(EnumConstants.Strengthen_Daily_ID), (int)world.Constant(EnumConstants.Strengthen_Daily_Num) * role.Level);
            return Answer.Done;
        }
        var prize = (world.Tables.Find<ResCombatGrade>(role.Level)?.award.ElementAtOrDefault(request.seq - 1)).OrRefuse();
        RewardsOf(role).Taken.Add(request.seq);
        role.Give(prize.id, prize.num);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_STRENGTHEN_LOG)]
    private static Answer Note(Role role, CSStrengthen_log log)
    {
        role.Get<Rewards>().Shares =
            [log.equipment, log.skill, log.pet, log.mount, log.card, log.appearance, log.title, log.shipin, log.fuwen, log.shenqi];
        return Answer.Done;
    }

    private Rewards RewardsOf(Role role)
    {
        var rewards = role.Get<Rewards>();
        var band = role.Level / LevelsInBand;
        if (rewards.Band != band)
        {
            (rewards.Band, rewards.Taken) = (band, []);
        }
        return rewards;
    }

    private int StateOf(Role role, int slot)
    {
        if (slot == Daily)
        {
            return role.Get<Rewards>().HasDaily ? Taken : Ready;
        }
        if (RewardsOf(role).Taken.Contains(slot))
        {
            return Taken;
        }
        var reference = world.Tables.Find<ResCombatGrade>(role.Level)?.totalscore ?? int.MaxValue;
        var needed = slot == Grades ? reference : (long)reference * (int)world.Constant(s_shares[slot - 1]) / 1000;
        return role.Attributes.Fight >= needed ? Ready : Weak;
    }
}
