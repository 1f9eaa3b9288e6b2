/*
 * Turns one map item into a scene node that an editor can show, name and group. UpdateViewGB is
 * the main path: it picks a prefab and a name from m_pointType, first by the monster tables, then
 * by a fixed list, and LoadView hangs a copy of the prefab under the node. The node is then
 * renamed and moved below AutoAdd by pass, batch and kind. Portals go their own way, through a
 * dictionary shared by the points. Fields such as m_pointType, m_id and m_level choose the
 * preview, so they must be set before the call.
 */
namespace Client;

/// <summary>An item of a map file as a node of the scene, for tools that edit maps: it shows a preview, and sorts itself by pass, batch and kind.</summary>
public sealed class MapEditPoint : Component
{
    private const string Elements = "Prefab/MapElement/", Monsters = "Prefab/monster/", Heroes = "Prefab/Player/Hero/";
    private const string PatrolRing = "fx_xunluo_jinshiquan";

    /// <summary>
    /// Shared by all points and keyed by ID. ShowPortal enters the first portal of an ID and turns
    /// down a later call with the same ID.
    /// </summary>
    public static readonly Dictionary<int, MapEditPoint> m_portalDic = [], m_starisDisc = [];

    /// <summary>
    /// The index is m_level: 3 gives Door_chang, and a level outside the list falls back to Door.
    /// </summary>
    private static readonly string[] s_doors = ["Door", "BossDoor", "DoorInvisible", "Door_chang", "Door_duan", "EmptyDoor"];

    public PointType m_pointType;
    /// <summary>
    /// A negative m_pass or m_batch is left out of the name and the groups; 0 is a real pass or
    /// batch.
    /// </summary>
    public int m_level, m_pass, m_batch, m_cutSceneBatch, m_toPortalID, m_triggerType, m_trapColliderTriggerId;
    public int m_collectTypeId, m_collectBreakTimes, m_camp, m_uid, m_index;
    public int m_trapType = -1, m_triggerTime = -1;
    public float m_areaRedius, m_chaseField, m_trapIntervalTime;
    public float m_scale = 1, m_visionField = 10;
    public bool m_willChat, m_isPatrolMonster, m_ifPlayShowAni, m_hasInitPortal, m_trapTriggerEnd, m_isLastBoss;
    public bool m_needShowUIAnim = true;
    public int[] m_chatTriggertype = new int[2];
    public int[]? m_customInts;
    public MapEditPoint[]? m_targets;
    public string m_triggerTage = "", m_name = "";
    public Vector3 m_Camera, m_CameraEulerAngles;

    /// <summary>The size of the first preview, once.</summary>
    public Vector3 m_childScale3;

    /// <summary>
    /// Belongs to this point: LoadView destroys it when another prefab takes its place.
    /// </summary>
    public Node? m_viewGB;

    /// <summary>
    /// The path of the last preview that loaded. Null makes LoadView build a new one even for the
    /// same path.
    /// </summary>
    private string? m_prePath;

    public int m_id
    {
        get;
        // Setting the ID, even to 0, also raises m_hasInitPortal.
        set => (field, m_hasInitPortal) = (value, true);
    }

    /// <summary>The sphere by which an editor marks doors and traps; null for other points.</summary>
    public (Color Colour, float Radius)? Marker => (m_pointType, m_level) switch
    {
        (PointType.PT_Door, 0 or 5) => (new Color(0, 1, 0, 0.5f), m_level == 0 ? 5 : 10),
        (PointType.PT_Door, 1 or 6) => (new Color(1, 0, 0, 0.5f), m_level == 1 ? 5 : 10),
        (PointType.PT_Trap, _) => (new Color(1, 1, 0, 0.5f), m_areaRedius),
        _ => null,
    };

    /// <summary>A child, or if asked a grandchild, by its name.</summary>
    public static Node? GetTrans(Node parent, string name, bool findInChild) => parent.Children.FirstOrDefault(child => child.Name == name)
        ?? (findInChild ? parent.Children.SelectMany(child => child.Children).FirstOrDefault(child => child.Name == name) : null);

    /// <summary>Shows what the point stands for; false for one that has no preview.</summary>
    public bool UpdateViewGB()
    {
        if (m_pointType == PointType.PT_Portal)
        {
            return ShowPortal();
        }
        // The monster tables come first, and may change m_scale before LoadView applies it. Only a
        // null pair means no preview; a pair with a null path still goes on to naming and
        // grouping.
        if ((CreaturePreview() ?? Preview()) is not var (path, name))
        {
            return false;
        }
        m_name = name;
        if (path != null)
        {
            LoadView(path);
        }
        // Comes after LoadView because the ring hangs on the new preview.
        if (m_pointType is PointType.PT_Monster or PointType.PT_NPC)
        {
            UpdatePatrolMonster(m_isPatrolMonster, m_viewGB, m_visionField);
        }
        UpdateGroup();
        return true;
    }

