/*
 * Shows the chat: channel tabs, the lines of the current channel, and an input to write in.
 * CreateWindow builds the list and the input and registers for events; InitWindow then runs on
 * each opening and closing. SwitchChatType does the work of a change of tab: it maps the channel
 * to one that has a tab, marks that tab, lets ShowWindowByType set up input, list size and lines,
 * and last settles the voice room. m_curType is the state that the event handlers and the frame
 * update share. New lines reach OnNewLine only while the window is open and InitWindowByReq has
 * run.
 */
using Channel = Client.ChatMessageType;

namespace Client;

/// <summary>The window of the chat: tabs of channels, the lines of one of them, and the input. In state 1 it opens on the chosen partner's talk.</summary>
public sealed partial class ChatMainWindow : WindowRoot
{
    /// <summary>
    /// Names of the nodes that GetTrans looks up, so they have to match the window's layout.
    /// </summary>
    private const string btn_worldStr = "btn_world", btn_sociatyStr = "btn_sociaty", btn_teamStr = "btn_team", btn_privateStr = "btn_private",
        btn_commandStr = "btn_commander", btn_recruitStr = "btn_recruit", btn_roarStr = "btn_roar", btn_allStr = "btn_all",
        btn_privateRoleStr = "btn_privateRole", btn_chatSysStr = "btn_chatSys", btn_host = "btn_host", btn_VietnamAll = "btn_service";
    private const int scrollViewHeight = 645, systemScrollViewHeight = 710;

    /// <summary>The partner whom it opens with: his place in the list, and his id.</summary>
    public static int m_select_privateBtn_index;
    public static long m_select_privateChat_roleID;

    /// <summary>The tabs, and the point that each reports.</summary>
    private static readonly (Channel Channel, string Name, int Point)[] s_tabs =
    [
        (Channel.All, btn_allStr, 2301001), (Channel.World, btn_worldStr, 2301002), (Channel.Guild, btn_sociatyStr, 2301003),
        (Channel.Team, btn_teamStr, 2301004),
        (Channel.Area, btn_commandStr, 2301005), (Channel.Private, btn_privateStr, 2301006), (Channel.Roar, btn_roarStr, 2301007),
        (Channel.Recruit, btn_recruitStr, 2301008), (Channel.ChatSystem, btn_chatSysStr, 2301009), (Channel.VietnamAll, btn_VietnamAll, 2301014),
        (Channel.Host, btn_host, 0),
    ];

    /// <summary>
    /// At least 1, even when the table gives 0 or less.
    /// </summary>
    private readonly int chatItemNum = Math.Max(ConstantsData.GetIntValue(30015), 1);
    /// <summary>
    /// ShowWindowByType moves the current channel into m_lastChatType, so showing the same channel
    /// twice makes both equal.
    /// </summary>
    private Channel m_curType = Channel.All, m_lastChatType = Channel.World;

    /// <summary>The last channel shown in which the player can write.</summary>
    private Channel _writingType = Channel.World;

    /// <summary>A tab without a field only interrupts who writes, until a key there moves his hero.</summary>
    private bool _isWriting;

    /// <summary>
    /// While this is true OnLine drops new lines; InitWindowByReq clears it.
    /// </summary>
    private bool m_firstEnterChatWindow = true;
    /// <summary>
    /// The tab marked at present. SetBtnStatus compares against it to tell a real change from
    /// showing the same tab again.
    /// </summary>
    private Node? m_curActiveBtnTrans;
    private int m_scrollViewMoveHeight = systemScrollViewHeight;
    private double showTween;
    /// <summary>
    /// The blinking that goes with a played voice message; null while nothing blinks, which OnFrame
    /// uses as its test.
    /// </summary>
    private Tween? alphaTween;
    /// <summary>
    /// Null until CreateWindow has run, which is why closing, clearing handlers and the frame
    /// update test it first.
    /// </summary>
    private ChatInput m_chatInput = null!;

    public Channel curType => m_curType;

    private static CChatSys Chat => CChatSys.Instance;

