/*
 * Drives the fight display in a running client and reads the result from the interface nodes. Most
 * input arrives as events on EventSys, with the rest sent through button listeners, raw mouse
 * input or Lua calls. Showing finds a visible node by name, while OverHeads lists what hangs below
 * the name root of HeadObjectSys. Each test enters as the same character first, and waits with
 * Until or Settle before it looks, since nodes follow their events over some frames. Two tests
 * leave town for a level.
 */
namespace Client.Tests;

public sealed class HudTests(ClientFixture client) : TownTests(client)
{
    /// <summary>
    /// The tree is walked anew at each read, so a caller sees the labels of that moment.
    /// </summary>
    private static IEnumerable<Node> OverHeads => Below(HeadObjectSys.Instance.m_nameRoot);

    [Fact]
    public void A_pressed_skill_cools_down_on_its_button_and_a_number_rises_and_goes()
    {
        Enter("veteran");
        Until(() => Showing("city_Tip") != null, 3);
        Settle();
        // The listener gets press and release directly, so this test depends on no pointer or
        // camera.
        var button = Showing("skill1Btn")!.Get<Listener>()!;
        button.OnPress(true);
        button.OnPress(false);
        Assert.Equal(button.Node.Layer, Showing("fx_jinengdianji_ui")!.Layer);
        // The cover must be seen first, since its absence below is also true before the cooling
        // has begun.
        Until(() => Showing("skill1Cover/label") != null, 5);
        Until(() => Showing("skill1Cover") == null);

        for (var i = 0; i < 30; i++)
        {
            Events.AddEventNow(Event.UI_Msg_UpdateDamagePopup, Hero!,
                new DamagePopupInfo(120, true, false, false, false, 0, false, false, false, false, false, default, 0, false));
        }
        // Thirty popups were sent, yet 21 nodes of this name are expected, so the list has to
        // limit how many it holds.
        Assert.Equal(("120", 21), (TextOf("Crit_label"), Below(Showing("DamagePopupList")!).Count(node => node.Name == "Crit_label")));
        Until(() => Showing("Crit_label") == null, 1);
    }

    [Fact]
    public void Only_buttons_that_are_there_cast_and_a_click_on_a_resting_one_sends_nobody_away()
    {
        Enter("veteran");
        Settle();
        // The key is refused in town, where its button is not on the screen either.
        Assert.False(FightInput.Instance.CheckCanCastSkill(SkillKey.Peerless));
        var button = Showing("skill1Btn")!;
        // The button's place is projected through its own window's camera, so the click travels
        // the whole way from pixel to button.
        var camera = button.GetAbove<WindowRoot>()!.m_cameraStruct!.m_camera;
        var pixel = camera.WorldToScreen(button.Position);
        RawInput.Current.Pointer = new(pixel.X, pixel.Y);
        Click();
        Until(() => Showing("skill1Cover/label") != null, 5);
        Until(() => Hero!.StateType == ActorStateType.Idle, 5);
        // The skill must still be cooling once the hero is Idle, or the second click would cast
        // again and prove nothing about a resting button.
        Assert.NotNull(Showing("skill1Cover/label"));
        Click();
        // Had the click gone through the button to the ground, the hero would be on his way now.
        Assert.Equal(ActorStateType.Idle, Hero!.StateType);

        void Click()
        {
            // Down and up get a frame each, so the client sees both states of the button.
            foreach (var isDown in (bool[])[true, false])
            {
                RawInput.Current.Set(MouseButton.Left, isDown);
                _client.Frames(1);
                RawInput.Current.BeginFrame();
            }
            Settle();
        }
    }

