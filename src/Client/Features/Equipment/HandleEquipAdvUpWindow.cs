namespace Client;

/// <summary>Before and after: an ornament (state 0) or a general (1) has advanced, or a piece was awakened (2).</summary>
[ScriptVisible]
public sealed class HandleEquipAdvUpWindow : ItemWindow
{
    public const int Ornament = 0, General = 1, Awakening = 2;

    private const int AdvancedText = 4019010, AwakenedText = 4019011, LevelText = 400005, Rows = 3;

    public static EquipData? m_JXBeforeEquip, m_JXAfterEquip;

    private Node? Before => GetTrans("IconIcon");

    private Node? After => GetTrans("upIcon");

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        Write(Node, "title", TextData.GetText(state == Awakening ? AwakenedText : AdvancedText));
        for (int row = 1; row <= Rows; row++)
        {
            SetActive("LabelWidget" + row, false);
        }
        if (state == Ornament && UITempDataPool.GetData(EnumUITempData.ETD_WeaponUpLevel) is Weapon ornament && ornament.NextLevel() is { } next)
        {
            ShowOrnament(ornament, next);
        }
        else if (state == General && UITempDataPool.GetData(EnumUITempData.ETD_CardSelect) is CCardSys.CCard general)
        {
            ShowGeneral(Before, general, general.m_advLevel - 1);
            ShowGeneral(After, general, general.m_advLevel);
        }
        else if (state == Awakening && m_JXBeforeEquip is { m_tableData: not null } before && m_JXAfterEquip is { m_tableData: not null } after)
        {
            ShowPiece(Before, before);
            ShowPiece(After, after);
            ShowChanges(EquipSys.CalAttrByItem(before), EquipSys.CalAttrByItem(after));
        }
    }

    public override void HandleWidgetClick(Node obj)
    {
        if (CheckBtnCanClick(obj) && obj.Name is "Btn" or "bgBtn")
        {
            CloseSelf();
        }
    }

    private static TarvoDictionary<int, int> AttributesOf(Weapon of) => EquipSys.CalAttrs(of.hp, of.attack, of.defense, of.magicDefense, of.crit, of.hit, of.dodge);

    private void ShowPicture(Node? group, string icon, string name, string? stars, int plus = 0)
    {
        SetSprite(GetTrans(group, "EquipOne"), icon);
        Write(group, "EquipName", plus == 0 ? name : $"{name} +{plus}");
        WriteOrHide(group, "starLv", stars);
    }

    private void ShowOrnament(Weapon before, Weapon after)
    {
        foreach (var (group, ornament) in new[] { (Before, before), (After, after) })
        {
            ShowPicture(group, ornament.icon, GetQualityColor(ornament.qualityid) + ornament.name, null);
            SetQulity(GetTrans(group, "square"), ornament.qualityid);
        }
        ShowChanges(AttributesOf(before), AttributesOf(after));
        int cap = before.equiplevel + (after.NextLevel() == null ? 0 : 10);
        ShowRow(Rows, TextData.GetText(LevelText), "", $"{before.equiplevel}/{before.equiplevel}", $"{after.equiplevel}/{cap}");
    }

    private void ShowGeneral(Node? group, CCardSys.CCard general, int level)
    {
        ShowPicture(group, general.m_icon, GetCardColorByQuality(level) + general.m_name, GetCardStar(general.m_starLevel), (int)TarvoUITools.GetCardQualityByAdvLevel(level).Y);
        SetCardQulity(GetTrans(group, "square"), level);
    }

    private void ShowPiece(Node? group, EquipData piece)
    {
        ShowPicture(group, piece.m_tableData!.icon, piece.m_tableData.ColouredName, GetEquipStarText(piece.m_awake));
        SetItemQulity(GetTrans(group, "square"), piece.m_tableData);
    }

    private void ShowChanges(TarvoDictionary<int, int> before, TarvoDictionary<int, int> after)
    {
        foreach (var (i, (id, value)) in before.Take(Rows).Index())
        {
            ShowRow(i + 1, EquipSys.GetAttrStrById(id), EquipSys.GetAttrIcon(id), $"{value}", $"{(after.ContainsKey(id) ? after[id] : 0)}");
        }
    }

    private void ShowRow(int number, string name, string icon, string before, string after)
    {
        var row = GetTrans("LabelWidget" + number);
        SetActive(row, true);
        Show(row, "icon", icon.Length > 0);
        SetSprite(GetTrans(row, "icon"), icon);
        Write(row, "ppName", name);
        Write(row, "pre", before);
        Write(row, "now", after);
    }
}
