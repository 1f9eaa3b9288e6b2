/*
 * Turns names into assets through a registry that Init sorts into name-to-path maps, one pair for
 * plain entries and one for localised ones. The Load methods look up a path there and ask the
 * resource managers for the asset, while GetUIAtlas and GetLocalAtlas also keep the atlas they
 * got. Init hands the lookups to UiResources as delegates. Fonts bypass the registry, as their
 * path is built from the name. A null, empty or unregistered name gives null.
 */
using System.Text.Json;

namespace Client;

/// <summary>
/// Resolves the names that widgets use: atlases, pictures, fonts, and the atlas that holds a sprite. The names are registered in one
/// list that ships with the interface; the first registration of a name counts.
/// </summary>
public sealed class TextureManager
{
    private const string Registry = PathUtils.ResourceRefPath + "TarvoUI/Altas/textureList.prefab";
    private const string DefaultIcon = PathUtils.ResourceRefPath + "TarvoUI/Texture/Icons/icon_common_default.png";
    private const string FontFolder = PathUtils.ResourceRefPath + "TarvoUI/Font/";

    /// <summary>In a localised path, the part that names the language.</summary>
    private const int LanguagePart = 6;

    private static TextureManager? m_Instance;

    private readonly Dictionary<string, string> m_UITextureDic = [];
    private readonly Dictionary<string, string> m_LocalUITextureDic = [];
    private readonly Dictionary<string, string> m_UIAtlasDic = [];
    private readonly Dictionary<string, string> m_LocalUIAtlasDic = [];
    private readonly Dictionary<string, Atlas> m_UIAtlas = [];
    /// <summary>
    /// Keyed by sprite name, unlike m_UIAtlas, whose keys are atlas names.
    /// </summary>
    private readonly Dictionary<string, Atlas> m_LocalAtlas = [];

    public static TextureManager Instance
    {
        get
        {
            if (m_Instance == null)
            {
                // Assigned before Init runs, so that anything asking for Instance during the setup
                // gets this object instead of starting a second one.
                m_Instance = new();
                m_Instance.Init();
            }
            return m_Instance;
        }
    }

    /// <summary>Stands in for missing icons.</summary>
    public Texture? DefaultIconTexture { get; private set; }

    /// <summary>Starts anew, with the registrations read again.</summary>
    public void Clear()
    {
        // The old object keeps its maps, so a caller that stored it goes on reading the old
        // registrations; Init points the UiResources delegates at the new one.
        m_Instance = new();
        m_Instance.Init();
    }

    public void Init()
    {
        // The registry may be JSON text or a template carrying a UITextureList; with anything else
        // the maps stay empty and registered lookups give null.
        switch (ResourceMgr.GetAsset(Registry))
        {
            case TextAsset text:
                Register(text);
                break;
            case Node template when template.Get<UITextureList>() is { } list:
                Register(list.Pairs);
                break;
        }
        DefaultIconTexture = ResourceMgr.GetAsset(DefaultIcon) as Texture;
        UiResources.Forget();
        UiResources.FontByName = GetFont;
        UiResources.BitmapFontByName = GetUIFont;
        UiResources.AtlasByName = GetUIAtlas;
        UiResources.TextureByName = LoadTexture;
        // A localised atlas goes before a plain one that holds the same sprite.
        UiResources.AtlasBySprite = sprite => GetLocalAtlas(sprite) ?? FindAtlasOwnsSprite(sprite);
        // Comes after the registration, because it finds the atlases to replace by their
        // registered names.
        UpdateHotfixAtlas();
    }

    /// <summary>Lets all users of an atlas draw from its updated version.</summary>
    public void UpdateHotfixAtlas()
    {
        foreach (var path in ResourceManager.Instance.m_needUpdateAtlasRefNameLs)
        {
            // The update's own Name picks the registered atlas; the last test keeps an atlas from
            // becoming its own replacement.
            if (ResourceManager.Instance.LoadResource<Atlas>(path) is { } update && GetUIAtlas(update.Name) is { } registered && registered != update)
            {
                registered.Replacement = update;
            }
        }
    }

    public Atlas? GetUIAtlas(string? name) => Known(m_UIAtlas, name, LoadUIAtlas);

    public Atlas? LoadUIAtlas(string? name) => Registered(m_UIAtlasDic, name) is { } path ? ResourceMgr.GetAsset(path) as Atlas : null;

    public Atlas? LoadLocalUIAtlas(string? key) => Registered(m_LocalUIAtlasDic, key) is { } path ? ResourceMgr.GetAsset(path) as Atlas : null;

    public Texture? LoadTexture(string? name) =>
        Registered(m_UITextureDic, name) is { } path ? ResourceManager.Instance.LoadResource<Texture>(path) : null;

