namespace Client;

public static partial class WrapSys
{
    public static int VipSys_VipCardID => VipSys.Vip_Card_ID;

    public static int VipSys_MonthCardID => VipSys.Month_Card_ID;

    public static int VipSys_MonthCardIosID => VipSys.Month_Card_IOS_ID;

    public static bool VipSys_HaveBoundTelAndQQ { get => VipSys.Instance.IsBoundTel; set => VipSys.Instance.IsBoundTel = value; }

    public static string VipSys_BoundTelNum { get => VipSys.Instance.BoundTelNum; set => VipSys.Instance.BoundTelNum = value; }

    public static int VipSys_MonthPickTime { get => VipSys.Instance.m_monthPickTime; set => VipSys.Instance.m_monthPickTime = value; }

    public static int VipSys_VipPickTime { get => VipSys.Instance.m_zhizunPickTime; set => VipSys.Instance.m_zhizunPickTime = value; }

    public static bool VipSys_MonthCardRenew { get => VipSys.Instance.m_monthCardRenew; set => VipSys.Instance.m_monthCardRenew = value; }

    public static int VipSys_GetVipLv() => VipSys.Instance.GetVipLv();

    public static int VipSys_GetMaxVipLv() => VipSys.Instance.GetMaxVipLv();

    public static int VipSys_GetGoldentimesFromCurVIPLv() => GetCurVIP()?.goldentimes ?? 0;

    public static bool VipSys_CheckHasTargetPriceBag(int lv) => VipSys.Instance.CheckHasTargetPriceBag(lv);

    public static void VipSys_HandlePriceBagBtnTransform(Node? trans) => VipSys.Instance.HandlePriceBagBtnTransform(trans);

    public static void VipSys_HandleMainVipGiftBtnClick() => VipSys.Instance.HandleMainVipGiftBtnClick();

    public static bool VipSys_CheckOpenSpecialOffStore() => VipSys.Instance.CheckOpenSpecialOffStore(-1);

    public static bool VipSys_CheckProductEverBuy(int id) => VipSys.Instance.CheckProductEverBuy(id);

    public static int VipsSys_GetProductEverBuyKorea(int id) => VipSys.Instance.GetProductEverBuyKorea(id);

    public static bool VipSys_IsEverFlush() => VipSys.Instance.IsEverFlush();

    public static int VipSys_GetYueKaState() => VipSys.Instance.GetYueKaState();

    public static SCZhoukaInfo? VipSys_GetWeekCardInfo() => VipSys.Instance.GetWeekCardInfo();

    public static void VipSys_ActiveWeekCard(int callback) => VipSys.Instance.ActiveWeekCard(callback);

    public static ResPrivilegemall? VipSys_GetWeekCardMallInfo() => VipSys.Instance.GetWeekCardMallInfo();

    public static bool VipSys_CheckWeekMallBuy(int index) => VipSys.Instance.CheckWeekMallBuy(index);

    public static void VipSys_BuyWeekCardMall(int mallId, int num, int index, int callback) => VipSys.Instance.BuyWeekCardMall(mallId, num, index, callback);

    public static void VipSys_PickWeekCardReward(int callback) => VipSys.Instance.PickWeekCardReward(callback);

    public static bool VipSys_WeekCardRedPoint() => VipSys.Instance.WeekCardRedPoint();

    public static bool VipSys_CanUseYiJianCaiJi() => GetCurVIP()?.VIPshanghui > 0;

    public static bool IsAddMark() => VipSys_GetVipLv() > 0;

    public static VIP? GetCurVIP() => VipSys.Instance.GetCurrentVip();

    public static VIP? GetNextVIP() => GetNextVIPByCurVIP(VipSys_GetVipLv());

    public static VIP? GetNextVIPByCurVIP(int curlv) => VipSys.GetVipByLv(Math.Min(curlv + 1, VipSys_GetMaxVipLv()));

    public static VIP? GetVip0() => VipSys.GetVipByLv(0);

    public static VIP? GetMaxVip() => VipSys.GetVipByLv(VipSys_GetMaxVipLv());

    public static int GetWeeklyExpElixirTimes() => GetCurVIP()?.ExpElixirTimes ?? 0;

    public static int CardBattleSys_GetMaxBattleTimes() => (GetCurVIP()?.cardbattletimes ?? 0) + ByTensOfLevels(906005);

    public static int AdventureBattleSys_GetMaxBattleTimes() => (GetCurVIP()?.adventuretimes ?? 0) + ByTensOfLevels(1331620);

    public static string GetRights(VIP curlv, int mark, int textid) => TextData.GetText(textid, $"{curlv.ID}", $"{mark / 10}");

    /// <param name="zhekou">In tenths of the price; 0 for none.</param>
    public static int setPrice(int price, int zhekou) => zhekou == 0 ? price : price * zhekou / 10;

    /// <summary>The first higher rank whose bonus of a kind is above a mark; else the highest.</summary>
    public static VIP? vipAddMark(VIP? curVIP, int state, int mark)
    {
        var result = curVIP;
        for (var level = curVIP?.ID + 1; level <= VipSys_GetMaxVipLv(); level++)
        {
            if ((result = VipSys.GetVipByLv(level.Value)) == null)
            {
                return curVIP;
            }
            if (state switch
            {
                1 => result.zhengbaAddition,
                2 => result.jingzhouAddition,
                3 => result.gonghuiAddTimes,
                4 => result.talkNum,
                _ => (int?)null
            } > mark)
            {
                break;
            }
        }
        return result?.ID > VipSys_GetMaxVipLv() ? GetVip0() : result;
    }

    public static void LuaSystemRoot_SendSVipAndQQInfo(string qq, string tel, Action<SCPackage>? scb, Action? fcb) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_REQ_CODE, new() { collectPhoneReqCode = new() { qq_number = qq, phone_number = tel } },
            answer => scb?.Invoke(answer), () => fcb?.Invoke());

    public static void LuaSystemRoot_SendSVipVerify(string code, Action<SCPackage>? scb, Action? fcb) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_VALIDATE, new() { collectPhoneValidate = new() { identity_code = code } },
            answer => scb?.Invoke(answer), () => fcb?.Invoke());

    /// <summary>One of five constants in a row: for levels up to 30, 40, 50, 60, and above.</summary>
    private static int ByTensOfLevels(int first) => ConstantsData.GetIntValue(first + Math.Clamp((CAccMgr_Level - 21) / 10, 0, 4));
}
