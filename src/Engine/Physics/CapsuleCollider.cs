using System.Numerics;

namespace Engine;

/// <summary>A capsule along one of its node's axes; as high as it is wide, it is a sphere.</summary>
public sealed class CapsuleCollider : ShapeCollider
{
    [Stored] private Vector3 _center;
    [Stored] private float _radius = 0.5f;
    [Stored] private float _height = 2;
    [Stored] private int _axis = 1;

    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Physics.NoteChanged(this);
        }
    }

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Physics.NoteChanged(this);
        }
    }

    /// <summary>From end to end, the round caps included.</summary>
    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            Physics.NoteChanged(this);
        }
    }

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
        Vector3 scale = Vector3.Abs(Node.WorldScale);
        float along = scale[_axis];
        scale[_axis] = 0;
        float radius = MathF.Max(_radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), 1e-6f);
        Vector3 way = default;
        way[_axis] = MathF.Max((_height * along * 0.5f) - radius, 0);
        way = Vector3.Transform(way, Node.Rotation);
        Vector3 center = Node.ToWorld(_center);
        Shape = Shape.Capsule(center - way, center + way, radius);
        Shape.Bounds(out Min, out Max);
    }
}
