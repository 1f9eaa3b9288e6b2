using Server;
using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class TeamTests(ClientFixture client) : TownTests(client)
{
    private static TeamSys Teams => TeamSys.Instance;

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    private static float GapTo(long rid) => ActorManager.Instance.GetActorByID(rid) is SceneActor { viewComponent: { } view } && Hero != null
        ? Vector3.Distance(view.position, Hero.viewComponent.position) : float.MaxValue;

    [Fact]
    public void Founds_invites_enters_a_dungeon_hands_over_and_leaves()
    {
        Enter("veteran");
        Gm("residents 7");
        Press("teamBtn");
        Press("btn_invite");
        Until(() => Showing("team_scroll_view/0") != null);
        Press("menu_1");
        Press("btn_create");
        Until(() => IsOpen(newteam_teaminfo_ui_window));
        Press("member1/add/cross");
        Press("tab2");
        Press("friends_scroll_view/0/buttons/btn_invite");
        Until(() => Teams.IsTeamMemberCount(2));
        var friend = Teams.TeamInfo!.members[1].rid;
        Until(() => Teams.CoolDownOf(friend).Value == 0);
        Settle();
        Assert.True(Showing("friends_scroll_view/0/buttons/btn_invite")!.Get<Widget>()!.IsGrayNow);
        Press("btn_invite2");
        Until(() => Teams.TeamInfo is { members.Count: 5, privTeam: true });
        Assert.Equal(0, Teams.CoolDownOf(friend).Value);
        Press("newteam_invite_ui_window/animation_ui_root/frame/btn_close");
        Assert.Equal(Teams.TeamInfo!.members.Skip(1).Select(member => member.fight).OrderDescending(),
            Teams.TeamInfo.members.Skip(1).Select(member => member.fight));

        Press("member4/wanjia/frame");
        Press("btn_kick");
        Until(() => Teams.IsTeamMemberCount(4) && IsOpen(error_ui_window));
        Until(() => !IsOpen(error_ui_window));
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Assert.Equal((4, true, 20001), (Teams.TeamInfo!.members.Count, Teams.TeamInfo.privTeam, Teams.TeamInfo.instID));

        Press("teamBtn");
        Press("goActivityBtn");
        Until(() => Showing("teamMate1/frame/gou") != null);
        Until(() => MapMgr.Instance.isOnlineleFuben() && MapMgr.Instance.m_ChangeMapEnd && Teams.TeamInfo.members.TrueForAll(member => GapTo(member.rid) < 10));
        Assert.False(Teams.isInConfirm);
        Until(() => MapMgr.Instance.CanSendMapReq && IsInTown);
        _world.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 112 && Teams.TeamInfo.members.TrueForAll(member => GapTo(member.rid) < 10));

        Open(newteam_teaminfo_ui_window);
        Press("member1/wanjia/frame");
        Press("btn_setLeader");
        Until(() => !Teams.IsLeader && Showing("followLeader") != null);
        Press("newteam_teaminfo_ui_window/animation_ui_root/frame/btn_leave");
        Press("YesBtn");
        Until(() => !Teams.HasTeam() && !IsOpen(newteam_teaminfo_ui_window));
        // The panel has kept the tab that the player chose.
        Until(() => Showing("alone/btn_invite") != null);
    }

    [Fact]
    public void Who_comes_in_behind_his_leader_is_never_seen_in_the_ground()
    {
        const int Fields = 113;
        Enter("veteran");
        Gm("residents 7");
        Gm($"map {Fields} 36 -53");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && IsInTown);
        Gm("team 1");
        Until(() => Teams.IsTeamMemberCount(2));
        ActorViewComponent? Mate() => (ActorManager.Instance.GetActorByID(Teams.TeamInfo!.members[1].rid) as SceneActor)?.viewComponent;
        Until(() => Mate()?.characterController != null);
        Assert.InRange(Mate()!.position.Y, -0.2, 0.2);
    }

    [Fact]
    public void Follower_keeps_up_through_gates_and_yields_to_the_player()
    {
        Enter("adept");
        Gm("residents 1");
        Gm("teaminvite");
        Until(() => IsOpen(teaminvite_tips_ui_window));
        Until(() => !IsOpen(teaminvite_tips_ui_window));
        Settle();
        Assert.Empty(_world.Server.Run(world => world.ZoneOf(Zones.Newest).All<Team>()[0].Invitations.HostsOf(CAccMgr.Instance.RID)));
        Gm("teaminvite");
        Until(() => IsOpen(teaminvite_tips_ui_window));
        TarvoWindowMgr.Instance!.ClearWindow();
        Until(() => IsOpen(teaminvite_tips_ui_window));
        // The host asks twice: one answer is enough.
        Gm("teaminvite");
        Settle();
        Press("btn_no");
        _client.Frames(40, 0.05);
        Assert.False(IsOpen(teaminvite_tips_ui_window));
        Gm("teaminvite");
        Until(() => IsOpen(teaminvite_tips_ui_window));
        Press("btn_ok");
        Until(() => Teams.IsFollowTeamLeader);
        Press(Engine.Key.Escape);
        var leader = Teams.TeamInfo!.leader;
        Until(() => Hero!.viewComponent.position.Z < -35 && GapTo(leader) < 6);

        FightInput.Instance.RecordLastManualOperation(PlayerManualOperation.Move);
        // A hand stays on its key for some frames, and so outlasts a walk that was asked for in the frame before.
        _client.Frames(2);
        Hero!.GoIdle();
        var stood = Hero.viewComponent.position;
        _client.Frames(40, 0.05);
        Assert.InRange(Vector3.Distance(stood, Hero.viewComponent.position), 0, 0.5f);

        Until(() => MapMgr.Instance.CurrentMapID == 113 && GapTo(leader) < 6, 60);
        Until(() => MapMgr.Instance.CurrentMapID == 112 && GapTo(leader) < 4.5 && Hero.viewComponent.position.Z > -30 && Hero.StateType == ActorStateType.Idle,
            90);
        Assert.True(Teams.IsFollowTeamLeader);

        SignOut();
        EnterAgain("adept");
        Until(() => Showing("YesBtn") != null);
        Press("YesBtn");
        Until(() => Teams.IsFollowTeamLeader, 2);
    }

    [Fact]
    public void Follower_who_reads_has_a_while_to_finish_when_the_leader_goes_to_another_land()
    {
        const int Town = 112, Fields = 113;
        Enter("veteran");
        var id = _world.Server.Stage(StagedHero.Veteran, "Lu Bu");
        using Peer leader = new(_world.Server, "Lu Bu") { Id = id };
        leader.Enter();
        leader.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, minLv = 1, maxLv = 100 } });
        Teams.HandleJoinToTeam(0, 10001, 1, null, null);
        Until(() => Teams.IsFollowTeamLeader && MapMgr.Instance.CanSendMapReq);
        Open(chat_ui_window);
        leader.Enter(Fields);
        Until(() => HandleErrTipsWindow.m_contentStr.StartsWith("Your leader has gone on.", StringComparison.Ordinal), 2);
        _client.Frames(200, 0.05);
        Assert.Equal((Town, true), (MapMgr.Instance.CurrentMapID, IsOpen(chat_ui_window)));
        Until(() => MapMgr.Instance.CurrentMapID == Fields, 20);

        Until(() => MapMgr.Instance.CanSendMapReq);
        Press("teamBtn");
        Press("member_0");
        Until(() => IsOpen(newteam_membertips_ui_window));
        leader.Enter(Town);
        Until(() => MapMgr.Instance.CurrentMapID == Town, 10);
    }

    [Fact]
    public void Who_fights_on_hears_that_his_leader_has_left_and_stays_where_he_is()
    {
        Enter("veteran");
        var id = _world.Server.Stage(StagedHero.Veteran, "Lu Bu");
        using Peer leader = new(_world.Server, "Lu Bu") { Id = id };
        leader.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, minLv = 1, maxLv = 100 } });
        Teams.HandleJoinToTeam(0, 10001, 1, null, null);
        Until(() => Teams.IsFollowTeamLeader);
        Until(() => MapMgr.Instance.CanSendMapReq);
        leader.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = 418401 } });
        leader.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY);
        Until(() => MapMgr.Instance.isOnlineleFuben() && HandleLoadingWindow.m_loadingOver && Hero?.GetActorComponent<ActorAIComponent>()?.EnableAI == true, 60);
        WrapSys.EnableAI(false);
        var order = leader.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify;
        leader.Area.Do(CS_CMD.CS_AREA_CMD_TPWORLD_ENTER, new() { areaEnter = new() { aid = order.pword_id, pos = order.pos } });
        Until(() => GapTo(id) < 10);

        leader.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        leader.Enter(112, 1000, -1000);
        Until(() => HandleErrTipsWindow.m_contentStr == "LuBu has left this fight.", 2);
        var place = Hero!.viewComponent.position;
        _client.Frames(100, 0.05);
        Assert.InRange(Vector3.Distance(place, Hero.viewComponent.position), 0, 5);
    }

    [Fact]
    public void A_new_target_opens_the_team_on_both_sides_and_a_lost_team_is_forgotten()
    {
        Enter("adept");
        Teams.CreateTeamByTeamID(new() { type = 1, index = 1 }, true, null);
        Until(Teams.HasTeam);
        Open(newteam_setting_ui_window);
        Press("menu_1");
        Press("level_21");
        Until(() => TextOf("label_min_level") == "21");
        Press("btn_ok");
        Until(() => Teams.TeamInfo!.instID == 20001);
        var kept = _world.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA).body!.teamInstTeamInfoRsp;
        Assert.Equal((false, false, 21), (Teams.TeamInfo!.privTeam, kept.privTeam, kept.minLv));

        _world.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
        Teams.HandleSettingPrivateTeam(true, null, null);
        Until(() => !Teams.HasTeam());
        Assert.Equal("You are no longer in the team.", HandleErrTipsWindow.m_contentStr);
    }

    [Fact]
    public void Whoever_is_alone_in_a_team_leaves_it_without_a_question()
    {
        var hasBegun = false;
        Enter("adept");
        Teams.CreateTeamByTeamID(new() { type = 1, index = 1 }, true, null);
        Until(Teams.HasTeam);
        MutexSys.Instance.ResolveSysMutex(MutexFlag.SingleFuben, () => hasBegun = true);
        Until(() => hasBegun && !Teams.HasTeam());

        // Who is sent away in the moment of leaving wants to be without a team all the same.
        hasBegun = false;
        Teams.CreateTeamByTeamID(new() { type = 1, index = 1 }, true, null);
        Until(Teams.HasTeam);
        _world.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
        Teams.HandleQuiteTeam1(() => hasBegun = true, () => Assert.Fail("He has no team."));
        Until(() => hasBegun && !Teams.HasTeam());
    }

    [Fact]
    public void A_mate_whose_player_has_gone_is_shown_as_away()
    {
        Enter("veteran");
        Teams.CreateTeamByTeamID(new() { type = 1, index = 1 }, false, null);
        Until(Teams.HasTeam);
        var id = _world.Server.Stage(StagedHero.Veteran, "Lu Bu");
        Peer mate = new(_world.Server, "Lu Bu") { Id = id };
        mate.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
        Press("teamBtn");
        Until(() => Showing("member_1/num") != null && TextOf("member_1/num") == "100%");
        mate.Dispose();
        Until(() => TextOf("member_1/num") == "Away");
    }

    [Fact]
    public void A_mate_in_the_fields_is_marked_on_the_small_map()
    {
        const int Fields = 113;
        Enter("veteran");
        Teams.CreateTeamByTeamID(new() { type = 1, index = 1 }, false, null);
        Until(Teams.HasTeam);
        Gm($"map {Fields} 70 30");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == Fields && Hero != null);
        var id = _world.Server.Stage(StagedHero.Veteran, "Lu Bu");
        using Peer mate = new(_world.Server, "Lu Bu") { Id = id };
        mate.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
        mate.Enter(Fields, 7000, 3000);
        Until(() => Showing($"LuBu_{id}/ico")?.Get<Sprite>()?.SpriteName == "map_green");
    }

    [Fact]
    public void Silence_asks_once_about_what_stands_in_the_way()
    {
        var asked = 0;
        MutexRule rule = new(MutexBehaviour.Prompt, flag => flag == MutexFlag.OnlineFuben && ++asked > 0, null, "Leave it?");
        Enter("adept");
        JoinResidents();
        MutexSys.Instance.RegisterMutexRule(rule);
        Gm("teamcheck");
        Until(() => Teams.isInConfirm);
        Until(() => !Teams.isInConfirm);
        MutexSys.Instance.UnRegisterMutexRule(rule);
        Assert.Equal((1, false), (asked, MapMgr.Instance.isOnlineleFuben()));
    }

    [Fact]
    public void Ready_check_is_answered_after_a_journey()
    {
        Enter("adept");
        JoinResidents();
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11301, null);
        Until(() => !HandleLoadingWindow.m_loadingOver);
        Gm("teamcheck");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 113);
        Until(() => Teams.isInConfirm, 2);
        Press("btn_fangqi");
        _client.Frames(60, 0.05);
        Assert.False(Teams.isInConfirm);
    }

    [Fact]
    public void Notices_of_invitations_stay_in_step()
    {
        Enter("adept");
        Gm("residents 7");
        Teams.SetTeamInviteHandle(TeamInviteHanlder.showInNotice);
        var rid = CAccMgr.Instance.RID;
        _world.Server.Run(world => Array.ForEach(["Liao Hua", "Zhou Cang"], name =>
            world.ZoneOf(Zones.Newest).FindRole(name)!.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = rid } })));
        Until(() => NoticeSys.Instance.GetNoticeNumByType(NoticeType.TeamInvite) == 2);
        Teams.ResetTeamInviteHandle();
        NoticeSys.Instance.CallRejectCBByType(NoticeType.TeamInvite, 0);
        NoticeSys.Instance.CallAcceptCBByType(NoticeType.TeamInvite, 0);
        Until(() => Teams.TeamInfo?.members.Exists(member => member.name == "Zhou Cang") == true);
    }

    [Theory]
    [InlineData(0, 0), InlineData(0.001f, 1), InlineData(0.3f, 30), InlineData(0.995f, 99), InlineData(1, 100)]
    public void Health_is_never_rounded_to_dead_or_whole(float health, int percent) => Assert.Equal(percent, PrimaryTaskModule.PercentOf(health));

    /// <summary>Lets the hero join residents who want to go to a dungeon, and give them the lead back.</summary>
    private void JoinResidents()
    {
        Gm("residents 7");
        Teams.HandleJoinToTeam(0, 20001, 1, null, null);
        Until(() => Teams.IsLeader);
        Teams.HandleSetTeamLeader(Teams.TeamInfo!.members[1].rid, null);
        Until(() => !Teams.IsLeader);
    }
}
