namespace Client;

public sealed class IdleEvent : TStateEvent<IdleEvent>
{
    /// <summary>Ends what the actor does, whatever it is.</summary>
    public bool IsForce;

    public override int GetStateType() => ActorStateType.Idle;
}

/// <summary>Walk in a direction.</summary>
public sealed class MoveEvent : TStateEvent<MoveEvent>
{
    public Vector3 m_MoveDir;

    /// <summary>The actor's own speed when it is no number.</summary>
    public float m_MoveSpeed = float.NaN;

    /// <summary>Go on until told otherwise.</summary>
    public bool m_keepMoving;

    public override int GetStateType() => ActorStateType.Move;
}

/// <summary>A skill button was pressed or let go.</summary>
public sealed class SkillEvent : TStateEvent<SkillEvent>
{
    public CCombo? m_Combo;
    public bool IsRelease;

    public override int GetStateType() => ActorStateType.Skill;
}

public sealed class MonsterSkillEvent : TStateEvent<MonsterSkillEvent>
{
    public CSkill? m_skill;

    /// <summary>The server's number for the cast; -1 for a cast of this client.</summary>
    public int m_SkillSeq = -1;

    public bool m_IsNetWork;

    public override int GetStateType() => ActorStateType.Skill;
}

/// <summary>A hit, or the loss of control.</summary>
public sealed class DamageEvent : TStateEvent<DamageEvent>
{
    public CAttackedInfo? attackInfo;
    public DamageStateType damageType;

    public override int GetStateType() => ActorStateType.Damage;
}

public sealed class DeadEvent : TStateEvent<DeadEvent>
{
    public SceneActor? killer;

    public override int GetStateType() => ActorStateType.Dead;
}

/// <summary>A monster makes its entrance.</summary>
public sealed class AppearEvent : TStateEvent<AppearEvent>
{
    public override int GetStateType() => ActorStateType.Appear;
}
