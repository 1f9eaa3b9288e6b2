namespace Client.Tests;

/// <summary>What all windows share, in a town.</summary>
public sealed class KitTests(ClientFixture client) : TownTests(client)
{
    private static WindowRoot Window(TarvoWindowEnum id) => TarvoWindowMgr.Instance!.GetWindowRoot(id)!;

    private static string Read(Node? node) => node!.GetBelow<Label>(withInactive: true)!.Text;

    [Fact]
    public void A_page_shows_money_and_tabs_and_its_keypad_keeps_to_its_limits()
    {
        Enter("new");
        Open(TarvoWindowEnum.ResourceGuide_ui_window);
        var page = Window(TarvoWindowEnum.ResourceGuide_ui_window);
        Assert.True(page.GetTrans("step2", "select")!.Active);
        Assert.False(page.GetTrans("step3")!.Active);
        var gold = PackSys.Instance.GetMoney();
        Gm("item 100000 77");
        Until(() => Read(page.GetTrans("gold", "num_label")) == $"{gold + 77}");

        Node pad = new("pad", page.Node);
        var keypad = pad.Add<WindowCalculatorModule>();
        keypad.BaseCreateModule(page, new(ModuleType.WindowCalculatorModule, "", false));
        List<int> told = [];
        page.ignoreDeltaTime = true;
        WindowCalculatorModule.SetCalculator(1, 50, told.Add);
        foreach (var key in "7_numBtn 3_numBtn ReduceNum ReduceNum btn_reduce btn_max EnsureNum 4_numBtn".Split(' '))
        {
            keypad.HandleWidgetClick(new(key, pad));
        }
        WindowCalculatorModule.ResetSetting();
        Assert.Equal([7, 50, 5, 1, 1, 50, 4], told);

        Press("back_btn");
        Until(() => !page.m_open);
    }

