namespace Client.Tests;

/// <summary>Whatever disturbs a journey, the hero ends in one place, sees it around him, and can go on from there.</summary>
public sealed class DisturbedJourneyTests(ClientFixture client) : TownTests(client)
{
    private const int Town = 112, Fields = 113, Outpost = 1010201, Camp = 418401, Cave = 437520, Grounds = 435001;

    private static MapMgr Maps => MapMgr.Instance;

    private static bool IsFree => HandleLoadingWindow.m_loadingOver && Hero is { m_IsActive: true } && Maps.CanSendMapReq && Maps.CanSwitchMap();

    private Server.Visitor? OnServer =>
        _world.Server.Run(world => world.Get<Server.Places>().VisitorOf(world.Find(CAccMgr.Instance.RID)!));

    [Fact]
    public void Order_waits_for_a_dungeon_that_begins_while_a_lost_line_comes_back()
    {
        Arrive("adept");
        _world.LogicPlug.Delay = static () => 1;
        Maps.ReEnterMap(null);
        _client.Frames(6, 0.05);
        GmCommands.Send($"map {Fields}");
        _client.Frames(4, 0.05);
        Maps.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        _client.Frames(2, 0.05);
        _world.LogicPlug.Repair();
        Until(() => Maps.isSingleFuben());
        AwaitArrival(Fields);
    }

    [Fact]
    public void Steps_belong_to_the_map_on_which_they_were_made()
    {
        Arrive("new");
        _world.AreaPlug.Delay = static () => 0.2;
        GmCommands.Send($"map {Fields}");
        Until(() => OnServer?.Room.Map.ID == Fields);
        var gate = OnServer!.Position.ToMetres();
        var start = Hero!.viewComponent.position;
        RawInput.Current.Set(Key.W, true);
        Until(() => !Maps.m_ChangeMapEnd);
        RawInput.Current.Set(Key.W, false);
        Assert.InRange(Vector3.Distance(start, Hero.viewComponent.position), 0.5f, 2);
        Assert.Equal(gate, OnServer.Position.ToMetres());
        AwaitArrival(Fields);
    }

    [Fact]
    public void Who_loses_the_line_while_he_is_let_in_is_there_for_the_others_too()
    {
        Arrive("new");
        _world.AreaPlug.Delay = static () => 0.2;
        GmCommands.Send($"map {Fields}");
        Until(() => OnServer?.Room.Map.ID == Fields);
        _world.AreaPlug.Pull();
        _world.AreaPlug.Repair();
        AwaitArrival(Fields);
    }

    [Fact]
    public void Whose_line_comes_back_as_he_signs_in_for_another_map_gets_there()
    {
        Arrive("adept");
        _world.AreaPlug.Delay = static () => 0.2;
        _world.AreaPlug.Pull();
        _world.AreaPlug.Repair();
        _client.Frames(1, 0.05);
        // The old line is up again before he has a new token.
        CNetSys.Instance.DropToken(CNetSys.Instance.m_Token);
        GmCommands.Send($"map {Fields}");
        AwaitArrival(Fields);
    }

