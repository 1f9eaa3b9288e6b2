namespace Client.Tests;

public sealed class CityTests(ClientFixture client) : TownTests(client)
{
    /// <summary>In the market, with nothing to run into for some metres to the east and the north.</summary>
    private static readonly Vector3 s_openPlace = new(3.2f, 0, -5.6f);

    [Fact]
    public void Hero_enters_the_town_and_meets_its_people()
    {
        Enter("Liu Bei", "Xuande");
        Assert.Equal((112, enPworldMapType.enPworldMapType_MainCity), (MapMgr.Instance.CurrentMapID, MapMgr.Instance.CurrentMapType));
        Assert.Equal("zhucheng", Scenes.Active.Name);
        Assert.NotNull(SceneSys.Instance.propManager!.GetSceneTableData(1002));

        // A child is smaller than a hero.
        const int Pebble = 1006;
        static float Height(SceneActor? actor) => actor?.gameObject?.FindDeep("Bip001 Head") is { } head ? head.Position.Y - actor.viewComponent.position.Y : 0;
        Until(() => Height(SceneSys.Instance.propManager!.GetSceneTableData(Pebble)) > 0 && Height(Hero) > 0);
        Assert.InRange(Height(SceneSys.Instance.propManager!.GetSceneTableData(Pebble)) / Height(Hero), 0.5f, 0.8f);

        // Round the tavern to its back, and from there no further than the land reaches.
        Until(() => Hero!.m_IsActive && Hero.StateType == ActorStateType.Idle);
        bool? isThere = null;
        EventSys.Instance.AddEventNow(
            Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(-36, 0, 9), arrived => isThere = arrived, 0.5f, SceneNavType.Manual));
        _client.Until(() => isThere != null);
        Assert.True(isThere);

