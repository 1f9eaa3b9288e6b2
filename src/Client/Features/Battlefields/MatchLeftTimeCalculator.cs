namespace Client;

/// <summary>When fighters are next brought together.</summary>
public sealed class MatchLeftTimeCalculator
{
    private List<int> m_matchTimeList = [];
    private int m_timeInterval;

    public void SetMatchTimeList(List<int> ls) => m_matchTimeList = ls;

    public void SetMatchTimeInterval(int interval) => m_timeInterval = interval;

    /// <param name="timeAlreadyPast">Seconds since the hours began.</param>
    public int GetLeftTimeForMatch(int timeAlreadyPast)
    {
        Log.Info("jingzhou match, time already past: " + timeAlreadyPast);
        return timeAlreadyPast < ConstantsData.GetIntValue(EnumConstants.JingZhou_ApplyTime) && m_timeInterval != 0
            ? m_timeInterval - (timeAlreadyPast % m_timeInterval) : 0;
    }
}
