namespace QVLOCAL;

/// <summary>Walks folders of content.</summary>
public static class QVLOCALTools
{
    /// <summary>Hands over every file of a folder and then of those below it. Files of the editor, whose names end in "meta", are left out.</summary>
    /// <param name="delteMeta">Delete the files that are left out.</param>
    public static void ForeachFile(string path, bool delteMeta, Action<string> genFile)
    {
        if (!Directory.Exists(path))
        {
            return;
        }
        foreach (var file in Directory.GetFiles(path))
        {
            if (!file.EndsWith("meta", StringComparison.Ordinal))
            {
                genFile(file);
            }
            else if (delteMeta)
            {
                File.Delete(file);
            }
        }
        foreach (var folder in Directory.GetDirectories(path))
        {
            ForeachFile(folder, delteMeta, genFile);
        }
    }
}
