namespace Engine;

/// <summary>
/// Scrolls what lies below the panel on its node, by drags, the wheel and bars. It moves the node, and the clip region against it.
/// Items hand their drags on by a <see cref="DragScroll"/>; a collider on the node itself needs none.
/// </summary>
public class ScrollView : Component, IPointerTarget
{
    /// <summary>Units a second below which a gliding list stops.</summary>
    private const float Slowest = 12;

    public ScrollMovement Movement = ScrollMovement.Vertical;

    /// <summary>Which edge of the content is its start.</summary>
    public Pivot ContentPivot = Pivot.TopLeft;

    public DragEffect DragEffect = DragEffect.MomentumAndSpring;

    /// <summary>The content cannot stay beyond its ends.</summary>
    public bool RestrictWithinPanel = true;

    /// <summary>Beyond its ends the content follows a drag only half as far.</summary>
    public bool IosDragEmulation = true;

    /// <summary>The content doesn't jump by the few pixels after which a press became a drag.</summary>
    public bool SmoothDragStart = true;

    /// <summary>How quickly a list that was let go slows down.</summary>
    public float MomentumStrength = 4;

    /// <summary>How quickly it comes back from beyond its ends.</summary>
    public float SpringStrength = 13;

    /// <summary>Units for one turn of the wheel.</summary>
    public float WheelStep = 80;

    public Action? DragStarted;

    /// <summary>The player let go; the content has not sprung back yet.</summary>
    public Action? DragFinished;

    /// <summary>On every step of a list that glides after it was let go.</summary>
    public Action? MomentumMoved;

    public Action? StoppedMoving;

    [Stored] private ScrollBar? _horizontalBar;
    [Stored] private ScrollBar? _verticalBar;
    private Vector2 _speed;
    private Vector2 _dragged;
    private Vector2 _grip;
    private Vector3? _heldAt;
    private bool _isHeld;
    private bool _isGliding;
    private int _barsFor = -1;

    public Panel? Panel => Node.Get<Panel>();

    /// <summary>Decides where the content comes to rest, instead of its ends.</summary>
    internal CenterOnChild? Centering { get; set; }

    public bool IsDragging { get; private set; }

    public bool CanMoveHorizontally => Movement != ScrollMovement.Vertical;

    public bool CanMoveVertically => Movement != ScrollMovement.Horizontal;

    /// <summary>Units a second.</summary>
    public Vector2 Speed => _speed;

    /// <summary>The room that the active widgets take, in the node's space. Widgets that show nothing count, too.</summary>
    public Bounds Content => WidgetBounds.OfChildren(Node);

    public ScrollBar? HorizontalBar
    {
        get => _horizontalBar;
        set => SetBar(ref _horizontalBar, value);
    }

    public ScrollBar? VerticalBar
    {
        get => _verticalBar;
        set => SetBar(ref _verticalBar, value);
    }

    /// <summary>Moves a panel, and its clip region by the opposite.</summary>
    public static void Shift(Node node, Vector3 way)
    {
        node.LocalPosition += way;
        if (node.Get<Panel>() is { } panel)
        {
            panel.ClipOffset -= new Vector2(way.X, way.Y);
        }
    }

    /// <summary>Moves the content by units of the node's parent.</summary>
    public void MoveRelative(Vector3 way)
    {
        Shift(Node, way);
        ShowBars();
    }

    /// <summary>Moves the content by a way in the world.</summary>
    public void MoveAbsolute(Vector3 way) => MoveRelative(Node.Parent?.DirectionToLocal(way) ?? way);

    /// <summary>Ends momentum and springs.</summary>
    public void Stop()
    {
        _speed = Vector2.Zero;
        _isGliding = false;
        _heldAt = null;
        SpringPanel.Stop(Node);
    }

    /// <summary>Back to the start of the content, at once.</summary>
    public void ResetPosition()
    {
        Stop();
        var content = Content;
        if (Panel is not { } panel || content.IsEmpty)
        {
            return;
        }
        (var min, var max) = panel.Region;
        int column = (int)ContentPivot % 3, row = (int)ContentPivot / 3;
        var x = Align(column, min.X - content.Min.X, max.X - content.Max.X);
        var y = Align(row, max.Y - content.Max.Y, min.Y - content.Min.Y);
        MoveRelative(new(CanMoveHorizontally ? x : 0, CanMoveVertically ? y : 0, 0));
    }

