using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>A valley with a hamlet, a stream with a bridge, and a shrine on the other side.</summary>
internal static class Country
{
    public const float Half = 48;
    private const float Cell = 1;
    private const float Water = -1.35f;
    private const int Ground = 8;

    private static readonly Vector3 s_bridge = new(0, 0, 14);

    /// <summary>Houses: where, how large, which way they look.</summary>
    private static readonly (float X, float Z, float Width, float Depth, float Yaw)[] s_houses =
        [(-9, 3, 7, 5, 100), (9, 1, 6, 5, -80), (-7, -9, 8, 5.5f, 20), (8, -11, 6, 4.5f, -30), (0, 27, 5, 4, 180)];

    public static void Build(Node world)
    {
        AddGround(world);
        AddBridge(world);
        foreach ((float x, float z, float width, float depth, float yaw) in s_houses)
        {
            AddHouse(world, new(x, Height(x, z), z), width, depth, yaw);
        }
        var random = new Random(11);
        for (int i = 0; i < 130; i++)
        {
            float x = (random.NextSingle() * 2 - 1) * (Half - 3), z = (random.NextSingle() * 2 - 1) * (Half - 3);
            if (!IsFree(x, z))
            {
                continue;
            }
            if (random.Next(4) == 0)
            {
                AddRock(world, new(x, Height(x, z), z), 0.4f + random.NextSingle(), random.Next(360));
            }
            else
            {
                AddPine(world, new(x, Height(x, z), z), 0.8f + (random.NextSingle() * 0.7f), random.Next(360));
            }
        }
        new Node("navigation", world).Add<NavMesh>();
    }

