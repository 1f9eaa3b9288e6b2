using System.Net;
using System.Net.Sockets;

namespace Client;

public delegate void OnLoginCallBackHandler(TarvoTokenData data);

/// <summary>The account was changed ("1") or signed out ("2").</summary>
public delegate void OnSwitchAccountCallBackHandler(string str);

/// <summary>
/// Signing in: the account service knows players by their names and issues the token that all game servers check. Who gives no name
/// plays as a guest, whose made-up name this profile remembers.
/// </summary>
public sealed partial class QVSDKMgr
{
    private const string GuestKey = "GuestAccount";
    private const string DeviceKey = "DeviceID";
    private const int TimeOut = 8000;

    private OnSwitchAccountCallBackHandler? _onSwitchAccount;
    private string _loginType = "";

    /// <summary>Where the account service listens, once it does. Whoever signs in before waits for it.</summary>
    public static System.Threading.Tasks.Task<EndPoint>? AccountService { get; set; }

    /// <summary>Brings a frame to the account service and gives its answer. Tests do it without a socket.</summary>
    public static Func<byte[], System.Threading.Tasks.Task<byte[]?>> AskAccounts { get; set; } = AskBySocket;

    /// <summary>The name of whoever gives none.</summary>
    public static string GuestName => Keep(GuestKey, () => $"Guest{Dice.Shared.Next(100000, 1000000)}");

    /// <summary>Signs in and calls back in a later frame, also when it fails: then there is no token but a reason.</summary>
    public void Login(
        OnLoginCallBackHandler onLogin, OnSwitchAccountCallBackHandler onSwitchAccount, Dictionary<eLoginInfo, string> loginInfo,
        string strDebugOpenID)
    {
        if (!loginInfo.TryGetValue(eLoginInfo.Login_Type, out var type))
        {
            Log.Error("QVSDK Login: the way of signing in is missing");
            return;
        }
        _loginType = type;
        _onSwitchAccount = onSwitchAccount;
        var name = strDebugOpenID.Trim();
        if (name.Length == 0)
        {
            name = GuestName;
        }
        Background.Run(async () =>
        {
            var data = await SignIn(name);
            MainThread.Post(() => onLogin(data));
        });
    }

    /// <summary>The way in which the player signed in last.</summary>
    public string GetPlayerLoginType() => _loginType;

    /// <summary>The player may choose another way of signing in.</summary>
    public void ResetPlayerLoginType() => _loginType = "";

    public void Logout()
    {
        if (_onSwitchAccount is { } notify)
        {
            _onSwitchAccount = null;
            MainThread.Post(() => notify("2"));
        }
    }

    /// <summary>A random number that tells this installation from others.</summary>
    public string GetDeviceID() => Keep(DeviceKey, () => Guid.NewGuid().ToString("N"));

    public string GetDeviceModel() => "PC";

    public string GetDeviceOS() => Environment.OSVersion.ToString();

    private static string Keep(string key, Func<string> make)
    {
        if (!Settings.Has(key))
        {
            Settings.Set(key, make());
            Settings.Save();
        }
        return Settings.GetText(key);
    }

    private static async System.Threading.Tasks.Task<byte[]?> AskBySocket(byte[] frame)
    {
        var service = await (AccountService ?? throw new IOException("there is none"));
        using var limit = new CancellationTokenSource(TimeOut);
        using var socket = service is UnixDomainSocketEndPoint
            ? new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified)
            : new Socket(SocketType.Stream, ProtocolType.Tcp);
        await socket.ConnectAsync(service, limit.Token);
        using var stream = new NetworkStream(socket);
        await stream.WriteAsync(frame, limit.Token);
        return await Frame.ReadAsync(stream, limit.Token);
    }

    private async System.Threading.Tasks.Task<TarvoTokenData> SignIn(string name)
    {
        try
        {
            var request = new login.CSPackage
            {
                head = new() { cmd = login.CS_CMD.CS_LOGIN_CMD_GUEST },
                body = new()
                {
                    guestReq = new()
                    {
                        platform = login.PLATFORM_TYPE.pc,
                        id = name,
                        os_version = GetDeviceOS(),
                        phone_version = GetDeviceModel(),
                    },
                },
            };
            var answer = Wire.Decode<login.SCPackage>(await AskAccounts(Frame.Wrap(Wire.Encode(request))) ?? throw new IOException("it has ended"));
            if (answer.body?.tokenRsp is not { } token)
            {
                return new()
                {
                    m_strErrorInfo = answer.head?.errno == (int)CS_ERRNO.ERRNO_CANT_SAVE
                        ? "Nothing can be saved: the disk is full, or the data folder is read-only."
                        : "This name can't be used. Please choose another one.",
                };
            }
            return new()
            {
                m_strTarvoOpenID = token.uid.ToString(),
                m_strTime = token.ts.ToString(),
                m_strKeyIndex = token.tokenIdx.ToString(),
                m_strTarvoToken = token.token,
                m_strOpenID = token.openid,
                m_strChannel = _loginType,
            };
        }
        catch (Exception fault) when (fault is SocketException or IOException or WireException or OperationCanceledException or TimeoutException)
        {
            Log.Error($"The account service does not answer: {fault.Message}");
            return new() { m_strErrorInfo = "Signing in is not possible at the moment. Please try again." };
        }
    }
}
