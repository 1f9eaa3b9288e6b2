namespace Client;

/// <summary>The cull groups of the scenery: one for each distance up to which something is drawn.</summary>
internal static class CullGroups
{
    public const int Count = 32;

    /// <summary>Figures, effects and all that is no scenery stay in this one, which has no limit.</summary>
    public const int Everything = 0;

    /// <summary>The group of a distance; a new one when it is met for the first time. Where none is left, there is no limit.</summary>
    public static int Take(Dictionary<int, int> taken, int distance, float[] distances)
    {
        if (!taken.TryGetValue(distance, out var group) && taken.Count + 1 < Count)
        {
            taken[distance] = group = taken.Count + 1;
            distances[group] = distance;
        }
        return group;
    }

    public static void Set(Node root, int group) => root.GetAllBelow<Renderer>(true).ForEach(renderer => renderer.CullGroup = group);

    /// <summary>Of the groups that are taken, those with no distance are not drawn at all.</summary>
    public static void Apply(Camera camera, float[] distances, int taken)
    {
        distances.CopyTo(camera.GroupDistances, 0);
        camera.GroupMask = Enumerable.Range(1, taken).Where(group => MathF.Abs(distances[group]) < SceneNodeDataList.Zero)
            .Aggregate(-1, (mask, group) => mask & ~(1 << group));
    }
}
