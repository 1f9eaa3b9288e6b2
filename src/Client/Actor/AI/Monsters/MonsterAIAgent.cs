namespace Client;

/// <summary>Finds an enemy, walks up to him, and casts its skills in their order.</summary>
public abstract class MonsterAIAgent : BaseActorAIAgent
{
    protected static readonly List<SceneActor> m_list = [];

    protected readonly Dictionary<int, CSkill> m_skillDic = [];
    protected MonsterData m_monsterData = null!;

    /// <summary>The next skill comes from the far order.</summary>
    protected bool m_isRanged;

    // What an order holds beside the places of skills.
    private const int Pause = 0, CoinToss = 10;
    private const float Safely = 0.8f, m_currentMoveDuration = 1.5f;

    private int rageType;
    private int m_nearSkillIndex, m_farSkillIndex;
    private float m_stopLeftTime, m_currentMoveBeginTime;
    private bool _makesRoom;

    /// <summary>It stands and talks until then.</summary>
    public float m_chatingEndTime { get; set; }

    public static int TargetHostility(SceneActor target) => target.pointType switch
    {
        PointType.PT_NPC => 10000,
        PointType.PT_Player => 1000,
        _ => 0,
    };

    public override void AgentInit()
    {
        (m_monsterData, rageType) = ((MonsterData)m_creatureData, m_actor.attributeComponent.rageType);
        m_skillDic.Clear();
        foreach (var (index, skill) in m_monsterData.m_attackList)
        {
            m_skillDic[index] = skill;
        }
    }

    public override int TargetPriority(SceneActor a, SceneActor b) => TargetHostility(a) - TargetHostility(b);

    public override SceneActor? GetTarget() => Choose(Enemies(), TargetHostility, true);

    public virtual bool MustGotATarget() => true;

    public override bool CanBehavior()
    {
        if (m_actor.StateType == ActorStateType.UnControl || GameActorManager.ThisInstance.IsPause)
        {
            return false;
        }
        if (m_actor.StateType >= ActorStateType.Skill)
        {
            m_currentAiState = m_currentAiState == AI_State.AS_Escape ? AI_State.AS_AttackHero : m_currentAiState;
            return false;
        }
        if (m_actor.attributeComponent.IsInPeerless)
        {
            return false;
        }
        if (!IsHeldByLevel() && m_curTime >= m_chatingEndTime)
        {
            if (!TargetExist())
            {
                m_target = null;
                RefreshTarget();
            }
            if (m_target != null || !MustGotATarget())
            {
                return true;
            }
        }
        SetIdleState();
        return false;
    }

    public virtual bool CanGoToNext()
    {
        var isReady = m_actor.StateType < ActorStateType.Damage && m_curTime >= m_stopLeftTime;
        if (!isReady)
        {
            SetIdleState();
        }
        return isReady;
    }

    public override void HandleAttack()
    {
        if (TargetExist() && CanGoToNext())
        {
            PlayAttack();
        }
    }

    public override void HandleMoveToPos() => MoveToPos();

    public override void HandleChating() => SetIdleState();

    /// <summary>Talks until its time is up.</summary>
    public virtual void ChooseChatState() => ChangeAIState(m_curTime < m_chatingEndTime ? AI_State.AS_IsChating : AI_State.AS_StandBy);

    public void PlayAttack() => GetCurrentSkill();

    /// <summary>Plays the next entry of the order. Anger skips pauses: all of them when near, one when far.</summary>
    public override void GetCurrentSkill()
    {
        var order = m_isRanged ? m_monsterData.m_farSkillOrder : m_monsterData.m_nearSkillOrder;
        ref var place = ref m_isRanged ? ref m_farSkillIndex : ref m_nearSkillIndex;
        if (place >= order.Count)
        {
            return;
        }
        var isAngry = (forceAttack && rageType > 0) || m_actor.attributeComponent.m_isViolent;
        for (var skips = !isAngry ? 0 : m_isRanged ? 1 : order.Count; skips > 0 && order[place] == Pause; skips--)
        {
            place = (place + 1) % order.Count;
        }
        SetCurrentSkill(order[place]);
        place = (place + 1) % order.Count;
    }

    public override void SetCurrentSkill(int skillIndex)
    {
        var index = skillIndex != CoinToss ? skillIndex : forceAttack ? 1 : Dice.Shared.Next(2);
        if (index == Pause)
        {
            m_stopLeftTime = m_curTime + Dice.Shared.Range(0.5f, 0.75f);
            SetIdleState();
        }
        else if (m_skillDic.TryGetValue(index, out var skill))
        {
            SetLookAtTarget();
            PlayMonsterSkill(skill);
            forceAttack = false;
        }
    }

    public virtual float GetAttackInitAttackDistance() => m_monsterData.m_initAttackDistance;

    public float GetAttackMinAttackDistance() => m_monsterData.m_minAttackDistance;

    public float GetAttackMaxAttackDistance() => m_monsterData.m_maxAttackDistance;

