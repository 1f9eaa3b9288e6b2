using Engine;

namespace ContentBuilder;

/// <summary>Builds the three-dimensional part of the content.</summary>
internal static class ModelParts
{
    public static void People(string recipes, Output to) => Parallel.ForEach(Lines(recipes), line =>
    {
        try
        {
            (string name, Shape shape, float size) = FigureRecipe.Read(line.Text);
            to.Write($"Prefab/{name}{ModelFile.Extension}", Assembly.Person(shape, name, size).Write);
        }
        catch (InvalidDataException e)
        {
            throw new InvalidDataException($"{recipes}({line.Number}): {e.Message}", e);
        }
    });

    public static void Weapons(Output to) => Parallel.ForEach(ContentBuilder.Weapons.All, weapon =>
        to.Write($"Prefab/Weapon/{weapon.Name}{ModelFile.Extension}", Assembly.Thing(weapon.Make(), weapon.Name).Write));

    /// <summary>
    /// Each line of the list names some controllers and the sheets that they are made of, later ones on top:
    /// "male_dadao male_dadao_simple: dadao".
    /// </summary>
    public static void Controllers(string list, Output to) => Parallel.ForEach(Lines(list), line =>
    {
        string[] sides = line.Text.Split(':');
        IReadOnlyList<AnimationState> states = StateSheet.Read(Sheets(list, sides[1]));
        foreach (string name in sides[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            to.Write($"Prefab/AnimatorController/{name}{ClipFile.Extension}", stream => ClipFile.Write(stream, states));
        }
    });

    private static IEnumerable<string> Sheets(string list, string names) =>
        names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Path.Combine(Path.GetDirectoryName(list)!, "states", name + ".txt"));

    private static IEnumerable<(string Text, int Number)> Lines(string file) =>
        File.ReadLines(file).Select((text, i) => (text.Split('#')[0].Trim(), i + 1)).Where(line => line.Item1.Length > 0);
}
