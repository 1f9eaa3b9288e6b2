namespace Engine;

/// <summary>
/// Where one can walk in a scene. Put it on any node of the scene: when it starts, it takes in all solid colliders of its layers that
/// stand there, except those of figures and doors, and works out the rest beside the running game. The first question waits for it.
/// </summary>
public sealed class NavMesh : Component
{
    /// <summary>The radius of a figure on foot.</summary>
    public const float DefaultRadius = 0.7f;

    private static readonly List<NavMesh> s_running = [];
    private static readonly List<(List<Vector3> Points, Task<NavGrid> Grid, Dictionary<NavDoor, Shape> Closed)> s_kept = [];
    private static readonly List<Vector3> s_corners = [];

    /// <summary>The layers whose colliders count, a bit each.</summary>
    public int LayerMask = Physics.AllLayers;

    /// <summary>The closed doors, and where they stood when they closed.</summary>
    private Dictionary<NavDoor, Shape> _closed = [];

    /// <summary>Whether a ground gets the grid that was built for it before: tests enter one town hundreds of times.</summary>
    public static bool KeepsGrids { get; set; }
    private Task<NavGrid>? _grid;

    static NavMesh() => GameLoop.Resetting += s_running.Clear;

    /// <summary>The mesh that was switched on last.</summary>
    public static NavMesh? Current => s_running.Count > 0 ? s_running[^1] : null;

    /// <summary>A question would be answered at once.</summary>
    public static bool IsReady => Current?._grid is { IsCompleted: true };

    /// <summary>Whether a complete path leads from one place to the other.</summary>
    public static bool CanReach(Vector3 from, Vector3 to, float radius = DefaultRadius) =>
        Current?.Ready()?.Check(from, to, radius) == PathStatus.Complete;

    /// <summary>The nearest place from which a complete path leads to the goal; null when there is none within reach.</summary>
    public static Vector3? WayInto(Vector3 goal, Vector3 from, float reach, float radius = DefaultRadius) =>
        Current?.Ready()?.FindEntrance(goal, from, reach, radius);

    /// <summary>Writes the corners of the shortest path, both ends included.</summary>
    public static PathStatus FindPath(Vector3 from, Vector3 to, List<Vector3> corners, float radius = DefaultRadius)
    {
        corners.Clear();
        return Current?.Ready()?.Find(from, to, radius, corners) ?? PathStatus.Invalid;
    }

    /// <summary>The nearest place where a body can stand; false when there is none within 1.5 m.</summary>
    public static bool Nearest(Vector3 place, out Vector3 found, float radius = DefaultRadius)
    {
        found = place;
        var grid = Current?.Ready();
        var floor = grid?.Nearest(place, radius) ?? -1;
        if (floor >= 0)
        {
            grid!.Find(place, place, radius, s_corners);
            found = s_corners[^1];
        }
        return floor >= 0;
    }

    /// <summary>Takes in the colliders as they stand now.</summary>
    public void Build()
    {
        var points = new List<Vector3>();
        foreach (var root in Node.Scene?.Roots ?? [])
        {
            foreach (var collider in root.GetAllBelow<Collider>())
            {
                if (collider.IsRunning && !collider.IsTrigger && (LayerMask & (1 << collider.Node.Layer)) != 0
                    && collider.Node.GetAbove<CharacterController>() is null && collider.Node.GetAbove<NavDoor>() is null)
                {
                    collider.AddTo(points);
                }
            }
        }
        _closed = [];
        if (KeepsGrids && s_kept.Find(kept => kept.Points.SequenceEqual(points)) is { Grid: not null } known)
        {
            (_grid, _closed) = (known.Grid, known.Closed);
            foreach (var door in _closed.Values)
            {
                _grid.Result.SetClosed(door, false);
            }
            _closed.Clear();
            return;
        }
        _grid = Background.Run(() =>
        {
            NavGrid grid = new(new CollisionMesh([.. points], [.. Enumerable.Range(0, points.Count)]));
            grid.PrepareFor(DefaultRadius);
            return grid;
        });
        if (KeepsGrids)
        {
            s_kept.Add((points, _grid, _closed));
        }
    }

    /// <summary>The grid, once it is built, with all doors as they stand now.</summary>
    internal NavGrid? Ready()
    {
        if (_grid is null && IsRunning)
        {
            Build();
        }
        if (_grid?.Result is not { } grid)
        {
            return null;
        }
        foreach (var door in NavDoor.Known)
        {
            bool wasClosed = _closed.TryGetValue(door, out var old), isClosed = door.IsClosed(out var now);
            if (wasClosed == isClosed && (!isClosed || (old.Center == now.Center && old.Half == now.Half && old.X == now.X)))
            {
                continue;
            }
            if (wasClosed)
            {
                grid.SetClosed(old, false);
                _closed.Remove(door);
            }
            if (isClosed)
            {
                grid.SetClosed(now, true);
                _closed[door] = now;
            }
        }
        NavDoor.ForgetDestroyed();
        return grid;
    }

    protected override void OnEnabled() => s_running.Add(this);

    protected override void OnStart() => Ready();

    protected override void OnDisabled() => s_running.Remove(this);
}
