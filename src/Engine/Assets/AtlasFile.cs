/*
 * Holds an atlas's sprites in file order together with an index by name, and turns them into bytes
 * and back. Write puts down a mark, a version and a count, then each sprite's name, size, border
 * and data; Read takes them in the same order, checks them and hands them to the constructor,
 * which refuses double names. A change to the layout has to be made in both methods, with a new
 * Version, so that older files are refused instead of misread.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Engine;

/// <summary>A file of named sprites (extension ".atlas"), written by the content builder.</summary>
public sealed class AtlasFile
{
    private const uint Magic = 0x4c544154; // "TATL"
    private const int Version = 1;

    private readonly Dictionary<string, SpriteImage> _byName;

    public AtlasFile(string name, IEnumerable<SpriteImage> sprites)
    {
        Name = name;
        Sprites = [.. sprites];
        // Names are compared exactly: "Button" and "button" are two sprites.
        _byName = new(Sprites.Count, StringComparer.Ordinal);
        foreach (var sprite in Sprites)
        {
            if (!_byName.TryAdd(sprite.Name, sprite))
            {
                throw new InvalidDataException($"{name}: two sprites are named '{sprite.Name}'");
            }
        }
    }

    /// <summary>The atlas's name: that of its file without folder and extension.</summary>
    public string Name { get; }

    public IReadOnlyList<SpriteImage> Sprites { get; }

    public bool TryFind(string name, [NotNullWhen(true)] out SpriteImage? sprite) => _byName.TryGetValue(name, out sprite);

    /// <summary>Reads an atlas; a damaged file throws <see cref="InvalidDataException"/> with the file's name.</summary>
    public static AtlasFile Read(string path)
    {
        using var stream = File.OpenRead(path);
        return Read(stream, Path.GetFileNameWithoutExtension(path));
    }

    /// <summary>Reads an atlas from a stream.</summary>
    public static AtlasFile Read(Stream stream, string name)
    {
        // The stream stays open, as it belongs to the caller.
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        try
        {
            if (reader.ReadUInt32() != Magic || reader.ReadInt32() != Version)
            {
                throw new InvalidDataException($"{name} is no atlas of this version");
            }
            var sprites = new SpriteImage[CheckedCount(reader.ReadInt32(), stream)];
            for (var i = 0; i < sprites.Length; i++)
            {
                var sprite = reader.ReadString();
                int width = reader.ReadInt16(), height = reader.ReadInt16();
                var border = new SliceBorder(reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16());
                var length = CheckedCount(reader.ReadInt32(), stream);
                var data = reader.ReadBytes(length);
                // ReadBytes gives fewer bytes at the end of the stream instead of throwing, so a
                // file cut off inside a sprite shows only by the length.
                if (width <= 0 || height <= 0 || data.Length != length)
                {
                    throw new InvalidDataException($"{name}: sprite {i} '{sprite}' is damaged");
                }
                sprites[i] = new(sprite, width, height, border, data);
            }
            return new(name, sprites);
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException)
        {
            throw new InvalidDataException($"{name} is damaged: {e.Message}", e);
        }

        // Checks a count before memory is taken for it: a count of 1,000,000 in a file of 200
        // bytes throws here, before an array of that size is made. It needs a stream that knows
        // its Length.
        int CheckedCount(int count, Stream of) =>
            count >= 0 && count <= of.Length ? count : throw new InvalidDataException($"{name} is damaged at byte {of.Position}");
    }

    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Magic);
        writer.Write(Version);
        writer.Write(Sprites.Count);
        foreach (var sprite in Sprites)
        {
            writer.Write(sprite.Name);
            // Sizes and borders take 16 bits with a sign, so they must not exceed 32767. The
            // border goes left, bottom, right, top, the order in which Read passes it on.
            writer.Write((short)sprite.Width);
            writer.Write((short)sprite.Height);
            writer.Write((short)sprite.Border.Left);
            writer.Write((short)sprite.Border.Bottom);
            writer.Write((short)sprite.Border.Right);
            writer.Write((short)sprite.Border.Top);
            writer.Write(sprite.Data.Length);
            writer.Write(sprite.Data);
        }
    }
}
