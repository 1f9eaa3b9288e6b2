using System.Numerics;

namespace Engine;

/// <summary>
/// Moves a scrolled panel softly to a place and the clip region against it, so that the visible window stays where it is. Off at rest.
/// </summary>
public sealed class SpringPanel : Component
{
    public Vector3 Target;

    public float Strength = 10;

    /// <summary>Called once it has arrived. A new motion forgets it.</summary>
    public Action? Finished;

    /// <summary>Starts a motion in place of any that runs.</summary>
    public static SpringPanel Begin(Node node, Vector3 target, float strength = 10)
    {
        SpringPanel spring = node.GetOrAdd<SpringPanel>();
        spring.Target = target;
        spring.Strength = strength;
        spring.Finished = null;
        spring.Enabled = true;
        return spring;
    }

    public static void Stop(Node node)
    {
        if (node.Get<SpringPanel>() is { } spring)
        {
            spring.Enabled = false;
        }
    }

    protected override void OnFrame()
    {
        Vector3 place = Spring.Lerp(Node.LocalPosition, Target, Strength, Clock.SeenDelta);
        bool arrived = Vector3.DistanceSquared(place, Target) < 0.01f;
        ScrollView.Shift(Node, (arrived ? Target : place) - Node.LocalPosition);
        Node.Get<ScrollView>()?.ShowBars();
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
