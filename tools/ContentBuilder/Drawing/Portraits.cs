using System.Numerics;
using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// The faces of all people, drawn from their models: "head_npc_guanyuan", and by number where the game asks for one, as listed in
/// content/heads ("101 male_xinshoutaozhuang").
/// </summary>
internal static class Portraits
{
    private const int Size = 80, Pixels = 144;

    public static AtlasFile Draw(string[] people, string[] heads)
    {
        var numbers = Recipes.Lines(heads).Select(line => line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(words => words.Length == 2)
            .ToLookup(words => words[1], words => words[0]);
        var atlas = new AtlasRecipe("heads");
        var pictures = Recipes.Lines(people).AsParallel().AsOrdered().Select(line =>
        {
            Figure figure = Figure.Read(line.Text);
            Node node = Assembly.Person(figure with { Right = "", Left = "", Size = 1 }).ToTemplate(figure.Name);
            // Turned a little, as painters like it.
            using SKImage image = Viewer.Draw(node, Pixels, 162, 4, new Bounds(new(-0.15f, 1.4f, -0.15f), new(0.15f, 1.86f, 0.15f)), clear: true);
            using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
            return (Name: figure.Name.Split('/')[^1], Png: png.ToArray());
        }).ToArray();
        foreach ((string name, byte[] png) in pictures)
        {
            using SKImage image = SKImage.FromEncodedData(png);
            foreach (string sprite in numbers[name].Append(name))
            {
                atlas.Add("head_" + sprite, Size, Size, brush => brush.Picture(image, Size));
            }
        }
        return atlas.ToFile();
    }
}
