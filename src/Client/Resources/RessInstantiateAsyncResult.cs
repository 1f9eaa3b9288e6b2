namespace Client;

/// <summary>An instance on its way, to be found again by its number.</summary>
public sealed class RessInstantiateAsyncResult
{
    private static int REQ_SEQ;

    public string? m_path;
    public int m_requestId;
    public EngineObject? m_instance;

    public int GenerateReqID() => m_requestId = ++REQ_SEQ;

    public void ResetState() => (m_path, m_instance) = (null, null);
}
