namespace Engine;

/// <summary>Finishes each fresh copy of a template: fills in texts by their ids, also below switched-off nodes, and replaces references.</summary>
internal static class CopyHooks
{
    private static readonly List<PrefabRef> s_references = [];

    static CopyHooks() => Node.Copied += Finish;

    /// <summary>Called by the classes that need the hook, so that it is there before the first copy.</summary>
    public static void Install() { }

    private static void Finish(Node copy)
    {
        var first = s_references.Count;
        Visit(copy);
        for (var i = first; i < s_references.Count; i++)
        {
            Replace(s_references[i]);
        }
        s_references.RemoveRange(first, s_references.Count - first);
    }

    private static void Visit(Node node)
    {
        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Label { TextId: > 0 } label)
            {
                GiveText(label);
            }
            else if (components[i] is PrefabRef reference)
            {
                s_references.Add(reference);
            }
        }
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            Visit(children[i]);
        }
    }

    private static void GiveText(Label label)
    {
        try
        {
            UiResources.TextById?.Invoke(label.TextId, label);
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"the text {label.TextId} of \"{label.Node}\"");
        }
    }

    private static Node? NewInstance(PrefabRef reference)
    {
        try
        {
            return UiResources.NodeByPath?.Invoke(reference.path);
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"\"{reference.path}\" for \"{reference.Node}\"");
            return null;
        }
    }

    private static void Replace(PrefabRef reference)
    {
        var place = reference.Node;
        if (place.Parent is not { } parent || NewInstance(reference) is not { } instance)
        {
            return;
        }
        var index = place.SiblingIndex;
        instance.SetParent(parent, false);
        instance.Name = place.Name;
        instance.LocalPosition = place.LocalPosition;
        instance.LocalRotation = place.LocalRotation;
        instance.LocalScale = place.LocalScale;
        instance.OwnActive = place.OwnActive;
        place.DestroyNow();
        instance.SiblingIndex = index;
    }
}
