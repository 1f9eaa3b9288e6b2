namespace Client;

public sealed partial class OnlineFuBenSys
{
    private const int KillBox = 1, MoreExperience = 30;

    private static ResQianRenZhanJiangLi[] KillRewards => TableLoader.Instance.All<ResQianRenZhanJiangLi>();

    private static ResTrialBoxReward[] Boxes => TableLoader.Instance.All<ResTrialBoxReward>();

    public int GetMaxRewardKill() => KillRewards.Max(row => (int?)row.kill_num) ?? 0;

    public int GetShilianMaxKillNum() => Boxes.Max(box => (int?)box.lianzhan) ?? 0;

    public ResTrialReward? GetShilianRewardCfgByKillNum(int killNum) =>
        Array.FindLast(TableLoader.Instance.All<ResTrialReward>(), row => row.kill_num <= killNum);

    public List<Reward> GetShilianRewardListByKillNum(int killNum) => GetShilianRewardCfgByKillNum(killNum)?.reward ?? [];

    /// <summary>The next box.</summary>
    public ResTrialBoxReward? GetShilianBoxRewardByKillNum(int killNum) => Array.Find(Boxes, box => box.type == KillBox && box.lianzhan > killNum);

    /// <summary>The box that is reached.</summary>
    public ResTrialBoxReward? GetShilianBoxCanRewardByKillNum(int killNum) => Array.FindLast(Boxes, box => box.type == KillBox && box.lianzhan <= killNum);

    /// <summary>The experience for so many kills, and how many more earn the next step.</summary>
    public int GetQianRenZhanExp(int rank, out int extraKills)
    {
        extraKills = Array.Find(KillRewards, row => row.kill_num > rank)?.kill_num - rank ?? 0;
        var reached = KillRewards.TakeWhile(row => row.kill_num <= rank).LastOrDefault();
        var exp = (reached?.reward.FirstOrDefault()?.num
            ?? 0) * (int)(TableLoader.Instance.Find<ResLevelFunctionItem>(CAccMgr.Instance.Level)?.qianrenexp ?? 0);
        var bonus = SceneSys.Instance.PowerUpComponent.m_currentAddedBuff.Values
            .Where(buff => buff?.effecttype == MoreExperience).Sum(buff => buff!.effectmiscValue.ElementAtOrDefault(1) * Constants.VALUE_RATIO);
        return exp + (int)(exp * bonus);
    }

    public void ReqGetShilianAward(bool isDouble, Action? callBack) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRIAL_GET_PWORLD_REWARD, new() { trialFinishReward = new() { is_double = isDouble ? 1 : 0 } }, _ => callBack?.Invoke());
}
