using GenericPool;

namespace Client;

/// <summary>One entry of a list of things, or what a tip shows. It refers to what it stands for and doesn't own it.</summary>
[ScriptVisible]
public class WeaponBagItem
{
    public string m_icon = "";
    public int m_quality;
    public int m_num;
    public int m_type;
    public int m_gettime;
    public int m_openTime;
    public string m_strSubName = "";

    /// <summary>It is picked, as for selling.</summary>
    public bool m_bIfClicked;

    /// <summary>It is better than what the hero wears.</summary>
    public bool m_bIfAniUp;
    public bool m_isNewGet;
    public bool m_isEpicEquipSelected;
    public int m_EpicEquipSelectNum;
    public bool m_isSmeltSelected;
    public EquipData? m_equip;
    public CardEquip? m_cardEquip;
    public MiniHeroSys.MiniHeroEquipData? m_travelEquip;
    public ResItem? m_item;
    public ResAvatar? m_avatar;
    public CFuWenSys.CFuWenData? m_fuwen;

    public ITEM_TYPE Kind => (ITEM_TYPE)m_type;

    /// <summary>An entry from the pool, with the look of a row.</summary>
    public static WeaponBagItem Take(ResItem? row, int num, bool isNew = false)
    {
        var entry = PoolManager.Instance.GetObject<WeaponBagItem>()!;
        entry.CleanSelfData();
        entry.m_item = row;
        entry.m_icon = row?.icon ?? "";
        entry.m_quality = row?.quality ?? 0;
        entry.m_type = row?.type ?? 0;
        entry.m_num = num;
        entry.m_isNewGet = isNew;
        return entry;
    }

    public static WeaponBagItem Take(EquipData piece)
    {
        var entry = Take(piece.m_tableData, 1, piece.m_isNewGet);
        entry.m_equip = piece;
        return entry;
    }

    /// <summary>Gives the entry back to the pool.</summary>
    public void Return()
    {
        CleanSelfData();
        PoolManager.Instance.ReturnObject(this);
    }

    public void CleanSelfData()
    {
        m_icon = m_strSubName = "";
        m_quality = m_num = m_type = m_gettime = m_openTime = m_EpicEquipSelectNum = 0;
        m_bIfClicked = m_bIfAniUp = m_isNewGet = m_isEpicEquipSelected = m_isSmeltSelected = false;
        m_equip = null;
        m_cardEquip = null;
        m_travelEquip = null;
        m_item = null;
        m_avatar = null;
        m_fuwen = null;
    }

    public WeaponBagItem Clone() => (WeaponBagItem)MemberwiseClone();

    public bool IsEqualCompareById(WeaponBagItem item2) => m_equip != null && item2.m_equip != null
        ? m_equip.m_equipID.equip_id == item2.m_equip.m_equipID.equip_id && m_equip.m_equipID.case_id == item2.m_equip.m_equipID.case_id
        : m_item != null && m_item.ID == item2.m_item?.ID;

    /// <summary>Entries are equal when they stand for the very same thing.</summary>
    public override bool Equals(object? obj) => obj is WeaponBagItem other && (ReferenceEquals(this, other) || (
        m_equip != null && other.m_equip != null ? ReferenceEquals(m_equip, other.m_equip)
        : m_cardEquip != null && other.m_cardEquip != null ? ReferenceEquals(m_cardEquip, other.m_cardEquip)
        : m_travelEquip != null && other.m_travelEquip != null ? ReferenceEquals(m_travelEquip, other.m_travelEquip)
        : m_item != null && ReferenceEquals(m_item, other.m_item)));

    /// <summary>No field is shared by all equal entries, and all of them change.</summary>
    public override int GetHashCode() => 0;
}
