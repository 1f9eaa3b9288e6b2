namespace Client;

/// <summary>The answer to a request to bind an account.</summary>
public sealed record QVSDKBindAccount(eResultInfo m_eErrorCode);
