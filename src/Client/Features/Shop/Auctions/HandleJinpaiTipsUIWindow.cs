namespace Client;

/// <summary>A bid at the guild's auction.</summary>
public sealed class HandleJinpaiTipsUIWindow : SaleBidWindow
{
    public void OnShow(bool isBuy, int saleIndex, SCGuildSaleQueryData sale, SCGuildSaleQueryItemData item) => OnShow(SaleLot.Of(sale, saleIndex, item), isBuy);
}
