/*
 * Builds a small landscape from code alone, with no model files. Height is the one source for the
 * shape of the land: the ground mesh is made from it, and houses, trees and rocks are set on it.
 * Build lays ground and bridge, then the houses, then scatters trees and rocks where IsFree
 * allows, and adds the navigation last, when everything else stands. The Add methods collect faces
 * in a MeshMaker, and Piece turns them into a node with a mesh and a material.
 */
using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>A valley with a hamlet, a stream with a bridge, and a shrine on the other side.</summary>
internal static class Country
{
    public const float Half = 48;
    private const float Cell = 1;
    /// <summary>
    /// Height of the water. The bed is dug to -2.6 where the land is flat, so the stream is 1.25
    /// deep there.
    /// </summary>
    private const float Water = -1.35f;

    /// <summary>Layers.</summary>
    public const int Ground = 8, Houses = 9;

    /// <summary>
    /// Also sets the course of the stream: ToStream measures from this Z, so moving the bridge
    /// along Z moves the stream with it.
    /// </summary>
    private static readonly Vector3 s_bridge = new(0, 0, 14);

    /// <summary>Houses: where, how large, which way they look.</summary>
    private static readonly (float X, float Z, float Width, float Depth, float Yaw)[] s_houses =
        [(-9, 3, 7, 5, 100), (9, 1, 6, 5, -80), (-7, -9, 8, 5.5f, 20), (8, -11, 6, 4.5f, -30), (0, 27, 5, 4, 0)];

