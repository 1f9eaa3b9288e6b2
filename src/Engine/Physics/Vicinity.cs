using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What may stand in a walker's way, out to a little further than it needs now: the next steps find it here, unless an obstacle comes, goes or
/// moves meanwhile.
/// </summary>
internal sealed class Vicinity
{
    /// <summary>Metres.</summary>
    private const float Reserve = 0.5f;

    private static readonly List<Collider> s_found = [];

    /// <summary>Each with the end of its triangles in the other list.</summary>
    private readonly List<(Collider Collider, int End)> _obstacles = [];
    private readonly List<MeshCollider.Triangle> _triangles = [];
    private Vector3 _min;
    private Vector3 _max;
    private int _layers;
    private int _changes = -1;

    /// <summary>Puts into the walker what touches a box round its way.</summary>
    public void AddTo(Walker walker, Node body, in Shape shape, Vector3 min, Vector3 max)
    {
        var layers = Layers.TouchedBy(body.Layer);
        var isOld = _changes != Physics.ObstacleChanges;
        if (isOld || _layers != layers || Vector3.Min(min, _min) != _min || Vector3.Max(max, _max) != _max)
        {
            // While something moves all the time, a look further would be for nothing.
            var reserve = new Vector3(isOld ? 0 : Reserve);
            Look(body, min - reserve, max + reserve);
            (_layers, _changes) = (layers, Physics.ObstacleChanges);
        }
        var triangles = CollectionsMarshal.AsSpan(_triangles);
        var begin = 0;
        foreach ((var obstacle, var end) in _obstacles)
        {
            if (CollisionMesh.Meet(obstacle.Min, obstacle.Max, min, max))
            {
                if (obstacle is MeshCollider ground)
                {
                    ground.AddTo(walker, triangles[begin..end], min, max);
                }
                else
                {
                    ((ShapeCollider)obstacle).AddTo(walker, shape);
                }
            }
            begin = end;
        }
    }

    /// <summary>Keeps nothing of a scene that is left.</summary>
    public void Forget()
    {
        _obstacles.Clear();
        _triangles.Clear();
        _changes = -1;
    }

    private void Look(Node body, Vector3 min, Vector3 max)
    {
        Forget();
        Physics.Surround(body, min, max, s_found);
        foreach (var obstacle in s_found)
        {
            (obstacle as MeshCollider)?.Collect(min, max, _triangles);
            _obstacles.Add((obstacle, _triangles.Count));
        }
        s_found.Clear();
        (_min, _max) = (min, max);
    }
}
