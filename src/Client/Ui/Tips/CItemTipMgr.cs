/*
 * Keeps one pending CToolTipsItem, which setToolTipsItem replaces as a whole. The suit buff and
 * gems must therefore be set after it; before the first item those calls do nothing and
 * getToolTipsItem gives null.
 */
namespace Client;

/// <summary>Holds what the small card shows when it opens next.</summary>
[ScriptVisible]
public sealed class CItemTipMgr
{
    private CToolTipsItem? m_toolTipsItem;

    public static CItemTipMgr Instance { get; } = new();

    public void setToolTipsItem(Node? trans, object? ob, TipsEnum kind, TarvoScollView? scrollView = null, TarvoLimitScrollView? limitScrollview = null) =>
        m_toolTipsItem = new(trans, ob, kind, scrollView, limitScrollview);

    public void setToolTipsEquipSuitBuffID(int eID) => m_toolTipsItem?.m_epSuitBuffID = eID;

    public void SetWeaponFuWenInfo(CFuWenInfoItem? gems) => m_toolTipsItem?.m_fuwenItemInfo = gems;

    public CToolTipsItem? getToolTipsItem() => m_toolTipsItem;
}
