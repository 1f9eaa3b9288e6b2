using System.IO.Compression;

namespace Engine;

/// <summary>Many files in one. Opening it reads the index; contents are read when someone asks for them.</summary>
public sealed class BundlePack : IAssetPack
{
    private readonly ZipArchive _archive;
    private readonly Dictionary<string, ZipArchiveEntry> _entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly Lock _gate = new();

    private BundlePack(string name, ZipArchive archive)
    {
        Name = name;
        _archive = archive;
        foreach (var entry in archive.Entries)
        {
            _entries.TryAdd(entry.FullName, entry);
        }
    }

    public string Name { get; }

    public IEnumerable<string> Files => _entries.Keys;

    /// <summary>Opens a pack; none, and an error in the log, when the file is missing or damaged.</summary>
    public static BundlePack? Open(string path)
    {
        try
        {
            return new(Path.GetFileName(path), ZipFile.OpenRead(path));
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"The bundle {path} can't be opened: {fault.Message}");
            return null;
        }
    }

    /// <summary>Writes a bundle of the given files, already packed pictures and sounds included as they are.</summary>
    public static void Write(Stream to, IEnumerable<(string Name, byte[] Content)> files)
    {
        using ZipArchive archive = new(to, ZipArchiveMode.Create, leaveOpen: true);
        foreach ((var name, var content) in files)
        {
            using var entry = archive.CreateEntry(name, CompressionLevel.Fastest).Open();
            entry.Write(content);
        }
    }

    public byte[]? Read(string file)
    {
        lock (_gate)
        {
            if (!_entries.TryGetValue(file, out var entry))
            {
                return null;
            }
            try
            {
                var content = new byte[entry.Length];
                using var from = entry.Open();
                from.ReadExactly(content);
                return content;
            }
            catch (Exception fault) when (fault is IOException or InvalidDataException or ObjectDisposedException)
            {
                Log.Error($"{file} in {Name} is damaged: {fault.Message}");
                return null;
            }
        }
    }

    public void Dispose()
    {
        lock (_gate)
        {
            _archive.Dispose();
        }
    }
}
