using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// Effects written down as text: a name (or several) below Prefab/, then a line for each part of it:
/// <code>
/// effect SkillItem/hit_effect_1
/// glow at=0,1,0 burst=14 life=0.3 size=0.4 speed=4 from=fff0b0 to=ff600000 look=Streak    light that is thrown about
/// smoke rate=20 ...                                                                       dust, leaves: what covers instead of shining
/// swing at=0,1,0 arc=-90,100 tilt=20 reach=1.6 time=0.16 width=0.5 from=... to=...        the light behind a blade
/// group Fx_Fence_open off                                                                 what follows goes below a node of this name, switched off
/// solid Cube at=0,1,0 size=8,3,1 trigger=yes                                              a box that bodies meet, on the node itself or on one of that name
/// scenery flag_red at=2,0,0                                                               a thing from the maps
/// thing ring at=0,0,0 size=1 colour=ff8040c0 solid=no                                     a shape, lit by itself or solid
/// thing crescent time=0.3 wait=0.1 from=0.6 spin=120 go=0,0,2                             the same, or one of the Gleams, as a Flourish
/// thing crescent time=0.6 go=0,0,4 even=yes strikes=2,2,1                                 with a box of this size whose touch is a hit
/// ball at=0,1,0 size=0.4                                                                  a sphere of this radius whose touch is a hit
/// with TarvoAnimateCurve Keys=0,14;0.3,26                                                 for shots: seconds, and metres a second by then
/// ... times=6 every=0.05 step=0,0,1 round=60                                              any part several times: later, further, turned
/// with TarvoDelayShowFx delayShowTime=0.4                                                 a behaviour and its fields, on the group (or the effect);
/// "," is a blank
/// </code>
/// Behaviours that delay act on the group's first part; "with TarvoDissolveController" and "with TarvoUVController" on the last part before them.
/// An effect with many particles also gets a lighter form, "_di", with half of them.
/// Particles stop after "for" seconds (0.1 with a burst), or never with loop=yes. Turn gives pitch, yaw and roll; all other words
/// are fields of the particle system by name.
/// </summary>
internal static class EffectSheet
{
    private static readonly Dictionary<string, string> s_fields = new()
    {
        ["burst"] = "Burst",
        ["rate"] = "Rate",
        ["life"] = "Life",
        ["size"] = "StartSize",
        ["speed"] = "StartSpeed",
        ["from"] = "StartColor",
        ["to"] = "EndColor",
        ["for"] = "Duration",
        ["grow"] = "EndSize",
        ["loop"] = "Loop",
        ["wait"] = "Delay",
    };

    private static readonly Dictionary<string, Func<uint, Shape>> s_shapes = new()
    {
        ["ring"] = colour => Ring(colour, 0.88f, 1),
        ["disc"] = colour => Ring(colour, 0, 1),
        ["square"] = colour => new Shape().Face(colour, new(-0.5f, 0.03f, 0), new(-0.5f, 0.03f, 1), new(0.5f, 0.03f, 1), new(0.5f, 0.03f, 0)),
        ["star"] = Star,
        ["blossom"] = Blossom,
        ["shot"] = colour => new Shape().Tube(colour, 6, 1, (new(0, 0, -0.5f), 0.01f), (new(0, 0, 0.2f), 0.09f), (new(0, 0, 0.45f), 0.01f)),
        ["dart"] = colour => new Shape().Tube(colour, 5, 1, (new(0, 0, -0.45f), 0.015f), (new(0, 0, 0.35f), 0.015f))
            .Tube(0xc3ccd2, 4, 1, (new(0, 0, 0.35f), 0.04f), (new(0, 0, 0.5f), 0.002f)),
        ["crystal"] = colour => new Shape().Tube(colour, 5, 1, (new(0, -0.2f, 0), 0.3f), (new(0, 0.9f, 0), 0.22f), (new(0.05f, 1.6f, 0), 0.01f)),
        ["dome"] = colour => new Shape().Ball(colour, default, Vector3.One, 6, 10),
        ["sheet"] = colour => new Shape().Sheet(colour, new(-0.5f, 0, 0), new(-0.5f, 1, 0), new(0.5f, 1, 0), new(0.5f, 0, 0)),
        ["bar"] = colour => new Shape().Tube(colour, 6, 1, (new(-0.5f, 0, 0), 0.04f), (new(0.5f, 0, 0), 0.04f)),
    };

