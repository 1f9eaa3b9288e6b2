/*
 * Renders each hero and each weapon look from its 3D model and packs the pictures as 96-unit
 * sprites. Models are built and rendered in parallel, each down to PNG bytes, and the atlas is
 * then filled one by one in the order of the sources.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>The pictures of the wardrobe, drawn from the models: "look_male_xiake" for each hero, "look_dadao_02" for each look of a weapon.</summary>
internal static class Looks
{
    private const int Size = 96, Pixels = 96;
    private const string Finest = "_05";

    public static AtlasFile Draw(string[] people)
    {
        var heroes = Costumes.Lines(people).Where(line => line.Text.StartsWith(Costumes.Folder, StringComparison.Ordinal)).AsParallel().AsOrdered()
            .Select(line =>
        {
            var figure = Figure.Read(line.Text);
            // Size 1 and one fixed frame show the heroes at a common scale, whatever size their
            // line gives.
            return Picture(figure.Name.Split('/')[^1], Assembly.Person(figure with { Size = 1 }).ToTemplate(figure.Name), 165,
                new(new(-0.1f, 0.5f, -0.1f), new(0.1f, 1.92f, 0.1f)));
        });
        // Only names ending in _05 are drawn, and that ending is cut off: dadao_02_05 becomes
        // dadao_02.
        var weapons = Weapons.All.Where(weapon => weapon.Name.EndsWith(Finest, StringComparison.Ordinal)).AsParallel().AsOrdered().Select(weapon =>
        {
            var model = Node.NewTemplate("tilted");
            Assembly.Weapon(weapon.Make(), "").ToTemplate(weapon.Name).SetParent(model, false);
            model.Children[0].LocalAngles = new(40, 0, 0);
            return Picture(weapon.Name[..^Finest.Length], model, 90, null, 1.35f);
        });
        var atlas = new AtlasRecipe("looks");
        foreach ((var name, var png, var zoom) in heroes.ToArray().Concat(weapons.ToArray()))
        {
            using var image = SKImage.FromEncodedData(png);
            // A zoom of 1.35 shifts by 96 * -0.35 / 2 = -16.8, so the picture grows about its
            // middle. Add has to draw within this turn, as the image is disposed at its end.
            atlas.Add("look_" + name, Size, Size, brush => brush.Placed(Size * (1 - zoom) / 2, Size * (1 - zoom) / 2, zoom, () => brush.Picture(image, Size)));
        }
        return atlas.ToFile();
    }

    private static (string Name, byte[] Png, float Zoom) Picture(string name, Node model, float yaw, Bounds? frame, float zoom = 1)
    {
        using var image = Viewer.Draw(model, Pixels, yaw, 4, frame, clear: true);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return (name, png.ToArray(), zoom);
    }
}
