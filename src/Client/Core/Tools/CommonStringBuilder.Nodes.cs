namespace Client;

public static partial class CommonStringBuilder
{
    /// <summary>The component of that class name on the object of <paramref name="c"/>, else the first one below it.</summary>
    public static T? GetComponentInChildren<T>(Component? c, string typeName)
        where T : Component =>
        EngineObject.IsGone(c) || typeName.Length == 0 ? null : Find<T>(c!.Node, typeName);

    /// <summary>The place of a node among its active siblings.</summary>
    public static int GetSiblingActiveIndex(Node? n)
    {
        if (EngineObject.IsGone(n) || n!.Parent == null)
        {
            return 0;
        }
        var index = -1;
        foreach (var sibling in n.Parent.Children)
        {
            index += sibling.OwnActive ? 1 : 0;
            if (ReferenceEquals(sibling, n))
            {
                break;
            }
        }
        return index;
    }

    private static T? Find<T>(Node node, string typeName)
        where T : Component
    {
        foreach (var component in node.Components)
        {
            if (component is T found && component.GetType().Name == typeName)
            {
                return found;
            }
        }
        foreach (var child in node.Children)
        {
            if (Find<T>(child, typeName) is { } found)
            {
                return found;
            }
        }
        return null;
    }
}
