namespace Client;

/// <summary>The right side: the next level of the chosen ornament, its next form, or its last values.</summary>
public sealed partial class OrnamentWindow
{
    private const string Short = "[f82b2b]", Enough = "[fff99b]", Good = "[4be432]";
    private const int LevelFitsText = 1779, LevelLowText = 1780, FarText = 3501, FarAhead = 12, CritResister = 39;

    /// <summary>How many of each material for the next form lie in the bag.</summary>
    private readonly int[] haveNum = new int[2];

    /// <summary>What the missing materials would cost.</summary>
    private float needDiamond;
    private bool m_isUseDiamond;

    /// <summary>The tip of a material for the next form.</summary>
    public void ClickMaterail(int index)
    {
        if (PackSys.Instance.GetResItem(m_weapon?.item.ElementAtOrDefault(index)?.id ?? 0) is { } row)
        {
            PacksackTipWindow.SetTipsInfo(new WeaponBagItem { m_item = row, m_equip = row.Kind == ITEM_TYPE.TYPE_Weapon ? new(row.ID) : null }, isTip: true);
            OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, 2);
        }
    }

    private static string Price(float price, int held) => (price > held ? Short : Enough) + price;

    private static string FullName(Weapon ornament) => $"{GetqulityColor(ornament.qualityid)}{ornament.name} {Plus(ornament)}".TrimEnd();

    private void InitName() => SetNameAndVipInfo();

    private void RefreshRight()
    {
        InitName();
        var (current, next) = (m_weapon, m_weapon?.NextLevel());
        var shown = current is null ? "empty" : next is null ? "unjinjie" : current.IsAtAdvance ? "jinjie" : "cuilian";
        Array.ForEach(["empty", "unjinjie", "jinjie", "cuilian"], name => SetActive(name, name == shown));
        needDiamond = 0;
        if (current is null)
        {
            return;
        }
        var panel = GetTrans(shown);
        SetFrameBySelectIndex(panel);
        GetEquiProperty(current, next, panel);
        if (next is null)
        {
            showMaxLevInfo(current);
        }
        else if (current.IsAtAdvance)
        {
            ShowAdvance(panel, current, next);
        }
        else
        {
            ShowStrengthen(panel, current, next);
        }
        m_isUseDiamond &= needDiamond > 0;
    }

    private void SetFrameBySelectIndex(Node? panel)
    {
        Show(panel, "ico_new", m_selectWeaponIndex >= PlainSlots);
        Show(panel, "ico_old", m_selectWeaponIndex < PlainSlots);
    }

    private void showMaxLevInfo(Weapon current)
    {
        ShowOrnament(GetTrans("maxWeapon"), current);
        Write(Node, "max_weapon_name", FullName(current));
    }

    private void ShowAdvance(Node? panel, Weapon current, Weapon next)
    {
        var materials = current.item.Take(haveNum.Length).ToList();
        Show(panel, "needitem1", materials.Count == 1);
        Show(panel, "needitem2", materials.Count == 2);
        foreach (var (i, material) in materials.Index())
        {
            SetItem(GetTrans(GetTrans(panel, $"needitem{materials.Count}"), $"Item{i + 1}"), i);
            needDiamond += Math.Max(material.num - haveNum[i], 0) * (PackSys.Instance.GetResItem(material.id)?.value ?? 0);
        }
        Write(GetTrans(panel, "MoneyCost"), "label_cost", Price(needDiamond, PackSys.Instance.GetDiamond()));
        ShowCost(GetTrans(panel, "gold"), ItemIds.Gold, current.cost);
        foreach (var (side, ornament) in (ReadOnlySpan<(string, Weapon)>)[("OldOrnament", current), ("NewOrnament", next)])
        {
            ShowOrnament(GetTrans(side), ornament);
            Write(GetTrans(side), "name", GetqulityColor(ornament.qualityid) + ornament.name);
        }
        Write(panel, "need_level_label", TextData.GetText(Level < next.openLevel ? LevelLowText : LevelFitsText, $"{next.openLevel}"));
        SetGray(GetTrans("btn_jinjie_final"), Level < next.openLevel, false);
    }

    private void SetItem(Node? cell, int index)
    {
        var material = m_weapon!.item[index];
        var (row, held) = (PackSys.Instance.GetResItem(material.id), haveNum[index] = PackSys.Instance.GetItemByID(material.id).num);
        LoadUISprite(GetTrans(cell, "icon"), row?.icon);
        SetItemQulity(GetTrans(cell, "quality"), row);
        Write(cell?.Parent?.Parent, "name", GetqulityColor(row?.quality ?? 0) + row?.name);
        Write(cell?.Parent, "Label", $"{(held < material.num ? Short : Good)}{held}/{material.num}");
        Show(cell, "plus", held < material.num);
        Show(cell, "redPoint", held >= material.num);
        InitWinClickShowItem(cell, row, row == null, false, true, material.num - held);
    }

    private void ShowStrengthen(Node? panel, Weapon current, Weapon next)
    {
        var bag = PackSys.Instance;
        var (gold, held) = (bag.GetMoney(), bag.GetItemByID(current.cost1ID).num);
        Write(panel, "label_cost", Price(current.cost, gold));
        Show(panel, "coin2", current.cost1 != 0);
        WriteOrHide(panel, "label_cost2", current.cost1 != 0 ? Price(current.cost1, held) : null);
        if (bag.GetResItem(current.cost1ID) is { } material)
        {
            LoadUISprite(GetTrans(panel, "coin2"), material.icon);
            InitWinClickShowItem(GetTrans(panel, "coin2"), material);
        }
        ShowButtonDots(held >= current.cost1 && gold >= current.cost);
        ShowOrnament(GetTrans("cuilianWeapon"), current);
        Write(panel, "weapon_name", FullName(current));
        Write(GetTrans(panel, "3_attr"), "old_Num1", $"{current.equiplevel}");
        Write(GetTrans(panel, "3_attr"), "new_Num", $"{next.equiplevel}");
        var far = Weapon.CreateInstance(current.ID.equip, current.ID.level + FarAhead);
        Show(panel, "4_attr", far != null);
        Write(GetTrans(panel, "4_attr"), "old_Num", TextData.GetText(FarText, $"{far?.modelEquipLevel}"));
    }

    private void ShowButtonDots(bool show) => Array.ForEach(["btn_final", "btn_one_keyfinal"], button => Show(GetTrans(button), "redPoint", show));

    /// <summary>The first two attributes that the ornament has.</summary>
    private void GetEquiProperty(Weapon current, Weapon? next, Node? panel)
    {
        var (now, then) = (new AttributeSet(current).Values.Index().Where(value => value.Item != 0).ToList(), new AttributeSet(next).Values);
        for (var i = 0; i < 2; i++)
        {
            var line = GetTrans(panel, $"{i + 1}_attr");
            SetActive(line, i < now.Count);
            if (i < now.Count && now[i] is var (kind, value))
            {
                var parts = TextData.GetText(EnumText.ET_AttackAttribute + kind, kind == CritResister ? $"{value / 10f}" : $"{value}")
                    .Split(ConstantsData.GetSplitStrConstant());
                Write(line, "old_Num", parts[0]);
                Write(line, "old_Num1", parts.ElementAtOrDefault(1) ?? "");
                Show(line, "attow", next != null);
                WriteOrHide(line, "new_Num", next == null ? null : Good + (kind == CritResister ? $"{then[kind] / 10f}%" : $"{then[kind]}"));
            }
        }
    }
}
