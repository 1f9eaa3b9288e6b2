namespace Client;

/// <summary>Finds a picked entry again after its list was made anew.</summary>
public sealed class BagItemIdentify
{
    public BagItemType m_type;
    public EquipId? m_equipID;
    public int m_itemID;

    private CardEquip? _gear;

    public static BagItemIdentify Of(WeaponBagItem entry) => entry.m_equip is { m_equipID: var key }
        ? new() { m_type = BagItemType.Equip, m_equipID = new() { equip_id = key.equip_id, case_id = key.case_id } }
        : new() { m_type = BagItemType.Item, m_itemID = entry.m_item?.ID ?? 0, _gear = entry.m_cardEquip };

    public bool Means(WeaponBagItem entry) => m_type == BagItemType.Equip
        ? entry.m_equip is { m_equipID: var key } && key.equip_id == m_equipID?.equip_id && key.case_id == m_equipID.case_id
        : entry.m_item?.ID == m_itemID && Equals(entry.m_cardEquip, _gear);
}
