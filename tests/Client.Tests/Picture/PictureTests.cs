/*
 * Checks what the quality levels do to the picture, along with camera movement, effects, fog,
 * ambient light, fading and model previews. The tests share singletons such as QualitySys and
 * SceneShaderController, so Dispose puts the highest level back after every one. Where a change
 * blends in over time, a test notes the old value, moves the hero or opens a window, waits for the
 * new value and then goes back to see the old one return.
 */
namespace Client.Tests;

public sealed class PictureTests(ClientFixture client) : TownTests(client)
{
    private static QualitySys Quality => QualitySys.Instance;

    private static FollowCamera Rig => FollowCamera.m_Camera!.Node.GetAbove<FollowCamera>()!;

    /// <summary>
    /// QualitySys is shared, so a level left low would reach the next test. The reset is announced
    /// and settled before the base class cleans up.
    /// </summary>
    public override void Dispose()
    {
        Quality.SetAllLevels(QualityLevel.High, true);
        EventSys.Instance.AddEventNow(Event.ManualChangeQuality);
        Settle();
        base.Dispose();
    }

    [Fact]
    public void A_chosen_level_is_stored_and_the_hero_stays_where_he_stands()
    {
        Enter("new");
        Assert.Equal((int)QualityLevel.High, Settings.GetInt("SceneQuality"));
        Assert.True(Scenes.Find(ShadowQualityController.NodeName)!.Get<Camera>()!.Enabled);
        // A step of about 3.6 away from the entry place, far beyond the 0.5 allowed below, so
        // being put back at the entry would be noticed.
        Hero!.viewComponent.position += new Vector3(2, 0, 3);
        Settle();
        var place = Hero.viewComponent.position;
        PortraitSys.Instance.ShowPortraitSettingWindow(true);
        Settle();
        Assert.NotNull(Showing("img_highBtn/on"));
        Press("img_lowBtn");
        Press("YesBtn");
        Until(() => Settings.GetInt("CameraEffect") == 0);
        Until(() => !MapMgr.Instance.QualitySetNow && IsInTown && Hero?.gameObject != null);
        Settle();
        Assert.InRange(Vector3.Distance(place, Hero.viewComponent.position), 0, 0.5f);
        Assert.Equal((0, 20, false), (Settings.GetInt("CameraEffect"), Quality.ScreenShowNum, Graphics.Shadows));
        Assert.Null(Scenes.Find(ShadowQualityController.NodeName));
        Assert.Null(Showing("img_lowBtn"));

        // Without a blur the painted backdrop stays.
        Open(TarvoWindowEnum.figures_ui_window);
        Assert.Contains("fade_blur", Showing("bg_blk_blur")!.Get<TextureView>()!.Texture!.Name);
    }

    [Fact]
    public void A_temporary_level_gives_everything_back_and_stores_nothing()
    {
        Enter("new");
        Quality.SetQuality(QualityType.UIQuality, QualityLevel.Medium, false);
        var before = (Quality.ScreenShowNum, Settings.GetInt("ScreenShowNumLevel"));
        // Both requests carry this as their owner, so a single removal further down has to end
        // both, and a removal under another owner changes nothing.
        Quality.SetTempQuality(QualityLevel.Low, 3, this);
        Quality.SetTempQuality(QualityLevel.Low, 0, this);
        Assert.Equal((before.Item2, 2, QualityLevel.High),
            (Settings.GetInt("ScreenShowNumLevel"), Settings.GetInt("SceneQuality"), Quality.GetLastQualityLevel()));
        Quality.RemoveTempQualitySet("somebody who wants nothing");
        Assert.Equal(0, Quality.GetQualityLevelByType(QualityType.SceneQuality));
        Quality.RemoveTempQualitySet(this);
        // The 1 is the Medium given to UIQuality above: taking the temporary level away restores
        // what was in force, not the highest level.
        Assert.Equal([2, 1, 2, 2, 2], Enumerable.Range(0, 5).Select(kind => Quality.GetQualityLevelByType((QualityType)kind)));
        Assert.Equal(before.ScreenShowNum, Quality.ScreenShowNum);
    }

    /// <summary>
    /// The widths follow from 16:9 with the fraction cut off: 480 gives 853.3 and so 853, 600 gives
    /// 1066.7 and so 1066.
    /// </summary>
    [Theory]
    [InlineData(QualityLevel.Low, 853, 480)]
    [InlineData(QualityLevel.Medium, 1066, 600)]
    [InlineData(QualityLevel.High, 1280, 720)]
    public void The_whole_screen_is_filled_as_finely_as_the_windows_are_drawn(QualityLevel level, int width, int height)
    {
        (int, int) filled = default;
        // If the callback isn't called, filled stays (0, 0) and no case passes.
        App.FillScreen = (x, y) => filled = (x, y);
        Quality.SetQuality(QualityType.UIQuality, level, false);
        HandleLoadingWindow.ChangeAndroidResolution();
        App.FillScreen = null;
        Assert.Equal((width, height), filled);
    }

