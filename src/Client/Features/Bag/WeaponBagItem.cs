using tarvo_resource;

namespace Client;

/// <summary>One entry of a bag: what it is, and how many.</summary>
public class WeaponBagItem
{
    public ResItem? m_item;
    public EquipData? m_equip;
    public int m_num;
    public int m_type;
    public string m_icon = "";
    public int m_quality;
    public bool m_isNewGet;
}
