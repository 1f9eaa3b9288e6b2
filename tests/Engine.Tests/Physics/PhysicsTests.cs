/*
 * Checks rays, overlaps and contact events, in small scenes and against a plain search through all
 * colliders. The large tests draw from a seeded random, let Change alter the scene between
 * questions, and compare each answer with one worked out collider by collider, so a stale index
 * shows up as a difference. Contact tests advance by Step and read what the Listener components
 * have written down. The table of touching layers is shared, so a test that switches a pair off
 * switches it on again.
 */
namespace EngineTests;

public class PhysicsTests : IDisposable
{
    public PhysicsTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void No_ray_falls_through_the_corners_and_edges_of_the_ground()
    {
        Ground.Hills(40, 1.5f);
        for (var x = 1; x < 80; x++)
        {
            for (var z = 1; z < 80; z++)
            {
                // Half a cell of 1.5 m between rays puts each one on a corner, a side or a
                // diagonal of the triangles, where a gap between neighbours would let it through.
                Vector3 from = new(x * 0.75f, 1000, z * 0.75f);
                Assert.True(Physics.Ray(from, -Vector3.UnitY, out var hit), $"lost at {from}");
                Assert.True(MathF.Abs(hit.Point.Y) <= 3.01f && hit.Normal.Y > 0.3f);
            }
        }
        // Beside the field there is nothing to hit.
        Assert.False(Physics.Ray(new(-5, 1000, 5), -Vector3.UnitY, out _));
    }

    [Fact]
    public void Queries_agree_with_a_look_at_every_collider()
    {
        var random = new Random(5);
        var all = new List<BoxCollider>();
        for (var i = 0; i < 600; i++)
        {
            var node = new Node("box") { Position = At(random), Angles = new(0, random.Next(360), 0), Layer = i % 3 };
            var box = node.Add<BoxCollider>();
            // The eighth power makes most boxes small and a few huge: 0.5 gives 1.35 m, while
            // values near 1 give up to 91 m.
            box.Size = new Vector3(1 + (MathF.Pow(random.NextSingle(), 8) * 90));
            all.Add(box);
        }
        var found = 0;
        for (var i = 0; i < 300; i++)
        {
            for (var change = 0; change < 4; change++)
            {
                Change(all, random, At(random));
            }
            var center = At(random);
            var radius = random.NextSingle() * 20;
            // Mask bits stand for layers: 3 takes layers 0 and 1, and the 6 used for the rays
            // takes 1 and 2. Overlap leaves triggers out unless asked, rays include them.
            HashSet<Collider> near = [.. Physics.Overlap(center, radius, mask: 3)];
            var sphere = Shape.Sphere(center, radius);
            // Both sides are sorted by Id because a set has no order of its own.
            Assert.Equal(all.Where(c => c.IsRunning && !c.IsTrigger && c.Node.Layer != 2 && c.Overlaps(sphere)).Order(ById), near.Order(ById));
            found += near.Count;

            var way = At(random) - center;
            var hits = Physics.RayAll(center, way, 150, mask: 6);
            Assert.Equal(
                all.Where(c => c.IsRunning && c.Node.Layer != 0 && c.Ray(center, Vector3.Normalize(way), 150, out _, out _)).Order(ById),
                hits.Select(h => h.Collider).Order(ById));
            Assert.Equal(hits.Length > 0, Physics.Ray(center, way, out var nearest, 150, mask: 6));
            // RayAll gives the nearest hit first. Without a hit both sides are default values, so
            // the distances are equal at 0.
            Assert.Equal(hits.FirstOrDefault().Distance, nearest.Distance);
            Assert.Equal(hits.Take(2), TakeTwo(center, way));
        }
        // Makes sure that the comparisons were not mostly between empty sets.
        Assert.True(found > 300);

        static Vector3 At(Random random) => new(random.Next(-300, 300), random.Next(-10, 10), random.Next(-300, 300));

        static RayHit[] TakeTwo(Vector3 from, Vector3 way)
        {
            var buffer = new RayHit[2];
            // This overload returns how many hits it wrote. With room for two, they must be the
            // nearest two.
            return buffer[..Physics.RayAll(from, way, buffer, 150, mask: 6)];
        }
    }

