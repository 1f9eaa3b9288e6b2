namespace Client;

/// <summary>A line on its way from the input to the server.</summary>
/// <param name="inputType">Typed or spoken.</param>
/// <param name="target">Whom it is for.</param>
/// <param name="sendMsg">Its words.</param>
/// <param name="callback">Runs when the server has taken it.</param>
/// <param name="builder">Adds to the request.</param>
/// <param name="roleInfo">Who is whispered to.</param>
/// <param name="samples">What was recorded.</param>
/// <param name="m_voiceBytes">The same as a file, for turning it into words.</param>
public sealed record BuildMsgParams(
    InputType inputType, ChatTargetType target, string sendMsg, Action? callback, Action<CSChatTalkReq>? builder, CRoleInfo? roleInfo, float[]? samples,
    byte[]? m_voiceBytes)
{
    public string sendMsg { get; set; } = sendMsg;

    /// <summary>Runs when the server has not taken it.</summary>
    public Action? Refused { get; init; }
}
