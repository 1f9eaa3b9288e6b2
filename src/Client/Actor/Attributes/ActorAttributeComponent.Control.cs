namespace Client;

/// <summary>Dizziness, frost and silence.</summary>
public partial class ActorAttributeComponent
{
    private const float LongestDizziness = 5;

    private DamageStateType _damageState;
    private float m_dizinessTime;

    /// <summary>What keeps the actor from doing as it likes. A change is shown at once.</summary>
    public DamageStateType m_damageState
    {
        get => _damageState;
        set
        {
            if (_damageState == value)
            {
                return;
            }
            var old = _damageState;
            _damageState = value;
            var animation = GetOwner().viewComponent.m_AnimationContext;
            if (old != DamageStateType.CGS_None)
            {
                if (old != DamageStateType.CGS_Silence)
                {
                    animation.ResumeAnimation();
                }
                GetOwner().SendStateEvent(IdleEvent.Default);
                return;
            }
            if (value == DamageStateType.CGS_Silence)
            {
                return;
            }
            if (value == DamageStateType.CGS_Dizziness)
            {
                animation.PlayDizziness(1);
            }
            else
            {
                animation.PauseAnimation();
            }
            var damage = DamageEvent.Default;
            damage.damageType = value;
            GetOwner().SendStateEvent(damage);
        }
    }

    /// <summary>Bosses keep control until they collapse.</summary>
    public bool CantBeControlled => creatureData is MonsterData monster && monster.m_quality >= Constants.BOSS_MIN_QUALITY && !isInCollapse;

    public void UpdateAiTypeValue(int value)
    {
        if (creatureData is MonsterData monster)
        {
            monster.m_aiType = value;
        }
    }

    public void SetDizziness(bool on) => SetControl(DamageStateType.CGS_Dizziness, on);

    public void SetFrozen(bool on) => SetControl(DamageStateType.CGS_Frozen, on);

    public void SetSilence(bool on)
    {
        SetControl(DamageStateType.CGS_Silence, on);
        if (m_damageState == DamageStateType.CGS_Silence && !IsInPeerless && GetOwner().StateType == ActorStateType.Skill)
        {
            GetOwner().GoIdle();
        }
    }

    private void InitializeControl()
    {
        m_damageState = DamageStateType.CGS_None;
        m_dizinessTime = 0;
        isInCollapse = false;
    }

    private void SetControl(DamageStateType state, bool on)
    {
        if (on && CantBeControlled)
        {
            return;
        }
        if (IsInPeerless && GetOwner().m_IsHero)
        {
            // His great skill goes on; what holds him shows after it.
            _damageState = on ? state : DamageStateType.CGS_None;
            return;
        }
        if (GetOwner().StateType == ActorStateType.Dead)
        {
            return;
        }
        if (on)
        {
            SendActorComponentEvent(ClearAttackEvent.Default);
        }
        m_damageState = on ? state : DamageStateType.CGS_None;
    }

    /// <summary>Nobody stays dizzy for ever, should the end of a buff get lost.</summary>
    private void CheckDizzyState(float deltaTime)
    {
        if (!GetOwner().m_IsHero || m_damageState != DamageStateType.CGS_Dizziness)
        {
            m_dizinessTime = 0;
            return;
        }
        m_dizinessTime += deltaTime;
        if (m_dizinessTime > LongestDizziness)
        {
            var causes = GetActorComponent<ActorBuffComponent>()!.GetEffectBuffs().Where(buff => buff.Kind == BuffEffectType.BET_Dizziness)
                .Select(buff => $"  ID : {buff.m_id}  time : {buff.m_startTime}");
            Log.Error($"In Dizzy State Time : {m_dizinessTime}   Effect Buff : {string.Concat(causes)}");
            SetDizziness(false);
        }
    }
}
