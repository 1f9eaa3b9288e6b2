namespace Client.Tests;

/// <summary>The hero on a plain: what the player does, and what the camera, his name and the townspeople make of it.</summary>
public sealed class SteeringTests : IDisposable
{
    private const long Hero = 77;
    private readonly ClientFixture _client;
    private readonly Node _rig = new("MainCameraGB");
    private readonly Node _wall = new("wall") { Layer = LayerConstants.Building, Tag = "CameraCollider" };
    private readonly FollowCamera _camera;
    private readonly PlayerActor _hero;

    public SteeringTests(ClientFixture client)
    {
        _client = client;
        client.StartAllSystems();
        CAccMgr.Instance.RID = Hero;
        // Between maps nobody has a name.
        EventSys.Instance.AddEventNow(Event.BeginEnterDiffrentTypeMap, enPworldMapType.enPworldMapType_UnKnow, enPworldMapType.enPworldMapType_MainCity);
        new Node("Main Camera", _rig) { Tag = "MainCamera" }.Add<Camera>();
        _camera = _rig.Add<FollowCamera>();
        _camera.Init();
        _hero = GameActorManager.ThisInstance.OnCreatePlayer(new()
        {
            m_ID = Hero,
            m_name = "Zhao Yun",
            m_avatar = 101,
            m_areaInfo = new() { m_currentHP = 100, m_property = new() { max_hp = 100, move_speed = 5000, move_speed_mul = 1000 } },
        })!;
        client.Until(() => _hero.gameObject != null);
        FollowCamera.m_VisualType = VisualType.FreeVisual;
        _camera.HandleResetCamera(true);
    }

    public void Dispose()
    {
        _rig.DestroyNow();
        _wall.DestroyNow();
        GameActorManager.ThisInstance.ClearAll(true);
        CAccMgr.Instance.RID = 0;
    }

    [Fact]
    public void The_camera_follows_turns_and_comes_in_front_of_walls()
    {
        _client.Frames(120);
        var distance = FollowCamera.m_OriginDistanceToTarget;
        Assert.Equal(distance, Vector3.Distance(_rig.Position, Eyes()), 0.5f);

        _hero.viewComponent.position = new(200, 0, 0);
        _client.Frames(2);
        Assert.InRange(Vector3.Distance(_rig.Position, _hero.viewComponent.position), distance - 2, distance + 2);

        var yaw = FollowCamera.m_OriginEulerAngles.Y;
        EventSys.Instance.AddEventNow(Event.RotationCameraAngle, true, new Vector2(40, 0));
        _client.Frames(120);
        Assert.Equal(ConstantsData.GetValue(EnumConstants.Camera_XRotateSpeed) * 40, FollowCamera.m_OriginEulerAngles.Y - yaw, 0.01f);

        // Only the left corner of the picture would be in this wall.
        _wall.Position = Eyes() - (_rig.Forward * 6) - (Vector3.Transform(Vector3.UnitX, _rig.Rotation) * 2.05f);
        _wall.Rotation = _rig.Rotation;
        _wall.Add<BoxCollider>().Size = new(4, 8, 0.2f);
        _client.Frames(2);
        Assert.InRange(Vector3.Distance(_rig.Position, Eyes()), 4, 7);
    }

    [Fact]
    public void Up_on_the_stick_is_away_from_the_camera()
    {
        _client.Frames(60);
        var input = FightInput.Instance;
        var eye = Camera.Main!.Node;
        var ahead = Vector3.Normalize(eye.Forward with { Y = 0 });
        Assert.True(Vector3.Distance(ahead, input.GetMoveDir(new(0, 30))) < 0.01f);
        Assert.True(Vector3.Dot(Vector3.Transform(Vector3.UnitX, eye.Rotation), input.GetMoveDir(new(5, 0))) > 0.99f);

        input.On_JoystickMove(true, new(0, 30));
        input.On_JoystickTouchUp(false, default);
        Assert.True(input.HasManualOperation(1));
        Assert.False(input.HasManualOperation(1, PlayerManualOperation.Cast));
    }

    [Fact]
    public void Some_maps_forbid_some_skills()
    {
        var (input, map) = (FightInput.Instance, MapMgr.Instance.CurrentMapType);
        input.RegisterForbiddenSkill(map, "X");
        input.RegisterForbiddenSkill(map, "X");
        input.RegisterForbiddenSkill(enPworldMapType.enPworldMapType_HorseRace, "5");
        Assert.Equal((false, true), (input.CheckCanCastSkill("X"), input.CheckCanCastSkill("5")));
        input.UnRegisterForbiddenSkill(map, "X");
        Assert.True(input.CheckCanCastSkill("X"));
        input.UnRegisterAllForbiddenSkill(enPworldMapType.enPworldMapType_HorseRace);
    }

