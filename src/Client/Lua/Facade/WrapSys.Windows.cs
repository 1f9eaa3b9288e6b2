/*
 * Lets scripts reach the network, the event system, the script host and the window manager through
 * static calls. Packages and event subscriptions go through LuaRootSys, which also brings answers
 * and events back to the scripts. Window calls go to TarvoWindowMgr.Instance, and most of them
 * quietly do nothing while there is no instance. Windows can be given as an enum value or as text,
 * which WindowOf turns into that value. Nothing is stored here; the systems behind the calls keep
 * the state.
 */
namespace Client;

/// <summary>Windows, events and the server.</summary>
public static partial class WrapSys
{
    public static CNetSys CNetSys_GetInstance() => CNetSys.Instance;

    /// <summary>
    /// Gives empty text when there is no current zone or the zone has no name, so scripts never get
    /// null.
    /// </summary>
    public static string CNetSys_GetServerName() => CNetSys.Instance.getCurZoneNode()?.name ?? "";

    /// <summary>
    /// The cast drops any fraction, so 12.9 asks for zone 12. A float holds whole numbers exactly
    /// only up to 16,777,216; larger ids may arrive as a neighbouring one.
    /// </summary>
    public static string CNetSys_GetServerNameByZid(float zid) => CNetSys.Instance.GetZoneNameByZid((int)zid);

    /// <summary>The name of a server without what stands behind its dash.</summary>
    public static string CNetSys_GetServerZoneNumByZid(float zid) => CNetSys_GetServerNameByZid(zid).Split('-')[0];

    /// <summary>Packages of this command come to the scripts as bytes from now on.</summary>
    public static void AddLuaCMD(int cmd) => CNetSys.Instance.AddLuaCMD(cmd);

    /// <summary>
    /// With seq 0 the host picks the number: its counter starts at 5 and grows by 2 before use, so
    /// the first such calls get 7, 9 and 11. The client's own script data requests use 3 and 5, so
    /// a script that picks its own number should keep off those. When iscb is false the request is
    /// sent as one that can be abandoned.
    /// </summary>
    public static void CNetSys_SendLuaNet(int cmd, int seq, bool iscb, byte[]? datas, bool isMap) =>
        LuaRootSys.Instance.SendNetMsgByLua(cmd, seq, iscb, datas, isMap);

    /// <summary>
    /// For commands without a body: the package body is still created, but its data is null.
    /// </summary>
    public static void CNetSys_SendLuaNet(int cmd, int seq, bool iscb, bool isMap) => LuaRootSys.Instance.SendNetMsgByLua(cmd, seq, iscb, null, isMap);

    public static void EventSys_AddEvent(EEventType eventId, object? param1 = null, object? param2 = null) =>
        EventSys.Instance.AddEvent((int)eventId, param1, param2);

    public static void EventSys_AddEventNow(EEventType eventId, object? param1 = null, object? param2 = null) =>
        EventSys.Instance.AddEventNow((int)eventId, param1, param2);

    public static void CBattlePVPSys_ExitGame() => EventSys.Instance.AddEventNow(Event.UI_Msg_ExitGame);

    public static EventSys EventSys_GetInstance() => EventSys.Instance;

    /// <summary>
    /// The host subscribes its own HandleEvent, which calls the script function
    /// LuaEvent.HandleEvent with the event's number and both parameters. All subscribed events
    /// arrive in that one function, so the script has to tell them apart by number.
    /// </summary>
    public static void LuaRootSys_AddLuaEvent(int eventid) => LuaRootSys.Instance.AddEventHandler(eventid);

    /// <summary>
    /// Takes the host's handler off this event, so it ends the delivery for all scripts and not
    /// just for the caller.
    /// </summary>
    public static void LuaRootSys_RemoveLuaEvent(int eventid) => LuaRootSys.Instance.RemoveEventHandle(eventid);

    /// <summary>
    /// Answers 0 once the schema is loaded, and 1 when it is missing or can't be read as a compiled
    /// schema; the unreadable case is also logged.
    /// </summary>
    public static int LuaRootSys_LoadPB(string pbName) => LuaRootSys.Instance.RegisterPBFlie(pbName);

    /// <summary>Writes a line on the screen, for testers.</summary>
    public static void TarvoWindowMgr_Log(string log) => TarvoWindowMgr.Instance?.Log(log);

    /// <param name="windowNamestr">The window's name in the list of windows.</param>
    /// <param name="open">Open it, or close it.</param>
    /// <param name="state">Its page or mode.</param>
    /// <param name="windowName">Its own name, where several share the first.</param>
    public static void TarvoWindowMgr_SetWindowStatusForLuaFromName(string windowNamestr, bool open, int state, string windowName) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(WindowOf(windowNamestr), open, state, windowName);

