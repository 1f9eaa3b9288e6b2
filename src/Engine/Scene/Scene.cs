namespace Engine;

/// <summary>A place of the world that is loaded and left as a whole.</summary>
public sealed class Scene
{
    internal Scene(string name, bool isOpen)
    {
        Name = name;
        IsOpen = isOpen;
    }

    public string Name { get; }

    /// <summary>Its top-level nodes.</summary>
    public IReadOnlyList<Node> Roots => RootList;

    /// <summary>Nothing in a scene wakes before all of it is there and its light and fog are set.</summary>
    public bool IsOpen { get; private set; }

    internal List<Node> RootList { get; } = [];

    /// <summary>Moves a top-level node into this scene.</summary>
    public void Add(Node node)
    {
        if (node.Parent is null && !node.IsDestroyed && !ReferenceEquals(node.Scene, this))
        {
            RootList.Add(node);
            node.EnterScene(this);
        }
    }

    internal void Open()
    {
        IsOpen = true;
        foreach (var root in RootList.ToArray())
        {
            root.RefreshActive();
        }
    }

    internal void Clear()
    {
        foreach (var root in RootList.ToArray())
        {
            root.DestroyNow();
        }
    }
}
