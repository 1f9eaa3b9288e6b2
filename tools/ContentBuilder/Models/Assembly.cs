using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Puts shapes into model files, with the nodes and components that the game looks for.</summary>
internal static class Assembly
{
    public const string Solid = "Tarvo/Solid";

    /// <summary>A person: the skin on its bones, a blob shadow, and what lets it walk and be clicked.</summary>
    public static ModelFile Person(Figure figure)
    {
        ModelFile model = Start(figure.Size, out int root);
        int skin = Add(model, "MeshRenderer", root);
        model.Nodes[skin].Mesh = model.Add(figure.Shape.ToMesh(figure.Name));
        model.Nodes[skin].Materials = [0];
        Shadow(model, root, 0.42f);
        int body = Add(model, "Root_node", root);
        List<(string Weapon, int Hand)> held = [];
        foreach ((string bone, int parent, Vector3 at, _) in Humans.Skeleton.Bones)
        {
            int node = Add(model, bone, parent < 0 ? body : body + 1 + parent, parent < 0 ? at : at - Humans.Skeleton.Bones[parent].At);
            if (bone.StartsWith("weaponNode", StringComparison.Ordinal))
            {
                // Weapons point along +y; in a hanging hand they point ahead.
                model.Nodes[node].Rotation = Geometry.Rotation(90, 0, 0);
                string weapon = bone.EndsWith("Right", StringComparison.Ordinal) ? figure.Right : figure.Left;
                if (weapon.Length > 0)
                {
                    held.Add((weapon, node));
                }
            }
        }
        foreach ((string weapon, int hand) in held)
        {
            int node = Add(model, weapon, hand);
            model.Nodes[node].Mesh = model.Add(Weapons.Make(weapon).ToMesh(weapon));
            model.Nodes[node].Materials = [0];
        }
        model.Nodes[root].Components.AddRange(
        [
            ("Animator", []), ("CharacterController", [("Center", "0 0.9 0"), ("Radius", "0.35"), ("Height", "1.8")]),
            ("BoxCollider", [("Center", "0 0.9 0"), ("Size", "0.9 1.8 0.9"), ("IsTrigger", "yes")]),
        ]);
        return model;
    }

    /// <summary>A thing that does not bend: a weapon, a house, a tree.</summary>
    public static ModelFile Thing(Shape shape, string name, bool solid = false)
    {
        ModelFile model = Start(1, out int root);
        model.Nodes[root].Mesh = model.Add(shape.ToMesh(name));
        model.Nodes[root].Materials = [0];
        if (solid && shape.ToSolid(name) is { } body)
        {
            model.Nodes[root].Solid = model.Add(body);
            model.Nodes[root].Layer = "Building";
        }
        return model;
    }

    public static int Add(ModelFile model, string name, int parent, Vector3 at = default)
    {
        model.Nodes.Add(new() { Name = name, Parent = parent, Position = at });
        return model.Nodes.Count - 1;
    }

    /// <summary>The soft dark spot under a figure.</summary>
    public static void Shadow(ModelFile model, int parent, float radius)
    {
        int plane = Add(model, "plane", parent, new(0, 0.03f, 0));
        float r = radius * 1.25f;
        Vector3[] corners = [new(-r, 0, -r), new(-r, 0, r), new(r, 0, r), new(r, 0, -r)];
        MeshVertex[] vertices = [.. corners.Select(c => new MeshVertex { Position = c, Normal = Vector3.UnitY, Uv = new((c.X / r / 2) + 0.5f, (c.Z / r / 2) + 0.5f), Color = 0xff000000 })];
        model.Nodes[plane].Mesh = model.Add(new("plane", vertices, [0, 1, 2, 0, 2, 3]));
        model.Materials.Add(new("Tarvo/BlobShadow"));
        model.Nodes[plane].Materials = [model.Materials.Count - 1];
    }

    private static ModelFile Start(float size, out int root)
    {
        var model = new ModelFile();
        model.Materials.Add(new(Solid));
        root = Add(model, "model", -1);
        model.Nodes[root].Scale = new(size);
        return model;
    }
}