    /// <summary>
    /// The name is resolved only when there is a window manager, because ?. skips the arguments as
    /// well. An unknown name therefore throws a LuaException with a manager present and passes
    /// unnoticed without one.
    /// </summary>
    public static void TarvoWindowMgr_SetWindowStatusForLuaFromName(
        string windowNamestr, RessType ressType, bool open, int state, string windowName, object? param) =>
        TarvoWindowMgr.Instance?.SetWindowStatusForLua(WindowOf(windowNamestr), ressType, open, state, windowName, param);

    public static void TarvoWindowMgr_SetWindowStatusForLua(
        TarvoWindowEnum windowEnum, RessType ressType, bool open, int state, string luaWindowName, object? param = null) =>
        TarvoWindowMgr.Instance?.SetWindowStatusForLua(windowEnum, ressType, open, state, luaWindowName, param);

    public static void TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum windowEnum, bool open, int state, string windowName) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(windowEnum, open, state, windowName);

    public static void TarvoWindowMgr_SetWindowStatus(
        TarvoWindowEnum windowEnum, bool open, int state, string windowName, bool animated, object? others) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(windowEnum, open, state, windowName, animated, others);

    public static void TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum windowEnum, RessType ressType, bool open, int state, string luaWindowName) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(windowEnum, ressType, open, state, luaWindowName);

    /// <summary>
    /// Unlike the calls that use ?., this one needs the window manager to exist, since there is no
    /// substitute for the width; without it the call throws.
    /// </summary>
    public static int TarvoWindowMgr_GetScreenWidth() => TarvoWindowMgr.Instance!.GetScreenWidth();

    /// <summary>
    /// Has the same precondition as the width.
    /// </summary>
    public static int TarvoWindowMgr_GetScreenHeight() => TarvoWindowMgr.Instance!.GetScreenHeight();

    public static void TarvoWindowMgr_RemoveCamera(string winName) => TarvoWindowMgr.Instance?.RemoveCamera(winName);

    public static int TarvoUILayerMgr_GetLayerByType(LayerType type) => TarvoUILayerMgr.GetLayerByType(type);

    /// <summary>
    /// Comparing with true turns a missing window manager into false, so "not open" can also mean
    /// that there is no manager yet.
    /// </summary>
    public static bool TarvoWindowMgr_CheckWindowOpen(TarvoWindowEnum enumWindow, string luaWindowName) =>
        TarvoWindowMgr.Instance?.CheckWindowOpen(enumWindow, luaWindowName) == true;

    /// <summary>
    /// False likewise covers both a refusal by the manager and its absence.
    /// </summary>
    public static bool TarvoWindowMgr_InitWindowDic(TarvoWindowEnum windowEnum, RessType ressType, RessStorgeType ressStorgeType, string luaWindowName) =>
        TarvoWindowMgr.Instance?.InitWindowDic(windowEnum, ressType, ressStorgeType, luaWindowName) == true;

    /// <summary>Makes a script's window known under a name.</summary>
    public static void TarvoWindowMgr_RegisterWindowInfo(string windowName, string resPath, string resLuaName, bool isNeedCreate, bool isClosePrimary) =>
        TarvoWindowMgr.Instance?.RegisterWindowInfo(windowName, null, resPath, resLuaName, isNeedCreate, isClosePrimary);

    /// <summary>The player sees the main screen and nothing before it.</summary>
    public static bool TarvoWindowMgr_IsInMainUI() =>
        TarvoWindowMgr.Instance?.GetCurWindowRoot()?.m_currentWindowEnum is TarvoWindowEnum.primary_ui_window or TarvoWindowEnum.play_ui_window;

    public static void TarvoWindowMgr_SetUIAllowMultiTouch(bool allow) => TarvoWindowMgr.Instance?.SetUIAllowMultiTouch(allow);

    public static void PopupWindowManager_PushWindow(TarvoWindowEnum windowEnum)
    {
        // Unlocking comes before the push, so the manager is not left locked by an earlier call
        // when the new window reaches it.
        PopupWindowManager.getinstance().Unlock();
        PopupWindowManager.getinstance().PushWindow(new(windowEnum));
    }

    /// <summary>
    /// Hands over a newly made entry and not the one that was pushed, so the two can be matched
    /// only by the window they carry. There is no unlocking here.
    /// </summary>
    public static void PopupWindowManager_PopWindow(TarvoWindowEnum windowEnum) => PopupWindowManager.getinstance().PopWindow(new(windowEnum));

    /// <summary>Asks the player a question with yes and no.</summary>
    public static void HandleErrorWindow_Ask(string content, Action ok) => HandleErrorWindow.Ask(content, ok);

    /// <summary>
    /// Throws instead of falling back to a default value, so a misspelt name shows up in the script
    /// that used it and no other window opens in its place.
    /// </summary>
    private static TarvoWindowEnum WindowOf(string name) =>
        EnumParser<TarvoWindowEnum>.TryParse(name, out var window) ? window : throw new LuaException($"no window is called {name}");

    public static void ShowNotOpenYet() => BaseUI.ShowNotOpenYet();
}
