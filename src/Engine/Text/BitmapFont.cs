using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A font whose letters, or groups of letters, are sprites: "s" may show a star and "fs" a golden one. What it lacks is written in the
/// label's other font.
/// </summary>
/// <param name="name">What labels and templates call it.</param>
/// <param name="size">The font size at which the sprites have their own size.</param>
/// <param name="atlas">Holds the sprites; none to take each from the atlas that has it.</param>
public sealed class BitmapFont(string name, int size, Atlas? atlas = null) : EngineObject
{
    private readonly List<(string Letters, string Sprite)> _groups = [];

    public string Name { get; } = name;

    public int Size { get; } = size;

    /// <summary>
    /// Reads a font from text: its size in the first line, then a line for each group of letters, such as "fs star_gold".
    /// </summary>
    public static BitmapFont Read(string name, byte[] file)
    {
        var lines = Encoding.UTF8.GetString(file).Split('\n', StringSplitOptions.TrimEntries);
        if (!int.TryParse(lines[0], NumberStyles.None, CultureInfo.InvariantCulture, out var size) || size == 0)
        {
            throw new InvalidDataException("the first line is no size");
        }
        BitmapFont font = new(name, size);
        for (var i = 1; i < lines.Length; i++)
        {
            var parts = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 2)
            {
                font.Add(parts[0], parts[1]);
            }
            else if (parts.Length > 0)
            {
                throw new InvalidDataException($"line {i + 1} is no group of letters with its sprite");
            }
        }
        return font;
    }

    /// <summary>Shows a sprite in place of some letters. Longer groups go before shorter ones.</summary>
    public void Add(string letters, string sprite)
    {
        var place = _groups.FindIndex(other => other.Letters.Length < letters.Length);
        _groups.Insert(place < 0 ? _groups.Count : place, (letters, sprite));
    }

    internal SpriteImage? Find(string text, int at, out int length)
    {
        foreach ((var letters, var sprite) in _groups)
        {
            if (string.CompareOrdinal(text, at, letters, 0, letters.Length) == 0)
            {
                length = letters.Length;
                return (atlas ?? UiResources.AtlasOf(sprite))?.Find(sprite);
            }
        }
        length = 0;
        return null;
    }
}
