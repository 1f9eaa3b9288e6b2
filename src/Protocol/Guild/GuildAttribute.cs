namespace Protocol;

/// <summary>What a push about a member of a guild has changed.</summary>
public enum GuildAttribute
{
    Level = 1,
    Fight = 2,
    LogoutTime = 3,
    Name = 4,
    Avatar = 5,
    Job = 6,
    Contribution = 7,
    Title = 9,
    WantsHelp = 10,
    Realm = 11,
}
