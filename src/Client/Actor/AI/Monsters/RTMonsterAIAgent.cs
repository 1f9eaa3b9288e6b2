namespace Client;

/// <summary>On an open map it roams about its home, turns on whoever strikes it, and gives up a long chase.</summary>
public abstract class RTMonsterAIAgent : MonsterAIAgent
{
    protected bool m_isAttacked;

    private readonly float RTMONSTER_STAND_TIME_MIN = ConstantsData.GetValue(EnumConstants.RTMonsterStandTimeMin);
    private readonly float RTMONSTER_STAND_TIME_MAX = ConstantsData.GetValue(EnumConstants.RTMonsterStandTimeMax);
    private ResRTMonster? _row;
    private Vector3 m_bornPos, m_PatroltargetPos, m_moveDirection;

    public override void AgentInit()
    {
        _row = m_actor.GetActorComponent<ActorRTMonsterComponent>()?.m_rtObjectData?.m_tableData;
        if (_row != null)
        {
            (m_bornPos, m_currentAiState) = (new(_row.bornPos0.x, _row.bornPos0.y, _row.bornPos0.z), AI_State.AS_Patrol);
        }
        base.AgentInit();
    }

    public override bool MustGotATarget() => m_actor.attributeComponent.AIType is not (AIAgentType.RTMeleeAIAgent or AIAgentType.RTRangedAIAgent);

    public override void HandleAttacked(SceneActor attacker) => (m_currentAiState, m_target, m_isAttacked) = (AI_State.AS_MoveToPosition, attacker, true);

    public bool OutOfPatrolRange() => !TargetExist() || GetDistance(m_target!.viewComponent.position, m_bornPos) > (_row?.chaseRange ?? 0);

    public void SelectPotrolPos()
    {
        m_PatroltargetPos = Place;
        if (_row == null)
        {
            return;
        }
        if (!IsInPotrolRange())
        {
            (m_moveDirection, m_PatroltargetPos) = (Unit(Flat(m_bornPos - Place)), m_bornPos);
            return;
        }
        m_moveDirection = Unit(new(Dice.Shared.Range(-1000, 1000), 0, Dice.Shared.Range(-1000, 1000)));
        m_PatroltargetPos += m_moveDirection * Dice.Shared.Range(_row.patrolRange / 2, _row.patrolRange);
    }

    public void GoToPotrolPos() => SetMoveState(m_moveDirection);

    public bool IsGoToPotrolPos() => TarvoTools.IsGetPosition(Place, m_PatroltargetPos, m_moveDirection, 1);

    public bool IsInPotrolRange() => _row == null || Flat(Place - m_bornPos).Length() <= _row.patrolRange;

    /// <summary>The way home takes as long as it takes.</summary>
    public float GetRandomPotrolMoveTime() => IsInPotrolRange() ? Dice.Shared.Range(1f, 3f) : float.MaxValue;

    public float GetRandomPotrolWaitTime() => IsInPotrolRange() ? Dice.Shared.Range(RTMONSTER_STAND_TIME_MIN, RTMONSTER_STAND_TIME_MAX) : 0;

    /// <summary>
    /// A pet, which strikes only while its master fights, is left in peace when he has stopped. Blows that he takes don't count: they may be meant for it.
    /// </summary>
    protected static bool GivesUp(RTMonsterAIAgent agent) => agent.OutOfPatrolRange()
        || (agent.m_target!.attributeComponent.m_PetData is { } pet
            && ActorManager.Instance.GetActorByID(pet.m_carriaerRid) is PlayerActor master && !master.actorAIComponent.IsStriking);

    protected static bool WasStruck(RTMonsterAIAgent agent) => agent.m_isAttacked;

    protected static bool HasArrived(RTMonsterAIAgent agent) => agent.IsGoToPotrolPos();

    protected static void Stroll(RTMonsterAIAgent agent) => agent.GoToPotrolPos();

    protected static void Linger(RTMonsterAIAgent agent)
    {
        agent.Rest(agent.GetRandomPotrolWaitTime());
        agent.m_isAttacked = false;
    }

    protected static void SetOut(RTMonsterAIAgent agent)
    {
        agent.SelectPotrolPos();
        agent.Wait(agent.GetRandomPotrolMoveTime());
    }
}
