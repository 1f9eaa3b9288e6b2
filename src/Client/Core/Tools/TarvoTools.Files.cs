namespace Client;

/// <summary>The tool box of the client: helpers that belong to no system.</summary>
public static partial class TarvoTools
{
    /// <summary>Updated copies of shipped files lie below it.</summary>
    public static string CachePath => Folders.Data;

    /// <summary>The writable folder of this profile.</summary>
    public static string AvailablePath => Folders.Data;

    /// <summary>What ships with the program; never written to.</summary>
    public static string StreamPath => Folders.Package;

    public static string AssetBundlePath => StreamPath + "/";

    /// <summary>Keeps a record in a file of the data folder. A failed write leaves the earlier file as it was.</summary>
    public static bool SaveFile(string fileName, WireRecord? instance)
    {
        if (instance == null || Files.Inside(AvailablePath, fileName) is not { } path)
        {
            return false;
        }
        using var framed = new MemoryStream();
        HeadUtil.WriteDatas(Wire.Encode(instance), framed);
        return Files.Write(path, framed.GetBuffer().AsSpan(0, (int)framed.Length));
    }

    /// <summary>The record of a file written by <see cref="SaveFile"/>; null when there is none. A damaged one is put aside.</summary>
    public static T? LoadFile<T>(string fileName)
        where T : WireRecord, new()
    {
        if (Files.Inside(AvailablePath, fileName) is not { } path || Files.Read(path) is not { } content)
        {
            return null;
        }
        if (!HeadUtil.IsContains(content, out var offset, out var length))
        {
            Files.SetAside(path, "its markers are missing");
            return null;
        }
        try
        {
            return Wire.Decode<T>(content.AsMemory(offset, length));
        }
        catch (WireException fault)
        {
            Files.SetAside(path, fault.Message);
            return null;
        }
    }

    public static bool SaveFileBytes(string path, byte[] data) => Files.Write(path, data);

    /// <summary>The whole content of a file, or null, and a line in the log, when it is missing.</summary>
    public static byte[]? ReadFile(string path) => ReadFileStream(path);

    public static byte[]? ReadFileStream(string path)
    {
        var content = Files.Read(path);
        if (content == null)
        {
            Log.Info($"ReadFileStream Read file failed! {path}");
        }
        return content;
    }
}
