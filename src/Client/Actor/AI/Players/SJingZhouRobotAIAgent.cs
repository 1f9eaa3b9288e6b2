/*
 * Runs a battlefield robot by a table of states, with settings from its ResJingZhouRobot row. It
 * waits in state 1 until its start delay is over, then walks to the row's position and turns to
 * fight when a target is within Aiview. A blow by the hero is kept in attackedByHero; the chase in
 * state 10 turns it into attackHero, and the next GetTarget spends that on choosing the hero.
 */
namespace Client;

/// <summary>A robot of the battlefield: goes for its flag, fights what it sees, and remembers a blow of the hero.</summary>
public sealed class SJingZhouRobotAIAgent : PlayerAIAgent
{
    public static readonly AITree<SJingZhouRobotAIAgent> Tree = new(1)
    {
        { 1, null, null, (a => a.CanAttackTarget(), 8), (a => a.CanStartAction(), 5) },
        { 5, a => a.HandleMoveToDes(), null, (NotMoving, 4), (a => a.CanAttackTarget(), 8) },
        { 4, CountFrames, null, (SecondFrame, 1) },
        { 8, ChooseSkill, null, (NoTarget, 1), (InRange, 6), (Always, 10) },
        { 6, Attack, null, (Always, 9) },
        { 9, Pause, null, (ClockMoved, 11) },
        { 10, null, a => { a.CanAttackHero(); a.HandleMoveToPos(); }, (NoTarget, 1), (InRange, 8) },
        { 11, null, ChooseSkill, (HasRecovered, 8) },
    };

    /// <summary>
    /// Day lets Since cross midnight: a blow at 86390, looked at when Now is 5, gives 5 - 86390 +
    /// 86400 = 15 seconds.
    /// </summary>
    private const int AnyRobot = 1001, GrudgeSeconds = 3, Day = 24 * 60 * 60;

    private ResJingZhouRobot m_resRobot = null!;
    private bool attackedByHero, attackHero;
    private int attackedByHeroTime, m_getTargetTime;

    private static int Now => TimerSys.Instance.GetCurrentHMSTime();

    public override void AgentInit() => m_resRobot =
        SingleJingZhouBattleSys.Instance.GetResRobotByRid(m_actor.m_SerialID) ?? TableLoader.Instance.Find<ResJingZhouRobot>(AnyRobot)!;

    public override bool CanBehavior()
    {
        if (GameState.GetLevelStateType() != GameState.ELevelStateType.Level_Complete)
        {
            return base.CanBehavior();
        }
        SetIdleState();
        return false;
    }

    public override void HandleAttacked(SceneActor attacker) => (attackedByHero, attackedByHeroTime) = (attacker.m_IsHero, Now);

    public override void Update(bool enable)
    {
        base.Update(enable);
        // A blow at second 100 still counts at 103 and is forgotten at 104.
        attackedByHero &= Since(attackedByHeroTime) <= GrudgeSeconds;
    }

    public override SceneActor? GetTarget()
    {
        // A pending attackHero skips the wait of timeRefresh, and resetting the time then keeps
        // the hero as target for that long.
        if (attackHero || Since(m_getTargetTime) > m_resRobot.timeRefresh)
        {
            (m_target, m_getTargetTime, attackHero) = (attackHero ? ActorManager.Instance.GetHeroActor() : ClosestTargetToHero(), Now, false);
        }
        return m_target;
    }

    /// <summary>
    /// Both right-hand values are read before either field changes, so the blow is passed on and
    /// cleared in one step.
    /// </summary>
    public void CanAttackHero() => (attackHero, attackedByHero) = (attackHero || attackedByHero, false);

    public bool CanStartAction() => Since(SingleJingZhouBattleSys.Instance.StartTime) > m_resRobot.time;

    public bool CanAttackTarget() => CanStartAction() && TargetExist() && GetDistanceToTarget() < m_resRobot.Aiview;

    public void HandleMoveToDes() => MoveToDesPos(new(m_resRobot.getPos.x, m_resRobot.getPos.y, m_resRobot.getPos.z));

    /// <summary>Times are seconds of the day, and a battle may last past midnight. Below 0 for a battle that hasn't begun.</summary>
    private static int Since(int time) => (Now - time + Day) % Day;
}
