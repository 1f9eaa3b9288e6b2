/*
 * Checks path finding on a mesh built from colliders, and agents that walk along the paths. A test
 * first places boxes or a field, then calls Mesh to add the NavMesh, and only then asks for paths
 * or sends agents. FindPath fills the shared list _corners with the way from start to end, which
 * Length adds up. The game loop is reset around each test, so no ground is left over for the next.
 */
namespace EngineTests;

public sealed class NavTests : IDisposable
{
    private readonly List<Vector3> _corners = [];

    public NavTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void Paths_go_round_houses_through_gates_and_over_bridges()
    {
        Floor();
        // A wall across the land with a gate 2 m wide at x = 10.
        Ground.Box(new(-30, -1, 5), new(9, 3, 5.1f));
        Ground.Box(new(11, -1, 5), new(30, 3, 5.1f));
        Mesh();
        // The straight line is 10 m, but the way leads through the gate: by its middle that is 2 *
        // sqrt(10² + 5²) = 22.4 m.
        Assert.Equal(PathStatus.Complete, NavMesh.FindPath(new(0, 0, 0), new(0, 0, 10), _corners));
        Assert.Contains(_corners, c => MathF.Abs(c.X - 10) < 1);
        Assert.InRange(Length(), 21, 24);
        Assert.Equal(new Vector3(0, 0, 10), _corners[^1]);
        Assert.Equal(new Vector3(0, 0, 0), _corners[0]);

        // In the open a path is just its two ends, and a path to the starting point has no length.
        Assert.Equal(PathStatus.Complete, NavMesh.FindPath(new(-20, 0, -10), new(20, 0, -10), _corners));
        Assert.Equal(2, _corners.Count);
        Assert.Equal(PathStatus.Complete, NavMesh.FindPath(new(3, 0, 3), new(3, 0, 3), _corners));
        Assert.Equal(0, Length(), 1e-3f);
        // A wide rider does not fit, and far outside there is nothing.
        Assert.False(NavMesh.CanReach(new(0, 0, 0), new(0, 0, 10), 1.1f));
        Assert.Equal(PathStatus.Invalid, NavMesh.FindPath(new(0, 0, 0), new(90, 0, 0), _corners));
        // The point lies 0.1 m from the wall, too close to stand, so the nearest place on the mesh
        // is further back.
        Assert.True(NavMesh.Nearest(new(0, 0.2f, 4.9f), out var beside));
        Assert.InRange(beside.Z, 4, 4.9f);
    }

    [Fact]
    public void Bridges_and_the_street_below_are_two_floors_joined_by_stairs()
    {
        Floor();
        // The deck's underside at 2.4 m leaves room to walk beneath it. The nine stairs go down
        // from 2.7 m to 0.3 m, each 0.3 m lower and ending 0.35 m further out.
        Ground.Box(new(-2, 2.4f, -10), new(2, 2.7f, 10));
        for (var i = 0; i < 9; i++)
        {
            Ground.Box(new(-2, -0.5f, 10), new(2, 2.7f - i * 0.3f, 10 + (i + 1) * 0.35f));
        }
        Mesh();
        Assert.Equal(PathStatus.Complete, NavMesh.FindPath(new(-8, 0, 0), new(8, 0, 0), _corners));
        // The way across passes below the deck and must not jump up onto it.
        Assert.All(_corners, c => Assert.True(c.Y < 0.1f));
        Assert.Equal(PathStatus.Complete, NavMesh.FindPath(new(8, 0, 0), new(0, 2.7f, 0), _corners));
        Assert.Equal(2.7f, _corners[^1].Y, 0.05f);
        // The deck is reached only from the foot of the stairs at about z = 13: some 15 m to get
        // there and 13 m back along the bridge.
        Assert.InRange(Length(), 25, 40);
    }

    [Fact]
    public void Whoever_stands_on_a_ledge_steps_down_and_goes_on()
    {
        Floor();
        Ground.Box(new(-4, 0, -4), new(4, 1.2f, 4));
        Mesh();
        // A drop of 1.2 m makes the path Partial although its last corner is the target itself, so
        // the status alone does not tell whether the target is reached.
        Assert.Equal(PathStatus.Partial, NavMesh.FindPath(new(0, 1.2f, 0), new(12, 0, 0), _corners));
        Assert.Equal(new(12, 0, 0), _corners[^1]);
        Assert.InRange(Length(), 11.9f, 14);
        // There is no climbing back up, so this path ends on the floor.
        NavMesh.FindPath(new(12, 0, 0), new(0, 1.2f, 0), _corners);
        Assert.True(_corners[^1].Y < 0.1f);
    }

    [Fact]
    public void A_door_closes_the_way_while_its_box_is_solid()
    {
        Floor();
        Ground.Box(new(-40, -1, 5), new(-1.5f, 3, 5.5f));
        Ground.Box(new(1.5f, -1, 5), new(40, 3, 5.5f));
        // The door fills the gap between the two walls exactly. NavDoor is added before the mesh
        // is built, and from then on the state of the box decides whether the way is open, with no
        // rebuilding and no tick between the change and the question.
        var door = Ground.Box(new(-1.5f, 0, 5), new(1.5f, 3, 5.5f));
        door.Node.Add<NavDoor>();
        Mesh();
        Vector3 inside = new(0, 0, 9);
        Assert.False(NavMesh.CanReach(default, inside));
        Assert.Equal(PathStatus.Partial, NavMesh.FindPath(default, inside, _corners));
        // The partial path leads up to the near side of the door, which begins at z = 5.
        Assert.InRange(_corners[^1].Z, 2, 5);
        door.IsTrigger = true;
        Assert.True(NavMesh.CanReach(default, inside));
        door.IsTrigger = false;
        Assert.False(NavMesh.CanReach(default, inside));
        door.Node.DestroyNow();
        Assert.True(NavMesh.CanReach(default, inside));
    }

