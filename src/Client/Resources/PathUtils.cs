namespace Client;

/// <summary>Reads a whole file; none when there is no such file.</summary>
public delegate byte[]? ReadFileCallback(string path);

/// <summary>Receives the text that was fetched from an address.</summary>
public delegate void ReadWWW(string txt);

/// <summary>The folders of packaged and downloaded content, and helpers for paths.</summary>
public static class PathUtils
{
    /// <summary>What every asset path begins with.</summary>
    public const string ResourceRefPath = "Assets/Dornik/Resources/";

    /// <summary>Marks references to updated atlases in bundle maps.</summary>
    public const string AltasUpdatePre = "NO_USE_ref_";

    public const string SceneExtension = ".scene";

    public static readonly Dictionary<string, string> ExtCovertDic = new() { [".bin"] = ".bytes" };

    public static string ProjectPath => CutBeforeAssets(AppContext.BaseDirectory);

    public static string LuaPath => Folders.Package + "/Lua/";

    public static string AssetBundlePath => Folders.Package + "/AssetBundles/";

    /// <summary>Bundles of hot updates.</summary>
    public static string AssetBundlePersistPath => Folders.Data + "/AssetBundles/";

    /// <summary>Bundles that a small edition fetches while it runs.</summary>
    public static string StreammingPackagePersistPath => Folders.Data + "/StreammingPkg/";

    public static string MapFilePath => Folders.Package + "/MapFile/";

    public static string TableDataPath => Folders.Package + "/TableData/";

    public static void EnsureFilePathExist(string relativePathIncludingFileName)
    {
        var end = relativePathIncludingFileName.LastIndexOf('/');
        if (end > 0)
        {
            Directory.CreateDirectory(ProjectPath + relativePathIncludingFileName[..end]);
        }
    }

    public static string GetExtension(string filePath) => Path.GetExtension(filePath);

    public static string ChangeExtension(string filePath, string ext) => Path.ChangeExtension(filePath, ext);

    /// <summary>The path with the extension that the client reads, after copying the file there once.</summary>
    public static string TryConvertFileExt(string oldFilePath)
    {
        var path = GetConvertFileExt(oldFilePath);
        if (path != oldFilePath && !File.Exists(path))
        {
            File.Copy(oldFilePath, path);
        }
        return path;
    }

    public static string GetConvertFileExt(string oldFilePath) =>
        ExtCovertDic.TryGetValue(GetExtension(oldFilePath), out var ext) ? ChangeExtension(oldFilePath, ext) : oldFilePath;

    /// <summary>Deletes a folder with everything in it, write-protected files included.</summary>
    public static void DeleteDirectory(string dirPath)
    {
        foreach (var file in Directory.GetFiles(dirPath))
        {
            File.SetAttributes(file, FileAttributes.Normal);
            File.Delete(file);
        }
        foreach (var folder in Directory.GetDirectories(dirPath))
        {
            DeleteDirectory(folder);
        }
        Directory.Delete(dirPath);
    }

    public static string GetSceneNameFromPath(string sceneFilePath)
    {
        var name = sceneFilePath[(sceneFilePath.LastIndexOf('/') + 1)..];
        var end = name.LastIndexOf(SceneExtension, StringComparison.OrdinalIgnoreCase);
        return end < 0 ? name : name[..end];
    }

    /// <summary>A name that is nothing but a dot and an ending has none.</summary>
    public static bool HasExtension(string str) => str.LastIndexOf('.') > 0;

    private static string CutBeforeAssets(string path)
    {
        var at = path.LastIndexOf("Assets", StringComparison.OrdinalIgnoreCase);
        return at < 0 ? path : path[..at];
    }
}
