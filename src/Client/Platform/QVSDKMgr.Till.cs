using System.Net.Sockets;

namespace Client;

// A make-believe till stands in for the stores: the local account service writes an order, and takes the player's word that it is paid.
public sealed partial class QVSDKMgr
{
    /// <summary>The order for which Pay was pressed, until the service has confirmed it: "account role order".</summary>
    private const string UnsettledKey = "UnsettledOrder";

    /// <summary>Only the local server has one.</summary>
    public static bool HasTill { get; set; } = true;

    /// <summary>Reports exactly once, in a later frame. The till has no use for the custom and the parameter text.</summary>
    public void Pay(string productId, Dictionary<ePayInfo, string> payInfo, Action<TarvoPayData> onPay, string custom, string parameters)
    {
        login.CSLoginOrderReq order = new()
        {
            uid = ulong.Parse(payInfo[ePayInfo.OpenID], CultureInfo.InvariantCulture),
            rid = long.Parse(payInfo[ePayInfo.RoleID], CultureInfo.InvariantCulture),
            product = int.Parse(productId, CultureInfo.InvariantCulture),
        };
        AskTill(login.CS_CMD.CS_LOGIN_CMD_ORDER, order, answer =>
        {
            if (answer?.body?.orderRsp is not { } written)
            {
                onPay(new(eResultInfo.Result_Create_Order_Fail));
                return;
            }
            (order.order_id, payInfo[ePayInfo.MoneyAmount]) = (written.order_id, $"{written.pay_money}");
            ShowTill(order, payInfo[ePayInfo.ProductName], written.pay_money / 100, onPay);
        });
    }

    /// <summary>Hands in an order that was paid while the service, or the game, went down.</summary>
    public void Restore(bool isSandBox, string callbackUrl)
    {
        if (Settings.GetText(UnsettledKey).Split(' ') is [var account, var role, var number]
            && ulong.TryParse(account, out var uid) && long.TryParse(role, out var rid) && int.TryParse(number, out var id))
        {
            Settle(new() { uid = uid, rid = rid, order_id = id }, null);
        }
    }

    private static void ShowTill(login.CSLoginOrderReq order, string product, int price, Action<TarvoPayData> onPay)
    {
        const int TitleText = 4039000, TillText = 4039001, PayText = 4039002;
        void Cancel() => onPay(new(eResultInfo.Result_Pay_Cancel));
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, false);
        (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_cancelCallBack) = (PayText, (_, _) => Cancel());
        HandleErrorWindow.Ask(TextData.GetText(TillText, product, $"{price}"), () => Settle(order, onPay), Cancel, TextData.GetText(TitleText));
    }

    private static void Settle(login.CSLoginOrderReq order, Action<TarvoPayData>? onPay)
    {
        Settings.Set(UnsettledKey, $"{order.uid} {order.rid} {order.order_id}");
        Settings.Save();
        AskTill(login.CS_CMD.CS_LOGIN_CMD_PAY, order, answer =>
        {
            if (answer != null)
            {
                Settings.Remove(UnsettledKey);
                Settings.Save();
            }
            onPay?.Invoke(new(answer?.head?.errno == 0 ? eResultInfo.Result_Success : eResultInfo.Result_Pay_Server_Fail, m_strOrderID: $"{order.order_id}"));
        });
    }

    /// <param name="done">Gets null when the service can't be reached.</param>
    private static void AskTill(login.CS_CMD command, login.CSLoginOrderReq order, Action<login.SCPackage?> done) => Background.Run(async () =>
    {
        login.SCPackage? answer = null;
        try
        {
            login.CSPackage request = new() { head = new() { cmd = command }, body = new() { orderReq = order } };
            answer = HasTill && await AskAccounts(Frame.Wrap(Wire.Encode(request))) is { } bytes ? Wire.Decode<login.SCPackage>(bytes) : null;
        }
        catch (Exception fault) when (fault is SocketException or IOException or WireException or OperationCanceledException or TimeoutException)
        {
            Log.Warning($"The till does not answer: {fault.Message}");
        }
        MainThread.Post(() => done(answer));
    });
}
