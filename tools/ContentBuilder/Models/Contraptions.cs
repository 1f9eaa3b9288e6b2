/*
 * Builds traps, a tower, flags and a totem that carry the states of a monster, each on two bones:
 * a base and one moving part. Build gives Write a path, a body radius, a method that draws the
 * shape and the clip of the attack. Write sets up the bones, lets the method draw, adds the states
 * common to them all and hands the model to ModelParts. A drawing method picks a bone with On
 * before it adds pieces, and what it puts on Part follows the attack.
 */
using static ContentBuilder.Materials;

namespace ContentBuilder;

/// <summary>Things that fight like monsters: a base that stands, and one part that moves.</summary>
internal static class Contraptions
{
    private const string Base = "base", Part = "Bip001 Spine1";
    private const string SpikeTrap = "monster/trap_spikes", PowderKeg = "monster/trap_keg", BoltTower = "monster/bolt_tower", WarFlag = "monster/war_flag",
        Totem = "monster/siege_totem";

    public static string[] Names => [SpikeTrap, PowderKeg, BoltTower, WarFlag, Totem];

    public static void Build(Output to)
    {
        // Spikes wait below their grate.
        Write(to, SpikeTrap, 0, Spikes, new ClipBuilder("attack01", 1.5f) { Smooth = false }
            .Position(Part, 0, default).Position(Part, 0.75f, new(0, 0.1f, 0)).Position(Part, 0.82f, new(0, 0.95f, 0))
            .Position(Part, 1.2f, new(0, 0.95f, 0)).Position(Part, 1.5f, default));
        // Keys 0.18 seconds apart make the keg throb: even ones give size 1, odd ones 1.06, 1.18,
        // 1.30 and 1.42. Key 8, at 1.44 seconds, drops it to 0.01, and the last key holds that to
        // the end.
        Write(to, PowderKeg, 0, Keg, Enumerable.Range(0, 9).Aggregate(
            new ClipBuilder("attack01", 1.5f) { Smooth = false },
            (clip, key) => clip.Scale(Part, key * 0.18f, new(key == 8 ? 0.01f : 1 + (key % 2 * 0.06f * key)))).Scale(Part, 1.5f, new(0.01f)), isSpent: true);
        // The second key holds the part still until 0.28 seconds; without it, the part would drift
        // back from the start. Then it jumps back by 0.3 and creeps forward again until 1.2.
        Write(to, BoltTower, 0.9f, Tower, new ClipBuilder("attack01", 1.2f)
            .Position(Part, 0, default).Position(Part, 0.28f, default).Position(Part, 0.36f, new(0, 0, -0.3f)).Position(Part, 1.2f, default));
        Write(to, WarFlag, 0, Flag, new ClipBuilder("attack01", 1));
        Write(to, Totem, 1, Pillar, new ClipBuilder("attack01", 1));
        Write(to, "monster/qiecuozhanqi", 0, Flag, new ClipBuilder("attack01", 1));
    }

