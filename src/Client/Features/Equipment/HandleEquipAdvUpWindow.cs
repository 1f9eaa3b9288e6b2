namespace Client;

/// <summary>Before and after: an ornament (state 0) or a general (1) has advanced, or a piece was awakened (2).</summary>
[ScriptVisible]
public sealed class HandleEquipAdvUpWindow : ItemWindow
{
    public const int Ornament = 0, General = 1, Awakening = 2, OtherAdvance = 3;

    private const int AdvancedText = 4019010, AwakenedText = 4019011, LevelText = 400005, Rows = 3;
    private const int CritResister = 39;

    public static EquipData? m_JXBeforeEquip, m_JXAfterEquip;

    protected internal override string[] GoOnButtons => ["Btn"];

    private Node? Before => GetTrans("IconIcon");

    private Node? After => GetTrans("upIcon");

    protected override void Opened(int state)
    {
        var isAdvance = state is Ornament or General or OtherAdvance;
        SetSprite(GetTrans("title"), isAdvance ? "jinjiechenggong" : "juexingchenggong");
        Write(GetTrans("title"), "label", TextData.GetText(isAdvance ? AdvancedText : AwakenedText));
        foreach (var (effect, plays) in ((string, bool)[])[("fx_shengji_zhugong", state != Awakening), ("fx_juexingchenggong", state == Awakening)])
        {
            SetActive(effect, plays);
            PlayTweensInChildren(GetTrans(effect), true);
        }
        for (var row = 1; row <= Rows; row++)
        {
            SetActive("LabelWidget" + row, false);
        }
        if (state == Ornament && (UITempDataPool.GetData(EnumUITempData.ETD_WeaponUpLevel) as Weapon ?? OrnamentWindow.Selected) is { } ornament
            && Weapon.CreateInstance(ornament.ID.equip, ornament.ID.level + 1) is { } next)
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
            ShowChanges(before, after);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "Btn" or "bgBtn")
        {
            CloseSelf();
        }
    }

    /// <summary>A piece's attributes in the order in which an awakening lists them.</summary>
    private static (int Name, int Own, int Total)[] AttributesOf(EquipData piece)
    {
        var (row, total) = (piece.m_tableData!, piece.m_totalAttr);
        return
        [
            (1063, row.maxHP, total.hp), (1103, row.attack, total.attack), (1099, row.defense, total.defense), (1101, row.magicDefense, total.magicDefense),
            (1098, row.hit, total.hit), (1100, row.dodge, total.dodge), (1064, row.crit, total.crit),
        ];
    }

    private void ShowPicture(Node? group, string icon, string name, string? stars, int plus = 0)
    {
        SetSprite(GetTrans(group, "EquipOne"), icon);
        Write(group, "EquipName", plus == 0 ? name : $"{name} +{plus}");
        WriteOrHide(group, "starLv", stars);
        Show(group, "plus", plus is >= 1 and <= 3);
        SetSprite(GetTrans(group, "plus"), plus switch { 1 => "frame_common_plus1", 2 => "frame_common_plus2", 3 => "frame_common_plus3", _ => null });
    }

    private void ShowOrnament(Weapon before, Weapon after)
    {
        foreach (var (group, ornament) in new[] { (Before, before), (After, after) })
        {
            ShowPicture(group, ornament.icon, GetqulityColor(ornament.qualityid) + ornament.name, null);
            SetQulity(GetTrans(group, "square"), ornament.qualityid);
        }
        ShowChanges(new AttributeSet(before), new AttributeSet(after));
        var cap = before.equiplevel + (after.NextLevel() == null ? 0 : 10);
        ShowRow(Rows, TextData.GetText(LevelText), "", $"{before.equiplevel}/{before.equiplevel}", $"{after.equiplevel}/{cap}");
    }

    private void ShowGeneral(Node? group, CCardSys.CCard general, int level)
    {
        ShowPicture(group, general.m_icon, GetCardColorByQuality(level) + general.m_name, GetCardStar(general.m_starLevel),
            (int)TarvoUITools.GetCardQualityByAdvLevel(level).Y);
        SetCardQulity(GetTrans(group, "square"), level);
    }

    private void ShowPiece(Node? group, EquipData piece)
    {
        ShowPicture(group, piece.m_tableData!.icon, piece.m_tableData.ColouredName, GetEquipStarText(piece.m_awake));
        SetItemQulity(GetTrans(group, "square"), piece.m_tableData);
    }

    private void ShowChanges(AttributeSet before, AttributeSet after)
    {
        foreach (var (i, (place, value)) in before.Values.Index().Where(attribute => attribute.Item != 0).Take(Rows).Index())
        {
            var parts = TextData.GetText(EnumText.ET_AttackAttribute + place, "").Split(ConstantsData.GetSplitStrConstant());
            ShowRow(i + 1, parts[0], parts.ElementAtOrDefault(2) ?? "", Amount(value), Amount(after.Values[place]));

            string Amount(int amount) => place == CritResister ? $"{amount / 10f}%" : $"{amount}";
        }
    }

    /// <summary>The first attribute that the piece has, and the last.</summary>
    private void ShowChanges(EquipData before, EquipData after)
    {
        foreach (var (i, (old, now)) in AttributesOf(before).Zip(AttributesOf(after)).Where(pair => pair.First.Own != 0).Index())
        {
            ShowRow(Math.Min(i + 1, 2), TextData.GetText(old.Name) + ":", "", $"{old.Total}", $"{now.Total}");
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
