namespace Client.Tests;

/// <summary>Actors on a bare floor, with the real models.</summary>
public sealed class ActorTests : IDisposable
{
    private const long Hero = 77;
    private readonly ClientFixture _client;
    private readonly Node _floor = new("floor") { LocalPosition = new(0, -0.5f, 0), Layer = LayerConstants.Ground };

    public ActorTests(ClientFixture client)
    {
        _client = client;
        client.StartAllSystems();
        _floor.Add<BoxCollider>().Size = new(300, 1, 300);
        CAccMgr.Instance.RID = Hero;
        MapMgr.Instance.CurrentMapIsOnlion = true;
        Manager.m_EnableStreamLoading = true;
        Enter(Hero, 0);
    }

    private static GameActorManager Manager => GameActorManager.ThisInstance;

    public void Dispose()
    {
        Manager.ClearAll(true);
        _floor.DestroyNow();
        Manager.m_EnableStreamLoading = false;
        MapMgr.Instance.CurrentMapIsOnlion = false;
        CAccMgr.Instance.RID = 0;
    }

    [Fact]
    public void Models_come_and_go_with_the_distance()
    {
        List<string> told = [];
        var player = Enter(2, 40);
        Manager.ActorInstEvent.RegisterHandler(Tell);
        Manager.ActorUnInstEvent.RegisterHandler(Tell);
        Manager.ActorInSightEvent.RegisterHandler(Tell);
        _client.Frames(60);
        Assert.Null(player.gameObject);

        Walk(player, 30);
        Assert.False(player.gameObject!.Active);
        Walk(player, 20);
        Assert.True(player.gameObject!.Active);
        Assert.Equal("Player", player.gameObject.Tag);
        Walk(player, 51);
        Assert.Null(player.gameObject);
        Assert.Equal(["Instantiated", "Instantiated sight", "Created"], told);

        Manager.ActorInstEvent.UnRegisterHandler(Tell);
        Manager.ActorUnInstEvent.UnRegisterHandler(Tell);
        Manager.ActorInSightEvent.UnRegisterHandler(Tell);

        void Tell(BaseSceneActor actor)
        {
            if (actor == player)
            {
                told.Add(actor.State + (actor.mIsInSight ? " sight" : ""));
            }
        }
    }

    [Fact]
    public void Whoever_leaves_is_gone_and_his_id_is_free()
    {
        Logged.Expect("already contains key");
        var first = Enter(3, 10);
        Assert.Same(first, Enter(3, 12));
        Assert.Equal(12, first.viewComponent.position.Z, 0.01f);
        Assert.Null(Manager.CreateMonster(new() { m_SerialID = 3 }));

        Manager.Destroy(3, false);
        Assert.Equal(BaseSceneActor.LifeState.Dying, Manager.GetActorByID(3)!.State);
        _client.Frames();
        Assert.Null(Manager.GetActorByID(3));
        Assert.IsType<NPCActor>(Manager.CreateMonster(new() { m_SerialID = 3 }));
    }

    [Fact]
    public void Others_are_seen_to_change_their_clothes()
    {
        const int Robe = 8003;
        var player = Enter(2, 10);
        _client.Until(() => player.m_IsActive);
        var plain = ActorViewComponent.GetPlayerSkinnedMeshRenderer(player.gameObject)!.Mesh;
        Manager.ChangePlayerModel(player, Robe);
        // The scene is looked at anew while the clothes are on their way.
        Assert.Equal(Robe, (int)player.m_CurrentPrefabID);
        _client.Frames(90);
        Assert.NotSame(plain, ActorViewComponent.GetPlayerSkinnedMeshRenderer(player.gameObject)!.Mesh);
    }

    [Fact]
    public void A_glow_stays_with_its_actor_and_not_with_the_model()
    {
        const string Glow = "fx_buff_jingyan";
        var flag = Create(2);
        flag.SendActorComponentEvent(new AddFxEvent { fxName = Glow, keyWord = Glow, lifeTime = -1, isControl = true, isFollow = true });
        _client.Until(() => Glows(flag) == 1);
        flag.m_IsHide = true;
        _client.Until(() => flag.gameObject == null);
        var heir = Create(3);
        flag.m_IsHide = false;
        _client.Until(() => flag.m_IsActive);
        _client.Frames(30);
        Assert.Equal((0, 1), (Glows(heir), Glows(flag)));

        SceneActor Create(long id)
        {
            var npc = TableLoader.Instance.All<ResNPC>()[0];
            var actor = Manager.CreateMonster(new()
            {
                m_SerialID = id,
                m_sceneData = new(npc),
                m_pointType = PointType.PT_Table_NPC,
                m_PrefabID = NPCActor.DescribedModel,
                m_monsterData = new() { m_name = npc.name },
                m_Position = new(0, 0, 10)
            })!;
            _client.Until(() => actor.m_IsActive);
            return actor;
        }

        static int Glows(SceneActor actor) => actor.gameObject!.GetAllBelow<ActorEffectController>().Count();
    }

