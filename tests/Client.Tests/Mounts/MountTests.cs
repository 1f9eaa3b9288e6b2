using static tarvo.CS_CMD;

namespace Client.Tests;

public sealed class MountTests(ClientFixture client) : TownTests(client)
{
    private static MountSys Mounts => MountSys.Instance;

    private static PlayerActor Rider => (PlayerActor)Hero!;

    private static float Pace => Rider.attributeComponent.creatureData.m_moveSpeedAdd;

    [Fact]
    public void The_first_horse_is_summoned_ridden_and_trained_and_a_trial_runs_out()
    {
        Enter("new");
        Gm("level 19");
        Gm("item 100000 5000");
        Until(() => PackSys.Instance.GetSPItemCountByID(426101) == 1);
        OpenStable();
        Press("btn_step");
        Until(() => Mounts.IsRide && Rider.mountComponent.IsRide && Pace > 1.39f);
        Close(TarvoWindowEnum.cardGet_ui_window);
        for (var step = 1; step <= 3; step++)
        {
            Press("btn_step");
            Until(() => Mounts.OwnsMountForId(101)!.adv_zhulin == step);
        }
        Press("btn_step");
        SayYes();
        Until(() => Showing("btn_get") != null);
        TarvoWindowMgr.Instance!.ReturnToMainCity();
        Until(() => Showing("btn_get") != null);
        Gm("map 113");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 113 && Showing("btn_get") != null);
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && Showing("btn_get") != null, 60);
        Settle();
        Press("btn_get");
        Until(() => Rider.mountComponent.CurMountInfo?.ID.Species == 107 && !Mounts.CheckHasShangZhen(101));
        Close(TarvoWindowEnum.cardGet_ui_window);

        Until(() => Mounts.GetMountDataByID(101)!.m_state == MountState.MS_AdvComplete, 70);
        Assert.Equal(1, NoticeSys.Instance.GetNoticeNumByType(NoticeType.Mount));
        Skip(TimeSpan.FromMinutes(31));
        Until(() => Showing("btn_renew") != null && Mounts.CheckHasShangZhen(101) && !Mounts.IsRide && !Rider.mountComponent.IsRide);

        Gm("item 100030 600");
        Press("btn_renew");
        Press("btn_keep");
        Until(() => Mounts.IsRide && Rider.mountComponent.CurMountInfo?.ID.Species == 107 && Mounts.OwnsMountForId(107) is { is_sample: false });
        Settle();

        SignOut();
        EnterAgain("new");
        Until(() => Hero is PlayerActor { mountComponent: { IsRide: true, CurMountInfo.ID: { Species: 107 } } } && Pace > 1.6f);
        Assert.True(Mounts.OwnsMountForId(101) is { adv: 2, adv_flag: true, is_set: true });
    }

    [Fact]
    public void The_red_dot_goes_with_the_last_thing_that_a_mount_could_use_also_when_the_bag_changes_fast()
    {
        static bool IsRed() => RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, "zuoqi");
        Enter("new");
        Gm("level 19");
        Until(IsRed);
        _client.Frames(25, 0.05);
        Gm("item 100000 1");
        Gm("item 426101 -1");
        Until(() => !IsRed(), 3);
    }

    [Fact]
    public void Gear_wins_a_star_and_the_skill_follows_an_awakening()
    {
        Enter("veteran");
        Array.ForEach(["426022", "426023"], piece => Gm($"item {piece} 1"));
        var window = Open(TarvoWindowEnum.mount_starUp_ui_window);
        Settle();
        Press(Below(window.Node).First(node => node.Get<Label>()?.Text == "Shadowless").Parent!);
        Assert.EndsWith("Shadowless", TextOf("mount_name"));
        for (var slot = 1; slot <= 4; slot++)
        {
            Press("slot" + slot);
            if (slot == 4)
            {
                Press("buttonTipCompose");
                Press("btn_hc");
            }
            Until(() => Showing("buttonTipFit") != null);
            Press("buttonTipFit");
            Until(() => Mounts.OwnsMountForId(103)!.equip.Count == slot);
        }
        Press("btn_star");
        Until(() => Mounts.OwnsMountForId(103) is { star: 2, equip: [] });
        Close(TarvoWindowEnum.mount_starUp_ui_window);

        OpenStable();
        for (var step = 5; step <= 11; step++)
        {
            Press("btn_step");
            Until(() => Mounts.OwnsMountForId(103)!.awake_process == step % 11);
        }
        Until(() => Mounts.SkillID == Mounts.GetMountWake(103, 2)!.skillID);
        var score = Mounts.CalMountScore(Mounts.GetMountDataByID(103)!);
        SignOut();
        EnterAgain("veteran");
        Until(Mounts.CheckHasOwnMounts);
        Assert.Equal((score, Mounts.GetMountWake(103, 2)!.skillID), (Mounts.CalMountScore(Mounts.GetMountDataByID(103)!), Mounts.SkillID));
    }

    [Fact]
    public void What_the_server_refuses_is_undone_and_a_late_model_is_thrown_away()
    {
        Enter("veteran");
        Mounts.RideSpecialMount(new() { id = 108, adv = 1 }, null);
        Until(() => Rider.mountComponent is { CurMountInfo: null, IsRide: false });

        Gm("general 126 2");
        Mounts.RideTransformation(2001);
        Settle();
        Assert.Equal((false, false), (Rider.mountComponent.IsRide, Mounts.IsTransform));

        Mounts.m_ownMounts.Add(new() { id = 106, adv = 1 });
        Mounts.ReloadMountDataList();
        Mounts.SwitchShangZhen(Mounts.GetMountDataList().FindIndex(mount => mount.id == 106), true);
        Assert.True(Mounts.CheckHasShangZhen(106));
        Until(() => !Mounts.CheckHasShangZhen(106));

        Mounts.ChangeRideState(true, true, null);
        Mounts.ChangeRideState(false, true, null);
        // The model waits its turn among those of the town.
        Until(() => !Rider.mountComponent.IsLoadingResources);
        Settle();
        Assert.Equal((false, false, 1), (Mounts.IsRide, Rider.mountComponent.IsRide, Pace));
    }

    [Fact]
    public void The_hero_gets_off_for_a_blow_and_for_a_dungeon()
    {
        Enter("adept");
        var leavings = 0;
        void Count(SceneActor _, bool isInside) => leavings += !isInside ? 1 : 0;
        EventSys.Instance.AddHandler(Event.PVP_EnterSafeArea, Count);
        Press("mount_Btn");
        Until(() => Rider.mountComponent.IsRide && Pace > 1 && Rider.viewComponent.m_AnimationContext.GetCurrentAnimatorStateInfo().Is("ride_idle"));
        Assert.InRange(Rider.viewComponent.playerPosition.Y - Rider.viewComponent.position.Y, 1.2f, 1.6f);
        Settle();
        EventSys.Instance.RemoveHandleByEventType(Event.PVP_EnterSafeArea, Count);
        Assert.Equal((0, true), (leavings, Rider.attributeComponent.inSafeArea));
        Press(Key.J);
        Until(() => !Rider.mountComponent.IsRide && Pace == 1 && Rider.StateType == ActorStateType.Idle);
        Assert.True(Rider.viewComponent.m_AnimationContext.HasState("fight_idle"));

        Gm("general 126 3");
        Mounts.RideTransformation(2001);
        Until(() => Rider.mountComponent.IsRide && Mounts.IsTransform && Pace > 1);
        Mounts.RideOnMount(Mounts.m_ownMounts[0], null);
        Assert.False(Mounts.IsTransform);
        Mounts.RideTransformation(2001);
        Until(() => Rider.mountComponent.IsRide && Mounts.IsTransform && Pace > 1);
        MapMgr.Instance.GoToMap(new(enPworldMapType.enPworldMapType_SingleFuben, 1010201), null, false);
        Until(() => MapMgr.Instance is { CurrentMapID: 1010201, m_ChangeMapEnd: true } && Hero != null);
        Settle();
        Assert.Equal((false, false, false, true, 1), (Mounts.IsRide, Mounts.IsTransform, Rider.mountComponent.IsRide, Rider.m_IsActive, Pace));
    }

    [Fact]
    public void Who_lets_his_hero_fight_on_gets_off_for_it()
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(113, new(36, 0, -40), default, null, default, 0);
        Until(() => MapMgr.Instance is { CurrentMapID: 113, m_ChangeMapEnd: true } && Showing("mount_Btn") != null && Showing("zidong_btn") != null);
        Settle();
        Press("mount_Btn");
        Until(() => Rider.mountComponent.IsRide && Pace > 1);
        Press("zidong_btn");
        Until(() => Rider.StateType == ActorStateType.Skill, 60);
        Assert.Equal((false, true), (Mounts.IsRide, Rider.GetActorComponent<ActorAIComponent>()!.EnableAI));
    }

    [Fact]
    public void A_rider_keeps_his_seat_through_a_cut_line_and_rises_on_foot_after_a_fall()
    {
        Enter("adept");
        Press("mount_Btn");
        Until(() => Rider.mountComponent.IsRide && Pace > 1);
        _world.LogicPlug.Pull();
        _world.AreaPlug.Pull();
        Settle();
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq && Hero is PlayerActor { mountComponent.IsRide: true } && Mounts.IsRide && Pace > 1);

        Gm("die");
        Until(() => Rider.StateType == ActorStateType.Dead);
        ReviveSys.Instance.MoneyRevive();
        Until(() => Rider.StateType == ActorStateType.Idle);
        Settle();
        Assert.Equal((false, false, 1), (Mounts.IsRide, Rider.mountComponent.IsRide, Pace));
        Press("mount_Btn");
        Until(() => Rider.mountComponent.IsRide && Pace > 1);
    }

    [Fact]
    public void A_passenger_goes_along_through_a_gate_and_gets_his_legs_back()
    {
        const int LandFrom35 = 114;
        Enter("new");
        using var leader = Meet();
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        CNetSys.Instance.SendNetMsg(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } }, static _ => TeamSys.Instance.HandleNetError());
        Until(TeamSys.Instance.HasTeam);
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 105 } });
        bool IsSeated() => MapMgr.Instance.m_ChangeMapEnd && Hero?.viewComponent.attachView?.GetTrans("P_mount_1") is { Children.Count: 1 } && !Hero.m_IsActive;
        bool IsOnFoot() => MapMgr.Instance.CanSendMapReq && Hero is { m_IsActive: true, StateType: ActorStateType.Idle, viewComponent.attachView: null }
            && !Mounts.IsChengkeState(false)
            && ActorManager.Instance.GetActorByID(leader.Id)?.gameObject != null
            && leader.With(role => !role.World.Get<Server.Places>().Require(role).InSight[0].IsCarried);
        void Offer()
        {
            Settle();
            leader.Do(CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = CAccMgr.Instance.RID } });
            Until(() => HandleErrorWindow.m_isOpen);
        }

        void Board()
        {
            Offer();
            SayYes();
            Until(IsSeated);
        }

        Offer();
        leader.Do(CS_LOGIC_CMD_MOUNT_DOWN);
        Until(() => !HandleErrorWindow.m_isOpen, 2);
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 105 } });
        Board();
        var fields = TableLoader.Instance.All<tarvo_resource.ResSceneMap>().First(map => map.clientFileName == "yewai").ID;
        leader.Enter(fields, 0, -11000);
        Until(() => MapMgr.Instance.CurrentMapID == fields && IsSeated());
        Press("mount_Btn");
        Until(IsOnFoot);
        Board();
        leader.Do(CS_LOGIC_CMD_MOUNT_DOWN);
        Until(IsOnFoot);
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 105 } });
        Board();
        leader.Enter(LandFrom35, 0, 0);
        Until(() => MapMgr.Instance is { CanSendMapReq: true } maps && maps.CurrentMapID == fields
            && Hero is { m_IsActive: true, StateType: ActorStateType.Idle, viewComponent.attachView: null } && !Mounts.IsChengkeState(false));

        // Where no mount can take him he goes alone.
        Gm("level 45");
        leader.Enter(fields, 0, -11000);
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 105 } });
        Board();
        Gm("terrace");
        Until(() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.isAcrossBoss() && Hero is { m_IsActive: true });
        Assert.False(Mounts.IsChengkeState(false));
    }

    [Fact]
    public void A_leader_carries_a_teammate_and_sets_him_down()
    {
        Enter("veteran");
        using var mate = Meet();
        CNetSys.Instance.SendNetMsg(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } }, null);
        Mounts.RideOnMount(Mounts.OwnsMountForId(105)!, null);
        Until(() => Mounts.IsRideMultiplayerMounts);
        mate.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
        Mounts.SendCoRideInvite(mate.Id);
        Settle();
        mate.Do(CS_LOGIC_CMD_MOUNT_SHARE_ACCEPT, new() { mountShareAccept = new() { rid = CAccMgr.Instance.RID } });
        mate.Area.Do(CS_AREA_CMD_FOLLOWER_ENTER, new() { areaFollowerEnter = new() { aid = MapMgr.Instance.CurrentMapID } });
        Until(() => Rider.viewComponent.GetTrans("P_mount_1")?.Children is [var figure] && figure.Get<Animator>()!.Status.Is("ride_idle_1")
            && ActorManager.Instance.GetActorByID(mate.Id) == null);
        Settle();
        Press("mount_Btn");
        Assert.Equal("Set LuBu down", TextOf("mount_leave1"));
        Press("mount_leave1");
        Until(() => !Mounts.InShareMount(false) && Rider.viewComponent.GetTrans("P_mount_1")!.Children.Count == 0 && Showing("mount_leave1") == null);
        Assert.True(Mounts.IsRide);
    }

    [Fact]
    public void Both_sexes_sit_in_every_saddle()
    {
        Enter("new");
        foreach (var (id, row) in TableLoader.Instance.All<tarvo_resource.ResMount>().Where(row => row.ID is { Level: 1, Species: < 2000 })
            .SelectMany(row => new[] { row, row }).Index())
        {
            viewModelInfo Looks(int seat) => new() { name = "Rider", avatar = (id + seat) % 2 == 0 ? 101 : 201, weapon = 891000, ware_wing_id = 10101 };
            var model = Looks(0);
            model.mount = new() { id = row.ID.Species, adv = 1 };
            model.followers.AddRange(Enumerable.Range(1, 4).Select(seat => new FollowerViewModelInfo { rid = 900 + seat, model = Looks(seat) }));
            UnitDetailInfo unit = new()
            {
                seq = 800 + id,
                pos = Rider.viewComponent.srvPosition,
                model = model,
                areaInfo = new() { m_currentHP = 1, m_property = new() { max_hp = 1 } }
            };
            var other = GameActorManager.ThisInstance.OnCreatePlayer(new(unit))!;
            Until(() => other.mountComponent is { IsRide: true, IsLoadingResources: false });
            Settle();
            var figures = other.viewComponent.m_currentTrans!.GetAllBelow<Animator>().Where(figure => figure.Node.Parent!.Name.StartsWith("P_mount")).ToList();
            Assert.Equal(row.Num, figures.Count);
            Assert.All(figures, figure => Assert.True(figure.HasState("ride_run_3")));
            ActorManager.Instance.Destroy(other.m_SerialID, true);
            SceneActorShowCtrlSys.Instance.RemovePlayerActor(other.m_SerialID);
        }
    }

    private Peer Meet()
    {
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        Peer other = new(_world.Server, "Lu Bu") { Id = id };
        other.Enter(MapMgr.Instance.CurrentMapID, Rider.viewComponent.srvPosition.x + 200, Rider.viewComponent.srvPosition.z);
        return other;
    }

    private void SayYes()
    {
        Until(() => HandleErrorWindow.m_isOpen);
        ((HandleErrorWindow)TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_ui_window)!).HandleOK();
    }

    private static void Close(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.SetWindowStatus(window, false);

    private void OpenStable()
    {
        Settle();
        Open(TarvoWindowEnum.mount_ui_window);
    }
}
