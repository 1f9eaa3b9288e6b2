/*
 * Calls the functions of one script table, known here only by its name, and turns their results
 * into C# values. Calls and typed getters pass that name to SystemBaseLua, which joins it to the
 * function's name and has the script machine find the function at each call. Requests pass through
 * Send to CNetSys, which answers through the delegates. The object keeps no script handle between
 * calls, so it can be made before its table exists.
 */
namespace Client;

/// <summary>A game system that is written as a script: a global table with functions and fields.</summary>
[ScriptVisible]
public sealed class LuaSystemRoot(string name)
{
    public string SystemName { get; } = name;

    /// <summary>
    /// The C# name is also the script function's name, so renaming this method changes what is
    /// called. A table that lacks the function is passed over in silence.
    /// </summary>
    public void InitLuaData() => CallLuaFunc(nameof(InitLuaData));

    public void Reset() => CallLuaFunc(nameof(Reset));

    public void Release() => CallLuaFunc(nameof(Release));

    public void CallLuaFunc(string functionName, params object?[] args) => SystemBaseLua.Call(SystemName, functionName, args);

    /// <summary>A table as a map by the texts of its keys; tables in it as maps too.</summary>
    public Dictionary<string, object>? GetLuaTableData(string functionName, params object?[] args) =>
        SystemBaseLua.GetLuaTable(SystemName, functionName, args);

    /// <summary>
    /// With SystemName "Shop", GetLuaDoubleData("Price") calls Shop.Price and takes its first
    /// result. A missing function, no result or one of another type is logged and gives 0.
    /// </summary>
    public double GetLuaDoubleData(string functionName, params object?[] args) => SystemBaseLua.GetLuaDouble(SystemName, functionName, args);

    public string GetLuaStringData(string functionName, params object?[] args) => SystemBaseLua.GetLuaString(SystemName, functionName, args);

    public bool GetLuaBoolData(string functionName, params object?[] args) => SystemBaseLua.GetLuaBool(SystemName, functionName, args);

    /// <summary>A field as it is.</summary>
    public object? GetLuaData(string fieldName)
    {
        // A shared, counted handle, null when the name leads to no table; the Release below gives
        // back this use of it.
        var table = LuaRootSys.Instance.LuaMgr.GetLuaTable(SystemName);
        var value = table?[fieldName];
        table?.Release();
        return value;
    }

    public void SendNetRequest(
        CS_CMD cmd, CSPackageBody body, Action<SCPackage>? dCallBack, Action? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        Send(cmd, body, dCallBack, _ => failCallBack?.Invoke(), canAbandon, is_cbk_after_error_window, needErrWin);

    public void SetLuaNetRequest(
        CS_CMD cmd, CSClientLuaReq request, Action<SCPackage>? dCallBack, Action? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        SendNetRequest(cmd, new() { clientLuaReq = request }, dCallBack, failCallBack, canAbandon, is_cbk_after_error_window, needErrWin);

    /// <summary>Sends a request; a failure is told by its number.</summary>
    public void SendNetRequest_GetCode(
        CS_CMD cmd, CSClientLuaReq request, Action<SCPackage>? dCallBack, NetMsgSPCallBackLua? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        Send(cmd, new() { clientLuaReq = request }, dCallBack, answer => failCallBack?.Invoke(answer.head?.errno ?? 0), canAbandon, is_cbk_after_error_window,
            needErrWin);

    public void registerNetMsgDeal(CS_CMD cmd, Action<SCPackage> callBack) => CNetSys.Instance.RegisterMsgHandler(cmd, new NetMsgCallBack(callBack));

    /// <summary>
    /// Wraps done so that it may be null; failed is called unchecked, so callers pass a lambda that
    /// does its own null test.
    /// </summary>
    private static void Send(
        CS_CMD cmd, CSPackageBody body, Action<SCPackage>? done, Action<SCPackage> failed, bool canAbandon, bool isAfterErrorWindow, bool needErrWin) =>
        CNetSys.Instance.SendNetMsg(
            cmd, body, answer => done?.Invoke(answer), false, answer => failed(answer), canAbandon, isAfterErrorWindow, null, needErrWin, true);
}
