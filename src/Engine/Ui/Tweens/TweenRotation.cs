namespace Engine;

/// <summary>Turns its node. The ends are angles in degrees, so that 0 to 360 is a full turn.</summary>
public sealed class TweenRotation : Tween
{
    public Vector3 From;

    public Vector3 To;

    public override void StartFromHere() => From = Node.LocalAngles;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenRotation other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share) => Node.LocalAngles = From + (To - From) * share;
}
