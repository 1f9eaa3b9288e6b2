namespace Client;

/// <summary>The channel of a line of the chat.</summary>
public enum ChatMessageType
{
    None,
    World,
    Guild,
    Team,
    Private,
    ChatSystem,
    Area,
    Recruit,
    Roar,
    All,
    System,
    RTPVPRoom,
    Silent,
    Host,
    UnitWar,
    SystemOnly,
    VietnamAll,
    KuafuRoar = SystemOnly,
}
