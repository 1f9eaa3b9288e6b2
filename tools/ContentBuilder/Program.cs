using System.Diagnostics;
using System.Runtime.CompilerServices;
using ContentBuilder;

// ContentBuilder CONTENT OUTPUT     builds what has changed
// ContentBuilder pack OUTPUT PACKAGE packs what was built for shipping
// ContentBuilder sheet FILE [SCALE [ATLAS or NAME]] draws all sprites with their names into one picture, or those with a word in theirs
// ContentBuilder look OUTPUT FILE NAMES draws built models into one picture
if (args is ["sheet", string file, .. string[] scale])
{
    var isAtlas = scale.Length > 1 && File.Exists(scale[1]);
    SpriteSheet.Save(isAtlas ? [AtlasFile.Read(scale[1])] : [Skin.Draw(), Icons.Draw()], file, scale.Length > 0 ? float.Parse(scale[0]) : 1.5f,
        isAtlas || scale.Length < 2 ? "" : scale[1]);
    return 0;
}
if (args is ["look", string folder, string picture, .. string[] names])
{
    Look.Save(folder, picture, names);
    return 0;
}
if (args is ["pack", string from, string package])
{
    if (!Directory.Exists(from))
    {
        Console.Error.WriteLine($"There is no built content in {from}.");
        return 1;
    }
    Bundles.Write(from, package);
    return 0;
}
if (args is not [string content, string output])
{
    Console.Error.WriteLine("usage: ContentBuilder CONTENT OUTPUT");
    return 2;
}

using var alone = Output.Lock(output);
// Some parts look at what others have built.
Folders.Set(output, output);
var clock = Stopwatch.StartNew();
List<string> built = [];
int count = 0, ready = 0;
try
{
    string cards = Path.Combine(output, Postcards.File), plain = Path.Combine(content, "files");
    string[] files = Directory.GetFiles(plain, "*", SearchOption.AllDirectories), languages = LanguageFiles.Sources(content);
    Action[] art = Art.Parts(content, Part), rest =
    [
        () => Part("postcards", Postcards.Sources(content, output), to => to.Write(Postcards.File, Postcards.Draw(content, output).Write)),
        () => Part("windows", [.. WindowTemplates.Sources(content), Path.Combine(content, "windows", "pieces", "words.txt"), cards],
            to => WindowTemplates.Build(content, to, Skin.Draw(), Icons.Draw(), Emotions.Draw(), AtlasFile.Read(cards))),
        () => Part("languages", languages, to => LanguageFiles.Build(languages, to)),
        () => Part("files", files,
            to => Array.ForEach(files, file => to.Write(Path.GetRelativePath(plain, file), stream => stream.Write(File.ReadAllBytes(file))))),
        () => Part("scripts", Scripts.Sources(content), to => Scripts.Build(content, to)),
        // The layout of their rows and the names of their numbers come from the schema.
        () => Part("tables and texts", [.. TableBuilder.Sources(content), .. Schema()], to => TableBuilder.Build(content, to)),
        () => Part("skills", SkillRules.Sources(content), _ => SkillRules.Check(output)),
        () => Part("ways", Ways.Sources(content, output), _ => Ways.Check(content, output)),
        () => Part("courses", Courses.Sources(content, output), _ => Courses.Check(content, output)),
        () => Part("endings", Endings.Sources(content, output), _ => Endings.Check(content, output)),
    ];
    count = art.Length + rest.Length;
    Parallel.Invoke(art);
    Array.ForEach(rest, part => part());
}
catch (Exception fault) when (Faults(fault) is { Length: > 0 } messages)
{
    Array.ForEach(messages, Console.Error.WriteLine);
    return 1;
}
if (built.Count > 0)
{
    if (!Console.IsOutputRedirected)
    {
        Console.WriteLine();
    }
    ResourceLists.Write(output);
}
Console.WriteLine(built.Count == 0 ? "content: nothing to do" : $"content: built {string.Join(", ", built)}");
return 0;

string[] Schema() => Path.Combine(content, "../schema") is var schema && Directory.Exists(schema) ? Directory.GetFiles(schema) : [];

// What is wrong in a recipe or table; none when the builder itself failed.
static string[] Faults(Exception fault) => fault switch
{
    ContentException or InvalidDataException => [fault.Message],
    AggregateException many => [.. many.Flatten().InnerExceptions.SelectMany(Faults)],
    _ => [],
};

void Part(string name, IEnumerable<string> sources, Action<Output> build, [CallerArgumentExpression(nameof(build))] string code = "")
{
    var start = clock.ElapsedMilliseconds;
    var isNew = Output.Update(output, name, sources, code, build);
    lock (built)
    {
        ready++;
        if (isNew)
        {
            built.Add($"{name} ({(clock.ElapsedMilliseconds - start) / 1000f:0.0} s)");
            if (!Console.IsOutputRedirected)
            {
                Console.Write($"\rMaking the world: {ready} of {count} parts are ready");
            }
        }
    }
}