    [Fact]
    public void An_agent_walks_with_a_controller_that_others_press_down_and_does_not_stutter()
    {
        Ground.Field(60, 1, (x, z) => MathF.Sin(x * 0.3f) * 0.8f);
        Ground.Box(new(20, -3, 10), new(21, 4, 50));
        Mesh();
        var agent = Agent(new(10, 3, 30));
        // An agent takes no destination until it is enabled. The move below then sets it down on
        // the ground from its start at y = 3.
        Assert.False(agent.SetDestination(new(30, 0, 30)));
        agent.Enabled = true;
        agent.Node.Get<CharacterController>()!.Move(new(0, -5, 0));
        Assert.False(agent.SetDestination(new(300, 0, 30)));
        Assert.True(agent.SetDestination(new(30, 0, 30)));
        Assert.Equal((true, PathStatus.Complete, true), (agent.HasPath, agent.PathStatus, agent.IsOnMesh));
        var last = agent.Node.Position;
        var frames = 0;
        while (agent.HasPath && frames++ < 1000)
        {
            // Setting the same destination again in mid-walk must neither stop nor slow the agent.
            if (frames % 10 == 0)
            {
                Assert.True(agent.SetDestination(new(30, 0, 30)));
            }
            // The extra push downwards at 20 m/s comes on top of the agent's own movement.
            agent.Node.Get<CharacterController>()!.Move(new(0, -20 / 60f, 0));
            GameLoop.Tick(1 / 60.0);
            var step = (agent.Node.Position - last) with { Y = 0 };
            // At 5 m/s a frame covers 0.083 m on the flat; the limit of 0.07 leaves room for
            // slopes. Only the last 0.2 m may be slower.
            Assert.True(step.Length() > 0.07f || agent.RemainingDistance < 0.2f, $"stutters in frame {frames} at {last}");
            last = agent.Node.Position;
        }
        // Round either end of the wall it is about 45 m, which takes 9 s or 540 frames.
        Assert.InRange(frames, 300, 600);
        Assert.True(Vector3.Distance(last with { Y = 0 }, new(30, 0, 30)) < 0.1f);
        Assert.Equal(0, agent.RemainingDistance);
        Assert.True(agent.SetDestination(last));
        agent.Enabled = false;
        Assert.False(agent.IsOnMesh);
    }

    [Fact]
    public void Random_walks_through_a_town_all_arrive()
    {
        Floor();
        // The fixed seed gives the same town and the same walks in each run.
        var random = new Random(2);
        for (var i = 0; i < 40; i++)
        {
            Vector3 at = new(random.Next(-26, 26), 0, random.Next(-26, 26));
            Ground.Box(at - new Vector3(1 + random.NextSingle() * 2, 1, 1), at + new Vector3(1, 4, 1 + random.NextSingle() * 2), random.Next(90));
        }
        Mesh();
        var walks = 0;
        for (var i = 0; i < 60; i++)
        {
            Vector3 from = new(random.Next(-28, 28), 0.1f, random.Next(-28, 28)), to = new(random.Next(-28, 28), 0.1f, random.Next(-28, 28));
            // Both ends are moved onto the mesh, and pairs with no way between them are skipped.
            if (!NavMesh.Nearest(from, out from) || !NavMesh.Nearest(to, out to) || !NavMesh.CanReach(from, to))
            {
                continue;
            }
            walks++;
            var agent = Agent(from);
            agent.Enabled = true;
            Assert.True(agent.SetDestination(to));
            var expected = agent.RemainingDistance / agent.Speed;
            var frames = 0;
            // The agent gets the time its path needs at full speed plus one second (30 frames), so
            // one that gets stuck fails the check below instead of looping on.
            while (agent.HasPath && frames++ < expected * 30 + 30)
            {
                GameLoop.Tick(1 / 30.0);
            }
            Assert.True(Vector3.Distance(agent.Node.Position, to) < 0.1f, $"walk {i} from {from} to {to} ends at {agent.Node.Position}");
            agent.Node.DestroyNow();
        }
        // Guards against a test that passes because nearly all pairs were skipped.
        Assert.InRange(walks, 30, 60);
    }

    private static void Floor() => Ground.Box(new(-30, -1, -30), new(30, 0, 30));

    private static void Mesh() => new Node("navigation").Add<NavMesh>();

    /// <summary>
    /// The agent is returned before it is enabled, so a test can choose when it starts.
    /// </summary>
    private static NavAgent Agent(Vector3 at)
    {
        var node = new Node("walker") { Position = at };
        var body = node.Add<CharacterController>();
        body.Radius = 0.4f;
        body.Center = new(0, 1, 0);
        var agent = node.Add<NavAgent>();
        agent.Speed = 5;
        return agent;
    }

    private float Length()
    {
        float sum = 0;
        for (var i = 1; i < _corners.Count; i++)
        {
            sum += Vector3.Distance(_corners[i - 1], _corners[i]);
        }
        return sum;
    }
}
