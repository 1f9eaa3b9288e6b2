/*
 * Checks particle systems and trails by running the game loop in steps of 0.02 s and counting what
 * is alive. New builds a system with round numbers: 100 particles a second that live 0.5 s, so
 * about 50 are alive once births and deaths balance. The constructor resets the loop, so that
 * systems of an earlier test do not run along.
 */
namespace EngineTests.Particles;

public sealed class ParticleTests
{
    public ParticleTests() => GameLoop.Reset();

    private static ParticleSystem New(Node node, Action<ParticleSystem>? recipe = null)
    {
        // The node is off while the values are set, so the system starts with the recipe already
        // applied.
        node.SetActive(false);
        var system = node.Add<ParticleSystem>();
        system.Rate = 100;
        system.Life = 0.5f;
        system.Variety = 0;
        system.Duration = 1;
        recipe?.Invoke(system);
        node.SetActive(true);
        return system;
    }

    private static void Run(float seconds)
    {
        for (var i = 0; i < seconds * 50; i++)
        {
            GameLoop.Tick(0.02);
        }
    }

    [Fact]
    public void They_fly_live_and_start_anew_when_switched_on()
    {
        Node node = new("fx");
        var system = New(node, s => s.Loop = false);
        Run(0.4f);
        // After 0.4 s there are 40, and after 0.8 s the balance of 50. Births stop at 1 s and the
        // last particle dies at 1.5 s, before the count at 1.8 s.
        Assert.InRange(system.Count, 35, 45);
        Run(0.4f);
        Assert.InRange(system.Count, 45, 55);
        Run(1);
        Assert.Equal(0, system.Count);
        Assert.False(system.IsAlive);
        node.SetActive(false);
        node.SetActive(true);
        Run(0.2f);
        Assert.InRange(system.Count, 15, 25);
    }

    [Fact]
    public void Pause_speed_and_rewinding_reach_children()
    {
        ParticleSystem parent = New(new("fx")), child = New(new("part", parent.Node), s => s.PlaybackSpeed = 2);
        Run(0.2f);
        // At double speed, 0.2 s of the game are 0.4 s for the child.
        Assert.InRange(child.Time, 0.38f, 0.42f);
        parent.Pause();
        var time = parent.Time;
        Run(0.2f);
        Assert.Equal((time, false), (parent.Time, child.IsPlaying));
        parent.Rewind(0.3f);
        // Rewinding sets the child to the same 0.3 s; its playback speed does not enter.
        Assert.Equal(0.3f, child.Time, 3);
        Assert.InRange(child.Count, 25, 35);
        parent.Play();
        Run(0.1f);
        Assert.InRange(parent.Time, 0.38f, 0.42f);
        parent.Stop();
        // This is longer than the life of 0.5 s, so particles born before the stop are gone as
        // well.
        Run(0.6f);
        Assert.Equal((0, 0, false), (parent.Count, child.Count, parent.IsAlive));
        parent.Play();
        Run(0.1f);
        Assert.True(parent.Count > 5 && child.Count > 5);
    }

    [Fact]
    public void A_system_can_take_itself_or_others_away_while_all_move()
    {
        ParticleSystem first = New(new("a"), s => s.Most = 3), second = New(new("b"), s => s.Attached = true);
        Run(0.1f);
        // Ten would have been born by now, but Most caps them at three.
        Assert.Equal(3, first.Count);
        second.Node.Position = new(50, 0, 0);
        first.Node.DestroyNow();
        Run(0.1f);
        // The particles of an attached system move along with its node.
        Assert.True(second.WorldBounds.Contains(new(50, 0, 0.05f)), second.WorldBounds.ToString());
        Assert.DoesNotContain(Renderer.Running, renderer => renderer.IsDestroyed);
    }

    [Fact]
    public void Trails_fade_behind_a_moving_node_and_can_be_cleared()
    {
        var trail = new Node("blade").Add<TrailRenderer>();
        for (var i = 0; i < 10; i++)
        {
            trail.Node.Position = new(i, 0, 0);
            GameLoop.Tick(0.02);
        }
        Assert.True(trail.Count > 8 && trail.WorldBounds.Contains(new(4, 0, 0)));
        trail.Clear();
        GameLoop.Tick(0.02);
        // The node stands at x = 9 by now, so bounds that still held x = 4 would show remains of
        // the old trail.
        Assert.True(trail.Count <= 2 && !trail.WorldBounds.Contains(new(4, 0, 0)));
        trail.Emitting = false;
        Run(0.5f);
        Assert.Equal(0, trail.Count);
    }
}
