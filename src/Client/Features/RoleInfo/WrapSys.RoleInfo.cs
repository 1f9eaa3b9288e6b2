/*
 * Hands requests to look at another player on to their windows, one packing the given details, the
 * other only the id.
 */
namespace Client;

public static partial class WrapSys
{
    public static void WatchOtherPeple(Node? trans, long rid, string name, int level, int avatar, int vip, int zid, bool online) =>
        HandleWatchPeopleWindow.Open(new(trans, new(rid, name, level, avatar, 1, vip, 0) { m_zid = zid, m_isOnline = online }, -1, null), 1);

    public static void ShowPeopleInfo(long rid) => OtherRoleInfo.View(rid);
}
