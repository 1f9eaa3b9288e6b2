namespace Client;

/// <summary>Where the files of scripts are, for scripts too.</summary>
[ScriptLibrary]
public static class Util
{
    private const string TablePrefix = "Table.";

    /// <summary>The kind of device, by its number in <see cref="DevicePlatform"/>.</summary>
    public static int m_platformId { get; private set; }

    /// <summary>The folder of the program.</summary>
    public static string m_dataPath { get; private set; } = "";

    /// <summary>The folder with newer files.</summary>
    public static string m_persistPath { get; private set; } = "";

    /// <summary>The folder of what ships with the game.</summary>
    public static string m_streamPath { get; private set; } = "";

    public static void Init()
    {
        (m_platformId, m_dataPath) = ((int)Version.Device, Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        (m_persistPath, m_streamPath) = (Folders.Data, Folders.Package);
    }

    /// <summary>The file of a module below either folder; null for a name that is none.</summary>
    public static string? LuaPath(string name)
    {
        var isTable = name.StartsWith(TablePrefix, StringComparison.Ordinal);
        var (folder, extension) = isTable ? ("Table", ".lbytes") : ("Lua", ".lua");
        name = isTable ? name[TablePrefix.Length..] : name;
        name = name.EndsWith(extension, StringComparison.Ordinal) ? name[..^extension.Length] : name;
        // Names are words with a dot between each two, so none leads out of the folder.
        return name.Split('.').All(word => word.Length > 0 && word.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_'))
            ? Path.Combine(folder, name.Replace('.', Path.DirectorySeparatorChar) + extension)
            : null;
    }

    public static bool IsUseUpdatedLuabyte(string name) => LuaPath(name) is { } path && File.Exists(Path.Combine(m_persistPath, path));

    /// <summary>Lets go of what nothing uses.</summary>
    public static void ClearMemory()
    {
        ResourceMgr.Clear(false);
        GC.Collect();
    }
}
