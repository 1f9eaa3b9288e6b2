namespace Client;

/// <summary>What has changed, so that the dots that depend on it are looked at again.</summary>
public enum RedPointEventType
{
    shishi = 0,
    touxian = 1,
    yuxi = 2,
    battle = 3,
    skill = 4,
    combatval = 5,
}
