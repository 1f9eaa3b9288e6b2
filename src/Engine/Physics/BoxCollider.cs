/*
 * Turns a centre and size in the node's space into a world box and its upright bounds; each setter
 * reports its change to Physics.
 */
namespace Engine;

/// <summary>A box that turns and scales with its node.</summary>
public sealed class BoxCollider : ShapeCollider
{
    [Stored] private Vector3 _center;
    [Stored] private Vector3 _size = Vector3.One;

    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Physics.NoteChanged(this);
        }
    }

    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
            Physics.NoteChanged(this);
        }
    }

    internal override void Place()
    {
        // Mirrored nodes and negative sizes still give positive half extents: size 2 at scale -3
        // gives 3.
        var half = Vector3.Abs(_size * Node.WorldScale) * 0.5f;
        Shape = Shape.Box(Node.ToWorld(_center), half, Node.Rotation);
        Shape.Bounds(out Min, out Max);
    }
}
