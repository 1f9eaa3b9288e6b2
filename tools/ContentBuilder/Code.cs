using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>Knows the builder's own source, and so which of it a part is made by: a new icon makes no map anew.</summary>
internal static partial class Code
{
    private static readonly string[] s_files = Read("code/"), s_formats = Read("format/");
    private static readonly ILookup<string, string> s_declaring = s_files
        .SelectMany(file => Declaration().Matches(file).Select(match => (Name: match.Groups[1].Value, file))).ToLookup(type => type.Name, type => type.file);

    /// <summary>The files of all types that an expression names, of all that those name, and of the formats that are written.</summary>
    public static IEnumerable<string> Behind(string expression)
    {
        // Nobody names the classes of extension methods.
        List<string> found = [expression, .. s_files.Where(file => Extension().IsMatch(file))];
        HashSet<string> names = [];
        for (var i = 0; i < found.Count; i++)
        {
            found.AddRange(TypeName().Matches(found[i]).Select(match => match.Value).Where(names.Add).SelectMany(name => s_declaring[name]));
        }
        return found.Concat(s_formats);
    }

    private static string[] Read(string folder) => [.. typeof(Code).Assembly.GetManifestResourceNames()
        .Where(name => name.StartsWith(folder, StringComparison.Ordinal)).Order(StringComparer.Ordinal).Select(name =>
        {
            using StreamReader reader = new(typeof(Code).Assembly.GetManifestResourceStream(name)!);
            return Comment().Replace(reader.ReadToEnd(), "");
        })];

    [GeneratedRegex(@"^[a-z ]*\b(?:class|struct|record|enum|interface) ([A-Z]\w*)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>A word with a capital that is no member of something and no method.</summary>
    [GeneratedRegex(@"(?<=new )[A-Z]\w*|(?<!\w|[^.]\.)[A-Z]\w*\b(?!\()")]
    private static partial Regex TypeName();

    [GeneratedRegex(@"\(this [\w(]")]
    private static partial Regex Extension();

    [GeneratedRegex(@"^ *//.*\n", RegexOptions.Multiline)]
    private static partial Regex Comment();
}
