namespace Client;

/// <summary>Keeps the comparisons of the scripts' memory, as scripts can't write files.</summary>
[ScriptLibrary]
public static class ScriptMemory
{
    /// <summary>What has changed from the sample before to the one of this number.</summary>
    public static void SaveReport(int number, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(ReportFile(number))!);
        File.WriteAllText(ReportFile(number), text);
    }

    internal static string ReportFile(int number) => Path.Combine(Folders.Data, "Lua", $"lua_m_{number - 1}-{number}.txt");
}
