/*
 * Draws the latest chat lines on the main screen, runs the horn banners and keeps the countdown
 * rows. CreateModule finds the nodes and subscribes to events, and InitModule rebuilds the lines
 * at each opening. After that, events bring new lines through ProcessNewMsg, which uses
 * hasShown_MainCity to draw each line once between rebuilds. OnFrame moves the banners every frame
 * and does its slower work about once a second, including taking the next horn line from the queue
 * that CChatSys holds.
 */
using Line = Client.CChatSys.ChatMessageItem;

namespace Client;

/// <summary>The strip of the main screen: the last lines, the horns' banners, and the clocks of what is going on.</summary>
public sealed partial class PrimaryChatModule : SmallChatModuleRoot
{
    private Node? txt_test_content, red_point, m_rootTrans, m_guotanTrans, m_peachPartyTime, m_countryWar_time, m_timesContent, m_voiceTips,
        chat_item, roarTrans;
    private HornBanner smallHornTrans = null!, bigHornTrans = null!;
    /// <summary>
    /// Both are on the scale of Clock.RealTime, not seconds of the day, so they can be compared
    /// with it directly.
    /// </summary>
    private double m_guotanStartTime, m_guotanEndTime;
    /// <summary>
    /// Zero means there is nothing to count down.
    /// </summary>
    private long m_peachPartyEndTime;
    /// <summary>
    /// Time gathered since the last round of once-a-second work.
    /// </summary>
    private float countDownTime;

    private static CChatSys Chat => CChatSys.Instance;

    public override void Click(Node obj)
    {
        // The first case outranks the rest: on a PVP map every click but the one that folds the
        // voice buttons is refused with a tip. During the JingZhou battle, clicks on text and
        // names fail their guards and reach ClickVoice, which has no case for them.
        switch (obj.Name)
        {
            // What has unfolded must fold.
            case not "bg_blk" when MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP:
                ShowTips(EnumText.ET_NotFromHere);
                break;
            case "btn_more" or "chat_bg":
                GoToChatUI();
                break;
            case "txt_content" when !MapMgr.Instance.isJingZhouBattle():
                OnItemClick(obj);
                break;
            case "btn_sender_name" when !MapMgr.Instance.isJingZhouBattle():
                OnNameClick(obj);
                break;
            case "btn_games":
                GoogleMgr.ShowAchievementWindow();
                break;
            default:
                ClickVoice(obj);
                break;
        }
    }

    public void ShowRoarMsg(Line chatItem)
    {
        var (horn, isSmall) = (TableLoader.Instance.Find<ResItem>(chatItem.m_hornId), chatItem.m_hornId == HornData.Small);
        // Lines that are not horn messages, or whose horn is missing from the item table, are
        // dropped here.
        if (chatItem.m_chatType != ChatMessageType.Roar || horn == null)
        {
            return;
        }
        var (banner, test) = (isSmall ? smallHornTrans : bigHornTrans, GetTrans(roarTrans, "roar_test_txt"));
        // Only the big banner has its picture changed; for the small one the target is null.
        LoadUISprite(isSmall ? null : GetTrans("bigHorn", "horn"), horn.roarUI);
        // Writes the text into the banner's label, which the next statement reads back to measure,
        // so the two cannot be swapped.
        addFightMsgItem(banner.Line, chatItem, test);
        // Despite its name, the result of computeMsgColumnNum is used as a width: Show compares it
        // with the banner's own to decide whether the text must run. Show also restarts a banner
        // that is still up.
        banner.Show(CChatSys.computeMsgColumnNum(test, banner.Line.FindDeep("txt_content")!.Get<Label>()!.Text, RowNumPixel));
    }

