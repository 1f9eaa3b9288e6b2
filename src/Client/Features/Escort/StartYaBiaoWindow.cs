/*
 * Shows quality and deposit of the cart that YaBiaoSys holds, and starts the escort on
 * confirmation. CreateWindow loads one cost for each quality, and Click hands the matching one to
 * CoinNeedExchange, whose callback starts the escort and shuts this window and the main one.
 */
namespace Client;

/// <summary>Asks for the deposit before the guild's cart sets out.</summary>
public sealed class StartYaBiaoWindow : WindowRoot
{
    private List<int> CarCost = [];
    private Node? ico_color;

    private static int Quality => YaBiaoSys.Instance.GuildEscortInfo?.car_quality ?? 0;

    /// <summary>
    /// Qualities start at 1 and the list at 0, so quality 2 reads CarCost[1]. Quality 0, as before
    /// the server's info, gives null: an empty label and a confirm button that does nothing.
    /// </summary>
    private int? Cost => Quality >= 1 && Quality <= CarCost.Count ? CarCost[Quality - 1] : null;

    protected override void Opened(int state)
    {
        SetLabel(GetTrans("label_quality"), GetQualityColor(2 * Quality) + YaBiaoSys.QualityName(Quality));
        SetLabel(GetTrans("label_cost"), $"{Cost}");
        SetSprite(ico_color, $"ico_biaoche{Quality}");
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_ cancel":
                CloseSelf();
                break;
            case "btn_confirm" when Cost is { } cost:
                CoinNeedExchange(cost, () =>
                {
                    YaBiaoSys.Instance.BeginYabiao();
                    CloseSelf();
                    TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.yabiao_main_ui_window, false);
                });
                break;
        }
    }

    protected override void CreateWindow()
    {
        const int FirstCost = 908707;
        base.CreateWindow();
        CarCost = [.. Enumerable.Range(FirstCost, YaBiaoSys.BestQuality).Select(id => ConstantsData.GetIntValue(id))];
        ico_color = GetTrans("ico_color");
    }
}