    [Fact]
    public void A_slow_picture_is_offered_the_next_lower_level_once_in_a_while()
    {
        Enter("new");
        var pause = TimeSpan.FromMinutes(ConstantsData.GetIntValue(EnumConstants.Quality_OpenTipsWindowInterval) + 1);
        // Slow frames of an earlier test may have brought the offer up already.
        Skip(pause);
        Quality.HandleLowFPSWarning();
        _client.Frames(20, 0.05);
        Press(Key.Escape);
        Until(() => Showing("image_ui_window") == null);
        Assert.False(HandleErrorWindow.m_isOpen);
        Skip(pause);
        Quality.HandleLowFPSWarning();
        Settle();
        Assert.Equal("No (10)", TextOf("btn_cancel"));
        // A click that was meant for what the question covers is no answer.
        Press("btn_ok");
        Assert.NotNull(Showing("image_ui_window"));
        _client.Frames(20, 0.05);
        Press("btn_ok");
        Until(() => !MapMgr.Instance.QualitySetNow && IsInTown);
        // The accepted level is in force as 1, yet the stored choice is still 2.
        Assert.Equal((1, 2), (Quality.GetQualityLevelByType(QualityType.SceneQuality), Settings.GetInt("SceneQuality")));
        // No skip comes before this call, so the pause since the last offer still holds and
        // nothing opens.
        Quality.HandleLowFPSWarning();
        Settle();
        Assert.Null(Showing("image_ui_window"));
    }

    [Fact]
    public void Blows_move_the_camera_but_not_in_town_and_the_hero_flashes()
    {
        Enter("new");
        Settle();
        var rest = Rig.Node.Position;
        EventSys.Instance.AddEventNow(Event.ShakeCamera, new ShakeCamera(0.33f, 0.08f), true);
        _client.Frames(2, 0.035);
        Assert.InRange(Vector3.Distance(rest, Rig.Node.Position), 0, 0.01f);
        // Called directly with false, the shake shows even in town. The second one, far stronger,
        // must not replace the first, or the swings below would exceed 0.08.
        Rig.HandleStartShaking(new(0.33f, 0.08f), false);
        Rig.HandleStartShaking(new(9, 5), false);
        foreach (var side in (float[])[0.08f, -0.08f])
        {
            _client.Frames(2, 0.036);
            // The dot product keeps only the part along the camera's own up. Two frames of 0.036
            // reach the upper end of the swing, and two more the lower.
            Assert.Equal(side, Vector3.Dot(Rig.Node.Position - rest, Rig.Node.Up), 0.01f);
        }
        Rig.HandleStartZoom(0.3f, 2);
        Settle();
        Assert.Equal(2, Vector3.Dot(Rig.Node.Position - rest, Rig.Node.Forward), 0.05f);
        Rig.HandleResetCamera(false);

        var skin = Hero!.gameObject!.GetBelow<SkinnedRenderer>()!;
        skin.Node.GetOrAdd<ShaderController>().HitLightOn();
        Assert.True(skin.Material!.HasKeyword("_HITLIGHT_ON"));
        Settle();
        Assert.False(skin.Material.HasKeyword("_RIMLIGHT_ON"));
    }

    [Fact]
    public void Only_some_players_blows_show_until_the_list_is_cleared()
    {
        Enter("new");
        Quality.SetQuality(QualityType.ParticleQuality, QualityLevel.Low, false);
        var effects = SceneActorShowCtrlSys.Instance.FXPlayCtrlModuleInstance!;
        effects.Reset();
        // Order matters, as each call can fill the list: 1, 2 and 3 take the places, 4 is refused,
        // and 2 passes again because it is already in.
        Assert.Equal([true, true, true, false, true], ((long[])[1, 2, 3, 4, 2]).Select(effects.FXCanShow));
        Until(() => effects.FXCanShow(4), 16);
        const string Heavy = PathUtils.ResourceRefPath + "Prefab/MapElement/fx_ui_xiangwei",
            Light = PathUtils.ResourceRefPath + "Prefab/SkillItem/lianhuatai_prefab";
        Assert.Equal(
            [Heavy + "_di.prefab", Light + ".prefab"],
            ((string[])[Heavy, Light]).Select(path => effects.CheckEnableFXPlayType(Hero, FXPlayType.HitFireEffect, path + ".prefab")));
    }

    [Fact]
    public void Mist_thickens_by_the_river()
    {
        Enter("new");
        Settle();
        var (clear, home, mist) = (Surroundings.Scene.FogEnd, Hero!.viewComponent.position, Scenes.Find("mist")!);
        Hero.viewComponent.position = mist.Position with { Y = 3 };
        Until(() => Surroundings.Scene.FogEnd == mist.Get<SceneFogController>()!.targetEndDistance);
        Hero.viewComponent.position = home;
        Until(() => Surroundings.Scene.FogEnd == clear);
    }

