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
        foreach (string file in Sources(content))
        {
            Template.Check(file).ForEach(Console.Error.WriteLine);
            to.Write(Path.GetRelativePath(content, file), stream => stream.Write(File.ReadAllBytes(file)));
        }
    }
}
