namespace Gallery;

/// <summary>The game's own pieces and icons, as the content builder left them.</summary>
internal static class Skin
{
    /// <summary>The folder of the built content.</summary>
    public static string Folder { get; private set; } = "";

    public static bool Load()
    {
        const string Atlases = "build/content/TarvoUI/Altas/Release";
        var root = AppContext.BaseDirectory;
        while (root is not null && !Directory.Exists(Path.Combine(root, Atlases)))
        {
            root = Path.GetDirectoryName(root);
        }
        if (root is not null)
        {
            Folder = Path.Combine(root, "build/content");
            UiResources.UseAtlases(Path.Combine(root, Atlases));
        }
        return root is not null;
    }
}
