namespace Client;

/// <summary>Something that the player wants and lacks the gold for.</summary>
/// <param name="cb">Does it, once he has bought the gold.</param>
public sealed record ExchangeWinParam(int costGoldCoins, Action? cb);
