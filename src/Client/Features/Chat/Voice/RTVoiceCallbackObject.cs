namespace Client;

/// <summary>Takes the reports that a voice service sends to the root by name.</summary>
public sealed class RTVoiceCallbackObject : Component
{
    public void OnInitEvent(string report) => RTVoiceChatSys.Instance?.OnVoiceInitEvent(report);

    public void OnCallEvent(string report) => RTVoiceChatSys.OnVoiceCallEvent(report);

    public void OnCommonStatusEvent(string report) => RTVoiceChatSys.Instance?.OnCommonStatusEvent(report);

    public void OnMemberChangeEvent(string report) =>
        RTVoiceChatSys.Instance?.GetCurrentChannel()?.HandleMemberChangeEvent(report.Split(ConstantsData.GetSplitStrConstant()));
}
