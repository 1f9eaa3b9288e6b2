namespace Client;

/// <summary>What the SDK is told about a sign-in.</summary>
public enum eLoginInfo
{
    /// <summary>A value of <see cref="QVSDKParam"/>.</summary>
    Login_Type = 0,
}
