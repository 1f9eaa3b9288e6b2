using tools.MapData;

namespace Client;

/// <summary>One group of the scenery.</summary>
public sealed class SceneLodData
{
    /// <summary>Its cells, by column and row; a column is made when it is first needed.</summary>
    public SceneNode?[]?[] m_nodeDic = [];

    public SceneNodeList? m_sceneNodeList;
    public float m_showDistance;
    public Node? m_parentTrans;

    /// <summary>Its cull group.</summary>
    public int m_layer;
}
