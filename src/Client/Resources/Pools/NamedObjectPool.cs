namespace Client;

/// <summary>Parks finished nodes by name, far out of sight, and hands back the one parked last.</summary>
public sealed class NamedObjectPool(int maxCapacity = 100)
{
    private const string RootName = "No_Use_GameObject_Root";
    private const string tagName = "No_Use_GameObject";

    private readonly Dictionary<string, Stack<Node>> m_objStack = [];
    private Node? _m_parentTrans;

    /// <summary>Shared by all pools of this kind.</summary>
    private Node ParentTrans
    {
        get
        {
            if (EngineObject.IsGone(_m_parentTrans))
            {
                _m_parentTrans = Scenes.Find(RootName) ?? new Node(RootName);
                _m_parentTrans.GetOrAdd<Panel>();
            }
            return _m_parentTrans!;
        }
    }

    /// <summary>False when there is nothing to park, or no room; the caller keeps the node then.</summary>
    public bool PushObject(string name, Node? p_obj)
    {
        if (EngineObject.IsGone(p_obj))
        {
            return false;
        }
        if (!m_objStack.TryGetValue(name, out var stack))
        {
            m_objStack.Add(name, stack = []);
        }
        if (stack.Count > maxCapacity)
        {
            return false;
        }
        p_obj!.Name = tagName;
        p_obj.Position = new Vector3(100000);
        p_obj.SetParent(ParentTrans);
        stack.Push(p_obj);
        return true;
    }

    public Node? PopObject(string name)
    {
        while (m_objStack.TryGetValue(name, out var stack) && stack.TryPop(out var node))
        {
            if (!node.IsDestroyed)
            {
                return node;
            }
        }
        return null;
    }

    public void Clear()
    {
        m_objStack.Clear();
        _m_parentTrans?.Destroy();
        _m_parentTrans = null;
    }
}
