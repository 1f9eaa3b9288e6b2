using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;

namespace Client;

/// <summary>Sells diamonds: the products, their prices, and the road of a purchase up to the server's word that it has delivered.</summary>
[RegisterSystem(typeof(CIAPSys), isInitNeed: false)]
public sealed partial class CIAPSys : TCoreSystem<CIAPSys>, IInitializeable, IResetable
{
    private const int None = -1;

    private static float CHARGE_RATE = 1;

    public PayWay OtherPayFucation = PayWay.duandai;
    public int m_lastBuyIAPID = None;
    public bool m_isPaying;

    private readonly Dictionary<int, int> m_IDToMoney = [];
    private readonly List<DiamondInfo> m_diamondInfoLs = [];
    private readonly Dictionary<int, ChargeRwd> m_chargeRwd = [];
    private List<int> m_hasBoughtIDLs = [];
    private Action<TarvoPayData>? m_payAction;
    private bool m_hasInit;

    public static bool IsKRM => Edition.GetCurrentSdkPlatform() is 300001 or 300002;

    /// <summary>There a GM command stands in for paying.</summary>
    public static bool IsDevelopmentBuild => Version.Device == DevicePlatform.Desktop && !Constants.RELEASE;

    /// <summary>A release on a desktop takes Android's roads too.</summary>
    public static bool IsAndroid => Version.Device != DevicePlatform.Ios && !IsDevelopmentBuild;

    private static Version Edition => Version.Instance;

    /// <summary>Settles the currency before the system itself exists.</summary>
    public static void InitPlat(int platId) => CHARGE_RATE = platId is >= 200001 and <= 200003 ? 5 : 1;

    public static DiamondInfo? GetDiamondInfoByID(int id) => TableLoader.Instance.Find<DiamondInfo>(id);

    public static DiamondInfo? GetTableDataByProductID(string productID) =>
        Array.Find(TableLoader.Instance.All<DiamondInfo>(), row => row.ProductID == productID);

    public static string FixShowRMB(int rmb)
    {
        return Edition.CheckIsEuropeAndAmerica() || Edition.CheckIsArab() ? (rmb / 100.0).ToString(CultureInfo.InvariantCulture)
            : Edition.CheckIsVietnam() && rmb >= 1000 ? (rmb / 1000.0).ToString(CultureInfo.InvariantCulture) + TextData.GetText(EnumText.ET_ThousandSign)
            : $"{rmb}";
    }

    public static int FixShowPersiaRMB(int id, int rmb) => id is (>= 1000 and <= 1008) or (>= 40011 and <= 40023) ? (rmb * 550) + 550 : rmb;

    /// <summary>What is still to be paid for the next rank of a patron.</summary>
    public static int GetOffNum()
    {
        var (patron, level) = (VipSys.Instance, VipSys.Instance.GetVipLv());
        return (int)((((VipSys.GetVipByLv(level + 1) ?? VipSys.GetVipByLv(level))?.pointneed ?? 0) - patron.GetVipExp()) * CHARGE_RATE);
    }

    public static bool Product1IsYueka() => !IsKRM;

    public static bool CheckIsVIPCard(int pid) => pid == VipSys.Vip_Card_ID || pid == VipSys.Month_Card_ID;

    public static bool CheckIsSpecialProduct(int pid) => VipSys.Instance.m_productIDs.ContainsValue(pid);

    public static int GetSpecialProductID(int type) => VipSys.Instance.m_productIDs.GetValueOrDefault(type);

    /// <summary>The player is to choose a way to pay first.</summary>
    public static bool CheckneedOther()
    {
        const int OtherWaysAreOn = 3000801, FromLevel = 3000803;
        return Edition.CheckIsThailand() && !Edition.CheckIsPrePublish() && ConstantsData.GetValue(OtherWaysAreOn) > 0
            && CAccMgr.Instance.Level >= ConstantsData.GetValue(FromLevel);
    }

