namespace Engine;

/// <summary>
/// A camera that the player drags over a region larger than its picture. What lies in the region hands drags on by a
/// <see cref="DragCameraItem"/>.
/// </summary>
public class DragCamera : Component
{
    /// <summary>The node whose widgets are the region.</summary>
    public Node? rootForBounds;

    /// <summary>How far the camera follows on each axis; 0 holds it.</summary>
    public Vector2 scale = Vector2.One;

    public float scrollWheelFactor;

    public DragEffect dragEffect = DragEffect.MomentumAndSpring;

    /// <summary>The camera doesn't jump by the few pixels after which a press became a drag.</summary>
    public bool smoothDragStart = true;

    public float momentumAmount = 35;

    /// <summary>Called with the child at which the camera is going to stop, a key and its index.</summary>
    public Action<Node, int, int>? onfinished;

    protected bool mPressed;

    /// <summary>Units in a sixtieth of a second.</summary>
    protected Vector2 mMomentum;

    /// <summary>The region in the space of the camera's parent.</summary>
    protected Bounds mBounds;

    protected float mScroll;

    protected bool mDragStarted;

    protected Node mTrans => Node;

    protected UiRoot? mRoot => Node.GetAbove<UiRoot>();

    /// <summary>Moves the camera to a node of the region.</summary>
    public virtual void CenterOn(Node target)
    {
        if (rootForBounds != null)
        {
            var place = Node.Parent?.ToLocal(target.Position) ?? target.Position;
            SpringPosition.Begin(Node, new(scale.X != 0 ? place.X : Node.LocalPosition.X, scale.Y != 0 ? place.Y : Node.LocalPosition.Y, Node.LocalPosition.Z));
        }
    }

    public virtual void Stop()
    {
        mMomentum = Vector2.Zero;
        mScroll = 0;
        SpringPosition.Stop(Node);
    }

    public virtual void Press(bool pressed)
    {
        if (pressed)
        {
            mDragStarted = false;
        }
        if (rootForBounds == null)
        {
            return;
        }
        mPressed = pressed;
        if (pressed)
        {
            FindBounds();
            Stop();
        }
        else if (dragEffect == DragEffect.MomentumAndSpring)
        {
            ConstrainToBounds(false);
        }
    }

    /// <summary>The pointer moved while it holds the region.</summary>
    /// <param name="delta">In pixels, y up.</param>
    public virtual void Drag(Vector2 delta)
    {
        if (smoothDragStart && !mDragStarted)
        {
            mDragStarted = true;
            return;
        }
        if (EventCamera.CurrentTouch is { } touch)
        {
            touch.ClickRule = ClickRule.BarelyMoved;
        }
        var move = -delta / UiRoot.PixelScale * scale;
        Node.LocalPosition += new Vector3(move, 0);
        mMomentum = Vector2.Lerp(mMomentum, mMomentum + move * (momentumAmount * 0.01f), 0.67f);
        if (dragEffect != DragEffect.MomentumAndSpring && ConstrainToBounds(true))
        {
            mMomentum = Vector2.Zero;
            mScroll = 0;
        }
    }

    public virtual void Scroll(float delta)
    {
        if (IsRunning)
        {
            mScroll = mScroll * delta < 0 ? 0 : mScroll;
            mScroll += scrollWheelFactor * delta;
        }
    }

    /// <summary>Brings the picture back into the region, at once or softly.</summary>
    /// <returns>Whether the camera had to move.</returns>
    public bool ConstrainToBounds(bool immediate)
    {
        if (rootForBounds == null || Node.Get<Camera>() is not { } camera)
        {
            return false;
        }
        Vector3 min = ToParent(camera.ViewportToWorld(Vector3.Zero)), max = ToParent(camera.ViewportToWorld(new(1, 1, 0)));
        Vector3 shift = new(
            scale.X == 0 ? 0 : ShiftInside(min.X, max.X, mBounds.Min.X, mBounds.Max.X),
            scale.Y == 0 ? 0 : ShiftInside(min.Y, max.Y, mBounds.Min.Y, mBounds.Max.Y),
            0);
        if (shift.LengthSquared() < 0.01f)
        {
            return false;
        }
        if (immediate)
        {
            SpringPosition.Stop(Node);
            Node.LocalPosition += shift;
        }
        else
        {
            SpringPosition.Begin(Node, Node.LocalPosition + shift, 13);
        }
        return true;
    }

    protected void FindBounds()
    {
        if (rootForBounds is { IsDestroyed: false } root)
        {
            var bounds = WidgetBounds.OfChildren(root);
            mBounds = bounds.IsEmpty ? bounds : Bounds.Empty.With(ToParent(root.ToWorld(bounds.Min))).With(ToParent(root.ToWorld(bounds.Max)));
        }
    }

    protected override void OnFrame()
    {
        var seconds = Clock.RealDelta;
        if (mPressed)
        {
            SpringPosition.Stop(Node);
            mScroll = 0;
        }
        else
        {
            mMomentum += scale * (mScroll * 20 * seconds * 60);
            mScroll = Spring.Lerp(mScroll, 0, 20, seconds);
            if (mMomentum.Length() > 0.01f)
            {
                Node.LocalPosition += new Vector3(Spring.Dampen(ref mMomentum, 9, seconds), 0);
                FindBounds();
                if (!ConstrainToBounds(dragEffect == DragEffect.None))
                {
                    SpringPosition.Stop(Node);
                }
                return;
            }
            mScroll = 0;
        }
        Spring.Dampen(ref mMomentum, 9, seconds);
    }

    private Vector3 ToParent(Vector3 point) => Node.Parent?.ToLocal(point) ?? point;

    /// <summary>A region smaller than the picture may lie anywhere in it.</summary>
    private static float ShiftInside(float min, float max, float regionMin, float regionMax)
    {
        var spare = Math.Max(max - min - (regionMax - regionMin), 0);
        return min < regionMin - spare ? regionMin - spare - min : max > regionMax + spare ? regionMax + spare - max : 0;
    }
}
