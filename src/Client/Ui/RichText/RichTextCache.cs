namespace Client;

/// <summary>What "&lt;sprite=name&gt;" means in a text. Labels draw it, and keep their layouts and materials themselves.</summary>
public static class RichTextCache
{
    private static readonly Dictionary<string, RichTextAtlasData> _atlass = [];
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
        m_hasInit = true;
        if ((ResourceMgr.InitAsset(RessType.RT_UIItem, nameof(TextMeshDataPrefab), RessStorgeType.RST_Always) as Node)?.Get<TextMeshDataPrefab>() is { } template)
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

    /// <summary>A copy that may be changed.</summary>
    public static RichTextAtlasData FetchAtlasDataFromPool(RichTextAtlasData atlasData)
    {
        RichTextAtlasData copy = new();
        copy.Clone(atlasData);
        return copy;
    }
}
