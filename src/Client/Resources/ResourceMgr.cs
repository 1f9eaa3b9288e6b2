namespace Client;

/// <summary>Finds, loads and keeps the assets of the game by their kind and name.</summary>
[Pending]
public static class ResourceMgr
{
    /// <summary>Lets go of the assets, and with <paramref name="all"/> of the pools too.</summary>
    public static void Clear(bool all) { }
}
