using System.Text.Json;

namespace ContentBuilder;

/// <summary>Writes the lists by which the client knows what there is: all assets by path, and atlases and pictures by name.</summary>
internal static class ResourceLists
{
    private const string Root = "Assets/Dornik/Resources/";

    /// <summary>The ending that the client asks for, by the ending of the file.</summary>
    private static readonly Dictionary<string, string> s_endings = new()
    {
        [".xml"] = ".prefab",
        [".atlas"] = ".prefab",
        [ModelFile.Extension] = ".prefab",
        [ClipFile.Extension] = ".prefab",
        [".png"] = ".png",
        [".jpg"] = ".jpg",
        [".wav"] = ".mp3",
        [".qoa"] = ".mp3",
        [".ogg"] = ".mp3",
        [".ttf"] = ".ttf",
        [".letters"] = ".prefab",
    };

    /// <summary>Whether the client asks for the file by a path of its own.</summary>
    public static bool IsAsset(string file) => s_endings.ContainsKey(Path.GetExtension(file));

    /// <summary>The path under which the client loads a file.</summary>
    public static string PathOf(string file) => Root + Path.ChangeExtension(file, s_endings[Path.GetExtension(file)]);

    public static void Write(string output)
    {
        List<string> names = [];
        Dictionary<string, string> atlases = [], pictures = [];
        foreach (var file in Files.List(output))
        {
            if (!IsAsset(file))
            {
                continue;
            }
            string path = PathOf(file), name = Path.GetFileNameWithoutExtension(file);
            names.Add(path);
            if (Path.GetExtension(file) == ".atlas")
            {
                atlases.TryAdd(name, path);
            }
            else if (Path.GetExtension(file) is ".png" or ".jpg" && file.StartsWith("TarvoUI/Texture/", StringComparison.Ordinal))
            {
                pictures.TryAdd(name, path);
            }
        }
        var all = JsonSerializer.SerializeToUtf8Bytes(names);
        Files.Write(Path.Combine(output, "Resources.json"), all);
        Files.Write(Path.Combine(output, "PackageResources.json"), all);
        Files.Write(Path.Combine(output, "TarvoUI/Altas/textureList.json"),
            JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, object> { ["sprites"] = pictures, ["atlas"] = atlases }));
    }
}