    [Fact]
    public void A_collider_is_gone_while_switched_off_and_triggers_are_a_choice()
    {
        var box = new Node("box").Add<BoxCollider>();
        bool Hit(bool triggers = true) => Physics.Ray(new(0, 5, 0), -Vector3.UnitY, out _, triggers: triggers);
        Assert.True(Hit());
        box.Node.SetActive(false);
        Assert.False(Hit());
        box.Node.SetActive(true);
        box.IsTrigger = true;
        Assert.True(Hit());
        Assert.False(Hit(triggers: false));
        Assert.Empty(Physics.Overlap(Vector3.Zero, 1));
        Assert.Single(Physics.Overlap(Vector3.Zero, 1, triggers: true));
        box.Node.LocalScale = new(1, 20, 1);
        // The stretched box now encloses the ray's start at y = 5, and a ray does not hit a box
        // from inside.
        Assert.False(Hit());
        box.Node.DestroyNow();
        Assert.Empty(Physics.Overlap(Vector3.Zero, 1, triggers: true));
    }

    [Fact]
    public void Contacts_begin_once_stay_and_end_once_on_both_sides()
    {
        Listener zone = Trigger("zone"), hero = Walker("hero", 5);
        // Steps once and checks both sides, who must hear the same with the names swapped, then
        // clears both texts so that the next call sees only new events.
        void Expect(string told)
        {
            Step();
            Assert.Equal(told, zone.Told);
            Assert.Equal(told.Replace("hero", "zone"), hero.Told);
            zone.Told = hero.Told = "";
        }
        Expect("");
        hero.Node.Position = new(0.2f, 0, 0);
        Expect("begin hero ");
        Expect("stay hero ");
        zone.Node.Get<BoxCollider>()!.Enabled = false;
        zone.Node.Get<BoxCollider>()!.Enabled = true;
        Step();
        // Off and on again between two steps gives both an end and a begin in one step. Their
        // order is left open, so the pairs are sorted.
        Assert.Equal(["begin hero", "end hero"], zone.Told.Trim().Split(' ').Chunk(2).Select(c => string.Join(' ', c)).Order());
        zone.Told = hero.Told = "";
        zone.Node.Position = new(0, 0, 9);
        Expect("end hero ");
        zone.Node.Position = default;
        Expect("begin hero ");
        Layers.SetTouching(0, 1, false);
        zone.Node.Layer = 1;
        Expect("end hero ");
        Layers.SetTouching(0, 1, true);
    }

    [Fact]
    public void Contacts_agree_with_a_look_at_every_pair()
    {
        var random = new Random(3);
        var all = new List<ShapeCollider>();
        for (var i = 0; i < 60; i++)
        {
            // Places fall in a space of only 12 by 3 by 12, so that many shapes overlap.
            var node = new Node($"{i}") { Position = At(), Layer = i % 3 };
            all.Add(i % 3 == 0 ? node.Add<CharacterController>() : node.Add<BoxCollider>());
        }
        Listener[] listeners = [.. all.Where((_, i) => i % 4 == 0).Select(one => one.Node.Add<Listener>())];
        Layers.SetTouching(1, 2, false);
        var told = 0;
        for (var step = 0; step < 300; step++)
        {
            for (var change = 0; change < 5; change++)
            {
                Change(all, random, At());
            }
            Step();
            foreach (var listener in listeners)
            {
                var one = listener.Node.Get<ShapeCollider>()!;
                // A contact needs both colliders running, at least one of them a trigger, layers
                // that touch, overlapping shapes, and neither node below the other.
                var touched = all.Where(other => one.IsRunning && other.IsRunning && (one.IsTrigger || other.IsTrigger) && one != other
                    && (Layers.TouchedBy(one.Node.Layer) & 1 << other.Node.Layer) != 0 && !one.Node.IsBelow(other.Node) && !other.Node.IsBelow(one.Node)
                    && Shapes.Overlap(one.Shape, other.Shape)).Select(other => other.Node.Name);
                // The text ends in a space, so the last chunk is a single empty word. The filter
                // on the first word drops it before the second is read, along with the ends.
                var now = listener.Told.Split(' ').Chunk(2).Where(words => words[0] is "begin" or "stay").Select(words => words[1]);
                Assert.Equal(touched.Order(), now.Order());
                told += now.Count();
                listener.Told = "";
            }
        }
        Layers.SetTouching(1, 2, true);
        Assert.True(told > 300);

        Vector3 At() => new(random.Next(12), random.Next(3), random.Next(12));
    }

