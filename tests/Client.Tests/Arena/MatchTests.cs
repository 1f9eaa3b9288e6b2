namespace Client.Tests;

public sealed class MatchTests(ClientFixture client) : TownTests(client)
{
    private const int Yard = 436701;

    private static bool IsOn(int map) => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.CurrentMapID == map && Hero != null;

    [Fact]
    public void Three_fight_three_and_the_hero_may_have_another()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.zhengba_ui_window);
        Press("three/btn_look");
        Until(() => IsOn(Yard) && Showing("own") != null, 30);
        Until(() => PVPSys.Instance.CheckIsEnemy(Others().FirstOrDefault(actor => actor.attributeComponent.camp == CampType.RedCamp)), 20);
        Assert.Equal(3, Others().Count(PVPSys.Instance.CheckIsEnemy));
        Assert.Equal(2, LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")!.GetLuaDoubleData("GetTeamCount"));
        Gm("die");
        Until(() => Showing("btn_lose_1") != null);
        Assert.Equal("Down, not out", TextOf("ribbon/title"));
        Assert.Null(Showing("btn_lose_2"));
        Until(() => Showing("btn_leave") != null, 240);
        Press("btn_leave");
        Until(() => IsInTown);
        Until(() => Showing("NoBtn") != null);
        Press("NoBtn");
        Assert.False(PVPMap.Instance.needShowPVPTips);
    }

    [Fact]
    public void The_question_whether_he_goes_back_ends_with_the_match()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.zhengba_ui_window);
        Press("three/btn_look");
        Until(() => IsOn(Yard) && Showing("own") != null, 30);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Showing("YesBtn") != null, 40);
        Until(() => !HandleErrorWindow.m_isOpen, 300);
    }

    [Fact]
    public void A_leader_brings_the_hero_unless_he_refuses_and_he_is_not_asked_for_a_match_alone_afterwards()
    {
        Enter("veteran");
        using var leader = JoinLeader();
        HandleErrorWindow.Ask("His own question", null);
        leader.Do(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        Until(() => IsOn(Yard) && Showing("own") != null);
        MapMgr.Instance.ExitCurMap(null);
        Until(() => IsInTown);
        Settle();
        Assert.False(HandleErrorWindow.m_isOpen);

        leader.Do(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        Until(() => Showing("NoBtn") != null);
        Assert.Equal("LuBu has found a match, three against three. Come along?", TextOf("topCotent"));
        Press("NoBtn");
        Until(() => leader.Heard(CS_CMD.CS_LOGIC_CMD_NOTICE_CLIENT).Count == 1);
        _client.Frames(120, 0.05);
        Assert.True(IsInTown);
    }

    [Fact]
    public void Who_follows_his_leader_into_a_match_fights_on_when_that_one_is_back_in_the_town()
    {
        Enter("veteran");
        using var leader = JoinLeader();
        Until(() => TeamSys.Instance.IsFollowTeamLeader);
        leader.Do(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        Until(() => leader.Pushes.Exists(push => push.head!.cmd == (int)CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY));
        var order = leader.Heard(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY)[0].acrossPvpEnterNotify;
        leader.Area.Do(CS_CMD.CS_AREA_CMD_RIVAL_BATTLE_ENTER, new() { areaEnter = new() { aid = order.aid, pos = order.pos } });
        Until(() => IsOn(Yard) && Showing("own") != null);
        Assert.True(TeamSys.Instance.IsFollowTeamLeader);

        // Whom he follows is said there only while he runs.
        Hero!.viewComponent.position += new Vector3(8, 0, 0);
        Until(() => Showing("zidongxunlu") != null);
        Until(() => Hero.StateType == ActorStateType.Idle);
        Assert.Null(Showing("zidongxunlu"));
        leader.Enter();
        _client.Frames(200, 0.05);
        Assert.True(IsOn(Yard));
    }

    [Fact]
    public void Who_stands_in_for_a_friend_is_a_mate_and_in_the_list()
    {
        Enter("veteran");
        TeamSys.Instance.HandleCreateTeam(new() { instID = 10001, maxLv = 100 }, null);
        Until(TeamSys.Instance.HasTeam);
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        using Peer friend = new(_world.Server, "Lu Bu") { Id = id };
        friend.Enter();
        friend.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
        Open(TarvoWindowEnum.zhengba_ui_window);
        Press("three/btn_look");
        Until(() => IsOn(Yard) && Showing("own") != null, 30);
        Until(() => Mates().Contains("LuBu"));
        friend.Do(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_SET_CANCEL);
        Until(() => !Mates().Contains("LuBu"));
        Until(() => Others().Count() == 5);
        Until(() => Others().Count(PVPSys.Instance.CheckIsEnemy) == 3 && Others().Count(actor => actor.attributeComponent.camp == CampType.GreenCamp) == 2);
        Until(() => TextOf("member_0/num") != "100%");
        EventSys.Instance.AddEventNow(Event.Team_UI_MSG, TeamEvent.UpdateTeamInfo, null);
        Assert.NotEqual("100%", TextOf("member_0/num"));

        string[] Mates() => [TextOf("member_0/label_name"), TextOf("member_1/label_name")];
    }

    /// <summary>Lets the hero join somebody's team.</summary>
    private Peer JoinLeader()
    {
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        Peer leader = new(_world.Server, "Lu Bu") { Id = id };
        leader.Enter();
        leader.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        TeamSys.Instance.HandleJoinToTeam(0, 10001, 1, null, null);
        Until(TeamSys.Instance.HasTeam);
        return leader;
    }

    private static IEnumerable<SceneActor> Others() => ActorManager.Instance.GetActorByType(0)!.OfType<SceneActor>().Where(actor => !actor.m_IsHero);
}
