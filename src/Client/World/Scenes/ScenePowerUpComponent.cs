namespace Client;

/// <summary>What makes the hero stronger within a level, step by step, and how much of it he has bought.</summary>
public sealed class ScenePowerUpComponent : ISceneComponent
{
    private const int OnlineMaps = 1;

    private readonly Dictionary<int, int> m_buffBoughtTimes = [];
    private Dictionary<int, List<ResBufferShop>> m_bufferGroup = [];

    public bool isUpdate => false;

    /// <summary>What the current map offers.</summary>
    public List<ResMapPowerUpBuffer> m_powerups { get; } = [];

    /// <summary>The buff of the last step bought, by group.</summary>
    public Dictionary<int, ResBuff?> m_currentAddedBuff { get; } = [];

    public void Init() => m_bufferGroup = TableLoader.Instance.All<ResBufferShop>().OrderBy(step => step.ID).GroupBy(step => step.Group)
        .ToDictionary(group => group.Key, group => group.ToList());

    public void PreEnter()
    {
        m_buffBoughtTimes.Clear();
        m_powerups.Clear();
        var maps = MapMgr.Instance;
        if (!maps.CheckIsPublicMap())
        {
            m_powerups.AddRange(TableLoader.Instance.All<ResMapPowerUpBuffer>()
                .Where(row => row.mapType == OnlineMaps == maps.CurrentMapIsOnlion && row.mapID == maps.CurrentMapID));
        }
    }

    public void QuickEnter() { }

    public void Enter() { }

    public void Update() { }

    public void Leave()
    {
        m_powerups.Clear();
        m_buffBoughtTimes.Clear();
        m_currentAddedBuff.Clear();
    }

    public int GetTimesBuffBought(int buffShopGroup) => m_buffBoughtTimes.GetValueOrDefault(buffShopGroup);

    public void AddBuffBoughtTimes(int buffshopGroup) => m_buffBoughtTimes[buffshopGroup] = GetTimesBuffBought(buffshopGroup) + 1;

    public int BuffCountInGroup(int group) => m_bufferGroup.GetValueOrDefault(group)?.Count ?? 0;

    /// <summary>The step to offer: the next one, or the last when all are bought.</summary>
    public ResBufferShop? AvailableBuffForGroup(int group, out int timeLeft, out int total)
    {
        var bought = GetTimesBuffBought(group);
        total = BuffCountInGroup(group);
        timeLeft = Math.Max(0, total - bought);
        return total == 0 ? null : m_bufferGroup[group][Math.Min(bought, total - 1)];
    }

    /// <summary>The server has sold a step.</summary>
    public void DidBuyBuff(ResBufferShop buffShop)
    {
        AddBuffBoughtTimes(buffShop.Group);
        m_currentAddedBuff[buffShop.Group] = TableLoader.Instance.Find<ResBuff>(buffShop.buff);
        EventSys.Instance.AddEvent(Event.PowerUpBuffUpdated);
        EventSys.Instance.AddEvent(Event.LianZhanKillNumUpdated);
        EventSys.Instance.AddEvent(Event.ShilianKillNumUpdate);
    }
}