    [Fact]
    public void Names_hang_over_heads_as_long_as_there_are_heads()
    {
        _client.Frames(5);
        var name = Assert.Single(HeadObjectSys.Instance.m_nameRoot.Children, label => label.OwnActive);
        Assert.Contains("Zhao Yun", name.FindDeep("name")!.Get<Label>()!.Text);
        Assert.InRange(name.Position.Y - _hero.viewComponent.position.Y, 1.8f, 4);

        _hero.m_IsHide = true;
        _client.Frames();
        Assert.False(name.Children[0].OwnActive);

        GameActorManager.ThisInstance.ClearAll(true);
        EventSys.Instance.AddEvent(Event.RefreshActorName, _hero, null);
        _client.Frames(2);
        Assert.DoesNotContain(HeadObjectSys.Instance.m_nameRoot.Children, label => label.OwnActive);
    }

    [Fact]
    public void Where_names_would_cover_each_other_the_nearer_one_shows()
    {
        Node ground = new("ground") { Layer = LayerConstants.Ground, Position = new(0, -1, 0) };
        ground.Add<BoxCollider>().Size = new(100, 2, 100);
        _client.Frames(120);
        var ahead = Vector3.Normalize(Camera.Main!.Node.Forward with { Y = 0 });
        foreach (var (id, metres) in ((long, float)[])[(1, 3), (2, 3.05f), (3, 9)])
        {
            GameActorManager.ThisInstance.OnCreatePlayer(new()
            {
                m_ID = id,
                m_name = "Player" + id,
                m_avatar = 101,
                m_pos = _hero.viewComponent.position + (ahead * metres),
                m_areaInfo = new() { m_currentHP = 100, m_property = new() { max_hp = 100, move_speed = 5000, move_speed_mul = 1000 } },
            });
        }
        _client.Until(() => HeadObjectSys.Instance.m_nameRoot.Children.Count(label => label.OwnActive) == 4);
        _client.Frames(60);
        Assert.Equal([1, 0, 1], new[] { 1, 2, 3 }.Select(id => AlphaOf("Player" + id)));
        ground.DestroyNow();

        static float AlphaOf(string name) =>
            HeadObjectSys.Instance.m_nameRoot.Children.First(label => label.Name == "name_" + name).Children[0].Get<Panel>()!.Alpha;
    }

    [Fact]
    public void Townspeople_talk_and_close_again()
    {
        var npc = TableLoader.Instance.All<ResNPC>().First(row => row.func is [{ type: (int)NpcFuncType.Feature }]);
        var townsman = GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_SerialID = 5,
            m_sceneData = new(npc),
            m_pointType = PointType.PT_Table_NPC,
            m_PrefabID = NPCActor.DescribedModel,
            m_monsterData = new() { m_name = npc.name },
        });
        SceneSys.Instance.propManager!.AddSceneTableData(npc.ID, townsman!);
        TaskNPCSys.Instance.HandleNPCNavSuccess(npc.ID, 0);
        _client.Until(() => Talk is { m_open: true });
        Assert.Equal(npc.chatContent, Talk!.GetTrans("task_info")!.Get<Label>()!.Text);
        Assert.Equal(npc.func[0].name, Talk.GetTrans("choice_0")!.Find("txt")!.Get<Label>()!.Text);

        // The same window offers a task, and counts down on its button.
        TaskNPCSys.Instance.ShowCanAcceptTaskNPCWindow(new() { ID = 7, npcID = npc.ID, taskDialog = "Fetch my hat.", CountDown = 1 });
        _client.Until(() => Talk.AcceptTaskID == 7);
        Assert.Equal("Fetch my hat.", Talk.GetTrans("task_info")!.Get<Label>()!.Text);
        Assert.EndsWith("(10)", Talk.GetTrans("btn_main")!.Find("txt")!.Get<Label>()!.Text);

        _client.Frames(30, 0.05);
        WindowRoot.m_lastClickTime = 0;
        Talk.HandleWidgetClick(Talk.GetTrans("btn_input_block")!);
        _client.Until(() => !Talk.m_open);
        SceneSys.Instance.propManager.RemoveSceneTableData(npc.ID);
        TarvoWindowMgr.Instance!.SetWindowStatus(MapMgr.Instance.GetCurrentMapUIType(), false);
    }

    private static TaskNPCWindow? Talk => TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.task_npc_ui_window) as TaskNPCWindow;

    /// <summary>The point that the camera looks at.</summary>
    private Vector3 Eyes() => _hero.viewComponent.position + new Vector3(0, 1, 0);
}
