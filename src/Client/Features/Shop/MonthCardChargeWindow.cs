/*
 * Shows the name, text and price of two cards and starts their purchase. Click turns the button
 * into a product number, and reqBuyDiamondCard takes the first branch that fits the edition and
 * device.
 */
namespace Client;

/// <summary>Sells the king's card (product 0) and the month card (product 1).</summary>
public sealed class MonthCardChargeWindow : WindowRoot
{
    public static void reqBuyDiamondCard(int id)
    {
        const int MonthCard = 10002, RenewedBelowDays = 4, StillRunsText = 7214, ApplePlatform = 200001;
        var (shop, edition) = (CIAPSys.Instance, Version.Instance);
        // The limit itself still refuses: a state of 4 brings the message, 3 lets the purchase go
        // on.
        if (id == MonthCard && VipSys.Instance.GetYueKaState() >= RenewedBelowDays && !edition.CheckIsPrePublish())
        {
            HandleErrorWindow.Tell(TextData.GetText(StillRunsText));
        }
        else if (CIAPSys.IsKRM)
        {
            Buy(id == 0);
        }
        else if (edition.GetCurrentSdkPlatform() == ApplePlatform || Version.Device == DevicePlatform.Ios)
        {
            shop.m_lastBuyIAPID = id;
            Log.Info("ready to purchase " + shop.GetDiamondByID(id)?.ProductID);
            CIAPSys.ShowWait(true, 2);
        }
        else if (CIAPSys.IsAndroid)
        {
            // Product 1 takes the card check only if Product1IsYueka says so; otherwise it is
            // bought directly.
            Buy(id == 0 || (id == 1 && CIAPSys.Product1IsYueka()));
        }
        else
        {
            CIAPSys.BuyByCommand(id);
        }

        // A card first goes through CheckCanBuy, whose callback comes back with false and so
        // reaches BuyIAP without a second check.
        void Buy(bool isCard)
        {
            if (isCard)
            {
                CIAPSys.CheckCanBuy(id, () => Buy(false));
            }
            else
            {
                shop.BuyIAP(id, 0, null);
            }
        }
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // The position in the array is the product number, so its order must match the numbers in
        // Click. On closing, the array is empty and nothing is filled.
        foreach (var (id, button) in (open ? new[] { "btn_Zbuy", "btn_Mbuy" } : []).Index())
        {
            var (card, product) = (GetTrans(button)?.Parent, CIAPSys.Instance.GetDiamondByID(id));
            SetLabel(GetTrans(card, "name"), product?.name);
            SetLabel(GetTrans(card, "describe"), product?.Describe);
            SetLabel(GetTrans(button), TextData.GetText(EnumText.ET_DiamondBuy, product?.GetShowRMB() ?? ""));
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "4_step")
        {
            CloseSelf();
            OpenWindow(TarvoWindowEnum.charge_ui_window);
        }
        else if (obj.Name is "btn_Zbuy" or "btn_Mbuy")
        {
            reqBuyDiamondCard(obj.Name == "btn_Zbuy" ? 0 : 1);
        }
    }
}
