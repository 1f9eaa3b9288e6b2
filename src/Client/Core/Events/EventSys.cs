using System.Runtime.InteropServices;

namespace Client;

/// <summary>
/// The event bus of the whole client. <see cref="AddEventNow"/> delivers within the call on the main thread;
/// <see cref="AddEvent"/>, and every event of another thread, is delivered on the main thread in the next frame. Handlers stay
/// registered over logouts until their owner removes them. A handler that fails is logged, and the others still run.
/// </summary>
[RegisterSystem(typeof(EventSys), isInitNeed: true)]
[ScriptVisible, ScriptLibrary]
public sealed class EventSys : TCoreSystem<EventSys>, IInitializeable, IUpdateable
{
    private static readonly object s_true = true, s_false = false;

    private readonly Lock _gate = new();
    private readonly CDealerMap<int, Handler> m_mapDealer = new();
    private List<EventParamData> m_eventQueue = [];
    private List<EventParamData> m_runEventQueue = [];
    private volatile bool m_hasInit;

    public void Init()
    {
        if (m_hasInit)
        {
            return;
        }
        lock (_gate)
        {
            m_eventQueue.Clear();
        }
        m_hasInit = true;
    }

    public void Update()
    {
        lock (_gate)
        {
            if (m_eventQueue.Count == 0)
            {
                return;
            }
            (m_eventQueue, m_runEventQueue) = (m_runEventQueue, m_eventQueue);
        }
        foreach (var item in m_runEventQueue)
        {
            SendEvent(item.GetEventId(), item.GetParam1(), item.GetParam2());
        }
        m_runEventQueue.Clear();
    }

    /// <summary>For scripts and for rules in tables, which know events by number. Scripts take the first form that fits, so it stands first.</summary>
    public void AddHandler(EEventType eventId, EventSysCallBack callBack) => Add(eventId, callBack, callBack);

    /// <summary>
    /// Registers a handler, which takes as much of what the event carries as it needs. The same method of the same object is kept once per event.
    /// </summary>
    public void AddHandler(EEventType eventId, Action callBack) => Add(eventId, callBack, (_, _, _) => callBack());

    /// <inheritdoc cref="AddHandler(EEventType, Action)"/>
    public void AddHandler<T>(Event<T> eventId, Action<T> callBack) => Add(eventId, callBack, (_, param1, _) => callBack(Read<T>(param1)));

    /// <inheritdoc cref="AddHandler(EEventType, Action)"/>
    public void AddHandler<T1, T2>(Event<T1, T2> eventId, Action<T1> callBack) => Add(eventId, callBack, (_, param1, _) => callBack(Read<T1>(param1)));

    /// <inheritdoc cref="AddHandler(EEventType, Action)"/>
    public void AddHandler<T1, T2>(Event<T1, T2> eventId, Action<T1, T2> callBack) =>
        Add(eventId, callBack, (_, param1, param2) => callBack(Read<T1>(param1), Read<T2>(param2)));

    /// <summary>For handlers that know events by number: as a plain delegate, their method would come as another type than the one that was added.</summary>
    public void RemoveHandleByEventType(EEventType evnetid, EventSysCallBack callBack) => RemoveHandleByEventType(evnetid, (Delegate)callBack);

    public void RemoveHandleByEventType(EEventType evnetid, Delegate callBack)
    {
        lock (_gate)
        {
            m_mapDealer.RemoveHandleById((int)evnetid, new Handler(callBack, null!));
        }
    }

    /// <summary>Removes every handler that is a method of <paramref name="target"/>.</summary>
    public void RemoveHander(object target)
    {
        lock (_gate)
        {
            m_mapDealer.RemoveHandleByTarget(target);
        }
    }

    public void RemoveHandlerByType<T>()
    {
        lock (_gate)
        {
            m_mapDealer.RemoveHandleByType<T>();
        }
    }

