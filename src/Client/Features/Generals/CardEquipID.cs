namespace Client;

/// <summary>The item that a piece of gear is, and the server's number for this very piece.</summary>
[ScriptVisible]
public sealed record CardEquipID(int m_id, long m_guid)
{
    public override int GetHashCode() => unchecked((int)m_guid + (m_id * 1000));
}
