/*
 * Passes events from scripts on to analytics, crash reporting, a publisher's SDK and Facebook.
 * Each method is a single forward that returns nothing, so a script learns nothing here about
 * whether a report arrived. The overloads with a count call the matching overload of DataEyeSys,
 * and the OnlyOneTime names leave the check for repeats to the class they call.
 */
namespace Client;

/// <summary>Reports to analytics and publishers, and the social network.</summary>
public static partial class WrapSys
{
    public static void DataEyeSys_DataEyeActivityComplete(string str) => DataEyeSys.Instance.DataEyeActivityComplete(str);

    /// <summary>
    /// Despite the name, this sends a player tag through OnPlayerTag and reads nothing about pets.
    /// </summary>
    public static void DataEyeSys_PetSys(string strName) => DataEyeSys.Instance.OnPlayerTag(strName);

    public static void DataEyeSys_SendCustomEvent(string eventName) => DataEyeSys.Instance.SendCustomEvent(eventName);

    public static void DataEyeSys_SendCustomEvent(string eventName, int count) => DataEyeSys.Instance.SendCustomEvent(eventName, count);

    public static void DataEyeSys_SendOnlyOneTimeCustomEvent(string eventName) => DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(eventName);

    public static void SendTarvoEventData(string eventName, string value) => DataEyeSys.Instance.SendTarvoEventData(eventName, value);

    public static void SendTarvoEventData(string eventName, string value, int count) => DataEyeSys.Instance.SendTarvoEventData(eventName, value, count);

    public static void SendOnlyOneTimeTarvoEventData(string eventName, string value) => DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(eventName, value);

    /// <summary>
    /// Goes through VellinEventData with a step number, separately from the named one-time events
    /// of DataEyeSys.
    /// </summary>
    public static void SendOnlyOneTimeEventStepToServer(int step) => VellinEventData.SendOnlyOneTimeEventStepToServer(step);

    public static void GameAnalyzeSys_AddDataPacket(int m_Id) => GameAnalyzeSys.Instance.AddDataPacket(m_Id);

    public static void Crashlog_SendExeption(string str) => CrashReporter.Report(str);

    /// <summary>
    /// The event type is fixed here, so scripts can send just this one through the method.
    /// </summary>
    public static void Ostrel_EventNameDailyCheck() => RvxSDKMgr.Instance.SendEvent(RvxEventType.DailyCheck);

    public static void Ostrel_SharedModel() => RvxSDKMgr.Instance.SharedModel();

    public static void FbDeepLinkForLua() => FacebookMgr.FacebookDeepLink();

    public static void Facebook_Like(string url) => FacebookShare.FBCSLikePage(url);

    public static void Facebook_Share(string title, string desc, string contentUrl, string imageUrl) =>
        FacebookShare.FBCSShare(title, desc, contentUrl, imageUrl);

    public static void Facebook_Invite(string title, string desc) => FacebookShare.FBCSAppInvite(title, desc);

    public static void Facebook_Bind() => FacebookMgr.BindFacebook();
}
