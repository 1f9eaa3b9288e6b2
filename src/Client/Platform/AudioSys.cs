namespace Client;

/// <summary>Plays music and sounds by their events.</summary>
[Pending]
[RegisterSystem(typeof(AudioSys), isInitNeed: true)]
public sealed class AudioSys : TCoreSystem<AudioSys>, IInitializeable
{
    public void Init() { }

    public void Release() { }

    public void PauseAllSound() { }

    public void RecoveryAllSound() { }
}
