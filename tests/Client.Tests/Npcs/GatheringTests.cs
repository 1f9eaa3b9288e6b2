namespace Client.Tests;

public sealed class GatheringTests(ClientFixture client) : TownTests(client)
{
    private const int Key = 421101, Chest = 421112;

    private static SceneActor? PointOf(int type) => SceneSys.Instance.propManager?.GetCollectionActor(new SceneCollectionID { type = type });

    [Fact]
    public void Every_person_and_point_stands_on_the_ground_and_the_points_can_be_walked_to()
    {
        Enter("veteran");
        List<string> faults = [];
        foreach (var map in TableLoader.Instance.All<ResSceneCollection>().GroupBy(row => row.sceneID > 0 ? row.sceneID : row.taskID)
            .Where(rows => rows.Key > 0).OrderBy(rows => rows.Key))
        {
            if (map.Key != MapMgr.Instance.CurrentMapID)
            {
                Until(() => MapMgr.Instance.CanSendMapReq);
                MapMgr.Instance.GoToMap(TableLoader.Instance.Find<ResSceneMap>(map.Key)!.sceneTranID[0], null);
                Await(Event.SceneChangeFinished);
                Until(() => MapMgr.Instance.CurrentMapID == map.Key && IsInTown);
            }
            foreach (var person in TableLoader.Instance.All<ResNPC>().Where(row => row.sceneID == map.Key && row.bornPos.Count > 0))
            {
                var place = Vector3Util.Vector3(person.bornPos[0]);
                if (TarvoTools.FindGround(place) is not { } ground || Math.Abs(ground.Y - place.Y) > 0.15f)
                {
                    faults.Add($"{person.ID} {person.name}: the ground is at {TarvoTools.FindGround(place)}");
                }
            }
            foreach (var row in map)
            {
                var (place, isThere) = (Vector3Util.Vector3(row.bornPos[0]), (bool?)null);
                if (TarvoTools.FindGround(place + new System.Numerics.Vector3(0, 5, 0)) is not { } ground || Math.Abs(ground.Y - place.Y) > 0.15f)
                {
                    faults.Add($"{row.name}: the ground is at {TarvoTools.FindGround(place + new System.Numerics.Vector3(0, 5, 0))}");
                }
                EventSys.Instance.AddEventNow(Event.KZT_HANDLE_MOVE_TO_COLLECTION, row.ID.type, (Action<bool>)(arrived => isThere = arrived));
                Until(() => isThere != null, 120, row.name);
                if (isThere != true || PointOf(row.ID.type)?.gameObject == null)
                {
                    faults.Add($"{row.name} is not reached");
                }
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static bool IsPlayingByItself() => Hero!.GetActorComponent<ActorAIComponent>()!.EnableAI;

    [Fact]
    public void The_chest_takes_a_key_and_pays_once()
    {
        Enter("veteran");
        Gm($"item {Key} 2");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(113, new(82, 1.6f, 43), default, null, default, 0);
        Until(() => Showing("actBtn") != null);
        var (gold, chest) = (PackSys.Instance.GetSPItemCountByID(ItemIds.Gold), PointOf(Chest)!.m_SerialID);
        Assert.Equal("2", TextOf("actBtn/num"));

        // The button lies over the main screen, and under its menu.
        static bool IsOnTop() => TaskCollectionSys.TaskWinodw!.m_cameraStruct!.m_camera.Depth
            > TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window)!.m_cameraStruct!.m_camera.Depth;
        Assert.True(IsOnTop());
        Press("allFunction");
        Until(() => !IsOnTop());
        Press("allFunction");
        Until(IsOnTop);

        // Getting up breaks it off.
        Press("actBtn");
        Until(() => Showing("actionSchedule/slider") != null && Hero!.ActiveState is SkillState);
        Hero!.GoIdle();
        Until(() => Showing("actBtn") != null);

        // Auto play presses it too. It goes on after a blow, but not against the player.
        foreach (var isStruck in new[] { true, false })
        {
            var window = TaskCollectionSys.TaskWinodw!;
            Hero!.SendActorComponentEvent(new ActorAIEvent(true));
            window.AutoCollection();
            Assert.True(window.isInCollecting && !IsPlayingByItself());
            EventSys.Instance.AddEventNow(Event.UI_Msg_InterruptCollection, false, isStruck);
            Assert.Equal(isStruck, IsPlayingByItself());
            Hero!.SendActorComponentEvent(new ActorAIEvent(false));
            Hero!.GoIdle();
            Until(() => Showing("actBtn") != null);
        }

        // A step aside leaves the question open. From afar there is nothing to open.
        Press("actBtn");
        Until(() => Showing("btn_open") != null);
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(78, 1.6f, 43), null, 0.5f, SceneNavType.Manual));
        Until(() => ActorManager.Instance.GetHeroPos().X < 79);
        Settle();
        Assert.NotNull(Showing("btn_open"));
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(60, 1.6f, 30), null, 0.5f, SceneNavType.Manual));
        Until(() => Showing("btn_open") == null);
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(82, 1.6f, 43), null, 0.5f, SceneNavType.Manual));
        Until(() => Showing("actBtn") != null);

        Press("actBtn");
        Until(() => Showing("btn_open") != null);
        Settle();
        Press("btn_open");
        Until(() => PackSys.Instance.GetSPItemCountByID(Key) == 1 && ActorManager.Instance.GetActorByID(chest) == null);
        Assert.InRange(PackSys.Instance.GetSPItemCountByID(ItemIds.Gold) - gold, 5000, 6000);

        var refusal = 0;
        MapNetSys.Instance.SendMsgToPVPSrv(
            CS_CMD.CS_AREA_CMD_ITEM_OPEN, new() { itemOpen = new() { seq = chest } }, null, answer => refusal = answer.head!.errno, needErrowWindow: false);
        Until(() => refusal == (int)CS_ERRNO.ERRNO_ITEM_IS_NOT_EXIST);
        Skip(TimeSpan.FromMinutes(3));
        Until(() => PointOf(Chest) is { gameObject: not null } again && again.m_SerialID != chest);
    }

    [Fact]
    public void A_chest_that_fills_again_while_the_hero_arrives_stands_in_its_place()
    {
        const int Seq = 990_000_001;
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(113, new(60, 1.6f, 30), default, null, default, 0);
        Until(() => !MapMgr.Instance.m_ChangeMapEnd);
        ItemInfo chest = new() { seq = Seq, item_id = Chest, pos = new() { x = 8200, y = 150, z = 4400 }, rotation = new() };
        _world.Server.Run(world => world.Get<Server.Places>().VisitorOf(world.Find(CAccMgr.Instance.RID)!)!.Room.Push(
            CS_CMD.SC_AREA_CMD_ITEM_REFRESH_PUSH, new() { itemList = new() { items = { chest } } }));
        Until(() => IsInTown && ActorManager.Instance.GetActorByID(Seq) is SceneActor { viewComponent.position.X: > 81.9f and < 82.1f });
    }

    [Fact]
    public void A_vein_gives_its_ore_and_shows_another()
    {
        const int Vein = 421121;
        Enter("veteran");
        Skip(TimeSpan.FromSeconds(2));
        MapMgr.Instance.GoToMap(113, new(65, 1.5f, 19), default, null, default, 0);
        Until(() => Showing("actBtn") != null);
        var vein = PointOf(Vein)!;
        var ore = TableLoader.Instance.All<ResMine>().Single(row => row.mine_name == vein.name);
        var gift = TableLoader.Instance.Find<RateDrop>(ore.reward_lib)!.items[0];
        var owned = PackSys.Instance.GetSPItemCountByID(gift.id);
        Press("actBtn");
        Until(() => ActorManager.Instance.GetActorByID(vein.m_SerialID) == null, 20);
        Until(() => PackSys.Instance.GetSPItemCountByID(gift.id) == owned + gift.num);
        Skip(TimeSpan.FromMinutes(3));
        Until(() => PointOf(Vein) is { gameObject: not null });
    }
}
