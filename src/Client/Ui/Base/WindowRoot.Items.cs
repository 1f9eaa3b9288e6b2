namespace Client;

public partial class WindowRoot
{
    private const int ShortenedFrom = 100000;

    private static readonly Dictionary<int, string> _dic_equip_star_text = [];

    /// <summary>The row of an item, or of a package that the server has made up.</summary>
    public static ResItem? GetResItemContainServerItem(int itemID) => TableLoader.Instance.Find<ResItem>(itemID) ?? SvrPackageData.Instance.GetResItem(itemID);

    /// <summary>The row of an item, or of a package as the shop shows it.</summary>
    public static ResItem? GetResItem(int id) => TableLoader.Instance.Find<ResItem>(id) ?? SvrPackageData.Instance.GetGMMallResItem(id);

    public static string GetIconByAvatar(int avatar_id) => TableLoader.Instance.Find<ResAvatar>(avatar_id)?.icon ?? "";

    public static string GetLoginHeadByAvatarId(int avatarId) => TableLoader.Instance.Find<ResAvatar>(avatarId)?.head ?? "";

    /// <summary>Only the first step of each quality has a colour.</summary>
    public static string GetCardColorByQuality(int quality) => quality is 0 or 1 or 3 or 5 or 7 or 10 ? QualityColors.Items.Tag(quality) : "";

    /// <summary>How many of an item the player has, gems among them, which lie in a bag of their own.</summary>
    public static int CountOwned(int itemId) => PackSys.Instance.GetSPItemCountByID(itemId) + CFuWenSys.Instance.GetRuneNumberByID(itemId);

    /// <summary>Fills the piece "cell" or "slot", and lets a click on it tell what the item is. An id of nothing leaves it empty.</summary>
    public void ShowCell(Node? cell, int itemId, long count = 0)
    {
        var item = GetResItemContainServerItem(itemId);
        SetActive(GetTrans(cell, "icon"), item != null);
        SetActive(GetTrans(cell, "quality"), item != null);
        SetLabel(GetTrans(cell, "num"), item != null && count > 1 ? WrapLargeNumber(count) : "");
        SetLabel(TryGetTrans(cell, "name"), item == null ? "" : GetQualityColor(item.quality) + item.name);
        if (item != null)
        {
            SetItemIcon(cell, "icon", "quality", itemId);
            InitWinClickShowItem(cell, item, false, false, false);
        }
        else if (cell?.Get<Listener>() is { } listener)
        {
            listener.Click = null;
        }
    }

    /// <summary>Fills the piece "cost"; the number is red when the player has too little.</summary>
    /// <returns>Whether he can pay.</returns>
    public bool ShowCost(Node? cost, int itemId, int price)
    {
        var own = PackSys.Instance.GetSPItemCountByID(itemId);
        SetSprite(GetTrans(cost, "icon"), GetResItemContainServerItem(itemId)?.icon);
        SetLabel(GetTrans(cost, "num"), PriceText(price, own));
        return own >= price;
    }

    /// <param name="fx_scaleSize">Of the effect of a gem or rune; 0 for none.</param>
    public void SetItemIcon(Node? itemRootTrans, string iconNodeName, string qualityNodeName, int itemID, float fx_scaleSize = 0)
    {
        const int SortOrder = 2;
        if (GetResItemContainServerItem(itemID) is not { } item)
        {
            Log.Error($"SetItemIcon: item with ID: {itemID} not found!");
            return;
        }
        var icon = GetTrans(itemRootTrans, iconNodeName);
        SetSprite(icon, item.icon);
        CheckGemIsCanShow(icon, item, fx_scaleSize > 0.00001f, icon, fx_scaleSize, SortOrder);
        SetItemQulity(GetTrans(itemRootTrans, qualityNodeName), item);
        SetCardTypeActive(itemRootTrans, false);
    }

    public void SetItemIcon_num(Node? itemRootTrans, string iconNodeName, string qualityNodeName, Node? numTrans, int itemID, float fx_scaleSize, int num) =>
        SetItemIcon_strNum(itemRootTrans, iconNodeName, qualityNodeName, numTrans, itemID, fx_scaleSize, WrapLargeNumber(num));