    [Fact]
    public void A_question_that_is_closed_unanswered_is_a_no()
    {
        Enter("new");
        var (left, started) = (0, 0);
        MutexRule rule = new(MutexBehaviour.Prompt, flag => flag == MutexFlag.XiWu, done => done(++left > 0), "Leave?");
        MutexSys.Instance.RegisterMutexRule(rule);
        try
        {
            var unanswered = MutexSys.Instance.StartResolveMutexRule(MutexFlag.XiWu, () => started++);
            Assert.True(unanswered.MoveNext());
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.error_ui_window, false, animated: false);
            Until(() => !unanswered.MoveNext());
            Assert.Equal((0, 0), (left, started));

            MutexSys.Instance.ResolveSysMutex(MutexFlag.XiWu, () => started++);
            Press("YesBtn");
            Until(() => (left, started) == (1, 1));
        }
        finally
        {
            MutexSys.Instance.UnRegisterMutexRule(rule);
        }
    }

    [Fact]
    public void A_notice_is_answered_in_its_window()
    {
        Enter("new");
        List<int> accepted = [];
        NoticeSys.Instance.RegisterCBByType(NoticeType.SLG, accepted.Add, null, null);
        var first = NoticeSys.Instance.AddNoticeItemByType(NoticeType.SLG, "First", "", "");
        NoticeSys.Instance.AddNoticeItemByType(NoticeType.SLG, "Second", "", "");
        Open(TarvoWindowEnum.notice_ui_window, 1);
        NoticeSys.Instance.RemoveNoticeItemByType(NoticeType.SLG, first);
        Until(() => Below(Window(TarvoWindowEnum.notice_ui_window).Node).Where(node => node.Name == "subject").Select(Read).SequenceEqual(["Second"]));
        Press("btn_accept");
        Until(() => Window(TarvoWindowEnum.notice_ui_window).GetTrans("empty")!.Active);
        Assert.Equal([0], accepted);
    }

    [Fact]
    public void Descriptions_keep_their_last_digit_and_stars_grow_finer()
    {
        Enter("new");
        Assert.Equal("[d1ddec][Attributes]\n[48b4f2]Attack: 50 \n[ffffff]Sharp.", WindowRoot.GetItemDesc(new() { attack = 50, describe = "Sharp." }));
        Assert.Equal(["", "fsfsfs", "fafafsfsfs", "fzfzfzfzfz"], ((int[])[0, 3, 7, 25]).Select(WindowRoot.GetEquipStarText));
        Assert.Equal(7,
            TarvoUITools.getAllEquipMinStarLevel([.. Enumerable.Range(7, 10).Select(star => new EquipData(EquipSys.FirstWeapon) { m_awake = star })]));
        Assert.Equal("wuqi 11 chengqi 13 ", string.Join(' ', TarvoUITools.GetSuitFXNames(13)).Replace("fx_zhujuejinjie_", ""));
    }

    [Fact]
    public void Pictures_in_texts_have_their_own_size_and_keep_their_borders()
    {
        Enter("new");
        var gold = UiResources.PictureByName!("gold")!;
        Assert.Equal(("ico_coin", 1.1f), (gold.Image?.Name, gold.Width));

        RichTextAtlasData banner = new() { m_spriteName = "title_bar", m_type = RichTextAtlasData.Type.Sliced, m_size = new(768, 56), offset = new(0, -1, 0) };
        banner.RefreshData();
        var (corners, places) = (new System.Numerics.Vector3[36], new System.Numerics.Vector2[36]);
        Assert.Equal(36, ((IInlineSprite)new TextInfo { atlasData = banner }).Fill(corners, places));
        Assert.Equal([0, 0.25f, 2.75f, 3], corners.Select(corner => corner.X).Distinct());
        Assert.Equal([0, 0.25f, 0.75f, 1], places.Select(place => place.X).Distinct());
        Assert.Equal((-1, 0), (corners.Min(corner => corner.Y), corners.Max(corner => corner.Y)));
    }

    [Fact]
    public void Labels_fly_in_turn_and_a_new_list_drops_the_old()
    {
        Enter("new");
        Open(TarvoWindowEnum.ResourceGuide_ui_window);
        var page = Window(TarvoWindowEnum.ResourceGuide_ui_window);
        string Flying() => string.Join(' ', page.GetTrans("labelFlyRoot")!.Children.Where(label => label.Active).Select(label => label.Get<Label>()!.Text));

        List<string> done = [];
        page.ShowAttLabelFly(page.Node, ["old", "older"], () => done.Add("old"));
        Assert.Equal("old", Flying());
        page.ShowAttLabelFly(page.Node, ["one", "", "two"], () => done.Add("new"));
        Assert.Equal("one", Flying());
        Until(() => Flying() == "one two");
        Until(() => Flying() == "");
        Until(() => done.Count > 0);
        Assert.Equal(["new"], done);
    }

    [Fact]
    public void A_hexagon_is_found_from_any_place_near_its_middle()
    {
        Node board = new("board");
        var grid = board.Add<TarvoHexagonGridView>();
        grid.Init(board, board, board, new(100, 0), new(50, 86.6f), 0, 0, default, null, null);
        Assert.Equal(new Vector2(0, 173.2f), grid.OddrOffestCoord(2, 0));
        for (var i = -9; i < 9; i++)
        {
            Assert.Equal(new(i % 3, i / 3), grid.GetNearestHex(grid.OddrOffestCoord(i / 3, i % 3) + new Vector2(30, -30)));
        }
        board.DestroyNow();
    }

    [Fact]
    public void A_language_changes_a_copy_of_the_template()
    {
        var file = $"{Folders.Data}/Table/XUIData/en/en_sign.bytes";
        var template = Node.NewTemplate("sign");
        new Node("line", template).Add<Label>();
        new Node("line", template).Add<Label>().FontSize = 20;
        Assert.Same(template, PrefabDataTools.ApplyPrefabDataForResource("a/sign.prefab", template, false));
        Files.Write(file, """
            { "addNodes": [{ "m_nodeNameLs": [{ "m_name": "mark", "m_index": 1 }], "transformData": { "localPos": { "x": 5, "y": 6, "z": 0 } } }],
              "nodes": [{ "m_nodeNameLs": [{ "m_name": "line", "m_index": 2 }], "uiLableData": { "AspectType": 1, "width": 200, "aspectRatio": 2.0 } }] }
            """u8);
        var copy = (Node)PrefabDataTools.ApplyPrefabDataForResource("a/sign.prefab", template, false)!;
        Files.Delete(file);
        Assert.Equal((new Vector2(200, 100), 20), (copy.Children[1].Get<Label>()!.Size, copy.Children[1].Get<Label>()!.FontSize));
        Assert.Equal(new Vector3(5, 6, 0), copy.Find("mark")!.LocalPosition);
        Assert.Equal(2, template.ChildCount);
        copy.DestroyNow();
    }
}
