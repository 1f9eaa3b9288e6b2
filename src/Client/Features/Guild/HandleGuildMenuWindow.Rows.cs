/*
 * Fills the rows of the guild panel's lists and leads clicks on them to the right action. The list
 * controls call the Refresh...Item methods with an index; these draw the entry and put its id,
 * behind a prefix, into the row's name. A click reads the id back from the name of the node or its
 * parent, so a row must be named before it can react. OnItemClicked takes the general clicks and
 * passes buttons inside rows to OnMemberItemClicked. A drill invitation may need a journey or
 * leaving a team first, after which OnXiWuItemClicked starts over.
 */
namespace Client;

/// <summary>The rows of members, applicants and activities, and where a click on them leads.</summary>
public sealed partial class HandleGuildMenuWindow
{
    private const string MemberRow = "member_", ApplicantRow = "approval_", ActivityRow = "menu_", Light = "[f8f4cc]", Yellow = "[fff99b]";
    private const int PowerShortFrom = 1000000;

    /// <summary>
    /// Filled in CreateWindow, filtered and sorted by order. RefreshMenuItem indexes it directly,
    /// so the count given to the activity list must be the count of this list.
    /// </summary>
    private List<ResGuildActivity> m_datas = [];

    /// <summary>
    /// A logout_time below 1 stands for online; RefreshMemberItem makes the same test, so both must
    /// change together.
    /// </summary>
    public static int GetOnlineCount(List<GuildMember> members) => members.Count(member => member.logout_time < 1);

    public void ShowActivityScrollView() => RefreshMenuScrollView();

    /// <summary>
    /// Takes from members the count of rows and the label, such as 12/40; the rows themselves are
    /// read from Guilds in RefreshMemberItem.
    /// </summary>
    public void RefreshMemberScrollView(List<GuildMember> members, GuildMineInfo own, bool isPushed)
    {
        _members?.InitItemCount(members.Count);
        SetLabelActive(GetTrans("OnlineNum"), $"{GetOnlineCount(members)}/{members.Count}");
    }

    public void RefreshApprovalScrollView(List<GuildApplicant>? applicants, GuildMineInfo? own, bool isPushed)
    {
        // A null list becomes an empty one, and the copy keeps the count and the indexed items in
        // step if the caller's list changes later.
        List<GuildApplicant> shown = [.. applicants ?? []];
        _approvals?.GetScrollView([new(0, shown.Count, (row, i) => RefreshApprovalItem(row, i, shown[i]))]);
        SetApprovalNote(shown.Count);
        Show(GetTrans("check_window"), "Character", shown.Count < 1);
        SetGray(GetTrans("check_window", "refuseBtn"), shown.Count < 1);
        SetGray(GetTrans("check_window", "allOK"), shown.Count < 1);
    }

    /// <summary>
    /// Works in passes until the player stands in the drill area without a team. That pass sends
    /// the invitation; the others ask first, leave the team or travel, and then run this method
    /// again, so the conditions are checked afresh.
    /// </summary>
    private static void OnXiWuItemClicked(long rid)
    {
        const int Title = 2512022, GoText = 2512023, LeaveText = 2512045, LeaveAndGoText = 2512046, SetOffText = 2512004;
        var (me, teams) = (CAccMgr.Instance.RID, TeamSys.Instance);
        if (MarriageSys.Instance.CheckInParade(true) || Guilds.DescribeDrill(me, rid, 0) == null)
        {
            return;
        }
        var isThere = Guilds.CheckInSelfGuildLord() && Guilds.CheckInGuildXiwuArea();
        if (isThere && !teams.HasTeam())
        {
            MutexSys.Instance.ResolveSysMutex(MutexFlag.XiWu, Invite);
            return;
        }
        HandleErrorWindow.m_footStr = "";
        // A player who is there must have a team at this point, because the teamless case has
        // returned above. Away from the area, the text depends on whether a team has to be left
        // first.
        HandleErrorWindow.Ask(TextData.GetText(isThere ? LeaveText : teams.HasTeam() ? LeaveAndGoText : GoText), () =>
        {
            // Tested again on the answer, as the team may have changed while the question was
            // open. With a team, Go becomes the callback of leaving it.
            if (teams.HasTeam())
            {
                teams.HandleQuiteTeam1(Go, null);
            }
            else
            {
                Go();
            }
        }, null, TextData.GetText(Title));

        // The time in the answer goes into a second DescribeDrill, and the confirmation opens if
        // that yields a pair.
        void Invite() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_INVITE, new() { guildXiwuInviteReq = new() { rid = rid } }, answer =>
        {
            if (answer.body?.guildXiwuInvite is { } invitation && Guilds.DescribeDrill(me, rid, invitation.time) is { } pair)
            {
                OpenWindow(TarvoWindowEnum.guild_xiwu_confirm_ui_window, 0, pair);
            }
        });

