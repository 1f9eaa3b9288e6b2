namespace Client.Tests;

public sealed class SceneryTests(ClientFixture client) : TownTests(client)
{
    private static SceneDynamicNodeComponent Scenery => SceneDynamicNodeComponent.Instance;

    public override void Dispose()
    {
        GameRoot.Instance!.IsLoadReleaseScene = 1;
        base.Dispose();
    }

    [Fact]
    public void Groups_are_drawn_up_to_their_distance_and_all_of_them_without_culling()
    {
        Enter("veteran");
        Settle();
        var (plants, camera) = (Scenery.LayerNodeDic["Plants"], Camera.Main!);
        Assert.All(plants.m_parentTrans!.GetAllBelow<Renderer>(true), renderer => Assert.Equal(plants.m_layer, renderer.CullGroup));
        Assert.InRange(camera.GroupDistances[plants.m_layer], 160, 400);
        Assert.Equal((0, -1), (camera.GroupDistances[0], camera.GroupMask));

        Scenery.EnableCameraCulling = false;
        Settle();
        Assert.Equal((0, -1), (camera.GroupDistances[plants.m_layer], camera.GroupMask));
        Scenery.EnableCameraCulling = true;
        Until(() => camera.GroupDistances[plants.m_layer] == plants.m_showDistance);
    }

    [Fact]
    public void The_flags_of_a_gate_hide_nobody()
    {
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        var flag = SceneSys.Instance.propManager!.propsRoot!.FindDeep("flag_red")!;
        Hero!.viewComponent.position = flag.Position + (Vector3.Normalize(Camera.Main!.Node.Forward with { Y = 0 }) * 2);
        Until(() => flag.GetBelow<MeshRenderer>()!.SharedMaterials[0].Color.A < 1, 5);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void Things_are_shown_kept_and_unloaded_around_the_hero(int mode)
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        GameRoot.Instance!.IsLoadReleaseScene = mode;
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && Scenery.isUpdate);
        var thing = Scenery.SceneNodeDic.Values.MinBy(thing => thing.bounds.Center.Length())!;
        foreach (var (beyond, level) in ((float, int)[])[(5, 0), (-1, 2), (5, 1), (11, 0), (-5, 2)])
        {
            Hero!.viewComponent.position = thing.bounds.Center with { X = thing.bounds.Max.X + thing.Distance + beyond, Y = 20 };
            Settle();
            Assert.Equal(level, thing.m_loadLevel);
        }
        Assert.Equal(thing.scenePrefab.postion.GetVector3(), thing.position);
        Gm("map 112");
        Until(() => Scenes.Active.Name == "zhucheng" && IsInTown);
        Assert.Equal((0, 0), (thing.m_loadLevel, Scenery.SceneNodeDic.Count));
    }

    [Fact]
    public void An_author_previews_distances_and_streams_around_any_node()
    {
        Enter("veteran");
        var groups = Scenes.Find("MainScene")!.Add<SceneNodeDataList>();
        groups.Init();
        var plants = groups.m_datas.Single(group => group.m_nodename == "Plants");
        Assert.Equal(160, plants.GetDistance(LODQuality.Low));
        plants.m_hDistance = 0;
        groups.NoticeChange();
        Assert.Equal(~(1 << groups.Node.Find("Plants")!.GetBelow<Renderer>()!.CullGroup), Camera.Main!.GroupMask);

        var file = (tools.MapData.SceneData)TableLoader.Instance.Load("Table/SceneData/yewai.sceneData", false, typeof(tools.MapData.SceneData))!;
        var (stream, player) = (new Node("stream").Add<SceneGBRefresh>(), new Node("player") { Position = file.scenePrefabs[0].postion.GetVector3() });
        stream.InitData(0, file.scenePrefabs.ToDictionary(record => record.sceneid), [.. file.nodeList.SelectMany(group => group.list)], player, file);
        stream.Refresh(true);
        Assert.Equal(0, stream.Node.ChildCount);
        stream.SetDistance(1);
        Assert.Contains(stream.Node.Children, copy => copy.Name == file.scenePrefabs[0].prefab + "--1");
    }

    [Fact]
    public void A_copy_takes_the_first_light_recorded_for_its_id_once()
    {
        var (template, lit) = (Node.NewTemplate("rock"), Node.NewTemplate("lit"));
        template.Add<MeshRenderer>();
        var (light, renderer) = (template.Add<PrefabLightmapMono>(), lit.Add<MeshRenderer>());
        foreach (var (id, index) in ((int, int)[])[(7, 2), (7, 3), (8, 4)])
        {
            (renderer.LightmapIndex, renderer.LightmapScaleOffset) = (index, new Vector4(index));
            light.StoreLightMapInfo([], [], lit, id, true);
        }
        var copy = template.Copy();
        copy.Get<PrefabLightmapMono>()!.ApplyBySceneID(7);
        copy.Get<PrefabLightmapMono>()!.ApplyBySceneID(8);
        Assert.Equal((2, new Vector4(2)), (copy.Get<Renderer>()!.LightmapIndex, copy.Get<Renderer>()!.LightmapScaleOffset));
        Array.ForEach([template, lit, copy], node => node.DestroyNow());
    }
}
