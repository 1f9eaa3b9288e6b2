namespace Engine;

/// <summary>Triangles, clockwise seen from the front; one group of them for each material.</summary>
public sealed class Mesh : EngineObject
{
    private CollisionMesh? _solid;
    private int _solidVersion;

    public Mesh(string name, MeshVertex[] vertices, int[] indices, (int Start, int Count)[]? groups = null)
    {
        Name = name;
        Set(vertices, indices, groups);
    }

    public string Name { get; set; }

    public MeshVertex[] Vertices { get; private set; } = [];

    public int[] Indices { get; private set; } = [];

    public (int Start, int Count)[] Groups { get; private set; } = [];

    /// <summary>Fewer triangles between the same corners, for where the whole mesh is small in the picture. Often there are none.</summary>
    public int[] CoarseIndices { get; set; } = [];

    /// <summary>How many of <see cref="Vertices"/> count.</summary>
    public int UsedVertices { get; private set; }

    public Bounds Bounds { get; set; }

    /// <summary>Lead from a skinned mesh's space into each bone's at rest.</summary>
    public Matrix4x4[] BindPoses { get; init; } = [];

    /// <summary>The first three columns of each bind pose.</summary>
    internal Vector4[] BindColumns => field ??=
        [.. BindPoses.SelectMany(m => (Vector4[])[new(m.M11, m.M21, m.M31, m.M41), new(m.M12, m.M22, m.M32, m.M42), new(m.M13, m.M23, m.M33, m.M43)])];

    /// <summary>The names of the bones, in the order of <see cref="BindPoses"/>.</summary>
    public string[] BoneNames { get; init; } = [];

    /// <summary>Its triangles as physics needs them; the same object until the mesh changes. The first question takes long.</summary>
    public CollisionMesh Solid
    {
        get
        {
            if (_solid is null || _solidVersion != Version)
            {
                (_solid, _solidVersion) = (new([.. Vertices.Select(vertex => vertex.Position)], Indices), Version);
            }
            return _solid;
        }
    }

    /// <summary>The copy on the graphics card; only drawing touches it.</summary>
    internal Drawing.DeviceMesh? Device { get; set; }

    /// <summary>Counts up with every change; drawing looks at it.</summary>
    public int Version { get; private set; }

    /// <summary>A square from 0,0 to 1,1 facing -z, corners bottom left, top right, bottom right, top left.</summary>
    public static Mesh NewQuad(string name = "quad")
    {
        Vector2[] corners = [new(0, 0), new(1, 1), new(1, 0), new(0, 1)];
        return new(name, [.. corners.Select(c => new MeshVertex { Position = new(c, 0), Normal = -Vector3.UnitZ, Uv = c, Color = uint.MaxValue })],
            [0, 3, 1, 0, 1, 2]);
    }

    public void Set(MeshVertex[] vertices, int[] indices, (int Start, int Count)[]? groups = null)
    {
        Vertices = vertices;
        UsedVertices = vertices.Length;
        Indices = indices;
        Groups = groups ?? [(0, indices.Length)];
        Bounds = vertices.Length == 0 ? default : vertices.Aggregate(Bounds.Empty, (bounds, vertex) => bounds.With(vertex.Position));
        Version++;
    }

    /// <summary>Call it after writing into <see cref="Vertices"/>.</summary>
    public void MarkChanged() => Version++;

    /// <summary>Call it after writing into the first part of the arrays, when the mesh is to use no more of them.</summary>
    public void MarkChanged(int vertices, int indices)
    {
        UsedVertices = vertices;
        Groups[0] = (0, indices);
        Version++;
    }

    public void DestroyNow() => IsDestroyed = true;
}
