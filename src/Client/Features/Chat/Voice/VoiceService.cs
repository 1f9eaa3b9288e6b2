namespace Client;

/// <summary>What carries the sound of voice rooms. This one lets everybody in and carries nothing: it serves where no other is known.</summary>
public class VoiceService
{
    /// <summary>The track that plays into the room; null for none.</summary>
    public virtual string? Music => null;

    /// <summary>Answers through <see cref="RTVoiceCallbackObject"/>.</summary>
    public virtual void Start(string appKey, string appSecret, string region) =>
        GameRoot.Instance?.Node.Send(nameof(RTVoiceCallbackObject.OnInitEvent), "init_0");

    public virtual void Join(string user, string room, Action<VoiceCallEvent, VoiceErrorCode> done) => done(VoiceCallEvent.Connected, VoiceErrorCode.Success);

    public virtual void Leave(string room, Action<VoiceCallEvent, VoiceErrorCode> done) => done(VoiceCallEvent.Terminated, VoiceErrorCode.Success);

    public virtual void Stop() { }

    /// <summary>False, after a tip, where nobody could be heard.</summary>
    public virtual bool HasMicrophone() => true;

    public virtual void SetMicrophone(bool isOn) { }

    public virtual void SetSpeaker(bool isOn) { }

    /// <param name="path">Null stops it.</param>
    public virtual void PlayMusic(string? path) { }

    /// <param name="volume">0 to 100.</param>
    public virtual void SetMusicVolume(int volume) { }

    /// <summary>Each frame.</summary>
    public virtual void Update() { }
}
