namespace Engine;

/// <summary>
/// A font whose letters, or groups of letters, are sprites: "s" may show a star and "fs" a golden one. What it lacks is written in the
/// label's other font.
/// </summary>
/// <param name="name">What labels and templates call it.</param>
/// <param name="atlas">Holds the sprites.</param>
/// <param name="size">The font size at which the sprites have their own size.</param>
public sealed class BitmapFont(string name, Atlas atlas, int size) : EngineObject
{
    private readonly List<(string Letters, string Sprite)> _groups = [];

    public string Name { get; } = name;

    public Atlas Atlas { get; } = atlas;

    public int Size { get; } = size;

    /// <summary>Shows a sprite in place of some letters. Longer groups go before shorter ones.</summary>
    public void Add(string letters, string sprite)
    {
        int place = _groups.FindIndex(other => other.Letters.Length < letters.Length);
        _groups.Insert(place < 0 ? _groups.Count : place, (letters, sprite));
    }

    internal SpriteImage? Find(string text, int at, out int length)
    {
        foreach ((string letters, string sprite) in _groups)
        {
            if (string.CompareOrdinal(text, at, letters, 0, letters.Length) == 0)
            {
                length = letters.Length;
                return Atlas.Find(sprite);
            }
        }
        length = 0;
        return null;
    }
}
