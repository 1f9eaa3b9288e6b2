namespace Engine;

/// <summary>Moves its node.</summary>
public sealed class TweenPosition : Tween
{
    public Vector3 From;

    public Vector3 To;

    /// <summary>The ends are places in the world instead of places below the parent.</summary>
    public bool InWorld;

    public override void StartFromHere() => From = InWorld ? Node.Position : Node.LocalPosition;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenPosition other)
        {
            (From, To, InWorld) = (other.From, other.To, other.InWorld);
        }
    }

    protected override void Apply(float share)
    {
        var place = From + (To - From) * share;
        if (InWorld)
        {
            Node.Position = place;
        }
        else
        {
            Node.LocalPosition = place;
        }
    }
}
