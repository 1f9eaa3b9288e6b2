namespace Server;

/// <summary>What the two battles in which kills count have earned: the day's experience of the one, and the boxes of the trial, each once.</summary>
internal sealed class KillModes(World world) : Feature
{
    /// <summary>The id of a constant: so many battles against a thousand pay experience in a day.</summary>
    private const int PaidBattles = 418000;

    [Stored("kill-modes")]
    private sealed class Tally
    {
        public int BattlesToday, TrialsToday, MostKills, MostInBattle;
        public HashSet<int> Boxes = [];
    }

    public override void NewDay(Role role) => (role.Get<Tally>().BattlesToday, role.Get<Tally>().TrialsToday) = (0, 0);

    /// <summary>A battle that earns nothing is not counted.</summary>
    public int EarnExperience(Role role, int kills)
    {
        role.Get<Tally>().MostInBattle = Math.Max(role.Get<Tally>().MostInBattle, kills);
        if (Array.FindLast(world.Tables.All<ResQianRenZhanJiangLi>(), step => step.kill_num <= kills) is not { } reached
            || role.Get<Tally>().BattlesToday >= world.Constant(PaidBattles))
        {
            return 0;
        }
        role.Get<Tally>().BattlesToday++;
        return reached.reward[0].num * (int)(world.Tables.Find<ResLevelFunctionItem>(role.Level)?.qianrenexp ?? 0);
    }

    public static void NoteTrial(Role role, int kills)
    {
        var tally = role.Get<Tally>();
        (tally.TrialsToday, tally.MostKills) = (tally.TrialsToday + 1, Math.Max(tally.MostKills, kills));
    }

    [Hears]
    private static void OnRanked(Ranked deed)
    {
        if (deed.Kind is RankEnum.TYPE_QIANRENZHAN or RankEnum.TYPE_TRIAL)
        {
            (deed.Info.qianrenzhan, deed.Info.trial) = (deed.Role.Get<Tally>().MostInBattle, deed.Role.Get<Tally>().MostKills);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_QRZ_TIMES_INFO)]
    private static Answer TellBattles(Role role) => new SCPackageBody { qrzTimesInfo = new() { enter_times = role.Get<Tally>().BattlesToday } };

    [Answers(CS_CMD.CS_LOGIC_CMD_TRIAL_INFO)]
    private static Answer TellTrial(Role role)
    {
        var tally = role.Get<Tally>();
        SCTrialDataPush trial = new() { max_kill = tally.MostKills, enter_times = tally.TrialsToday };
        trial.rewards.AddRange(tally.Boxes);
        return new SCPackageBody { trialDataPush = trial };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TRIAL_GET_REWARD)]
    private Answer OpenBox(Role role, CSPackageBody request)
    {
        var box = world.Tables.Find<ResTrialBoxReward>(request.getTrialReward.OrRefuse().id).OrRefuse();
        Refuse.Unless(role.Get<Tally>().MostKills >= box.lianzhan && role.Get<Tally>().Boxes.Add(box.ID));
        role.Give(box.item.Select(line => new Lot(line.id, line.num)));
        return TellTrial(role);
    }
}
