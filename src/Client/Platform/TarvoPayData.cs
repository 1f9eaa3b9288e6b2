namespace Client;

/// <summary>How a payment ended. The goods come from the game server, not with this.</summary>
public sealed record TarvoPayData(eResultInfo m_eErrorCode, string m_strErrorInfo = "", string m_strOrderID = "");
