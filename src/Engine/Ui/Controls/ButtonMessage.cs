namespace Engine;

/// <summary>
/// Makes a button: tells clicks and presses to the nearest <see cref="UIEventHandleProxy"/> at or above it, or sends its clicks as a
/// named message to a target. The node needs a collider.
/// </summary>
public sealed class ButtonMessage : PressScaler, IPointerTarget
{
    /// <summary>Who gets the message instead of the proxy.</summary>
    public Node? Target;

    /// <summary>The method that is called on the target's components, with this node.</summary>
    public string Message = "";

    private UIEventHandleProxy? _pressed;

    public override void OnPress(bool down)
    {
        base.OnPress(down);
        if (down)
        {
            _pressed = Node.GetAbove<UIEventHandleProxy>();
        }
        _pressed?.HandlePreClickEvent(new(Node, down));
        if (!down)
        {
            _pressed = null;
        }
    }

    public void OnClick()
    {
        if (Target != null && Message.Length > 0)
        {
            Target.Send(Message, Node);
        }
        else
        {
            Node.GetAbove<UIEventHandleProxy>()?.HandleClickEvent(Node);
        }
    }
}
