using System.Text;

namespace Engine;

/// <summary>
/// Reads node trees written as text. One tag is one node, in the order written; its attributes fill the node and the components on it.
/// Pieces that repeat are templates of their own: &lt;use template="button_red"&gt; stands for the one in that file.
/// </summary>
public static class Template
{
    /// <summary>Where templates look for the pieces that they use, besides their own folder.</summary>
    public static string PieceFolder { get; set; } = "";

    /// <summary>
    /// Reads a template; none, and a message, if there is no such file. Pieces that are wrong are left out, with a message that names
    /// the file and the line. Copy the result to use it.
    /// </summary>
    public static Node? Load(string path)
    {
        if (Files.Read(path) is { } bytes)
        {
            return Parse(Encoding.UTF8.GetString(bytes), path);
        }
        Log.Warning($"{path}: there is no such template.");
        return null;
    }

    /// <param name="text">The XML.</param>
    /// <param name="file">What messages call it; templates that it uses are looked for beside it.</param>
    public static Node? Parse(string text, string file = "template") => new TemplateReader(file, Log.Warning).Read(text);

    /// <summary>Everything that is wrong with a template, each with file and line.</summary>
    public static List<string> Check(string path)
    {
        List<string> problems = [];
        string? text = Files.Read(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
        if (text is null || new TemplateReader(path, problems.Add).Read(text) is null && problems.Count == 0)
        {
            problems.Add($"{path}: there is nothing in it.");
        }
        return problems;
    }
}
