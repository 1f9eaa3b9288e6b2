/*
 * Keeps two id sets, shown and hidden, and rebuilds them whenever the hero has moved. Update first
 * judges the ids it holds, then scans the cells around the hero in each group of nodeLogic for new
 * ones. Judge sorts each id into the temporary sets and enables, disables or unloads its thing;
 * the temporary sets then become the active ones. The cells and things belong to nodeLogic, which
 * has to be set before the first Update.
 */
namespace Client;

/// <summary>Judges the things that it already holds, and those in the cells around the hero, by their distance.</summary>
public sealed class NodeRefreshNodeDistanceStragy : BaseStragy
{
    private const int MostCellsEachWay = 4;

    private readonly HashSet<int> m_excuteSet = [];

    /// <summary>0: shown, 1: hidden but kept. The temporary ones are those of the refresh that is under way.</summary>
    private HashSet<int> m_active0List = [], m_active1List = [], m_temp0List = [], m_temp1List = [];

    private Vector3 m_lastPos;
    private int m_lastWidhtNum = -1, m_lastLengthNum = -1, LoadNum = 1;

    public SceneDynamicNodeComponent nodeLogic { get; set; } = null!;

    public static int RangeState(Bounds sceneNode, Vector3 heroPos, float distance) => SceneGrid.Judge(sceneNode, heroPos, distance);

    public void Update()
    {
        if (!SceneGrid.HasHeroMoved(ref m_lastPos))
        {
            return;
        }
        (m_lastWidhtNum, m_lastLengthNum) = SceneGrid.CellOf(m_lastPos, nodeLogic.bounds);
        m_excuteSet.Clear();
        // Held ids go first because m_excuteSet lets an id be judged once per refresh. If the scan
        // met a held thing first, isHeld would be false and a thing out of range would stay
        // loaded.
        HandleActiveList(m_active0List);
        HandleActiveList(m_active1List);
        foreach (var (_, group) in nodeLogic.LayerNodeDic)
        {
            Scan(group);
        }
        (m_active0List, m_temp0List, m_active1List, m_temp1List) = (m_temp0List, m_active0List, m_temp1List, m_active1List);
        // After the swap these are the sets of the previous refresh, emptied for reuse.
        m_temp0List.Clear();
        m_temp1List.Clear();
    }

    public void Clear()
    {
        foreach (var id in m_active0List.Concat(m_active1List))
        {
            nodeLogic.SceneNodeDic.GetValueOrDefault(id)?.UnLoadRes();
        }
        m_active0List.Clear();
        m_active1List.Clear();
        m_temp0List.Clear();
        (m_lastWidhtNum, m_lastLengthNum, m_lastPos) = (-1, -1, default);
    }

    /// <summary>
    /// Nothing to register: Scan reads the cells straight from the groups of nodeLogic.
    /// </summary>
    public void CreateNode(Vector3 center, Vector3 size, float distance, int sceneId, int nodeX, int nodeY) { }

    private void HandleActiveList(HashSet<int> held)
    {
        foreach (var id in held)
        {
            Judge(id, isHeld: true);
        }
    }

    private void Scan(SceneLodData group)
    {
        // A distance of 40 gives (40 + 31) / 32, so 2 cells each way; 500 is capped at 4. The cap
        // limits the search for new things, not the judging of held ones.
        LoadNum = Math.Min(SceneGrid.CellsFor(group.m_showDistance), MostCellsEachWay);
        for (var x = Math.Max(m_lastWidhtNum - LoadNum, 0); x <= Math.Min(m_lastWidhtNum + LoadNum, group.m_nodeDic.Length - 1); x++)
        {
            for (var z = Math.Max(m_lastLengthNum - LoadNum, 0); z <= Math.Min(m_lastLengthNum + LoadNum, nodeLogic.maxHeightNum - 1); z++)
            {
                var ids = group.m_nodeDic[x]?[z]?.prefabs;
                // A missing column, cell or list makes the comparison false, so the loop does not
                // run.
                for (var i = 0; i < ids?.Count; i++)
                {
                    Judge(ids[i], isHeld: false);
                }
            }
        }
    }

    private void Judge(int id, bool isHeld)
    {
        if (!nodeLogic.SceneNodeDic.TryGetValue(id, out var thing) || !m_excuteSet.Add(id))
        {
            return;
        }
        // For a distance of 40, a thing is shown up to 40 from the hero, kept up to 50, and gone
        // beyond that.
        switch (RangeState(thing.bounds, m_lastPos, thing.Distance))
        {
            case SceneGrid.Shown:
                m_temp0List.Add(id);
                thing.Enable();
                break;
            case SceneGrid.Kept:
                m_temp1List.Add(id);
                thing.Disable();
                break;
            case SceneGrid.Gone when isHeld:
                thing.UnLoadRes();
                break;
            default:
                break;
        }
    }
}
