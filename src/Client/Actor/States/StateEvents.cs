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

/// <summary>Walk to a destination, or to several one after another.</summary>
public sealed class NavEvent : TStateEvent<NavEvent>
{
    /// <summary>The actor's own speed when it is no number.</summary>
    public float m_MoveSpeed = float.NaN;
    public Vector3 m_desPos;

    /// <summary>So near counts as there.</summary>
    public float m_stopDis = 0.5f;
    public SceneNavType m_navType;

    /// <summary>Go to the points of the list in place of <see cref="m_desPos"/>.</summary>
    public bool m_IsMutiPos;
    public List<Vector3>? m_desPosList;
    public int m_curdesPosIndex;

    public override int GetStateType() => ActorStateType.Move;

    public Vector3 GetCurDesPos() =>
        m_IsMutiPos && m_desPosList != null && m_curdesPosIndex < m_desPosList.Count ? m_desPosList[m_curdesPosIndex] : m_desPos;

    /// <summary>Goes on to the next point; false behind the last.</summary>
    public bool MoveNext() => m_desPosList != null && ++m_curdesPosIndex < m_desPosList.Count;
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
