namespace Engine;

/// <summary>
/// Colliders stand in groups, each with a grid of its own: so who asks for the ground never meets the crowd on it, and what moves is placed
/// only for those who ask for its like. Walkers and triggers have a group for each layer. What stops bodies is asked for together.
/// </summary>
public static partial class Physics
{
    private const int LayerCount = 32;

    /// <summary>Obstacles, walkers and triggers: first those of which nobody hears, then the others.</summary>
    private const int Uses = 3;

    private static readonly ColliderGrid?[] s_grids = new ColliderGrid?[2 * Uses * LayerCount];
    private static readonly List<(ColliderGrid Grid, int Layers)> s_asked = [];
    private static ColliderKind s_askedKind;

    /// <summary>Counts up whenever an obstacle comes, goes or moves.</summary>
    internal static int ObstacleChanges { get; set; }

    /// <summary>The layers that have obstacles, a bit each.</summary>
    private static int s_obstacleLayers;

    /// <summary>A collider came, moved, or belongs to another group now.</summary>
    internal static void NoteChanged(Collider collider)
    {
        if (!collider.IsRunning)
        {
            return;
        }
        var grid = GroupOf(collider);
        if (!ReferenceEquals(collider.Grid, grid))
        {
            collider.Grid?.Remove(collider);
            collider.Grid = grid;
            collider.IsMoved = false;
        }
        if (!collider.IsMoved)
        {
            collider.IsMoved = true;
            grid.NoteMoved(collider);
        }
    }

    private static ColliderGrid GroupOf(Collider collider)
    {
        var use = collider.IsTrigger ? 2 : collider is CharacterController ? 1 : 0;
        var heard = collider.Node.ContactHearers > 0 ? Uses : 0;
        var layer = collider.Node.Layer;
        ref var grid = ref s_grids[((use + heard) * LayerCount) + (use == 0 ? 0 : layer)];
        if (grid is null || (use == 0 && (s_obstacleLayers & 1 << layer) == 0))
        {
            grid ??= new(holdsObstacles: use == 0);
            s_obstacleLayers |= use == 0 ? 1 << layer : 0;
            s_askedKind = default;
            s_asked.Clear();
        }
        return grid;
    }

    private static void PlaceMoved()
    {
        foreach (var grid in s_grids)
        {
            grid?.PlaceMoved();
        }
    }

    /// <summary>
    /// The grids in which a search looks, with everything in its place, and the layers that it wants there. Many searches after each other want
    /// the same.
    /// </summary>
    private static List<(ColliderGrid Grid, int Layers)> GridsOf(in ColliderKind kind)
    {
        if (kind != s_askedKind)
        {
            s_askedKind = kind;
            s_asked.Clear();
            for (var i = kind.OnlyHeard ? s_grids.Length / 2 : 0; i < s_grids.Length; i++)
            {
                var layers = (i / LayerCount % Uses) switch
                {
                    0 => kind.Obstacles & s_obstacleLayers,
                    1 => kind.Walkers & 1 << i % LayerCount,
                    _ => kind.Triggers & 1 << i % LayerCount,
                };
                if (s_grids[i] is { } grid && layers != 0)
                {
                    s_asked.Add((grid, layers));
                }
            }
        }
        foreach ((var grid, _) in s_asked)
        {
            grid.PlaceMoved();
        }
        return s_asked;
    }
}
