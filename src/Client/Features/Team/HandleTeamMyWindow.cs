/*
 * Shows the places of the player's team with its target, levels and buttons, and turns clicks into
 * requests to Teams. InitWindowDetail draws it all on opening; after that HandleSysPush redraws
 * what a team event touches, and closes the window when the player has no team any more.
 * CreateWindow registers that handler, which therefore checks m_open before it draws.
 * InitOtherInfo stores the target's row, from which InviteBody learns where to set out for.
 */
namespace Client;

/// <summary>The player's own team: its five places, its plan, and what can be done with it.</summary>
public sealed class HandleTeamMyWindow : TeamWindow
{
    private ResTeamCreate? m_target;
    private Node? m_tipsTrans;

    private static bool m_isHost => Teams.IsLeader;

    /// <summary>Asks whether the player wants to leave his team.</summary>
    public static void QuitTeam()
    {
        const int Question = 5148;
        (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = ((int)EnumText.ET_CardSure, (int)EnumText.ET_CardCancel);
        // The button texts set above are static fields of HandleErrorWindow, so the question has
        // to be opened after them.
        HandleErrorWindow.Ask(TextData.GetText(Question), () => Teams.HandleQuiteTeam1(
            () =>
            {
                // A static method has no window at hand, so it goes through the manager. The voice
                // channel changes only if the current one is the team's; a player in another
                // channel stays there.
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.newteam_teaminfo_ui_window, false);
                if (RTVoiceChatSys.Instance.GetCurrentChannel()?.ChatType == ChatMessageType.Team)
                {
                    RTVoiceChatSys.Instance.EnterChannel(ChatMessageType.Silent);
                }
            },
            () => OpenWindow(TarvoWindowEnum.newteam_teaminfo_ui_window)));
    }

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: false, fullCoverage: false, sysWindow: false, -1);
        base.InitWindow(open, state);
        if (open)
        {
            Count(2802110);
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        const int FullText = 1600035;
        // A click on anything puts the tips away first.
        SetActive(m_tipsTrans, false);
        switch (obj.Name)
        {
            case "btn_close":
                Count(2802111);
                TaskSys.Instance.m_isCurrentTaskUseFeiXie = false;
                break;
            case "btn_leave":
                Count(2802115);
                QuitTeam();
                break;
            case "title_world":
                Count(2802114);
                InviteWorld();
                break;
            case "cross":
                InviteMember();
                break;
            case "matching":
                Count(2802116);
                // To look for members is to make the team public: this passes false for private,
                // and cancel passes true. A full team has no place to offer and gets the tip.
                if (Teams.IsTeamFull())
                {
                    ShowTips(FullText);
                }
                else
                {
                    SettingPrivateTeam(false);
                }
                break;
            case "cancel":
                SettingPrivateTeam(true);
                break;
            case "btn_setting":
                Count(2802113);
                SettingTeam();
                break;
            case "frame":
                InviteOrShowTips(obj);
                break;
            case "InviteBody":
                Count(2802117);
                InviteBody();
                break;
            case "followLeader":
                ChangeFollowSTate();
                break;
        }
    }

    protected override void CreateWindow()
    {
        const int SetOutText = 1600021;
        base.CreateWindow();
        m_tipsTrans = TryGetTrans("tips");
        SetLabel(GetTrans("InviteBody"), TextData.GetText(SetOutText));
        EventSys.Instance.AddHandler(Event.Team_UI_MSG, HandleSysPush);
    }

    /// <summary>
    /// No callback is given; the button's label is redrawn when UpdateFollowState reaches
    /// HandleSysPush.
    /// </summary>
    private static void ChangeFollowSTate() => Teams.EnableTeamFollow(!Teams.IsFollowTeamLeader, null);

    private static void InviteMember() => OpenWindow(TarvoWindowEnum.newteam_invite_ui_window);

    private static void SettingTeam()
    {
        if (m_isHost)
        {
            OpenWindow(TarvoWindowEnum.newteam_setting_ui_window, Teams.TeamInfo!.instID);
        }
    }

    private static void InviteOrShowTips(Node clicked)
    {
        // The clicked frame lies two levels below its place, whose name, such as member2, yields
        // the index.
        if (NumberAfter("member", clicked.Parent?.Parent) is not (>= 0 and var index))
        {
            return;
        }
        // An empty place leads to the invitation, another member's to the panel beside him, and
        // the player's own does nothing. No list is passed, so the panel's position is not
        // corrected for drift.
        if (Teams.TeamInfo?.members.ElementAtOrDefault(index) is not { } member)
        {
            InviteMember();
        }
        else if (member.rid != CAccMgr.Instance.RID)
        {
            HandleTeamMemberTipsWindow.InitAndShowMemberTips(index, clicked, null, null);
        }
    }

    private void InitWindowDetail()
    {
        // InitMemebers and InitMatchBtn read TeamInfo without a null check, so they may run only
        // when there is a team.
        if (TeamOrClose() != null)
        {
            InitMemebers();
            InitOtherInfo();
            InitMatchBtn();
        }
    }

    private void InitMemebers()
    {
        // Walks the places and not the members, so that a place beyond the list gets null and
        // shows its add sign. With three members in five places, member3 and member4 are drawn
        // empty.
        for (var index = 0; index < Teams.MaxTeamMemeberCount; index++)
        {
            InitMemeber(GetTrans($"member{index}"), Teams.TeamInfo!.members.ElementAtOrDefault(index));
        }
    }

    private void InitMemeber(Node? slot, TeamPVEMember? member)
    {
        SetActive(GetTrans(slot, "wanjia"), member != null);
        SetActive(GetTrans(slot, "add"), member == null);
        // For an empty place the comparison with null is false, so the sign is off there. For a
        // member it shows until his goback_end_time has passed.
        SetActive(GetTrans(slot, "ico_return"), member?.goback_end_time > (long)TimerSys.Instance.GetCurrentDoubleTime());
        if (member == null)
        {
            return;
        }
        SetSprite(GetTrans(slot, "ico"), GetHeadByAvatar(member.avatar, false));
        SetLabel(GetTrans(slot, "label_level"), member.level);
        SetLabel(GetTrans(GetTrans(slot, "bg1"), "txt"), member.fight);
        SetLabel(GetTrans(slot, "member_name"), TextMarkup.Defuse(member.name));
        // Marks a member whose zone is not the player's current one.
        SetActive(GetTrans(slot, "Subscript"), member.zid != CNetSys.Instance.getCurZoneNode()?.sid);
        SetLabel(TryGetTrans(slot, "label2"), "");
        SetActive(GetTrans(slot, "team_leader_flag"), member.rid == Teams.TeamInfo!.leader);
        // A member who is away turns grey, but his place is not made untouchable.
        SetGray(GetTrans(slot, "wanjia"), member.status == TeamSys.Away, untouchable: false);
    }

    private void InitOtherInfo()
    {
        if (Teams.TeamInfo is not { } team)
        {
            return;
        }
        // Kept for InviteBody, which does nothing while it is null. Without a row the method ends
        // here, and the labels and buttons below keep their last state.
        if ((m_target = Teams.GetTeamCreateByInstID(team.instID)) is not { } row)
        {
            Log.Error("InitOtherInfo m_target is null!");
            return;
        }
        SetLabel(GetTrans("target_name"), row.name);
        SetLabel(TryGetTrans("labelTarget"), row.name);
        SetLabel(GetTrans("level_range"), $"{team.minLv}-{team.maxLv}");
        SetActive("btn_setting", m_isHost);
        SetActive("title_world", m_isHost);
        // Tests the same four fields as InviteBody, so the button appears only when the target has
        // somewhere to go.
        SetActive("InviteBody", m_isHost && (row.task > 0 || row.mapID > 0 || row.directMapID > 0 || row.battleID > 0));
        InitFollowBtn();
    }

    /// <summary>Each of the two buttons leads to the other's state.</summary>
    private void InitMatchBtn()
    {
        // A leader with a private team sees matching, which opens it; with a public one he sees
        // cancel, which closes it. The others see neither.
        SetActive("matching", m_isHost && Teams.TeamInfo!.privTeam);
        SetActive("cancel", m_isHost && !Teams.TeamInfo!.privTeam);
    }

    private void InitFollowBtn()
    {
        const int FollowText = 78017, StopText = 78018;
        // The label names what a click will do, not how things stand: one who follows reads the
        // text for stopping.
        SetLabel(GetTrans("followLeader", "label"), TextData.GetText(Teams.IsFollowTeamLeader ? StopText : FollowText));
        SetActive("followLeader", !m_isHost);
    }

    private void SettingPrivateTeam(bool isPrivate)
    {
        const int NotLeaderText = 77005;
        // The lead is checked at the moment of the request too, and one who does not hold it gets
        // a tip instead.
        if (m_isHost)
        {
            Teams.HandleSettingPrivateTeam(isPrivate, InitMatchBtn, InitWindowDetail);
        }
        else
        {
            ShowTips(NotLeaderText);
        }
    }

    private void InviteWorld() =>
        AskToRecruit(() => Teams.HandleSettingPrivateTeam(false, () => Teams.HandleInviteMemeberInWorld(null, InitWindowDetail), null));

    /// <summary>Sets out for the target.</summary>
    private void InviteBody()
    {
        if (m_target is not { } row)
        {
            return;
        }
        // The four checks do not exclude each other, so a row with several fields set runs each of
        // them in this order. A task or a mapID closes this window first, while directMapID and
        // battleID leave it open.
        if (row.task > 0)
        {
            CloseSelf();
            ClickParentTask(row.task);
        }
        if (row.mapID > 0)
        {
            CloseSelf();
            OnlineFuBenSys.Instance.PreEnterOnlineFuBen(row.mapID, Teams.GetInstIdByMapId(row.mapID), false, null, false);
        }
        if (row.directMapID > 0)
        {
            OnlineFuBenSys.Instance.PreEnterOnlineFuBen(row.directMapID, Teams.GetInstIdByDirectMapId(row.directMapID), false, null, false);
        }
        if (row.battleID > 0)
        {
            OpenWindow(TarvoWindowEnum.battle_ui_window, 1, row.battleID, name: "battle_ui_window");
        }
    }

    private void HandleSysPush(TeamEvent what, object? about)
    {
        if (!m_open)
        {
            return;
        }
        // Stands before the switch because the redraws need a team. The player's own leaving is
        // recognised by his ID, even if HasTeam should still be true.
        if (!Teams.HasTeam() || (what is TeamEvent.QuiteTeam && (about as TeamPVEMember)?.rid == CAccMgr.Instance.RID))
        {
            CloseSelf();
            return;
        }
        switch (what)
        {
            case TeamEvent.SomeBodyJoinMyTeam:
                InitMemebers();
                InitMatchBtn();
                break;
            // Here someone else has left. An event that brings no member along is ignored.
            case TeamEvent.QuiteTeam when about is TeamPVEMember:
                InitMemebers();
                InitOtherInfo();
                break;
            case TeamEvent.UpdateTeamInfo or TeamEvent.UpdateTeamLeader:
                // A new leader moves the flag and changes which buttons are shown, so everything
                // is drawn again.
                InitWindowDetail();
                break;
            case TeamEvent.UpdateFollowState:
                InitFollowBtn();
                break;
        }
    }
}
