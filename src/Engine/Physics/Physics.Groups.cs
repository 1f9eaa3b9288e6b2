namespace Engine;

/// <summary>
/// Colliders stand in groups, each with a grid of its own: so who asks for the ground never meets the crowd on it, and what moves is placed
/// only for those who ask for its like.
/// </summary>
public static partial class Physics
{
    private const int LayerCount = 32;

    /// <summary>Obstacles, walkers and triggers: first those of which nobody hears, then the others.</summary>
    private const int Uses = 3;

    private static readonly ColliderGrid?[] s_grids = new ColliderGrid?[2 * Uses * LayerCount];

    private static readonly List<ColliderGrid> s_asked = [];
    private static ColliderKind s_askedKind;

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
        var use = (collider.IsTrigger ? 2 : collider is CharacterController ? 1 : 0) + (collider.Node.ContactHearers > 0 ? Uses : 0);
        ref var grid = ref s_grids[(use * LayerCount) + collider.Node.Layer];
        if (grid is null)
        {
            grid = new();
            s_askedKind = default;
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

    /// <summary>The grids in which a search looks, with everything in its place. Many searches after each other want the same.</summary>
    private static List<ColliderGrid> GridsOf(in ColliderKind kind)
    {
        if (kind != s_askedKind)
        {
            s_askedKind = kind;
            s_asked.Clear();
            for (var i = kind.OnlyHeard ? s_grids.Length / 2 : 0; i < s_grids.Length; i++)
            {
                var layers = (i / LayerCount % Uses) switch { 0 => kind.Obstacles, 1 => kind.Walkers, _ => kind.Triggers };
                if (s_grids[i] is { } grid && (layers & 1 << i % LayerCount) != 0)
                {
                    s_asked.Add(grid);
                }
            }
        }
        foreach (var grid in s_asked)
        {
            grid.PlaceMoved();
        }
        return s_asked;
    }
}
