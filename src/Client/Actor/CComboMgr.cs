namespace Client;

/// <summary>The combos of the hero and of others.</summary>
[Pending]
public sealed class CComboMgr : TSingleton<CComboMgr>
{
    public void RemoveOtherCombo() { }
}
