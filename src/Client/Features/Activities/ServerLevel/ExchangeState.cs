namespace Client;

/// <summary>In the order in which exchanges are listed.</summary>
public enum ExchangeState
{
    None,
    CanExchange,
    CanNotExchange,
    TimeUseup,
}
