namespace Engine;

/// <summary>Shows a share of a whole by its foreground.</summary>
public class ProgressBar : Component
{
    /// <summary>What grows: a filled sprite by its fill, any other widget by its size.</summary>
    public Widget? Foreground;

    /// <summary>Rides on the end of the foreground.</summary>
    public Node? Thumb;

    public BarDirection Direction;

    [Stored] private float _value = 1;
    [Stored] private int _fullSize;

    /// <summary>Always 0 to 1, whatever is written; a share of nothing counts as 0.</summary>
    public float Value
    {
        get => _value;
        set
        {
            _value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            Show();
        }
    }

    protected bool IsVertical => Direction is BarDirection.Up or BarDirection.Down;

    protected bool IsReversed => Direction is BarDirection.Left or BarDirection.Down;

    protected override void OnWake() => Show();

    /// <summary>Brings foreground and thumb in line with the value.</summary>
    protected virtual void Show()
    {
        if (Foreground is not { IsDestroyed: false } bar)
        {
            return;
        }
        if (_fullSize == 0)
        {
            _fullSize = IsVertical ? bar.Height : bar.Width;
        }
        PlaceThumb(bar);
        if (bar is Sprite { Kind: SpriteKind.Filled } sprite)
        {
            sprite.FillAmount = _value;
            return;
        }
        PinStart(bar);
        var size = (int)MathF.Round(_fullSize * _value);
        if (IsVertical)
        {
            bar.Height = size;
        }
        else
        {
            bar.Width = size;
        }
    }

    /// <summary>Where a share of the bar lies, in the space of the foreground's node.</summary>
    protected Vector2 PlaceOf(Widget bar, float share)
    {
        var start = bar.Min;
        var way = (IsReversed ? 1 - share : share) * _fullSize;
        if (IsVertical)
        {
            // The near edge stays where it is while the bar grows away from it.
            var bottom = IsReversed ? bar.Max.Y - _fullSize : start.Y;
            return new(start.X + bar.Width / 2f, bottom + way);
        }
        var left = IsReversed ? bar.Max.X - _fullSize : start.X;
        return new(left + way, start.Y + bar.Height / 2f);
    }

    private void PlaceThumb(Widget bar)
    {
        if (Thumb is { IsDestroyed: false } thumb)
        {
            PinStart(bar);
            thumb.Position = bar.Node.ToWorld(new(PlaceOf(bar, _value), 0));
        }
    }

    /// <summary>Moves the pivot to the edge at which the bar begins, without moving what shows.</summary>
    private void PinStart(Widget bar)
    {
        var pivot = Direction switch
        {
            BarDirection.Left => Pivot.Right,
            BarDirection.Up => Pivot.Bottom,
            BarDirection.Down => Pivot.Top,
            _ => Pivot.Left,
        };
        if (bar.Pivot != pivot)
        {
            var before = bar.Min;
            bar.Pivot = pivot;
            var moved = before - bar.Min;
            bar.Node.LocalPosition += Vector3.Transform(new Vector3(moved, 0) * bar.Node.LocalScale, bar.Node.LocalRotation);
        }
    }
}
