using System.Diagnostics;
using ContentBuilder;
using Engine;

// ContentBuilder CONTENT OUTPUT     builds what has changed
// ContentBuilder sheet FILE [SCALE] draws all sprites with their names into one picture
// ContentBuilder look OUTPUT FILE NAMES draws built models into one picture
if (args is ["sheet", string file, .. string[] scale])
{
    SpriteSheet.Save([Skin.Draw(), Icons.Draw()], file, scale.Length > 0 ? float.Parse(scale[0]) : 1.5f);
    return 0;
}
if (args is ["look", string folder, string picture, .. string[] names])
{
    Look.Save(folder, picture, names);
    return 0;
}
if (args is not [string content, string output])
{
    Console.Error.WriteLine("usage: ContentBuilder CONTENT OUTPUT");
    return 2;
}

const string Atlases = "TarvoUI/Altas/Release/";
var clock = Stopwatch.StartNew();
List<string> built = [];
Part("skin", [], to => to.Write(Atlases + "skin.atlas", Skin.Draw().Write));
Part("icons", [], to => to.Write(Atlases + "icons.atlas", Icons.Draw().Write));
Part("windows", WindowTemplates.Sources(content), to => WindowTemplates.Build(content, to, Skin.Draw(), Icons.Draw()));
string plain = Path.Combine(content, "files");
string[] files = Directory.GetFiles(plain, "*", SearchOption.AllDirectories);
Part("files", files, to => Array.ForEach(files, file => to.Write(Path.GetRelativePath(plain, file), stream => stream.Write(File.ReadAllBytes(file)))));
string[] scores = Directory.GetFiles(Path.Combine(content, "music"), "*.txt");
Part("sounds", [], to => Parallel.ForEach(Effects.All, effect =>
    to.Write($"Common/Sounds/{effect.Name}.wav", stream => stream.Write(SoundClip.EncodeWav(effect.Make().Data, 1, Sample.Rate)))));
Part("music", scores, to => Parallel.ForEach(scores, score =>
    to.Write($"Common/Sounds/Music/{Path.GetFileNameWithoutExtension(score)}.qoa", stream => Score.Play(score, stream))));
string people = Path.Combine(content, "figures.txt"), controllers = Path.Combine(content, "controllers.txt");
Part("people", [people], to => ModelParts.People(people, to));
Part("weapons", [], ModelParts.Weapons);
Part("scenery", [], ModelParts.Scenery);
string[] maps = Directory.GetFiles(Path.Combine(content, "maps"), "*.txt");
Part("maps", maps, to => ModelParts.Maps(maps, to));
Part("animations", [people, controllers, .. Directory.GetFiles(Path.Combine(content, "states"))], to =>
{
    ModelParts.Controllers(controllers, to);
    ModelParts.Moves(people, to);
});
try
{
    Part("tables and texts", TableBuilder.Sources(content), to => TableBuilder.Build(content, to));
}
catch (ContentException faults)
{
    Console.Error.WriteLine(faults.Message);
    return 1;
}
if (built.Count > 0)
{
    ResourceLists.Write(output);
}
Console.WriteLine(built.Count == 0 ? "content: nothing to do" : $"content: built {string.Join(", ", built)}");
return 0;

void Part(string name, IEnumerable<string> sources, Action<Output> build)
{
    long start = clock.ElapsedMilliseconds;
    if (Output.Update(output, name, sources, build))
    {
        built.Add($"{name} ({(clock.ElapsedMilliseconds - start) / 1000f:0.0} s)");
    }
}
