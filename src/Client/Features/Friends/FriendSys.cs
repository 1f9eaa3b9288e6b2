/*
 * Keeps the client's copy of friends, search results, black list and open invitations in step with
 * the server. loadData fills it, the push handlers registered in Init change single entries, and
 * the Send methods act on it once their answer arrives. Changes to the friends raise UI events for
 * the windows, and changes to the invitations refresh the red dot, which is lit while any is open.
 * loadData and SyncFriendListFromServer put a new friend list in place of the old one, so callers
 * should ask for it again instead of keeping a reference. Which invitations were seen is kept
 * apart, in a local file.
 */
using System.Text;

namespace Client;

/// <summary>The player's friends, those who ask to be, and the black list. It hands out the lists themselves.</summary>
[RegisterSystem(typeof(FriendSys), isInitNeed: false)]
public sealed partial class FriendSys : TCoreSystem<FriendSys>, IInitializeable, IResetable
{
    /// <summary>
    /// Key of the red dot's node. Init binds the condition to it and the friend window binds its
    /// icon, so both must use this constant.
    /// </summary>
    public const string Dot = "haoyou";

    /// <summary>
    /// The first is the friend limit when there is no current VIP entry; the second caps the rids
    /// kept in the record of seen invitations.
    /// </summary>
    private const int M_DEFAULT_FRIEND_NUM = 20, MAX_CLIENT_NUM = 30;
    private const string RecordFile = "FriendRecord.bytes";

    /// <summary>Whom the window of flowers lists: friends and others.</summary>
    public readonly List<FriendInfo> m_totalFriendList = [];

    /// <summary>
    /// Set by GetfriendNum and zeroed by Reset, so in between it can lag behind the invitation
    /// list.
    /// </summary>
    public int m_NewfriendNum;
    public bool isAutoAccept;

    /// <summary>
    /// Cleared and refilled but not replaced, so a window that holds the list from GetInviteList
    /// sees later changes.
    /// </summary>
    private readonly List<SCFriendsInvite> m_FriendInviteList = [];
    private List<FriendInfo> m_FriendList = [], m_FriendSearchList = [], m_blackList = [];
    /// <summary>
    /// Rids from the latest answer to SendBlackListRoleIsOnLineReq, and empty before the first one.
    /// </summary>
    private List<long> blackrole_is_online = [];

    /// <summary>The invitations that the player has seen, the oldest first.</summary>
    private FriendInviteRecords m_friendInvites = new();

    public static void ShowTips(string text) => BaseUI.ShowTips(text);

