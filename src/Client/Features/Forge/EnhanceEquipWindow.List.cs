namespace Client;

/// <summary>The list of worn pieces, and the panels of attributes.</summary>
public sealed partial class EnhanceEquipWindow
{
    private const string CellName = "ForgeEquipItem";

    private List<ForgeEquItem> m_ListForgeItemData = [];
    private int m_iChoseDataIndex;
    private TarvoLimitScrollView? m_EnhanceScrollView1;

    /// <summary>Chooses the next piece that can be strengthened; without <paramref name="canEnhance"/>, also one that only lacks the means.</summary>
    public void AutoMoveToNextEnhance(bool isRefreshWindow, bool canEnhance) =>
        MoveToNext(isRefreshWindow,
            piece => Equipment.CheckIfEnhanceEquipState(piece) is var state && (state is 0 or 7 || (!canEnhance && state is 4 or 5 or 6)));

    public void AutoMoveToNextStarUp(bool isRefreshWindow) => MoveToNext(isRefreshWindow, Equipment.CheckIfStarUpEquip);

    private static void CalTotalAttr(ForgeEquItem mData, Node? m_Trans)
    {
        var piece = Reckoned(mData.m_EquipData!);
        var attributes = MainAttribute.In(piece.m_totalAttr);
        for (var row = 0; row < MainAttribute.All.Length; row++)
        {
            Show(m_Trans, $"Attr{row + 1}", row < attributes.Length);
        }
        foreach (var (row, attribute) in attributes.Index())
        {
            InitBasicAttr(row + 1, attribute.Name, attribute.Of(piece.m_totalAttr), attribute.Icon, m_Trans);
        }
        Put(m_Trans, "Fight/value", piece.m_score);
    }

    private static void CalNextAttr(ForgeEquItem mData, Node? m_trans, EquipData nextEquip)
    {
        var (now, next) = (Reckoned(mData.m_EquipData!), Reckoned(nextEquip));
        foreach (var (row, attribute) in MainAttribute.In(now.m_totalAttr).Index())
        {
            var value = attribute.Of(next.m_totalAttr);
            InitNextAttr(row + 1, $"{value}{Green} (+{value - attribute.Of(now.m_totalAttr)})", m_trans);
        }
        Put(m_trans, "Fight/attrNext", $"{next.m_score}{Green} (+{next.m_score - now.m_score})");
    }

    private static void InitBasicAttr(int index, string strAttrType, int iAttrValue, string strIcon, Node? mTrans)
    {
        var row = At(mTrans, $"Attr{index}");
        Put(row, "attrType", strAttrType);
        Put(row, "value", iAttrValue);
        PutIcon(row, "ico", strIcon);
    }

    private static void InitNextAttr(int index, string iAttrValue, Node? mTrans) => Put(mTrans, $"Attr{index}/attrNext", iAttrValue);

    private static EquipData Reckoned(EquipData piece)
    {
        piece.CalcAttr(0, -1);
        piece.CalcScore();
        return piece;
    }

    private static void OnSelForgeItem(Node mTrans, bool bIfSel)
    {
        Show(mTrans, "bgSel", bIfSel);
        Show(mTrans, "bgUnSel", !bIfSel);
    }

    /// <summary>The worn pieces that are identified, the weapons first.</summary>
    private void GetEnhanceEquipOnItems() => m_ListForgeItemData =
        [.. ForgeEquItem.ListOf(piece => piece is { m_pos: not 0, m_bIfPolished: true })
            .OrderBy(entry => entry.m_EquipData!.m_pos is > EquipSys.ArmourSlots and var pos ? pos - 20 : entry.m_EquipData.m_pos)];

    private void GetEquListItems(int kind, bool bResetCamPos)
    {
        GetEnhanceEquipOnItems();
        SetChoseForgeItemData(bResetCamPos);
        SetActive(m_equipListTran, true);
        m_EnhanceScrollView1?.InitItemCount(m_ListForgeItemData.Count, bResetCamPos);
        if (bResetCamPos)
        {
            m_EnhanceScrollView1?.OnCenterOnIndex(m_iChoseDataIndex);
        }
    }

