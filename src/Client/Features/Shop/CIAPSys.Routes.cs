using System.Text.Json.Nodes;

namespace Client;

// How other editions pay. On each road the diamonds come with the server's push, not with the payment.
public sealed partial class CIAPSys
{
    /// <summary>Settings that name the publishers' services; none is built in.</summary>
    public const string ThaiHostKey = "ThaiOrderHost", PayServerKey = "PayServer", ReviewPayServerKey = "ReviewPayServer";

    private const int PayPort = 2005;

    private static int Zone => CNetSys.Instance.getCurZoneNode()?.sid ?? 0;

    /// <summary>Asks beside the game, and calls back with the answer: an empty one when none came.</summary>
    public static void HttpGet(string Url, string postDataStr, Action<string> answered)
    {
        const float Seconds = 15;

        // The query may hold a purchase's token.
        Log.Info("RequestUrl: " + Url);
        Routine.Start(null, Await(WebRequest.Get(postDataStr == "" ? Url : $"{Url}?{postDataStr}", Seconds)));

        IEnumerator Await(WebRequest request)
        {
            yield return request;
            answered(request.Error == "" ? request.Text : "");
        }
    }

    public static void VietnamDiamond()
    {
        if (Edition.CheckIsVietnam() && IsAndroid)
        {
            JavaMgr.CallStatic("VietnamPay", "DIAMOND");
        }
    }

    /// <summary>The Thai road, for the chosen way.</summary>
    public void AnotherPay(int pID)
    {
        const int RazerUrlText = 7920010, OrderUrlText = 79010006, MerchantText = 79010018;
        var (way, rid) = (OtherPayFucation, CAccMgr.Instance.RID);
        var isRazer = way >= PayWay.razerWallet;
        var url = !isRazer ? TextData.GetText(OrderUrlText, ThaiHost())
            : TableLoader.Instance.Find<ResText>(RazerUrlText) is { text.Length: > 0 } ? TextData.GetText(RazerUrlText, CNetSys.Instance.getCurServer().ip)
            : ServiceAt(Settings.GetText(ThaiHostKey), "/createOrder");
        if (url == "")
        {
            Log.Error("UR is empty");
            return;
        }
        if (GetDiamondByID(pID) is not { } product)
        {
            return;
        }
        Order(url, isRazer ? $"product_id={pID}&zid={Zone}&rid={rid}" : $"rid={rid}&zid={Zone}", (order, data) =>
        {
            if (isRazer)
            {
                Browser.Open(Field(data, "pay_url"));
            }
            else if (way is PayWay.appstore or PayWay.googlePlayer)
            {
                BuyIAP(pID, 0, null);
            }
            else if (IsOrder(order))
            {
                var link = way switch
                {
                    PayWay.trueMoney => 79010017,
                    PayWay.Call12 => 79010016,
                    PayWay.BlueCoins => 79010021,
                    PayWay.duandai => 79010014,
                    _ => 79010015
                };
                Browser.Open(TextData.GetText(link, TextData.GetText(MerchantText), Uri.EscapeDataString(order), $"{product.RMB * 100}"));
            }
        });
    }

    public void PayChannelHandle(int index, int pid, string payChannel)
    {
        EnumParser<PayChannelType>.TryParse(payChannel, out var channel);
        if (channel == PayChannelType.Google)
        {
            CheckBuyIAP(pid, 0);
        }
        else if (channel == PayChannelType.Payssion && Edition.CheckIsArabic())
        {
            CallPayssion(pid);
        }
    }

    public void CallPayssion(int pID)
    {
        const int IsLiveText = 7940013, UrlText = 7940014, TestHostText = 7940015;
        var isTest = TextData.GetText(IsLiveText) == "0";
        var url = TextData.GetText(UrlText, TextData.GetText(isTest ? TestHostText : TestHostText + 1));
        if (url == "" || GetDiamondByID(pID) is not { } product)
        {
            return;
        }
        if (IsDevelopmentBuild)
        {
            CheckBuyIAP(pID, 0);
            return;
        }
        Order(url, $"rid={CAccMgr.Instance.RID}&zid={Zone}&is_test={(isTest ? "true" : "false")}&productid={pID}", (order, _) =>
        {
            if (IsOrder(order) && IsAndroid)
            {
                JavaMgr.CallStatic("CallTarvoPayssion", product.GetShowRMB(),
                    Edition.CheckIsArabic() ? TarvoArabFixer.ArabicTextFix.FixArabText(product.name) : product.name, order, !isTest);
            }
        });
    }

    public void PersiaPay(int pid, int aid)
    {
        m_lastBuyIAPID = pid;
        AskLeave(pid, aid, () =>
        {
            m_payAction = TellPersianResult;
            var query = $"rid={CAccMgr.Instance.RID}&zid={Zone}&diamondID={pid}&productid={Uri.EscapeDataString(GetDiamondByID(pid)?.ProductID ?? "")}";
            Order(PayServer("/createOrder"), query, (order, data) =>
            {
                if (IsOrder(order) && IsAndroid)
                {
                    JavaMgr.CallStatic("Pay", order, data!.ToJsonString(), "", "", "");
                }
            });
        });
    }

