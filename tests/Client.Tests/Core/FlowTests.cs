/*
 * Tests a state machine, a queue of coroutine jobs and background tasks. The first two write their
 * steps to _steps, so the tests compare order as well as outcome. After their start, jobs advance
 * as the test runs frames, whereas a background task is waited for with Until.
 */
using System.Collections;

namespace Client.Tests;

public sealed class FlowTests(ClientFixture client)
{
    private readonly List<string> _steps = [];

    private enum Place
    {
        Home,
        Road,
        Town,
    }

    private enum Act
    {
        Leave,
        Arrive,
        Panic,
    }

    [Fact]
    public void Machine_leaves_before_it_enters()
    {
        var machine = new StateMachine<Place, Act>();
        // The second rule for Leave replaces the first, so Home leads to Road and not to Town. The
        // exit action still sees Home as the current state, while the enter action of Road already
        // sees Road.
        machine.In(Place.Home).On(Act.Leave).GoTo(Place.Town).On(Act.Leave).GoTo(Place.Road)
            .ExecuteOnEnter(() => _steps.Add("in Home")).ExecuteOnExit(() => _steps.Add($"out {machine.CurrentStateId}"));
        machine.In(Place.Road).On(Act.Arrive).GoTo(Place.Town).HandleMsgAction(_ => machine.Fire(Act.Arrive))
            .ExecuteOnEnter(() => _steps.Add($"in {machine.CurrentStateId} with {machine.CurrentStateEvtParams}"));
        machine.AddGlobalTransition(Act.Panic, Place.Home);

        // Fire is refused until Start, both before and after Initialize.
        Assert.Throws<InvalidOperationException>(() => machine.Fire(Act.Leave));
        machine.Initialize(Place.Home);
        Assert.Throws<InvalidOperationException>(() => machine.Fire(Act.Leave));
        machine.Start();
        machine.Fire(Act.Leave, "horse");
        Assert.Equal(["in Home", "out Home", "in Road with horse"], _steps);
        // A message addressed to Town does not reach Road's handler; the one without an address
        // does, and that handler fires Arrive.
        machine.SendMsg("anything", true, Place.Town);
        Assert.Equal(Place.Road, machine.CurrentStateId);
        machine.SendMsg("anything");
        Assert.Equal(Place.Town, machine.CurrentStateId);
        machine.Fire(Act.Leave);
        machine.Fire(Act.Panic);
        Assert.Equal("in Home", _steps[^1]);
    }

    [Fact]
    public void Jobs_run_one_after_another()
    {
        Logged.Expect("meant to fail");
        var node = new Node("jobs");
        var queue = new CoroutineJobQueue(node.Add<EmptyComponent>());
        queue.PushJob(Job, "slow");
        queue.PushJob(Fail);
        queue.PushJob(Job, "last");
        queue.PushJob(Job, "urgent", CoroutineJobQueue.JobPriority.High);
        client.Frames(3);
        Assert.Empty(_steps);
        queue.StartJobCoroutine();
        // Starting runs the first job at once up to its first yield, and high priority has put
        // "urgent" before the jobs pushed earlier.
        Assert.Equal(["urgent 1"], _steps);
        queue.StopJobCoroutine();
        client.Frames(3);
        // Stopping lets the job in hand finish but begins no other.
        Assert.Equal(["urgent 1", "urgent 2"], _steps);
        Assert.Equal(CoroutineJobQueue.EJobCoroutineState.NotRunning, queue.m_jobCoroutineState);
        queue.StartJobCoroutine();
        client.Frames(5);
        Assert.Equal(["urgent 1", "urgent 2", "slow 1", "slow 2", "last 1", "last 2"], _steps);
        node.DestroyNow();
        Assert.Equal(CoroutineJobQueue.EJobCoroutineState.NotRunning, queue.m_jobCoroutineState);

        IEnumerator Job(object? name)
        {
            _steps.Add($"{name} 1");
            // The queue is already running here, so this call must not start a second runner,
            // which would mix the steps of two jobs.
            queue.StartJobCoroutine();
            yield return null;
            _steps.Add($"{name} 2");
        }

        static IEnumerator Fail(object? name)
        {
            yield return null;
            throw new InvalidOperationException("meant to fail");
        }
    }

    [Fact]
    public void Background_tasks_outlive_a_failing_one()
    {
        Logged.Expect("meant to fail");
        var failing = DaemonSys.Instance.AddDaemonTask(() => throw new InvalidOperationException("meant to fail"))!;
        var last = DaemonSys.Instance.AddDaemonTask(() => { })!;
        // This task was added after the failing one, so its end shows that the failure did not
        // stop the work. The failed task does not count as done.
        client.Until(() => last.IsDone);
        Assert.False(failing.IsDone);
    }
}
