/*
 * Checks ScrollView with its bar, centring and wrapping helpers. List builds a clipped view on a
 * UiStage and records clicks and the view's events in _heard; a test then plays pointer input
 * frame by frame and reads the scrolled distance with Top, which grows towards the end of the
 * list. With 20 rows of 50 the content is 1000 high in a region of 300, so the list can scroll by
 * 700.
 */
using static EngineTests.UiStage;

namespace EngineTests;

public sealed class ScrollViewTests : IDisposable
{
    private readonly List<string> _heard = [];

    public ScrollViewTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    /// <summary>A list 200 wide and 300 high with rows of 50, the first at its top.</summary>
    private ScrollView List(int rows)
    {
        UiStage stage = new();
        stage.Proxy.m_ClickHandleCallBack = node => _heard.Add("click " + node.Name);
        Node root = new("list", stage.Window) { Layer = 21 };
        var panel = root.Add<Panel>();
        (panel.Clips, panel.ClipSize) = (true, new(200, 300));
        var view = root.Add<ScrollView>();
        view.DragStarted += () => _heard.Add("start");
        view.DragFinished += () => _heard.Add("finish");
        view.StoppedMoving += () => _heard.Add("stop");
        for (var i = 0; i < rows; i++)
        {
            // The region reaches from -150 to 150, so the first row has its middle at 125.
            var row = stage.Box($"row{i}", 0, 125 - i * 50, 200, 50, 0, root);
            row.Add<ButtonMessage>();
            row.Add<DragScroll>();
        }
        Tick();
        return view;
    }

    private static float Top(ScrollView view)
    {
        var panel = view.Panel!;
        // The clip offset must cancel the node's movement, or the visible region would travel with
        // the content.
        Assert.Equal(0, view.Node.LocalPosition.Y + panel.ClipOffset.Y, 3);
        return view.Node.LocalPosition.Y;
    }

    [Fact]
    public void Content_sticks_to_the_pointer_gives_no_click_and_springs_back_from_beyond_its_ends()
    {
        var view = List(20);
        view.SmoothDragStart = false;
        Press(0, 0);
        Move(0, 40);
        Move(0, 100);
        Assert.Equal(100, Top(view), 2);
        // Holding still for 0.4 s takes the speed out of the drag, so the release does not throw
        // the list.
        Tick(0.02f, 20);
        Release();
        Tick();
        Assert.Equal(["start", "finish", "stop"], _heard);
        Assert.Equal(100, Top(view), 1);
        Press(0, 100);
        Move(0, 0);
        Move(0, -60);
        Move(0, -200);
        // The move to -60 starts within the ends and counts in full. From there the list is beyond
        // its end, and the next 140 count half, as 70.
        Assert.Equal(-60 - 70, Top(view), 2);
        Tick(0.02f, 20);
        _heard.Clear();
        Release();
        // The list is still springing back, so the stop follows only when it is at rest.
        Assert.Equal(["finish"], _heard);
        Tick(0.02f, 100);
        Assert.Equal(0, Top(view), 2);
        Assert.Equal(["finish", "stop"], _heard);
        _heard.Clear();
        Click(0, 100);
        Assert.Contains("click row0", _heard);
    }

    [Fact]
    public void A_thrown_list_glides_as_far_at_every_frame_rate_and_a_press_that_stops_it_is_no_click()
    {
        List<float> ways = [];
        foreach (var rate in (int[])[30, 120])
        {
            GameLoop.Reset();
            var view = List(200);
            Press(0, -100);
            // Both rates drag for a tenth of a second at 1500 units per second, in 3 or 12 frames,
            // and glide for another tenth before the distance is read.
            for (var i = 1; i <= rate / 10; i++)
            {
                Move(0, -100 + i * 1500f / rate, false);
                Tick(1f / rate);
            }
            Raw.Set(MouseButton.Left, false);
            for (var i = 0; i < rate / 10; i++)
            {
                Tick(1f / rate);
            }
            var before = Top(view);
            _heard.Clear();
            Click(0, 0);
            Assert.DoesNotContain(_heard, text => text.StartsWith("click"));
            ways.Add(before);
        }
        Assert.True(ways[0] > 200 && MathF.Abs(ways[0] - ways[1]) < 25, $"{ways[0]} {ways[1]}");
    }

