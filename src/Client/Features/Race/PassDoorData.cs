namespace Client;

/// <summary>How far a rider of the race against robots has come.</summary>
public sealed class PassDoorData(int robotKey, int doorID, double curTime, int circleNum)
{
    private readonly int m_robotKey = robotKey;
    private int m_doorID = doorID;
    private double m_curTime = curTime;
    private int m_circleNum = circleNum;

    public PassDoorData() : this(0, -1, 0, 0) { }

    public PassDoorData(long robotSerial, int doorID, double curTime, int circleNum)
        : this(RideMatchSys.Instance.SingleModuleInstance?.GetRobotKeyBySerial(robotSerial) ?? 0, doorID, curTime, circleNum) { }

    /// <summary>0 for the hero.</summary>
    public int robotKey => m_robotKey;

    /// <summary>The last gate of this lap.</summary>
    public int doorID => m_doorID;

    /// <summary>When it was passed, in the server's milliseconds.</summary>
    public double curTime => m_curTime;

    public int circleNum => m_circleNum;

    /// <summary>The best comes first.</summary>
    public static int CompareData(PassDoorData x, PassDoorData y) => (y.circleNum, y.doorID, x.curTime).CompareTo((x.circleNum, x.doorID, y.curTime));

    public void Set(PassDoorData? data)
    {
        if (data != null)
        {
            (m_doorID, m_curTime, m_circleNum) = (data.m_doorID, data.m_curTime, data.m_circleNum);
        }
    }

    public bool CanSet(PassDoorData? data) => data != null && (data.m_doorID != m_doorID || data.m_circleNum != m_circleNum);
}
