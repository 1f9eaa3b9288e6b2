namespace Client;

// What happens to an actor in a fight.

/// <summary>A skill starts.</summary>
public struct PlayAttackEvent : IActorComponentEvent
{
    public CSkill m_CurrentCombo;
    public bool m_IsNetworkEvent;
    public int m_SkillSeq;
    public int m_ClearSkillSeq;
    public float m_chargePercent;
    public bool m_isChargeSkill;
    public bool m_isBuff;
}

/// <summary>Ends the skill in progress and clears what its steps left. Start from <see cref="Default"/>.</summary>
/// <param name="m_isForceIdle">Stand idle afterwards.</param>
/// <param name="m_clearSeq">The cast whose effects go; all when negative.</param>
public record struct ClearAttackEvent(bool m_isForceIdle, int m_clearSeq) : IActorComponentEvent
{
    public static ClearAttackEvent Default => new(false, -1);
}

/// <summary>A hit, told first to who struck and then to who was struck.</summary>
/// <param name="isHitOrHited">The receiver struck.</param>
/// <param name="damageValue">What it did.</param>
/// <param name="isCrit">It was critical.</param>
/// <param name="sceneActor">The other side.</param>
public record struct HitEvent(bool isHitOrHited, float damageValue, bool isCrit, SceneActor? sceneActor) : IActorComponentEvent;

/// <summary>Damage that the server has decided.</summary>
public struct DamageValueEvent : IActorComponentEvent
{
    public SceneActor? m_Attacker;
    public long m_DamageValue;
    public float m_PAValueChanged;
    public int m_DamageID;
    public bool m_IsCrit;
    public long m_CurrentHp;
    public int m_CurrentPaValue;
}

public record struct QueueEffectEvent(BaseEffectInfo m_data) : IActorComponentEvent;

public record struct EffectEvent(BaseEffectInfo m_data, bool m_isStart, bool m_isForceStop) : IActorComponentEvent;

/// <summary>The animation holds for a moment as a hit lands.</summary>
public record struct ActorPauseAnimationEvent(CAttackedInfo m_pauseInfo) : IActorComponentEvent;

/// <summary>The skills or their cooldowns have changed.</summary>
public record struct ActorRefreshSkillEvent : IActorComponentEvent;

public record struct ActorClearRageEvent : IActorComponentEvent;

/// <summary>The boss is broken and staggers.</summary>
public record struct StartCollapseEvent : IActorComponentEvent;

public record struct EndCollapseEvent : IActorComponentEvent;

public record struct DeathEvent(SceneActor? killer) : IActorComponentEvent;
