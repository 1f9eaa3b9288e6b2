namespace Client;

/// <summary>A piece in a list of the forge.</summary>
public sealed class ForgeEquItem(EquipData piece)
{
    public string m_strIcon = piece.m_tableData?.icon ?? "";
    public int m_iQua = piece.m_tableData?.quality ?? 0;
    public int m_iNum;
    public int m_iType = piece.m_tableData?.type ?? 0;
    public int m_phage = piece.m_soul_eater;
    public EquipData m_EquipData = piece;
}
