/*
 * Checks which node the pointer hits and which press, release, click, drag and wheel events
 * follow. A test builds a UiStage with boxes, runs a Tick and then sends pointer input. Callbacks
 * write what they get into _heard, and Heard compares that list and empties it, so an assertion
 * covers what came since the one before. The input runs on static state, so the loop is reset
 * around each test.
 */
using static EngineTests.UiStage;

namespace EngineTests;

public sealed class PointerTests : IDisposable
{
    private readonly List<string> _heard = [];

    public PointerTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    /// <summary>
    /// The pre-click callback runs for press and release alike, so a plain click leaves press,
    /// release and click in that order.
    /// </summary>
    private void Hear(UIEventHandleProxy proxy, string who = "")
    {
        proxy.m_ClickHandleCallBack = node => _heard.Add($"{who}click {node.Name}");
        proxy.m_PreClickHandleCallBack = press => _heard.Add($"{who}{(press.IsPressed ? "press" : "release")} {press.Node.Name}");
    }

    private void Heard(params string[] expected)
    {
        Assert.Equal(expected, _heard);
        _heard.Clear();
    }

    [Fact]
    public void The_widget_on_top_gets_the_click_and_only_the_nearest_proxy_hears_it()
    {
        UiStage stage = new();
        Hear(stage.Proxy, "window ");
        stage.Box("above", 0, 0, 200, 100, 5).Add<ButtonMessage>();
        var module = stage.Box("below", 50, 0, 200, 100, 1);
        Hear(module.Add<UIEventHandleProxy>(), "module ");
        module.Add<ButtonMessage>();
        // A widget that can hardly be seen must still take the pointer.
        module.Get<Widget>()!.Alpha = 0.01f;
        Tick();
        // 20 lies in both boxes, and depth 5 wins over 1. 140 lies in below alone, whose own proxy
        // hears it in place of the window's.
        Click(20, 0);
        Heard("window press above", "window release above", "window click above");
        Click(140, 0);
        Heard("module press below", "module release below", "module click below");
        // Hits go by the collider: the box is still shown, but the pointer now reaches the one
        // below it.
        stage.Window.Find("above")!.Get<BoxCollider>()!.Enabled = false;
        Click(20, 0);
        Heard("module press below", "module release below", "module click below");
        Click(0, 300);
        Heard();
    }

    [Fact]
    public void A_higher_camera_blocks_the_lower_one_until_it_is_switched_off_or_its_depth_changes()
    {
        UiStage low = new(1, "low"), high = new(2, "high");
        high.Root.Position = new(100, 0, 0);
        Hear(low.Proxy, "low ");
        Hear(high.Proxy, "high ");
        low.Box("a", 0, 0, 100, 100).Add<ButtonMessage>();
        high.Box("b", 0, 0, 100, 100).Add<ButtonMessage>();
        Tick();
        Click(0, 0);
        Heard("high press b", "high release b", "high click b");
        // Lifts low over the 2 that high was built with, and must count from the next click on.
        low.Camera.Depth = 3;
        Click(0, 0);
        Heard("low press a", "low release a", "low click a");
        low.Events.Enabled = false;
        Click(0, 0);
        Heard("high press b", "high release b", "high click b");
    }

    [Fact]
    public void The_release_goes_to_the_pressed_node_even_when_it_was_hidden_or_covered_meanwhile()
    {
        UiStage stage = new();
        Hear(stage.Proxy);
        var button = stage.Box("button", 0, 0, 100, 100);
        button.Add<ButtonMessage>();
        Tick();
        Press(0, 0);
        // Comes to lie over the button during the press. The button still gets its release, but
        // neither node gets a click.
        stage.Box("tip", 0, 0, 400, 400, 9).Add<ButtonMessage>();
        Tick();
        Release();
        Heard("press button", "release button");
        stage.Window.Find("tip")!.DestroyNow();
        Press(0, 0);
        button.SetActive(false);
        Move(300, 0);
        Release();
        Heard("press button", "release button");
    }

    [Fact]
    public void A_drag_gives_no_click_but_a_long_hold_and_a_shaky_hand_do()
    {
        UiStage stage = new();
        var pad = stage.Box("pad", 0, 0, 300, 300);
        var listener = Listener.Of(pad);
        listener.Click = _ => _heard.Add("lost");
        // Assigning replaces the handler before it, so "lost" must not be heard.
        listener.Click = _ => _heard.Add("click");
        listener.DragStart = _ => _heard.Add("start");
        listener.Drag = (_, way) => _heard.Add($"{way.X} {way.Y}");
        listener.DragEnd = _ => _heard.Add("end");
        Tick();
        Press(0, 0);
        // Three seconds of holding and a shift of 3 still make a click.
        Tick(0.1f, 30);
        Move(3, 0);
        Release();
        Heard("click");
        Press(0, 0);
        // A shift of 4 starts no drag yet. When the drag does start, its first step is counted
        // from the press, so 20 10 is heard and not 16 10; the next step is 25 - 20 = 5.
        Move(4, 0);
        Move(20, 10);
        Move(25, 10);
        Release();
        Heard("start", "20 10", "5 0", "end");
        // With nobody taking the drag, the same kind of movement ends in a click, after start and
        // end.
        listener.Drag = null;
        Press(0, 0);
        Move(20, 10);
        Release();
        Heard("start", "end", "click");
    }

