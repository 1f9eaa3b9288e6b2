namespace Client;

/// <summary>Lets an artifact float beside its owner, or his mount, and turn to what it strikes.</summary>
public sealed class ShenqiFollowComponent : FollowComponent
{
    private SceneActor m_target_actor = null!;

    /// <summary>It is as fast as its owner.</summary>
    private bool m_isEqualSpeed;

    /// <summary>How much it slows down as it arrives.</summary>
    private float m_followSpeedAcceleration;

    private Vector3 m_playerOffset, m_mountOffset;

    /// <summary>The mount whose offset is known.</summary>
    private viewModelMount? curMount;

    private FSMStateMachine<ShenqiFollowComponent>? _fsm;

    public SceneActor? m_defender_actor { get; set; }

    /// <summary>Ends the attack; 0 for none.</summary>
    public int _attack_timer_seq { get; set; }

    public FSMStateMachine<ShenqiFollowComponent> m_fsm
    {
        get
        {
            if (_fsm == null)
            {
                _fsm = new(this);
                _fsm.ChangeState(ShenqiFollowState.Instance);
            }
            return _fsm;
        }
    }

    private ActorViewComponent? View => m_target_actor.viewComponent;

    public static ShenqiFollowComponent AddFollowComponent(
        Node follower, Node? target, float baseFollowSpeed, float speedBonus, float followSpeedAcceleration, float upMoveSpeed, Vector3 playerOffset,
        float maxIdleDistance, float minFollowDistance, float maxFollowDistance, Action? fromIdleToFollow, Action? fromFollowToIdle, int notEqualSpeed,
        SceneActor owner)
    {
        ShenqiFollowComponent made = new()
        {
            m_followSpeedAcceleration = followSpeedAcceleration,
            m_playerOffset = playerOffset,
            m_isEqualSpeed = notEqualSpeed == 0,
            m_target_actor = owner,
        };
        made.Init(follower, target, baseFollowSpeed, speedBonus, playerOffset, maxIdleDistance, minFollowDistance, maxFollowDistance, fromIdleToFollow,
            fromFollowToIdle);
        return made;
    }

    public override void CameraLateUpdate()
    {
        if (CheckLegal())
        {
            m_fsm.Update();
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        StopAttackTimer();
    }

    /// <summary>Its place in the world.</summary>
    public Vector3 GetTargetPosition()
    {
        if (m_target_actor.attributeComponent is not { IsRideMount: true, scenePlayerData.m_mount: { } mount })
        {
            curMount = null;
            return View!.m_currentTrans!.ToWorld(m_playerOffset);
        }
        if (curMount == null || !MountSys.isEqualMount(curMount, mount))
        {
            (curMount, m_mountOffset) = (mount, MountSys.Instance.GetMountForId_Level(mount.id, mount.adv)?.FabaoOffset.ToVector3() ?? m_playerOffset);
        }
        return View!.m_currentTrans!.ToWorld(m_mountOffset);
    }

    protected override bool CheckLegal() => View?.m_currentTrans is { IsDestroyed: false } && !m_followerTrans.IsDestroyed;

    protected override float GetDistance() => LevelDistance(m_followerTrans.Position, GetTargetPosition());

    /// <summary>Moves it on the level, at the height of its place.</summary>
    private void ChangeFollowerPostion(Vector3 step) => m_followerTrans.Position = (m_followerTrans.Position + step) with { Y = m_targetPosition.Y };

    private Vector3 GetMoveDir(float factor) =>
        m_followerTrans.Forward * factor * (m_isEqualSpeed && m_target_actor.attributeComponent.creatureData is { } owner
            ? owner.m_moveSpeed * owner.m_moveSpeedAdd : m_baseFollowSpeed);

    private void StopAttackTimer()
    {
        if (_attack_timer_seq != 0)
        {
            TimerSys.Instance?.RemoveTimerEvt(_attack_timer_seq);
            _attack_timer_seq = 0;
        }
    }

    public sealed class ShenqiIdleState : FSMBaseState<ShenqiIdleState, ShenqiFollowComponent>
    {
        public override void Execute(ShenqiFollowComponent entity)
        {
            if (entity.GetDistance() >= entity.m_maxIdleDistance)
            {
                entity.m_fsm.ChangeState(ShenqiFollowState.Instance);
            }
        }
    }

    public sealed class ShenqiFollowState : FSMBaseState<ShenqiFollowState, ShenqiFollowComponent>
    {
        public override void Execute(ShenqiFollowComponent entity)
        {
            entity.m_targetPosition = entity.GetTargetPosition();
            var distance = LevelDistance(entity.m_followerTrans.Position, entity.m_targetPosition);
            entity.SetFollowerForward(entity.m_targetPosition);
            if (distance >= entity.m_maxFollowDistance)
            {
                entity.m_followerTrans.Position = entity.m_targetPosition;
                return;
            }
            var isNear = distance < entity.m_maxIdleDistance;
            var factor = distance >= entity.m_minFollowDistance ? entity.m_speedBonus
                : isNear ? 1 - (entity.m_followSpeedAcceleration * (entity.m_maxIdleDistance - distance) / entity.m_baseFollowSpeed) : 1;
            var step = entity.GetMoveDir(factor) * Clock.Delta;
            if (isNear && step.Length() >= distance)
            {
                entity.ChangeFollowerPostion(default);
                entity.m_followerTrans.Rotation = entity.View!.m_currentTrans!.Rotation;
                entity.m_fsm.ChangeState(ShenqiIdleState.Instance);
                return;
            }
            entity.ChangeFollowerPostion(step);
        }
    }

    public sealed class ShenqiAttackState : FSMBaseState<ShenqiAttackState, ShenqiFollowComponent>
    {
        private const float Seconds = 0.70710677f;

        public override void Enter(ShenqiFollowComponent entity) => entity._attack_timer_seq = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                entity._attack_timer_seq = 0;
                entity.m_fsm.ChangeState(ShenqiFollowState.Instance);
            },
            Seconds);

        public override void Execute(ShenqiFollowComponent entity)
        {
            if (entity.m_defender_actor?.viewComponent is { } defender)
            {
                entity.SetFollowerForward(defender.position);
            }
        }

        public override void Exit(ShenqiFollowComponent entity) => entity.StopAttackTimer();
    }
}
