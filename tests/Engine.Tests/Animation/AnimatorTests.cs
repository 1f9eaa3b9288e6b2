namespace EngineTests;

public sealed class AnimatorTests : IDisposable
{
    private readonly Node _figure;
    private readonly Node _arm;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        GameLoop.Reset();
        _figure = new Node("figure");
        _arm = new Node("arm", new Node("chest", _figure)) { LocalPosition = new(0, 1, 0) };
        _animator = _figure.Add<Animator>();
        _animator.Controller = new AnimationController("warrior",
        [
            new("idle", new ClipBuilder("idle", 2, loop: true).Position("arm", 0, new(0, 1, 0)).Position("arm", 2, new(0, 1, 0)).Build()),
            new("attack", Reach("attack", 1)),
            new("slow", Reach("attack", 1), 0.5f),
            new("empty", null),
            new("shut", Reach("shut", 1)),
        ], [new("idle", "shut", "Shut", true), new("shut", "idle", "Shut", false)]);
    }

    public void Dispose() => GameLoop.Reset();

    private static AnimationClip Reach(string name, float far) => new ClipBuilder(name, 1) { Smooth = false }
        .Position("arm", 0, Vector3.Zero).Position("arm", 1, new(far, 0, 0)).Rotation("leg", 0, 0, 0, 0).Event(0.5f, "Strike", "left").Build();

    [Fact]
    public void A_state_can_be_read_in_the_line_after_it_was_played()
    {
        Assert.True(_animator.Status.Is("idle") && _animator.Status.Loop);
        Assert.True(_animator.Play("attack", 0.25f));
        Assert.Equal(new AnimatorStatus("attack", AnimationState.HashOf("attack"), 1, false, 0.25f), _animator.Status);
        Assert.False(_animator.Play("fly"));
        Assert.False(_animator.HasState("fly"));
        Assert.True(_animator.Status.Is("attack"));
        GameLoop.Tick(0.25);
        Assert.Equal(0.5f, _animator.Status.Time, 1e-5f);
        Assert.Equal(0.5f, _arm.LocalPosition.X, 1e-3f);
        _animator.FadeSeconds("slow", 0.1f);
        Assert.Equal(("slow", 2f, 0f), (_animator.Status.Name, _animator.Status.Length, _animator.Status.Time));
    }

    [Fact]
    public void One_shots_stay_past_their_end_and_loops_count_their_rounds()
    {
        _animator.Play("attack");
        Frames(8, 0.25);
        Assert.True(_animator.Status.Time >= 1);
        Assert.Equal(1, _arm.LocalPosition.X, 1e-4f);
        _animator.Play("idle");
        Frames(20, 0.25);
        Assert.Equal(2.5f, _animator.Status.Time, 1e-4f);
        _animator.Play("empty");
        Assert.Equal(0, _animator.Status.Length);
        GameLoop.Tick(0.1);
        Assert.True(_animator.Status.Time >= 1);
        Assert.Equal(new Vector3(0, 1, 0), _arm.LocalPosition);
    }

    [Fact]
    public void Fades_take_a_part_of_the_length_or_seconds_and_speed_0_still_poses()
    {
        _animator.Speed = 0;
        _animator.Play("attack", 0.5f);
        GameLoop.Tick(0.1);
        Assert.Equal(0.5f, _arm.LocalPosition.X, 1e-3f);
        _animator.Speed = 1;
        _animator.Fade("slow", 0.1f, 0.9f);
        Frames(1, 0.1);
        // Half of 0.2 s: between 0.5, which it left, and 0.95, where the new state stands.
        Assert.Equal(0.725f, _arm.LocalPosition.X, 0.01f);
        _animator.FadeSeconds("idle", 0.1f);
        Frames(1, 0.1);
        Assert.Equal(0, _arm.LocalPosition.X, 1e-3f);
    }

    [Fact]
    public void Switching_off_and_on_restarts_but_keeps_what_was_played_meanwhile()
    {
        _animator.Play("attack");
        _figure.SetActive(false);
        _figure.SetActive(true);
        Assert.True(_animator.Status.Is("idle"));
        _figure.SetActive(false);
        _animator.Play("attack", 0.5f);
        _figure.SetActive(true);
        Assert.Equal(("attack", 0.5f), (_animator.Status.Name, _animator.Status.Time));
    }

    [Fact]
    public void Controllers_can_be_replaced_and_overrides_lose_their_base()
    {
        var other = new OverrideController(_animator.Controller);
        other.Replace("attack", Reach("far", 7));
        _animator.Play("attack");
        _animator.Controller = other;
        Assert.True(_animator.Status.Is("idle"));
        _animator.Play("attack", 1);
        GameLoop.Tick(0.01);
        Assert.Equal(7, _arm.LocalPosition.X, 1e-4f);
        other.Replace("attack", Reach("near", 3));
        GameLoop.Tick(0.01);
        Assert.True(_animator.Status.Is("attack"));
        Assert.Equal(3, _arm.LocalPosition.X, 1e-4f);
        other.Base = null;
        Assert.Equal(default, _animator.Status);
        Assert.False(_animator.Play("idle"));
        GameLoop.Tick(0.01);
        _animator.Controller = null;
        GameLoop.Tick(0.01);
    }

    [Fact]
    public void Clips_call_the_components_beside_the_animator_once_a_round()
    {
        var fighter = _figure.Add<Fighter>();
        _animator.Play("attack", 0.5f);
        Frames(3, 0.2);
        Assert.Equal("left ", fighter.Strikes);
        _animator.Play("attack", 0.6f);
        Frames(3, 0.2);
        Assert.Equal("left ", fighter.Strikes);
        _animator.Controller = new AnimationController("", [new("round", new ClipBuilder("round", 0.1f, loop: true).Event(0.1f, "Strike", "r").Build())]);
        Frames(1, 0.31);
        Assert.Equal("left r r r ", fighter.Strikes);
    }

    [Fact]
    public void Root_motion_moves_the_figure_unless_someone_objects()
    {
        _figure.Angles = new(0, 90, 0);
        _animator.Controller = new AnimationController("", [new("run", new ClipBuilder("run", 1, loop: true).Root(0, default).Root(1, new(0, 0, 3)).Build())]);
        Frames(10, 0.25);
        Assert.True(Vector3.Distance(new(7.5f, 0, 0), _figure.Position) < 1e-3f, $"{_figure.Position}");
        var fighter = _figure.Add<Fighter>();
        fighter.Blocked = true;
        Frames(4, 0.25);
        Assert.Equal(7.5f, _figure.Position.X, 1e-3f);
        fighter.Blocked = false;
        _animator.RootMotion = false;
        Frames(4, 0.25);
        Assert.Equal(7.5f, _figure.Position.X, 1e-3f);
    }

    [Fact]
    public void Bool_parameters_change_the_state_and_other_figures_below_keep_their_bones()
    {
        Node rider = new("rider", _figure.Find("chest"));
        rider.Add<Animator>();
        Node foreign = new("leg", rider) { LocalScale = new(2) };
        _animator.SetBool("Shut", true);
        Frames(2, 0.1);
        Assert.True(_animator.Status.Is("shut"));
        Assert.Equal(new Vector3(2), foreign.LocalScale);
        _animator.SetBool("Shut", false);
        Frames(1, 0.1);
        Assert.True(_animator.Status.Is("idle"));
    }

    [Theory]
    [InlineData(AnimatorCulling.Always, true, true)]
    [InlineData(AnimatorCulling.Transforms, true, false)]
    [InlineData(AnimatorCulling.Completely, false, false)]
    public void Unseen_figures_do_what_their_culling_says(AnimatorCulling culling, bool timeRuns, bool moves)
    {
        _figure.Add<MeshRenderer>();
        var seen = new Node("seen").Add<MeshRenderer>();
        _animator.Culling = culling;
        Frames(1, 0.1);
        _animator.Play("attack");
        var before = _arm.LocalPosition;
        for (var i = 0; i < 5; i++)
        {
            seen.MarkSeen();
            Frames(1, 0.1);
        }
        Assert.Equal(timeRuns, _animator.Status.Time > 0.4f);
        Assert.Equal(moves, _arm.LocalPosition != before);
    }

    private static void Frames(int count, double seconds)
    {
        for (var i = 0; i < count; i++)
        {
            GameLoop.Tick(seconds);
        }
    }

    public sealed class Fighter : Component, IRootMotion
    {
        public string Strikes = "";
        public bool Blocked;

        public bool AllowMove(Animator animator, Vector3 way, Quaternion turn) => !Blocked;

        private void Strike(string hand) => Strikes += hand + " ";
    }
}
