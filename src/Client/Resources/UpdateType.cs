namespace Client;

/// <summary>The kinds of files that updates bring; their names name the folders.</summary>
public enum UpdateType
{
    Table = 0,
    AssetBundles = 1,
    DLL = 2,
    Lua = 3,
    MapFile = 4,
    Obb = 5,
    MAX = 6,
}
