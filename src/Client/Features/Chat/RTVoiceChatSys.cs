namespace Client;

/// <summary>The voice rooms.</summary>
[Pending]
[RegisterSystem(typeof(RTVoiceChatSys), isInitNeed: false)]
public sealed class RTVoiceChatSys : TCoreSystem<RTVoiceChatSys>, IInitializeable, IResetable, ILateUpdateable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void LateUpdate() { }

    public void PauseVoiceChat() { }

    public void ResumeVoiceChat() { }
}
