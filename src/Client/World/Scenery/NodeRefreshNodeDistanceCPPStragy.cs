/*
 * Hands the hero's position to the scene grid of Dornik2DLL and carries out its verdicts.
 * CreateNode registers things there; Update asks for a new judgement once the hero has moved, and
 * Fetch brings the answer into one id array with three lengths. Each turns a slice of that array
 * into calls on the things of nodeLogic, which has to be set before Update runs.
 */
namespace Client;

/// <summary>Leaves the judging to the scene grid of <see cref="Dornik2DLL"/>.</summary>
public sealed class NodeRefreshNodeDistanceCPPStragy : BaseStragy
{
    /// <summary>The ids to show, then those to hide, then those to unload.</summary>
    private int[] m_dataList = new int[512];

    private int m_active0Length, m_active1length, m_active2length;
    private Vector3 m_lastPos;

    public SceneDynamicNodeComponent nodeLogic { get; set; } = null!;

    public void Update()
    {
        if (!SceneGrid.HasHeroMoved(ref m_lastPos))
        {
            return;
        }
        Dornik2DLL.Scene_InitData(SceneDynamicNodeComponent.NodeSize, nodeLogic.maxWidghtNum, nodeLogic.maxHeightNum, nodeLogic.bounds.Min.X,
            nodeLogic.bounds.Min.Z);
        // The array must have room for the whole answer before Fetch: a count of 600 replaces the
        // 512 places with 1024.
        if (Dornik2DLL.Scene_Update(m_lastPos.X, m_lastPos.Y, m_lastPos.Z) is var count && count > m_dataList.Length)
        {
            m_dataList = new int[BitOperations.RoundUpToPowerOf2((uint)count)];
        }
        Fetch();
        // With lengths 3, 2 and 1, places 0 to 2 are shown, 3 and 4 hidden, and 5 unloaded.
        Each(0, m_active0Length, static thing => thing.Enable());
        Each(m_active0Length, m_active1length, static thing => thing.Disable());
        Each(m_active0Length + m_active1length, m_active2length, static thing => thing.UnLoadRes());
    }

    public void Clear()
    {
        m_lastPos = default;
        // The ids are fetched while the grid still has them; Scene_Clear comes last.
        Fetch();
        Each(0, m_active0Length + m_active1length + m_active2length, static thing => thing.UnLoadRes());
        Dornik2DLL.Scene_Clear();
    }

    public void CreateNode(Vector3 center, Vector3 size, float distance, int sceneId, int nodeX, int nodeY) =>
        Dornik2DLL.Scene_CreateNode(center.X, center.Y, center.Z, size.X, size.Y, size.Z, sceneId, nodeX, nodeY, distance);

    private void Fetch() => Dornik2DLL.Scene_Get(m_dataList, out m_active0Length, out m_active1length, out m_active2length);

    private void Each(int from, int count, Action<SceneGBNode> act)
    {
        foreach (var id in m_dataList.AsSpan(from, count))
        {
            if (nodeLogic.SceneNodeDic.TryGetValue(id, out var thing))
            {
                act(thing);
            }
        }
    }
}
