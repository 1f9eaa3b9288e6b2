/*
 * Follows the scene events and keeps the groups, cull distances and streamed things of the current
 * scene. EndCreateScene leads through LoadData to PreEnter, which picks the strategy for the mode,
 * collects the children of "MainScene", reads the streaming file, sets the cull groups and builds
 * the grid, in that order. Each Update then passes changed distances to the camera and lets the
 * strategy judge the things. The strategies read the dictionaries and bounds of this class through
 * nodeLogic, so a strategy has to be cleared before those dictionaries are emptied.
 */
using tools.MapData;

namespace Client;

/// <summary>
/// Draws each group of the scenery (a child of "MainScene") only as far as the quality allows. In the modes 2 and 3 it also loads the things
/// of the scene's streaming file around the hero. A group's "layer" is a cull group of the camera; the layers of the nodes stay as they are.
/// </summary>
[RegisterSystem(typeof(SceneDynamicNodeComponent), isInitNeed: false)]
public sealed class SceneDynamicNodeComponent : TCoreSystem<SceneDynamicNodeComponent>, IInitializeable, IUpdateable
{
    /// <summary>The edge of a cell of the grid.</summary>
    public const int NodeSize = 32;

    private const int GridMode = 2, DistanceMode = 3;

    public string sceneName = "";

    private readonly Dictionary<int, SceneGBNode> m_sceneGbDic = new(200);
    private readonly OrderedDictionary<string, SceneLodData> m_layerNodeDic = [];
    /// <summary>
    /// The group that first listed each id; Update runs the strategy only while there are entries
    /// here.
    /// </summary>
    private readonly Dictionary<int, SceneLodData> m_prefabLayers = new(200);
    private readonly Dictionary<int, ScenePrefab> m_datas = new(1000);
    private readonly OrderedDictionary<string, Node> m_childTransDic = [];
    /// <summary>
    /// Whole distance to cull group, rebuilt by SetLayerCullingDistance.
    /// </summary>
    private readonly Dictionary<int, int> m_tempLayerDistanceDic = [];
    /// <summary>
    /// The second array stays all zero and is what the camera gets while culling is off.
    /// </summary>
    private readonly float[] m_layerCullingDistances = new float[CullGroups.Count], m_layerCullingOff = new float[CullGroups.Count];
    private SceneData? m_sceneSplitData;
    private ResSceneLoadConfig? m_sceneLoadConfig;
    private BaseStragy m_currentStragy = new NodeRefreshNodeDistanceStragy();
    private Bounds m_bounds;
    private int m_maxWidghtNum, m_maxHeightNum, m_maxLayer;
    /// <summary>
    /// m_isNeedChangeLayers asks Update to set the camera; m_needReload asks LoadData to read the
    /// scene again.
    /// </summary>
    private bool m_enableCameraCulling = true, m_isNeedChangeLayers, m_needReload = true, m_isUpdate;

    /// <summary>Off, all groups are drawn however far they are.</summary>
    public bool EnableCameraCulling
    {
        get => m_enableCameraCulling;
        // The request is kept if one is already waiting, so setting the same value twice does not
        // lose it.
        set => (m_isNeedChangeLayers, m_enableCameraCulling) = (m_isNeedChangeLayers || value != m_enableCameraCulling, value);
    }

    /// <summary>A streaming file is loaded.</summary>
    public bool isUpdate => m_isUpdate;

    public Bounds bounds => m_bounds;

    public int maxWidghtNum => m_maxWidghtNum;

    public int maxHeightNum => m_maxHeightNum;

    public Dictionary<int, SceneGBNode> SceneNodeDic => m_sceneGbDic;

    public OrderedDictionary<string, SceneLodData> LayerNodeDic => m_layerNodeDic;

    private static int Mode => GameRoot.Instance?.IsLoadReleaseScene ?? 0;

    public void Init()
    {
        m_layerNodeDic.Clear();
        EventSys.Instance.AddHandler(Event.ManualChangeQuality, HandleChangeQuality);
        EventSys.Instance.AddHandler(Event.ChangeScene, EnterFileName);
        EventSys.Instance.AddHandler(Event.EndCreateScene, HandleEndCreateScene);
        // A field initializer cannot refer to this instance, so the first strategy gets its owner
        // here.
        m_currentStragy.nodeLogic = this;
    }

