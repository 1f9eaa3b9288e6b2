namespace Client;

/// <summary>The voice rooms.</summary>
[Pending]
[RegisterSystem(typeof(RTVoiceChatSys), isInitNeed: false)]
public sealed class RTVoiceChatSys : TCoreSystem<RTVoiceChatSys>, IInitializeable, IResetable, ILateUpdateable
{
    /// <summary>In a voice room other than the silent one.</summary>
    public bool IsInVoiceChatChannel => false;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void LateUpdate() { }

    /// <summary>Null outside of all rooms.</summary>
    public VoiceChatChannel? GetCurrentChannel() => null;

    public void PauseVoiceChat() { }

    public void ResumeVoiceChat() { }

    public void EnterChannel(ChatMessageType type) { }
}