    public float GetSafeAttackInitAttackDistance() => GetAttackInitAttackDistance() * Safely;

    public float GetSafeAttackMinAttackDistance() => GetAttackMinAttackDistance() * Safely;

    public float GetSafeAttackMaxAttackDistance() => GetAttackMaxAttackDistance() * Safely;

    public int MonsterType() => m_monsterData.m_type;

    /// <summary>Picks the point to walk to: anywhere round the target for 360 degrees, else on this side of him.</summary>
    public void ChooseMoveStyle(float redius, float angel)
    {
        m_offsetPoint = default;
        if (angel == 360)
        {
            var x = Dice.Shared.Range(-redius, redius);
            m_offsetPoint = new(x, 0, MathF.Sqrt(MathF.Max(0, (redius * redius) - (x * x))) * (Dice.Shared.Next(2) == 1 ? 1 : -1));
        }
        else if (m_target?.viewComponent is { } target)
        {
            var way = Flat(Place - target.position);
            m_offsetPoint = Unit(way) * MathF.Min(way.Length(), redius + target.radius);
        }
        m_lastMarkedPos = Place;
        m_lastMarkPosTime = m_currentMoveBeginTime = GameRoot.m_gameTime;
    }

    public void MoveToPos()
    {
        if (m_target != null)
        {
            SetMoveState(Flat(m_target.viewComponent.position + m_offsetPoint - Place));
        }
    }

    /// <summary>
    /// Who fights beside the hero takes the same way to the same foe, and would stand in him, where nobody sees the hero. Between two blows he goes
    /// round the foe a little, as far as there is room, and misses none for it.
    /// </summary>
    protected void MakeRoomForHero()
    {
        var hero = ActorManager.Instance.GetHeroActor();
        var isInHero = Running && hero?.attributeComponent.camp == m_actor.attributeComponent.camp && TargetExist()
            && m_viewComponent.GetDistanceToView(hero.viewComponent, 0) < m_viewComponent.radius;
        if (isInHero && m_actor.StateType == ActorStateType.Idle)
        {
            var side = Unit(Vector3.Cross(Flat(m_target!.viewComponent.position - Place), Vector3.UnitY));
            // Not before the camera.
            side = Vector3.Dot(side, Camera.Main?.Node.Forward ?? default) < 0 ? -side : side;
            var way = Array.Find([side, -side], way => ActorFollowerComponent.FreePlace(Place, way) != null);
            _makesRoom = way != default;
            if (_makesRoom)
            {
                SetMoveState(way);
            }
        }
        else if (_makesRoom && !isInHero && IsMoveState())
        {
            _makesRoom = false;
            SetIdleState();
        }
    }

    protected static void Near(MonsterAIAgent agent) => agent.m_isRanged = false;

    protected static void Far(MonsterAIAgent agent) => agent.m_isRanged = true;

    protected static bool WithinInit(MonsterAIAgent agent) => agent.GetDistanceToTarget() <= agent.GetAttackInitAttackDistance();

    protected static bool BelowInit(MonsterAIAgent agent) => agent.GetDistanceToTarget() < agent.GetAttackInitAttackDistance();

    protected static bool WellWithinInit(MonsterAIAgent agent) => agent.GetDistanceToTarget() <= agent.GetSafeAttackInitAttackDistance();

    protected static bool FromMinOn(MonsterAIAgent agent) => agent.GetDistanceToTarget() >= agent.GetAttackMinAttackDistance();

    protected static bool BeyondMax(MonsterAIAgent agent) => agent.GetDistanceToTarget() > agent.GetAttackMaxAttackDistance();

    protected static bool WellWithinMax(MonsterAIAgent agent) => agent.GetDistanceToTarget() <= agent.GetSafeAttackMaxAttackDistance();

    protected static void FaceAndAttack(MonsterAIAgent agent)
    {
        agent.SetLookAtTarget();
        agent.HandleAttack();
    }

    protected List<SceneActor> Enemies()
    {
        m_list.Clear();
        return SceneSys.Instance.GetEnemys(m_actor, m_list, false, false);
    }

    /// <summary>Walks at the target himself, and takes aim anew now and then.</summary>
    protected void MoveInLegs()
    {
        if (GameRoot.m_gameTime - m_currentMoveBeginTime >= m_currentMoveDuration)
        {
            ChooseMoveStyle(0, 360);
        }
        else
        {
            MoveToPos();
        }
    }

    private bool IsHeldByLevel() => GameState.GetLevelStateType() switch
    {
        GameState.ELevelStateType.Level_InsceneAnim or GameState.ELevelStateType.Level_Complete
            or GameState.ELevelStateType.Level_StropMoving or GameState.ELevelStateType.Level_Wait => true,
        GameState.ELevelStateType.Level_MonsterStandBy => m_actor.pointType != PointType.PT_HideMonster,
        GameState.ELevelStateType.Level_Pause => !MapMgr.Instance.CurrentMapIsOnlion,
        _ => false,
    };
}
