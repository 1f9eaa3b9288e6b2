namespace Engine;

/// <summary>Lets the player move a <see cref="Engine.DragCamera"/> by dragging the node.</summary>
public sealed class DragCameraItem : Component, IPointerTarget
{
    /// <summary>The camera that is dragged; none for the nearest one above.</summary>
    public DragCamera? DragCamera;

    private DragCamera? Target => DragCamera is { IsDestroyed: false } set ? set : Node.GetAbove<DragCamera>();

    public void OnPress(bool down) => Target?.Press(down);

    public void OnDrag(Vector2 delta) => Target?.Drag(delta);

    public bool OnScroll(float delta)
    {
        Target?.Scroll(delta);
        return Target is not null;
    }
}
