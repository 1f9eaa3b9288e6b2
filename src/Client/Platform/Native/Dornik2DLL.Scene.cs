/*
 * Sorts the things of a scene by the viewer's position into three lists, which are static and
 * carry over from one update to the next. Scene_InitData sets the grid's measures and
 * Scene_CreateNode files each thing under its cells. Scene_Update then judges the things again,
 * and Scene_Get copies out what that update found, so it belongs right after it.
 */
namespace Client;

/// <summary>The scene grid: which things are near enough to be shown or kept. Its lists of these two are complete;
/// the third names what has just left them.</summary>
public static partial class Dornik2DLL
{
    private static readonly Dictionary<(int Column, int Row), List<int>> s_cells = [];
    private static readonly Dictionary<int, (Bounds Box, float Distance)> s_things = [];
    private static readonly HashSet<int> s_candidates = [];
    /// <summary>
    /// Indexed by what SceneGrid.Judge returns: Shown, Kept or Gone.
    /// </summary>
    private static readonly List<int>[] s_lists = [[], [], []];
    private static (int Edge, int Columns, int Rows, float X, float Z) s_grid;
    private static float s_farthest;

    /// <summary>The first announcement of a thing gives its box and distance.</summary>
    public static void Scene_CreateNode(float x, float y, float z, float sx, float sy, float sz, int nodeId, int nx, int ny, float distance)
    {
        // A thing may be announced once for each cell it touches; later calls add only the cell
        // and leave its box and distance as they were.
        s_things.TryAdd(nodeId, (SceneGrid.Box(new Vector3(x, y, z), new Vector3(sx, sy, sz)), distance));
        s_cells.TryAdd((nx, ny), []);
        s_cells[(nx, ny)].Add(nodeId);
        s_farthest = Math.Max(s_farthest, distance);
    }

    public static void Scene_InitData(int nodeWidget, int MaxWidgetNum, int MaxLengthNum, float minX, float minZ) =>
        s_grid = (nodeWidget, MaxWidgetNum, MaxLengthNum, minX, minZ);

    /// <summary>Gives the number of ids that <see cref="Scene_Get"/> will write.</summary>
    public static int Scene_Update(float x, float y, float z)
    {
        var (shown, kept, edge) = (s_lists[SceneGrid.Shown], s_lists[SceneGrid.Kept], Math.Max(s_grid.Edge, 1));
        s_candidates.Clear();
        // The candidates must be gathered before the lists are emptied. Things that were gone last
        // time are left out, so an id stays in that list for one update.
        shown.ForEach(static id => s_candidates.Add(id));
        kept.ForEach(static id => s_candidates.Add(id));
        Array.ForEach(s_lists, static list => list.Clear());
        foreach (var id in s_candidates)
        {
            s_lists[SceneGrid.Judge(s_things[id].Box, new(x, y, z), s_things[id].Distance)].Add(id);
        }
        // The widest distance of all things decides how many cells to search. With an edge of 10,
        // a farthest distance of 25 and a viewer 47 from the grid's start, reach is 3 and columns
        // 1 to 7 are searched, cut to the grid.
        var (column, row, reach) = ((int)((x - s_grid.X) / edge), (int)((z - s_grid.Z) / edge), (int)MathF.Ceiling(s_farthest / edge));
        for (var i = Math.Max(column - reach, 0); i <= Math.Min(column + reach, s_grid.Columns - 1); i++)
        {
            for (var k = Math.Max(row - reach, 0); k <= Math.Min(row + reach, s_grid.Rows - 1); k++)
            {
                // A cell without things gives null here, which becomes an empty span.
                foreach (var id in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(s_cells.GetValueOrDefault((i, k))))
                {
                    // Add fails for ids judged above or met in another cell, so none is listed
                    // twice. A newcomer must be judged Shown to enter; Kept is reached only from
                    // the lists of the previous update.
                    if (s_candidates.Add(id) && SceneGrid.Judge(s_things[id].Box, new(x, y, z), s_things[id].Distance) == SceneGrid.Shown)
                    {
                        shown.Add(id);
                    }
                }
            }
        }
        return shown.Count + kept.Count + s_lists[SceneGrid.Gone].Count;
    }

    /// <summary>Writes the ids to show, to hide and to unload, one list after the other.</summary>
    public static void Scene_Get(int[] value, out int activeLeng, out int loadResourceLenth, out int disableLength)
    {
        (activeLeng, loadResourceLenth, disableLength) = (s_lists[SceneGrid.Shown].Count, s_lists[SceneGrid.Kept].Count, s_lists[SceneGrid.Gone].Count);
        // The array must hold at least the count that Scene_Update returned, or CopyTo throws.
        // With 3 shown, 2 kept and 1 gone, they fill places 0 to 2, 3 to 4, and 5.
        s_lists[SceneGrid.Shown].CopyTo(value);
        s_lists[SceneGrid.Kept].CopyTo(value, activeLeng);
        s_lists[SceneGrid.Gone].CopyTo(value, activeLeng + loadResourceLenth);
    }

    public static void Scene_Clear()
    {
        s_cells.Clear();
        s_things.Clear();
        s_farthest = 0;
        // Ids left here would be looked up in the emptied s_things by the next update, which would
        // throw.
        Array.ForEach(s_lists, static list => list.Clear());
    }
}