    /// <summary>Brings content that lies beyond its ends back.</summary>
    /// <param name="instant">At once instead of softly.</param>
    /// <returns>Whether it had to move.</returns>
    public bool Restrict(bool instant)
    {
        var shift = RestrictWithinPanel ? ShiftBack(Vector2.Zero) : Vector2.Zero;
        if (_heldAt is { } start)
        {
            _heldAt = null;
            shift = BackWhereItFits(shift, start);
        }
        if (shift.LengthSquared() < 0.01f)
        {
            return false;
        }
        if (instant)
        {
            MoveRelative(new(shift, 0));
        }
        else
        {
            SpringPanel.Begin(Node, Node.LocalPosition + new Vector3(shift, 0), SpringStrength).Finished = () => StoppedMoving?.Invoke();
        }
        return true;
    }

    /// <summary>Shows the place in the bars; moves do so by themselves.</summary>
    public void ShowBars()
    {
        if (_horizontalBar is null && _verticalBar is null || Panel is not { } panel)
        {
            return;
        }
        _barsFor = Node.HierarchyVersion;
        var content = Content;
        (var min, var max) = panel.Region;
        Show(_horizontalBar, max.X - min.X, content.Size.X, min.X - content.Min.X);
        Show(_verticalBar, max.Y - min.Y, content.Size.Y, content.Max.Y - max.Y);
    }

    /// <summary>The player took hold of the content, or let go.</summary>
    public virtual void Press(bool down)
    {
        if (down)
        {
            if (_speed.Length() > 200 && EventCamera.CurrentTouch is { } touch)
            {
                // Whoever stops a rolling list doesn't mean the item below the finger.
                touch.ClickRule = ClickRule.Never;
            }
            var rests = !_isGliding && Node.Get<SpringPanel>() is not { Enabled: true };
            Stop();
            _heldAt = rests ? Node.LocalPosition : null;
            _grip = Grip();
            _isHeld = true;
            return;
        }
        if (!_isHeld)
        {
            return;
        }
        _isHeld = false;
        _isGliding = true;
        if (IsDragging)
        {
            IsDragging = false;
            DragFinished?.Invoke();
        }
    }

    /// <summary>The pointer moved while it holds the content.</summary>
    public virtual void Drag()
    {
        if (!Enabled || !_isHeld)
        {
            return;
        }
        var grip = Grip();
        if (!IsDragging)
        {
            IsDragging = true;
            if (EventCamera.CurrentTouch is { } touch && touch.ClickRule == ClickRule.Always)
            {
                touch.ClickRule = ClickRule.BarelyMoved;
            }
            DragStarted?.Invoke();
            if (SmoothDragStart && grip != _grip)
            {
                var first = grip - _grip;
                _grip += first * Math.Min(1, Pointer.StillUnits / first.Length());
            }
        }
        var way = Masked(grip - _grip);
        _grip = grip;
        if (RestrictWithinPanel && DragEffect == DragEffect.MomentumAndSpring && IosDragEmulation)
        {
            var back = ShiftBack(Vector2.Zero);
            way = new(way.X * back.X < 0 ? way.X / 2 : way.X, way.Y * back.Y < 0 ? way.Y / 2 : way.Y);
        }
        _dragged += way;
        MoveRelative(new(way, 0));
        if (RestrictWithinPanel && DragEffect != DragEffect.MomentumAndSpring)
        {
            MoveRelative(new(ShiftBack(Vector2.Zero), 0));
        }
    }

    /// <summary>Moves by turns of the wheel, softly and never beyond the ends.</summary>
    public virtual void Scroll(float turns)
    {
        if (!Enabled || _isHeld)
        {
            return;
        }
        var running = Node.Get<SpringPanel>() is { Enabled: true } spring ? spring : null;
        var start = running?.Target ?? Node.LocalPosition;
        // Turning the wheel towards oneself shows what lies further down, or further right.
        Vector2 way = Movement == ScrollMovement.Horizontal ? new(turns * WheelStep, 0) : new(0, -turns * WheelStep);
        var ahead = start - Node.LocalPosition;
        var whole = way + new Vector2(ahead.X, ahead.Y);
        if (RestrictWithinPanel)
        {
            whole += ShiftBack(whole);
        }
        _speed = Vector2.Zero;
        _isGliding = false;
        if (whole.LengthSquared() > 0.01f)
        {
            SpringPanel.Begin(Node, Node.LocalPosition + new Vector3(whole, 0), 18).Finished = () => StoppedMoving?.Invoke();
        }
    }

    void IPointerTarget.OnPress(bool down)
    {
        if (HearsItself)
        {
            Press(down);
        }
    }

    void IPointerTarget.OnDrag(Vector2 delta)
    {
        if (HearsItself)
        {
            Drag();
        }
    }

    bool IPointerTarget.OnScroll(float delta)
    {
        Scroll(delta);
        return true;
    }

