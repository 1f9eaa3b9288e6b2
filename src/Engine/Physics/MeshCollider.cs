/*
 * Answers rays, overlaps and triangle searches against a mesh that stays in its own space. Place
 * must run first: it sets the matrix into the world, its inverse and the world bounds. Questions
 * then go through the inverse into the mesh, and the triangles found there come back through the
 * matrix by way of Corners. An inverse of all zeros marks a collider with nothing to hit, which
 * Ray and Find recognise by M44.
 */
namespace Engine;

/// <summary>Ground and buildings, triangle by triangle. Bodies stand on it and rays hit it, from either side; it reports no contacts.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>
    /// Shared by all mesh colliders and refilled by Find, so a result must be used up before the
    /// next Find on any of them.
    /// </summary>
    private static readonly List<int> s_found = [];

    /// <summary>One that stands in the world, with its bounds in the mesh.</summary>
    internal readonly record struct Triangle(Vector3 Min, Vector3 Max, Walker.Face Face);

    [Stored] private CollisionMesh? _mesh;
    private Matrix4x4 _matrix;
    private Matrix4x4 _inverse;

    /// <summary>Where nothing was set, it is the mesh that the same node shows.</summary>
    public CollisionMesh? Mesh
    {
        // Once a mesh is found it is kept, so a later change of the renderer's mesh goes unnoticed
        // until Mesh is set again; while there is none, each read looks anew.
        get => _mesh ??= Node.Get<Renderer>()?.Mesh?.Solid;
        set
        {
            _mesh = value;
            Physics.NoteChanged(this);
        }
    }

    /// <summary>Leads from the mesh into the world.</summary>
    internal Matrix4x4 Matrix => _matrix;

    internal override void Place()
    {
        _matrix = Node.MatrixFrom(default);
        // Reading Mesh rather than _mesh matters: it fills the field that Ray, Find and Corners
        // use directly. Inverting fails if, say, one axis is scaled to 0.
        if (Mesh is null || Mesh.TriangleCount == 0 || !Matrix4x4.Invert(_matrix, out _inverse))
        {
            // Clears what an earlier placement or a failed inversion left, which could pass the
            // M44 test; a real inverse here has M44 = 1.
            _inverse = default;
            Min = Max = Node.Position;
            return;
        }
        Enclose(Mesh.Min, Mesh.Max, _matrix, out Min, out Max);
    }

    internal override bool Ray(Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal)
    {
        normal = default;
        distance = 0;
        if (_mesh is null || _inverse.M44 == 0)
        {
            return false;
        }
        // The way is not brought back to length 1, so distances stay in world units: at scale 2 a
        // hit 10 m off lies 5 mesh units away, and 5 / 0.5 is 10 again.
        Vector3 start = Vector3.Transform(from, _inverse), way = Vector3.TransformNormal(direction, _inverse);
        if (!_mesh.Ray(start, way, limit, out distance, out var triangle))
        {
            return false;
        }
        var t = _mesh.Triangles[triangle];
        // Crossing the edges in the world keeps the normal upright under uneven scale; it is then
        // turned against the ray, as either side can be hit.
        normal = Vector3.Cross(Vector3.TransformNormal(t.AB, _matrix), Vector3.TransformNormal(t.AC, _matrix));
        normal = Vector3.Normalize(Vector3.Dot(normal, direction) > 0 ? -normal : normal);
        return true;
    }

    /// <summary>Whether the shape's surface or inside touches a triangle; boxes are taken as the capsule that fits into them.</summary>
    internal override bool Overlaps(in Shape shape)
    {
        var radius = shape.IsRound ? shape.Radius : MathF.Min(shape.Half.X, MathF.Min(shape.Half.Y, shape.Half.Z));
        shape.Bounds(out var min, out var max);
        // Half the capsule's inner line: a box with halves (1, 2, 0.5) gets radius 0.5 and 1.5
        // here, so its ends still reach 2.
        var half = shape.Y * (shape.IsRound ? shape.Half.Y : MathF.Max(shape.Half.Y - radius, 0));
        foreach (var triangle in Find(min, max))
        {
            Corners(triangle, out var a, out var b, out var c);
            Walker.Closest(a, b, c, shape.Center - half, half * 2, out var inside, out var onFace);
            if (Vector3.DistanceSquared(inside, onFace) <= radius * radius)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Appends the triangles that a box may touch.</summary>
    internal void Collect(Vector3 min, Vector3 max, List<Triangle> triangles)
    {
        foreach (var triangle in Find(min, max))
        {
            Corners(triangle, out var a, out var b, out var c);
            if (Walker.Face.Of(a, b, c) is { } face)
            {
                // These bounds stay in mesh space while the face is in the world, so the list fits
                // only this collider, as it was placed when collected.
                CollisionMesh.Bounds(_mesh!.Triangles[triangle], out var low, out var high);
                triangles.Add(new(low, high, face));
            }
        }
    }

    /// <summary>Puts those of its triangles that touch a box into a walker's surroundings.</summary>
    internal void AddTo(Walker walker, ReadOnlySpan<Triangle> triangles, Vector3 min, Vector3 max)
    {
        Enclose(min, max, _inverse, out var low, out var high);
        foreach (ref readonly var triangle in triangles)
        {
            if (CollisionMesh.Meet(triangle.Min, triangle.Max, low, high))
            {
                walker.Add(triangle.Face);
            }
        }
    }

    internal override void AddTo(List<Vector3> corners)
    {
        Place();
        // A mirroring scale such as (-1, 1, 1) reverses the winding; swapping two corners restores
        // it.
        var mirrored = _matrix.GetDeterminant() < 0;
        for (var i = 0; i < (_mesh?.TriangleCount ?? 0); i++)
        {
            Corners(i, out var a, out var b, out var c);
            corners.AddRange(mirrored ? [a, c, b] : [a, b, c]);
        }
    }

    private static void Enclose(Vector3 min, Vector3 max, in Matrix4x4 matrix, out Vector3 low, out Vector3 high)
    {
        // Adds up the absolute reach of the three turned axes, so the new box holds the whole old
        // one but may be larger: halves of 1 turned by 45 degrees about Y reach 1.41 along X. Hits
        // in it are only candidates.
        Vector3 center = Vector3.Transform((min + max) * 0.5f, matrix), half = (max - min) * 0.5f;
        var reach = (Vector3.Abs(new(matrix.M11, matrix.M12, matrix.M13)) * half.X)
            + (Vector3.Abs(new(matrix.M21, matrix.M22, matrix.M23)) * half.Y)
            + (Vector3.Abs(new(matrix.M31, matrix.M32, matrix.M33)) * half.Z);
        low = center - reach;
        high = center + reach;
    }

    private List<int> Find(Vector3 min, Vector3 max)
    {
        var found = s_found;
        found.Clear();
        if (_mesh is not null && _inverse.M44 != 0)
        {
            Enclose(min, max, _inverse, out var low, out var high);
            _mesh.Touching(low, high, found);
        }
        return found;
    }

    private void Corners(int triangle, out Vector3 a, out Vector3 b, out Vector3 c)
    {
        var t = _mesh!.Triangles[triangle];
        a = Vector3.Transform(t.A, _matrix);
        b = a + Vector3.TransformNormal(t.AB, _matrix);
        c = a + Vector3.TransformNormal(t.AC, _matrix);
    }
}
