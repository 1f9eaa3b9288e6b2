namespace Engine;

/// <summary>
/// What a component hears of the pointer when the collider on its node is hit. Each touch is described by
/// <see cref="EventCamera.CurrentTouch"/> meanwhile.
/// </summary>
public interface IPointerTarget
{
    /// <summary>Pressed (true) and let go (false). The release always comes, wherever the pointer is by then.</summary>
    void OnPress(bool down) { }

    /// <summary>Comes right before <see cref="OnClick"/> of all components on the node, for those whose state the others read.</summary>
    void OnBeforeClick() { }

    void OnClick() { }

    void OnDragStart() { }

    /// <summary>The pointer moved while it held this node.</summary>
    /// <param name="delta">In pixels, y up.</param>
    void OnDrag(Vector2 delta) { }

    void OnDragEnd() { }

    /// <summary>The wheel turned over this node, or over one below it that did not take the turn; away from the player is positive.</summary>
    /// <returns>Whether it took the turn.</returns>
    bool OnScroll(float delta) => false;
}