    [Fact]
    public void The_boss_bar_shows_the_band_that_his_health_is_in()
    {
        Enter("veteran");
        var boss = Dummy();
        Events.AddEventNow(Event.UI_Msg_ShowBossHP, true, boss);
        // The shares lie at the edges of the display: 99.95 percent must read 100%, and half a
        // percent must read 1% rather than 0%. The float 0.3f is slightly more than 0.3 and must
        // still read 30%. In the lowest band there is no further bar beneath, hence the false.
        foreach (var (share, text, top, hasLower) in ((float, string, string, bool)[])[(0.9995f, "100%", "bosshp7", true), (0.3f, "30%", "bosshp3", true),
            (0.005f, "1%", "bosshp1", false)])
        {
            Events.AddEventNow(Event.UI_Msg_UpdateBossHP, share, boss);
            Settle();
            Assert.Equal((text, top, hasLower), (TextOf("HPSlider/num"), Showing("HPSlider/HP")!.Get<Sprite>()!.SpriteName, Showing("HPSlider/HP2") != null));
        }
        Events.AddEventNow(Event.UI_Msg_ShowBossHP, false, null);
        Assert.Null(Showing("HPSlider"));
    }

    [Fact]
    public void A_speaker_has_one_bubble_which_goes_in_time_and_is_used_again()
    {
        Enter("veteran");
        // SingleOrDefault throws when two nodes match, so every call also checks that the speaker
        // has no second bubble.
        Node? Bubble() => OverHeads.SingleOrDefault(node => node.Name == "actorBubble_" + CAccMgr.Instance.Name);
        Events.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, Hero!, "One");
        // The second message replaces the first, and its colour and link marks must not reach the
        // label.
        Events.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, Hero!, "[ffffff][url=a1]Two[/url]");
        var first = Bubble()!;
        Assert.Equal("Two", first.FindDeep("name")!.Get<Label>()!.Text);
        Until(() => Bubble() == null, 6);
        Events.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, Hero!, "Three");
        // Compares the node itself: the bubble that had gone from the name root comes back instead
        // of a new one.
        Assert.Same(first, Bubble());
    }

    [Fact]
    public void Passengers_of_other_mounts_keep_their_labels_and_arena_bars_go_together()
    {
        Enter("veteran");
        foreach (var rid in (long[])[1, 2])
        {
            Events.AddEventNow(Event.Mount_CreateRider, new ScenePlayerData { m_ID = rid, m_name = $"Guest{rid}" });
            // Guest 1 rides with master 11 and guest 2 with master 12, so removing 11 must take
            // the first label and leave the second.
            Events.AddEventNow(Event.Mount_CreateRiderInst, new MountRider { rid = rid, master_rid = 10 + rid });
        }
        Events.AddEventNow(Event.WeaponKing_UpdateArenaHp, Hero!, true);
        Settle();
        Events.AddEventNow(Event.Mount_RemoveRider, 11L);
        string[] Labels() => [.. OverHeads.Select(node => node.Name).Where(name => name.Contains("Guest") || name.StartsWith("weaponking")).Order()];
        Assert.Equal(["name_Guest2", "weaponkingHp_" + CAccMgr.Instance.Name], Labels());
        // Null in place of a master removes the riders that are left.
        Events.AddEventNow(Event.Mount_RemoveRider, null);
        Events.AddEventNow(Event.WeaponKing_RemoveArenaHpItem);
        Assert.Empty(Labels());
    }

    [Fact]
    public void Buff_icons_close_the_gap_and_tell_what_they_do()
    {
        Enter("veteran");
        var list = LuaRootSys.Instance!.GetLuaSystem("UIBuffList")!;
        // Takes the first two ids from 416001 to 416017 whose row exists and names an icon, so the
        // test doesn't rest on particular buffs.
        var ids = Enumerable.Range(416001, 17).Where(id => TableLoader.Instance.Find<tarvo_resource.ResBuff>(id) is { buffico.Length: > 0 }).Take(2).ToArray();
        // The province's level may have its badge there too.
        list.CallLuaFunc("Reset");
        // Each id goes in twice, which makes four inserts for two icons; a third would mean that a
        // repeat got its own.
        Array.ForEach([.. ids, .. ids], id => list.CallLuaFunc("Insert", id, null, null));
        Assert.Null(Showing("buff3"));
        var second = Showing("buff2")!.Get<BuffIcon>()!.Description;
        list.CallLuaFunc("RemoveByBuffID", ids[0]);
        // The second buff moves up to the first place with its description, and the second place
        // is empty.
        Assert.Equal((second, null), (Showing("buff1")!.Get<BuffIcon>()!.Description, Showing("buff2")));
        Press("buff1");
    }

    [Fact]
    public void The_main_screen_can_draw_names_bars_and_bubbles_itself()
    {
        Enter("veteran");
        // The shared head system is switched off, so that the labels found below come from the two
        // modules added here.
        HeadObjectSys.Instance.m_OpenSystem = false;
        var screen = Showing("HeadRoot")!.Get<PlayHeadModule>()!.windowRoot!;
        var (names, bubbles) = (screen.GetTrans("CommonHead")!.Add<CommonHeadModule>(), screen.GetTrans("ChatBubble")!.Add<PrimaryBubbleModule>());
        try
        {
            names.BaseCreateModule(screen, ModuleTable.NewInfo(ModuleType.CommonHeadModuleType));
            bubbles.BaseCreateModule(screen, ModuleTable.NewInfo(ModuleType.PrimaryBubbleModuleType));
            names.BaseInitModule(true, 0);
            Events.AddEventNow(Event.UI_Msg_UpdateCreatureHP, Dummy(), true);
            Events.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, Hero!, "Hi");
            Settle();
            Assert.Contains(Below(names.m_nameRoot), node => node.Get<Label>()?.Text.Contains(CAccMgr.Instance.Name) == true);
            var bubble = Showing("txt_content")!;
            Assert.Equal(new(92, 42), bubble.Parent!.Find("bg")!.Get<Widget>()!.Size);
            Assert.NotNull(Showing("monsterHP1"));
            // Townspeople may be talking, too.
            Until(() => Showing("monsterHP1") == null && !(bubble.Active && bubble.GetBelow<Label>()?.Text.Contains("Hi") == true), 6);
        }
        finally
        {
            // The switch belongs to a singleton that outlives the test, so it is put back even
            // when an assertion fails.
            HeadObjectSys.Instance.m_OpenSystem = true;
            names.Destroy();
            bubbles.Destroy();
        }
    }

    [Fact]
    public void Levels_have_a_main_screen_of_their_own_with_rage_and_without_the_menu()
    {
        Enter("veteran");
        // The town's window is kept to show later that the level opened another one rather than
        // changing this one.
        var town = TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window);
        Assert.Null(Showing("peerlessBtn"));
        // Both checks must hold before GoToMap is called, since entering town may leave a map
        // change under way.
        Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => Showing("peerlessBtn") != null && HandleLoadingWindow.m_loadingOver);
        Assert.NotSame(town, TarvoWindowMgr.Instance.GetWindowRoot(TarvoWindowEnum.play_ui_window));
        Assert.Null(Showing("allFunction"));
    }

    [Fact]
    public void A_called_general_comes_to_the_hero_s_side()
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        // The button alone is not enough: loading and the entrance scene must be over as well
        // before it is pressed.
        Until(() => Showing("fujiangBtn1") != null && HandleLoadingWindow.m_loadingOver && CBaseGameType.m_insceneOver);
        Press("fujiangBtn1");
        var general = Hero!.GetActorComponent<ActorFollowerComponent>()!.cardActor!;
        Until(() => general.m_IsActive);
        // The lower bound matters too: the general must stand beside the hero, not inside him.
        Assert.InRange(System.Numerics.Vector3.Distance(general.viewComponent.position, Hero.viewComponent.position), 1, 2);
    }

    private static EventSys Events => EventSys.Instance;

    /// <summary>
    /// Waits until the actor is active, so callers can name it in an event at once.
    /// </summary>
    private SceneActor Dummy()
    {
        var dummy = Dummies.Stage(Dummies.Small, 4, 0)!;
        Until(() => dummy.m_IsActive);
        return dummy;
    }
}
