using System.Diagnostics.CodeAnalysis;

namespace Client;

/// <summary>The tool box of all windows: finds nodes, and sets what widgets show. Calls on none do nothing.</summary>
public static partial class TarvoUITools
{
    /// <summary>
    /// A node below by name, or by a path. All direct children of a node are asked before any grandchild, then the first child's subtree
    /// is searched whole before the second's. An empty name gives the node itself.
    /// </summary>
    public static Node? GetTrans(Node? parent, string? name) => TryGetTrans(parent, name) ?? Missing(parent, name);

    /// <summary>A node by its name, which the template need not have.</summary>
    public static Node? TryGetTrans(Node? parent, string? name) =>
        !IsThere(parent) ? null : string.IsNullOrEmpty(name) ? parent : parent.FindDeep(name);

    /// <summary>A direct child by name, or a path.</summary>
    public static Node? GetTransFast(Node? parent, string name) => IsThere(parent) ? parent.Find(name) ?? Missing(parent, name) : null;

    /// <summary>The node itself or one below it, at most so many levels below its direct children.</summary>
    public static Node? GetTransByDepth(Node? parent, string name, int depth)
    {
        if (!IsThere(parent))
        {
            return null;
        }
        if (parent.Name == name)
        {
            return parent;
        }
        if (parent.Find(name) is { } found)
        {
            return found;
        }
        if (depth <= 0)
        {
            return null;
        }
        foreach (var child in parent.Children)
        {
            if (GetTransByDepth(child, name, depth - 1) is { } deeper)
            {
                return deeper;
            }
        }
        return null;
    }

    /// <summary>The node of the window that a node belongs to, else the top of its tree.</summary>
    public static Node? FindWindowTrans(Node? node)
    {
        while (IsThere(node) && node.Parent is { } parent && !(node.Name.Contains("ui_window") && node.Get<WindowRoot>() != null))
        {
            node = parent;
        }
        return node;
    }

    public static Node? GetActiveChildTrans(Node parent, string name)
    {
        foreach (var child in parent.Children)
        {
            if (child.Active && child.Name == name)
            {
                return child;
            }
        }
        foreach (var child in parent.Children)
        {
            if (GetActiveChildTrans(child, name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public static void ShowAllSameNameTrans(Node parent, string name, bool show)
    {
        foreach (var child in parent.Children)
        {
            if (child.Name == name)
            {
                child.SetActive(show);
            }
            ShowAllSameNameTrans(child, name, show);
        }
    }

    public static List<Node> sortTransChildsByName(Node node) => [.. node.Children.OrderBy(child => child.Name, StringComparer.Ordinal)];

    public static void SetActive(Node? node, bool state)
    {
        if (IsThere(node))
        {
            node.SetActive(state);
        }
    }

    /// <summary>Puts a node below another one, in its middle, neither turned nor scaled.</summary>
    public static void SetParent(Node? parent, Node? node)
    {
        if (IsThere(parent) && IsThere(node))
        {
            node.SetParent(parent, false);
            (node.LocalPosition, node.LocalRotation, node.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        }
    }

    public static void DestoryChildsInTrans(Node? node, Node? keep = null)
    {
        foreach (var child in node?.Children.ToArray() ?? [])
        {
            if (child != keep)
            {
                child.Destroy();
            }
        }
    }

    private static bool IsThere([NotNullWhen(true)] Node? node) => node is { IsDestroyed: false };
}
