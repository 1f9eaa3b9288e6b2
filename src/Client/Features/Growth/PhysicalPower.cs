namespace Client;

/// <summary>The hero's stamina, counted on between the server's words. These come as the count of its item in the bag.</summary>
public sealed class PhysicalPower
{
    private const int SecondsForPoint = 360;

    private int m_byTime;
    private PowerTime m_powerTime = new(100, SecondsForPoint, 1, 10, null);

    public static PhysicalPower Instance { get; } = new();

    public int m_MaxBuyTime { get; private set; } = 5;

    public bool m_FinishedLoading { get; private set; }

    public static PhysicalPower CreateInstance() => Instance;

    /// <summary>What the levels from the old one up to below the new one give.</summary>
    public static int GetAddPower(int oldLv, int newLv) =>
        Enumerable.Range(oldLv, Math.Max(newLv - oldLv, 0)).Sum(level => TableLoader.Instance.Find<Role>(level)?.physical ?? 0);

    public int getPhysical() => m_powerTime.CurValue;

    public int Add(int num)
    {
        m_powerTime.Add(num);
        return getPhysical();
    }

    /// <summary>Takes over the server's figure.</summary>
    public void Set(int num) => m_powerTime.Set(num);

    public int getMaxPhysicalNum() => m_powerTime.MaxValue;

    public void UpdateMaxPhysical(int data) => m_powerTime.MaxValue = data;

    /// <summary>How often stamina was bought today.</summary>
    public int getbyTime() => m_byTime;

    public void AddBuyTime() => m_byTime++;

    public int getMaxByTime() => m_MaxBuyTime = TableLoader.Instance.Find<VIP>(VipSys.Instance.GetVipLv())?.physicallimit ?? 0;

    public string getNextTime() => m_powerTime.NextTimeStr;

    public string getFullTime() => m_powerTime.FullTimeStr;

    /// <summary>Asks where stamina and its limit stand for this hero.</summary>
    public void Request() => CFuBenSys.AskRecord(record =>
    {
        if (record.power is { } power)
        {
            LoadDate(power);
        }
    });

    public void LoadDate(Power power)
    {
        m_powerTime = new(power.maxNum, SecondsForPoint, power.num, power.nexttime, Event.UI_Msg_ChangeMoneyAnim);
        (m_byTime, m_MaxBuyTime, m_FinishedLoading) = (power.times, 1, true);
    }
}
