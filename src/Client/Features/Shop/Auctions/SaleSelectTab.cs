namespace Client;

/// <summary>The auctions have a tab for each caption in the texts, and one for all other things.</summary>
public static class SaleSelectTab
{
    private const int All = 0, Others = 99;

    public static int Count => Enumerable.Range(0, Others).First(tab => ToSaleType(tab) != tab) + 1;

    public static int ToSaleType(int tab) => TableLoader.Instance.Find<ResText>(SaleSys.SaleTypeStartTextID + tab) != null ? tab : Others;

    public static string CaptionOf(int tab) => TextData.GetText(ToSaleType(tab) == tab ? SaleSys.SaleTypeStartTextID + tab : SaleSys.SaleTypeOtherTextID);

    public static bool CheckItem(int tab, int itemID) => ToSaleType(tab) is var type && (type == All || WindowRoot.GetResItem(itemID)?.saleType == type);
}
