using tools.MapData;

namespace Client;

/// <summary>The flat geometry of streaming: cells on the ground, and how far a thing is from the hero.</summary>
public static class SceneGrid
{
    /// <summary>What <see cref="Judge"/> says.</summary>
    public const int Shown = 0, Kept = 1, Gone = 2;

    /// <summary>So far beyond its distance a thing is hidden, but stays loaded.</summary>
    private const float Band = 10;

    private const int Edge = SceneDynamicNodeComponent.NodeSize;

    public static int CellsFor(float length) => (int)((length + Edge - 1) / Edge);

    public static (int Column, int Row) CellOf(Vector3 point, Bounds scene) => ((int)((point.X - scene.Min.X) / Edge), (int)((point.Z - scene.Min.Z) / Edge));

    public static Bounds Box(ReqVector3? center, ReqVector3? size) => Box(center.GetVector3(), size.GetVector3());

    public static Bounds Box(Vector3 center, Vector3 size) => new(center - (size / 2), center + (size / 2));

    /// <summary>Height does not count.</summary>
    public static int Judge(Bounds box, Vector3 hero, float distance)
    {
        var level = hero with { Y = box.Center.Y };
        var far = Vector3.DistanceSquared(level, Vector3.Clamp(level, box.Min, box.Max));
        return distance <= 0 ? Gone : far <= distance * distance ? Shown : far <= (distance + Band) * (distance + Band) ? Kept : Gone;
    }

    /// <summary>Puts a copy of a template where its record says.</summary>
    internal static void Place(Node copy, Node? parent, ScenePrefab record)
    {
        copy.SetParent(parent, false);
        copy.Position = record.postion.GetVector3();
        copy.LocalScale = parent?.DirectionToLocal(record.scale.GetVector3()) ?? record.scale.GetVector3();
        copy.Angles = record.euler.GetVector3();
        copy.Get<PrefabLightmapMono>()?.ApplyBySceneID(record.sceneid);
        copy.SetActive(record.isActive);
    }

    /// <summary>Where the hero is, if he has moved since the last time.</summary>
    internal static bool HasHeroMoved(ref Vector3 last)
    {
        if (GameActorManager.ThisInstance.GetHero()?.viewComponent.position is not { } place || Geometry.Same(place, last))
        {
            return false;
        }
        last = place;
        return true;
    }
}