    [Fact]
    public void A_figure_fades_out_and_comes_back_with_its_shader()
    {
        Enter("new");
        var model = Hero!.gameObject!;
        var skin = model.GetBelow<SkinnedRenderer>(withInactive: true)!.Material!;
        // The shader is noted before the fade, and FadeIn gets it as the one to restore. The flag
        // serves both ways: true after fading out, false after fading in.
        var (shader, isOver) = (skin.Shader, false);
        model.Add<FadeOut>().Init(() => isOver = true);
        _client.Frames(15, 0.05);
        // After 15 x 0.05 = 0.75 seconds half the opacity is gone, so the whole fade takes about
        // 1.5 and the limit of 1 below covers the rest.
        Assert.Equal(0.5f, skin.Color.A, 0.05f);
        Until(() => isOver, 1);
        model.Add<FadeIn>().Init(() => isOver = false, shader);
        Until(() => !isOver, 2);
        Assert.Equal((1, shader), (skin.Color.A, skin.Shader));
    }

    [Fact]
    public void The_light_cools_under_the_trees()
    {
        Enter("new");
        _client.Frames(30, 0.05);
        Gm("map 113");
        Until(() => Scenes.Find("shade") != null && IsInTown);
        var (scene, home) = (SceneShaderController.Instance!, Hero!.viewComponent.position);
        var shade = Scenes.Find("shade")!.Get<SceneAmbientColorController>()!;
        Hero.viewComponent.position = shade.Node.Position with { Y = 3 };
        Until(() => scene.m_AmbientColor == shade.m_TargetColor);
        Open(TarvoWindowEnum.figures_ui_window);
        // The window turns the light white at once; on closing, the colour of the shade has to
        // return and not the default, since the hero hasn't moved.
        Assert.Equal(Color.White, scene.m_AmbientColor);
        Press("btn_close");
        Until(() => scene.m_AmbientColor == shade.m_TargetColor, 2);
        Hero.viewComponent.position = home;
        Until(() => scene.m_AmbientColor == scene.m_DefaultAmbientColor);
    }

    [Fact]
    public void The_play_goes_on_after_a_warning_of_low_memory()
    {
        Enter("veteran");
        var warnings = 0;
        OnMemoryWarningHandler count = () => warnings++;
        MemoryWarnReporter.Register(count);
        // The same delegate registered twice is called once, and the variable lets UnRegister name
        // that same one.
        MemoryWarnReporter.Register(count);
        MemoryWarnReporter.SimulateMemoryWarning();
        MemoryWarnReporter.UnRegister(count);
        Assert.Equal(1, warnings);
        Assert.NotNull(Open(TarvoWindowEnum.figures_ui_window).Node.GetBelow<Card3DView>()!.ModelTrans);
        Press("btn_close");
    }

    [Fact]
    public void Previews_leave_nothing_behind_and_the_last_one_gives_the_light_back()
    {
        Enter("new");
        var scene = SceneShaderController.Instance!;
        // Black differs from the white of the previews, so it shows whether the old colour really
        // comes back.
        scene.m_DefaultAmbientColor = Color.Black;
        var views = Open(TarvoWindowEnum.figures_ui_window).Node.GetAllBelow<Card3DView>();
        var (view, window) = (views[0], views[0].Node.GetAbove<WindowRoot>()!);
        var man = TableLoader.Instance.Find<tarvo_resource.ResNPC>(1001)!.monsterID;
        var (nodes, pictures) = (Below(window.Node).Count(), new HashSet<Texture?>());
        for (var i = 0; i < 200; i++)
        {
            view.Node.SetActive(false);
            Assert.Equal(Color.White, scene.m_AmbientColor);
            view.Node.SetActive(true);
            view.InitCard(new(new tarvo.CardInfo_one()) { m_monsterID = man }, view.Node.Find("cardTexture"), window, view.Node.Find("cardpersonRoot"),
                hasShadow: true);
            pictures.Add(view.UITexture!.Texture);
        }
        // Two hundred rounds may add neither a node nor a second texture: the set keeps distinct
        // entries, so a count of one means the texture was reused.
        Assert.Equal((nodes, 1), (Below(window.Node).Count(), pictures.Count));

        var boss = Showing("WildBoss/card3dview/cardpersonRoot")!;
        Press(boss);
        Listener.Of(boss).OnDrag(new(-60, 0));
        // A drag of -60 turns the figure by +30, half a degree per unit against the drag.
        Assert.Equal(30, boss.Children[0].LocalAngles.Y, 0.1f);
        Press("btn_close");
        Settle();
        Assert.Equal(Color.Black, scene.m_AmbientColor);
    }
}
