using static Client.AnalyticsSink;

namespace Client;

/// <summary>All that the game tells analytics. It ends in the <see cref="AnalyticsSink"/>.</summary>
[RegisterSystem(typeof(DataEyeSys), isInitNeed: true)]
public sealed class DataEyeSys : TCoreSystem<DataEyeSys>, IInitializeable
{
    /// <summary>The category of all that tells how far newcomers get.</summary>
    public const string Newcomer = "新手打点";

    private const string LastEventKey = "DataEyeLastEvent";

    /// <summary>Once-only events that this run has looked up in the settings already.</summary>
    private readonly HashSet<(Kind, string)> _told = [];

    private string _level = "";

    /// <summary>Steps of signing in, told with <see cref="Event.LoginReportEvt"/>.</summary>
    public enum EnumLoginEvt
    {
        ELE_Regist = 1,
        ELE_CreateCharactor = 10,
        ELE_MainCityLoading = 11,
    }

    /// <summary>The kind of a level, told with <see cref="Event.LevelBegin"/>.</summary>
    public enum EnumLevelType
    {
        None,
        ELT_Fuben,
    }

    /// <summary>The value of the last once-only record of the maker on this device.</summary>
    public string m_lastEvent { get; private set; } = Settings.GetText(LastEventKey);

    public void Init()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.DataEyeTaskComplete, OnTaskComplete);
        events.AddHandler(Event.LevelBegin, OnLevelBegin);
        events.AddHandler(Event.LevelComplete, () => Add(Kind.Level, _level, nameof(Event.LevelComplete)));
        events.AddHandler(Event.LevelFail, () => Add(Kind.Level, _level, nameof(Event.LevelFail)));
    }

    public void Release() => EventSys.Instance?.RemoveHander(this);

    /// <summary>Whether the analytics service may be told who plays: never on a desktop.</summary>
    public bool CheckLegal() => Version.Device != DevicePlatform.Desktop && !Version.Instance.CheckIsThailand() && !Version.Instance.CheckIsVietnam();

    public string GetIDFA() => QVSDKMgr.Instance.GetDeviceID();

    /// <summary>Says nothing true of the player but his device, his account and his game server: the rest is the same for everybody.</summary>
    public void InitUserMsg(ref dataeye_ui_Info info)
    {
        info.accountid = CNetSys.Instance.UID.ToString(CultureInfo.InvariantCulture);
        info.platform = Version.Device switch { DevicePlatform.Ios => 1, DevicePlatform.Android => 2, _ => 0 };
        info.brand = QVSDKMgr.Instance.GetDeviceModel();
        info.osversion = QVSDKMgr.Instance.GetDeviceOS();
        info.resolution = $"{(int)App.ScreenSize.X}*{(int)App.ScreenSize.Y}";
        info.channel = ChannelName() ?? GameRoot.Instance?.GetChannelName() ?? "App Store";
        info.gameregion = CNetSys.Instance.getCurZoneNode()?.name ?? "";
        (info.mac, info.imei, info.ip) = ("00:00:00:00:00:00:00:00", "88000310516212", "192.168.1.1");
        info.country = "China";
        info.province = "Guangdong";
        info.language = "Chinese";
        info.operators = "Test";
        info.accounttype = 1;
        info.nettype = 1;
        info.gender = 1;
        info.age = 20;
    }

    public void LoginOut() => Add(Kind.Logout);

    /// <summary>Levels are not reported.</summary>
    public void ReportPlayerLevel(int level) { }

    public void SendCustomEvent(string eventName, int count = 1) => Add(Kind.Custom, eventName, "", count);

    public void SendCustomEventBeforeLogin(string eventName) => SendCustomEvent(eventName);

    public void SendOnlyOneTimeCustomEvent(string eventName)
    {
        if (IsFirst(Kind.Custom, eventName))
        {
            SendCustomEvent(eventName);
        }
    }

    public void SendTarvoEventData(string eventName, string value, int count = 1) => Add(Kind.Maker, eventName, value, count);

    public void SendTarvoEventDataBeforeLogin(string eventName, string value) => SendTarvoEventData(eventName, value);

    public void SendOnlyOneTimeTarvoEventData(string eventName, string value)
    {
        if (m_lastEvent != value)
        {
            Settings.Set(LastEventKey, m_lastEvent = value);
        }
        if (IsFirst(Kind.Maker, value))
        {
            SendTarvoEventData(eventName, value);
        }
    }

    public void onEventClick(DataEyeEvent_click clickEvent) => Add(Kind.Click, number: (int)clickEvent);

    public void onEventjoin(DataEyeEvent_Join eventIndex) => Add(Kind.Join, number: (int)eventIndex);

    public void onEventCardWakeUpNum(string cardName) => Add(Kind.CardWakeUp, cardName);

    public void DataEyeActivityComplete(string activity) => Add(Kind.Activity, activity);

    public void OnPlayerTag(string tag) => Add(Kind.PlayerTag, tag);

    /// <summary>What was reported before is known to this device alone, so there is nothing to wait for.</summary>
    public void UpdateReportedEvtDataFromSvr(Action? callBack) => callBack?.Invoke();

    /// <summary>What one publisher calls the channel; without a name it is told by its number.
    /// Null in the editions of others, which ship no such names.</summary>
    private static string? ChannelName()
    {
        var channel = Version.Instance.GetChannel();
        return TarvoTools.GetClientImportValueJsonData("ResVolkarChannelItemList") is not { } names ? null
            : names.FirstOrDefault(row => TarvoTools.TryGetJsonInt(row, "ID", out var id) && id == channel) is { } found
                && TarvoTools.TryGetJsonString(found, "channelName", out var name) ? name
            : $"{channel}";
    }

    private void OnLevelBegin(int level)
    {
        var tables = TableLoader.Instance;
        _level = tables.Find<Guowuguan>(level)?.name ?? tables.Find<map>(level)?.name ?? tables.Find<GuoGuanZhanJiang>(level)?.name ?? "";
        Add(Kind.Level, _level, nameof(Event.LevelBegin));
    }

    private void OnTaskComplete() => Add(Kind.Custom, nameof(Event.DataEyeTaskComplete));

    private bool IsFirst(Kind kind, string what)
    {
        if (!_told.Add((kind, what)))
        {
            return false;
        }
        var key = $"DataEye{kind}:{what}";
        var isFirst = !Settings.Has(key);
        Settings.Set(key, 1);
        return isFirst;
    }
}
