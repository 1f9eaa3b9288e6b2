using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class MarriageTests(ClientFixture client) : TownTests(client)
{
    private static MarriageSys Marriage => MarriageSys.Instance;

    private static bool IsInTheLane => IsInTown && MapMgr.Instance.CurrentMapID == MarriageSys.ParadeMapID;

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    [Fact]
    public void A_friend_is_led_to_the_matchmaker_married_paraded_and_left()
    {
        Enter("adept");
        Gm("residents 4");
        Gm("friends 1 0");
        Gm($"item {ItemIds.BoundDiamonds} 600");
        Open(marry_ui_window);
        Press("btn_go");
        Press("YesBtn");
        Press("btn_invite");
        Until(() => TeamSys.Instance.IsTeamMemberCount(2));
        Press(Key.Escape);
        Press("btn_go");
        Until(() => IsInTheLane && IsOpen(task_npc_ui_window), 90);
        Choose("Propose");
        Press("level3/participateBtn");
        Press("YesBtn");
        Until(() => IsOpen(marriage_book_ui_window) && FashionSys.Instance.curWearFashionID == 8520 && CPlayerTitleSys.Instance.GetCurEquipTitle() != null);
        Assert.Equal(("Hua Man", "Day 1"), (TextOf("name2/Label"), TextOf("days_num/num")));
        Press("closeBtn");
        Press("YesBtn");
        Ride();

        SignOut();
        EnterAgain("adept");
        Until(() => IsInTheLane && Marriage.GetCurMarriage() is { hadParade: true });
        MapMgr.Instance.GoToNpc(MarriageSys.DuanQingNpcID);
        Choose("Part by consent");
        Press("choice");
        Press("YesBtn");
        Until(() => Marriage.GetCurMarriage() == null && CPlayerTitleSys.Instance.GetCurEquipTitle() == null);
    }

    [Fact]
    public void A_bride_follows_her_groom_and_signing_out_ends_a_parade()
    {
        Enter("adept");
        _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Get<Server.Hero>().Model = 201);
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Gm("residents 5");
        Gm("marry 2");
        Until(() => IsOpen(marriage_book_ui_window));
        Press("closeBtn");
        Press("NoBtn");
        Gm("map 4");
        BeginParade();
        SignOut();
        Assert.True(Marriage is { InParade: false } && Marriage.GetCurMarriage() == null);
        EnterAgain("adept");
        Until(() => IsInTheLane && Marriage.GetCurMarriage()?.IsBride() == true);
        Assert.False(Hero!.m_ActorController!.m_disableInput || Hero.attributeComponent.Mount?.id == 203);
        BeginParade();
        Ride();
    }

    [Fact]
    public void Silence_is_a_no_and_a_couple_takes_the_quiz()
    {
        Enter("adept");
        Gm("residents 4");
        Gm("propose");
        Until(() => IsOpen(error_time_ui_window));
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && IsOpen(error_time_ui_window));
        Until(() => !IsOpen(error_time_ui_window), 40);
        Settle();
        Assert.Null(Marriage.GetCurMarriage());
        Gm("propose");
        Press("YesBtn");
        Press("closeBtn");

        var quiz = OnlineQuizzSys.Instance;
        quiz.RequestOnlineQuizz();
        for (var question = 1; question <= 5; question++)
        {
            Until(() => IsOpen(marry_quizz_ui_window) && quiz.GetCurQuizz()?.degree == question && TextOf("answer_num/label2").StartsWith($"{question} "));
            if (question == 4)
            {
                // Who leaves it finds it among his tasks.
                Press(Key.Escape);
                Until(() => !IsOpen(marry_quizz_ui_window));
                Press($"taskitem{OnlineQuizzSys.GetCurOnlineTask()}");
                Until(() => IsOpen(marry_quizz_ui_window));
            }
            Press("answer1");
            if (question == 2)
            {
                // A new line brings all data anew.
                Until(() => quiz.GetCurQuizz()!.CheckDone());
                _world.Ask(CS_CMD.CS_LOGIC_CMD_INFO_NEW);
            }
        }
        Until(() => !quiz.IsQuizz() && !IsOpen(marry_quizz_ui_window)
            && _world.Server.Run(world => Server.Tasks.HasHandedIn(world.Find(CAccMgr.Instance.RID)!, 400300)));
    }

    [Fact]
    public void A_proposal_stays_when_a_third_joins_and_ends_when_its_suitor_leaves()
    {
        Enter("adept");
        Gm("residents 5");
        Gm("propose");
        Until(() => IsOpen(error_time_ui_window));
        _world.Server.Run(world =>
        {
            var team = Server.Teams.Of(world.Find(CAccMgr.Instance.RID)!)!;
            team.IsPrivate = false;
            Server.ResidentTeams.Join(world.Online.Find(role => role.IsResident && !team.Members.Contains(role.Id))!, team.Id);
        });
        Until(() => TeamSys.Instance.IsTeamMemberCount(3));
        _client.Frames(30, 0.05);
        Assert.True(IsOpen(error_time_ui_window));
        _world.Server.Run(world => world.Find(TeamSys.Instance.TeamInfo!.leader)!.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT));
        Until(() => !IsOpen(error_time_ui_window), 5);
    }

    [Fact]
    public void Who_was_away_when_his_yes_came_finds_certificate_title_and_clothes()
    {
        Enter("adept");
        Gm("residents 4");
        var hero = CAccMgr.Instance.RID;
        SignOut();
        Until(() => HandleLoadingWindow.m_loadingOver);
        _world.Server.Run(world => world.Get<Server.Marriages>().Wed(world.Find(hero)!, world.Online.Find(role => role.IsResident)!, 3));
        EnterAgain("adept");
        // He has only seen the picture of the journey.
        Until(() => _world.Server.Run(world => world.Get<Server.Places>().VisitorOf(world.Find(hero)!)) != null);
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && IsOpen(marriage_book_ui_window) && FashionSys.Instance.curWearFashionID == 8520
            && CPlayerTitleSys.Instance.GetCurEquipTitle() != null);
        Gm("map 113");
        Until(() => MapMgr.Instance is { CurrentMapID: 113, m_ChangeMapEnd: true } && IsOpen(marriage_book_ui_window));
        Press("closeBtn");
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        _client.Frames(60, 0.05);
        Assert.False(IsOpen(marriage_book_ui_window));
    }

    [Fact]
    public void A_couple_rides_out_from_the_calendar()
    {
        Enter("adept");
        Gm("residents 5");
        Gm("marry 2");
        Press("closeBtn");
        Press("NoBtn");
        WrapSys.DailySys_OnItemClick(37);
        Until(() => MapMgr.Instance.CurrentMapID == 418401 && HandleLoadingWindow.m_loadingOver, 60);
    }

    [Fact]
    public void Questions_of_others_neither_hide_each_other_nor_get_lost_on_a_journey()
    {
        Enter("adept");
        Gm("residents 5");
        Gm("marry 2");
        Press("closeBtn");
        Press("NoBtn");
        TeamSys.Instance.HandleQuiteTeam1(null, null);
        Until(() => !TeamSys.Instance.HasTeam());

        Gm("teaminvite");
        Until(() => IsOpen(teaminvite_tips_ui_window));
        var first = TextOf("text");
        TeamSys.Instance.ShowTeamInvite(new(new() { op_rid = 1, teamInfo = new() { members = { new() { rid = 1, name = "Xu Shu" } } } }), TeamInviteHanlder.show, null);
        Assert.Contains("Xu Shu", TextOf("text"));
        HandleErrorWindow.Ask("His own question", null);
        Gm("divorce");
        Until(() => IsOpen(MiniHeroDivorce_ui_window));
        Assert.True(DepthOf(teaminvite_tips_ui_window) > DepthOf(MiniHeroDivorce_ui_window));
        Assert.True(DepthOf(MiniHeroDivorce_ui_window) > DepthOf(error_ui_window));
        Press("error_ui_window/animation_ui_root/NoBtn");
        Press("btn_no");
        Until(() => IsOpen(teaminvite_tips_ui_window) && TextOf("text") == first);

        _client.Frames(60, 0.05);
        Gm("map 113");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 113 && IsOpen(MiniHeroDivorce_ui_window));
        Assert.InRange(MiniHeroDivorceWindow.m_countDown, 1, 28);
        Press("choice");
        Press("YesBtn");
        Until(() => Marriage.GetCurMarriage() == null);
        _client.Frames(40, 0.05);
        Assert.False(IsOpen(MiniHeroDivorce_ui_window));

        static float DepthOf(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.GetWindowRoot(window)!.m_cameraStruct!.m_camera.Depth;
    }

    private void Choose(string service)
    {
        Label? Entry() => OpenWindows().SelectMany(window => Below(window.Node)).Select(node => node.Get<Label>())
            .FirstOrDefault(label => label?.Text == service);
        Until(() => Entry() != null);
        Press(Entry()!.Node.Parent!);
    }

    private void BeginParade()
    {
        Until(() => IsInTheLane && ActorManager.Instance.GetActorByID(Marriage.GetCurMarriage()!.groom.rid) != null);
        Settle();
        Marriage.RequestWeddingParade();
        Until(() => Marriage.InParade);
    }

    private void Ride()
    {
        Until(() => Marriage.InParade && Hero!.m_ActorController!.m_disableInput && Hero.attributeComponent.Mount?.id == 203);
        Until(() => Hero!.viewComponent.position is { X: < -20, Z: > 20 }, 90);
        Until(() => !Marriage.InParade, 90);
        Assert.True(Marriage.GetCurMarriage()!.hadParade && !Hero!.m_ActorController!.m_disableInput);
    }
}
