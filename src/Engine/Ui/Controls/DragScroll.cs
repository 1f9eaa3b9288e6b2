namespace Engine;

/// <summary>Lets the player scroll a list by dragging the node, usually one of its items.</summary>
public sealed class DragScroll : Component, IPointerTarget
{
    /// <summary>The list that is scrolled; none for the nearest one above.</summary>
    public ScrollView? ScrollView;

    /// <summary>Follow a drag only when it was there to see the press.</summary>
    public bool NeedsPress = true;

    private bool _isPressed;

    private ScrollView? View => ScrollView is { IsDestroyed: false } set ? set : Node.GetAbove<ScrollView>();

    public void OnPress(bool down)
    {
        if (down || _isPressed || !NeedsPress)
        {
            View?.Press(down);
        }
        _isPressed = down;
    }

    public void OnDrag(Vector2 delta)
    {
        if (_isPressed || !NeedsPress)
        {
            View?.Drag();
        }
    }

    public bool OnScroll(float delta)
    {
        View?.Scroll(delta);
        return View is not null;
    }
}
