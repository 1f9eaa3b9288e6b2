namespace Client;

/// <summary>A pool of string builders handed out by key, so that callers keep them in fields. Main thread only.</summary>
public static class TarvoString
{
    // A builder's key is its place.
    private static readonly List<TarvoStringStruct> m_sbs = [];

    /// <summary>Takes a builder. Unless <paramref name="clear"/> is set it still holds the text it was freed with.</summary>
    public static int Alloc(bool clear)
    {
        for (var key = 0; key < m_sbs.Count; key++)
        {
            var builder = m_sbs[key];
            if (builder.m_inUse)
            {
                continue;
            }
            builder.m_inUse = true;
            if (clear)
            {
                builder.m_sb.Clear();
            }
            return key;
        }
        m_sbs.Add(new TarvoStringStruct());
        return m_sbs.Count - 1;
    }

    public static void Free(int key)
    {
        if (Find(key) is { } builder)
        {
            builder.m_inUse = false;
        }
    }

    public static string GetString(int key) => Find(key)?.m_sb.ToString() ?? "";

    public static string Append(int key, bool clear, params object?[] objs)
    {
        if (Find(key) is not { } builder)
        {
            return "";
        }
        if (clear)
        {
            builder.m_sb.Clear();
        }
        foreach (var item in objs)
        {
            builder.m_sb.Append(item);
        }
        return builder.m_sb.ToString();
    }

    /// <summary>Joins the text forms of the given objects.</summary>
    public static string LinkString(params object?[] objs)
    {
        var key = Alloc(false);
        var text = Append(key, true, objs);
        Free(key);
        return text;
    }

    public static string CommonStringBuilderString(params ReadOnlySpan<string?> parts) => CommonStringBuilder.BuildString(parts);

    private static TarvoStringStruct? Find(int key) => key >= 0 && key < m_sbs.Count ? m_sbs[key] : null;
}
