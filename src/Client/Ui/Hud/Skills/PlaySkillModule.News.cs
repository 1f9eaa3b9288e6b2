/*
 * Shows, hides and places the buttons that tell of mail, friends, whispers, packets, practice and
 * server level, and answers clicks on them. InitSideButtons draws them on opening, and HearNews
 * ties refresh methods to events. Counts pass through ShowCount, which ends in CloseRanks so that
 * the shown buttons close up. Timed buttons update through EverySecond, which has to be switched
 * off again. HandleSideClick picks the action by the node's name, so renaming a node in the
 * template cuts it off from its action.
 */
namespace Client;

/// <summary>The side buttons. Each stays hidden until its system has news.</summary>
public partial class PlaySkillModule
{
    private const string Tip = "goStrong_";

    private bool m_showGoStrongTips;
    private int m_serverLevelBreakthroughTimer = -1;
    /// <summary>
    /// What the rows of the open panel stand for; scroll items and clicks index into it, and it is
    /// emptied on closing.
    /// </summary>
    private List<GoStrongerGuide> m_goStrongGuideList = [];
    private TarvoLimitScrollView? m_goStrongScrollView;

    internal bool IsGrowListShown => GetTrans("intensify_tip") is { Active: true };

    private static ServerLevelBreakthroughSys ServerLevel => ServerLevelBreakthroughSys.Instance;

    private static bool IsDuelling => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP;

    /// <summary>
    /// Gives 0 without the script. The cast drops fractions, so 0.9 counts as nothing and the
    /// button hides.
    /// </summary>
    private static int PracticeExp => (int)(Script("RTCultivateSys")?.GetLuaDoubleData("GetPracticeResetExp") ?? 0);

    private bool TakesLetters => !MapMgr.Instance.isJingZhouBattle() && !IsDuelling && !MapMgr.Instance.IsWeaponKing() && !IsInLevel
        && CAccMgr.Instance.isRealUserInfo;

    public static bool IsShowServerLevelInfo() => !IsDuelling && !MapMgr.Instance.isOnlineJingZhouBattle() && !MapMgr.Instance.isMystery()
        && ServerLevel.m_isBreakthrough && ServerLevel.IsReachServerLevelShowCondition();

    public void InitNoticeBtn(int num) =>
        ShowCount("tongzhi_btn", !Version.Instance.m_isPrePublish && num != 0 && MapNoticeRule.Instance.CheckSysNoticeOpen()
            && CAccMgr.Instance.isRealUserInfo, num);

    /// <summary>
    /// The argument just helps decide whether the button shows; the number on it is read afresh
    /// from CEmailSys.
    /// </summary>
    public void InitYoujinaBtn(int num) => ShowCount("youjian_btn", num != 0 && TakesLetters, CEmailSys.Instance.getNotReadedMail());

    public void InitNewFriendBtn(int num) => ShowCount("newfriend_btn", num != 0 && TakesLetters, num);

    public void RefreshPrivateChatMsgNum() => ShowCount("siliao_btn", CChatSys.Instance.unreadPrivateChatCount > 0, CChatSys.Instance.unreadPrivateChatCount);

    public void RefreshSpecialRP()
    {
        // The id of a setting that holds the distance, not the distance itself.
        const int Gap = 911516;
        var (packet, chat) = (GetTrans("hongbao_btn")!, GetTrans("siliao_btn")!);
        var isShown = !Version.Instance.CheckIsPrePublish() && !RedPacketSys.Instance.m_specialRPHasLook
            && RedPacketSys.RedPacketPool.Instance.GetPoolList(RedPacketSys.RedPacketPool.Status.CanSend, RedPacketSys.RPSendPos.None)?.itemCount > 0;
        SetActive(packet, isShown);
        if (isShown)
        {
            SetActive(GetTrans(packet, "goldIcon"), RedPacketSys.Instance.CheckHasGoldRP());
            SetActive(GetTrans(packet, "normalIcon"), !RedPacketSys.Instance.CheckHasGoldRP());
            // The packet takes the whispers' place while they are hidden and shifts vertically by
            // the gap when they show.
            packet.LocalPosition = chat.LocalPosition + new Vector3(0, chat.OwnActive ? ConstantsData.GetValue(Gap) : 0, 0);
        }
        CloseRanks();
    }

    public void RefreshXiulian() =>
        InitXiulian(!IsDuelling && Script("RTCultivateSys")?.GetLuaBoolData("GetPracticeStatus") == true && PracticeExp > 0, WrapLargeNumber(PracticeExp));

