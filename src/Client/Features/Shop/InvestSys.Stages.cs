/*
 * Answers what is bought, done and picked in the staged plans, from the last answer that
 * InvestTaskInfo stored. The queries filter that one list by type and stage, and join it with
 * table rows whose tasks TaskSys knows. The setters write to the same entries, so a purchase or a
 * pick shows in the next query without a new answer. When the hero's level suffices,
 * addPvxToInvest puts the staged plans among the open ones, which the rest of the class also uses.
 */
namespace Client;

// Plans in stages, whose rewards hang on tasks. The scripts sell and pay them, and report here. Their types are PvE and PvP.
public sealed partial class InvestSys
{
    private const int PvE = 1, PvP = 2;

    private SCPvxInvestInfo m_pvxInvestInfo = new();

    public void InvestTaskInfo(SCPackage answer)
    {
        if (answer.body?.pvxInvestInfo is { } stages)
        {
            m_pvxInvestInfo = stages;
            // False opens the plans without telling anyone; the level-up handler passes true
            // instead.
            addPvxToInvest(false);
        }
    }

    public PvxInvestInfo? GetTypeStageIdInvestInfo(int type, int stage, int index) => Stage(type, stage).Find(reward => reward.id == index);

    /// <summary>
    /// The first reward speaks for its stage, which works because SetInvestHasBuy gives the whole
    /// stage one flag. A stage without entries is not bought.
    /// </summary>
    public bool isInvestBuyByStage(int type, int stage) => Stage(type, stage) is [{ is_invest: true }, ..];

    public bool isStageOpen(int type, int stage, int index) => GetTypeStageIdInvestInfo(type, stage, index) is { is_invest: true, is_pick: false };

    /// <summary>The stage before is bought, and its tasks are done.</summary>
    public bool isStageUnlock(int type, int stage) =>
        stage < 2 || (isInvestBuyByStage(type, stage - 1) && WrapSys.InvestGetItemByParamLs(type, stage - 1).TrueForAll(IsDone));

    /// <summary>One of its rewards can be taken.</summary>
    public bool isTypeStageUnlock(int type, int stage) =>
        WrapSys.InvestGetItemByParamLs(type, stage).Exists(row => IsDone(row) && isStageOpen(type, stage, row.ID.index));

    /// <summary>Only the reward for the whole stage is left.</summary>
    public bool isCanPickRewardTypeStage(int type, int stage) =>
        Stage(type, stage).TrueForAll(reward => reward is { is_invest: true, is_pick: true, is_pick_complete_reward: false });

    public bool TypeStageOpen(int type, int stage) => isTypeStageUnlock(type, stage) || isCanPickRewardTypeStage(type, stage);

    /// <summary>
    /// A row with task 0 has nothing to wait for. With tasks 0, 11 and 12, this turns true once 11
    /// and 12 are done.
    /// </summary>
    public bool checkSatgeRewardCanPick(int type, int stage) =>
        Stage(type, stage) is [] || WrapSys.InvestGetItemByParamLs(type, stage).TrueForAll(row => row.taskid == 0 || IsDone(row));

    public void SetInvestHasBuy(int type, int stage, bool isBought) => Stage(type, stage).ForEach(reward => reward.is_invest = isBought);

    public void SetInvestHasPick(int type, int stage, int index, bool isPicked) =>
        Stage(type, stage).FindAll(reward => reward.id == index).ForEach(reward => reward.is_pick = isPicked);

    public void SetTypeStageBanRewardPick(int type, int stage, bool isPicked) =>
        Stage(type, stage).ForEach(reward => reward.is_pick_complete_reward = isPicked);

    public bool checkPvxIsRedPoint(int type) =>
        HideRedpointSystem.Instance.CheckShowRedpoint(HideRedpointSysType.ST_INVEST, type == PvE ? "PveInvest" : "PvpInvest")
        || Enumerable.Range(1, 3).Any(stage => isTypeStageUnlock(type, stage));

    /// <summary>
    /// Both the reward and its stage's completion reward must be taken. A type without entries
    /// counts as finished, and IsListed then leaves its plan out of the menu.
    /// </summary>
    public bool CheckPvxIsFinish(int type) =>
        m_pvxInvestInfo.info.TrueForAll(reward => reward.type != type || reward is { is_pick: true, is_pick_complete_reward: true });

    public bool CheckIsFinish(InvestData entry) =>
        entry.investType is InvestType.pvp_invest or InvestType.pve_invest && CheckPvxIsFinish(entry.investType == InvestType.pvp_invest ? PvP : PvE);

    /// <summary>
    /// A task without a status, or whose status lacks its m_task, is not done. With completeTimes
    /// 3, progress 2 fails and 3 passes.
    /// </summary>
    private static bool IsDone(InvestList row) =>
        TaskSys.Instance.GetTaskById(row.taskid) is { m_task: { } task } status && status.m_progress >= task.completeTimes;

    private List<PvxInvestInfo> Stage(int type, int stage) => m_pvxInvestInfo.info.FindAll(reward => reward.type == type && reward.stage == stage);

    private void addPvxToInvest(bool isRefresh)
    {
        // Counted beforehand, so that a refresh is raised only if a plan was really added.
        var before = m_OpenInvest.Count;
        foreach (var (type, function) in new[] { ((int)InvestType.pvp_invest, 1047), ((int)InvestType.pve_invest, 1048) })
        {
            // Runs again at later levels and answers, so a plan that is already open has to be
            // skipped, or it would be offered twice.
            if (CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function) && m_Invest.ContainsKey(type)
                && !m_OpenInvest.ContainsKey(type))
            {
                Offer(type);
            }
        }
        if (isRefresh && m_OpenInvest.Count > before)
        {
            TellOfChange();
        }
    }
}
