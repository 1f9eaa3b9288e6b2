namespace Client;

/// <summary>The pictures and atlases that a template registers by name. Each path stands at the same place as its name.</summary>
public sealed class UITextureList : Component
{
    public List<string> m_sprites = [];
    public List<string> m_spritePath = [];
    public List<string> m_LocalSprites = [];
    public List<string> m_LocalSpritePath = [];
    public List<string> m_atlas = [];
    public List<string> m_atlasPath = [];
    public List<string> m_LocalAtlas = [];
    public List<string> m_LocalAtlasPath = [];

    /// <param name="kind">As the list in a file names them: "sprites", "localSprites", "atlas", "localAtlas".</param>
    public IEnumerable<(string Name, string Path)> Pairs(string kind) => kind switch
    {
        "sprites" => m_sprites.Zip(m_spritePath),
        "localSprites" => m_LocalSprites.Zip(m_LocalSpritePath),
        "atlas" => m_atlas.Zip(m_atlasPath),
        "localAtlas" => m_LocalAtlas.Zip(m_LocalAtlasPath),
        _ => [],
    };
}
