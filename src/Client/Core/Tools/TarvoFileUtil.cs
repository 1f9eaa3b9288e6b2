namespace Client;

/// <summary>Reads whole files of the installed package.</summary>
public static class TarvoFileUtil
{
    /// <summary>Empty when there is nothing to read.</summary>
    public static byte[] LoadFileByData(string path) => Files.Read(path) ?? [];

    public static byte[]? ReadFile(string path) => Files.Read(path) is { Length: > 0 } content ? content : null;

    public static bool IsExsits(string path) => ReadFile(path) != null;
}
