namespace Client;

/// <summary>What only the hero does: casting a teleport, gathering, following the guiding arrow.</summary>
public sealed partial class ActorDealForHeroComponent : SceneActorComponent
{
    private static readonly EEventType[] HideArrow = [Event.UI_Msg_PeerlessBegin, Event.SceneTrigger_PlayerPlayAnim_Start, Event.ZipLineStart];
    private static readonly EEventType[] AllowArrow = [Event.UI_Msg_PeerlessEnd, Event.SceneTrigger_PlayerPlayAnim_Finish, Event.ZipLineFinish];

    private Action<bool>? m_teleportCallback;

    /// <summary>Seconds until the cast is done; null before it begins.</summary>
    private float? m_teleportCountDown;

    /// <summary>The cast does not end while the player reads; and it is over, but he still does.</summary>
    private bool _waitsForReader, _isHeldUp;

    /// <summary>He casts, and travels when that ends well.</summary>
    public bool IsSettingOut => m_teleportCallback != null;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    private static bool IsReading => TarvoWindowMgr.Instance?.KeepsFromTalking() == true;

    public override void Initialize()
    {
        var (hero, states) = (GetOwner(), GetActorComponent<ActorStateMachineComponent>()!);
        hero.RegisterComponentEvent<ArrowEvent>(HandleArrow);
        hero.RegisterComponentEvent<PlayerTeleportEvent>(HandleTeleport);
        states.m_OnPreEnterStateEvent.RegisterHandler(BeforeEnter);
        states.m_OnPreLeaveStateEvent.RegisterHandler(BeforeLeave);
        Array.ForEach(HideArrow, id => EventSys.Instance.AddHandler(id, ForbidArrow));
        Array.ForEach(AllowArrow, id => EventSys.Instance.AddHandler(id, AllowArrowAgain));
    }

    public override void UnInitialize()
    {
        TeleportInterrupt();
        var (hero, states) = (GetOwner(), GetActorComponent<ActorStateMachineComponent>()!);
        hero.RemoveHander(this);
        states.m_OnPreEnterStateEvent.UnRegisterHandler(BeforeEnter);
        states.m_OnPreLeaveStateEvent.UnRegisterHandler(BeforeLeave);
        EventSys.Instance?.RemoveHander(this);
        PutArrowsAway();
    }

    public override void Update(float deltaTime)
    {
        if ((m_teleportCountDown -= deltaTime) is not <= 0)
        {
            return;
        }
        if (_waitsForReader && IsReading)
        {
            if (!_isHeldUp)
            {
                _isHeldUp = true;
                EventSys.Instance.AddEvent(Event.UI_Msg_DisplayActionSchedule, false, null);
            }
        }
        else if (_isHeldUp && GetOwner().ActiveState is SkillState { CurrentCombo: { } combo })
        {
            // Whoever has closed one window may want to open the next.
            TeleportStart(combo);
        }
        else
        {
            OnTeleportFinish();
        }
    }

    public void TeleportStart(CCombo combo)
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_DisplayActionSchedule, true, combo.m_skill!.m_duration);
        (m_teleportCountDown, _isHeldUp) = (combo.m_skill.m_duration, false);
    }

    public void TeleportInterrupt() => EndTeleport(false);

    public void OnTeleportFinish()
    {
        EndTeleport(true);
        GetOwner().GoIdle();
    }

    private static void CheckCollectionInterrupt(ActorState? left, ActorState? next, bool reopen)
    {
        if (left is SkillState { CurrentCombo.m_triggerKey: SkillKey.Collect } && !WeaponKingSys.Instance.IsInWeaponKingCampaign
            && (LuaRootSys.Instance.GetLuaSystem("XunBaoSys")?.GetLuaData("m_isWabao") is true || TaskCollectionSys.Instance.TargetCollection != null))
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_InterruptCollection, reopen, next is DamageState);
        }
    }

    private void HandleTeleport(PlayerTeleportEvent evt)
    {
        if (!MapMgr.Instance.CanSwitchMap())
        {
            return;
        }
        TeleportInterrupt();
        if (evt.teleportFinishCallback != null)
        {
            SendActorComponentEvent(ClearAttackEvent.Default with { m_isForceIdle = true });
            (m_teleportCallback, _waitsForReader) = (evt.teleportFinishCallback, evt.WaitsForReader && !IsReading);
            EventSys.Instance.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.Transport, null);
        }
        else if (GetOwner().ActiveState is SkillState { CurrentCombo.m_triggerKey: SkillKey.Transport })
        {
            GetOwner().GoIdle();
        }
    }

    private void EndTeleport(bool isDone)
    {
        if (m_teleportCallback is { } callback)
        {
            (m_teleportCallback, m_teleportCountDown) = (null, null);
            EventSys.Instance.AddEvent(Event.UI_Msg_DisplayActionSchedule, false, null);
            callback(isDone);
        }
    }

    private void BeforeLeave(ActorState state, ActorState? next) => CheckCollectionInterrupt(state, next, false);

    private void BeforeEnter(ActorState state, ActorState? before, IStateEvent? evt)
    {
        CheckCollectionInterrupt(before, state, true);
        if (m_teleportCallback != null && evt is SkillEvent { m_Combo: { m_triggerKey: SkillKey.Transport } combo })
        {
            TeleportStart(combo);
        }
        else
        {
            TeleportInterrupt();
        }
    }
}