    public static float Height(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + ((z - 5) * (z - 5)));
        float hills = (MathF.Sin((x * 0.11f) + 1) * MathF.Cos(z * 0.09f) * 1.6f) + (Smooth(26, 50, away) * 9);
        return (hills * Smooth(10, 24, away)) - (2.6f * Smooth(4.4f, 2.3f, ToStream(x, z)));
    }

    private static float ToStream(float x, float z) => MathF.Abs(z - s_bridge.Z - (MathF.Sin(x * 0.09f) * 3));

    private static float Smooth(float from, float to, float at)
    {
        float t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - (2 * t));
    }

    private static bool IsFree(float x, float z) =>
        ToStream(x, z) > 4.5f && MathF.Abs(x) > 2.5f && s_houses.All(h => Vector2.Distance(new(x, z), new(h.X, h.Z)) > 6) && new Vector2(x, z).Length() > 8;

    private static Node Piece(Node parent, string name, MeshMaker mesh, Vector3 at, float yaw = 0, string shader = Shaders.Solid)
    {
        Node node = new(name, parent) { Layer = Ground, LocalPosition = at, LocalAngles = new(0, yaw, 0) };
        MeshRenderer renderer = node.Add<MeshRenderer>();
        renderer.Mesh = mesh.ToMesh(name);
        renderer.SharedMaterials = [new Material(shader)];
        return node;
    }

    private static void AddGround(Node world)
    {
        var mesh = new MeshMaker();
        for (float z = -Half; z < Half; z += Cell)
        {
            for (float x = -Half; x < Half; x += Cell)
            {
                Vector3 a = At(x, z), b = At(x, z + Cell), c = At(x + Cell, z + Cell), d = At(x + Cell, z);
                mesh.Face(Colour(a, b, c), a, b, c);
                mesh.Face(Colour(a, c, d), a, c, d);
            }
        }
        Piece(world, "ground", mesh, default).Add<MeshCollider>();
        var water = new MeshMaker();
        water.Face(0x5f8f96, new(-Half, 0, 5), new(-Half, 0, 24), new(Half, 0, 24), new(Half, 0, 5));
        Piece(world, "water", water, new(0, Water, 0), shader: "Tarvo/Water");

        static Vector3 At(float x, float z) => new(x, Height(x, z), z);
    }

    private static uint Colour(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 middle = (a + b + c) / 3, normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        float patches = MathF.Sin(middle.X * 0.5f + MathF.Sin(middle.Z * 0.37f) * 2) * 0.5f + 0.5f;
        uint grass = MeshMaker.Mix(0x7f9a5a, 0x97a962, patches);
        float path = MathF.Min(MathF.Abs(middle.X - (MathF.Sin(middle.Z * 0.2f) * 1.2f)), MathF.Abs(new Vector2(middle.X, middle.Z).Length() - 5) + 1);
        grass = MeshMaker.Mix(0xc2ab7e, grass, Smooth(1.2f, 2.4f, path));
        return MeshMaker.Mix(grass, 0x8c8371, Smooth(0.85f, 0.7f, normal.Y));
    }

    private static void AddBridge(Node world)
    {
        const int Planks = 14;
        const float Length = 12, Width = 3.2f;
        var mesh = new MeshMaker();
        float Arch(float part) => 0.15f + (MathF.Sin(part * MathF.PI) * 0.9f);
        for (int i = 0; i < Planks; i++)
        {
            float from = i / (float)Planks, to = (i + 1) / (float)Planks;
            float z0 = (from - 0.5f) * Length, z1 = (to - 0.5f) * Length, y0 = Arch(from), y1 = Arch(to);
            Slab(mesh, i % 2 == 0 ? 0x9a6b42u : 0x8c5f3au, Width / 2, z0, z1, y0, y1, 0.25f);
            for (int side = -1; side <= 1; side += 2)
            {
                if (i % 2 == 0)
                {
                    mesh.Box(0x8e2f24, new(side * Width / 2, y0 - 0.1f, z0), new(0.16f, 1.1f, 0.16f));
                }
                Slab(mesh, 0xa63a2a, 0.05f, z0, z1, y0 + 0.85f, y1 + 0.85f, 0.09f, side * Width / 2);
            }
        }
        Piece(world, "bridge", mesh, s_bridge).Add<MeshCollider>();
    }

    /// <summary>A plank from front to back that may rise.</summary>
    private static void Slab(MeshMaker mesh, uint colour, float half, float z0, float z1, float y0, float y1, float thick, float x = 0)
    {
        Vector3 a = new(x - half, y0, z0), b = new(x - half, y1, z1), c = new(x + half, y1, z1), d = new(x + half, y0, z0), down = new(0, -thick, 0);
        mesh.Face(colour, a, b, c, d);
        mesh.Face(colour, a + down, d + down, c + down, b + down);
        mesh.Face(colour, a + down, b + down, b, a);
        mesh.Face(colour, d, c, c + down, d + down);
        mesh.Face(colour, a, d, d + down, a + down);
        mesh.Face(colour, b + down, c + down, c, b);
    }

    private static void AddHouse(Node world, Vector3 at, float width, float depth, float yaw)
    {
        const float Wall = 2.6f;
        var mesh = new MeshMaker();
        mesh.Box(0x9d978a, new(0, -0.8f, 0), new(width + 0.8f, 1.05f, depth + 0.8f));
        mesh.Box(0xe9dcc0, new(0, 0.25f, 0), new(width - 0.3f, Wall, depth - 0.3f));
        for (int i = 0; i <= 3; i++)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                mesh.Box(0x8e2f24, new((i / 3f - 0.5f) * (width - 0.3f), 0.25f, side * (depth - 0.3f) / 2), new(0.26f, Wall, 0.26f));
            }
        }
        mesh.Box(0x5b3a26, new(0, 0.25f, -(depth - 0.25f) / 2), new(1.3f, 2, 0.1f));
        float top = Wall + 0.25f;
        mesh.Box(0x4d5a5e, new(0, top, 0), new(width + 1.6f, 0.7f, depth + 1.6f), 0.78f, 0.66f);
        mesh.Box(0x5b6a6e, new(0, top + 0.7f, 0), new((width + 1.6f) * 0.78f, 1.1f, (depth + 1.6f) * 0.66f), 0.72f, 0.04f);
        mesh.Box(0x3c474b, new(0, top + 1.75f, 0), new((width + 1.6f) * 0.58f, 0.22f, 0.3f));
        Node house = Piece(world, "house", mesh, at, yaw);
        BoxCollider box = house.Add<BoxCollider>();
        (box.Center, box.Size) = (new(0, 1.2f, 0), new(width + 0.8f, 4, depth + 0.8f));
    }

    private static void AddPine(Node world, Vector3 at, float size, float yaw)
    {
        var mesh = new MeshMaker();
        mesh.Box(0x6d4c33, new(0, -0.3f, 0), new(0.34f, 1.6f, 0.34f), 0.7f);
        for (int i = 0; i < 3; i++)
        {
            mesh.Box(MeshMaker.Mix(0x3f6b4c, 0x6f9460, i * 0.4f), new(0, 1.1f + (i * 1), 0), new(2.5f - (i * 0.6f), 1.5f, 2.5f - (i * 0.6f)), 0.08f);
        }
        Node tree = Piece(world, "pine", mesh, at, yaw);
        tree.LocalScale = new(size);
        CapsuleCollider trunk = tree.Add<CapsuleCollider>();
        (trunk.Center, trunk.Radius, trunk.Height) = (new(0, 1, 0), 0.3f, 3);
    }

    private static void AddRock(Node world, Vector3 at, float size, float yaw)
    {
        var mesh = new MeshMaker();
        mesh.Box(0x97907f, new(0, -0.3f, 0), new(1.4f, 1, 1.1f), 0.6f);
        mesh.Box(0x8a8474, new(0.7f, -0.3f, 0.2f), new(0.9f, 0.7f, 0.8f), 0.5f);
        Node rock = Piece(world, "rock", mesh, at, yaw);
        rock.LocalScale = new(size);
        rock.Add<MeshCollider>();
    }
}