        // isThere keeps its value from the click. If true, leaving the team was the missing step
        // and the method runs again at once; otherwise the rerun is handed to the journey as its
        // callback.
        void Go()
        {
            if (isThere)
            {
                OnXiWuItemClicked(rid);
                return;
            }
            ShowTips(SetOffText);
            TaskSys.Instance.SetCurrentTask(null);
            Guilds.GoToGuildLord(Guilds.GetRandomXiwuArea(), () => OnXiWuItemClicked(rid), 0, "", false);
        }
    }

    /// <summary>
    /// The icon sits directly under its row, so the parent's name holds the rid.
    /// </summary>
    private static void AskToDrill(Node icon)
    {
        if (IdAfter(MemberRow, icon.Parent) is { } rid && Guilds.CheckInXiWuList(rid))
        {
            OnXiWuItemClicked(rid);
        }
    }

    /// <summary>
    /// The own row opens the guild's task window without a request; for another member the answer
    /// decides between the help window and a tip.
    /// </summary>
    private static void ShowHelpTasks(int rid)
    {
        Count(1203101);
        if (rid == CAccMgr.Instance.RID)
        {
            TaskSys.OpenGuildTaskWindow();
            return;
        }
        TaskSys.Instance.GetAskHelpTasks(rid, answer =>
        {
            if (TaskSys.Instance.CanGuildHelpWindowOpen(answer))
            {
                OpenWindow(TarvoWindowEnum.guildTaskHelp_ui_window, rid, name: "guildTaskHelp_ui_window");
            }
            else
            {
                ShowTips(EnumText.ET_OthersHelped);
            }
        });
    }

    private void RefreshMemberItem(Node row, int index)
    {
        // An index past the end leaves the row untouched, which covers a list that shrank after
        // its count was set.
        if (Guilds.GetMyGuildMemberList().ElementAtOrDefault(index) is not { } member)
        {
            return;
        }
        // Without own data the job becomes int.MaxValue, so both conditions for btn_pass below
        // fail and the button stays hidden.
        var (isOnline, commands, own) = (member.logout_time < 1, Guilds.isCommander(member.rid), Guilds.getGuildMineInfo()?.job ?? int.MaxValue);
        var (words, figures) = isOnline ? (Light, Yellow) : ("", "");
        row.Name = MemberRow + member.rid;
        SetGrayApplyGradient(row, !isOnline, false, false, true);
        WriteRank(row, "name_label", member.touxian_id);
        Write(row, "name_label", words + TextMarkup.Defuse(member.name));
        Write(row, "grade_label", figures + member.level);
        // A commander with job 3 to 6 shows the commander text in place of the title; with job 2
        // the title stays.
        Write(row, "duty_label",
            words + (commands && member.job is >= 3 and < 7 ? TextData.GetText(EnumText.ET_GuildTZ) : GuildSys.GetTitleText(member.job)));
        Write(row, "fighting_label", figures + GetShowNumber(member.fight, PowerShortFrom));
        Write(row, "register_label", words + TarvoTools.GetTimeStr(member.logout_time));
        Write(row, "contribution_label", figures + GetShowNumber(member.contribute, ShortFrom));
        Show(row, "ico_return", Math.Round(TimerSys.Instance.GetCurrentDoubleTime()) < member.goback_end_time);
        Show(row, "help_icon", member.is_hold_help == 1);
        // Viewers below 3 see the button on members with a larger job number, and viewer 3 sees it
        // on job 4 alone: own 2 with member 3 shows it, own 3 with member 5 does not.
        Show(row, "btn_pass_NOGRAY", (member.job > own && own < 3) || (own <= 3 && member.job == 4));
        Show(row, "Martial_icon2", Guilds.CheckInXiWuList(member.rid));
        Show(row, "ico_tz", commands);
        if (Tables.Find<ResAvatar>(member.avatar) is { } looks)
        {
            SetGender(TryGetTrans(row, "gender"), looks.sex);
        }
        // Leaves active the badge whose name matches the job, such as ico_4 for job 4, and turns
        // its siblings off.
        foreach (var badge in TryGetTrans(row, "icoContent")?.Children ?? [])
        {
            badge.SetActive(badge.Name == $"ico_{member.job}");
        }
    }

    /// <summary>
    /// Without the delegate the approval page does not open. The current list is set before the
    /// call, so a refresh started by it already sees GSVT_Approval.
    /// </summary>
    private void OnCheckClicked()
    {
        if (m_onCheckClicked != null)
        {
            SetActive("check_window", true);
            PlayTweenAnim(GetTrans("check_window"));
            _approvals?.ResetScrollView(true);
            m_curScrollView = GuildScrollViewType.GSVT_Approval;
            m_onCheckClicked(false);
        }
    }

    private void SetApprovalNote(int count)
    {
        const int WaitingText = 100342;
        Write(GetTrans("check_window"), "note", $"[19d42b]{count}[d1ddec]{TextData.GetText(WaitingText)}");
        Show(GetTrans("check_window"), "note", count > 0);
    }

    private void RefreshApprovalItem(Node row, int index, GuildApplicant applicant)
    {
        row.Name = ApplicantRow + applicant.rid;
        WriteRank(row, "name_label", applicant.touxian_id);
        Write(row, "name_label", Light + TextMarkup.Defuse(applicant.name));
        Write(row, "grade_label", Light + applicant.level);
        Write(row, "fighting_label", Yellow + GetShowNumber(applicant.fight, PowerShortFrom));
        Write(row, "register_label",
            Light + (HandleGuildLogWindow.IsDayFirst ? HandleGuildLogWindow.TimeText(applicant.atime, true) : TarvoTools.GetTimeStr(applicant.atime)));
        Show(row, "bg", index % 2 == 0);
    }

    private void RefreshMenuItem(Node row, int index)
    {
        const int BeginsText = 100807, Later = 3;
        var entry = m_datas[index];
        var isOpen = Guilds.CheckGuildFunctionOpen((GuildMenuType)entry.ID, false);
        // Not null when the function is open and its campaign has periods but is not in time now;
        // the row then shows a starting time.
        var hours = isOpen && Tables.Find<ResCampaign>(entry.time) is { time.Count: > 0 } activity && !DailySys.Instance.IsInTime(activity) ? activity : null;
        row.Name = ActivityRow + entry.ID;
        SetGray(row, !isOpen, false);
        ShowPatronHint(row, entry.ID == (int)GuildMenuType.XiWu ? WrapSys.GetCurVIP() : null);
        SetSprite(GetTrans(row, "icon1"), entry.icon);
        Write(row, "degree", Guilds.GetGuildActTimeStr(entry));
        Write(row, "huizhangkaiqi_NOGRAY", Guilds.GetGuildOpenStr(entry));
        Write(row, "content", "[FFF99B]" + entry.describe);
        Write(GetTrans(row, "icon"), "label", "[F8F4CC]" + TextMarkup.Defuse(entry.name));
        if (hours != null)
        {
            // Takes the period at the first position whose state is 3: states with the first 3 at
            // index 1 give time[1]. IndexOf yields -1 if there is none, which finds no element,
            // and the first period's start is used, as it is for a start of 0.
            var next = hours.time.ElementAtOrDefault(DailySys.Instance.GetLimitState(hours).IndexOf(Later))?.startTime is > 0 and var start ? start
                : hours.time[0].startTime;
            Write(row, "time", TextData.GetText(BeginsText, TarvoTools.GetTimeStrHourMin(next)));
        }
        Show(row, "hint", Guilds.CheckRedPint(entry.ID));
        // Of goahead, huizhangkaiqi_NOGRAY and time exactly one is visible: usable now, not open,
        // or open but outside its hours.
        Show(row, "goahead", isOpen && hours == null);
        Show(row, "huizhangkaiqi_NOGRAY", !isOpen);
        Show(row, "time", hours != null);
    }

    private void ShowPatronHint(Node row, VIP? own)
    {
        const int MoreDrillsText = 8563;
        // Finds the nearest higher level that grants more drills. With own level 2 at 1 drill,
        // level 3 at 1 and level 4 at 3, the hint names level 4 and 2 more. A null own hides the
        // hint.
        var better = own == null ? null : Tables.All<VIP>().Where(level => level.ID > own.ID && level.xiwuTimes > own.xiwuTimes).MinBy(level => level.ID);
        Write(row, "vip", better == null ? "" : TextData.GetText(MoreDrillsText, $"{better.ID}", $"{better.xiwuTimes - own!.xiwuTimes}"));
        Show(row, "vip", better != null);
    }

    /// <summary>
    /// Tries the activity prefix on the parent and the node, then the member prefix on the node
    /// itself, which means the row was hit. The rest goes to OnMemberItemClicked, which looks at
    /// the parent. The own row and ids without a member do nothing.
    /// </summary>
    private void OnItemClicked(Node obj)
    {
        if ((IdAfter(ActivityRow, obj.Parent) ?? IdAfter(ActivityRow, obj)) is { } activity)
        {
            if (ResourceAccessLimitSys.Instance.CheckCanAccessGuildMenuTypeIdAndTipIfNot((int)activity))
            {
                m_onInfoClicked?.Invoke((GuildMenuType)activity);
            }
        }
        else if (IdAfter(MemberRow, obj) is not { } rid)
        {
            OnMemberItemClicked(obj);
        }
        else if (rid != CAccMgr.Instance.RID && Guilds.GetGuildMember(rid) is { } member)
        {
            if (member.logout_time > 0)
            {
                ShowTips(EnumText.ET_AwayNow);
            }
            else
            {
                ViewPlayer(obj, GetCameraStruct()?.m_trans, rid, member.name, member.level, Guilds.GetSelfGuildID(), Guilds.GetGuildName());
            }
        }
    }

    private void OnMemberItemClicked(Node obj)
    {
        if (IdAfter(ApplicantRow, obj.Parent) is { } applicant)
        {
            (obj.Name switch { "btn_pass" => m_onApprovalItemClicked, "btn_reject" => m_onRefuseItemClicked, _ => null })?.Invoke(applicant);
        }
        else if (IdAfter(MemberRow, obj.Parent) is { } rid && obj.Name != "ico" && m_onMemberItemClicked != null)
        {
            if (obj.Name.Contains("help_icon"))
            {
                ShowHelpTasks((int)rid);
            }
            else
            {
                m_onMemberItemClicked(rid, obj);
            }
        }
    }
}
