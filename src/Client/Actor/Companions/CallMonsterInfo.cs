namespace Client;

/// <summary>A monster that an actor has summoned.</summary>
public sealed class CallMonsterInfo
{
    public SceneActor m_sceneActor = null!;
    public CallEnemy m_callEnemy = null!;

    /// <summary>Seconds of life left.</summary>
    public float m_liveTime;

    public long m_SerialID;
}
