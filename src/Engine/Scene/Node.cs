namespace Engine;

/// <summary>
/// A thing in the scene: a name, a place under its parent, and the components that make it do something.
/// Nodes without a parent stand in a <see cref="Scene"/>, or are templates that are never shown.
/// </summary>
public sealed partial class Node : EngineObject
{
    /// <summary>Nodes without children, as most are, share it.</summary>
    private static readonly List<Node> s_none = [];

    private List<Node> _children = s_none;
    private bool _ownActive = true;
    private int _layer;

    /// <param name="name">What it is called.</param>
    /// <param name="parent">None for the top level. Below a destroyed node it is destroyed from the start: nobody would ever remove it.</param>
    public Node(string name = "node", Node? parent = null)
    {
        Name = name;
        if (parent is { IsDestroyed: true })
        {
            (Active, IsLeaving, IsDestroyed) = (false, true, true);
        }
        else if (parent is null)
        {
            Scenes.Active.Add(this);
        }
        else
        {
            _parent = parent;
            parent.Adopt(this);
            Active = parent.Active;
        }
    }

    /// <summary>A top-level node of a scene that is being filled.</summary>
    public Node(string name, Scene scene)
    {
        Name = name;
        Active = scene.IsOpen;
        scene.Add(this);
    }

    private Node(string name, bool active)
    {
        Name = name;
        Active = active;
    }

    /// <summary>The root of a tree that is never shown or updated, but can be read, patched and copied.</summary>
    public static Node NewTemplate(string name) => new(name, false);

