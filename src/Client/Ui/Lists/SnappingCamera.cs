namespace Client;

/// <summary>A camera that is dragged over items and comes to rest on one of them. A short swipe moves by exactly one.</summary>
public abstract class SnappingCamera : DragCamera
{
    private const float Softness = 5;

    /// <summary>From one item to the next.</summary>
    public Vector2 mGap;

    /// <summary>False: the player can't move it.</summary>
    public bool m_isCanTouch = true;

    /// <summary>How far it has moved since the press.</summary>
    protected Vector2 mDragDistance;

    /// <summary>The present gesture is still a short one.</summary>
    protected bool mJumpNextActive = true;

    public override void Press(bool pressed)
    {
        if (!m_isCanTouch)
        {
            return;
        }
        base.Press(pressed);
        if (pressed)
        {
            mJumpNextActive = true;
            mDragDistance = default;
        }
    }

    public override void Drag(Vector2 delta)
    {
        if (!m_isCanTouch)
        {
            return;
        }
        var before = Node.LocalPosition;
        base.Drag(delta);
        mDragDistance += new Vector2(Node.LocalPosition.X - before.X, Node.LocalPosition.Y - before.Y);
        mJumpNextActive = mJumpNextActive && IsShort(mDragDistance);
        if (mJumpNextActive)
        {
            mMomentum = default;
        }
    }

    public override void Scroll(float delta)
    {
        if (m_isCanTouch)
        {
            base.Scroll(delta);
        }
    }

    public override void CenterOn(Node target) => CenterOn(target.LocalPosition);

    /// <summary>Moves the camera softly to a place below its parent.</summary>
    public virtual void CenterOn(Vector3 position) => SpringPosition.Begin(Node, position, Softness);

    /// <summary>Whether a gesture is too short to let the picture glide.</summary>
    public bool CheckDragTooLittle(Vector2 distance) =>
        (scale.X != 0 && MathF.Abs(distance.X) < MathF.Abs(mGap.X) / 2) || (scale.Y != 0 && MathF.Abs(distance.Y) < MathF.Abs(mGap.Y) / 2);

    /// <summary>Goes to the nearest item, or so many items on.</summary>
    /// <returns>Whether it has to move.</returns>
    public abstract bool CenterOnChild(int offset);

    protected static int Direction(Vector2 moved) => moved.X > 0 || moved.Y < 0 ? 1 : moved.X < 0 || moved.Y > 0 ? -1 : 0;

    protected virtual bool IsShort(Vector2 distance) => CheckDragTooLittle(distance);

    protected virtual bool Snap(int offset) => CenterOnChild(offset);

    /// <summary>Springs to a place, unless it is there.</summary>
    protected bool GoTo(Vector3 place)
    {
        if (Vector3.DistanceSquared(place, Node.LocalPosition) < 0.01f)
        {
            return false;
        }
        CenterOn(place);
        return true;
    }

    /// <summary>The place with only the axis that scrolls.</summary>
    protected Vector3 OnAxis(Vector3 place) => scale.Y > 0 ? place with { X = 0 } : place with { Y = 0 };

    protected override void OnFrame()
    {
        var seconds = Clock.RealDelta;
        if (mPressed)
        {
            SpringPosition.Stop(Node);
            mScroll = 0;
        }
        else if (mJumpNextActive && mDragDistance.Length() > 0.01f)
        {
            Snap(Direction(mDragDistance));
            EndGesture();
        }
        else
        {
            mMomentum += scale * (mScroll * 20 * seconds * 60);
            mScroll = Spring.Lerp(mScroll, 0, 20, seconds);
            if (mMomentum.Length() > 0.01f || mDragDistance.Length() > 0.01f)
            {
                Node.LocalPosition += new Vector3(Spring.Dampen(ref mMomentum, 9, seconds), 0);
                FindBounds();
                if (mMomentum.Length() < 10)
                {
                    // What is left of the momentum would pull against the spring.
                    mMomentum = default;
                    if (!Snap(0))
                    {
                        SpringPosition.Stop(Node);
                    }
                }
                mDragDistance = default;
                return;
            }
            mScroll = 0;
            EndGesture();
        }
        Spring.Dampen(ref mMomentum, 9, seconds);
    }

    protected void EndGesture() => (mDragDistance, mJumpNextActive) = (default, false);
}
