/*
 * Compares two id sets when the hero's cell changes: ids found in the active set alone are
 * unloaded, ids found in the temporary set alone are enabled, and ids in both are left as they
 * are. The sets then change places, and the older one is emptied.
 */
namespace Client;

/// <summary>Changes what is shown only when the hero enters another cell. No mode chooses it, and nothing fills its sets.</summary>
public sealed class NodeRefreshTotalNodeStragy : BaseStragy
{
    private HashSet<int> m_activeList = [], m_tempList = [];
    private int m_lastWidhtNum = -1, m_lastLengthNum = -1;

    public SceneDynamicNodeComponent nodeLogic { get; set; } = null!;

    public void Update()
    {
        // Without a hero, or while he stays within one cell, nothing is compared.
        if (GameActorManager.ThisInstance.GetHero() is not { } hero
            || (SceneGrid.CellOf(hero.viewComponent.position, nodeLogic.bounds) is var cell && cell == (m_lastWidhtNum, m_lastLengthNum)))
        {
            return;
        }
        (m_lastWidhtNum, m_lastLengthNum) = cell;
        foreach (var id in m_activeList.Except(m_tempList))
        {
            nodeLogic.SceneNodeDic.GetValueOrDefault(id)?.UnLoadRes();
        }
        foreach (var id in m_tempList.Except(m_activeList))
        {
            nodeLogic.SceneNodeDic.GetValueOrDefault(id)?.Enable();
        }
        (m_activeList, m_tempList) = (m_tempList, m_activeList);
        m_tempList.Clear();
    }

    public void Clear()
    {
        m_activeList.Clear();
        m_tempList.Clear();
        // No cell inside the bounds is numbered -1, so a hero there counts as having entered a new
        // one.
        m_lastWidhtNum = m_lastLengthNum = -1;
    }

    public void CreateNode(Vector3 center, Vector3 size, float distance, int sceneId, int nodeX, int nodeY) { }
}
