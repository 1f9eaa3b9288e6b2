namespace Server;

/// <summary>Something that is done after a while, unless the server ends before.</summary>
public sealed class Alarm
{
    private readonly World _world;

    internal Alarm(World world, Action action, TimeSpan? period) => (_world, Action, Period) = (world, action, period);

    internal Action Action { get; }

    internal TimeSpan? Period { get; }

    internal bool IsCancelled { get; set; }

    public void Cancel()
    {
        var before = IsCancelled;
        IsCancelled = true;
        _world.OnUndo(() => IsCancelled = before);
    }
}
