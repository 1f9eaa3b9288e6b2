using Engine;

namespace Gallery;

/// <summary>The game's own pieces and icons, as the content builder left them.</summary>
internal static class Skin
{
    private const string Atlases = "TarvoUI/Altas/Release";

    /// <summary>The folder of the built content.</summary>
    public static string Folder { get; private set; } = "";

    public static bool Load()
    {
        string? root = AppContext.BaseDirectory;
        while (root is not null && !Directory.Exists(Path.Combine(root, "build/content", Atlases)))
        {
            root = Path.GetDirectoryName(root);
        }
        if (root is null)
        {
            return false;
        }
        Folder = Path.Combine(root, "build/content");
        Atlas[] atlases = [.. Directory.GetFiles(Path.Combine(Folder, Atlases), "*.atlas").Select(file => new Atlas(AtlasFile.Read(file)))];
        UiResources.AtlasByName = name => atlases.FirstOrDefault(atlas => atlas.Name == name);
        UiResources.AtlasBySprite = sprite => atlases.FirstOrDefault(atlas => atlas.Has(sprite));
        return atlases.Length > 0;
    }
}
