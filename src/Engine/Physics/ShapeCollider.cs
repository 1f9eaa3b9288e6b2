using System.Numerics;

namespace Engine;

/// <summary>A collider with one simple shape: what takes part in contacts.</summary>
public abstract class ShapeCollider : Collider
{
    internal Shape Shape;

    internal override bool Ray(Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal) =>
        Shapes.Ray(Shape, from, direction, limit, out distance, out normal);

    internal override bool Overlaps(in Shape shape) => Shapes.Overlap(Shape, shape);

    internal override void AddTo(Walker walker, in Shape body, Vector3 min, Vector3 max)
    {
        // Whoever is inside already, because a gate closed round him, must get out.
        if (Shapes.Overlap(Shape, body))
        {
            return;
        }
        if (Shape.IsRound)
        {
            walker.AddPost(Shape);
        }
        else
        {
            walker.AddBox(Shape);
        }
    }
}
