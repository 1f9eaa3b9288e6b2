namespace Client;

/// <summary>Walks a townsman's round, and stops to talk.</summary>
public sealed class NPCAIAgent : BaseActorAIAgent
{
    public static readonly AITree<NPCAIAgent> Tree = new(1)
    {
        { 1, a => a.Rest(a.Point.stayTime / 1000), null, (a => a.m_NeedTalk, 2), (TimeIsUp, 4) },
        { 4, a => a.Move(), null, (a => a.ReachedTargetPos(), 3), (a => a.m_NeedTalk, 2) },
        { 3, a => a.PlayeAction(), null, (a => a.m_NeedTalk, 2), (a => a.ActionStateEnd(), 1) },
        { 2, Stand, null, (a => a.TalkEndToMove(), 4), (a => a.TalkEndToAction(), 3), (a => a.TalkEndToIdle(), 1) },
    };

    private const int OneWay = 1, BackAndForth = 2;

    private readonly List<ResNpcMovePos> m_movePosList = [];
    private ResNPC _row = null!;
    private int _point;
    private PatrolStatus m_CurrentPatrolStatus = PatrolStatus.Idle, m_PreviousPatrolStatus = PatrolStatus.Idle;
    private bool m_NeedTalk, m_isInTalking, m_isActionStateEnd;
    private bool isMoveForward = true;

    public enum PatrolStatus
    {
        None,
        Idle,
        Moving,
        InAction,
        Talking,
    }

    private ResNpcMovePos Point => m_movePosList[_point];

    private Vector3 m_PatroltargetPos => new(Point.x, Point.y, Point.z);

    private Vector3 m_moveDirection => Unit(Flat(m_PatroltargetPos - Place));

    private bool IsAtLastPoint => _point == m_movePosList.Count - 1;

    public override void AgentInit()
    {
        _row = m_actor.attributeComponent.sceneTableData!.m_sceneNPC!;
        var start = _row.bornPos[0];
        m_movePosList.AddRange([new() { x = start.x, y = start.y, z = start.z, stayTime = _row.bornPosTime }, .. _row.movePos]);
        SetSpeed();
        m_actor.RegisterComponentEvent<ActorClickEvent>(NeedTalk);
        m_actor.RegisterComponentEvent<NPCSelectedEvent>(OnSelected);
        EventSys.Instance.AddHandler(Event.CloseNPCTalk, OnCloseTalk);
        EventSys.Instance.AddHandler(Event.PatrolNpcInSight, OnInSight);
    }

    public override bool CanBehavior() => true;

    public override void OnStopAI()
    {
        base.OnStopAI();
        m_actor.UnRegisterComponentEvent<ActorClickEvent>(NeedTalk);
    }

    public override void Release()
    {
        m_actor.UnRegisterComponentEvent<ActorClickEvent>(NeedTalk);
        m_actor.UnRegisterComponentEvent<NPCSelectedEvent>(OnSelected);
        m_viewComponent.MoveWithoutCharactorController = false;
        EventSys.Instance?.RemoveHandleByEventType(Event.CloseNPCTalk, OnCloseTalk);
        EventSys.Instance?.RemoveHandleByEventType(Event.PatrolNpcInSight, OnInSight);
    }

    private void Become(PatrolStatus status) => (m_PreviousPatrolStatus, m_CurrentPatrolStatus) = (m_CurrentPatrolStatus, status);

    private void SetSpeed()
    {
        m_creatureData.SetValue(CreatureAttributeType.MoveSpeed, CreatureAttributeValueType.Original, _row.patrolSpeed / 1000);
        m_creatureData.SetValue(CreatureAttributeType.MoveSpeedAdd, CreatureAttributeValueType.Original, 1);
    }

    private void SetNpcIdleState()
    {
        m_viewComponent.m_AnimationContext.PlayIdle(1);
        SetIdleState();
    }

