namespace Client;

/// <summary>The ways of signing in, as the SDK knows them.</summary>
public static class QVSDKParam
{
    /// <summary>The way of the last time.</summary>
    public const string m_strLoginAuto = "0";
    public const string m_strLoginQQ = "1";
    public const string m_strLoginWx = "2";
    public const string m_strLoginGuest = "3";
    public const string m_strLoginFaceBook = "4";
    public const string m_strLoginGameCenter = "5";
    public const string m_strLoginGoogle = "6";

    /// <summary>By name alone.</summary>
    public const string m_strDebug = "7";
}
