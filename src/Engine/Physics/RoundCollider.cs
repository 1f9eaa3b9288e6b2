namespace Engine;

/// <summary>A collider in the shape of a capsule.</summary>
public abstract class RoundCollider : ShapeCollider
{
    [Stored] private Vector3 _center;
    [Stored] private float _radius = 0.5f;
    [Stored] private float _height = 2;

    /// <summary>The middle of the capsule, seen from the node.</summary>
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

    /// <summary>The length from end to end, the round caps included.</summary>
    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            Physics.NoteChanged(this);
        }
    }
}