    [Fact]
    public void Nothing_is_hit_outside_the_clip_region()
    {
        UiStage stage = new();
        Node list = new("list", stage.Window) { Layer = 21 };
        var panel = list.Add<Panel>();
        (panel.Clips, panel.ClipSize) = (true, new(200, 100));
        Hear(stage.Proxy);
        stage.Box("item", 0, 0, 200, 400, 0, list).Add<ButtonMessage>();
        Tick();
        // The item reaches up to 200, but the panel's region ends at 50, so 60 misses and 40 hits.
        Click(0, 60);
        Heard();
        Click(0, 40);
        Heard("press item", "release item", "click item");
    }

    [Fact]
    public void Hooks_hear_every_press_and_may_leave_while_they_run()
    {
        UiStage stage = new();
        stage.Box("plain", 0, 0, 100, 100);
        Tick();
        void Once(Node node, bool down)
        {
            _heard.Add($"once {down}");
            // Leaves the event while it is being raised and then throws. Always must still hear
            // this press, and the release must no longer reach Once.
            EventCamera.Pressed -= Once;
            throw new InvalidOperationException("on purpose");
        }
        void Always(Node node, bool down) => _heard.Add($"{node.Name} {down} {EventCamera.CurrentTouch!.Id}");
        EventCamera.Pressed += Once;
        EventCamera.Pressed += Always;
        Click(0, 0);
        // The event is static, so the hook goes before the assertion below can throw.
        EventCamera.Pressed -= Always;
        Heard("once True", "plain True 0", "plain False 0");
    }

    [Fact]
    public void The_world_camera_hits_the_nearest_collider_unless_a_window_lies_over_it()
    {
        UiStage stage = new(10);
        var eye = new Node("eye").Add<Camera>();
        var events = eye.Node.Add<EventCamera>();
        (events.Kind, events.LayerMask) = (EventCameraKind.World, 1 << 8);
        foreach (var distance in (int[])[20, 10])
        {
            Node box = new($"npc{distance}") { Layer = 8, LocalPosition = new(0, 0, distance) };
            box.Add<BoxCollider>().Size = new(4);
            box.Add<ButtonMessage>();
            Hear(box.Add<UIEventHandleProxy>());
        }
        Tick();
        Press(0, 0);
        // The near faces of the boxes lie at 10 - 2 = 8 and 20 - 2 = 18, so a hit point below 9
        // belongs to npc10, although npc20 was made first.
        Assert.Equal("npc10", EventCamera.LastHitPoint.Z < 9 ? "npc10" : "npc20");
        Release();
        Heard("press npc10", "release npc10", "click npc10");
        Press(0, 0);
        // A movement of 15 is enough to lose the click here.
        Move(15, 0);
        Release();
        Heard("press npc10", "release npc10");
        stage.Box("window", 0, 0, 100, 100);
        Tick();
        Click(0, 0);
        Heard();
    }

    [Fact]
    public void A_turn_of_the_wheel_over_a_window_does_not_reach_the_game()
    {
        UiStage stage = new();
        stage.Box("window", 0, 0, 100, 100);
        Tick();
        var zoomer = new Node().Add<Zoomer>();
        foreach (var x in (float[])[0, 200])
        {
            // Runs no frame of its own, so Zoomer records one value per round: 0 over the window,
            // which keeps the turn, and 1 beside it.
            Move(x, 0, false);
            Raw.Wheel = 1;
            Tick();
        }
        Assert.Equal([0, 1], zoomer.Turns);
    }

    [Fact]
    public void Frames_in_which_nothing_happens_or_a_list_is_dragged_allocate_nothing()
    {
        UiStage stage = new();
        Node list = new("list", stage.Window) { Layer = 21 };
        list.Add<Panel>();
        list.Add<ScrollView>();
        for (var i = 0; i < 50; i++)
        {
            var row = stage.Box($"row{i}", 0, -i * 50, 300, 50, 0, list);
            row.Add<ButtonMessage>().ScalesWhenPressed = false;
            row.Add<DragScroll>();
            row.Add<Toggle>();
        }
        Tick(0.02f, 20);
        Assert.Equal(0, Allocated(() => Tick(0.02f, 100)));
        // The press and the first moves get the drag going before anything is measured.
        Press(0, 0);
        Move(0, 20);
        Move(0, 30);
        Assert.Equal(0, Allocated(() =>
        {
            for (var i = 0; i < 50; i++)
            {
                Move(0, 30 + i);
            }
        }));
        Release();
    }

    private static long Allocated(Action action)
    {
        // The first run takes costs that come once, such as compiling, so the second shows steady
        // use.
        action();
        var before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private sealed class Zoomer : Component
    {
        public readonly List<float> Turns = [];

        protected override void OnFrame() => Turns.Add(Input.Wheel);
    }
}
