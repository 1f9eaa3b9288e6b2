namespace Client.Tests;

public sealed class ListTests : IDisposable
{
    private readonly Node _root = new("window");

    public ListTests(ClientFixture client)
    {
        client.Frames(1);
        _root.Add<UiRoot>();
    }

    public void Dispose() => _root.Destroy();

    [Fact]
    public void A_long_list_has_items_only_for_the_cells_in_sight()
    {
        Dictionary<Node, int> shown = [];
        List<string> told = [];
        var list = TarvoLimitScrollView.GetOrAddLimitScr(_root);
        var root = Box("list", 100, 200);
        list.Init(
            root, Template(100, 40), (item, index) => shown[item] = index, (_, index) => told.Add("+" + index), (_, index) => told.Add("-" + index),
            default, default, LimitScrollViewDirection.SVD_Vertical);

        list.InitItemCount(10_000, false, false, true);

        Assert.Equal(0, list.curStartIndex);
        Assert.InRange(shown.Count, 5, 8);
        list.FocusIndex = 5_000;
        Frame();
        Assert.InRange(shown.Count, 5, 10);
        Assert.Equal(5_000, shown[list.GetItem(5_000)!]);
        Assert.Null(list.GetItem(0));
        // The cell lies in the visible part.
        var place = list.GetItem(5_000)!.LocalPosition.Y + root.LocalPosition.Y;
        Assert.InRange(place, -100, 100);
        told.Clear();
        list.SelectIndex = 5_001;
        list.SelectIndex = 5_002;
        Assert.Equal(["+5001", "-5001", "+5002"], told);
        // Shorter data brings the end back into sight.
        list.InitItemCount(3);
        Frame();
        Assert.NotNull(list.GetItem(2));
        Assert.Null(list.GetItem(3));

        // One that was switched off and on after it was filled goes on where it was.
        list.InitItemCount(100);
        root.SetActive(false);
        root.SetActive(true);
        ScrollView.Shift(root, new(0, 1000, 0));
        Frame();
        Assert.NotNull(list.GetItem(27));

        // News leave it there; another tab begins anew.
        list.InitItemCount(100);
        Assert.NotNull(list.GetItem(27));
        list.ShowCells(100, "tab");
        Assert.Null(list.GetItem(27));
    }

    [Fact]
    public void A_long_text_can_be_taken_hold_of_wherever_it_is_seen()
    {
        var root = Box("text", 100, 200);
        TarvoTextScrollView.InitScrollViewContent(root, Template(100, 900));
        var hold = root.Get<BoxCollider>()!;
        var seen = root.ToWorld(hold.Center);
        ScrollView.Shift(root, new(0, 500, 0));
        Frame();
        Assert.True(hold.Enabled);
        Assert.Equal(seen, root.ToWorld(hold.Center));
    }

    [Fact]
    public void A_list_that_gets_shorter_while_it_is_scrolled_shows_its_rows()
    {
        var root = Box("list", 100, 200);
        TarvoScollView list = new(root, Template(100, 40), default, ScrollViewDirection.SVD_Vertical);
        list.GetScrollView(50);
        ScrollView.Shift(root, new(0, 1800, 0));
        foreach (var (count, scrolled) in ((int, float)[])[(50, 1800), (8, 120), (2, 0)])
        {
            list.GetScrollView(count);
            Assert.Equal(scrolled, root.LocalPosition.Y, 1f);
        }
    }

    [Fact]
    public void A_list_that_fits_stays_when_a_cell_is_brought_to_the_middle()
    {
        var list = TarvoLimitScrollView.GetOrAddLimitScr(_root);
        list.Init(Box("list", 100, 200), Template(100, 40), null, null, null, default, default, LimitScrollViewDirection.SVD_Vertical, type: 2);
        list.InitItemCount(2, true);
        Frame();
        var place = list.GetItem(0)!.Position.Y;
        list.OnCenterOnIndex(1);
        for (var i = 0; i < 60; i++)
        {
            Frame();
        }
        Assert.Equal(place, list.GetItem(0)!.Position.Y, 0.01f);
    }

    [Fact]
    public void A_script_fills_lists_by_functions_and_by_their_numbers()
    {
        var machine = LuaRootSys.Instance.LuaMgr;
        machine.DoString("""
            told = {}
            function show(row, index) table.insert(told, 'row ' .. index) end
            function build(node, row)
                local list = node:Add('TarvoLimitScrollView')
                list:InitForLua(node, row, nil, nil, 1)
                list:SetInitItemCallLua('show')
                list:SetSelectOrUnSelectFunc(register_func(function(item, index, isOn) if isOn then table.insert(told, 'chosen ' .. index) end end))
                list:InitItemCount(2, true)
                return table.concat(told, ', ')
            end
            function batches() return { { m_index = 1, m_count = 2 }, { m_index = 0, m_count = 1 } } end
            """, "lists");
        Assert.Equal("row 0, chosen 0, row 1", machine.CallLuaFunction("build", Box("list", 100, 200), Template(100, 40))![0]);

        List<int> kinds = [];
        void Show(Node item, int kind, int index) => kinds.Add(kind);
        TarvoScollView list = new(
            Box("mixed", 100, 200), [new(Template(100, 60), new(100, 60), 1, Show), new(Template(50, 20), new(50, 20), 2, Show)],
            ScrollViewDirection.SVD_Vertical);
        list.GetScrollView("batches", false);
        Assert.Equal([0, 1, 1], kinds);
    }

