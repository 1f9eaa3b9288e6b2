namespace Client;

/// <summary>A template while it is adapted to a language.</summary>
public sealed class LocalOBContainer(EngineObject? loaded)
{
    public EngineObject? m_objectOrginal = loaded;
    public Node? m_objectClone;

    public EngineObject? m_object => m_objectClone ?? m_objectOrginal;

    public void Destory()
    {
        m_objectClone?.Destroy();
        (m_objectOrginal, m_objectClone) = (null, null);
    }
}
