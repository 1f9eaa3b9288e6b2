namespace Client;

public static partial class WrapSys
{
    public static int HandleBangzuanWindow_BangzuanNum { set => HandleBangzuanBuqiWindow.BangzuanNum = value; }

    public static int HandleBangzuanWindow_ZuanshiNum { set => HandleBangzuanBuqiWindow.ZuanshiNum = value; }

    public static void HandleBangzuanWindow_SetOkCallBack(LuaFunction func) => HandleBangzuanBuqiWindow.m_okCallBack = (_, _) => func.Call();

    public static void DiamondChargeWindow_OpenDiamondChargeWindow() => DiamondChargeWindow.OpenDiamondChargeWindow();

    public static bool DiamondChargeWindow_CheckIsLevelLimitGiftBag(int giftId) => DiamondChargeWindow.CheckIsLevelLimitGiftBag(giftId);

    public static void OpenTeHuiPresentWindow(double id) =>
        BaseUI.OpenWindow(TarvoWindowEnum.tehui_present_ui_window, 0, TableLoader.Instance.Find<AwardItem>((int)id), name: "tehui_present_ui_window");

    public static void CIAPSys_ResetChargeRwd() => CIAPSys.Instance.ResetChargeRwd();

    public static void CIAPSys_InitChargeRwd(int rmb, int lt, int tt) => CIAPSys.Instance.InitChargeRwd(rmb, lt, tt);

    public static void CIAPSys_CheckBuyIAP(int pid, int aid) => CIAPSys.Instance.ConfirmToBuy(pid, aid);

    public static int CIAPSys_GetSpecialProductID(int type) => CIAPSys.GetSpecialProductID(type);

    public static DiamondInfo? CIAPSys_GetDiamondInfoByID(int id) => CIAPSys.GetDiamondInfoByID(id);

    public static string CIAPSys_FixShowRMB(int rmb) => CIAPSys.FixShowRMB(rmb);

    public static int CIAPSys_FixShowPersiaRMB(int id, int rmb) => CIAPSys.FixShowPersiaRMB(id, rmb);

    public static void CIAPSys_PayChannelHandle(int index, int pid, string payChannel) => CIAPSys.Instance.PayChannelHandle(index, pid, payChannel);

    public static bool AccumulativeSys_CheckTouxianCanActive() => AccumulativeChargeSys.Instance.CheckRedPoint();

    public static int AccumulativeSys_GetTotalChargeNum() => AccumulativeChargeSys.Instance.GetTotalChargeNum();

    public static int AccumulativeSys_GetActivityRemainDays() => AccumulativeChargeSys.GetActivityRemainDays();

    public static List<InvestList> InvestGetItemByParamLs(int type, int stage) =>
        [.. TableLoader.Instance.All<InvestList>().Where(row => row.ID.type == type && row.ID.stage == stage)];

    public static void InvestSys_RefreshRedPoint() => AccumulativeChargeSys.Instance.RefreshRedPoint();

    public static bool InvestSys_isStageUnlock(int type, int stage) => InvestSys.Instance.isStageUnlock(type, stage);

    public static bool InvestSys_TypeStageOpen(int type, int stage) => InvestSys.Instance.TypeStageOpen(type, stage);

    public static bool InvestSys_isInvestBuyByStage(int type, int stage) => InvestSys.Instance.isInvestBuyByStage(type, stage);

    public static void InvestSys_SetInvestHasBuy(int type, int stage, bool isBought) => InvestSys.Instance.SetInvestHasBuy(type, stage, isBought);

    public static void InvestSys_SetInvestHasPick(int type, int stage, int index, bool isPicked) =>
        InvestSys.Instance.SetInvestHasPick(type, stage, index, isPicked);

    public static PvxInvestInfo? InvestSys_GetTypeStageIdInvestInfo(int type, int stage, int index) =>
        InvestSys.Instance.GetTypeStageIdInvestInfo(type, stage, index);

    public static bool InvestSys_checkSatgeRewardCanPick(int type, int stage) => InvestSys.Instance.checkSatgeRewardCanPick(type, stage);

    public static void InvestSys_SetTypeStageBanRewardPick(int type, int stage, bool isPicked) =>
        InvestSys.Instance.SetTypeStageBanRewardPick(type, stage, isPicked);

    public static void InvestSys_OpenWindow() => InvestSys.Instance.OpenInvestWindow();

    public static bool InvestSys_CheckShowInvest() => InvestSys.Instance.CheckShowInvest();

    public static void SaleSys_Show() => SaleSys.Instance.Show();

    public static void FirstQuery()
    {
        CrossSaleSys.Instance.ReqQuery();
        if (GuildSys.Instance.CheckHasJoinGuild())
        {
            GuildSaleSys.Instance.ReqQuery();
        }
    }
}
