namespace Client;

/// <summary>The tab of the gems: those of one piece at a time, and what all of them give.</summary>
public partial class RoleInformatiomWindow
{
    private const int HolesOfPiece = 5;

    /// <summary>What a gem gives, in the order of the lines. Rates count in tenths of a percent.</summary>
    private static readonly (Func<ResFuWenShuXing, int> Value, int Caption, bool IsRate)[] s_gemLines =
    [
        (row => row.attack, 2660000, false), (row => row.maxHP, 2660001, false), (row => row.defense, 2660002, false),
        (row => row.magicDefense, 2660003, false),
        (row => row.hit, 2660004, false), (row => row.dodge, 2660005, false), (row => row.crit, 2660006, false), (row => row.HitPerc, 2660007, true),
        (row => row.DodgePerc, 2660008, true), (row => row.CritPerc, 2660009, true), (row => row.CritDamage, 2660010, true), (row => row.EnDmg, 181000, true),
        (row => row.WkDmg, 2660012, true), (row => row.speed, 2660013, true), (row => row.move, 2660014, true), (row => row.pvpAttack, StrengthCaption, false),
        (row => row.pvpDef, ToughnessCaption, false),
    ];

    /// <summary>The holes of each piece, by their place from 1.</summary>
    private readonly Dictionary<EquipPos, Dictionary<int, CFuWenSys.CHoleData>> m_holeMap = [];

    private List<Node?> m_fuWenTabTrans = [], m_fuWenHoleTrans = [];
    private Node? m_fuWenEquipTran, m_fuWenAttrTran;
    private EquipPos m_curRuneEquipPos;

    /// <summary>All indexes from 10 up mean the same hole.</summary>
    private static int GetFuWenIndex(Dictionary<int, CFuWenSys.CHoleData> holes, int index) =>
        holes.FirstOrDefault(hole => Math.Min(hole.Value.m_holeIndex, 10) == Math.Min(index, 10), new(holes.Count + 1, null!)).Key;

    private static (string, object) SetGemAttrValue(int caption, int sum, bool isRate) =>
        (CaptionOf(caption), isRate ? FormattableString.Invariant($"{sum / 10m}%") : sum);

    private void InitFuWenUI()
    {
        var center = Center(RoleInformationType.Gem);
        (m_fuWenTabTrans, m_fuWenHoleTrans) = (Numbered(center, "topItem", Slots), Numbered(center, "rune", HolesOfPiece));
        (m_fuWenEquipTran, m_fuWenAttrTran) = (GetTrans(center, "icon_equip"), Right(RoleInformationType.Gem));
    }

    private void InitFuWenInfo()
    {
        var (level, vip) = (m_roleBasicInfo.level, m_roleBasicInfo.vip);
        m_holeMap.Clear();
        foreach (var row in TableLoader.Instance.All<ResFuWenOpen>())
        {
            var holes = HolesOf(row.ID.sort);
            holes[holes.Count + 1] = new(row.ID.state, 0, 0, 0, 0, (EquipPos)row.ID.sort, level, vip);
        }
        foreach (var gem in m_roleDetailinfo.fuwenInfo)
        {
            var holes = HolesOf(gem.pos);
            holes[GetFuWenIndex(holes, gem.index)] = new(gem.index, gem.fuwen_id, gem.level, gem.exp, gem.case_id, (EquipPos)gem.pos, level, vip);
        }

        Dictionary<int, CFuWenSys.CHoleData> HolesOf(int pos) => m_holeMap.GetValueOrDefault((EquipPos)pos) ?? (m_holeMap[(EquipPos)pos] = []);
    }

    private CFuWenSys.CHoleData? HoleAt(int slot) => m_holeMap.GetValueOrDefault(m_curRuneEquipPos)?.GetValueOrDefault(slot);

    private void UpdateFuWenInfo()
    {
        OnFuWenTabClick(1);
        UpdateRightFuWenInfo();
    }

    private void OnFuWenTabClick(int tab)
    {
        foreach (var (index, button) in m_fuWenTabTrans.Index())
        {
            ShowChosen(button, index + 1 == tab, "unselect");
        }
        m_curRuneEquipPos = (EquipPos)CFuWenSys.POS_ARRAY.ElementAtOrDefault(tab - 1);
        var piece = GetEquipData((int)m_curRuneEquipPos)?.m_tableData;
        SetActive(m_fuWenEquipTran, piece != null);
        if (piece != null)
        {
            SetSprite(m_fuWenEquipTran, piece.icon);
            SetItemQulity(GetTrans(m_fuWenEquipTran, "frame2"), piece);
        }
        foreach (var (index, slot) in m_fuWenHoleTrans.Index())
        {
            var (hole, icon) = (HoleAt(index + 1), GetTrans(slot, "icon_rune"));
            var gem = hole?.m_data is { m_baseData: not null } inlaid ? inlaid.m_itemInfo : null;
            SetActive(icon, gem != null);
            SetActive(GetTrans(slot, "bg"), gem != null);
            SetActive(GetTrans(slot, "color"), gem == null);
            if (gem != null)
            {
                SetSprite(icon, gem.icon);
                SetItemQulity(GetTrans(icon, "quality"), gem);
                TarvoUITools.CheckGemIsCanShow(icon, gem, true, icon, 0, 2);
            }
            else if (hole != null)
            {
                SetFuWenBackgroundColor(GetTrans(slot, "color"), hole);
            }
        }
    }

    private void SetFuWenBackgroundColor(Node? ground, CFuWenSys.CHoleData hole)
    {
        if (TableLoader.Instance.Find<ResFuWenOpen>(new FuWenOpenID { sort = (int)m_curRuneEquipPos, state = hole.m_holeIndex }) is { } row)
        {
            SetColor(ground, GetFuWenColor(row.ID.state));
        }
    }

    private void UpdateRightFuWenInfo()
    {
        const int Gems = 109;
        ShowPower(GetFightScore(Gems, 0));
        var gems = CFuWenSys.POS_ARRAY.SelectMany(pos => m_holeMap.GetValueOrDefault((EquipPos)pos, []).Values)
            .Select(hole => hole.m_data?.m_baseData?.m_attList.FirstOrDefault()).OfType<ResFuWenShuXing>().ToList();
        WriteLines(m_fuWenAttrTran, Array.ConvertAll(s_gemLines, line => SetGemAttrValue(line.Caption, gems.Sum(line.Value), line.IsRate)));
    }

    private void OnRuneClicked(int slot)
    {
        const int OfAnother = 9;
        if (HoleAt(slot)?.m_data is { m_baseData: not null, m_itemInfo: { } row } gem)
        {
            gem.m_pos = (EquipPos)slot;
            OpenWindow(TarvoWindowEnum.gem_tips_ui_window, 1, new WeaponBagItem { m_fuwen = gem, m_item = row, m_type = OfAnother });
        }
    }
}
