namespace Client.Tests;

/// <summary>Whoever sends the hero somewhere is told once how it ended.</summary>
public sealed class WalkTests(ClientFixture client) : TownTests(client)
{
    private readonly List<string> _told = [];

    [Fact]
    public void Each_walk_is_answered_once_whatever_ends_it()
    {
        Enter("adept");
        var start = Hero!.viewComponent.position;
        var (near, far) = (start + (3 * Hero.viewComponent.forward), start + new Vector3(20, 0, 0));

        Go("replaced", far);
        Go("arrives", near);
        Assert.Equal(["replaced False"], _told);
        Until(() => _told.Count == 2);

        Go("led elsewhere", far);
        Hero.SendStateEvent(new NavEvent { m_desPos = start, m_stopDis = 1, m_MoveSpeed = float.NaN, m_navType = SceneNavType.AutoFight });
        Until(() => Hero.StateType == ActorStateType.Idle);

        Hero.SendStateEvent(UnControlEvent.Default);
        Go("helpless", far, SceneNavType.FollowLeader);
        Hero.GoIdle();

        Go("is there", Hero.viewComponent.position);
        Go("signs out", far);
        SignOut();
        Assert.Equal(["replaced False", "arrives True", "led elsewhere False", "helpless False", "is there True", "signs out False"], _told);
    }

    [Fact]
    public void Who_is_sent_into_the_river_gives_up_at_its_railing()
    {
        Enter("adept");
        MountSys.Instance.ChangeRideState(true, true, null);
        Until(() => Hero!.viewComponent.RideMount);
        Hero!.viewComponent.position = new(20.6f, 0.2f, 18.8f);
        Settle();
        Go("river", new(22.7f, -1, 28.8f));
        Until(() => _told.Count > 0, 15);
        Assert.Equal(["river False"], _told);
    }

    [Fact]
    public void A_townsman_waits_as_long_as_the_hero_is_on_his_way()
    {
        const int Pebble = 1006;
        Enter("adept");
        var boy = (SceneActor)TaskNPCSys.Instance.GetNpcSceneActorByID(Pebble)!;
        Hero!.viewComponent.position = boy.viewComponent.position + new Vector3(12, 0, 0);
        Until(() => boy.StateType == ActorStateType.Move);
        for (var click = 0; click < 2; click++)
        {
            boy.SendActorComponentEvent(default(ActorClickEvent));
            _client.Frames(10, 0.05);
        }
        Assert.Equal((ActorStateType.Idle, true), (boy.StateType, Hero.attributeComponent.IsNav));

        Go("elsewhere", Hero.viewComponent.position + new Vector3(12, 0, 0));
        Until(() => boy.StateType == ActorStateType.Move, 5);
    }

    [Fact]
    public void Whoever_reads_on_the_way_is_not_talked_to_before_he_has_finished()
    {
        const int Gatekeeper = 1001;
        Enter("adept");
        TaskSys.Instance.GotoTaskNpc(Gatekeeper, -1, null);
        Until(() => Hero!.attributeComponent.IsNav);
        Open(TarvoWindowEnum.packsack_main_ui_window);
        Until(() => !Hero!.attributeComponent.IsNav, 90);
        _client.Frames(40, 0.05);
        Assert.False(NoInputAutoSys.IsTalking);
        Press("back_btn");
        Until(() => NoInputAutoSys.IsTalking);
    }

    [Fact]
    public void A_gate_waits_for_who_reads_unless_he_steers_into_it_or_has_run_on()
    {
        const int Town = 112, Fields = 113;
        Vector3 gate = new(0, 0, -77), before = new(0, 0, -70);
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        Hero!.viewComponent.position = before;
        Settle();
        void Read(Vector3 goal)
        {
            Go("walks", goal);
            Open(TarvoWindowEnum.chat_ui_window);
            Until(() => Hero!.StateType == ActorStateType.Idle);
            _client.Frames(40, 0.05);
            Assert.Equal((Town, true), (MapMgr.Instance.CurrentMapID, TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.chat_ui_window)));
        }
        void Shut()
        {
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
            _client.Frames(40, 0.05);
        }
        Read(gate);
        Read(before);
        Shut();
        Assert.Equal((Town, true), (MapMgr.Instance.CurrentMapID, MapMgr.Instance.CanSendMapReq));

