namespace Client;

/// <summary>How a request to the SDK ended.</summary>
public enum eResultInfo
{
    Result_Success,
    Result_Fail,
    Result_Login_SDK_Fail,
    Result_SDK_Param,
    Result_SDK_Timeout,
    Result_SDK_Server_Fail,
    Result_Create_Order_Fail,
    Result_Pay_Cancel,
    Result_Pay_Server_Fail,
    Result_GameCenter_Fail,
    Result_Account_Has_Bind,
}