    public void InitXiulian(bool status, string value)
    {
        SetActive("xiulian", status);
        SetLabel(GetTrans("xiulian", "label"), value);
        EventSys.Instance.AddEvent(Event.RefreshBreakthroughBtnPosition);
        // While the status is true, updateTimeLabel runs each second and comes back here; once the
        // value falls below 1 it passes false, which hides the button and ends the ticking.
        EverySecond(updateTimeLabel, status);
    }

    public void updateTimeLabel() => InitXiulian(PracticeExp >= 1, WrapLargeNumber(PracticeExp));

    public void RefreshServerLevelInfo()
    {
        var isShown = IsShowServerLevelInfo();
        RefreshTransServerLevelState(isShown);
        if (isShown)
        {
            UpdateServerLevelTiem();
            EverySecond(UpdateServerLevelTiem, true);
        }
    }

    public void RefreshTransServerLevelState(bool state)
    {
        SetActive("server_level", state);
        EventSys.Instance.AddEvent(Event.RefreshBreakthroughBtnPosition);
    }

    public void UpdateServerLevelTiem()
    {
        const int LeftText = 61492;
        if (ServerLevel.GetBreakthroughLastTime() is var left and > 0)
        {
            SetLabel(GetTrans("server_level", "label"), TextData.GetText(LeftText, [TarvoTools.SecTo_xx_xx_xx(left)]));
            // Each call moves the countdown on by one second, so how often it is called is part of
            // the clock. At 0 or less the label keeps its last text.
            ServerLevel.AddBreakthroughPassTime(1);
            RefreshServerLevelRedPoint();
        }
    }

    public void RefreshServerLevelRedPoint() => SetActive(GetTrans("server_level", "red"), ServerLevel.IsShowRedPoint());

    public void OnServerLevelBreakthrough()
    {
        if (!ServerLevel.IsReachServerLevelShowCondition())
        {
            return;
        }
        EverySecond(UpdateServerLevelTiem, false);
        RefreshTransServerLevelState(false);
        ShowBreakthroughBadge();
    }

    public void InitGoStrongBtn() => SetActive("tisheng_btn", !IsInLevel && StrengthenSys.Instance.CheckGoStrong());

    public void OnClickGoStrong(bool show)
    {
        const int Row = 50, Edge = 25, Least = 74, Most = 225;
        m_showGoStrongTips = show;
        m_goStrongGuideList = show ? StrengthenSys.Instance.GetGoStrongerGuideList() : [];
        var tips = GetTrans("intensify_tip");
        SetActive(tips, m_goStrongGuideList.Count > 0);
        if (m_goStrongGuideList.Count > 0)
        {
            // One row gives 75, four give 225, which still fits without dragging; five would need
            // 275, so the height stays at 225 and the list can be dragged.
            var height = (Row * m_goStrongGuideList.Count) + Edge;
            PlayTweensInChildren(tips, true);
            GetTrans(tips, "bg")!.Get<Widget>()!.Height = Math.Clamp(height, Least, Most);
            InitGoStrongScrollView(height > Most);
        }
    }

