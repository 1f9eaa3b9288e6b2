/*
 * Fills the side menu of the plans from the list that InvestSys keeps, so which plans show, and in
 * what order, is decided there.
 */
namespace Client;

/// <summary>The menu of the plans.</summary>
public sealed class InvestScrollModule : OfferMenuModule
{
    protected override IReadOnlyList<OfferEntry> Entries => InvestSys.Instance.m_investDatas;

    protected override void InitMenuItem(Node row, OfferEntry entry)
    {
        var (plan, banner) = ((InvestData)entry, GetTrans(row, "tab_banner"));
        // The shared setup writes corner2 from headCorner, so it has to run before the staged
        // plans' own rule for corner2 below.
        base.InitMenuItem(row, entry);
        SetActive(GetTrans(row, "jian"), false);
        SetActive(GetTrans(row, "corner2"), plan.investType is InvestType.pvp_invest or InvestType.pve_invest);
        SetActive(banner, plan.tableData?.tab_banner is { Length: > 0 });
        if (banner?.OwnActive == true)
        {
            SetSprite(banner, plan.tableData!.tab_banner);
        }
    }
}
