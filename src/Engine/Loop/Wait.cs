namespace Engine;

/// <summary>What a routine, or a queue of jobs, waits for.</summary>
public abstract class Wait
{
    /// <summary>Goes on after this frame was drawn.</summary>
    public static Wait FrameEnd { get; } = new Condition(() => true);

    public abstract bool IsOver { get; }

    /// <summary>Scaled seconds from now.</summary>
    public static Wait Seconds(float seconds)
    {
        var end = Clock.Time + seconds;
        return new Condition(() => Clock.Time >= end);
    }

    public static Wait RealSeconds(float seconds)
    {
        var end = Clock.RealTime + seconds;
        return new Condition(() => Clock.RealTime >= end);
    }

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    private sealed class Condition(Func<bool> test) : Wait
    {
        public override bool IsOver => test();
    }
}
