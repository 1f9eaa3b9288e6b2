namespace Client;

public static partial class TarvoUITools
{
    public const string m_qualityFrame = "frame_common_level";
    public const string m_qualitySmallFrame = "frame_small_level";
    public const string m_qualityCardGearFrame = "ico_common_fjzb";

    private const int CornerIconSize = 10037;
    private const int CornerIconDepth = 2000;

    /// <summary>What an item's level means: its quality, 1 to 6, and the plus behind it.</summary>
    public static Vector2 GetQualityByAdvLevel(int advLevel) => advLevel switch
    {
        0 => new(1, 0),
        >= 1 and <= 8 => new((advLevel + 3) / 2, (advLevel + 1) % 2),
        10 or 11 => new(6, advLevel - 10),
        _ => new(6, 2),
    };

    /// <summary>What a general's advancement means: his quality, and the plus behind it.</summary>
    public static Vector2 GetCardQualityByAdvLevel(int advLevel) => advLevel switch
    {
        0 => new(1, 0),
        1 or 2 => new(2, advLevel - 1),
        >= 3 and <= 5 => new(3, advLevel - 3),
        >= 6 and <= 9 => new(4, advLevel - 6),
        >= 10 and <= 13 => new(5, advLevel - 10),
        _ => new(1, 1),
    };

    public static string GetQualityColor(int quality) => QualityColors.Items.Tag(quality);

    /// <summary>The mark of a general's card, by the quality of the item.</summary>
    public static string GetCardQualityByItemType(int quality) =>
        quality switch { 1 => "NOGRAYlabel_N", 3 => "NOGRAYlabel_R", 5 => "NOGRAYlabel_SR", 7 => "NOGRAYlabel_SSR", _ => "" };

    /// <summary>Shows the frame of a quality.</summary>
    public static void SetQulity(Node? node, int advqulity, bool isSmall = false, bool isCardGear = false)
    {
        var quality = (int)GetQualityByAdvLevel(advqulity).X;
        LoadUISprite(node, isCardGear ? m_qualityCardGearFrame + (quality - 1) : (isSmall ? m_qualitySmallFrame : m_qualityFrame) + quality, false);
    }

    /// <summary>The frame of a general by its level; a fragment shows a frame of its own beside it.</summary>
    public static void SetCardQulity(Node? node, int advLevel, bool isClip)
    {
        if (!IsThere(node))
        {
            return;
        }
        var quality = (int)GetCardQualityByAdvLevel(advLevel).X;
        LoadUISprite(node, m_qualityFrame + quality, false);
        if (Below(node.Parent, "level2") is { } clip)
        {
            clip.SetActive(isClip);
            if (isClip)
            {
                LoadUISprite(clip, "frame_common_suipian" + quality, false);
            }
        }
    }

    /// <summary>Shows an item's frame, the corner icon of its kind and the mark of a general's card.</summary>
    public static void SetItemQulity(Node? node, ResItem? item, bool isSmall = false)
    {
        if (item == null)
        {
            Log.Error("SetItemQuality: ResItem is NULL!!");
            return;
        }
        if (node == null)
        {
            return;
        }
        HideIn(node.Parent, "level2");
        SetQulity(node, item.quality, isSmall, item.type == (int)ITEM_TYPE.TYPE_CardEquip);
        ShowCornerIcon(node, TableLoader.Instance.Find<ResItemsType>(item.type)?.cornerIcon);
        if (item.type == (int)ITEM_TYPE.TYPE_Eternal)
        {
            ShowCardMark(node, item.quality);
        }
        else
        {
            HideIn(node, "card_quality");
        }
    }

    /// <summary>Shows the matching mark of a general's card.</summary>
    public static void SetCardType(Node? node, int quality)
    {
        var name = GetCardQualityByItemType(quality);
        foreach (var mark in Below(node, "card_quality")?.Children ?? [])
        {
            mark.SetActive(mark.Name == name);
        }
    }

    public static void SetCardTypeActive(Node? node, bool isActive) => Below(node, "card_quality")?.SetActive(isActive);

    private static Node? Below(Node? node, string name) => IsThere(node) ? node.FindDeep(name) : null;

    private static void HideIn(Node? node, string name) => Below(node, name)?.SetActive(false);

    private static void ShowCornerIcon(Node node, string? icon)
    {
        if (string.IsNullOrEmpty(icon))
        {
            HideIn(node, "cornerIcon");
            return;
        }
        if (node.Get<Widget>() is not { } widget)
        {
            return;
        }
        var share = ConstantsData.GetValue(CornerIconSize);
        var corner = Below(node, "cornerIcon") ?? new Node("cornerIcon", node)
        {
            Layer = node.Layer,
            LocalPosition = new((share - 1) * widget.Width / 2, (1 - share) * widget.Height / 2, 0),
        };
        corner.SetActive(true);
        var sprite = corner.GetOrAdd<Sprite>();
        (sprite.Depth, sprite.Width, sprite.Height) = (CornerIconDepth, (int)(share * widget.Width), (int)(share * widget.Height));
        LoadUISprite(corner, icon, false);
    }

    private static void ShowCardMark(Node node, int quality)
    {
        const int OffsetX = 906109, OffsetY = 906110, MarkWidth = 906111;
        // Its letters can still be read.
        const float SmallestMark = 0.85f;
        if (node.Get<Widget>() is not { } widget)
        {
            return;
        }
        var mark = Below(node, "card_quality");
        if (mark == null && (mark = MakeChild(node, RessType.RT_UIItem, "card_quality")) != null)
        {
            mark.LocalPosition = new(ConstantsData.GetValue(OffsetX) * widget.Width / 2, ConstantsData.GetValue(OffsetY) * widget.Height / 2, 0);
            mark.LocalScale = new(Math.Max(widget.Width / ConstantsData.GetValue(MarkWidth), SmallestMark));
        }
        mark?.SetActive(true);
        SetCardType(node, quality);
    }

    /// <summary>A new instance of a template below a node, by its name, in its place and on its layer; none without such a template.</summary>
    public static Node? MakeChild(Node parent, RessType type, string name)
    {
        if (ResourceMgr.GetInstantiateAsset(type, name) is not Node made)
        {
            return null;
        }
        made.Name = name;
        SetParent(parent, made);
        WindowRoot.SetLayer(made, parent.Layer);
        made.SetActive(true);
        return made;
    }
}
