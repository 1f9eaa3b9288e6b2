/*
 * Exercises the event bus through the one shared EventSys: events are sent at once or queued for a
 * frame, and most handlers write what they hear into a list that is compared with the expected
 * order. Since the bus outlives each test, handlers must be taken off again, by Dispose or by the
 * test itself.
 */
namespace Client.Tests;

public sealed class EventSysTests(ClientFixture client) : IDisposable
{
    // Nobody else hears these.
    private static readonly Event s_bare = Event.GmExecute;
    private static readonly Event<int> s_number = Event.BuffIconClear;
    private static readonly Event<string> s_text = Event.LevelBuyResurrection;

    private readonly EventSys _bus = EventSys.Instance;
    private readonly List<string> _calls = [];

    /// <summary>
    /// Takes off the handlers that are methods of this object. Delegates over captured locals have
    /// another target, so the tests that use them remove them by hand.
    /// </summary>
    public void Dispose() => _bus.RemoveHander(this);

    [Fact]
    public void Failing_and_leaving_handlers_hide_no_others()
    {
        Logged.Expect("meant to fail");
        _bus.AddHandler(s_number, Leave);
        _bus.AddHandler(s_number, Fail);
        _bus.AddHandler(s_number, Note);
        // Adding Note twice has no effect: one event gives "note 1" just once.
        _bus.AddHandler(s_number, Note);
        _bus.AddHandler(s_bare, NoteBare);
        _bus.AddEventNow(s_number, 1);
        Assert.Equal(["leave", "fail", "note 1"], _calls);

        _calls.Clear();
        _bus.RemoveHandleByEventType(s_number, Fail);
        _bus.AddEventNow(s_number, 2);
        Assert.Equal(["note 2"], _calls);

        _calls.Clear();
        _bus.RemoveHander(this);
        _bus.AddEventNow(s_number, 3);
        _bus.AddEventNow(s_bare);
        Assert.Empty(_calls);
    }

    [Fact]
    public void Queued_events_come_once_in_the_next_frame()
    {
        _bus.AddHandler(s_number, Note);
        _bus.AddHandler(s_text, NoteBare);
        _bus.AddHandler(s_bare, Repeat);
        // Equal waiting events of s_text and s_bare merge into one, while both numbers are kept,
        // so six events make four calls.
        _bus.AddEvent(s_text, "same");
        _bus.AddEvent(s_text, "same");
        _bus.AddEvent(s_number, 5);
        _bus.AddEvent(s_number, 5);
        _bus.AddEvent(s_bare);
        _bus.AddEvent(s_bare);
        Assert.Empty(_calls);
        client.Frames();
        Assert.Equal(["bare", "note 5", "note 5", "repeat"], _calls);
        // Repeat queued its event during the last frame, when four calls were noted, so it runs
        // now; at five it queues no more.
        client.Frames();
        Assert.Equal("repeat", _calls[^1]);
        Assert.Equal(5, _calls.Count);
    }

    [Fact]
    public void Events_of_other_threads_arrive_on_the_main_thread()
    {
        var thread = 0;
        _bus.AddHandler(s_bare, NoteThread);
        var other = new Thread(() => _bus.AddEventNow(s_bare));
        other.Start();
        other.Join();
        // Even AddEventNow waits for a frame when another thread calls it: after Join the call is
        // over, yet the handler has not run.
        Assert.Equal(0, thread);
        client.Frames();
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
        _bus.RemoveHandleByEventType(s_bare, NoteThread);

        void NoteThread() => thread = Environment.CurrentManagedThreadId;
    }

    [Fact]
    public void Scripts_leave_things_out_and_have_one_kind_of_number()
    {
        List<object?> got = [];
        Action<float, float> zoom = (time, distance) => got.AddRange([time, distance]);
        Action<SceneObjectType, long> choose = (kind, id) => got.AddRange([kind, id]);
        _bus.AddHandler(Event.ZoomCamera, zoom);
        _bus.AddHandler(Event.SceneObjectClicked, choose);
        // The script leaves out the distance, which arrives as 0, and its plain numbers 1 and 7
        // become the enum and the long that the handler takes.
        LuaRootSys.Instance.LuaMgr.DoString("WrapSys.EventSys_AddEventNow(EEventType.ZoomCamera, 2) WrapSys.EventSys_AddEventNow(EEventType.SceneObjectClicked, 1, 7)", "test");
        _bus.RemoveHandleByEventType(Event.ZoomCamera, zoom);
        _bus.RemoveHandleByEventType(Event.SceneObjectClicked, choose);
        Assert.Equal([2f, 0f, (SceneObjectType)1, 7L], got);
    }

    private void Note(int number) => _calls.Add($"note {number}");

    private void NoteBare() => _calls.Add("bare");

    private void Fail()
    {
        _calls.Add("fail");
        throw new InvalidOperationException("meant to fail");
    }

    private void Leave()
    {
        _calls.Add("leave");
        _bus.RemoveHandleByEventType(s_number, Leave);
    }

    private void Repeat()
    {
        _calls.Add("repeat");
        if (_calls.Count < 5)
        {
            _bus.AddEvent(s_bare);
        }
    }
}
