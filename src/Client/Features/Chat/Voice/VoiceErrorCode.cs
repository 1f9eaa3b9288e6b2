namespace Client;

public enum VoiceErrorCode
{
    InvalidParameter = -1,
    Success,
}
