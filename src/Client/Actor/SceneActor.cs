namespace Client;

/// <summary>An actor with looks, attributes, a state machine and network commands: in fact every actor.</summary>
public abstract class SceneActor : BaseSceneActor
{
    private const int HpBarRadiusConstant = 904002;
    private const float DefaultMoveSpeed = 6.525f;

    /// <summary>The controller on the model; none without a model.</summary>
    public ActorController? m_ActorController;

    /// <summary>The model can play its animations.</summary>
    public bool m_animatorReady;

    /// <summary>Stands in a window, not in the scene.</summary>
    public bool m_IsPreview;

    private float m_showHpBarRadiusSQ;

    /// <summary>Whether the last refresh found the hero near enough for the bar; null before the first.</summary>
    private bool? m_showHPState;

    private bool m_nameObjectStatus;
    private bool m_IsShield;

    /// <summary>The class of state machine that runs while the model is there.</summary>
    public abstract Type StateMachineType { get; }

    public ActorViewComponent viewComponent { get; private set; } = null!;

    public ActorAttributeComponent attributeComponent { get; private set; } = null!;

    public ActorCommandComponent m_ActorCommandComponent { get; private set; } = null!;

    public ActorStateMachineComponent StateMachineComponent { get; private set; } = null!;

    public ActorStateMachine? ActiveStateMachine => StateMachineComponent.GetActiveStateMachine();

    public ActorState? ActiveState => StateMachineComponent.ActiveState;

    /// <summary>An <see cref="ActorStateType"/>; 0 without an active state.</summary>
    public int StateType => StateMachineComponent.StateType;

    public PointType pointType
    {
        get => attributeComponent.pointType;
        set => attributeComponent.pointType = value;
    }

    /// <summary>A copy of the hero that he has to beat.</summary>
    public bool ImageFlag => m_SerialID != 0 && LimitBreakSys.Instance.ImageRid == m_SerialID;

    /// <summary>A player of whom only the name is shown. His pet goes with him.</summary>
    public bool NameObjectStatus
    {
        get => m_nameObjectStatus;
        set
        {
            m_nameObjectStatus = value;
            ShieldPet();
        }
    }

    /// <summary>Not shown, by the player's wish or a rule of the place.</summary>
    public virtual bool IsShield
    {
        get => m_IsShield;
        set
        {
            if (m_IsShield != value)
            {
                m_IsShield = value;
                HandleSendEvent();
                ShieldPet();
            }
        }
    }

    public override void Init()
    {
        viewComponent = GetActorComponent<ActorViewComponent>()!;
        attributeComponent = GetActorComponent<ActorAttributeComponent>()!;
        m_ActorCommandComponent = GetActorComponent<ActorCommandComponent>()!;
        StateMachineComponent = GetActorComponent<ActorStateMachineComponent>()!;
        var radius = ConstantsData.GetValue(HpBarRadiusConstant);
        m_showHpBarRadiusSQ = radius * radius;
    }

    public override void Update()
    {
        if (!GameActorManager.ThisInstance.IsPause)
        {
            base.Update();
            m_ActorController?.ActorUpdate();
        }
    }

    public override int RefreshDistSign(Vector3 heroPos)
    {
        var distance = Vector3.DistanceSquared(heroPos, viewComponent.position);
        if (m_DistHeroSq == 0)
        {
            m_DistHeroSq = distance;
        }
        m_DistHeroSign = MathF.Sign(m_DistHeroSq - distance);
        m_DistHeroSq = distance;
        if (m_showHpBarRadiusSQ > 0 && m_showHPState != distance < m_showHpBarRadiusSQ)
        {
            m_showHPState = distance < m_showHpBarRadiusSQ;
            EventSys.Instance.AddEventNow(m_showHPState.Value ? Event.ActorInShowHpBar : Event.ActorOutShowHpBar, this);
        }
        return m_DistHeroSign;
    }

    public virtual float GetMoveSpeed() => DefaultMoveSpeed;

    public virtual bool CanShowHpbar() => m_DistHeroSq < m_showHpBarRadiusSQ;

    /// <summary>The animation that the wings play; null without wings.</summary>
    public virtual string? GetWingAniName() => null;

    public override void NotifyInst()
    {
        var model = gameObject!;
        m_ActorController = model.Get(ControllerType) as ActorController ?? (ActorController)model.Add(ControllerType);
        m_ActorController.AttachActor(this);
        base.NotifyInst();
        if (model.Find("MeshRenderer") is { } meshes)
        {
            meshes.Layer = viewComponent.layer;
        }
        HandleSendEvent();
    }

    public override void NotifyUnInst()
    {
        base.NotifyUnInst();
        m_ActorController?.DetachActor();
        m_ActorController = null;
    }

    public override void NotifyInSight()
    {
        base.NotifyInSight();
        if (m_IsActive && StateType is not (ActorStateType.UnControl or ActorStateType.Appear) && !GuildSys.Instance.IsInXiwu() && !ImageFlag)
        {
            GoIdle();
        }
    }

    /// <summary>The server tells that it has fallen.</summary>
    public void Die(SceneActor? killer)
    {
        if (ActiveStateMachine != null || this is PlayerActor || pointType == PointType.PT_Pet)
        {
            SendStateEvent(new DeadEvent { killer = killer });
            return;
        }
        // Out of sight it has no states to die in. It must not stand there when the hero comes back.
        EventSys.Instance.AddEventNow(Event.ActorFallDown, killer, this);
        ActorManager.Instance.Destroy(m_SerialID, false);
    }

    /// <summary>Asks for a state; the active one decides.</summary>
    public void SendStateEvent(IStateEvent stateEvent) => SendActorComponentEvent(new ActorComponentToStateEvent(stateEvent));

    /// <summary>Makes the actor stand.</summary>
    public void GoIdle()
    {
        IdleEvent.Default.IsForce = true;
        SendStateEvent(IdleEvent.Default);
    }

    /// <summary>Tells all parts of the looks whether they are hidden.</summary>
    public void HandleSendEvent()
    {
        SendActorComponentEvent(new ActorDisappearEvent(m_IsShield));
        SendActorComponentEvent(new ActorHideWeaponEvent(m_IsShield));
        SendActorComponentEvent(new ActorHideWingEvent(m_IsShield));
        SendActorComponentEvent(new ActorHideShenqiEvent(m_IsShield));
    }

    private void ShieldPet()
    {
        if (attributeComponent.m_carryPetSeq != 0 && ActorManager.Instance.GetActorByID(attributeComponent.m_carryPetSeq) is NPCActor pet)
        {
            pet.IsShield = m_nameObjectStatus || m_IsShield;
        }
    }

    /// <summary>A reused actor starts unmeasured and unhidden, with no parts to tell yet.</summary>
    internal void BeginLife()
    {
        m_IsShield = m_IsHide = false;
        m_showHPState = null;
        m_DistHeroSq = m_LastRefreshSceneTime = 0;
    }
}
