/*
 * Offers the pieces that may inherit from the one given to SetMatchEquItemInfo, which must be
 * called first, and leaves the pick in m_ChoseItemDataInherit for the caller.
 */
namespace Client;

/// <summary>Picks an heir for a piece: one that is no worse and has grown less.</summary>
public sealed class InheritEquBagTipWindow() : PiecePickerWindow("EquBagScrollView", "InheritEquItem", "buttonEquEnsure", 61443)
{
    private static ForgeEquItem? m_ForgeItemData;

    public static ForgeEquItem? m_ChoseItemDataInherit { get; private set; }

    protected override EquipData? Match => m_ForgeItemData?.m_EquipData;

    public static void SetMatchEquItemInfo(ForgeEquItem? entry) => m_ForgeItemData = entry;

    /// <summary>
    /// Being lower in one of the two is enough: strength 8 against 5 still fits if m_awake is 1
    /// against 2.
    /// </summary>
    protected override bool Fits(EquipData candidate, EquipData match) =>
        candidate.m_tableData!.quality >= match.m_tableData!.quality && candidate.m_tableData.equiplevel >= match.m_tableData.equiplevel
        && (candidate.m_strengthLv < match.m_strengthLv || candidate.m_awake < match.m_awake);

    protected override void OnChosen(ForgeEquItem? entry) => m_ChoseItemDataInherit = entry;
}
