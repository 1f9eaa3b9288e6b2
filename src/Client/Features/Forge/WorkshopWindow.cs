namespace Client;

/// <summary>What the windows of the forge and of the gems have in common. A path names a node below another, at any depth each: "Attr0/now/value".</summary>
public abstract class WorkshopWindow : WindowRoot
{
    /// <summary>The state in which an item's tip tells where to get more.</summary>
    public const int LackState = 10;

    protected const string Green = "[4be432]", Red = "[f82b2b]", Plain = "[f8f4cc]";
    protected const int ShortNumbersFrom = 100000;

    protected static EquipSys Equipment => EquipSys.Instance;

    protected static int HeroLevel => CAccMgr.Instance.Level;

    protected static Node? At(Node? root, string path) =>
        path.Split('/').Aggregate(root, (node, name) => node == null ? null : TarvoUITools.GetTrans(node, name));

    protected static string Text(int id, params object?[] args) => TextData.GetText(id, Array.ConvertAll(args, arg => $"{arg}"));

    protected static void Put(Node? root, string path, object? text) => SetLabel(At(root, path), $"{text}");

    protected static void PutIcon(Node? root, string path, string? sprite) => SetSprite(At(root, path), sprite);

    protected static Node? Show(Node? root, string path, bool isShown = true)
    {
        var node = At(root, path);
        TarvoUITools.SetActive(node, isShown);
        return node;
    }

    protected static void Hide(Node? root, params string[] paths) => Array.ForEach(paths, path => Show(root, path, false));

    protected static void PutOrHide(Node? root, string path, string? text) => SetLabel(Show(root, path, text != null), text);

    /// <summary>The number that follows a prefix in a name; -1 where there is none.</summary>
    protected static int NumberIn(Node? node, string prefix) =>
        node != null && node.Name.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(node.Name.AsSpan(prefix.Length), out var number) ? number : -1;

    protected static int Owned(int itemId) => PackSys.Instance.GetSPItemCountByID(itemId);

    /// <summary>A sum of gold; red when the player lacks it.</summary>
    protected static string Fee(long gold) => (PackSys.Instance.GetMoney() < gold ? Red : "") + GetShowNumberLong(gold, ShortNumbersFrom);

    protected static string ColouredName(ResItem? row) => row == null ? "" : GetqulityColor(row.quality) + row.name;

    protected static string KindOf(ResItem row) => GetEquipTypeText((EquipPos)row.pos, (EquipWeaponType)row.set);

    protected static void PutStars(Node? root, string path, int stars) => PutOrHide(root, path, stars > 0 ? GetEquipStarText(stars) : null);

    /// <summary>Fills "icon" and the frame of a card.</summary>
    protected static void DrawIcon(Node? card, ResItem? row, string frame = "qua")
    {
        if (row != null)
        {
            PutIcon(card, "icon", row.icon);
            SetQulity(At(card, frame), row.quality);
        }
    }

    /// <summary>Fills "icon", the frame, "label_star" and "num" of a card.</summary>
    protected static void DrawPiece(Node? card, EquipData piece, string frame = "qua")
    {
        DrawIcon(card, piece.m_tableData, frame);
        PutStars(card, "label_star", piece.m_awake);
        PutOrHide(card, "num", piece.m_strengthLv >= 1 ? $"{Green}+{piece.m_realStrengthLv}" : null);
    }

    /// <summary>Shows a material with what the player has of it. A click on it tells where to get what is missing.</summary>
    protected static void DrawMaterial(Node? card, Node? name, Node? count, ResItem? row, int have, int need, string frame = "qua")
    {
        DrawIcon(card, row, frame);
        SetLabel(name, ColouredName(row));
        SetLabel(count, $"{(have < need ? Red : Green)}{have}/{need}");
        Show(card, "plus", have < need);
        InitWinClickShowItem(card, row, row == null, false, true, need - have);
    }

    /// <summary>Lets the scripts offer a package with the item; they run the action if they have none.</summary>
    protected static void OfferGift(int itemId, Action? otherwise) =>
        LuaRootSys.Instance.LuaMgr.CallLuaFunction("DiamondGiftSys.GetGiftsFromServer", itemId, otherwise == null ? null : new ScriptAction(otherwise));

    /// <summary>A grid whose cells are as large as their template and its spacing. With a type of 2, a cell that is clicked comes to the middle.</summary>
    protected static TarvoLimitScrollView? MakeGrid(Node? root, Node? cell, InitItemCall fill, int columns, int rows, SelectItemCall? select = null,
        int type = 0)
    {
        if (root == null || cell == null)
        {
            return null;
        }
        var grid = TarvoLimitScrollView.GetOrAddLimitScr(root);
        var box = GetWidgetVec(cell) + new Vector2(root.Get<TarvoScrollViewSpacer>()?.itemSpacer ?? 0);
        grid.Init(root, cell, fill, select, null, box, new(columns, rows), LimitScrollViewDirection.SVD_Vertical, type);
        return grid;
    }

    protected static Node? LoadItem(string name) => ResourceMgr.InitAsset(RessType.RT_UIItem, name, RessStorgeType.RST_Never) as Node;

    protected static void Analyze(int point) => GameAnalyzeSys.Instance.AddDataPacket(point);

    protected void Close() => InitWindow(false, 0);
}
