namespace Client;

/// <summary>The menu of the charge window and the cards.</summary>
public sealed class ChargeScrollModule : OfferMenuModule
{
    protected override IReadOnlyList<OfferEntry> Entries => ChargeSys.Instance.m_chargeDatas;

    /// <summary>The plans stand among the rewards, like what the sum of all purchases brings.</summary>
    public void ShowPage(TabEnum page)
    {
        var entries = ChargeSys.Instance.m_chargeDatas;
        Choose(entries.Find(entry => entry.tabEnum == (page == TabEnum.InvestModule ? TabEnum.Accumulative : page)) ?? entries.FirstOrDefault());
    }
}