    /// <summary>
    /// Queues an event for the next frame, unless one with the very same objects is waiting already. Numbers and flags are never the same.
    /// </summary>
    public void AddEvent(Event eventId) => AddEvent((int)eventId.Id);

    /// <inheritdoc cref="AddEvent(Event)"/>
    public void AddEvent<T>(Event<T> eventId, T param1) => AddEvent((int)eventId.Id, param1);

    /// <inheritdoc cref="AddEvent(Event)"/>
    public void AddEvent<T1, T2>(Event<T1, T2> eventId, T1 param1, T2 param2) => AddEvent((int)eventId.Id, param1, param2);

    /// <summary>For scripts, which know events by their numbers.</summary>
    public void AddEvent(int eventId, object? param1 = null, object? param2 = null)
    {
        lock (_gate)
        {
            foreach (ref readonly var waiting in CollectionsMarshal.AsSpan(m_eventQueue))
            {
                if (waiting.GetEventId() == (EEventType)eventId && ReferenceEquals(waiting.GetParam1(), param1)
                    && ReferenceEquals(waiting.GetParam2(), param2))
                {
                    return;
                }
            }
            m_eventQueue.Add(new EventParamData((EEventType)eventId, param1, param2));
        }
    }

    public void AddEventNow(Event eventId) => AddEventNow((int)eventId.Id);

    public void AddEventNow<T>(Event<T> eventId, T param1) => AddEventNow((int)eventId.Id, Box(param1));

    public void AddEventNow<T1, T2>(Event<T1, T2> eventId, T1 param1, T2 param2) => AddEventNow((int)eventId.Id, Box(param1), Box(param2));

    /// <summary>For scripts, which know events by their numbers.</summary>
    public void AddEventNow(int eventId, object? param1 = null, object? param2 = null)
    {
        if (m_hasInit && MainThread.IsCurrent)
        {
            SendEvent((EEventType)eventId, param1, param2);
        }
        else
        {
            AddEvent(eventId, param1, param2);
        }
    }

    /// <summary>Some flags are raised in every step of the physics. On the main thread, where nobody compares them, they share their boxes.</summary>
    private static object? Box<T>(T value) => value is bool flag && MainThread.IsCurrent ? flag ? s_true : s_false : value;

    /// <summary>
    /// Scripts may leave things out, and don't tell kinds of numbers apart. What is of no use here, like a function of theirs, counts as left out.
    /// </summary>
    private static T Read<T>(object? value)
    {
        if (value is T fitting)
        {
            return fitting;
        }
        if (value is not IConvertible)
        {
            return default!;
        }
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        return (T)(type.IsEnum ? Enum.ToObject(type, value) : Convert.ChangeType(value, type, CultureInfo.InvariantCulture));
    }

    private void Add(EEventType eventId, Delegate callBack, EventSysCallBack call)
    {
        lock (_gate)
        {
            m_mapDealer.AddHandle((int)eventId, new Handler(callBack, call));
        }
    }

    // The lock is held for each step but not while a handler runs, so that a handler may wait for a thread that raises events.
    private void SendEvent(EEventType eventId, object? param1, object? param2)
    {
        lock (_gate)
        {
            if (!m_mapDealer.BeginWalk((int)eventId))
            {
                return;
            }
        }
        while (NextHandler() is { } handler)
        {
            try
            {
                handler(eventId, param1, param2);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"a handler of {eventId}");
            }
        }
    }

    private EventSysCallBack? NextHandler()
    {
        lock (_gate)
        {
            var next = m_mapDealer.NextOfWalk();
            if (next == null)
            {
                m_mapDealer.EndWalk();
            }
            return next?.Call;
        }
    }

    /// <param name="callBack">What was registered.</param>
    /// <param name="call">Calls it with what it takes.</param>
    private sealed class Handler(Delegate callBack, EventSysCallBack call) : CDealerCB(callBack)
    {
        public EventSysCallBack Call => call;
    }
}
