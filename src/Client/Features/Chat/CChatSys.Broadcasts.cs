namespace Client;

/// <summary>What the game itself says: announcements for the top of the screen, and lines in the channels.</summary>
public sealed partial class CChatSys
{
    private const int FromTable = 1, FromGameMaster = 2, Repeated = 3;
    private const string LinkKey = "key";

    /// <summary>Broadcasts wait until a draw has shown its prize.</summary>
    public static bool isDelayMsg;

    /// <summary>The newest first.</summary>
    private readonly List<CSystemChatInoItem> m_systemMsgList = [];
    private readonly List<SystemMsgDelayer> m_systemMsgDelayer = [];
    private List<CGMMessageItem> m_gmSystemMsgList = [];
    private CSystemChatInoItem m_newShowTopMsg = new();
    private bool m_canShowTenTimesGongGao = true;

    private static int _MsgMaxNum => Math.Max(ConstantsData.GetIntValue(10029), 1);

    private static int Now => TimerSys.Instance.GetCurrentDateTime();

    /// <summary>Announcements that the top message has not looked at yet.</summary>
    public List<CSystemChatInoItem> getSystemChatInfoList() => m_systemMsgList;

    public void AddSystemNewMsgItem(SCPackage msg)
    {
        const int RepeatEvery = 28, RepeatFor = 180;
        switch (msg.body?.chatSystem is { } push ? new CSystemChatInoItem(push) : null)
        {
            case { m_type: FromTable, m_msgId: 36 or 37 or 42, m_para: [var who, ..] } item when who.Contains(CAccMgr.Instance.Name, StringComparison.Ordinal):
                saveShowTopMessage(item);
                InsertToSystemMsgList();
                break;
            case { m_type: FromTable, m_msgId: Repeated } item:
                if (item.m_para is [var first, ..] && TableLoader.Instance.Find<SystemInformation>(Repeated) is { } row)
                {
                    GMMessage broadcast = new()
                    {
                        msg = TextData.GetText(row.information, first),
                        interval = RepeatEvery,
                        time_begin = Now,
                        time_end = Now + RepeatFor
                    };
                    InsertGMSystemListTail(new(broadcast, 0, Repeated));
                }
                break;
            case { m_type: FromTable } item:
                Announce(item);
                break;
            case { m_type: FromGameMaster, m_gmMsg: { } words } when Now < words.time_end:
                InsertGMSystemListTail(new(words, 0, 0));
                break;
        }
    }

    public void AddSystemNewMsgItem(GMMessage msg, int msgId) => Announce(new(msg, msgId));

    public void AddSystemNewMsgItem(int mid, List<string>? param, int type, int target) =>
        Announce(new() { m_msgId = mid, m_para = param ?? [], m_type = type, m_target = (ChatTargetType)target });

