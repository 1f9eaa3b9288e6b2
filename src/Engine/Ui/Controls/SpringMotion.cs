namespace Engine;

/// <summary>Moves its node softly to a place. Off at rest.</summary>
public abstract class SpringMotion<T> : Component where T : SpringMotion<T>, new()
{
    public Vector3 Target;

    public float Strength = 10;

    /// <summary>Called once it has arrived. A new motion forgets it.</summary>
    public Action? Finished;

    /// <summary>Starts a motion in place of any that runs.</summary>
    public static T Begin(Node node, Vector3 target, float strength = 10)
    {
        var spring = node.GetOrAdd<T>();
        spring.Target = target;
        spring.Strength = strength;
        spring.Finished = null;
        spring.Enabled = true;
        return spring;
    }

    public static void Stop(Node node)
    {
        if (node.Get<T>() is { } spring)
        {
            spring.Enabled = false;
        }
    }

    protected void Arrive()
    {
        Enabled = false;
        if (Finished is { } finished)
        {
            Finished = null;
            finished();
        }
    }
}