    /// <summary>Names are data: rows are renamed, found by the new name at once, and parsed.</summary>
    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>0 to 31: what cameras, rays and contacts pick by.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            if (_layer != (value & 31))
            {
                _layer = value & 31;
                if (Colliders is not null)
                {
                    Physics.NoteMoved(this);
                }
                foreach (var component in _components)
                {
                    (component as Renderer)?.FollowLayer();
                }
            }
        }
    }

    /// <summary>This node's own switch; see <see cref="Active"/>.</summary>
    public bool OwnActive
    {
        get => _ownActive && !IsDestroyed;
        set => SetActive(value);
    }

    /// <summary>True when this node and all above it are switched on and stand in a scene.</summary>
    public bool Active { get; private set; } = true;

    public IReadOnlyList<Node> Children => _children;

    public int ChildCount => _children.Count;

    public Node? Parent
    {
        get => _parent;
        set => SetParent(value);
    }

    /// <summary>The top-level node above this one, or this one.</summary>
    public Node Root => _parent?.Root ?? this;

    /// <summary>The scene that this node stands in; none for templates.</summary>
    public Scene? Scene => _parent != null ? _parent.Scene : _scene;

    public int SiblingIndex
    {
        get => (_parent?._children ?? _scene?.RootList)?.IndexOf(this) ?? 0;
        set
        {
            if ((_parent?._children ?? _scene?.RootList) is { } siblings)
            {
                siblings.Remove(this);
                siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
                HierarchyChanged(_parent);
            }
        }
    }

    /// <summary>Counts up whenever children come, go or change places here or anywhere below.</summary>
    public int HierarchyVersion { get; private set; }

    public void SetLayer(int layer, bool withChildren)
    {
        Layer = layer;
        if (withChildren)
        {
            foreach (var child in _children)
            {
                child.SetLayer(layer, true);
            }
        }
    }

    /// <summary>Moves the node below another one, as its last child, or to the top level of the scene.</summary>
    /// <param name="parent">The new parent; none for the top level.</param>
    /// <param name="keepWorld">Keep the place in the world, or else the local values.</param>
    public void SetParent(Node? parent, bool keepWorld = true)
    {
        if (IsDestroyed || parent is { IsDestroyed: true } || parent != null && (parent == this || parent.IsBelow(this)))
        {
            return;
        }
        if (ReferenceEquals(parent, _parent) && (parent != null || _scene != null))
        {
            return;
        }
        var kept = keepWorld ? WorldPlacement() : default;
        var left = _parent;
        Detach();
        _parent = parent;
        if (parent == null)
        {
            Scenes.Active.Add(this);
        }
        else
        {
            parent.Adopt(this);
        }
        Placed();
        if (keepWorld)
        {
            PlaceInWorld(kept);
        }
        HierarchyChanged(left);
        HierarchyChanged(parent);
        RefreshActive();
    }

    public bool IsBelow(Node other)
    {
        for (var node = _parent; node is not null; node = node._parent)
        {
            if (ReferenceEquals(node, other))
            {
                return true;
            }
        }
        return false;
    }

    public void SetActive(bool on)
    {
        if (IsDestroyed || _ownActive == on)
        {
            return;
        }
        _ownActive = on;
        HierarchyChanged(_parent);
        RefreshActive();
    }

    /// <summary>
    /// Destroys the node and all below it at the end of this frame's updates. Until then it can still be read and found,
    /// but layouts leave it out at once (see <see cref="IsLeaving"/>).
    /// </summary>
    public void Destroy()
    {
        if (!IsDestroyed && !IsLeaving)
        {
            IsLeaving = true;
            HierarchyChanged(_parent);
            GameLoop.DestroyLater(this);
        }
    }

    /// <summary>Marked for destruction in this frame.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>Destroys the node and all below it before the call returns.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed)
        {
            return;
        }
        IsLeaving = true;
        var left = _parent;
        SetActive(false);
        DestroyTree();
        Detach();
        HierarchyChanged(left);
    }

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
        {
            child.Destroy();
        }
    }

    /// <summary>Keeps the node, and all below it, when its scene is left.</summary>
    public void KeepAcrossScenes()
    {
        if (_parent == null && !IsDestroyed)
        {
            Scenes.Kept.Add(this);
        }
    }

    /// <summary>Below 0 if a node comes before another one in the order of the hierarchy.</summary>
    internal static int CompareOrder(Node a, Node b)
    {
        int depth = a.Level, other = b.Level;
        if (depth != other)
        {
            Node upper = depth < other ? a : b, lower = depth < other ? b : a;
            for (var i = Math.Abs(depth - other); i > 0; i--)
            {
                lower = lower._parent!;
            }
            if (ReferenceEquals(upper, lower))
            {
                return depth - other;
            }
            return depth < other ? CompareOrder(a, lower) : CompareOrder(lower, b);
        }
        while (!ReferenceEquals(a._parent, b._parent))
        {
            (a, b) = (a._parent!, b._parent!);
        }
        return a._parent is null && !ReferenceEquals(a._scene, b._scene) ? a.Id - b.Id : a.SiblingIndex - b.SiblingIndex;
    }

    /// <summary>How many nodes stand above.</summary>
    private int Level => _parent is null ? 0 : _parent.Level + 1;

    public override string ToString() => _parent is null ? Name : $"{_parent}/{Name}";

    /// <summary>Counts a change of what is on this node like a change of its children.</summary>
    internal void NoteChange() => HierarchyChanged(this);

    internal void EnterScene(Scene? scene)
    {
        _scene?.RootList.Remove(this);
        _scene = scene;
        RefreshActive();
    }

    private Node? _parent;
    private Scene? _scene;

    private void Adopt(Node child)
    {
        if (ReferenceEquals(_children, s_none))
        {
            _children = [];
        }
        _children.Add(child);
    }

    private void Detach()
    {
        _parent?._children.Remove(this);
        _scene?.RootList.Remove(this);
        _parent = null;
        _scene = null;
    }

    private void DestroyTree()
    {
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            if (i < _children.Count)
            {
                _children[i].DestroyTree();
            }
        }
        for (var i = _components.Count - 1; i >= 0; i--)
        {
            if (i < _components.Count)
            {
                _components[i].Finish();
            }
        }
        IsDestroyed = true;
        if (_children.Count > 0)
        {
            _children.Clear();
        }
    }

    private static void HierarchyChanged(Node? from)
    {
        for (var node = from; node is not null; node = node._parent)
        {
            node.HierarchyVersion++;
        }
    }

    /// <summary>Brings <see cref="Active"/> and the components in line, from the top down. Hooks may change the tree meanwhile.</summary>
    internal void RefreshActive()
    {
        var active = !IsDestroyed && _ownActive && (_parent?.Active ?? _scene is { IsOpen: true });
        if (active == Active)
        {
            return;
        }
        Active = active;
        for (var i = 0; i < _components.Count && Active == active; i++)
        {
            _components[i].Refresh();
        }
        for (var i = 0; i < _children.Count && Active == active; i++)
        {
            _children[i].RefreshActive();
        }
        if (!active)
        {
            foreach (var component in _components.ToArray())
            {
                component.StopRoutines();
            }
        }
    }
}
