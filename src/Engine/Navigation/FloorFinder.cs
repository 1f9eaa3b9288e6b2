using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Finds all floors above each other at a place. Each thread needs one of its own.</summary>
internal sealed class FloorFinder(CollisionMesh ground)
{
    /// <summary>Room above a floor that a body needs.</summary>
    public const float Headroom = 1.8f;

    /// <summary>The upward part of the normal of ground of 50 degrees.</summary>
    public const float Steep = 0.643f;

    /// <summary>More floors at one place are not counted.</summary>
    public const int Most = 15;

    private readonly List<(float Distance, int Triangle)> _hits = [];
    private readonly List<(float Height, float Ceiling)> _floors = [];

    /// <summary>The highest first: ground that is not too steep, outside of solids, with room above. Good until the next call.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public List<(float Height, float Ceiling)> At(float x, float z)
    {
        var top = ground.Max.Y + 1;
        _hits.Clear();
        _floors.Clear();
        ground.RayAll(new(x, top, z), -Vector3.UnitY, top - ground.Min.Y + 1, _hits);
        _hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        var inside = 0;
        float ceiling = float.PositiveInfinity, last = -1;
        var lastUp = false;
        foreach ((var distance, var triangle) in _hits)
        {
            float up = Upward(ground, triangle), height = top - distance;
            // Two triangles that share an edge are hit at one place.
            if (distance - last < 0.001f && lastUp == up > 0)
            {
                continue;
            }
            if (up > 0 && inside++ == 0 && up >= Steep && ceiling - height >= Headroom && _floors.Count < Most)
            {
                _floors.Add((height, ceiling));
            }
            inside -= up > 0 || inside == 0 ? 0 : 1;
            ceiling = height;
            (last, lastUp) = (distance, up > 0);
        }
        return _floors;
    }

    /// <summary>How far a triangle faces up, -1 to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Upward(CollisionMesh ground, int triangle)
    {
        var t = ground.Triangles[triangle];
        var normal = Vector3.Cross(t.AB, t.AC);
        return normal.Y / MathF.Max(normal.Length(), 1e-12f);
    }
}