    private void SetChoseForgeItemData(bool bResetPos)
    {
        m_ForgeItemData ??= m_ListForgeItemData.FirstOrDefault();
        if (m_ListForgeItemData.FindLastIndex(entry => Equals(entry.m_EquipData, m_ForgeItemData?.m_EquipData)) is >= 0 and var index)
        {
            (m_iChoseDataIndex, m_ListForgeItemData[index].m_bIfClicked) = (index, true);
        }
    }

    private void MoveToNext(bool isRefreshWindow, Predicate<EquipData?> qualifies)
    {
        for (int i = 0, count = m_ListForgeItemData.Count; m_EnhanceScrollView1 != null && i < count - 1; i++)
        {
            var index = (m_iChoseDataIndex + 1 + i) % count;
            if (qualifies(m_ListForgeItemData[index].m_EquipData))
            {
                (m_iChoseDataIndex, m_ForgeItemData) = (index, m_ListForgeItemData[index]);
                if (isRefreshWindow)
                {
                    InitDetailByKind(true);
                }
                return;
            }
        }
    }

    private void InitListItem(Node mTrans, int index)
    {
        mTrans.Name = $"{CellName}_{index}";
        if (m_ListForgeItemData.ElementAtOrDefault(index) is not { m_EquipData: { m_tableData: { } row } piece } entry)
        {
            return;
        }
        entry.m_UpgradeConfig = EquipSys.GetEquipUpgradeConfig(piece.m_strengthLv);
        OnSelForgeItem(mTrans, entry.m_bIfClicked);
        DrawIcon(mTrans, row);
        var (growth, canGrow) = m_CurWndKind switch
        {
            OpenWndKind.EquipedEnhance => (piece.m_strengthLv > 0 ? Text(2610214, entry.m_UpgradeConfig?.equip_level) : null,
                Equipment.CheckIfEnhanceEquip(piece)),
            OpenWndKind.EquipedStarUp => (null, Equipment.CheckIfStarUpEquip(piece)),
            OpenWndKind.EquipedPhage => (piece.m_soul_eater > 0 ? Text(3400001, piece.m_soul_eater) : null,
                entry.m_iQua == RedQuality && Equipment.CheckCanPhage(piece)),
            _ => (null, false),
        };
        PutOrHide(mTrans, "num", growth);
        PutStars(mTrans, "label_star", m_CurWndKind == OpenWndKind.EquipedStarUp ? piece.m_awake : 0);
        Put(mTrans, "name", ColouredName(row));
        Put(mTrans, "equType", Text((int)EnumText.ET_Kind) + KindOf(row));
        Put(mTrans, "level", Text((int)EnumText.ET_LevelPrefix) + row.equiplevel);
        Show(mTrans, "arrowUp", canGrow);
    }

    private bool OnClickListForgeItem(Node gb)
    {
        var index = NumberIn(gb, CellName + "_");
        if (m_ListForgeItemData.ElementAtOrDefault(index) is not { } chosen)
        {
            return false;
        }
        InitResetEnhanceState();
        (m_iChoseDataIndex, m_ForgeItemData) = (index, chosen);
        m_ListForgeItemData.ForEach(entry => entry.m_bIfClicked = entry == chosen);
        DrawView();
        ShowListScrollView(gb);
        return true;
    }

    private void ShowListScrollView(Node gb)
    {
        RefillCells();
        m_EnhanceScrollView1?.SelectIndex = m_iChoseDataIndex;
        m_EnhanceScrollView1?.m_centerOnChild?.CenterOn(gb);
    }

    private void UpdateEquipOnItem()
    {
        if (ForgeEquItem.ListOf(piece => piece.m_pos != 0 && piece.Equals(m_ForgeItemData?.m_EquipData)) is [var entry, ..]
            && m_iChoseDataIndex >= 0 && m_iChoseDataIndex < m_ListForgeItemData.Count)
        {
            (m_ListForgeItemData[m_iChoseDataIndex], entry.m_bIfClicked) = (entry, true);
        }
        RefillCells();
    }

    private void RefillCells() => m_EnhanceScrollView1?.InitItemCount(m_ListForgeItemData.Count);
}
