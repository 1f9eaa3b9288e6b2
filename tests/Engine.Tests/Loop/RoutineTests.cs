/*
 * Checks when the steps of a routine run, and what ends it. Steps writes a word to _told at each
 * stage, so the list shows how far a routine has come. GameLoop is shared by the tests, so it is
 * reset before and after each one.
 */
using System.Collections;

namespace EngineTests;

public sealed class RoutineTests : IDisposable
{
    private readonly List<string> _told = [];

    public RoutineTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    private sealed class Host : Component;

    private IEnumerator Steps()
    {
        _told.Add("first");
        yield return null;
        _told.Add("second");
        yield return Wait.Seconds(0.05f);
        _told.Add("third");
    }

    [Fact]
    public void The_first_step_runs_inside_the_call_and_waits_are_kept()
    {
        // The step up to the first yield runs within StartRoutine. The first tick then brings
        // "second" and starts the wait of 0.05 s, of which the next tick uses up 0.02.
        var routine = new Node().Add<Host>().StartRoutine(Steps());
        Assert.Equal(["first"], _told);
        GameLoop.Tick(0.02);
        GameLoop.Tick(0.02);
        Assert.Equal(["first", "second"], _told);
        // At time scale 0 even a tick of 10 s does not shorten the wait.
        Clock.TimeScale = 0;
        GameLoop.Tick(10);
        Assert.False(routine.IsOver);
        Clock.TimeScale = 1;
        GameLoop.Tick(0.05);
        Assert.True(routine.IsOver);
        Assert.Equal("third", _told[^1]);
    }

    [Fact]
    public void A_routine_ends_silently_with_its_node_and_by_name()
    {
        Node node = new();
        var host = node.Add<Host>();
        host.StartRoutine(Steps(), "one");
        host.StopRoutine("one");
        host.StartRoutine(Steps(), "two");
        // Switching the node off ends the routine for good; switching it on again does not resume
        // it.
        node.OwnActive = false;
        node.OwnActive = true;
        GameLoop.Tick(0.02);
        Assert.Equal(["first", "first"], _told);
        node.OwnActive = false;
        // On an inactive node the routine is over at once and not even its first step runs, so the
        // count stays at 2.
        Assert.True(host.StartRoutine(Steps()).IsOver);
        Assert.Equal(2, _told.Count);
    }

    [Fact]
    public void A_loop_of_frame_ends_costs_a_frame_a_turn_and_a_fault_ends_only_its_routine()
    {
        var host = new Node().Add<Host>();
        var turns = 0;
        IEnumerator Turn()
        {
            while (true)
            {
                yield return Wait.FrameEnd;
                turns++;
            }
        }

        IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }

        IEnumerator Outer()
        {
            // Yielding an enumerator runs it to its end before Outer goes on.
            yield return Steps();
            _told.Add("outer");
        }

        host.StartRoutine(Turn());
        var failing = host.StartRoutine(Fail());
        host.StartRoutine(Outer());
        for (var i = 0; i < 5; i++)
        {
            GameLoop.Tick(0.02);
        }
        Assert.Equal(5, turns);
        Assert.True(failing.IsOver);
        Assert.Equal("outer", _told[^1]);
    }
}
