namespace Engine;

/// <summary>Moves a node softly to a place. Off at rest.</summary>
public sealed class SpringPosition : SpringMotion<SpringPosition>
{
    /// <summary>The target is a place in the world instead of one below the parent.</summary>
    public bool InWorld;

    public bool IgnoreTimeScale = true;

    protected override void OnFrame()
    {
        var start = InWorld ? Node.Position : Node.LocalPosition;
        var place = Spring.Lerp(start, Target, Strength, IgnoreTimeScale ? Clock.SeenDelta : Clock.Delta);
        // Places in the world may be metres, where a UI unit is tiny.
        var near = InWorld ? 1e-4f : 0.1f;
        var arrived = Vector3.DistanceSquared(place, Target) < near * near;
        place = arrived ? Target : place;
        if (InWorld)
        {
            Node.Position = place;
        }
        else
        {
            Node.LocalPosition = place;
        }
        if (arrived)
        {
            Arrive();
        }
    }
}
