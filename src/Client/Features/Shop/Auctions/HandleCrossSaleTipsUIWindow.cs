namespace Client;

/// <summary>A bid at the auction for all.</summary>
public sealed class HandleCrossSaleTipsUIWindow : SaleBidWindow
{
    public void OnShow(SCCrossSaleQueryData item) => OnShow(SaleLot.Of(item));
}