    /// <summary>Hides without switching off, so that showing costs nothing.</summary>
    public static void SetActiveImpl(Node? ob, bool val)
    {
        // The node is switched on in both cases; scale alone tells hidden from shown.
        ob?.SetActive(true);
        // Hiding sets position and scale to zero, and showing restores only the scale. A node that
        // was hidden therefore comes back at its parent's origin, so this suits nodes that belong
        // there.
        ob?.SetLocal(val ? ob.LocalPosition : default, ob.LocalRotation, val ? Vector3.One : default);
    }

    /// <summary>
    /// Counterpart of SetActiveImpl: it looks at the scale, so a node switched off in the ordinary
    /// way with its scale kept does not count as hidden.
    /// </summary>
    public static bool IsUnActive(Node ob) => ob.LocalScale == default;

    public static void SetChatChannelSelected(Node? trans, bool isSelect)
    {
        SetActiveImpl(trans?.Find("ico_select"), isSelect);
        SetActiveImpl(trans?.Find("ico_unselect"), !isSelect);
    }

    public static void SetChatChannelNewMsgInfo(Node? trans, bool hasNewMsg, int unReadNum)
    {
        trans?.Find("ico_new")?.SetActive(hasNewMsg);
        // With nothing new the label keeps its old number, which does not show because its parent
        // has just been switched off.
        if (hasNewMsg)
        {
            SetLabel(trans?.Find("ico_new/Label"), unReadNum);
        }
    }

    public static void SendMsgToChatInput(ChatMoreType type, string msg) => EventSys.Instance.AddEvent(Event.UI_Msg_ChatEmotionEnter, type, msg);

