namespace Client;

/// <summary>What preloading may know of the device and the scene.</summary>
public sealed class PreloadContext
{
    /// <summary>Megabytes.</summary>
    public int memory;

    public enPworldMapType mapType;
    public int mapId;
    public int mapLevelId;
    public int qualityLevel;

    public bool IsLowMemoryDevice => memory < 1025;

    /// <summary>The player is still in the prologue, without a record of the server's.</summary>
    public bool IsGuideLevel => !CAccMgr.Instance.isRealUserInfo;
}