    public static IEnumerable<(string Name, ModelFile Model)> Read(string file)
    {
        List<(string, ModelFile)> effects = [];
        ModelFile? model = null;
        int number = 0, group = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            var words = text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words is ["effect", .. string[] names])
                {
                    model = new();
                    model.Materials.AddRange([new("Tarvo/Glow"), new("Tarvo/Smoke"), new(Assembly.Solid)]);
                    Assembly.Add(model, "effect", -1);
                    effects.AddRange(names.Select(name => (name, model)));
                    group = 0;
                }
                else if (words is ["group", string child, .. string[] state] && model != null)
                {
                    group = Assembly.Add(model, child, 0);
                    model.Nodes[group].IsActive = state is not ["off"];
                }
                else if (words is ["with", string kind, .. string[] fields] && model != null)
                {
                    AddBehaviour(model, group, kind, fields);
                }
                else if (words.Length > 0)
                {
                    foreach (var part in Repeat(words))
                    {
                        AddPart(model ?? throw new InvalidDataException("a part stands before the first effect"), group, part);
                    }
                }
            }
            catch (Exception e) when (e is FormatException or InvalidDataException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{Path.GetFileName(file)}({number}): {e.Message}", e);
            }
        }
        return effects;
    }

    private static IEnumerable<string[]> Repeat(string[] words)
    {
        string Option(string name, string usual) =>
            words.FirstOrDefault(word => word.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..] ?? usual;
        if (Option("times", "") is not { Length: > 0 } times)
        {
            return [words];
        }
        string[] same = [.. words.Where(word => word.Split('=')[0] is not ("times" or "every" or "step" or "round" or "at" or "turn" or "wait"))];
        var turn = Vector(Option("turn", words[0] is "glow" or "smoke" ? "-90,0,0" : "0"));
        return Enumerable.Range(0, (int)Number(times)).Select(string[] (i) =>
        {
            float round = Number(Option("round", "0")) * i, wait = Number(Option("wait", "0")) + (Number(Option("every", "0")) * i);
            var at = Vector3.Transform(Vector(Option("at", "0")) + (Vector(Option("step", "0")) * i), Geometry.Rotation(0, round, 0));
            return [.. same, $"at={Text(at, ',')}", $"turn={Text(turn with { Y = turn.Y + round }, ',')}", $"wait={Text(wait)}"];
        });
    }

    private static void AddBehaviour(ModelFile model, int group, string kind, string[] words)
    {
        var type = typeof(Client.BaseUI).Assembly.GetType("Client." + kind) ?? typeof(Node).Assembly.GetType("Engine." + kind)
            ?? throw new InvalidDataException($"there is no behaviour '{kind}'");
        (string, string)[] fields = [.. words.Select(word => word.Split('=', 2)).Select(pair => (pair[0], pair[1].Replace(',', ' ')))];
        var sample = (Component)Activator.CreateInstance(type)!;
        if (Array.Find(fields, field => !ComponentFields.TrySet(sample, field.Item1, field.Item2)) is (string name, string value))
        {
            throw new InvalidDataException($"{kind} has no '{name}' that could be '{value}'");
        }
        var node = kind is "TarvoDissolveController" or "TarvoUVController" ? model.Nodes[^1] : model.Nodes[group];
        node.Components.Add((kind, fields));
        if (kind == "TarvoDissolveController")
        {
            node.Materials = [model.Materials.Count];
            model.Materials.Add(new("Tarvo/Dissolve"));
        }
    }

    /// <summary>The effects of a file that are heavy, with half their particles.</summary>
    public static IEnumerable<(string Name, ModelFile Model)> ReadLighter(string file)
    {
        const int Heavy = 30;
        foreach (var effect in Read(file).Where(effect => !effect.Name.EndsWith("_di", StringComparison.Ordinal))
            .GroupBy(effect => effect.Model, effect => effect.Name))
        {
            float amount = 0;
            foreach (var fields in effect.Key.Nodes.SelectMany(node => node.Components).Where(part => part.Class == "ParticleSystem")
                .Select(part => part.Fields))
            {
                foreach (ref var field in fields.AsSpan())
                {
                    if (field.Field is "Burst" or "Rate")
                    {
                        amount += Number(field.Value);
                        field.Value = Text(MathF.Ceiling(Number(field.Value) / 2));
                    }
                }
            }
            foreach (var name in amount >= Heavy ? effect : Enumerable.Empty<string>())
            {
                yield return (name + "_di", effect.Key);
            }
        }
    }

    private static void AddPart(ModelFile model, int group, string[] words)
    {
        var named = words.Length > 1 && !words[1].Contains('=');
        var bare = named ? 2 : 1;
        var options = words.Skip(bare).Select(word => word.Split('=', 2))
            .ToDictionary(pair => pair[0], pair => pair.Length == 2 ? pair[1] : throw new InvalidDataException($"'{pair[0]}' has no value"));
        string Take(string name, string usual) => options.Remove(name, out var value) ? value : usual;
        if (words[0] == "solid" && !named)
        {
            AddSolid(model.Nodes[group], Take("at", "0,0,0"), Take("size", "1"), Take("trigger", "no"));
            return;
        }
        var node = Assembly.Add(model, named ? words[1] : words[0], group, Vector(Take("at", "0,0,0")));
        switch (words[0])
        {
            case "glow" or "smoke":
                model.Nodes[node].Rotation = Geometry.Rotation(Vector(Take("turn", "-90,0,0")));
                model.Nodes[node].Materials = [words[0] == "glow" ? 0 : 1];
                model.Nodes[node].Components.Add(("ParticleSystem", Fields(options)));
                break;
            case "swing":
                float[] arc = [.. Take("arc", "-90,100").Split(',').Select(Number)];
                var tilt = Take("tilt", "0");
                model.Nodes[node].Rotation = Geometry.Rotation(0, 0, Number(tilt));
                var arm = Assembly.Add(model, "arm", node);
                model.Nodes[arm].Components.Add(("Swing",
                    [("From", $"0 {Text(arc[0])} 0"), ("To", $"0 {Text(arc[1])} 0"), ("Seconds", Take("time", "0.18")), ("Delay", Take("wait", "0"))]));
                var tip = Assembly.Add(model, "tip", arm, new(0, 0, Number(Take("reach", "1.5"))));
                model.Nodes[tip].Materials = [1];
                model.Nodes[tip].Components.Add(("TrailRenderer",
                    [("Time", Take("life", "0.2")), ("StartWidth", Take("width", "0.5")), ("StartColor", Take("from", "fff4d4e0")),
                        ("EndColor", Take("to", "ffa84000"))]));
                break;
            case "solid":
                AddSolid(model.Nodes[node], "0,0,0", Take("size", "1"), Take("trigger", "no"));
                break;
            case "scenery":
                model.Nodes[node].Rotation = Geometry.Rotation(Vector(Take("turn", "0,0,0")));
                model.Nodes[node].Scale = Vector(Take("size", "1"));
                model.Nodes[node].Mesh = model.Add(Scenery.Find(words[1])().ToMesh(words[1]));
                model.Nodes[node].Materials = [2];
                if (words[1].StartsWith("flag_", StringComparison.Ordinal))
                {
                    // A gate's are taller than the hero who fights in front of it.
                    MapRecipe.LetFade(model.Nodes[node]);
                }
                break;
            case "ball":
                model.Nodes[node].Components.Add(("CapsuleCollider", [("Radius", Take("size", "0.5")), ("Height", "0"), ("IsTrigger", "yes")]));
                break;
            case "thing":
                AddThing(model, node, words[1], Take);
                break;
            default:
                throw new InvalidDataException($"there is no kind of part '{words[0]}'");
        }
        if (words[0] is not ("glow" or "smoke") && options.Count > 0)
        {
            throw new InvalidDataException($"'{options.First().Key}' means nothing here");
        }
    }

    private static void AddThing(ModelFile model, int node, string name, Func<string, string, string> take)
    {
        var hex = take("colour", "fff0c0c0");
        uint colour = Figure.Colour(hex.Length == 8 ? hex[..6] : hex),
            alpha = hex.Length == 8 ? uint.Parse(hex[6..], NumberStyles.HexNumber, CultureInfo.InvariantCulture) : 255;
        model.Nodes[node].Rotation = Geometry.Rotation(Vector(take("turn", "0,0,0")));
        model.Nodes[node].Scale = Vector(take("size", "1"));
        (var spin, var wait) = (take("spin", "0"), take("wait", "0"));
        if (take("time", "") is { Length: > 0 } time)
        {
            node = Assembly.Add(model, "flourish", node);
            model.Nodes[node].Components.Add(("Flourish",
            [
                ("Seconds", time), ("Delay", wait), ("Spin", spin), ("Rise", take("rise", "1")), ("Hold", take("hold", "0.35")), ("Even", take("even", "no")),
                ("From", Text(Vector(take("from", "1")), ' ')), ("To", Text(Vector(take("to", "1")), ' ')), ("Way", Text(Vector(take("go", "0")), ' ')),
            ]));
        }
        else if (spin != "0")
        {
            model.Nodes[node].Components.Add(("Swing", [("To", $"0 {Text(Number(spin) * 60)} 0"), ("Seconds", "60")]));
        }
        if (take("strikes", "") is { Length: > 0 } box)
        {
            AddSolid(model.Nodes[node], "0,0,0.5", box, "yes");
        }
        model.Nodes[node].Mesh = model.Add(Gleams.Make(name, colour, alpha)
            ?? (s_shapes.GetValueOrDefault(name) ?? throw new InvalidDataException($"there is no shape '{name}'"))(colour).Veil(alpha).ToMesh(name));
        model.Nodes[node].Materials = [take("solid", "no") == "yes" ? 2 : 1];
    }

    private static void AddSolid(ModelNode node, string at, string size, string trigger) =>
        node.Components.Add(("BoxCollider", [("Center", at.Replace(',', ' ')), ("Size", size.Replace(',', ' ')), ("IsTrigger", trigger)]));

    private static (string, string)[] Fields(Dictionary<string, string> options)
    {
        var burst = options.ContainsKey("burst");
        options.TryAdd("rate", burst ? "0" : "20");
        options.TryAdd("loop", burst ? "no" : options.ContainsKey("for") ? "no" : "yes");
        options.TryAdd("for", burst ? "0.1" : "2");
        foreach (var name in options.Keys)
        {
            var field = s_fields.GetValueOrDefault(name, name);
            if (typeof(ParticleSystem).GetField(field,
                System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.IgnoreCase) is not { } known
                || !ComponentFields.TryConvert(options[name], known.FieldType, out _))
            {
                throw new InvalidDataException($"particles have no '{name}' that could be '{options[name]}'");
            }
        }
        return [.. options.Select(option => (s_fields.GetValueOrDefault(option.Key, option.Key), option.Value))];
    }

    private static Shape Ring(uint colour, float inside, float outside)
    {
        var shape = new Shape();
        const int Sides = 28;
        for (var i = 0; i < Sides; i++)
        {
            float a = i * MathF.Tau / Sides, b = (i + 1) * MathF.Tau / Sides;
            Vector3 At(float angle, float radius) => new(MathF.Cos(angle) * radius, 0.03f, MathF.Sin(angle) * radius);
            shape.Face(colour, At(a, inside), At(b, inside), At(b, outside), At(a, outside));
        }
        return shape;
    }

    /// <summary>An open lotus whose heart is level with the ground.</summary>
    private static Shape Blossom(uint colour)
    {
        const int Petals = 20;
        var shape = new Shape().Ball(0xe8c866, new(0, -0.05f, 0), new(0.46f, 0.06f, 0.46f), 4, 12);
        for (var i = 0; i < Petals; i++)
        {
            var isInner = i % 2 == 0;
            shape.Placed(new(0, -0.1f, 0), new(isInner ? -17 : -3, i * 360f / Petals, 0), () =>
                shape.Ball(isInner ? 0xfbdce2 : colour, new(0, 0, isInner ? 0.46f : 0.6f), new(0.16f, 0.035f, 0.3f)));
        }
        return shape;
    }

    /// <summary>Two triangles over each other, in a ring.</summary>
    private static Shape Star(uint colour)
    {
        var shape = Ring(colour, 0.92f, 1);
        for (var side = 0; side < 6; side++)
        {
            float a = side * MathF.Tau / 6, b = (side + 2) * MathF.Tau / 6;
            shape.Tube(colour, 4, 0.2f, (new(MathF.Cos(a) * 0.92f, 0.03f, MathF.Sin(a) * 0.92f), 0.035f),
                (new(MathF.Cos(b) * 0.92f, 0.03f, MathF.Sin(b) * 0.92f), 0.035f));
        }
        return shape;
    }

    private static Vector3 Vector(string text)
    {
        float[] numbers = [.. text.Split(',').Select(Number)];
        return numbers.Length == 1 ? new(numbers[0]) : new(numbers[0], numbers[1], numbers[2]);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static string Text(Vector3 vector, char between) => string.Join(between, Text(vector.X), Text(vector.Y), Text(vector.Z));

    private static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
}
