namespace Client;

/// <summary>An exchange of the breakthrough, and how often it can still be made.</summary>
public sealed record ServerLevelExchangeData(ResConversion config, int m_exchangeNum)
{
    public ResConversionID ID => config.ID;

    public bool m_isTimesUseUp => m_exchangeNum < 1;

    public bool m_isMaterialEnough => ServerLevelBreakthroughSys.IsMaterialsEnough(config);

    public ExchangeState m_exchangeState =>
        m_isTimesUseUp ? ExchangeState.TimeUseup : m_isMaterialEnough ? ExchangeState.CanExchange : ExchangeState.CanNotExchange;
}