    [Fact]
    public void Who_is_refused_stands_where_he_has_walked_to()
    {
        Arrive("new");
        NetMsgCallBack refuse = static answer => answer.head!.errno = (int)CS_ERRNO.ERRNO_MAPFILE;
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_AREA_ADDR, refuse);
        _world.LogicPlug.Delay = static () => 0.3;
        bool? isThere = null;
        Maps.GoToMapBySafeTran(Fields, default, arrived => isThere = arrived, 0.5f, SceneNavType.Manual, false);
        RawInput.Current.Set(Key.W, true);
        try
        {
            Until(() => isThere != null);
        }
        finally
        {
            RawInput.Current.Set(Key.W, false);
            CNetSys.Instance.RemoveHander(refuse.Target!);
        }
        Settle();
        Assert.False(isThere);
        Assert.Equal(0, Vector3.Distance(OnServer!.Position.ToMetres(), Hero!.viewComponent.position), 0.1f);
    }

    [Fact]
    public void Another_copy_of_the_same_dungeon_is_entered_like_any_map()
    {
        Arrive("adept");
        Gm($"teamdungeon {Camp}");
        AwaitArrival(Camp);
        var first = OnServer!.Room;
        Gm($"teamdungeon {Camp}");
        Until(() => OnServer?.Room != first);
        AwaitArrival(Camp);
    }

    [Theory]
    [InlineData("teamdungeon 418401", Camp)]
    [InlineData("cave", Cave)]
    [InlineData("map 112", Town)]
    [InlineData("map 113", Fields)]
    public void Who_is_called_out_of_a_phase_of_the_story_sees_where_he_is(string call, int goal)
    {
        Arrive("adept");
        Gm($"map {Fields} 30 -60");
        AwaitArrival(Fields);
        Maps.GoToMap(new(enPworldMapType.enPworldMapType_SinglePlot, TableLoader.Instance.All<ResSinglePlot>()[0].ID), null, false);
        Until(() => Maps.isSinglePlot() && IsFree);
        GmCommands.Send(call);
        AwaitArrival(goal);
        Until(() => Sounds.Voices.Any(voice => voice is { Loops: true, IsPlaying: true, IsPaused: false } && voice.Clip.Name.Contains("/Music/")));
        // The piece of the phase has faded out meanwhile.
        _client.Frames(30, 0.05);
        Assert.Single(Sounds.Voices, voice => voice is { IsPlaying: true, IsPaused: false } && voice.Clip.Name.Contains("/Music/"));
    }

    [Fact]
    public void Who_is_led_to_the_last_terrace_twice_stays_there_until_he_leaves()
    {
        Arrive("veteran");
        Gm("terrace");
        Gm("terrace");
        Until(() => Maps.isAcrossBoss() && IsFree);
        _client.Frames(160, 0.05);
        Press("btn_leave");
        AwaitArrival(Town);
    }

    [Fact]
    public void Task_that_runs_by_itself_leaves_him_in_a_contest()
    {
        Arrive("adept");
        TaskSys.Instance.SetAutoTaskState(true);
        TaskSys.Instance.SetCurrentTask(TaskSys.Instance.GetMainLine().m_task);
        Gm("cave");
        AwaitArrival(Cave);
        _client.Frames(160, 0.05);
        Assert.Equal((Cave, false), (Maps.CurrentMapID, TaskSys.Instance.m_isInAutoTask));
    }

    [Fact]
    public void Who_is_between_two_maps_when_his_battle_begins_joins_it()
    {
        Arrive("veteran");
        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => Showing("btn_yes") != null);
        Press("btn_yes");
        Until(() =>
        {
            if (JingZhouBattleSys.Instance.GetCurrentState() != JZState.Started && IsFree)
            {
                Maps.GoToMap(TableLoader.Instance.Find<ResSceneMap>(Maps.CurrentMapID == Town ? Fields : Town)!.sceneTranID[0], null);
            }
            return Maps.isOnlineJingZhouBattle() && IsFree;
        }, 90);
    }

    [Fact]
    public void Who_comes_to_a_dungeon_from_his_guilds_grounds_goes_back_there()
    {
        Arrive("veteran");
        Gm("guilds");
        Until(() => GuildSys.Instance.CheckHasJoinGuild());
        GuildSys.Instance.GoToGuildLord(GuildSys.Instance.GetRandomXiwuArea(), null, 0, "", false);
        AwaitArrival(Grounds);
        Gm($"teamdungeon {Camp}");
        AwaitArrival(Camp);
        WrapSys.QuitFuben();
        AwaitArrival(Grounds);
    }

    [Fact]
    public void Who_has_signed_out_behind_the_hills_finds_himself_at_the_gate()
    {
        Arrive("adept");
        Gm($"map {Fields} -147 48");
        Until(() => Maps.CurrentMapID == Fields && IsFree);
        SignOut();
        EnterAgain("adept");
        var way = TableLoader.Instance.Find<Restran>(TableLoader.Instance.Find<ResSceneMap>(Fields)!.sceneTranID[0])!;
        Until(() => IsFree && Vector3.Distance(Hero!.viewComponent.position, new(way.posX, way.posY, way.posZ)) < 2);
        AwaitArrival(Fields);
    }

    [Fact]
    public void Invitations_are_answered_after_the_journey()
    {
        Arrive("adept");
        List<string> answers = [];
        Ask("Come along?");
        Maps.GoToMap(11301, null);
        Until(() => !HandleLoadingWindow.m_loadingOver);
        Ask("And with me?");
        AwaitArrival(Fields);
        foreach (var _ in (int[])[1, 2])
        {
            Until(() => HandleErrorWindow.m_isOpen, 3);
            Press("YesBtn");
        }
        Assert.Equal(["And with me?", "Come along?"], answers.Order());

        // What he was asked in a window goes with that.
        Settle();
        Ask("Sell it all?", isCall: false);
        Until(() => HandleErrorWindow.m_isOpen);
        Maps.GoToMap(TableLoader.Instance.Find<ResSceneMap>(Town)!.sceneTranID[0], null);
        AwaitArrival(Town);
        Assert.False(HandleErrorWindow.m_isOpen);

        void Ask(string question, bool isCall = true)
        {
            if (isCall)
            {
                HandleErrorWindow.Call(question, () => answers.Add(question), seconds: 25);
            }
            else
            {
                HandleErrorWindow.Ask(question, () => answers.Add(question));
            }
        }
    }

    private void Arrive(string hero)
    {
        Enter(hero);
        Until(() => IsFree);
    }

    /// <summary>Client, server and scene agree, and he has his legs back.</summary>
    private void AwaitArrival(int map)
    {
        Until(() => Maps.CurrentMapID == map && IsFree);
        Settle();
        Until(() => IsFree && Scenes.Active.Name == GameStateMgr.Instance.GetCurSceneName());
        Assert.True(GameStateMgr.Instance.CheckIsSameScene(Maps.GetMapFileName(map)!), $"He sees {Scenes.Active.Name}.");
        Assert.Equal(map, OnServer?.Room.Map.ID);
        Assert.Equal(0, Vector3.Distance(OnServer!.Position.ToMetres(), Hero!.viewComponent.position), 2f);
    }
}
