/*
 * Times one OnUpdate of a SystemManager that carries the load of a running game. SetUp fills it
 * once; Idle then updates it with nothing queued, while Busy queues its events first, so the
 * difference between the two is the price of queueing and handling them.
 */
using BenchmarkDotNet.Attributes;
using Client;
using Engine;

namespace Bench;

/// <summary>What the core costs in a frame: 130 systems, 1,000 timers that wait and 200 queued events with a handler each.</summary>
[MemoryDiagnoser]
public class FrameBench
{
    private const int Systems = 130;
    private const int Timers = 1000;
    private const int Events = 200;

    private readonly SystemManager _systems = new();
    /// <summary>
    /// Built in advance, so that Busy is not charged for making strings.
    /// </summary>
    private readonly string[] _parameters = [.. Enumerable.Range(0, Events).Select(i => $"{i}")];
    private int _handled;

    [GlobalSetup]
    public void SetUp()
    {
        var events = (EventSys)_systems.AddSystem(SystemManager.Create(typeof(EventSys)));
        var timers = (TimerSys)_systems.AddSystem(SystemManager.Create(typeof(TimerSys)));
        // Starts at 2 because the event and timer systems already count towards the 130, which
        // leaves 128 fillers.
        for (var i = 2; i < Systems; i++)
        {
            _systems.AddSystem(new BusySystem());
        }
        events.Init();
        events.AddHandler(Event.LevelBuyResurrection, () => _handled++);
        for (var i = 0; i < Timers; i++)
        {
            timers.AddRepeatTimerEvent(() => _handled++, 1e9f, -1, false);
        }
    }

    [Benchmark]
    public void Idle() => _systems.OnUpdate();

    [Benchmark]
    public void Busy()
    {
        foreach (var parameter in _parameters)
        {
            EventSys.Instance.AddEvent(Event.LevelBuyResurrection, parameter);
        }
        _systems.OnUpdate();
    }

    private sealed class BusySystem : TCoreSystem<BusySystem>, IUpdateable
    {
        private float _time;

        public void Update() => _time += Clock.RealDelta;
    }
}
