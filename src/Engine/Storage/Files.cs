namespace Engine;

/// <summary>Whole files, read and written so that no crash and no full disk loses what was there.</summary>
public static class Files
{
    /// <summary>The whole content, or null when there is no such file or it can't be read.</summary>
    public static byte[]? Read(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {fault.Message}");
            return null;
        }
    }

    /// <summary>Writes beside the file and then renames, so that the file is always either the old or the new one. False when it failed.</summary>
    public static bool Write(string path, ReadOnlySpan<byte> content)
    {
        var beside = $"{path}.{Environment.ProcessId}-{Environment.CurrentManagedThreadId}.new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using (FileStream file = new(beside, FileMode.Create, FileAccess.Write))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, path, overwrite: true);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be written: {fault.Message}");
            Delete(beside);
            return false;
        }
    }

    /// <summary>Puts a damaged file out of the way, where it can still be looked at, and says so in the log.</summary>
    public static void SetAside(string path, string reason)
    {
        var aside = path + ".damaged";
        try
        {
            File.Move(path, aside, overwrite: true);
            Log.Warning($"{path} is damaged ({reason}) and was put aside as {Path.GetFileName(aside)}.");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} is damaged ({reason}) and can't be put aside: {fault.Message}");
        }
    }

    /// <summary>False when it is still there; a missing file counts as deleted.</summary>
    public static bool Delete(string path)
    {
        try
        {
            File.Delete(path);
            return true;
        }
        catch (DirectoryNotFoundException)
        {
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be deleted: {fault.Message}");
            return false;
        }
    }

    /// <summary>Deletes a folder with all that is in it.</summary>
    public static bool DeleteFolder(string path)
    {
        try
        {
            if (Directory.Exists(path))
            {
                Directory.Delete(path, recursive: true);
            }
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be deleted: {fault.Message}");
            return false;
        }
    }

    /// <summary>All files in a folder and below it, as paths from that folder with "/" between their parts, in a fixed order.</summary>
    public static List<string> List(string folder, string pattern = "*")
    {
        List<string> found = [];
        if (Directory.Exists(folder))
        {
            foreach (var path in Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories))
            {
                found.Add(Path.GetRelativePath(folder, path).Replace('\\', '/'));
            }
            found.Sort(StringComparer.Ordinal);
        }
        return found;
    }

    /// <summary>
    /// The path of a file whose name came from a server, a script or another player; null when the name leads out of the folder.
    /// </summary>
    public static string? Inside(string folder, string name)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var path = Path.GetFullPath(Path.Combine(root, name.Replace('\\', '/').TrimStart('/')));
        return path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) && !name.Contains('\0') ? path : null;
    }

    /// <summary>Makes a file name of any text.</summary>
    public static string SafeName(string text) =>
        string.Concat(text.Select(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.' ? c : '_')).TrimStart('.');
}
