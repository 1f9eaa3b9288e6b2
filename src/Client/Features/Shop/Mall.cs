namespace Client;

/// <summary>Rows of the shop that the client's own windows buy.</summary>
public static class Mall
{
    /// <summary>Bound diamonds for diamonds.</summary>
    public const int Exchange = 980002;

    /// <summary>Exact where a float is not: 3,000 times 0.001 is 3.</summary>
    public static decimal ExchangeRate => (decimal)(TableLoader.Instance.Find<ResMall>(Exchange)?.changecons ?? 1);

    /// <summary>The last row that sells an item.</summary>
    public static ResMall? RowOf(int item) => Array.FindLast(TableLoader.Instance.All<ResMall>(), row => row.item_id == item);

    public static CSPackageBody Order(int row, long count) => new() { mallBuyReq = new() { mall_id = row, item_num = count } };

    /// <summary>Says that diamonds are lacking, and asks whether to get more.</summary>
    public static void OfferDiamonds(Action? alsoOnYes = null)
    {
        const int GetMoreText = 2623001;
        HandleErrorWindow.Ask(
            TextData.GetText(GetMoreText),
            () =>
            {
                alsoOnYes?.Invoke();
                BaseUI.OpenWindow(TarvoWindowEnum.charge_ui_window);
            },
            title: TextData.GetText(EnumText.ET_NotEnoughDiamonds));
    }
}
