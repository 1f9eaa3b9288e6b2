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

    public static string Read(string name)
    {
        using Stream stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{name}.glsl")
            ?? throw new FileNotFoundException($"The program has no shader \"{name}\".");
        using StreamReader reader = new(stream);
        return reader.ReadToEnd();
    }

    public static string Prepare(string source, string stage, IEnumerable<string> keywords)
    {
        StringBuilder text = new("#version 330 core\n");
        text.Append("#define ").Append(stage).Append('\n');
        foreach (string keyword in keywords)
        {
            text.Append("#define ").Append(keyword).Append('\n');
        }
        Append(text, source);
        return text.ToString();
    }

    private static void Append(StringBuilder text, string source)
    {
        foreach (ReadOnlySpan<char> line in source.AsSpan().EnumerateLines())
        {
            if (line.StartsWith(Include))
            {
                Append(text, Read(line[Include.Length..].Trim().ToString()));
            }
            else
            {
                text.Append(line).Append('\n');
            }
        }
    }
}
