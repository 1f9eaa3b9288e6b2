namespace Client;

/// <summary>Stands in a template for another one: an instance of that takes its place as soon as the template is copied.</summary>
public sealed class PrefabRef : Component
{
    /// <summary>Makes an instance of the template at a path; set once at start.</summary>
    public static Func<string, Node?>? objectInstantiateFunc;

    public string resourcePath = "";

    /// <summary>The instance starts hidden.</summary>
    public bool isPrefabDisabled;

    private static readonly List<string> s_open = [];

    static PrefabRef() => Node.Copied += ReplaceIn;

    /// <summary>Puts the instances in place below a fresh copy, before anyone searches it.</summary>
    private static void ReplaceIn(Node copy)
    {
        if (objectInstantiateFunc == null)
        {
            return;
        }
        foreach (var placeholder in copy.GetAllBelow<PrefabRef>(withInactive: true))
        {
            placeholder.Replace();
        }
    }

    private void Replace()
    {
        if (resourcePath.Length == 0 || Node.Parent is not { } parent)
        {
            return;
        }
        if (s_open.Contains(resourcePath))
        {
            Log.Error($"The template {resourcePath} contains itself.");
            return;
        }
        s_open.Add(resourcePath);
        try
        {
            if (objectInstantiateFunc!(resourcePath) is not { } instance)
            {
                Log.WarnOnce($"The template {resourcePath}, which {parent} asks for, is missing.");
                return;
            }
            var place = Node.SiblingIndex;
            instance.SetParent(parent, false);
            instance.SiblingIndex = place;
            instance.Name = Node.Name;
            instance.LocalPosition = Node.LocalPosition;
            instance.LocalRotation = Node.LocalRotation;
            instance.LocalScale = Node.LocalScale;
            if (isPrefabDisabled)
            {
                instance.OwnActive = false;
            }
            Node.DestroyNow();
        }
        finally
        {
            s_open.Remove(resourcePath);
        }
    }
}
