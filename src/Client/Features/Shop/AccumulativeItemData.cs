namespace Client;

/// <summary>A reward for the sum of all purchases.</summary>
public sealed record AccumulativeItemData(ResLeiChongItem m_tableConfig)
{
    public bool m_canGet => AccumulativeChargeSys.Instance.GetTotalChargeNum() >= m_tableConfig.condition;

    public bool m_hasGot => AccumulativeChargeSys.Instance.HasRewardGot(m_tableConfig.ID);

    public AccumulativeRewardState m_rewardState =>
        !m_canGet ? AccumulativeRewardState.Charge : m_hasGot ? AccumulativeRewardState.Got : AccumulativeRewardState.CanGet;

    public float m_progress => (float)AccumulativeChargeSys.Instance.GetTotalChargeNum() / m_tableConfig.condition;
}
