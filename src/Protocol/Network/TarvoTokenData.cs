namespace Protocol;

/// <summary>What the account service answers to a sign-in, as it gives it: all texts, any of them may be missing.</summary>
public sealed class TarvoTokenData
{
    /// <summary>The account's user id in decimal digits.</summary>
    public string? m_strTarvoOpenID;

    /// <summary>The token's time stamp in decimal digits.</summary>
    public string? m_strTime;

    /// <summary>Which of the service's keys signed the token, in decimal digits.</summary>
    public string? m_strKeyIndex;

    /// <summary>The token in Base64.</summary>
    public string? m_strTarvoToken;

    /// <summary>The account's id on its platform.</summary>
    public string? m_strOpenID;

    public string? m_strChannel;

    /// <summary>Why there is no token, in words for the player.</summary>
    public string? m_strErrorInfo;
}
