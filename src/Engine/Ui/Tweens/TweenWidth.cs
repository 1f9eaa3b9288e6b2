/*
 * Sets the width of the node's widget from each share the base class hands over, looking the
 * widget up anew every time.
 */
namespace Engine;

/// <summary>Changes the width of the widget on its node.</summary>
public sealed class TweenWidth : Tween
{
    public int From = 100;

    public int To = 100;

    /// <summary>
    /// Without a widget the start keeps its former value, 100 unless set.
    /// </summary>
    public override void StartFromHere() => From = Node.Get<Widget>()?.Width ?? From;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenWidth other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share)
    {
        if (Node.Get<Widget>() is { } widget)
        {
            widget.Width = (int)MathF.Round(From + (To - From) * share);
        }
    }
}
