namespace Client;

public sealed class IdleEvent : TStateEvent<IdleEvent>
{
    /// <summary>The sender insists. No state refuses to stand, so it changes nothing.</summary>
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

/// <summary>Others move the actor, or nobody does.</summary>
public sealed class UnControlEvent : TStateEvent<UnControlEvent>
{
    public override int GetStateType() => ActorStateType.UnControl;
}

public sealed class VictoryEvent : TStateEvent<VictoryEvent>
{
    public CCombo? m_Combo;

    public override int GetStateType() => ActorStateType.Victory;
}

/// <summary>Slide down a rope.</summary>
public sealed class ZiplineEvent : TStateEvent<ZiplineEvent>
{
    /// <summary>Which rope of the map.</summary>
    public int pass;
    public int batch;

    public override int GetStateType() => ActorStateType.Zipline;
}

/// <summary>A duel is lost.</summary>
public sealed class FailEvent : TStateEvent<FailEvent>
{
    public override int GetStateType() => ActorStateType.Fail;
}

/// <summary>Ride along a route to see the land.</summary>
public sealed class SightseeingEvent : TStateEvent<SightseeingEvent>
{
    public int routeId;

    public override int GetStateType() => ActorStateType.Sightseeing;
}

/// <summary>The actor has mounted or dismounted: what it does goes on, in another pose.</summary>
public sealed class RideMountStateEvent : TStateEvent<RideMountStateEvent>;
