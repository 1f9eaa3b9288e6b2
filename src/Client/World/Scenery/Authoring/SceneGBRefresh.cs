/*
 * Creates and destroys the things of a scene around rtPlayer as it moves. InitData sorts the ids
 * into grid cells and has to come before a Refresh can show anything. A refresh judges the ids in
 * the cells near the player, then those active last time, collects them by state in m_tempList,
 * applies the states and swaps the two lists. SetDistance does the same once for the whole grid.
 */
using tools.MapData;

namespace Client;

/// <summary>For authors: streams the things of a file around any node, without the game's systems.</summary>
public sealed class SceneGBRefresh : Component
{
    public const int Node_Widget = SceneDynamicNodeComponent.NodeSize;

    /// <summary>
    /// Band and Show are indices into the two-part lists, so Out has to lie outside them.
    /// </summary>
    private const int Out = -1, Band = 0, Show = 1, CellsWithoutDistance = 9, WholeGrid = int.MaxValue / 2;

    public int distance;
    public Dictionary<int, ScenePrefab> prefabsDic = [];
    public Node? rtPlayer;
    public SceneData? sceneData;
    public Bounds bounds;

    private readonly Dictionary<int, Dictionary<int, List<int>>> m_nodDic = [];
    private readonly Dictionary<int, SceneGB> m_sceneGbDic = [];

    /// <summary>The ids by their state: those of the last refresh, and those of the one under way.</summary>
    private HashSet<int>[] m_activeList = [[], []], m_tempList = [[], []];

    private int m_maxWidghtNum, m_maxLengthNum, LoadNum, m_lastWidhtNum, m_lastLengthNum;
    private Vector3 m_lastPos;

    /// <summary>
    /// Rounds up and adds one cell: with cells of 10, a distance of 25 gives 34 / 10 = 3, plus 1,
    /// so 4 cells each way.
    /// </summary>
    private int CellsEachWay => distance != 0 ? ((distance + Node_Widget - 1) / Node_Widget) + 1 : CellsWithoutDistance;

    public static int RangeState(Bounds sceneNode, Vector3 heroPos, float distance) =>
        SceneGrid.Judge(sceneNode, heroPos, distance) switch { SceneGrid.Shown => Show, SceneGrid.Kept => Band, _ => Out };

    public void InitData(int distance, Dictionary<int, ScenePrefab> dic, List<SceneNode> list, Node rtPlayer, SceneData data)
    {
        this.distance = distance;
        prefabsDic = dic;
        this.rtPlayer = rtPlayer;
        sceneData = data;
        m_activeList = [[], []];
        m_tempList = [[], []];
        bounds = SceneGrid.Box(data.boundsCenter, data.boundsSize);
        (m_maxWidghtNum, m_maxLengthNum) = (SceneGrid.CellsFor(bounds.Size.X), SceneGrid.CellsFor(bounds.Size.Z));
        foreach (var cell in list)
        {
            m_nodDic.TryAdd(cell.nodeX, []);
            m_nodDic[cell.nodeX].TryAdd(cell.nodeY, cell.prefabs);
            // Ids without a record get no thing, but Window still yields them, so Refresh logs
            // them.
            foreach (var id in cell.prefabs.Where(dic.ContainsKey))
            {
                m_sceneGbDic.TryAdd(id, new(dic[id], Node));
            }
        }
        LoadNum = CellsEachWay;
    }

    public void SetDistance(int value)
    {
        (distance, LoadNum) = (value, WholeGrid);
        // The window is wide open for this one pass, so that things in far cells are judged by the
        // new distance too.
        Refresh(true);
        LoadNum = CellsEachWay;
    }

    /// <param name="isRefresh">Also when the player has not moved.</param>
    public void Refresh(bool isRefresh)
    {
        if (rtPlayer is not { IsDestroyed: false } || (!isRefresh && Geometry.Same(rtPlayer.Position, m_lastPos)))
        {
            return;
        }
        (m_lastWidhtNum, m_lastLengthNum) = SceneGrid.CellOf(m_lastPos = rtPlayer.Position, bounds);
        foreach (var id in Window())
        {
            if (!m_sceneGbDic.TryGetValue(id, out var thing))
            {
                Log.Error($"{id}not exists");
            }
            else if (StateOf(thing) is not Out and var state)
            {
                m_tempList[state].Add(id);
            }
            else
            {
                thing.UnLoadRes();
            }
        }
        // The player may have left the cells of these ids behind; Window alone would miss them,
        // and their nodes would stay.
        foreach (var id in m_activeList.SelectMany(ids => ids))
        {
            var state = StateOf(m_sceneGbDic[id]);
            if (state != Show)
            {
                m_sceneGbDic[id].Disable();
            }
            // Out is -1, for which ElementAtOrDefault gives null, so the id drops from the lists.
            // The sets absorb ids already added above.
            m_tempList.ElementAtOrDefault(state)?.Add(id);
        }
        m_tempList[Band].ToList().ForEach(id => m_sceneGbDic[id].LoadRes());
        m_tempList[Show].ToList().ForEach(id => m_sceneGbDic[id].Enable());
        (m_activeList, m_tempList) = (m_tempList, m_activeList);
        // After the swap this is the pair of the previous refresh, emptied for reuse.
        Array.ForEach(m_tempList, ids => ids.Clear());
    }

    protected override void OnFrame() => Refresh(false);

    private int StateOf(SceneGB thing) => RangeState(SceneGrid.Box(thing.prefab.center, thing.prefab.size), m_lastPos, distance);

    private IEnumerable<int> Window() =>
        from column in m_nodDic
        where column.Key >= 0 && column.Key < m_maxWidghtNum && Math.Abs(column.Key - m_lastWidhtNum) <= LoadNum
        from cell in column.Value
        where cell.Key >= 0 && cell.Key < m_maxLengthNum && Math.Abs(cell.Key - m_lastLengthNum) <= LoadNum
        from id in cell.Value
        select id;
}
