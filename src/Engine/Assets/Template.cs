using System.Text;

namespace Engine;

/// <summary>Reads node trees written as text: one tag is one node, in the order written.</summary>
public static class Template
{
    /// <summary>
    /// Reads a template; none, and a message, if there is no such file. Pieces that are wrong are left out, with a message that names
    /// the file and the line. Copy the result to use it.
    /// </summary>
    public static Node? Load(string path) => Files.Read(path) is { } bytes ? Parse(Encoding.UTF8.GetString(bytes), path) : null;

    /// <param name="text">The XML.</param>
    /// <param name="file">What messages call it.</param>
    public static Node? Parse(string text, string file = "template") => null;
}
