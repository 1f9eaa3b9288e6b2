using Server;
using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class QuestionTests(ClientFixture client) : TownTests(client)
{
    private const long Asker = 77;

    private static QuestionSys Questions => QuestionSys.Instance;

    private static int Now => TimerSys.Instance.GetCurrentDateTime();

    /// <summary>How somebody asks, and where the player reads it. Those from the oath on are for members of a team, the last one is for who leads it.</summary>
    private static readonly (TarvoWindowEnum Window, Action<QuestionTests> Ask)[] s_kinds =
    [
        (teaminvite_tips_ui_window, test => test.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_NOTIFY,
            new() { teamPVEInviteNotify = new() { op_rid = Asker, teamInfo = new() { members = { new() { rid = Asker, name = "Lu Su" } } } } })),
        (error_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_GUILD_BE_INVI_JOIN, new() { guildBeInviteJoin = new() { invi_name = "Lu Su", gname = "Wu" } })),
        (error_ui_window, _ => GuildSys.Instance.ShowEnterGuildTip("Wu")),
        (error_ui_window, test => test.Push(CS_CMD.SC_AREA_CMD_QIECUO_INVITATION_PUSH, new() { qiecuoInvitation = new() { rid = Asker, name = "Lu Su" } })),
        (error_time_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_MARRY_ASK_NOTIFY,
            new() { marryAskForRsp = new() { name = "Lu Su", carat = 1, f_type = 1 } })),
        (error_time_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_MULTI_QA_GO, new() { MQAGoRsp = new() { name = "Lu Su" } })),
        (match_succeeded_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_JINGZHOU_MATCH_PUSH,
            new() { jingZhouMatchPush = new() { end_time = Now + 30, total_num = 40 } })),
        (error_time_ui_window, _ =>
        {
            const int Midnight = 24 * 60 * 60;
            RideMatchSys.Instance.InfoOf(RideMatchSys.RideMatchType.Speed)!.Take(new() { gam_over_time = Midnight });
            RideMatchSys.Instance.CheckNeedOpenShowGameTips();
        }),
        (xiangying_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_PUSH,
            new() { guildCreateInviteResponsePush = new() { time = Now, name = "Wu" } })),
        (newteam_affirm_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_START_NOTIFY, new() { teamPVEEnterPworld = new() { aid = 418401 } })),
        (MiniHeroDivorce_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_MARRY_ASK_NOTIFY, new() { marryAskForRsp = new() { name = "Lu Su" } })),
        (error_ui_window, test => test.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE_PUSH,
            new() { mountShareInvitePush = new() { rid = Team.leader, name = "Lu Su" } })),
        (error_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_VOICE_CALL_ROLE,
            new() { voiceCallRole = new() { role_name = "Lu Su", channel_type = (int)EnumVoiceChannelType.Team } })),
        (error_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE, null)),
        (error_time_ui_window, test => test.Push(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY, new() { acrossPvpEnterNotify = new() { aid = 1, ip = "" } })),
        (error_ui_window, _ =>
        {
            const int YouLeadText = 1600032;
            Team.leader = CAccMgr.Instance.RID;
            TeamSys.Instance.SetTeamMatchState(YouLeadText);
        }),
    ];

    private static TeamPVETeamInfo Team => TeamSys.Instance.TeamInfo!;

    [Fact]
    public void Whatever_takes_a_question_of_others_off_the_screen_it_comes_back_and_can_be_answered_in_lessons_and_drills()
    {
        Enter("adept");
        foreach (var (kind, (window, ask)) in s_kinds.Index())
        {
            if (window == xiangying_ui_window)
            {
                Gm("residents 5");
                Gm("marry 2");
                Press("closeBtn");
                Press("NoBtn");
                Team.leader = Team.members[^1].rid;
            }
            TarvoWindowMgr.Instance!.SetWindowStatus(guide_ui_window, true);
            ask(this);
            Appears();
            Until(() => TarvoWindowMgr.Instance.GetWindowRoot(window)!.m_cameraStruct!.m_camera.Depth > HandleGuideWindow.Depth, 2);
            TarvoWindowMgr.Instance.ClearWindow();
            Appears();
            GameRoot.AskToQuit();
            Settle();
            Press("error_ui_window/animation_ui_root/NoBtn");
            Appears();
            Clear(window);

            void Appears()
            {
                Until(() => Questions.Shown(window) != null, 3, $"kind {kind} shows in {window}");
                Assert.True(TarvoWindowMgr.Instance!.GetWindowRoot(window)!.MustAnswer);
            }
        }
    }

    [Fact]
    public void Of_any_two_that_share_a_window_both_are_seen_in_time_and_no_click_meets_the_wrong_one()
    {
        Enter("adept");
        var kinds = s_kinds.TakeWhile(static kind => kind.Window != xiangying_ui_window)
            .Where(static kind => kind.Window is error_ui_window or error_time_ui_window).ToList();
        // What has no end can wait.
        var hasty = kinds.FindAll(kind =>
        {
            var question = See(kind);
            Questions.End(question, false);
            Clear(kind.Window);
            return question.HasEnd;
        });
        foreach (var (first, second) in kinds.SelectMany(first => hasty.Where(second => second != first && second.Window == first.Window), ValueTuple.Create))
        {
            var before = See(first);
            second.Ask(this);
            Settle();
            Assert.Equal(before, Questions.Shown(first.Window));
            Until(() => Questions.Shown(first.Window) is { } shown && shown != before);
            var after = Questions.Shown(first.Window)!;
            Assert.True(after.Ends - Clock.RealTime > 5);
            EventCamera.Click(Showing("NoBtn")!);
            Settle();
            Assert.Equal(after, Questions.Shown(first.Window));
            Press("NoBtn");
            Until(() => Questions.Shown(first.Window) == before || Questions.Find(first.Window, before.Text) == null, 2);
            Clear(first.Window);
        }

        Question See((TarvoWindowEnum Window, Action<QuestionTests> Ask) kind)
        {
            kind.Ask(this);
            Until(() => Questions.Shown(kind.Window) != null);
            return Questions.Shown(kind.Window)!;
        }
    }

    [Fact]
    public void A_click_that_is_meant_for_one_question_does_not_answer_another_that_comes_up_over_it()
    {
        Enter("adept");
        var (duel, proposal) = (s_kinds[3], s_kinds[4]);
        foreach (var (lower, upper) in new[] { (duel, proposal), (proposal, duel) })
        {
            lower.Ask(this);
            Until(() => Questions.Shown(lower.Window) != null);
            upper.Ask(this);
            Until(() => Questions.Shown(upper.Window) != null);
            var question = Questions.Shown(upper.Window);
            _client.Frames(14, 0.05);
            EventCamera.Click(Showing($"{upper.Window}/animation_ui_root/NoBtn")!);
            Settle();
            Assert.Equal(question, Questions.Shown(upper.Window));
            Press($"{upper.Window}/animation_ui_root/NoBtn");
            Assert.Null(Questions.Shown(upper.Window));
            Clear(lower.Window);
        }
    }

    [Fact]
    public void Whether_strangers_may_join_is_asked_when_nobody_waits_for_another_answer()
    {
        Enter("adept");
        Gm("residents 5");
        Gm("marry 2");
        Press("closeBtn");
        Press("NoBtn");
        Array.Find(s_kinds, static kind => kind.Window == error_time_ui_window).Ask(this);
        Until(() => Questions.Shown(error_time_ui_window) != null);
        s_kinds[^1].Ask(this);
        Settle();
        Assert.False(HandleErrorWindow.m_isOpen);
        Press("NoBtn");
        Until(() => HandleErrorWindow.m_isOpen, 2);
    }

    [Fact]
    public void A_call_ends_with_its_match_and_who_is_ready_waits_whatever_he_presses()
    {
        Enter("veteran");
        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => IsOpen(match_succeeded_ui_window));
        Push(CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH, null);
        Until(() => !IsOpen(match_succeeded_ui_window), 2);
        for (var i = 0; i < 40; i++)
        {
            _client.Frames(1, 0.05);
            Assert.False(IsOpen(match_succeeded_ui_window));
        }

        Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_START_NOTIFY, new() { teamPVEEnterPworld = new() { aid = 418401 } });
        Until(() => IsOpen(newteam_affirm_ui_window));
        Press("btn_queren");
        Press(Key.Escape);
        Assert.True(IsOpen(newteam_affirm_ui_window) && !HandleErrorWindow.m_isOpen);
    }

    [Fact]
    public void An_invitation_to_a_team_waits_among_the_notices_of_who_fights_and_its_host_hears_where_there_are_none()
    {
        Enter("adept");
        using var host = Meet("Lu Bu");
        host.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, minLv = 1, maxLv = 100 } });
        Invite();
        Until(() => IsOpen(teaminvite_tips_ui_window));
        EnterLevel();
        Until(() => NoticeSys.Instance.GetNoticeNumByType(NoticeType.TeamInvite) == 1);
        NoticeSys.Instance.CallAcceptCBByType(NoticeType.TeamInvite, 0);
        Assert.Equal((1, 0), (NoticeSys.Instance.GetNoticeNumByType(NoticeType.TeamInvite), Refusals()));
        NoticeSys.Instance.CallRejectCBByType(NoticeType.TeamInvite, 0);
        Until(() => Refusals() == 1);

        TeamSys.Instance.SetTeamInviteHandle(TeamInviteHanlder.noshow);
        Invite();
        Until(() => Refusals() == 1);

        void Invite() => host.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = CAccMgr.Instance.RID } });

        int Refusals() => host.Heard(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS).Count;
    }

    [Fact]
    public void Guilds_that_invite_a_fighter_wait_for_him_and_the_one_that_he_joins_is_the_last()
    {
        Enter("adept");
        using Peer first = Meet("Lu Bu"), second = Meet("Ma Chao");
        EnterLevel();
        foreach (var host in (Peer[])[first, second])
        {
            host.Do(CS_CMD.CS_LOGIC_CMD_GUILD_INVI_JOIN, new() { guildInviteJoin = new() { rid = (int)CAccMgr.Instance.RID } });
        }
        _client.Frames(100, 0.05);
        Assert.False(HandleErrorWindow.m_isOpen);
        MapMgr.Instance.ExitCurMap(null);
        Until(() => HandleErrorWindow.m_isOpen);
        Assert.StartsWith("LuBu", TextOf("topCotent"));
        Press("YesBtn");
        Until(() => Answer(first) == true);
        Until(() => Answer(second) == false);

        static bool? Answer(Peer host) => host.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK).LastOrDefault()?.guildInviteJoinAck.cond;
    }

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.GetWindowRoot(window) is { m_open: true };

    private void Clear(TarvoWindowEnum window)
    {
        Questions.Reset();
        QiecuoSys.Instance.Reset();
        TarvoWindowMgr.Instance!.SetWindowStatus(window, false);
        Settle();
    }

    private void Push(CS_CMD command, SCPackageBody? body) => _world.Server.Run(world =>
    {
        var role = world.Find(CAccMgr.Instance.RID)!;
        if (command == CS_CMD.SC_AREA_CMD_QIECUO_INVITATION_PUSH)
        {
            role.PushArea(command, body);
        }
        else
        {
            role.Push(command, body);
        }
    });

    private Peer Meet(string name)
    {
        var id = _world.Server.Stage(StagedHero.Veteran, name);
        return new(_world.Server, name) { Id = id };
    }

    private void EnterLevel()
    {
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.isSingleFuben() && HandleLoadingWindow.m_loadingOver);
    }
}
