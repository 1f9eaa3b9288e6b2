/*
 * Sells shakes of the tree for diamonds and shows what is left, what a shake yields and what it
 * costs. CGoldTreeSys keeps the counts and the last results; the window asks the server for the
 * count if that has not been done yet, and Fill redraws from the shared state after each answer.
 */
namespace Client;

/// <summary>Shakes the money tree, once or as often as can be.</summary>
public sealed class GoldTreeWindow : WindowRoot
{
    private const int LeftText = 4040003, YieldText = 4040004, BroughtText = 4040005, TimesText = 4040006, BareText = 4040079;

    private static CGoldTreeSys Tree => CGoldTreeSys.Instance;

    protected override void Opened(int state)
    {
        SetLabel(GetTrans("brought"), "");
        OnNewShakes();
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "btn_once" or "btn_many")
        {
            // Fixed once per click, so that the price and the count in the request agree.
            var times = obj.Name == "btn_once" ? 1 : Tree.GetYaoqianTimes();
            TarvoTools.DiamondIsNeedBuqi(
                PriceOf(times),
                (_, _) => SendNetRequest(CS_CMD.CS_LOGIC_CMD_SHAKEMONEY_SHAKE, new() { RequestShakeReq = new() { shake_count = times } }, OnShaken), 2);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshGoldTreeWindow, OnNewShakes);
    }

    /// <summary>
    /// Finds the row by the number of the shake within the total: with 10 in total and 7 left,
    /// ahead 1 gives 10 - 7 + 1 = 4, the fourth shake.
    /// </summary>
    private static CGoldTreeSys.CGoldBuyTimeData? Next(int ahead) =>
        Tree.getGoldBuyTimeSingle(new() { sys = CGoldTreeSys.Rows, num = Tree.getTotalTime() - Tree.getShakeTime() + ahead });

    /// <summary>
    /// Each shake has its own row and price, so they are added up; with 3 done, two more cost rows
    /// 4 and 5. A missing row adds 0.
    /// </summary>
    private static int PriceOf(int times) => Enumerable.Range(1, times).Sum(ahead => Next(ahead)?.m_coinNum ?? 0);

    private void OnNewShakes()
    {
        Fill();
        // The flag lives in the shared system, so opening the window again does not ask again once
        // OnTold has set it.
        if (m_open && !Tree.getRequestedFlag())
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SHAKEMONEY_UIINFO, new(), OnTold);
        }
    }

    private void OnTold(SCPackage answer)
    {
        Tree.setRequestedFlag(true);
        Tree.SaveShakeTime(answer.body?.UIinfoRsp?.rest_shake_count ?? 0);
        Fill();
    }

    private void OnShaken(SCPackage answer)
    {
        Tree.saveShakeCrit(answer.body?.ShakeResultsRsp?.shake_m ?? []);
        // Takes off as many as the server reports, not as many as were asked for.
        Tree.SubShakeTime(Tree.getShakeCrit().Count);
        // A factor of 1 is an ordinary shake and is left out: 1, 3, 2 shows ×3! and ×2!.
        var luck = string.Concat(Tree.getShakeCrit().Where(crit => crit > 1).Select(crit => $"  ×{crit}!"));
        SetLabel(GetTrans("brought"), TextData.GetText(BroughtText, $"{Tree.getTotalShakeMoney(Tree.getShakeCrit(), CAccMgr.Instance.Level)}") + luck);
        PlayForceAnimation(GetTrans("crown"), null);
        Fill();
    }

    private void Fill()
    {
        var (left, many) = (Tree.getShakeTime(), Tree.GetYaoqianTimes());
        SetLabel(GetTrans("left"), TextData.GetText(LeftText, $"{left}", $"{Tree.getTotalTime()}"));
        SetLabel(GetTrans("yield"), left < 1 ? TextData.GetText(BareText)
            : TextData.GetText(YieldText, $"{Next(1)?.m_outPutNum * CGoldTreeSys.GetShakeRateByPlayerLevel(CAccMgr.Instance.Level)}"));
        Array.ForEach(["coins", "cost_once", "btn_once"], part => SetActive(part, left > 0));
        // With a single shake left, the button for many would do the same as the one for once, so
        // it is hidden.
        Array.ForEach(["cost_many", "btn_many"], part => SetActive(part, left > 1));
        SetLabel(GetTrans("btn_many"), TextData.GetText(TimesText, $"{many}"));
        ShowCost(GetTrans("cost_once"), ItemIds.BoundDiamonds, PriceOf(1));
        ShowCost(GetTrans("cost_many"), ItemIds.BoundDiamonds, PriceOf(many));
    }
}
