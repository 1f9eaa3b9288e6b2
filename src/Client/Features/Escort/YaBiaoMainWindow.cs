/*
 * Draws the guild escort's state from YaBiaoSys and sends the player's choices back to it.
 * CreateWindow reads prices and limits from the constants, and InitWindowDetail takes the current
 * info on opening and, through RefreshView, after an answered request. Click chooses between free
 * refresh, paid refresh and token claim, or moves on to the window that starts the escort.
 */
namespace Client;

/// <summary>The four carts with what they pay, and the ways to a better one.</summary>
public sealed class YaBiaoMainWindow : WindowRoot
{
    /// <summary>
    /// These values stand until CreateWindow replaces them from the tables.
    /// </summary>
    private int bestCarItemId = 100066, bestCarItemCost = 1, totalFreeCount = 1, totalYabiaoCount = 3, RefreshCost = 15;
    private ResItem? CostItem;
    private SCGuildEscortInfo m_escortInfo = new();

    private static YaBiaoSys Escorts => YaBiaoSys.Instance;

    protected override void Opened(int state) => InitWindowDetail();

    public void RefreshView()
    {
        // This runs as the callback of a server request, and the window may have been shut before
        // the answer came.
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.yabiao_main_ui_window) == true)
        {
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        const int ClaimText = 1600414, MakeUpState = 2;
        switch (obj.Name)
        {
            // At the best quality RefusesAsBest shows its own tip, and the click ends there.
            case "btn_getMax" when !YaBiaoSys.RefusesAsBest(m_escortInfo.car_quality):
                HandleErrorWindow.Ask(TextData.GetText(ClaimText, $"{bestCarItemCost}", CostItem?.name ?? ""), ClaimBest);
                break;
            // Free refreshes go first; with none left, the click falls to the next case and costs
            // diamonds.
            case "btn_refresh" when m_escortInfo.free_times >= 1:
                Escorts.GuildEscortCarHit(YaBiaoSys.FreeRefresh, RefreshView);
                break;
            case "btn_refresh":
                TarvoTools.DiamondIsNeedBuqi(RefreshCost, (_, _) => Escorts.GuildEscortCarHit(YaBiaoSys.PaidRefresh, RefreshView), MakeUpState);
                break;
            case "btn_begin":
                MutexSys.Instance.ResolveSysMutex(MutexFlag.PVPEscort, static () => OpenWindow(TarvoWindowEnum.start_yunbiao_main_ui_window));
                break;
        }
    }

    protected override void CreateWindow()
    {
        const int Token = 908704, Tokens = 908705, FreeRefreshes = 908721, Price = 908719;
        base.CreateWindow();
        (bestCarItemId, bestCarItemCost) = (ConstantsData.GetIntValue(Token), ConstantsData.GetIntValue(Tokens));
        (totalFreeCount, RefreshCost) = (ConstantsData.GetIntValue(FreeRefreshes), ConstantsData.GetIntValue(Price));
        (CostItem, totalYabiaoCount) = (TableLoader.Instance.Find<ResItem>(bestCarItemId), Escorts.TaskCount);
    }

    private void InitWindowDetail()
    {
        const int FreeText = 1600409, DiamondsText = 1600410;
        // Before the server has told anything, an empty info stands in, whose quality 0 marks none
        // of the carts.
        m_escortInfo = Escorts.GuildEscortInfo ?? new();
        var isFree = m_escortInfo.free_times >= 1;
        SetLabel(GetTrans("label_freeNum"), $"{m_escortInfo.free_times}/{totalFreeCount}");
        // Shows what is left of the day: 1 escort done out of 3 reads "2/3".
        SetLabel(GetTrans("label_todayCount"), $"{totalYabiaoCount - m_escortInfo.escorted_times}/{totalYabiaoCount}");
        SetActive("lable_Refresh", isFree);
        SetActive("iconRefresh", !isFree);
        SetLabel(GetTrans("lable_Refresh"), TextData.GetText(FreeText));
        SetLabel(GetTrans("lable_RefreshCost"), RefreshCost + TextData.GetText(DiamondsText));
        for (var quality = 1; quality <= YaBiaoSys.BestQuality; quality++)
        {
            var (car, isChosen) = ($"CarItem_{quality}", quality == m_escortInfo.car_quality);
            SetLabel(GetTrans(car, "labelReward"), string.Concat(
                Escorts.GetCarReward(quality).Select(line => $"[f8f4cc]{TableLoader.Instance.Find<ResItem>(line.id)?.name}[-][fff99b] +{line.num}[-]\n")));
            SetActive(GetTrans(car, "Select"), isChosen);
            // Off and on, so that it plays anew.
            SetActive(GetTrans(car, "fx_biaocheshuaxin"), false);
            SetActive(GetTrans(car, "fx_biaocheshuaxin"), isChosen);
        }
    }

    private void ClaimBest()
    {
        const int FromEscort = 3;
        if (PackSys.Instance.GetSPItemCountByID(bestCarItemId) < bestCarItemCost)
        {
            // Item and origin travel in one number: 100066 * 100 + 3 = 10006603.
            OpenScriptWindow(TarvoWindowEnum.shopping_ui_window, 0, (bestCarItemId * 100) + FromEscort);
        }
        else
        {
            Escorts.GuildEscortCarHit(YaBiaoSys.ClaimBest, RefreshView);
        }
    }
}
