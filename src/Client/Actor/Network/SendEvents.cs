namespace Client;

// To the area server: what an actor of this client does.

/// <summary>The actor walks in a direction, or stands still at speed 0.</summary>
/// <param name="m_MoveDir">Where to, in the world.</param>
/// <param name="m_MoveSpeed">Metres a second.</param>
/// <param name="m_SendNow">Tell the server even if little has changed.</param>
public record struct SendMoveEvent(Vector3 m_MoveDir, float m_MoveSpeed, bool m_SendNow = false) : CommandEvent;

/// <summary>The next move is told whatever it is.</summary>
public record struct SendMoveNow : CommandEvent;

/// <summary>A hit that this client has reckoned.</summary>
public struct SendDamageEvent : CommandEvent
{
    public SceneActor? m_AttackerActor;
    public SceneActor? m_AttackedActor;
    public int m_SkillID;
    public int m_SkillStep;
    public bool m_IsCrit;
    public int m_DamageValue;
    public float m_PaBodyValue;
}

/// <summary>A buff takes effect or ends.</summary>
public record struct SendBuffEvent(bool m_IsAddBuff, int m_BuffID, long m_FromActor, long m_TargetActor, List<long>? m_TargetActorList = null)
    : CommandEvent;

/// <summary>A monster's skill has ended.</summary>
public record struct SendMonsterSkillMoveEvent(int m_SkillSeq) : CommandEvent;
