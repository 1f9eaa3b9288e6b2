namespace Client;

/// <summary>Shoots from afar, and after a few shots backs away from who is too close.</summary>
public sealed class RangedAIAgent : RTMonsterAIAgent
{
    public static readonly AITree<RangedAIAgent> Tree = new(2, exit: (28, a => a.m_minAttackNum = 0))
    {
        { 1, a => a.Rest(0.5f), null, (TimeIsUp, 2) },
        { 2, Stand, null, (HasTarget, 20) },
        { 20, null, null, (FromMaxOn, 3), (HasShotEnough, 11), (WithinInit, 22), (Always, 35) },
        { 3, a => a.ChooseMoveStyle(0, 0), Approach, (a => !BeyondMax(a), 35), (Bumps, 1) },
        { 11, null, null, (WithinMin, 28), (Always, 35) },
        { 28, a => a.PreEscape(), a => a.Escaping(), (Bumps, 1), (IsClear, 2), (HasFledEnough, 1) },
        { 22, Near, null, (Always, 4) },
        { 35, Far, null, (Always, 4) },
        { 4, FaceAndAttack, null, (NotCasting, 1) },
    };

    public static readonly AITree<RangedAIAgent> FieldTree = new(32, exit: (28, a => a.m_minAttackNum = 0))
    {
        { 1, a => { a.Rest(0.5f); a.SetLookAtTarget(); }, null, (TimeIsUp, 2) },
        { 2, Stand, null, (GivesUp, 35), (FromMaxOn, 3), (HasShotEnough, 11), (WithinInit, 50), (Always, 47) },
        { 3, a => a.ChooseMoveStyle(0, 0), Approach, (a => !BeyondMax(a), 47), (Bumps, 1), (GivesUp, 32) },
        { 11, null, null, (WithinMin, 28), (Always, 47) },
        { 28, a => a.PreEscape(), a => a.Escaping(), (Bumps, 1), (IsClear, 2), (HasFledEnough, 1) },
        { 47, Far, null, (Always, 4) },
        { 50, Near, null, (Always, 4) },
        { 4, FaceAndAttack, null, (NotCasting, 1) },
        { 32, Linger, null, (WasStruck, 56), (TimeIsUp, 35) },
        { 35, a => { SetOut(a); a.m_isAttacked = false; }, Stroll, (HasArrived, 32), (WasStruck, 56), (TimeIsUp, 32) },
        { 56, a => a.RefreshTarget(), null, (Always, 2) },
    };

    private float m_startEscapeTime;

    /// <summary>Attacks since the last escape, and how many come before the next.</summary>
    private int m_minAttackNum, m_thisMinDistanceAttNum = 1;

    public override void HandleAttack()
    {
        if (TargetExist() && CanGoToNext())
        {
            m_minAttackNum++;
            PlayAttack();
        }
    }

    public void PreEscape()
    {
        (m_thisMinDistanceAttNum, m_startEscapeTime) = (3, m_curTime + 0.7f + (0.8f * Randome()));
        EscapeToTarget();
    }

    public override void HandleEscape() => Escaping();

    public void Escaping() => EscapeToTarget();

    private static bool FromMaxOn(RangedAIAgent agent) => agent.GetDistanceToTarget() >= agent.GetAttackMaxAttackDistance();

    private static bool WithinMin(RangedAIAgent agent) => agent.GetDistanceToTarget() <= agent.GetAttackMinAttackDistance();

    private static bool IsClear(RangedAIAgent agent) => agent.GetDistanceToTarget() >= agent.GetSafeAttackMaxAttackDistance();

    private static bool HasShotEnough(RangedAIAgent agent) => agent.m_minAttackNum >= agent.m_thisMinDistanceAttNum;

    private static bool HasFledEnough(RangedAIAgent agent) => agent.m_startEscapeTime <= agent.m_curTime;
}
