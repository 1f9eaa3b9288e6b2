namespace Client;

/// <summary>What has changed, so that the dots that depend on it are looked at again.</summary>
public enum RedPointEventType
{
    None = 0,
    touxian = 1,
    skill = 4,
}
