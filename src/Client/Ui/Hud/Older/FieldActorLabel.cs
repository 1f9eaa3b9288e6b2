namespace Client;

/// <summary>The label of one actor. Records are reused.</summary>
public sealed class FieldActorLabel : ActorLableBase
{
    public SceneActor? m_SceneActor;
    public TarvoParticleScaler? m_particleScaler;
    public string strGuildName = "";

    /// <summary>The icon of each kind of thing that the hero carries for a task; only he has any.</summary>
    public Dictionary<int, Node>? m_taskItemTrans;

    public void Init(SceneActor rtMonsterData, Node nameTrans)
    {
        (m_SceneActor, m_nameTrans, m_particleScaler) = (rtMonsterData, nameTrans, nameTrans.Get<TarvoParticleScaler>());
        (strGuildName, m_taskItemTrans) = (rtMonsterData.attributeComponent.GetGuildName(), rtMonsterData.m_IsHero ? [] : null);
    }

    public void Reset()
    {
        m_nameTrans = null;
        m_taskItemTrans = null;
        m_particleScaler = null;
        m_SceneActor = null;
        m_title = null;
    }
}
