namespace Engine;

/// <summary>
/// Shows which part of a long content is in view, and moves it. 0 is the start. Its node carries the widget of the track, in which the
/// foreground slides. Hidden while everything is in view.
/// </summary>
public sealed class ScrollBar : Slider
{
    private const float Shortest = 24;

    [Stored] private float _barSize = 1;
    private float _grip;

    public ScrollBar() => Direction = BarDirection.Down;

    /// <summary>The share of the content that is in view, 0 to 1.</summary>
    public float BarSize
    {
        get => _barSize;
        set
        {
            _barSize = float.IsNaN(value) ? 1 : Math.Clamp(value, 0, 1);
            Show();
        }
    }

    public override void OnPress(bool down)
    {
        if (down && EventCamera.CurrentTouch is { } touch)
        {
            // The bar doesn't jump when it is taken by one of its ends.
            var away = Along(touch) - Value;
            _grip = MathF.Abs(away) * Room <= Length / 2 ? away : 0;
        }
        base.OnPress(down);
    }

    public override bool OnScroll(float delta)
    {
        Move(Value - delta * 0.1f);
        return true;
    }

    protected override float ValueAt(Touch touch) => Along(touch) - _grip;

    protected override void Show()
    {
        if (Node.Get<Widget>() is not { } track || Foreground is not { IsDestroyed: false } bar)
        {
            return;
        }
        track.Alpha = _barSize < 0.999f ? 1 : 0;
        bar.Pivot = Pivot.Center;
        if (IsVertical)
        {
            bar.Height = (int)MathF.Round(Length);
        }
        else
        {
            bar.Width = (int)MathF.Round(Length);
        }
        bar.Node.Position = Node.ToWorld(new(PlaceAt(track, Value), 0));
    }

    private float TrackLength => Node.Get<Widget>() is { } track ? IsVertical ? track.Height : track.Width : 0;

    private float Length => Math.Min(TrackLength, Math.Max(Shortest, TrackLength * _barSize));

    /// <summary>How far the bar can slide.</summary>
    private float Room => Math.Max(TrackLength - Length, 0.001f);

    private Vector2 PlaceAt(Widget track, float value)
    {
        var middle = (track.Min + track.Max) / 2;
        var way = ((IsReversed ? 1 - value : value) - 0.5f) * Room;
        return IsVertical ? middle with { Y = middle.Y + way } : middle with { X = middle.X + way };
    }

    private float Along(Touch touch)
    {
        if (Node.Get<Widget>() is not { } track)
        {
            return 0;
        }
        var place = touch.PlaceOn(Node);
        var middle = (track.Min + track.Max) / 2;
        var share = (IsVertical ? place.Y - middle.Y : place.X - middle.X) / Room + 0.5f;
        return IsReversed ? 1 - share : share;
    }
}