    public static void Build(Node world)
    {
        AddGround(world);
        AddBridge(world);
        foreach ((float x, float z, float width, float depth, float yaw) in s_houses)
        {
            AddHouse(world, new(x, Height(x, z), z), width, depth, yaw);
        }
        // A fixed seed gives the same valley at each run. One more or one less draw in the loop
        // changes all that follows.
        var random = new Random(11);
        for (int i = 0; i < 130; i++)
        {
            // Keeps 3 units away from the edge of the land.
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
                // Of the six draws, 0 to 3 give kind 0, 4 gives kind 1 and 5 gives kind 2: two
                // trees in three are of kind 0.
                AddTree(world, new(x, Height(x, z), z), 0.8f + (random.NextSingle() * 0.7f), random.Next(360), Math.Max(random.Next(6) - 3, 0));
            }
        }
        new Node("navigation", world).Add<NavMesh>();
    }

    /// <summary>
    /// Flat within 10 units of (0, 5), where the hamlet lies, then hills that fade in up to 24, and
    /// a rim that climbs by up to 9 towards the edge. The bed of the stream is cut out last, so it
    /// runs through hills as well. At (0, 0) the result is 0.
    /// </summary>
    public static float Height(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + ((z - 5) * (z - 5)));
        float hills = (MathF.Sin((x * 0.11f) + 1) * MathF.Cos(z * 0.09f) * 1.6f) + (Smooth(26, 50, away) * 9);
        return (hills * Smooth(10, 24, away)) - (2.6f * Smooth(4.4f, 2.3f, ToStream(x, z)));
    }

    /// <summary>
    /// Distance to the middle of the stream, measured along Z only. It winds by 3 to either side
    /// and crosses x = 0 just at the bridge.
    /// </summary>
    private static float ToStream(float x, float z) => MathF.Abs(z - s_bridge.Z - (MathF.Sin(x * 0.09f) * 3));

    /// <summary>
    /// Eases from 0 at "from" to 1 at "to", and stays there beyond them. "from" may be the larger,
    /// which turns the slope round: Smooth(4.4, 2.3, 3.35) is 0.5, and 0 from 4.4 upwards. The two
    /// must differ, as their difference divides.
    /// </summary>
    private static float Smooth(float from, float to, float at)
    {
        float t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - (2 * t));
    }

    /// <summary>
    /// Keeps trees and rocks off the banks, which end at 4.4, off the path along x = 0, 6 units
    /// from the middle of each house and 8 from the middle of the hamlet.
    /// </summary>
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
        mesh.Land(Half, Cell, Height, Colour);
        Piece(world, "ground", mesh, default).Add<MeshCollider>();
        var water = new MeshMaker();
        // Drawn at 0 and lowered by the node. The stream with its banks stays between z = 6.6 and
        // 21.4, so 5 to 24 covers it, and elsewhere the land hides the sheet where it lies higher.
        water.Face(0x5f8f96, new(-Half, 0, 5), new(-Half, 0, 24), new(Half, 0, 24), new(Half, 0, 5));
        Piece(world, "water", water, new(0, Water, 0), shader: "Tarvo/Water");
    }

    private static uint Colour(Vector3 at, Vector3 normal)
    {
        float patches = (MathF.Sin((at.X * 0.35f) + (MathF.Sin(at.Z * 0.27f) * 2)) * 0.5f) + 0.5f;
        uint grass = MeshMaker.Mix(0x6f8f50, 0x8ea35a, patches);
        // Distance from the rim of a round square of radius 4 about (0, -1); negative inside.
        float square = new Vector2(at.X, at.Z + 1).Length() - 4;
        // The nearer of the winding path and the square decides, so the two run into each other
        // without a seam.
        float path = MathF.Min(MathF.Abs(at.X - (MathF.Sin(at.Z * 0.2f) * 1.2f)), square);
        grass = MeshMaker.Mix(0xbfa878, grass, Smooth(0.9f, 2.2f, path));
        // Mixed in last, so that steep ground shows stone even on the path: it begins at a slope
        // of about 26 degrees and is full at about 41.
        return MeshMaker.Mix(grass, 0x85795f, Smooth(0.9f, 0.75f, normal.Y));
    }

    private static void AddBridge(Node world)
    {
        const int Planks = 14;
        const float Length = 12, Width = 3.2f;
        var mesh = new MeshMaker();
        // Height of the deck along its length: 0.15 at both ends, 1.05 in the middle. A plank ends
        // at the height where the next begins, so no step is left between them.
        float Arch(float part) => 0.15f + (MathF.Sin(part * MathF.PI) * 0.9f);
        for (int i = 0; i < Planks; i++)
        {
            float from = i / (float)Planks, to = (i + 1) / (float)Planks;
            float z0 = (from - 0.5f) * Length, z1 = (to - 0.5f) * Length, y0 = Arch(from), y1 = Arch(to);
            Slab(mesh, i % 2 == 0 ? 0x9a6b42u : 0x8c5f3au, Width / 2, z0, z1, y0, y1, 0.25f);
            for (int side = -1; side <= 1; side += 2)
            {
                // A post at every second plank, 7 on each side.
                if (i % 2 == 0)
                {
                    mesh.Box(0x8e2f24, new(side * Width / 2, y0 - 0.1f, z0), new(0.16f, 1.1f, 0.16f));
                }
                // The handrail is a narrow slab moved to the side, which follows the arch 0.85
                // above the deck.
                Slab(mesh, 0xa63a2a, 0.05f, z0, z1, y0 + 0.85f, y1 + 0.85f, 0.09f, side * Width / 2);
            }
        }
        Piece(world, "bridge", mesh, s_bridge).Add<MeshCollider>();
    }

    /// <summary>A plank from front to back that may rise.</summary>
    private static void Slab(MeshMaker mesh, uint colour, float half, float z0, float z1, float y0, float y1, float thick, float x = 0)
    {
        // Corners of the top, in turn; "down" leads to those below. In each face the corners run
        // so that it looks outwards, and changing their order would turn it inside out.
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
        // The base starts 0.8 below the ground's height at the middle of the house, so no gap
        // shows where the land falls away under a corner.
        mesh.Box(0x9d978a, new(0, -0.8f, 0), new(width + 0.8f, 1.05f, depth + 0.8f));
        mesh.Box(0xe9dcc0, new(0, 0.25f, 0), new(width - 0.3f, Wall, depth - 0.3f));
        for (int i = 0; i <= 3; i++)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                // Four posts along the front and four along the back, from corner to corner.
                mesh.Box(0x8e2f24, new((i / 3f - 0.5f) * (width - 0.3f), 0.25f, side * (depth - 0.3f) / 2), new(0.26f, Wall, 0.26f));
            }
        }
        // The door is on the side of negative Z; the yaw turns it to where the house looks.
        mesh.Box(0x5b3a26, new(0, 0.25f, -(depth - 0.25f) / 2), new(1.3f, 2, 0.1f));
        float top = Wall + 0.25f;
        mesh.Box(0x4d5a5e, new(0, top, 0), new(width + 1.6f, 0.7f, depth + 1.6f), 0.78f, 0.66f);
        // Starts with the size to which the lower roof narrows, 0.78 by 0.66, so the two slopes
        // meet. Change those factors in both lines.
        mesh.Box(0x5b6a6e, new(0, top + 0.7f, 0), new((width + 1.6f) * 0.78f, 1.1f, (depth + 1.6f) * 0.66f), 0.72f, 0.04f);
        mesh.Box(0x3c474b, new(0, top + 1.75f, 0), new((width + 1.6f) * 0.58f, 0.22f, 0.3f));
        Node house = Piece(world, "house", mesh, at, yaw);
        house.Add<MeshCollider>();
        // Piece has put it on the Ground layer, so this must come after.
        house.Layer = Houses;
    }

    private static void AddTree(Node world, Vector3 at, float size, float yaw, int kind)
    {
        var mesh = new MeshMaker();
        mesh.Round(0x6b4a33, new(0, -0.3f, 0), 6, (0, 0.26f), (1, 0.17f), (2.4f, 0.1f));
        if (kind == 0)
        {
            for (int i = 0; i < 4; i++)
            {
                float radius = 1.5f - (i * 0.3f);
                // Four tiers of leaves, each 0.3 narrower, 0.85 higher and lighter than the one
                // below: the radii are 1.5, 1.2, 0.9 and 0.6.
                mesh.Round(MeshMaker.Mix(0x35604a, 0x5f8a58, i * 0.3f), new(0, 0.9f + (i * 0.85f), 0), 9, (0.12f, 0.05f), (0, radius), (0.35f, radius * 0.68f), (1.35f, 0.02f));
            }
        }
        else
        {
            // Peach trees in blossom, and green ones.
            uint leaves = kind == 1 ? 0xe6a5ac : 0x6f9450u;
            mesh.Ball(MeshMaker.Mix(leaves, 0x50402f, 0.15f), new(-0.7f, 2.4f, 0.3f), 0.95f, 0.7f);
            mesh.Ball(leaves, new(0.6f, 2.6f, -0.2f), 1.05f, 0.8f);
            mesh.Ball(MeshMaker.Mix(leaves, 0xffffff, 0.18f), new(0, 3.2f, 0.1f), 0.95f, 0.75f);
        }
        Node tree = Piece(world, "tree", mesh, at, yaw);
        tree.LocalScale = new(size);
        // Only the trunk gets a collider, so the crown stops nobody.
        CapsuleCollider trunk = tree.Add<CapsuleCollider>();
        (trunk.Center, trunk.Radius, trunk.Height) = (new(0, 1, 0), 0.3f, 3);
    }

    private static void AddRock(Node world, Vector3 at, float size, float yaw)
    {
        var mesh = new MeshMaker();
        // Both blocks begin 0.3 below the ground, so that the rock does not float on a slope.
        mesh.Box(0x97907f, new(0, -0.3f, 0), new(1.4f, 1, 1.1f), 0.6f);
        mesh.Box(0x8a8474, new(0.7f, -0.3f, 0.2f), new(0.9f, 0.7f, 0.8f), 0.5f);
        Node rock = Piece(world, "rock", mesh, at, yaw);
        rock.LocalScale = new(size);
        rock.Add<MeshCollider>();
    }
}