    protected override void OnWake()
    {
        Connect(_horizontalBar);
        Connect(_verticalBar);
    }

    protected override void OnDisabled()
    {
        _isHeld = false;
        IsDragging = false;
        if (_isGliding)
        {
            Stop();
            Restrict(true);
        }
    }

    protected override void OnFrame()
    {
        var seconds = Clock.RealDelta;
        if (_barsFor != Node.HierarchyVersion)
        {
            ShowBars();
        }
        if (_isHeld)
        {
            // A pointer that rests before it lets go throws nothing.
            _speed = seconds > 0 ? Spring.Lerp(_speed, _dragged / seconds, 25, seconds) : _speed;
            _dragged = Vector2.Zero;
        }
        else if (_isGliding)
        {
            Glide(seconds);
        }
    }

    private bool HearsItself => Node.Get<DragScroll>() is not { Enabled: true };

    private void Glide(float seconds)
    {
        if (DragEffect != DragEffect.None && _speed.Length() > Slowest)
        {
            var isBeyond = RestrictWithinPanel && ShiftBack(Vector2.Zero).LengthSquared() > 1;
            var way = Spring.Glide(ref _speed, isBeyond ? 25 : MomentumStrength, seconds);
            MoveRelative(new(way, 0));
            if (RestrictWithinPanel && DragEffect == DragEffect.Momentum && Restrict(true))
            {
                _speed = Vector2.Zero;
            }
            MomentumMoved?.Invoke();
            return;
        }
        _speed = Vector2.Zero;
        _isGliding = false;
        if (Node.Get<SpringPanel>() is { Enabled: true })
        {
            // A handler already sends it somewhere.
            return;
        }
        if (Centering is { } centering)
        {
            centering.Recenter();
        }
        else if (!Restrict(DragEffect != DragEffect.MomentumAndSpring))
        {
            StoppedMoving?.Invoke();
        }
    }

    /// <summary>Where the pointer holds the plane of the content, in the parent's space, which stands still.</summary>
    private Vector2 Grip()
    {
        if (EventCamera.CurrentTouch is not { } touch)
        {
            return _grip;
        }
        var place = Vector3.Transform(touch.PlaceOn(Node) * Node.LocalScale, Node.LocalRotation) + Node.LocalPosition;
        return new(place.X, place.Y);
    }

    private Vector2 Masked(Vector2 way) => new(CanMoveHorizontally ? way.X : 0, CanMoveVertically ? way.Y : 0);

    /// <summary>What would bring the content inside its ends after it moved by some way.</summary>
    private Vector2 ShiftBack(Vector2 moved)
    {
        var content = Content;
        if (Panel is not { } panel || content.IsEmpty)
        {
            return Vector2.Zero;
        }
        return Masked(panel.ShiftInside(new Vector2(content.Min.X, content.Min.Y) + moved, new Vector2(content.Max.X, content.Max.Y) + moved));
    }

    /// <summary>Content that needs no scrolling goes back to where it lay before it was dragged.</summary>
    private Vector2 BackWhereItFits(Vector2 shift, Vector3 start)
    {
        if (Panel is not { } panel)
        {
            return shift;
        }
        (var min, var max) = panel.Region;
        Vector3 size = Content.Size, back = start - Node.LocalPosition;
        return Masked(new(size.X <= max.X - min.X ? back.X : shift.X, size.Y <= max.Y - min.Y ? back.Y : shift.Y));
    }

    private void SetBar(ref ScrollBar? field, ScrollBar? bar)
    {
        field = bar;
        Connect(bar);
        ShowBars();
    }

    private void Connect(ScrollBar? bar)
    {
        if (bar is not null)
        {
            bar.Changed = _ => FollowBars();
        }
    }

    private void FollowBars()
    {
        if (Panel is not { } panel)
        {
            return;
        }
        Stop();
        var content = Content;
        (var min, var max) = panel.Region;
        var x = _horizontalBar is { } across ? min.X - content.Min.X - across.Value * (content.Size.X - (max.X - min.X)) : 0;
        var y = _verticalBar is { } along ? max.Y - content.Max.Y + along.Value * (content.Size.Y - (max.Y - min.Y)) : 0;
        Shift(Node, new(Masked(new(x, y)), 0));
    }

    private static void Show(ScrollBar? bar, float inView, float whole, float before)
    {
        if (bar is not null)
        {
            bar.BarSize = whole > inView ? inView / whole : 1;
            bar.Value = whole > inView ? before / (whole - inView) : 0;
        }
    }

    private static float Align(int place, float start, float end) => place switch
    {
        0 => start,
        1 => (start + end) / 2,
        _ => end,
    };
}
