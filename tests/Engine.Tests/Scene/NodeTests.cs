/*
 * Checks the scene tree: search by name, angles, changes of parent, precision, the hooks of
 * components, destruction and copying. Scenes and the loop are shared static state, so each test
 * starts and ends with GameLoop.Reset. Frames pass only through GameLoop.Tick, which lets a test
 * compare the exact sequence of hooks that a Recorder has noted.
 */
namespace EngineTests;

public sealed class NodeTests : IDisposable
{
    public NodeTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    private static void Near(Vector3 expected, Vector3 actual, float within = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"expected {expected}, got {actual}");

    [Fact]
    public void A_deep_match_below_an_earlier_child_wins_over_a_shallow_one_below_a_later_child()
    {
        Node root = new("label");
        Node first = new("first", root), second = new("second", root);
        Node deep = new("label", new Node("inner", first));
        Node shallow = new("label", second);
        // An inactive node must still be found.
        deep.OwnActive = false;
        Assert.Same(deep, root.FindDeep("label"));
        Assert.Same(shallow, root.Find("second/label"));
        Assert.Null(root.Find("Second/label"));
        // Added last, yet it wins: the direct children are compared before the search goes deeper.
        Node direct = new("label", root);
        Assert.Same(direct, root.FindDeep("label"));
        // A search after renaming must go by the new name, not by one remembered from before.
        deep.Name = "item_3";
        Assert.Same(deep, root.FindDeep("item_3"));
    }

    [Fact]
    public void Angles_come_back_in_the_full_circle_and_yaw_90_looks_along_x()
    {
        Node node = new() { LocalAngles = new(0, 90, 0) };
        Near(Vector3.UnitX, node.Forward);
        // At a pitch of 90 or 270 yaw and roll turn about the same axis, so other numbers may come
        // back for the same rotation. That is why rotations are compared, not angles.
        foreach (var angles in (Vector3[])[new(30, 200, 15), new(350, 10, 300), new(90, 40, 0), new(270, 40, 0)])
        {
            node.LocalAngles = angles;
            var turned = node.LocalRotation;
            Assert.True(Geometry.AngleBetween(turned, Geometry.Rotation(node.LocalAngles)) < 0.1f, $"{angles} came back as {node.LocalAngles}");
            Assert.InRange(node.LocalAngles.X, 0, 360);
        }
        // A zero vector has no direction, and Look answers with no rotation.
        Assert.True(Geometry.Look(new(0, 0, 0)).IsIdentity);
        node.LocalRotation = Geometry.Look(new(1, 2, -3));
        Near(Vector3.Normalize(new(1, 2, -3)), node.Forward);
        // The difference is taken the short way round: 350 - 10 = 340 becomes -20, while exactly
        // half a circle stays +180.
        Assert.Equal(180, Geometry.AngleDifference(10, 190));
        Assert.Equal(-20, Geometry.AngleDifference(10, 350), 1e-4);
    }

    [Fact]
    public void Changing_parents_keeps_the_place_in_the_world_or_the_local_one()
    {
        Node parent = new() { LocalPosition = new(5, 1, 0), LocalAngles = new(0, 90, 0), LocalScale = new(2) };
        Node node = new() { LocalPosition = new(1, 2, 3), LocalAngles = new(10, 20, 30), LocalScale = new(3) };
        var rotation = node.Rotation;
        node.SetParent(parent);
        // By default the world place stays and the local values are recalculated: under a parent
        // of scale 2, a world scale of 3 needs a local scale of 1.5.
        Near(new(1, 2, 3), node.Position);
        Near(new(3, 3, 3), node.WorldScale);
        Assert.True(Geometry.AngleBetween(rotation, node.Rotation) < 0.1f);
        Near(node.Position, parent.ToWorld(node.LocalPosition));
        var local = node.LocalPosition;
        // With false the local numbers stay, so without a parent they become the world position.
        node.SetParent(null, false);
        Near(local, node.Position);
        // A scale of 0 cannot be divided out again. ToLocal gives 0 on that axis instead of
        // infinity or NaN.
        Node flat = new() { LocalScale = new(0, 1, 1) };
        Near(new(0, 2, 0), flat.ToLocal(new Vector3(7, 2, 0)));
    }

    [Fact]
    public void A_place_millions_of_units_away_is_exact_relative_to_its_neighbours()
    {
        // The scale of 2/720 puts the stage at about (6667, -10225) in the world, where
        // neighbouring floats are about 0.0005 and 0.001 apart. The hand is only 0.0014 and 0.0007
        // away from it, so Origin must be finer than float for the difference to hold within
        // 0.0000001.
        Node stage = new("stage", new Node { LocalScale = new(2f / 720) }) { LocalPosition = new(2_400_000, -3_681_123, 0) };
        Node hand = new("hand", stage) { LocalPosition = new(0.5f, 0.25f, 0) };
        Near(new Vector3(0.5f, 0.25f, 0) * (2f / 720), hand.Origin - stage.Origin, 1e-7f);
        Near(new(0.5f, 0.25f, 0), stage.ToLocal(hand.Origin), 1e-4f);
    }

