using System.Globalization;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// Pictures that somebody sends from a journey: views of the game's own scenes, with the traveller in them. A line has the card's name, the
/// scene, where one stands (x, z, height above the ground), where one looks (turn, and up or down), the hour, and behind ":" who is in it, what
/// he does, and where he is (metres ahead, to the side):
/// <code>xinye_1 zhucheng 0 -36 3 0 4 noon: mini_dragon cheer 5 -1.2</code>
/// </summary>
internal static class Postcards
{
    public const string File = "TarvoUI/Altas/Release/postcards.atlas";

    private const int Width = 144, Height = 108, Quality = 90;

    private static readonly Lock s_posing = new();

    private static readonly Dictionary<string, Viewer.Air> s_hours = new()
    {
        ["morning"] = new(new(0.62f, 0.76f, 0.84f), new(0.96f, 0.88f, 0.80f), new(1.04f, 0.97f, 0.92f), 150),
        ["noon"] = new(new(0.36f, 0.62f, 0.82f), new(0.82f, 0.90f, 0.92f), new(1.1f, 1.08f, 1.02f), 260),
        ["dusk"] = new(new(0.44f, 0.34f, 0.52f), new(0.98f, 0.62f, 0.38f), new(1.12f, 0.82f, 0.66f), 190),
        ["night"] = new(new(0.05f, 0.08f, 0.20f), new(0.20f, 0.28f, 0.44f), new(0.44f, 0.54f, 0.82f), 150),
        ["mist"] = new(new(0.74f, 0.80f, 0.82f), new(0.90f, 0.92f, 0.90f), new(0.96f, 1, 1), 80),
    };

    public static IEnumerable<string> Sources(string content, string built)
    {
        var recipes = Recipes.Files(content, "postcards");
        string[][] lines = [.. Recipes.Lines(recipes).Select(line => Words(line.Text))];
        return [.. recipes,
            .. lines.Select(words => SceneOf(built, words)).Concat(lines.Select(words => FigureOf(built, words))).Distinct().Where(System.IO.File.Exists)];
    }

    public static AtlasFile Draw(string content, string built)
    {
        var atlas = new AtlasRecipe("postcards");
        var scenes = Recipes.Lines(Recipes.Files(content, "postcards")).GroupBy(line => SceneOf(built, Words(line.Text)));
        foreach ((var name, var picture) in scenes.AsParallel().SelectMany(cards => Views(built, cards)).OrderBy(card => card.Name, StringComparer.Ordinal))
        {
            using var image = SKImage.FromEncodedData(picture);
            atlas.Add("card_" + name, Width, Height, brush => brush.Picture(image, Width, Height));
        }
        return atlas.ToFile();
    }

    private static string[] Words(string line) => line.Replace(':', ' ').Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static string SceneOf(string built, string[] words) => Path.Combine(built, "Scenes", words[1] + ModelFile.Extension);

    private static string FigureOf(string built, string[] words) => Path.Combine(built, "Prefab/monster", words[8] + ModelFile.Extension);

    private static List<(string Name, byte[] Picture)> Views(string built, IGrouping<string, (string Text, string File, int Number)> cards)
    {
        var scene = Read(cards.Key);
        List<(string, byte[])> views = [];
        foreach ((var text, var file, var number) in cards)
        {
            var words = Words(text);
            if (words.Length != 12 || !s_hours.TryGetValue(words[7], out var air))
            {
                throw new InvalidDataException($"{Path.GetFileName(file)}({number}): a card needs a name, a scene, five numbers, an hour ({string.Join(", ", s_hours.Keys)}), a figure, its action and two numbers");
            }
            float Value(int word) => float.Parse(words[word], CultureInfo.InvariantCulture);
            Vector2 stand = new(Value(2), Value(3));
            Quaternion turn = Geometry.Rotation(-Value(6), Value(5), 0), level = Geometry.Rotation(0, Value(5), 0);
            Vector3 eye = Ground(scene, stand) + new Vector3(0, Value(4), 0), ahead = eye + Vector3.Transform(new(Value(11), 0, Value(10)), level);
            var traveller = Pose(built, words);
            // The picture ends above the feet.
            traveller.LocalPosition = ahead with { Y = eye.Y - Value(4) };
            traveller.LocalRotation = Geometry.Rotation(0, Value(5) + 160, 0);
            using var image = Viewer.Look([scene, traveller], Width, Height, eye, turn, air);
            using var picture = image.Encode(SKEncodedImageFormat.Jpeg, Quality);
            views.Add((words[0], picture.ToArray()));
        }
        return views;
    }

    /// <summary>Somebody in the middle of what he does. Animators share what they look up, so only one thread poses at a time.</summary>
    private static Node Pose(string built, string[] words)
    {
        using var alone = s_posing.EnterScope();
        var figure = Read(FigureOf(built, words)).Copy();
        using var clips = System.IO.File.OpenRead(Path.Combine(built, "Prefab/AnimatorController/Monster", words[8] + ClipFile.Extension));
        var animator = figure.Get<Animator>()!;
        (animator.RootMotion, animator.Controller) = (false, ClipFile.Read(clips, ""));
        animator.Play(words[9], 0.4f);
        animator.Evaluate();
        return figure;
    }

    private static Node Read(string file)
    {
        using var stream = System.IO.File.OpenRead(file);
        var model = ModelFile.Read(stream);
        // What else lives in a scene belongs to the game.
        model.Nodes.ForEach(node => node.Components.RemoveAll(component => component.Class != "Animator"));
        return model.ToTemplate(Path.GetFileNameWithoutExtension(file));
    }

    /// <summary>The ground at a place: the height of the nearest corner of its meshes.</summary>
    private static Vector3 Ground(Node scene, Vector2 at)
    {
        var corners = scene.FindDeep("Ground")!.GetAllBelow<Renderer>(withInactive: true)
            .Where(renderer => renderer.SharedMaterials.FirstOrDefault()?.Shader != "Tarvo/Water")
            .SelectMany(renderer => renderer.Mesh!.Vertices.Select(corner => Vector3.Transform(corner.Position, renderer.Node.MatrixFrom(default))));
        return new(at.X, corners.MinBy(corner => Vector2.DistanceSquared(new(corner.X, corner.Z), at)).Y, at.Y);
    }
}
