namespace Client.Tests;

public sealed class WindowTests : IDisposable
{
    private readonly ClientFixture _client;

    private const string Window = """
        <node name="{0}">
          <panel name="animation_ui_root">
            <node name="panel"><node name="btn_close"/><node name="btn_ok"/></node>
            <node name="part"><node name="inner"/></node>
          </panel>
        </node>
        """;

    private static TarvoWindowMgr Windows => TarvoWindowMgr.Instance!;

    public WindowTests(ClientFixture client)
    {
        _client = client;
        ComponentTypes.Register(typeof(WindowTests).Assembly);
        client.Until(() => HandleLoadingWindow.m_loadingOver);
    }

    public void Dispose()
    {
        Windows.ClearWindow();
        _client.Frames(2);
    }

    /// <summary>Registers a window of the test under a name, with a template of its own.</summary>
    private static void Register<T>(string name) where T : WindowRoot
    {
        ResourceMgr.InsertAsset(Template.Parse(string.Format(Window, name), name)!, ResourceMgr.GetRessTypePath(RessType.RT_Window, name));
        Windows.RegisterWindowInfo(name, typeof(T), name, null, false, false);
    }

    private static T Open<T>(string name, int state = 0, bool animated = false) where T : WindowRoot =>
        (T)Windows.SetWindowStatus(TarvoWindowEnum.luaWindow, true, state, name, animated)!;

    private static void Close(string name, bool animated = false) => Windows.SetWindowStatus(TarvoWindowEnum.luaWindow, false, 0, name, animated);

    [Fact]
    public void What_is_typed_in_Arabic_is_drawn_as_Arabic_but_for_passwords()
    {
        const string Peace = "\u0633\u0644\u0627\u0645";
        RightToLeft.IsOn = true;
        try
        {
            var window = Windows.SetWindowStatus(TarvoWindowEnum.register_ui_window, true)!;
            var fields = window.Node.GetAllBelow<TextField>();
            fields.ForEach(field => field.Value = Peace);
            _client.Frames(2);
            Assert.Equal([RightToLeft.Shape(Peace), "••••", "••••"], fields.Select(field => field.Label!.Text));
            Assert.All(fields, field => Assert.Equal(Peace, field.Value));
        }
        finally
        {
            RightToLeft.IsOn = false;
        }
    }

    /// <summary>When the end of the time closes the box itself, nothing is answered any more.</summary>
    [Theory]
    [InlineData(false, "over no")]
    [InlineData(true, "over")]
    public void A_question_with_a_countdown_answers_once(bool closes, string expected)
    {
        const TarvoWindowEnum Question = TarvoWindowEnum.error_time_ui_window;
        List<string> told = [];
        (HandleTimeErrorWindow.m_countDown, HandleTimeErrorWindow.m_autoCallNoFunc, HandleTimeErrorWindow.m_contentStr) = (2, true, "Well?");
        HandleTimeErrorWindow.m_noCallBack = (_, _) => told.Add("no");
        HandleTimeErrorWindow.m_timeOverCB = (_, _) =>
        {
            told.Add("over");
            if (closes)
            {
                Windows.SetWindowStatus(Question, RessType.RT_Window, false);
            }
        };
        Windows.SetWindowStatus(Question, RessType.RT_Window, true, 1);

        _client.Until(() => HandleTimeErrorWindow.m_countDown == 0);
        Windows.SetWindowStatus(Question, RessType.RT_Window, false);

        Assert.Equal(expected, string.Join(' ', told));
    }

    public class PlainWindow : WindowRoot
    {
        public List<string> Told { get; } = [];

        protected override void CreateWindow()
        {
            base.CreateWindow();
            Told.Add("create");
        }

        public override void InitWindow(bool open, int state)
        {
            base.InitWindow(open, state);
            Told.Add($"{(open ? "open" : "close")} {state}");
        }

        public override void HandleWidgetClick(Node obj)
        {
            Told.Add(obj.Name);
            if (obj.Name == "btn_ok")
            {
                throw new InvalidOperationException("on purpose");
            }
        }
    }

    /// <summary>Its end brings another window, and then fails.</summary>
    public sealed class ClingingWindow : WindowRoot
    {
        public override void OnWindowDidClose()
        {
            base.OnWindowDidClose();
            Open<PlainWindow>("follower");
            throw new InvalidOperationException("on purpose");
        }
    }

    public sealed class BrokenWindow : WindowRoot
    {
        protected override void CreateWindow() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void Windows_stack_up_stand_apart_and_give_their_cameras_back()
    {
        Register<PlainWindow>("first");
        Register<PlainWindow>("second");
        var first = Open<PlainWindow>("first", 3);
        var second = Open<PlainWindow>("second");
        Assert.Equal(["create", "open 3"], first.Told);
        Assert.Equal(first.m_cameraStruct!.m_depth + 5, second.m_cameraStruct!.m_depth);
        Assert.NotEqual(first.Node.LocalPosition, second.Node.LocalPosition);
        Assert.Equal(first.Node.LocalPosition, first.m_cameraStruct.m_trans.LocalPosition);
        Assert.Same(second, Windows.GetCurWindowRoot());
        var used = Windows.getUsedCameraList().Count;
        Close("second");
        Assert.Equal(used - 1, Windows.getUsedCameraList().Count);
        _client.Frames();
        Assert.True(second.IsDestroyed);
        Assert.Same(first, Windows.GetCurWindowRoot());
        Assert.Null(Windows.GetWindowRoot(TarvoWindowEnum.luaWindow, "second"));
    }

