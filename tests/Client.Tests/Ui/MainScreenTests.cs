namespace Client.Tests;

/// <summary>The main screen of a town, without a town.</summary>
public sealed class MainScreenTests : IDisposable
{
    private readonly ClientFixture _client;
    private readonly HandlePrimaryWindow _screen;

    public MainScreenTests(ClientFixture client)
    {
        _client = client;
        client.StartAllSystems();
        client.Until(() => HandleLoadingWindow.m_loadingOver);
        _screen = (HandlePrimaryWindow)TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.primary_ui_window, true, animated: false)!;
        client.Frames(2);
    }

    public void Dispose()
    {
        CAccMgr.Instance.Exp = 0;
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false, animated: false);
        TarvoWindowMgr.Instance.ClearWindow();
        _client.Frames(2);
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(0.5, 3, 0.5)]
    [InlineData(1, 5, 1)]
    public void Experience_fills_five_segments(double share, int shown, float fillOfLast)
    {
        CAccMgr.Instance.Exp = (int)(share * CAccMgr.Instance.GetNeedEXPByLv(-1));
        EventSys.Instance.AddEventNow(Event.PlayerExpUp);
        var segments = Enumerable.Range(1, 5).Select(k => Part("progressexp" + k)).TakeWhile(segment => segment.OwnActive).ToList();
        Assert.Equal(shown, segments.Count);
        Assert.Equal(fillOfLast, segments[^1].Get<Sprite>()!.FillAmount, 0.05f);
    }

    [Fact]
    public void The_menu_takes_the_place_of_the_stick_and_gives_it_back()
    {
        Click("allFunction");
        Assert.True(Part("xitongwanfa").OwnActive);
        _client.Frames(30);
        Assert.False(Part("hideFightRoot").OwnActive);
        WindowRoot.m_lastClickTime = 0;
        RightBtn.Instance.HandleRightBtn(() => Assert.Fail("The key has left the game, not the menu."));
        _client.Frames(30);
        Assert.True(Part("hideFightRoot").OwnActive);
        Click("allFunction");
        _client.Frames(30);

        // A page that comes in the middle of the turn must not leave the button dead.
        Click("allFunction");
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false, animated: false);
        _client.Frames(30);
        TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.primary_ui_window, true, animated: false);
        _client.Frames(2);
        Assert.True(Part("allFunction").GetBelow<ButtonMessage>(withInactive: true)!.Node.Get<Collider>()!.Enabled);

        // A new level lays the screen out anew, also while the menu is opening.
        EventSys.Instance.AddEventNow(Event.UI_Msg_PlayerLvUp, null, null);
        Assert.Equal(1, Part("hideFightRoot").Get<Panel>()!.Alpha);
        Click("allFunction");
        EventSys.Instance.AddEventNow(Event.UI_Msg_PlayerLvUp, null, null);
        _client.Frames(30);
        Assert.Equal((false, true), (Part("xitongwanfa").OwnActive, Part("hideFightRoot").OwnActive));

        // So does a chat that opens then.
        Click("allFunction");
        EventSys.Instance.AddEventNow(Event.UI_Msg_Init_chatWindow_Opening, true);
        _client.Frames(30);
        Assert.Equal((false, true), (Part("xitongwanfa").OwnActive, Part("hideFightRoot").OwnActive));
        EventSys.Instance.AddEventNow(Event.UI_Msg_Init_chatWindow_Opening, false);
    }

    [Fact]
    public void For_a_picture_everything_hides_until_a_touch()
    {
        Click("top2");
        Assert.Equal((true, false, false), (GameRoot.m_screenShotMode, Part("HeroRoot").Active, Part("mount_Btn").Active));
        EventSys.Instance.AddEventNow(Event.FullScreenIconVisible, true);
        Assert.True(Part("btn_ret").Active);
        Click("btn_ret");
        Assert.Equal((false, true, true), (GameRoot.m_screenShotMode, Part("HeroRoot").Active, Part("mount_Btn").Active));
    }

    [Fact]
    public void Town_and_level_have_one_main_screen_between_them()
    {
        var windows = TarvoWindowMgr.Instance!;
        Click("top2");
        foreach (var id in (TarvoWindowEnum[])[TarvoWindowEnum.play_ui_window, TarvoWindowEnum.primary_ui_window])
        {
            var screen = windows.SetWindowStatus(id, true, animated: false)!;
            EventSys.Instance.AddEventNow(Event.UI_Msg_PlayerLvUp, null, null);
            Assert.Equal((1, true), (windows.GetOpenedWindowLs().Count(window => window is HandlePrimaryWindow), screen.GetTrans("menu_corner")!.Active));
            Assert.Same(screen.m_cameraStruct!.m_camera, JoystickTouch.m_cam);
        }
        Assert.Null(windows.GetWindowRoot(TarvoWindowEnum.play_ui_window));
        Assert.False(GameRoot.m_screenShotMode);
    }

    [Fact]
    public void The_screen_slides_away_and_comes_back_even_if_it_was_closed_meanwhile()
    {
        var (part, place) = (Part("HeroRoot"), Part("HeroRoot").Position);
        EventSys.Instance.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, true);
        _client.Frames(60);
        Assert.NotEqual(place, part.Position);
        Assert.All((string[])["joystickBtn", "skill1Btn", "mount_Btn"], name => Assert.Equal(0, Part(name).GetAbove<Panel>()!.ShownAlpha));
        EventSys.Instance.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, false);
        _client.Frames(60);
        Assert.Equal(place, part.Position);

        EventSys.Instance.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, true);
        _client.Frames(60);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false, animated: false);
        TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.primary_ui_window, true, animated: false);
        _client.Frames(2);
        Assert.Equal(place, part.Position);
    }

    [Fact]
    public void The_knob_stays_on_its_pad()
    {
        foreach (var (way, shown) in ((Vector3, float)[])[(new(200, 0, 0), 85), (new(0, 40, 0), 40)])
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_TouchAlpha, 1, way);
            Assert.Equal(shown, Part("joyFingerPoint").LocalPosition.Length(), 0.01f);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_TouchAlpha, 0, default(Vector3));
        Assert.Equal(default, Part("joyFingerPoint").LocalPosition);
    }

    [Fact]
    public void First_steps_are_ticked_off_one_by_one()
    {
        var card = Part("first_steps");
        card.Get<FirstSteps>()!.Begin();
        EventSys.Instance.AddEventNow(Event.PushOrPullCamera, 1f);
        Assert.Equal([false, false, true, false], Enumerable.Range(0, 4).Select(step => card.FindDeep("step_" + step)!.Find("tick")!.OwnActive));
        Click("btn_known");
        _client.Frames(60);
        Assert.False(card.OwnActive);

        Click("allFunction");
        Click("btn_first_steps");
        _client.Frames(60);
        Assert.Equal((true, 1f), (card.OwnActive, card.Get<Panel>()?.Alpha ?? card.Get<Widget>()!.Alpha));
    }

    private Node Part(string name) => _screen.GetTrans(name)!;

    private void Click(string name)
    {
        WindowRoot.m_lastClickTime = 0;
        Part(name).Get<ButtonMessage>()!.OnClick();
    }
}
