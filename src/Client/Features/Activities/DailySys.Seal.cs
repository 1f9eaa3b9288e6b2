/*
 * Mirrors the server's state of the seal and its spirits, and sends the player's choices. The
 * scripts first set a stage or a lock, then call a request method, which reads that choice.
 * AskOfSeal and Decide differ in how they send, but both pass the answer to OnSealAnswer, which
 * applies it, refreshes the red dots and calls back. The dots read yuxiInfo and m_jingpoInfo, so
 * these have to be current before a refresh.
 */
namespace Client;

// The calendar's seal, which its coins make grow, and the spirit of each of its stages. The windows are scripts.
public sealed partial class DailySys
{
    private const int Coin = 100001, SealRows = 3;

    /// <summary>
    /// Stage and attribute number, both counted from 1. The stage is copied when the lock is
    /// chosen, so selecting another one afterwards doesn't redirect the request.
    /// </summary>
    private (int Adv, int Number, bool IsLocked) m_lockReq;
    private int m_jingpoSelectAdv;

    public SCAactiveYuxi? yuxiInfo { get; private set; }

    /// <summary>The spirits, from stage 1 on.</summary>
    public List<faBaoShuxingList> m_jingpoInfo { get; private set; } = [];

    /// <summary>A roll that is neither kept nor given up yet.</summary>
    public NewShuxingList? m_newJingpoInfo { get; private set; }

    /// <summary>
    /// CheckYuxiCost also uses it to tell the steps apart once the seal is full. With a top star of
    /// 10, star 3 leaves 3 % 10 = 3 and costs the star price; star 10 leaves 0 and costs the
    /// upgrade price.
    /// </summary>
    private static int m_yuxiMaxStar => ConstantsData.GetIntValue(908606);

    private static int m_yuxiMaxAdv => ConstantsData.GetIntValue(908607);

    /// <summary>
    /// False while the seal isn't known, because null doesn't equal 0.
    /// </summary>
    private bool m_isZero => yuxiInfo?.yuxiRisings == 0;

    /// <summary>
    /// Built on first use, since the conditions need the instance. The last one is red while stages
    /// outnumber spirits: 2 spirits at stage 3 leave one to open. An unknown seal compares as
    /// false.
    /// </summary>
    private (string Name, Func<bool> IsRed)[] SealDots => field ??=
    [
        ("jadeseal_zhuling", CheckYuxiCost), ("jadeseal_lingqu", CheckCanGetReward), ("jadeseal_get", () => m_isZero),
        ("jadeseal_jingpoOpen", () => m_jingpoInfo.Count < yuxiInfo?.yuxiRisings),
    ];

    /// <summary>
    /// Built anew for each request, so it carries the stage that is selected at the time of
    /// sending.
    /// </summary>
    private CSPackageBody StageBody => new() { fabaoXilian = new() { adv = m_jingpoSelectAdv } };

    public void SetJingpoSelectAdv(int stage) => m_jingpoSelectAdv = stage;

    public void SetLockOrUnlockReq(int number, bool isLocked) => m_lockReq = (m_jingpoSelectAdv, number, isLocked);

    public int GetJingpoTotalScore() => m_jingpoInfo.SelectMany(spirit => spirit.shuxing).Sum(attribute => attribute.fight);

    /// <summary>There are coins enough for the seal's next step.</summary>
    public bool CheckYuxiCost() => yuxiInfo is { } seal && !(seal.yuxiRisings >= m_yuxiMaxAdv && seal.yuxiStar >= m_yuxiMaxStar)
        && TableLoader.Instance.Find<ResShenqi>(new ResShenqiID { type = SealRows, grade = seal.yuxiRisings, star = seal.yuxiStar }) is { } row
        && PackSys.Instance.GetItemByID(Coin).num >= (row.exp == 0 || seal.yuxiInto < row.exp ? row.costItemNum : seal.yuxiStar % m_yuxiMaxStar != 0
            ? row.upStarItemNum : row.upgradeItemNum);

    /// <summary>
    /// Rewards lag behind the stages: at stage 3 with rewardRising 2 one is due, and at 3 none is.
    /// </summary>
    public bool CheckCanGetReward() => yuxiInfo is { } seal && seal.rewardRising <= m_yuxiMaxAdv && seal.rewardRising < seal.yuxiRisings;

