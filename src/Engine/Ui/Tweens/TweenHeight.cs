/*
 * Turns each share from the base class into a whole-number height for the node's widget, and does
 * nothing while there is none.
 */
namespace Engine;

/// <summary>Changes the height of the widget on its node.</summary>
public sealed class TweenHeight : Tween
{
    public int From = 100;

    public int To = 100;

    public override void StartFromHere() => From = Node.Get<Widget>()?.Height ?? From;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenHeight other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share)
    {
        if (Node.Get<Widget>() is { } widget)
        {
            // Halves round to the even number: 100 to 105 at share 0.5 gives 102.
            widget.Height = (int)MathF.Round(From + (To - From) * share);
        }
    }
}