    [Fact]
    public void Walker_who_remembers_his_surroundings_goes_like_one_who_sees_them_first()
    {
        var random = new Random(7);
        Ground.Hills(12, 1.5f);
        var all = new List<BoxCollider>();
        for (var i = 0; i < 200; i++)
        {
            all.Add(new Node($"{i}") { Position = At(), Angles = new(0, random.Next(360), 0), Layer = i % 3 }.Add<BoxCollider>());
        }
        var walker = new Node("walker") { Position = new(8, 4, 8) };
        var body = walker.Add<CharacterController>();
        Layers.SetTouching(0, 2, false);
        var stopped = 0;
        for (var step = 0; step < 3000; step++)
        {
            Change(all, random, At());
            // The heading turns by 0.03 a step, which is a full circle in about 209 steps.
            var (sin, cos) = MathF.SinCos(step * 0.03f);
            Vector3 way = new(sin * 0.08f, -0.3f, cos * 0.08f);
            // The stranger is new in each step and so has nothing remembered. It has to start from
            // the walker's place before the walker moves, and both must end at exactly the same
            // point.
            var stranger = new Node("stranger") { Position = walker.Position };
            var flags = stranger.Add<CharacterController>().Move(way);
            Assert.Equal(flags, body.Move(way));
            Assert.Equal(stranger.Position, walker.Position);
            stranger.DestroyNow();
            stopped += (flags & CollisionFlags.Sides) != 0 ? 1 : 0;
        }
        Layers.SetTouching(0, 2, true);
        // Shows that the walker was often blocked and often free, so both cases were compared.
        Assert.InRange(stopped, 100, 2900);

        Vector3 At() => new(4 + (random.NextSingle() * 8), random.NextSingle() * 3, 4 + (random.NextSingle() * 8));
    }

    [Fact]
    public void Solid_bodies_touch_without_notice_and_handlers_may_destroy_the_other_side()
    {
        Listener wall = Trigger("wall"), first = Walker("first", 0), second = Walker("second", 0.1f);
        wall.Node.Get<BoxCollider>()!.IsTrigger = false;
        Step();
        Assert.Equal("", wall.Told + first.Told + second.Told);
        wall.Node.Get<BoxCollider>()!.IsTrigger = true;
        // The handler destroys the other side during the begin event. The destroyed walkers hear
        // nothing themselves, and the wall gets no end event for them in the next step.
        wall.Heard = other => other.Node.DestroyNow();
        Step();
        Assert.Equal("begin first begin second ", wall.Told);
        Assert.Equal("", first.Told + second.Told);
        Step();
        Assert.Equal("begin first begin second ", wall.Told);
    }

    [Fact]
    public void Who_listens_late_hears_of_a_contact_that_lasts()
    {
        new Node("wanderer").Add<CharacterController>();
        var zone = new Node("zone");
        zone.Add<BoxCollider>().IsTrigger = true;
        // The contact starts here with nobody listening. The listener added afterwards still gets
        // a begin first and only then a stay.
        Step();
        var listener = zone.Add<Listener>();
        Step();
        Step();
        Assert.Equal("begin wanderer stay wanderer ", listener.Told);
    }

    /// <summary>One of them is switched on or off, changes its layer, its use or its parent, or goes elsewhere.</summary>
    private static void Change<T>(List<T> all, Random random, Vector3 place) where T : Collider
    {
        var one = all[random.Next(all.Count)];
        // Cases 4 and 5 both move the collider, so that happens in a third of the calls.
        switch (random.Next(6))
        {
            case 0: one.Enabled = !one.Enabled; break;
            case 1: one.Node.Layer = random.Next(3); break;
            case 2: one.IsTrigger = !one.IsTrigger; break;
            case 3: one.Node.SetParent(random.Next(2) == 0 ? all[random.Next(all.Count)].Node : null, random.Next(2) == 0); break;
            default: one.Node.Position = place; break;
        }
    }

    /// <summary>
    /// The tick is slightly longer than a fixed step so that rounding cannot leave it just short of
    /// one. Over 300 steps the excess adds up to only 3 ms.
    /// </summary>
    private static void Step() => GameLoop.Tick(Clock.FixedStep + 1e-5);

    private static Listener Trigger(string name)
    {
        var node = new Node(name);
        node.Add<BoxCollider>().IsTrigger = true;
        return node.Add<Listener>();
    }

    private static Listener Walker(string name, float x)
    {
        var node = new Node(name) { Position = new(x, 0, 0) };
        node.Add<CharacterController>();
        return node.Add<Listener>();
    }

    private static Comparer<Collider> ById { get; } = Comparer<Collider>.Create((a, b) => a.Id.CompareTo(b.Id));

    public sealed class Listener : Component
    {
        /// <summary>
        /// Holds pairs of event and node name, each word followed by a space. Tests split it at the
        /// spaces, so names must not contain any.
        /// </summary>
        public string Told = "";

        public Action<Collider>? Heard { get; set; }

        protected override void OnContactBegin(Collider other) => Hear("begin", other);

        protected override void OnContactStay(Collider other) => Hear("stay", other);

        protected override void OnContactEnd(Collider other) => Hear("end", other);

        private void Hear(string what, Collider other)
        {
            // The text is written before the handler runs, so the event is on record even if the
            // handler destroys the other node.
            Told += $"{what} {other.Node.Name} ";
            Heard?.Invoke(other);
        }
    }
}