    public void Release() => EventSys.Instance.RemoveHander(this);

    public void Update()
    {
        // The request stays raised until there is a main camera to take it. With culling off, 0
        // taken groups leave the mask at -1, so no group is masked out.
        if (m_isNeedChangeLayers && Camera.Main is { } camera)
        {
            m_isNeedChangeLayers = false;
            CullGroups.Apply(camera, m_enableCameraCulling ? m_layerCullingDistances : m_layerCullingOff, m_enableCameraCulling ? m_maxLayer : 0);
        }
        if (m_prefabLayers.Count > 0 && Mode != 0)
        {
            m_currentStragy.Update();
        }
    }

    public void LoadData()
    {
        if (m_needReload)
        {
            // Lowered before the reading, so a scene without its root or file is not tried again
            // until an event raises the flag.
            m_needReload = false;
            PreEnter(sceneName);
        }
        Update();
    }

    public void Leave()
    {
        // The strategy goes first: it finds its things through m_sceneGbDic, which Clear empties.
        m_currentStragy.Clear();
        Clear();
    }

    public void Clear()
    {
        m_isUpdate = false;
        // Covers all things, also those that the strategy does not hold at the moment.
        foreach (var thing in m_sceneGbDic.Values)
        {
            thing.UnLoadRes();
        }
        m_sceneGbDic.Clear();
        m_prefabLayers.Clear();
        m_layerNodeDic.Clear();
        m_datas.Clear();
        m_childTransDic.Clear();
    }

    /// <summary>
    /// Only raises the flag; LoadData acts on it, Update does not.
    /// </summary>
    private void HandleChangeQuality() => m_needReload = true;

    private void EnterFileName(string name)
    {
        // Entering a scene of the same name keeps its things, and BuildGrid later gives them new
        // parents where the old ones were destroyed.
        if (name != sceneName)
        {
            Leave();
            sceneName = name;
        }
    }

    private void HandleEndCreateScene()
    {
        m_needReload = true;
        LoadData();
    }

