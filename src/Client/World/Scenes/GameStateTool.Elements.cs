/*
 * Places copies of the prefabs for triggers and barriers under one AutoAdd root. PutAll does the
 * shared work: it takes the items of a kind, picks a model by the item's level and hands the node
 * to InitGBPosition. The items come from InitReqMapItem and the root from InitAutoAddRoot, so both
 * must run first.
 */
using tools.MapData;

namespace Client;

/// <summary>Puts the models of a map's boxes and barriers into the scene.</summary>
public partial class GameStateTool
{
    private const string AutoAdd = "AutoAdd";

    /// <summary>
    /// The position in this list is the style number that maps store in m_level, so the order must
    /// not change.
    /// </summary>
    private static readonly string[] s_barriers =
        ["DynamicBarrier", "DynamicBarrier_bridge", "junmalan_01", "box_01", "Mutong", "caoduo", "Poche", "jinshansidamen"];

    private Node? m_autoAddGBRoot;

    /// <summary>The model of a style of barrier; null for a style that does not exist.</summary>
    public static string? BarrierOf(int style) => s_barriers.ElementAtOrDefault(style);

    /// <summary>Sets something on the ground, if there is any.</summary>
    public static void SetGBPosition(Node node)
    {
        // The ray starts 30 above the node and runs 100 down: from Y 5 it covers 35 to -65. Only
        // the ground layer counts, and without a hit the node stays where it is.
        if (Physics.Ray(node.Position + new Vector3(0, 30, 0), -Vector3.UnitY, out var hit, 100, 1 << LayerConstants.Ground))
        {
            node.Position = node.Position with { Y = hit.Point.Y };
        }
    }

    /// <summary>
    /// Null before InitAutoAddRoot has run and after the root was destroyed.
    /// </summary>
    public Node? GetAutoAddRoot() => m_autoAddGBRoot is { IsDestroyed: false } ? m_autoAddGBRoot : null;

    public void InitAutoAddRoot()
    {
        GetAutoAddRoot()?.DestroyNow();
        // MapEditPoint may have made a root of the same name, which m_autoAddGBRoot does not know.
        Scenes.Find(AutoAdd)?.DestroyNow();
        m_autoAddGBRoot = new(AutoAdd) { Tag = AutoAdd };
    }

    public void InitGBPosition(Node node)
    {
        node.SetParent(GetAutoAddRoot());
        SetGBPosition(node);
    }

    public void InitGBPosition(Node node, ReqMapItem item, bool is_adapt, MonsterData? data)
    {
        node.SetParent(GetAutoAddRoot());
        (node.Position, node.LocalAngles) = (item.m_position.GetVector3(), item.m_rotation.GetVector3());
        // Without monster data the item's own scale is used unchanged.
        node.LocalScale = item.m_scale.GetVector3() * (data?.m_modelScale ?? 1);
        if (is_adapt)
        {
            SetGBPosition(node);
        }
    }

    public void InitTriggerData() => PutAll(PointType.SceneTriggerId, _ => "scenetrigger", false);

    public void InitTriggerCollider() => PutAll(PointType.SceneTriggerCollider, _ => "SceneTriggerCollider", false);

    public void InitDynamicBarrier() => PutAll(PointType.PT_DynamicBarrier, BarrierOf, true);

    public void InitDynamicBarrierNoFX() => PutAll(PointType.PT_DynamicBarrierNoFX, _ => "DynamicBarrierNoFX", true);

    /// <summary>
    /// The name joins ID and level without a separator: ID 12 at level 3 gives StoneThrow_123.
    /// </summary>
    public void InitStoneThrow() => ItemsOf(PointType.PT_StoneThrower).ForEach(item =>
        Make(RessType.RT_MonsterPrefab, new MonsterData(item.m_id, item.m_level).m_modelPath)?.Name = $"StoneThrow_{item.m_id}{item.m_level}");

    private static Node? Make(RessType type, string name) =>
        ResourceManager.Instance.LoadResource<Node>(ResourceMgr.GetRessTypePath(type, name))?.Copy();

    private void PutAll(PointType type, Func<int, string?> modelOfStyle, bool isOnGround)
    {
        foreach (var item in ItemsOf(type))
        {
            // An unknown style or a prefab that does not load skips this item only.
            if (modelOfStyle(item.m_level) is { } name && Make(RessType.RT_MapElement, name) is { } node)
            {
                InitGBPosition(node, item, isOnGround, null);
            }
        }
    }
}
