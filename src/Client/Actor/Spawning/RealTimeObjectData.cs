namespace Client;

/// <summary>Where and how something stands that a row puts on an open map.</summary>
public abstract class RealTimeObjectData
{
    public Vector3 m_bornPos, m_Rotation;
    public Vector3 m_scale = Vector3.One;
    public bool m_IsSinglePlot;

    /// <summary>The server's number for this life, and the actor's id.</summary>
    public long m_svrSeq;
    public int m_level;
}
