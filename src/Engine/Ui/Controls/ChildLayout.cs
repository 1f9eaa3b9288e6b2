namespace Engine;

/// <summary>
/// Puts the children of its node in order: on demand, when shown, and on the next frame if asked. Switched-off and destroyed ones take no room.
/// </summary>
public abstract class ChildLayout : Component
{
    /// <summary>Children by name instead of by their order.</summary>
    public bool SortsByName;

    /// <summary>Switched-off children keep their room.</summary>
    public bool KeepsInactive;

    /// <summary>Called after every arrangement.</summary>
    public Action? Arranged;

    private readonly List<Node> _children = [];

    /// <summary>Ask for an arrangement on the next frame; reads as whether one is due.</summary>
    [field: Stored]
    public bool RepositionLater { get; set; }

    /// <summary>Arranges the children before the call returns, also while the node is hidden.</summary>
    public void Reposition()
    {
        RepositionLater = false;
        _children.Clear();
        foreach (var child in Node.Children)
        {
            if (!child.IsLeaving && (KeepsInactive || child.OwnActive))
            {
                _children.Add(child);
            }
        }
        if (SortsByName)
        {
            Node[] sorted = [.. _children.OrderBy(child => child.Name, StringComparer.Ordinal)];
            _children.Clear();
            _children.AddRange(sorted);
        }
        Arrange(_children);
        _children.Clear();
        Arranged?.Invoke();
    }

    protected abstract void Arrange(List<Node> children);

    protected override void OnEnabled() => Reposition();

    /// <summary>Lays the children out again, since whoever adds a layout by code sets it up and fills it afterwards.</summary>
    protected override void OnStart() => Reposition();

    protected override void OnFrame()
    {
        if (RepositionLater)
        {
            Reposition();
        }
    }
}
