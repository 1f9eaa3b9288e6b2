namespace Client;

/// <summary>Answers the questions of a tree and does what that says, only ever by asking the actor for a state.</summary>
public abstract class BaseActorAIAgent
{
    protected ActorAIComponent m_aiComponent = null!;
    protected ActorViewComponent m_viewComponent = null!;
    protected SceneActor m_actor = null!;
    protected CreatureData m_creatureData = null!;

    /// <summary>The way from the target to the point that the actor walks to.</summary>
    protected Vector3 m_offsetPoint;

    protected AI_State m_currentAiState;
    protected bool forceAttack;
    protected float m_curTime, m_nextStopBehaviourTime;

    /// <summary>Where it stood when it last chose its way, and when.</summary>
    protected Vector3 m_lastMarkedPos;
    protected float m_lastMarkPosTime;

    private AITree? _tree;
    private AITree.Position _position;
    private long m_targetId;
    private int m_attackNum;
    private long _waitsSince;

    /// <summary>It was allowed to act in its last tick.</summary>
    public bool Running { get; private set; }

    public string m_btreeName { get; private set; } = "";

    public bool m_btloadResult => _tree != null;

    public Comparison<SceneActor> Priority => field ??= TargetPriority;

    protected SceneActor? m_target
    {
        get;
        set => (field, m_targetId) = (value, value?.m_SerialID ?? 0);
    }

    protected Vector3 Place => m_viewComponent.position;

    public static int Random(int Max) => Max == 0 ? 0 : Dice.Shared.Next(Max);

    public static float Randome() => Dice.Shared.Fraction;

    public void BaseInit(ActorAIComponent aiComponent, string btreeName)
    {
        (m_aiComponent, m_actor) = (aiComponent, aiComponent.GetOwner());
        (m_viewComponent, m_creatureData) = (m_actor.viewComponent, m_actor.attributeComponent.creatureData);
        AgentInit();
        (m_btreeName, _tree) = (btreeName, AIFactory.FindTree(btreeName));
    }

    public void BaseUpdate()
    {
        m_curTime = GameRoot.m_gameTime;
        Running = m_aiComponent.m_isThinking && CanBehavior();
        if (Running)
        {
            _tree?.Tick(this, ref _position);
        }
        Update(m_aiComponent.m_isThinking);
    }

    public virtual void AgentInit() { }

    /// <summary>The actor's life is over.</summary>
    public virtual void Release() { }

    public virtual void OnStartAI() { }

    public virtual void OnStopAI()
    {
        m_target = null;
        if (IsMoveState())
        {
            SetIdleState();
        }
    }

    public virtual void OnGiveUpTarget() => m_target = null;

    /// <summary>In each tick, whether it may act or not.</summary>
    public virtual void Update(bool enable) { }

    public virtual bool CanBehavior() => false;

    public virtual void SetAIState(float distance) { }

    public virtual void HandleAttack() { }

    public virtual void HandleStandBy() { }

    public virtual void HandleEscape() { }

    public virtual void HandlePatrol() { }

    public virtual void HandleChating() { }

    public virtual void GetCurrentSkill() { }

    public virtual void SetCurrentSkill(int skillIndex) { }

    public virtual void HandleMoveToPos() { }

    public virtual void HandleFollowing() { }

    public virtual void HandleAttacked(SceneActor attacker) { }

    public virtual void RefreshTarget()
    {
        if (!TargetExist())
        {
            m_target = GetTarget();
        }
    }

    /// <summary>Below 0 when it would rather attack the second.</summary>
    public virtual int TargetPriority(SceneActor a, SceneActor b) => 0;

    public virtual SceneActor? GetTarget() => null;

    /// <summary>The target lives, and its actor has not become somebody else.</summary>
    public virtual bool TargetExist() => m_target is { StateType: not ActorStateType.Dead, State: > 0 } target && target.m_SerialID == m_targetId;

    public virtual float RadiusWithTarget() => m_target == null ? 0 : m_viewComponent.radius + m_target.viewComponent.radius;

    public virtual void SetIdleState()
    {
        if (m_actor.StateType is not (ActorStateType.Idle or ActorStateType.Appear))
        {
            m_actor.GoIdle();
        }
    }

    public void SetUncontrolState()
    {
        if (m_actor.StateType != ActorStateType.Idle)
        {
            m_actor.SendStateEvent(UnControlEvent.Default);
        }
    }

    public SceneActor? GetAITarget()
    {
        RefreshTarget();
        return m_target;
    }

    public void ChangeAIState(AI_State state)
    {
        m_currentAiState = state;
        forceAttack |= state == AI_State.AS_AttackHero;
    }