    public void RefreshRedPoint() => Array.ForEach(SealDots, dot => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, dot.Name));

    public void ReqYuxiReward(Action? callback) => PullDailyData(callback);

    /// <param name="done">Gets the multiplier that was rolled.</param>
    public void YuxiZhuling(Action<int>? done) => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_INTO_NIMBUS, new(), answer =>
    {
        // An answer without this step, or one that comes before the seal is known, changes
        // nothing, and done isn't called. In OnSealAnswer it is called regardless.
        if (answer.body?.zhuLing is { } step && yuxiInfo != null)
        {
            (yuxiInfo.yuxiStar, yuxiInfo.yuxiRisings, yuxiInfo.yuxiInto) = (step.star, step.adv, step.num);
            // Follows the new values, as the dots are worked out from them.
            ShenqiControlSys.Instance.RefreshFabaoRefineRedPoint();
            RefreshRedPoint();
            done?.Invoke(step.rate);
        }
    });

    public void YuxiShengxingOrJingjie(Action? done) => AskOfSeal(CS_CMD.CS_LOGIC_CMD_GET_ACTIVE_RISING, new(), done, body =>
    {
        if (body.yuxiInfo is { } risen && yuxiInfo != null)
        {
            yuxiInfo.yuxiStar = risen.star;
            yuxiInfo.yuxiRisings = risen.adv;
            yuxiInfo.yuxiInto = risen.coin_num;
            // An answer that has risen but brings no spirits empties the list, whereas TakeSpirits
            // keeps the old one.
            m_jingpoInfo = risen.yuxiShuxing?.yuxiShuxing ?? [];
        }
    });

    public void JingpoOpen(Action? done) => AskOfSeal(CS_CMD.CS_LOGIC_CMD_FABAO_OPEN, StageBody, done, TakeSpirits);

    /// <summary>
    /// The roll waits in m_newJingpoInfo and leaves the spirits as they are until JingpoSave takes
    /// over the server's new list. An answer without a roll clears it.
    /// </summary>
    public void JingpoXilian(Action? done) =>
        AskOfSeal(CS_CMD.CS_LOGIC_CMD_FABAO_XILIAN, StageBody, done, body => m_newJingpoInfo = body.fabaoNewShuxing?.newShuxing);

    public void JingpoSave(Action? done) => Decide(CS_CMD.CS_LOGIC_CMD_FABAO_USE, done, body =>
    {
        TakeSpirits(body);
        m_newJingpoInfo = null;
        ShenqiControlSys.Instance.RefreshFabaoRefineRedPoint();
    });

    /// <summary>
    /// Drops the roll; the spirits stay unchanged.
    /// </summary>
    public void JingpoAbandonSave(Action? done) => Decide(CS_CMD.CS_LOGIC_CMD_FABAO_ABANDON_USE, done, _ => m_newJingpoInfo = null);

    public void JingpoLockOrUnlock(Action? done)
    {
        // Copied to locals because the answer comes later, when m_lockReq may hold another choice.
        // Stage 1 and number 2 become indexes 0 and 1, and a place that doesn't exist is skipped.
        var (stage, number, isLocked) = m_lockReq;
        AskOfSeal(
            CS_CMD.CS_LOGIC_CMD_FABAO_LOCK, new() { fabaoLock = new() { adv = stage, lock_num = number, @lock = isLocked } }, done,
            _ => m_jingpoInfo.ElementAtOrDefault(stage - 1)?.shuxing.ElementAtOrDefault(number - 1)?.@lock = isLocked);
    }

    private void BindSealDots()
    {
        const int Seal = 105;
        foreach (var (name, isRed) in SealDots)
        {
            // Adds two conditions that all the seal's dots share: its data has arrived, and the
            // player has reached the level that opens it.
            RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, name, () => yuxiInfo != null
                && CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(Seal) && isRed());
        }
    }

    private void TakeSpirits(SCPackageBody body) => m_jingpoInfo = body.fabaoShuxing?.yuxiShuxing ?? m_jingpoInfo;

    private void AskOfSeal(CS_CMD command, CSPackageBody request, Action? done, Action<SCPackageBody> apply) =>
        WindowRoot.SendNetRequest(command, request, answer => OnSealAnswer(answer, done, apply));

    /// <summary>Past the windows' gate: it would drop the player's choice while any window waits for an answer.</summary>
    private void Decide(CS_CMD command, Action? done, Action<SCPackageBody> apply) =>
        CNetSys.Instance.SendNetMsg(command, StageBody, answer => OnSealAnswer(answer, done, apply));

    private void OnSealAnswer(SCPackage answer, Action? done, Action<SCPackageBody> apply)
    {
        // An empty body stands in for a missing one, so the apply steps needn't check for null.
        // The callback comes last and therefore sees the new state.
        apply(answer.body ?? new());
        RefreshRedPoint();
        done?.Invoke();
    }
}
