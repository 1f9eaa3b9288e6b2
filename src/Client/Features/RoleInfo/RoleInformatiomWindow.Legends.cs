namespace Client;

/// <summary>The tab of the legend weapons, owned or not.</summary>
public partial class RoleInformatiomWindow
{
    private const int LegendTabs = 5;

    private readonly Dictionary<int, tarvo.LegendWeapon> m_legendWeaponData = [];

    /// <summary>By their part: a weapon's place from 1 for its growth, and seven more for its bonds.</summary>
    private readonly Dictionary<int, ConstrastInfo> m_legendWeaponConstrastInfo = [];

    private static LwTableMgr Legends => LegendWeaponSys.Instance.LwTableMgr;

    private Node? LegendPart(string name) => GetTrans(Right(RoleInformationType.LegendWeapon), name);

    private void InitLegendWeaponData()
    {
        const int Block = 117, Total = 0, Suit = 6, Skills = 7;
        m_legendWeaponData.Clear();
        m_legendWeaponConstrastInfo.Clear();
        m_roleDetailinfo.legendWeaponInfo?.weapons.ForEach(weapon => m_legendWeaponData[weapon.id] = weapon);
        Answer.constrastinfo.FindAll(line => line is { rankviewID: Block, subID: not (Total or Suit or Skills) })
            .ForEach(line => m_legendWeaponConstrastInfo[line.subID] = line);
        foreach (var (index, tab) in Numbered(LegendPart("TabContent")!, "subTab_", LegendTabs).Index())
        {
            NameSubTab(tab, Legends.GetInfoBySortIndex(index)?.name);
        }
    }

    private void OnLegendWeaponBtnClicked(int pos)
    {
        foreach (var (index, tab) in Numbered(LegendPart("TabContent")!, "subTab_", LegendTabs).Index())
        {
            ShowChosen(tab, index + 1 == pos);
            SetActive(TryGetTrans(tab, "unselect"), index + 1 != pos);
        }
        ShowWeaponTip(false);
        InitLegendWeaponInfo(pos);
    }

    private void InitLegendWeaponInfo(int pos)
    {
        const int NoneText = 4031124, Bonds = 7;
        if (Legends.GetInfoBySortIndex(pos - 1) is not { } row)
        {
            Right(RoleInformationType.LegendWeapon).OwnActive = false;
            ShowNothing(NoneText);
            return;
        }
        if (Legends.GetInfo(row.ID)?.model is not { Length: > 0 } model)
        {
            return;
        }
        Weapon3DView.AddTo(LegendPart("weapon3DView")!).InitHolyWeapon(model, this, LegendPart("weaponTextureRoot"), LegendPart("weaponRotRoot"), 1);
        var owned = m_legendWeaponData.GetValueOrDefault(row.ID);
        SetLabel(GetTrans(LegendPart("name"), "label_name"), owned == null ? row.name : row.name + TextData.GetText(EnumText.ET_PlusOf, $"{owned.grade}"));
        SetLabel(GetTrans(LegendPart("name"), "cardStar"), GetCardStar(owned?.star ?? 0));
        var counts = owned != null && m_legendWeaponConstrastInfo.ContainsKey(pos);
        var step = (counts ? LegendWeaponSys.Instance.LwUpgradeTableMgr.GetInfo(row.ID, owned!.grade, owned.star) : null) ?? new();
        SetLabel(GetTrans(LegendPart("zdl_root"), "zdl_value"), counts ? PowerOf(pos) + PowerOf(pos + Bonds) : 0);
        (int Caption, int Value)[] lines =
        [
            (2660001, step.maxHP), (2660000, step.attack), (2660002, step.defense), (2660003, step.magicDefense), (2660006, step.crit), (2660004, step.hit),
            (2660005, step.dodge), (ToughnessCaption, step.toughness), (StrengthCaption, step.strength),
        ];
        WriteLines(LegendPart("label"), [.. lines.Select(line => (CaptionOf(line.Caption), line.Value))]);

        int PowerOf(int part) => m_legendWeaponConstrastInfo.GetValueOrDefault(part)?.opponentfight ?? 0;
    }

    private void ShowWeaponTip(bool show)
    {
        var tip = LegendPart("weapon_tip");
        SetActive(tip, show);
        if (!show)
        {
            return;
        }
        var owned = 0;
        SetActive(GetTrans(tip, "txt_1"), true);
        foreach (var (index, line) in Numbered(tip!, "weaponName", LegendTabs).Index())
        {
            var row = index < Legends.WeaponCount ? Legends.GetInfoBySortIndex(index) : null;
            var isOwned = row != null && m_legendWeaponData.ContainsKey(row.ID);
            owned += isOwned ? 1 : 0;
            SetLabel(line, (isOwned ? color_green : color_gray) + row?.name);
        }
        SetLabel(GetTrans(tip, "weapontab/num"), $"({owned}/{Legends.WeaponCount})");
        SetLabel(GetTrans(tip, "SuitTab/num"), $"({Math.Max(owned - 1, 0)}/{Legends.WeaponCount - 1})");
        var grades = m_legendWeaponData.Values.Sum(weapon => weapon.grade);
        foreach (var (index, line) in Numbered(tip!, "suit", LegendTabs - 1).Index())
        {
            var suit = LegendWeaponSys.Instance.LwSuitTableMgr.GetInfo(index + 2, grades);
            if (suit == null)
            {
                Log.Error("error info");
            }
            SetLabel(line, (owned < index + 2 ? color_gray : color_green) + suit?.suitDescription);
            SetActive(TryGetTrans(line, "txt1"), false);
            SetActive(TryGetTrans(line, "txt2"), false);
        }
    }
}
