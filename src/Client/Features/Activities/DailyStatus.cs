namespace Client;

/// <summary>How far the player is with one of today's activities.</summary>
[ScriptVisible]
public sealed class DailyStatus
{
    public DailyStateType m_state;
    public int m_progress;
    public ResCampaign? m_res;
}
