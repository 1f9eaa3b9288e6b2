using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A city of 200 x 200 m on soft hills: 125,000 triangles of ground and 300 houses along its streets.</summary>
internal static class City
{
    public const float Size = 200;

    public static void Build()
    {
        GameLoop.Reset();
        const int Cells = 250;
        const float Cell = Size / Cells;
        var points = new List<Vector3>();
        var indices = new List<int>();
        for (var z = 0; z <= Cells; z++)
        {
            for (var x = 0; x <= Cells; x++)
            {
                points.Add(new(x * Cell, Height(x * Cell, z * Cell), z * Cell));
                if (x < Cells && z < Cells)
                {
                    int i = points.Count - 1, next = i + Cells + 1;
                    indices.AddRange([i, next, i + 1, i + 1, next, next + 1]);
                }
            }
        }
        new Node("ground").Add<MeshCollider>().Mesh = new CollisionMesh([.. points], [.. indices]);
        var random = new Random(4);
        for (var i = 0; i < 300; i++)
        {
            float x = 8 + (i % 17 * 11.5f), z = 8 + (i / 17 * 10.5f);
            var house = new Node("house") { Position = new(x, Height(x, z) + 2, z), Angles = new(0, random.Next(4) * 10, 0) };
            house.Add<BoxCollider>().Size = new(4 + random.NextSingle() * 3, 8, 4 + random.NextSingle() * 2);
        }
        new Node("navigation").Add<NavMesh>();
    }

    public static float Height(float x, float z) => 1.5f * MathF.Sin(x * 0.07f) * MathF.Cos(z * 0.05f);

    /// <summary>A place in a street.</summary>
    public static Vector3 Street(Random random)
    {
        float x = 14 + (random.Next(15) * 11.5f), z = 4 + (random.NextSingle() * 190);
        return new(x, Height(x, z), z);
    }
}
