namespace Client;

/// <summary>The versions that <see cref="Version"/> keeps.</summary>
public enum VersionType
{
    /// <summary>The game's code, raised by updates.</summary>
    App = 0,

    Resource = 1,

    /// <summary>The activity notices that were seen; a plain number.</summary>
    Activity = 2,

    /// <summary>What the update service calls published.</summary>
    PublishedAppVersion = 3,

    PackageVersion = 4,
    Max = 5,
}
