using System.Globalization;

namespace ContentBuilder;

/// <summary>Puts shapes into model files, with the nodes and components that the game looks for.</summary>
internal static class Assembly
{
    public const string Solid = "Tarvo/Solid";

    /// <summary>A person with what its hands hold.</summary>
    public static ModelFile Person(Figure figure)
    {
        string height = Text(1.8f * figure.Size), middle = $"0 {Text(0.9f * figure.Size)} 0";
        var model = Creature(figure.Shape, figure.Name, figure.Bones, figure.Size, 0.42f,
            [("CharacterController", [("Center", middle), ("Radius", "0.35"), ("Height", height)]),
                ("BoxCollider", [("Center", middle), ("Size", $"0.9 {height} 0.9"), ("IsTrigger", "yes")])]);
        model.Materials[0] = Painted();
        // Whoever has shorter legs stands lower than his movements say.
        model.Nodes[model.Nodes.FindIndex(n => n.Name == "Root_node")].Position = new(0, figure.Lift * figure.Size, 0);
        foreach ((var hand, var weapon) in ((string, string)[])[("weaponNodeRight", figure.Right), ("weaponNodeLeft", figure.Left)])
        {
            var node = model.Nodes.FindIndex(n => n.Name == hand);
            // Weapons point along +y; in a hanging hand they point ahead.
            model.Nodes[node].Rotation = Geometry.Rotation(90, 0, 0);
            if (weapon.Length > 0)
            {
                var held = Add(model, weapon, node);
                model.Nodes[held].Mesh = model.Add(Weapons.Make(weapon).ToMesh(weapon));
                model.Nodes[held].Materials = [0];
            }
        }
        return model;
    }

    /// <summary>
    /// Something alive: the skin on its bones, a blob shadow, and what lets it walk and be clicked. Its bones carry its size:
    /// the scale of the model itself is the game's to set.
    /// </summary>
    public static ModelFile Creature(Shape shape, string name, Skeleton bones, float size, float shadow, (string, (string, string)[])[] components)
    {
        var model = Start(out var root);
        var skin = Add(model, "MeshRenderer", root);
        model.Nodes[skin].Mesh = model.Add(shape.ToMesh(name));
        model.Nodes[skin].Materials = [0];
        if (shadow > 0)
        {
            Shadow(model, root, shadow * size);
        }
        var body = Add(model, "Root_node", root);
        model.Nodes[body].Scale = new(size);
        foreach ((var bone, var parent, var at, _) in bones.Bones)
        {
            Add(model, bone, parent < 0 ? body : body + 1 + parent, parent < 0 ? at : at - bones.Bones[parent].At);
        }
        model.Nodes[root].Components.Add(("Animator", []));
        model.Nodes[root].Components.AddRange(components);
        if (Array.Exists(components, component => component.Item1 == "CharacterController"))
        {
            // Enemies' blows carry them no further than this.
            var room = model.Nodes[Add(model, "SkillCollider", root, new(0, 0.9f, 0))];
            room.Layer = "SkillBlock";
            room.Components.Add(("CapsuleCollider", [("Radius", "0.85"), ("Height", "2"), ("IsTrigger", "yes")]));
        }
        return model;
    }

    /// <summary>A thing that does not bend: a weapon, a house, a tree.</summary>
    public static ModelFile Thing(Shape shape, string name, bool solid = false)
    {
        var model = Start(out var root);
        model.Nodes[root].Mesh = model.Add(shape.ToMesh(name));
        model.Nodes[root].Materials = [0];
        if (solid && shape.ToSolid(name) is { } body)
        {
            model.Nodes[root].Solid = model.Add(body);
            model.Nodes[root].Layer = "Building";
        }
        return model;
    }

    /// <summary>A blade leaves light behind it when it is swung.</summary>
    public static ModelFile Weapon(Shape shape, string name)
    {
        var model = Thing(shape, name);
        model.Materials[0] = Painted();
        if (Weapons.Cuts(name))
        {
            float length = model.Meshes[0].Bounds.Max.Y, width = MathF.Min(length * 0.4f, 0.5f);
            var edge = Add(model, "trail", 0, new(0, length - (width / 2), 0));
            model.Nodes[edge].Components.Add(("TrailRenderer",
                [("Time", "0.16"), ("LeastSpeed", "13"), ("StartWidth", FormattableString.Invariant($"{width}")), ("StartColor", "fff0c8b0"),
                    ("EndColor", "ffa84000")]));
        }
        if (Weapons.GleamOf(name) is var (colour, strength))
        {
            var (bounds, width) = (model.Meshes[0].Bounds, 0.3f + (0.5f * strength));
            var gleam = Add(model, "gleam", 0, new(0, bounds.Min.Y, 0));
            model.Nodes[gleam].Rotation = Geometry.Rotation(-90, 0, 0);
            model.Nodes[gleam].Scale = new(width, width, bounds.Size.Y * 1.15f);
            model.Nodes[gleam].Mesh = model.Add(Gleams.Make("beam", colour, (uint)(150 * strength))!);
            model.Nodes[gleam].Materials = [model.Materials.Count];
            model.Materials.Add(new("Tarvo/Glow"));
        }
        return model;
    }

    public static int Add(ModelFile model, string name, int parent, Vector3 at = default)
    {
        model.Nodes.Add(new() { Name = name, Parent = parent, Position = at });
        return model.Nodes.Count - 1;
    }

    /// <summary>Puts a copy of another model's tree below a node.</summary>
    public static void Graft(ModelFile model, ModelFile other, int parent)
    {
        var first = model.Nodes.Count;
        foreach (var node in other.Nodes)
        {
            var copy = Add(model, node.Name, node.Parent < 0 ? parent : first + node.Parent, node.Position);
            model.Nodes[copy].Rotation = node.Rotation;
            model.Nodes[copy].Scale = node.Scale;
            model.Nodes[copy].IsActive = node.IsActive;
            model.Nodes[copy].Components = node.Components;
            model.Nodes[copy].Mesh = node.Mesh < 0 ? -1 : model.Add(other.Meshes[node.Mesh]);
            model.Nodes[copy].Materials = [.. node.Materials.Select(material => Find(other.Materials[material].Shader))];
        }

        int Find(string shader)
        {
            var known = model.Materials.FindIndex(material => material.Shader == shader);
            if (known < 0)
            {
                model.Materials.Add(new(shader));
            }
            return known < 0 ? model.Materials.Count - 1 : known;
        }
    }

    /// <summary>The soft dark spot under a figure, above the stones of a pavement.</summary>
    public static void Shadow(ModelFile model, int parent, float radius)
    {
        var plane = Add(model, "plane", parent, new(0, 0.1f, 0));
        model.Nodes[plane].Components.Add(("ShadowSpot", [("Radius", Text(radius * 1.25f))]));
    }

    private static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);

    private static ModelFile Start(out int root)
    {
        var model = new ModelFile();
        model.Materials.Add(new(Solid));
        root = Add(model, "model", -1);
        return model;
    }

    /// <summary>What all people and arms wear.</summary>
    public static Material Painted()
    {
        var material = new Material(Solid, SharedPictures.Named(FigurePicture.Name));
        material.SetVector("_TintColor", new(FigurePicture.Light, FigurePicture.Light, FigurePicture.Light, 1));
        return material;
    }
}