    public void InsertSystemMsgListHead(CSystemChatInoItem newMsg)
    {
        if (m_systemMsgDelayer.Find(delayer => delayer.m_filter(newMsg)) is { } holder)
        {
            holder.m_DelaySystemMsgList.Add(newMsg);
            return;
        }
        if (MakeRoom())
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_SyncInfoList, true);
        }
        m_systemMsgList.Insert(0, newMsg);
        EventSys.Instance.AddEventNow(Event.UI_Msg_SyncInfoList, newMsg);
    }

    /// <summary>Holds announcements back, so that they don't tell what a window is about to show.</summary>
    public void AddNewSystemDelayer(string key, Predicate<CSystemChatInoItem> filter) => m_systemMsgDelayer.Add(new(key, filter));

    public void UnleashDelayedSystemMsg(string key)
    {
        m_systemMsgList.AddRange(m_systemMsgDelayer.Where(delayer => delayer.m_key == key).Reverse().SelectMany(delayer => delayer.m_DelaySystemMsgList));
        m_systemMsgDelayer.RemoveAll(delayer => delayer.m_key == key);
        MakeRoom();
        EventSys.Instance.AddEventNow(Event.UI_Msg_SyncInfoList, true);
        TellOfAnnouncement();
    }

    public void saveShowTopMessage(CSystemChatInoItem msg) => (m_newShowTopMsg, m_canShowTenTimesGongGao) = (msg, true);

    /// <summary>Shows the last announcement about the player once more.</summary>
    public bool InsertToSystemMsgList()
    {
        if (m_newShowTopMsg.m_para.Count == 0 || !m_canShowTenTimesGongGao)
        {
            return false;
        }
        InsertSystemMsgListHead(m_newShowTopMsg);
        return true;
    }

    public void setCanShowTenTimesGongGao(bool flag) => m_canShowTenTimesGongGao = flag;

    public string getTopShowMeg(int textID, List<string> para)
    {
        const int GeneralWon = 4;
        return GetText(textID, textID == GeneralWon && para.Count > 1 && TableLoader.Instance.Find<CardState>(NumberOf(para[1])) is { } general
            ? [para[0], general.name, .. para[2..]]
            : para);
    }

    public void AddSystemGMMsgItem(GMMessage msg, int msgId) => InsertGMSystemListTail(new(msg, msgId, 0));

    public void InsertGMSystemListTail(CGMMessageItem gmMsg) => AppendUpTo(m_gmSystemMsgList, gmMsg, _MsgMaxNum);

    public void SortGMSystemList() => m_gmSystemMsgList = [.. m_gmSystemMsgList.OrderBy(item => item.m_lastTime)];

    public void UpdateGMMessage()
    {
        if (m_gmSystemMsgList.Count == 0)
        {
            return;
        }
        m_gmSystemMsgList.RemoveAll(item => item.m_msg.time_end < Now);
        foreach (var item in m_gmSystemMsgList.FindAll(item => item.m_lastTime == 0 && Now >= item.m_msg.time_begin))
        {
            var (begin, interval) = (item.m_msg.time_begin, item.m_msg.interval);
            item.m_lastTime = begin + (interval == 0 ? 0 : (Now - begin) / interval * interval);
            SortGMSystemList();
        }
        ProccessGMSystemMsg();
    }

    public CGMMessageItem? GetShowGMSystemMsg() => m_gmSystemMsgList.Find(item => item.m_lastTime >= 1);

    public void ProccessGMSystemMsg()
    {
        if (GetShowGMSystemMsg() is { } item && Now >= item.m_lastTime + item.m_msg.interval)
        {
            item.m_lastTime = Now;
            AddSystemNewMsgItem(item.m_msg, item.m_msgID);
            SortGMSystemList();
        }
    }

    /// <summary>A line of the game in the channel that the second target names, else in the given one.</summary>
    public void AddChatSysMsgItem(
        string str, ChatMessageType chatItemType, Action? action = null, SystemMsgType systemType = default, ChatTargetType secondTargetType = default,
        DateTime recTime = default)
    {
        const int OfficialText = 62040;
        if (!CanReciveMessage(ChatMessageType.ChatSystem))
        {
            return;
        }
        var hasTarget = secondTargetType != ChatTargetType.None;
        if (!hasTarget && chatItemType is ChatMessageType.ChatSystem or ChatMessageType.SystemOnly)
        {
            str = TextData.GetText(OfficialText) + str;
        }
        var channel = hasTarget ? GetChatMessageType(secondTargetType) : chatItemType;
        var said = GetFunctionWrapString(LinkKey, str, true);
        ChatMessageItem line = new(said, systemType, GenMsgActionDic(LinkKey, action), channel, secondTargetType, recTime) { m_touxianId = -1 };
        if (channel == ChatMessageType.SystemOnly)
        {
            AddChatData(channel, line);
        }
        else
        {
            Publish(line);
        }
    }

    public void AddChatSystemChannelInfo(string str) => Publish(new(str, default, null, ChatMessageType.ChatSystem, default, default));

    /// <summary>An invitation to everybody, which a click takes up.</summary>
    public void AddWorldOtherSysMsgItem(SystemMsgType systemType, Action? action, string[] strs)
    {
        string Part(int index) => strs.ElementAtOrDefault(index) ?? "";
        var text = systemType switch
        {
            SystemMsgType.SystemMsg_Guild => TextData.GetText(100362, strs),
            SystemMsgType.SystemMsg_TeamFuben => TextData.GetText(5124, Part(0)),
            SystemMsgType.SystemMsg_rtPvp => TextData.GetText(182079, Part(0)),
            SystemMsgType.SystemMsg_TeamFight when TalkOfTeam(Part(7)) is { } talk => TextData.GetText(talk, Part(0), Part(5), Part(6)),
            _ => null,
        };
        if (text == null)
        {
            return;
        }
        var channel = systemType == SystemMsgType.SystemMsg_rtPvp ? ChatMessageType.World : ChatMessageType.Recruit;
        var said = GetFunctionWrapString(LinkKey, text, false);
        ChatMessageItem line = new(said, systemType, GenMsgActionDic(LinkKey, action), channel, default, default) { m_senderName = Part(2) };
        if (systemType == SystemMsgType.SystemMsg_Guild)
        {
            line.m_touxianId = NumberOf(Part(3));
        }
        else
        {
            (line.m_roleId, line.m_roleLevel, line.m_vipLv) = (long.TryParse(Part(1), out var rid) ? rid : 0, NumberOf(Part(3)), NumberOf(Part(4)));
            line.m_touxianId = systemType == SystemMsgType.SystemMsg_TeamFight ? NumberOf(Part(8)) : line.m_touxianId;
        }
        Publish(line);
    }

    private static string? TalkOfTeam(string target)
    {
        if (!int.TryParse(target, out var number))
        {
            return null;
        }
        TeamCreateID id = new() { type = number / TeamSys.TargetsOfType, index = number % TeamSys.TargetsOfType };
        var row = TableLoader.Instance.Find<ResTeamCreate>(id);
        if (row == null)
        {
            Log.Info($"AddWorldOtherSysMsgItem SystemMsg_TeamFight teamCreate IdType: {id.type}IdIndex:  {id.index}");
        }
        return row?.talk;
    }

    private static void TellOfAnnouncement() => EventSys.Instance.AddEventNow(Event.UI_Msg_SystemBroadNewMsg, 10);

    private void Announce(CSystemChatInoItem item)
    {
        InsertSystemMsgListHead(item);
        TellOfAnnouncement();
    }

    /// <summary>Drops the oldest of a full list, so that one more fits.</summary>
    private bool MakeRoom()
    {
        var tooMany = m_systemMsgList.Count - _MsgMaxNum + 1;
        if (tooMany > 0)
        {
            m_systemMsgList.RemoveRange(_MsgMaxNum - 1, tooMany);
        }
        return tooMany > 0;
    }

    /// <summary>A line for everybody.</summary>
    [ScriptVisible]
    public sealed class CSystemChatInoItem()
    {
        /// <summary>1 a row of the table with parameters, 2 a game master's words, 3 anything else.</summary>
        public int m_type;
        public int m_msgId;
        public List<string> m_para = [];
        public int m_exId;
        public GMMessage? m_gmMsg;
        public ChatTargetType m_target;
        public DateTime m_recTime = TimerSys.Instance?.GetCurrentDate() ?? Clock.Now;

        public CSystemChatInoItem(SCChatSystemPush push) : this()
        {
            m_type = push.msg_type;
            m_msgId = push.mid;
            m_para = push.@params;
            m_exId = push.ex;
            m_gmMsg = push.gm_message;
            m_target = (ChatTargetType)push.target;
        }

        public CSystemChatInoItem(GMMessage msg, int id) : this() => (m_type, m_gmMsg, m_msgId) = (FromGameMaster, msg, id);
    }

    /// <summary>A broadcast that comes again and again; its last time is 0 until it has begun.</summary>
    public sealed record CGMMessageItem(GMMessage m_msg, int m_lastTime, int m_msgID)
    {
        public int m_lastTime { get; set; } = m_lastTime;
    }

    private sealed record SystemMsgDelayer(string m_key, Predicate<CSystemChatInoItem> m_filter)
    {
        public List<CSystemChatInoItem> m_DelaySystemMsgList { get; } = [];
    }
}