        // The last goal that had a name is not where a click on the ground leads.
        BaseUI.AddNavTarget("Uncle Fu");
        FightInput.Instance.WalkToPixel(new(700, 450));
        Assert.Equal("", UITempDataPool.GetData(EnumUITempData.ETD_Nav_Target));
        Hero!.viewComponent.position = TarvoTools.FindGround(new(0, 30, 105))!.Value;
        for (var i = 0; i < 120; i++)
        {
            Hero.m_ActorController!.Move(Vector3.UnitZ);
            _client.Frames(1, 1 / 30d);
        }
        Assert.InRange(Hero.viewComponent.position.Z, 106, 120);
    }

    /// <summary>One that is forgotten keeps nobody until its scene is there. Three kinds have nobody to keep.</summary>
    [Fact]
    public void Every_kind_of_map_is_made_ready()
    {
        var kinds = Enum.GetValues<enPworldMapType>().Except([
            enPworldMapType.enPworldMapType_GuoGuanZhanJiang, enPworldMapType.enPworldMapType_SingleHorseRace, enPworldMapType.enPworldMapType_Mystery,
        ]);
        Assert.Equal(kinds.Select(MapMgr.Instance.GetInstanceByType).OfType<MapBase>().ToHashSet(), MapMgr.Instance.mapList.ToHashSet());
    }

    [Fact]
    public void Gate_leads_to_the_fields_and_back_while_others_see_it()
    {
        Enter("Liu Bei", "Xuande");
        using Peer other = new(_world.Server, "Zhang Fei");
        other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide"));
        using Peer otherThere = new(_world.Server, "Zhang Fei", isArea: true);
        var there = otherThere.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = new() { x = 300, z = -3000 } } });
        Assert.Equal(["Yide", "Xuande"], there.body!.battleEnter.units.Select(unit => unit.model.name));
        var id = there.body.battleEnter.units[0].rid;
        Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { name: "Yide" });

        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11301, null);
        Until(() => Scenes.Active.Name == "yewai" && Hero != null && HandleLoadingWindow.m_loadingOver);
        Assert.Equal(113, MapMgr.Instance.CurrentMapID);
        Assert.InRange(Hero!.viewComponent.position.Z, -126, -122);
        Assert.Null(ActorManager.Instance.GetActorByID(id));
        Assert.NotNull(SceneSys.Instance.propManager!.GetSceneTableData(1101));
        while (otherThere.Receive().head!.cmd != (int)CS_CMD.CS_AREA_QUIT_PUSH)
        {
            // What the hero did before he went.
        }

        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11202, null);
        Until(() => Scenes.Active.Name == "zhucheng" && ActorManager.Instance.GetActorByID(id) != null && HandleLoadingWindow.m_loadingOver);
    }

    [Fact]
    public void Hero_and_another_see_each_other_walk()
    {
        Enter("Guan Yu", "Yunchang");
        using Peer other = new(_world.Server, "Zhang Fei");
        var id = other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide")).body!.accInfoRsp.rid;
        using Peer area = new(_world.Server, "Zhang Fei", isArea: true);
        Until(() => Hero!.m_IsActive && Hero.StateType == ActorStateType.Idle);
        var start = Hero!.viewComponent.position;

        area.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = At(s_openPlace) } });
        Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true });
        var guest = (PlayerActor)ActorManager.Instance.GetActorByID(id)!;
        Assert.Equal("Yide", guest.attributeComponent.creatureData.m_name);

        // The guest walks off to the side while the hero goes the other way.
        area.Ask(CS_CMD.CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = At(s_openPlace), speed = 500 } });
        Until(() =>
        {
            Hero.m_ActorController!.Move(Vector3.UnitZ);
            return Hero.viewComponent.position.Z - start.Z > 4;
        });
        Until(() => Hero.StateType == ActorStateType.Idle && guest.viewComponent.position.X - s_openPlace.X > 4);
        Assert.InRange(Hero.viewComponent.position.Z - start.Z, 4, 6);

        Until(() => area.Pushes.LastOrDefault(push => push.body?.areaMove != null)?.body!.areaMove!.speed == 0);
        area.Ask(CS_CMD.CS_AREA_CMD_QUIT);
        var moves = area.Pushes.Where(push => push.body?.areaMove != null).Select(push => push.body!.areaMove).ToList();
        Assert.Equal((500, 0), (moves[0].speed, moves[^1].speed));
        Assert.Equal(Hero.viewComponent.position.Z, moves[^1].posNow.ToMetres().Z, 0.2f);
        Until(() => ActorManager.Instance.GetActorByID(id) == null);
    }

    /// <summary>News that are late, uneven and missing for seconds must not show in how another player walks.</summary>
    [Fact]
    public void Others_walk_smoothly_through_a_bad_cable()
    {
        const float Speed = 6;
        const double SilenceBegins = 2, SilenceEnds = 4.5, End = 8;
        Enter("Guan Yu", "Yunchang");
        using Peer other = new(_world.Server, "Zhang Fei");
        var id = other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide")).body!.accInfoRsp.rid;
        using Peer area = new(_world.Server, "Zhang Fei", isArea: true);
        Until(() => Hero!.m_IsActive && Hero.StateType == ActorStateType.Idle);
        var start = s_openPlace;
        area.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = At(start) } });
        Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true });
        var view = ((SceneActor)ActorManager.Instance.GetActorByID(id)!).viewComponent;

        Random random = new(5);
        var begun = Clock.RealTime;
        _world.AreaPlug.Delay = () =>
        {
            var now = Clock.RealTime - begun;
            return Math.Max(0.15 + (random.NextDouble() * 0.1), now is > SilenceBegins and < SilenceEnds ? SilenceEnds - now : 0);
        };
        Vector3[] corners = [start, start + new Vector3(5, 0, 0), start + new Vector3(5, 0, 6), start + new Vector3(0, 0, 6), start - new Vector3(0, 0, 2)];
        var goal = 1;
        var place = start;
        var told = start;
        var last = 0d;
        List<(double Time, Vector3 Place, bool IsWalking)> seen = [];
        Until(() =>
        {
            var now = Clock.RealTime - begun;
            if (goal < corners.Length)
            {
                place = Vector3.Lerp(place, corners[goal], Math.Min(1, Speed * (float)(now - last) / Vector3.Distance(place, corners[goal])));
                var isThere = place == corners[goal];
                goal += isThere ? 1 : 0;
                if (isThere || Vector3.Distance(told, place) >= 0.5f)
                {
                    told = place;
                    var isEnd = goal == corners.Length;
                    area.Ask(CS_CMD.CS_AREA_CMD_MOVE, new()
                    {
                        areaMove = new() { posNow = At(place, isEnd ? Vector3.UnitZ : corners[goal] - place), speed = isEnd ? 0 : (int)(Speed * 100) },
                    });
                }
            }
            last = now;
            seen.Add((Clock.Time, view.position, view.GetOwner().StateType == ActorStateType.Move));
            return now > End;
        });

        // Tenths of a second, each with the speed that was seen.
        var begin = seen[0].Time;
        var paces = (from frame in seen
                     group frame by (int)((frame.Time - begin) * 10) into tenth
                     let first = tenth.First()
                     let end = tenth.Last()
                     where end.Time - first.Time > 0.05
                     select (Time: first.Time - begin, Speed: Vector3.Distance(first.Place, end.Place) / (end.Time - first.Time), first.IsWalking)).ToList();
        Assert.InRange(paces.Count(pace => pace.Time is > 0.6 and < SilenceBegins && pace.Speed is < Speed * 0.5 or > Speed * 1.5), 0, 3);
        // He hurries after the silence, but doesn't jump: that would be ten times his speed.
        Assert.All(paces, pace => Assert.InRange(pace.Speed, 0, Speed * 5));
        // Over two seconds if he ran on the spot while there are no news.
        Assert.InRange(paces.Count(pace => pace.IsWalking && pace.Speed < 1), 0, 7);
        Assert.All(seen, frame => Assert.Equal(start.Y, frame.Place.Y, 0.2f));
        Assert.Equal(corners[^1], view.position, (a, b) => Vector3.Distance(a, b) < 0.1f);
        Assert.Equal(ActorStateType.Idle, view.GetOwner().StateType);
    }

    private static Possition At(Vector3 place, Vector3? direction = null)
    {
        Possition at = new() { dir = TarvoTools.CompressMoveDir(direction ?? Vector3.UnitX) };
        at.Set(place);
        return at;
    }
}
