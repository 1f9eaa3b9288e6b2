namespace Engine;

public sealed partial class Node
{
    /// <summary>
    /// A direct child by its exact name, or "a/b" for one further down. The first in child order, switched-off ones included.
    /// </summary>
    public Node? Find(string path)
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }
        foreach (var child in _children)
        {
            if (child.Name == path)
            {
                return child;
            }
        }
        var slash = path.IndexOf('/');
        if (slash < 0)
        {
            return null;
        }
        var node = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            node = node.Child(path.AsSpan()[part]);
            if (node is null)
            {
                return null;
            }
        }
        return node;
    }

    /// <summary>
    /// Searches the whole subtree: first this node's direct children, then the same in each child in order. So a deep match below
    /// an earlier child wins over a shallow one below a later child; templates rely on it. This node itself is never compared.
    /// </summary>
    public Node? FindDeep(string name)
    {
        if (Find(name) is { } direct)
        {
            return direct;
        }
        foreach (var child in _children)
        {
            if (child._children.Count > 0 && child.FindDeep(name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
        {
            if (name.SequenceEqual(child.Name))
            {
                return child;
            }
        }
        return null;
    }
}
