namespace Engine;

public sealed partial class Node
{
    /// <summary>
    /// Runs on each fresh copy before anything in it wakes: replaces references to other templates, fills in texts.
    /// </summary>
    public static event Action<Node>? Copied;

    /// <summary>
    /// Copies the tree with its components and their stored fields; references inside it point into the copy. The copy is called
    /// like this node with "(Clone)" behind, has its own switch in the same position, and stands at the top level or as the last
    /// child of a parent, with the same local place. It is ready when the call returns. Below a destroyed parent it is destroyed at once.
    /// </summary>
    public Node Copy(Node? parent = null)
    {
        var map = CopyMap.Take();
        var copy = CopyTree(map);
        map.CopyFields();
        map.Return();
        copy.Name = Name + "(Clone)";
        if (parent is { IsDestroyed: true })
        {
            copy.DestroyNow();
            return copy;
        }
        Copied?.Invoke(copy);
        if (parent is null)
        {
            Scenes.Active.Add(copy);
        }
        else
        {
            copy.SetParent(parent, false);
        }
        return copy;
    }

    /// <summary>A copy that is kept out of every scene: a template of its own.</summary>
    public Node CopyAsTemplate()
    {
        var map = CopyMap.Take();
        var copy = CopyTree(map);
        map.CopyFields();
        map.Return();
        return copy;
    }

    private Node CopyTree(CopyMap map)
    {
        Node copy = new(Name, false)
        {
            Tag = Tag,
            _layer = _layer,
            _ownActive = _ownActive,
            _localPosition = _localPosition,
            _localRotation = _localRotation,
            _localScale = _localScale,
        };
        map.Add(this, copy);
        foreach (var component in _components)
        {
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            twin.CopySwitch(component);
            copy.Attach(twin);
            map.Add(component, twin);
        }
        copy._children = _children.Count > 0 ? new(_children.Count) : s_none;
        foreach (var child in _children)
        {
            if (!child.IsLeaving)
            {
                var twin = child.CopyTree(map);
                twin._parent = copy;
                copy._children.Add(twin);
            }
        }
        return copy;
    }
}
