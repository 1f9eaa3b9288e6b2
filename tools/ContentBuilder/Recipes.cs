using System.Reflection;

namespace ContentBuilder;

/// <summary>Finds recipes, so that a feature adds its own by adding a file.</summary>
internal static class Recipes
{
    /// <summary>The text files in a folder of the content and below it, always in the same order.</summary>
    public static string[] Files(string content, string folder) => Path.Combine(content, folder) is var path && Directory.Exists(path)
        ? [.. Directory.GetFiles(path, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal)]
        : [];

    /// <summary>What the files say, without comments and empty lines.</summary>
    public static IEnumerable<(string Text, string File, int Number)> Lines(IEnumerable<string> files) => files.SelectMany(file =>
        File.ReadLines(file).Select((text, i) => (Text: text.Split('#')[0].Trim(), file, i + 1))).Where(line => line.Text.Length > 0);

    /// <summary>The entries of all private static lists of named recipes in a partial class, whichever file they stand in.</summary>
    /// <exception cref="InvalidDataException">Two have the same name.</exception>
    public static (string Name, T Recipe)[] In<T>(Type owner)
    {
        (string Name, T Recipe)[] all = [.. owner.GetFields(BindingFlags.NonPublic | BindingFlags.Static).OrderBy(field => field.Name, StringComparer.Ordinal)
            .Where(field => field.FieldType == typeof((string, T)[])).SelectMany(field => ((string, T)[])field.GetValue(null)!)];
        return all.GroupBy(entry => entry.Name).FirstOrDefault(same => same.Count() > 1) is { } twice
            ? throw new InvalidDataException($"{owner.Name} has two recipes named {twice.Key}: take one of them out")
            : all;
    }
}
