namespace Engine;

/// <summary>A font whose letters, or groups of letters, are sprites: "s" may show a star and "fs" half of one.</summary>
public sealed class BitmapFont(string name, Atlas atlas) : EngineObject
{
    private readonly Dictionary<string, string> _sprites = [];

    public string Name { get; } = name;

    public Atlas Atlas { get; } = atlas;

    /// <summary>Shows a sprite in place of some letters. Longer groups go before shorter ones.</summary>
    public void Add(string letters, string sprite) => _sprites[letters] = sprite;
}
