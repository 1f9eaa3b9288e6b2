namespace Client;

/// <summary>What the player wants to read, hear and see flying. The switches belong to the device.</summary>
public sealed partial class CChatSys
{
    private Dictionary<string, bool> m_chatSets = [];

    public void InitChatSets()
    {
        foreach (var key in ChatSetKey.chatSetKeysList.Where(key => !Settings.Has(key)))
        {
            Settings.Set(key, $"{key != ChatSetKey.FlyWorld}");
        }
    }

    public Dictionary<string, bool> GetChatSets()
    {
        InitChatSets();
        return ChatSetKey.chatSetKeysList.Where(key => ReadSwitch(key) != null).ToDictionary(key => key, key => ReadSwitch(key) == true);
    }

    public void SaveChatSets(Dictionary<string, bool> chatSetsDic)
    {
        foreach (var (key, isOn) in chatSetsDic)
        {
            Settings.Set(key, $"{isOn}");
        }
    }

    public void RefreshChatSet() => m_chatSets = GetChatSets();

    public bool CanReciveMessage(ChatMessageType type) => ChatSetKey.Receiving(type) is not { } key || m_chatSets.GetValueOrDefault(key, true);

    public bool CanPlayVioceInWifi(ChatMessageType type) =>
        Network.State == Reachability.LocalNetwork && !RTVoiceChatSys.Instance.IsInVoiceChatChannel && type switch
        {
            ChatMessageType.World => m_chatSets.GetValueOrDefault(ChatSetKey.PlayWorld),
            ChatMessageType.Guild => m_chatSets.GetValueOrDefault(ChatSetKey.PlayGuild),
            ChatMessageType.Team => m_chatSets.GetValueOrDefault(ChatSetKey.PlayTeam),
            ChatMessageType.Private => m_chatSets.GetValueOrDefault(ChatSetKey.PlayPrivate),
            ChatMessageType.Area => m_chatSets.GetValueOrDefault(ChatSetKey.PlayArea),
            ChatMessageType.VietnamAll => m_chatSets.GetValueOrDefault(ChatSetKey.PlayService),
            _ => true,
        };

    public bool CanPlayBarragem(ChatTargetType type) => type switch
    {
        ChatTargetType.World => m_chatSets.GetValueOrDefault(ChatSetKey.FlyWorld),
        ChatTargetType.Guild => m_chatSets.GetValueOrDefault(ChatSetKey.FlyGuild),
        ChatTargetType.Team => m_chatSets.GetValueOrDefault(ChatSetKey.FlyTeam),
        ChatTargetType.Area => m_chatSets.GetValueOrDefault(ChatSetKey.FlyArea),
        _ => type == ChatTargetType.None,
    };

    private static bool? ReadSwitch(string key) =>
        bool.TryParse(Settings.GetText(key), out var isOn) ? isOn : key == ChatSetKey.ReceiveSystem && Settings.GetText(key, "?").Length == 0 ? false : null;
}