    public void InitGoStrongScrollView(bool canDrag)
    {
        // Built on first use and kept; later calls change just the dragging and the number of
        // rows, so m_goStrongGuideList must be filled before.
        if (m_goStrongScrollView == null)
        {
            var list = GetTrans("goStrong_scroll_view")!;
            m_goStrongScrollView = TarvoLimitScrollView.GetOrAddLimitScr(list);
            m_goStrongScrollView.Init(list, GetTrans("common_btn")!, InitGoStrongScrollViewItem, null, null, new(200, 46), new(1, 5),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_goStrongScrollView.SetCanDrag(canDrag);
        m_goStrongScrollView.InitItemCount(m_goStrongGuideList.Count, true);
    }

    public void InitGoStrongScrollViewItem(Node trans, int index)
    {
        // The name carries the row to HandleSideClick, which reads 2 back from "goStrong_2".
        trans.Name = Tip + index;
        SetLabel(trans.FindDeep("tlabel"), m_goStrongGuideList[index].mainText);
    }

    public void OnClickGoStrongJump(int index)
    {
        // Looked up before the panel closes, because closing empties the list. An index outside it
        // just closes the panel.
        if (m_goStrongGuideList.ElementAtOrDefault(index) is { } tip)
        {
            OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(tip.openfunctionadvandedID);
        }
        OnClickGoStrong(false);
    }

    /// <summary>It stays for its time, whatever page opens meanwhile.</summary>
    private void ShowBreakthroughBadge()
    {
        // Without the condition the time is 0 and the badge stays off.
        var (badge, seconds) = (GetTrans("serverLv_complete"), ServerLevel.IsReachServerLevelShowCondition() ? ServerLevel.NewsLeft : 0);
        SetActive(badge, seconds > 0);
        SetLabel(GetTrans(badge, "num"), ServerLevel.m_serverLevel);
        // A timer still running from an earlier call would hide the badge before its new time is
        // up.
        TimerSys.Instance.RemoveTimerEvt(m_serverLevelBreakthroughTimer);
        m_serverLevelBreakthroughTimer = TimerSys.Instance.AddTimerEventByLeftTime(() => SetActive(badge, false), seconds);
    }

    private static LuaSystemRoot? Script(string name) => LuaRootSys.Instance?.GetLuaSystem(name);

    private void ShowCount(string button, bool isShown, int count)
    {
        SetActive(button, isShown);
        SetLabel(GetTrans(button, "label_num"), $"{count}");
        // Comes after the button is switched, since CloseRanks reads which ones are active.
        CloseRanks();
    }

    /// <summary>Buttons above the chat leave no gap for those that are hidden. Whispers and the packet share the first place.</summary>
    private void CloseRanks()
    {
        const int Step = 62;
        var chat = GetTrans("siliao_btn")!;
        // Place 0 is free for the others only when both whispers and packet are hidden. With a
        // packet, mail and a friend request, mail stands 62 and the request 124 to the right of
        // the whispers' position, which serves as the origin even when that button is hidden.
        var place = chat.OwnActive || GetTrans("hongbao_btn")!.OwnActive ? 1 : 0;
        foreach (var name in (ReadOnlySpan<string>)["tongzhi_btn", "youjian_btn", "newfriend_btn"])
        {
            if (GetTrans(name) is { OwnActive: true } button)
            {
                button.LocalPosition = chat.LocalPosition + new Vector3(Step * place++, 0, 0);
            }
        }
    }

    /// <summary>
    /// To stop an action, pass the very method that was started, as InitXiulian does with
    /// updateTimeLabel; a fresh lambda would be a different delegate.
    /// </summary>
    private void EverySecond(Action action, bool isOn)
    {
        if (isOn)
        {
            windowRoot!.RegisterPerSecondUpdate(action);
        }
        else
        {
            windowRoot!.UnRegisterPerSecondUpdate(action);
        }
    }

    private void InitSideButtons(bool isOpen)
    {
        SetActive("serverLv_complete", false);
        // Switched both ways, so closing also ends the check; the refreshes below are for opening.
        EverySecond(InitGoStrongBtn, isOpen);
        if (!isOpen)
        {
            return;
        }
        RefreshPrivateChatMsgNum();
        RefreshSpecialRP();
        InitNewFriendBtn(FriendSys.Instance.GetfriendNum());
        // Passes 0 when there is no red point, which hides the button whatever the number of
        // unread mails.
        InitYoujinaBtn(CEmailSys.Instance.checkRedPoint() ? CEmailSys.Instance.getNotReadedMail() : 0);
        RefreshServerLevelInfo();
        ShowBreakthroughBadge();
        InitGoStrongBtn();
        OnClickGoStrong(false);
        // A script that is not there leaves its icon as it is.
        if (Script(Limited) is { } limited)
        {
            SwitchLimitTimeGuideIco(limited.GetLuaBoolData("GetIsShow"));
        }
        if (Script(Pushed) is { } pushed)
        {
            SwitchPushStoreIco(pushed.GetLuaBoolData("GetIsInShow"));
        }
    }

    private void HandleSideClick(Node button)
    {
        switch (button.Name)
        {
            case "tisheng_btn" or "ExitShield":
                // A click on "tisheng_btn" toggles the panel, while "ExitShield" just closes it.
                OnClickGoStrong(button.Name == "tisheng_btn" && !m_showGoStrongTips);
                break;
            case "closeFujiang":
                SetActive("fujiangzhaohuan", false);
                break;
            case "tongzhi_btn":
                OpenWindow(TarvoWindowEnum.notice_ui_window, name: "notice_ui_window");
                break;
            case "youjian_btn":
                OpenWindow(TarvoWindowEnum.Email_ui_window, name: "Email_ui_window");
                break;
            case "newfriend_btn":
                OpenWindow(TarvoWindowEnum.FriendApplication_ui_window);
                break;
            case "siliao_btn":
                OpenWindow(TarvoWindowEnum.chat_ui_window);
                EventSys.Instance.AddEvent(Event.UI_Msg_SwitchChatType, ChatMessageType.Private, null);
                break;
            case "hongbao_btn":
                OpenWindow(TarvoWindowEnum.hongbao_special_ui_window);
                // Must be set before the refresh, which hides the packet once it has been looked
                // at.
                RedPacketSys.Instance.m_specialRPHasLook = true;
                RefreshSpecialRP();
                break;
            case "xiulian":
                OpenWindow(TarvoWindowEnum.rtCultivate_ui_window);
                break;
            case "bangzhan":
                GuildSys.Instance.PullGuildWildListData(3);
                break;
            case "server_level":
                // The window opens when the request calls back, not directly from the click.
                ServerLevel.ReqServelLevelInfo(() => OpenWindow(TarvoWindowEnum.LevelLimit2_ui_window));
                break;
            case "serverLv_complete":
                SetActive(button, false);
                ServerLevel.HaveSeenNews();
                OpenWindow(TarvoWindowEnum.serverLv_complete_ui_window);
                break;
            case "xianshi_btn":
                OpenLimitTimeWindow();
                break;
            case "libao_btn":
                OpenLimitLevelWindow();
                break;
            case "xianshi_push":
                OpenWindow(TarvoWindowEnum.push_ui_window);
                break;
            // Catches the rows of the strengthening panel; a name with the prefix but no number
            // behind it does nothing.
            case var name when name.StartsWith(Tip, StringComparison.Ordinal) && int.TryParse(name.AsSpan(Tip.Length), out var index):
                OnClickGoStrongJump(index);
                break;
        }
    }

    private void HearNews()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_RefreshNewFriendBtn, () => InitNewFriendBtn(FriendSys.Instance.GetfriendNum()));
        events.AddHandler(Event.UI_Msg_EmailNewMsg, InitYoujinaBtn);
        events.AddHandler(Event.UI_Msg_RefreshPrivateNum, OnWhispers);
        events.AddHandler(Event.RefreshSpecialRedPacket, OnSpecialPacket);
        events.AddHandler(Event.OnServerLevelInfoChange, RefreshServerLevelInfo);
        events.AddHandler(Event.ServerLevelBreakthroughComplete, OnServerLevelBreakthrough);
        // The event says whether to hide, the method whether to show, hence the negation.
        events.AddHandler(Event.UI_Msg_HideOrShowPlayUI, isHidden => ShowPlayUI(!isHidden));
        events.AddHandler(Event.EndCreateScene, RefreshXiulian);
        events.AddHandler(Event.UI_Msg_UpdateXiulianIcon, RefreshXiulian);
        events.AddHandler(Event.UI_Msg_refreshNoticeBtn, InitNoticeBtn);
        events.AddHandler(Event.LimitTimeGuide, SwitchLimitTimeGuideIco);
        events.AddHandler(Event.SwitchPushStoreIcon, SwitchPushStoreIco);
        events.AddHandler(Event.MysteryRefreshAnchor, AnchorBottomBar);
    }

    private void OnWhispers()
    {
        // Whispers go first, because the packet's position depends on whether their button shows.
        RefreshPrivateChatMsgNum();
        RefreshSpecialRP();
    }

    private void OnSpecialPacket()
    {
        // Clears the mark left by the last click, or the refresh would keep the new packet hidden.
        RedPacketSys.Instance.m_specialRPHasLook = false;
        RefreshSpecialRP();
    }

    /// <summary>
    /// The result stars go out either way. When showing, AnchorBottomBar is handed along with the
    /// animations as a callback; when hiding, none is.
    /// </summary>
    private void ShowPlayUI(bool isShown)
    {
        SetActive(windowRoot!.TryGetTrans("3stars_result"), false);
        SetActive("bottom_tongzhi", isShown);
        SetActive(windowRoot.TryGetTrans("buffNewIcon"), isShown);
        (windowRoot as HandlePrimaryWindow)?.PlayFightAnimations(isShown, "", isShown ? AnchorBottomBar : null);
    }

    private void AnchorBottomBar() => GetTrans("bottom_tongzhi")?.Get<CornerAnchor>()?.UpdateNow();
}
