namespace Client;

public partial class BaseUI
{
    /// <summary>How far a node is moved to hide it while it stays on.</summary>
    private const float HideDistance = 2500;

    private readonly Dictionary<string, Node?> m_need_nodes_trans_hash = [];

    /// <summary>Its own node; none once that is destroyed.</summary>
    public Node? m_currentTrans => Node.IsDestroyed ? null : Node;

    /// <summary>A node below by name, searched as <see cref="TarvoUITools.GetTrans"/> does, and remembered under that name.</summary>
    public virtual Node? GetTrans(string name) => GetTrans(name, false);

    public Node? GetTrans(string name, bool forceInit) =>
        !forceInit && m_need_nodes_trans_hash.TryGetValue(name, out var known) && known != null
            ? known.IsDestroyed ? null : known
            : m_need_nodes_trans_hash[name] = TarvoUITools.GetTrans(m_currentTrans, name);

    /// <summary>A direct child, or a path; also remembers that there is none.</summary>
    public virtual Node? GetTransFast(string name) =>
        m_need_nodes_trans_hash.TryGetValue(name, out var known) ? known is { IsDestroyed: false } ? known : null
            : m_need_nodes_trans_hash[name] = TarvoUITools.GetTransFast(m_currentTrans, name);

    public Node? GetTransByDepth(string name, int depth) =>
        m_need_nodes_trans_hash.TryGetValue(name, out var known) ? known is { IsDestroyed: false } ? known : null
            : m_need_nodes_trans_hash[name] = TarvoUITools.GetTransByDepth(m_currentTrans, name, depth);

    public Node? GetTrans(string parentName, string childName) => GetTrans(GetTrans(parentName), childName);

    /// <summary>The form for rows, whose names change: nothing is remembered.</summary>
    public Node? GetTrans(Node? parentNode, string name) => parentNode == null ? null : TarvoUITools.GetTrans(parentNode, name);

    /// <summary>For a node that the template need not have. Any other that is missing is a fault, which the tour finds.</summary>
    public Node? TryGetTrans(string name)
    {
        using (TarvoUITools.MayBeMissing())
        {
            return GetTrans(name);
        }
    }

    public Node? TryGetTrans(string parentName, string childName) => TryGetTrans(TryGetTrans(parentName), childName);

    public Node? TryGetTrans(Node? parentNode, string name) => TarvoUITools.TryGetTrans(parentNode, name);

    public virtual int GetChildCount(Node? node) => node?.ChildCount ?? 0;

    public virtual void SetActive(Node? node, bool state) => SetActive(node, state, true);

    public virtual void SetActive(Node? node, bool state, bool includeChildren)
    {
        if (node != null && node.OwnActive != state)
        {
            node.SetActive(state);
        }
    }

    public void SetActive(string name, bool state) => SetActive(GetTrans(name), state);

    /// <summary>Hides a node by moving it away; each call must be paired with its opposite.</summary>
    public virtual void SetVisible(Node? node, bool state)
    {
        if (node != null)
        {
            node.LocalPosition += new System.Numerics.Vector3(state ? -HideDistance : HideDistance, 0, 0);
        }
    }

    /// <summary>Switches a whole subtree, but for energy bars, which switch themselves.</summary>
    public void SetAllActive(Node? node, bool active)
    {
        if (node == null || node.Name == "defenseEnergy")
        {
            return;
        }
        node.SetActive(active);
        foreach (var child in node.Children)
        {
            SetAllActive(child, active);
        }
    }

    public void Activate(Node? node, bool active) => SetAllActive(node, active);

    /// <summary>Shows the children whose name holds a text and hides the others, or the other way round.</summary>
    public void ShowChild(Node? parent, string contain_name, bool show_or_hide) =>
        ShowChild(parent, child => child.Name.Contains(contain_name), show_or_hide);

    public void ShowChild(Node? parent, List<string> child_nameList, bool show_or_hide) =>
        ShowChild(parent, child => child_nameList.Contains(child.Name), show_or_hide);

    public virtual void SetClickable(Node? node, bool state)
    {
        if (node?.GetBelow<ButtonMessage>(withInactive: true)?.Node.Get<Collider>() is { } collider)
        {
            collider.Enabled = state;
        }
    }

    public void SetUntouchable(Node? trans, bool inchild = false) => SetTouch(trans, inchild, false);

    public void Settouched(Node? trans, bool inchild = false) => SetTouch(trans, inchild, true);

    private static void ShowChild(Node? parent, Predicate<Node> isMeant, bool show)
    {
        foreach (var child in parent?.Children ?? [])
        {
            child.SetActive(isMeant(child) == show);
        }
    }

    private static void SetTouch(Node? trans, bool inchild, bool state)
    {
        foreach (var collider in trans == null ? [] : inchild ? trans.GetAllBelow<Collider>(withInactive: true) : [trans.Get<Collider>()!])
        {
            if (collider != null)
            {
                collider.Enabled = state;
            }
        }
    }
}
