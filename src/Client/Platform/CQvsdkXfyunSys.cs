using System.Collections.Concurrent;

namespace Client;

/// <summary>Where voice messages wait to be turned into text. There is no service for that, so each goes on without words.</summary>
[RegisterSystem(typeof(CQvsdkXfyunSys), isInitNeed: false)]
public sealed class CQvsdkXfyunSys : TCoreSystem<CQvsdkXfyunSys>, IInitializeable, IResetable, IUpdateable
{
    private readonly ConcurrentQueue<BuildMsgParams> _waiting = [];

    public void Init() { }

    public void Reset() => _waiting.Clear();

    public void Update()
    {
        if (!_waiting.IsEmpty)
        {
            HandleVoiceToText("");
        }
    }

    /// <summary>From any thread.</summary>
    public void VoiceToText(BuildMsgParams message) => _waiting.Enqueue(message);

    /// <summary>Gives the oldest message its words, and sends it.</summary>
    public void HandleVoiceToText(string text)
    {
        if (_waiting.TryDequeue(out var message))
        {
            message.sendMsg = CChatSys.Instance.replaceDisableString(text);
            Background.Run(() => CChatSys.Instance.SendChatMsg(message));
        }
    }
}
