namespace Client;

/// <summary>A piece in a list of the forge. The equipment system owns the piece.</summary>
public sealed class ForgeEquItem()
{
    public string m_strIcon = "";
    public int m_iQua, m_iNum, m_iType, m_phage;
    public EquipXilian? m_PolishTableData;
    public EquipAwake? m_StarUpTableData;
    public EquipUpgrade? m_UpgradeConfig, m_PrevUpConfig, m_NextUpConfig;

    /// <summary>It is the chosen one of its list.</summary>
    public bool m_bIfClicked;

    public bool m_bIfAniUp;
    public EquipData? m_EquipData;

    public ForgeEquItem(EquipData equipData)
        : this()
    {
        (m_EquipData, m_phage) = (equipData, equipData.m_soul_eater);
        (m_strIcon, m_iQua, m_iType) = equipData.m_tableData is { } row ? (row.icon, row.quality, row.type) : ("", 0, 0);
    }

    /// <summary>Entries for all pieces, worn or not, that pass a test.</summary>
    public static List<ForgeEquItem> ListOf(Predicate<EquipData> wanted)
    {
        List<ForgeEquItem> entries = [];
        EquipSys.Instance.ForeachEquip(piece =>
        {
            if (EquipSys.CheckEquipAvailable(piece) && wanted(piece))
            {
                entries.Add(new(piece) { m_iNum = 1 });
            }
        });
        return entries;
    }
}