        Read(gate);
        Shut();
        Until(() => MapMgr.Instance.CurrentMapID == Fields && IsInTown && MapMgr.Instance.CanSendMapReq);

        Open(TarvoWindowEnum.chat_ui_window);
        Until(() =>
        {
            Hero!.m_ActorController!.Move(-Vector3.UnitZ);
            return MapMgr.Instance.CurrentMapID == Town;
        });
    }

    /// <summary>He may come to a halt just as he touches it, or touch no more than a part of it in the end.</summary>
    [Fact]
    public void A_gate_waits_for_who_reads_wherever_he_halts_in_it()
    {
        const int Town = 112, Fields = 113, Gate = 1020;
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MountSys.Instance.ChangeRideState(true, true, null);
        Until(() => Hero!.viewComponent.RideMount);
        void Read(Vector3 from, Action go, double frame)
        {
            Hero!.viewComponent.position = from;
            Settle();
            go();
            Open(TarvoWindowEnum.chat_ui_window);
            _client.Frames(60, frame);
            Assert.Equal((Town, ActorStateType.Idle), (MapMgr.Instance.CurrentMapID, Hero.StateType));
        }
        for (var place = 0; place < 8; place++)
        {
            Read(new(0, 0, -60 - (place * 0.2f)), () => TaskSys.Instance.GotoTaskNpc(Gate, -1, null), 0.17);
        }
        MountSys.Instance.ChangeRideState(false, true, null);
        Until(() => !Hero!.viewComponent.RideMount);
        Read(new(0, 0, -68), () => Go("aside", new(3, 0, -76.87f)), 0.05);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
        Until(() => MapMgr.Instance.CurrentMapID == Fields, 10);
    }

    [Fact]
    public void A_gate_takes_who_gets_off_his_mount_in_it_only_if_he_stays()
    {
        const int Town = 112, Fields = 113;
        Vector3 gate = new(0, 0, -77), before = new(0, 0, -65);
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        void GetOffIn()
        {
            MountSys.Instance.ChangeRideState(true, true, null);
            Until(() => Hero!.viewComponent.RideMount);
            _told.Clear();
            Go("rides", gate);
            Open(TarvoWindowEnum.chat_ui_window);
            Until(() => _told.Count > 0);
            MountSys.Instance.ChangeRideState(false, true, null);
            Until(() => !Hero!.viewComponent.RideMount);
        }
        Hero!.viewComponent.position = before;
        Settle();
        GetOffIn();
        Go("walks", before);
        Until(() => _told.Count > 1);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
        _client.Frames(40, 0.05);
        Assert.Equal((Town, true), (MapMgr.Instance.CurrentMapID, MapMgr.Instance.CanSendMapReq));

        GetOffIn();
        _client.Frames(40, 0.05);
        Assert.Equal(Town, MapMgr.Instance.CurrentMapID);
        TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
        Until(() => MapMgr.Instance.CurrentMapID == Fields, 10);
    }

    [Fact]
    public void A_journey_that_is_called_off_leaves_the_hero_standing()
    {
        Enter("adept");
        Until(() => MapMgr.Instance.CanSwitchMap());
        Hero!.SendActorComponentEvent(new PlayerTeleportEvent(isDone => _told.Add($"{isDone}")));
        Until(() => Hero.StateType == ActorStateType.Skill, 1);
        Hero.SendActorComponentEvent(new PlayerTeleportEvent(null));
        Assert.Equal((ActorStateType.Idle, "False"), (Hero.StateType, Assert.Single(_told)));
    }

    private void Go(string name, Vector3 place, SceneNavType type = SceneNavType.Manual) =>
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(place, isThere => _told.Add($"{name} {isThere}"), 0.5f, type));
}
