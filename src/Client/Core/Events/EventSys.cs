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
    private readonly Lock _gate = new();
    private readonly CDealerMap<int, CDealerCB> m_mapDealer = new();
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

    /// <summary>Registers a handler; the same method of the same object is kept once per event.</summary>
    public void AddHandler(EEventType eventId, EventSysCallBack callBack)
    {
        lock (_gate)
        {
            m_mapDealer.AddHandle((int)eventId, new CDealerCB(callBack));
        }
    }

    public void RemoveHandleByEventType(EEventType evnetid, EventSysCallBack callBack)
    {
        lock (_gate)
        {
            m_mapDealer.RemoveHandleById((int)evnetid, new CDealerCB(callBack));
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

    /// <summary>Queues an event for the next frame, unless one with the very same parameter objects is waiting already.</summary>
    public void AddEvent(EEventType eventId, object? param1 = null, object? param2 = null)
    {
        lock (_gate)
        {
            foreach (var waiting in m_eventQueue)
            {
                if (waiting.GetEventId() == eventId && ReferenceEquals(waiting.GetParam1(), param1)
                    && ReferenceEquals(waiting.GetParam2(), param2))
                {
                    return;
                }
            }
            m_eventQueue.Add(new EventParamData(eventId, param1, param2));
        }
    }

    public void AddEventNow(EEventType eventId, object? param1 = null, object? param2 = null)
    {
        if (m_hasInit && MainThread.IsCurrent)
        {
            SendEvent(eventId, param1, param2);
        }
        else
        {
            AddEvent(eventId, param1, param2);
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
            return (EventSysCallBack?)next?.cb;
        }
    }
}
