/*
 * Offers static entry points that hand their work to NoticeSys, MutexSys and TarvoTools. What they
 * add is the fitting of arguments: numbers become enum values, Lua functions become delegates, and
 * some missing callbacks become empty ones. The flag helpers stand apart, as they calculate their
 * results here from plain bits.
 */
namespace Client;

/// <summary>Notices, activities that exclude each other, and small helpers of windows.</summary>
public static partial class WrapSys
{
    public static List<Notice> NoticeSys_GetNoticeList() => NoticeSys.Instance.GetAllNotice();

    public static void NoticeSys_RegisterCBByType(NoticeType type, Action<int>? accept, Action<int>? reject, Action? clear) =>
        NoticeSys.Instance.RegisterCBByType(type, accept, reject, clear);

    public static void NoticeSys_RegisterCBByType(NoticeType type, Action<int>? accept, Action<int>? reject, Action? clear, bool isRemove) =>
        NoticeSys.Instance.RegisterCBByType(type, accept, reject, clear, isRemove);

    /// <summary>
    /// Custom texts come with isRemove set to true; the overload without texts lets the caller
    /// choose it.
    /// </summary>
    public static void NoticeSys_RegisterCBByType(NoticeType type, Action<int>? accept, Action<int>? reject, Action? clear, string? acceptStr,
        string? rejectStr) =>
        NoticeSys.Instance.RegisterCBByType(type, accept, reject, clear, true, acceptStr, rejectStr);

    public static void NoticeSys_AddNoticeItemByType(NoticeType type, string title, string time, string msg) =>
        NoticeSys.Instance.AddNoticeItemByType(type, title, time, msg);

    public static void NoticeSys_RemoveNoticeItemByType(NoticeType type, int position) => NoticeSys.Instance.RemoveNoticeItemByType(type, position);

    public static void NoticeSys_ClearNoticeByType(NoticeType type) => NoticeSys.Instance.ClearNoticeByType(type);

    /// <param name="action">1 accepts, 2 rejects, 3 clears all of the type.</param>
    public static void NoticeSys_CallCBByType(int type, int position, int action)
    {
        // Other numbers do nothing. Clearing concerns the whole type, so position is ignored
        // there.
        switch (action)
        {
            case 1:
                NoticeSys.Instance.CallAcceptCBByType((NoticeType)type, position);
                break;
            case 2:
                NoticeSys.Instance.CallRejectCBByType((NoticeType)type, position);
                break;
            case 3:
                NoticeSys.Instance.CallClearCBByType((NoticeType)type);
                break;
        }
    }

    /// <summary>
    /// The Lua check gets the flag as a number and reports a conflict only if its first result is
    /// the boolean true; no function, no result or a number such as 1 means no conflict. A missing
    /// exit is passed on as null, not as an empty function.
    /// </summary>
    public static void MutexSys_RegisterMutexRule(MutexBehaviour behaviour, LuaFunction? conflict, LuaFunction? exit, string hintText) =>
        MutexSys.Instance.RegisterMutexRule(new(behaviour, flag => conflict?.Call((int)flag) is [true, ..],
            exit == null ? null : done => exit.Call(done), hintText));

    /// <summary>
    /// The wrapper gives MutexSys a delegate it can call even when callback is null.
    /// </summary>
    public static void MutexSys_ResolveSysMutex(MutexFlag flag, Action? callback) => MutexSys.Instance.ResolveSysMutex(flag, () => callback?.Invoke());

    /// <summary>
    /// Starts from 0, which adds no bit: 1, 2 and 4 give 7, and an empty array gives 0.
    /// </summary>
    public static MutexFlag MutexFlag_OR(int[] mutexFlags) => (MutexFlag)mutexFlags.Aggregate(0, (all, flag) => all | flag);

    /// <summary>
    /// Starts from -1, where each bit is set, so the first flag passes unchanged: 6 and 3 give 2.
    /// An empty array leaves -1, which contains every flag.
    /// </summary>
    public static MutexFlag MutexFlag_AND(int[] mutexFlags) => (MutexFlag)mutexFlags.Aggregate(-1, (all, flag) => all & flag);

    /// <summary>
    /// One shared bit is enough: mask 6 matches flag 3 through bit 2. A flag of 0 matches nothing.
    /// </summary>
    public static bool MutexFlag_Test(MutexFlag mask, MutexFlag flag) => (mask & flag) > 0;

    public static void TarvoTools_AddFx(string fxName, float duration, Node? trans) => TarvoTools.AddFx(fxName, duration, trans, default);

    public static Node? TarvoTools_AddGetFx(string fxName, Node? trans) => TarvoTools.AddGetFx(fxName, -1, trans, default);

    public static void TarvoTools_DiamondIsNeedBuqi(float costNum, HandleErrorWindow.CallBack? func) => TarvoTools_DiamondIsNeedBuqi(costNum, func, null);

    /// <summary>
    /// The cast drops the fraction, so 10.9 asks for 10. A null func becomes an empty delegate,
    /// while a null cancelFunc is passed on as null.
    /// </summary>
    public static void TarvoTools_DiamondIsNeedBuqi(float costNum, HandleErrorWindow.CallBack? func, HandleErrorWindow.CallBack? cancelFunc) =>
        TarvoTools.DiamondIsNeedBuqi((int)costNum, func ?? delegate { }, 2, false, cancelFunc);
}
