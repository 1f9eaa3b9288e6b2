namespace Engine;

/// <summary>What a tag in a text does.</summary>
internal enum TagKind
{
    Color,
    EndColor,
    Bold,
    EndBold,
    Underline,
    EndUnderline,
    Link,
    EndLink,
    Picture,
}

/// <summary>Recognises the tags of texts. Any other bracket is plain text.</summary>
public static class TextMarkup
{
    /// <summary>How many characters the tag takes that starts at a place; 0 if none starts there.</summary>
    public static int TagLength(string text, int at) => TryRead(text, at, true, false, out var length, out _, out _, out _) ? length : 0;

    /// <summary>What a player wrote, such as his name, with brackets that begin no tag, whatever text it is put into.</summary>
    public static string Defuse(string text) =>
        text.AsSpan().ContainsAny('[', '<') ? text.Replace('[', '(').Replace(']', ')').Replace('<', '‹').Replace('>', '›') : text;

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        if (!text.Contains('['))
        {
            return text;
        }
        System.Text.StringBuilder plain = new(text.Length);
        for (var i = 0; i < text.Length;)
        {
            var tag = TagLength(text, i);
            if (tag == 0)
            {
                plain.Append(text[i++]);
            }
            i += tag;
        }
        return plain.ToString();
    }

    /// <param name="brackets">Read "[ff0000]", "[-]", "[b]", "[u]" and "[url=key]".</param>
    /// <param name="angles">Read "&lt;c=ff0000&gt;", "&lt;color=#ff0000&gt;" and "&lt;sprite=name&gt;".</param>
    /// <param name="value">Where the link's key or the sprite's name stands.</param>
    internal static bool TryRead(string text, int at, bool brackets, bool angles, out int length, out TagKind kind, out Color color, out Range value)
    {
        length = 0;
        kind = default;
        color = default;
        value = default;
        if (at >= text.Length || !(brackets && text[at] == '[' || angles && text[at] == '<'))
        {
            return false;
        }
        var rest = text.AsSpan(at + 1);
        var end = rest.IndexOf(text[at] == '[' ? ']' : '>');
        if (end <= 0)
        {
            return false;
        }
        var tag = rest[..end];
        length = end + 2;
        if (text[at] == '[')
        {
            if (tag.Length is 6 or 8 && tag[0] != '#' && Color.TryParse(tag, out color))
            {
                return true;
            }
            if (tag.StartsWith("url="))
            {
                (kind, value) = (TagKind.Link, new Range(at + 5, at + 1 + end));
                return true;
            }
            return Named(tag, "-", TagKind.EndColor, ref kind) || Named(tag, "b", TagKind.Bold, ref kind) ||
                Named(tag, "/b", TagKind.EndBold, ref kind) || Named(tag, "u", TagKind.Underline, ref kind) ||
                Named(tag, "/u", TagKind.EndUnderline, ref kind) || Named(tag, "/url", TagKind.EndLink, ref kind);
        }
        if (tag.StartsWith("sprite="))
        {
            (kind, value) = (TagKind.Picture, new Range(at + 8, at + 1 + end));
            return true;
        }
        if (tag.StartsWith("c=") && Color.TryParse(tag[2..], out color) || tag.StartsWith("color=") && Color.TryParse(tag[6..], out color))
        {
            return true;
        }
        return Named(tag, "/c", TagKind.EndColor, ref kind) || Named(tag, "/color", TagKind.EndColor, ref kind) ||
            Named(tag, "b", TagKind.Bold, ref kind) || Named(tag, "/b", TagKind.EndBold, ref kind) ||
            Named(tag, "u", TagKind.Underline, ref kind) || Named(tag, "/u", TagKind.EndUnderline, ref kind);
    }

    private static bool Named(ReadOnlySpan<char> tag, string name, TagKind named, ref TagKind kind)
    {
        if (!tag.SequenceEqual(name))
        {
            return false;
        }
        kind = named;
        return true;
    }
}
