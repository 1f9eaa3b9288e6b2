/*
 * Plays an actor's death and decides what becomes of the body. EnterState raises the events and
 * effects and starts the animation; Update waits until that has stopped, then either marks a
 * player as waiting for revival or destroys the actor, a boss only after Sink has lowered it. The
 * two flags and m_floatDownTime carry this progress from frame to frame, so EnterState resets them
 * for each death. ReplicateState takes a shorter path: it only plays the animation, without
 * effects, events or resets.
 */
namespace Client;

/// <summary>The actor dies. A player lies until he is revived; all others leave the scene.</summary>
public sealed class DeadState : ActorState
{
    private const string ReviveKey = "9";
    private const float SinkSeconds = 1, SinkSpeed = 1.3f;

    /// <summary>Monsters of this type vanish without an effect.</summary>
    private const int PlainType = 1;

    /// <summary>The player's fall was told, and he lies there until something gets him up.</summary>
    public bool m_waitForRevive { get; private set; }

    /// <summary>
    /// Game time at which the body began to sink; 0 means that it has not begun.
    /// </summary>
    private float m_floatDownTime;
    private bool m_stateEnd;

    private ActorViewComponent View => m_Owner.viewComponent;

    /// <summary>
    /// Passes only a skill event whose combo has ReviveKey as its trigger key. Any other event, or
    /// one without a combo, fails the pattern and the actor stays dead.
    /// </summary>
    public static bool CanLeaveDeath(ActorState nextState, IStateEvent ev) => ev is SkillEvent { m_Combo.m_triggerKey: ReviveKey };

    /// <summary>
    /// State types are combined as bit flags, and one less than a single bit is all the bits below
    /// it: 8 - 1 = 7 covers 4, 2 and 1. The rule thus holds for the states whose flags lie below
    /// Zipline's.
    /// </summary>
    public override void Create() => StateLeaveTransit(ActorStateType.Zipline - 1, CanLeaveDeath);

    public override int GetStateType() => ActorStateType.Dead;

    public override bool IsStateEnded() => m_stateEnd;

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        // The event is shared, and what follows may kill others.
        var killer = (evt as DeadEvent)?.killer;
        m_Owner.SendActorComponentEvent(ClearAttackEvent.Default);
        (m_waitForRevive, m_stateEnd, m_floatDownTime) = (false, false, 0);
        if (m_Owner.m_IsHero)
        {
            MountSys.Instance?.ChangeRideState(false, true, null);
            DamageState.Cry(m_Owner, "death", default);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_collection_ui_window, false);
        }
        else
        {
            FallAsOther();
        }
        m_Owner.m_ActorController?.ResetHeight();
        // A pet, or an actor killed again while dead, is removed without a new state message or
        // animation. For a player HandleDeath does nothing, so he goes on lying; as
        // m_waitForRevive was just reset, Update tells his fall once more.
        if (m_Owner.attributeComponent.m_PetData != null || preState == this)
        {
            HandleDeath();
        }
        else
        {
            SendState();
            PlayDeath();
        }
        if (evt is DeadEvent)
        {
            EventSys.Instance.AddEventNow(Event.ActorFallDown, killer, m_Owner);
        }
        else
        {
            Log.Error("deadevt is null");
        }
    }

    public override void ReplicateState(object? param) => PlayDeath();

    public override void Update(float deltaTime)
    {
        m_stateEnd = false;
        // LeftDeadBody keeps the body in the scene, as neither removal nor sinking is reached
        // below.
        if (m_Owner.attributeComponent.LeftDeadBody || !View.m_AnimationContext.IsStop(0))
        {
            return;
        }
        if (m_Owner is PlayerActor)
        {
            // The flag makes the event go out once for each death, though Update comes by here on
            // every frame.
            if (!m_waitForRevive)
            {
                m_waitForRevive = true;
                EventSys.Instance.AddEventNow(Event.PlayerFallDown, m_Owner);
            }
        }
        else if (m_Owner.GetActorComponent<ActorBossComponent>() == null || Sink(deltaTime))
        {
            // Without a boss component the actor gets here as soon as the animation stops; a boss
            // has Sink called on each frame until it returns true.
            HandleDeath();
            m_stateEnd = true;
        }
    }

    public void AddDeathFx(string fxName)
    {
        if (fxName.Length > 0)
        {
            m_Owner.SendActorComponentEvent(new AddFxEvent { fxName = fxName, lifeTime = 1, position = View.position });
        }
    }

    /// <summary>Takes all but players out of the scene.</summary>
    public void HandleDeath()
    {
        if (m_Owner is PlayerActor)
        {
            return;
        }
        if (m_Owner.attributeComponent.m_PetData is { } pet)
        {
            EventSys.Instance.AddEventNow(pet.m_carriaerRid == CAccMgr.Instance.RID ? Event.PetDead : Event.PetDead_Others, m_Owner.m_SerialID, 0);
        }
        ActorManager.Instance.Destroy(m_Owner.m_SerialID, false);
    }

    private void PlayDeath()
    {
        // If no animation starts there is nothing for Update to wait on, so the actor is removed
        // right away. A player stays, since HandleDeath returns early for him.
        if (!View.m_AnimationContext.PlayDeath(1))
        {
            HandleDeath();
        }
    }

    private void FallAsOther()
    {
        if (m_Owner.attributeComponent.creatureData is MonsterData monster)
        {
            // Monsters of boss quality and of PlainType skip the effect only; their death sound
            // below is still played.
            if (monster.m_quality != Constants.BOSS_MIN_QUALITY && monster.m_type != PlainType)
            {
                AddDeathFx(monster.m_deathEffect);
            }
            if (monster.m_deadVoise.Length > 0)
            {
                AudioSys.Instance.PlayEffect(monster.m_deadVoise, View.position);
            }
        }
        EventSys.Instance.AddEvent(Event.CheckTimerNextMoster);
        m_Owner.GetActorComponent<ActorCreatureComponent>()?.HandleDeath();
        if (m_Owner is NPCActor && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleClimbeTower)
        {
            SingleClimbeTowerMap.Instance.SetEnterState(true);
        }
    }

    /// <summary>True when the body is gone. Its model is left as the next one needs it.</summary>
    private bool Sink(float deltaTime)
    {
        // The first call only notes the time and hides collider and shadow; the body starts to
        // move on the next one.
        if (m_floatDownTime == 0)
        {
            m_floatDownTime = GameRoot.m_gameTime;
            View.IsEnableCollider(false);
            View.HideShadow(false);
            return false;
        }
        if (GameRoot.m_gameTime - m_floatDownTime <= SinkSeconds)
        {
            // Scaled by deltaTime, the depth hardly depends on the frame rate: 50 frames of 0.02 s
            // lower it by 0.026 each, 1.3 in all.
            View.position -= Vector3.UnitY * (SinkSpeed * deltaTime);
            return false;
        }
        View.IsEnableCollider(true);
        View.ShowShadow();
        return true;
    }
}
