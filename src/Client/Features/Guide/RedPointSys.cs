namespace Client;

/// <summary>The red dots that lead the player to what he can do.</summary>
[Pending]
[RegisterSystem(typeof(RedPointSys), isInitNeed: true)]
public sealed class RedPointSys : TCoreSystem<RedPointSys>
{
    /// <summary>Has a dot shown whenever its place in the graph is red.</summary>
    public void BindRPNodeTrans(int graphId, string nodeName, Node? trans) => trans?.SetActive(false);

    public void RefreshRedPoint(int graphId, string nodeName, bool isRed) { }

    public void SetGraphNodeFunc(int graphId, string nodeName, Func<bool> check, string? initNodeName = null) { }

    public void RefreshGrapNodeColor(int graphId, string nodeName, string? initNodeName = null) { }

    public void BindGraphNodeTrans(int _graphID, string _nodeName, Node? _trans, bool _needSetStatus, string? _initialNodeName) => _trans?.SetActive(false);

    public void UnBindGraphNodeTrans(int _graphID, string _nodeName, Node? _trans, string? _initialNodeName) { }
}