    protected override void CreateModule()
    {
        (txt_test_content, red_point, m_rootTrans) = (Node.Find("strip/txt_content"), GetTrans("btn_more", "redpoint"), GetTrans("scroll_view_root"));
        (m_guotanTrans, m_peachPartyTime, m_countryWar_time) = (GetTrans("guotan_time"), GetTrans("peach_time"), GetTrans("countryWar_time"));
        m_timesContent = GetTrans("timesContent");
        m_voiceTips = GetTrans("voice");
        chat_item = GetTrans("single_root", "chat_item");
        roarTrans = GetTrans("roar");
        (smallHornTrans, bigHornTrans) = (new(GetTrans("smallHorn")!), new(GetTrans("bigHorn")!));
        CalcGuotanTime();
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_ChatNewMsg, OnLine);
        events.AddHandler(Event.UI_Msg_RefreshPrivateRedPoint, ShowUnreadWhispers);
        // This event rebuilds the whole strip, while the one below only adds lines not drawn yet.
        events.AddHandler(Event.UI_Msg_RefreshMainChatWindow, () => IfOpen(showChatMessage));
        events.AddHandler(Event.UI_Msg_RefreshChatMainCityMsg, line => IfOpen(() => ProcessNewMsg(line.m_chatType)));
        events.AddHandler(Event.UI_Msg_PlayVoiceMsg, OnVoiceLine);
        events.AddHandler(Event.UI_Msg_StopVoiceMsg, () => SetActive(m_voiceTips, false));
        events.AddHandler(Event.UI_Msg_Init_chatWindow_Opening, OnChatWindow);
        // Comes before any opening, because OpenVoiceControls relies on the nodes found here.
        CreateVoiceControls();
    }

    protected override void InitModule(bool isOpen, int state)
    {
        base.InitModule(isOpen, state);
        if (isOpen)
        {
            // Voice input is updated only while the strip is open, so each registration here is
            // paired with the removal in the other branch.
            windowRoot!.RegisterUpdate(UpdateInput);
            // Puts the red point back as the saved flag says, before the lines are drawn again.
            MarkWhispers(Chat.saveNetDataHasPrivate_Main);
            showChatMessage();
            m_peachPartyEndTime = GuildSys.Instance.PeachPartyEndTime;
            SetActive("btn_games", Version.Instance.CheckIsKoreaGoogle());
            OpenVoiceControls();
        }
        else
        {
            windowRoot!.UnRegisterUpdate(UpdateInput);
            // A banner cut off by closing is not put back in the queue; its line does not return.
            smallHornTrans.Hide();
            bigHornTrans.Hide();
        }
        ShowUnreadWhispers();
    }

    protected override void OnFrame()
    {
        if (!m_open)
        {
            return;
        }
        smallHornTrans.Update(Clock.Delta);
        bigHornTrans.Update(Clock.Delta);
        // Banners need every frame, the rest about one pass a second. The counter restarts at zero
        // instead of keeping the excess, so a pass comes slightly later than a full second.
        if ((countDownTime += Clock.Delta) < 1)
        {
            return;
        }
        countDownTime = 0;
        UpdateGuotanTime();
        UpdatePeachPartyTime();
        SetActive(m_countryWar_time, false);
        // Runs after the rows have been shown or hidden, so that they close up in the same pass.
        UpdateTimePos();
        UpdateShowHorn();
    }

    private void OnLine(Line line)
    {
        if (line.m_chatType == ChatMessageType.Private)
        {
            ShowUnreadWhispers();
        }
    }

    private void OnVoiceLine(string sender, ChatMessageType channel)
    {
        const int SpeaksText = 62049;
        // With an empty sender the voice tip stays as it was.
        if (sender.Length > 0)
        {
            SetLabelActive(m_voiceTips, TextData.GetText(SpeaksText, CChatSys.GetChannelLabel(channel), sender));
            // Places the rows at once instead of waiting for the next pass of OnFrame.
            UpdateTimePos();
        }
    }

    private void OnChatWindow(bool isOpen)
    {
        if (isOpen)
        {
            MarkWhispers(false);
        }
    }

    /// <summary>
    /// Starts over: empties the view, marks each line as not shown and draws them all. World is
    /// passed as the type so that old whispers drawn again do not light the red point.
    /// </summary>
    private void showChatMessage()
    {
        InitSmallChatWindowScrollView(m_rootTrans);
        Chat.getShowChatMainCityMsg().ForEach(line => line.hasShown_MainCity = false);
        ProcessNewMsg(ChatMessageType.World);
    }

    private void ProcessNewMsg(ChatMessageType type)
    {
        m_showChatDataList = Chat.getShowChatMainCityMsg();
        foreach (var line in m_showChatDataList.Where(line => !line.hasShown_MainCity))
        {
            // Set before the check for shunned senders, so that their lines are passed over once
            // and not looked at again with each new message.
            line.hasShown_MainCity = true;
            if (line.IsShunned)
            {
                continue;
            }
            addMsgItem(line, txt_test_content);
            // A whisper lights the red point only if the chat window is not open. No window
            // manager counts as not open.
            if (type == ChatMessageType.Private && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.chat_ui_window) != true)
            {
                MarkWhispers(true);
            }
        }
        SetActive("no_lines", m_chatItemToChatInfoDic.Count == 0);
    }

    /// <summary>
    /// Changes the saved flag and the red point together, so a strip opened later shows the same
    /// state.
    /// </summary>
    private void MarkWhispers(bool isMarked) => SetActive(red_point, Chat.saveNetDataHasPrivate_Main = isMarked);

    /// <summary>
    /// If Chat is null the comparison yields false and the point is hidden.
    /// </summary>
    private void ShowUnreadWhispers() => SetActive(chat_item?.Find("redPoint"), Chat?.unreadPrivateChatCount > 0);

    private void UpdateShowHorn()
    {
        // Both horns wait on the big banner alone. Once its reading time is over the next line may
        // replace it, even if its text is still running.
        if (!bigHornTrans.IsStanding && Chat.m_hornNeddShowMsgLs.TryDequeue(out var line))
        {
            ShowRoarMsg(line);
        }
    }

    /// <summary>The next of the day's two spans in which the country's tasks pay more.</summary>
    private void CalcGuotanTime()
    {
        // The end of each span is stored under the number after its start.
        const int FirstSpan = 501202, SecondSpan = 501204, Day = 86400;
        var now = (int)TimerSys.Instance.GetCurrentDate().TimeOfDay.TotalSeconds;
        // Takes the first span not yet over, or tomorrow's first. If the spans were 12:00 to 14:00
        // and 18:00 to 20:00, then 15:00 would give the second, and 21:00 the first with a day
        // added, starting 15 hours ahead.
        var (span, wait) = now < ConstantsData.GetIntValue(FirstSpan + 1) ? (FirstSpan, 0) : now < ConstantsData.GetIntValue(SecondSpan + 1) ? (SecondSpan, 0)
            : (FirstSpan, Day);
        // Turns midnight, today's or tomorrow's, into Clock.RealTime, to which the spans' seconds
        // of the day are then added.
        var midnight = Clock.RealTime - now + wait;
        (m_guotanStartTime, m_guotanEndTime) = (midnight + ConstantsData.GetIntValue(span), midnight + ConstantsData.GetIntValue(span + 1));
    }

    private void UpdateGuotanTime()
    {
        if (Clock.RealTime > m_guotanEndTime)
        {
            CalcGuotanTime();
        }
        // The end needs no test here, since a span that has passed was just replaced by the next
        // one.
        var m_isInGuotanTime = Clock.RealTime >= m_guotanStartTime;
        SetActive(m_guotanTrans, m_isInGuotanTime);
        if (m_isInGuotanTime)
        {
            SetLabel(m_guotanTrans?.Find("num"), TarvoTools.GetTimeStrHourMinSec((long)(m_guotanEndTime - Clock.RealTime)));
        }
    }

    private void UpdatePeachPartyTime()
    {
        // Time left is in whole seconds, and the row shows only while at least one remains.
        var (isOn, left) = (m_peachPartyEndTime > 0 && GuildSys.Instance.IsOpenPeachPartyFunction(), m_peachPartyEndTime - (long)Clock.RealTime);
        SetActive(m_peachPartyTime, isOn && left >= 1);
        if (isOn && left >= 1)
        {
            SetLabel(m_peachPartyTime?.Find("num"), TarvoTools.GetTimeStrMinSec(left));
        }
        else if (isOn)
        {
            // Zero turns isOn false from the next pass on, so the event below goes out once for
            // this end time and not every second.
            m_peachPartyEndTime = 0;
            EventSys.Instance.AddEventNow(Event.GuildPeachPartyGetInfo);
        }
    }

    private void UpdateTimePos()
    {
        for (int i = 0, shown = 0; i < m_timesContent!.ChildCount; i++)
        {
            if (m_timesContent.Children[i] is { OwnActive: true } row)
            {
                // Only visible rows are counted, so they stack without gaps at y -8, 17, 42 and so
                // on.
                row.LocalPosition = new(-10, (25 * shown++) - 8, 0);
            }
        }
    }

    private void GoToChatUI()
    {
        OpenWindow(TarvoWindowEnum.chat_ui_window);
        (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.chat_ui_window) as ChatMainWindow)?.ShowWriting();
        EventSys.Instance.AddEvent(Event.Init_chatWindow_End);
    }

    private void OnItemClick(Node gb)
    {
        // The row is two levels above the text, and its name is the key to its line. The line's
        // own action is tried first; the chat window opens only if that reports false.
        if (m_chatItemToChatInfoDic.TryGetValue(gb.Parent!.Parent!.Name, out var line) && !CChatSys.CallChatItemAction(gb, line))
        {
            GoToChatUI();
        }
    }

    private void OnNameClick(Node gb)
    {
        // The row is one level above the name here. Clicks on the player's own name, or on a row
        // with no known line, do nothing.
        if (!m_chatItemToChatInfoDic.TryGetValue(gb.Parent!.Name, out var line) || line.m_roleId == CAccMgr.Instance.RID)
        {
            return;
        }
        // There is no player behind such a line whose card could be shown, so the chat window
        // opens instead.
        if (line.m_chatType is ChatMessageType.System or ChatMessageType.ChatSystem || line.m_roleId == 0)
        {
            GoToChatUI();
            return;
        }
        // The number at the end of the row's name becomes the selection, or 0 if it has none,
        // before the card is shown.
        Chat.setCurSelectRoleId(TarvoUITools.NumberAfter(gb.Parent, ChatLines.RowName) ?? 0);
        Chat.ShowSenderCard(gb, line);
    }
}
