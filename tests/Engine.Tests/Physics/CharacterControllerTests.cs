/*
 * Checks how a character controller moves over stairs, slopes, walls, gates and posts. Each test
 * builds its ground, sets a body of radius 0.4 and height 2 with its feet at the node's position,
 * and drives it through Walk, which splits a time into single calls of Move. Results are read from
 * the node's position and the collision flags, with no ticking of the game loop. The loop is reset
 * around each test to clear the scene.
 */
namespace EngineTests;

/// <summary>Walkers are pressed down at 20 m/s, as the game does it.</summary>
public sealed class CharacterControllerTests : IDisposable
{
    public CharacterControllerTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    [Theory]
    [InlineData(0.15f, 0.30f, true)]
    [InlineData(0.25f, 0.25f, true)]
    [InlineData(0.34f, 0.40f, true)]
    [InlineData(0.40f, 0.40f, false)]
    [InlineData(0.50f, 0.50f, false)]
    public void Stairs_are_climbed_up_to_the_step_height(float rise, float tread, bool climbed)
    {
        Floor();
        for (var i = 0; i < 6; i++)
        {
            // Each block reaches back to z = 9, so the steps overlap and the last one leaves a
            // flat top to stand on.
            Ground.Box(new(-2, -1, 3 + i * tread), new(2, (i + 1) * rise, 9), 0);
        }
        var body = Body(new(0, 0, 0));
        Walk(body, new(0, 0, 4), 2, 1 / 60f);
        // Six steps of 0.34 m lead to 2.04 m. A body that cannot climb stays on the floor in front
        // of the first step at z = 3.
        Assert.Equal(climbed ? 6 * rise : 0, body.Node.Position.Y, 0.02f);
        Assert.True(climbed ? body.Node.Position.Z > 6 : body.Node.Position.Z < 3);
        // Walking back for 12 m must bring the body down to the floor again.
        Walk(body, new(0, 0, -4), 3, 1 / 60f);
        Assert.Equal(0, body.Node.Position.Y, 0.02f);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(45, true)]
    [InlineData(60, false)]
    public void Slopes_are_climbed_up_to_the_limit_without_drifting(float degrees, bool climbed)
    {
        var slope = MathF.Tan(degrees * MathF.PI / 180);
        // The field is flat up to z = 5 and rises evenly from there.
        Ground.Field(20, 1, (x, z) => MathF.Max(0, z - 5) * slope);
        var body = Body(new(10, 0.5f, 2));
        Walk(body, new(0, 0, 5), 2, 1 / 60f);
        Assert.Equal(climbed, body.Node.Position.Z > 9);
        Assert.True(climbed || body.Node.Position.Y < 0.5f);
        var before = body.Node.Position;
        // With only the push downwards for 3 s, the body may not slide even a millimetre.
        Walk(body, Vector3.Zero, 3, 1 / 60f);
        Assert.True(Vector3.Distance(before, body.Node.Position) < 1e-3f);
    }

    [Fact]
    public void Walls_are_slid_along_and_corners_hold_still()
    {
        Floor();
        Ground.Box(new(2, -1, -20), new(3, 4, 20));
        Ground.Box(new(-20, -1, 8), new(20, 4, 9), 30);
        var body = Body(new(0, 0, -8));
        Walk(body, new(3, 0, 3), 2, 1 / 60f);
        // The wall's face is at x = 2, less the radius of 0.4. Along the wall nothing is lost:
        // from z = -8, 2 s at 3 m/s lead to -2.
        Assert.Equal(1.6f, body.Node.Position.X, 0.01f);
        Assert.Equal(-2, body.Node.Position.Z, 0.1f);
        Assert.True((body.Flags & CollisionFlags.Sides) != 0 && body.IsGrounded);
        Walk(body, new(3, 0, 5), 4, 1 / 60f);
        var corner = body.Node.Position;
        for (var i = 0; i < 60; i++)
        {
            Walk(body, new(3, 0, 5), 1 / 60f, 1 / 60f);
            // Each position is compared with the first one in the corner, so slow creeping fails
            // as well as trembling.
            Assert.True(Vector3.Distance(corner, body.Node.Position) < 0.01f, $"trembles at {i}");
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.25f)]
    [InlineData(0.016f)]
    public void Nobody_falls_through_hills_or_walls_at_any_frame_rate(float frame)
    {
        // At one second a frame, a single move goes 6 m sideways and 20 m down, far more than the
        // 0.3 m a wall is thick.
        Ground.Hills(40, 1.5f);
        for (var i = 0; i < 30; i++)
        {
            Ground.Box(new(i * 2, -5, 20 + i % 7 * 3), new(i * 2 + 1.5f, 5, 20.3f + i % 7 * 3), i * 31);
        }
        var random = new Random(1);
        var bodies = Enumerable.Range(0, 30).Select(i => Body(new(9 + i * 1.4f, 6, 10))).ToArray();
        float deepest = 0;
        for (float time = 0; time < 30; time += frame)
        {
            for (var i = 0; i < bodies.Length; i++)
            {
                var body = bodies[i];
                // Each body has its own heading and takes a new one every 3 s.
                var way = i + MathF.Floor(time / 3) * 1.7f;
                var at = body.Node.Position;
                // Within 8 m of the edge of the 60 m field the body turns to the middle, so that
                // it never walks off the ground.
                var side = at.X is < 8 or > 52 || at.Z is < 8 or > 52 ? Vector3.Normalize(new(30 - at.X, 0, 30 - at.Z))
                    : new(MathF.Sin(way), 0, MathF.Cos(way));
                Walk(body, side * 6, frame, frame);
                at = body.Node.Position;
                // This is the height function of Ground.Hills and has to change with it. The
                // tolerance of 0.1 m allows for flat triangles cutting below the round hilltops.
                var ground = 3 * MathF.Sin(at.X * 0.21f) * MathF.Cos(at.Z * 0.17f);
                Assert.True(at.Y > ground - 0.1f, $"{i} fell through at {at}, {time} s");
                foreach (var wall in Physics.Overlap(at + new Vector3(0, 1, 0), 0.4f, mask: 1))
                {
                    if (wall is BoxCollider box)
                    {
                        var inside = box.Shape.Inside(at + new Vector3(0, 1, 0));
                        // The distance from the sphere's centre to the nearest point of the box,
                        // taken in the box's own space, is subtracted from the radius. A centre
                        // 0.39 m from the box is therefore 0.01 m deep.
                        deepest = MathF.Max(deepest, 0.4f - Vector3.Distance(inside, Vector3.Clamp(inside, -box.Shape.Half, box.Shape.Half)));
                    }
                }
            }
        }
        Assert.True(deepest < 0.02f, $"{deepest} m inside a wall");
    }

