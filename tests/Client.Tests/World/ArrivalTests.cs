namespace Client.Tests;

/// <summary>What must hold once the hero stands in a town, and when he leaves it.</summary>
public sealed class ArrivalTests(ClientFixture client) : TownTests(client)
{
    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    [Fact]
    public void Dead_hero_sets_out_on_his_feet_and_the_cache_is_left_behind()
    {
        Arrive();
        Assert.True(DamageState.m_hitAnimation!.Evaluate(0.5f) > 0.9f);
        var cache = ResourceManager.Instance.GetResourceCache()!;
        cache.Add("of the town", new TextAsset("note", []));
        var states = Hero!.ActiveStateMachine!;
        states.SetState(states.GetState(ActorStateType.Dead), new DeadEvent());

        MapMgr.Instance.GoToMap(11301, null);
        Assert.Equal(ActorStateType.Idle, Hero.StateType);
        Until(() => Scenes.Active.Name == "yewai" && Hero != null && HandleLoadingWindow.m_loadingOver);
        Assert.False(cache.Contains("of the town"));
    }

    [Fact]
    public void Who_stands_on_a_land_above_his_level_finds_himself_there_again()
    {
        const int LotusLake = 114;
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm($"map {LotusLake}");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == LotusLake);
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Assert.Equal(LotusLake, MapMgr.Instance.CurrentMapID);
    }

    [Fact]
    public void Who_signs_out_on_a_doorstep_signs_in_there()
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        var (street, door) = (new Vector3(62, 0, -56), new Vector3(60.1f, 0, -51.1f));
        Hero!.viewComponent.position = TarvoTools.FindGround(street)!.Value;
        // Legs climb more than paths do.
        for (var step = 0; step < 100; step++)
        {
            Hero.viewComponent.AddDeltaPosition((door - street) / 100);
            _client.Frames();
        }
        var place = Hero.viewComponent.position;
        Assert.False(NavMesh.CanReach(place, street));
        Hero.m_ActorCommandComponent.SendCommand(new SendMoveEvent(Hero.viewComponent.forward, 0, true));
        Settle();
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        Settle();
        Assert.InRange(TarvoTools.Get2DDistance(place, Hero!.viewComponent.position, TarvoTools.AxleType.y), 0, 4);
        Assert.True(NavMesh.CanReach(Hero.viewComponent.position, street));
    }

    [Fact]
    public void Notch_of_the_wheel_is_one_metre()
    {
        Arrive();
        var before = FollowCamera.m_OriginDistanceToTarget;
        // Over the sky, where no widget takes it.
        (RawInput.Current.Pointer, RawInput.Current.Wheel) = (new(640, 500), 1);
        _client.Frames(1);
        RawInput.Current.BeginFrame();
        Assert.Equal(before - 1, FollowCamera.m_OriginDistanceToTarget, 0.01f);
    }

    [Fact]
    public void Lost_server_is_told_and_Escape_leaves_the_question_alone()
    {
        Arrive();
        _world.LogicPlug.FromClient = _ => null;
        _world.LogicPlug.Pull();
        Until(() => IsOpen(TarvoWindowEnum.wait_ui_window));
        Assert.Contains("lost", TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.wait_ui_window)!.Node.GetBelow<Label>()!.Text);
        Until(() => IsOpen(TarvoWindowEnum.reconnect_ui_window));
        Settle();
        Press(Key.Escape);
        Assert.True(IsOpen(TarvoWindowEnum.reconnect_ui_window));
        Assert.False(IsOpen(TarvoWindowEnum.error_ui_window) || IsOpen(TarvoWindowEnum.wait_ui_window));
        _world.LogicPlug.Repair();
        Press("yesbtn");
        Until(() => CNetSys.Instance.NetStateConnect.CheckConnected() && !IsOpen(TarvoWindowEnum.wait_ui_window), 10);
    }

    [Fact]
    public void Day_begins_at_five_on_the_servers_clock()
    {
        // Whatever zone the client believed in before.
        TimerSys.Instance.UTCZone = 11;
        Arrive();
        var resets = 0;
        Action count = () => resets++;
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, count);
        PhysicalPower.Instance.AddBuyTime();
        CChatSys.Instance.AddWorldChatTimes();
        Skip(TimeSpan.FromHours(16.9));
        Settle();
        Assert.Equal((0, 1, 1), (resets, PhysicalPower.Instance.getbyTime(), CChatSys.Instance.GetWorldChatTimes()));
        // The server tells of the new day. The client, which would have asked by itself at 05:20, does so once.
        Skip(TimeSpan.FromHours(0.2));
        Until(() => resets == 1);
        Until(() => PhysicalPower.Instance.getbyTime() + CChatSys.Instance.GetWorldChatTimes() == 0);
        Skip(TimeSpan.FromHours(0.4));
        // Who signs in after five has the data of this day.
        SignOut();
        Skip(TimeSpan.FromHours(23.6));
        EnterAgain("new");
        Until(() => IsInTown);
        Skip(TimeSpan.FromHours(0.5));
        Settle();
        Assert.Equal(1, resets);
        // A computer that has slept hears of the day in the evening, and of the next one all the same.
        Skip(TimeSpan.FromHours(36.5));
        Until(() => resets == 2);
        Skip(TimeSpan.FromHours(11));
        Until(() => resets == 3);
        EventSys.Instance.RemoveHandleByEventType(Event.SysResetEvt5AM, count);
    }

    [Fact]
    public void Names_of_others_are_never_tags() =>
        Assert.Equal("(ff0000)Red", new ScenePlayerData(new UnitDetailInfo { model = new() { name = "[ff0000]Red" } }).m_name);

    private void Arrive()
    {
        Enter("new");
        Until(() => MapMgr.Instance.CanSendMapReq);
    }
}