    [Fact]
    public void Whoever_falls_unseen_does_not_stand_there_later()
    {
        var monster = Manager.CreateMonster(new() { m_SerialID = 4, m_Position = new(0, 0, 200) })!;
        _client.Frames(30);
        Assert.Null(monster.gameObject);
        SyncSys.Instance.OnActorDead(new() { diePush = new() { list = { new() { seq = 4, killer_seq = Hero } } } });
        _client.Frames();
        Assert.Null(Manager.GetActorByID(4));
    }

    [Fact]
    public void A_model_that_comes_late_finds_no_other_owner()
    {
        Manager.m_EnableStreamLoading = false;
        Enter(4, 5);
        Manager.Destroy(4, true);
        var heir = Enter(5, 5);
        _client.Until(() => heir.gameObject != null);
        _client.Frames(30);
        Assert.Equal(1, Manager.GetActorRoot(ActorManager.PlayerType)!.Children.Count(model => model.Name.EndsWith("_5")));
        Assert.DoesNotContain(Manager.GetActorRoot(ActorManager.PlayerType)!.Children, model => model.Name.EndsWith("_4"));
    }

    [Theory]
    [InlineData(102_999_999, 102)]
    [InlineData(999, 1)]
    public void Looks_that_no_row_tells_of_leave_nobody_without_a_figure(int looks, uint shown)
    {
        Logged.Expect("has the looks");
        var player = Enter(4, 5, looks);
        _client.Until(() => player.gameObject != null);
        Assert.Equal(shown, player.m_CurrentPrefabID);
    }

    [Fact]
    public void Only_so_many_others_are_full_figures()
    {
        const uint Cart = 438501;
        var usual = QualitySys.Instance.ScreenShowNum;
        Allow(3);
        PlayerActor[] others = [Enter(12, 5), Enter(13, 6), Enter(14, 7), Enter(15, 8)];
        // Each has a cart, which comes and goes with his figure.
        NPCActor[] carts = [.. others.Select(driver => Manager.CreateMonster(new()
        {
            m_SerialID = 10 + driver.m_SerialID,
            m_PrefabID = Cart,
            m_monsterData = new MonsterData((int)Cart, 1, 1, 1, 1, false),
            m_OwnerInfo = new() { rid = driver.m_SerialID },
        })!)];
        _client.Until(() => others.All(other => other.mIsInSight) && carts.All(cart => cart.mIsInSight));
        Assert.Equal([false, false, false, true], Names());

        // Places are filled again once three are free, also by someone who came back as a name.
        others[..3].ToList().ForEach(other => Walk(other, 60));
        Assert.False(others[3].NameObjectStatus);
        others[..3].ToList().ForEach(other => Walk(other, 5));
        Assert.Equal([false, false, true, false], Names());
        ((PlayerActor[])[others[0], others[1], others[3]]).ToList().ForEach(other => Walk(other, 60));
        Assert.False(others[2].NameObjectStatus);

        // Whom the player hides gets a place too, but nobody sees his pet walk alone.
        PetInfo fox = new() { petID = new() { id = 430001 }, name = "Fox", growth = 100, level = 1 };
        var pet = GameStateTool.InitPet(new(fox, others[2].m_SerialID, ""), others[2])!;
        Manager.LeaveHeroAlone(true);
        Allow(0);
        Allow(3);
        Assert.Equal((false, true), (others[2].NameObjectStatus, pet.IsShield));
        Manager.LeaveHeroAlone(false);
        Allow(usual);

        bool[] Names()
        {
            _client.Frames();
            bool[] names = [.. others.Select(other => other.NameObjectStatus)];
            Assert.Equal(names, carts.Select(cart => !cart.gameObject!.GetAllBelow<Renderer>().Exists(part => part.Enabled)));
            return names;
        }

        static void Allow(int count)
        {
            QualitySys.Instance.ScreenShowNum = count;
            EventSys.Instance.AddEventNow(Event.SetScreenPeopleNum);
        }
    }

