using System.Reflection;
using System.Text;

namespace Engine.Drawing;

/// <summary>
/// A shader's text with both its stages, told apart by VERTEX and FRAGMENT. Keywords become #define lines,
/// and "#include name" brings in another file.
/// </summary>
internal static class ShaderSource
{
    private const string Include = "#include ";

    /// <summary>The whole text, with what it brings in.</summary>
    public static string Read(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{name}.glsl")
            ?? throw new FileNotFoundException($"The program has no shader \"{name}\".");
        using StreamReader reader = new(stream);
        StringBuilder text = new();
        while (reader.ReadLine() is { } line)
        {
            text.Append(line.StartsWith(Include, StringComparison.Ordinal) ? Read(line[Include.Length..].Trim()) : line + "\n");
        }
        return text.ToString();
    }

    public static string Prepare(string source, string stage, IEnumerable<string> keywords)
    {
        StringBuilder text = new("#version 330 core\n");
        text.Append("#define ").Append(stage).Append('\n');
        foreach (var keyword in keywords)
        {
            text.Append("#define ").Append(keyword).Append('\n');
        }
        return text.Append(source).ToString();
    }
}
