namespace Client;

/// <summary>Moves the extra attributes of one piece to another.</summary>
[Pending]
public sealed class PolishEquipWindow : WindowRoot
{
    /// <summary>The piece that it opens with.</summary>
    public static ForgeEquItem? m_ChoseItemDataPolish;
}
