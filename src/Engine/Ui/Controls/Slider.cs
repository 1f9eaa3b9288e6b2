namespace Engine;

/// <summary>A bar that the player can move by pressing and dragging it, or its thumb.</summary>
public class Slider : ProgressBar, IPointerTarget
{
    /// <summary>How many places the value can take, both ends included; 0 for any.</summary>
    public int Steps;

    /// <summary>Called after the player moved it; a value set by code is silent.</summary>
    public Action<float>? Changed;

    /// <summary>Called when the player lets go of it.</summary>
    public Action? Released;

    public virtual void OnPress(bool down)
    {
        if (down)
        {
            Follow();
        }
        else
        {
            Released?.Invoke();
        }
    }

    public void OnDrag(Vector2 delta) => Follow();

    public virtual bool OnScroll(float delta)
    {
        Move(Value + delta * (Steps > 1 ? 1f / (Steps - 1) : 0.05f));
        return true;
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (Thumb is { } thumb && thumb != Node)
        {
            var listener = Listener.Of(thumb);
            listener.Press = (_, down) => OnPress(down);
            listener.Drag = (_, delta) => OnDrag(delta);
        }
    }

    /// <summary>The value that belongs to where a touch points.</summary>
    protected virtual float ValueAt(Touch touch)
    {
        if (Foreground is not { } bar)
        {
            return Value;
        }
        var place = touch.PlaceOn(bar.Node);
        Vector2 start = PlaceOf(bar, 0), way = PlaceOf(bar, 1) - start;
        return way.LengthSquared() > 0 ? Vector2.Dot(new Vector2(place.X, place.Y) - start, way) / way.LengthSquared() : 0;
    }

    protected void Move(float value)
    {
        value = Math.Clamp(value, 0, 1);
        if (Steps > 1)
        {
            value = MathF.Round(value * (Steps - 1)) / (Steps - 1);
        }
        if (value != Value)
        {
            Value = value;
            Changed?.Invoke(value);
        }
    }

    private void Follow()
    {
        if (EventCamera.CurrentTouch is { } touch)
        {
            Move(ValueAt(touch));
        }
    }
}
