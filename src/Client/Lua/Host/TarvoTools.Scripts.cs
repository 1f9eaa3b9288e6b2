namespace Client;

public static partial class TarvoTools
{
    /// <summary>The text of a script in the folder of the tables, found and checked like all scripts; null when it can't be had.</summary>
    public static string? ReadLua(string key)
    {
        Log.Info($"readlua text:{key}");
        return ScriptFiles.Loader($"Table.{key}") is { } text ? System.Text.Encoding.UTF8.GetString(text) : null;
    }
}
