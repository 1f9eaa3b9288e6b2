namespace Engine;

/// <summary>
/// One frame after the other. The order: input; fixed steps, each with its physics; posted actions; starts and frame hooks; routines;
/// tweens and animation; late frame hooks; destruction; layout; drawing; routines that wait for the frame's end.
/// </summary>
public static class GameLoop
{
    private const int MostFixedSteps = 16;

    private static readonly HookList s_fixed = new(Hook.FixedStep);
    private static readonly HookList s_frame = new(Hook.Frame);
    private static readonly HookList s_late = new(Hook.LateFrame);
    private static readonly HookList s_pause = new(Hook.Pause);
    private static readonly HookList s_quit = new(Hook.Quit);
    private static readonly List<Component> s_starting = [];
    private static readonly List<EngineObject> s_leaving = [];
    private static readonly List<(int Order, Action Run)>[] s_stages = [.. Enum.GetValues<FrameStage>().Select(_ => new List<(int, Action)>())];
    private static double s_fixedTime;

    /// <summary>Everything is about to be cleared, between tests: drop what you hold.</summary>
    public static event Action? Resetting;

    /// <summary>Gives a part of the engine its turn in each frame. Lower orders run first.</summary>
    public static void At(FrameStage stage, Action run, int order = 0)
    {
        var runs = s_stages[(int)stage];
        var place = runs.FindIndex(other => other.Order > order);
        runs.Insert(place < 0 ? runs.Count : place, (order, run));
    }

    /// <summary>Runs one frame that took the given real seconds.</summary>
    /// <param name="seconds">Since the last frame.</param>
    /// <param name="stall">Those of them in which the picture stood still for too long.</param>
    public static void Tick(double seconds, double stall = 0)
    {
        Clock.Advance(seconds, stall);
        Run(FrameStage.Input);
        s_fixedTime += Clock.Delta;
        for (var steps = 0; s_fixedTime >= Clock.FixedStep && steps < MostFixedSteps; steps++)
        {
            s_fixedTime -= Clock.FixedStep;
            s_fixed.Run();
            Run(FrameStage.Physics);
        }
        s_fixedTime = Math.Min(s_fixedTime, Clock.FixedStep);
        MainThread.Drain();
        StartNewcomers();
        s_frame.Run();
        Routine.StepAll(false);
        Run(FrameStage.Animation);
        s_late.Run();
        DestroyLeaving();
        Run(FrameStage.Layout);
        Run(FrameStage.Drawing);
        Routine.StepAll(true);
    }

    /// <summary>Tells every component that the program was minimised, or is back.</summary>
    public static void SendPause(bool paused) => s_pause.Run(paused);

    public static void SendQuit() => s_quit.Run();

    /// <summary>Destroys all nodes and sets the clock back; what takes part in each frame stays. For tests.</summary>
    public static void Reset()
    {
        Resetting?.Invoke();
        Scenes.Reset();
        Routine.Reset();
        Clock.Reset();
        foreach (var list in (HookList[])[s_fixed, s_frame, s_late, s_pause, s_quit])
        {
            list.Clear();
        }
        s_starting.Clear();
        s_leaving.Clear();
        s_fixedTime = 0;
    }

    internal static void Enter(Component component)
    {
        s_fixed.Enter(component);
        s_frame.Enter(component);
        s_late.Enter(component);
        s_pause.Enter(component);
        s_quit.Enter(component);
        if (component.Has(Hook.Start))
        {
            s_starting.Add(component);
        }
    }

    internal static void DestroyLater(EngineObject thing) => s_leaving.Add(thing);

    internal static void Guarded(Action action, string doing)
    {
        try
        {
            action();
        }
        catch (Exception fault)
        {
            Log.Exception(fault, doing);
        }
    }

    private static void Run(FrameStage stage)
    {
        var runs = s_stages[(int)stage];
        for (var i = 0; i < runs.Count; i++)
        {
            Guarded(runs[i].Run, "in the frame's stage");
        }
    }

    private static void StartNewcomers()
    {
        var count = s_starting.Count;
        for (var i = 0; i < count; i++)
        {
            s_starting[i].StartOnce();
        }
        s_starting.RemoveRange(0, count);
    }

    private static void DestroyLeaving()
    {
        for (var i = 0; i < s_leaving.Count; i++)
        {
            switch (s_leaving[i])
            {
                case Node node: node.DestroyNow(); break;
                case Component component: component.DestroyNow(); break;
            }
        }
        s_leaving.Clear();
    }
}
