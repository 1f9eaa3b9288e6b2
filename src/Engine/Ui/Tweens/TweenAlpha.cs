namespace Engine;

/// <summary>Fades its node: the panel on it, else the widget or the 3D model on it or below.</summary>
public sealed class TweenAlpha : Tween
{
    public float From = 1;

    public float To = 1;

    private Component? _target;

    /// <summary>The alpha that shows now.</summary>
    public float Value
    {
        get => Target switch
        {
            Panel panel => panel.Alpha,
            Widget widget => widget.Alpha,
            Renderer renderer => renderer.Material?.Color.A ?? 1,
            _ => 1,
        };
        set
        {
            switch (Target)
            {
                case Panel panel: panel.Alpha = value; break;
                case Widget widget: widget.Alpha = value; break;
                case Renderer { Material: { } material }: material.Color = material.Color with { A = value }; break;
            }
        }
    }

    private Component? Target
    {
        get
        {
            // Icons change between sprite and texture while a tween runs.
            if (_target == null)
            {
                _target = Node.Get<Panel>() ?? Node.Get<Widget>() ?? (Component?)Node.Get<Renderer>()
                    ?? Node.GetBelow<Widget>(true) ?? (Component?)Node.GetBelow<Renderer>(true);
            }
            return _target;
        }
    }

    public override void StartFromHere() => From = Value;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenAlpha other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share) => Value = From + (To - From) * share;
}
