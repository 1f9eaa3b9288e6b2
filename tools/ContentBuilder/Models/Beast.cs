/*
 * Turns one line of text into an animal's model. Read splits the line and the constructor picks
 * the proportions and lays out the skeleton; ToModel then has Shape hang the skin on those bones
 * and States pose them frame by frame. Skin, skeleton and movements all derive from the same
 * proportions and bone names, so a change to one usually needs a look at the others. Lengths are
 * those of an animal of size 1, since Assembly.Creature scales the node above the bones; whatever
 * lies outside that node is multiplied by the size here.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// Animals on four legs: mounts, wild ones and pets, one a line: where the model goes, its kind, its colours and what it wears:
/// <code>mount/horse_brown horse coat=7a4a2c mane=2b2422 saddle=red size=1 seats=2 long=1.25 armour=gold packs tame</code>
/// They bring their states along: idle, standby, walk, run, attack, hits, die and "upgrade", in which they show off.
/// </summary>
internal sealed class Beast
{
    /// <summary>Height of the back, length and half width of the body, reach and rise of the neck, length of the head, of the snout and of the tail.</summary>
    private readonly record struct Build(float Back, float Long, float Wide, float Reach, float Rise, float Head, float Snout, float Tail, bool Hooves);

    /// <summary>
    /// The numbers follow the order of Build's parameters. The kind's name is also tested further
    /// down for head, mane, tail and horns: a new kind that no test names gets a long head, a thin
    /// tail and no mane.
    /// </summary>
    private static readonly Dictionary<string, Build> s_builds = new()
    {
        ["horse"] = new(1.38f, 1.25f, 0.28f, 0.42f, 0.48f, 0.4f, 0.3f, 0.75f, true),
        ["ox"] = new(1.3f, 1.4f, 0.38f, 0.44f, 0.14f, 0.48f, 0.18f, 0.7f, true),
        ["deer"] = new(1.05f, 0.9f, 0.19f, 0.24f, 0.4f, 0.29f, 0.15f, 0.14f, true),
        ["wolf"] = new(0.76f, 0.88f, 0.2f, 0.24f, 0.08f, 0.4f, 0.15f, 0.5f, false),
        ["tiger"] = new(0.92f, 1.2f, 0.25f, 0.32f, 0.2f, 0.5f, 0.07f, 0.85f, false),
        ["boar"] = new(0.8f, 1, 0.27f, 0.3f, 0.02f, 0.44f, 0.2f, 0.2f, true),
        ["bear"] = new(1.05f, 1.2f, 0.38f, 0.36f, 0.16f, 0.52f, 0.1f, 0.08f, false),
        ["fox"] = new(0.4f, 0.48f, 0.115f, 0.13f, 0.1f, 0.25f, 0.09f, 0.46f, false),
        ["dog"] = new(0.48f, 0.54f, 0.145f, 0.14f, 0.13f, 0.3f, 0.07f, 0.3f, false),
    };

    /// <summary>Metres from one rider to the next.</summary>
    private const float SeatRoom = 0.52f;

    private readonly Build _build;
    private readonly string _kind;
    /// <summary>
    /// Filled only in the constructor, and complete before Shape or States run. Parents come before
    /// their children and "Bip001" is first; Solve and Ground rely on both.
    /// </summary>
    private readonly Skeleton _bones = new();
    /// <summary>
    /// The words after the kind. One without "=" is stored as "yes", so it suits ContainsKey tests
    /// but can't be read by Number.
    /// </summary>
    private readonly Dictionary<string, string> _options;

    private Beast(string kind, Dictionary<string, string> options)
    {
        _kind = kind;
        _options = options;
        _build = s_builds.GetValueOrDefault(kind);
        // The option is a length in metres that replaces the usual one, not a factor. It changes
        // trunk, legs, saddle and clickable box alike, as they all read Long from here.
        _build = _build with { Long = Number("long", _build.Long) };
        // An unknown kind yields an all-zero Build, which no real entry has, so a missing back
        // height is the sign of it.
        if (_build.Back == 0)
        {
            throw new InvalidDataException($"there is no beast '{kind}'");
        }
        (var y, var end) = (_build.Back - (_build.Wide * 0.7f), _build.Long / 2);
        // For a horse y is 1.184 and end 0.625, so the withers lie at height 1.296 and the head at
        // 1.776, 1.01 ahead of the middle.
        Vector3 withers = new(0, y + (_build.Wide * 0.4f), end * 0.95f), head = withers + new Vector3(0, _build.Rise, _build.Reach);
        // Positions are given in the space of the whole animal; Solve and Assembly.Creature
        // subtract the parent's to get local ones. The neck is split halfway so that a nod bends
        // it in two places.
        _bones.Add("Bip001", "", new(0, y, 0), new(0, y, 0.01f))
            .Add("Bip001 Pelvis", "Bip001", new(0, y, -end * 0.2f), new(0, y, -end)).Add("Bip001 Spine1", "Bip001", new(0, y, end * 0.1f), new(0, y, end))
            .Add("Bip001 Neck", "Bip001 Spine1", withers, Vector3.Lerp(withers, head, 0.5f))
            .Add("Bip001 Neck1", "Bip001 Neck", Vector3.Lerp(withers, head, 0.5f), head)
            .Add("Bip001 Head", "Bip001 Neck1", head, head + new Vector3(0, -0.05f, _build.Head + _build.Snout))
            .Add("Tail1", "Bip001 Pelvis", new(0, y + (_build.Wide * 0.45f), -end - 0.02f), new(0, y, -end - (_build.Tail * 0.4f)))
            .Add("Tail2", "Tail1", new(0, y, -end - (_build.Tail * 0.4f)), new(0, y - (_build.Tail * 0.5f), -end - (_build.Tail * 0.7f)));
        // Three bones for each leg, with joints at 52 and 14 percent of the body's height: for a
        // horse the hip is at 1.164, the knee at 0.616 and the ankle at 0.166. The digit at the
        // end of the name is how Solve and Ground find them.
        foreach ((var leg, var x, var z) in Legs)
        {
            var parent = z > 0 ? "Bip001 Spine1" : "Bip001 Pelvis";
            _bones.Add(leg + "1", parent, new(x, y - 0.02f, z), new(x, y * 0.52f, z)).Add(leg + "2", leg + "1", new(x, y * 0.52f, z), new(x, y * 0.14f, z))
                .Add(leg + "3", leg + "2", new(x, y * 0.14f, z), new(x, 0, z + 0.05f));
        }
        // Starts at -1 for the extra bone P_mount01, which shares the place of P_mount_0. Two
        // seats thus give three bones, and without a saddle the loop does not run at all.
        for (var i = -1; i < Seats && HasSaddle; i++)
        {
            Vector3 seat = new(0, _build.Back + 0.05f, SeatAt(Math.Max(0, i)));
            _bones.Add(i < 0 ? "P_mount01" : $"P_mount_{i}", "Bip001", seat, seat);
        }
    }

    /// <summary>
    /// Decides on the deep chest, the narrow snout and the bushy tail.
    /// </summary>
    private bool IsDog => _kind is "wolf" or "fox" or "dog";

    /// <summary>
    /// Decides between RoundHead and LongHead, and keeps the bridle off short muzzles, for which
    /// its bands are not measured.
    /// </summary>
    private bool HasRoundHead => _kind is "tiger" or "bear";

    /// <summary>Without one it has no seat, and its rider is not shown.</summary>
    private bool HasSaddle => _options.ContainsKey("saddle");

    /// <summary>
    /// A fraction is cut off. Above two, the Harness switches to a saddle for each rider, and
    /// SeatAt moves the first one forward by 0.62 of a seat for each rider more.
    /// </summary>
    private int Seats => (int)Number("seats", 2);

    /// <summary>How far before the middle of the back a rider sits; the first is in front.</summary>
    private float SeatAt(int number) => 0.08f + (((Math.Max(0, Seats - 2) * 0.62f) - number) * SeatRoom / Size);

    /// <summary>
    /// Must not be zero, as seat spacing and seat scale divide by it. At size 2 the seats lie 0.26
    /// apart on the bones, which the scaled body turns back into 0.52.
    /// </summary>
    private float Size => Number("size", 1);

    /// <summary>
    /// The order is FrontL, HindL, FrontR, HindR, and the lists of moments given to Steps follow
    /// it. Left is at negative x, and the sign of z tells front from hind wherever the legs are
    /// used.
    /// </summary>
    private IEnumerable<(string Name, float X, float Z)> Legs =>
        from side in (int[])[-1, 1]
        from front in (bool[])[true, false]
        select ($"{(front ? "Front" : "Hind")}{(side < 0 ? "L" : "R")}", side * _build.Wide * 0.62f, (front ? 0.86f : -0.88f) * _build.Long / 2);

    public static (string Name, ModelFile Model) Read(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Splits at the first "=" only. An option given twice makes ToDictionary throw, and a line
        // with fewer than two words fails on the index.
        var beast = new Beast(words[1], words.Skip(2).Select(w => w.Split('=', 2)).ToDictionary(w => w[0], w => w.Length > 1 ? w[1] : "yes"));
        // The whole path is returned as the name to store it under, while the mesh is named by its
        // last part: "horse_brown" for mount/horse_brown.
        return (words[0], beast.ToModel(words[0].Split('/')[^1]));
    }

    /// <summary>
    /// Invariant culture keeps "1.25" the same number on every machine; text that is no number
    /// throws a FormatException.
    /// </summary>
    private float Number(string name, float usual) => _options.TryGetValue(name, out var text) ? float.Parse(text, CultureInfo.InvariantCulture) : usual;

    private uint Colour(string name, uint usual) => _options.TryGetValue(name, out var text) ? Figure.Colour(text) : usual;

    private ModelFile ToModel(string name)
    {
        // The body of a mount is as high as a man: its rider's name stands that far above the saddle.
        float reach = (_build.Long + 0.4f) * Size, width = _build.Wide * Size, height = HasSaddle ? 1.85f : _build.Back * 1.2f * Size;
        // The colliders sit on the model's root, above the scaled node, so their measures already
        // include the size. The shadow's does not, because Creature multiplies it itself.
        var model = Assembly.Creature(Shape(), name, _bones, Size, _build.Wide * 2.2f,
            [("CharacterController", [("Center", Text(0, height / 2, 0)), ("Radius", Text(width * 1.5f)), ("Height", Text(height))]),
                ("BoxCollider", [("Center", Text(0, height / 2, 0)), ("Size", Text(width * 3, height, reach)), ("IsTrigger", "yes")])]);
        // Creature's skin uses material 0, so replacing that entry repaints the animal without
        // touching the node.
        model.Materials[0] = Assembly.Painted();
        // Undoes the body's scale for whatever is hung on a seat: at size 1.25 the seat gets 0.8,
        // and the rider keeps his own size.
        model.Nodes.FindAll(node => node.Name.StartsWith("P_mount", StringComparison.Ordinal)).ForEach(seat => seat.Scale = new(1 / Size));
        model.States = States();
        return model;
    }

    private static string Text(params float[] numbers) => string.Join(' ', numbers.Select(n => n.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Adds the parts one after another to a single Shape. On and Of stay in force until the next
    /// call, so each step works with the bones and stuff set last, and moving a block can bind its
    /// parts to the wrong bones.
    /// </summary>
    private Shape Shape()
    {
        var s = new Shape(_bones) { IsPainted = true }.Of(Stuff.Fur);
        var b = _build;
        // Belly, mane and the dark shade follow from the coat, so a line that names only a coat
        // still gets matching colours.
        uint coat = Colour("coat", 0x8a5a36), belly = Colour("belly", Palette.Lighter(coat, 0.5f)), mane = Colour("mane", Palette.Darker(coat, 0.5f)),
            dark = Palette.Darker(coat, 0.35f);
        // This axis of the trunk is lower than the height of "Bip001" in the constructor, which
        // takes off 0.7 of the half width instead of 0.95.
        float y = b.Back - (b.Wide * 0.95f), end = b.Long / 2;
        // Dogs and their kin have a deep chest and drawn-in flanks.
        (var flank, var chest) = IsDog ? (0.8f, 1.14f) : (0.9f, 1);
        // Five rings from rump to chest. The middles of flank and chest shift as their radii
        // change, so the back keeps its line and only the belly moves: a dog's chest sinks by 0.14
        // of the half width and grows by as much.
        s.On("Bip001", "Bip001 Pelvis", "Bip001 Spine1")
            .Tube(coat, 10, 1.08f, (new(0, y + 0.02f, -end - 0.06f), b.Wide * 0.55f), (new(0, y + 0.03f, -end * 0.75f), b.Wide * 0.98f),
            (new(0, y + (b.Wide * (0.9f - flank)) - 0.01f, -end * 0.1f), b.Wide * flank), (new(0, y - (b.Wide * (chest - 1)), end * 0.6f), b.Wide * chest),
            (new(0, y + 0.02f, end + 0.06f), b.Wide * 0.66f));
        // The head comes out exactly where the constructor puts the bone "Bip001 Head", by a
        // different sum: both heights are Back - 0.3 * Wide + Rise. Change them together, or the
        // head will turn about a point outside itself.
        Vector3 withers = new(0, y + (b.Wide * 0.35f), end * 0.85f), head = new(0, b.Back - (b.Wide * 0.3f) + b.Rise, (end * 0.95f) + b.Reach);
        s.On("Bip001 Spine1", "Bip001 Neck", "Bip001 Neck1", "Bip001 Head")
            .Tube(coat, 8, 1, (withers - new Vector3(0, b.Wide * 0.2f, 0.05f), b.Wide * 0.95f), (Vector3.Lerp(withers, head, 0.45f), b.Wide * 0.72f),
                (head, b.Wide * 0.55f));
        var skull = b.Head * 0.5f;
        // Hoofed animals with a high neck, here horse and deer, hold the nose 0.14 lower. A
        // horse's ends up 0.28 below the head's middle and 0.5 ahead of it.
        var nose = HasRoundHead ? head + (new Vector3(0, -0.3f, 1.1f) * skull)
            : head + new Vector3(0, -b.Head * 0.35f - (b.Hooves && b.Rise > 0.3f ? 0.14f : 0), skull + b.Snout);
        s.On("Bip001 Head");
        if (HasRoundHead)
        {
            RoundHead(s, head, skull, coat, belly, dark);
        }
        else
        {
            LongHead(s, head, nose, skull, coat, belly, dark);
        }
        // Hair stays set for the tail as well, until Fur is chosen again for the legs.
        Mane(s.Of(Stuff.Hair), withers, head, mane);
        Tail(s, mane, coat);
        s.Of(Stuff.Fur);
        foreach ((var leg, var x, var z) in Legs)
        {
            // The hip is read back from the skeleton, so the rings below follow the joints. Hind
            // legs get a thicker thigh and a hock set back by five percent of the back's height.
            float thick = b.Wide * 0.42f, hip = _bones.Bones[_bones.IndexOf(leg + "1")].At.Y, back = z > 0 ? 0 : 0.05f * b.Back, thigh = z > 0 ? 0.4f : 0.5f;
            // The body bone is in the list because the first ring lies inside the trunk, at half
            // the leg's distance from the middle; the top of the leg can then move with the body.
            s.On(leg + "1", leg + "2", leg + "3", z > 0 ? "Bip001 Spine1" : "Bip001 Pelvis")
                .Tube(coat, 6, 1, (new(x * 0.5f, y + (b.Wide * 0.4f), z * 0.94f), b.Wide * thigh * 0.7f), (new(x * 0.92f, y - (b.Wide * 0.1f), z * 0.97f), b.Wide * thigh),
                    (new(x, hip * 0.64f, z), thick * 0.95f), (new(x, hip * 0.44f, z - back), thick * 0.58f), (new(x, hip * 0.2f, z - (back * 0.6f)), thick * 0.47f),
                    (new(x, hip * 0.07f, z + 0.02f), thick * 0.56f));
            s.On(leg + "3", leg + "2");
            if (b.Hooves)
            {
                s.Tube(dark, 7, 1, (new(x, 0, z + 0.03f), thick * 0.78f), (new(x, hip * 0.1f, z + 0.02f), thick * 0.58f));
            }
            else
            {
                s.Ball(dark, new(x, thick * 0.34f, z + 0.04f), new(thick * 0.66f, thick * 0.36f, thick * 0.95f), 3, 7);
            }
        }
        // Dark along the back, pale below.
        s.Recolour(coat, normal => Palette.Mix(coat, normal.Y > 0 ? dark : belly, normal.Y > 0 ? normal.Y * normal.Y * 0.5f : MathF.Min(1, -normal.Y * 1.2f)));
        // Comes after the shading of the coat, so the stripes keep their plain colour.
        if (_options.TryGetValue("stripes", out var stripes))
        {
            s.On("Bip001", "Bip001 Pelvis", "Bip001 Spine1");
            // Seven bands, slightly wider than the flank they cross. With a tiger's length of 1.2
            // they begin at z = -0.51 and follow each other every 0.156, up to about 0.43.
            for (var i = 0; i < 7; i++)
            {
                var z = (-end * 0.85f) + (i * b.Long * 0.13f);
                s.Tube(Figure.Colour(stripes), 10, 1.08f, (new(0, y + 0.02f, z), b.Wide * 0.985f), (new(0, y + 0.02f, z + 0.055f), b.Wide * 0.985f));
            }
        }
        if (HasSaddle)
        {
            // Needs the same head and nose points as the head itself, since the bridle is laid
            // round them.
            Harness(s.Of(Stuff.Leather), y, end, head, nose, skull);
        }
        if (_options.ContainsKey("cart"))
        {
            // The fallback of 0 is not reached, because the option is known to be there.
            Cart(s.Of(Stuff.Plain), y, end, Colour("cart", 0));
        }
        return s;
    }

    /// <summary>Cats and bears look straight ahead, over a short muzzle.</summary>
    private void RoundHead(Shape s, Vector3 head, float skull, uint coat, uint belly, uint dark)
    {
        // Counts from the middle of the head in units of half its length, so one set of numbers
        // fits both a tiger and a bear.
        Vector3 At(float x, float y, float z) => head + (new Vector3(x, y, z) * skull);
        var muzzle = _kind is "bear" ? Palette.Lighter(coat, 0.35f) : belly;
        s.Ball(coat, At(0, 0.05f, 0.1f), new Vector3(1.02f, 0.92f, 0.9f) * skull, 6, 10)
            .Ball(muzzle, At(0, -0.3f, 0.8f), new Vector3(0.52f, 0.38f, 0.46f) * skull, 5, 8)
            .Ball(0x2b2422, At(0, -0.1f, 1.22f), new Vector3(0.2f, 0.13f, 0.09f) * skull, 3, 6);
        s.Both(_ =>
        {
            s.Ball(dark, At(0.7f, 0.82f, 0), new Vector3(0.33f, 0.34f, 0.15f) * skull, 4, 7)
                .Ball(muzzle, At(0.7f, 0.8f, 0.1f), new Vector3(0.2f, 0.2f, 0.1f) * skull, 3, 6);
            Eye(s, At(0.42f, 0.2f, 0.86f), skull * 0.15f);
            Brow(s, Palette.Darker(dark, 0.3f), skull, At(0.16f, 0.3f, 1), At(0.46f, 0.48f, 0.88f), At(0.8f, 0.5f, 0.62f));
            // Striped animals also get pale tufts on the cheeks and three tapering marks on each
            // side of the face.
            if (_options.TryGetValue("stripes", out var stripes))
            {
                s.Tube(belly, 6, 0.8f, (At(0.55f, -0.3f, 0.4f), skull * 0.4f), (At(1.12f, -0.5f, 0), skull * 0.03f));
                foreach ((var from, var to) in ((Vector3, Vector3)[])[(At(0.16f, 0.94f, 0.3f), At(0.1f, 0.66f, 0.72f)), (At(0.94f, 0.3f, 0.2f), At(0.72f, 0.2f, 0.62f)),
                    (At(0.98f, 0, 0.15f), At(0.78f, -0.06f, 0.58f))])
                {
                    s.Tube(Figure.Colour(stripes), 4, 1, (from, skull * 0.1f), (to, skull * 0.02f));
                }
            }
        });
    }

    private void LongHead(Shape s, Vector3 head, Vector3 nose, float skull, uint coat, uint belly, uint dark)
    {
        Vector3 At(float x, float y, float z) => head + (new Vector3(x, y, z) * skull);
        // Dogs have a brow above a narrow snout.
        var muzzle = IsDog ? 0.42f : 0.52f;
        // The fourth ring lies closer to the head on dogs, at 0.6 of the way to the nose instead
        // of 0.8. The skull therefore narrows early and leaves a long thin snout.
        s.Tube(coat, 8, 1, (At(0, 0, -0.6f), skull * 0.6f), (head, skull * 0.88f), (At(0, -0.02f, 0.56f), skull * 0.7f),
            (Vector3.Lerp(head, nose, IsDog ? 0.6f : 0.8f), skull * muzzle), (nose, skull * muzzle * 0.7f));
        // A boar ends in a short flat disc in place of the round nose, so the tube's last ring
        // must stay inside that disc's radius.
        if (_kind is "boar")
        {
            s.Tube(0xa87868, 8, 1, (nose - new Vector3(0, 0, skull * 0.05f), skull * 0.4f), (nose + new Vector3(0, 0, skull * 0.1f), skull * 0.42f));
        }
        else
        {
            s.Ball(_build.Hooves ? dark : 0x2b2422, nose + new Vector3(0, skull * 0.06f, skull * 0.08f), new Vector3(0.24f, 0.2f, 0.16f) * skull, 3, 6);
        }
        s.Both(_ =>
        {
            Eye(s, At(0.64f, 0.24f, 0.5f), skull * 0.16f);
            Brow(s, dark, skull, At(0.38f, 0.32f, 0.74f), At(0.64f, 0.46f, 0.5f), At(0.84f, 0.56f, 0.1f));
            s.Tube(Palette.Darker(coat, 0.15f), 5, 0.5f, (At(0.5f, 0.5f, -0.1f), skull * 0.3f), (At(0.64f, 1.04f, -0.1f), skull * 0.3f), (At(0.66f, 1.55f, -0.12f), skull * 0.04f));
            if (_kind is "wolf" or "fox")
            {
                s.Tube(belly, 5, 0.8f, (At(0.5f, -0.25f, 0.3f), skull * 0.42f), (At(1.06f, -0.5f, -0.2f), skull * 0.02f));
            }
            // The horns' places are in units of the skull but their thickness is in metres. With
            // an ox's skull of 0.24 the tips stand 0.46 out from the middle.
            if (_kind is "ox")
            {
                s.Tube(0xd8cdb4, 5, 1, (At(0.5f, 0.7f, 0), 0.045f), (At(1.6f, 1.1f, 0.2f), 0.035f), (At(1.9f, 1.9f, 0.4f), 0.006f));
            }
            if (_kind is "deer")
            {
                // These offsets are plain metres from the head and don't follow the skull's size.
                // The second tube branches off a little below the middle of the first.
                Vector3 root = head + new Vector3(0.04f, 0.1f, 0), top = head + new Vector3(0.2f, 0.46f, -0.08f);
                s.Tube(0x9a7a56, 4, 1, (root, 0.018f), (Vector3.Lerp(root, top, 0.5f) + new Vector3(0.05f, 0, 0), 0.015f), (top, 0.005f))
                    .Tube(0x9a7a56, 4, 1, (Vector3.Lerp(root, top, 0.45f) + new Vector3(0.05f, 0, 0), 0.013f), (head + new Vector3(0.16f, 0.3f, 0.12f), 0.004f));
            }
            if (_kind is "boar")
            {
                s.Tube(0xf0ead8, 5, 1, (nose + (new Vector3(0.3f, -0.14f, -0.4f) * skull), skull * 0.11f), (nose + (new Vector3(0.62f, 0.06f, -0.2f) * skull), skull * 0.09f),
                    (nose + (new Vector3(0.66f, 0.5f, -0.1f) * skull), 0.003f));
            }
        });
    }

    /// <summary>Hunters look grim.</summary>
    private void Brow(Shape s, uint colour, float skull, Vector3 inner, Vector3 middle, Vector3 outer)
    {
        // The pattern covers only wolf and boar; tiger and bear come in through HasRoundHead. A
        // saddle has the same effect as "tame", so a mount never scowls.
        if ((HasRoundHead || _kind is "wolf" or "boar") && !_options.ContainsKey("tame") && !HasSaddle)
        {
            s.Tube(colour, 4, 1, (inner, skull * 0.07f), (middle, skull * 0.12f), (outer, 0.003f));
        }
    }

    /// <summary>
    /// The small white bead sits up, forward and outward on the dark one, as a glint.
    /// </summary>
    private static void Eye(Shape s, Vector3 at, float size) => s.Bead(0x1f1714, at, size).Bead(0xffffff, at + (new Vector3(0.35f, 0.5f, 0.6f) * size), size * 0.32f);

    /// <summary>A cart on two wheels behind it, with sacks, or with a roof of the colour "roof".</summary>
    private void Cart(Shape s, float y, float end, uint colour)
    {
        // Puts the middle 1.35 behind the rump, at z = -1.975 for a horse. Everything hangs on
        // "Bip001", so the cart follows each pitch and lift of the body.
        var middle = -end - 1.35f;
        s.On("Bip001").Box(colour, new(0, 0.7f, middle), new(1.2f, 0.42f, 1.7f));
        s.Both(_ =>
        {
            s.Tube(Palette.WoodDark, 5, 1, (new(0.5f, 0.8f, middle), 0.04f), (new(_build.Wide + 0.05f, y + 0.1f, end), 0.035f));
            // The wheel's radius equals the height of its axle, 0.58, so it just touches the
            // ground. The lighter disc is smaller and sticks out a little further, which leaves
            // the dark one visible as a rim.
            s.Tube(Palette.WoodDark, 12, 1, (new(0.62f, 0.58f, middle), 0.58f), (new(0.7f, 0.58f, middle), 0.58f));
            s.Tube(Palette.WoodLight, 12, 1, (new(0.63f, 0.58f, middle), 0.47f), (new(0.72f, 0.58f, middle), 0.47f))
                .Bead(Palette.Gold, new(0.74f, 0.58f, middle), 0.1f);
        });
        if (_options.ContainsKey("roof"))
        {
            s.Box(Palette.Paper, new(0, 1.12f, middle), new(1.05f, 0.7f, 1.4f)).Box(Colour("roof", 0), new(0, 1.82f, middle), new(1.5f, 0.42f, 1.95f), 0.35f);
        }
        else
        {
            foreach (var at in (Vector3[])[new(-0.27f, 1.2f, 0.4f), new(0.27f, 1.2f, 0.35f), new(-0.25f, 1.2f, -0.4f), new(0.27f, 1.2f, -0.42f),
                new(0, 1.5f, 0)])
            {
                s.Ball(Palette.PaperDark, at + new Vector3(0, 0, middle), new(0.3f, 0.22f, 0.42f));
            }
        }
        // The pole and its flag stand outside Both and so appear on one side only. Without a roof
        // the flag takes the cart's colour.
        s.Tube(Palette.WoodDark, 5, 1, (new(0.55f, 1, middle - 0.8f), 0.025f), (new(0.55f, 2.8f, middle - 0.8f), 0.02f))
            .Sheet(Colour("roof", colour), new(0.55f, 2.78f, middle - 0.8f), new(0.55f, 2.25f, middle - 0.8f), new(0.55f, 2.4f, middle - 1.6f));
    }

    private void Mane(Shape s, Vector3 withers, Vector3 head, uint mane)
    {
        if (_kind is "horse")
        {
            // Five locks from 2 to 96 percent of the way up the neck, all falling to the side of
            // positive x. The forelock after them is bound to the head alone.
            for (var i = 0; i < 5; i++)
            {
                var at = Vector3.Lerp(withers, head, 0.02f + (i * 0.235f)) + new Vector3(0, 0.1f, -0.13f);
                s.On("Bip001 Neck", "Bip001 Neck1", "Bip001 Head").Tube(mane, 5, 0.7f, (at + new Vector3(-0.02f, 0.03f, 0.05f), 0.07f),
                    (at + new Vector3(0.09f, 0.02f, 0), 0.09f), (at + new Vector3(0.2f, -0.12f, -0.02f), 0.08f),
                    (at + new Vector3(0.2f, -0.3f, -0.03f), 0.01f));
            }
            s.On("Bip001 Head").Tube(mane, 5, 0.7f, (head + new Vector3(0, 0.2f, -0.05f), 0.06f), (head + new Vector3(0, 0.18f, 0.12f), 0.06f),
                (head + new Vector3(0, 0.04f, 0.22f), 0.008f));
        }
        else if (_kind is "wolf" or "boar")
        {
            s.On("Bip001 Neck1", "Bip001 Neck", "Bip001 Spine1");
            // Tuft 0 points straight up. A wolf gets all eleven as a ruff, dark above and pale
            // below; of a boar's only numbers 0, 1, 2, 9 and 10 point upwards and are kept.
            for (var i = 0; i < 11; i++)
            {
                // Tufts that lie back over the shoulders; a boar's are a crest.
                Vector3 round = new Vector3(MathF.Sin(i * MathF.Tau / 11), MathF.Cos(i * MathF.Tau / 11), 0) * _build.Wide, root = Vector3.Lerp(withers, head, 0.6f);
                if (_kind is "wolf" || round.Y > 0)
                {
                    s.Tube(round.Y > 0 ? mane : Palette.Lighter(Colour("coat", 0x8a5a36), 0.5f), 4, 1, (root + (round * 0.55f), _build.Wide * 0.44f),
                        (root + (round * 1.12f) - (new Vector3(0, 0.35f, 1.1f) * _build.Wide), 0.004f));
                }
            }
        }
    }

    private void Tail(Shape s, uint mane, uint coat)
    {
        var b = _build;
        // The longer, the deeper it sits.
        Vector3 root = new(0, b.Back - (b.Wide * 0.55f), (-b.Long / 2) - 0.03f + (b.Tail * 0.08f));
        s.On("Tail1", "Tail2");
        if (_kind is "horse" or "ox")
        {
            s.Tube(mane, 6, 0.8f, (root, 0.05f), (root + new Vector3(0, -0.06f, -0.16f), 0.085f), (root + new Vector3(0, -b.Tail * 0.55f, -0.25f), 0.1f),
                (root + new Vector3(0, -b.Tail, -0.22f), 0.015f));
        }
        else if (IsDog)
        {
            // A brush: thick in the middle, hanging with a wolf and raised with the others, its tip of another colour.
            float droop = _kind is "wolf" ? -0.55f : 0.12f, thick = b.Tail * (_kind is "dog" ? 0.15f : 0.21f);
            // The drop grows with the square of the share, so the tail leaves the body level and
            // curves. For a wolf the tip, at share 1.12, is 0.56 behind the root and about 0.34
            // below it.
            Vector3 At(float share) => root + (new Vector3(0, droop * share, -1) * b.Tail * share);
            var tip = _kind is "fox" ? 0xfaf3e0 : _kind is "wolf" ? mane : Palette.Lighter(coat, 0.3f);
            // The tip begins at 0.78, before the coat's last ring at 0.8, and is a touch thicker,
            // so no gap shows between the colours.
            s.Tube(coat, 8, 1, (At(0), thick * 0.45f), (At(0.3f), thick * 0.85f), (At(0.6f), thick), (At(0.8f), thick * 0.82f))
                .Tube(tip, 8, 1, (At(0.78f), thick * 0.84f), (At(0.9f), thick * 0.6f), (At(1.12f), 0.004f));
        }
        else
        {
            var thick = MathF.Max(0.025f, b.Wide * 0.2f);
            s.Tube(coat, 6, 1, (root, thick * 1.2f), (root + new Vector3(0, -b.Tail * 0.25f, -b.Tail * 0.45f), thick * 1.1f),
                (root + new Vector3(0, -b.Tail * 0.3f, -b.Tail * 0.95f), thick * 0.7f));
        }
    }

    private void Harness(Shape s, float y, float end, Vector3 head, Vector3 nose, float skull)
    {
        uint cloth = Colour("saddle", 0xb23a2a), trim = 0xdba63f, leather = 0x4a3326;
        var wide = _build.Wide;
        // More than two riders sit on a saddle for each. The cloth under them all only covers the back: round the belly it would look like a barrel.
        var (isLong, edge) = (Seats > 2, end * 0.03f);
        // With four seats at size 1 the riders sit from 0.72 to -0.84, and the cloth runs from
        // 0.94 to -1. Otherwise it covers the middle 43 percent of the trunk's length, whatever
        // the number of seats.
        var (rear, front) = isLong ? (SeatAt(Seats - 1) - 0.16f, SeatAt(0) + 0.22f) : (-end * 0.43f, end * 0.43f);
        var (high, flatness, broad) = isLong ? (y + (wide * 0.45f), 0.64f, wide * 1.06f) : (y + 0.015f, 1.1f, wide);
        // Each trim straddles an end of the cloth by the same small margin and is slightly wider
        // than it, so it covers the edge.
        s.On("Bip001").Tube(cloth, 10, flatness, (new(0, high, rear + (edge / 3)), broad * 1.01f), (new(0, high, front - (edge / 3)), broad * 1.05f))
            .Tube(trim, 10, flatness, (new(0, high, rear - edge), broad * 1.02f), (new(0, high, rear + edge), broad * 1.03f))
            .Tube(trim, 10, flatness, (new(0, high, front - edge), broad * 1.06f), (new(0, high, front + edge), broad * 1.05f));
        for (var i = 0; i < (isLong ? Seats : 1); i++)
        {
            var z = isLong ? SeatAt(i) - 0.08f : 0;
            s.Body(leather, 8, 0.8f, new Ring(_build.Back - 0.02f, 0.17f, 0.26f, z + 0.05f), new Ring(_build.Back + 0.04f, 0.14f, 0.23f, z + 0.05f));
        }
        // The pommel stands before the first rider and the cantle behind the last. The single
        // saddle uses fixed places about the middle.
        var (pommel, cantle) = isLong ? (SeatAt(0) + 0.19f, SeatAt(Seats - 1) - 0.27f) : (0.27f, -0.19f);
        s.Body(leather, 7, 0.8f, new Ring(_build.Back, 0.15f, 0.05f, cantle), new Ring(_build.Back + 0.14f, 0.1f, 0.03f, cantle - 0.02f))
            .Bead(trim, new(0, _build.Back + 0.1f, pommel), 0.045f);
        // The noseband lies around three quarters of the way from head to nose, and the other band
        // round the brow.
        if (!HasRoundHead)
        {
            s.On("Bip001 Head").Tube(leather, 7, 1, (Vector3.Lerp(head, nose, 0.72f), skull * 0.6f), (Vector3.Lerp(head, nose, 0.78f), skull * 0.57f))
                .Tube(leather, 7, 1, (head + new Vector3(0, 0, skull * 0.15f), skull * 0.9f), (head + new Vector3(0, 0, skull * 0.3f), skull * 0.87f))
                .Bead(Colour("saddle", 0xb23a2a), head + new Vector3(0, skull * 0.85f, skull * 0.35f), 0.04f);
        }
        if (_options.ContainsKey("packs"))
        {
            s.On("Bip001 Pelvis").Both(side => s.Box(0xb98a4a, new(wide + 0.16f, y - 0.2f, -end * 0.6f), new(0.34f, 0.5f, 0.56f))
                .Ball(0xe6d6ae, new(wide + 0.1f, y + 0.4f, -end * 0.6f), new(0.2f, 0.15f, 0.3f)));
        }
        if (_options.ContainsKey("armour"))
        {
            var metal = Colour("armour", 0x8f9aa2);
            s.On("Bip001 Spine1").Tube(metal, 10, 1.1f, (new(0, y + 0.01f, end * 0.5f), wide * 1.08f), (new(0, y + 0.01f, end * 0.95f), wide * 0.95f))
                .On("Bip001 Pelvis").Tube(metal, 10, 1.1f, (new(0, y + 0.02f, -end * 0.98f), wide * 0.86f), (new(0, y + 0.02f, -end * 0.5f), wide * 1.06f));
            s.On("Bip001 Head").Tube(metal, 6, 0.5f, (head + new Vector3(0, skull * 0.7f, 0), skull * 0.55f),
                (Vector3.Lerp(head, nose, 0.6f) + new Vector3(0, skull * 0.5f, 0), skull * 0.35f));
        }
    }

    /// <summary>
    /// Each pose maps t from 0 to 1 onto a Stance. Looped states use whole numbers of waves, so the
    /// last frame equals the first. Most others return to rest, but some hand a posture on:
    /// floatingup ends with a roll of 50 and a lift of 0.6, where floatingloop begins, and
    /// hitground holds the roll of 84 from which standup starts. A change to one side of such a
    /// pair needs the same on the other, or the animal jumps.
    /// </summary>
    private AnimationState[] States() =>
    [
        State("idle", 3, true, t => new() { Nod = 3 * Wave(t), Sway = 12 * Wave(t * 2), Breathe = 0.6f * Wave(t) }),
        State("standby", 3.5f, true, t => new() { Nod = (t is > 0.2f and < 0.7f ? 34 * Hump((t - 0.2f) / 0.5f) : 0) + (2 * Wave(t)), Sway = 18 * Wave(t * 3) }),
        State("walk", 1.1f, true, t => Steps(t, 20, [0, 0.5f, 0.75f, 0.25f], 26) with { Nod = 3 * Wave(t * 2) }),
        State("run", 0.52f, true, t => Steps(t, 44, [0.08f, 0.55f, 0, 0.47f], 70) with { Pitch = 6 * Wave(t + 0.1f), Lift = 0.1f * MathF.Max(0, Wave(t + 0.3f)),
            Nod = -7 * Wave(t + 0.1f), Sway = 8 * Wave(t), Tail = 38 }),
        State("fight_idle", 1.6f, true, t => new() { Nod = 8 + (3 * Wave(t)), Sway = 14 * Wave(t * 2), Crouch = 10 }),
        State("attack01", 0.8f, false,
            t => new() { Pitch = (-16 * Hump(t / 0.45f)) + (12 * Hump((t - 0.35f) / 0.5f)), Nod = (-24 * Hump(t / 0.4f)) + (30 * Hump((t - 0.3f) / 0.5f)),
                Forward = 0.45f * Hump(t), Reach = 36 * Hump((t - 0.2f) / 0.6f) }),
        State("attack02", 1, false, t => new() { Pitch = -34 * Hump(t / 0.7f), Reach = 70 * Hump(t / 0.7f), Forward = 0.6f * Hump(t), Nod = 10 * Hump(t) }),
        State("skill01", 1.1f, false,
            t => new() { Pitch = -10 * Hump(t), Lift = 0.9f * Hump((t - 0.2f) / 0.5f), Reach = 60 * Hump((t - 0.15f) / 0.6f), Forward = 0.8f * Hump(t) }),
        State("upgrade", 1.8f, false,
            t => new() { Pitch = -28 * Hump(t), Reach = (64 + (16 * Wave(t * 4))) * Hump(t), Nod = 24 * Hump(t), Sway = 20 * Wave(t * 2) }),
        State("appear", 1, false, t => new() { Pitch = -20 * Hump(t), Reach = 40 * Hump(t), Lift = 0.4f * Hump(t / 0.6f) }),
        State("hitfront", 0.4f, false, t => new() { Pitch = -10 * Hump(t), Nod = -20 * Hump(t) }),
        State("hitback", 0.4f, false, t => new() { Pitch = 8 * Hump(t), Nod = 16 * Hump(t) }),
        State("hitground", 0.4f, false, t => new() { Roll = 84, Lift = 0.06f * Hump(t) }),
        State("floatingup", 0.5f, false, t => new() { Roll = 50 * t, Lift = 0.6f * t, Reach = 20 }),
        State("floatingloop", 0.6f, true, t => new() { Roll = 50 + (6 * Wave(t)), Lift = 0.6f, Reach = 20 + (10 * Wave(t)) }),
        State("standup", 0.9f, false, t => new() { Roll = 84 * (1 - t) * (1 - t), Crouch = 40 * Hump(t) }),
        State("dizziness", 1.6f, true, t => new() { Roll = 6 * Wave(t), Nod = 20 + (8 * Wave(t * 2)), Crouch = 14 }),
        State("die", 1.1f, false,
            t => new() { Roll = 88 * MathF.Min(1, t / 0.6f) * MathF.Min(1, t / 0.6f), Nod = 10 * MathF.Min(1, t * 2), Crouch = 24 * Hump(t / 0.7f) }),
    ];

    /// <summary>
    /// One full swing while t runs from 0 to 1, starting at zero; a whole factor before t keeps a
    /// loop closed.
    /// </summary>
    private static float Wave(float t) => MathF.Sin(t * MathF.Tau);

    /// <summary>
    /// A single push that is zero at both ends and outside them, so it can be shifted and squeezed:
    /// Hump((t - 0.35f) / 0.5f) acts from 0.35 to 0.85 and leaves the rest alone.
    /// </summary>
    private static float Hump(float t) => t is > 0 and < 1 ? MathF.Sin(t * MathF.PI) : 0;

    /// <summary>A posture: angles in degrees, places in metres.</summary>
    private record struct Stance
    {
        /// <summary>
        /// Zero everywhere is the standing animal. A negative Pitch raises the chest, a positive
        /// Nod lowers the head, and Lift is the height of the lowest point above the ground, not of
        /// the body.
        /// </summary>
        public float Pitch, Roll, Nod, Sway, Breathe, Crouch, Lift, Forward, Tail;

        /// <summary>Front legs raised forwards.</summary>
        public float Reach;

        /// <summary>Swing and bend of each leg.</summary>
        public (float Swing, float Bend)[]? Legs;
    }

    /// <summary>Legs that walk: each has its own moment in the cycle.</summary>
    private static Stance Steps(float t, float swing, float[] moments, float bend) => new()
    {
        Legs = [.. moments.Select(moment => (swing * MathF.Cos((t + moment) * MathF.Tau), bend * MathF.Max(0, MathF.Sin((t + moment) * MathF.Tau))))],
    };

    private AnimationState State(string name, float length, bool loop, Func<float, Stance> pose)
    {
        // A clip always has at least one step, and so at least two poses.
        int frames = Math.Max(1, (int)MathF.Round(length * AnimationClip.DefaultRate)), count = _bones.Bones.Count;
        // One pose more than there are steps, because both ends are stored. The bones of a frame
        // lie together, so bone b of frame f is at f * count + b.
        var poses = new BonePose[(frames + 1) * count];
        for (var frame = 0; frame <= frames; frame++)
        {
            Solve(pose(frame / (float)frames), poses.AsSpan(frame * count, count));
        }
        // Only the first bone has a track for its position. Ground moves that bone alone, so the
        // others need no more than their rotation.
        BoneTrack[] tracks =
            [.. _bones.Bones.Select((bone, i) => new BoneTrack(bone.Name, i == 0 ? BoneChannels.Position | BoneChannels.Rotation : BoneChannels.Rotation))];
        return new(name, new(name, length, loop, tracks, poses));
    }

    /// <summary>
    /// Starts from the rest posture, turns the bones by the stance and leaves it to Ground to set
    /// the height.
    /// </summary>
    private void Solve(Stance stance, Span<BonePose> bones)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            (_, var parent, var at, _) = _bones.Bones[i];
            bones[i] = new(parent < 0 ? at : at - _bones.Bones[parent].At, Quaternion.Identity, Vector3.One);
        }
        // Sets the rotation instead of adding to it, so a second call for the same bone would wipe
        // out the first. The span is passed in because a local function can't capture it.
        void Turn(Span<BonePose> all, string bone, float pitch, float yaw = 0, float roll = 0) =>
            all[_bones.IndexOf(bone)].Rotation = Geometry.Rotation(pitch, yaw, roll);
        Turn(bones, "Bip001", stance.Pitch, 0, stance.Roll);
        Turn(bones, "Bip001 Spine1", stance.Breathe);
        // The three shares add up to 1.1, so a Nod of 30 turns the head 33 degrees against the
        // chest, spread along the neck.
        Turn(bones, "Bip001 Neck", stance.Nod * 0.5f);
        Turn(bones, "Bip001 Neck1", stance.Nod * 0.3f);
        Turn(bones, "Bip001 Head", stance.Nod * 0.3f);
        Turn(bones, "Tail1", stance.Tail, stance.Sway);
        Turn(bones, "Tail2", stance.Tail * 0.3f, stance.Sway * 0.8f);
        var leg = 0;
        foreach ((var name, _, var z) in Legs)
        {
            (var swing, var bend) = stance.Legs?[leg] ?? (0, 0);
            var front = z > 0;
            // Hind legs turn against the body's pitch: when it rears by -34 they turn back by 30.6
            // and stay nearly upright. Front legs are raised by Reach and fold at the knee by nine
            // tenths of it.
            float up = front ? stance.Reach : stance.Pitch * 0.9f, fold = front ? stance.Reach * 0.9f : 0;
            Turn(bones, name + "1", -swing - up - (stance.Crouch * 0.5f));
            // Crouch enters the three joints as -0.5, +1 and -0.5, which cancel out, so the leg
            // gets shorter while the foot keeps its angle.
            Turn(bones, name + "2", bend + fold + stance.Crouch);
            Turn(bones, name + "3", (bend * 0.3f) - (stance.Crouch * 0.5f));
            leg++;
        }
        // Has to come last, as the lowest point depends on all the rotations above.
        Ground(bones, stance);
    }

    /// <summary>
    /// Works out where each bone ends up and shifts the whole animal so that its lowest point rests
    /// on the ground, whether it stands, rears or lies on its side.
    /// </summary>
    private void Ground(Span<BonePose> bones, Stance stance)
    {
        Span<Matrix4x4> places = stackalloc Matrix4x4[bones.Length];
        var lowest = float.MaxValue;
        for (var i = 0; i < bones.Length; i++)
        {
            (var name, var parent, var at, _) = _bones.Bones[i];
            var own = Matrix4x4.CreateFromQuaternion(bones[i].Rotation) * Matrix4x4.CreateTranslation(bones[i].Position);
            // Uses the parent's finished place, which is there because parents precede their
            // children in the skeleton.
            places[i] = parent < 0 ? own : own * places[parent];
            // NaN marks bones that don't count. Body and head count with the half width of the
            // trunk as their radius, so a fallen animal lies on its flank and does not sink in to
            // its spine.
            var reach = name.EndsWith('3') ? 0 : name is "Bip001" or "Bip001 Head" ? _build.Wide : float.NaN;
            // The point that is on the ground under the ankle in the rest posture, carried along
            // by the bone's rotation.
            Vector3 sole = name.EndsWith('3') ? new(0, -at.Y, 0) : default;
            lowest = float.IsNaN(reach) ? lowest : MathF.Min(lowest, Vector3.Transform(sole, places[i]).Y - reach);
        }
        // If a crouch leaves the lowest sole at 0.05, the root goes down by 0.05. Lift is added
        // afterwards, so a leap of 0.9 clears the ground by that much whatever the legs do.
        bones[0].Position += new Vector3(0, stance.Lift - lowest, stance.Forward);
    }
}
