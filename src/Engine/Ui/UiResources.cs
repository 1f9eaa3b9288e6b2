namespace Engine;

/// <summary>
/// Finds what widgets and templates name: install the functions before the first window opens. Answers are kept, missing ones too,
/// until <see cref="Forget"/>.
/// </summary>
public static class UiResources
{
    private static readonly Dictionary<string, Font?> s_fonts = [];
    private static readonly Dictionary<string, BitmapFont?> s_bitmapFonts = [];
    private static readonly Dictionary<string, Atlas?> s_atlases = [];
    private static readonly Dictionary<string, Atlas?> s_atlasOfSprite = [];
    private static readonly Dictionary<string, Texture?> s_textures = [];

    public static Func<string, Font?>? FontByName { get; set; }

    public static Func<string, BitmapFont?>? BitmapFontByName { get; set; }

    public static Func<string, Atlas?>? AtlasByName { get; set; }

    /// <summary>The atlas that holds a sprite.</summary>
    public static Func<string, Atlas?>? AtlasBySprite { get; set; }

    public static Func<string, Texture?>? TextureByName { get; set; }

    /// <summary>Gives a label the text of an id, also below switched-off nodes, while it is copied from its template.</summary>
    public static Action<int, Label>? TextById { get; set; }

    /// <summary>Makes the object that a template's reference names (see <see cref="PrefabRef"/>).</summary>
    public static Func<string, Node?>? NodeByPath { get; set; }

    /// <summary>Gives pictures in texts names of their own.</summary>
    public static Func<string, IInlineSprite?>? PictureByName { get; set; }

    public static Font? Font(string name) => Get(s_fonts, name, FontByName);

    public static BitmapFont? BitmapFont(string name) => Get(s_bitmapFonts, name, BitmapFontByName);

    public static Atlas? Atlas(string name) => Get(s_atlases, name, AtlasByName);

    public static Atlas? AtlasOf(string sprite) => Get(s_atlasOfSprite, sprite, AtlasBySprite);

    public static Texture? Texture(string name) => Get(s_textures, name, TextureByName);

    /// <summary>Serves atlases and their sprites from a folder of atlas files.</summary>
    public static void UseAtlases(string folder)
    {
        Forget();
        List<Atlas> all = [.. Files.List(folder, "*.atlas").Select(file => Engine.Atlas.Load(Path.Combine(folder, file))).OfType<Atlas>()];
        AtlasByName = name => all.Find(atlas => atlas.Name == name);
        AtlasBySprite = sprite => all.Find(atlas => atlas.Has(sprite));
    }

    /// <summary>Asks the functions again from now on.</summary>
    public static void Forget()
    {
        s_fonts.Clear();
        s_bitmapFonts.Clear();
        s_atlases.Clear();
        s_atlasOfSprite.Clear();
        s_textures.Clear();
    }

    private static T? Get<T>(Dictionary<string, T?> known, string name, Func<string, T?>? find) where T : EngineObject
    {
        if (string.IsNullOrEmpty(name) || find is null)
        {
            return null;
        }
        if (!known.TryGetValue(name, out var thing) || thing is { IsDestroyed: true })
        {
            thing = find(name);
            known[name] = thing;
        }
        return thing;
    }
}