    /// <summary>After a talk the goal stays the same.</summary>
    private void GetNextTargetPos()
    {
        if (m_CurrentPatrolStatus == PatrolStatus.Talking || m_movePosList.Count < 2)
        {
            return;
        }
        if (_row.moveType == OneWay)
        {
            _point = IsAtLastPoint ? 0 : _point + 1;
            if (_point == 0)
            {
                SetNpcIdleState();
            }
        }
        else if (_row.moveType == BackAndForth)
        {
            isMoveForward = _point == 0 || (isMoveForward && !IsAtLastPoint);
            _point += isMoveForward ? 1 : -1;
        }
    }

    private void Move()
    {
        if (m_isInTalking)
        {
            return;
        }
        GetNextTargetPos();
        Become(PatrolStatus.Moving);
        if (_point != 0)
        {
            m_viewComponent.m_AnimationContext.PlayAnimator("run", 1);
        }
        m_viewComponent.Face(m_moveDirection);
        m_viewComponent.MoveWithoutCharactorController = true;
        SetMoveState(m_moveDirection);
        m_actor.SendActorComponentEvent(new NPCSelectedEvent(false));
    }

    private bool ReachedTargetPos()
    {
        if (!TarvoTools.IsGetPosition(Place, m_PatroltargetPos with { Y = Place.Y }, m_moveDirection, 1))
        {
            return false;
        }
        SetNpcIdleState();
        m_viewComponent.MoveWithoutCharactorController = false;
        return true;
    }

    private void PlayeAction()
    {
        Become(PatrolStatus.InAction);
        var animation = m_viewComponent.m_AnimationContext;
        m_isActionStateEnd = m_PreviousPatrolStatus == PatrolStatus.Talking || string.IsNullOrEmpty(Point.stayAction)
            || !animation.PlayAnimator(Point.stayAction, 1, callback: EndAction);
        Wait(animation.GetCurrentAnimatorStateInfo().Length + 1);
        if (IsAtLastPoint && _row.moveType == OneWay)
        {
            var (start, facing) = (_row.bornPos[0], _row.bornPos[1]);
            EndAction();
            m_viewComponent.position = new(start.x, start.y, start.z);
            m_viewComponent.EulerAngle = new(facing.x, facing.y, facing.z);
        }
    }

    private void EndAction()
    {
        SetNpcIdleState();
        m_isActionStateEnd = true;
    }

    /// <summary>A second click does not make him forget what he was doing.</summary>
    private void NeedTalk(ActorClickEvent clickEvent)
    {
        if (_row.clickState != 0)
        {
            m_NeedTalk = m_isInTalking = true;
            if (m_CurrentPatrolStatus != PatrolStatus.Talking)
            {
                Become(PatrolStatus.Talking);
            }
        }
    }

    /// <summary>An action that is cut short, or played where nobody looks, never tells of its end.</summary>
    private bool ActionStateEnd() => m_isActionStateEnd || TimeIsUp(this);

    private bool TalkEndToMove() => TalkEnds(PatrolStatus.Moving);

    private bool TalkEndToAction() => TalkEnds(PatrolStatus.InAction);

    private bool TalkEndToIdle() => TalkEnds(PatrolStatus.Idle);

    private bool TalkEnds(PatrolStatus before)
    {
        m_NeedTalk = m_isInTalking || m_PreviousPatrolStatus != before;
        return !m_NeedTalk;
    }

    private void OnCloseTalk() => m_isInTalking = false;

    /// <summary>The hero doesn't come after all.</summary>
    private void OnSelected(NPCSelectedEvent evt) => m_isInTalking &= evt.m_Selected;

    private void OnInSight(BaseSceneActor actor, bool isInSight)
    {
        if (actor == m_actor && isInSight && m_CurrentPatrolStatus == PatrolStatus.Moving)
        {
            SetSpeed();
            m_viewComponent.m_AnimationContext.PlayAnimator("run", 1);
        }
    }

    /// <summary>Coming into sight makes any actor stand, so one who is on his way is sent on.</summary>
    public override void Update(bool enable)
    {
        if (enable && m_CurrentPatrolStatus == PatrolStatus.Moving && !IsMoveState())
        {
            SetMoveState(m_moveDirection);
        }
    }
}
