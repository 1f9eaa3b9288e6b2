namespace Engine;

/// <summary>
/// Rays, overlaps and contacts. Everything stands where its node stands at the moment of the question. Masks hold a bit for each
/// layer. Main thread only.
/// </summary>
public static partial class Physics
{
    public const int AllLayers = ~0;

    private static readonly List<Collider> s_found = [];
    private static readonly List<RayHit> s_hits = [];
    private static int s_serial;

    static Physics()
    {
        GameLoop.At(FrameStage.Physics, StepContacts);
        GameLoop.Resetting += Reset;
    }

    /// <summary>The nearest collider on a ray. A ray does not hit the solid that it starts in.</summary>
    /// <param name="from">Where it starts.</param>
    /// <param name="direction">Where it goes, of any length.</param>
    /// <param name="hit">What it hits; meaningless on a miss.</param>
    /// <param name="length">How far it reaches, in metres.</param>
    /// <param name="mask">The layers that it sees.</param>
    /// <param name="triggers">Whether it sees triggers.</param>
    public static bool Ray(
        Vector3 from, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, int mask = AllLayers, bool triggers = true)
    {
        hit = default;
        if (!Aim(from, ref direction, length, ColliderKind.Of(mask, triggers)))
        {
            return false;
        }
        var nearest = length;
        foreach (var collider in s_found)
        {
            if (collider.Ray(from, direction, nearest, out var distance, out var normal)
                && (distance < nearest || hit.Collider is null))
            {
                nearest = distance;
                hit = new RayHit(collider, from + (direction * distance), normal, distance);
            }
        }
        return hit.Collider is not null;
    }

    /// <summary>All colliders on a ray, the nearest first; of a mesh its nearest triangle.</summary>
    public static RayHit[] RayAll(
        Vector3 from, Vector3 direction, float length = float.PositiveInfinity, int mask = AllLayers, bool triggers = true)
    {
        CollectHits(from, direction, length, mask, triggers);
        return [.. s_hits];
    }

    /// <summary>What a ray hits, written into a buffer of the caller's: as many of the nearest as it holds. Returns how many there are in it.</summary>
    public static int RayAll(
        Vector3 from, Vector3 direction, Span<RayHit> buffer, float length = float.PositiveInfinity, int mask = AllLayers, bool triggers = true)
    {
        CollectHits(from, direction, length, mask, triggers);
        var count = Math.Min(s_hits.Count, buffer.Length);
        for (var i = 0; i < count; i++)
        {
            buffer[i] = s_hits[i];
        }
        return count;
    }

    /// <summary>All colliders that touch a sphere.</summary>
    public static Collider[] Overlap(Vector3 center, float radius, int mask = AllLayers, bool triggers = false)
    {
        CollectOverlaps(center, radius, mask, triggers);
        return [.. s_found];
    }

    /// <summary>What a ball touches, written into a buffer of the caller's. Returns how many there are in it.</summary>
    public static int Overlap(Vector3 center, float radius, Span<Collider> buffer, int mask = AllLayers, bool triggers = false)
    {
        CollectOverlaps(center, radius, mask, triggers);
        var count = Math.Min(s_found.Count, buffer.Length);
        for (var i = 0; i < count; i++)
        {
            buffer[i] = s_found[i];
        }
        return count;
    }

    internal static void Enter(Collider collider)
    {
        collider.Serial = ++s_serial;
        (collider.Node.Colliders ??= []).Add(collider);
        NoteChanged(collider);
    }

    internal static void Leave(Collider collider)
    {
        collider.Node.Colliders!.Remove(collider);
        collider.Grid?.Remove(collider);
    }

    /// <summary>A node with colliders moved.</summary>
    internal static void NoteMoved(Node node)
    {
        var colliders = node.Colliders!;
        for (var i = 0; i < colliders.Count; i++)
        {
            NoteChanged(colliders[i]);
        }
    }

    /// <summary>
    /// Appends the solid colliders that can stop a body, but not its own nor those that hang on it. Figures pass through each other, or
    /// those that walk by a path would stand behind whoever is in their way.
    /// </summary>
    internal static void Surround(Node body, Vector3 min, Vector3 max, List<Collider> found)
    {
        var start = found.Count;
        foreach ((var grid, var among) in GridsOf(new(Layers.TouchedBy(body.Layer), 0, 0)))
        {
            grid.Touching(min, max, among, found);
        }
        var kept = start;
        for (var i = start; i < found.Count; i++)
        {
            var other = found[i];
            if (!ReferenceEquals(other.Node, body) && !other.Node.IsBelow(body))
            {
                found[kept++] = other;
            }
        }
        found.RemoveRange(kept, found.Count - kept);
    }

    /// <summary>Brings the direction to length 1 and gathers what stands along the ray.</summary>
    private static bool Aim(Vector3 from, ref Vector3 direction, float length, ColliderKind kind)
    {
        s_found.Clear();
        var size = direction.Length();
        if (!(size > 1e-12f) || !(length >= 0))
        {
            return false;
        }
        direction /= size;
        foreach ((var grid, var among) in GridsOf(kind))
        {
            grid.Along(from, direction, length, among, s_found);
        }
        return s_found.Count > 0;
    }

    private static void CollectHits(Vector3 from, Vector3 direction, float length, int mask, bool triggers)
    {
        s_hits.Clear();
        if (!Aim(from, ref direction, length, ColliderKind.Of(mask, triggers)))
        {
            return;
        }
        foreach (var collider in s_found)
        {
            if (collider.Ray(from, direction, length, out var distance, out var normal))
            {
                var at = s_hits.Count;
                while (at > 0 && s_hits[at - 1].Distance > distance)
                {
                    at--;
                }
                s_hits.Insert(at, new RayHit(collider, from + (direction * distance), normal, distance));
            }
        }
    }

    private static void CollectOverlaps(Vector3 center, float radius, int mask, bool triggers)
    {
        s_found.Clear();
        Vector3 reach = new(MathF.Max(radius, 0));
        foreach ((var grid, var among) in GridsOf(ColliderKind.Of(mask, triggers)))
        {
            grid.Touching(center - reach, center + reach, among, s_found);
        }
        var sphere = Shape.Sphere(center, MathF.Max(radius, 1e-6f));
        var kept = 0;
        for (var i = 0; i < s_found.Count; i++)
        {
            if (s_found[i].Overlaps(sphere))
            {
                s_found[kept++] = s_found[i];
            }
        }
        s_found.RemoveRange(kept, s_found.Count - kept);
    }

    private static void Reset()
    {
        s_restless.Clear();
        s_contacts.Clear();
    }
}
