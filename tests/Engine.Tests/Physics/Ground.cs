/*
 * Builds the ground for the physics and navigation tests: boxes, and fields of triangles over a
 * height function. Each piece is a new node with its collider, which a test may go on to change.
 */
namespace EngineTests;

/// <summary>Pieces of ground to stand on.</summary>
internal static class Ground
{
    /// <summary>A field of hills up to 3 m high, from the origin along +x and +z.</summary>
    public static Node Hills(int cells, float cell) =>
        Field(cells, cell, (x, z) => 3 * MathF.Sin(x * 0.21f) * MathF.Cos(z * 0.17f));

    public static Node Field(int cells, float cell, Func<float, float, float> height)
    {
        var points = new List<Vector3>();
        var indices = new List<int>();
        for (var z = 0; z <= cells; z++)
        {
            for (var x = 0; x <= cells; x++)
            {
                points.Add(new(x * cell, height(x * cell, z * cell), z * cell));
                if (x < cells && z < cells)
                {
                    // The next row starts cells + 1 points later; with 40 cells, point 1 has point
                    // 42 behind it. Those points are not in the list yet, but they are before the
                    // mesh is made. The order of corners makes the triangles face upwards.
                    int i = points.Count - 1, next = i + cells + 1;
                    indices.AddRange([i, next, i + 1, i + 1, next, next + 1]);
                }
            }
        }
        var node = new Node("ground");
        node.Add<MeshCollider>().Mesh = new CollisionMesh([.. points], [.. indices]);
        return node;
    }

    /// <summary>
    /// The yaw turns the box about its centre, so min and max are its corners before the turn. From
    /// (2, -1, -20) to (3, 4, 20) gives the centre (2.5, 1.5, 0) and the size (1, 5, 40).
    /// </summary>
    public static BoxCollider Box(Vector3 min, Vector3 max, float yaw = 0)
    {
        var node = new Node("box") { Position = (min + max) / 2, Angles = new(0, yaw, 0) };
        var box = node.Add<BoxCollider>();
        box.Size = max - min;
        return box;
    }
}
