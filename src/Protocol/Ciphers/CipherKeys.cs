using System.Security.Cryptography;

namespace Protocol;

/// <summary>
/// The keys that both ends of a connection, and writer and reader of a data file, must share: 32 hexadecimal digits each.
/// They come from the file "Keys.cf" beside the game's data. Until it is loaded, random ones serve this process alone.
/// </summary>
public sealed record CipherKeys
{
    public const string FileName = "Keys.cf";

    public static CipherKeys Current { get; set; } = new();

    public string PacketKey { get; init; } = Random();

    public string PacketIV { get; init; } = Random();

    public string FileKey { get; init; } = Random();

    public string FileIV { get; init; } = Random();

    /// <summary>The key of program files that come with an update.</summary>
    public string PatchKey { get; init; } = Random();

    public string PatchIV { get; init; } = Random();

    public static void LoadIfPresent(string folder)
    {
        if (File.Exists(Path.Combine(folder, FileName)))
        {
            Load(folder);
        }
    }

    /// <summary>Makes the keys of this folder the current ones.</summary>
    /// <exception cref="InvalidDataException">A key is missing or malformed.</exception>
    public static void Load(string folder)
    {
        var path = Path.Combine(folder, FileName);
        var keys = File.ReadLines(path).Select(l => l.Split('=', 2)).Where(p => p.Length == 2).ToLookup(p => p[0].Trim(), p => p[1].Trim());
        Current = new()
        {
            PacketKey = Take(nameof(PacketKey)),
            PacketIV = Take(nameof(PacketIV)),
            FileKey = Take(nameof(FileKey)),
            FileIV = Take(nameof(FileIV)),
            PatchKey = Take(nameof(PatchKey)),
            PatchIV = Take(nameof(PatchIV)),
        };

        string Take(string name) => keys[name].LastOrDefault() is { Length: 32 } key && key.All(char.IsAsciiHexDigit)
            ? key
            : throw new InvalidDataException($"{path}: {name} must be 32 hexadecimal digits");
    }

    // Keys never reach a log by way of their holder.
    public override string ToString() => nameof(CipherKeys);

    private static string Random() => Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
}