    private void PreEnter(string m_loadSceneName)
    {
        var isStreaming = Mode is GridMode or DistanceMode;
        // Also done when the strategy stays the same: it drops what it holds and its last position
        // before the grid is built again.
        m_currentStragy.Clear();
        m_currentStragy = (Mode, m_currentStragy) switch
        {
            (GridMode, not NodeRefreshNodeDistanceCPPStragy) => new NodeRefreshNodeDistanceCPPStragy { nodeLogic = this },
            (DistanceMode, not NodeRefreshNodeDistanceStragy) => new NodeRefreshNodeDistanceStragy { nodeLogic = this },
            _ => m_currentStragy,
        };
        if (Scenes.Find("MainScene") is not { } root)
        {
            m_isUpdate = false;
            return;
        }
        m_childTransDic.Clear();
        foreach (var child in root.Children)
        {
            // Of several children with one name, the first is taken.
            m_childTransDic.TryAdd(child.Name, child);
        }
        if (isStreaming && !ReadStreamingFile(m_loadSceneName))
        {
            return;
        }
        // Without a streaming file the children themselves become the groups, with no cells, so
        // that they still get cull distances.
        if (m_layerNodeDic.Count == 0)
        {
            foreach (var name in m_childTransDic.Keys)
            {
                m_layerNodeDic[name] = new();
            }
        }
        // Has to come before BuildGrid, which copies each group's parent, distance and cull group
        // into its things.
        if ((m_sceneLoadConfig = SceneNodeDataList.Read(m_loadSceneName)) != null)
        {
            SetLayerCullingDistance((int)QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality));
        }
        if (isStreaming)
        {
            (m_maxWidghtNum, m_maxHeightNum) = (SceneGrid.CellsFor(m_bounds.Size.X), SceneGrid.CellsFor(m_bounds.Size.Z));
            // Needs the cell counts just set, which round up: a side of 100 gives (100 + 31) / 32,
            // so 4 cells.
            BuildGrid(m_sceneSplitData!);
        }
    }

    private bool ReadStreamingFile(string scene)
    {
        m_sceneSplitData = TableLoader.Instance.Load($"Table/SceneData/{scene}.sceneData", false, typeof(SceneData)) as SceneData;
        m_isUpdate = m_sceneSplitData != null;
        if (m_sceneSplitData != null)
        {
            m_bounds = SceneGrid.Box(m_sceneSplitData.boundsCenter, m_sceneSplitData.boundsSize);
            // The old groups are dropped only once a file was found; the new ones are matched with
            // the children by lodName.
            m_layerNodeDic.Clear();
            foreach (var cells in m_sceneSplitData.nodeList)
            {
                m_layerNodeDic[cells.lodName] = new() { m_sceneNodeList = cells };
            }
        }
        return m_isUpdate;
    }

    private void SetLayerCullingDistance(int cullingLevel)
    {
        Array.Clear(m_layerCullingDistances);
        m_tempLayerDistanceDic.Clear();
        foreach (var (name, child) in m_childTransDic)
        {
            var layer = CullGroups.Everything;
            if (m_layerNodeDic.TryGetValue(name, out var group))
            {
                // The fraction is cut off, so groups at 60.2 and 60.9 share one cull group.
                // Distances of 60, 120 and 60 take groups 1, 2 and 1, and m_maxLayer becomes 2.
                var distance = (int)CullingDistance(name, cullingLevel, group.m_sceneNodeList?.defaultDistnace ?? 0);
                layer = CullGroups.Take(m_tempLayerDistanceDic, distance, m_layerCullingDistances);
                (group.m_layer, group.m_parentTrans, group.m_showDistance) = (layer, child, distance);
            }
            CullGroups.Set(child, layer);
        }
        (m_maxLayer, m_isNeedChangeLayers) = (m_tempLayerDistanceDic.Count, true);
    }

    /// <summary>
    /// Falls back on the given distance if the config has no entry of this name or the level is
    /// none of the four listed.
    /// </summary>
    private float CullingDistance(string cullingName, int cullingLevel, float distance) =>
        m_sceneLoadConfig?.configs.Find(config => config.nodeName == cullingName) is not { } known ? distance : (QualityLevel)cullingLevel switch
        {
            QualityLevel.Low => known.ldistance,
            QualityLevel.Medium => known.mdistance,
            QualityLevel.High or QualityLevel.Perfect => known.hdistance,
            _ => distance,
        };

    private void BuildGrid(SceneData file)
    {
        // The first record of an id stays until Clear.
        file.scenePrefabs.ForEach(record => m_datas.TryAdd(record.sceneid, record));
        foreach (var group in m_layerNodeDic.Values)
        {
            group.m_nodeDic = new SceneNode?[m_maxWidghtNum][];
            // The cast turns a negative index into a huge number, so one comparison rejects both
            // ends: -1 becomes 4294967295.
            foreach (var cell in (group.m_sceneNodeList?.list ?? []).Where(cell => (uint)cell.nodeX < m_maxWidghtNum && (uint)cell.nodeY < m_maxHeightNum))
            {
                var column = group.m_nodeDic[cell.nodeX] ??= new SceneNode?[m_maxHeightNum];
                // An empty cell does not replace one that is already stored at its place.
                column[cell.nodeY] = cell.prefabs.Count > 0 ? cell : column[cell.nodeY];
                foreach (var record in cell.prefabs.Where(m_datas.ContainsKey).Select(id => m_datas[id]))
                {
                    // A thing that several cells list is made once, with the parent and distance
                    // of the first group that lists it.
                    if (m_prefabLayers.TryAdd(record.sceneid, group))
                    {
                        m_sceneGbDic[record.sceneid] = new(record, group.m_parentTrans, group.m_showDistance);
                    }
                    // A scene that was loaded anew under its name has new groups.
                    if (m_sceneGbDic[record.sceneid] is { m_parent.IsDestroyed: true } orphan)
                    {
                        orphan.SetParent(group.m_parentTrans);
                    }
                    m_sceneGbDic[record.sceneid].SetLayer(m_prefabLayers[record.sceneid].m_layer);
                    // Called for each cell that lists the thing, unlike the creation above.
                    m_currentStragy.CreateNode(record.center.GetVector3(), record.size.GetVector3(), group.m_showDistance, record.sceneid, cell.nodeX,
                        cell.nodeY);
                }
            }
        }
    }
}
