namespace Engine;

/// <summary>
/// Lets the pointer reach what the camera on the same node shows. The camera with the highest depth is asked first; what it hits
/// blocks everything below.
/// </summary>
public sealed class EventCamera : Component
{
    public EventCameraKind Kind;

    /// <summary>The layers that the pointer reaches, a bit each, out of those that the camera draws.</summary>
    public int LayerMask = -1;

    /// <summary>Without it, only the first touch counts.</summary>
    public bool MultiTouch = true;

    private Camera? _camera;

    /// <summary>The touch that a notice is about, while the notice runs.</summary>
    public static Touch? CurrentTouch => Pointer.Current;

    /// <summary>Where the last press, click or drag hit the world.</summary>
    public static Vector3 LastHitPoint => Pointer.LastHitPoint;

    /// <summary>Every press (true) and release (false) on anything, after the node itself heard of it.</summary>
    public static event Action<Node, bool>? Pressed;

    /// <summary>Every movement of a touch that holds something, in pixels.</summary>
    public static event Action<Node, Vector2>? Dragged;

    public static event Action<Node>? Clicked;

    public Camera? Camera
    {
        get
        {
            if (_camera == null)
            {
                _camera = Node.Get<Camera>();
            }
            return _camera;
        }
    }

    /// <summary>Clicks a node as the player would, whatever covers it.</summary>
    public static void Click(Node node)
    {
        if (!node.IsDestroyed)
        {
            Pointer.Click(node);
        }
    }

    /// <summary>What a press at a pixel would hit.</summary>
    public static Node? NodeAt(Vector2 position) => Pointer.FindHit(position, out _)?.Node;

    internal static void RaisePressed(Node node, bool down)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(Pressed))
        {
            try
            {
                handler(node, down);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, "a press hook");
            }
        }
    }

    internal static void RaiseDragged(Node node, Vector2 delta)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(Dragged))
        {
            try
            {
                handler(node, delta);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, "a drag hook");
            }
        }
    }

    internal static void RaiseClicked(Node node)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(Clicked))
        {
            try
            {
                handler(node);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, "a click hook");
            }
        }
    }

    protected override void OnEnabled() => Pointer.Enter(this);

    protected override void OnDisabled() => Pointer.Leave(this);
}
