namespace Engine;

/// <summary>A collider with one simple shape: what takes part in contacts.</summary>
public abstract class ShapeCollider : Collider
{
    internal Shape Shape;

    internal override bool Ray(Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal) =>
        Shapes.Ray(Shape, from, direction, limit, out distance, out normal);

    internal override bool Overlaps(in Shape shape) => Shapes.Overlap(Shape, shape);

    /// <summary>Puts it into a walker's surroundings.</summary>
    internal void AddTo(Walker walker, in Shape body)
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

    internal override void AddTo(List<Vector3> corners)
    {
        Place();
        var box = Shape;
        if (box.IsRound)
        {
            // A square post is close enough to a round one.
            var across = Vector3.Normalize(Vector3.Cross(box.Y, MathF.Abs(box.Y.Y) > 0.5f ? Vector3.UnitX : Vector3.UnitY));
            (box.X, box.Z) = (across, Vector3.Cross(across, box.Y));
            box.Half = new(box.Radius * 0.85f, box.Half.Y + box.Radius, box.Radius * 0.85f);
        }
        for (var side = 0; side < 6; side++)
        {
            box.Side(side, out var a, out var b, out var c, out var d);
            corners.AddRange([a, b, c, a, c, d]);
        }
    }
}
