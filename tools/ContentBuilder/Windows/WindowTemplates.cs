using Client;
using Engine;

namespace ContentBuilder;

/// <summary>Takes over the windows' templates, and tells what is wrong in them: they work on without the wrong pieces.</summary>
internal static class WindowTemplates
{
    public static string[] Sources(string content) => Directory.GetFiles(Path.Combine(content, "windows"), "*.xml", SearchOption.AllDirectories);

    public static void Build(string content, Output to, params AtlasFile[] atlases)
    {
        ComponentTypes.Register(typeof(PendingAttribute).Assembly);
        Atlas[] all = [.. atlases.Select(file => new Atlas(file))];
        UiResources.AtlasBySprite = sprite => Array.Find(all, atlas => atlas.Has(sprite));
        UiResources.AtlasByName = name => Array.Find(all, atlas => atlas.Name == name);
        string folder = Path.Combine(content, "windows");
        Template.PieceFolder = Path.Combine(folder, "pieces");
        foreach (string file in Sources(content))
        {
            Template.Check(file).ForEach(Console.Error.WriteLine);
            to.Write(PlaceOf(Path.GetRelativePath(folder, file).Replace('\\', '/')), stream => stream.Write(File.ReadAllBytes(file)));
        }
    }

    /// <summary>Windows lie in the folder itself; what they are made of has folders of its own below "items".</summary>
    private static string PlaceOf(string file) => "TarvoUI/" + file.Split('/')[0] switch
    {
        "pieces" => "Pieces" + file["pieces".Length..],
        "items" => "Item" + file["items".Length..],
        _ => "Window/UIWindow/" + file,
    };
}