    /// <summary>What the Persian store says of a payment, in fields between semicolons.</summary>
    public void CheckPayCallBack(string strInfo)
    {
        var fields = strInfo.Split(';');

        // From the fifth field on stands the purchase's token.
        Log.Info(string.Join(';', fields.Take(4)) + " strInfo");
        switch (Edition.CheckIsPersia() ? fields : [])
        {
            case ["0", ..]:
                PayCallBack(new(eResultInfo.Result_Pay_Cancel, "支付取消"));
                break;
            case ["1", "1", _, var product, var token, var package, var storeOrder, var order, ..]:
                Verify(product, token, package, storeOrder, order);
                break;
            case ["1", "1", ..]:
                PayCallBack(new(eResultInfo.Result_Fail));
                break;
            case ["1", "2", ..]:
                PayCallBack(new(eResultInfo.Result_Success));
                break;
        }
    }

    /// <summary>What the Persian pay server's answer to a receipt means.</summary>
    public static TarvoPayData ResultOf(string answer)
    {
        var verdict = answer == "-1" ? null : Parse(answer);
        return Field(verdict, "result") switch
        {
            _ when answer == "-1" => new(eResultInfo.Result_SDK_Timeout, "验证连接超时"),
            "success" or "order is used" => new(eResultInfo.Result_Success, "", Field(verdict, "order_id")),
            var reason => new(eResultInfo.Result_Pay_Server_Fail, reason == "" ? "faield" : reason, Field(verdict, "order_id")),
        };
    }

    private static string Field(JsonNode? data, string key) => TarvoTools.TryGetJsonString(data, key, out var value) ? value : "";

    private static JsonNode? Parse(string answer) =>
        answer == "" ? null : TarvoTools.ParseJson(System.Text.Encoding.UTF8.GetBytes(answer), "the pay server's answer");

    private static string ServiceAt(string host, string path) =>
        host == "" ? "" : host.Contains("://", StringComparison.Ordinal) ? host + path : $"http://{host}:{PayPort}{path}";

    private static string ThaiHost() =>
        TarvoTools.GetClientImportValueJsonData("ResClientImportValueList")?.ElementAtOrDefault(10) is { } row && TarvoTools.JsonDataContainsKey(row, "ID")
        && TarvoTools.TryGetJsonString(row, "value", out var host) ? host : Settings.GetText(ThaiHostKey);

    private static string PayServer(string path) => ServiceAt(
        !Constants.HasPreConfigFile && Edition.CheckIsPrePublish() ? Settings.GetText(ReviewPayServerKey)
        : !Constants.HasPreConfigFile || Constants.SHOW_ALL_SVR ? Settings.GetText(PayServerKey)
        : Constants.SVR_DOMAIN_NAME,
        path);

    private static bool IsOrder(string order)
    {
        if (order == "")
        {
            Log.Info("HttpGet is empty");
        }
        return order != "";
    }

    private static void Order(string url, string query, Action<string, JsonNode?> written) => HttpGet(url, query, answer =>
    {
        if (answer == "")
        {
            Log.Info("orderID is empty");
            return;
        }
        var data = (Parse(answer) as JsonObject)?["data"];
        written(Field(data, "order_id"), data);
    });

    private void Verify(string product, string token, string package, string storeOrder, string order)
    {
        static string Safe(string value) => Uri.EscapeDataString(value);
        var price = (GetDiamondInfoByID(m_lastBuyIAPID) ?? GetTableDataByProductID(product))?.RMB ?? 0;
        var query =
            $"packageName={Safe(package)}&token={Safe(token)}&payMoney={price}&bazaarOrderID={Safe(storeOrder)}&serverOrderID={Safe(order)}&productid={Safe(product)}";
        HttpGet(PayServer("/checkOrder"), query, answer =>
        {
            var result = ResultOf(answer);
            if (result is { m_eErrorCode: eResultInfo.Result_Success } or { m_strErrorInfo: "product_id error" })
            {
                JavaMgr.CallStatic("PayFinishSuc", product, token);
            }
            PayCallBack(result);
        });
    }

    private void TellPersianResult(TarvoPayData result)
    {
        const string FirstPay = "FirstPay";
        TellResult(result);
        EventSys.Instance.AddEventNow(Event.DT_PayState, result.m_eErrorCode, m_lastBuyIAPID);
        if (result.m_eErrorCode == eResultInfo.Result_Success && !Settings.Has(FirstPay))
        {
            Settings.Set(FirstPay, "Result_Success");
            EventSys.Instance.AddEventNow(Event.DT_FirstPay, m_lastBuyIAPID);
        }
    }
}
