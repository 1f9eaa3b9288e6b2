namespace Client;

/// <summary>Takes things apart.</summary>
public sealed class FenjieTipWindow : ItemCountWindow
{
    private const int TitleText = 2619055, GivesText = 2619056;

    private protected override EnumUITempData HandOver => EnumUITempData.ETD_FenjieTipsID;

    public static void OpenFenjieTipWindow(int itemId)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_FenjieTipsID, itemId);
        OpenWindow(TarvoWindowEnum.fenjie_tips_ui_window);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        Write(Node, "title", TextData.GetText(TitleText));
    }

    private protected override void Confirm(ResItem item) => Bag.DecomposeItem(item.ID, m_chooseNum);

    private protected override void ShowCount(ResItem item)
    {
        base.ShowCount(item);
        Write(Node, "de_label", GetDecompositionProduction(item) is [var (product, factor), ..]
            ? $"{TextData.GetText(GivesText)} {product.ColouredName} x{(long)m_chooseNum * factor}"
            : "");
    }

    private static List<DecompositionInfo> GetDecompositionProduction(ResItem item) =>
        [.. item.deequip.Where(part => Bag.GetResItem(part.id) != null).Select(part => new DecompositionInfo(Bag.GetResItem(part.id)!, part.num))];

    private sealed record DecompositionInfo(ResItem decompositionItem, int decompositionFactor);
}