    public override void InitWindow(bool open, int state)
    {
        const int EverywhereText = 7920000;
        base.InitWindow(open, state);
        // Fetched for closing as well as opening, before either branch runs.
        m_hornList = GetHorns();
        if (open)
        {
            SetActive(btn_VietnamAll, CChatSys.IsNeedVietamAllChat());
            NameTab(btn_VietnamAll, TextData.GetText(EverywhereText));
            showTween = Clock.RealTime;
            RefreshWindowByChatSet();
            InitWindowDetail(state);
            AcrossBossSet();
        }
        else if (m_chatInput != null)
        {
            // Closing can be asked for before CreateWindow has made the input; then there is
            // nothing to stop or hide.
            SetChatListTransToFalse();
            StopVoice();
            // Cleared by hand, since _isWriting would otherwise keep its last value until the next
            // frame update.
            m_chatInput.m_state = _isWriting = false;
            m_chatInput.StopRecord();
            ChatInput.CloseWindow();
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshPrivateRedPoint);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_Init_chatWindow_Opening, open);
    }

    public override void ClearEventHandler()
    {
        base.ClearEventHandler();
        if (m_chatInput != null)
        {
            // The input is removed as a subscriber in its own right, besides what the base class
            // clears for the window.
            EventSys.Instance?.RemoveHander(m_chatInput);
        }
    }

    public void InitWindowByReq(int state)
    {
        m_firstEnterChatWindow = false;
        // State 0 clears the flag; any other state leaves it as it was.
        Chat.saveNetDatahasPirvate_MainWindow &= state != 0;
        SwitchChatType(state != 0 ? Channel.Private : m_curType, false);
        if (state != 0)
        {
            // Comes after the switch, so the private tab is already the current one when the
            // partner's talk opens.
            OpenPrivateRole();
        }
    }

    /// <summary>Turns to a channel: its tab, its lines and its voice room.</summary>
    public void SwitchChatType(Channel type, bool isRefreshScrollview)
    {
        // UnitWar has no tab and shares the guild's. Any other channel missing from s_tabs, such
        // as System, falls back to All, so the steps below can count on a tab in the table.
        type = type == Channel.UnitWar ? Channel.Guild : Array.Exists(s_tabs, tab => tab.Channel == type) ? type : Channel.All;
        // The function window goes with the field, so it is closed only if it is open and the new
        // tab is private or takes no words.
        if (GetTrans("chat_function_root") is { OwnActive: true } && (type == Channel.Private || !ChatInput.TakesWords(type)))
        {
            InitFunctionWindow(false);
        }
        SetActive("private_root", type == Channel.Private);
        SetBtnStatus(type);
        ShowWindowByType(type, isRefreshScrollview);
        HandleShowVoice(type);
    }

    /// <summary>For whoever comes to say something: there is a field to write in, and his keys go there and not to the hero.</summary>
    public void ShowWriting()
    {
        if (!ChatInput.TakesWords(m_curType))
        {
            // _writingType is either World, its first value, or a channel that passed TakesWords.
            // The switch has to come before BeginTyping, which needs the field to be there.
            SwitchChatType(_writingType, false);
        }
        m_chatInput.BeginTyping();
    }

    public void ShowGuildChat() => SwitchChatType(Channel.Guild, false);

    public void ShowTeamChat() => SwitchChatType(Channel.Team, false);

    /// <summary>
    /// Without a current voice channel the comparison is with null and fails, so the present tab is
    /// shown again.
    /// </summary>
    public void ShowHostChat() => SwitchChatType(RTVoiceChatSys.Instance.GetCurrentChannel()?.ChatType == Channel.Host ? Channel.Host : m_curType, false);

    /// <param name="type">The channel.</param>
    /// <param name="isRefreshScrollview">It is shown anew for another page.</param>
    public void ShowWindowByType(Channel type, bool isRefreshScrollview)
    {
        const int SayText = 400316;
        Chat.SetCanMoveScrollView(true);
        m_chatInput.ChangeChatChannelType(type);
        (m_lastChatType, m_curType) = (m_curType, type);
        // A channel that takes no words leaves the older value, so that ShowWriting can go back to
        // it.
        _writingType = ChatInput.TakesWords(type) ? type : _writingType;
        Chat.SetCurChatType(type);
        StopVoice();
        SetActive("read_num_root", false);
        // The roar tab always has it; the other tabs only where the version is neither oversea nor
        // Korean.
        SetActive("record_root", type == Channel.Roar || !(Version.Instance.CheckIsOversea() || Version.Instance.CheckIsKoreaChannel()));
        SetActive("btn_hornChoice", type == Channel.Roar);
        (m_scrollViewMoveHeight, var offset) = ListPlace(type);
        // A voice panel takes its height from the list and moves it down by as much: in the guild
        // room 645 - 130 = 515 with offset -130, for a team 645 - 80 = 565 with offset -80.
        ResetMsgScrollView(m_scrollViewMoveHeight, true, offset);
        SetChatChannelSelected(GetTrans(btn_privateRoleStr), false);
        // Opening a tab counts as reading it; RefreshUnreadMsgNum likewise gives the current
        // channel 0.
        SetChatChannelNewMsgInfo(TabOf(type), false, 0);
        ShowList(type != Channel.Private);
        if (type == Channel.Private)
        {
            // The private tab begins with its partners instead of the lines of a channel, so the
            // return skips the general hint and InitWindowChatItemByType.
            SetActive("chat_root", false);
            ProcessPrivateChatInfo();
            InitPrivateChatBtn();
            return;
        }
        m_chatInput.SetInputTextDefaultText(TextData.GetText(SayText));
        InitWindowChatItemByType(type, isRefreshScrollview);
    }

    public void SetBtnStatus(Channel type)
    {
        const float FillSeconds = 0.16f;
        if (type == Channel.VietnamAll)
        {
            SetActive("tab_postion", false);
        }
        var tab = TabOf(type);
        // The old tab is unmarked before the new one is marked. If both are the same node, the
        // reverse order would leave it unmarked.
        SetChatChannelSelected(m_curActiveBtnTrans, false);
        SetChatChannelSelected(tab, true);
        // The fill runs only when the tab really changes, so a refresh of the same tab does not
        // replay it.
        if (tab != m_curActiveBtnTrans && tab?.Find("ico_select") is { } look)
        {
            var fill = look.GetOrAdd<TweenFloat>();
            (fill.Duration, fill.Changed) = (FillSeconds, share => look.Get<Sprite>()?.FillAmount = share);
            fill.Restart();
        }
        m_curActiveBtnTrans = tab;
    }

    public void RefreshUnreadMsgNum(bool isInitEnd)
    {
        // The system tab and the tab of all channels carry no count.
        foreach (var (channel, name, _) in s_tabs.Where(tab => tab.Channel is not (Channel.ChatSystem or Channel.All)))
        {
            // The end of initialising and the current channel give 0. Private uses the counter
            // that Chat keeps, the others count the unread among the lines fetched: with Guild
            // open and 3 unread World lines, World shows 3 and Guild 0.
            var unread = isInitEnd || channel == m_curType ? 0
                : channel == Channel.Private ? Chat.unreadPrivateChatCount
                : Chat.GetChatDataList(channel, chatItemNum, true).Count(line => !line.isRead);
            SetChatChannelNewMsgInfo(GetTrans(name), unread > 0, unread);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetLabel(GetTrans("private_root", "selectTips"), TextData.GetText(62048));
        CreateList();
        m_chatInput = new(GetTrans("chat_root")!, true);
        m_chatInput.SetChannelTypeShow(Channel.World);
        m_chatInput.RegisterOnChangeCallBack(m_chatInput.DeletShareMsgCompletely);
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_ChangeCommander, () => IfOpen(() => m_chatInput.ChangeChatChannelType(m_curType)));
        events.AddHandler(Event.UI_Msg_ChangeChatSet, () => IfOpen(RefreshWindowByChatSet));
        // A missing second argument counts as false.
        events.AddHandler(Event.UI_Msg_SwitchChatType, (type, refreshes) => IfOpen(() => HandleSwitchChatType(type, refreshes == true)));
        events.AddHandler(Event.Init_chatWindow_End, () => IfOpen(() => m_chatInput.UpdateInputTextPos()));
        events.AddHandler(Event.UI_Msg_VipExpChange, OnMeans);
        events.AddHandler(Event.BagChange, OnMeans);
        events.AddHandler(Event.RefreshChatUIWindow, OnMeans);
        // OnLine makes its own test for an open window, because it also has to wait for
        // InitWindowByReq.
        events.AddHandler(Event.UI_Msg_ChatNewMsg, OnLine);
        events.AddHandler(Event.SendShareProMsg, OnPropShareBtnClick);
        HearOfRooms();
        InitFunctionWindow(false);
    }

    protected override void OnFrame()
    {
        m_chatInput?.ChatInputUpdate(m_curType);
        // With a field the input decides. Without one a true value lasts only until a key goes
        // down, and does not return until there is typing in a field again.
        _isWriting = m_chatInput?.HasField == true ? m_chatInput.IsTyping : _isWriting && !Input.AnyKeyDown;
        // Decoding counts as playing, so a blink that starts before the sound is ready is not cut
        // off.
        if (alphaTween != null && !Chat.IsPlaying() && !Chat.IsDecoding)
        {
            StopBlinking();
        }
        base.OnFrame();
    }

    /// <summary>
    /// When nothing matches, Find returns an empty tuple whose Name is null, and the result is null
    /// rather than an exception.
    /// </summary>
    private Node? TabOf(Channel type) => Array.Find(s_tabs, tab => tab.Channel == type).Name is { } name ? GetTrans(name) : null;

    private void NameTab(string tab, string name)
    {
        SetLabel(GetTrans(tab)?.Find("ico_select/txt_name"), name);
        SetLabel(GetTrans(tab)?.Find("ico_unselect/txt_name"), name);
    }

    /// <summary>The panel of a voice room takes its room above the lines.</summary>
    private (int Height, int Offset) ListPlace(Channel type) => type switch
    {
        Channel.ChatSystem or Channel.Recruit or Channel.All => (systemScrollViewHeight, 0),
        Channel.Guild when ShowsGuildRoom => m_guildState == GuildRoom ? (515, -130) : (418, -227),
        Channel.Team when ShowsTeamRoom => (565, -80),
        Channel.Host when HasRooms => (489, -156),
        _ => (scrollViewHeight, 0),
    };

    private void InitWindowDetail(int state)
    {
        m_chatInput.m_state = true;
        RefreshHorn();
        SetActive("btn_hornList", false);
        SendRoleIsOnlineReq(state);
        RefreshUnreadMsgNum(false);
        InitInputTrans();
        ShowVipFontSetting(false);
        SetActive("btn_hongbao", !Version.Instance.CheckIsPrePublish());
    }

    private void RefreshWindowByChatSet()
    {
        var switches = Chat.GetChatSets();
        foreach (var (channel, name, _) in s_tabs)
        {
            // A null key means the channel has no switch for receiving, and its eye is hidden.
            var (eye, key) = (GetTrans(name)?.Find("ico_receive"), channel == Channel.Recruit ? ChatSetKey.ReceiveRecruit : ChatSetKey.Receiving(channel));
            eye?.SetActive(key != null);
            // TryGetValue throws on a null key, so null is replaced first. A key absent from the
            // switches leaves the sprite unchanged.
            if (switches.TryGetValue(key ?? "", out var isOn))
            {
                LoadUISprite(eye, isOn ? "ico_chat_yan" : "ico_chat_biyan");
            }
        }
    }

    /// <summary>The button for bubbles and fonts takes the left end of the field.</summary>
    private void InitInputTrans()
    {
        var hasButton = IsVipSysOpen();
        SetActive(btnFontSetting, hasButton);
        SetActive(btnFontSetting?.Find("redPoint"), Chat.CheckShowEntryRedPoint());
        // The right edge of the visible text stays put: 126 + 184 / 2 = 218 with the button and
        // 106 + 224 / 2 = 218 without. Only the left edge moves, from -6 to 34, to make room.
        if (GetTrans("msg_input_root", "msg_input")?.Get<Panel>() is { } clip)
        {
            (clip.ClipCenter, clip.ClipSize) = (new(hasButton ? 126 : 106, 0), new(hasButton ? 184 : 224, 48));
        }
        GetTrans("bg_input")?.Get<Widget>()?.Width = hasButton ? 240 : 295;
        // Last, so that the text is placed by the new clip and width.
        m_chatInput.UpdateInputTextPos();
    }

    private void OnMeans() => IfOpen(() =>
    {
        InitInputTrans();
        RefreshHorn();
        m_chatInput.ShowAnew();
    });

    private void OnLine(CChatSys.ChatMessageItem line)
    {
        if (m_open && !m_firstEnterChatWindow)
        {
            OnNewLine(line);
        }
    }

    private void HandleSwitchChatType(Channel type, bool isRefreshScrollview)
    {
        // This and the next value are read before the switch redraws the private tab, so they tell
        // how things stood when the request came.
        var staysInTalk = type == Channel.Private && IsInTalk;
        var asked = type == Channel.Private && !staysInTalk ? Chat.OnlyUnreadPartner : 0;
        SwitchChatType(type, isRefreshScrollview);
        if (asked != 0)
        {
            // Set after the switch and before OpenPrivateRole, so that the talk opened is that of
            // the only partner with unread lines.
            m_select_privateChat_roleID = asked;
        }
        if (staysInTalk || asked != 0)
        {
            OpenPrivateRole();
        }
    }

    private void OnNewLine(CChatSys.ChatMessageItem line)
    {
        // An incoming private line from someone not listed as online shows that the list is out of
        // date.
        if (line is { m_chatType: Channel.Private, m_sendToRole: null } && !onLineRoleIds.Contains(line.m_roleId))
        {
            AskWhoIsOnline();
        }
        if (m_curType == Channel.Private)
        {
            // The id stays with the partner while his place in the list can change, so the place
            // is looked up anew.
            m_select_privateBtn_index = Chat.GetRoleIndexInList(m_select_privateChat_roleID);
            TellInputOfPartner();
            InitPrivateChatBtn();
            if (line is { m_chatType: Channel.Private, IsShunned: false })
            {
                ProcessShowPrivateNewMsg(line.Partner);
            }
        }
        else if (line is { m_chatType: not Channel.System, IsShunned: false })
        {
            // A line belongs to two lists, that of all channels and that of its own. Lines of
            // shunned players and of the System channel go to neither from here.
            ProcessNewMsg(Channel.All, line.m_chatType);
            ProcessNewMsg(line.m_chatType, line.m_chatType);
        }
        // Counted after the line has been handled, because the counts depend on which lines are
        // marked as read.
        RefreshUnreadMsgNum(false);
        if (m_curType == Channel.Roar)
        {
            RefreshSelectHorn(m_hornId);
        }
    }

    private void StopVoice()
    {
        Chat.StopPlayData();
        StopBlinking();
    }

    private void StopBlinking()
    {
        // Back to the start before it is disabled, or the icon would stay at whatever transparency
        // it had reached.
        alphaTween?.ResetToStart();
        alphaTween?.Enabled = false;
        alphaTween = null;
    }
}
