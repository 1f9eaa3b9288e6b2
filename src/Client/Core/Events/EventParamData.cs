/*
 * Holds an event's id and its two optional arguments, unchanged from queueing to delivery; an
 * argument left out is null.
 */
namespace Client;

/// <summary>One queued event.</summary>
public readonly struct EventParamData(EEventType eventId, object? param1, object? param2)
{
    private readonly EEventType m_eventId = eventId;
    private readonly object? m_param1 = param1;
    private readonly object? m_param2 = param2;

    public EEventType GetEventId() => m_eventId;

    public object? GetParam1() => m_param1;

    public object? GetParam2() => m_param2;
}