    private static void Spikes(Shape s)
    {
        s.On(Base).Body(OldWood, 12, 1, new Ring(-0.1f, 1.5f, 1.5f), new Ring(0.07f, 1.45f, 1.45f))
            .Body(Iron, 12, 1, new Ring(0, 1.25f, 1.25f), new Ring(0.09f, 1.25f, 1.25f));
        for (var i = 0; i < 13; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * 2.4f);
            // A turn of 2.4 radians and a radius that grows with the root of i spread the spikes
            // evenly. The first stands in the middle, the last about 1.07 out, inside the iron's
            // 1.25.
            var at = new Vector3(sin, 0, cos) * (0.31f * MathF.Sqrt(i));
            s.On(Base).Ball(Lacquer, at + new Vector3(0, 0.08f, 0), new(0.15f, 0.03f, 0.15f));
            // The attack lifts these by 0.95: the tips go from 0.24 to 1.19, the lower ends from
            // -0.9 to 0.05, still under the iron's top at 0.09. A higher lift needs longer spikes.
            s.On(Part).Tube(Steel, 5, 1, (at - new Vector3(0, 0.9f, 0), 0.1f), (at - new Vector3(0, 0.2f, 0), 0.08f), (at + new Vector3(0, 0.24f, 0), 0.005f));
        }
    }

    /// <summary>
    /// All of it hangs on Part, so scaling that one bone swells and shrinks the whole keg.
    /// </summary>
    private static void Keg(Shape s) => s.On(Part)
        .Body(Lacquer, new Ring(0, 0.32f, 0.32f), new Ring(0.4f, 0.42f, 0.42f), new Ring(0.8f, 0.32f, 0.32f))
        .Body(Iron, new Ring(0.14f, 0.38f, 0.38f), new Ring(0.22f, 0.4f, 0.4f)).Body(Iron, new Ring(0.58f, 0.4f, 0.4f), new Ring(0.66f, 0.38f, 0.38f))
        .Tube(OldWood, 5, 1, (new(0, 0.8f, 0), 0.025f), (new(0.05f, 1, 0), 0.02f), (new(0.16f, 1.08f, 0), 0.02f)).Bead(0xffd060, new(0.18f, 1.1f, 0), 0.08f);

    private static void Tower(Shape s)
    {
        s.On(Base).Body(StoneDark, 8, 1, new Ring(-0.2f, 1, 1), new Ring(0.35f, 0.92f, 0.92f))
            .Body(Plank, 8, 1, new Ring(0.35f, 0.78f, 0.78f), new Ring(1.15f, 0.7f, 0.7f), new Ring(1.25f, 0.9f, 0.9f))
            .Body(Lacquer, 8, 1, new Ring(2.3f, 1.25f, 1.25f), new Ring(2.5f, 0.65f, 0.65f), new Ring(3, 0.05f, 0.05f)).Bead(Gold, new(0, 3.05f, 0), 0.12f);
        s.Both(_ => s.Tube(OldWood, (new(0.55f, 1.2f, 0.5f), 0.06f), (new(0.55f, 2.35f, 0.5f), 0.06f))
            .Tube(OldWood, (new(0.55f, 1.2f, -0.5f), 0.06f), (new(0.55f, 2.35f, -0.5f), 0.06f)));
        s.On(Part).Box(OldWood, new(0, 1.4f, 0.3f), new(0.2f, 0.16f, 1.7f))
            .Tube(Steel, 5, 1, (new(0, 1.6f, 0), 0.03f), (new(0, 1.6f, 1.2f), 0.05f), (new(0, 1.6f, 1.45f), 0.005f));
        s.Both(_ => s.Tube(Gold, 5, 1, (new(0, 1.5f, 1.05f), 0.07f), (new(0.5f, 1.5f, 0.95f), 0.055f), (new(0.9f, 1.5f, 0.65f), 0.03f)));
    }

    private static void Flag(Shape s)
    {
        s.On(Base).Body(Iron, new Ring(0, 0.35f, 0.35f), new Ring(0.25f, 0.12f, 0.12f)).Tube(OldWood, (default, 0.05f), (new(0, 3.2f, 0), 0.04f))
            .Tube(Gold, 5, 1, (new(0, 3.2f, 0), 0.09f), (new(0, 3.6f, 0), 0.005f));
        // The fourth corner, at 1.1, lies further in than its neighbours at 1.5 and 1.4, which
        // cuts a notch into the free end.
        s.On(Part).Sheet(Lacquer, new(0.05f, 1.9f, 0), new(0.05f, 3.1f, 0), new(1.5f, 2.7f, 0), new(1.1f, 2.4f, 0), new(1.4f, 2, 0))
            .Ball(Gold, new(0.55f, 2.5f, 0), new(0.26f, 0.26f, 0.02f));
    }

    /// <summary>A carved pillar on a stepped foot, with a mask, horns and a flame that turns.</summary>
    private static void Pillar(Shape s)
    {
        s.On(Base).Body(StoneDark, 8, 1, new Ring(-0.2f, 1.5f, 1.5f), new Ring(0.25f, 1.45f, 1.45f))
            .Body(Stone, 8, 1, new Ring(0.25f, 1.1f, 1.1f), new Ring(0.6f, 1.05f, 1.05f))
            .Body(Plank, 8, 1, new Ring(0.6f, 0.62f, 0.62f), new Ring(1.7f, 0.55f, 0.55f), new Ring(1.8f, 0.75f, 0.75f), new Ring(2, 0.75f, 0.75f),
                new Ring(2.1f, 0.52f, 0.52f), new Ring(3.6f, 0.6f, 0.6f))
            .Body(Lacquer, 8, 1, new Ring(3.6f, 0.95f, 0.95f), new Ring(3.85f, 0.7f, 0.7f), new Ring(4, 0.4f, 0.4f))
            .Body(Gold, 8, 1, new Ring(1.84f, 0.79f, 0.79f), new Ring(1.96f, 0.79f, 0.79f));
        for (var side = -1; side <= 1; side += 2)
        {
            s.Ball(Lacquer, new(0, 2.85f, side * 0.5f), new(0.42f, 0.55f, 0.16f)).Bead(Gold, new(0.17f, 3, side * 0.66f), 0.09f)
                .Bead(Gold, new(-0.17f, 3, side * 0.66f), 0.09f)
                .Ball(0x2c1c14, new(0, 2.62f, side * 0.62f), new(0.24f, 0.09f, 0.06f));
        }
        s.Both(_ => s.Tube(0xe8dcc0, 6, 1, (new(0.45f, 3.2f, 0), 0.14f), (new(1, 3.35f, 0), 0.1f), (new(1.25f, 3.9f, 0), 0.01f)));
        // The pale core is deeper than the flame round it, 0.37 against 0.34 in z, so it shows in
        // front and behind, while in x it stays inside.
        s.On(Part).Ball(0xffa030, new(0, 4.5f, 0), new(0.34f, 0.5f, 0.34f)).Ball(0xffe080, new(0, 4.4f, 0), new(0.2f, 0.3f, 0.37f))
            .Tube(0xffa030, 5, 1, (new(0, 4.7f, 0), 0.2f), (new(0.08f, 5.3f, 0), 0.01f));
    }

    /// <param name="to">Where it goes.</param>
    /// <param name="name">Its path below Prefab/.</param>
    /// <param name="radius">Of its body; with 0 one walks over it.</param>
    /// <param name="make">Its shape.</param>
    /// <param name="attack">How it strikes.</param>
    /// <param name="isSpent">Nothing is left of it after that.</param>
    private static void Write(Output to, string name, float radius, Action<Shape> make, ClipBuilder attack, bool isSpent = false)
    {
        var bones = new Skeleton().Add(Base, "", default, new(0, 0.01f, 0)).Add(Part, Base, default, Vector3.UnitY);
        var shape = new Shape(bones);
        make(shape);
        // Invariant formatting keeps the decimal point, where some system languages would write
        // 0.9 as "0,9".
        var girth = FormattableString.Invariant($"{radius}");
        var model = Assembly.Creature(shape, name, bones, 1, radius, radius == 0 ? [] :
            [("CharacterController", [("Center", "0 1.5 0"), ("Radius", girth), ("Height", "3")]),
                ("BoxCollider", [("Center", "0 1.5 0"), ("Size", "1.8 3 1.8"), ("IsTrigger", "yes")])]);
        // The war flag's part swings by 12 degrees each way; for other names the same keys hold
        // zero. size goes into the first key of "die", so a spent keg stays shrunk instead of
        // coming back whole to sink.
        float sway = name == WarFlag ? 12 : 0, size = isSpent ? 0.01f : 1;
        model.States =
        [
            .. ((string[])["idle", "fight_idle", "fight2idle", "standby", "run",
                "dizziness"]).Select(state => Made(new ClipBuilder(state, 2, loop: state != "fight2idle")
                .Rotation(Part, 0, 0, -sway, 0).Rotation(Part, 1, 0, sway, 0).Rotation(Part, 2, 0, -sway, 0))),
            .. ((string[])["hitfront", "hitback"]).Select(state =>
                Made(new ClipBuilder(state, 0.3f).Rotation(Base, 0, 0, 0, 0).Rotation(Base, 0.1f, -4, 0, 2).Rotation(Base, 0.3f, 0, 0, 0))),
            Made(attack),
            Made(new ClipBuilder("appear", 0.8f).Position(Base, 0, new(0, -3, 0)).Position(Base, 0.8f, default)),
            Made(new ClipBuilder("die", 0.8f).Scale(Part, 0, new(size)).Position(Base, 0, default).Position(Base, 0.8f, new(0, -2, 0))
                .Rotation(Base, 0, 0, 0, 0).Rotation(Base, 0.8f, -40, 0, 15)),
        ];
        ModelParts.WriteBeast(to, name, model);
    }

    /// <summary>
    /// The state takes its name from the built clip, so the two cannot differ.
    /// </summary>
    private static AnimationState Made(ClipBuilder builder)
    {
        var clip = builder.Build();
        return new(clip.Name, clip);
    }
}
