/*
 * Reduces objects of many kinds to the name, icon, level and quality that a card shows. The
 * constructor picks them by the kind together with the object's real type; CItemTipMgr adds the
 * suit buff and gems later, which is why those two fields can be written.
 */
namespace Client;

/// <summary>What the small card shows, and beside which node.</summary>
public sealed class CToolTipsItem
{
    public readonly TipsEnum m_itemTips;
    public readonly object? m_ob;
    public readonly Node? m_showTrans;
    public readonly TarvoScollView? m_scrollView;
    public readonly TarvoLimitScrollView? m_limitScrollview;
    public readonly string m_name = "";
    public readonly string m_icon = "";

    /// <summary>Stands behind the name, after a plus.</summary>
    public readonly int m_level;
    public readonly int m_quility = 1;

    public int m_epSuitBuffID;
    public CFuWenInfoItem? m_fuwenItemInfo;

    public CToolTipsItem(Node? trans, object? ob, TipsEnum kind, TarvoScollView? scrollView, TarvoLimitScrollView? limitScrollview)
    {
        // Without an object everything keeps its initial value, even the node and the kind: empty
        // name and icon, level 0, quality 1.
        if (ob == null)
        {
            return;
        }
        m_showTrans = trans;
        m_ob = ob;
        m_itemTips = kind;
        m_scrollView = scrollView;
        // The kind and the type must fit each other below. TE_Item with a Weapon, or TE_Equip
        // without a table row, falls to the last arm and keeps the initial values, though m_ob is
        // set.
        m_limitScrollview = limitScrollview;
        (m_name, m_icon, m_level, m_quility) = (kind, ob) switch
        {
            (TipsEnum.TE_Item, ResItem row) => (row.name, row.icon, 0, row.quality),
            (TipsEnum.TE_Equip, EquipData { m_tableData: { } row } piece) => (row.name, row.icon, piece.m_strengthLv, row.quality),
            (TipsEnum.TE_Card, CCardSys.CCard card) =>
                (card.m_name, card.m_icon, (int)TarvoUITools.GetCardQualityByAdvLevel(card.m_advLevel).Y, card.m_advLevel),
            (TipsEnum.TE_Avatar, Avatar avatar) when Look(avatar) is { } row => (row.name, row.icon, avatar.pos_lev, row.quality),
            (TipsEnum.TE_Wing or TipsEnum.TE_ShiPing, Weapon ornament) => (ornament.name, ornament.icon, ornament.equiplevel, ornament.qualityid),
            (TipsEnum.TE_AvatarSys, CsysDataItem other) when Look(other.m_detailInfo?.avatar) is { } row => (row.name, row.icon, 0, row.quality),
            (TipsEnum.TE_CardSkill, CardSkill skill) => (skill.name, skill.icon, 0, skill.quality),
            (TipsEnum.TE_FuWen, CFuWenSys.CFuWenData { m_itemInfo: { } row }) => (row.name, row.icon, 0, row.quality),
            _ => (m_name, m_icon, m_level, m_quility),
        };
    }

    /// <summary>
    /// A null avatar is looked up as id 0; the arms that call this apply only if a row is found.
    /// </summary>
    private static ResAvatar? Look(Avatar? avatar) => TableLoader.Instance.Find<ResAvatar>(avatar?.id ?? 0);
}
