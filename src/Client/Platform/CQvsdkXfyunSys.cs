namespace Client;

/// <summary>Turns voice messages into text.</summary>
[Pending]
[RegisterSystem(typeof(CQvsdkXfyunSys), isInitNeed: false)]
public sealed class CQvsdkXfyunSys : TCoreSystem<CQvsdkXfyunSys>, IInitializeable, IResetable, IUpdateable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void HandleVoiceToText(string text) { }
}
