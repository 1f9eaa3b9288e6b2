/*
 * Checks motion and picture effects on objects built by hand, without signing in. Frames of the
 * shared client set the time step; the interpolator and the blur are then updated directly, so the
 * length of the last frame decides how far one Update goes. Nodes made here are destroyed at the
 * end of their test.
 */
namespace Client.Tests;

public sealed class MotionTests(ClientFixture client)
{
    [Fact]
    public void A_way_is_walked_across_sections_and_ends_at_its_last_point()
    {
        TarvoCurve way = new([new(0, 0, 0), new(1, 0, 0), new(1, 0, 0), new(2, 0, 0), new(3, 0, 0), new(4, 0, 0)]);
        var t = 0f;
        Assert.InRange(way.MoveAlongPath(ref t, 3.4f, out _).X, 3.1f, 3.5f);
        // Tuple items are evaluated from left to right, so t and ahead are read after the call has
        // set them. The 9 exceeds what is left of the way, so the walk stops at the last point.
        Assert.Equal((new Vector3(4, 0, 0), 1f, Vector3.UnitX), (way.MoveAlongPath(ref t, 9, out var ahead), t, ahead));
    }

    [Fact]
    public void An_interpolator_ends_on_its_destination()
    {
        List<float> values = [];
        Interpolator<float> run = new(Geometry.Lerp, value => values.Add(MathF.Round(value)));
        // At steps of 0.1 a rate of 6 covers 0.6 of the way per update: first 6, then 1.2 held at
        // 1 gives 10, and the third update returns false without a new value.
        run.Start(0, 10, 6);
        client.Frames(1, 0.1);
        Assert.Equal([true, true, false], [run.Update(), run.Update(), run.Update()]);
        Assert.Equal([6, 10], values);
    }

    [Fact]
    public void A_rain_that_is_made_ready_late_still_falls_and_ends()
    {
        Node effect = new("effect"), area = new(nameof(RoundAreaRandomFx), effect);
        new Node("drop", area).SetActive(false);
        var data = area.Add<RoundAreaRandomFxData>();
        (data.delay, data.time, data.init_num) = (1, 2.9f, 1);
        RoundAreaRandomFx.InitIn(effect);
        client.Frames(50, 0.1);
        Assert.Equal(3, Scenes.Active.Roots.Count(node => node is { Name: "drop(Clone)", Active: true }));
        client.Frames(25, 0.1);
        Assert.False(area.Active);
        effect.DestroyNow();
    }

    [Theory]
    [InlineData(RadialBlurType.vary, 1, 0.4f, true)]
    [InlineData(RadialBlurType.vary, 1, 0, true)]
    [InlineData(RadialBlurType.vary, 0, 0.4f, true)]
    [InlineData(RadialBlurType.enhance, 1, 0.4f, false)]
    public void A_radial_blur_ends_by_itself_or_when_it_is_reduced(RadialBlurType type, float distance, float seconds, bool ends)
    {
        MotionBlurPostprocess blur = new();
        blur.Init(new());
        client.Frames(1, 0.05);
        blur.SetBlurState(type, distance, seconds, 1);
        Run();
        Assert.Equal(!ends, blur.IsEnabled);
        blur.SetBlurState(RadialBlurType.reduce, 0, 0, 0);
        Run();
        Assert.False(blur.IsEnabled);

        void Run()
        {
            // No frame runs in here, so the step stays at 0.05 and twenty updates make one second,
            // longer than the 0.4 of the cases.
            for (var i = 0; i < 20; i++)
            {
                blur.Update();
            }
        }
    }

    [Fact]
    public void A_chain_draws_its_valid_effects_in_order_and_gives_the_camera_its_target_back()
    {
        var camera = new Node("eye").Add<Camera>();
        var asset =
            PostprocessChain.Parse("chain m_fillRate=0.5\nDOFPostprocess m_DOFAperture=9\nBloomPostprocess m_BloomShader=Nowhere\nLightShaftPostprocess off");
        var chain = asset.Clone();
        chain.Init(camera);
        // Bloom comes first in the list although the text names it second.
        Assert.IsType<BloomPostprocess>(chain.m_PostprocessList[0]);
        chain.PreRender(camera);
        Assert.Null(camera.Target);

        var focus = chain.GetPostprocess<DOFPostprocess>()!;
        (focus.IsEnabled, focus.m_Settings.m_DOFFocalTransform) = (true, new("hero", camera.Node) { LocalPosition = new(0, 0, 7) });
        chain.PreRender(camera);
        Assert.Equal(((int)App.ScreenSize.X / 2, true), (camera.Target!.Width, camera.DepthTexture));
        chain.PostRender(camera);
        Assert.Equal((null, 7, 9), (camera.Target, focus.m_Settings.m_DOFFocalLength, focus.m_Settings.m_DOFAperture));
        // The clone took 7 from its transform while the asset keeps 3, so the two must not share
        // their settings.
        Assert.Equal(3, asset.GetPostprocess<DOFPostprocess>()!.m_Settings.m_DOFFocalLength);
        camera.Node.DestroyNow();
    }
}
