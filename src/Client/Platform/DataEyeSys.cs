namespace Client;

/// <summary>Reports to the analytics service. This edition has none: it only writes to the log.</summary>
[Pending]
[RegisterSystem(typeof(DataEyeSys), isInitNeed: true)]
public sealed class DataEyeSys : TCoreSystem<DataEyeSys>, IInitializeable, IResetable
{
    /// <summary>The category of all that tells how far newcomers get.</summary>
    public const string Newcomer = "新手打点";

    /// <summary>Steps of signing in, told with <see cref="EEventType.LoginReportEvt"/>.</summary>
    public enum EnumLoginEvt
    {
        ELE_Regist = 1,
        ELE_CreateCharactor = 10,
        ELE_MainCityLoading = 11,
    }

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void LoginOut() { }

    public void SendCustomEvent(string eventName, int count = 1) => Log.Info(eventName);

    public void DataEyeActivityComplete(string activity) { }

    public void OnPlayerTag(string tag) { }

    public void SendOnlyOneTimeCustomEvent(string eventName) { }

    public void SendTarvoEventData(string eventName, string value, int count = 1) { }

    public void SendOnlyOneTimeTarvoEventData(string eventName, string value) { }

    /// <summary>Learns from the server what was reported before, then goes on.</summary>
    public void UpdateReportedEvtDataFromSvr(Action? callBack) => callBack?.Invoke();
}