    /// <summary>
    /// Notes its hooks in the order they are called. Its fields cover the cases of copying: public
    /// ones, a private one marked Stored and a private one without the mark.
    /// </summary>
    private sealed class Recorder : Component
    {
        public string text = "";
        public Node? target;
        public List<Node> rows = [];
        /// <summary>
        /// The mark makes a private field part of a copy. After Set(4) the copy reads (4, 0), as
        /// _dropped starts afresh.
        /// </summary>
        [Stored] private int _kept;
        private int _dropped;

        public List<string> Told { get; } = [];

        public void Set(int value) => _kept = _dropped = value;

        public (int, int) Read => (_kept, _dropped);

        protected override void OnWake() => Told.Add("wake");

        protected override void OnEnabled() => Told.Add("enabled");

        protected override void OnStart() => Told.Add("start");

        protected override void OnFrame() => Told.Add("frame");

        protected override void OnDisabled() => Told.Add("disabled");

        protected override void OnDestroyed() => Told.Add("destroyed");
    }

    [Fact]
    public void Hooks_run_in_order_and_wait_for_the_first_activation()
    {
        Node parent = new() { OwnActive = false };
        Node node = new("node", parent);
        var recorder = node.Add<Recorder>();
        // Even OnWake waits while a parent is inactive.
        Assert.Empty(recorder.Told);
        parent.OwnActive = true;
        Assert.Equal(["wake", "enabled"], recorder.Told);
        GameLoop.Tick(0.01);
        // Off and on between two frames gives disabled and enabled, but no second start.
        parent.OwnActive = false;
        parent.OwnActive = true;
        GameLoop.Tick(0.01);
        node.Destroy();
        // Destroy only takes effect in the next Tick. The node is still in the tree until then and
        // gets one more frame, hence two in a row before the last disabled.
        Assert.False(EngineObject.IsGone(node));
        Assert.Same(node, parent.Find("node"));
        GameLoop.Tick(0.01);
        Assert.Equal(["wake", "enabled", "start", "frame", "disabled", "enabled", "frame", "frame", "disabled", "destroyed"], recorder.Told);
        Assert.True(EngineObject.IsGone(node) && EngineObject.IsGone(recorder) && parent.ChildCount == 0);
        // Setters on a destroyed node have no effect, so it cannot get back into the tree.
        node.OwnActive = true;
        node.Parent = parent;
        Assert.Equal(0, parent.ChildCount);
    }

    [Fact]
    public void What_comes_too_late_for_a_destroyed_node_is_gone_at_once()
    {
        Node window = new("window"), row = Node.NewTemplate("row");
        row.Add<Recorder>();
        window.DestroyNow();
        var roots = Scenes.Active.Roots.Count;
        // Parts made for a destroyed parent are destroyed themselves. They must not end up as
        // roots of the scene, which the count of roots checks.
        Node copy = row.Copy(window), made = new("made", window);
        var added = window.Add<Recorder>();
        Assert.True(EngineObject.IsGone(copy) && EngineObject.IsGone(made) && EngineObject.IsGone(added));
        Assert.Equal(roots, Scenes.Active.Roots.Count);
        // Neither enabling the component nor starting a routine on it may bring it to life: the
        // routine is over at once and no hook runs.
        added.Enabled = true;
        Assert.True(added.StartRoutine(new object[2].GetEnumerator()).IsOver);
        Assert.Empty(added.Told);
    }

    [Fact]
    public void A_component_disabled_right_after_it_was_added_only_wakes()
    {
        var recorder = new Node().Add<Recorder>();
        // OnStart belongs to the first frame in which the component is enabled, so it is put off
        // here and comes after enabling again.
        recorder.Enabled = false;
        GameLoop.Tick(0.01);
        Assert.Equal(["wake", "enabled", "disabled"], recorder.Told);
        recorder.Enabled = true;
        GameLoop.Tick(0.01);
        Assert.Equal(["start", "frame"], recorder.Told[^2..]);
    }

    [Fact]
    public void A_copy_points_into_itself_and_is_ready_when_the_call_returns()
    {
        var template = Node.NewTemplate("row");
        // One node inside the template and one outside: the copy must point to its own icon, but
        // keep the reference to the outer node.
        Node icon = new("icon", template), elsewhere = new();
        var original = template.Add<Recorder>();
        (original.text, original.target, original.rows) = ("hello", icon, [icon, elsewhere]);
        original.Set(4);
        var copy = template.Copy();
        var twin = copy.Get<Recorder>()!;
        Assert.Equal("row(Clone)", copy.Name);
        // The template itself never wakes, while its copy has done so before Copy returns, without
        // a Tick.
        Assert.Empty(original.Told);
        Assert.Equal(["wake", "enabled"], twin.Told);
        Assert.Equal(("hello", (4, 0)), (twin.text, twin.Read));
        Assert.Same(copy.Find("icon"), twin.target);
        Assert.Equal([copy.Find("icon")!, elsewhere], twin.rows);
        // A shared list would let a change in the copy reach the template.
        Assert.NotSame(original.rows, twin.rows);
    }

    [Fact]
    public void A_fault_in_a_hook_stops_neither_the_frame_nor_the_other_components()
    {
        Node node = new();
        // It throws in both frames, and the recorder on the same node must still count two.
        node.Add<Thrower>();
        var recorder = node.Add<Recorder>();
        GameLoop.Tick(0.01);
        GameLoop.Tick(0.01);
        Assert.Equal(2, recorder.Told.Count(told => told == "frame"));
    }

    private sealed class Thrower : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("on purpose");
    }
}
