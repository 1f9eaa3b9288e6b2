namespace Client;

/// <summary>Springs when somebody is near. One with a number of attacks is gone after the last.</summary>
public sealed class TrapAIAgent : MonsterAIAgent
{
    public static readonly AITree<TrapAIAgent> Tree = new(17)
    {
        { 17, null, null, (HasTarget, 1) },
        { 1, null, null, (WithinInit, 5) },
        { 5, a => a.Rest(a.m_monsterData.m_attackNum == 1 ? 0 : 0.2f), null, (TimeIsUp, 3) },
        { 3, null, Attack, (NotCasting, 13) },
        { 13, null, null, (a => a.isDead(), 15), (Always, 17) },
        { 15, null, a => a.HandleDead() },
    };

    private const int Trap = 3;

    private int m_attckeNum;

    public override void AgentInit()
    {
        base.AgentInit();
        m_attckeNum = m_monsterData.m_attackNum;
    }

    public override bool CanBehavior() => MonsterType() == Trap && base.CanBehavior();

    public override void HandleAttack()
    {
        if (CanGoToNext() && !isDead())
        {
            m_attckeNum--;
            PlayAttack();
        }
    }

    public bool isDead() => m_monsterData.m_attackNum > 0 && m_attckeNum < 1;

    public void HandleDead()
    {
        if (isDead() && ActorManager.Instance.GetHeroActor() is { } hero)
        {
            m_creatureData.m_currentHP = 0;
            m_actor.SendStateEvent(new DeadEvent { killer = hero });
        }
    }
}