    [Fact]
    public void Kinds_of_items_follow_each_other_and_are_used_again()
    {
        var small = Template(50, 20);
        var tall = Template(100, 60);
        TarvoScollView list = new(Box("list", 100, 200), [new(tall, new(100, 60), 1), new(small, new(50, 20), 2)], ScrollViewDirection.SVD_Vertical);

        var first = list.GetScrollView([new(0, 1), new(1, 3)]);
        var second = list.GetScrollView([new(1, 1), new(0, 1)]);

        Assert.Contains(second[0][0], first[1]);
        Assert.Same(first[0][0], second[1][0]);
        Assert.False(first[1].Except(second[0]).First().OwnActive);
        // The tall one stands right below the small one now.
        Assert.Equal(-10, second[0][0].LocalPosition.Y - 100, 0.01f);
        Assert.Equal(-50, second[1][0].LocalPosition.Y - 100, 0.01f);
    }

    [Fact]
    public void Items_that_are_measured_wrap_below_the_free_room_at_the_top()
    {
        var item = Template(150, 30);
        Node ignored = new("ignoreRect_glow", item);
        ignored.Add<Widget>().Size = new(400, 400);
        var root = Box("list", 400, 200);
        root.Add<TarvoScrollViewSpacer>().topSpacer = 20;
        TarvoScollView list = new(root, [new(item, new(10, 8), 10)], ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);

        var items = list.GetScrollView(3);

        Assert.Equal([new(-125, 65, 0), new(35, 65, 0), new(-125, 27, 0)], items.Select(shown => shown.LocalPosition));
        // The free room is part of what scrolls.
        var free = list.GetParentTrans()!.Find("offsetTop")!;
        Assert.Equal((90, 20), (free.LocalPosition.Y, free.Get<Widget>()!.Size.Y));
    }

    /// <summary>Rows of two, 100 apart; four are seen.</summary>
    [Theory]
    [InlineData(10, 1, 1, 0)]
    [InlineData(10, 5, 0, 5)]
    [InlineData(10, 8, 2, 8)]
    [InlineData(3, 2, 3, 0)]
    public void A_camera_over_rows_keeps_the_row_in_the_middle_where_it_can(int rows, int row, int arrows, int seen)
    {
        Node items = new("items", _root);
        for (var i = 0; i < rows * 2; i++)
        {
            new Node("item" + i, items).LocalPosition = new(0, i / 2 * -100, 0);
        }
        Node camera = new("camera", _root);
        var drag = camera.Add<TarvoDraggableCamraNumRow>();
        drag.rootForBounds = items;
        drag.scale = new(0, 1);
        drag.mGap = new(0, 100);
        drag.curNum = 2;
        drag.boxContaintRowCount = 4;

        drag.CenterOn(items.Children[row * 2]);

        Assert.Equal(arrows, drag.CurArrow);
        Assert.Equal(seen * -100, camera.Get<SpringPosition>()?.Target.Y ?? 0);
    }

    [Fact]
    public void A_camera_over_pages_stops_at_the_first_and_last_one()
    {
        Node items = new("items", _root);
        for (var i = 0; i < 25; i++)
        {
            _ = new Node("item", items);
        }
        var drag = new Node("camera", _root).Add<TarvoDraggableCameraPage>();
        drag.rootForBounds = items;
        drag.scale = new(1, 0);
        drag.mGap = new(50, 50);
        drag.curNum = 4;
        drag.boxContaintRowCount = 2;
        drag.SetPageSize(default);

        Assert.Equal(4, drag.maxPage);
        drag.CenterOnChild(-1);
        Assert.Equal(0, drag.nowPage);
        for (var i = 0; i < 5; i++)
        {
            drag.CenterOnChild(1);
        }
        Assert.Equal(3, drag.nowPage);
        Assert.Equal(600, drag.Node.Get<SpringPosition>()!.Target.X);
    }

    private static void Frame() => GameLoop.Tick(0.016);

    private static Node Template(float width, float height)
    {
        var template = Node.NewTemplate("item");
        template.Add<BoxCollider>().Size = new(width, height, 1);
        var widget = template.Add<Widget>();
        widget.Size = new(width, height);
        return template;
    }

    private Node Box(string name, float width, float height)
    {
        Node node = new(name, new Node("holder", _root));
        node.Add<BoxCollider>().Size = new(width, height, 1);
        return node;
    }
}
