/*
 * Works out how many whole diamonds cover the missing gold, buys it and then runs the action that
 * was waiting. InitParams has to come before InitWindow, which turns the missing sum into the
 * price that Click later uses.
 */
namespace Client;

/// <summary>Buys the gold that something lacks, in whole diamonds, and then does that thing.</summary>
public sealed class HandleExchangeWindow : WindowRoot
{
    private Action? cb;
    private int needCoins, saleID, minNeedCoins, needDiamonds;

    /// <summary>Takes the whole cost with what waits for it, or the sum that is missing.</summary>
    public override void InitParams(object? parameters) => (needCoins, cb) = parameters switch
    {
        ExchangeWinParam waiting => (waiting.costGoldCoins - PackSys.Instance.GetMoney(), waiting.cb),
        int missing => (missing, null),
        _ => (needCoins, cb),
    };

    public override void InitWindow(bool open, int state)
    {
        const int OnTopText = 2129, Shortened = 100000;
        base.InitWindow(open, state);
        if (!open || Mall.RowOf(ItemIds.Gold) is not { } row)
        {
            return;
        }
        (saleID, minNeedCoins, needDiamonds) = (row.ID, (int)Math.Ceiling(row.value / (decimal)row.changecons), (int)row.PriceOf(needCoins));
        // What the rounding up to whole diamonds brings on top: 250 missing at 100 gold a diamond
        // and a price of 3 gives 3 × 100 - 250 = 50. The cast to long keeps the product from
        // overflowing an int.
        var extraCoins = ((long)minNeedCoins * needDiamonds) - needCoins;
        SetLabel(GetTrans(GetTrans("line1", "Gold"), "num"), GetShowNumber(needCoins, Shortened));
        SetLabel(GetTrans(GetTrans("line2", "diamond"), "num"), needDiamonds);
        SetLabel(GetTrans("line3", "label"), TextData.GetText(OnTopText, $"{extraCoins}"));
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_ok")
        {
            TarvoTools.DiamondIsNeedBuqi(
                needDiamonds, (_, _) => SendNetRequest(CS_CMD.CS_LOGIC_CMD_MALL_BUY, Mall.Order(saleID, (long)needDiamonds * minNeedCoins), OnBought), 2);
        }
        else if (obj.Name == "btn_cancel")
        {
            CloseSelf();
        }
    }

    private void OnBought(SCPackage answer)
    {
        // Taken into a local so that closing cannot lose it, and run last, when the gold is bought
        // and the window closed.
        var waiting = cb;
        CloseSelf();
        waiting?.Invoke();
    }
}
