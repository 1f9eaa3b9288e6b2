namespace Client;

/// <summary>What the template of an exploding trap says about it.</summary>
public sealed class TrapExplodeController : Component
{
    public List<int> m_triggerBuffId = [];
    public Node? trans;
    public List<Node> targetList = [];
    public float TriggerDistance;

    public void DestoryObject() => Node.DestroyNow();
}
