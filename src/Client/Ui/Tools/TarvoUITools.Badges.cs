namespace Client;

public static partial class TarvoUITools
{
    /// <summary>Where the number stands on most badges.</summary>
    public static readonly Vector3 Vip_Position_2 = new(0, -13, 0);

    /// <summary>Shows the badge of a patron's rank beside a name; below 1 there is none.</summary>
    public static void SetVipTrans(Node? node, int level)
    {
        if (!IsThere(node))
        {
            return;
        }
        node.SetActive(level >= 1);
        if (level >= 1)
        {
            var row = TableLoader.Instance.Find<VIP>(level);
            SetVipTransBG(Below(node, "VIP_BG"), row);
            SetVipTransVIPPositionPosition(Below(node, "VIPPosition"), row);
            SetVipTransVIPIcon(Below(node, "VIP_Icon"), row);
            SetVipTransVIPNum(Below(node, "VIP_Num"), row);
        }
    }

    public static void SetVipTransBG(Node? node, VIP? row)
    {
        SetActive(node, !string.IsNullOrEmpty(row?.vipBGicon));
        LoadUISprite(node, row?.vipBGicon, false);
    }

    public static void SetVipTransVIPPositionPosition(Node? node, VIP? row)
    {
        SetActive(node, row != null);
        if (IsThere(node) && row != null)
        {
            var isSecond = row.vipBGicon == "ico_vipbg_lv2";
            node.LocalPosition = isSecond ? default : Vip_Position_2;
            node.Parent!.LocalPosition = node.Parent.LocalPosition with { Y = isSecond ? -8 : -5 };
        }
    }

    public static void SetVipTransVIPIcon(Node? node, VIP? row)
    {
        SetActive(node, row != null);
        SetSpriteFromSelfAtlas(node, row?.vipicon);
    }

    public static void SetVipTransVIPNum(Node? node, VIP? row)
    {
        const int RanksOfAText = 5;
        SetActive(node, row != null);
        if (row != null && LabelOf(node) is { } label)
        {
            label.Text = TextData.GetText(EnumText.ET_StarPrefix + ((row.ID - 1) / RanksOfAText)) + row.ID.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>Lights the ground of a title's text in the title's colour; without a light there is none.</summary>
    public static void SetTouXianTextBg(Node? node, ResChengHao? title)
    {
        if (title == null || !IsThere(node))
        {
            return;
        }
        node.SetActive(!string.IsNullOrEmpty(title.light));
        if (node.Get<Sprite>() is { } sprite)
        {
            sprite.Color = GetColorByStr(title.color);
        }
    }

    /// <summary>Changes the sprite within its atlas. A name that the atlas lacks draws nothing.</summary>
    public static void SetSpriteFromSelfAtlas(Node? node, string? spriteName)
    {
        if (IsThere(node) && node.GetBelow<Sprite>() is { } sprite)
        {
            sprite.SpriteName = spriteName ?? "";
        }
    }
}
