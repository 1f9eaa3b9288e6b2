namespace Client;

/// <summary>The models of generals that were shown.</summary>
[Pending]
public static class CCardModelCache
{
    public static void ClearAll() { }
}
