namespace Client;

/// <summary>The topics of push messages. Each is stored under its name.</summary>
public enum PushMenuType
{
    none = 0,
    Luxury = 1,
    Yexiao = 2,
    GuildBattle = 3,
}