    /// <summary>Acts on the rough state, for an agent that has no tree.</summary>
    public void UpdateAIBehaviour()
    {
        switch (m_currentAiState)
        {
            case AI_State.AS_StandBy: HandleStandBy(); break;
            case AI_State.AS_MoveToPosition: HandleMoveToPos(); break;
            case AI_State.AS_AttackHero: HandleAttack(); break;
            case AI_State.AS_Escape: HandleEscape(); break;
            case AI_State.AS_IsChating: HandleChating(); break;
            case AI_State.AS_FollowHero: HandleFollowing(); break;
            case AI_State.AS_Patrol: HandlePatrol(); break;
            default: SetIdleState(); break;
        }
    }

    public bool IsSkillState() => m_actor.StateType == ActorStateType.Skill;

    public bool IsMoveState() => m_actor.StateType == ActorStateType.Move;

    public bool IsFirstAttack() => m_attackNum == 0;

    public bool IsCollider() => m_viewComponent.IsCollider;

    /// <summary>The distance on the ground, less the target's radius.</summary>
    public float GetDistance(Vector3 pos1, Vector3 pos2) => Flat(pos1 - pos2).Length() - (m_target?.viewComponent.radius ?? 0);

    public float GetDistanceToTarget() => m_target == null ? 0 : GetDistance(Place, m_target.viewComponent.position);

    public float GetDistanceToTargetWitOffset() => m_target == null ? 0 : GetDistance(m_target.viewComponent.position + m_offsetPoint, Place);

    public void SetOffsetPoint(Vector3 offset) => m_offsetPoint = offset;

    public void SetLookAtTarget()
    {
        if (m_target != null)
        {
            m_viewComponent.LookAt(m_target.viewComponent.position);
        }
    }

    public void PlayMonsterSkill(CSkill skill)
    {
        var cast = MonsterSkillEvent.Default;
        (cast.m_skill, cast.m_SkillSeq, cast.m_IsNetWork) = (skill, -1, false);
        m_attackNum++;
        m_actor.SendStateEvent(cast);
    }

    /// <summary>Walks on until told otherwise; without a speed, at its own.</summary>
    public void SetMoveState(Vector3 axisDir, float moveSpeed = float.NaN)
    {
        var move = MoveEvent.Default;
        (move.m_MoveDir, move.m_MoveSpeed, move.m_keepMoving) = (axisDir, moveSpeed, true);
        m_actor.SendStateEvent(move);
    }

    public void MoveToTarget()
    {
        if (m_target != null)
        {
            SetMoveState(Flat(m_target.viewComponent.position - Place));
        }
    }

    public void EscapeToTarget()
    {
        if (m_target != null)
        {
            SetMoveState(Flat(Place - m_target.viewComponent.position));
        }
    }

    public void MoveToFoward() => SetMoveState(m_viewComponent.forward);

    protected static Vector3 Flat(Vector3 way) => way with { Y = 0 };

    protected static Vector3 Unit(Vector3 way) => way.LengthSquared() > 1e-10f ? Vector3.Normalize(way) : default;

    // The words that all trees share.
    protected static bool Always(BaseActorAIAgent agent) => true;

    protected static bool HasTarget(BaseActorAIAgent agent) => agent.TargetExist();

    protected static bool NoTarget(BaseActorAIAgent agent) => !agent.TargetExist();

    protected static bool Bumps(BaseActorAIAgent agent) => agent.IsCollider();

    protected static bool NotCasting(BaseActorAIAgent agent) => !agent.IsSkillState();

    protected static bool NotMoving(BaseActorAIAgent agent) => !agent.IsMoveState();

    protected static bool TimeIsUp(BaseActorAIAgent agent) => agent.m_curTime >= agent.m_nextStopBehaviourTime;

    protected static void CountFrames(BaseActorAIAgent agent) => agent._waitsSince = Clock.Frame;

    protected static bool SecondFrame(BaseActorAIAgent agent) => Clock.Frame > agent._waitsSince;

    protected static void Stand(BaseActorAIAgent agent) => agent.SetIdleState();

    protected static void Attack(BaseActorAIAgent agent) => agent.HandleAttack();

    protected static void Approach(BaseActorAIAgent agent) => agent.HandleMoveToPos();

    protected void Wait(float seconds) => m_nextStopBehaviourTime = m_curTime + seconds;

    protected void Rest(float seconds)
    {
        Wait(seconds);
        SetIdleState();
    }

    /// <summary>The most hostile, and among those the nearest.</summary>
    protected SceneActor? Choose(List<SceneActor> enemies, Func<SceneActor, int>? hostilityOf, bool toBody)
    {
        var (best, most, least) = ((SceneActor?)null, 0, ActorAIComponent.NoTarget);
        foreach (var enemy in enemies)
        {
            var hostility = hostilityOf?.Invoke(enemy) ?? 0;
            var distance = toBody ? m_viewComponent.GetDistanceToView(enemy.viewComponent, 0) : GetDistance(Place, enemy.viewComponent.position);
            if (hostility > most || (hostility == most && distance < least))
            {
                (best, most, least) = (enemy, hostility, distance);
            }
        }
        return best;
    }
}
