/*
 * Ties one streaming record to its copy in the scene. Parent and cull group can be set before the
 * model exists: SetParent and SetLayer remember them, and OnEnable applies them together with the
 * recorded place. The static methods work out the ground box of a node tree by joining the boxes
 * of its parts.
 */
using tools.MapData;

namespace Client;

/// <summary>A thing of the scenery that is loaded only while the hero is near.</summary>
public sealed class SceneGBNode(ScenePrefab m_scenePrefab, Node? root, float m_distance) : SceneProp(null)
{
    private int _layer;

    public Node? m_parent { get; private set; } = root;

    public Bounds bounds { get; } = SceneGrid.Box(m_scenePrefab.center, m_scenePrefab.size);

    public float Distance { get; set; } = m_distance;

    public ScenePrefab scenePrefab => m_scenePrefab;

    public override string resPath => $"Assets/Dornik/Resources/{m_scenePrefab.prefab}.prefab";

    public override bool isUpdate => true;

    /// <summary>The flat box of the ground that a node and all below it cover.</summary>
    public static Bounds GetAABB(Node? gameObj)
    {
        if (gameObj == null)
        {
            return default;
        }
        // A renderer without particles gives its drawn box; particles or an animator otherwise
        // give just the point where the node stands.
        var own = gameObj.Get<ParticleSystem>() == null && gameObj.Get<Renderer>()?.WorldBounds is { IsEmpty: false } drawn
            ? new(drawn.Min with { Y = 0 }, drawn.Max with { Y = 0 })
            : gameObj.Get<ParticleSystem>() != null || gameObj.Get<Animator>() != null ? new Bounds(gameObj.Position, gameObj.Position) : default;
        return gameObj.Children.Select(GetAABB).Aggregate(own, GetMaxBounds);
    }

    /// <summary>
    /// A default box means "nothing here" and is passed over; joining it would stretch the result
    /// to the origin.
    /// </summary>
    public static Bounds GetMaxBounds(Bounds bounda, Bounds boundb) =>
        bounda == default ? boundb : boundb == default ? bounda : new(GetMinPos(bounda.Min, boundb.Min), GetMaxPos(bounda.Max, boundb.Max));

    public static Vector3 GetMinPos(Vector3 a, Vector3 b) => Vector3.Min(a, b) with { Y = 0 };

    public static Vector3 GetMaxPos(Vector3 a, Vector3 b) => Vector3.Max(a, b) with { Y = 0 };

    public void SetParent(Node? trans)
    {
        m_parent = trans;
        // Without a model the parent is only remembered.
        if (Model is { } model && model.Parent != trans)
        {
            model.SetParent(trans);
        }
    }

    /// <param name="layer">A cull group.</param>
    public void SetLayer(int layer)
    {
        _layer = layer;
        if (Model is { } model)
        {
            CullGroups.Set(model, layer);
        }
    }

    protected override void OnEnable()
    {
        if (Model is { } model)
        {
            SceneGrid.Place(model, m_parent, m_scenePrefab);
            // Placing does not set the cull group, so the remembered one is applied to the copy's
            // renderers here.
            SetLayer(_layer);
        }
    }
}