    public void SetItemIcon_num_name(
        Node? itemRootTrans, string iconNodeName, string qualityNodeName, Node? numTrans, Node? nameTrans, int itemID, float fx_scaleSize, int num)
    {
        SetItemIcon_num(itemRootTrans, iconNodeName, qualityNodeName, numTrans, itemID, fx_scaleSize, num);
        if (GetResItemContainServerItem(itemID) is { } item)
        {
            SetLabel(nameTrans, item.name);
        }
    }

    public void SetItemIcon_strNum(Node? itemRootTrans, string iconNodeName, string qualityNodeName, Node? numTrans, int itemID, float fx_scaleSize,
        string strNum)
    {
        SetItemIcon(itemRootTrans, iconNodeName, qualityNodeName, itemID, fx_scaleSize);
        SetLabel(numTrans, strNum);
    }

    public void SetItemIcon_colorName(Node? itemRootTrans, string iconNodeName, string qualityNodeName, Node? nameTrans, int itemID, float fx_scaleSize) =>
        SetItemIcon_strNum_colorName(itemRootTrans, iconNodeName, qualityNodeName, null, nameTrans, itemID, fx_scaleSize, "");

    public void SetItemIcon_strNum_colorName(
        Node? itemRootTrans, string iconNodeName, string qualityNodeName, Node? numTrans, Node? nameTrans, int itemID, float fx_scaleSize, string strNum) =>
        SetItemIcon_strNum_colorNameAppendStr(itemRootTrans, iconNodeName, qualityNodeName, numTrans, nameTrans, itemID, fx_scaleSize, strNum, "");

    public void SetItemIcon_strNum_colorNameAppendStr(
        Node? itemRootTrans, string iconNodeName, string qualityNodeName, Node? numTrans, Node? nameTrans, int itemID, float fx_scaleSize, string strNum,
        string colorNameAppendStr)
    {
        SetItemIcon_strNum(itemRootTrans, iconNodeName, qualityNodeName, numTrans, itemID, fx_scaleSize, strNum);
        if (GetResItemContainServerItem(itemID) is { } item)
        {
            SetLabel(nameTrans, TarvoString.CommonStringBuilderString(GetCardColorByQuality(item.quality), item.name, colorNameAppendStr));
        }
    }

    /// <summary>A general of the player's who has made the leap has the red frame, whatever he was born with.</summary>
    public void SetCardItemIcon(Node? itemRootTrans, string iconNodeName, string qualityNodeName, CardState card)
    {
        const int Leapt = 10;
        var icon = GetTrans(itemRootTrans, iconNodeName);
        SetSprite(icon, card.icon);
        SetCardQulity(GetTrans(itemRootTrans, qualityNodeName),
            CCardSys.Instance.GetCCardState(card.ID) is { m_state: 0, m_card.m_leapTime_Suc: >= 1 } ? Leapt : card.quality);
        SetCardTypeBg(icon, card);
    }

    public void SetCardItemIcon(Node? itemRootTrans, string iconNodeName, string qualityNodeName, CCardSys.CCard card)
    {
        if (CCardSys.Instance.GetCardStateById(card.m_id) is { } row)
        {
            SetCardItemIcon(itemRootTrans, iconNodeName, qualityNodeName, row);
        }
    }

    public void SetCardItemIconGray(Node? itemRootTrans, string iconNodeName, string qualityNodeName, CardState card, bool isGray)
    {
        SetCardItemIcon(itemRootTrans, iconNodeName, qualityNodeName, card);
        SetGray(GetTrans(itemRootTrans, iconNodeName), isGray, false);
        if (isGray)
        {
            SetCardQulity(GetTrans(itemRootTrans, qualityNodeName), 0);
            SetCardTypeActive(itemRootTrans, false);
        }
    }