    /// <summary>
    /// Handles scene triggers only. True means that the group already had a node of this name;
    /// false also stands for every other kind of point.
    /// </summary>
    public bool AutoUpdateViewGB()
    {
        if (m_pointType != PointType.SceneTriggerId)
        {
            return false;
        }
        LoadView(Elements + (m_name = "scenetrigger"));
        return AutoUpdateGroup();
    }

    public Node? LoadView(string path)
    {
        // Has to be read before m_viewGB is assigned below.
        var isFirst = m_viewGB == null;
        // A living preview of the same path is kept and only placed again, so repeated calls do
        // not pile up copies.
        if (path != m_prePath || m_viewGB is not { IsDestroyed: false })
        {
            m_viewGB?.DestroyNow();
            if ((m_viewGB = Make(path)) == null)
            {
                // m_prePath keeps its old value, but m_viewGB is now null, so the next call tries
                // to load again.
                Log.Info(" is NULL !" + path);
                return null;
            }
            m_prePath = path;
        }
        m_viewGB.SetParent(Node, false);
        m_viewGB.SetLocal(Vector3.Zero, Quaternion.Identity, new(m_scale));
        // Zero means that no size was saved. A saved size replaces the m_scale set just above and
        // is then cleared, so it serves only once.
        if (isFirst && m_childScale3 != Vector3.Zero)
        {
            (m_viewGB.LocalScale, m_childScale3) = (m_childScale3, Vector3.Zero);
        }
        return m_viewGB;
    }

    /// <summary>
    /// Adds, resizes or removes the ring that shows how far a patrolling monster sees. Without a
    /// view nothing happens.
    /// </summary>
    public void UpdatePatrolMonster(bool isPatrol, Node? view, float visionField)
    {
        var ring = view?.FindDeep(PatrolRing);
        if (!isPatrol)
        {
            ring?.DestroyNow();
        }
        else if (view != null && (ring ?? Make(Elements + PatrolRing)) is { } shown)
        {
            // The search above goes by this name, so a copy must carry it to be found and reused
            // next time.
            shown.Name = PatrolRing;
            shown.SetParent(view, false);
            (shown.LocalPosition, shown.LocalScale) = (Vector3.Zero, new(visionField));
        }
    }

    /// <summary>
    /// With m_name Door, pass 2, batch -1 and ID 7 this gives Door_2_7.
    /// </summary>
    public string PointTransName() => $"{m_name}{(m_pass >= 0 ? $"_{m_pass}" : "")}{(m_batch >= 0 ? $"_{m_batch}" : "")}_{m_id}";

    public void UpdateGroup() => AutoUpdateGroup();

    /// <summary>
    /// The name must be set first, since autoGetParent looks for others with the node's current
    /// name.
    /// </summary>
    public bool AutoUpdateGroup()
    {
        Node.Name = PointTransName();
        return autoGetParent();
    }

    public void GetParent() => autoGetParent();

    /// <summary>Moves the point into its group; true when one of its name was there already.</summary>
    public bool autoGetParent()
    {
        var group = Scenes.Find("AutoAdd") ?? new Node("AutoAdd");
        // Walks down one level for each name and creates the groups that are missing; a null name
        // skips its level. Pass 1, batch -1 and PT_Door lead to AutoAdd/Pass1/PT_Door.
        foreach (var name in (string?[])[m_pass >= 0 ? $"Pass{m_pass}" : null, m_batch >= 0 ? $"Batch{m_batch}" : null, m_pointType.ToString()])
        {
            group = name == null ? group : GetTrans(group, name, false) ?? new Node(name, group);
        }
        // Asked before the move, since afterwards the point would always find itself. A point that
        // already sits in this group does count itself.
        var wasThere = GetTrans(group, Node.Name, false) != null;
        Node.SetParent(group);
        return wasThere;
    }

    /// <summary>
    /// Checks that the file exists before loading, and gives null if it does not. The caller gets a
    /// copy, so moving or destroying it does not touch the loaded prefab.
    /// </summary>
    internal static Node? Make(string path) => $"Assets/Dornik/Resources/{path}.prefab" is var file && ResourceManager.Instance.ContaintsResources(file)
        ? ResourceManager.Instance.LoadResource<Node>(file)?.Copy() : null;