    /// <summary>News that is old, uneven and sometimes missing must not show.</summary>
    [Theory]
    [InlineData(0.2, 0)]
    [InlineData(0.2, 1.5)]
    public void Others_walk_smoothly(double delay, double silence)
    {
        const float Speed = 5;
        const double Frame = 1 / 60d;
        Node ground = new("ground") { Layer = LayerConstants.Ground, Position = new(0, -1, 0) };
        ground.Add<BoxCollider>().Size = new(100, 2, 100);
        var player = Enter(6, 5);
        _client.Until(() => player.mIsInSight);
        Queue<(double At, SCPackageBody Move)> news = [];
        var last = player.viewComponent.position;
        var furthest = 0f;
        for (var time = 0d; time < 5; time += Frame)
        {
            // He walks along x for three seconds and stands then.
            var isQuiet = time > 1 && time < 1 + silence;
            if (!isQuiet && ((int)(time / Frame) % 24 == 0 || Math.Abs(time - 3) < Frame / 2))
            {
                news.Enqueue((time + delay, new()
                {
                    areaMove = new()
                    {
                        rid = 6,
                        speed = time < 3 - (Frame / 2) ? (int)(Speed * 100) : 0,
                        posNow = new() { x = (int)(Math.Min(time, 3) * Speed * 100), z = 500, dir = TarvoTools.CompressMoveDir(Vector3.UnitX) },
                    },
                }));
            }
            while (news.TryPeek(out var next) && next.At <= time)
            {
                SyncSys.Instance.OnPlayerMove(news.Dequeue().Move);
            }
            _client.Frames(1, Frame);
            var place = player.viewComponent.position;
            furthest = Math.Max(furthest, Vector3.Distance(place, last));
            last = place;
        }
        ground.DestroyNow();
        Assert.InRange(furthest, Speed * Frame * 0.9, Speed * Frame * 3);
        Assert.Equal(15, last.X, 0.2f);
        Assert.Equal(0, last.Y, 0.1f);
        Assert.Equal(ActorStateType.Idle, player.StateType);
    }

    /// <summary>He runs into a wall and pushes on: others see him stand there.</summary>
    [Fact]
    public void Nobody_runs_on_the_spot()
    {
        const double Frame = 1 / 60d;
        Node wall = new("wall") { Layer = LayerConstants.Ground, Position = new(4, 1, 5) };
        wall.Add<BoxCollider>().Size = new(1, 4, 10);
        var player = Enter(7, 5);
        _client.Until(() => player.mIsInSight);
        var (held, told) = (0d, -1d);
        for (var time = 0d; time < 5; time += Frame)
        {
            var place = Math.Min(time * 5, 3.1);
            if (time - told >= (place < 3.1 ? 0.1 : 0.8))
            {
                told = time;
                SyncSys.Instance.OnPlayerMove(new()
                {
                    areaMove = new()
                    {
                        rid = 7,
                        speed = 500,
                        posNow = new() { x = (int)(place * 100), z = 500, dir = TarvoTools.CompressMoveDir(Vector3.UnitX) }
                    },
                });
            }
            _client.Frames(1, Frame);
            held += time > 1.2 && player.StateType == ActorStateType.Move ? Frame : 0;
        }
        wall.DestroyNow();
        Assert.InRange(held, 0, 0.2);
        Assert.Equal(3.1f, player.viewComponent.position.X, 0.2f);
    }

    [Fact]
    public void Nobody_falls_for_ever()
    {
        _client.Until(() => Manager.GetHero()!.m_IsActive);
        var view = Manager.GetHero()!.viewComponent;
        view.AddDeltaPosition(new(1, 0, 0));
        _client.Frames(2);
        view.position = new(200, 0, 0);
        view.AddDeltaPosition(new(1, 0, 0));
        _client.Frames(60 * 5);
        Assert.Equal(new(1, 0, 0), view.position, (a, b) => Vector3.Distance(a, b) < 0.2f);
    }

    private static PlayerActor Enter(long id, float distance, int looks = 101) => Manager.OnCreatePlayer(new()
    {
        m_ID = id,
        m_name = $"Player {id}",
        m_avatar = looks,
        m_sex = Sex.Male,
        m_level = 10,
        m_pos = new(0, 0, distance),
        m_areaInfo = new() { m_currentHP = 100, m_property = new() { max_hp = 100, move_speed = 5000, move_speed_mul = 1000 } },
    })!;

    /// <summary>Puts a player somewhere and gives his model the time to come or go.</summary>
    private void Walk(PlayerActor player, float distance)
    {
        player.viewComponent.position = new(0, 0, distance);
        _client.Frames(90);
    }
}
