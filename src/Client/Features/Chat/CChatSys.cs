/*
 * Keeps the lines of the chat per channel in data_chat, with the start of the shown page beside
 * each in data_chat_curStartIndex. A new line enters through Publish, which files it under its
 * channel and under All, offers it to the short list of the main screen, and then raises the
 * events that make windows redraw. Windows read back a page at a time through GetChatDataList and
 * move it with HandleChangePage. Init has to run before messages arrive, Update drives voice and
 * the GM messages, and Reset empties what belongs to the player.
 */
namespace Client;

/// <summary>The chat: every line that the client holds, by channel. The other files bring lines in, send them, and draw them.</summary>
[ScriptVisible]
[RegisterSystem(typeof(CChatSys), isInitNeed: false)]
public sealed partial class CChatSys : TCoreSystem<CChatSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>
    /// The first limit caps each channel in data_chat, the last caps m_showChatDataList. At a limit
    /// the oldest line makes room for the newest.
    /// </summary>
    public const int MAINWINDOWCHATITEMLIMIT = 999, PRIVATECHATPERSONLIMIT = 10, SMALLWINDOWCHATITEMLIMIT = 5;

    /// <summary>The kinds of lines, as they travel.</summary>
    public const int TextLine = 1, VoiceLine = 2;

    /// <summary>
    /// Oldest line first. Append creates a key here and in data_chat_curStartIndex together, and
    /// ClearAllChatData clears both together. HandleChangePage and IsLastPage rely on this: a start
    /// index without its list would make them throw.
    /// </summary>
    private readonly Dictionary<ChatMessageType, List<ChatMessageItem>> data_chat = [];

    /// <summary>Where the page begins that the window shows.</summary>
    private readonly Dictionary<ChatMessageType, int> data_chat_curStartIndex = [];
    /// <summary>
    /// The newest lines for the main screen, oldest first. getShowChatMainCityMsg hands out this
    /// very list and not a copy, so a caller that changes it changes the state here.
    /// </summary>
    private readonly List<ChatMessageItem> m_showChatDataList = [];
    private ChatMessageType m_curSelectRoleType = ChatMessageType.World;
    /// <summary>
    /// While true, GetChatDataList with needChangePage jumps to the newest page; while false the
    /// page stays where the player left it.
    /// </summary>
    private bool m_canAutoDragScrollView = true;
    /// <summary>
    /// Time gathered since UpdateGMMessage last ran.
    /// </summary>
    private float m_passTime;

    /// <summary>The window follows new lines.</summary>
    public bool canAutoDragScrollView => m_canAutoDragScrollView;

    private static long OwnId => CAccMgr.Instance.RID;

    /// <summary>
    /// The index is inclusive. Start 10 with 5 wanted out of 12 lines gives min(14, 11) = 11; an
    /// empty list gives -1.
    /// </summary>
    public static int CalculateEndIndex(int startIndex, int needCount, int listCount) => Math.Min(startIndex + needCount - 1, listCount - 1);

    /// <summary>
    /// Differs from GetChatMessageType in two cases: BattleRoom becomes None instead of RTPVPRoom,
    /// and VietnamAll, which the other maps to None, keeps its own channel.
    /// </summary>
    public static ChatMessageType GetChatMsgTypeBuyTargetType(ChatTargetType type) => type switch
    {
        ChatTargetType.BattleRoom => ChatMessageType.None,
        ChatTargetType.VietnamAll => ChatMessageType.VietnamAll,
        _ => GetChatMessageType(type),
    };

    public static ChatMessageType GetChatMessageType(ChatTargetType chatTargetType) => chatTargetType switch
    {
        ChatTargetType.World => ChatMessageType.World,
        ChatTargetType.Guild => ChatMessageType.Guild,
        ChatTargetType.Team => ChatMessageType.Team,
        ChatTargetType.BattleRoom => ChatMessageType.RTPVPRoom,
        ChatTargetType.Area => ChatMessageType.Area,
        ChatTargetType.Private => ChatMessageType.Private,
        ChatTargetType.Roar => ChatMessageType.Roar,
        _ => ChatMessageType.None,
    };

    /// <summary>
    /// Only the last character counts: a name ending in 7 gives "ico_vipbg_lv7". Null, an empty
    /// name, or one ending in 0 or in no digit gives an empty string.
    /// </summary>
    public static string GetVipBgPicName(string? name) => name is [.., >= '1' and <= '9' and var digit] ? $"ico_vipbg_lv{digit}" : "";

    /// <summary>Shows the badge of one or of two digits, and returns it.</summary>
    public static Node? SetChatItemVIP(Node trans, int VIPLevel)
    {
        var (small, large) = (trans.FindDeep("vipfont1"), trans.FindDeep("vipfont2"));
        var isSmall = VIPLevel is >= 1 and <= 9;
        small?.SetActive(isSmall);
        // Both badges are set on every call, since a node may still show the badge of an earlier
        // line. Level 0 hides both.
        large?.SetActive(!isSmall && VIPLevel != 0);
        if (VIPLevel == 0 || (isSmall ? small : large) is not { } badge)
        {
            return null;
        }
        var (back, picture) = (badge.FindDeep("bg_vip"), GetVipBgPicName(TableLoader.Instance.Find<VIP>(VIPLevel)?.vipBGicon));
        back?.SetActive(VIPLevel != 1);
        BaseUI.LoadUISprite(back, picture);
        // Level 7 loads picture 7 into the small badge. Level 12 loads 12 / 10 = 1 here and 12 %
        // 10 = 2 into the second digit, which the small badge lacks.
        BaseUI.LoadUISprite(badge.FindDeep("ico_level1"), $"ico_vipfont_{(isSmall ? VIPLevel : VIPLevel / 10)}");
        BaseUI.LoadUISprite(isSmall ? null : badge.FindDeep("ico_level2"), $"ico_vipfont_{VIPLevel % 10}");
        return badge;
    }

    /// <summary>The horn that the player has chosen by hand; 0 until he does.</summary>
    public int ChosenHorn { get; set; }

    public void Init()
    {
        if (xingStr.Length == 0)
        {
            productXingStrLisg();
        }
        // The old handlers go before new ones are added, so that a second Init doesn't have each
        // message handled twice. Moved below the registrations, these calls would remove what was
        // just registered.
        CNetSys.Instance.RemoveHander(this);
        MapNetSys.Instance.RemoveByTarget(this);
        EventSys.Instance.RemoveHander(this);
        RegisterNewMsg();
        initEmotionList();
        InitChatVoice();
        RefreshChatSet();
        EventSys.Instance.AddHandler(Event.Touxian_Change_Chat, OnTitleChanged);
        EventSys.Instance.AddHandler(Event.NetReconnectSuccess, RefreshChatData);
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, RefreshChatData);
        // Patrons may write in more colours.
        EventSys.Instance.AddHandler(Event.UI_Msg_VipLvUp, RefreshChatData);
    }

    /// <summary>
    /// Drops the player's lines, queues and choices but leaves the handlers from Init registered,
    /// so messages still arrive afterwards.
    /// </summary>
    public void Reset()
    {
        ChosenHorn = 0;
        ClearAllChatData();
        ResetVoice();
        m_hornNeddShowMsgLs.Clear();
        m_systemMsgList.Clear();
        m_gmSystemMsgList.Clear();
        all_private_record = new();
        _historyOwner = 0;
        m_roleInfoFromOther = null;
        NetBubbleInfo = null;
        NetFontInfo = null;
        (ChatMainWindow.m_select_privateBtn_index, ChatMainWindow.m_select_privateChat_roleID) = (0, 0);
        saveNetDataHasPrivate_Main = saveNetDatahasPirvate_MainWindow = false;
        ChatInputBase.ForgetWaits();
    }

    public void Update()
    {
        UpdateVoice();
        // UpdateVoice runs on every call, UpdateGMMessage only once the summed deltas pass 1. The
        // sum restarts at 0, so any excess is dropped.
        if ((m_passTime += Clock.Delta) > 1)
        {
            m_passTime = 0;
            UpdateGMMessage();
        }
    }

    public void ClearAllChatData()
    {
        data_chat.Clear();
        data_chat_curStartIndex.Clear();
        ForgetPartners();
        m_showChatDataList.Clear();
        (m_curSelectRoleIdx, m_curSelectRoleType) = (0, ChatMessageType.World);
    }

    /// <summary>
    /// Files the same object under All and under its channel, so a change such as isRead shows in
    /// both. SystemOnly lines skip All and land in ChatSystem alone.
    /// </summary>
    public void AddChatData(ChatMessageType type, ChatMessageItem item)
    {
        if (type != ChatMessageType.SystemOnly)
        {
            Append(ChatMessageType.All, item);
        }
        Append(type == ChatMessageType.SystemOnly ? ChatMessageType.ChatSystem : type, item);
    }

    /// <summary>
    /// The player's receive switches are applied here, to the short list; AddChatData files a line
    /// whatever they say.
    /// </summary>
    public void AddSmallWindowDataToList(ChatMessageItem item)
    {
        if (CheckCanSmallWindowReceiveMsg(item.m_chatType))
        {
            AppendUpTo(m_showChatDataList, item, SMALLWINDOWCHATITEMLIMIT);
        }
    }

    /// <summary>
    /// A channel without a switch is received, and so is one whose switch has never been stored,
    /// where ReadSwitch gives null.
    /// </summary>
    public bool CheckCanSmallWindowReceiveMsg(ChatMessageType type) => ChatSetKey.Receiving(type) is not { } key || (ReadSwitch(key) ?? true);

    public void SendEventToChatWindow(ChatMessageItem item)
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_ChatNewMsg, item);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshChatMainCityMsg, item);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshPlayWindowChat, item);
        if (item.m_chatType == ChatMessageType.Private)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshPrivateNum);
        }
    }

    /// <summary>A copy of one page of a channel.</summary>
    public List<ChatMessageItem> GetChatDataList(ChatMessageType type, int needCount, bool needChangePage)
    {
        if (!data_chat.TryGetValue(type, out var lines))
        {
            return [];
        }
        if (needChangePage)
        {
            // With PageChangeDir.none this either follows to the last page or leaves the start as
            // it is.
            HandleChangePage(PageChangeDir.none, type, needCount, m_canAutoDragScrollView);
        }
        var start = data_chat_curStartIndex[type];
        // The range excludes its end, hence the + 1. A start at or past the end, possible after
        // CleanChatDataByType, gives an empty page.
        return start < lines.Count ? lines[start..(CalculateEndIndex(start, needCount, lines.Count) + 1)] : [];
    }

    public void HandleChangePage(PageChangeDir dir, ChatMessageType type, int chatItemMaxNum, bool autotolast)
    {
        if (!data_chat_curStartIndex.TryGetValue(type, out var start))
        {
            return;
        }
        // Start of the last full page. With 23 lines and pages of 10 it is 13: down from 5 gives
        // min(15, 13) = 13, up from 5 gives -5, raised to 0. With fewer lines than a page it is
        // negative and also becomes 0.
        var last = data_chat[type].Count - chatItemMaxNum;
        data_chat_curStartIndex[type] = Math.Max(0, autotolast ? last : dir switch
        {
            PageChangeDir.down => Math.Min(start + chatItemMaxNum, last),
            PageChangeDir.up => start - chatItemMaxNum,
            _ => start,
        });
    }

    /// <summary>
    /// A line that has just come moves the last start on by one, so isNewMsgCome forgives one. With
    /// 24 lines and pages of 10 the last start is 14, but 13 still counts. An unknown channel gives
    /// false.
    /// </summary>
    public bool IsLastPage(ChatMessageType msgType, int chatItemNum, bool isNewMsgCome) =>
        data_chat_curStartIndex.TryGetValue(msgType, out var start) && start >= data_chat[msgType].Count - chatItemNum - (isNewMsgCome ? 1 : 0);

    /// <summary>
    /// The default of -1 makes a channel without lines answer false.
    /// </summary>
    public bool IsFirstPage(ChatMessageType msgType) => data_chat_curStartIndex.GetValueOrDefault(msgType, -1) == 0;

    public ChatMessageItem? GetChatItemByTypeAndIndex(ChatMessageType type, int index) => data_chat.GetValueOrDefault(type)?.ElementAtOrDefault(index);

    public void CleanChatDataByType(ChatMessageType type) => data_chat.GetValueOrDefault(type)?.Clear();

    public List<ChatMessageItem> getShowChatMainCityMsg() => m_showChatDataList;

    /// <summary>Lines are known by their time: all of the same time are read with it.</summary>
    public void SetChatMsgReaded(ChatMessageItem chatItem, bool isAllChannel)
    {
        var isPrivate = chatItem.m_chatType == ChatMessageType.Private;
        foreach (var line in (isPrivate ? data_chat_private.GetValueOrDefault(chatItem.Partner) : data_chat.GetValueOrDefault(chatItem.m_chatType)) ?? [])
        {
            // The |= only ever sets the mark, so lines read earlier stay read.
            line.isRead |= line.m_recTime == chatItem.m_recTime;
        }
        if (isPrivate)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshPrivateNum);
        }
    }

    public bool CheckCanShowMsgByType(ChatMessageType type) => true;

    public void SetCurChatType(ChatMessageType type) => m_curSelectRoleType = type;

    public ChatMessageType GetCurChatType() => m_curSelectRoleType;

    public void SetCanMoveScrollView(bool canMove) => m_canAutoDragScrollView = canMove;

    /// <summary>The level from which the player may talk in the channel that is shown.</summary>
    public int GetChatLevel()
    {
        const int WhisperLevel = 30016;
        return m_curSelectRoleType == ChatMessageType.Private
            ? ConstantsData.GetIntValue(WhisperLevel)
            : OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.ChatSystem);
    }

    /// <summary>Whether the player may talk, or also speak. If not, he is told why.</summary>
    public bool CheckCanUseVoiceChat(bool checkVip)
    {
        const int VoiceVip = 30017, LevelText = 62008, VipText = 2305;
        // The level is tested first, so a player who lacks both sees only the tip about the level.
        // Reaching a required value exactly is enough.
        if (CAccMgr.Instance.Level < GetChatLevel())
        {
            BaseUI.ShowTips(LevelText, $"{GetChatLevel()}");
            return false;
        }
        if (checkVip && VipSys.Instance.GetVipLv() < ConstantsData.GetIntValue(VoiceVip))
        {
            BaseUI.ShowTips(VipText, $"{ConstantsData.GetIntValue(VoiceVip)}");
            return false;
        }
        return true;
    }

    /// <summary>What is no number counts as 0.</summary>
    internal static int NumberOf(string? text) => int.TryParse(text, out var number) ? number : 0;

    /// <summary>True when the oldest had to go.</summary>
    private static bool AppendUpTo<T>(List<T> list, T item, int most)
    {
        list.Add(item);
        if (list.Count <= most)
        {
            return false;
        }
        list.RemoveAt(0);
        return true;
    }

    private void Append(ChatMessageType channel, ChatMessageItem item)
    {
        if (!data_chat.TryGetValue(channel, out var lines))
        {
            (data_chat[channel], data_chat_curStartIndex[channel]) = ([item], 0);
        }
        else if (AppendUpTo(lines, item, MAINWINDOWCHATITEMLIMIT))
        {
            // Losing the oldest line shifts the rest down by one, so the start follows: 40 becomes
            // 39 and the page shows the same lines. At 0 it stays, and the page itself moves on.
            data_chat_curStartIndex[channel] = Math.Max(data_chat_curStartIndex[channel] - 1, 0);
        }
    }

    /// <summary>Files a line in its channel and on the main screen, and tells the windows.</summary>
    private void Publish(ChatMessageItem item, bool onMainScreen = true)
    {
        // Filing comes before the events, so that a window that reads the lists on an event finds
        // the new line. With onMainScreen false the events are still raised.
        AddChatData(item.m_chatType, item);
        if (onMainScreen)
        {
            AddSmallWindowDataToList(item);
        }
        SendEventToChatWindow(item);
    }
}