    [Fact]
    public void Clicks_reach_the_handler_by_name_and_a_fault_in_it_stays_there()
    {
        Logged.Expect("on purpose");
        Register<PlainWindow>("clicked");
        var window = Open<PlainWindow>("clicked");
        window.GetTrans("btn_ok")!.Add<ButtonMessage>().OnClick();
        window.GetTrans("btn_close")!.Add<ButtonMessage>().OnClick();
        Assert.Equal(["create", "open 0", "btn_ok", "close 0", "btn_close"], window.Told);
        _client.Until(() => window.IsDestroyed);
    }

    [Fact]
    public void A_change_of_scene_ends_all_windows_whatever_they_do()
    {
        Logged.Expect("on purpose");
        Register<ClingingWindow>("clinging");
        Register<PlainWindow>("follower");
        Register<PlainWindow>("other");
        Open<ClingingWindow>("clinging");
        Open<PlainWindow>("other");
        Windows.ClearWindow();
        Assert.DoesNotContain(Windows.GetOpenedWindowLs(), window => window.m_currentWindowEnum == TarvoWindowEnum.luaWindow);
        Assert.NotNull(Open<PlainWindow>("follower"));
    }

    [Fact]
    public void A_window_that_was_opened_again_while_it_closed_stays_open()
    {
        Register<PlainWindow>("again");
        var window = Open<PlainWindow>("again", animated: true);
        Assert.False(window.m_playOpenAnimEnd);
        _client.Until(() => window.m_playOpenAnimEnd);
        var root = window.GetTrans("animation_ui_root")!;
        var look = (root.LocalPosition, 1f);
        Assert.Equal(look, (root.LocalPosition, root.Get<Panel>()!.Alpha));
        Close("again", animated: true);
        _client.Frames(2);
        Assert.True(window.m_isClosing && window.IsWindowActive);
        Open<PlainWindow>("again", animated: true);
        _client.Frames(60);
        Assert.True(Windows.CheckWindowOpen(window) && window.m_playOpenAnimEnd);
        Assert.Equal(look, (root.LocalPosition, root.Get<Panel>()!.Alpha));
        Close("again", animated: true);
        _client.Until(() => window.IsDestroyed);
    }

    [Fact]
    public void Questions_wait_for_each_other()
    {
        List<string> answers = [];
        Ask("Sell it?");
        Ask("To the front?");
        Ask("To the front?");
        Ask("Surrender?");
        HandleErrorWindow.Withdraw("Surrender?");
        HandleErrorWindow.Call("A duel?", () => answers.Add("A duel?"), () => answers.Add("no: A duel?"), seconds: 5);
        _client.Frames(3);
        Yes();
        Assert.Equal(["Sell it?"], answers);
        _client.Until(() => HandleErrorWindow.m_isOpen);
        _client.Frames(6, 1);
        Assert.Equal(["Sell it?", "no: A duel?"], answers);
        Yes();
        _client.Frames(60);
        Assert.Equal(["Sell it?", "no: A duel?", "To the front?"], answers);
        Assert.False(HandleErrorWindow.m_isOpen);

        void Ask(string text) => HandleErrorWindow.Ask(text, () => answers.Add(text), () => answers.Add("no: " + text));

        static void Yes() => ((HandleErrorWindow)Windows.GetWindowRoot(TarvoWindowEnum.error_ui_window)!).HandleOK();
    }

    [Fact]
    public void The_back_key_leaves_question_and_window_before_the_game()
    {
        var leaves = 0;
        Register<PlainWindow>("left");
        var window = Open<PlainWindow>("left");
        HandleErrorWindow.Ask("Really?", null);
        Back();
        Assert.True(window.m_open && !Windows.CheckWindowOpen(TarvoWindowEnum.error_ui_window));
        Back();
        Assert.False(window.m_open);
        Assert.Equal(0, leaves);
        Back();
        Assert.Equal(1, leaves);

        void Back()
        {
            WindowRoot.m_lastClickTime = 0;
            RightBtn.Instance.HandleRightBtn(() => leaves++);
            _client.Frames(60);
        }
    }

    [Fact]
    public void Only_a_request_for_a_missing_window_is_a_mistake()
    {
        Logged.Expect("instantiate window failed");
        List<string> told = [];
        void Listen(LogLevel level, string line) => told.Add(line);
        Log.Written += Listen;
        try
        {
            Windows.PreWarmWindow(TarvoWindowEnum.profile_ui_window, true);
            Assert.Empty(told);
            Assert.Null(Windows.SetWindowStatus(TarvoWindowEnum.profile_ui_window, true));
            Assert.Contains(told, line => line.Contains("profile_ui_window"));
        }
        finally
        {
            Log.Written -= Listen;
        }
    }

    [Fact]
    public void A_window_that_fails_while_it_opens_goes_away_and_leaves_the_others_usable()
    {
        Logged.Expect("on purpose");
        Register<BrokenWindow>("broken");
        Register<PlainWindow>("sound");
        var sound = Open<PlainWindow>("sound");
        Assert.Null(Windows.SetWindowStatus(TarvoWindowEnum.luaWindow, true, 0, "broken"));
        _client.Frames(2);
        Assert.Null(Windows.GetWindowRoot(TarvoWindowEnum.luaWindow, "broken"));
        Assert.True(Windows.CheckWindowOpen(sound));
    }
}
