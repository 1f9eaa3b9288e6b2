namespace Client.Tests;

/// <summary>A journey is carried out or given up; whatever comes between, the hero stands in one place.</summary>
public sealed class SettingOutTests(ClientFixture client) : TownTests(client)
{
    private const int Outpost = 1010201, Fields = 113, Valley = 417001;

    private readonly NetMsgCallBack _refuse = static answer => answer.head!.errno = (int)CS_ERRNO.ERRNO_MAPFILE;

    private static MapMgr Maps => MapMgr.Instance;

    private static MapNetSys Area => MapNetSys.Instance;

    public override void Dispose()
    {
        Accept();
        base.Dispose();
    }

    [Fact]
    public void Refused_first_way_asks_and_leads_back_to_the_login()
    {
        _world.Server.Stage(Server.StagedHero.Find("new")!, "new");
        Area.RegPvpPush(CS_CMD.CS_AREA_CMD_ENTER, _refuse);
        EnterAgain("new");
        Until(() => Trouble.Current != null);
        Assert.Equal(TextData.GetText((int)CS_ERRNO.ERRNO_MAPFILE), Trouble.Current!.Message);
        Accept();
        Trouble.Current.Choose(0);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState && HandleLoadingWindow.m_loadingOver && !CAccMgr.Instance.HasPlayer);
        EnterAgain("new");
        Until(() => IsInTown);
    }

    [Fact]
    public void Lost_line_on_the_first_way_leads_back_to_the_login()
    {
        _world.Server.Stage(Server.StagedHero.Find("new")!, "new");
        _world.AreaPlug.FromClient = _ => null;
        EnterAgain("new");
        Until(() => Showing("reconnect_ui_window/nobtn") != null || Showing("nobtn") != null, 60);
        _world.AreaPlug.Repair();
        Press("nobtn");
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState && HandleLoadingWindow.m_loadingOver && !CAccMgr.Instance.HasPlayer);
        EnterAgain("new");
        Until(() => IsInTown);
    }

    [Fact]
    public void Refused_dungeon_leaves_the_town_as_it_was()
    {
        Enter("adept");
        var level = Maps.CurrentLevelID;
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_PWORLD_START, _refuse);
        Maps.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        Settle();
        Assert.Equal((level, true, true), (Maps.CurrentLevelID, Area.CheckIsConnected(), Area.m_canSendMsg));
        Accept();
        Maps.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver && Hero != null);
        Assert.Equal((Outpost, false), (Maps.CurrentLevelID, Area.CheckIsConnected()));
    }

    [Fact]
    public void Orders_wait_until_the_hero_has_arrived_and_only_the_last_counts()
    {
        Enter("adept");
        var hasArrived = false;
        Maps.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), () => hasArrived = true, false);
        Until(() => !Maps.m_ChangeMapEnd);
        GmCommands.Send("map 112", (_, _) => { });
        GmCommands.Send("map 113", (_, _) => { });
        Until(() => Maps.CurrentMapID == Fields && IsInTown);
        Assert.True(hasArrived);
        Assert.Equal("yewai", Scenes.Active.Name);
    }

    [Fact]
    public void Order_waits_for_the_end_of_a_ride()
    {
        Enter("new");
        Gm("map 113");
        Until(() => Maps.CurrentMapID == Fields && IsInTown && Maps.CanSendMapReq);
        Hero!.SendStateEvent(new SightseeingEvent { routeId = Valley });
        Gm("map 112");
        Settle();
        Assert.Equal((Fields, ActorStateType.Sightseeing), (Maps.CurrentMapID, Hero.StateType));
        Until(() => Maps.CurrentMapID == 112 && IsInTown, 60);
    }

    [Fact]
    public void Who_is_not_let_in_again_goes_home()
    {
        Enter("new");
        Gm("map 113");
        Until(() => Maps.CurrentMapID == Fields && IsInTown && Maps.CanSendMapReq);
        Area.RegPvpPush(CS_CMD.CS_AREA_CMD_ENTER, _refuse);
        _world.AreaPlug.Pull();
        Until(() => Showing("err_tips_ui_window") != null || HandleErrTipsWindow.m_contentStr == TextData.GetText(1600050));
        Accept();
        Until(() => Maps.CurrentMapID == 112 && IsInTown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Line_that_comes_back_as_he_sets_out_leaves_him_in_one_place(bool isRefused)
    {
        Enter("adept");
        if (isRefused)
        {
            Area.RegPvpPush(CS_CMD.CS_AREA_CMD_TPWORLD_ENTER, _refuse);
        }
        Until(() => Maps.CanSendMapReq);
        GmCommands.Send("teamdungeon 418401");
        Maps.ReEnterMap(null);
        Settle();
        Until(() => HandleLoadingWindow.m_loadingOver && Maps.CanSendMapReq);
        Assert.Equal(isRefused, Maps.IsInMainCity());
        Assert.Equal(Maps.CurrentMapID, _world.Server.Run(world => world.Get<Server.Places>().VisitorOf(world.Find(CAccMgr.Instance.RID)!)?.Room.Map.ID));
    }

    [Fact]
    public void Who_comes_back_to_a_guild_that_is_gone_goes_home()
    {
        Enter("adept");
        Maps.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver && Hero != null);
        Maps.m_PreMapID = TableLoader.Instance.All<tarvo_resource.ResSceneMap>().First(map => map.type == (int)enPworldMapType.enPworldMapType_GuildLord).ID;
        GuildLordMap.Instance.NowGuildID = 1234567;
        Maps.ExitCurMap(null);
        Until(() => Maps.CurrentMapID == 112 && IsInTown);
    }

    private void Accept()
    {
        Area.RemoveByTarget(_refuse.Target!);
        CNetSys.Instance.RemoveHander(_refuse.Target!);
    }
}