    public static void RefreshDot() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    public void Init()
    {
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_FRIENDS_INVITE, OnFriendInvite);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADDED, OnFriendAdd);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_FRIENDS_DELETED, OnFriendDeleted);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_FRIENDS_BLACK, AddBlackList);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_FRIENDS_ONLINE_PUSH, FriendsOnLinePush);
        LoadInviteRecords();
        // Empties the day's helpers, which CanUse counts and IsUsed searches, so all friends can
        // be chosen again.
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, () => m_FriendUseList.Clear());
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckHaoyouRedPoint);
    }

    /// <summary>
    /// Clears the lists in place, so whoever still holds one of them sees it empty as well.
    /// </summary>
    public void Reset()
    {
        Array.ForEach([m_FriendList, m_FriendUseList, m_FriendSearchList, m_totalFriendList, m_blackList], list => list.Clear());
        m_FriendInviteList.Clear();
        ResetFriendHelp();
        (m_TainerUsed, m_FriendUseLeftTime, m_NewfriendNum) = (false, 0, 0);
        // The seen invitations are read back from the file, not wiped, so they outlast a reset.
        LoadInviteRecords();
    }

    /// <summary>
    /// Takes over the server's whole state; an answer without friendsInfo changes nothing.
    /// </summary>
    public void loadData(SCPackage answer)
    {
        const int Dawn = 5;
        if (answer.body?.friendsInfo is not { } info)
        {
            return;
        }
        (isAutoAccept, m_FriendList, m_blackList) = (info.flag_auto_accept, info.friends, info.blacklist);
        SortFriends();
        m_FriendInviteList.Clear();
        // Strongest first. Invitations that are pushed later go to the end, whatever their power.
        m_FriendInviteList.AddRange(info.invitors.OrderByDescending(hero => hero.fight).Select(hero => new SCFriendsInvite
        {
            rid = hero.rid,
            level = hero.level,
            name = hero.name,
            avatar = hero.avatar,
            fight = hero.fight,
            charm = hero.charm,
        }));
        // Forgets heroes whose invitation is no longer open. Without this, one who was turned down
        // and asks again would still count as seen.
        m_friendInvites.rids.RemoveAll(rid => !info.invitors.Exists(hero => hero.rid == rid));
        TarvoTools.SaveFile(RecordFile, m_friendInvites);
        // End of the helpers' waiting time; RefreshTime subtracts the present time from it.
        m_FriendUseLeftTime = TimerSys.Instance.GetUtcTime(false, Dawn, 0, 0);
        RefreshDot();
    }

    public List<FriendInfo> GetFriendList() => m_FriendList;

    public FriendInfo? GetFriendByRid(long rid) => m_FriendList.Find(friend => friend.rid == rid);

    public FriendInfo? GetTotalFriendByRid(long rid) => m_totalFriendList.Find(hero => hero.rid == rid);

    public bool IsInFriendList(long rid) => GetFriendByRid(rid) != null;

    public int GetMaxFriendNum() => VipSys.Instance.GetCurrentVip()?.friendNum ?? M_DEFAULT_FRIEND_NUM;

    /// <summary>
    /// True at the limit itself: with the default of 20, the twentieth friend fills the list.
    /// </summary>
    public bool IsFull => m_FriendList.Count >= GetMaxFriendNum();

    public List<SCFriendsInvite> GetInviteList() => m_FriendInviteList;

    /// <summary>How many wait for an answer.</summary>
    public int GetfriendNum() => m_NewfriendNum = m_FriendInviteList.Count;

    public List<FriendInfo> GetBlackList() => m_blackList;

    public int GetBlackListCount() => m_blackList.Count;

    public bool InBlackList(long rid) => m_blackList.Exists(hero => hero.rid == rid);

    public bool CheckBlackListRoleIsOnLine(long rid) => blackrole_is_online.Contains(rid);

    public void RemoveBlackList(long rid) => Remove(m_blackList, rid);

    /// <summary>One who comes back from the black list is told twice, and listed once.</summary>
    public void AddFriend(FriendInfo friend)
    {
        // Dropping the old entry first also means that the newer data wins.
        DelFriend(friend.rid);
        m_FriendList.Add(friend);
        SortFriends();
    }

    public bool DelFriend(long rid) => Remove(m_FriendList, rid);

    public List<FriendInfo> friendSearchResult() => m_FriendSearchList;

    public void SetSearchList(List<FriendInfo> heroes) => m_FriendSearchList = heroes;

    public void RemoveFromeSearchList(long rid) => Remove(m_FriendSearchList, rid);

    public void RemoveFromInvitedList(long rid)
    {
        m_FriendInviteList.RemoveAll(invite => invite.rid == rid);
        // Taking out the last invitation must put the dot out.
        RefreshDot();
    }

    /// <summary>
    /// The friends come first and m_totalFriendList is the fallback, so one entry at most is
    /// changed; an unknown rid is ignored.
    /// </summary>
    public void AddCharmValueToFriend(int charm, long rid) => (GetFriendByRid(rid) ?? GetTotalFriendByRid(rid))?.charm += charm;

    /// <summary>Notes that the player has seen all invitations.</summary>
    public void ReadInviteRecords()
    {
        var seen = m_friendInvites.rids;
        foreach (var invite in m_FriendInviteList.Where(invite => !seen.Contains(invite.rid)))
        {
            seen.Add(invite.rid);
            if (seen.Count > MAX_CLIENT_NUM)
            {
                // With 30 rids noted, a new one makes 31 and the first, seen longest ago, drops
                // out.
                seen.RemoveAt(0);
            }
        }
        TarvoTools.SaveFile(RecordFile, m_friendInvites);
    }

    /// <summary>Somebody asks to be the player's friend.</summary>
    public bool CheckHaoyouRedPoint() => m_FriendInviteList.Count > 0;

    /// <summary>Somebody waits whom the player has not seen yet, and there is room.</summary>
    public bool CheckRedPoint() => CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.FriendSystem)
        && !IsFull && m_FriendInviteList.Exists(invite => !m_friendInvites.rids.Contains(invite.rid));

    /// <summary>
    /// Writes the friends as the text of a Lua table, one record each, with count as the last key.
    /// An empty list still gives a valid table with count = 0.
    /// </summary>
    public string GetFriendListLua()
    {
        // Keeps a name from ending its single-quoted Lua string: it's becomes it\'s, and a line
        // feed becomes \010. The three digits matter, because Lua reads up to three, and a shorter
        // code would swallow a digit that follows it in the name.
        static string Quoted(string? name) => string.Concat((name ?? "").Select(letter => letter switch
        {
            '\\' or '\'' => $"\\{letter}",
            < ' ' => $"\\{(int)letter:000}",
            _ => $"{letter}",
        }));
        // The invariant culture keeps the numbers in one format whatever the device's language.
        var (text, plain) = (new StringBuilder("{\n"), CultureInfo.InvariantCulture);
        foreach (var friend in m_FriendList)
        {
            text.Append(plain, $"{{rid = {friend.rid},level = {friend.level},name = '{Quoted(friend.name)}',fight = {friend.fight},avatar = {friend.avatar},")
                .Append(plain, $"vip = {friend.vip},gid = {friend.gid},gname = '{Quoted(friend.gname)}',is_online = {friend.is_online},}},\n");
        }
        return text.Append(plain, $" count = {m_FriendList.Count}}}").ToString();
    }

    /// <summary>
    /// This only sends the request. The friend list grows later, when the server's push reaches
    /// OnFriendAdd.
    /// </summary>
    public void SendAddFriend(long rid) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADD, new() { friendsAdd = new() { rid = rid } }, _ =>
    {
        ShowTips(TextData.GetText((int)EnumText.ET_SENDADDFRIEND));
        m_FriendSearchList.RemoveAll(hero => hero.rid == rid);
    });

    public void SendDelFriend(long rid)
    {
        // Read before sending, because by the time the tip is shown the entry has been removed.
        var name = GetFriendByRid(rid)?.name ?? "";
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FRIENDS_DEL, new() { friendsDel = new() { rid = rid } }, _ =>
        {
            DelFriend(rid);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
            ShowTips(TextData.GetText((int)EnumText.ET_DELFRIENDSUCCEED, TextMarkup.Defuse(name)));
        });
    }

    /// <summary>Gives the list as it is until the answer comes.</summary>
    public List<FriendInfo> SyncFriendListFromServer(Action? done)
    {
        // The answer installs a new list object, so the one returned below stays as it was; read
        // GetFriendList inside done to get the fresh one. Without friendsInfo in the answer, done
        // is not called.
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_FRIENDS_INFO, new(), answer =>
        {
            if (answer.body?.friendsInfo is { } info)
            {
                m_FriendList = info.friends;
                SortFriends();
                GoogleMgr.UnlockFriendsAchievement(m_FriendList.Count);
                done?.Invoke();
            }
        });
        return m_FriendList;
    }

    /// <summary>
    /// Sends nothing for an empty black list. An answer replaces all known online rids, with none
    /// if it carries no result.
    /// </summary>
    public void SendBlackListRoleIsOnLineReq()
    {
        if (m_blackList.Count > 0)
        {
            CSRoleIsOnline request = new();
            request.rids.AddRange(m_blackList.Select(hero => hero.rid));
            CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_ROLE_IS_ONLINE, new() { roleIsOnline = request }, answer => blackrole_is_online = answer.body?.roleIsOnline?.onlines ?? []);
        }
    }

    /// <summary>
    /// Removes the first entry with this rid and tells whether there was one; a second entry with
    /// the same rid would stay.
    /// </summary>
    private static bool Remove(List<FriendInfo> heroes, long rid) => heroes.Find(hero => hero.rid == rid) is { } found && heroes.Remove(found);

    /// <summary>
    /// When nothing can be loaded an empty record takes its place, so the rids can be used without
    /// a null check.
    /// </summary>
    private void LoadInviteRecords() => m_friendInvites = TarvoTools.LoadFile<FriendInviteRecords>(RecordFile) ?? new();

    /// <summary>The spouse, then those who are online, each by power.</summary>
    private void SortFriends()
    {
        var spouse = MarriageSys.Instance.GetCurMarriage()?.GetPartner(CAccMgr.Instance.RID)?.rid;
        // The tuples are compared from left to right, and other stands before one to give a
        // descending order. So an online friend with a power of 100 comes before an offline one
        // with 900, and the spouse before both. Without a marriage the first part is false for
        // everybody and the other two decide.
        m_FriendList.Sort((one, other) => (other.rid == spouse, other.is_online, other.fight).CompareTo((one.rid == spouse, one.is_online, one.fight)));
    }

    private void OnFriendInvite(SCPackage push)
    {
        const NewPlayerGuideConditionType Condition = NewPlayerGuideConditionType.AddFriend;
        if (push.body?.friendsInvite is not { } invite)
        {
            return;
        }
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(Condition) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(Condition, []);
        }
        // An earlier invitation from the same hero goes first, so he is listed once, at the end,
        // with his newest data.
        RemoveFromInvitedList(invite.rid);
        m_FriendInviteList.Add(invite);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshFriendApplicationWindow);
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshNewFriendBtn, m_FriendInviteList.Count);
        // RemoveFromInvitedList refreshed the dot before the invitation was added, so it has to be
        // done again.
        RefreshDot();
    }

    /// <summary>
    /// A new friend also leaves the search results and the invitations, so that he is not offered
    /// there again.
    /// </summary>
    private void OnFriendAdd(SCPackage push)
    {
        if (push.body?.friendsAdd?.info is { } friend)
        {
            AddFriend(friend);
            RemoveFromeSearchList(friend.rid);
            RemoveFromInvitedList(friend.rid);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
            ShowTips(TextData.GetText((int)EnumText.ET_ADDFRIEND, TextMarkup.Defuse(friend.name)));
        }
    }

    private void OnFriendDeleted(SCPackage push)
    {
        if (push.body?.friendsDeleted is { } gone)
        {
            DelFriend(gone.rid);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
        }
    }

    /// <summary>
    /// A hero pushed twice is listed once, but the tip is shown each time.
    /// </summary>
    private void AddBlackList(SCPackage push)
    {
        if (push.body?.friendsBlacked?.info is not { } pest)
        {
            return;
        }
        if (!InBlackList(pest.rid))
        {
            m_blackList.Add(pest);
        }
        BaseUI.ShowTips(EnumText.ET_Blocked);
    }

    private void FriendsOnLinePush(SCPackage push)
    {
        if (push.body?.friendsOnlinePush is { } news)
        {
            // A rid that is no friend's is ignored. The online state is a sort key, hence the new
            // sort.
            GetFriendByRid(news.rid)?.is_online = news.is_online;
            SortFriends();
        }
    }
}
