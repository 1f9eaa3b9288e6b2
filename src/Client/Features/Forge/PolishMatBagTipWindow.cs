/*
 * Lets the player pick a spare piece whose polish attributes would raise those of the piece being
 * forged. SetMatchEquItemInfo has to name that piece first, for Match, Fits and GainOf compare
 * with it. OnChosen keeps the pick in a static property and draws its gains; Click then writes the
 * polish row onto the picked entry, closes the window and raises the refresh event.
 */
namespace Client;

/// <summary>Picks a spare piece that has a better polish attribute than another.</summary>
public sealed class PolishMatBagTipWindow() : PiecePickerWindow("MatBagScrollView", "PolishMatItem", "buttonEnsure", 61444)
{
    private static ForgeEquItem? m_ForgeItemData;

    public static ForgeEquItem? m_ChoseItemDataPolish { get; private set; }

    protected override EquipData? Match => m_ForgeItemData?.m_EquipData;

    public static void SetMatchEquItemInfo(ForgeEquItem? entry) => m_ForgeItemData = entry;

    public static void SetEquItemInfo(ForgeEquItem? entry) => m_ChoseItemDataPolish = entry;

    /// <summary>
    /// One attribute that gains is enough; the others may fall. The candidate's level may equal the
    /// match's but not pass it, and only a main weapon must also share the set.
    /// </summary>
    protected override bool Fits(EquipData candidate, EquipData match) =>
        candidate.m_equipID.case_id != 0 && candidate.m_tableData!.equiplevel <= match.m_tableData!.equiplevel
        && (match.m_tableData.pos != (int)EquipPos.MainWeapon || candidate.m_tableData.set == match.m_tableData.set)
        && MainAttribute.In(candidate.m_PolishAttr).Any(attribute => GainOf(attribute, candidate) > 0);

    public override void Click(Node button)
    {
        if (button.Name == "buttonEnsure" && m_ChoseItemDataPolish is { m_EquipData: { } piece } chosen)
        {
            chosen.m_PolishTableData = EquipSys.GetEquipPolishTableData(piece.m_equipID.equip_id);
            Close();
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshSelMatTip);
        }
        base.Click(button);
    }

    protected override void OnChosen(ForgeEquItem? entry)
    {
        SetEquItemInfo(entry);
        var panel = Show(Node, "EquTipLeft", entry != null);
        GetTrans("BagAll")?.LocalPosition = new(entry == null ? -130 : 0, 0, 0);
        if (entry?.m_EquipData is not { } piece)
        {
            return;
        }
        DrawPiece(panel, piece);
        Put(panel, "name", ColouredName(piece.m_tableData));
        var attributes = MainAttribute.In(piece.m_PolishAttr);
        for (var place = 0; place < MainAttribute.All.Length; place++)
        {
            var row = At(panel, $"PolishAttrItemAll/PolishAttrItem{place + 1}");
            Show(row, "PolishAttr", place < attributes.Length);
            if (attributes.ElementAtOrDefault(place) is { } attribute)
            {
                var gain = GainOf(attribute, piece);
                Show(row, "upArrow", gain > 0);
                PutIcon(row, "AttrIconUnSel", attribute.Icon);
                Put(row, "AttrLabel", $"{Plain}{attribute.Name}: {attribute.Of(piece.m_PolishAttr!)}{(gain > 0 ? $"{Green}(+{gain})" : "")}");
            }
        }
    }

    /// <summary>
    /// A side without polish is compared as a fresh attribute set. With 30 on the candidate and 20
    /// on the match the gain is 10; a worse candidate gives a negative number, which OnChosen
    /// leaves unshown.
    /// </summary>
    private int GainOf(MainAttribute attribute, EquipData candidate) =>
        attribute.Of(candidate.m_PolishAttr ?? new()) - attribute.Of(Match?.m_PolishAttr ?? new());
}
