/*
 * Writes a straight blend of two local scales to the node on each step.
 */
namespace Engine;

/// <summary>Changes the size of its node.</summary>
public sealed class TweenScale : Tween
{
    public Vector3 From = Vector3.One;

    public Vector3 To = Vector3.One;

    public override void StartFromHere() => From = Node.LocalScale;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenScale other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    /// <summary>
    /// The share isn't clamped: Overshoot peaks near 1.1, so 1 to 2 briefly reaches 2.1.
    /// </summary>
    protected override void Apply(float share) => Node.LocalScale = From + (To - From) * share;
}
