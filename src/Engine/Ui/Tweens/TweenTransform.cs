namespace Engine;

/// <summary>Carries its node from one other node to the next: place, rotation and scale. The ends may move meanwhile.</summary>
public sealed class TweenTransform : Tween
{
    /// <summary>Where the way begins; none for where the node stood when the tween was prepared.</summary>
    public Node? From;

    public Node? To;

    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;

    public override void StartFromHere()
    {
        From = null;
        (_position, _rotation, _scale) = (Node.Position, Node.Rotation, Node.LocalScale);
    }

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenTransform other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share)
    {
        if (To == null)
        {
            return;
        }
        var hasStart = From != null;
        Node.Position = Vector3.Lerp(hasStart ? From!.Position : _position, To.Position, share);
        Node.Rotation = Quaternion.Slerp(hasStart ? From!.Rotation : _rotation, To.Rotation, share);
        Node.LocalScale = Vector3.Lerp(hasStart ? From!.LocalScale : _scale, To.LocalScale, share);
    }
}
