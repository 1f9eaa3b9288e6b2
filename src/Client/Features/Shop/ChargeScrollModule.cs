namespace Client;

/// <summary>The menu of the charge window and the cards.</summary>
public sealed class ChargeScrollModule : OfferMenuModule
{
    protected override IReadOnlyList<OfferEntry> Entries => ChargeSys.Instance.m_chargeDatas;
}
