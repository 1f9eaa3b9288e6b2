/*
 * Checks tweens and springs by ticking the game loop with chosen seconds and reading where a node
 * stands. Slide makes the usual tween, which the tests play, turn round, hide or delay, while
 * handlers from AddFinished count how often it ends. Time moves only through GameLoop.Tick, so the
 * expected places follow from plain arithmetic.
 */
namespace EngineTests;

public sealed class TweenTests : IDisposable
{
    public TweenTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    /// <summary>
    /// Runs from 0 to 100 at an even pace, so with a duration of one second X is the percentage of
    /// time played.
    /// </summary>
    private static TweenPosition Slide(Node node, float duration = 1)
    {
        var tween = Tween.On<TweenPosition>(node, duration);
        tween.To = new(100, 0, 0);
        return tween;
    }

    [Fact]
    public void It_plays_both_ways_from_where_it_stands_and_ends_once_at_either_end()
    {
        Node node = new();
        var tween = Slide(node);
        int always = 0, once = 0;
        tween.AddFinished(() => always++);
        tween.AddFinished(() => once++, true);
        tween.Play();
        GameLoop.Tick(0.5);
        Assert.Equal(50, node.LocalPosition.X, 3);
        tween.Play(false);
        GameLoop.Tick(0.25);
        Assert.Equal(25, node.LocalPosition.X, 3);
        // Only 0.25 seconds are left on the way back; the rest of the tick must not carry the node
        // below 0 or end the tween twice.
        GameLoop.Tick(0.5);
        Assert.Equal((0, 1, 1, false), (node.LocalPosition.X, always, once, tween.Enabled));
        tween.Restart();
        GameLoop.Tick(2);
        GameLoop.Tick(2);
        Assert.Equal((100, 2, 1), (node.LocalPosition.X, always, once));
        tween.ResetToStart();
        Assert.Equal(0, node.LocalPosition.X);
        tween.IsForward = false;
        // The start depends on the direction: played backwards, the tween begins at To.
        tween.ResetToStart();
        Assert.Equal(100, node.LocalPosition.X);
    }

    [Fact]
    public void Set_to_its_end_it_finishes_on_the_next_step_and_not_inside_the_call()
    {
        Node node = new();
        var tween = Slide(node);
        var finished = false;
        tween.AddFinished(() => finished = true);
        tween.ResetToStart();
        tween.Progress = 1;
        tween.Play();
        Assert.False(finished);
        // Even the smallest step is enough, since the progress already stands at 1.
        GameLoop.Tick(0.001);
        Assert.True(finished);
        Assert.Equal(100, node.LocalPosition.X);
    }

    [Fact]
    public void It_waits_while_hidden_and_does_not_run_again_when_its_window_shows_again()
    {
        Node window = new(), node = new("node", window);
        var tween = Slide(node);
        var ends = 0;
        tween.AddFinished(() => ends++);
        window.SetActive(false);
        tween.Play();
        GameLoop.Tick(5);
        Assert.Equal((0, 0), (node.LocalPosition.X, ends));
        window.SetActive(true);
        GameLoop.Tick(0.5);
        Assert.Equal(50, node.LocalPosition.X, 3);
        GameLoop.Tick(1);
        // The tween has ended by now, so hiding and showing its window must not count a second
        // end.
        window.SetActive(false);
        window.SetActive(true);
        GameLoop.Tick(1);
        Assert.Equal((100, 1), (node.LocalPosition.X, ends));
    }

    [Fact]
    public void Delay_loops_and_slow_motion_count_as_told()
    {
        Clock.TimeScale = 0.5f;
        Node late = new(), looping = new(), swinging = new();
        TweenPosition delayed = Slide(late), loop = Slide(looping), swing = Slide(swinging);
        delayed.Delay = 0.1f;
        delayed.IgnoreTimeScale = false;
        loop.Style = TweenStyle.Loop;
        swing.Style = TweenStyle.PingPong;
        delayed.Play();
        loop.Play();
        swing.Play();
        // The ticks add up to 1.3 seconds. The delayed tween follows the time scale: 0.65 less 0.1
        // of delay gives 55. The others ignore it: the loop starts over and stands at 30, and the
        // swing is on its way back at 70.
        for (var i = 0; i < 13; i++)
        {
            GameLoop.Tick(0.1);
        }
        Assert.Equal(55, late.LocalPosition.X, 2);
        Assert.Equal(30, looping.LocalPosition.X, 2);
        Assert.Equal(70, swinging.LocalPosition.X, 2);
    }

    [Fact]
    public void Copies_keep_the_settings_and_a_finish_handler_may_play_it_again()
    {
        var template = Node.NewTemplate("fade");
        var widget = template.Add<Widget>();
        var tween = template.Add<TweenAlpha>();
        tween.From = 0;
        tween.To = 0.5f;
        tween.Duration = 0.1f;
        tween.Curve = KeyCurve.Line(0, 0, 1, 1);
        var copy = template.Copy();
        var twin = copy.Get<TweenAlpha>()!;
        Assert.Same(tween.Curve, twin.Curve);
        // The handler runs while the tween is ending, and the tween must stay enabled afterwards
        // to play back to 0. Nobody calls Play on the copy at first; it starts by itself, while
        // the template's widget keeps its alpha of 1.
        twin.AddFinished(() => twin.Play(!twin.IsForward), true);
        GameLoop.Tick(0.2);
        Assert.Equal((0.5f, 1f), (copy.Get<Widget>()!.Alpha, widget.Alpha));
        GameLoop.Tick(0.2);
        Assert.Equal(0, copy.Get<Widget>()!.Alpha);
    }

    [Fact]
    public void Springs_arrive_alike_at_every_frame_rate()
    {
        List<float> ways = [];
        foreach (var frames in (int[])[10, 60, 240])
        {
            Node node = new();
            SpringPosition.Begin(node, new(100, 0, 0), 8);
            // A fifth of a second passes at any rate, as 2, 12 or 48 ticks. The distance left
            // shrinks exponentially: 100 * (1 - e^-1.6) is about 79.8, and the glide below covers
            // 1000 / 9 * (1 - e^-1.8), about 92.7.
            for (var i = 0; i < frames / 5; i++)
            {
                GameLoop.Tick(1.0 / frames);
            }
            ways.Add(node.LocalPosition.X);
            Vector2 speed = new(1000, 0), way = default;
            for (var i = 0; i < frames / 5; i++)
            {
                way += Spring.Glide(ref speed, 9, 1f / frames);
            }
            ways.Add(way.X);
        }
        Assert.Equal(79.8f, ways[0], 1);
        Assert.Equal(92.7f, ways[1], 1);
        // The list alternates between spring and glide, so a chunk of two holds both results of
        // one frame rate.
        Assert.All(ways.Chunk(2), pair => Assert.True(MathF.Abs(pair[0] - ways[0]) < 0.1f && MathF.Abs(pair[1] - ways[1]) < 0.1f));
    }
}
