namespace Engine;

/// <summary>Hears what the pointer does to one node. Each event has one handler; setting it replaces the one before.</summary>
public sealed class Listener : Component, IPointerTarget
{
    public Action<Node>? Click { get; set; }

    public Action<Node, bool>? Press { get; set; }

    public Action<Node>? DragStart { get; set; }

    /// <summary>In pixels, y up.</summary>
    public Action<Node, Vector2>? Drag { get; set; }

    public Action<Node>? DragEnd { get; set; }

    public Action<Node, float>? Scroll { get; set; }

    /// <summary>The listener of a node, added when it has none.</summary>
    public static Listener Of(Node node) => node.GetOrAdd<Listener>();

    public void OnPress(bool down) => Press?.Invoke(Node, down);

    public void OnClick() => Click?.Invoke(Node);

    public void OnDragStart()
    {
        if (Drag is not null && EventCamera.CurrentTouch is { ClickRule: ClickRule.Always } touch)
        {
            touch.ClickRule = ClickRule.BarelyMoved;
        }
        DragStart?.Invoke(Node);
    }

    public void OnDrag(Vector2 delta) => Drag?.Invoke(Node, delta);

    public void OnDragEnd() => DragEnd?.Invoke(Node);

    public bool OnScroll(float delta)
    {
        Scroll?.Invoke(Node, delta);
        return Scroll is not null;
    }
}
