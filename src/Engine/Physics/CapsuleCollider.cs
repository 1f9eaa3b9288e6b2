namespace Engine;

/// <summary>A capsule along one of its node's axes; as high as it is wide, it is a sphere.</summary>
public sealed class CapsuleCollider : RoundCollider
{
    [Stored] private int _axis = 1;

    /// <summary>0 for x, 1 for y, 2 for z.</summary>
    public int Axis
    {
        get => _axis;
        set
        {
            _axis = Math.Clamp(value, 0, 2);
            Physics.NoteChanged(this);
        }
    }

    internal override void Place()
    {
        var scale = Vector3.Abs(Node.WorldScale);
        var along = scale[_axis];
        scale[_axis] = 0;
        var radius = MathF.Max(Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), 1e-6f);
        Vector3 way = default;
        way[_axis] = MathF.Max((Height * along * 0.5f) - radius, 0);
        way = Vector3.Transform(way, Node.Rotation);
        var center = Node.ToWorld(Center);
        Shape = Shape.Capsule(center - way, center + way, radius);
        Shape.Bounds(out Min, out Max);
    }
}
