namespace Client;

/// <summary>The kinds of voice rooms, as the server numbers them.</summary>
public enum EnumVoiceChannelType
{
    None,
    Guild,
    Silence,
    Team,
    UnitWar,
    Host,
}
