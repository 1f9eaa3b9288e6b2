using System.Text;

namespace Engine;

/// <summary>
/// Reads node trees written as text. One tag is one node, in the order written; its attributes fill the node and the components on it.
/// Pieces that repeat are templates of their own: &lt;use template="button_red"&gt; stands for the one in that file.
/// </summary>
public static class Template
{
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
    public static Node? Parse(string text, string file = "template")
    {
        TemplateSource source = new(Log.Warning);
        // Half a window may have no way out.
        return source.Read(text, file) is { } root && !source.IsCutOff ? new TemplateReader(source).Build(root) : null;
    }

    /// <summary>The template's text with the templates that it uses in their places, so that it can be read without their files.</summary>
    /// <param name="path">The file.</param>
    /// <param name="report">Hears everything that is wrong with it, each with file and line.</param>
    public static string? Expand(string path, Action<string> report)
    {
        TemplateSource source = new(report);
        if (Files.Read(path) is not { } bytes || source.Read(Encoding.UTF8.GetString(bytes), path) is not { } root)
        {
            report($"{path}: there is no template in it.");
            return null;
        }
        new TemplateReader(source).Build(root);
        return root.ToString();
    }
}
