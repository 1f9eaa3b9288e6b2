namespace Client;

/// <summary>How near the hero must be for an actor's model to be loaded, made and shown.</summary>
public sealed class ActorManagePolicy
{
    public float m_SightRadius { get; private set; }

    public float m_InstantiateRadius { get; private set; }

    public float m_AssetPrepareRadius { get; private set; }

    public float m_SightRadiusSQ => m_SightRadius * m_SightRadius;

    public float m_InstantiateRadiusSQ => m_InstantiateRadius * m_InstantiateRadius;

    public float m_AssetPrepareRadiusSQ => m_AssetPrepareRadius * m_AssetPrepareRadius;

    public void Set(float sightR, float instR, float prepareR) =>
        (m_SightRadius, m_InstantiateRadius, m_AssetPrepareRadius) = (sightR, instR, prepareR);
}
