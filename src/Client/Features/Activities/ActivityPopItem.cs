namespace Client;

/// <summary>An announcement with a picture.</summary>
/// <param name="m_name">The picture's file.</param>
public sealed record ActivityPopItem(int m_id, int m_rank, string m_name, int m_sysID, int m_actID)
{
    /// <summary>The player doesn't want to see it.</summary>
    public bool m_skip { get; set; }
}