    private bool ShowPortal()
    {
        if (!m_portalDic.TryAdd(m_id, this))
        {
            return false;
        }
        // Forces LoadView to build the model anew.
        m_prePath = null;
        LoadView(Elements + (m_level == 1 ? "Portal_guiyu" : "Portal"));
        // Named by ID alone, so this calls autoGetParent directly; AutoUpdateGroup would overwrite
        // the name with pass and batch.
        Node.Name = m_name = $"Portal_{m_id}";
        autoGetParent();
        return true;
    }

    /// <summary>
    /// Null for kinds that are not looked up here and for monsters missing from the tables; the
    /// caller then tries Preview. On success it also sets m_index and, for the monster folder only,
    /// takes m_scale from the table.
    /// </summary>
    private (string? Path, string Name)? CreaturePreview()
    {
        var folder = m_pointType switch
        {
            PointType.PT_Monster or PointType.PT_NPC or PointType.PT_HideMonster => Monsters,
            PointType.PT_Trap or PointType.PT_PlayerCutScene => "Prefab/Enemy/Sample Monster/",
            PointType.PT_Broken => Elements,
            _ => null,
        };
        if (folder == null || new MapEditorMonsterData(m_id, m_level) is not { m_hasInit: true } monster)
        {
            return null;
        }
        (m_scale, m_index) = (folder == Monsters ? monster.m_modelScale : m_scale, Node.SiblingIndex);
        return (folder + monster.m_modelPath, folder == Elements ? "Broken" : monster.m_name);
    }

    /// <summary>Without a path, the preview stays as it is.</summary>
    private (string? Path, string Name)? Preview() => m_pointType switch
    {
        PointType.PT_Player or PointType.PT_WorldBossNPC or PointType.PT_SpecailPlayer => (Heroes + "houzi_01", "Hero"),
        PointType.PT_PlayerMonster => (Heroes + "houzi_01", "PlayerMonster"),
        PointType.PT_RTPVPPlayer => (Heroes + "yuhu_01", "RTPVPPlayer"),
        PointType.PT_Door => (Elements + (s_doors.ElementAtOrDefault(m_level) ?? "Door"), "Door"),
        PointType.PT_Crow => (Elements + "npc@wuya", "Crow"),
        PointType.PT_DynamicBarrier => (GameStateTool.BarrierOf(m_level) is { } barrier ? Elements + barrier : null, "DynamicBarrier"),
        PointType.PT_DynamicBarrierNoFX => (Elements + "DynamicBarrierNoFX", "DynamicBarrierNoFX"),
        PointType.PT_CutSceneDoor => (Elements + "CutSceneDoor", $"CutSceneTriggerDoor_{m_pass}_{m_batch}_{m_cutSceneBatch}"),
        PointType.PT_NPCPassDoor => (Elements + "Door", "NPCPassDoor"),
        PointType.PT_StropTriggerBox => (Elements + "StropTriggerBox", "StropTriggerBox"),
        PointType.PT_LinePoint => (Elements + "LinePoint", "LinePoint"),
        PointType.MonsterPatrolPoint => (Elements + "LinePoint", "MonsterPatrolPoint"),
        PointType.PT_TrapTriggerBox => (Elements + "TrapTriggerBox", "TrapTriggerBox"),
        PointType.PT_GuiyuStaris => (Elements + "guiyu_louti", "guiyulouti"),
        PointType.PT_GuiyuStarisTrigger => (Elements + "guiyuloutitriggerbox", "GuiYuLouTiTriggerBox"),
        PointType.PT_GuiyuElevaltorTrigger => (Elements + "guiyuElevaltortirgger", "GuiYu_Elevaltor"),
        PointType.SceneTriggerId => (Elements + "scenetrigger", "scenetrigger"),
        PointType.SceneTriggerCollider => (Elements + "SceneTriggerCollider", "SceneTriggerCollider"),
        PointType.PT_RTPVPBattleAreaWall => (Elements + "Door", $"BattleAreaWall_{m_id}"),
        PointType.PT_RTQiecuoBattleArea => (Elements + "scenetrigger", $"QiecuoBattleArea_{m_id}"),
        PointType.PT_RTPVPSafeArea => (Elements + "scenetrigger", $"PVPSaveArea_{m_id}"),
        PointType.PT_RideMatch_Door => (Elements + "Door", $"RideMatch_Door_{m_id}"),
        PointType.PT_WeaponKinggPVPArea => (Elements + "scenetrigger", $"WeaponKingPVPArea{m_id}"),
        PointType.CollectionPoint => (Monsters + "caijipengzhuang", "CollectionPoint"),
        _ => null,
    };
}