    /// <summary>What gems and runes wear on their icons.</summary>
    public static void CheckGemIsCanShow(Node? rootTrans, ResItem? item, bool isShowFx, Node? iconTrans = null, float scaleSize = 0, int sortOrder = 0)
    {
        TarvoUITools.CheckGemIsCanShow(rootTrans, item, isShowFx, iconTrans, scaleSize, sortOrder);
        TarvoUITools.CheckFuWenIsCanShow(rootTrans, item, isShowFx, iconTrans);
    }

    public static void SetGemColor(Node? trans, int colorType, ResItem item) => TarvoUITools.SetGemColor(trans, colorType, item);

    public static void closeGemFXColorNode(Node? trans)
    {
        if (trans?.Name.Contains("fx_baoshi") == true)
        {
            trans.SetActive(false);
        }
        foreach (var child in trans?.Children ?? [])
        {
            closeGemFXColorNode(child);
        }
    }

    public static void SetLuckyWheelItemFX(Node trans, int advLevel) => TarvoUITools.SetLuckyWheelItemFX(trans, advLevel);

    /// <summary>Fills "quality", "icon" and "label" with an item or a costume. The row is destroyed when the id is neither.</summary>
    public void SetAwardItemData(Node parent, int itemID, int itemNum)
    {
        var (quality, icon, label) = (GetTrans(parent, "quality"), GetTrans(parent, "icon"), GetTrans(parent, "label"));
        if (TableLoader.Instance.Find<ResItem>(itemID) is { } item)
        {
            SetItemQulity(quality, item);
            SetSprite(icon, item.icon);
            TarvoUITools.CheckGemIsCanShow(icon, item, true, icon, 0, 2);
            SetLabel(label, item.type == (int)ITEM_TYPE.TYPE_AwardPond ? "" : $"{itemNum}");
        }
        else if (TableLoader.Instance.Find<ResAvatar>(itemID) is { } avatar)
        {
            SetQulity(quality, avatar.quality);
            SetSprite(icon, avatar.icon);
            SetLabel(label, itemNum);
        }
        else
        {
            parent.Destroy();
        }
    }

    /// <summary>Lays the flash of a gain over a cell of that width, switched off until the caller reveals the reward.</summary>
    public void showResultItemBornFx(Node rootTrans, float width)
    {
        const string Flash = "fx_jiesuan_huode";
        const float CellWidth = 88;
        if ((TryGetTrans(rootTrans, Flash) ?? TarvoUITools.MakeChild(rootTrans, RessType.RT_FightUIItem, Flash)) is { } flash)
        {
            flash.LocalScale = new(width / CellWidth);
            flash.SetActive(false);
        }
    }

    /// <summary>Five places in the star font; every fifth star begins a finer kind.</summary>
    public static string GetEquipStarText(int star)
    {
        const int RowLength = 5;
        if (!_dic_equip_star_text.TryGetValue(star, out var text))
        {
            CommonStringBuilder.Clear();
            for (var place = star; place > Math.Max(star - RowLength, 0); place--)
            {
                CommonStringBuilder.Append(((place - 1) / RowLength) switch { 0 => "fs", 1 => "fa", 2 => "fd", 3 => "fw", 4 => "fz", _ => "" });
            }
            _dic_equip_star_text[star] = text = CommonStringBuilder.GetString();
        }
        return text;
    }

    public static void SetPrice(Node? trans, int price, int own)
    {
        if (TarvoUITools.LabelOf(trans) is { } label)
        {
            (label.Markup, label.Text) = (true, PriceText(price, own));
        }
    }

    public static void SetItemOwnLable(Node? trans, int ownNum)
    {
        const int NoneText = 1119;
        SetLabel(trans, ownNum == 0 ? TextData.GetText(NoneText) : TextData.GetText(EnumText.ET_CardEquipOwnerNum, $"{ownNum}"));
    }

    public static void SetBlack(Node? trans, bool black) => SetColor(trans, black ? new Color(0.05f, 0, 0) : Color.White);

    private static string PriceText(int price, long own) => (own < price ? "[f82b2b]" : "[26d4df]") + GetShowNumberLong(price, ShortenedFrom);
}
