using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// The faces of all people, drawn from their models: "head_npc_guanyuan", and by number where the game asks for one, as listed in
/// content/heads ("101 male_xinshoutaozhuang").
/// </summary>
internal static class Portraits
{
    private const int Size = 80, Pixels = 104;

    /// <summary>Who teaches newcomers, "teacher", is drawn down to his belt.</summary>
    private const string Teacher = "monster/npc_daoshi";
    private const int TeacherSize = 300;

    public static AtlasFile Draw(string[] people, string[] heads)
    {
        var numbers = Recipes.Lines(heads).Select(line => line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(words => words.Length == 2)
            .ToLookup(words => words[1], words => words[0]);
        var atlas = new AtlasRecipe("heads");
        byte[] teacher = [];
        var pictures = Costumes.Lines(people).AsParallel().AsOrdered().Select(line =>
        {
            var figure = Figure.Read(line.Text);
            var node = Assembly.Person(figure with { Right = "", Left = "", Size = 1 }).ToTemplate(figure.Name);
            // Turned a little, as painters like it.
            using var image = Viewer.Draw(node, Pixels, 162, 4, Frame(figure, 0.155f, 0.12f, 0.18f), clear: true);
            using var png = image.Encode(SKEncodedImageFormat.Png, 100);
            if (figure.Name == Teacher)
            {
                using var half = Viewer.Draw(node, TeacherSize, 168, 3, Frame(figure, 0, 0.25f, 0.25f), clear: true);
                using var halfPng = half.Encode(SKEncodedImageFormat.Png, 100);
                teacher = halfPng.ToArray();
            }
            return (Name: figure.Name.Split('/')[^1], Png: png.ToArray());
        }).ToArray();
        foreach ((var name, var png) in pictures)
        {
            using var image = SKImage.FromEncodedData(png);
            foreach (var sprite in numbers[name].Append(name))
            {
                atlas.Add("head_" + sprite, Size, Size, brush => brush.Picture(image, Size));
            }
        }
        using var teacherImage = SKImage.FromEncodedData(teacher);
        atlas.Add("teacher", TeacherSize, TeacherSize, brush => brush.Picture(teacherImage, TeacherSize));
        return atlas.ToFile();
    }

    /// <summary>What a picture shows, as seen from where the head begins: heads of all sizes fill theirs.</summary>
    private static Bounds Frame(Figure figure, float above, float wide, float high)
    {
        (_, _, var at, var end) = figure.Bones.Bones[Humans.Skeleton.IndexOf(Humans.Head)];
        var size = (end - at).Y / 0.26f;
        Vector3 middle = at + new Vector3(0, figure.Lift + (above * size), 0), half = new Vector3(wide, high, wide) * size;
        return new(middle - half, middle + half);
    }
}
