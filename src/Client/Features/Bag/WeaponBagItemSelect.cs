namespace Client;

/// <summary>An entry of which the player picks some.</summary>
public sealed class WeaponBagItemSelect : WeaponBagItem
{
    public int m_selectNum { get; set; }

    public List<int> m_eqIdentifiers { get; } = [];

    public bool m_select => m_selectNum > 0;
}