    public Texture? LoadLocalTexture(string? key) =>
        Registered(m_LocalUITextureDic, key) is { } path ? ResourceManager.Instance.LoadResource<Texture>(path) : null;

    /// <summary>The localised atlas that holds a sprite; the last registered one wins.</summary>
    public Atlas? GetLocalAtlas(string? spriteName) => Known(m_LocalAtlas, spriteName, sprite =>
        m_LocalUIAtlasDic.Keys.Select(LoadLocalUIAtlas).LastOrDefault(atlas => atlas?.Has(sprite) == true));

    /// <summary>The first registered atlas that holds a sprite. Loads every atlas up to it.</summary>
    public Atlas? FindAtlasOwnsSprite(string? spriteName) =>
        string.IsNullOrEmpty(spriteName) ? null : m_UIAtlasDic.Keys.Select(GetUIAtlas).FirstOrDefault(atlas => atlas?.Has(spriteName) == true);

    public void LoadAtlasToSprite(Sprite? widget, string spriteName)
    {
        // When no registered atlas holds the sprite, the widget keeps the atlas it has.
        if (widget != null && FindAtlasOwnsSprite(spriteName) is { } atlas)
        {
            widget.Atlas = atlas;
        }
    }

    public Font? GetFont(string? name) =>
        string.IsNullOrEmpty(name) ? null : ResourceManager.Instance.LoadResource<Font>($"{FontFolder}{name}.ttf");

    public BitmapFont? GetUIFont(string? name) =>
        string.IsNullOrEmpty(name) ? null : ResourceManager.Instance.LoadResource<BitmapFont>($"{FontFolder}{name}.prefab");

    private static string? Registered(Dictionary<string, string> paths, string? name) => string.IsNullOrEmpty(name) ? null : paths.GetValueOrDefault(name);

    /// <summary>
    /// Only successful loads are kept, so a name that fails is loaded again at each call, and an
    /// atlas destroyed meanwhile is fetched anew.
    /// </summary>
    private static Atlas? Known(Dictionary<string, Atlas> known, string? name, Func<string, Atlas?> load)
    {
        if (string.IsNullOrEmpty(name))
        {
            return null;
        }
        if (!known.TryGetValue(name, out var atlas) || atlas.IsDestroyed)
        {
            atlas = load(name);
            if (atlas != null)
            {
                known[name] = atlas;
            }
        }
        return atlas;
    }

    private void Register(TextAsset list)
    {
        try
        {
            using var json = JsonDocument.Parse(list.Bytes);
            // The pairs are read lazily from the document, so they must be used up before it is
            // disposed at the end of this block.
            Register(kind => Pairs(json, kind));
        }
        catch (JsonException fault)
        {
            Log.Error($"The list of atlases and pictures can't be read: {fault.Message}");
        }
    }

    /// <param name="pairs">The names and paths of a kind.</param>
    private void Register(Func<string, IEnumerable<(string Name, string Path)>> pairs)
    {
        foreach (var (name, path) in pairs("sprites"))
        {
            m_UITextureDic.TryAdd(name, path.ToLowerInvariant());
        }
        foreach (var (name, path) in pairs("localSprites"))
        {
            // The suffix lets variants of one picture coexist: "logo" in language folder "en" with
            // "ios" in its path becomes "logo_en_ios". The test sees the path before it is
            // lowercased.
            var platform = path.Contains("android") ? "_android" : path.Contains("ios") ? "_ios" : "";
            if (!m_LocalUITextureDic.TryAdd(LocalKey(name, path) + platform, path.ToLowerInvariant()) && platform.Length == 0)
            {
                Log.Info("m_LocalUITextureDic load error:" + LocalKey(name, path));
            }
        }
        // Localised atlases take the plain name first, and so stand before the plain ones.
        foreach (var (name, path) in pairs("localAtlas").Concat(pairs("atlas")))
        {
            m_UIAtlasDic.TryAdd(name, path);
        }
        foreach (var (name, path) in pairs("localAtlas"))
        {
            // Here the key carries the language, so the same atlas name can be registered once for
            // each language.
            m_LocalUIAtlasDic.TryAdd(LocalKey(name, path), path);
        }
    }

    /// <summary>
    /// Splitting "Assets/Dornik/Resources/TarvoUI/A/B/en/x.png" at the slashes puts "en" at index
    /// 6, so "x" becomes "x_en"; a path with fewer parts gives "x_".
    /// </summary>
    private static string LocalKey(string name, string path) => $"{name}_{path.Split('/').ElementAtOrDefault(LanguagePart)}";

    /// <summary>
    /// A section that the list lacks counts as empty.
    /// </summary>
    private static IEnumerable<(string Name, string Path)> Pairs(JsonDocument json, string list) =>
        json.RootElement.TryGetProperty(list, out var entries) ? entries.EnumerateObject().Select(entry => (entry.Name, entry.Value.ToString())) : [];
}
