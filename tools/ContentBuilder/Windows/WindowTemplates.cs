using System.Text;
using Client;

namespace ContentBuilder;

/// <summary>Takes over the windows' templates, and tells what is wrong in them: they work on without the wrong pieces.</summary>
internal static class WindowTemplates
{
    public static string[] Sources(string content) => Directory.GetFiles(Path.Combine(content, "windows"), "*.xml", SearchOption.AllDirectories);

    public static void Build(string content, Output to, params AtlasFile[] atlases)
    {
        ComponentTypes.Register(typeof(BaseUI).Assembly);
        Atlas[] all = [.. atlases.Select(file => new Atlas(file))];
        UiResources.AtlasBySprite = sprite => Array.Find(all, atlas => atlas.Has(sprite));
        UiResources.AtlasByName = name => Array.Find(all, atlas => atlas.Name == name);
        UiResources.BitmapFontByName = name =>
            Path.Combine(content, "files", "TarvoUI", "Font", name + ".letters") is var font && File.Exists(font)
                ? BitmapFont.Read(name, File.ReadAllBytes(font)) : null;
        var folder = Path.Combine(content, "windows");
        foreach (var file in Sources(content))
        {
            var name = Path.GetRelativePath(folder, file).Replace('\\', '/');
            if (Template.Expand(file, Console.Error.WriteLine) is { } text && !name.Split('/').Contains("pieces"))
            {
                to.Write(PlaceOf(name), stream => stream.Write(Encoding.UTF8.GetBytes(text)));
            }
        }
    }

    /// <summary>A feature's windows lie in its folder; what code makes copies of has folders of its own below "items" there.</summary>
    private static string PlaceOf(string file) => "TarvoUI/" + file.Split('/') switch
    {
        [_, "items", .. var rest] => "Item/" + string.Join('/', rest),
        var path => "Window/UIWindow/" + path[^1],
    };
}