    [Fact]
    public void Short_content_can_be_pulled_but_returns_to_its_place()
    {
        var view = List(2);
        Press(0, 120);
        Move(0, 110);
        Move(0, -240);
        // Two rows fill 100 of 300, so there is nowhere to scroll, yet the pull must still show.
        Assert.True(Top(view) < -150, $"{Top(view)}");
        Release();
        Tick(0.02f, 100);
        Assert.Equal(0, Top(view), 2);
    }

    [Fact]
    public void The_wheel_and_the_bar_move_it_between_its_ends()
    {
        var view = List(20);
        // The bar hangs beside the list and not inside it, so it stays in place while the content
        // moves.
        Node track = new("bar", view.Node.Parent) { Layer = 21, LocalPosition = new(120, 0, 0) };
        (var rail, var bar) = (track.Add<Widget>(), track.Add<ScrollBar>());
        rail.Size = new(10, 300);
        bar.Foreground = new Node("thumb", track).Add<Widget>();
        view.VerticalBar = bar;
        // 300 of 1000 are visible, so the thumb takes 0.3 of the rail, 90, as soon as the bar is
        // assigned.
        Assert.Equal((0.3f, 0f, 90), (bar.BarSize, bar.Value, bar.Foreground.Height));
        Move(0, 0, false);
        Raw.Wheel = -100;
        Tick(0.02f, 100);
        Assert.Equal(700, Top(view), 1);
        Assert.Equal(1, bar.Value, 3);
        view.ResetPosition();
        Assert.Equal((0f, 0f), (Top(view), bar.Value));
        track.Add<BoxCollider>().Size = new(10, 300, 1);
        Tick();
        // The middle of the rail stands for half of the way, 350 of 700.
        Press(120, 0);
        Assert.Equal(350, Top(view), 0);
        Release();
    }

    [Fact]
    public void It_centres_the_nearest_child_when_shown_dragged_and_clicked()
    {
        var view = List(0);
        Node items = new("items", view.Node) { Layer = 21 };
        for (var i = 0; i < 5; i++)
        {
            Node item = new($"item{i}", items) { Layer = 21, LocalPosition = new(0, 20 - i * 100, 0) };
            item.Add<Widget>();
            item.Add<BoxCollider>().Size = new(100, 100, 1);
            item.Add<DragScroll>();
            item.Add<CenterOnClick>();
        }
        var center = items.Add<CenterOnChild>();
        center.onFinished = () => _heard.Add(center.centeredObject?.Name ?? "");
        Tick(0.02f, 100);
        // item0 sits at 20, so the list goes to -20 to centre it. item1 at -80 needs 80, and item2
        // at -180 needs 180.
        Assert.Equal(-20, Top(view), 1);
        Press(0, 0);
        Move(0, 10);
        // Pulls the list from -20 to about 50, nearer to item1's 80 than to item0's -20.
        Move(0, 70);
        Tick(0.02f, 30);
        Release();
        Tick(0.02f, 150);
        Assert.Equal(80, Top(view), 1);
        // With the list at 80, item2 stands at -180 + 80 = -100, under the pointer.
        Click(0, -100);
        Tick(0.02f, 150);
        Assert.Equal(180, Top(view), 1);
        Assert.Equal(["item0", "item1", "item2"], _heard.Where(text => text.StartsWith("item")));
    }

    [Fact]
    public void Wrapped_items_take_over_the_slots_that_scroll_in()
    {
        var view = List(0);
        Node items = new("items", view.Node);
        for (var i = 0; i < 8; i++)
        {
            new Node($"{i}", items).Add<Widget>();
        }
        var wrap = items.Add<WrapContent>();
        Dictionary<int, string> slots = [];
        wrap.ItemSize = 50;
        wrap.ItemMoved = (node, slot) => slots[slot] = node.Name;
        Tick();
        Assert.Equal("7", slots[7]);
        // Fifty moves of 40 make 2000, or 40 slots of 50, which brings slot 43 into view. Eight
        // items take turns, and 43 divided by 8 leaves 3.
        for (var i = 0; i < 50; i++)
        {
            view.MoveRelative(new(0, 40, 0));
            Tick();
        }
        Assert.Equal("3", slots[43]);
        var shown = view.Content;
        // The region is now centred on -2000 in the content's space, and the items must still
        // cover it by 150 to both sides.
        Assert.True(shown.Max.Y > -2000 + 150 && shown.Min.Y < -2000 - 150, $"{shown}");
    }
}
