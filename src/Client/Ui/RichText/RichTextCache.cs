/*
 * Turns sprite names into characters that labels can draw, and shares the materials of texts. The
 * sprite table is loaded from a template when atlass is first read, and again after Reset;
 * SpriteOf reads it and keeps a finished TextInfo for a name among the parse results. Loading
 * empties those results, so that no cached character keeps a sprite of the old table. Materials
 * have a table of their own, which neither Reset nor ClearRichTextResource touches.
 */
namespace Client;

/// <summary>What "&lt;sprite=name&gt;" means in a text. Labels draw it.</summary>
public static class RichTextCache
{
    private const int LIMIT_PARSE_TEXT_NUM = 100;

    private static readonly Dictionary<string, RichTextAtlasData> _atlass = [];
    private static readonly Dictionary<string, Material> superTextMaterials = [];

    /// <summary>The oldest first.</summary>
    private static readonly OrderedDictionary<string, ParseResult> m_parseTextResultMap = [];

    private static readonly TextMeshData s_data = new();
    private static bool m_hasInit;

    public static Dictionary<string, RichTextAtlasData> atlass
    {
        get
        {
            if (!m_hasInit)
            {
                InitRichTextResource();
            }
            return _atlass;
        }
    }

    /// <summary>Of two entries with one name the first holds.</summary>
    public static void InitRichTextResource()
    {
        // Set before the work, so that a missing template isn't asked for again at each read of
        // atlass. In that case the entries already held stay and are only refreshed.
        m_hasInit = true;
        ClearParseTextResultCache();
        if ((ResourceMgr.InitAsset(RessType.RT_UIItem, nameof(TextMeshDataPrefab),
            RessStorgeType.RST_Always) as Node)?.Get<TextMeshDataPrefab>() is { } template)
        {
            _atlass.Clear();
            template.m_stmAtlasData.ForEach(entry => _atlass.TryAdd(entry.Node.Name, entry));
        }
        foreach (var entry in _atlass.Values)
        {
            entry.RefreshData();
        }
    }

    /// <summary>The names are read anew when they are next needed.</summary>
    public static void Reset() => m_hasInit = false;

    public static void ClearRichTextResource()
    {
        Reset();
        _atlass.Clear();
    }

    /// <summary>Labels keep their own layouts; nothing is left to drop here.</summary>
    public static void ClearRichTextCache() { }

    /// <summary>The character that a label draws for a name; null when no entry has it.</summary>
    public static TextInfo? SpriteOf(string name)
    {
        // Has to come first, since it may load the table anew and so empty the parse results that
        // are checked next. An unknown name leaves no result behind and is looked up again next
        // time. The TextInfo returned is the cached one, shared between callers, not a copy.
        s_data.RebuildDictionaries();
        if (CheckCacheParesTextResult(name) == null && s_data.atlass.TryGetValue(name, out var entry))
        {
            AddParesTextResult(name, "\uFFFC", [new() { atlasData = FetchAtlasDataFromPool(entry) }]);
        }
        return CheckCacheParesTextResult(name)?.m_infos.FirstOrDefault();
    }

    public static ParseResult? CheckCacheParesTextResult(string text) => m_parseTextResultMap.GetValueOrDefault(text);

    public static void AddParesTextResult(string sourceText, string parsedText, List<TextInfo> infos)
    {
        // A text that is already there keeps its first result, and nothing is dropped. The count
        // may reach 101; the 102nd entry pushes out the one at index 0 and leaves 101.
        if (m_parseTextResultMap.TryAdd(sourceText, new(parsedText, infos)) && m_parseTextResultMap.Count > LIMIT_PARSE_TEXT_NUM + 1)
        {
            m_parseTextResultMap.RemoveAt(0);
        }
    }

    public static void ClearParseTextResultCache() => m_parseTextResultMap.Clear();

    /// <summary>One for each font, texture, base and queue; the first to ask decides the rest.</summary>
    public static Material GetOrAddMaterial(Material refMaterial, Texture? refTex, Texture? refAlphaTex, Font? refFont, Vector2 maskTiling, int editRenderQueue)
    {
        // Without a font, the texture "gold", the material "Text" and the queue 3000 give the key
        // "goldText3000".
        var key = $"{refFont?.Name}{refTex?.Name}{refMaterial.Name}{editRenderQueue}";
        // A destroyed material counts as missing and is replaced under the same key.
        if (superTextMaterials.GetValueOrDefault(key) is not { IsDestroyed: false } material)
        {
            material = superTextMaterials[key] = refMaterial.Copy();
            // Without refTex the copy keeps the main texture it has, while _MaskTex becomes null.
            material.MainTexture = refTex ?? material.MainTexture;
            material.SetTexture("_MaskTex", refTex);
            material.SetTexturePlace("_MaskTex", default, maskTiling);
            material.SetTexture("_AlphaTex", refAlphaTex);
            material.SetInt("_UseAlphaTex", refAlphaTex == null ? 0 : 1);
            material.RenderQueue = editRenderQueue;
        }
        return material;
    }

    public static RichTextAtlasData CreateAtlasDataCallback() => new();

    /// <summary>A copy that may be changed.</summary>
    public static RichTextAtlasData FetchAtlasDataFromPool(RichTextAtlasData atlasData)
    {
        // The copy takes over the sprite as already found, so the entry needs its RefreshData
        // first; InitRichTextResource sees to that for the whole table.
        var copy = CreateAtlasDataCallback();
        copy.Clone(atlasData);
        return copy;
    }

    /// <summary>Copies are not used again.</summary>
    public static void StoreAtlasDataToPool(RichTextAtlasData clone) { }

    public static TextInfo FetchTextInfoFromPool(Label renderer)
    {
        TextInfo character = new();
        character.Init(renderer);
        return character;
    }

    public static TextInfo FetchTextInfoFromPool(TextInfo clone, TextInfo.Glyph ch)
    {
        TextInfo character = new();
        character.Init(clone, ch);
        return character;
    }

    public sealed record ParseResult(string m_parsedText, List<TextInfo> m_infos);
}
