using System.Text.Json;
using Engine;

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
    };

    public static void Write(string output)
    {
        List<string> names = [];
        Dictionary<string, string> atlases = [], pictures = [];
        foreach (string file in Files.List(output))
        {
            string ending = Path.GetExtension(file);
            if (!s_endings.TryGetValue(ending, out string? asked))
            {
                continue;
            }
            string path = Root + file[..^ending.Length] + asked, name = Path.GetFileNameWithoutExtension(file);
            names.Add(path);
            if (ending == ".atlas")
            {
                atlases.TryAdd(name, path);
            }
            else if (asked is ".png" or ".jpg" && file.StartsWith("TarvoUI/Texture/", StringComparison.Ordinal))
            {
                pictures.TryAdd(name, path);
            }
        }
        byte[] all = JsonSerializer.SerializeToUtf8Bytes(names);
        Files.Write(Path.Combine(output, "Resources.json"), all);
        Files.Write(Path.Combine(output, "PackageResources.json"), all);
        Files.Write(Path.Combine(output, "TarvoUI/Altas/textureList.json"),
            JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, object> { ["sprites"] = pictures, ["atlas"] = atlases }));
    }
}
