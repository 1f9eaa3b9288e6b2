namespace Client.Tests;

public sealed class EventSysTests(ClientFixture client) : IDisposable
{
    private const EEventType Event = EEventType.GmExecute;
    private const EEventType OtherEvent = EEventType.JavaStart;

    private readonly EventSys _bus = EventSys.Instance;
    private readonly List<string> _calls = [];

    public void Dispose() => _bus.RemoveHander(this);

    [Fact]
    public void Failing_and_leaving_handlers_hide_no_others()
    {
        Logged.Expect("meant to fail");
        _bus.AddHandler(Event, Leave);
        _bus.AddHandler(Event, Fail);
        _bus.AddHandler(Event, Note);
        _bus.AddHandler(Event, Note);
        _bus.AddHandler(OtherEvent, Note);
        _bus.AddEventNow(Event, 1);
        Assert.Equal(["leave", "fail", "note GmExecute 1"], _calls);

        _calls.Clear();
        _bus.RemoveHandleByEventType(Event, Fail);
        _bus.AddEventNow(Event, 2);
        Assert.Equal(["note GmExecute 2"], _calls);

        _calls.Clear();
        _bus.RemoveHander(this);
        _bus.AddEventNow(Event);
        _bus.AddEventNow(OtherEvent);
        Assert.Empty(_calls);
    }

    [Fact]
    public void Queued_events_come_once_in_the_next_frame()
    {
        _bus.AddHandler(Event, Note);
        _bus.AddHandler(OtherEvent, Repeat);
        var same = new object();
        _bus.AddEvent(Event, same);
        _bus.AddEvent(Event, same);
        _bus.AddEvent(Event, 5);
        _bus.AddEvent(Event, 5);
        _bus.AddEvent(OtherEvent);
        Assert.Empty(_calls);
        client.Frames();
        Assert.Equal(4, _calls.Count);
        client.Frames();
        Assert.Equal("repeat", _calls[^1]);
        Assert.Equal(5, _calls.Count);
    }

    [Fact]
    public void Events_of_other_threads_arrive_on_the_main_thread()
    {
        var thread = 0;
        _bus.AddHandler(Event, NoteThread);
        var other = new Thread(() => _bus.AddEventNow(Event));
        other.Start();
        other.Join();
        Assert.Equal(0, thread);
        client.Frames();
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
        _bus.RemoveHandleByEventType(Event, NoteThread);

        void NoteThread(EEventType id, object? a, object? b) => thread = Environment.CurrentManagedThreadId;
    }

    private void Note(EEventType id, object? a, object? b) => _calls.Add($"note {id} {a}");

    private void Fail(EEventType id, object? a, object? b)
    {
        _calls.Add("fail");
        throw new InvalidOperationException("meant to fail");
    }

    private void Leave(EEventType id, object? a, object? b)
    {
        _calls.Add("leave");
        _bus.RemoveHandleByEventType(Event, Leave);
    }

    private void Repeat(EEventType id, object? a, object? b)
    {
        _calls.Add("repeat");
        if (_calls.Count < 5)
        {
            _bus.AddEvent(OtherEvent);
        }
    }
}
