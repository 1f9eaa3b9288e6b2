namespace Engine;

/// <summary>Writes a line with a width as a band of triangles that always turns to the viewer.</summary>
internal static class Ribbon
{
    public static void MakeRoom(Mesh mesh, int points)
    {
        if (mesh.Vertices.Length >= points * 2)
        {
            return;
        }
        var room = Math.Max(points * 2, 32);
        var indices = new int[(room - 1) * 6];
        for (var i = 0; i < room - 1; i++)
        {
            int first = i * 2, at = i * 6;
            (indices[at], indices[at + 1], indices[at + 2]) = (first, first + 1, first + 3);
            (indices[at + 3], indices[at + 4], indices[at + 5]) = (first, first + 3, first + 2);
        }
        mesh.Set(new MeshVertex[room * 2], indices);
    }

    /// <param name="mesh">Has room for the point.</param>
    /// <param name="number">Its place in the line.</param>
    /// <param name="place">In the space of the mesh.</param>
    /// <param name="along">The line's direction there.</param>
    /// <param name="width">From edge to edge.</param>
    /// <param name="part">How far along the line, 0 to 1.</param>
    /// <param name="color">At this point.</param>
    public static void Write(Mesh mesh, int number, Vector3 place, Vector3 along, float width, float part, Color color)
    {
        var packed = color.Straight();
        for (var side = 0; side < 2; side++)
        {
            mesh.Vertices[number * 2 + side] = new()
            {
                Position = place,
                Normal = along,
                Uv = new(part, side),
                Color = packed,
                Width = (side - 0.5f) * width,
            };
        }
    }

    public static void Finish(Mesh mesh, int points) => mesh.MarkChanged(points * 2, Math.Max(points - 1, 0) * 6);
}
