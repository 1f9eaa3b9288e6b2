namespace Client;

/// <summary>Whom a line of the chat is for.</summary>
public enum ChatTargetType
{
    None,
    World,
    Self,
    Friends,
    Guild,
    Team,
    BattleRoom,
    Area = 9,
    Private,
    Roar,
    Host = 13,
    VietnamAll,
}
