namespace Client;

/// <summary>Strengthens a piece, gives it stars and feeds it.</summary>
[Pending]
public sealed class EnhanceEquipWindow : WindowRoot
{
    /// <summary>The piece that it opens with.</summary>
    public static ForgeEquItem? m_ForgeItemData;
}
