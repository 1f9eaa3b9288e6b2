/*
 * Blends linearly between two colours as the base class steps it, writing to the first of widget,
 * light or model material found on the node itself.
 */
namespace Engine;

/// <summary>Changes the colour of the widget, the light or the 3D model on its node.</summary>
public sealed class TweenColor : Tween
{
    public Color From = Color.White;

    public Color To = Color.White;

    public Color Value
    {
        get => Node.Get<Widget>()?.Color ?? Node.Get<Light>()?.Color ?? Node.Get<Renderer>()?.Material?.Color ?? Color.White;
        // Tests in the getter's order, so the colour read by StartFromHere belongs to the thing
        // that is then changed. With none of them present, reading gives white and writing does
        // nothing.
        set
        {
            if (Node.Get<Widget>() is { } widget)
            {
                widget.Color = value;
            }
            else if (Node.Get<Light>() is { } light)
            {
                light.Color = value;
            }
            else if (Node.Get<Renderer>()?.Material is { } material)
            {
                material.Color = value;
            }
        }
    }

    public override void StartFromHere() => From = Value;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenColor other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share) => Value = Color.Lerp(From, To, share);
}