    public static string GetLocalIP()
    {
        try
        {
            return Array.Find(Dns.GetHostAddresses(Dns.GetHostName()), address => address.AddressFamily == AddressFamily.InterNetwork)?.ToString() ?? "";
        }
        catch (SocketException fault)
        {
            return fault.Message;
        }
    }

    public static void BuyByCommand(int pid) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_GM_EXECUTE, new() { gmExecute = new() { cmd = "buy_diamond", args = $"{pid}" } }, static _ => Log.Info("GM SendMessage success!"));

    public static void ShowWait(bool open, int state = 0) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, open, state);

    /// <summary>Asks whether a card may be bought again.</summary>
    public static void CheckCanBuy(int diamondID, Action sucCb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_DIAMOND_REPEATE, new() { diamondrepeatedReq = new() { id = diamondID } }, _ => sucCb());

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.JavaStart, HandleBackToGame);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_DIAMOND_NOTIFY, ProcessBuyIAPCBEx);
        m_diamondInfoLs.AddRange(TableLoader.Instance.All<DiamondInfo>().Where(row => m_IDToMoney.TryAdd(row.ID, row.RMB)));
    }

    public void Reset()
    {
        m_lastBuyIAPID = None;
        m_isPaying = false;
        m_hasInit = false;
        m_leftMoney = 0;
        m_bestGroup.Clear();
        m_hasBoughtIDLs.Clear();
    }

    public CDiamond? GetDiamondByID(int id) => GetDiamondInfoByID(id) is { } row ? new(row) : null;

    public List<DiamondInfo> GetDiamondLs() => m_diamondInfoLs;

    public void SetOtherPay(PayWay way) => OtherPayFucation = way;

    public PayWay GetOtherPay() => OtherPayFucation;

    public void InitChargeRwd(int rmb, int lt, int tt) => m_chargeRwd[rmb] = new(rmb, lt, tt);

    public ChargeRwd? GetChargeRwd(int num) => m_chargeRwd.GetValueOrDefault(num);

    public void ResetChargeRwd() => m_chargeRwd.Clear();

    /// <summary>No server is asked for money that was left over, so nothing calls back.</summary>
    public void CheckHasLeftMoney(Action? cb) { }

    public void ReBuyIAP(Dictionary<int, int> selectDic, Action? cb) { }

    public void InitData()
    {
        if (!m_hasInit)
        {
            CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO, new(), answer => (m_hasBoughtIDLs, m_hasInit) = ([.. answer.body?.DiamondUIinfoRsp?.f_indexs ?? []], true),
                op: new(true, -1, 8000), needPopErrWindow: false);
        }
    }

    /// <summary>Begins a purchase on the road of this edition.</summary>
    public void ConfirmToBuy(int pid, int aid)
    {
        const int RefundableText = 7910100, FinalText = 7910101;
        if (Edition.CheckIsKoreaChannel())
        {
            if (GetDiamondInfoByID(pid) is { } row)
            {
                var isFinal = Edition.CheckIsPrePublish() || CheckIsVIPCard(pid) || CheckIsSpecialProduct(pid);
                HandleErrorWindow.Ask(TextData.GetText(isFinal ? FinalText : RefundableText, $"{row.RMB}", row.name), () => CheckBuyIAP(pid, aid));
            }
        }
        else if (Edition.CheckIsVietnam() && !IsDevelopmentBuild)
        {
            if (IsAndroid && GetDiamondByID(pid) is { } product)
            {
                JavaMgr.CallStatic("VietnamPay", product.ProductID);
            }
        }
        else if (Edition.CheckIsArabic() && Edition.CheckIsArab() && !Edition.CheckIsPrePublish() && IsAndroid
            && QVLOCAL.QVLOCALMgr.Instance.GetObbVersion() > 9)
        {
            BaseUI.OpenWindow(TarvoWindowEnum.PayChannel_ui_window, 0, pid, false, "PayChannel_ui_window");
        }
        else if (Edition.CheckIsPersia())
        {
            PersiaPay(pid, aid);
        }
        else
        {
            CheckBuyIAP(pid, aid);
        }
    }

    public void CheckBuyIAP(int pid, int aid) => AskLeave(pid, aid, () =>
    {
        ShowWait(true);
        BuyIAP(pid, 0, TellResult);
    });

    /// <summary>Hands a payment to the SDK.</summary>
    public void BuyIAP(int pID, int activityId, Action<TarvoPayData>? action)
    {
        m_lastBuyIAPID = pID;
        if (GetDiamondByID(pID) is not { } product)
        {
            ShowWait(false);
            return;
        }
        Dictionary<ePayInfo, string> info = new() { [ePayInfo.GameName] = "", [ePayInfo.MoneyAmount] = $"{product.RMB * 100}" };
        CAccMgr.Instance.AddBaseQVSDKInfo(info);
        (info[ePayInfo.ProductName], info[ePayInfo.ProductID]) = (product.productName != "" ? product.productName : product.name, product.ProductID);
        (info[ePayInfo.TableProductID], info[ePayInfo.ProductNum]) = ($"{product.ID}", $"{product.diamond}");
        (info[ePayInfo.CallBackUrl], info[ePayInfo.IsSandBox]) = (CSvrConfigSys.Instance.CallBackUrl, bool.TrueString);
        (m_isPaying, m_payAction) = (true, action);
        JsonObject custom = new()
        {
            ["zid"] = Zone,
            ["uid"] = CNetSys.Instance.UID,
            ["rid"] = CAccMgr.Instance.RID,
            ["diamond"] = PackSys.Instance.GetActDiamond()
        };
        QVSDKMgr.Instance.Pay($"{product.ID}", info, PayCallBack, custom.ToJsonString(), "");
    }

    public void PayCallBack(TarvoPayData data)
    {
        // No delivery will come to end it.
        m_isPaying &= data.m_eErrorCode == eResultInfo.Result_Success;
        m_payAction?.Invoke(data);
    }

    public void HandleBackToGame()
    {
        if (m_isPaying)
        {
            ShowWait(false);
        }
    }

    private static void AskLeave(int pid, int aid, Action pay) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_PLAYER_CAN_BUY, new() { playerCanBuyReq = new() { id = pid, activity_id = aid } },
        _ => (IsDevelopmentBuild ? () => BuyByCommand(pid) : pay)());

    private static void TellResult(TarvoPayData result)
    {
        const int NoOrderText = 2850, FailedText = 2851, CancelledText = 2853, NoServerText = 2854, PaidText = 2855;
        ShowWait(false);
        BaseUI.ShowTips(result.m_eErrorCode switch
        {
            eResultInfo.Result_Success => PaidText,
            eResultInfo.Result_Create_Order_Fail => NoOrderText,
            eResultInfo.Result_Pay_Cancel => CancelledText,
            eResultInfo.Result_Pay_Server_Fail => NoServerText,
            _ => FailedText,
        });
        if (result.m_eErrorCode == eResultInfo.Result_Pay_Cancel)
        {
            EventSys.Instance.AddEventNow(Event.DT_PayCancel);
        }
    }

    private void ProcessBuyIAPCBEx(SCPackage push)
    {
        const int LastStoreKind = 8;
        if (push.body?.NotifyDiamondRsp is not { } delivery)
        {
            return;
        }
        var product = GetDiamondByID(m_lastBuyIAPID = delivery.productid);
        DiamondChargeWindow.OnChargeFinish(delivery.productid, 0);
        if (product != null && !(Edition.CheckIsThailand() && product.type > LastStoreKind))
        {
            EventSys.Instance.AddEventNow(Event.DT_Pay, product);
        }
        (m_lastBuyIAPID, m_isPaying) = (None, false);
        EventSys.Instance.AddEvent(Event.Charge_btn_Gray);
        ShowWait(false);
    }
}
