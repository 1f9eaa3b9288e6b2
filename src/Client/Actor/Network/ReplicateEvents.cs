namespace Client;

// From the area server: what an actor of another client or of the server does.

/// <param name="m_Pos">Where it was.</param>
/// <param name="m_Dir">Its heading as it travels in messages.</param>
/// <param name="m_Speed">Metres a second; 0 when it stands.</param>
public record struct ReplicateMoveEvent(Vector3 m_Pos, int m_Dir, float m_Speed) : CommandEvent;

public record struct ReplicateStateEvent(SCActivityViewActState m_State) : CommandEvent;

public struct ReplicateDamageEvent : CommandEvent
{
    public long m_DamageValue;
    public SceneActor? m_AttackerActor;
    public float m_PaBodyValue;
    public int m_DamageID;
    public bool m_IsCrit;
    public long m_CurrentHp;
    public int m_CurrentPaValue;
}

public record struct ReplicateHpChangeEvent(long m_CurrentHp) : CommandEvent;

/// <summary>A walk along a path, as the server saw it at <see cref="m_Time"/>.</summary>
public sealed class ReplicateMonsterMoveEvent(SCAImonsterMove move) : CommandEvent
{
    public Vector3 m_Pos = move.posNow.ToMetres();
    public float m_Speed = move.speed / 100f;

    /// <summary>Server seconds.</summary>
    public double m_Time = move.time;

    public readonly Queue<Vector3> m_DesPoses = new(move.path.Select(point => point.ToMetres()));
}

/// <summary>The server lets a monster cast a skill.</summary>
public struct ReplicateMonsterSkillEvent : CommandEvent
{
    public int m_SkillSeq;

    /// <summary>The direction it looks in.</summary>
    public Vector3 m_Rotation;

    public int m_SkillID;
    public SceneActor? m_Target;
    public Vector3 m_PosNow;
}

/// <summary>Who reports where the monster's skills take it.</summary>
public record struct ReplicateSendActorChange(SceneActor? m_SendActor) : CommandEvent;