    [Fact]
    public void A_gate_that_closes_round_a_body_lets_it_out_but_not_in_again()
    {
        Floor();
        var gate = Ground.Box(new(-2, 0, -0.5f), new(2, 3, 0.5f));
        gate.IsTrigger = true;
        var body = Body(new(0, 0, -3));
        // One second at 3 m/s brings the body to the middle of the open gate, which then turns
        // solid around it.
        Walk(body, new(0, 0, 3), 1, 1 / 60f);
        gate.IsTrigger = false;
        Walk(body, new(0, 0, 3), 1, 1 / 60f);
        Assert.True(body.Node.Position.Z > 2.5f);
        Walk(body, new(0, 0, -3), 2, 1 / 60f);
        // Coming back, it stops at the gate's face at 0.5 plus its radius of 0.4.
        Assert.Equal(0.9f, body.Node.Position.Z, 0.02f);
        // Setting the position puts the body beyond the closed gate without a move, so nothing
        // stops it.
        body.Node.Position = new(0, 0, -3);
        Assert.Equal(new Vector3(0, 0, -3), body.Node.Position);
    }

    [Fact]
    public void Posts_stop_bodies_of_layers_that_touch_and_heads_stop_at_ceilings()
    {
        Floor();
        Ground.Box(new(-5, 2.5f, -5), new(5, 3, 5));
        CharacterController body = Body(new(0, 0, 0)), other = Body(new(1.5f, 0, 0));
        var post = new Node("post") { Position = new(3, 1, 0) }.Add<CapsuleCollider>();
        post.Radius = 0.4f;
        Assert.True((body.Move(new(0, 2, 0)) & CollisionFlags.Above) != 0);
        // The ceiling at 2.5 m less the body's height of 2 m leaves 0.5 m to rise.
        Assert.Equal(0.5f, body.Node.Position.Y, 0.02f);
        Walk(body, new(3, 0, 0), 1.5f, 1 / 60f);
        // The post at x = 3 stops the body at 3 - 0.4 - 0.4 = 2.2. On the way it passes the other
        // body at 1.5, which neither blocks it nor gets pushed.
        Assert.Equal(2.2f, body.Node.Position.X, 0.02f);
        Assert.Equal(1.5f, other.Node.Position.X);
        post.Node.Layer = 5;
        // The table of touching layers is shared, so the pair is switched on again right after the
        // walk.
        Layers.SetTouching(0, 5, false);
        Walk(body, new(3, 0, 0), 1, 1 / 60f);
        Layers.SetTouching(0, 5, true);
        Assert.True(body.Node.Position.X > 4);
        body.Enabled = false;
        Assert.Equal(CollisionFlags.None, body.Move(new(1, 0, 0)));
    }

    [Fact]
    public void A_way_that_nobody_can_go_in_a_frame_is_cut_short()
    {
        // The floor is 10 km long, so what ends the move at 20 to 40 m is the limit on a single
        // move and not the end of the ground.
        Ground.Box(new(-5000, -1, -5), new(5000, 0, 5));
        var body = Body(default);
        body.Move(new(3000, -1, 0));
        Assert.InRange(body.Node.Position.X, 20, 40);
        body.Move(new(0, -1, 0));
        Assert.True(body.IsGrounded);
    }

    private static void Floor() => Ground.Box(new(-50, -1, -50), new(50, 0, 50));

    private static CharacterController Body(Vector3 at)
    {
        var body = new Node("body") { Position = at }.Add<CharacterController>();
        body.Radius = 0.4f;
        body.Height = 2;
        body.Center = new(0, 1, 0);
        return body;
    }

    /// <summary>
    /// The push of 20 m/s downwards is added to each move, so speed gives only the walking part. If
    /// seconds equals frame, this is exactly one move.
    /// </summary>
    private static void Walk(CharacterController body, Vector3 speed, float seconds, float frame)
    {
        for (var i = 0; i < MathF.Round(seconds / frame); i++)
        {
            body.Move((speed + new Vector3(0, -20, 0)) * frame);
        }
    }
}
