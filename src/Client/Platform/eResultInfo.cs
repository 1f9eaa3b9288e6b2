namespace Client;

/// <summary>How a request to the SDK ended.</summary>
public enum eResultInfo
{
    Result_Success = 0,
    Result_Failed = 1,
    Result_Account_Has_Bind = 10,
}
