namespace Client;

/// <summary>How far the player is with one of today's activities.</summary>
[ScriptVisible]
public sealed class DailyStatus
{
    public DailyStateType m_state = DailyStateType.DST_CanGoahead;

    /// <summary>How often it was done today; -1 for one without a limit that the server doesn't count.</summary>
    public int m_progress;

    public int m_totaltimes;

    /// <summary>The table's own row, so that all see a schedule that the server has sent.</summary>
    public ResCampaign? m_res;

    public DailyStatus() { }

    public DailyStatus(int id, int progress, int totaltimes, DailyStateType state)
    {
        if ((m_res = TableLoader.Instance.Find<ResCampaign>(id)) != null)
        {
            (m_progress, m_totaltimes) = (progress, totaltimes);
            m_state = m_res.attentNum == 0 ? DailyStateType.DST_CanGoahead : progress >= m_res.attentNum ? DailyStateType.DST_Finished : state;
        }
    }

    /// <summary>-1 without a limit.</summary>
    public int GetLeftTime() => m_res?.attentNum >= 1 ? m_res.attentNum - m_progress : -1;
}
