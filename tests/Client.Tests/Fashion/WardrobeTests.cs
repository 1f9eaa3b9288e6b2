namespace Client.Tests;

public sealed class WardrobeTests(ClientFixture client) : TownTests(client)
{
    private const int Festival = 8000, NightWalker = 8010, SnowDye = 8013, ForAWeek = 1;

    private static FashionSys Fashion => FashionSys.Instance;

    private static int Look => (int)Hero!.m_CurrentPrefabID;

    [Fact]
    public void A_costume_is_bought_dyed_worn_and_kept_until_it_runs_out()
    {
        Enter("adept");
        Gm("item 100030 1000");
        var plain = Look;
        Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.FashionState);
        Press("fashion_1/cloth");
        Until(() => Look == FashionSys.OnHero(NightWalker + ForAWeek));
        Press("btn_jihuo");
        Until(() => Fashion.curWearFashionID == NightWalker);
        Assert.Contains("Night Walker", TextOf("shizhuang_show_ui_window/name"));
        Press(Key.Enter);
        Assert.Null(Showing("shizhuang_show_ui_window"));
        Press("color2");
        Press("btn_ranse");
        Assert.Contains("40", TextOf("topCotent"));
        Press("YesBtn");
        Until(() => Fashion.curWearFashionID == SnowDye);
        Assert.Equal(30 + 10, Fashion.GetFashionCombatValue());
        // Another hero wears it with his own head.
        Assert.Equal(("male_yexing_2", "male_xiake_yexing_2"), (Fashion.getCurShowClothesName(), CClothesSys.Instance.ModelOf(HeroLooks.In(102, SnowDye))));

        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && Hero?.gameObject != null && Look == FashionSys.OnHero(SnowDye) && Fashion.curWearFashionID == SnowDye);
        Skip(TimeSpan.FromDays(7));
        Until(() => Look == plain);
        Assert.Equal((0, 0), (Fashion.curWearFashionID, Fashion.GetFashionCombatValue()));
        Assert.True(Fashion.GetFashionStateByID(SnowDye)!.IsUnlock);

        // One that is pushed is open at once.
        Gm($"costume {Festival}");
        Until(() => Fashion.GetFashionStateByID(Festival)!.IsUnlock);
        Assert.Equal(1, Fashion.getCurActiveFashionNum());
    }

    [Fact]
    public void What_is_had_for_good_only_counts_and_is_offered_for_no_other_time()
    {
        const int VowRobe = 8500;
        Enter("adept");
        var (man, before) = (CAccMgr.Instance.Sex == Sex.Male, Fashion.getCurActiveFashionNum());
        Gm($"costume {(man ? VowRobe : VowRobe + 100)}");
        Until(() => Fashion.getCurActiveFashionNum() == before + 1);
        var window = (ShizhuangMainWindow)Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.FashionState);
        (window.CurSelectFashion, window.CurSelectFashionColor, window.CurSelectFashionTime) =
            (Fashion.m_fashionLLL.FindIndex(family => family[0] is [{ avatar.timelimit: 0, IsUnlock: false }]), 0, 0);
        window.HandleClickColor();
        Settle();
        Assert.Equal((true, true), (Showing("select/7day") == null, Showing("select/unlock") != null));

        // A notch of the wheel turns a whole page.
        var scroll = Showing("list0")!.GetAbove<ScrollView>()!;
        var start = scroll.Node.LocalPosition.X;
        scroll.Scroll(-1);
        _client.Frames(120);
        Assert.Equal(scroll.WheelStep, start - scroll.Node.LocalPosition.X, 2f);
    }

    [Fact]
    public void A_costume_of_a_weapon_is_worn_in_the_hand()
    {
        const int FrostBlade = 8200;
        Enter("veteran");
        Fashion.WearFashion(FrostBlade);
        Until(() => Below(Hero!.gameObject!).Any(node => node.Name.StartsWith("dadao_04")));
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Hero?.gameObject is { } model && Below(model).Any(node => node.Name.StartsWith("dadao_04")));
    }

    [Fact]
    public void The_wheel_changes_the_distance()
    {
        Enter("new");
        Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.FashionState);
        Until(() => FollowCamera.m_VisualType == VisualType.FreeVisual);
        Settle();
        var before = FollowCamera.m_OriginDistanceToTarget;
        // Beside the hero, where no list takes it.
        (RawInput.Current.Pointer, RawInput.Current.Wheel) = (new(400, 250), -1);
        _client.Frames(1);
        RawInput.Current.BeginFrame();
        Assert.Equal(before + 1, FollowCamera.m_OriginDistanceToTarget, 0.01f);
    }

    [Fact]
    public void It_shows_the_heros_face_whenever_it_opens()
    {
        Enter("new");
        FollowCamera.m_VisualType = VisualType.DefaultVisual;
        Settle();
        for (var visit = 0; visit < 2; visit++)
        {
            Hero!.viewComponent.LookAt(Hero.viewComponent.position + (visit == 0 ? Vector3.UnitX : -Vector3.UnitZ));
            Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.FashionState);
            Until(() => FollowCamera.m_VisualType == VisualType.FreeVisual);
            Settle();
            Assert.InRange(Vector3.Dot(Camera.Main!.Node.Forward, Hero.viewComponent.forward), -1, -0.8f);
            Press(Key.Escape);
            Until(() => FollowCamera.m_VisualType == VisualType.DefaultVisual);
            Settle();
        }
    }

    [Fact]
    public void Townsfolk_are_out_of_the_picture_with_all_that_they_carry()
    {
        Enter("new");
        static IEnumerable<Node> Drawn() => ActorManager.Instance.GetActorByType(ActorManager.NPCType)!.Select(actor => actor.gameObject)
            .Where(figure => figure?.Layer == LayerConstants.Enemy).SelectMany(figure => Below(figure!)).Where(node => node.Get<Renderer>() != null);
        Until(() => Drawn().Any(node => node.Parent!.Name == "weaponNodeRight"));
        Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.FashionState);
        Assert.DoesNotContain(Drawn(), node => (Camera.Main!.LayerMask & 1 << node.Layer) != 0);
    }

    [Theory]
    [InlineData("escape")]
    [InlineData("story")]
    [InlineData("gate")]
    [InlineData("death")]
    [InlineData("cut")]
    public void However_it_closes_the_scene_and_the_true_look_come_back(string way)
    {
        Enter("veteran");
        static (int, int, VisualType, Vector3, int, bool, string) Picture() => (
            Look, (int)MathF.Round(FollowCamera.m_OriginDistanceToTarget * 5), FollowCamera.m_VisualType, Camera.Main!.Node.LocalPosition,
            Camera.Main.LayerMask, GameRoot.m_screenShotMode,
            string.Join(' ', Below(Hero!.gameObject!).Select(node => node.Name).Where(name => name.StartsWith("fx_halo") || name.StartsWith("dadao"))));

        // Far enough for the way back to be seen, whoever was here before.
        FollowCamera.m_CurMaxDistanceToTarget = FollowCamera.m_OriginDistanceToTarget = 7;
        Settle();
        var before = Picture();
        Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.HaloState);
        Array.ForEach(["halo8", "step2", "weapon2/cloth", "step4", "fashion_4/cloth", "btn_left_1"], Press);
        Settle();
        Assert.Contains("fx_halo_9", Picture().Item7);
        Assert.Contains("dadao_03_05", Picture().Item7);
        Assert.Equal(FashionSys.OnHero(8040 + ForAWeek), Look);
        // The last click was on the camera: no news of others stand before the picture.
        static bool AreNewsShown() =>
            TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.msgeverywhere_ui_window)!.m_cameraStruct is { m_camera.IsRunning: true };
        Assert.False(AreNewsShown());

        if (way == "escape")
        {
            Press(Key.Escape);
        }
        else if (way == "story")
        {
            EventSys.Instance.AddEventNow(Event.CloseNPCTalk);
        }
        else if (way == "death")
        {
            Gm("die");
            Until(() => Hero!.StateType == ActorStateType.Dead);
            ReviveSys.Instance.MoneyRevive();
            Until(() => Hero!.StateType == ActorStateType.Idle);
        }
        else if (way == "cut")
        {
            _world.LogicPlug.Pull();
            _world.AreaPlug.Pull();
            Settle();
            Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
            Settle();
            if (Showing("appearance_ui_window") != null)
            {
                Press(Key.Escape);
            }
        }
        else
        {
            MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
            Until(() => !IsInTown && GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver);
            SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
        }
        Until(() => IsInTown && Hero?.gameObject != null && !FollowCamera.recoverFollowCamera);
        Settle();
        Assert.Equal(before, Picture());
        Assert.NotNull(Showing("primary_ui_window"));
        Assert.True(AreNewsShown());
    }

    [Fact]
    public void An_ornament_grows_and_advances_with_diamonds()
    {
        Enter("veteran");
        static int Level(int id) => WeaponSys.Instance.Owned(id)!.equiplevel;

        Open(TarvoWindowEnum.packsack_main_ui_window, 2);
        Press("step2");
        Settle();
        Press("btn_final");
        Until(() => Level(1001) == 24);
        Press("btn_one_keyfinal");
        Until(() => Showing("jinjie") != null);
        Press("btn_jinjie_final");
        Until(() => Showing("New_EquipAdvUp_ui_window") != null);
        Settle();
        Press(Key.Enter);
        Assert.Null(Showing("New_EquipAdvUp_ui_window"));
        Press("equip2");
        Press("checkbox");
        Assert.Contains("80", TextOf("MoneyCost/label_cost"));
        Press("btn_jinjie_final");
        Until(() => Level(1002) == 30);

        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && WeaponSys.Instance.Owned(1001) != null);
        Assert.Equal((30, 30), (Level(1001), Level(1002)));
    }
}
