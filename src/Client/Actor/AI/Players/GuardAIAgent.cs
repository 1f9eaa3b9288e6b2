namespace Client;

/// <summary>Fights what is within a circle, players first.</summary>
public abstract class GuardAIAgent(float PotrolDistance, float ChaseDistance, bool breaksThings) : PlayerAIAgent
{
    public override SceneActor? GetTarget() => TargetExist() ? m_target : m_target = ClosestTargetInPotrolCircle();

    public override bool TargetExist() => base.TargetExist() && GetDistanceToTarget() < ChaseDistance;

    public override void HandleAttacked(SceneActor attacker)
    {
        if (attacker is PlayerActor && m_target is not PlayerActor)
        {
            m_target = attacker;
        }
    }

    public SceneActor? ClosestTargetInPotrolCircle()
    {
        var enemies = Enemies(breaksThings);
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            if (GetDistance(m_potrolOrigin, enemies[i].viewComponent.position) > PotrolDistance)
            {
                enemies.RemoveAt(i);
            }
        }
        return Choose(enemies, TargetHostility, false);
    }

    protected static AITree<GuardAIAgent> MakeTree(Action<GuardAIAgent>? waiting) => new(1)
    {
        { 1, null, waiting, (HasTarget, 4), (Always, 12) },
        { 4, ChooseSkill, null, (NoTarget, 1), (InRange, 8), (Always, 6) },
        { 6, Approach, Approach, (NoTarget, 1), (InRange, 4) },
        { 8, Attack, null, (Always, 2) },
        { 2, Pause, null, (ClockMoved, 15) },
        { 15, null, null, (HasRecovered, 4) },
        { 12, Approach, null, (NotMoving, 20), (HasTarget, 4) },
        { 20, CountFrames, null, (SecondFrame, 1) },
    };
}
