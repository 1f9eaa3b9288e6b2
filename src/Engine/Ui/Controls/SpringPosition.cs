using System.Numerics;

namespace Engine;

/// <summary>Moves a node softly to a place. Off at rest.</summary>
public sealed class SpringPosition : Component
{
    public Vector3 Target;

    public float Strength = 10;

    /// <summary>The target is a place in the world instead of one below the parent.</summary>
    public bool InWorld;

    public bool IgnoreTimeScale = true;

    /// <summary>Called once it has arrived. A new motion forgets it.</summary>
    public Action? Finished;

    /// <summary>Starts a motion in place of any that runs.</summary>
    public static SpringPosition Begin(Node node, Vector3 target, float strength = 10)
    {
        SpringPosition spring = node.GetOrAdd<SpringPosition>();
        spring.Target = target;
        spring.Strength = strength;
        spring.Finished = null;
        spring.Enabled = true;
        return spring;
    }

    public static void Stop(Node node)
    {
        if (node.Get<SpringPosition>() is { } spring)
        {
            spring.Enabled = false;
        }
    }

    protected override void OnFrame()
    {
        Vector3 start = InWorld ? Node.Position : Node.LocalPosition;
        Vector3 place = Spring.Lerp(start, Target, Strength, IgnoreTimeScale ? Clock.SeenDelta : Clock.Delta);
        // Places in the world may be metres, where a UI unit is tiny.
        float near = InWorld ? 1e-4f : 0.1f;
        bool arrived = Vector3.DistanceSquared(place, Target) < near * near;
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
            Enabled = false;
            if (Finished is { } finished)
            {
                Finished = null;
                finished();
            }
        }
    }
}
