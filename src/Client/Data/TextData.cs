namespace Client;

/// <summary>Turns text ids into the texts of this edition.</summary>
public static class TextData
{
    public static string GetText(int id) =>
        TableLoader.Instance.FindIfReadable<ResText>(id)?.text.Replace("\\n", "\n") ?? "[NO LABEL]" + id;

    public static string GetText(EnumText id) => GetText((int)id);

    /// <summary>The text with #STR0#, #STR1# and so on replaced by the arguments. A missing argument takes its place away.</summary>
    public static string GetText(int id, params IReadOnlyList<string?>? args) => GetText(GetText(id), args);

    public static string GetText(EnumText id, params IReadOnlyList<string?>? args) => GetText((int)id, args);

    public static string GetText(string text, params IReadOnlyList<string?>? args)
    {
        for (int i = 0; i < args?.Count; i++)
        {
            text = text.Replace($"#STR{i}#", args[i]);
        }
        return text;
    }
}
